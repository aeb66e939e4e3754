using Cairnwake.Engine;
using Cairnwake.Game;
using static Cairnwake.Game.ItemInfo;

namespace Cairnwake.Desktop;

/// <summary>All that a player can do in the forge, each with things from the list.</summary>
public sealed class ForgeRoad : Road
{
    static UIManager Hub => UIManager.Instance;
    static ForgeUISet Forge => Hub.ForgeUI;
    static UserInfo User => UserInfo.Instance;

    public override bool IsForVeterans => true;

    protected override async Task Walk()
    {
        await ComeToTown();
        await BackToTown();
        Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eFORGE);
        await Until(() => Hub.IsForgeActive() && IsQuiet, "the forge");
        await Frames(60);
        await Picture("the forge");

        ItemSlot sword = Forge.comListItemSlot.Find(item => item.itemInfo.IsGear() && item.itemInfo.m_nGrade == eGRADE_TYPE.eLEGENDARY && !item.IsEquip() && !item.IsMaxExp())!;
        await Touch(Row(sword));
        await Frames(20);
        await Picture("its page");
        int level = sword.lvl;
        await Touch("btnUpgrade");
        await Frames(20);
        await Touch(Row(Forge.comListItemSlot[0]));
        await Touch(Row(Forge.comListItemSlot[1]));
        await Frames(30);
        await Picture("with two whetstones");
        await Touch("btnForgeUpgradeEquip");
        await See(() => Forge.AniEquipUpgrade, "a better piece");
        Expect(sword.lvl > level, "It has no higher level");

        await Work(ForgeUISet.eTYPE.eEQUIP_TRANS, sword);
        await Touch(Row(Forge.comListItemSlot[0]));
        await Touch("btnItemTrans");
        await Confirm("whether to transcend it");
        await See(() => Forge.AniEquipTrans, "transcended");
        Expect(sword.transCnt == 1, "It was not transcended");

        await Work(ForgeUISet.eTYPE.eEQUIP_SPELLGIVE, sword);
        await Touch("btnForgeSpellGive");
        await See(() => Forge.AniEquipSpellGive, "enchanted");
        Expect(sword.statInfo.SGType.All(stat => stat != Utils.eSTATUS.eNONE), "It has no spells");

        await Work(ForgeUISet.eTYPE.eEQUIP_COMBINE, null);
        ItemSlot one = Forge.comListItemSlot.First(item => !item.IsEquip() && item != sword);
        await Touch(Row(one));
        await Touch(Row(Forge.comListItemSlot.First(item => item != one && item != sword)));
        await Frames(20);
        await Picture("two pieces");
        await Touch("btnItemCombine");
        await Confirm("whether to combine them");
        await See(() => Forge.AniEquipCombine, "another piece");
        Expect(!User.ListInventory.Contains(one), "It is still there");

        await Touch("btnNone");
        await Touch("btnSell");
        await Frames(20);
        await Touch(Row(Forge.comListItemSlot[^1]));
        await Touch("btnSellOK");
        int gold = User.gold;
        await Confirm("whether to sell it");
        await Until(() => User.gold > gold, "the gold");
        await Frames(30);
        await Picture("sold");

        await Runes();
        await Dolls();
        await Touch(Forge.tabs.Object.AllBelow<TabInvenType>().Find(tab => tab.type == TabInvenType.eTYPE.eETC)!);
        await Frames(30);
        await Picture("goods");
        await BackToTown();
        await Close();
    }

    async Task Runes()
    {
        await Touch(Forge.tabs.Object.AllBelow<TabInvenType>().Find(tab => tab.type == TabInvenType.eTYPE.eRUNE)!);
        await Touch("btnRuneCreate");
        await Frames(20);
        int runes = User.ListInventory.Count;
        await Touch("btnMake");
        await Confirm("whether to make it");
        await See(() => Forge.AniRuneMake, "a new rune");
        Expect(User.ListInventory.Count == runes + 1, "There is no new rune");

        ItemSlot rune = User.ListInventory.MaxBy(item => item.id)!;
        await Work(ForgeUISet.eTYPE.eRUNE_UPGRADE, rune);
        await Touch("btnForgeUpgradeRune");
        await Confirm("whether to upgrade it");
        await See(() => Forge.AniRuneUpgrade, "a better rune");
        Expect(rune.lvl == 2, "It has no higher level");

        await Touch("btnNone");
        await Touch("btnRuneDissolve");
        await Frames(20);
        await Touch(Row(rune));
        await Touch("btnDissolveOk");
        await Confirm("whether to break it down");
        await Until(() => Hub.IsRewardPopupActive(), "what is left");
        await Frames(60);
        await Picture("what is left");
        await Press(Key.Back);
        await Frames(20);
    }

    async Task Dolls()
    {
        await Touch(Forge.tabs.Object.AllBelow<TabInvenType>().Find(tab => tab.type == TabInvenType.eTYPE.eDOLL)!);
        await Frames(60);
        await Touch(Forge.listDollIcon[0]);
        await Frames(20);
        await Picture("a doll's page");
        await Touch("btnDollUpgrade");
        await Frames(20);
        await Touch("btnForgeUpgradeDoll");
        await Frames(30);
        await Picture("it has not learned enough");
        await Press(Key.Back);
        await Frames(20);
    }

    /// <summary>Rows that are out of sight are scrolled to first.</summary>
    static BtnForgeInven Row(ItemSlot item)
    {
        int index = Forge.comListItemSlot.IndexOf(item);
        Forge.wrapper.Uncover(index);
        return Forge.wrapper.Rows.Select(row => row.Get<BtnForgeInven>()!).First(row => row.Get<UIItemIcon>()!.itemSlot == item);
    }

    async Task Work(ForgeUISet.eTYPE work, ItemSlot? item)
    {
        Forge.LoadForgeMenu(work, item);
        await Frames(20);
    }

    async Task Confirm(string question)
    {
        await Frames(30);
        await Picture(question);
        await Touch("btnYes");
    }

    async Task See(Func<ForgeAnimation> show, string what)
    {
        await Until(() => IsQuiet && show().Object.Active, what);
        await Frames(36);
        await Picture($"the work on {what}");
        await Until(() => show().IsEndAni, what);
        await Picture(what);
        await Touch("btnOk");
        await Frames(10);
    }
}
