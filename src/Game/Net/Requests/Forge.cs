using static Cairnwake.Game.GuideAchieveInfo;

namespace WebMassage;

/// <summary>Work in the forge. When something for it is missing, nothing is asked.</summary>
public abstract class ForgeRequest(string script, string things = "updateItemInven") : PacketBase
{
    protected static string Ids(IEnumerable<ItemSlot> items) => string.Join(';', items.Select(item => item.id));

    protected abstract Form? Ask();

    public sealed override void Send()
    {
        if (Ask() is { } form)
            Post(script, form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        MergeItems(json, things);
        Note(json);
        ShowNotices();
    }

    /// <summary>For the guide and the reports.</summary>
    protected virtual void Note(Json json) { }
}

/// <summary>Uses gear and stones up to make a piece of gear better.</summary>
public sealed class FORGE_UPGRADE(ItemSlot upGradeItemSlot, List<ItemSlot> materialItemSlot) : ForgeRequest("/forge/upgrade.php")
{
    protected override Form? Ask() => materialItemSlot.Count == 0 ? null
        : new() { { "upgradeItemInvenId", upGradeItemSlot.id }, { "materialItemInvenId", Ids(materialItemSlot) } };

    protected override void Note(Json json)
    {
        Guide(eTYPE.eEQUIP_UPGRADE, upGradeItemSlot.lvl);
        MessageManager.Instance.ReportCount("Upgrade_Equipment_", json["equipUpgradeCnt"].Int);
        materialItemSlot.Clear();
    }
}

/// <summary>Makes one piece of gear out of two.</summary>
public sealed class FORGE_COMBINE(ItemSlot? composeItemSlot, ItemSlot? MatItemSlot) : ForgeRequest("/forge/combine.php")
{
    protected override Form? Ask() => composeItemSlot is null || MatItemSlot is null ? null
        : new() { { "composeItemInvenId", composeItemSlot.id }, { "materialItemInvenId", MatItemSlot.id } };

    protected override void Note(Json json) => Guide(eTYPE.eEQUIP_COMBINE);
}

/// <summary>Lets a piece of gear grow beyond its last level.</summary>
public sealed class ITEM_TRANS(ItemSlot itemSlot, ItemSlot matItemSlot) : ForgeRequest("/forge/trans.php")
{
    protected override Form Ask() => new() { { "transItemInvenId", itemSlot.id }, { "matItemInvenId", matItemSlot.id } };

    protected override void Note(Json json) => Guide(eTYPE.eEQUIP_TRANS);
}

/// <summary>Gives a piece of gear other stats; up to two of the three can be kept.</summary>
public sealed class SPELL_GIVE(ItemSlot itemSlot, bool isLock1, bool isLock2, bool isLock3) : ForgeRequest("/forge/spell_give.php", "updateInvenInfo")
{
    protected override Form Ask() => new() { { "spellGiveItemInvenId", itemSlot.id }, { "isLock1", isLock1 }, { "isLock2", isLock2 }, { "isLock3", isLock3 } };

    protected override void Note(Json json)
    {
        Guide(eTYPE.eEQUIP_SPELLGIVE);
        MessageManager.Instance.ReportCount("Enchant_Equipment_", json["equipSpellGiveCnt"].Int);
    }
}

/// <summary>Makes a rune by its recipe.</summary>
public sealed class RUNE_MAKE(RuneMakeInfo? recipe) : ForgeRequest("/forge/rune_make.php", "updateInvenInfo")
{
    protected override Form? Ask() => recipe is null ? null : new() { { "makeRuneId", recipe.MakeItemId } };

    protected override void Note(Json json) => Guide(eTYPE.eRUNE_MAKE);
}

/// <summary>Tries to raise a rune by a level, with powder.</summary>
public sealed class RUNE_UPGRADE(ItemSlot? upGradeItemSlot, ItemSlot? matSlot) : ForgeRequest("/forge/rune_upgrade.php")
{
    protected override Form? Ask()
    {
        if (upGradeItemSlot is null)
            return null;
        Form form = new() { { "itemInvenId", upGradeItemSlot.id } };
        if (matSlot is not null)
            form.Add("matInvenId", matSlot.id);
        return form;
    }

    protected override void Note(Json json) => Guide(eTYPE.eRUNE_UPGRADE);
}

/// <summary>Takes runes apart.</summary>
public sealed class DISSOLVE_RUNE(List<ItemSlot> m_ListTempItem) : ForgeRequest("/inventory/rune_dissolve.php", "updateInvenInfo")
{
    protected override Form? Ask() => m_ListTempItem.Count == 0 ? null : new() { { "itemInvenIds", Ids(m_ListTempItem) } };
}

/// <summary>Raises a doll by a level.</summary>
public sealed class DOLL_UPGRADE(ItemSlot? upGradeItemSlot) : ForgeRequest("/forge/doll_upgrade.php")
{
    protected override Form? Ask() => upGradeItemSlot is null ? null : new() { { "itemInvenId", upGradeItemSlot.id } };

    protected override void Note(Json json) => Guide(eTYPE.eCREATURE_UPGRADE);
}

/// <summary>Makes another doll, of the next grade, out of what one has learned.</summary>
public sealed class DOLL_COMPOSE(ItemSlot? upGradeItemSlot) : ForgeRequest("/forge/doll_compose.php")
{
    protected override Form? Ask() => upGradeItemSlot is null ? null : new() { { "itemInvenId", upGradeItemSlot.id } };
}

/// <summary>Exchanges materials for better ones, several times at once.</summary>
public sealed class CHANGE_ETC(int composeInvenId, int changeItemCnt) : ForgeRequest("/forge/etc_change.php", "updateInvenInfo")
{
    protected override Form Ask() => new() { { "composeInvenId", composeInvenId }, { "changeItemCnt", changeItemCnt } };
}
