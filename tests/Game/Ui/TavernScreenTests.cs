/*
 * Opens the tavern for a veteran player, touches its buttons and compares what is shown, what was
 * sent (Forms) and what the player owns afterwards. Most tests start with Open, which changes the
 * player's stored record before the menu loads, with SendAway and Befriend to bring a hero into
 * the wanted state. From there the tests follow the row of faces, hiring, meals, friendship,
 * looks, appraisals and the trial battle. As requests are answered only after a while, a test lets
 * time pass, or waits with StepUntil, before it reads a result.
 */
using Cairnwake.LocalServices;
using static Cairnwake.Game.UIManager;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>The tavern, by touches.</summary>
public sealed class TavernScreenTests() : PressTest(isVeteran: true)
{
    /// <summary>
    /// Heroes are given by their index. A skin's number is the index followed by 01, so 401 belongs
    /// to 4, and the pieces that hire a hero are the item 502000 plus the index, so 502002 hires
    /// Linnet.
    /// </summary>
    const int Rowan = 1, Linnet = 2, Bram = 4, Elowen = 16, BramsSkin = 401, RowansSkin = 101;

    static PubUISet Tavern => Hub.PubUI;

    /// <summary>
    /// The change is made before the menu opens, because the screen is filled from the player's
    /// data as it loads. With hero 0 nobody is asked for, and the tavern itself chooses whom to
    /// show.
    /// </summary>
    void Open(Action<Player> change, int hero = 0)
    {
        Begin(change);
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.ePUB, new PubArgs(hero));
        Seconds(2);
    }

    /// <summary>
    /// Makes a hero one who is not hired. The hero's record, the teams and the tavern's record have
    /// to agree, so all teams are emptied rather than left pointing at somebody who is gone. The
    /// hero needs a record in pubInfo.
    /// </summary>
    static void SendAway(Player player, int charIndex)
    {
        player.advInfo.RemoveAll(hero => hero.HeroIndex == charIndex);
        player.teamInfo.ForEach(team => team.memberInfo.Clear());
        player.pubInfo.Find(record => record.advCharIndex == charIndex)!.emplState = 0;
    }

    /// <summary>
    /// Sets how far the hero has come on the second, third and fourth way, in this order, so three
    /// values are needed. The counts of completed goals go back to 0, which makes rewards that were
    /// already taken due again: 10, 0, 0 leaves one waiting on the second way.
    /// </summary>
    static void Befriend(Player player, int hero, params int[] come)
    {
        PubRecord record = player.pubInfo.Find(record => record.advCharIndex == hero)!;
        (record.currentIntimacy2Val, record.currentIntimacy3Val, record.currentIntimacy4Val) = (come[0], come[1], come[2]);
        (record.intimacy2CompleteCnt, record.intimacy3CompleteCnt, record.intimacy4CompleteCnt) = (0, 0, 0);
    }

    [Fact]
    public void A_face_leads_to_the_hero_in_the_tavern()
    {
        Begin(_ => { });
        IconEMPLChar icon = new Layout("<Panel order='50'><IconEMPLChar/></Panel>").Make().GetBelow<IconEMPLChar>()!;
        Press(icon);
        Assert.Equal(eMAINMENU_STATE.eLOBBY, Hub.MainMenuState); // nobody is there yet
        icon.Load(CharacterInfoManager.Instance.GetCharacterInfo(HeroId.Of(Elowen))!);
        Press(icon, 2);
        Assert.Equal((eMAINMENU_STATE.ePUB, Elowen), (Hub.MainMenuState, Tavern.charInfo?.HeroIndex));
    }

    [Fact]
    public void Whoever_has_something_for_the_player_comes_first_and_whoever_is_too_dear_last()
    {
        Open(player =>
        {
            // Everybody's progress is cleared first, so that Bram alone has a reward waiting.
            // Rowan and Linnet are both away, but only Rowan's pieces are taken, which makes Rowan
            // the one who is too dear.
            player.pubInfo.ForEach(record => Befriend(player, record.advCharIndex, 0, 0, 0));
            Befriend(player, Bram, 10, 0, 0);
            SendAway(player, Rowan);
            SendAway(player, Linnet);
            player.invenInfo.RemoveAll(thing => thing.itemId == 502001);
        });
        int[] row = [.. Tavern.listPubFace.Rows.Select(face => face.Get<UIPubFace>()!.pubInfo!.HeroIndex)];
        // The row is compared with its own sorted rest: Bram leads in spite of index 4, and
        // whoever follows has to come by rising index.
        Assert.Equal([Bram, .. row[1..].Order()], row);

        Assert.Equal(Bram, Tavern.charInfo!.HeroIndex);
        // A step to the left of the first goes round to the end of the order. Rowan is last and
        // Linnet, who can be paid for, just before, so two steps to the right lead back to Bram.
        Press(World.Scene.All<BtnPub>().First(button => button.type == BtnPub.eTYPE.eLEFT));
        Assert.Equal(Rowan, Tavern.charInfo.HeroIndex);
        Press(World.Scene.All<BtnPub>().First(button => button.type == BtnPub.eTYPE.eLEFT));
        Assert.Equal(Linnet, Tavern.charInfo.HeroIndex);
        Press(World.Scene.All<BtnPub>().First(button => button.type == BtnPub.eTYPE.eRIGHT));
        Press(World.Scene.All<BtnPub>().First(button => button.type == BtnPub.eTYPE.eRIGHT));
        Assert.Equal(Bram, Tavern.charInfo.HeroIndex);
    }

    [Fact]
    public void Whoever_comes_back_from_the_store_finds_what_was_bought_there()
    {
        Open(player => player.invenInfo.RemoveAll(thing => thing.itemId == 502000 + Rowan), Rowan);
        Tavern.LoadTab(TabPub.eTYPE.eINTIMACY, true);
        // Single also checks that just one of the boxes offers to use pieces.
        UIPubIntimacyBox pieces = Tavern.layoutIntimacy.uiPubBox.Single(box => box.btnUsePiece.Object.Active);
        Assert.True(pieces.btnUsePiece.IsLock);
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eSTORE);
        Seconds(1);
        // The pieces arrive while the store is open. The box found before is read again
        // afterwards, so the tavern has to load anew when it comes back instead of showing what it
        // knew.
        Begin(player => player.AddThing(502000 + Rowan, 10));
        Hub.BackToMenu();
        Seconds(1);
        Assert.Equal((eMAINMENU_STATE.ePUB, "10/1", false), (Hub.MainMenuState, pieces.labelExp.Text, pieces.btnUsePiece.IsLock));
    }

    /// <summary>The cover lies over everything of a menu that opens, and only the top bar over the cover.</summary>
    [Fact]
    public void Figures_come_out_of_the_dark_with_the_room()
    {
        Begin(_ => { });
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.ePUB);
        // Only a few frames pass, so that the cover is still there to be looked at.
        Frames(4);
        World.Drawing.Sort();
        Drawn[] shown = [.. World.Drawing.Order];
        // Whatever stands later in the order is drawn on top. If the cover were not drawn at all,
        // the index would be -1 and the slices below would throw, so the test can't pass without
        // it.
        int cover = Array.IndexOf(shown, Hub.MainMenuUI.bgUILoad.bgBack);
        Assert.Contains(shown[..cover], drawn => drawn is Figure);
        Assert.Contains(shown[cover..], drawn => drawn.Object.IsBelow(Hub.TopbarUI.Object));
        Assert.DoesNotContain(shown[cover..], drawn => drawn.Object.IsBelow(Tavern.Object));
    }

    /// <summary>The second touch of an eager player falls on the answer or on nothing.</summary>
    [Fact]
    public void Two_quick_touches_hire_once()
    {
        Open(player => SendAway(player, Linnet), Linnet);
        int pieces = UserInfo.Instance.GetItemCountByItemId(502002);
        // The second argument is the time that passes after the touch. With 0 the next touch
        // follows at once, before the screen has had time to change. A second hiring would show as
        // another form and as 60 pieces gone instead of 30.
        Press(Tavern.btnEmpl, 0);
        Press(Tavern.btnEmpl, 2);
        Assert.Single(Forms, form => form.StartsWith("/pub/empl_adv.php"));
        Assert.Equal(pieces - 30, UserInfo.Instance.GetItemCountByItemId(502002));
        Assert.True(Hub.IsEMPLActive());
        Assert.Equal((false, true, Linnet), (Tavern.btnEmpl.Object.Active, Tavern.btnMeal.Object.Active, Tavern.charInfo!.HeroIndex));
    }

    /// <summary>A purse that is too small is seen at once; of a full house only the server knows.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_cannot_hire_is_told_why_and_goes_on(bool isHouseFull)
    {
        Open(player =>
        {
            SendAway(player, Linnet);
            if (!isHouseFull)
                player.invenInfo.RemoveAll(thing => thing.itemId == 502002);
            // Fills the house up to 100 heroes, each with an id of its own. In the other case the
            // condition is false from the start and nobody is added.
            while (isHouseFull && player.advInfo.Count < 100)
                player.advInfo.Add(new HeroRecord { id = ++player.lastHeroId, charId = HeroId.Of(Rowan) });
        }, Linnet);
        Press(Tavern.btnEmpl);
        // Missing pieces are noticed without a request; for the full house the request goes out
        // and its refusal brings the message.
        Assert.Equal(isHouseFull, Forms.Exists(form => form.StartsWith("/pub/empl_adv.php")));
        if (isHouseFull)
            Assert.Equal(TextManager.Instance.GetClientText("ERR_NO_BED"), Dialog!.labelMemo.Text);
        Press(Dialog!.btnYes);
        // After the message nothing may be left open, and the same hero is still shown. The step
        // to the right then proves that the screen takes touches again.
        Assert.Equal((null, false, Linnet), (Dialog, Hub.IsEMPLActive(), Tavern.charInfo!.HeroIndex));
        Press(World.Scene.All<BtnPub>().First(button => button.type == BtnPub.eTYPE.eRIGHT));
        Assert.NotEqual(Linnet, Tavern.charInfo.HeroIndex);
    }

    /// <summary>What is new about the two is seen first, unless the player is in a hurry.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_level_of_friendship_is_told_after_a_moment(bool isInHurry)
    {
        Open(player =>
        {
            // One reward is waiting on the second way, and 50 points at level 1 are close enough
            // to the next level for that reward to reach it.
            Befriend(player, Bram, 10, 0, 0);
            PubRecord record = player.pubInfo.Find(record => record.advCharIndex == Bram)!;
            (record.intimacy, record.intimacyLvl) = (50, 1);
        }, Bram);
        Press(World.Scene.All<TabPub>().First(tab => tab.type == TabPub.eTYPE.eINTIMACY));
        // The way with a reward is sorted to the front, so box 0 is the one to press.
        Press(Tavern.layoutIntimacy.uiPubBox[0].btnComplete, 0);
        // Time is counted from the moment the new level is known. After 0.4 seconds the added
        // points are fully visible and the popup is not there yet; without a touch it has come by
        // 0.9.
        StepUntil(() => Tavern.userPubInfo!.IntimacyLvl == 2);
        Seconds(0.4f);
        Assert.Equal((false, 1), (Hub.IsOpen<UILevelupPopup>(), Tavern.layoutIntimacyLvl.labelAddIntimacy.Alpha));
        if (isInHurry)
            Press(Tavern.btnMeal, 0.1f); // the touch only passes over the rest
        else
            Seconds(0.5f);
        // No dialog may be open either: the hurried touch fell on the button for a meal, but it
        // must only bring the popup forward.
        Assert.Equal((true, null), (Hub.IsOpen<UILevelupPopup>(), Dialog));
        Seconds(1);
        Finger("down -600,340; up; wait 30"); // beside it
        Assert.False(Hub.IsDialogPanelActive());
    }

    /// <summary>But for those who can't be closer friends, whom the server refuses.</summary>
    [Fact]
    public void All_who_are_hungry_can_be_invited_at_once()
    {
        // Nobody has eaten, so everybody is hungry. Elowen gets the highest friendship there is
        // and is the one who will be refused.
        Open(player => player.pubInfo.ForEach(record => (record.mealDate, record.intimacy) =
            (default, record.advCharIndex == Elowen ? IntimacyLevelUpManager.Instance.MaxExp : record.intimacy)), Bram);
        // Gold and price are read before the touch, since both are needed after the payment. One
        // is taken from the number of heroes for Elowen.
        int gold = User.gold, price = Tavern.btnMealForAll.layoutPay!.Price, heroes = User.m_listAdvInfo.Count - 1;
        Press(Tavern.btnMealForAll);
        Press(Dialog!.btnBuyYes, 0);
        StepUntil(() => User.gold == gold - price);
        Assert.Equal("idle1", Tavern.UIAdvView.SkeletonObj.CurrentAniName); // or he would greet anew with each answer
        Seconds(2);
        // Whoever was invited has a meal date that lies ahead of the server's time.
        Assert.Equal(heroes, User.DicPubInfo.Values.Count(hero => hero.MealDate > TimeManager.Instance.GetServerTime()));
        Assert.False(Tavern.btnMealForAll.Object.Active);
    }

    /// <summary>How far the player is on the second, third and fourth way.</summary>
    [Theory]
    [InlineData("0 0 0", "1 2 3 4")]
    [InlineData("10 0 1", "4 2 1 3")]
    [InlineData("35 20 0", "3 2 1 4")]
    public void Ways_with_a_reward_come_first(string come, string shown)
    {
        Open(player => Befriend(player, Bram, [.. come.Split(' ').Select(int.Parse)]), Bram);
        Press(World.Scene.All<TabPub>().First(tab => tab.type == TabPub.eTYPE.eINTIMACY));
        UIPubIntimacyBox[] boxes = Tavern.layoutIntimacy.uiPubBox;
        // Ways with a reward come first, the higher before the lower, and the others follow in
        // rising order. With 35, 20 and 0 rewards wait on ways 2 and 3, which gives 3 2 1 4.
        Assert.Equal(shown, string.Join(' ', boxes.Select(box => box.Index)));
        Assert.All(boxes, box => Assert.Equal(box.sliderExp.Value, box.sliderFill.Amount));
        if (!come.StartsWith("35"))
            return;
        Assert.Equal("90", boxes[1].labelRewardHeart.Text); // three goals at once
        int before = Tavern.userPubInfo!.Intimacy;
        // Box 1 holds way 2 here. Once its reward is taken it falls back among the ways without
        // one, while way 3 still leads: 3 1 2 4. The boxes are sorted again, so an index found
        // before the touch no longer means the same way.
        Press(boxes[1].btnComplete);
        Seconds(3);
        Assert.Equal(before + 90, Tavern.userPubInfo.Intimacy);
        Assert.Equal([3, 1, 2, 4], boxes.Select(box => box.Index));
    }

    /// <summary>Each look of a hero with what its button says, and a lock on those that can't be pressed.</summary>
    [Theory]
    [InlineData(Bram, "hired, reborn", "0 Worn#, 1 Choose, 401 Buy")]
    [InlineData(Bram, "hired, reborn, has the skin", "0 Worn#, 1 Choose, 401 Choose")]
    [InlineData(Bram, "hired, has the skin", "0 Worn#, 1 Choose#, 401 Choose")]
    [InlineData(Bram, "away", "0 Choose#, 1 Choose#, 401 Buy#")]
    [InlineData(Bram, "away, has the skin", "0 Choose#, 1 Choose#, 401 Not hired#")]
    [InlineData(Rowan, "hired, reborn", "0 Worn#, 1 Choose")]
    [InlineData(Rowan, "hired, reborn, has the skin", "0 Worn#, 1 Choose, 101 Choose")]
    public void Looks_can_be_worn_by_whom_they_fit(int hero, string state, string looks)
    {
        Open(player =>
        {
            // The record has to be changed before SendAway removes it, or there would be nothing
            // to find. Both trans and charId carry the rebirth: Bram is 120004 with trans 2 and
            // 110004 with trans 1.
            HeroRecord own = player.advInfo.Find(one => one.HeroIndex == hero)!;
            (own.skinId, own.trans, own.charId) = (0, state.Contains("reborn") ? 2 : 1, (state.Contains("reborn") ? 120000 : 110000) + hero);
            player.addAdvSkin.Clear();
            if (state.Contains("skin"))
                player.addAdvSkin.Add(hero == Bram ? BramsSkin : RowansSkin);
            if (state.StartsWith("away"))
                SendAway(player, hero);
        }, hero);
        Tavern.LoadTab(TabPub.eTYPE.eSKIN, true);
        // Hidden boxes are left out, which is why Rowan's list has two entries without the skin
        // and three with it. A box shows the button for wearing or the one for buying, and # marks
        // a locked one.
        Assert.Equal(looks, string.Join(", ", Tavern.layoutSkin.uiPubSkinBox.Where(box => box.Object.Active).Select(box =>
        {
            BtnPub button = box.btnUse.Object.Active ? box.btnUse : box.btnBuySkin;
            return $"{box.skinId} {button.labelText!.Text}{(button.IsLock ? "#" : "")}";
        })));
    }

    [Fact]
    public void More_words_come_when_the_list_is_pulled_past_its_end()
    {
        Change(_ =>
        {
            // Eleven appraisals are one more than a page of ten holds, so there are two pages and
            // the second has a single entry. They have to be there before the tavern asks for
            // them.
            foreach (int writer in Enumerable.Range(1, 11))
                Host.Data.Add(new Appraisal { playerId = 1000 + writer, charIndex = Bram, starCnt = 2, comment = $"{writer}" });
        });
        Open(_ => { }, Bram);
        Press(Tavern.btnAppraisal);
        PubAppraisal words = Tavern.layoutAppraisal;
        Assert.Equal((10, 1, 2), (words.wrapperAppraisal.Count, words.AppraisalPage, words.MaxAppraisalPage));
        Vector3 at = words.scrollViewAppraisal.Pose.WorldPosition;
        // A pull of 60 is too short to load anything, the first of 2000 brings the eleventh entry,
        // and the second finds no further page. That makes two requests in all, one for each page.
        foreach ((int pull, int count) in ((int, int)[])[(60, 10), (2000, 11), (2000, 11)])
        {
            // The invariant culture keeps the decimal point, as a comma already parts x from y in
            // these steps.
            Finger(FormattableString.Invariant($"down {at.X},{at.Y}; move {at.X},{at.Y + pull / 2}; move {at.X},{at.Y + pull}; up"));
            Seconds(2);
            Assert.Equal(count, words.wrapperAppraisal.Count);
        }
        Assert.Equal(2, Forms.Count(form => form.StartsWith("/pub/list_appraisal.php")));
        Tavern.LoadAdvInfo(Rowan); // it stays open, about somebody else
        Seconds(1);
        Assert.Equal((true, 0), (words.Object.Active, words.wrapperAppraisal.Count));
    }

    /// <summary>With all skills, against foes who only stand there and come back, unless somebody is in their place.</summary>
    [Fact]
    public void A_hero_is_tried_out_for_as_long_as_the_player_likes()
    {
        TurnManager turns = TurnManager.Instance;
        PlayManager battle = PlayManager.Instance;
        Open(player => SendAway(player, Linnet), Linnet);
        Press(Tavern.btnPreview);
        // Waits until a character may act, as before that there may be no current object or one
        // that is no character.
        StepUntil(() => turns.CurrentTurnObject.Alive() is BattleCharacter { CurrentStateType: StateBase.eSTATE.eTURN });
        BattleObject hero = turns.CurrentTurnObject!;
        // The trial shows Linnet with five skills at level 5, although the player hasn't hired
        // Linnet.
        Assert.Equal((140000 + Linnet, 5), (hero.CharacterID, hero.m_MyBattleSkills.Count));
        Assert.All(hero.m_MyBattleSkills, skill => Assert.Equal(5, skill.LevelInfo.Level));
        int health = hero.Status.CurrentHP;

        List<BattleObject> foes = turns.GetEnemyList(hero, false, true);
        Assert.Equal(6, foes.Count);
        BattleTile taken = foes[0].CurrentTile!;
        foreach (BattleObject foe in foes)
        {
            foe.Status.CurrentHP = 0;
            foe.ChangeState(StateBase.eSTATE.eDEAD);
        }
        // The place can be taken only after the fallen foe has left it. The hero then stands on
        // it, so that one foe finds no room to return.
        StepUntil(() => turns.GetEnemyList(hero, false, true).Count == 0 && taken.IsEmptyTile());
        hero.SetBattleTile(taken, true);
        // Counted before the turn ends, so that the wait below can't be satisfied by the turn that
        // is still running.
        int turn = turns.AllTurnCount;
        hero.EndTurn(false);
        StepUntil(() => turns.AllTurnCount > turn && turns.CurrentTurnObject == hero);
        // Five of six foes are back because the hero holds the sixth place. Health is unchanged,
        // as they don't strike, and the battle goes on although all of them had fallen.
        Assert.Equal((5, health, false), (turns.GetEnemyList(hero, false, true).Count, hero.Status.CurrentHP, battle.EndBattle));

        battle.EndGame();
        // Both are needed: the tavern has to be open and the change of scene finished before its
        // hero is read.
        StepUntil(() => Hub.IsPubActive() && !TQSceneManager.Instance.IsSceneLoading);
        Assert.Equal(Linnet, Tavern.charInfo!.HeroIndex);
    }
}
