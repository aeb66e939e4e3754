namespace WebMassage;

/// <summary>Work in the forge. Its result is played in place of the panel where it was ordered, which comes back afterwards.</summary>
public abstract class ForgeRequest : PacketBase
{
    protected const string Things = "updateItemInven";

    protected static ForgeUISet Forge => Screens.ForgeUI;

    protected static string Ids(IEnumerable<ItemSlot> items) => string.Join(';', items.Select(item => item.id));

    protected static T Shown<T>(T animation) where T : Component
    {
        animation.Object.Active = true;
        return animation;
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
        MergeUser(json);
        if (json.Has(Things))
        {
            AnimationUpgrade animation = Shown(Forge.AniEquipUpgrade);
            animation.Load(upGradeItemSlot);
            MergeItems(json, Things);
            animation.StartUpgradeEffect();
            Forge.UIForgeEquipUpgrade.LoadUpgradeItem(upGradeItemSlot);
            Forge.UIForgeEquipUpgrade.Object.Active = false;
            GuideAchieveManager.Instance.UpdateGuideStates(GuideAchieveInfo.eTYPE.eEQUIP_UPGRADE, upGradeItemSlot.lvl, GuideAchieveInfo.eSTATE.eCOMPLETE_ABLE);
        }
        MessageManager.Instance.ReportCount("Upgrade_Equipment_", json["equipUpgradeCnt"].Int);
        materialItemSlot.Clear();
        RefreshTopBar();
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
        {
            AnimationCombine animation = Shown(Forge.AniEquipCombine);
            animation.Load(first["insertItemInfo"]["id"].Int, composeItemSlot!, MatItemSlot!);
            animation.StartUpgradeEffect();
            Forge.UIForgeEquipCombine.Init(true);
            Forge.UIForgeEquipCombine.Object.Active = false;
        }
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
        if (json.Has(Things))
        {
            AnimationTrans animation = Shown(Forge.AniEquipTrans);
            animation.Load(itemSlot);
            MergeItems(json, Things);
            animation.StartUpgradeEffect();
            bool isAbleAgain = itemSlot.transCnt < ItemInfo.MAX_ITEM_TRANS_LVL[(int)itemSlot.itemInfo.Grade];
            Forge.UIForgeEquipTrans.Init(!isAbleAgain);
            if (isAbleAgain)
                Forge.UIForgeEquipTrans.LoadTransItem(itemSlot);
            Forge.UIForgeEquipTrans.Object.Active = false;
        }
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
        Shown(Forge.AniEquipSpellGive).StartAni(itemSlot);
        Forge.UIForgeEquipSpellgive.LoadSpellGiveItem(itemSlot, false);
        Forge.UIForgeEquipSpellgive.Object.Active = false;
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
        if (json.Has("updateInvenInfo") && json.Has("insertRuneId"))
        {
            MergeItems(json);
            if (Forge.UIForgeRuneMake.loadRuneMakeInfo is { } recipe && User.GetItemSlot(json["insertRuneId"].Int) is { } rune)
            {
                AnimationRuneMake animation = Shown(Forge.AniRuneMake);
                animation.Load(recipe, rune);
                animation.StartAnimation();
            }
            Forge.UIForgeRuneMake.Init(true);
            Forge.UIForgeRuneMake.Object.Active = false;
        }
        RefreshTopBar();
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
        if (json.Has(Things))
        {
            AnimationRuneUpgrade animation = Shown(Forge.AniRuneUpgrade);
            animation.Load(upGradeItemSlot!, json["runeUpgradeResult"].Int == 1);
            MergeItems(json, Things);
            animation.StartAnimation();
            if (upGradeItemSlot!.IsMaxLvl())
                Forge.UIForgeRuneUpgrade.Init(true);
            else
                Forge.UIForgeRuneUpgrade.LoadUpgradeItem(upGradeItemSlot);
            Forge.UIForgeRuneUpgrade.Object.Active = false;
        }
        RefreshTopBar();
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
        RefreshTopBar();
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
        MergeUser(json);
        if (json.Has(Things))
        {
            AnimationDollUpgrade animation = Shown(Forge.AniDollUpgrade);
            animation.Load(upGradeItemSlot!);
            MergeItems(json, Things);
            animation.StartAnimation();
            if (upGradeItemSlot!.IsMaxLvl())
                Forge.UIForgeDollUpgrade.Init(true);
            else
                Forge.UIForgeDollUpgrade.LoadUpgradeItem(upGradeItemSlot);
            Forge.UIForgeDollUpgrade.Object.Active = false;
        }
        RefreshTopBar();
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
        if (json.Has(Things))
        {
            AnimationDollCompose animation = Shown(Forge.AniDollCompose);
            animation.Load(upGradeItemSlot!, json["addComposeItemId"].Int);
            MergeItems(json, Things);
            animation.StartAnimation();
            Forge.UIForgeDollCompose.LoadUpgradeItem(upGradeItemSlot!);
            Forge.UIForgeDollCompose.Object.Active = false;
        }
        RefreshTopBar();
    }
}

/// <summary>Exchanges materials for better ones, several times at once.</summary>
public sealed class CHANGE_ETC(int composeInvenId, int changeItemCnt) : ForgeRequest
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eETC_CHANGE)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.itemSlot is { } things ? new CHANGE_ETC(things.id, asked.slotNum) : null;

    public override void Send() => Post("/forge/etc_change.php", new Form { { "composeInvenId", composeInvenId }, { "changeItemCnt", changeItemCnt } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json, isMaterialKept: true);
        MergeItems(json);
        if (Screens.IsForgeActive())
        {
            Forge.LoadInven(false);
            Forge.CloseItemInfo();
        }
        Screens.CloseDialog();
        if (!json.Has("resultCode"))
            return;
        PlaySound();
        ShowRewards(json, "CODE_1308");
    }
}
