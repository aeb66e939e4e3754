namespace Cairnwake.Game;

/// <summary>A tab of the heroes' base.</summary>
public sealed class BtnAgitTab : Component
{
    public enum eTYPE { eCHAR_INFO, eTRAINING, eTRANS, eTEAM_INFO, eMASTER_INFO, eSKILL_INFO, eSUPPORT, eADV_LIST }
}
