namespace Cairnwake.Game;

/// <summary>Opens a page of help. Its sign calls for attention as long as the player has never read the page.</summary>
public sealed class BtnHelp : AccountView
{
    // How far the sign grows, and how long one way takes.
    const float Grown = 1.2f, Sway = 0.5f;

    [FromLayout(Optional = true)] Picture? icon;

    public UIHelpDialog.eTYPE type;

    /// <summary>The tab to open.</summary>
    public int SubIndex = 1;

    /// <summary>Pages of the help window, whose first reader gets a reward.</summary>
    bool IsPage => type is >= UIHelpDialog.eTYPE.eAGIT and <= UIHelpDialog.eTYPE.eGUILD;

    bool isCalling;

    /// <summary>The page was read.</summary>
    protected override void Hear(News news)
    {
        if (isCalling && UserInfo.Instance.IsHelpClear(type))
            LoadAnimator();
    }

    /// <summary>Calls for attention until its page was read.</summary>
    public void LoadAnimator()
    {
        if (icon == null)
            return;
        icon.Pose.StopMoves();
        icon.Pose.Scale = Vector3.One;
        isCalling = IsPage && !UserInfo.Instance.IsHelpClear(type);
        if (isCalling)
            icon.Pose.ScaleTo(Grown, Sway, Curve.SineInOut).Swing().OnRealTime(); // a paused battle has help too
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIManager hub = UIManager.Instance;
        if (type == UIHelpDialog.eTYPE.eHOME)
            OptionManager.Instance.OpenCommunity(0);
        else if (!IsPage)
            hub.ShowHelp((int)type, true);
        else if (UserInfo.Instance.IsHelpClear(type))
            hub.ViewHelp(type, SubIndex);
        else
            Read(type);
    }

    /// <summary>For the first time. The one on the top bar may tell of another menu by then.</summary>
    void Read(UIHelpDialog.eTYPE page) => new WebMassage.VIEW_HELP(page).Then(this, answer =>
    {
        if (type != page)
            return;
        UIManager.Instance.ShowRewards(answer, "CODE_1231");
        UIManager.Instance.ViewHelp(page, SubIndex);
    }).Send();
}
