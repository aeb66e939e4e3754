namespace Cairnwake.Game;

/// <summary>A tab for one kind of packages.</summary>
public sealed class TabPackage : Component
{
    public enum eTYPE { eNONE, eWELCOME, eLEVEL_UP, eATTEND, eLEGEND_EQUIP, eGROWTH }
}
