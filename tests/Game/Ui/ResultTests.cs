/*
 * Feeds answers of the server into the result screen and checks what it shows at once, what it
 * shows when its animation is over, and which buttons it offers. The constructor prepares tables,
 * a hero and a stage goal; tests for other battles replace the mode or the goal before they call
 * Open. Open applies the answer, and Watch lets frames pass until the screen says that it has
 * finished. Much of what is checked differs before and after Watch, so the order of these calls
 * matters.
 */
using static Cairnwake.Game.BattleModeBase.eMODE;

namespace Cairnwake.Tests;

/// <summary>The result of a battle: what it shows, in which order, and which ways lead on.</summary>
public sealed class ResultTests : ScreenTest
{
    const int Hero = 7;

    readonly AdvInfo hero = new();

    public ResultTests()
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        ResourceManager.Instance.CreateBattleObjectPool();
        BattleScreens.Create();
        hero.Parse(100001, 1);
        hero.id = Hero;
        // Answers name the hero by this id, so he must be entered under it before a result is
        // opened.
        UserInfo.Instance.m_DicAdvInfo[Hero] = hero;
        Fight(eSTAGE);
        PlayManager.Instance.Goal = new StageGoal(WorldMapManager.Instance.GetStageInfo(10103)!);
    }

    static UI_Reward Result => Hub.UICamPanel!.m_Reward;

    static void Open(string answer) => PlayManager.Instance.Hud.OpenResult(new BattleReward(Json.Parse(answer)));

    /// <summary>Until the buttons answer.</summary>
    void Watch()
    {
        // At most 400 frames of 0.05 s, which is 20 seconds; a screen that doesn't finish fails
        // the assertion below instead of hanging the test.
        for (int i = 0; i < 400 && !Result.IsEndAnimation; i++)
            World.Frame(0.05f);
        Assert.True(Result.IsEndAnimation);
    }

    [Fact]
    public void Experience_is_counted_up_from_what_it_was_before()
    {
        LevelInfo first = AdvLevelUpManager.Instance.GetLevelInfo(0, 1)!;
        // One point more than the first level holds, so the hero passes into level 2.
        Open($$"""{"clearStageInfo":{"floorId":101,"stageId":10103,"grade":2},"updateAdvInfo":[{"id":{{Hero}},"lvl":2,"addExp":{{first.MaxExp + 1}}}],"rewardUserExp":0}""");
        UI_Reward_Character card = Result.Object.AllBelow<UI_Reward_Character>().Single();
        // The hero himself is already at level 2, while his card still begins at 1 and counts up
        // during Watch.
        Assert.Equal((UtilFunc.LevelText(1), 2), (card.CurrentLevel.Text, hero.lvl));
        Assert.Equal(2, WorldMapManager.Instance.GetStageInfo(10103)!.grade);
        Watch();
        Assert.Equal(UtilFunc.LevelText(2), card.CurrentLevel.Text);
    }

    /// <summary>Nobody is left alive here, so the second star is always lost.</summary>
    [Theory]
    [InlineData(1, 2, 1)]
    [InlineData(99, 1, 2)]
    [InlineData(99, 3, 0)] // the server knows better
    public void Missed_stars_say_what_they_asked_for(int turn, int grade, int missed)
    {
        // Turn 99 loses the star for speed too. With a grade of 1 both lost stars are named, and
        // at turn 1 just the one for survivors; a grade of 3 silences them all.
        TurnManager.Instance.AllTurnCount = turn;
        Open($$"""{"clearStageInfo":{"floorId":101,"stageId":10103,"grade":{{grade}}},"rewardUserExp":0}""");
        Watch();
        string told = Result.Object.AllBelow<Label>().Single(label => label.Object.Name == "labelMissed").Text;
        // Counts how many of the goal's own texts occur in the label, so it doesn't depend on how
        // they are joined.
        Assert.Equal(missed, PlayManager.Instance.Goal!.Stars.Count(star => told.Contains(star)));
    }

    [Fact]
    public void Boxes_open_after_the_money_and_the_first_of_them_is_marked()
    {
        Open("""
            {"clearStageInfo":{"floorId":101,"stageId":10103,"grade":3},"rewardGold":120,"FCRewardGold":50,
             "FCGachaBox":[{"gold":5}],"gachaBox":[{"boxItemId":1002,"gold":7},{"cash":2}]}
            """);
        UI_Reward_Items row = Result.RewardDetailInfo.RewardItem;
        List<UIItemIcon> icons = [.. row.ItemGrid.Object.AllBelow<UIItemIcon>().OrderBy(icon => icon.Pose.X)];
        // The two sums of money come first, then the box of the first win, then the others. A box
        // without boxItemId shows as 1001.
        Assert.Equal([1, 1, 1001, 1002, 1001], icons.Select(icon => icon.itemInfo!.m_nID));
        // The mark hangs below the icon of the first win's box, the third in the row, and so moves
        // along with it.
        Assert.Same(icons[2].Object, row.layoutFCReward.Parent);
        Watch();
        // After the animation each box has turned into what was in it: gold, gold and cash.
        Assert.Equal([1, 1, 1, 1, 2], icons.Select(icon => icon.itemInfo!.m_nID));
    }

    [Fact]
    public void A_floor_won_again_says_why_there_are_no_spoils()
    {
        Fight(eHARD_SHIP_TOWER);
        PlayManager.Instance.Goal = new TowerGoal(HardShipTowerManager.Instance.GetTower(1)!);
        Open("""{"clearStarCnt":3}""");
        Assert.NotEqual("", Result.RewardDetailInfo.RewardItem.labelNothing.Text);
        // Opened a second time on the same screen, so the text of the first result has to be
        // cleared.
        Open("""{"clearStarCnt":3,"rewardGold":5}""");
        Assert.Equal("", Result.RewardDetailInfo.RewardItem.labelNothing.Text);
    }

    /// <summary>A first victory brings many at once.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(6)]
    public void All_spoils_are_seen(int many)
    {
        Open($$"""{"clearStageInfo":{"floorId":101,"stageId":10103,"grade":3},"gachaBox":[{{string.Join(',', Enumerable.Repeat("""{"gold":5}""", many))}}]}""");
        Watch();
        ScrollArea row = Result.RewardDetailInfo.RewardItem.ItemGrid;
        Assert.Equal(many, row.Object.AllBelow<UIItemIcon>().Count(icon => icon.Object.ActiveInScene));
        // The icons together must fit the visible part of the row, with 1 unit of tolerance; an
        // area that can't be found fails as well.
        Assert.True(Widget.AreaOf(row.Object, row.Pose) is { } all && all.X >= row.View.X - 1 && all.Right <= row.View.Right + 1);
    }

    /// <summary>With or without a level that the account gains.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void A_new_level_is_told_when_all_has_been_shown(int levels, bool isTold)
    {
        int level = UserInfo.Instance.Level + levels;
        // The space between the last braces is needed: right after the inserted level, four
        // closing braces in a row would not compile in this kind of string.
        Open($$"""{"clearStageInfo":{"floorId":101,"stageId":10103,"grade":1},"updateUserInfo":{"lvl":{{level}} } }""");
        // The level is already in the answer, but the popup must wait until the result has been
        // shown.
        Assert.False(Hub.IsOpen<UILevelupPopup>());
        Watch();
        Assert.Equal(isTold, Hub.IsOpen<UILevelupPopup>());
    }

    [Theory]
    [InlineData(eSTAGE, 10103, "btnAuto btnNextStage btnStage btnStageHome btnStageRestart btnStatistics")]
    [InlineData(eWEEK_DUNGEON, 0, "btnStage btnStageHome btnStatistics")]
    [InlineData(eSCARECROW, 0, "btnStageHome btnStatistics")]
    [InlineData(eTUTORIAL, 0, "btnStageHome")]
    public void Each_kind_of_battle_has_its_ways_on(BattleModeBase.eMODE mode, int stage, string shown)
    {
        Fight(mode);
        Open(stage > 0 ? $$"""{"clearStageInfo":{"floorId":101,"stageId":{{stage}},"grade":1} }""" : "{}");
        BtnReward[] buttons = [.. Result.RewardDetailInfo.layoutBtn.Object.AllBelow<BtnReward>()];
        // Sorted by name, so the places of the buttons don't matter here, only which of them are
        // visible.
        Assert.Equal(shown, string.Join(' ', buttons.Select(button => button.Object.Name).Order()));
        // The buttons are visible from the start but take no touch until the animation ends, so
        // nobody leaves by accident.
        Assert.DoesNotContain(buttons, button => button.Get<TouchBox>()!.On);
        Watch();
        Assert.All(buttons, button => Assert.True(button.Get<TouchBox>()!.On));
    }

    /// <summary>He may come by after a stage, and has cards like those of the store.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("504003 5 1 60; 101004 3 12 9000")]
    public void The_merchant_shows_what_he_has_with_him(string carried)
    {
        // Each offer is item, count, kind of payment and price: "504003 5 1 60" becomes five of
        // item 504003 for 60 in payment 1.
        string offers = string.Join(',', carried.Split("; ", StringSplitOptions.RemoveEmptyEntries).Select(offer => offer.Split(' '))
            .Select(offer => $$"""{"itemId":{{offer[0]}},"cnt":{{offer[1]}},"payType":{{offer[2]}},"price":{{offer[3]}}}"""));
        // Without offers the whole key is left out of the answer, not sent as an empty list.
        Open($$"""{"clearStageInfo":{"floorId":101,"stageId":10103,"grade":1}{{(carried.Length > 0 ? $",\"wanderShopInfo\":[{offers}]" : "")}}}""");
        Watch();
        Assert.Equal(carried.Length > 0, Result.RewardDetailInfo.isShopOpen && Result.RewardDetailInfo.BtnShop.Object.ActiveInScene);
        if (carried.Length == 0)
            return;
        Result.LoadStageShop(false);
        // The payment is printed as a number through the D format, so that the cards can be
        // compared with the text that went in.
        Assert.Equal(carried, string.Join("; ", Result.RewardShop.uiSpecialBox.Where(card => card.Object.ActiveInScene)
            .Select(card => $"{card.uiItemIcon.itemInfo!.m_nID} {card.stageShopInfo!.cnt} {card.layoutPay.Type:D} {card.layoutPay.Price}")));
    }

    /// <summary>The guide shows what the first win of a stage brings, but keeps nobody when that has not come. The stage isn't repeated under it.</summary>
    [Theory]
    [InlineData(10103, "", true)]
    [InlineData(20101, "", false)]
    [InlineData(20101, """, "wanderShopInfo":[{"itemId":504003,"cnt":5,"payType":1,"price":60}]""", true)]
    [InlineData(30103, "", false)]
    [InlineData(30103, ""","isNewFissureDungeon":1""", true)]
    public void A_lesson_begins_on_the_result(int stage, string more, bool isGiven)
    {
        // Replaces the constructor's goal, so that the goal and the answer speak of the same
        // stage.
        PlayManager.Instance.Goal = new StageGoal(WorldMapManager.Instance.GetStageInfo(stage)!);
        PlayManager.Instance.autoSetting.RepeatStage = true;
        // The floor is the stage without its last two digits: 20101 / 100 is 201.
        Open($$"""{"clearStageInfo":{"floorId":{{stage / 100}},"stageId":{{stage}},"grade":1}{{more}}}""");
        Watch();
        Seconds(3);
        // Repeating ends up switched off in all these cases, also where no lesson begins.
        Assert.Equal((isGiven, false), (Hub.IsMainTutorialActive(), PlayManager.Instance.autoSetting.RepeatStage));
    }

    [Fact]
    public void The_first_win_opens_the_next_stage()
    {
        Open("""{"clearStageInfo":{"floorId":101,"stageId":10110,"grade":1,"floorClearPerAllUser":12}}""");
        OptionManager options = OptionManager.Instance;
        int next = WorldMapManager.Instance.GetStageInfo(10110)!.NextStageId;
        // After the first win the last floor played already points to the floor of the next stage,
        // so that the map can open there.
        Assert.Equal((next, WorldMapManager.Instance.GetStageInfo(next)!.floorId, 101), (options.GetIntPrefs("open_stage_ani", 0, true), options.GetIntPrefs("lastPlayFloorId", 0, true), UserInfo.Instance.FirstClearFloorId));
        // The same stage won again opens nothing new, so the last floor goes back to 101.
        Open("""{"clearStageInfo":{"floorId":101,"stageId":10110,"grade":1}}""");
        Assert.Equal(101, options.GetIntPrefs("lastPlayFloorId", 0, true));
    }
}
