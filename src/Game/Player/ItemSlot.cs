namespace Cairnwake.Game;

/// <summary>
/// An item that somebody owns: a piece of equipment, a rune, a doll or a stack of goods.
/// Equipment is worn in contexts. Context 0 is what the heroes wear as a rule; every team that keeps items of its own is
/// another one, by its number. In each an item has one wearer at most. While such a team is edited, all questions and
/// changes are about its context, so the same call may give another answer a moment later.
/// </summary>
public sealed class ItemSlot : IAnswerRecord
{
    public enum eITEM_RATING { eD, eC, eB, eA, eS }

    readonly Dictionary<int, AdvInfo> m_DicUseAdvInfo = [];

    /// <summary>Its number in the inventory.</summary>
    public int id;
    public int exp, transCnt;
    public int cnt = 1;

    /// <summary>The hero to whom a rune is bound; 0 for none.</summary>
    public int SealAIId;

    public int lvl { get; private set; } = 1;

    /// <summary>The player keeps it from being sold or used up.</summary>
    public bool IsLock { get; private set; }
    public ItemInfo itemInfo { get; private set; } = new();
    public ItemStatInfo statInfo { get; } = new();

    /// <summary>False for an item that the tables don't know.</summary>
    public bool Parse(Json json) => ParseOthers(json) && ReadWearer(json);

    /// <summary>The same for what belongs to somebody else, whose heroes have numbers like the player's own.</summary>
    public bool ParseOthers(Json json)
    {
        if (ItemManager.Instance.GetItemInfo(json["itemId"].Int) is not { } info)
            return false;
        itemInfo = info;
        Read(json);
        return true;
    }

    /// <summary>Takes a change: first what is new, then what came and went.</summary>
    public void Update(Json json)
    {
        if (ItemManager.Instance.GetItemInfo(json["itemId"].Int) is { } info)
            itemInfo = info;
        Read(json);
        ReadWearer(json);
        exp += json["addExp"].Int;
        cnt += json["addCnt"].Int - json["removeCnt"].Int;
        lvl += json["addLvl"].Int;
    }

    /// <summary>Makes it an item that is only shown.</summary>
    public void Load(int itemId, int cnt) => (itemInfo, this.cnt) = (ItemManager.Instance.GetItemInfo(itemId) ?? new(), cnt);

    public AdvInfo? GetUseAdvInfo() => GetUseAdvInfo(UserInfo.Instance.GetEditTeamId());

    public AdvInfo? GetUseAdvInfo(int teamId) => m_DicUseAdvInfo.GetValueOrDefault(teamId);

    public bool IsEquip() => GetUseAdvInfo() is not null;

    /// <summary>Who wears it, if only in a team that has gear of its own; whatever is edited now. Such a thing is never sold or used up.</summary>
    public AdvInfo? Wearer => GetUseAdvInfo(0) ?? UserInfo.Instance.m_listTeamInfo.Where(team => team.IsIVSettingItem).Select(team => GetUseAdvInfo(team.id)).FirstOrDefault(hero => hero is not null);

    public bool IsWorn => Wearer is not null;

    /// <summary>A wearer that is there already stays.</summary>
    public void AddUseAdvInfo(AdvInfo advInfo) =>
        AddUseAdvInfo(advInfo.eAdvType == AdvInfo.eADV_TYPE.ePLAYER ? UserInfo.Instance.GetEditTeamId() : 0, advInfo);

    public void AddUseAdvInfo(int teamId, AdvInfo advInfo) => m_DicUseAdvInfo.TryAdd(teamId, advInfo);

    public void RemoveUseAdvInfo() => m_DicUseAdvInfo.Remove(UserInfo.Instance.GetEditTeamId());

    public void EquipOn(AdvInfo advInfo)
    {
        AddUseAdvInfo(advInfo);
        advInfo.Equip(this);
    }

    /// <summary>The hero may have put on another item in its place already, which stays.</summary>
    public void EquipOff()
    {
        if (GetUseAdvInfo() is { } hero && hero.GetItemSlot(itemInfo.GetEquipIndex()) == this)
            hero.EquipOff(itemInfo.GetEquipIndex());
        RemoveUseAdvInfo();
    }

    /// <summary>Nobody wears it any more, as a rule or in any team.</summary>
    public void EquipOffEverywhere()
    {
        int index = itemInfo.GetEquipIndex();
        foreach (TeamSettingItemInfo setting in UserInfo.Instance.m_listTeamInfo.SelectMany(team => team.DicSettingItemInfo.Values).Where(setting => setting.ItemInvenId[index] == id))
            setting.EquipOffItem(index);
        if (GetUseAdvInfo(0) is { } hero && hero.itemSlot[index] == this)
            hero.itemSlot[index] = null;
        m_DicUseAdvInfo.Clear();
    }

    public int ItemMaxLvl()
    {
        if (itemInfo.IsRune() || itemInfo.m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL)
            return itemInfo.MaxLvl(transCnt);
        return Transcendence()?.maxLvl ?? 0;
    }

    public bool IsMaxLvl() => lvl >= ItemMaxLvl();

    /// <summary>The experience with which its last level for now begins.</summary>
    public int GetMaxExp() => ItemLevelUpManager.Instance.GetMaxExp(itemInfo.m_nGrade, transCnt);

    public bool IsMaxExp() => exp >= GetMaxExp();

    /// <summary>How far it is through its level, up to 1.</summary>
    public float GetExpPercent() => IsMaxExp() ? 1 : Level(lvl)?.GetExpPercent(exp, 1) ?? 0;

    /// <summary>What a piece of equipment gives: by its kind, by its levels, and by spells.</summary>
    public int GetTotalStatValue(eSTATUS status) => itemInfo.GetStatValue(status) + GetUpgradeValue(status) + statInfo.GetSGValue(status);

    public int GetUpgradeValue(eSTATUS status) => (itemInfo.m_eEnchantType, status) switch
    {
        (ItemInfo.eENCHANT_TYPE.eHP or ItemInfo.eENCHANT_TYPE.eDAMAGE_AND_HP, eSTATUS.eHP) => GetUpgradeValue(lvl, status),
        (ItemInfo.eENCHANT_TYPE.eDAMAGE or ItemInfo.eENCHANT_TYPE.eDAMAGE_AND_HP, eSTATUS.eDAMAGE) => GetUpgradeValue(lvl, status),
        _ => 0,
    };

    /// <summary>The same at another level.</summary>
    public int GetUpgradeValue(int itemLvl, eSTATUS status)
    {
        int percent = itemInfo.m_eEnchantType == ItemInfo.eENCHANT_TYPE.eDAMAGE_AND_HP ? 0
            : status == eSTATUS.eHP ? statInfo.GetSGValue(eSTATUS.eARMOR_HP_PER)
            : status == eSTATUS.eDAMAGE ? statInfo.GetSGValue(eSTATUS.eWEAPON_DAMAGE_PER)
            : 0;
        return ItemInfo.GetUpgradeValue(itemInfo, itemLvl, transCnt, percent, itemInfo.GetStatValue(status));
    }

    /// <summary>Health and damage in one number; halves go to the even neighbour.</summary>
    public int GetPower() => (int)MathF.Round(GetTotalStatValue(eSTATUS.eHP) / CharacterStatInfo.POWER_HP_DIV + GetTotalStatValue(eSTATUS.eDAMAGE));

    /// <summary>All its other stats in one number.</summary>
    public int GetOptionPower()
    {
        int power = 0;
        for (eSTATUS stat = 0; stat < eSTATUS.eCOUNT; stat++)
            if (Weight(stat) is not 0 and var weight)
                power += GetTotalStatValue(stat) * weight;
        return power;
    }

    /// <summary>What a rune gives.</summary>
    public float GetRuneValue(eSTATUS status) => statInfo.GetRuneValue(this, status) + GetRuneUpgradeValue(lvl, status);

    /// <summary>How much its main stat has grown by a level.</summary>
    public float GetRuneUpgradeValue(int itemLvl, eSTATUS status) =>
        status == statInfo.RuneStatType ? ItemInfo.GetRuneUpgradeValue(itemInfo, status, itemLvl, statInfo.RuneStatVal) : 0;

    /// <summary>How much it would grow by the next one.</summary>
    public float GetRuneGrowth(int lvl) => MathF.Round(GetRuneUpgradeValue(lvl + 1, statInfo.RuneStatType) - GetRuneUpgradeValue(lvl, statInfo.RuneStatType), 1);

    public float GetRuneUpgradeStatValue(eRUNE_UPGRADE_STATUS status) => statInfo.GetRuneUpgradeStatValue(this, status);

    public float GetRuneStatVal() => statInfo.RuneStatVal;

    /// <summary>How near its main stat is to the best that such a rune can have.</summary>
    public eITEM_RATING GetRuneRating()
    {
        if (statInfo.RuneStatType == eSTATUS.eNONE || RuneManager.Instance.GetStatInfoByItemId(itemInfo.m_nID, statInfo.RuneStatType) is not { } range)
            return eITEM_RATING.eD;
        float min = XmlRow.ToDecimal(range.StatMinVal), max = XmlRow.ToDecimal(range.StatMaxVal);
        return (100 - (max - statInfo.RuneStatVal) / (max - min) * 100) switch
        {
            >= 90 => eITEM_RATING.eS,
            >= 70 => eITEM_RATING.eA,
            >= 50 => eITEM_RATING.eB,
            >= 30 => eITEM_RATING.eC,
            _ => eITEM_RATING.eD,
        };
    }

    public string GetRuneRatingResName() => $"EquipRating_{GetRuneRating().ToString()[1..]}";

    public string GetRuneStatName() => TextManager.Instance.GetClientText($"STAT_NAME_{statInfo.RuneStatType.ToString()[1..]}");

    /// <summary>What a rune's further option says; the first is number 1.</summary>
    public string GetRuneUpgradeDesc(int index) =>
        TextManager.Instance.GetClientText($"STAT_DESC_{statInfo.RuneUpgradeType[index - 1].ToString()[1..]}", $"{statInfo.RuneUpgradeVal[index - 1]}");

    public string ItemNameColorText() => $"[{ColorPalette.ItemColorString(itemInfo.m_nGrade)}]Lv.{lvl} {itemInfo.Name}[-]";

    /// <summary>The wearer has two or three pieces of its set, and gets something for it.</summary>
    public bool IsSetAble(int set)
    {
        if (ItemManager.Instance.GetSetItemInfo(itemInfo.SetId) is not { } info || GetUseAdvInfo() is not { } hero)
            return false;
        int worn = Enumerable.Range(0, AdvInfo.END_EQUIP_SLOT).Count(index => hero.GetItemSlot(index) is { } item && info.itemId.Contains(item.itemInfo.m_nID));
        return worn >= set && (set == 2 && info.IsAbleSet2Effect() || set == 3 && info.IsAbleSet3Effect());
    }

    static int Weight(eSTATUS stat) => stat switch
    {
        eSTATUS.eARMOR or eSTATUS.eDODGE or eSTATUS.eBLOCK or eSTATUS.eACCURACY or eSTATUS.ePIERCE or eSTATUS.eCRITICAL or eSTATUS.eALL_RES => 5,
        eSTATUS.eCRITICAL_DAMAGE or eSTATUS.eSPEED or eSTATUS.eCRITICAL_REDUCTION or >= eSTATUS.eSTAB_RES and <= eSTATUS.eWIND_RES => 3,
        eSTATUS.eAP => 8,
        _ => 0,
    };

    LevelInfo? Transcendence() => ItemLevelUpManager.Instance.GetTransInfo(itemInfo.m_nGrade, transCnt);

    LevelInfo? Level(int lvl) => ItemLevelUpManager.Instance.GetLevelInfo(itemInfo.m_nGrade, lvl);

    void Read(Json json)
    {
        json.Fill(this);
        if (json.Has("lvl"))
            lvl = json["lvl"].Int;
        if (json.Has("isLock"))
            IsLock = json["isLock"].Int > 0;
        statInfo.ParseItemStat(this, json);
    }

    bool ReadWearer(Json json)
    {
        if (!json.Has("useAdvInvenId"))
            return true;
        EquipOff();
        if (UserInfo.Instance.GetAdvInfo(json["useAdvInvenId"].Int) is { } hero)
            EquipOn(hero);
        return true;
    }
}

/// <summary>
/// What an item gives beyond its kind. Equipment has up to three stats from spells; a rune has its main stat and four
/// further options, of which it wakes one every three levels.
/// </summary>
public sealed class ItemStatInfo
{
    const int LevelsPerOption = 3;

    readonly int[] m_SGValue = new int[(int)eSTATUS.eCOUNT];

    /// <summary>Spells, by their place.</summary>
    public eSTATUS[] SGType { get; } = new eSTATUS[3];
    public int[] SGValue { get; } = new int[3];

    public eSTATUS RuneStatType { get; private set; }
    public float RuneStatVal { get; private set; }
    public eRUNE_UPGRADE_STATUS[] RuneUpgradeType { get; } = new eRUNE_UPGRADE_STATUS[4];
    public float[] RuneUpgradeVal { get; } = new float[4];

    /// <summary>A kind without its value, or a value without its kind, tells nothing.</summary>
    public void ParseItemStat(ItemSlot itemSlot, Json json)
    {
        bool isRune = itemSlot.itemInfo.IsRune();
        if (isRune && json.Has("runeStatType") && json.Has("runeStatVal"))
            (RuneStatType, RuneStatVal) = ((eSTATUS)json["runeStatType"].Int, XmlRow.ToDecimal(json["runeStatVal"].Text ?? ""));
        for (int i = 0; i < (isRune ? RuneUpgradeType.Length : SGType.Length); i++)
        {
            if (!json.Has(Members[i].Type) || !json.Has(Members[i].Value))
                continue;
            (int type, int value) = (json[Members[i].Type].Int, json[Members[i].Value].Int);
            if (isRune)
            {
                (RuneUpgradeType[i], RuneUpgradeVal[i]) = ((eRUNE_UPGRADE_STATUS)type, value);
                continue;
            }
            m_SGValue[(int)SGType[i]] -= SGValue[i];
            (SGType[i], SGValue[i]) = ((eSTATUS)type, value);
            m_SGValue[type] += value;
        }
    }

    static readonly (string Type, string Value)[] Members = [.. Enumerable.Range(1, 4).Select(number => ($"SPStatType{number}", $"SPStatVal{number}"))];

    /// <summary>What spells add to a stat.</summary>
    public int GetSGValue(eSTATUS eStatType) => m_SGValue[(int)eStatType];

    /// <summary>A rune's main stat as it was made, and those of its options that are stats.</summary>
    public float GetRuneValue(ItemSlot itemSlot, eSTATUS eStatType)
    {
        eRUNE_UPGRADE_STATUS same = eStatType switch
        {
            eSTATUS.eBLOCK => eRUNE_UPGRADE_STATUS.eBLOCK,
            >= eSTATUS.eSTAB_RES and <= eSTATUS.eWIND_RES => eRUNE_UPGRADE_STATUS.eSTAB_RES + (eStatType - eSTATUS.eSTAB_RES),
            _ => eRUNE_UPGRADE_STATUS.eNONE,
        };
        return (eStatType == RuneStatType ? RuneStatVal : 0) + (same == eRUNE_UPGRADE_STATUS.eNONE ? 0 : GetRuneUpgradeStatValue(itemSlot, same));
    }

    public float GetRuneUpgradeStatValue(ItemSlot itemSlot, eRUNE_UPGRADE_STATUS eStatType)
    {
        float value = 0;
        for (int i = 0; i < RuneUpgradeType.Length && itemSlot.lvl >= LevelsPerOption * (i + 1); i++)
            if (RuneUpgradeType[i] == eStatType)
                value += RuneUpgradeVal[i];
        return value;
    }
}
