using System.Globalization;
using System.Xml;

namespace Cairnwake.Game;

/// <summary>A row of the item table: equipment, a rune, a doll, a box, or goods that lie in stacks.</summary>
public sealed class ItemInfo : ITableRow
{
    public enum eEQUIP_TYPE { eNONE, eWEAPON, eARMOR, eACC, eRUNE_1, eRUNE_2, eRUNE_3, eDOLL }

    public enum eGRADE_TYPE { eCOMMON = 1, eUNCOMMON, eRARE, eEPIC, eLEGENDARY, eNONE }

    /// <summary>Which of its stats enhancing it raises.</summary>
    public enum eENCHANT_TYPE { eNONE, eDAMAGE, eHP, eDAMAGE_AND_HP }

    /// <summary>What the player chooses comes out of these: legendary gear, the keepsakes of a hero, a hero to begin anew, or a doll.</summary>
    public const int ChoiceOfLegend = 1034, ChoiceOfKeepsakes = 1035, BeginningAnew = 1037, ChoiceOfDoll = 1038;

    public const int MAX_ITEM_TRANS_PER_LVL = 5, MAX_RUNE_UPGRADE_LVL = 12;

    static readonly PerWorld<int[]> m_MaxTrans = new(() => [0, 5, 5, 5, 5, 10]);

    /// <summary>How often equipment can be transcended, by grade; the table of transcendence may raise it.</summary>
    public static int[] MAX_ITEM_TRANS_LVL => m_MaxTrans.Value;

    public int m_nID { get; private set; }
    public string ResName { get; private set; } = "";
    public eEQUIP_TYPE m_eEquipType { get; private set; }

    /// <summary>A bit for each job that can wear it, the first for job 1.</summary>
    public int EquipJobId { get; private set; }
    public eENCHANT_TYPE m_eEnchantType { get; private set; }
    public int m_nPrice { get; private set; }
    public eGRADE_TYPE m_nGrade { get; private set; }

    /// <summary>0 for none.</summary>
    public int SetId { get; private set; }
    public ItemEffectInfo? EffectInfo { get; private set; }
    public ItemOptionInfo?[] arrOption { get; } = new ItemOptionInfo?[4];
    public int concept { get; private set; }

    /// <summary>Where it stands in the collection book, from 1 on; 0 for what is not in it.</summary>
    public int CollectId { get; private set; }
    public int CollectIndex { get; private set; }

    public string Name { get; private set; } = "";
    public string NameColor { get; private set; } = "";
    public string Desc { get; private set; } = "";

    /// <summary>The same, with what it does beyond its stats on a line of its own.</summary>
    public string DescLines => Desc.Replace($"[{ColorPalette.YELLOW_TEXT_COLOR_16}]", $"\n[{ColorPalette.YELLOW_TEXT_COLOR_16}]").TrimStart();

    /// <summary>Where it is found.</summary>
    public string Desc2 { get; private set; } = "";

    /// <summary>What stands on a box.</summary>
    public string IconText { get; private set; } = "";

    public int ID => m_nID;
    public eEQUIP_TYPE EquipType => m_eEquipType;
    public eGRADE_TYPE Grade => m_nGrade;
    public int Price => m_nPrice;

    public bool Parse(XmlNode node)
    {
        m_nID = node.Int("ID");
        ResName = node.Text("RES_NAME");
        m_eEquipType = node.Kind<eEQUIP_TYPE>("EQUIP_TYPE");
        EquipJobId = node.Int("EQUIP_JOB_ID");
        m_eEnchantType = node.Kind<eENCHANT_TYPE>("ENCHANT_TYPE");
        m_nPrice = node.Int("PRICE");
        m_nGrade = node.Kind<eGRADE_TYPE>("GRADE");
        SetId = node.Int("SET_ID");
        EffectInfo = ItemManager.Instance.GetItemEffectInfo(node.Int("EFFECT_ID"));
        for (int i = 0; i < arrOption.Length; i++)
            arrOption[i] = node.Int($"OPTION{i + 1}_TYPE") is not 0 and var type ? new((eSTATUS)type, node.Int($"OPTION{i + 1}_VAL")) : null;
        concept = node.Int("CONCEPT");
        CollectId = node.Int("COLLECT_ID");
        CollectIndex = node.Int("COLLECT_INDEX");
        ReadTexts();
        return true;
    }

    /// <summary>Its place among a hero's six; the weapon's is 0.</summary>
    public int GetEquipIndex() => (int)m_eEquipType - 1;

    /// <summary>Can be chosen from one of those.</summary>
    public bool IsAmong(int choice) => choice switch
    {
        ChoiceOfLegend => m_nGrade == eGRADE_TYPE.eLEGENDARY && IsGear() && IsFoundAnywhere(),
        ChoiceOfKeepsakes => IsKeepsake() && PubManager.Instance.GetPubInfo(HeroId.Of(KeepsakeOf)) is { isEMPL: true },
        ChoiceOfDoll => m_eEquipType == eEQUIP_TYPE.eDOLL,
        _ => false,
    };

    public static bool IsChoice(int item) => item is ChoiceOfLegend or ChoiceOfKeepsakes or BeginningAnew or ChoiceOfDoll;

    public bool IsBox() => m_nID is >= 1000 and < 3000;
    public bool IsGachaBox() => m_nID is >= 1000 and < 2000;
    public bool IsItemBox() => m_nID is >= 2000 and < 3000;

    /// <summary>Looks like gear, but is only there to improve it: one kind raises its experience, the other transcends it.</summary>
    public bool IsStone() => concept is 98 or 99;

    /// <summary>Trains heroes of a job.</summary>
    public bool IsTrainingBook() => m_nID is >= 501101 and <= 501504;

    /// <summary>Hires a hero, and lets it be reborn.</summary>
    public bool IsKeepsake() => m_eEquipType == eEQUIP_TYPE.eNONE && concept == 2;

    /// <summary>The index of the hero whom the keepsake reminds of.</summary>
    public int KeepsakeOf => m_nID % 100;

    /// <summary>For one keepsake of a hero there is a treatise for the hero's job.</summary>
    public int ExchangedFor => 501003 + (CharacterInfoManager.Instance.GetCharacterInfo(HeroId.Of(KeepsakeOf))?.JobID ?? 0) * 100;

    public bool IsRune() => m_eEquipType is >= eEQUIP_TYPE.eRUNE_1 and <= eEQUIP_TYPE.eRUNE_3;

    /// <summary>A hero can wear it; runes count, and stones don't.</summary>
    public bool IsEquipmentItem() => m_eEquipType is not (eEQUIP_TYPE.eNONE or eEQUIP_TYPE.eDOLL) && !IsStone();

    /// <summary>Weapons, armour and jewels.</summary>
    public bool IsGear() => IsEquipmentItem() && !IsRune();

    /// <summary>It is not one of those that only some dungeons hold.</summary>
    public bool IsFoundAnywhere() => SetId == 0 || ItemManager.Instance.GetSetItemInfo(SetId) is { IsOnlyContents: false };

    /// <summary>Raises the experience of gear: other gear, and stones for that.</summary>
    public bool IsUpgradeMaterial() => m_eEquipType is eEQUIP_TYPE.eWEAPON or eEQUIP_TYPE.eARMOR or eEQUIP_TYPE.eACC && concept != 98;

    /// <summary>Gear is transcended with another piece of the same, and the two best grades with a stone of theirs, too.</summary>
    public bool IsTransMaterial(ItemInfo material) => material.m_nID == m_nID
        || material.concept == 98 && material.m_nGrade == m_nGrade && m_nGrade is eGRADE_TYPE.eEPIC or eGRADE_TYPE.eLEGENDARY;

    public bool IsEquipAbleJob(int jobId) => jobId >= 1 && (EquipJobId & 1 << jobId - 1) != 0;

    /// <summary>Runes are for everybody who was reborn, and all else for its jobs.</summary>
    public bool IsWearable(int jobId, int rebirths) => IsEquipmentItem() && (IsRune() ? rebirths > 0 : IsEquipAbleJob(jobId));

    /// <summary>What a hero gains from a tale.</summary>
    public int Experience => arrOption[0]?.Val ?? 0;

    public int GetStatValue(eSTATUS type)
    {
        int value = 0;
        foreach (ItemOptionInfo? option in arrOption) // asked so often that a query would be felt
            if (option is not null && option.type == type)
                value += option.Val;
        return value;
    }

    public int MaxLvl(int transCnt) => m_eEquipType switch
    {
        eEQUIP_TYPE.eNONE => 0,
        eEQUIP_TYPE.eDOLL => DollManager.Instance.GetDollInfo(m_nID)?.MaxLvl ?? 0,
        >= eEQUIP_TYPE.eRUNE_1 => MAX_RUNE_UPGRADE_LVL,
        _ => ItemLevelUpManager.Instance.GetTransInfo(m_nGrade, Math.Min(transCnt, MAX_ITEM_TRANS_LVL.ElementAtOrDefault((int)m_nGrade)))?.maxLvl ?? 0,
    };

    public string GetItemTypeText() => TextManager.Instance.GetClientText((concept, m_eEquipType) switch
    {
        (98, _) => "CODE_1416",
        (99, _) => "CODE_633",
        (_, eEQUIP_TYPE.eNONE) => "CODE_131",
        (_, eEQUIP_TYPE.eWEAPON) => "CODE_58",
        (_, eEQUIP_TYPE.eARMOR) => "CODE_59",
        (_, eEQUIP_TYPE.eACC) => "CODE_60",
        (_, eEQUIP_TYPE.eDOLL) => "CODE_1299",
        _ => "CODE_132",
    });

    public string GetItemGradeText() => TextManager.Instance.GetClientText($"ITEM_GRADE_{(int)m_nGrade}");

    /// <summary>What the item's set gives for two and for three of its pieces.</summary>
    public string GetSet2Desc() => SetLine(ItemManager.Instance.GetSetItemInfo(SetId)?.Set2EffectInfo, "CODE_101", "CODE_102");

    public string GetSet3Desc() => SetLine(ItemManager.Instance.GetSetItemInfo(SetId)?.Set3EffectInfo, "CODE_103", "CODE_104");

    /// <summary>
    /// What levels and transcendence add to a stat <paramref name="val"/> of equipment. <paramref name="SGVal"/> is in percent.
    /// </summary>
    public static int GetUpgradeValue(ItemInfo itemInfo, int itemLvl, int transCnt, int SGVal, int val)
    {
        if (itemInfo.m_eEquipType == eEQUIP_TYPE.eNONE || ItemLevelUpManager.Instance.GetTransInfo(itemInfo.m_nGrade, transCnt) is not { upgradeFactor: > 0 } step)
            return 0;
        int levels = UtilFunc.GetRoundToInt(val / step.upgradeFactor * (itemLvl - 1));
        return transCnt + SGVal < 1 ? levels : levels + UtilFunc.GetRoundToInt((val + levels) * (step.transFactor + SGVal * 0.01f));
    }

    /// <summary>What levels add to the main stat <paramref name="val"/> of a rune; stats in percent have a decimal.</summary>
    public static float GetRuneUpgradeValue(ItemInfo itemInfo, eSTATUS status, int itemLvl, float val)
    {
        if (itemInfo.m_eEquipType == eEQUIP_TYPE.eNONE || ItemLevelUpManager.Instance.GetTransInfo(itemInfo.m_nGrade, 0) is not { upgradeFactor: > 0 } step)
            return 0;
        return (float)Math.Round((double)(val / step.upgradeFactor * (itemLvl - 1)), UtilFunc.IsStatPercent(status) ? 1 : 0);
    }

    void ReadTexts()
    {
        Name = Of("NAME");
        NameColor = $"[{ColorPalette.ItemColorString(m_nGrade)}]{Name}[-]";
        Desc2 = string.Join(", ", Of("DESC2").Split(';', StringSplitOptions.RemoveEmptyEntries).Select(key => TextManager.Instance.GetClientText(key)));
        IconText = IsBox() ? TextManager.Instance.GetClientText(Of("ICON_TEXT")) : "";
        Desc = Of("DESC");
        if (Desc.StartsWith("ITEM_DESC_", StringComparison.Ordinal)) // many items share a description
            Desc = TextManager.Instance.GetClientText(Desc);
        if (EffectInfo is not null)
            Desc += $"[{ColorPalette.YELLOW_TEXT_COLOR_16}]{EffectInfo.Desc}";

        string Of(string what) => TextManager.Instance.GetClientText($"ITEM_{m_nID}_{what}");
    }

    static string SetLine(ItemEffectInfo? effect, string title, string none) => effect is null
        ? $"[{ColorPalette.TEXT_OFF_COLOR_16}]{TextManager.Instance.GetClientText(none)}[-]"
        : $"[{ColorPalette.TEXT_BROWN_COLOR_16}]{TextManager.Instance.GetClientText(title)}: {effect.Desc}[-]";
}

/// <summary>A stat that an item gives whoever wears it.</summary>
public sealed record ItemOptionInfo(eSTATUS type, int Val);

/// <summary>Items that are worth more together.</summary>
public sealed class SetItemInfo : ITableRow
{
    public int id { get; private set; }
    public string Name { get; private set; } = "";
    public int[] itemId { get; private set; } = new int[3];

    /// <summary>For two and for three of them.</summary>
    public ItemEffectInfo? Set2EffectInfo { get; private set; }
    public ItemEffectInfo? Set3EffectInfo { get; private set; }

    /// <summary>How a hero looks who wears them all.</summary>
    public string SetEffResId { get; private set; } = "";

    /// <summary>Found only in some dungeons.</summary>
    public bool IsOnlyContents { get; private set; }
    public bool IsVisible { get; private set; }

    public bool Parse(XmlNode node)
    {
        id = node.Int("ID");
        Name = TextManager.Instance.GetClientText($"SET_ITEM_NAME_{id}");
        itemId = node.Series("ITEM_ID_#", 3);
        Set2EffectInfo = ItemManager.Instance.GetItemEffectInfo(node.Int("SPECIAL_EFFECT_ID_2"));
        Set3EffectInfo = ItemManager.Instance.GetItemEffectInfo(node.Int("SPECIAL_EFFECT_ID_3"));
        SetEffResId = node.Text("SET_EFF_RESID");
        IsOnlyContents = node.Flag("ONLY_CONTENTS");
        IsVisible = node.Flag("VISIBLE");
        return IsVisible;
    }

    public ItemInfo.eGRADE_TYPE GetSetGrade() => ItemManager.Instance.GetItemInfo(itemId[0])?.m_nGrade ?? ItemInfo.eGRADE_TYPE.eNONE;

    public bool IsAbleSet2Effect() => Set2EffectInfo is not null;

    public bool IsAbleSet3Effect() => Set3EffectInfo is not null;
}

/// <summary>What it costs to combine equipment of a grade, by the sum of its levels, and the chance of the next grade.</summary>
public sealed class ItemCombineInfo : ITableRow
{
    public int grade { get; private set; }
    public int sumLvl { get; private set; }
    public int needGold { get; private set; }
    public int prob { get; private set; }

    /// <summary>The grade of what comes out; there is none above the best.</summary>
    public ItemInfo.eGRADE_TYPE GradeOfResult(bool isLucky) =>
        (ItemInfo.eGRADE_TYPE)Math.Min(grade + (isLucky ? 1 : 0), (int)ItemInfo.eGRADE_TYPE.eLEGENDARY);

    /// <summary>The chance of that in percent. The best grade is certain, whatever stands in the row.</summary>
    public string GetProb() => (int)GradeOfResult(true) == grade ? "100" : Math.Round(prob / 1000m, 2).ToString("0.##", CultureInfo.InvariantCulture);

    public bool Parse(XmlNode node)
    {
        grade = node.Int("GRADE");
        sumLvl = node.Int("SUM_LVL");
        needGold = node.Int("NEED_GOLD");
        prob = node.Int("NEXT_GRADE_PROB");
        return true;
    }
}
