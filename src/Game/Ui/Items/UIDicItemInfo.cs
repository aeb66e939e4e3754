/*
 * Fills one window with the table data of a thing or a skill, and steps its level without the
 * player owning it. Load sends gear and dolls to LoadEquip and other things to LoadEtc; skills
 * come in through LoadSkill. Each of these calls Show first, because the page that is active
 * decides later whether the level belongs to the skill or to the thing. BtnLevelUpDown finds the
 * page above it and calls LevelUpDown, which changes the level and writes the dependent texts
 * again through LoadSkillInfo or LoadEquipInfo.
 */
namespace Cairnwake.Game;

/// <summary>A thing or a skill as the tables know it, whether the player has it or not. What changes with its level can be stepped through.</summary>
[Screen("ui_dictionary_item", ScreenPlace.Front, IsWindow = true)]
public sealed class UIDicItemInfo : Component
{
    const int LargestName = 25, SmallestName = 12;

    [FromLayout] public Label labelItemName, labelPrice, labelLvl, labelTrans, labelItemType;
    [FromLayout] public Bar progressExp;
    [FromLayout] public BtnLevelUpDown btnArrow2;
    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public BtnPostItemSelect btnPostItemSelect;

    /// <summary>What steps the level, and one for each kind of page.</summary>
    [FromLayout] public SceneObject layoutRemote, layoutEquip, layoutEtc, layoutSkill;
    [FromLayout] SceneObject layoutPrice;

    // Gear, and dolls.
    [FromLayout] public JobMarks layoutEquipJob;
    [FromLayout] public Picture[] iconStat;
    [FromLayout] public Label[] labelStatName, labelStatVal, labelStatAddVal;
    [FromLayout] public Label labelEquipDesc, labelSet2Desc, labelSet3Desc;
    [FromLayout] Label labelSetTitle;

    // Other things.
    [FromLayout] public Label labelItemDesc, labelItemDesc2;

    // Skills.
    [FromLayout] public UISkillIcon uiSkillIcon;
    [FromLayout] public Label labelSkillDesc;
    [FromLayout] SkillBadges badges;
    [FromLayout] SkillReach reach;

    public int currentLvl { get; private set; }
    /// <summary>
    /// Starts at 0 with each thing that is loaded, and is worked out from currentLvl whenever a
    /// thing is stepped.
    /// </summary>
    public int currentTrans { get; private set; }

    /// <summary>The thing that was shown last, also while a skill is shown.</summary>
    public ItemInfo? itemInfo { get; private set; }
    public Skill? skillInfo { get; private set; }

    static TextManager Texts => TextManager.Instance;

    bool IsDoll => itemInfo!.m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL;

    /// <summary>
    /// Needs a loaded thing. Dolls have no rebirths here, and a grade past the end of the table
    /// gives 0 as well, since ElementAtOrDefault doesn't throw.
    /// </summary>
    int MostTrans => IsDoll ? 0 : ItemInfo.MAX_ITEM_TRANS_LVL.ElementAtOrDefault((int)itemInfo!.m_nGrade);

    /// <summary>
    /// A thing's limit counts with all its rebirths, so stepping can go past the level at which a
    /// load with 0 begins. It depends on layoutSkill, so Show must have run before.
    /// </summary>
    int MostLvl => layoutSkill.Active ? skillInfo!.SkillMaxLevel : itemInfo!.MaxLvl(MostTrans);

    /// <summary>With a button to choose it, where one of several things can be had.</summary>
    public void Load(ItemInfo itemInfo, int loadLvl, bool isChoice)
    {
        if (itemInfo.IsGear() || itemInfo.m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL)
            LoadEquip(itemInfo, loadLvl);
        else
            LoadEtc(itemInfo, loadLvl);
        // Has to follow the load, since Show turns this button off.
        btnPostItemSelect.Object.Active = isChoice;
    }

    void Show(SceneObject page)
    {
        foreach (SceneObject one in (ReadOnlySpan<SceneObject>)[layoutEquip, layoutEtc, layoutSkill])
            one.Active = one == page;
        layoutRemote.Active = page != layoutEtc;
        uiItemIcon.Object.Active = page != layoutSkill;
        // Whatever a page wants of these is turned on after Show, so a price seen with gear
        // doesn't linger over a skill.
        layoutPrice.Active = layoutEquipJob.Object.Active = btnPostItemSelect.Object.Active = false;
    }

    /// <summary>Level 0 is the highest that it reaches without a rebirth.</summary>
    void LoadThing(ItemInfo thing, int loadLvl)
    {
        btnPostItemSelect.itemInfo = itemInfo = thing;
        (currentLvl, currentTrans) = (loadLvl == 0 ? thing.MaxLvl(0) : loadLvl, 0);
        uiItemIcon.SetIcon(thing);
        labelItemName.Text = thing.NameColor;
        // Measures the name, so the text has to be set by now.
        SetFontSize();
        labelItemType.Text = thing.GetItemTypeText();
    }

    public void LoadEquip(ItemInfo itemInfo, int loadLvl)
    {
        Show(layoutEquip);
        LoadThing(itemInfo, loadLvl);
        labelPrice.Text = UtilFunc.CommaNumberString(itemInfo.m_nPrice);
        layoutPrice.Active = itemInfo.m_nPrice > 0;
        LoadEquipInfo();
        labelSetTitle.Text = Texts.GetClientText(IsDoll ? "CODE_1200" : "CODE_100");
        labelSet2Desc.Text = IsDoll ? itemInfo.Desc2 : itemInfo.GetSet2Desc();
        labelSet3Desc.Text = IsDoll ? "" : itemInfo.GetSet3Desc();
        // Comes after LoadThing, which settles the size of the name; the marks stand behind it.
        layoutEquipJob.Load(itemInfo, labelItemName);
        btnArrow2.Init();
    }

    public void LoadEtc(ItemInfo itemInfo, int loadLvl)
    {
        Show(layoutEtc);
        LoadThing(itemInfo, loadLvl);
        // LoadThing has set a level, but these things don't show one; without this the texts of
        // the last gear would stay.
        labelLvl.Text = labelTrans.Text = "";
        labelItemDesc.Text = itemInfo.Desc;
        labelItemDesc2.Text = itemInfo.Desc2;
    }

    public void LoadSkill(Skill skill, int lvl)
    {
        Show(layoutSkill);
        (skillInfo, currentLvl) = (skill, lvl);
        uiSkillIcon.SetIcon(skill, 0);
        labelTrans.Text = labelItemType.Text = "";
        labelItemName.Text = $"[{ColorPalette.YELLOW_TEXT_COLOR_16}]{skill.Name}";
        SetFontSize();
        LoadSkillInfo();
        btnArrow2.Init();
    }

    /// <summary>Leaves room for the marks of the jobs that stand behind the name.</summary>
    public void SetFontSize()
    {
        // Jobs are bits. One alone, or all five together (1 + 2 + 4 + 8 + 16 = 31), takes a single
        // mark and leaves 193; any other mix, such as 3 = 1 + 2, leaves 163.
        int room = (itemInfo?.EquipJobId ?? 0) switch
        {
            0 => 221,
            1 or 2 or 4 or 8 or 16 or 31 => 193,
            _ => 163,
        };
        // Begins at the largest size again, as a short name may follow a long one, and takes off
        // one at a time until the name is narrower than the room. At the smallest size it stops,
        // even if the name is still too wide.
        for (labelItemName.Size = LargestName; labelItemName.Width >= room && labelItemName.Size > SmallestName;)
            labelItemName.Size--;
    }

    void LoadLevel()
    {
        // The cast keeps the fraction: level 15 of 60 gives 0.25, where whole numbers would give
        // 0.
        progressExp.Value = (float)currentLvl / MostLvl;
        labelLvl.Text = $"{UtilFunc.LevelText(currentLvl)}/{MostLvl}";
    }

    public void LoadEquipInfo()
    {
        if (itemInfo is not { } gear)
            return;
        LoadLevel();
        labelTrans.Text = IsDoll ? "" : $"[{ColorPalette.LEVEL_COLOR_16}]{Texts.GetClientText("CODE_64")}[-] {currentTrans}/{MostTrans}";
        uiItemIcon.LoadEquipStar(currentTrans);
        // Counts only the options that exist, so an empty entry between two others leaves no gap
        // in the rows.
        int row = 0;
        foreach (ItemOptionInfo? option in gear.arrOption)
        {
            if (option is null)
                continue;
            // Only the stat that the enchant type names grows: damage, HP, or both for
            // eDAMAGE_AND_HP. At level 1 nothing is added.
            bool isGrowing = currentLvl > 1 && (option.type, gear.m_eEnchantType) is
                (eSTATUS.eDAMAGE, ItemInfo.eENCHANT_TYPE.eDAMAGE or ItemInfo.eENCHANT_TYPE.eDAMAGE_AND_HP) or (eSTATUS.eHP, ItemInfo.eENCHANT_TYPE.eHP or ItemInfo.eENCHANT_TYPE.eDAMAGE_AND_HP);
            int added = isGrowing ? ItemInfo.GetUpgradeValue(gear, currentLvl, currentTrans, 0, option.Val) : 0;
            labelStatName[row].Text = $"[{ColorPalette.TEXT_BROWN_COLOR_16}]{UIItemInfo.NameOf(option.type)}[-]";
            labelStatName[row].Get<BtnStatTooltip>()!.Type = option.type;
            // The growth is already in this number and is repeated beside it: 50 with 8 added
            // reads 58 and (+8).
            labelStatVal[row].Text = $"[ffffff]{option.Val + added}{(UtilFunc.IsStatPercent(option.type) ? "%" : "")}[-]";
            labelStatAddVal[row].Text = isGrowing ? $"[{ColorPalette.STAT_GREEN_COLOR_16}](+{added})[-]" : "";
            row++;
        }
        // Hides the rows that a thing with more options used before.
        for (int i = 0; i < labelStatName.Length; i++)
            iconStat[i].Object.Active = labelStatName[i].Object.Active = labelStatVal[i].Object.Active = labelStatAddVal[i].Object.Active = i < row;
        labelEquipDesc.Text = IsDoll ? $"{gear.Desc}\r\n\r\n{DollManager.Instance.GetDollInfo(gear.m_nID)?.GetGifts(currentLvl)}" : gear.DescLines;
        // Moves down by 30 for each row in use: with none it stands at -40, with three at -130.
        labelEquipDesc.Pose.Y = -40 - 30 * row;
    }

    public void LoadSkillInfo()
    {
        if (skillInfo is not { } skill)
            return;
        LoadLevel();
        labelSkillDesc.Text = SkillManager.Instance.GetSkillDesc(skill.ID, currentLvl, ColorPalette.TEXT_BROWN_COLOR_16);
        badges.Load(skill, currentLvl);
        reach.Load(skill, currentLvl);
    }

    /// <summary>Beyond the highest level without a rebirth, each rebirth allows some more.</summary>
    public void LevelUpDown(BtnLevelUpDown.eTYPE type)
    {
        // Single steps stay between 1 and MostLvl; the jumps go straight to either end, DOWN2 by
        // the last arm.
        currentLvl = type switch
        {
            BtnLevelUpDown.eTYPE.UP => Math.Min(currentLvl + 1, MostLvl),
            BtnLevelUpDown.eTYPE.DOWN => Math.Max(currentLvl - 1, 1),
            BtnLevelUpDown.eTYPE.UP2 => MostLvl,
            _ => 1,
        };
        if (layoutSkill.Active)
        {
            LoadSkillInfo();
            return;
        }
        // Looks for the fewest rebirths that allow the level. If a thing reaches 30 with none and
        // 35 with one, level 31 gives 1, and stepping back to 30 gives 0 again. LoadEquipInfo
        // shows this number and reckons the growth with it, so it comes after.
        for (currentTrans = 0; currentTrans < MostTrans && itemInfo!.MaxLvl(currentTrans) < currentLvl;)
            currentTrans++;
        LoadEquipInfo();
    }

    public void Close() => UIManager.Close(this);

    /// <summary>
    /// Tuples compare from the left: gear of a set wins over gear without one, and then the longest
    /// description decides.
    /// </summary>
    [Sample]
    void Sample() => Load(ItemManager.Instance.GetItemInfoList().Where(item => item.IsGear()).MaxBy(item => (item.SetId != 0, item.Desc.Length))!, 0, true);
}

/// <summary>Steps the level of the page, or jumps to its end and back.</summary>
public sealed class BtnLevelUpDown : Component
{
    public enum eTYPE { UP, DOWN, UP2, DOWN2 }

    public eTYPE type;

    [FromLayout] public Picture icon;

    UIDicItemInfo Page => Object.GetAbove<UIDicItemInfo>()!;

    protected override void Created()
    {
        // Without a HoldToRepeat only clicks step the level. The handler reads the type when it
        // fires, and a repeat neither plays the sound nor turns the button.
        HoldToRepeat? hold = Get<HoldToRepeat>();
        if (hold != null)
            hold.Repeated += () => Page.LevelUpDown(type);
    }

    /// <summary>The one that jumps begins with the way up.</summary>
    public void Init() => Turn(eTYPE.UP2);

    void Turn(eTYPE to)
    {
        type = to;
        icon.Pose.Angles = new Vector3(0, 0, to == eTYPE.UP2 ? 0 : 180);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        // Uses the type as it was when touched, and turns only afterwards: UP2 goes to the highest
        // level and becomes DOWN2, so the next click returns to 1. Plain UP and DOWN never turn.
        Page.LevelUpDown(type);
        if (type is eTYPE.UP2 or eTYPE.DOWN2)
            Turn(type == eTYPE.UP2 ? eTYPE.DOWN2 : eTYPE.UP2);
    }
}
