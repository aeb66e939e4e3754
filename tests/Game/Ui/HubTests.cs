/*
 * Checks the hub through which all screens are reached: when a screen is made, which ones outlive
 * a scene, and how the shared panels for dialogs, waiting and loading come and go. The tests call
 * the hub directly or touch the stage with Finger, and let time pass with Seconds or Frames. Two
 * of them go by reflection through the types that carry ScreenAttribute, so a new screen is
 * checked without being listed here.
 */
using System.Reflection;

namespace Cairnwake.Tests;

/// <summary>The way to the screens, and what the hub keeps for all of them.</summary>
public sealed class HubTests : ScreenTest
{
    (int Depth, int Order) DialogPlace => (Dialog.Depth, Dialog.Order);

    // Read from the scene, for asking the hub puts it back to its place.
    Panel Dialog => World.Scene.All<TQPanelDialog>(alsoHidden: true).Single().Panel;

    [Fact]
    public void A_screen_is_made_when_it_is_wanted_and_anew_in_each_scene()
    {
        // Asking whether the tooltip is active must not make it, so the scene is searched for
        // hidden ones too.
        Assert.False(Hub.IsTooltipActive());
        Assert.Empty(World.Scene.All<UITextToolTip>(alsoHidden: true));

        // Reading the property makes the tooltip, but hidden; only SetText brings it to sight.
        UITextToolTip first = Hub.UITextToolTip;
        Assert.False(Hub.IsTooltipActive());
        first.SetText(0, 0, 0, "Here");
        Assert.True(Hub.IsTooltipActive());
        Assert.Same(first, Hub.UITextToolTip);
        Assert.Same(Hub.UIItemInfo, Hub.UIItemInfo);
        Assert.NotSame(Hub.UIItemInfo, Hub.UIEquipItemInfo);

        UI_Waiting? waiting = Hub.UIWait;
        UI_Loading loading = Hub.LoadingUI;
        // A new scene takes the tooltip with it, while the waiting and loading screens are kept as
        // the same objects.
        World.Scene.Open("another", null);
        Assert.False(Hub.IsTooltipActive());
        Assert.NotSame(first, Hub.UITextToolTip);
        // The variable still holds its reference, so this relies on the component's own ==, which
        // calls a destroyed one null. Assert.Null looks at the bare reference and would fail.
        Assert.True(first == null);
        Assert.Same(waiting, Hub.UIWait);
        Assert.Same(loading, Hub.LoadingUI);
        Assert.True(waiting != null && loading != null);
    }

    [Fact]
    public void Every_screen_has_the_layout_that_it_names()
    {
        int built = 0;
        foreach (Type kind in typeof(UIManager).Assembly.GetTypes())
        {
            if (kind.GetCustomAttributes<MenuAttribute>().Any())
                Assert.True(kind.IsAssignableTo(typeof(IMenu)) && kind.IsDefined(typeof(ScreenAttribute)), $"{kind.Name} is no screen that can be opened as a menu");
            if (kind.GetCustomAttribute<ScreenAttribute>() is not { } screen)
                continue;
            // The layout is really built, and one of its components has to be of the class that
            // names it. A wrong name or a layout made for another class fails here.
            SceneObject? made = ResourceManager.CreateInstance(screen.Bundle, screen.Layout);
            Assert.True(made != null && made.Components.ToArray().Any(kind.IsInstanceOfType), $"{screen.Layout} is not the layout of {kind.Name}");
            built++;
        }
        // Without a lower bound the test would also pass if reflection found no screens at all.
        Assert.True(built > 10);
    }

    /// <summary>An answer may change what a screen shows before the player has ever opened it.</summary>
    [Fact]
    public void A_screen_can_be_filled_before_it_is_seen()
    {
        // Both screens are made by these calls and take their data while hidden; filling them must
        // not open them.
        Hub.UIUserSetting.Load();
        Hub.UIRewardPopup.SetReward(1, 500);
        Assert.False(Hub.IsUserSettingActive() || Hub.IsRewardPopupActive());
        Assert.Equal(1, Hub.UIRewardPopup.listReward.Single().itemId);
    }

    [Fact]
    public void The_panel_dialog_closes_with_all_that_lies_on_it()
    {
        // Only the first popup is handed to Init. The second merely lies under the same panel and
        // has to be closed as well.
        SceneObject one = Popup(), other = Popup();
        Hub.PanelDialog.Init(one, true, true);
        Hub.CloseDialog();
        Assert.False(Hub.IsDialogPanelActive() || one.Active || other.Active);
        Assert.True(Hub.PanelDialog.BG.Object.Active);
        // The place is read from the scene and not through the hub, because asking the hub would
        // itself put the panel back and hide a mistake.
        Assert.Equal((600, 40), DialogPlace);
    }

    /// <summary>A second popup comes while the first is there, and a touch beside it has to close it all the same.</summary>
    [Fact]
    public void A_touch_beside_a_popup_closes_it_once_it_has_opened()
    {
        // The second round uses the panel that the first has closed, so nothing of the old popup's
        // waiting time may be left in it.
        for (int i = 0; i < 2; i++)
        {
            SceneObject popup = Popup();
            Hub.PanelDialog.Init(popup, true, true);
            Seconds(0.2f);
            Finger("down 500,300; up");
            Assert.True(popup.Active);
            // Init starts the waiting time anew, also for the same popup. The second touch comes
            // some 0.4 seconds after the first Init but only 0.2 after this one, and is still too
            // early; the third, another 0.2 later, closes it.
            Hub.PanelDialog.Init(popup, true, true);
            Seconds(0.2f);
            Finger("down 500,300; up");
            Assert.True(popup.Active); // it has begun again
            Seconds(0.2f);
            Finger("down 500,300; up");
            Assert.False(popup.Active || Hub.IsDialogPanelActive());
        }
        SceneObject stays = Popup();
        // With both flags false a touch beside the popup does nothing, however long it has been
        // open.
        Hub.PanelDialog.Init(stays, false, false);
        Seconds(1);
        Finger("down 500,300; up");
        Assert.True(stays.Active);
    }

    /// <summary>
    /// A touch on its bare frame is none beside it, or what was chosen on it would be lost. And what is left of the panel would
    /// keep every touch.
    /// </summary>
    [Fact]
    public void A_popup_closes_by_its_cross_and_takes_the_panel_along()
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        int closed = 0;
        foreach (Type kind in typeof(UIManager).Assembly.GetTypes())
        {
            if (kind.GetCustomAttribute<ScreenAttribute>() is not { Place: ScreenPlace.Dialog or ScreenPlace.PoppingDialog })
                continue;
            // The type is known only at run time, so the generic method has to be built for it by
            // reflection. The empty string is its one argument.
            Component popup = (Component)typeof(UIManager).GetMethod(nameof(UIManager.Screen))!.MakeGenericMethod(kind).Invoke(Hub, [""])!;
            Hub.PanelDialog.Init(popup.Object, true, false);
            popup.Object.Active = true;
            Seconds(1);
            // A popup with neither of these buttons has no cross to test and is passed over; it
            // doesn't count as closed.
            if (popup.Object.AllBelow<TouchBox>().Find(box => box.Object.Name is "btnClose" or "btnExit").Alive() is not { } cross)
                continue;
            foreach ((int x, int y) in new[] { (-1, -1), (1, -1), (0, 1) }) // just within the corners of the frame, where nothing else lies
            {
                // The largest touch box is taken for the frame. One of 400 by 300 is touched 186
                // to the left or right of the middle and 136 above or below the popup's own
                // height, that is 14 within its edge.
                Area frame = popup.Object.AllBelow<TouchBox>().Select(box => box.Area).MaxBy(area => area.Width * area.Height);
                Finger(FormattableString.Invariant($"down {x * (frame.Width / 2 - 14)},{popup.Pose.Y + y * (frame.Height / 2 - 14)}; up"));
            }
            Assert.True(popup.Object.Active, $"{kind.Name} closes when its own frame is touched");
            // The area is measured in the box's own space from its corner, so half its size is
            // added to reach the middle before the point is turned into a place on the stage.
            Vector3 at = cross.Pose.PointToWorld(new Vector3(cross.Area.X + cross.Area.Width / 2, cross.Area.Y + cross.Area.Height / 2, 0));
            Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up"));
            Assert.False(popup.Object.Active || Hub.IsDialogPanelActive(), $"{kind.Name} is still open, or its panel");
            closed++;
        }
        Assert.True(closed > 5);
    }

    SceneObject Popup() => new("popup", Hub.PanelDialog.Object);

    [Theory]
    [InlineData(BtnWaitCancel.eTYPE.eNONE, "", 0.01f, false)]
    [InlineData(BtnWaitCancel.eTYPE.eNONE, "Wait", 0.8f, false)]
    [InlineData(BtnWaitCancel.eTYPE.eFRIEND_MATCH_JOIN, "", 0.8f, true)]
    public void Waiting_takes_every_touch(BtnWaitCancel.eTYPE type, string text, float alpha, bool canCancel)
    {
        // With neither text nor a way to cancel, the veil is all but invisible at 0.01, yet it
        // must catch touches just as the dark one does at 0.8.
        UI_Waiting waiting = Hub.UIWait!;
        Assert.False(Hub.IsWaitActive());
        Hub.SetWaiting(true, type, text);
        Frames(2);
        Assert.Equal((true, text, alpha, canCancel), (Hub.IsWaitActive(), waiting.labelText.Text, waiting.bg.Alpha, waiting.btnCancel.Object.Active));
        Assert.Same(waiting.bg.Object, World.Touches.BoxAt(new Vector2(3, 3))!.Object);
        Hub.SetWaiting(false, BtnWaitCancel.eTYPE.eNONE, "");
        // Hiding switches the screen off and leaves its text and darkness as they were; the next
        // call sets them again.
        Assert.Equal((false, text, alpha), (Hub.IsWaitActive(), waiting.labelText.Text, waiting.bg.Alpha));
    }

    [Fact]
    public void The_ring_fills_over_what_is_held()
    {
        _ = Hub;
        bool opened = false;
        new Layout("<Picture image='white' at='100,50' is='HoldToOpen' touch='true'/>").Make(Stage).Get<HoldToOpen>()!.Opened += () => opened = true;
        Finger("down 100,50");
        Frames(2, 0.1f);
        UIDetailInfoWait ring = Hub.UIDetailInfoWait;
        // The ring appears empty, 80 above the held picture: 50 + 80 = 130. Each further tenth of
        // a second adds a third, so it is full after 0.3 seconds.
        Assert.Equal((true, 100, 130, 0), (ring.Object.Active, ring.Pose.X, ring.Pose.Y, ring.WatingSprite.Amount));
        Frames(1, 0.1f);
        Assert.Equal(1 / 3f, ring.WatingSprite.Amount, 3);
        Frames(1, 0.1f);
        Assert.Equal(2 / 3f, ring.WatingSprite.Amount, 3);
        Frames(2, 0.1f);
        Assert.True(opened && !ring.Object.Active);
        // A length of zero has to count as full at once instead of ending in a division by zero.
        ring.Init(Stage, 0);
        Assert.True(ring.UpdateWaiting());
        Assert.Equal(1, ring.WatingSprite.Amount);
    }

    [Fact]
    public void Leaving_a_battle_takes_its_interface_along()
    {
        // The first call comes before either panel is set, and must get by without them.
        Hub.ReleaseForExitDungeon();
        UICamPanel screen = Hub.UICamPanel = ResourceManager.CreateGameObject<UICamPanel>("UICamPanel");
        DungeonCamPanel map = Hub.DungeonCamPanel = ResourceManager.CreateGameObject<DungeonCamPanel>("DungeonCamPanel");
        (UI_Battle_FadeInOut fade, UI_Battle_PVPStatusBar bar) = (Hub.FadeUI, Hub.PVPStatusBarUI);
        Hub.ReleaseForExitDungeon();
        // The local variables keep the old references, which shows that the objects themselves are
        // destroyed and not just forgotten by the hub. The status bar has to survive.
        Assert.True(screen == null && map == null && fade == null && bar != null);
        Assert.True(Hub.UICamPanel == null && Hub.DungeonCamPanel == null);
    }

    [Fact]
    public void Loading_shows_every_picture_before_one_comes_again()
    {
        UI_Loading loading = Hub.LoadingUI;
        Assert.Null(loading.EntryAnimation());
        for (int round = 0; round < 3; round++)
        {
            // The set is new in each round, and Add returns false for a picture already in it. Six
            // showings in a row must therefore bring six different ones.
            HashSet<string> seen = [];
            for (int i = 0; i < 6; i++)
            {
                Hub.OnOffLoadingScreen(true);
                string picture = loading.CurrentLoadingScreen!.bgImg.Image;
                Assert.True(seen.Add(picture));
                // The last character of the picture's name picks the tip: a name that ends in 4
                // goes with LOADING_TIP_4.
                Assert.Equal(TextManager.Instance.GetClientText("LOADING_TIP_" + picture[^1]), loading.CurrentLoadingScreen.labelTip.Text);
                // Switching on what is already on must not move to the next picture.
                Hub.OnOffLoadingScreen(true);
                Assert.Equal(picture, loading.CurrentLoadingScreen.bgImg.Image);
                Hub.OnOffLoadingScreen(false);
            }
        }
        Hub.OnOffLoadingScreen(true);
        loading.SetSliderValue(0.5f);
        Assert.NotNull(loading.EntryAnimation());
        // The bar is full after 0.9 seconds while the screen still stands; 0.2 seconds later it
        // has closed by itself.
        Seconds(0.9f);
        Assert.Equal((true, 1), (loading.IsActive(), loading.CurrentLoadingScreen!.slider.Value));
        Seconds(0.2f);
        Assert.False(loading.IsActive() || Hub.IsLoadingActive());
    }
}
