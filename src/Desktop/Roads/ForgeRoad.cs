/*
 * Works through upgrading, transcending, enchanting, combining and selling gear, then runes, then
 * dolls, by touching the forge's buttons and checking the player's data after the steps that
 * change it. The parts depend on their order: Gear opens the forge, Runes goes on in it, leaves it
 * for the heroes' home and opens it again, and Dolls relies on that. At the end the first walk
 * stores an account of all possessions in a field. A second walk on the same object does none of
 * the work and compares a new account with the stored one.
 */
using Cairnwake.Engine;
using Cairnwake.Game;
using static Cairnwake.Game.ItemInfo;

namespace Cairnwake.Desktop;

/// <summary>
/// All that a player can do in the forge, each with things from the list. Whoever walks the same road again has started the
/// game anew, and finds everything as it was left.
/// </summary>
public sealed class ForgeRoad : Road
{
    /// <summary>
    /// Used both for the slot that is touched and for asking the hero what he wears there, so the
    /// two must count alike.
    /// </summary>
    const int RunePlace = AdvInfo.START_RUNE_SLOT - 1;

    /// <summary>
    /// Null until the first walk has done all its work. It decides which half of Walk runs, so both
    /// walks need the same object.
    /// </summary>
    string[]? left;

    static UIManager Hub => UIManager.Instance;
    static ForgeUISet Forge => Hub.ForgeUI;
    static UserInfo User => UserInfo.Instance;

    public override bool IsForVeterans => true;

    protected override async Task Walk()
    {
        await ComeToTown();
        if (left is null)
        {
            await Gear();
            await Runes();
            await Dolls();
            await Touch(Tab(TabInvenType.eTYPE.eETC));
            await Frames(30);
            await Picture("goods");
            // Taken after the last change; anything altered later in this walk would show up as a
            // difference in the next.
            left = Account();
        }
        else
        {
            string[] found = Account();
            // Compared line by line, with the things ordered by id, so their order in the
            // inventory doesn't matter. The message holds just the lines that differ: if only the
            // gold changed, it shows the old and the new line of gold.
            Expect(found.SequenceEqual(left), $"Left: {string.Join("; ", left.Except(found))}. Found: {string.Join("; ", found.Except(left))}");
            await OpenForge();
            await Picture("after a new start");
        }
        await BackToTown();
        await Close();
    }

    /// <summary>What the player has, as the game knows it.</summary>
    static string[] Account() =>
    [
        $"gold {User.gold}, crystals {User.cash}, seeds {User.seed}",
        .. User.ListInventory.OrderBy(item => item.id).Select(item =>
            $"{item.id} {item.itemInfo.Name}: {item.cnt}, level {item.lvl}, experience {item.exp}, transcended {item.transCnt}, worn by {item.GetUseAdvInfo()?.id}, bound to {item.SealAIId}, "
            + $"{string.Join(' ', item.statInfo.SGType)} {string.Join(' ', item.statInfo.SGValue)} {item.statInfo.RuneStatType} {string.Join(' ', item.statInfo.RuneUpgradeVal)}"),
    ];

    async Task OpenForge()
    {
        // The button is in the town, so the player has to be there.
        await Touch("btnForge");
        await Until(() => Hub.IsForgeActive() && IsQuiet, "the forge");
        await Frames(60);
    }

    async Task Gear()
    {
        await OpenForge();
        await Picture("the forge");
        // The highest grade among swords that nobody wears. The road needs at least one.
        ItemSlot sword = Forge.comListItemSlot.Where(item => item.itemInfo.ResName.StartsWith("sword") && !item.IsEquip()).MaxBy(item => item.itemInfo.m_nGrade)!;
        await Touch(Row(sword));
        await Frames(20);
        await Picture("a sword");
        // Noted before the work, because the same object is read again afterwards and shows its
        // new values.
        int level = sword.lvl, power = sword.GetPower();
        await Touch("btnUpgrade");
        await Frames(20);
        // The list now offers what the upgrade can use up, and its first two rows are taken, so
        // there must be two.
        await Touch(Row(Forge.comListItemSlot[0]));
        await Touch(Row(Forge.comListItemSlot[1]));
        await Frames(30);
        await Picture("with two whetstones");
        await Touch("btnForgeUpgradeEquip");
        await See(() => Forge.AniEquipUpgrade, "a better sword");
        Expect(sword.lvl > level && sword.GetPower() > power, "It has no higher level");

        await Begin("btnTrans", sword);
        await Touch(Row(Forge.comListItemSlot[0]));
        await Frames(30);
        await Picture("with its like");
        await Touch("btnItemTrans");
        await Confirm("whether to transcend it");
        await See(() => Forge.AniEquipTrans, "transcended");
        // Exactly one, so the sword must not have been transcended before the road.
        Expect(sword.transCnt == 1, "It was not transcended");

        // Unlike the works around it, this one is started without a question to confirm.
        await Begin("btnSpellGive", sword);
        await Picture("before it is enchanted");
        await Touch("btnForgeSpellGive");
        await See(() => Forge.AniEquipSpellGive, "enchanted");
        Expect(sword.statInfo.SGType.All(stat => stat != Utils.eSTATUS.eNONE), "It has no spells");

        // Neither worn nor locked, and not the sword that was just improved, since combining uses
        // up both pieces.
        ItemSlot one = Forge.comListItemSlot.First(item => !item.IsEquip() && !item.IsLock && item != sword && item.itemInfo.IsGear());
        await Begin("btnCompose", one);
        // Looked up after Begin, from what the list then offers as a partner.
        ItemSlot other = Forge.comListItemSlot.First(item => item != one && item != sword);
        await Touch(Row(other));
        await Frames(20);
        await Picture("two pieces");
        await Touch("btnItemCombine");
        await Confirm("whether to combine them");
        await See(() => Forge.AniEquipCombine, "another piece");
        Expect(!User.ListInventory.Contains(one) && !User.ListInventory.Contains(other), "They are still there");

        await Touch("btnNone");
        await Touch("btnSell");
        await Frames(20);
        await Touch(Row(Forge.comListItemSlot[^1]));
        await Touch("btnSellOK");
        // Noted before the confirmation, so that the wait below sees the price come in.
        int gold = User.gold;
        await Confirm("whether to sell it");
        await Until(() => User.gold > gold, "the gold");
        await Frames(30);
        await Picture("sold");
    }

    async Task Runes()
    {
        await Touch(Tab(TabInvenType.eTYPE.eRUNE));
        await Touch("btnRuneCreate");
        await Frames(20);
        await Picture("recipes");
        // Counts entries, so the new rune has to get one of its own for the check to hold.
        int runes = User.ListInventory.Count;
        await Touch("btnMake");
        await Confirm("whether to make it");
        await See(() => Forge.AniRuneMake, "a new rune");
        Expect(User.ListInventory.Count == runes + 1, "There is no new rune");

        // Counts on the newest thing having the highest id.
        ItemSlot rune = User.ListInventory.MaxBy(item => item.id)!;
        await Begin("btnRuneUpgrade", rune);
        await Picture("what the next level gives");
        await Touch("btnForgeUpgradeRune");
        await Confirm("whether to upgrade it");
        await See(() => Forge.AniRuneUpgrade, "a better rune");
        // A new rune starts at level 1, so one upgrade has to bring it to exactly 2.
        Expect(rune.lvl == 2, "It has no higher level");
        await Wear(rune);

        // Wear ends in the town, so the forge and its tab of runes have to be opened again.
        await OpenForge();
        await Touch(Tab(TabInvenType.eTYPE.eRUNE));
        await Touch("btnRuneDissolve");
        await Frames(20);
        // Any rune but the new one, so there must be an older one to break down.
        ItemSlot old = Forge.comListItemSlot.First(item => item != rune);
        await Touch(Row(old));
        await Frames(20);
        await Picture("what it leaves");
        await Touch("btnDissolveOk");
        await Confirm("whether to break it down");
        await Until(() => Hub.IsRewardPopupActive(), "what is left");
        Expect(!User.ListInventory.Contains(old), "It is still there");
        await Frames(60);
        await Picture("what is left");
        await StepBack();
        await Frames(20);
    }

    /// <summary>A hero at home gets the rune, and gives it back.</summary>
    async Task Wear(ItemSlot rune)
    {
        // Throws if no hero has a trans above zero.
        AdvInfo hero = User.m_listAdvInfo.First(one => one.trans > 0);
        await BackToTown();
        await Touch("btnAgit");
        await Until(() => Hub.IsAgitActive() && IsQuiet, "the heroes' home");
        await Frames(60);
        await Touch(Hub.AgitUI.UIAgitAdvList.GetFace(hero)!);
        // Until the page shows this hero, a touch on the slot could still concern another.
        await Until(() => Hub.AgitUI.UIAdvInfo.advInfo == hero, "the hero");
        await Frames(60);
        await Touch(Hub.AgitUI.UIAdvInfo.equipSlot[RunePlace]);
        await Frames(20);
        UIAgitEquipInven inven = Hub.AgitUI.UIAgitEquipInven;
        // The home has its own list of things, so the rows of the forge can't be used here.
        await Touch(Row(inven.wrapper, inven.comListItemSlot, rune));
        await Frames(20);
        await Picture("the rune for a hero");
        await Touch("btnRuneSeal");
        await Confirm("whether to bind it");
        // Waits for the hero's data and not just for a quiet screen; the id inside the rune is
        // checked apart from it.
        await Until(() => IsQuiet && hero.GetItemSlot(RunePlace) == rune, "the rune on the hero");
        await Frames(60);
        await Picture("bound");
        Expect(rune.SealAIId == hero.id, "It is not bound");

        await Touch(inven.equipSlot[RunePlace]);
        await Frames(20);
        await Touch("btnRuneSealRemove");
        await Frames(30);
        await Picture("whether to free it");
        // This question has another button for yes, which is why Confirm doesn't serve here.
        await Touch("btnBuyYes");
        await Until(() => IsQuiet && hero.GetItemSlot(RunePlace) is null, "the rune to be free");
        await Frames(60);
        await Picture("free again");
        // Zero stands for a rune that is bound to nobody.
        Expect(rune.SealAIId == 0, "It is still bound");
        await BackToTown();
    }

    async Task Dolls()
    {
        await Touch(Tab(TabInvenType.eTYPE.eDOLL));
        await Frames(60);
        // Other grades and dolls without a slot get null as their key, which ranks below any
        // number. Of an uncommon doll with 3, a rare one with 9 and an uncommon one with 5, the
        // last is chosen.
        UIDollIcon doll = Forge.listDollIcon.MaxBy(icon => icon.itemInfo!.m_nGrade == eGRADE_TYPE.eUNCOMMON ? icon.itemSlot?.exp : null)!;
        (int exp, int others) = (doll.itemSlot!.exp, OfNextGrade());
        await Touch(doll);
        await Frames(60);
        await Picture("a doll");
        await Touch("btnDollCompose");
        await Frames(30);
        await Picture("what it takes to compose another");
        await Touch("btnForgeComposeDoll");
        await Confirm("whether to compose it");
        await See(() => Forge.AniDollCompose, "another doll");
        // Composing takes experience from the doll. The other sum counts each rare kind as its
        // experience plus one: kinds with 0 and 2 make 4, and one more doll makes 5, whether its
        // kind is new or known.
        Expect(doll.itemSlot.exp < exp && OfNextGrade() == others + 1, "There is no other doll");

        await Touch("btnNone");
        await Touch(Forge.listDollIcon[0]);
        await Frames(60);
        await Touch("btnDollUpgrade");
        await Frames(30);
        await Picture("what the doll's next level gives");
        // The upgrade is looked at and left again, so no doll is changed by it.
        await Touch("btnNone");

        // A second one of a kind teaches the first.
        static int OfNextGrade() => User.GetDollList().Where(item => item.itemInfo.m_nGrade == eGRADE_TYPE.eRARE).Sum(item => item.exp + 1);
    }

    static TabInvenType Tab(TabInvenType.eTYPE type) => Forge.tabs.Object.AllBelow<TabInvenType>().Find(tab => tab.type == type)!;

    static Component Row(ItemSlot item) => Row(Forge.wrapper, Forge.comListItemSlot, item);

    /// <summary>Rows that are out of sight are scrolled to first.</summary>
    static Component Row(RowList list, List<ItemSlot> items, ItemSlot item)
    {
        // The list has to be the one that the rows show, and has to contain the thing, as First
        // throws when no row holds it.
        list.Uncover(items.IndexOf(item));
        return list.Rows.Select(row => row.Get<UIItemIcon>()!).First(icon => icon.itemSlot == item);
    }

    /// <summary>Ends what was done before, and begins another work from the thing's page.</summary>
    async Task Begin(string button, ItemSlot item)
    {
        // The row is looked up only after this touch and a pause, when the list no longer belongs
        // to the work before.
        await Touch("btnNone");
        await Frames(10);
        await Touch(Row(item));
        await Frames(20);
        await Touch(button);
        await Frames(20);
    }

    async Task Confirm(string question)
    {
        await Frames(30);
        await Picture(question);
        await Touch("btnYes");
    }
}
