using WebMassage;
using static Utils.eSTATUS;

namespace Cairnwake.Game;

/// <summary>All about a hero: how strong, what is worn, and how far it is to the next level.</summary>
public sealed class UIAdvInfo : Component
{
    const string Better = "[" + ColorPalette.STAT_GREEN_COLOR_16 + "]";

    static readonly eSTATUS[] sortStat = [eDAMAGE, eHP, ePIERCE, eARMOR, eACCURACY, eDODGE, eCRITICAL, eBLOCK, eCRITICAL_DAMAGE, eAP];

    /// <summary>What runes and things add to a hero, besides the stats that everybody has.</summary>
    static readonly (eRUNE_UPGRADE_STATUS Kind, Func<AdvInfo, float> Value)[] AddedStats =
    [
        (eRUNE_UPGRADE_STATUS.eCHAIN_COMBO_DAMAGE, hero => hero.statInfo.GetAddChainComboDamagePer()),
        (eRUNE_UPGRADE_STATUS.eMOVE_ATTACK_BLOOD_SUCKING, hero => hero.statInfo.GetMoveAttackBloodSucking()),
        (eRUNE_UPGRADE_STATUS.eHEAL_DAMAGE, hero => OfRunes(hero, eRUNE_UPGRADE_STATUS.eHEAL_DAMAGE)),
        (eRUNE_UPGRADE_STATUS.eSKILL_DAMAGE, hero => hero.statInfo.GetAddSkillDamagePer()),
        (eRUNE_UPGRADE_STATUS.eMOVE_DAMAGE, hero => OfRunes(hero, eRUNE_UPGRADE_STATUS.eMOVE_DAMAGE)),
        (eRUNE_UPGRADE_STATUS.eSHIELD_LINK_ARMOR, hero => hero.statInfo.GetAddShieldLinkArmorPer()),
        (eRUNE_UPGRADE_STATUS.eSKILL_ATTACK_BLOOD_SUCKING, hero => hero.statInfo.GetSkillAttackBloodSucking()),
        (eRUNE_UPGRADE_STATUS.eCOOLTIME_DECREASE, hero => hero.statInfo.GetSkillCooldownDecreaseChance()),
        (eRUNE_UPGRADE_STATUS.eSTATUS_EFFECT_RES, hero => hero.statInfo.GetStatusEffectResPer()),
        (eRUNE_UPGRADE_STATUS.eWEAK_DAMAGE, hero => hero.statInfo.GetAddWeakDamagePer()),
        (eRUNE_UPGRADE_STATUS.eBLOCK, hero => OfRunes(hero, eRUNE_UPGRADE_STATUS.eBLOCK)),
        (eRUNE_UPGRADE_STATUS.eSTATUS_EFFECT_CHANCE, hero => hero.statInfo.GetStatusEffectChance()),
    ];

    [FromLayout] public HeroHead head;
    [FromLayout] public Label labelAttackAttr, labelRuneLock;
    [FromLayout] public Picture IconLevelUpUpdate, btnLevelUp;
    [FromLayout] public UICharAttrIcon baseAttrIcon;
    [FromLayout] public BtnAttrTooltip BtnAttrTooltip;
    [FromLayout] public BtnAdvRepre btnAdvRepre;

    /// <summary>Three for equipment, then three for runes, and a badge for each that tells of something better.</summary>
    [FromLayout] public UIItemIcon[] equipSlot;
    [FromLayout] public Picture[] IconUpdate;
    [FromLayout] public SceneObject layoutUpdate, layoutRuneLock, layoutAddStatTitle;

    [FromLayout] public ScrollArea svStat;
    [FromLayout] public Label[] labelNameStat, labelStatVal, labelAttr, labelAddStatName, labelAddStatVal;

    /// <summary>What a new level brought: first the levels, then the stats.</summary>
    [FromLayout] public Label[] labelLvelUpStat;
    [FromLayout] ResultSequence levelUp;

    public int levelUpStatCnt { get; private set; }

    public AdvInfo? advInfo { get; private set; }

    /// <summary>The level of the hero when it was shown.</summary>
    int shownLvl;

    static TextManager Texts => TextManager.Instance;

    static float OfRunes(AdvInfo hero, eRUNE_UPGRADE_STATUS kind) =>
        Enumerable.Range(AdvInfo.START_RUNE_SLOT - 1, AdvInfo.RUNE_SLOT_COUNT).Sum(slot => hero.GetItemSlot(slot)?.GetRuneUpgradeStatValue(kind) ?? 0);

    static string NameOf(Enum stat) => Texts.GetClientText($"STAT_NAME_{$"{stat}"[1..]}");

    /// <summary>White as it is by nature, red below that, and green above.</summary>
    static string Compared(int shown, int plain) => (shown == plain ? "[ffffff]" : shown < plain ? "[ff0000]" : Better) + shown;

    protected override void Created()
    {
        for (int i = 0; i < sortStat.Length; i++)
        {
            labelNameStat[i].Text = NameOf(sortStat[i]);
            labelNameStat[i].Get<BtnStatTooltip>()!.Type = sortStat[i];
        }
        labelRuneLock.Text = Texts.GetClientText("CODE_1028", "1");
        for (int i = 0; i < equipSlot.Length; i++)
            equipSlot[i].Get<BtnCharInfoItemIcon>()!.index = i + 1;
    }

    /// <summary>Of a hero of another player, nothing can be improved.</summary>
    public void Load(AdvInfo advInfo, bool IsVisibleUpdate)
    {
        (this.advInfo, shownLvl) = (advInfo, advInfo.lvl);
        CharacterStatInfo stats = advInfo.statInfo;
        stats.UpdateStat(advInfo, false);
        if (UIManager.Instance.IsAgitActive())
            UIManager.Instance.AgitUI.UIAdvView.Load(advInfo);
        LoadEquipItem();
        baseAttrIcon.SetIcon(advInfo, true);
        btnAdvRepre.Object.Active = IsVisibleUpdate;
        btnAdvRepre.Load();

        head.Load(advInfo);
        LoadLevel(advInfo, IsVisibleUpdate);

        for (int i = 0; i < sortStat.Length; i++)
            labelStatVal[i].Text = Compared(UtilFunc.GetRoundToInt(stats.GetTotalValue(sortStat[i])), stats.GetBaseValue(sortStat[i])) + (UtilFunc.IsStatPercent(sortStat[i]) ? "%" : "");
        for (int i = 0; i < labelAttr.Length; i++)
        {
            BattleAttribute.eTYPE type = BattleAttribute.eTYPE.eSTAB + i;
            labelAttr[i].Text = Compared(stats.GetAttributeValue(type), stats.GetBaseAttributeValue(type));
        }
        LoadAddStat();
        BtnAttrTooltip.Load(advInfo.charInfo.MoveAttrType);
        labelAttackAttr.Text = Texts.GetClientText($"ATTR_TYPE_{(int)advInfo.charInfo.MoveAttrType}");

        layoutUpdate.Active = IsVisibleUpdate;
        if (IsVisibleUpdate)
            LoadUpdate();
        svStat.Reset();
    }

    /// <summary>Something of the hero has changed. One whom tales have brought to a higher level cheers first.</summary>
    internal void Follow()
    {
        if (advInfo is not { } hero)
            return;
        if (hero.lvl > shownLvl)
        {
            shownLvl = hero.lvl;
            UIManager.Instance.UIAdvLevelup.UpdateStatText();
            StartLevelupAnimation();
        }
        else
        {
            Load(hero, true);
        }
    }

    void LoadLevel(AdvInfo hero, bool isOwn)
    {
        bool isAtEnd = hero.lvl >= hero.MaxLvl();
        btnLevelUp.Object.Active = isOwn;
        btnLevelUp.SetLock(isAtEnd);
        IconLevelUpUpdate.Object.Active = isOwn && !isAtEnd && UIAdvLevelup.Food.Any(food => UserInfo.Instance.GetItemCountByItemId(food) > 0);
    }

    public void LoadEquipItem()
    {
        if (advInfo is not { } hero)
            return;
        layoutRuneLock.Active = hero.trans < 1;
        ShowGear(hero, equipSlot);
    }

    /// <summary>What the hero wears. Runes are for those who were reborn.</summary>
    internal static void ShowGear(AdvInfo hero, UIItemIcon[] places)
    {
        for (int i = 0; i < places.Length; i++)
        {
            if (hero.GetItemSlot(i) is { } item)
                places[i].SetIcon(item, false, false);
            else
                places[i].Init(i + 1);
            if (i < AdvInfo.START_RUNE_SLOT - 1)
                continue;
            places[i].SetGray(i + 1, hero.trans < 1);
            places[i].Object.GetOrAdd<TouchBox>().On = hero.trans > 0;
        }
    }

    /// <summary>Lists the first few that the hero has.</summary>
    public void LoadAddStat()
    {
        if (advInfo is not { } hero)
            return;
        (eRUNE_UPGRADE_STATUS Kind, float Value)[] added =
            [.. AddedStats.Select(stat => (stat.Kind, Value: stat.Value(hero))).Where(stat => stat.Value > 0).Take(labelAddStatName.Length)];
        for (int i = 0; i < labelAddStatName.Length; i++)
        {
            labelAddStatName[i].Object.Active = labelAddStatVal[i].Object.Active = i < added.Length;
            if (i >= added.Length)
                continue;
            labelAddStatName[i].Text = NameOf(added[i].Kind);
            labelAddStatVal[i].Text = FormattableString.Invariant($"[ffffff]{added[i].Value:##0.##}%");
        }
        layoutAddStatTitle.Active = added.Length > 0;
    }

    /// <summary>Marks the places for which the player has something better.</summary>
    public void LoadUpdate() => MarkBetter(advInfo?.RecommendItems() ?? [], IconUpdate);

    internal static void MarkBetter(ItemSlot?[] better, Picture[] marks)
    {
        for (int i = 0; i < marks.Length; i++)
            marks[i].Object.Active = better.ElementAtOrDefault(i) is not null;
    }

    public void OpenLevelUp()
    {
        SoundManager.PlayUi("se_button");
        if (advInfo is { } hero)
            UIManager.Instance.LoadAdvLevelUp(hero);
    }

    // ---- a new level

    /// <summary>Begins the lines of a new level.</summary>
    public void InitLevelUpStat(int levels)
    {
        levelUpStatCnt = 1;
        labelLvelUpStat[0].Text = $"{Better}{Texts.GetClientText("CODE_55")} +{levels}";
    }

    public void AddLevelUpStat(eSTATUS stat, int val) => labelLvelUpStat[levelUpStatCnt++].Text = $"{Better}{NameOf(stat)} +{val}";

    public void StartLevelupAnimation()
    {
        if (advInfo is { } hero)
            levelUp.Play(StartLevelupAnimation_C(hero));
    }

    Steps StartLevelupAnimation_C(AdvInfo hero)
    {
        UIManager hub = UIManager.Instance;
        UIAdvLevelup gained = hub.UIAdvLevelup;
        yield return Run(hub.AgitUI.Cheer(levelUp, labelLvelUpStat[..levelUpStatCnt]));
        hub.ShowLevelUpPopup(
            Texts.GetClientText("CODE_608"),
            Texts.GetClientText("CODE_609", hero.charInfo.Name, $"{gained.beforeLvl}", $"{gained.nextLevel}"),
            Better + Texts.GetClientText("CODE_1088", $"{gained.nextPower - gained.beforePower}"));
        foreach (Label line in labelLvelUpStat)
            line.Object.Active = false;
        yield return Wait.Frame;
        Load(hero, true);
    }

    [Sample]
    void Sample() => Load(UserInfo.Instance.m_listAdvInfo[0], true);
}

/// <summary>A place of the hero's page. A touch looks for something to wear there, or shows what another player's hero wears.</summary>
public sealed class BtnCharInfoItemIcon : Component
{
    /// <summary>Counted from 1, as the kinds of equipment are.</summary>
    public int index { get; set; }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIManager hub = UIManager.Instance;
        if (Object.GetAbove<UIAdvInfo>().Alive()?.advInfo is { } hero && hub.IsAgitActive() && UserInfo.Instance.IsMember(hero))
            hub.AgitUI.LoadItemInven((ItemInfo.eEQUIP_TYPE)index, index);
        else if (Get<UIItemIcon>()!.itemSlot is { } item)
            hub.LoadItemInfo(item, false, false);
    }
}

/// <summary>The icon of a skill that the hero has learned, on a page of the heroes' base. A touch opens the page of skills at that one.</summary>
public sealed class BtnCharInfoSkillIcon : Component
{
    /// <summary>Counted from 1, in the order in which the hero has learned them.</summary>
    public int index = 1;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (!UIManager.Instance.IsAgitActive() || AgitUISet.Home.loadAdvInfo is not { } hero || !UserInfo.Instance.IsMember(hero))
            return;
        // The page has them in the table's order, behind the one that no hero has to learn; that opens for what isn't learned yet.
        List<CharSkillLearnInfo> rows = CharacterInfoManager.Instance.GetCharSkillLearnInfo(hero.charInfo.HeroIndex) ?? [];
        AdvSkillInfo? learned = hero.GetSkillInfoBySlot(index);
        AgitUISet.Home.ChangeLayout(false, BtnAgitTab.eTYPE.eSKILL_INFO, rows.FindIndex(row => row.SkillId == learned?.SkillId) + 2);
    }

    [Sample]
    void Sample()
    {
        AdvSkillInfo learned = UserInfo.Instance.m_listAdvInfo[0].GetSkillInfoBySlot(index)!;
        Get<UISkillIcon>()!.SetIcon(learned.GetSkillInfo()!, learned.SkillLvl);
    }
}

/// <summary>The skill that makes a hero what it is; it grows with each rebirth.</summary>
public sealed class UICharAttrIcon : Component
{
    [FromLayout] public Picture icon, border;
    [FromLayout] public Label labelLvl;

    public Skill? skill { get; private set; }
    public int lvl { get; private set; }

    /// <summary>A touch explains it.</summary>
    public bool click { get; private set; }

    public void SetIcon(AdvInfo advInfo, bool click) => SetIcon(advInfo.charInfo, advInfo.trans + 1, click);

    public void SetIcon(CharInfo charInfo, int lvl, bool click)
    {
        skill = SkillManager.Instance.GetSkillInfoById(charInfo.SkillIDs[0]);
        icon.Image = skill?.resName ?? "0";
        labelLvl.Text = lvl < 1 ? "" : UtilFunc.LevelText(lvl);
        (this.lvl, this.click) = (Math.Max(1, lvl), click);
    }

    protected override void Clicked()
    {
        if (!click || skill is null)
            return;
        Vector3 at = Pose.WorldPosition;
        UIManager.Instance.UITextToolTip.SetText(at.X, at.Y, at.Z,
            $"[{ColorPalette.UIBaseColor3_16}]Lv.{lvl} {skill.Name}[-]\r\n{SkillManager.Instance.GetSkillDesc(skill.ID, lvl, "ffffff")}");
    }
}

/// <summary>Lets the hero who is shown stand for the player.</summary>
public sealed class BtnAdvRepre : AccountView
{
    [FromLayout] public Picture IconOn;

    AdvInfo? Shown => Object.GetAbove<UIAdvInfo>().Alive()?.advInfo;

    protected override void Clicked()
    {
        UITextToolTip.Open(this, "FAVOURITE", "");
        if (Shown is { } hero && UserInfo.Instance.IsMember(hero) && UserInfo.Instance.repreAdvInfo is { } now && now.id != hero.id)
            new REPRE_ADV(hero).Send();
    }

    protected override void Hear(News news) => Load();

    public void Load()
    {
        bool isOn = Shown is { } hero && UserInfo.Instance.repreAdvInfo?.id == hero.id;
        IconOn.Grey = !isOn;
        IconOn.Colour = isOn ? new Colour(1, 0.7843f, 0.1961f, 1) : new Colour(0.5f, 0.5f, 0.5f, 0.5f);
    }
}
