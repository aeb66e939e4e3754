namespace Cairnwake.Game;

/// <summary>The story's introduction.</summary>
public sealed class UI_Synopsis : UnbuiltPart
{
    public enum eTYPE
    {
        eSYNOPSIS,
        eSCENARIO_1,
        eONLY_TITLE,
    }

    /// <summary>After the introduction the first battle begins.</summary>
    public void StartAni(eTYPE eType)
    {
        if (eType == eTYPE.eSYNOPSIS && TQSceneManager.Instance.CurrentScene is not SceneMainMenu)
            PlayManager.Instance.StartTutorialBattle();
    }

    public void Close(bool IsComplete) { }
}
