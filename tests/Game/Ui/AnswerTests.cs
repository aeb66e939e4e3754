/*
 * Brings a player to the last touch before each kind of request, then checks that the answer
 * reaches the account even if its window fails or the player has gone elsewhere. Ready turns the
 * words of a deed into a prepared account and screen, and returns the last touch as an Action that
 * has not run yet. One test breaks the window before it runs that Action, the other runs it and
 * leaves for another menu. A new deed needs a row in Deeds and, unless it belongs to the forge, a
 * case in Ready.
 */
using System.Reflection;
using Cairnwake.LocalServices;
using static Cairnwake.Game.ForgeUISet.eTYPE;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Tests;

/// <summary>
/// An answer belongs to the account first, and then to the screen that has asked. Whatever becomes of that screen, nothing is
/// lost and the game goes on.
/// </summary>
public sealed class AnswerTests : DeedTest
{
    public AnswerTests() => new Layout("<Camera is='TouchCamera'/>").Make(); // the stage is gone with the title

    /// <summary>
    /// The heroes by the ids that Tavern takes, and the skin that Ready takes from the player so
    /// that it can be bought.
    /// </summary>
    const int Rowan = 1, Bram = 4, Elowen = 16, BramsSkin = 401;

    /// <summary>What a player does, see <see cref="Ready"/>, and the window that shows what comes of it.</summary>
    public static TheoryData<string, Type> Deeds => new()
    {
        { "buy 801", typeof(UIRewardPopup) },
        { "buy 301", typeof(UIRewardPopup) },
        { "buy 102", typeof(UIBuyBoxEvent) },
        { "buy 811", typeof(UIBuyBoxEvent) },
        { "buy 108", typeof(UICreatureSpawn) },
        { "buy 1006", typeof(UIRewardPopup) },
        { "special", typeof(UIRewardPopup) },
        { "merchant", typeof(UIRewardPopup) },
        { "choose 1035 502006", typeof(UIRewardPopup) },
        { "room eINVENTORY_UPGRADE", typeof(UILevelupPopup) },
        { "room eAGIT_UPGRADE", typeof(UILevelupPopup) },
        { "room eADD_TEAM", typeof(UIRewardPopup) },
        { "room eADD_SS_SLOT", typeof(UIRewardPopup) },
        { "forge eEQUIP_UPGRADE 111001 121001", typeof(AnimationUpgrade) },
        { "forge eEQUIP_TRANS 111001 111001", typeof(AnimationTrans) },
        { "forge eEQUIP_COMBINE 111001 111001", typeof(AnimationCombine) },
        { "forge eEQUIP_SPELLGIVE 111001", typeof(AnimationSpellGive) },
        { "forge eRUNE_MAKE", typeof(AnimationRuneMake) },
        { "forge eRUNE_UPGRADE 411001", typeof(AnimationRuneUpgrade) },
        { "forge eRUNE_DISSOLVE 411001 411001", typeof(UIRewardPopup) },
        { "forge eDOLL_UPGRADE 720001", typeof(AnimationDollUpgrade) },
        { "forge eDOLL_COMPOSE 720001", typeof(AnimationDollCompose) },
        { "sell 111001", typeof(UIRewardPopup) },
        { "hire", typeof(UIPubEMPLPopup) },
        { "look", typeof(UIPubEMPLPopup) },
        { "say", typeof(UIRewardPopup) },
        { "errand", typeof(UIRewardPopup) },
        { "leader", typeof(UILevelupPopup) },
        { "letter", typeof(UIRewardPopup) },
        { "quest", typeof(UIRewardPopup) },
        { "achievement", typeof(UIRewardPopup) },
        { "find", typeof(UIRewardPopup) },
        { "marathon", typeof(UIRewardPopup) },
        { "coupon", typeof(UIRewardPopup) },
        { "help", typeof(UIRewardPopup) },
        { "sweep", typeof(UIRewardPopup) },
        { "stars", typeof(UIRewardPopup) },
        { "friends", typeof(UIRewardPopup) },
        { "exchange 501101", typeof(UIRewardPopup) },
        { "exchange 502001", typeof(UIRewardPopup) },
    };

    [Theory]
    [MemberData(nameof(Deeds))]
    public void A_window_that_fails_loses_nothing(string deed, Type window)
    {
        // The way to the last touch is walked while the window is still whole. Only the Action
        // that comes back meets the broken one.
        Action ask = Ready(deed.Split(' '));
        Component broken = Of(window);
        // Every field filled from the layout becomes null, so the window throws as soon as it uses
        // one. Reflection with these flags doesn't return private fields that a base class
        // declares.
        foreach (FieldInfo field in window.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            if (field.IsDefined(typeof(FromLayoutAttribute)))
                field.SetValue(broken, null);
        // The exception is awaited in the log and must not reach the test, for the game has to go
        // on after it.
        World.Log.Expect(nameof(NullReferenceException));
        if (window == typeof(UILevelupPopup))
            World.Log.Expect(nameof(NullReferenceException)); // it begins to open before it is filled
        // What has changed must begin with digits, a space and a sign, as "2 -60" would. The
        // window has failed by then, so this shows that the account was served all the same.
        Assert.Matches(@"^\d+ [+-]", Done(ask));
        // One more request shows that the failure has not blocked the line, and that no wait is
        // left on the screen.
        Send(new WebMassage.SESSION_CHECK());
        Assert.False(Hub.IsWaitActive());
    }

    /// <summary>The player does something else by now.</summary>
    [Theory]
    [MemberData(nameof(Deeds))]
    public void An_answer_opens_nothing_where_nobody_has_asked(string deed, Type window)
    {
        Action ask = Ready(deed.Split(' '));
        // Counted after Ready, which sends requests of its own for some deeds, so that the one
        // more expected below is the deed's alone.
        int asked = Forms.Count;
        ask();
        // Everything the deed has opened is put away right after the touch, and the two seconds
        // for the answer to arrive come only later.
        Hub.CloseDialog();
        foreach (Component over in (Component[])[Hub.UIItemSelectDialog, Hub.UIDicItemInfo, Hub.MailUI, Hub.UIEvent, Hub.UICouponDialog])
            over.Object.Active = false;
        // The player has to end up in a menu other than the one he asked from. The quest deed
        // starts among the quests and goes to the forge, all others go to the quests.
        UIManager.eMAINMENU_STATE elsewhere = Hub.MainMenuState == eQUEST ? eFORGE : eQUEST;
        Hub.ChangeMainMenuUI(elsewhere);
        Seconds(2);
        IsKnown();
        // The request went out once, its window stayed shut, and the answer has not pulled the
        // player out of the menu he chose.
        Assert.Equal((asked + 1, false, elsewhere), (Forms.Count, Of(window).IsShown, Hub.MainMenuState));
    }

    /// <summary>
    /// The forge is asked first for a public property of exactly this type. Any other window comes
    /// from Hub.Screen, a generic method that has to be closed over the type by reflection, because
    /// the type is known only at run time.
    /// </summary>
    static Component Of(Type window) => (Component)(typeof(ForgeUISet).GetProperties().FirstOrDefault(part => part.PropertyType == window) is { } part ? part.GetValue(Hub.ForgeUI)!
        : typeof(UIManager).GetMethod(nameof(Hub.Screen), [typeof(string)])!.MakeGenericMethod(window).Invoke(Hub, [""])!);

    /// <summary>Brings the player to the last touch before the request: in the town, with all that it takes.</summary>
    Action Ready(string[] deed)
    {
        // Filled while Begin changes the player and read by the cases for selling and the forge,
        // so Begin has to come before the switch.
        List<int> ids = [];
        // All deeds start with the same purse and stock. Only "hire", "forge" and "sell" change
        // the player further in here.
        Begin(player =>
        {
            (player.gold, player.cash, player.seed, player.mileage, player.darkPice, player.buyInfo) = (10_000_000, 10_000, 1000, 5000, 5000, []);
            (player.invenLvl, player.specialShopSlot, player.stageShop) = (1, 4, [new OfferedThing { itemId = 504003, cnt = 5, price = 60, payType = 1 }]);
            // The last two are the goods that the exchange deeds name.
            foreach ((int goods, int count) in ((int, int)[])[(500002, 1000), (503001, 100), (501101, 100), (502001, 100)])
                player.AddThing(goods, count);
            // Elowen has to be gone before the tavern can offer her.
            if (deed[0] == "hire")
                SendAway(player, Elowen);
            player.addAdvSkin.Remove(BramsSkin);
            player.helpFlag = 0;
            // No reward for stars counts as taken, which leaves one for the "stars" deed.
            player.clearStageInfo.ForEach(floor => floor["ACHIEVE_STEP"] = 0);
            // Far enough for the first quest to have its reward ready.
            player.todayQuestInfo.ForEach(quest => quest.progressVal = 999);
            // The errand ends now, so its reward is due.
            player.supportInfo[0].completeDate = World.Clock.UtcNow;
            // The upgrade to the next level has an hour left, so there is still something to
            // finish at once.
            player.addLeaderUpgradeInfo = [new() { jobId = 1, lvl = player.leaderLvl1 + 1, completeDate = World.Clock.UtcNow.AddHours(1) }];
            // Only words that begin with 1 to 9 are things, so the name of the work is passed
            // over. Those that begin with 7 come as 50 of a kind, others singly. "forge
            // eEQUIP_TRANS 111001 111001" adds the same item twice and keeps two ids, in the order
            // of the words.
            if (deed[0] is "forge" or "sell")
                ids.AddRange(deed.Where(thing => thing[0] is > '0' and <= '9').Select(thing => player.AddThing(int.Parse(thing), thing[0] == '7' ? 50 : 1).id));
        });
        UserInfo user = UserInfo.Instance;
        // Each case stops one touch short. On is for a button that acts at once and Yes for one
        // that asks first; "say" and the forge send their request without a button.
        switch (deed)
        {
            case ["buy", var goods]:
                Hub.LoadBuyDialog(ShopManager.Instance.GetShopInfo(int.Parse(goods))!, false, false, false);
                return On(Hub.UIBuyDialog.Object.GetBelow<BtnBuy>()!);
            case ["special"]:
                // The offers have to be loaded first, for the next line reads the first of them.
                Send(new WebMassage.SPECIAL_SHOP_LOAD(false));
                Hub.LoadBuyDialog(1, user.specialShopInfo[0]!);
                return On(Hub.UIBuyDialog.Object.GetBelow<BtnBuy>()!);
            case ["merchant"]:
                // The same offer that was put into the player's stageShop above: five of 504003
                // for 60.
                StageShopInfo offer = new();
                offer.Parse(0, Json.Parse("""{ "itemId": 504003, "cnt": 5, "price": 60, "payType": 1 }"""));
                Hub.LoadBuyDialog(offer);
                return On(Hub.UIBuyDialog.Object.GetBelow<BtnBuy>()!);
            case ["choose", var choice, var thing]:
                // The choice belongs to a letter, so the letter is added first and its id handed
                // to the window. For "choose 1035 502006" it carries "1035;1".
                int letter = Host.Data.Turn(() => Host.Data.Add(new Letter { playerId = user.id, attach = $"{choice};1" }).id);
                Hub.LoadItemSelect(true, int.Parse(choice), letter);
                Hub.LoadDicItemInfo(ItemManager.Instance.GetItemInfo(int.Parse(thing)), 1, true);
                return Yes(Hub.UIDicItemInfo.btnPostItemSelect);
            case ["room", var what]:
                Hub.OpenUpgradeDialog(Enum.Parse<UIUpgradeDialog.eTYPE>(what), false);
                return On(Named(Hub.UIUpgradeDialog, "btnOk"));
            // Has to stand before the general exchange, which would match as well. 502001 begins
            // with 502 and is taken here, 501101 falls through to the next case.
            case ["exchange", ['5', '0', '2', ..] keepsake]:
                Hub.LoadPieceChange(user.GetItemSlotByItemId(int.Parse(keepsake))!);
                Seconds(0.5f);
                Press(Named(Hub.UIPubPieceChange, "btnPlus"));
                return On(Hub.UIPubPieceChange.btnPieceChange);
            case ["exchange", var goods]:
                Hub.LoadEtcChange(ComposeManager.Instance.GetComposeInfo(int.Parse(goods))!);
                Seconds(0.5f);
                Press(Named(Hub.UIForgeEtcChange, "btnPlus"));
                return On(Hub.UIForgeEtcChange.btnEtcChange);
            case ["hire"]:
                Tavern(Elowen);
                return On(Hub.PubUI.btnEmpl);
            case ["look"]:
                Tavern(Bram);
                // The skins are on another tab, which must be open before their boxes can be
                // searched.
                Hub.PubUI.LoadTab(TabPub.eTYPE.eSKIN, true);
                return Yes(Hub.PubUI.layoutSkin.uiPubSkinBox.Single(box => box.skinId == BramsSkin).btnBuySkin);
            case ["say"]:
                Tavern(Rowan);
                Press(Hub.PubUI.btnAppraisal);
                Hub.PubUI.layoutAppraisal.inputAppraisal.Value = "Always first";
                return () => Hub.PubUI.layoutAppraisal.Write(Hub.PubUI);
            case ["letter"]:
                // The letter is added before the mailbox opens, so that its row is there to be
                // touched.
                Host.Data.Turn(() => Host.Data.Add(new Letter { playerId = user.id, attach = "2;22" }));
                Hub.OpenMailbox();
                Seconds(0.5f);
                return On(Hub.MailUI.MailGroup.Rows[0].Get<MailBoxUISet>()!.btnRecv);
            case ["quest"]:
                Hub.ChangeMainMenuUI(eQUEST);
                Seconds(2);
                return On(Hub.QuestUI.uiQuestBox[0].btnReward);
            case ["achievement"]:
                Hub.ChangeMainMenuUI(eACHIEVE);
                Seconds(2);
                return On(Hub.AchieveUI.btnAchieveReceiveAll);
            case ["find"]:
                Hub.ChangeMainMenuUI(eDICTIONARY);
                Seconds(2);
                return On(Hub.DictionaryUI.btnCollectAll);
            case ["marathon"]:
                Hub.LoadEventDialog(TabEventType.eTYPE.eMARATHON);
                return On(((UIMarathonEvent)Hub.UIEvent.GetUIEvent(TabEventType.eTYPE.eMARATHON)).btnReward[1]);
            case ["coupon"]:
                Hub.ShowCoupon();
                Hub.UICouponDialog.inputCoupon.Value = "lantern";
                Seconds(0.5f);
                // The code is entered and checked first, which leaves only the last button for the
                // Action.
                Press(Hub.UICouponDialog.btnOverlap);
                return On(Hub.UICouponDialog.btnOk);
            case ["help"]:
                Hub.ChangeMainMenuUI(eFORGE);
                Seconds(2);
                return On(Hub.TopbarUI.BtnHelp_);
            case ["sweep"]:
                Send(new WebMassage.ENTER_WD_LOBBY());
                Seconds(2);
                return Yes(Hub.WeekDungeonUI.uiStageInfo.btnWDClearAtOnce);
            case ["stars"]:
                Hub.ChangeMainMenuUI(eFLOOR);
                Seconds(2);
                return On(Hub.FloorSelectUI.uiStageAchieveBox.panelItemIcon.AllBelow<BtnStageAchieve>()[0]);
            case ["friends"]:
                Send(new WebMassage.FRIEND(TabFriend.eTYPE.eLIST, true));
                Seconds(2);
                return On(Hub.FriendUI.btnReceiveAll);
            case ["errand"]:
                Home(BtnAgitTab.eTYPE.eSUPPORT);
                return On(Hub.AgitUI.UISupport.uiSupportRow[0].btnSupport);
            case ["leader"]:
                Home(BtnAgitTab.eTYPE.eMASTER_INFO);
                return Yes(Hub.AgitUI.UIMasterInfo.btnUpgradeAtOnce);
            case ["sell", _]:
                Hub.ChangeMainMenuUI(eFORGE);
                Seconds(1);
                Hub.ForgeUI.LoadLeftItemInfo(user.GetItemSlot(ids[0])!, true);
                return Yes(Hub.ForgeUI.UIItemInfoLeft.btnSell.Get<Widget>()!);
            // Meant for the forge deeds, whose second word names the work. Any deed without a case
            // ends up here too, and throws if its second word is missing or not a kind of work.
            default:
                Hub.ChangeMainMenuUI(eFORGE, new ForgeArgs(Enum.Parse<ForgeUISet.eTYPE>(deed[1])));
                Seconds(1);
                // The things are laid in as the deed lists them, so the order of its words
                // matters.
                foreach (int id in ids)
                    Hub.ForgeUI.Panel!.LoadMaterialItem(user.GetItemSlot(id)!);
                // The order is put together only when the Action runs, from what lies in the panel
                // by then.
                return () => Hub.ForgeUI.Panel!.Order()!.Send();
        }
    }

    void Tavern(int hero)
    {
        Hub.ChangeMainMenuUI(ePUB, new PubArgs(hero));
        Seconds(2);
    }

    void Home(BtnAgitTab.eTYPE tab)
    {
        Hub.ChangeMainMenuUI(eAGIT, new HomeArgs(tab));
        Seconds(2);
    }

    /// <summary>
    /// Waits now, but leaves the touch to whoever runs the Action.
    /// </summary>
    Action On(Component button)
    {
        Seconds(0.5f); // windows take no touches while they open
        return () => Press(button, 0);
    }

    /// <summary>The button asks, and a yes does it.</summary>
    Action Yes(Component button)
    {
        Seconds(0.5f);
        Press(button);
        // Dialog is read only when the Action runs. The question itself was opened by the touch
        // above.
        return () => Press(Dialog!.btnYes, 0);
    }

    /// <summary>
    /// The first widget below the window with this name; First throws if there is none.
    /// </summary>
    static Component Named(Component window, string name) => window.Object.AllBelow<Widget>().First(part => part.Object.Name == name);
}
