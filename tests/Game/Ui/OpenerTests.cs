/*
 * Calls the hub's openers directly and checks where the popups end up: depth and order of the
 * shared dialog panel, positions, visibility and what is sent on closing. The dialog panel is one
 * object used by many popups, so each opener has to set its place anew, and the tests open several
 * in a row to catch a place left over from the one before. Notices, chat, help and the darkened
 * map of a skill are checked by letting frames or seconds pass between the calls.
 */
namespace Cairnwake.Tests;

/// <summary>How popups are opened, and what lies over what.</summary>
public sealed class OpenerTests : ScreenTest
{
    (int Depth, int Order) DialogPlace
    {
        get
        {
            // Not through the hub, which puts it back to its place.
            Panel dialog = World.Scene.All<TQPanelDialog>(alsoHidden: true).Single().Panel;
            // Depth and order are compared together, since a raised dialog changes both.
            return (dialog.Depth, dialog.Order);
        }
    }

    /// <summary>
    /// What was raised falls back as soon as another popup is opened; figures stand over the dialog wherever it is. Only what
    /// the player got lies there alone, for the others would take its touches.
    /// </summary>
    [Fact]
    public void Popups_lie_over_what_they_come_from()
    {
        (Action Open, bool IsRaised)[] popups =
        [
            (() => Hub.ShowRewardPopup("Won", "A lantern"), true),
            (() => Hub.LoadItemInfo(new ItemInfo(), false, false), false),
            (() => Hub.ShowLevelUpPopup("Up", "2", ""), true),
            (() => Hub.LoadEquipItemInfo(new ItemSlot(), false), false),
            (() => Hub.ShowBuyAdvSkinPopup("A new coat", 1), true),
            (() => Hub.ShowEMPLPopup(new CharInfo()), false),
            (() => Hub.OpenUpgradeDialog(UIUpgradeDialog.eTYPE.eADD_TEAM, true), true),
            (() => Hub.OpenUpgradeDialog(UIUpgradeDialog.eTYPE.eADD_TEAM, false), false),
            (() => Hub.LoadBuyDialog(new ShopInfo(), false, false, true), true),
            (() => Hub.LoadBuyDialog(new ShopInfo(), false, false, false), false),
            (() => Hub.ShowSeasonRewardPopup(Json.Parse("""{"seasonRewardInfo":{"type":2,"val":1}}""")), true),
            (() => Hub.LoadStageInfo(new StageInfo()), false),
        ];
        // The popups are opened one after another without closing any, and raised ones mostly
        // alternate with others, so a place that is not reset shows up at the next step. Figures
        // are expected one order above the dialog, 4501 over 4500 or 41 over 40.
        foreach ((Action open, bool isRaised) in popups)
        {
            open();
            Assert.Equal(isRaised ? (21000, 4500) : (600, 40), DialogPlace);
            Assert.Equal(isRaised ? 4501 : 41, Hub.FigureOrder);
        }
        // The season's reward was opened before the stage and is still there, while the item from
        // early in the list has gone.
        Assert.True(Hub.IsRewardPopupActive() && !Hub.IsItemInfoActive());
        Hub.ShowRewardPopup("Won", "A lantern");
        Hub.CloseDialog();
        // Closing alone must bring a raised dialog down, without another popup being opened.
        Assert.Equal((600, 40), DialogPlace);
    }

    /// <summary>Only the arena's has a look of its own, with the rank; an answer may name none that there is.</summary>
    [Theory]
    [InlineData("""{"type":1,"val":1}""", true, true)]
    [InlineData("""{"type":1,"val":-1}""", true, false)]
    [InlineData("""{"type":2,"val":1}""", false, false)]
    public void The_end_of_a_season_is_told(string season, bool isArena, bool hasRank)
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        // An answer without a season's reward opens nothing, so the popup seen below comes from
        // the second call.
        Hub.ShowSeasonRewardPopup(Json.Parse("{}"));
        Assert.False(Hub.IsRewardPopupActive());
        Hub.ShowSeasonRewardPopup(Json.Parse($$"""{"updateUserInfo":{"addGold":100},"seasonRewardInfo":{{season}} }"""));
        UIRewardPopup popup = Hub.UIRewardPopup;
        Label title = isArena ? popup.labelArenaTitle : popup.labelTitle;
        Assert.Equal(TextManager.Instance.GetClientText($"SEASON_REWARD_TYPE_{(isArena ? 1 : 2)}"), title.Text);
        // A rank of -1 leaves the pictures out, and the index then keeps its plain scale of 1 in
        // place of 1.5.
        Assert.Equal(hasRank, popup.iconArenaRank.Image.Length > 0 && popup.iconArenaRankIndex.Image.StartsWith("fontatlas_"));
        Assert.Equal(hasRank ? 1.5f : 1, popup.iconArenaRankIndex.Pose.Scale.X);
    }

    [Fact]
    public void A_thing_stands_beside_the_one_that_is_worn()
    {
        // The height is set to an odd value to show that opening changes only the sideways place:
        // alone the item stands at 0, with its height kept.
        Hub.UIItemInfo.Pose.Y = 12;
        Hub.LoadItemInfo(new ItemInfo(), false, false);
        Assert.Equal(new Vector3(0, 12, 0), Hub.UIItemInfo.Pose.Position);
        // The worn thing has to be open first; loading the item then moves the two apart, to 275
        // and -275.
        Hub.LoadEquipItemInfo(new ItemSlot(), false);
        Hub.LoadItemInfo(new ItemInfo(), false, false);
        Assert.Equal((275, -275), (Hub.UIItemInfo.Pose.X, Hub.UIEquipItemInfo.Pose.X));
        Hub.CloseItemInfo();
        // Closing the item also closes the worn one's panel, so no empty dialog is left to take
        // touches.
        Assert.False(Hub.IsItemInfoActive() || Hub.IsDialogPanelActive());
    }

    [Fact]
    public void Newer_notices_lie_over_older_ones()
    {
        Hub.ShowPowerChangeNoti("Rowan", 1, 100);
        Seconds(0.5f);
        Hub.ShowPowerChangeNoti("Rowan", 100, 1);
        // The first notice is still in the scene after half a second, so the second takes the next
        // order, 10001.
        Assert.Equal([10000, 10001], Orders());
        Seconds(5);
        Hub.ShowPowerChangeNoti("Rowan", 1, 100);
        // Once the older ones have run out, counting begins again at 10000 and does not grow for
        // ever.
        Assert.Equal([10000], Orders());

        IEnumerable<int> Orders() => World.Scene.All<UINotiPowerChange>().Select(notice => notice.Get<Panel>()!.Order);
    }

    /// <summary>
    /// A notice of type eNOTI passes even when the player wants none, the listed requests and
    /// reports follow the option, and type 1 stays hidden although notices are wanted.
    /// </summary>
    [Theory]
    [InlineData(ChattingMsg.eCHAT_TYPE.eNOTI, false, true)]
    [InlineData(ChattingMsg.eCHAT_TYPE.eFD_HELP, false, false)]
    [InlineData(ChattingMsg.eCHAT_TYPE.eFD_HELP, true, true)]
    [InlineData(ChattingMsg.eCHAT_TYPE.eADD_FRIEND, true, true)]
    [InlineData(ChattingMsg.eCHAT_TYPE.eGUILD_ASK, false, false)]
    [InlineData(ChattingMsg.eCHAT_TYPE.eDEFENCE_LOST, true, true)]
    [InlineData((ChattingMsg.eCHAT_TYPE)1, true, false)]
    public void Only_some_of_the_chat_is_for_everybody(ChattingMsg.eCHAT_TYPE type, bool isWanted, bool isShown)
    {
        OptionManager.Instance.IsChatNotifictaion = isWanted;
        Hub.SetAdminNoti(new ChattingMsg { type = type });
        Assert.Equal(isShown, Hub.UINotiAdminChat.Object.Active);
    }

    [Theory]
    [InlineData("Hello", 1, 0, false)]
    [InlineData("Hello there", 1, 0, true)]
    [InlineData("Hello", 7, 0, false)] // not the player's own
    [InlineData("Hello", 5, 0, true)]
    public void A_profile_is_sent_when_it_has_changed(string comment, int face, int border, bool isSent)
    {
        UserInfo user = UserInfo.Instance;
        (user.Comment, user.FaceId, user.BorderId) = ("Hello", 1, 0);
        // Face 5 is added to those the player owns. Face 7 is not, so choosing it leaves face 1 in
        // place and there is nothing to send.
        user.listFace.Add(5);
        Hub.LoadUserSetting();
        UIUserSetting editor = Hub.UIUserSetting;
        editor.SelectFace(face);
        editor.SelectBorder(border);
        editor.inputComment.Value = comment;
        Hub.CloseUserSetting();
        // With a change the editor stays open behind the waiting sign until an answer comes;
        // without one it closes at once.
        Assert.Equal((isSent, isSent), (Hub.IsUserSettingActive(), Hub.IsWaitActive()));
        PacketManager.Instance.Forget();
    }

    [Fact]
    public void Help_waits_for_the_reward_of_its_first_view()
    {
        // The reward is only marked as active, which is all that the waiting help looks at.
        Hub.UIRewardPopup.Object.Active = true;
        Hub.ViewHelp(UIHelpDialog.eTYPE.eFORGE, 1);
        Frames(5);
        Assert.False(Hub.IsHelpActive());
        Hub.UIRewardPopup.Object.Active = false;
        // Hiding the reward does not open the help by itself; that happens in the next frame.
        Assert.False(Hub.IsHelpActive());
        Frames();
        Assert.True(Hub.IsHelpActive());
    }

    /// <summary>
    /// One unit is added on each side: 1280 by 720 is covered by 1282 by 722. A window of 640 by
    /// 480 still gets the width of 1280 units, not the 960 that its shape would give at this
    /// height.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 1282)]
    [InlineData(1600, 720, 1602)]
    [InlineData(640, 480, 1282)] // in units, of which a small window shows as many
    public void A_skill_darkens_the_map_as_far_as_the_camera_sees(int width, int height, float covered)
    {
        World.Screen.Resize(width, height);
        ScreenManager.Instance.Load();
        // The camera must be in place before the background is created, as that is hung below it.
        DungeonCamera camera = CameraManager.Instance.DungeonCamera = ResourceManager.CreateGameObject<DungeonCamera>("battle camera");
        Hub.CreateSkillBackGround();
        SimpleMesh dark = Hub.SkillBackGround!;
        Hub.SettingSkillBGScale(720);
        Hub.OnSkillBG(new Colour(0, 0, 0, 0.8f), eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_LINEAR, 0.5f);
        Assert.Equal((true, new Vector3(covered, 722, 1)), (dark.Object.Active, dark.Pose.Scale));
        Seconds(0.3f);
        Assert.InRange(dark.GetColor().A, 0.1f, 0.7f);
        // The size is changed while the darkening still runs, and the colour has to reach its end
        // all the same. The width doubles with its margin, from 1282 to 2564.
        Hub.SettingSkillBGScale(DungeonCamera.DEFAULT_ORTHO_SIZE * 2);
        Assert.Equal(2 * covered, dark.Pose.Scale.X);
        Seconds(0.5f);
        Assert.Equal(0.8f, dark.GetColor().A);
        Hub.OffSkillBG();
        Assert.Equal((false, 0), (dark.Object.Active, dark.GetColor().A));
        // Creating it again must hand back the same mesh, or each skill would leave another one
        // under the camera.
        Hub.CreateSkillBackGround();
        Assert.Same(dark, Hub.SkillBackGround);
        Assert.Same(camera.Object, dark.Object.Parent);
    }
}
