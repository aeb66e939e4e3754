/*
 * Drives the forge through its rows, icons and buttons, then compares the panel, the player's bag,
 * the stored player and the requests that went out. Open of the base class writes the bag into the
 * stored player, logs in anew and shows the forge on one kind of work; the slots it returns stand
 * in the order of its text, so tests name things by index. A touched row goes into the panel of
 * that work or out of it, which also changes what the list offers. Rows are therefore looked up
 * afresh for each touch, and time has to pass before a result is read.
 */
using System.Text.RegularExpressions;
using static Cairnwake.Game.ForgeUISet.eTYPE;

namespace Cairnwake.Tests;

/// <summary>The forge, by touches: its list, its marks and the panel beside it.</summary>
public sealed class ForgeTests : ForgeTest
{
    /// <summary>
    /// Follows one sword from the list into the panel and on to the server. The steps build on each
    /// other: the list and the marks at each point depend on what was touched before.
    /// </summary>
    [Fact]
    public void A_touched_thing_goes_into_the_panel_and_back_and_makes_gear_better()
    {
        List<ItemSlot> things = Open(eEQUIP_UPGRADE, "111001; 111001; 121001; 101001; 102004; 111001 locked; 111001 worn");
        (ItemSlot sword, ItemSlot other, ItemSlot fine, ItemSlot stone) = (things[0], things[1], things[2], things[3]);
        UIForgeItemUpgrade panel = Forge.UIForgeEquipUpgrade;
        // Seven things went in. The stone (101001) and 102004 stay out, while the locked and the
        // worn sword count, for they may be improved though not used up: 7 - 2 = 5.
        Assert.Equal(5, Forge.comListItemSlot.Count); // no stones before there is something to improve
        Assert.True(panel.btnForgeUpgradeEquip.IsLock);

        Touch(Row(sword));
        Assert.Same(sword, panel.itemSlot);
        Assert.All(panel.btnUpgradeBatchType, button => Assert.False(button.IsLock));
        // The comparer puts the stone first and the others by id, so this tells what is listed but
        // not in which order; the next line checks the stone's place. The loaded sword has left
        // the list, and so have the locked and the worn one, which can't serve as material.
        Assert.Equal([stone, other, fine], Forge.comListItemSlot.Order(Comparer<ItemSlot>.Create((a, b) => a == stone ? -1 : b == stone ? 1 : a.id - b.id)));
        Assert.Same(stone, Forge.comListItemSlot[0]);

        // A first touch marks a row as material and a second takes it out again. The icon in the
        // panel, touched further down, takes its material out in the same way.
        Touch(Row(stone));
        Touch(Row(other));
        Assert.True(IsMarked(stone) && IsMarked(other) && !IsMarked(fine));
        Touch(Row(other));
        Assert.False(IsMarked(other));
        Assert.Equal([stone], panel.Materials);
        Touch(panel.uiMaterialIcon[0]);
        Assert.False(IsMarked(stone));
        Touch(Row(stone));
        Touch(Row(fine));

        (int gold, int exp) = (UserInfo.Instance.gold, panel.upgradeExp);
        // Price and experience are read before the button is touched, because they are the panel's
        // promise that the result is held against, and the work changes both the panel and the
        // player's gold.
        int price = panel.btnForgeUpgradeEquip.Object.GetBelow<Cost>()!.Price;
        Assert.True(exp > 0 && price > 0);
        // With these materials the request goes out at once. Other materials, such as the 151001
        // in the test of the questions, bring up a dialog first.
        Touch(panel.btnForgeUpgradeEquip);
        Seconds(1);
        Assert.Empty(World.Log.Surprises);
        Assert.Single(Forms, form => form.StartsWith("/forge/upgrade.php"));
        // Open gave the sword no experience, so what it has now is just what the panel promised.
        Assert.Equal((exp, gold - price), (sword.exp, UserInfo.Instance.gold));
        Assert.DoesNotContain(stone, Bag);
    }

    /// <summary>
    /// The way back has two stages: the first call hides the page and leaves the menu at the forge,
    /// the second leads to the lobby.
    /// </summary>
    [Fact]
    public void The_way_back_closes_the_page_of_a_thing_and_then_the_forge()
    {
        // Under eNONE there is no panel to fill, so a touched row opens the thing's own page on
        // the left.
        Touch(Row(Open(eNONE, "111001")[0]));
        Assert.True(Forge.UIItemInfoLeft.IsShown);
        Hub.BackToMenu();
        Seconds(1);
        Assert.Equal((false, UIManager.eMAINMENU_STATE.eFORGE), (Forge.UIItemInfoLeft.IsShown, Hub.MainMenuState));
        Hub.BackToMenu();
        Seconds(1);
        Assert.Equal(UIManager.eMAINMENU_STATE.eLOBBY, Hub.MainMenuState);
    }

    /// <summary>What the list offers for a work, and with a thing in it already; in the order in which it stands there.</summary>
    [Theory]
    [InlineData(eNONE, "", "sword other fine prism stone worn locked")]
    [InlineData(eSELL, "", "sword other fine prism stone")]
    [InlineData(eEQUIP_UPGRADE, "", "sword other fine worn locked")]
    [InlineData(eEQUIP_UPGRADE, "sword", "stone other fine")]
    [InlineData(eEQUIP_SPELLGIVE, "", "sword other fine worn locked")]
    [InlineData(eEQUIP_SPELLGIVE, "sword", "other fine worn locked")]
    [InlineData(eEQUIP_TRANS, "", "sword other fine worn")]
    [InlineData(eEQUIP_TRANS, "sword", "other")]
    [InlineData(eEQUIP_COMBINE, "", "sword other fine worn")]
    [InlineData(eEQUIP_COMBINE, "sword", "sword other")]
    public void The_list_goes_with_the_work(ForgeUISet.eTYPE work, string loaded, string offered)
    {
        // These names stand in the same order as the things in the text below, and the last line
        // finds a name by the thing's index: things[4] is 101001, hence "stone". Whoever changes
        // one of the two lines must change the other.
        string[] names = ["sword", "other", "fine", "prism", "stone", "worn", "locked"];
        List<ItemSlot> things = Open(work, "111001; 111001; 121001; 102004; 101001; 111001 worn; 111001 locked");
        Touch(Forge.btnSortUpDown); // the oldest first
        if (loaded.Length > 0)
            Touch(Row(things[0]));
        // Compares the order too. With the sword loaded for eEQUIP_UPGRADE the result is "stone
        // other fine": the sword is gone and the stone stands first although it was added after
        // the others. For eEQUIP_COMBINE the loaded sword stays in the list.
        Assert.Equal(offered, string.Join(' ', Forge.comListItemSlot.Select(item => names[things.IndexOf(item)])));
    }

    /// <summary>Whoever sold a whole grade with it was refused, and nothing told which piece was in the way.</summary>
    [Fact]
    public void What_only_one_team_wears_is_shown_and_stays()
    {
        // The second sword has no wearer of its own, since "team" leaves useAdvInvenId at 0. Just
        // the settings of one team name it, and that has to be enough to mark it and to keep it
        // from being sold.
        List<ItemSlot> things = Open(eNONE, "111001; 111001 team");
        Assert.True(Row(things[1]).Get<UIItemIcon>()!.bgSelect.Object.Active && !Row(things[0]).Get<UIItemIcon>()!.bgSelect.Object.Active);
        // Changes the work while the forge stays open, so the slots from Open can still be
        // compared.
        Forge.LoadForgeMenu(eSELL, null);
        Assert.Equal([things[0]], Forge.comListItemSlot);
    }

    /// <summary>The game once began anew from the title when such a thing was to be used up.</summary>
    [Fact]
    public void What_was_sold_on_its_page_leaves_the_work()
    {
        // The first touch fills the place of the thing to improve, and the three that follow
        // become its materials.
        List<ItemSlot> things = Open(eEQUIP_UPGRADE, "111001; 111001; 111001; 111001");
        foreach (ItemSlot thing in things)
            Touch(Row(thing));
        // The sale is sent directly and not through the forge's panel, so the panel has to notice
        // by itself that a thing is gone. First a material goes, and the other two keep their
        // order.
        new WebMassage.SELL_ITEM([things[1]]).Send();
        Seconds(0.5f);
        Assert.Equal([things[2], things[3]], Forge.UIForgeEquipUpgrade.Materials);
        // Now the thing to be improved is sold, which has to empty its place.
        new WebMassage.SELL_ITEM([things[0]]).Send();
        Seconds(0.5f);
        Assert.Null(Forge.UIForgeEquipUpgrade.itemSlot);
    }

    /// <summary>What lies in the panel is what goes to the server, once the player has agreed.</summary>
    [Theory]
    [InlineData(eEQUIP_UPGRADE, "111001; 151001", "eEQUIP_UPGRADE /forge/upgrade.php upgradeItemInvenId=A materialItemInvenId=B")]
    [InlineData(eEQUIP_TRANS, "111001; 111001", "eEQUIP_TRANS /forge/trans.php transItemInvenId=A matItemInvenId=B")]
    [InlineData(eEQUIP_COMBINE, "111001; 112001", "eEQUIP_COMBINE /forge/combine.php composeItemInvenId=A materialItemInvenId=B")]
    [InlineData(eSELL, "111001; 111001", "eSELL /inventory/sell.php itemInvenIds=A;B")]
    [InlineData(eRUNE_DISSOLVE, "411001; 411001", "eRUNE_DISSOLVE /inventory/rune_dissolve.php itemInvenIds=A;B")]
    [InlineData(eRUNE_UPGRADE, "411001; 500002; 500002; 500002; 500002; 500002; 500002; 500002; 500002", "eRUNE_UPGRADE /forge/rune_upgrade.php itemInvenId=A matInvenId=B")]
    [InlineData(eDOLL_UPGRADE, "720001 1 5", "eDOLL_UPGRADE /forge/doll_upgrade.php itemInvenId=A")]
    [InlineData(eDOLL_COMPOSE, "720001 1 30", "eDOLL_COMPOSE /forge/doll_compose.php itemInvenId=A")]
    public void A_question_is_asked_before_anything_is_used_up(ForgeUISet.eTYPE work, string bag, string told)
    {
        // The things are loaded by calls instead of touches, so that the same lines serve each
        // kind of panel in the cases.
        List<ItemSlot> things = Open(work, bag);
        Forge.Panel!.LoadMaterialItem(things[0]);
        // Just the bags of two load their second thing by hand. The rune to be upgraded comes with
        // eight entries of 500002, so its bag counts nine, and a doll stands alone; for these the
        // first thing is enough.
        if (things.Count == 2)
            Forge.Panel.LoadMaterialItem(things[1]);
        // The panel's button has another name in each kind of work. A new case needs the name of
        // its button here, or First throws.
        Touch(Forge.Panel.Object.AllBelow<Widget>().First(button => button.Object.Name is "btnForgeUpgradeEquip" or "btnItemTrans" or "btnItemCombine" or "btnSellOK" or "btnDissolveOk"
            or "btnForgeUpgradeRune" or "btnForgeUpgradeDoll" or "btnForgeComposeDoll"));
        UIDialogBtn.eBTN_TYPE asked = Dialog!.btnType;
        // The type of the question was read while the dialog was open. The stored gold is still
        // whole at this point, so the touch on the button alone has cost nothing.
        Assert.Equal(10_000_000, Stored.gold);
        Touch(Dialog.btnYes);
        Seconds(0.3f);
        // Puts real ids in place of A and B, where A is the first thing and B the last. The
        // pattern takes just letters after "=" or ";": with the ids 7 and 8, "itemInvenIds=A;B"
        // becomes "itemInvenIds=7;8". The dialog's type stands before the last request, so one
        // comparison covers both the question and the order.
        Assert.Equal(Regex.Replace(told, "(?<=[=;])[AB]", thing => $"{(thing.Value == "A" ? things[0] : things[^1]).id}"), $"{asked} {Forms[^1]}");
    }

    /// <summary>
    /// A finger that stays down asks for the thing's page. The empty materials at the end show that
    /// lifting it doesn't count as a touch as well.
    /// </summary>
    [Fact]
    public void What_is_held_opens_and_is_not_taken()
    {
        List<ItemSlot> things = Open(eEQUIP_UPGRADE, "111001; 111001");
        Touch(Row(things[0]));
        // The place is read after the first touch, because the loaded thing leaves the list and
        // the rows move.
        Vector3 at = Row(things[1]).Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}"));
        Seconds(0.7f);
        Finger("up");
        Assert.True(Forge.UIItemInfoRight.Object.Active);
        Assert.Empty(Forge.UIForgeEquipUpgrade.Materials);
    }

    /// <summary>
    /// Things that are in a panel already, and then come to be locked or worn. Where only the server knows of it, as when the
    /// player has done it in another window, it refuses.
    /// </summary>
    [Theory]
    [InlineData(eEQUIP_UPGRADE, "111001; 111001", "locked", false, "ERR_IN_USE")]
    [InlineData(eEQUIP_TRANS, "111001; 111001", "locked", true, "ERR_41")]
    [InlineData(eEQUIP_TRANS, "111001; 111001", "worn", false, "ERR_IN_USE")]
    [InlineData(eEQUIP_COMBINE, "111001; 112001", "locked", true, "ERR_41")]
    [InlineData(eEQUIP_COMBINE, "111001; 112001", "worn", true, "CODE_492")]
    [InlineData(eEQUIP_COMBINE, "111001; 112001", "worn", false, "ERR_IN_USE")]
    [InlineData(eSELL, "111001; 111001", "locked", false, "ERR_IN_USE")]
    [InlineData(eRUNE_DISSOLVE, "411001; 411001", "locked", false, "ERR_IN_USE")]
    public void What_is_needed_meanwhile_is_not_used_up(ForgeUISet.eTYPE work, string bag, string becomes, bool isKnown, string reason)
    {
        // Both things lie in the panel before anything changes. This matters, as the list itself
        // wouldn't offer a locked or worn thing as material.
        List<ItemSlot> things = Open(work, bag);
        Touch(Row(things[0]));
        Touch(Row(things[1]));
        (int isLock, int wearer) = becomes == "locked" ? (1, 0) : (0, UserInfo.Instance.m_listAdvInfo[0].id);
        // Either the game learns of the change, by an entry like those of the server, and the
        // stored player stays as it was; or the stored player changes and the game goes on with
        // what it knew. Index 1 is the second thing in both, as the bag was filled in that order.
        if (isKnown)
            UserInfo.Instance.UpdateInven(Json.Parse($$"""[{"updateItemInfo":{"id":{{things[1].id}},"isLock":{{isLock}},"useAdvInvenId":{{wearer}} } }]"""));
        else
            Change(player => (player.invenInfo[1].isLock, player.invenInfo[1].useAdvInvenId) = (isLock, wearer));

        Touch(Forge.Panel!.Object.AllBelow<Widget>().First(button => button.Object.Name is "btnForgeUpgradeEquip" or "btnItemTrans" or "btnItemCombine" or "btnSellOK" or "btnDissolveOk"));
        // What the game knows of is refused without a question, so there is no Yes to touch. The
        // upgrade with these materials asks none either; in the other cases the server's refusal
        // comes after the player has agreed.
        if (!isKnown && work != eEQUIP_UPGRADE)
            Touch(Dialog!.btnYes);
        Seconds(0.5f);
        Assert.Equal(TextManager.Instance.GetClientText(reason), Dialog!.labelMemo.Text);
        // Neither side has lost a thing or any gold, and the panel is still open for another try.
        Assert.Equal((2, 2, 10_000_000), (Bag.Count, Stored.invenInfo.Count, Stored.gold));
        Assert.True(Forge.Panel.Object.Active);
    }

    /// <summary>The answer finds the player elsewhere. What was made is there once, and the forge is ready for other work.</summary>
    [Theory]
    [InlineData(UIManager.eMAINMENU_STATE.eLOBBY)]
    [InlineData(UIManager.eMAINMENU_STATE.eSTORE)]
    public void A_result_may_come_when_the_player_has_left(UIManager.eMAINMENU_STATE place)
    {
        List<ItemSlot> things = Open(eEQUIP_COMBINE, "111001; 112001");
        // No time passes between the order and the change of place, so that the answer comes when
        // the forge has been left already.
        new WebMassage.FORGE_COMBINE(things[0], things[1]).Send();
        Hub.ChangeMainMenuUI(place);
        Seconds(2);
        // Two things became one. Assert.Single checks this in the stored player, and the
        // comparison shows that the bag holds that thing once and neither of the two old ones.
        Assert.Equal([Assert.Single(Stored.invenInfo).id], Bag.Select(item => item.id));

        Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eFORGE);
        Seconds(2);
        // An animation left over from the missed result would still lie here.
        Assert.Empty(Forge.layoutInfo.AllBelow<ForgeAnimation>());
        Assert.Equal(Bag, Forge.comListItemSlot);
        Touch(Row(Bag[0]));
        // The forge may open without a panel or with that of the combining. Either will do, as
        // long as the touched thing arrives where it belongs: on its page or in the first place of
        // the panel.
        Assert.True(Forge.Panel == null ? Forge.UIItemInfoLeft.itemSlot == Bag[0] : Forge.UIForgeEquipCombine.materialSlot1 == Bag[0]);
    }

    /// <summary>
    /// Measures the distance between the tabs and the list and not their places, since both may
    /// move when the window grows wider. Half a unit of difference is allowed.
    /// </summary>
    [Fact]
    public void The_list_stays_beside_its_tabs_in_a_wide_window()
    {
        Open(eNONE, "111001");
        float apart = Apart();
        World.Screen.Resize(1600, 720);
        Frames(3);
        Assert.Equal(apart, Apart(), 0.5f);

        static float Apart() => Forge.tabs.Object.GetBelow<TabInvenType>()!.Pose.WorldPosition.X - Forge.wrapper.Pose.WorldPosition.X;
    }

    /// <summary>What can't get any further is locked; where only goods are missing, the player is told of the first of them.</summary>
    [Theory]
    [InlineData(eRUNE_UPGRADE, "411001; 500002", 500002)]
    [InlineData(eRUNE_UPGRADE, "411001", 0)]
    [InlineData(eRUNE_UPGRADE, "411001 12; 500002", 0)]
    [InlineData(eDOLL_UPGRADE, "720001 1 1", 720001)]
    [InlineData(eDOLL_UPGRADE, "720001 10 50", 0)]
    [InlineData(eDOLL_COMPOSE, "720001 1 9", 720001)]
    [InlineData(eDOLL_COMPOSE, "740001 1 99", 0)]
    public void Work_for_goods_begins_when_they_are_there(ForgeUISet.eTYPE work, string bag, int missing)
    {
        // Open shows the forge with an empty panel; the second call loads the first thing into it.
        Forge.LoadForgeMenu(work, Open(work, bag)[0]);
        Frames(2);
        ForgeGoodsPanel panel = (ForgeGoodsPanel)Forge.Panel!;
        Cost cost = panel.Object.AllBelow<Cost>().Single();
        // A missing of 0 means that the button is locked and has no price, not that the goods are
        // there: "411001" alone has no 500002 at all and is locked. In the other cases the button
        // stays open with its price, so that a touch can tell what is lacking.
        Assert.Equal((missing == 0, missing == 0), (cost.IsLock, cost.Price == 0));
        // The button is touched in both cases: locked, it must stay silent, and open, it must name
        // the goods. No request goes out either way.
        Touch(cost);
        if (missing == 0)
            Assert.Null(Dialog);
        else
            Assert.Contains(ItemManager.Instance.GetItemInfo(missing)!.Name, Dialog!.labelMemo.Text);
        Assert.DoesNotContain(Forms, form => form.StartsWith("/forge/"));
    }

    [Fact]
    public void Only_dolls_that_the_player_has_are_worked_on()
    {
        // The player has two dolls, the second at level 10. The forge has a card for 720003 too,
        // though it isn't in the bag, and a touch on that one must change nothing.
        ItemSlot hare = Open(eDOLL_UPGRADE, "720001; 720002 10")[0];
        UIForgeDollUpgrade panel = Forge.UIForgeDollUpgrade;
        Touch(Card(720003));
        Assert.Equal((null, false), (panel.itemSlot, Forge.UIItemInfoLeft.Object.Active));
        Touch(Card(720001));
        Touch(Card(720002));
        // The card of 720002 is refused with a message, and the doll that was loaded before keeps
        // its place.
        Assert.Equal((hare, TextManager.Instance.GetClientText("CODE_169")), (panel.itemSlot, Dialog!.labelMemo.Text));

        static UIDollIcon Card(int doll) => Forge.listDollIcon.Find(icon => icon.itemInfo!.m_nID == doll)!;
    }

    [Fact]
    public void Who_is_too_quick_orders_only_once()
    {
        List<ItemSlot> things = Open(eEQUIP_UPGRADE, "111001; 111001; 111001");
        Touch(Row(things[0]));
        Touch(Row(things[1]));
        // The place is taken once and Finger is used directly, because Touch would let 0.2 seconds
        // pass after each. Four touches come so close together that the later ones meet an order
        // still under way.
        Vector3 at = Forge.UIForgeEquipUpgrade.btnForgeUpgradeEquip.Pose.WorldPosition;
        for (int i = 0; i < 4; i++)
            Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up"));
        Seconds(1);
        Assert.Single(Forms, form => form.StartsWith("/forge/upgrade.php"));
        // Three things less the one material that was used up.
        Assert.Equal(2, Bag.Count);
    }

    /// <summary>All materials cost gold, also those that it can't learn any more from.</summary>
    [Fact]
    public void The_panel_says_beforehand_what_materials_bring()
    {
        List<ItemSlot> things = Open(eEQUIP_UPGRADE, "111001; 111001; 111001; 101001; 111001; 111001; 111001 10 650");
        UIForgeItemUpgrade panel = Forge.UIForgeEquipUpgrade;
        Touch(Row(things[0]));
        foreach (ItemSlot item in things[1..4])
            panel.LoadMaterialItem(item);
        // Three icons stand 124 apart from -186 on, so that a fourth would end at 186. Five share
        // the same width of 372 with 93 between them, as is checked below.
        Assert.Equal([-186, -62, 62], panel.uiMaterialIcon[..3].Select(icon => icon.Pose.X));
        (int exp, int gold) = ItemLevelUpManager.Instance.GetMaterialValue(things[1].itemInfo, 1);
        // Each of the two swords brings exp once, so the stone makes up the other three parts: 1 +
        // 1 + 3 = 5. The price is reckoned in the same parts.
        Assert.Equal((5 * exp, 5 * gold), (panel.upgradeExp, panel.btnForgeUpgradeEquip.Object.GetBelow<Cost>()!.Price));
        Frames(10);
        // The number shown runs towards its goal: after 10 frames it is still on the way, and
        // after 21 it has arrived.
        Assert.InRange(panel.currentExp, 1, panel.upgradeExp - 1);
        Frames(11);
        Assert.Equal(panel.upgradeExp, panel.currentExp);
        panel.ReleaseEquip(things[3]);
        Frames(10);
        int midway = panel.currentExp;
        panel.ReleaseEquip(things[2]);
        Frames(1);
        // The goal has changed while the number was running. One frame may take it a tenth of the
        // remaining way, and 1 more for rounding: from 350 towards 100 it must not fall below 350
        // - 25 - 1 = 324. A start from anywhere else would leave this range.
        Assert.InRange(panel.currentExp, midway - (midway - panel.upgradeExp) / 10 - 1, midway); // it goes on from where it stood
        panel.LoadMaterialItem(things[2]);
        panel.LoadMaterialItem(things[3]);

        panel.LoadMaterialItem(things[4]);
        panel.LoadMaterialItem(things[5]);
        Assert.Equal([-186, -93, 0, 93, 186], panel.uiMaterialIcon[..5].Select(icon => icon.Pose.X));
        // The batch for common things takes out the stone as well as the swords. Turned on again,
        // it leaves out the sword of level 10, so five of the six others come in.
        panel.CheckBatch(false, ItemInfo.eGRADE_TYPE.eCOMMON);
        Assert.Empty(panel.Materials);
        panel.CheckBatch(true, ItemInfo.eGRADE_TYPE.eCOMMON);
        Assert.Equal(5, panel.Materials.Count); // those that were not improved yet

        Open(eEQUIP_UPGRADE, "111001 10 649; 111001; 111001");
        panel.LoadUpgradeItem(Bag[0]);
        panel.LoadMaterialItem(Bag[1]);
        // One material takes this sword to its highest experience. The panel stops there, yet the
        // price is that of the whole material.
        Assert.Equal((false, Bag[0].GetMaxExp(), gold), (panel.isUpgrade, panel.upgradeExp, panel.btnForgeUpgradeEquip.Object.GetBelow<Cost>()!.Price));
        // Now there is nothing left to learn, so the second material is refused with a message and
        // the first stays.
        panel.LoadMaterialItem(Bag[2]);
        Assert.Single(panel.Materials);
        Assert.NotNull(Dialog);
    }

    /// <summary>Who can't pay would be led here again and again, with no way to earn the gold.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(100_000, true)]
    public void Its_lesson_ends_also_for_the_poor(int gold, bool isBetter)
    {
        // Sets the bits of the other lessons and clears the one of this lesson, so that no other
        // begins. The minus binds before the shift: a flag of the value 3 would clear bit 2, the
        // mask being ~(1 << 2).
        Begin(player =>
        {
            (player.gold, player.tutorialFlag) = (gold, ~(1 << (int)UserInfo.eTUTORIAL_FLAG.eEQUIP_UPGRADE - 1));
            player.invenInfo.Clear();
            player.AddThing(123002);
            player.AddThing(101002);
        });
        Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eLOBBY);
        Assert.True(Hub.IsMainTutorialActive());
        // Lets the lesson run for at most 60 steps of half a second. Dialogs and talks are cleared
        // away after each step, or they could hold it up.
        for (int i = 0; i < 60 && Hub.IsMainTutorialActive(); i++)
        {
            Seconds(0.5f);
            if (Dialog != null)
                Dialog.Object.Destroy();
            if (Hub.IsScenarioChatWindowActive())
                Hub.ScenarioChat.SkipScenario();
            Hub.MainMenuTutorial.IsEnableTouch = false;
        }
        // The loop also ends when its steps are used up, so the flag has to show that the lesson
        // is really over. Whether the sword has learned anything depends on the gold.
        Assert.True(UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eEQUIP_UPGRADE));
        Assert.Equal(isBetter, UserInfo.Instance.GetItemSlotByItemId(123002)!.exp > 0);
    }
}
