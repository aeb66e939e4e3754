namespace Cairnwake.Game;

/// <summary>A tab for one kind of packages.</summary>
public sealed partial class TabPackage : Component
{
    public enum eTYPE { eLEVEL_UP = 2 }
}
