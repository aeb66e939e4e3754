namespace Cairnwake.Game;

/// <summary>
/// A hero: the player's own, one of another player's, or one that is only shown. It has six places for items:
/// weapon, armour, accessory and three runes. What a hero of the player's wears depends on the team that is being edited
/// (see <see cref="ItemSlot"/>); its stats are only as new as the last <see cref="CharacterStatInfo.UpdateStat"/>.
/// </summary>
public sealed partial class AdvInfo : IAnswerRecord
{
    /// <summary>Whether it belongs to nobody, the player or somebody else.</summary>
    public enum eADV_TYPE { eNONE, ePLAYER, eENEMY }

    /// <summary>The places are counted from 1, as the kinds of equipment are; in arrays the first is 0.</summary>
    public const int MAX_ITEM_SLOT = 6, START_EQUIP_SLOT = 1, END_EQUIP_SLOT = 3, START_RUNE_SLOT = 4, END_RUNE_SLOT = 6, EQUIP_SLOT_COUNT = 3, RUNE_SLOT_COUNT = 3;

    /// <summary>A <see cref="SkinId"/>.</summary>
    public const int LookOfReborn = 1;

    /// <summary>Its number among all heroes that are owned.</summary>
    public int id;
    public int lvl, exp;

    /// <summary>How often it was reborn and trained.</summary>
    public int trans, training;

    /// <summary>0 and 1 are the looks that every hero has, the second from the second rebirth on.</summary>
    public int SkinId;

    /// <summary>The owner, when that is somebody else.</summary>
    public int userId;
    public string userName = "";

    /// <summary>Another one after each rebirth.</summary>
    public CharInfo charInfo { get; set; } = new();
    public CharacterStatInfo statInfo { get; private set; } = new();
    public eADV_TYPE eAdvType { get; private set; }

    /// <summary>The other player whom it belongs to; known before the hero is read, for it counts in its stats.</summary>
    public PVPUserInfo? MatchUserInfo { get; set; }

    /// <summary>What its owner gives it; none for a hero that is only shown.</summary>
    public ICompany? Company => eAdvType switch
    {
        eADV_TYPE.ePLAYER => UserInfo.Instance,
        eADV_TYPE.eENEMY => MatchUserInfo,
        _ => null,
    };

    /// <summary>What it wears as a rule.</summary>
    public ItemSlot?[] itemSlot { get; } = new ItemSlot?[MAX_ITEM_SLOT];

    /// <summary>The skills that it has learned.</summary>
    public List<AdvSkillInfo> listAdvSkillInfo { get; } = [];

    /// <summary>Reads a hero of the player's.</summary>
    public bool Parse(Json json) => Parse(json, eADV_TYPE.ePLAYER, false);

    /// <summary>False for a character that the tables don't know.</summary>
    public bool Parse(Json json, eADV_TYPE _eAdvType, bool bInBattle)
    {
        if (CharacterInfoManager.Instance.GetCharacterInfo(json["charId"].Int) is not { } info)
            return false;
        (eAdvType, charInfo) = (_eAdvType, info);
        json.Fill(this);
        foreach (Json entry in json["equipItemInfo"])
        {
            ItemSlot item = new();
            if (!item.ParseOthers(entry) || (uint)item.itemInfo.GetEquipIndex() >= MAX_ITEM_SLOT)
                continue;
            item.AddUseAdvInfo(this);
            itemSlot[item.itemInfo.GetEquipIndex()] = item;
        }
        UpdateSkillInfo(json);
        ReadStats(bInBattle);
        return true;
    }

    /// <summary>Makes it a hero that is only shown.</summary>
    public bool Parse(int charId, int level)
    {
        if (CharacterInfoManager.Instance.GetCharacterInfo(charId) is not { } info)
            return false;
        (charInfo, lvl) = (info, level);
        ReadStats(false);
        return true;
    }

    public void Update(Json json)
    {
        int rebirths = trans;
        json.Fill(this);
        if (json.Has("addExp"))
            exp = Math.Min(exp + json["addExp"].Int, AdvLevelUpManager.Instance.GetLevelInfo(rebirths, lvl)?.MaxExp ?? int.MaxValue);
        trans += json["addTrans"].Int;
        UpdateSkillInfo(json);
        charInfo = CharacterInfoManager.Instance.GetCharacterInfo(json["charId"].Int) ?? charInfo;
        ReadStats(false);
    }

    public void UpdateSkillInfo(Json json)
    {
        listAdvSkillInfo.Append(json["addSkillInfo"]);
        foreach (Json entry in json["updateSkillInfo"])
            GetSkillInfoById(entry["skillId"].Int)?.Parse(entry);
        foreach (Json entry in json["deleteSkillInfo"])
            if (GetSkillInfoById(entry["skillId"].Int) is { } skill)
                listAdvSkillInfo.Remove(skill);
    }

    /// <summary>The item in a place, the weapon in 0.</summary>
    public ItemSlot? GetItemSlot(int index) => OwnItemsTeam is null ? itemSlot[index]
        : UserInfo.Instance.GetTeamItemSetting(id) is { } setting ? UserInfo.Instance.GetItemSlot(setting.ItemInvenId[index])
        : null;

    public void Equip(ItemSlot itemSlot)
    {
        if (OwnItemsTeam is { } team)
            (UserInfo.Instance.GetTeamItemSetting(id) ?? team.AddItemSetting(this))?.EquipItem(itemSlot);
        else
            this.itemSlot[itemSlot.itemInfo.GetEquipIndex()] = itemSlot;
    }

    public void EquipOff(int index)
    {
        if (OwnItemsTeam is null)
            itemSlot[index] = null;
        else
            UserInfo.Instance.GetTeamItemSetting(id)?.EquipOffItem(index);
    }

    public List<ItemSlot> GetRuneItemSlotList() => [.. Items(START_RUNE_SLOT, END_RUNE_SLOT)];

    /// <summary>The special effects of what it wears.</summary>
    public List<Pair<ItemInfo, ItemEffectInfo>> GetMyItemEffectInfoList()
    {
        List<Pair<ItemInfo, ItemEffectInfo>> effects = [];
        foreach (ItemSlot item in Items(START_EQUIP_SLOT, END_RUNE_SLOT))
            if (item.itemInfo.EffectInfo is { } effect && item.itemInfo.IsEquipmentItem())
                effects.Add(new(item.itemInfo, effect));
        return effects;
    }

    /// <summary>Those of its sets; three pieces also give what two do.</summary>
    public List<Pair<SetItemInfo, ItemEffectInfo>> GetMySetItemEffectInfoList()
    {
        List<Pair<SetItemInfo, ItemEffectInfo>> effects = [];
        foreach ((SetItemInfo set, int pieces) in Sets())
        {
            if (pieces >= 2 && set.Set2EffectInfo is { } two)
                effects.Add(new(set, two));
            if (pieces >= 3 && set.Set3EffectInfo is { } three)
                effects.Add(new(set, three));
        }
        return effects;
    }

    /// <summary>The look of a whole set, or nothing.</summary>
    public string GetSetItemEffectName() => Sets().FirstOrDefault(set => set.Pieces == EQUIP_SLOT_COUNT).Set?.SetEffResId ?? "";

    public AdvSkillInfo? GetSkillInfoById(int skillId) => listAdvSkillInfo.Find(skill => skill.SkillId == skillId);

    /// <summary>The first that it learned is number 1.</summary>
    public AdvSkillInfo? GetSkillInfoBySlot(int slotNum) => listAdvSkillInfo.ElementAtOrDefault(slotNum - 1);

    public List<AdvSkillInfo> ListBattleSkill() => [.. listAdvSkillInfo];

    public int MaxLvl() => AdvLevelUpManager.Instance.MaxLvl[trans];

    /// <summary>The figure that shows the hero; a skin may bring its own.</summary>
    public string GetSkeletonResName()
    {
        CharacterInfoManager characters = CharacterInfoManager.Instance;
        return characters.GetSkinInfo(this)?.ResName ?? SkinId switch
        {
            0 => characters.GetResourceName(HeroId.Of(charInfo.HeroIndex)),
            LookOfReborn => characters.GetResourceName(HeroId.Of(charInfo.HeroIndex, rebirths: 2)),
            _ => "",
        };
    }

    /// <summary>There is something better for it to wear.</summary>
    public bool IsEquipAble() => RecommendItems().Any(item => item is not null);

    /// <summary>The player can afford to teach it a skill or to improve one.</summary>
    public bool IsSkillUpdateAble() => CharacterInfoManager.Instance.GetCharSkillLearnInfo(charInfo.HeroIndex)?.Exists(IsSkillUpdateAble) ?? false;

    public bool IsSkillUpdateAble(CharSkillLearnInfo learnInfo)
    {
        if (learnInfo.GetSkillInfo() is not { } skill || trans < learnInfo.TransCnt)
            return false;
        AdvSkillInfo? learned = GetSkillInfoById(learnInfo.SkillId);
        if (learned is not null && learned.SkillLvl >= skill.SkillMaxLevel)
            return false;
        return SkillLevelUpManager.Instance.GetLevelInfo(charInfo.JobID, learned?.SkillLvl ?? 1) is { } cost && trans >= cost.transCnt && UtilFunc.IsPayCheck(cost.Price, false);
    }

    public bool IsTransAble() => CharacterInfoManager.Instance.GetTransInfo(charInfo.ID) is { } cost && UtilFunc.IsPayCheck(cost.Price, false);

    public bool IsTrainingAble() => AdvTrainingManager.Instance.GetTrainingInfo(charInfo.JobID, training + 1) is { } cost && lvl >= cost.needLvl && UtilFunc.IsPayCheck(cost.Price, false);

    /// <summary>Why it suits an errand: 1 for its level, 2 for being who it is, or both together.</summary>
    public int GetSupportBonus(SupportInfo supportInfo) =>
        (lvl >= supportInfo.OptimalLvl ? 1 : 0) | (supportInfo.OptimalCharIds.Contains(charInfo.HeroIndex) ? 2 : 0);

    /// <summary>The team being edited, if the hero wears other items there.</summary>
    TeamInfo? OwnItemsTeam => eAdvType == eADV_TYPE.ePLAYER && UserInfo.Instance.CurrentEditTeamInfo is { IsIVSettingItem: true } team ? team : null;

    void ReadStats(bool bInBattle)
    {
        statInfo = charInfo.GetCharacterStatInfo(lvl) ?? new();
        statInfo.UpdateStat(this, bInBattle);
    }

    IEnumerable<ItemSlot> Items(int first, int last)
    {
        for (int slot = first; slot <= last; slot++)
            if (GetItemSlot(slot - 1) is { } item)
                yield return item;
    }

    /// <summary>The sets of which it wears something, and how much.</summary>
    IEnumerable<(SetItemInfo Set, int Pieces)> Sets() =>
        from item in Items(START_EQUIP_SLOT, END_EQUIP_SLOT)
        where item.itemInfo.IsEquipmentItem()
        group item by item.itemInfo.SetId into pieces
        let set = ItemManager.Instance.GetSetItemInfo(pieces.Key)
        where set is not null
        select (set, pieces.Count());
}

/// <summary>A skill that a hero has learned.</summary>
public sealed class AdvSkillInfo : IAnswerRecord
{
    public int Id, SkillId;
    public int SkillLvl = 1;

    public bool Parse(Json json) => json.Fill(this);

    public Skill? GetSkillInfo() => SkillManager.Instance.GetSkillInfoById(SkillId);
}
