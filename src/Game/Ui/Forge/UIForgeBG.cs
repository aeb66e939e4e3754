namespace Cairnwake.Game;

/// <summary>The workshop behind a panel of the forge, or behind the show of its result.</summary>
public sealed class UIForgeBG : Component
{
    [FromLayout] public Picture BG;

    /// <summary>Beside the smith nothing stands in the way.</summary>
    public void Load(ForgeUISet.eTYPE type) => BG.Object.Active = type is not (ForgeUISet.eTYPE.eNONE or ForgeUISet.eTYPE.eSELL or ForgeUISet.eTYPE.eRUNE_DISSOLVE);
}
