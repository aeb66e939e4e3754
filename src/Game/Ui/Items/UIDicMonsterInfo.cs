/*
 * Fills the window for one foe with its figure or portrait, its name and job, its resistances and
 * its skills. Created settles the drawing order once; after that Load can be called for one foe
 * after another, and hides the parts that the new one has no use for. Load opens the first skill
 * through LoadSkillInfo, and a touch on a BtnMonSkill takes the same way, with the skill and level
 * which that button was given.
 */
using static Cairnwake.Game.BattleAttribute.eTYPE;
using static Utils.GlobalVariable;

namespace Cairnwake.Game;

/// <summary>A foe as the tables know it: how it looks and moves, what hurts it, and what it can do.</summary>
[Screen("ui_dictionary_monster", ScreenPlace.Front, IsWindow = true)]
public sealed class UIDicMonsterInfo : Component
{
    /// <summary>What a figure may show: the first movement and those that belong to it.</summary>
    static readonly string[][] Shows =
    [
        [STR_ANI_BUFF_1_1, STR_ANI_BUFF_2_1],
        [STR_ANI_SKILL_ATT_1_1, STR_ANI_SKILL_ATT_2_1, STR_ANI_SKILL_ATT_3_1],
        [STR_ANI_SKILL_MAG_1_1, STR_ANI_SKILL_MAG_2_1, STR_ANI_SKILL_MAG_3_1],
    ];

    // To either side of the figure; the largest are made smaller, or their arms would reach over the frame.
    const float Room = 156;

    [FromLayout] public Label labelName, labelSkillName, labelSkillDesc, labelAT;
    [FromLayout] public Picture iconClass, bgAT, iconAT, bgSelect;
    [FromLayout] public UIPubBG PubBG;
    [FromLayout] public SkeletonObject SkeletonObj;
    [FromLayout] SimpleMesh m_Shadow;

    /// <summary>Hangs there for a foe that has no figure.</summary>
    [FromLayout] UICharFace portrait;
    [FromLayout] SceneObject btnPlay;

    /// <summary>One for each attribute that an attack can have.</summary>
    [FromLayout] public Picture[] iconWeakAttr;
    [FromLayout] public Label[] labelWeakAttr;

    [FromLayout] public ScrollArea uiScrollView;
    [FromLayout] public BtnMonSkill[] btnMonSkill;
    [FromLayout] SkillBadges badges;
    [FromLayout] SceneObject layoutSkill, labelNoSkill;

    public CharInfo? charInfo { get; private set; }

    protected override void Created()
    {
        // The shadow is drawn one above the panel and the figure two above, so the shadow lies
        // over the window but under the figure.
        int order = Get<Panel>()!.Order;
        PubBG.Load("bg_m", 331, 413);
        SkeletonObj.SetSortOrder(order + 2);
        m_Shadow.CreateMesh(ResourceManager.LoadInternalObject<Material>("UI_Shadow")!, BattleTile.TILE_VERTICES, true, false);
        m_Shadow.Get<Mesh>()!.Order = order + 1;
    }

    public void Load(CharInfo charInfo)
    {
        this.charInfo = charInfo;
        // Null is an ordinary result here: the portrait takes the figure's place, and the shadow
        // and the play button go.
        FigureData? figure = ResourceManager.Load<FigureData>("Character", charInfo.ResourceName);
        portrait.Object.Active = figure is null;
        btnPlay.Active = m_Shadow.Object.Active = figure is not null;
        if (figure is null)
            portrait.Load(charInfo, 0);
        SkeletonObj.Init(figure, false, true);
        SkeletonObj.SetAnimation(STR_ANI_IDLE1, true, false);
        // Stands before Run, or it would stop the new fit too.
        StopAll();
        Run(SkeletonObj.Fit_C(charInfo.MonsterType == eBATTLE_MONSTER_TYPE.eGR_BOSS ? 0.7f : 1.3f, Room));
        LoadHead(charInfo);

        // Resistances are read at level 1, whatever the levels of the skills; a foe without such
        // stats shows 0 everywhere.
        CharacterStatInfo? stats = charInfo.GetCharacterStatInfo(1);
        for (int i = 0; i < iconWeakAttr.Length; i++)
        {
            // The icons must stand in the order of the enum from eSTAB on, as the index is added
            // to it.
            int resistance = stats?.GetAttributeValue(eSTAB + i) ?? 0;
            labelWeakAttr[i].Text = $"{resistance}";
            // Only a value below zero keeps its colour, as a weakness: -20 is coloured, 0 and 20
            // are grey.
            iconWeakAttr[i].Grey = resistance >= 0;
        }

        for (int i = 0; i < btnMonSkill.Length; i++)
        {
            // IDs and levels are read by the button's index, so both need an entry for each
            // button. An ID of 0 and one that the tables don't know both hide the button.
            Skill? skill = charInfo.SkillIDs[i] == 0 ? null : SkillManager.Instance.GetSkillInfoById(charInfo.SkillIDs[i]);
            btnMonSkill[i].Object.Active = skill is not null;
            if (skill is not null)
                btnMonSkill[i].Load(skill, charInfo.SkillLvls[i]);
        }
        // Emptied here because LoadSkillInfo isn't called for a foe without skills, and the last
        // foe's text would stay.
        labelSkillName.Text = labelSkillDesc.Text = "";
        badges.Object.Active = bgSelect.Object.Active = false;
        BtnMonSkill? first = Array.Find(btnMonSkill, button => button.Object.Active);
        layoutSkill.Active = first != null;
        labelNoSkill.Active = first == null;
        if (first != null)
            LoadSkillInfo(first.skill!, first.lvl);
        uiScrollView.Reset();
    }

    void LoadHead(CharInfo charInfo)
    {
        labelName.Text = charInfo.Name;
        JobLook? job = JobLook.Of(charInfo.JobID);
        iconClass.Object.Active = PubBG.Flag.Object.Active = job is not null;
        if (job is null)
        {
            // The name is alone, so half its width to the left puts it in the middle: a width of
            // 120 gives -60.
            labelName.Pose.X = -labelName.Width / 2;
        }
        else
        {
            (iconClass.Image, PubBG.Flag.Image) = (job.Icon, job.Flag);
            UtilFunc.CenterText(3, iconClass, labelName);
            // Adds the icon's place to the one that CenterText gave the name, so it can't come
            // earlier.
            labelName.Pose.X += iconClass.Pose.X;
        }
        bgAT.Object.Active = charInfo.MoveAttrType != eNONE;
        if (charInfo.MoveAttrType != eNONE)
            iconAT.Image = UtilFunc.GetMoveAttrResName(charInfo.MoveAttrType);
        // Looked up for eNONE as well, though the icon is hidden then.
        labelAT.Text = TextManager.Instance.GetClientText($"ATTR_TYPE_{(int)charInfo.MoveAttrType}");
    }

    public void LoadSkillInfo(Skill skill, int lvl)
    {
        // A hidden button still holds the skill of an earlier foe, so the ID alone could mark a
        // button that nobody sees.
        BtnMonSkill? chosen = Array.Find(btnMonSkill, button => button.Object.Active && button.skill?.ID == skill.ID);
        bgSelect.Object.Active = chosen != null;
        if (chosen != null)
            bgSelect.Pose.Position = chosen.Pose.Position;
        // Where the skill has no entry for this level, only its plain name is shown, without
        // level, description or badges.
        bool isKnown = skill.GetSkillLevelInfo(lvl) is not null;
        badges.Object.Active = isKnown;
        labelSkillName.Text = isKnown ? $"{UtilFunc.LevelText(lvl)} [{ColorPalette.YELLOW_TEXT_COLOR_16}]{skill.Name}" : skill.Name;
        labelSkillDesc.Text = isKnown ? SkillManager.Instance.GetSkillDesc(skill.ID, lvl, ColorPalette.TEXT_BROWN_COLOR_16) : "";
        if (isKnown)
            badges.Load(skill, lvl);
    }

    public void StartSkelAni() => SkeletonObj.ShowOff(Shows);

    public void Close() => UIManager.Close(this);

    /// <summary>
    /// Takes a boss with a third skill, so that several skill buttons are likely to be filled;
    /// First throws if there is none.
    /// </summary>
    [Sample]
    void Sample() => Load(CharacterInfoManager.Instance.m_DicCharacterInfo.Values.First(foe => foe.MonsterType == eBATTLE_MONSTER_TYPE.eBOSS && foe.SkillIDs[2] != 0));
}

/// <summary>A skill of the foe; a touch explains it.</summary>
public sealed class BtnMonSkill : Component
{
    public Skill? skill { get; private set; }
    public int lvl { get; private set; }

    public void Load(Skill skill, int lvl)
    {
        (this.skill, this.lvl) = (skill, lvl);
        Get<UISkillIcon>()!.SetIcon(skill, lvl);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        // A button that was never loaded has no skill and only makes its sound.
        if (skill is not null)
            Object.GetAbove<UIDicMonsterInfo>()!.LoadSkillInfo(skill, lvl);
    }
}
