namespace Cairnwake.Game;

/// <summary>A hero who waits in the tavern. A touch leads there.</summary>
public sealed class IconEMPLChar : Component
{
    /// <summary>All that is seen of it, once it has a hero.</summary>
    [FromLayout] public Picture bgEMPL;
    [FromLayout] public Picture bgCharFace, iconCharFace;

    public CharInfo? charInfo { get; private set; }

    public void Load(CharInfo charInfo)
    {
        this.charInfo = charInfo;
        bgEMPL.Object.Active = true;
        bgCharFace.Image = $"face_bg_{charInfo.JobID}";
        iconCharFace.Image = charInfo.ResourceName;
    }

    protected override void Clicked()
    {
        if (charInfo is null)
            return;
        SoundManager.PlayUi("se_button");
        UIManager.Instance.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.ePUB, new PubArgs(charInfo.HeroIndex));
    }

    [Sample]
    void Sample() => Load(UserInfo.Instance.m_listAdvInfo[0].charInfo);
}
