using static Cairnwake.Game.ForgeUISet.eTYPE;

namespace WebMassage;

/// <summary>
/// Work in the forge. What has changed is in the bag before anything else; then it is played in place of the panel where the
/// work was ordered, which comes back afterwards.
/// </summary>
public abstract class ForgeRequest : PacketBase
{
    protected const string Things = "updateItemInven";

    protected static ForgeUISet Forge => Screens.ForgeUI;

    protected static string Ids(IEnumerable<ItemSlot> items) => string.Join(';', items.Select(item => item.id));

    /// <summary>Whoever does something else by now sees that anew instead, for it may hold what is gone.</summary>
    protected static void Play<T>(ForgeUISet.eTYPE work, Func<T> find, Action<T> play) where T : ForgeAnimation
    {
        if (!Screens.IsForgeActive() || Forge.forgeType != work)
        {
            Forge.Load(null);
            return;
        }
        T animation = find();
        animation.Object.Active = true;
        play(animation);
        Forge.Panel!.Object.Active = false;
    }
}

/// <summary>Uses gear and stones up to make a piece of gear better.</summary>
public sealed class FORGE_UPGRADE(ItemSlot upGradeItemSlot, List<ItemSlot> materialItemSlot) : ForgeRequest
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eEQUIP_UPGRADE)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.itemSlot is { } item && asked.listItemSlot is { Count: > 0 } materials ? new FORGE_UPGRADE(item, materials) : null;

    public override void Send()
    {
        if (materialItemSlot.Count > 0)
            Post("/forge/upgrade.php", new Form { { "upgradeItemInvenId", upGradeItemSlot.id }, { "materialItemInvenId", Ids(materialItemSlot) } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        int before = upGradeItemSlot.lvl;
        MergeUser(json);
        MergeItems(json, Things);
        if (json.Has(Things))
        {
            Play(eEQUIP_UPGRADE, () => Forge.AniEquipUpgrade, show =>
            {
                show.Load(upGradeItemSlot, before);
                show.StartUpgradeEffect();
                Forge.UIForgeEquipUpgrade.LoadUpgradeItem(upGradeItemSlot);
            });
            GuideAchieveManager.Instance.UpdateGuideStates(GuideAchieveInfo.eTYPE.eEQUIP_UPGRADE, upGradeItemSlot.lvl, GuideAchieveInfo.eSTATE.eCOMPLETE_ABLE);
        }
        MessageManager.Instance.ReportCount("Upgrade_Equipment_", json["equipUpgradeCnt"].Int);
        materialItemSlot.Clear();
        ShowNotices();
    }
}

/// <summary>Makes one piece of gear out of two.</summary>
public sealed class FORGE_COMBINE(ItemSlot? composeItemSlot, ItemSlot? MatItemSlot) : ForgeRequest
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eEQUIP_COMBINE)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.itemSlot is { } item && asked.itemSlot2 is { } material ? new FORGE_COMBINE(item, material) : null;

    public override void Send()
    {
        if (composeItemSlot is not null && MatItemSlot is not null)
            Post("/forge/combine.php", new Form { { "composeItemInvenId", composeItemSlot.id }, { "materialItemInvenId", MatItemSlot.id } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        Guide(GuideAchieveInfo.eTYPE.eEQUIP_COMBINE);
        MergeItems(json, Things);
        if (json[Things].FirstOrDefault() is var first && first.Has("insertItemInfo"))
            Play(eEQUIP_COMBINE, () => Forge.AniEquipCombine, show =>
            {
                show.Load(first["insertItemInfo"]["id"].Int, composeItemSlot!, MatItemSlot!);
                show.StartUpgradeEffect();
                Forge.UIForgeEquipCombine.Init(true);
            });
        MergeUserAndShow(json);
    }
}

/// <summary>Lets a piece of gear grow beyond its last level.</summary>
public sealed class ITEM_TRANS(ItemSlot itemSlot, ItemSlot matItemSlot) : ForgeRequest
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eEQUIP_TRANS)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.itemSlot is { } item && asked.itemSlot2 is { } material ? new ITEM_TRANS(item, material) : null;

    public override void Send() => Post("/forge/trans.php", new Form { { "transItemInvenId", itemSlot.id }, { "matItemInvenId", matItemSlot.id } });

    public override void Recv(WebCall resp, Json json)
    {
        Guide(GuideAchieveInfo.eTYPE.eEQUIP_TRANS);
        int before = itemSlot.transCnt;
        MergeItems(json, Things);
        if (json.Has(Things))
            Play(eEQUIP_TRANS, () => Forge.AniEquipTrans, show =>
            {
                show.Load(itemSlot, before);
                show.StartUpgradeEffect();
                bool isAbleAgain = itemSlot.transCnt < ItemInfo.MAX_ITEM_TRANS_LVL[(int)itemSlot.itemInfo.Grade];
                Forge.UIForgeEquipTrans.Init(!isAbleAgain);
                if (isAbleAgain)
                    Forge.UIForgeEquipTrans.LoadTransItem(itemSlot);
            });
        MergeUserAndShow(json);
    }
}

/// <summary>Gives a piece of gear other stats; up to two of the three can be kept.</summary>
public sealed class SPELL_GIVE(ItemSlot itemSlot, bool isLock1, bool isLock2, bool isLock3) : ForgeRequest
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eEQUIP_SPELLGIVE)]
    static PacketBase? Chosen(UIDialogBtn asked) =>
        asked.itemSlot is { } item ? new SPELL_GIVE(item, asked.IsSpellGiveLock1, asked.IsSpellGiveLock2, asked.IsSpellGiveLock3) : null;

    public override void Send() => Post("/forge/spell_give.php",
        new Form { { "spellGiveItemInvenId", itemSlot.id }, { "isLock1", isLock1 }, { "isLock2", isLock2 }, { "isLock3", isLock3 } });

    public override void Recv(WebCall resp, Json json)
    {
        Guide(GuideAchieveInfo.eTYPE.eEQUIP_SPELLGIVE);
        MergeItems(json);
        MergeUserAndShow(json);
        MessageManager.Instance.ReportCount("Enchant_Equipment_", json["equipSpellGiveCnt"].Int);
        Play(eEQUIP_SPELLGIVE, () => Forge.AniEquipSpellGive, show =>
        {
            show.StartAni(itemSlot);
            Forge.UIForgeEquipSpellgive.LoadSpellGiveItem(itemSlot, false);
        });
    }
}

/// <summary>Makes the rune whose recipe is open in the forge.</summary>
public sealed class RUNE_MAKE : ForgeRequest
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eRUNE_MAKE)]
    static PacketBase? Chosen(UIDialogBtn asked) => Screens.ForgeUI.UIForgeRuneMake.loadRuneMakeInfo is null ? null : new RUNE_MAKE();

    public override void Send()
    {
        if (Forge.UIForgeRuneMake.loadRuneMakeInfo is { } recipe)
            Post("/forge/rune_make.php", new Form { { "makeRuneId", recipe.MakeItemId } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        Guide(GuideAchieveInfo.eTYPE.eRUNE_MAKE);
        MergeUser(json);
        MergeItems(json);
        if (User.GetItemSlot(json["insertRuneId"].Int) is { } rune)
            Play(eRUNE_MAKE, () => Forge.AniRuneMake, show =>
            {
                show.Load(Forge.UIForgeRuneMake.loadRuneMakeInfo!, rune);
                show.StartAnimation();
                Forge.UIForgeRuneMake.Init(true);
            });
        ShowNotices();
    }
}

/// <summary>Tries to raise a rune by a level, with powder.</summary>
public sealed class RUNE_UPGRADE(ItemSlot? upGradeItemSlot, ItemSlot? matSlot) : ForgeRequest
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eRUNE_UPGRADE)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.itemSlot is { } rune ? new RUNE_UPGRADE(rune, asked.itemSlot2) : null;

    public override void Send()
    {
        if (upGradeItemSlot is null)
            return;
        Form form = new() { { "itemInvenId", upGradeItemSlot.id } };
        if (matSlot is not null)
            form.Add("matInvenId", matSlot.id);
        Post("/forge/rune_upgrade.php", form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        Guide(GuideAchieveInfo.eTYPE.eRUNE_UPGRADE);
        if (MergeUser(json))
            ShowNotices();
        int before = upGradeItemSlot!.lvl;
        MergeItems(json, Things);
        if (json.Has(Things))
            Play(eRUNE_UPGRADE, () => Forge.AniRuneUpgrade, show =>
            {
                show.Load(upGradeItemSlot, before, json["runeUpgradeResult"].Int == 1);
                show.StartAnimation();
                if (upGradeItemSlot.IsMaxLvl())
                    Forge.UIForgeRuneUpgrade.Init(true);
                else
                    Forge.UIForgeRuneUpgrade.LoadUpgradeItem(upGradeItemSlot);
            });
    }
}

/// <summary>Takes runes apart.</summary>
public sealed class DISSOLVE_RUNE(List<ItemSlot> m_ListTempItem) : ForgeRequest
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eRUNE_DISSOLVE)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.listItemSlot is { Count: > 0 } runes ? new DISSOLVE_RUNE(runes) : null;

    public override void Send()
    {
        if (m_ListTempItem.Count > 0)
            Post("/inventory/rune_dissolve.php", new Form { { "itemInvenIds", Ids(m_ListTempItem) } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        if (MergeUser(json))
            ShowNotices();
        if (json.Has("updateInvenInfo"))
        {
            MergeItems(json);
            Forge.UIForgeRuneDissolve.Init(true);
        }
        PlaySound();
        ShowRewards(json, "CODE_767");
    }
}

/// <summary>Raises a doll by a level.</summary>
public sealed class DOLL_UPGRADE(ItemSlot? upGradeItemSlot) : ForgeRequest
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eDOLL_UPGRADE)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.itemSlot is { } doll ? new DOLL_UPGRADE(doll) : null;

    public override void Send()
    {
        if (upGradeItemSlot is not null)
            Post("/forge/doll_upgrade.php", new Form { { "itemInvenId", upGradeItemSlot.id } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        Guide(GuideAchieveInfo.eTYPE.eCREATURE_UPGRADE);
        int before = upGradeItemSlot!.lvl;
        MergeUser(json);
        MergeItems(json, Things);
        if (json.Has(Things))
            Play(eDOLL_UPGRADE, () => Forge.AniDollUpgrade, show =>
            {
                show.Load(upGradeItemSlot, before);
                show.StartAnimation();
                if (upGradeItemSlot.IsMaxLvl())
                    Forge.UIForgeDollUpgrade.Init(true);
                else
                    Forge.UIForgeDollUpgrade.LoadUpgradeItem(upGradeItemSlot);
            });
        ShowNotices();
    }
}

/// <summary>Makes another doll, of the next grade, out of what one has learned.</summary>
public sealed class DOLL_COMPOSE(ItemSlot? upGradeItemSlot) : ForgeRequest
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eDOLL_COMPOSE)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.itemSlot is { } doll ? new DOLL_COMPOSE(doll) : null;

    public override void Send()
    {
        if (upGradeItemSlot is not null)
            Post("/forge/doll_compose.php", new Form { { "itemInvenId", upGradeItemSlot.id } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        if (MergeUser(json))
            ShowNotices();
        MergeItems(json, Things);
        if (json.Has(Things))
            Play(eDOLL_COMPOSE, () => Forge.AniDollCompose, show =>
            {
                show.Load(upGradeItemSlot!, json["addComposeItemId"].Int);
                show.StartAnimation();
                Forge.UIForgeDollCompose.LoadUpgradeItem(upGradeItemSlot!);
            });
    }
}

/// <summary>Exchanges materials for better ones, several times at once.</summary>
public sealed class CHANGE_ETC(int composeInvenId, int changeItemCnt) : ForgeRequest
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eETC_CHANGE)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.itemSlot is { } things ? new CHANGE_ETC(things.id, asked.slotNum) : null;

    public override void Send() => Post("/forge/etc_change.php", new Form { { "composeInvenId", composeInvenId }, { "changeItemCnt", changeItemCnt } });

    public override void Recv(WebCall resp, Json json) => MergeExchange(json, "CODE_1308");
}
