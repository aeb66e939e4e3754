/*
 * Carries out the work of the forge: upgrading, combining, transcending and enchanting gear,
 * making, upgrading and dissolving runes, raising and composing dolls, and exchanging things. A
 * request usually finds its item, has InfoOf confirm the kind, takes the price and then changes
 * the item or adds a new one. Materials go through UseUp, which removes them from Player.invenInfo
 * and hands back their records, so that callers can still read level and kind. Happens and OneOf,
 * at the end, make the random choices and are shared with the other scripts.
 */
namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>How often gear was improved and enchanted.</summary>
    [Unsent]
    public int equipUpgradeCnt, equipSpellGiveCnt;
}

/// <summary>Makes gear better, or other things of it.</summary>
sealed class ForgeScripts : Scripts
{
    const string InForge = "updateItemInven";

    [Script("/forge/upgrade.php", Things = InForge)]
    void Upgrade()
    {
        ItemRecord item = Thing(Int("upgradeItemInvenId"));
        ItemInfo info = InfoOf(item, info => info.IsGear());
        ItemLevelUpManager levels = ItemLevelUpManager.Instance;
        // The cap depends on the grade and on how often the piece was transcended, so transcending
        // can make room for more experience.
        int most = levels.GetMaxExp(info.Grade, item.transCnt);
        if (item.exp >= most)
            throw new Refusal("ERR_HIGHEST");
        // The piece itself is passed as the target, so it can't be its own material.
        foreach (ItemRecord material in UseUp("materialItemInvenId", UIForgeItemUpgrade.MAX_MAT_CNT, item))
        {
            (int exp, int gold) = levels.GetMaterialValue(InfoOf(material, material => material.IsUpgradeMaterial()), material.lvl);
            item.exp += exp;
            Take(ePAY_TYPE.eGOLD, gold);
        }
        // Experience beyond the cap is lost, though the gold for each material was taken in full.
        item.exp = Math.Min(item.exp, most);
        // The level follows from the total experience, so one upgrade may gain several. Without a
        // matching row the old level stays.
        item.lvl = levels.GetLevelInfo(info.Grade, item.exp, info.MaxLvl(item.transCnt))?.Lvl ?? item.lvl;
        Player.Did(Deed.UpgradeEquipment);
        Tell("equipUpgradeCnt", ++Player.equipUpgradeCnt);
    }

    [Script("/forge/combine.php", Things = InForge)]
    void Combine()
    {
        ItemRecord one = UseUp("composeItemInvenId", 1)[0], other = UseUp("materialItemInvenId", 1)[0];
        ItemInfo info = InfoOf(one, info => info.IsGear());
        // Called for its check alone: the second piece must be gear of the same grade as the
        // first.
        InfoOf(other, another => another.IsGear() && another.Grade == info.Grade);
        // The row is found by the sum of both levels, so pieces of level 3 and 5 use the row for
        // 8.
        ItemCombineInfo row = ItemManager.Instance.GetCombineInfo((int)info.Grade, one.lvl + other.lvl) ?? throw new Refusal("ERR_2");
        Take(ePAY_TYPE.eGOLD, row.needGold);
        // The roll settles the grade of the result first; then one piece of that grade's results
        // is drawn.
        Player.AddThing(OneOf(ItemManager.Instance.GetCombineResults(row.GradeOfResult(Happens(row.prob)))).ID);
        Player.Did(Deed.CombineEquipment);
    }

    [Script("/forge/trans.php", Things = InForge)]
    void Transcend()
    {
        ItemRecord item = Thing(Int("transItemInvenId"));
        ItemInfo info = InfoOf(item, info => info.IsGear());
        if (item.transCnt >= ItemInfo.MAX_ITEM_TRANS_LVL[(int)info.Grade] || ItemLevelUpManager.Instance.GetTransInfo(info.Grade, item.transCnt) is not { } row)
            throw new Refusal("ERR_HIGHEST");
        // The piece's own row judges the material, so what is accepted depends on the piece being
        // transcended.
        InfoOf(UseUp("matItemInvenId", 1, item)[0], info.IsTransMaterial);
        Take(row.Price);
        item.transCnt++;
        Player.Did(Deed.TranscendEquipment);
    }

    /// <summary>Each stat that isn't kept becomes one that the piece hasn't got.</summary>
    [Script("/forge/spell_give.php")]
    void Enchant()
    {
        ItemRecord item = Thing(Int("spellGiveItemInvenId"));
        ItemInfo info = InfoOf(item, info => info.IsGear());
        SGStatInfo spells = SpellGiveManager.Instance.GetSGStatInfo(info.EquipType) ?? throw new Refusal("ERR_2");
        bool[] kept = [Flag("isLock1"), Flag("isLock2"), Flag("isLock3")];
        int locks = kept.Count(isKept => isKept);
        if (locks > SpellGiveManager.MAX_LOCK_CNT)
            throw new Refusal("ERR_2");
        Take(SpellGiveManager.Instance.GetPrice(info.Grade, locks));
        (int Type, double Value)[] stats = [(item.SPStatType1, item.SPStatVal1), (item.SPStatType2, item.SPStatVal2), (item.SPStatType3, item.SPStatVal3)];
        // Only the kept stats are taken out of the pool. With A kept and B and C not, B and C can
        // be drawn again if the piece's type allows them.
        List<eSTATUS> free = [.. spells.Given.Except(stats.Where((_, line) => kept[line]).Select(stat => (eSTATUS)stat.Type))];
        for (int line = 0; line < stats.Length; line++)
        {
            if (kept[line])
                continue;
            eSTATUS stat = OneOf(free);
            // A drawn stat leaves the pool, so the next lines can't get it too. Except has already
            // dropped duplicates and the kept stats.
            free.Remove(stat);
            stats[line] = ((int)stat, Chance.Int(spells.minVal[(int)stat], spells.maxVal[(int)stat]));
        }
        ((item.SPStatType1, item.SPStatVal1), (item.SPStatType2, item.SPStatVal2), (item.SPStatType3, item.SPStatVal3)) = (stats[0], stats[1], stats[2]);
        Tell("equipSpellGiveCnt", ++Player.equipSpellGiveCnt);
    }

    [Script("/forge/rune_make.php")]
    void MakeRune()
    {
        int id = Int("makeRuneId");
        RuneMakeInfo recipe = RuneManager.Instance.GetMakeInfoByItemId(id) ?? throw new Refusal("ERR_2");
        Take(recipe.Price);
        ItemRecord rune = Player.AddThing(id);
        // The main stat is drawn from the rows for this rune, and its value comes from a random
        // fraction between 0 and 1. The four options take their range from the rune's grade
        // instead.
        RuneStatInfo stat = OneOf(RuneManager.Instance.GetStatInfoByItemId(id));
        (rune.runeStatType, rune.runeStatVal) = ((int)stat.StatType, stat.GetValue(Chance.Float(0, 1)));
        (int least, int most) = RuneManager.GetOptionRange(InfoOf(rune, info => info.IsRune()).Grade);
        (rune.SPStatType1, rune.SPStatType2, rune.SPStatType3, rune.SPStatType4) = (Option(), Option(), Option(), Option());
        (rune.SPStatVal1, rune.SPStatVal2, rune.SPStatVal3, rune.SPStatVal4) = (Value(), Value(), Value(), Value());
        Player.Did(Deed.MakeRune);
        Tell("insertRuneId", rune.id);

        // Drawn anew for each of the four options, so the same one may come up more than once. The
        // bounds leave out eNONE and eCOUNT.
        int Option() => Chance.Int((int)eRUNE_UPGRADE_STATUS.eNONE + 1, (int)eRUNE_UPGRADE_STATUS.eCOUNT - 1);
        int Value() => Chance.Int(least, most);
    }

    /// <summary>It may fail, and costs as much then.</summary>
    [Script("/forge/rune_upgrade.php", Things = InForge)]
    void UpgradeRune()
    {
        ItemRecord rune = Thing(Int("itemInvenId"));
        ItemInfo info = InfoOf(rune, info => info.IsRune());
        LevelInfo? level = RuneLevelUpManager.Instance.GetLevelInfo(info.Grade, rune.lvl);
        // Paid before the roll, so a failure costs the same. The code after it relies on the level
        // not being null.
        TakeForNext(level, info.MaxLvl(0));
        bool isBetter = Happens(level!.Prob);
        if (isBetter)
            rune.lvl++;
        Player.Did(Deed.UpgradeRune);
        Tell("runeUpgradeResult", isBetter ? 1 : 0);
    }

    [Script("/inventory/rune_dissolve.php")]
    void DissolveRunes()
    {
        foreach (ItemRecord rune in UseUp("itemInvenIds", UIForgeRuneDissolve.MAX_DISSOLVE_CNT))
        {
            // The yield depends on both grade and level, so a rune must still be judged by its
            // record after UseUp has removed it.
            RuneDissolveInfo left = RuneManager.Instance.GetDissolveInfo(InfoOf(rune, info => info.IsRune()).Grade, rune.lvl) ?? throw new Refusal("ERR_2");
            Give(left.RewardType, left.RewardVal);
        }
    }

    [Script("/forge/doll_upgrade.php", Things = InForge)]
    void UpgradeDoll()
    {
        ItemRecord doll = Thing(Int("itemInvenId"));
        ItemInfo info = InfoOf(doll, info => info.EquipType == ItemInfo.eEQUIP_TYPE.eDOLL);
        LevelInfo? level = DollManager.Instance.GetLevelInfo(info.Grade, doll.lvl);
        TakeForNext(level, info.MaxLvl(0));
        // Experience is what a doll pays its next level with: at 120 with 100 needed, it keeps 20.
        Unlearn(doll, level!.NeedExp);
        doll.lvl++;
    }

    /// <summary>What a doll has learned becomes a doll of the next grade.</summary>
    [Script("/forge/doll_compose.php", Things = InForge)]
    void ComposeDoll()
    {
        ItemRecord doll = Thing(Int("itemInvenId"));
        // A grade without a row for composing is taken as the highest one.
        DollComposeInfo row = DollManager.Instance.GetDollComposeInfo(InfoOf(doll, info => info.EquipType == ItemInfo.eEQUIP_TYPE.eDOLL).Grade)
            ?? throw new Refusal("ERR_HIGHEST");
        Take(ePAY_TYPE.eGOLD, row.NeedGold);
        // The doll stays with the player and loses only this experience; the composed doll is a
        // new thing beside it.
        Unlearn(doll, row.NeedExp);
        int made = OneOf(DollManager.Instance.GetDolls((ItemInfo.eGRADE_TYPE)row.NextGrade)).Id;
        Player.AddThing(made);
        Tell("addComposeItemId", made);
    }

    [Script("/forge/etc_change.php")]
    void Exchange()
    {
        int times = Int("changeItemCnt");
        ComposeInfo? row = ComposeManager.Instance.GetComposeInfo(Thing(Int("composeInvenId")).itemId);
        // Fewer than one would make the price and the yield zero or negative.
        if (row is null || times < 1)
            throw new Refusal("ERR_2");
        Take(row.GetPrice(times));
        // The yield grows with the count: a row that adds 2, exchanged 3 times, gives 6.
        Give(row.AddItemId, row.AddItemCnt * times);
        Tell("resultCode", "CODE_1308");
    }

    /// <summary>Takes the things that a field names, unless one is worn, or locked, or the one that they are for.</summary>
    List<ItemRecord> UseUp(string field, int most, ItemRecord? target = null)
    {
        string[] ids = Text(field).Split(';');
        // Counted before the loop, so too long a list is refused with nothing removed yet.
        if (ids.Length > most)
            throw new Refusal("ERR_2");
        List<ItemRecord> things = [];
        foreach (string id in ids)
        {
            ItemRecord thing = Thing(XmlRow.ToInt(id));
            if (thing == target)
                throw new Refusal("ERR_2");
            if (Player.IsInUse(thing))
                throw new Refusal("ERR_IN_USE");
            Player.invenInfo.Remove(thing);
            things.Add(thing);
        }
        return things;
    }

    /// <summary>
    /// Lowers the experience by exactly the amount asked, and refuses rather than let it go below
    /// zero.
    /// </summary>
    static void Unlearn(ItemRecord doll, int exp)
    {
        if (doll.exp < exp)
            throw new Refusal("ERR_2");
        doll.exp -= exp;
    }

    /// <summary>The thing's row, if it is of the right kind. The game offers no other.</summary>
    static ItemInfo InfoOf(ItemRecord thing, Predicate<ItemInfo> isRight) =>
        ItemManager.Instance.GetItemInfo(thing.itemId) is { } info && isRight(info) ? info : throw new Refusal("ERR_2");
}

public abstract partial class Scripts
{
    /// <summary>Chances stand in tables in thousandths of a percent.</summary>
    protected static bool Happens(int chance) => Chance.Int(1, 100_000) <= chance;

    /// <summary>
    /// Both bounds can be drawn, hence Count - 1. The list must not be empty, as there would be no
    /// index to take.
    /// </summary>
    protected static T OneOf<T>(IReadOnlyList<T> all) => all[Chance.Int(0, all.Count - 1)];
}
