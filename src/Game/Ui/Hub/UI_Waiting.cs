namespace Cairnwake.Game;

/// <summary>Takes every touch while the game waits for a server. Only <see cref="UIManager.SetWaiting"/> shows and hides it.</summary>
public sealed class UI_Waiting : Component
{
    const float Dark = 0.8f, Unseen = 0.01f;

    /// <summary>Most answers come sooner, and the screen shall not flicker for them.</summary>
    const float LongWait = 2;

    Routine? sign;

    /// <summary>When the wait began, and when the last one ended. One that begins in that very moment goes on with it: many quick answers in a row take long as well.</summary>
    double since, until;

    [FromLayout] public Label labelText;
    [FromLayout] public BtnWaitCancel btnCancel;
    [FromLayout] public Picture bg;

    protected override void Created() => Pose.Position = new Vector3(0, 0, 1100);

    protected override void Enabled()
    {
        if (World.Clock.Real > until)
            since = World.Clock.Real;
        ShowSignLater();
    }

    protected override void Disabled() => until = World.Clock.Real;

    public void Load(BtnWaitCancel.eTYPE type, string text)
    {
        bool canCancel = type != BtnWaitCancel.eTYPE.eNONE;
        btnCancel.type = type;
        btnCancel.Object.Active = canCancel;
        labelText.Text = text;
        bg.Alpha = canCancel || text.Length > 0 ? Dark : Unseen;
        if (Object.Active)
            ShowSignLater();
    }

    void ShowSignLater()
    {
        sign?.Stop();
        sign = Run(ShowSign_C());
    }

    Steps ShowSign_C()
    {
        while (World.Clock.Real - since < LongWait)
            yield return Wait.Frame;
        if (labelText.Text.Length > 0)
            yield break;
        bg.Alpha = Dark;
        labelText.Text = TextManager.Instance.GetClientInternalText("WAITING");
    }

    [Sample]
    void Sample() => Load(BtnWaitCancel.eTYPE.eFRIEND_MATCH_JOIN, "Waiting for the other player");
}

/// <summary>The button that ends some kinds of waiting.</summary>
public sealed class BtnWaitCancel : Component
{
    public enum eTYPE
    {
        eNONE,
        eFRIEND_MATCH_CREATE_ROOM,
        eFRIEND_MATCH_REQUEST,
        eFRIEND_MATCH_JOIN,
    }

    [FromLayout] public Label labelText;
    public eTYPE type;

    protected override void Created()
    {
        Object.Add<BtnAnimation>().SetAnimation(BtnAnimation.eTYPE.eBUTTON, Object, null);
        labelText.Text = TextManager.Instance.GetClientInternalText("CODE_8");
    }

    protected override void Clicked() => UIManager.Instance.SetWaiting(false, type, "");
}
