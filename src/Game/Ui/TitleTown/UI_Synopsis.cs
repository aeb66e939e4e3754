namespace Cairnwake.Game;

/// <summary>The story's introduction.</summary>
public sealed class UI_Synopsis : Component
{
    public enum eTYPE
    {
        eSYNOPSIS,
        eSCENARIO_1,
        eONLY_TITLE,
    }
}
