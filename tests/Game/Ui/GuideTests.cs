/*
 * Checks the guide's panel in the town at a chosen step of the player's progress. Open begins with
 * a player at that step, loads the panel again and waits until it has settled; the tests then
 * press the panel's button or the guide's face. Results are read from the menu's state, the
 * rewards and the position of the panel. For the speeches after the last step, the list of what
 * waits is filled by hand.
 */
using static Cairnwake.Game.UIGuideAchieve.eTYPE;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Tests;

/// <summary>The guide in the town: the panel with the next step, and what the guide speaks of after the last one.</summary>
public sealed class GuideTests : PressTest
{
    static UIGuideAchieve Guide => Hub.MainUI.uiGuideAchieve;

    static UI_MainMenu_Button Face => Guide.Object.GetBelow<UI_MainMenu_Button>()!;

    /// <summary>
    /// Compares with the exact end position, so a panel that is still sliding counts as not out.
    /// Time has to pass before this is asked.
    /// </summary>
    static bool IsOut => Guide.dialog.Pose.X == UIGuideAchieve.OPEN_POS;

    /// <summary>
    /// The step of a player who has done them all. The panel's "[1/...]" counts to MAX_STEP, which
    /// is why one is taken off again there.
    /// </summary>
    static int AfterLast => GuideAchieveManager.MAX_STEP + 1;

    /// <summary>The player is at this step, and has won the first two stages or not.</summary>
    void Open(int step, bool hasWon = false)
    {
        Begin(player =>
        {
            player.guideAchieveStep = step;
            if (hasWon)
                player.clearStageInfo.Add(new() { ["FLOOR_ID"] = 101, ["STAGE_1"] = 3, ["STAGE_2"] = 3 });
        });
        // Loaded once more so that the panel goes by the step and the stages set above.
        Guide.LoadGuideAchievement();
        Seconds(0.5f);
    }

    [Theory]
    [InlineData(false, "Go", eFLOOR)]
    [InlineData(true, "Take", eLOBBY)]
    public void A_step_leads_to_its_place_and_then_to_its_reward(bool isDone, string button, UIManager.eMAINMENU_STATE place)
    {
        Open(1, isDone);
        Assert.Equal((Markup.Literal($"[1/{AfterLast - 1}]"), "Clear stage 1-2.", button), (Guide.labelGuideAchieveStep.Text, Guide.labelTitle.Text, Guide.btnGuideAchieve.labelText.Text));
        Press(Guide.btnGuideAchieve);
        // A step not yet done leads to its place, brings nothing and stays at 1. A finished one
        // pays "2;10", moves on to step 2 and leaves the player in the lobby.
        Assert.Equal((place, isDone ? "2;10" : "", isDone ? 2 : 1), (Hub.MainMenuState, Rewards, Guide.achieveInfo!.id));
    }

    /// <summary>It is enough to have done it once.</summary>
    [Fact]
    public void Who_undoes_a_step_has_its_reward_all_the_same()
    {
        // The step is looked up by its type, so the test still holds when the steps are numbered
        // anew.
        Open(GuideAchieveManager.Instance.GetGuideAchieveInfos(GuideAchieveInfo.eTYPE.eADV_WEAR_EQUIP)[0].id);
        AdvInfo fighter = User.m_listAdvInfo.Find(hero => hero.charInfo.ID == 100001)!;
        ItemSlot sword = User.ListInventory.Find(item => item.itemInfo.m_nID == 111001)!;
        Send(new WebMassage.ADV_ITEM_EQUIP(fighter, $"{sword.id}"));
        Send(new WebMassage.ADV_ITEM_EQUIP_OFF(sword));
        Guide.LoadGuideAchievement();
        Press(Guide.btnGuideAchieve);
        Assert.Equal("2;5", Rewards);
    }

    [Fact]
    public void The_panel_is_put_away_and_says_when_a_reward_waits()
    {
        Open(1, hasWon: true);
        Assert.Equal((true, false), (IsOut, Guide.iconNew.Object.Active));
        Press(Face, 0.1f);
        // Comes 0.1 seconds after the first press and must be ignored; otherwise the panel would
        // be out again.
        Press(Face); // too soon
        Assert.Equal((false, true), (IsOut, Guide.iconNew.Object.Active));
        Guide.LoadGuideAchievement(); // as when the player comes back
        Assert.False(IsOut);
        Press(Face);
        Assert.Equal((true, false), (IsOut, Guide.iconNew.Object.Active));
    }

    [Fact]
    public void After_the_last_step_the_panel_goes_by_itself()
    {
        Open(AfterLast);
        Assert.Equal((false, "", "", false), (IsOut, Guide.labelGuideAchieve.Text, Guide.labelGuideAchieveStep.Text, Guide.iconNew.Object.Active));
    }

    /// <summary>The guide speaks of what waits, and a touch leads there. Of several events it is the wheel.</summary>
    [Theory]
    [InlineData(eACHIEVEMENT, eACHIEVE, null)]
    [InlineData(UIGuideAchieve.eTYPE.eDICTIONARY, UIManager.eMAINMENU_STATE.eDICTIONARY, null)]
    [InlineData(UIGuideAchieve.eTYPE.eQUEST, UIManager.eMAINMENU_STATE.eQUEST, null)]
    [InlineData(eSHOP_BUY_FREE, eSTORE, null)]
    [InlineData(eSUPPORT, eAGIT, null)]
    [InlineData(eLEADER_UPGRADE, eAGIT, null)]
    [InlineData(eEVENT, eLOBBY, typeof(UIRouletteEvent))]
    [InlineData(ePOST, eLOBBY, typeof(MailUISet))]
    [InlineData(null, eLOBBY, null)]
    public void The_guide_leads_to_what_waits(UIGuideAchieve.eTYPE? speech, UIManager.eMAINMENU_STATE place, Type? window)
    {
        Open(AfterLast);
        // Takes away what the game itself has found, so that the case alone decides what the guide
        // says. With null the list stays empty and the speech is that of eNONE.
        Guide.ListGuide.Clear();
        if (speech is { } told)
            Guide.AddGuide(told);
        Guide.StartTypeWrite();
        // The speech is written out bit by bit, and the whole text is compared, so it needs time
        // to finish.
        Seconds(8);
        Assert.Equal(TextManager.Instance.GetClientText($"MAIN_GUIDE_SPEECH_{speech ?? UIGuideAchieve.eTYPE.eNONE:D}"), Guide.writer.Get<Label>()!.Text);
        Press(Face, 1);
        Assert.Equal(place, Hub.MainMenuState);
        // Collects the mail window and whatever derives from UIEventBase in the whole scene, so a
        // second event window beside the expected one would fail the test too.
        Assert.Equal(window is null ? [] : [window], World.Scene.All<Component>().Select(part => part.GetType()).Where(type => type == typeof(MailUISet) || type.IsSubclassOf(typeof(UIEventBase))));
    }
}
