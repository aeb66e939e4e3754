/*
 * Opens small parts of screens, such as tabs, tooltips, popups, covers and notices, and checks
 * where they stand and what they show as time passes. A test makes its part from a layout, a
 * resource or a manager, moves time with Seconds or Frames, and touches with Finger. Some tests
 * interrupt an animation to show that its rest doesn't spoil what came after it. A destroyed
 * object compares equal to null, which is how the tests see that a dialog or notice has gone.
 */
namespace Cairnwake.Tests;

/// <summary>The small behaviours that all screens share.</summary>
public sealed class SmallPartTests : ScreenTest
{
    sealed class SomeTab : UITabBase
    {
        protected override void Created() => Init();
    }

    /// <summary>
    /// The numbers are X positions. On the left a chosen tab stands at -565, 20 nearer to the
    /// middle than the -585 of one that isn't chosen, and the slide starts 40 further out, at -625.
    /// The right side mirrors this. Y keeps the 70 of the layout.
    /// </summary>
    [Theory]
    [InlineData(UITabBase.eANI_TYPE.eLEFT, -625, -565, -585)]
    [InlineData(UITabBase.eANI_TYPE.eRIGHT, 625, 565, 585)]
    public void Side_tabs_stand_out_when_they_are_chosen(UITabBase.eANI_TYPE side, float start, float on, float off)
    {
        SomeTab tab = new Layout($"<SomeTab is='Picture' AniType='{side}' touch='true' at='0,70'><Label name='labelText'/></SomeTab>").Make(Stage).Get<SomeTab>()!;
        tab.Select(true);
        Assert.Equal((on, false), (tab.Pose.X, tab.Get<TouchBox>()!.On));
        tab.Select(false);
        Assert.Equal((off, true), (tab.Pose.X, tab.Get<TouchBox>()!.On));
        tab.StartAni();
        Assert.Equal((start, 70, 0), (tab.Pose.X, tab.Pose.Y, tab.Get<Picture>()!.Alpha));
        Seconds(0.6f);
        Assert.Equal((off, 1), (tab.Pose.X, tab.Get<Picture>()!.Alpha));

        // The slide that was begun here would end at the place of a tab that isn't chosen, so the
        // choice made after 0.2 seconds has to win over it.
        tab.StartAni();
        Seconds(0.2f);
        tab.Select(true); // an impatient player doesn't wait for it
        Seconds(0.6f);
        Assert.Equal(on, tab.Pose.X);
    }

    /// <summary>It opens towards the middle of the screen, and closes when something else is touched.</summary>
    [Theory]
    [InlineData(-300, 200, 1, -1, "600,300")]
    [InlineData(300, -200, -1, 1, "600,300")]
    [InlineData(0, 0, -1, 1, "500,-300")] // nothing is there
    public void A_tooltip_stands_beside_its_button(float x, float y, int right, int up, string elsewhere)
    {
        SceneObject button = new Layout($"<Picture at='{x},{y}' width='20' height='20' touch='true' is='BtnStatTooltip' Type='eHP'/>").Make(Stage);
        new Layout("<Picture at='600,300' touch='true'/>").Make(Stage);
        Finger($"down {x},{y}; up; wait 30");
        UITextToolTip tip = Hub.UITextToolTip;
        Assert.True(Hub.IsTooltipActive());
        Assert.Contains($"[{ColorPalette.UIBaseColor3_16}]", tip.labelText.Text);
        // The tooltip touches the middle of the button with one corner. For the button at -300,200
        // its centre lies half a width to the right and half a height below; for the one at 0,0 it
        // goes to the left and up.
        Assert.Equal(new Vector3(x + right * (tip.bg.Width / 2), y + up * (tip.bg.Height / 2), 0), tip.Pose.Position);
        Finger($"down {elsewhere}; up; wait 1");
        Assert.False(Hub.IsTooltipActive());
        Assert.True(button != null);
    }

    [Fact]
    public void Popups_open_also_while_the_game_stands_still()
    {
        World.Clock.Speed = 0;
        SceneObject popup = new("popup", Stage);
        UIScaleAnimation opening = popup.Add<UIScaleAnimation>();
        // With the clock stopped the opening counts as ended from the start, although the scale is
        // still 0.7 and grows to 1 afterwards.
        Assert.True(opening.IsAniEnd);
        Assert.Equal(0.7f, popup.Pose.Scale.X);
        Seconds(0.4f);
        Assert.Equal(1, popup.Pose.Scale.X);
        World.Clock.Speed = 1;
        (popup.Active, popup.Active) = (false, true);
        // Switching the popup off and on has started the opening again. At normal speed its end is
        // reported only when it is over.
        Assert.False(opening.IsAniEnd);
        Seconds(0.4f);
        Assert.True(opening.IsAniEnd);
    }

    /// <summary>The background of a popup takes touches once that has opened, also while the battle behind it stands still.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void Backgrounds_wait_by_the_players_time(float speed)
    {
        World.Clock.Speed = speed;
        SceneObject popup = new("popup", Hub.PanelDialog.Object);
        Hub.PanelDialog.Init(popup, true, true);
        UIDialog dialog = DialogManager.Instance.CreateDialog("", "", UIDialog.eDIALOG_TYPE.eNOTICE, UIDialogBtn.eBTN_TYPE.eNONE, true);
        DestroyGameObject behind = dialog.Object.AllBelow<DestroyGameObject>(alsoHidden: true).Single();
        Seconds(0.3f);
        // Both must still be missing after 0.3 seconds and both be there after 0.5, whether the
        // game's speed is 1 or 0.
        Assert.False(Hub.PanelDialog.BG.isTouchAble || behind.destroy_gameobject != null);
        Seconds(0.2f);
        Assert.True(Hub.PanelDialog.BG.isTouchAble && behind.destroy_gameobject != null);
    }

    /// <summary>Nor is the second half of a slow double click meant for the question that the first has opened.</summary>
    [Fact]
    public void A_double_click_leaves_its_question_open()
    {
        UIDialog dialog = DialogManager.Instance.CreateDialog("", "", UIDialog.eDIALOG_TYPE.eCONFIRM, UIDialogBtn.eBTN_TYPE.eNONE, true);
        // The same touch is ignored after 0.42 seconds and closes the dialog some 0.2 seconds
        // later, so the limit must stay between these two.
        Seconds(0.42f);
        Finger("down 0,-330; up");
        Assert.False(dialog == null);
        Seconds(0.2f);
        Finger("down 0,-330; up");
        Assert.True(dialog == null);
    }

    [Fact]
    public void A_cover_fades_once_and_not_over_the_next_menu()
    {
        BackUILoad cover = ResourceManager.CreateInstance<BackUILoad>("MainMenu", "back_menu_load")!;
        Assert.False(cover.Object.Active);
        cover.End(0.4f); // nothing is covered
        cover.Init();
        cover.End(0.4f);
        Seconds(0.3f);
        // The cover is needed again 0.3 seconds into a fade of 0.4. If the old fade went on, it
        // would hide the cover within the second that follows.
        cover.Init();
        Seconds(1);
        Assert.Equal((true, 1), (cover.Object.Active, cover.bgBack.Alpha));
        cover.End(0.4f);
        Seconds(0.6f);
        Assert.True(!cover.Object.Active && cover.IsLoad);
    }

    /// <summary>
    /// A gain shows the new value at once and doesn't count, so it has no ticks. A loss starts from
    /// the old value: 100 goes down by 2 to 92 and then straight to 88.
    /// </summary>
    [Theory]
    [InlineData(100, 104, "104[" + ColorPalette.STAT_GREEN_COLOR_16 + "] (+4)")]
    [InlineData(1000, 1000, "1,000[" + ColorPalette.STAT_GREEN_COLOR_16 + "] (+0)")]
    [InlineData(100, 88, "100[" + ColorPalette.STAT_RED_COLOR_16 + "] (-12)", "98", "96", "94", "92", "88")]
    public void Power_is_counted_to_its_new_value(int before, int after, string first, params string[] ticks)
    {
        UINotiPowerChange notice = ResourceManager.CreateInstance<UINotiPowerChange>("MainMenu", "ui_noti_power_change")!;
        Assert.False(notice.Object.Active);
        notice.Init();
        notice.Load("Rowan", before, after);
        Assert.Equal(first, notice.labelText.Text);
        List<string> shown = [];
        // The notice destroys itself, which ends the loop; 400 frames of 0.01 seconds are the
        // limit if it doesn't. A text is noted only when it differs from the last one.
        for (int i = 0; i < 400 && notice != null; i++)
        {
            Frames(1, 0.01f);
            if (notice != null && (shown.Count == 0 || shown[^1] != notice.labelText.Text))
                shown.Add(notice.labelText.Text);
        }
        // The part from the bracket on stays the same while the number changes, so the tick 98 is
        // expected as 98 followed by the colour and (-12).
        Assert.Equal([first, .. ticks.Select(tick => tick + first[first.IndexOf('[')..])], shown);
        Assert.True(notice == null);
    }

    [Fact]
    public void A_notice_that_slides_keeps_its_time()
    {
        UINotification notice = ResourceManager.CreateInstance<UINotification>("MainMenu", "ui_noti_achievement")!;
        notice.Animate(0.7f);
        Assert.Equal(UINotification.START_Y, notice.Pose.Y);
        Seconds(0.6f);
        Assert.Equal(UINotification.WAIT_Y, notice.Pose.Y);
        // The first run of 0.7 seconds has 0.1 left here. It must not end the second, which is
        // still running 0.5 seconds later and is over after 0.7.
        notice.Animate(0.7f);
        Assert.Equal(UINotification.START_Y, notice.Pose.Y);
        Seconds(0.5f);
        Assert.True(notice.isAnimating);
        Seconds(0.2f);
        Assert.False(notice.isAnimating || notice.Object.Active);
    }
}
