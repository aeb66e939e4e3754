namespace Cairnwake.Game;

/// <summary>The story's introduction.</summary>
public sealed class UI_Synopsis : UnbuiltScreen
{
    public enum eTYPE
    {
        eSYNOPSIS,
        eSCENARIO_1,
        eONLY_TITLE,
    }

    public void StartAni(eTYPE eType) { }

    public void Close(bool IsComplete) { }
}
