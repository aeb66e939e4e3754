/*
 * Plays the popup's opening each time it is enabled: StartAni puts scale and alpha back to their
 * start, then the routine Open flashes, unfolds and fades it in. Load only sets the texts.
 */
namespace Cairnwake.Game;

/// <summary>The account's new level. Other than rewards it waits while the game stands still.</summary>
[Screen("ui_levelup_popup", ScreenPlace.Dialog)]
public sealed class UILevelupPopup : Component
{
    const float Opening = 0.25f;

    [FromLayout] Pose bgPopup;
    [FromLayout] Widget widgetPopup;
    [FromLayout] Label labelTitle, labelLevel, labelText;
    Routine? cEffect;
    Tween? fade;

    public void Load(string title, string lvl, string text) => (labelTitle.Text, labelLevel.Text, labelText.Text) = (title, lvl, text);

    protected override void Enabled() => StartAni();

    public void StartAni()
    {
        // A restart in mid-opening must end the old routine, fade and moves first, or they would
        // go on changing the values set below.
        cEffect?.Stop();
        fade?.Stop();
        bgPopup.StopMoves();
        // Scale (1, 0, 0) is full width without height, so growing to 1 unfolds the popup
        // vertically.
        bgPopup.Scale = Vector3.UnitX;
        widgetPopup.Alpha = 0;
        cEffect = Run(Open());
    }

    Steps Open()
    {
        // ShowLevelUpPopup calls Load just after activating the popup; alpha stays 0 over this
        // frame, so the texts are there before it shows.
        yield return Wait.Frame;
        UIRewardPopup.Flash(Object, Pose.WorldPosition with { Z = 0 }, 2);
        bgPopup.ScaleTo(1, Opening);
        fade = widgetPopup.FadeTo(1, Opening).OnGameTime();
    }

    [Sample]
    void Sample()
    {
        TextManager texts = TextManager.Instance;
        Load(texts.GetClientText("CODE_554"), texts.GetClientText("CODE_807", texts.GetClientText("CODE_557"), "12"), texts.GetClientText("CODE_924", "2"));
    }
}
