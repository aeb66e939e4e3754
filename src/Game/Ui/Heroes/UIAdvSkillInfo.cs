namespace Cairnwake.Game;

/// <summary>A hero's skills: the one that makes it what it is, and those that it learns. Two grids show where the chosen one reaches.</summary>
public sealed class UIAdvSkillInfo : Component
{
    // The grids' side, and their middle: who uses the skill, and what it is aimed at.
    const int Side = 11, Middle = Side / 2, TileSize = 16;

    // Its area grows out of the skill itself, so no table names it: a fan in front of what it is aimed at.
    const int FanSkill = 21909;

    [FromLayout] public UISkillIcon[] skillSlot;
    [FromLayout] public Label[] labelSkillNames;
    [FromLayout] public SceneObject bgSelect, tileGroup;
    [FromLayout] public SkillBadges badges;
    [FromLayout] public Label labelSkillName, labelSkillDesc;
    [FromLayout] public Picture btnUpgrade;
    [FromLayout] public Picture[] iconTileColor;

    /// <summary>Where the skill can be aimed from where the hero stands, and what it then reaches.</summary>
    public Picture[,] tile1 { get; private set; } = new Picture[0, 0];
    public Picture[,] tile2 { get; private set; } = new Picture[0, 0];

    public AdvInfo? advInfo { get; private set; }

    /// <summary>The place of the chosen skill, and what the hero has learned there.</summary>
    public int index { get; private set; }
    public AdvSkillInfo? advSkillInfo { get; private set; }
    public Skill? currentSkill { get; private set; }

    static TextManager Texts => TextManager.Instance;

    protected override void Created()
    {
        for (int i = 0; i < skillSlot.Length; i++)
            skillSlot[i].Get<BtnAgitAdvSkill>()!.Index = i + 1;
        Colour[] legend = [ColorPalette.TILE_YELLOW, ColorPalette.TILE_BLUE, ColorPalette.TILE_RED, ColorPalette.TILE_PURPLE];
        for (int i = 0; i < iconTileColor.Length; i++)
            iconTileColor[i].Colour = legend[i];
        tile1 = Grid(-186);
        tile2 = Grid(-2);
    }

    Picture[,] Grid(int left)
    {
        Picture[,] grid = new Picture[Side, Side];
        for (int column = 0; column < Side; column++)
            for (int row = 0; row < Side; row++)
            {
                Picture tile = grid[column, row] = UIManager.Make<Picture>("MainMenu", "ui_skill_tile");
                tile.Object.SetParent(tileGroup, false);
                tile.Pose.Position = new Vector3(TileSize * column + left, TileSize * row - 79, 0);
            }
        return grid;
    }

    public void Load(AdvInfo? advInfo, int index)
    {
        this.advInfo = advInfo;
        if (advInfo is null)
            return;
        LoadEquipItem();
        CheckEquipItem(index);
    }

    public void LoadEquipItem()
    {
        if (advInfo is not { } hero)
            return;
        int used = 0;
        if (SkillManager.Instance.GetSkillInfoById(hero.charInfo.SkillIDs[0]) is { } nature)
            Show(used++, nature, hero.trans + 1);
        foreach (CharSkillLearnInfo row in (CharacterInfoManager.Instance.GetCharSkillLearnInfo(hero.charInfo.ID % 100) ?? []).Take(skillSlot.Length - used))
            if (row.GetSkillInfo() is { } skill)
            {
                AdvSkillInfo? learned = hero.GetSkillInfoById(row.SkillId);
                UISkillIcon icon = Show(used++, skill, learned?.SkillLvl ?? 0);
                icon.iconUpdate.Object.Active = learned is not null && hero.IsSkillUpdateAble(row);
                if (learned is null)
                    icon.SetLock(true, Texts.GetClientText("CODE_1028_LF", $"{row.TransCnt}"));
                icon.SetGray(learned is null);
            }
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
        if (index >= 1 && index <= skillSlot.Length)
            bgSelect.Pose.Position = skillSlot[index - 1].Pose.Position;
        LoadInfo(index - 1);
    }

    public void LoadInfo(int index)
    {
        if (advInfo is not { } hero || (uint)index >= skillSlot.Length || !skillSlot[index].Object.Active || skillSlot[index].skill is not { } skill)
            return;
        currentSkill = skill;
        advSkillInfo = hero.GetSkillInfoById(skill.ID);
        bool isNature = skill.ID == hero.charInfo.SkillIDs[0];
        int level = isNature ? hero.trans + 1 : advSkillInfo?.SkillLvl ?? 1;
        btnUpgrade.Object.Active = !isNature;
        btnUpgrade.SetLock(advSkillInfo is null || advSkillInfo.SkillLvl >= skill.SkillMaxLevel);

        labelSkillName.Text = $"{UtilFunc.LevelText(level)}/{skill.SkillMaxLevel} [{ColorPalette.YELLOW_TEXT_COLOR_16}]{skill.Name}";
        labelSkillDesc.Text = SkillManager.Instance.GetSkillDesc(skill.ID, level, ColorPalette.TEXT_BROWN_COLOR_16);
        badges.Load(skill, level, isNature);
        ShowReach(skill, skill.GetSkillLevelInfo(level));
    }

    void ShowReach(Skill skill, SkillLevelInfo? row)
    {
        foreach (Picture tile in tile1.Cast<Picture>().Concat(tile2.Cast<Picture>()))
            tile.Colour = ColorPalette.TILE_GREEN;
        foreach (string area in row?.TouchAreaNameList ?? [])
            Paint(tile1, area, ColorPalette.TILE_YELLOW);
        if (row?.SkillAreaNameList is [{ } hit, ..])
            Paint(tile2, hit, ColorPalette.TILE_RED);
        for (int ahead = 1; ahead <= 3 && skill.ID == FanSkill; ahead++)
            for (int aside = 1 - ahead; aside < ahead; aside++)
                tile2[Middle + aside, Middle + ahead].Colour = ColorPalette.TILE_RED;
        tile1[Middle, Middle].Colour = ColorPalette.TILE_BLUE;
        tile2[Middle, Middle].Colour = ColorPalette.TILE_PURPLE;
    }

    /// <summary>What lies beyond the grid is shown at its edge.</summary>
    static void Paint(Picture[,] grid, string area, Colour colour)
    {
        if (area == AreaManager.FIXED_AREA_NAME)
            foreach (Picture tile in grid)
                tile.Colour = colour;
        else
            foreach (Point2 at in AreaManager.Instance.GetAreaInfo(area, 0)?.ListDist ?? [])
                grid[Math.Clamp(at.x + Middle, 0, Side - 1), Math.Clamp(at.y + Middle, 0, Side - 1)].Colour = colour;
    }

    void Upgrade()
    {
        SoundManager.PlayUi("se_button");
        if (advInfo is not { } hero || advSkillInfo is not { } learned)
            return;
        UIAgitSkillUpgrade panel = UIManager.Instance.AgitUI.UIAgitSkillUpgrade;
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
        Object.GetAbove<UIAdvSkillInfo>()!.CheckEquipItem(Index);
    }
}
