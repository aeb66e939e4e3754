/*
 * Drives the options screen with real touches and follows each choice to where it takes effect:
 * the managers, the saved preferences, the messaging topics, the requests sent and the scene
 * shown. The constructor loads the options and opens the screen for a guest, and tests for a
 * battle or another server load or rebuild it from there. Saved values are mostly read back with a
 * default that differs from the expected one, so a preference that was never written cannot pass
 * for the right one.
 */
using Cairnwake.LocalServices;

namespace Cairnwake.Tests;

/// <summary>The options in the town of a guest, with what they do to the account.</summary>
public sealed class OptionScreenTests : RequestTest
{
    public OptionScreenTests()
    {
        new SceneObject("interface camera").Add<Camera>().Object.Add<DungeonUICamera>();
        Options.Load();
        Options.LoadUserData();
        // Must come before the screen is opened, so that nothing about attendance gets in the way
        // of the touches.
        Options.Save("attendVal", UserInfo.Instance.attendVal, true); // the day's stamp was seen
        Hub.ShowOption();
    }

    static OptionManager Options => OptionManager.Instance;
    static OptionUISet Screen => Hub.OptionUISet;

    /// <summary>
    /// Touches the middle of a part as a player would, and fails if something else lies over it.
    /// World positions count from the centre of a view of 1280 by 720 while the box is looked up
    /// from its corner: a button at 174, -242 is sought at 814, 118. The invariant format keeps a
    /// decimal comma from being read as the one between the two numbers.
    /// </summary>
    void Touch(Component part)
    {
        Seconds(0.5f); // windows pop open
        Vector3 at = part.Pose.WorldPosition;
        Assert.Equal($"{part.Object}", $"{World.Touches.BoxAt(new Vector2(at.X + 640, at.Y + 360))!.Object}");
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up"));
        Seconds(0.3f);
    }

    /// <summary>
    /// Both pictures are checked, as a button showing on and off together would be wrong too.
    /// </summary>
    static bool IsOn(BtnOptionOnOff button) => button.bgOn.Object.Active && !button.bgOff.Object.Active;

    [Theory]
    [InlineData(0.4567f, 0.46f, "46%")]
    [InlineData(0.125f, 0.12f, "12%")] // halves go to the even neighbour
    [InlineData(0, 0, "0%")]
    [InlineData(1, 1, "100%")]
    public void Volumes_go_in_whole_percents(float slid, float kept, string shown)
    {
        Assert.Equal((1, "100%"), (Screen.sliderBGM.Value, Screen.labelBGMVolume.Text));
        // Moving the slider for effects must leave the music as loud as it was.
        float before = SoundManager.Instance.BGM.GetVolume();
        Screen.sliderEffectSound.Value = slid;
        Assert.Equal((kept, kept, shown), (Options.EffectSoundVolume, Options.GetFloatPrefs("effect_volume", -1, false), Screen.labelEffectVolume.Text));
        Assert.Equal(before, SoundManager.Instance.BGM.GetVolume());
        Screen.sliderBGM.Value = slid;
        Assert.Equal((kept, kept, shown, kept), (Options.BGMVolume, Options.GetFloatPrefs("bgm_volume", -1, false), Screen.labelBGMVolume.Text, SoundManager.Instance.BGM.GetVolume()));
    }

    [Fact]
    public void Notices_are_called_off_in_writing()
    {
        HashSet<string> topics = ((LocalMessaging)Services.Current.Messaging).Topics;
        Assert.True(IsOn(Screen.btnPushNoti) && topics.Contains("notification"));
        Touch(Screen.btnPushNoti);
        // The default here is true, so a preference that was not saved would count as on and fail.
        Assert.False(IsOn(Screen.btnPushNoti) || topics.Contains("notification") || Options.GetBoolPrefs("push_notification", true, true));
        Assert.EndsWith(Internal("KOR_PUSH_POLICY_2"), Dialog!.labelMemo.Text);
        // The notice carries the date in UTC, the same as the clock of the test world, whatever
        // zone the machine is in.
        Assert.StartsWith($"[Cairnwake] {World.Clock.UtcNow:yyyy-MM-dd}\n", Dialog.labelMemo.Text);
    }

    [Fact]
    public void A_battle_has_options_of_its_own()
    {
        // The screen is the one that the constructor opened; loading it for a battle hides what
        // belongs to the account and the language.
        Screen.Load(OptionUISet.eTYPE.eINBATTLE);
        Assert.False(Screen.layoutLogin.Active || Screen.layoutCafe.Active || Screen.layoutLanguage.Active);
        Touch(Screen.btnMoveSimple);
        // The mode is saved as its number, 2 for the simple one, and read with 1 as the default.
        Assert.Equal((PlayManager.eMOVE_MODE.eSIMPLE, 2), (PlayManager.Instance.MoveMode, Options.GetIntPrefs("battle_move_mode", 1, true)));
        Assert.True(Screen.btnMoveSimple.bgCheck!.IsShown && !Screen.btnMoveClassic.bgCheck!.IsShown);
        // A mode that has no button must not leave the choice without a mark: the simple one still
        // carries it.
        PlayManager.Instance.MoveMode = 0; // of another version of the game
        Screen.LoadBattleMode();
        Assert.True(Screen.btnMoveSimple.bgCheck.IsShown);
        Touch(Screen.btnSimpleTurn);
        Touch(Screen.btnBossDirection);
        Assert.False(Options.IsSimpleTurn || Options.IsBossDirection || IsOn(Screen.btnSimpleTurn) || IsOn(Screen.btnBossDirection));
        // Loading the options again reads what was saved, so both switches must have been written
        // and not only set in memory.
        Options.Load();
        Assert.False(Options.IsSimpleTurn || Options.IsBossDirection);
    }

    /// <summary>The battle behind stands still.</summary>
    [Fact]
    public void Help_that_nobody_has_read_calls_for_attention()
    {
        // With the time of the battle at 0, an animation that ran on battle time would leave the
        // icon at its scale of 1.
        PlayManager.SetInBattleTimeScale(0);
        Screen.Load(OptionUISet.eTYPE.eINBATTLE);
        Seconds(0.3f);
        Assert.NotEqual(1, Screen.btnMoveMode.Object.Find("icon")!.Pose.Scale.X);
    }

    /// <summary>A first touch tries a way of moving out, a second one keeps it.</summary>
    [Fact]
    public void How_heroes_move_is_shown_before_it_is_chosen()
    {
        Screen.Load(OptionUISet.eTYPE.eINBATTLE);
        // The chooser belongs to the camera panel, which a battle would have brought, so it has to
        // exist before the button is touched.
        Hub.UICamPanel = ResourceManager.CreateGameObject<UICamPanel>("UICamPanel");
        // A value of -1 has all bits set, so every help counts as read and the touch leads on to
        // the chooser.
        UserInfo.Instance.HelpFlag = -1;
        Touch(Screen.btnMoveMode);
        UI_Battle_MoveMode chooser = Hub.UICamPanel.BattleMoveMode;
        Assert.True(chooser.IsShown && chooser.m_SelectedBtn == chooser.Basic && chooser.Simple.Image.Grey);
        // From here the battle stands still, and the chooser has to answer touches nevertheless.
        PlayManager.SetInBattleTimeScale(0);
        Touch(chooser.Simple);
        Assert.Equal((1, 0.95f), (chooser.Simple.Pose.Scale.X, chooser.Basic.Pose.Scale.X));
        // After the first touch only the sizes have changed; the mode stays basic until the same
        // button is touched again.
        Assert.Equal(PlayManager.eMOVE_MODE.eBASIC, PlayManager.Instance.MoveMode);
        Touch(chooser.Simple);
        Assert.False(chooser.IsShown);
        Assert.Equal((PlayManager.eMOVE_MODE.eSIMPLE, 2), (PlayManager.Instance.MoveMode, Options.GetIntPrefs("battle_move_mode", 1, true)));
        Assert.True(Screen.btnMoveSimple.bgCheck!.IsShown);
    }

    /// <summary>The finger draws a way again and again; the careful one touches its end before.</summary>
    [Theory]
    [InlineData(PlayManager.eMOVE_MODE.eBASIC, 142, 3.6f)]
    [InlineData(PlayManager.eMOVE_MODE.eSIMPLE, -357, 2.4f)]
    public void A_finger_shows_how_it_is_done(PlayManager.eMOVE_MODE mode, float start, float round)
    {
        Hub.UICamPanel = ResourceManager.CreateGameObject<UICamPanel>("UICamPanel");
        UI_Battle_MoveMode chooser = Hub.UICamPanel.BattleMoveMode;
        chooser.Object.Active = true;
        chooser.StartFingerAnimation(mode);
        for (int i = 0; i < 3; i++)
        {
            // The first pass runs one frame to reach the start, each later one a whole round: 3.6
            // seconds are 360 frames of 0.01. Rounding comes before the cast, which would cut
            // 359.99 down to 359.
            Frames(i == 0 ? 1 : (int)MathF.Round(round * 100), 0.01f);
            Assert.Equal(new Vector3(start, -115, 0), chooser.FingerIcon.Pose.Position);
        }
        // One second into a round the finger has to be elsewhere, or one that never moves would
        // pass as well.
        Frames(100, 0.01f);
        Assert.NotEqual(start, chooser.FingerIcon.Pose.X);
    }

    /// <summary>There the language goes with the server, and the links stand where it is chosen elsewhere.</summary>
    [Fact]
    public void The_Korean_server_has_links_in_place_of_languages()
    {
        // The screen from the constructor was laid out for another server, so it is destroyed and
        // opened anew after the server type is set.
        Screen.Object.Destroy();
        Options.eServerType = OptionManager.eSERVER.eKOR;
        Hub.ShowOption();
        Seconds(0.5f);
        Assert.False(Screen.popupLanguage.IsShown || Screen.btnCafe.IsShown);
        // The five links stand 174 apart and evenly around the middle, with no gap where a hidden
        // button would be.
        Assert.Equal([-348, -174, 0, 174, 348], new[] { Screen.btnCreator, Screen.btnTermsOfUse, Screen.btnContactUs, Screen.btnCoupon, Screen.btnQuit }.Select(button => button.Pose.WorldPosition.X));
        Assert.Equal(-242, Screen.btnCoupon.Pose.WorldPosition.Y);
        Assert.True(Screen.btnQuit.IsShown);
    }

    [Fact]
    public void A_guest_links_the_account()
    {
        BtnLinkAcount link = Screen.btnSocialLogin;
        Assert.False(link.iconCheck.IsShown);
        Touch(link);
        Touch(Dialog!.btnYes);
        Seconds(2);
        Assert.Equal(TextManager.Instance.GetClientText("CODE_1107"), Dialog!.labelMemo.Text);
        Assert.True(link.iconCheck.IsShown && !LoginManager.Instance.IsGuestLogin());
        Assert.Equal("Base_Account_Social", link.bg.Image);
        // The message has to go first, as it would both take the next touch and be found by the
        // last check.
        Dialog.Object.Destroy();
        Touch(link);
        // A linked account is not offered the link again, so the touch opens nothing.
        Assert.Null(Dialog);
    }

    [Fact]
    public void Who_plays_by_mouse_alone_can_leave_the_game()
    {
        Touch(Screen.btnQuit);
        // The test stops at the question; pressing yes would end the game.
        Assert.Equal(UIDialogBtn.eBTN_TYPE.eEXIT, Dialog!.btnYes.btnType);
    }

    /// <summary>Only who writes the very words leaves, and even they can come back for some days.</summary>
    [Fact]
    public void The_account_is_given_up()
    {
        Touch(Screen.Object.AllBelow<BtnOptionMenu>().Single(button => button.type == BtnOptionMenu.eTYPE.eSIGN_OUT));
        UISignOutDialog dialog = Hub.UISignOutDialog;
        Assert.Contains("7", dialog.labelText.Text);
        // Neither another case nor a space at the end is forgiven. The touch box is checked along
        // with the lock, so that a locked button takes no touches.
        foreach (string words in new[] { "", "farewell", "Farewell", "Farewell " })
        {
            dialog.inputSignOut.Value = words;
            Assert.Equal(words != "Farewell", dialog.btnSignOut.IsLock);
            Assert.NotEqual(dialog.btnSignOut.IsLock, dialog.btnSignOut.Get<TouchBox>()!.On);
        }
        // The loop ended on words that lock the button, so the right one is written again.
        dialog.inputSignOut.Value = "Farewell";
        Touch(dialog.btnSignOut);
        Seconds(1);
        Assert.Equal("/user/signout.php", Forms[^1]);
        Assert.False(LoginManager.Instance.IsConnect());
        Assert.IsType<SceneTitle>(TQSceneManager.Instance.CurrentScene);
    }
}
