/*
 * Drives the dressing screen by simulated touches and compares what the hero wears, what the item
 * list shows and which wearer the server has stored. The constructor opens the screen for a hero
 * who was reborn, and the tests go on from there, mostly by touching one of his places, which
 * opens the list for it. Row and TouchButton find the target, and Touch waits after it, so the
 * order of the touches matters.
 */
using static Cairnwake.Game.UIManager;

namespace Cairnwake.Tests;

/// <summary>A hero gets dressed, by touches; the server knows it each time.</summary>
public sealed class DressingTests : RequestTest
{
    readonly AdvInfo hero;

    static UIAgitEquipInven Inven => Hub.AgitUI.UIAgitEquipInven;

    public DressingTests() : base(isVeteran: true)
    {
        new Layout("<Camera is='TouchCamera'/>").Make(); // the stage is gone with the title
        // Only a reborn hero has open rune places, which the rune test needs; First throws if the
        // player has no such hero.
        hero = UserInfo.Instance.m_listAdvInfo.First(one => one.trans > 0);
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eADV_INFO, new HeroArgs(hero));
        Seconds(2);
    }

    void Touch(Component what)
    {
        Vector3 at = what.Pose.WorldPosition;
        // The invariant culture keeps the decimal point: with a decimal comma, 1.5 and 2 would
        // become 1,5,2 and no longer be two numbers.
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up"));
        Seconds(0.7f);
    }

    void TouchButton(BtnUIItemInfo.ePROCESS_TYPE work, bool onWorn = false) =>
        Touch((onWorn ? Hub.UIEquipItemInfo : Hub.UIItemInfo).Object.AllBelow<BtnUIItemInfo>().Single(button => button.type == work));

    Component Row(Predicate<ItemSlot> which)
    {
        int index = Inven.comListItemSlot.FindIndex(which);
        // The item is uncovered before Rows is searched, and the icon is found by the item it
        // holds, not by its position in Rows.
        Inven.wrapper.Uncover(index);
        return Inven.wrapper.Rows.Select(row => row.Get<UIItemIcon>()!).Single(icon => icon.itemSlot == Inven.comListItemSlot[index]);
    }

    /// <summary>
    /// Asks the server's store, not the client; 0 stands for nobody.
    /// </summary>
    int WearerOf(ItemSlot item) => Stored.invenInfo.Find(stored => stored.id == item.id)!.useAdvInvenId;

    [Fact]
    public void A_sword_is_compared_put_on_and_taken_off()
    {
        Touch(Hub.AgitUI.UIAdvInfo.equipSlot[0]);
        ItemSlot old = Inven.GetSelectItemSlot()!;
        // index counts from 1 while equipSlot counts from 0, so touching equipSlot[0] gives 1.
        // What the hero wears is not in the list.
        Assert.Equal((1, ItemInfo.eEQUIP_TYPE.eWEAPON, false), (Inven.index, Inven.type, Inven.comListItemSlot.Contains(old)));
        Assert.All(Inven.comListItemSlot, item => Assert.True(item.itemInfo.IsEquipAbleJob(hero.charInfo.JobID) && item.itemInfo.m_eEquipType == ItemInfo.eEQUIP_TYPE.eWEAPON));

        Touch(Row(item => !item.IsEquip()));
        ItemSlot better = Hub.UIItemInfo.itemSlot!;
        Assert.Same(old, Hub.UIEquipItemInfo.itemSlot);
        Assert.Contains("\n", Hub.UIItemInfo.labelCompareEquip.Text);
        TouchButton(BtnUIItemInfo.ePROCESS_TYPE.eITEM_EQUIP);
        Assert.Equal((better, hero.id, 0), (hero.GetItemSlot(0), WearerOf(better), WearerOf(old)));
        Assert.Equal((false, true, false), (Hub.IsDialogPanelActive(), Inven.comListItemSlot.Contains(old), Inven.comListItemSlot.Contains(better)));

        Touch(Inven.equipSlot[0]); // it is chosen already
        TouchButton(BtnUIItemInfo.ePROCESS_TYPE.eITEM_EQUIP_OFF, onWorn: true);
        Assert.Equal((null, 0), (hero.GetItemSlot(0), WearerOf(better)));
    }

    /// <summary>Somebody else wears it, so the player is asked first.</summary>
    [Fact]
    public void What_another_hero_wears_changes_hands_after_a_question()
    {
        Touch(Hub.AgitUI.UIAdvInfo.equipSlot[0]);
        Touch(Row(item => item.IsEquip()));
        ItemSlot item = Hub.UIItemInfo.itemSlot!;
        AdvInfo before = item.GetUseAdvInfo()!;
        // Row took the first worn item, so if everything from there on is worn too, the list has
        // the free items before the worn ones.
        Assert.True(Inven.comListItemSlot.Skip(Inven.comListItemSlot.IndexOf(item)).All(other => other.IsEquip()));
        TouchButton(BtnUIItemInfo.ePROCESS_TYPE.eITEM_EQUIP);
        Assert.Same(before, item.GetUseAdvInfo());
        Touch(Dialog!.btnYes);
        Assert.Equal((hero, null, hero.id), (item.GetUseAdvInfo(), before.GetItemSlot(0), WearerOf(item)));
    }

    [Fact]
    public void All_comes_off_and_the_best_goes_on_but_for_runes_that_are_free()
    {
        Touch(Hub.AgitUI.UIAdvInfo.equipSlot[0]);
        Touch(Inven.btnEquipAllOff);
        Assert.Equal((true, false), (Enumerable.Range(0, 6).All(place => hero.GetItemSlot(place) is null), Stored.invenInfo.Exists(item => item.useAdvInvenId == hero.id)));
        Assert.Equal((true, false), (Inven.btnEquipAllOff.IsLock, Inven.btnEquipAuto.IsLock));

        ItemSlot?[] best = hero.RecommendItems();
        Touch(Inven.btnEquipAuto);
        // A recommended rune with SealAIId 0 must stay off: if best[3] is such a rune, place 3 is
        // expected to be null.
        for (int place = 0; place < 6; place++)
            Assert.Same(best[place] is { } item && item.itemInfo.IsRune() && item.SealAIId == 0 ? null : best[place], hero.GetItemSlot(place));
    }

    /// <summary>A rune belongs to one hero from then on, until a ticket for each grade frees it.</summary>
    [Fact]
    public void A_rune_is_bound_and_freed()
    {
        Touch(Hub.AgitUI.UIAdvInfo.equipSlot[3]);
        Touch(Row(item => item.SealAIId == 0));
        ItemSlot rune = Hub.UIItemInfo.itemSlot!;
        TouchButton(BtnUIItemInfo.ePROCESS_TYPE.eRUNE_SEAL);
        Touch(Dialog!.btnYes);
        // Sealing also puts the rune on: it lands in place 3 without a touch on the equip button.
        Assert.Equal((rune, hero.id), (hero.GetItemSlot(3), rune.SealAIId));

        int tickets = UserInfo.Instance.GetItemCountByItemId((int)ePAY_TYPE.eRUNE_SEAL_REMOVE_TICKET);
        Touch(Inven.equipSlot[3]);
        TouchButton(BtnUIItemInfo.ePROCESS_TYPE.eRUNE_SEAL_REMOVE, onWorn: true);
        Touch(Dialog!.btnBuyYes);
        // The price in tickets is the number of the grade, so a rune of grade 3 costs 3.
        Assert.Equal((null, 0, tickets - (int)rune.itemInfo.m_nGrade),
            (hero.GetItemSlot(3), rune.SealAIId, UserInfo.Instance.GetItemCountByItemId((int)ePAY_TYPE.eRUNE_SEAL_REMOVE_TICKET)));
    }

    /// <summary>The rune places open with the first rebirth.</summary>
    [Fact]
    public void A_hero_who_was_never_reborn_has_no_place_for_runes()
    {
        AdvInfo young = UserInfo.Instance.m_listAdvInfo.First(one => one.trans == 0);
        Hub.AgitUI.ShowHero(young);
        Hub.AgitUI.LoadItemInven(ItemInfo.eEQUIP_TYPE.eRUNE_2, 5);
        Seconds(0.2f);
        // Place 5 was asked for, but a hero with trans 0 gets place 3, the last one before the
        // runes. Touching equipSlot[4], which is place 5 again, must not change that.
        Assert.Equal((3, ItemInfo.eEQUIP_TYPE.eACC, true), (Inven.index, Inven.type, Inven.layoutLock.Active));
        Touch(Inven.equipSlot[4]);
        Assert.Equal(3, Inven.index);
    }
}
