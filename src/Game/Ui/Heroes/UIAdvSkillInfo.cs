/*
 * Fills a row of skill icons for a hero and describes the chosen one. Load runs LoadEquipItem,
 * which puts the hero's first skill and then the learnable ones into the slots, and then
 * CheckEquipItem, which moves the marker and has LoadInfo write the details. Touches on the icons
 * enter at CheckEquipItem. Places are counted from 1 there and in index, but from 0 in LoadInfo
 * and the slot arrays. Upgrade hands the chosen learned skill to another panel.
 */
namespace Cairnwake.Game;

/// <summary>A hero's skills: the one that makes it what it is, and those that it learns. Two grids show where the chosen one reaches.</summary>
public sealed class UIAdvSkillInfo : Component
{
    [FromLayout] public UISkillIcon[] skillSlot;
    [FromLayout] public Label[] labelSkillNames;
    [FromLayout] public SceneObject bgSelect;
    [FromLayout] public SkillBadges badges;
    [FromLayout] public Label labelSkillName, labelSkillDesc;
    [FromLayout] public Picture btnUpgrade;
    [FromLayout] public Picture[] iconTileColor;

    [FromLayout] SkillReach reach;

    /// <summary>The map of where it reaches, and what stands there for a skill that nobody uses.</summary>
    [FromLayout] SceneObject layoutReach, labelAlways;

    public AdvInfo? advInfo { get; private set; }

    /// <summary>The place of the chosen skill, and what the hero has learned there.</summary>
    public int index { get; private set; }
    /// <summary>
    /// Null while the hero hasn't learned the chosen skill; Upgrade then does nothing.
    /// </summary>
    public AdvSkillInfo? advSkillInfo { get; private set; }
    public Skill? currentSkill { get; private set; }

    static TextManager Texts => TextManager.Instance;

    protected override void Created()
    {
        for (int i = 0; i < skillSlot.Length; i++)
            skillSlot[i].Get<BtnAgitAdvSkill>()!.Index = i + 1;
        // Matched to iconTileColor by place, so that array may hold four pictures at most.
        Colour[] legend = [ColorPalette.TILE_YELLOW, ColorPalette.TILE_BLUE, ColorPalette.TILE_RED, ColorPalette.TILE_PURPLE];
        for (int i = 0; i < iconTileColor.Length; i++)
            iconTileColor[i].Colour = legend[i];
    }

    public void Load(AdvInfo? advInfo, int index)
    {
        this.advInfo = advInfo;
        if (advInfo is null)
            return;
        // Has to come first: LoadInfo, reached through the next call, reads the skill and
        // visibility that this gives each slot.
        LoadEquipItem();
        CheckEquipItem(index);
    }

    /// <summary>
    /// Reads the same hero again and keeps the chosen place, so changed levels show without losing
    /// the choice.
    /// </summary>
    internal void Follow() => Load(advInfo, index);

    public void LoadEquipItem()
    {
        if (advInfo is not { } hero)
            return;
        // Counts the slots filled so far. They fill without gaps, and if the first skill isn't
        // found, the learnable ones start at slot 0.
        int used = 0;
        if (SkillManager.Instance.GetSkillInfoById(hero.charInfo.SkillIDs[0]) is { } nature)
            Show(used++, nature, hero.trans + 1);
        // Take keeps to the slots left: with 6 slots and 1 used, 5 rows are read. A row without a
        // skill uses up one of those 5 but fills no slot.
        foreach (CharSkillLearnInfo row in (CharacterInfoManager.Instance.GetCharSkillLearnInfo(hero.charInfo.HeroIndex) ?? []).Take(skillSlot.Length - used))
            if (row.GetSkillInfo() is { } skill)
            {
                AdvSkillInfo? learned = hero.GetSkillInfoById(row.SkillId);
                UISkillIcon icon = Show(used++, skill, learned?.SkillLvl ?? 0);
                icon.iconUpdate.Object.Active = learned is not null && hero.IsSkillUpdateAble(row);
                // An unlearned skill shows level 0, grey and locked, with the TransCnt of its row
                // in the lock text.
                if (learned is null)
                    icon.SetLock(true, Texts.GetClientText("CODE_1028_LF", $"{row.TransCnt}"));
                icon.SetGray(learned is null);
            }
        // Hides slots left over from a hero with more skills. LoadInfo relies on this to refuse
        // them.
        for (int i = 0; i < skillSlot.Length; i++)
            skillSlot[i].Object.Active = labelSkillNames[i].Object.Active = i < used;
    }

    UISkillIcon Show(int slot, Skill skill, int level)
    {
        skillSlot[slot].SetIcon(skill, level);
        skillSlot[slot].SetGray(false);
        labelSkillNames[slot].Text = skill.Name;
        return skillSlot[slot];
    }

    /// <summary>Chooses a skill by its place, counted from 1.</summary>
    public void CheckEquipItem(int index)
    {
        this.index = index;
        // A place outside the slots leaves the marker where it was, and LoadInfo turns it away
        // too.
        if (index >= 1 && index <= skillSlot.Length)
            bgSelect.Pose.Position = skillSlot[index - 1].Pose.Position;
        LoadInfo(index - 1);
    }

    public void LoadInfo(int index)
    {
        // The cast turns a negative index into a huge number, so one comparison refuses both ends:
        // place 0 arrives as -1 and fails. The details shown before then stay.
        if (advInfo is not { } hero || (uint)index >= skillSlot.Length || !skillSlot[index].Object.Active || skillSlot[index].skill is not { } skill)
            return;
        currentSkill = skill;
        advSkillInfo = hero.GetSkillInfoById(skill.ID);
        bool isNature = skill.ID == hero.charInfo.SkillIDs[0];
        // The first skill's level follows trans, so trans 2 gives level 3. An unlearned skill is
        // described at level 1, though its icon shows 0.
        int level = isNature ? hero.trans + 1 : advSkillInfo?.SkillLvl ?? 1;
        btnUpgrade.Object.Active = !isNature;
        btnUpgrade.SetLock(advSkillInfo is null || advSkillInfo.SkillLvl >= skill.SkillMaxLevel);

        labelSkillName.Text = $"{UtilFunc.LevelText(level)}/{skill.SkillMaxLevel} [{ColorPalette.YELLOW_TEXT_COLOR_16}]{skill.Name}";
        labelSkillDesc.Text = SkillManager.Instance.GetSkillDesc(skill.ID, level, ColorPalette.TEXT_BROWN_COLOR_16);
        badges.Load(skill, level, isNature);
        // Only a passive skill with no areas at this level gets the label instead of the map.
        bool reaches = skill.Type != Skill.eTYPE.ePASSIVE || skill.GetSkillLevelInfo(level) is { SkillAreaNameList.Count: > 0 };
        (layoutReach.Active, labelAlways.Active) = (reaches, !reaches);
        if (reaches)
            reach.Load(skill, level);
    }

    void Upgrade()
    {
        SoundManager.PlayUi("se_button");
        if (advInfo is not { } hero || advSkillInfo is not { } learned)
            return;
        UIAgitSkillUpgrade panel = Object.GetAbove<AgitUISet>()!.UIAgitSkillUpgrade;
        panel.Object.Active = true;
        panel.Load(hero, learned);
    }

    [Sample]
    void Sample() => Load(UserInfo.Instance.m_listAdvInfo.First(hero => hero.trans == 2), 2);
}

/// <summary>A touch chooses the skill.</summary>
public sealed class BtnAgitAdvSkill : Component
{
    /// <summary>Counted from 1.</summary>
    public int Index { get; set; }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        // Index was set by the panel when it was created, as slot number plus one.
        Object.GetAbove<UIAdvSkillInfo>()!.CheckEquipItem(Index);
    }
}
