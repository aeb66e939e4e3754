namespace Cairnwake.Game;

/// <summary>The face of a character of any kind: hero, monster, or thing of a dungeon.</summary>
public sealed class UICharFace : Component
{
    const string PlainBack = "FrameItemBack_01", FoeFrame = "FrameChar_01", HeroFrame = "FrameChar_02", BossFrame = "FrameChar_05";

    /// <summary>The card in the job's colour, the face, and the frame with its glow.</summary>
    [FromLayout] public Picture bg, iconCharFace, border, borderEff;
    [FromLayout] public Picture iconClass, bgClass;

    /// <summary>Where somebody can be added.</summary>
    [FromLayout] public Picture btnAdd;
    [FromLayout] public Picture bgSelect, iconSelect;
    [FromLayout] public Label labelLvl, labelBoss;

    /// <summary>Its place in the draw order of the panel; all that belongs to it takes the depths up to 11 above.</summary>
    public int depth { get; set; }

    public AdvInfo? advInfo { get; private set; }
    public CharInfo? charInfo { get; private set; }
    public bool check { get; private set; }

    protected override void Created() => SetDepth(depth);

    /// <summary>An empty place for a hero.</summary>
    public void Init()
    {
        advInfo = null;
        labelLvl.Text = "";
        (bg.Image, border.Image, iconCharFace.Image) = (PlainBack, HeroFrame, "HeroShadow_01");
        bgClass.Object.Active = btnAdd.Object.Active = labelBoss.Object.Active = false;
        borderEff.Alpha = 0;
        SetCheck(false);
    }

    public void Load(CharInfo charInfo, int lvl)
    {
        Init();
        Load(charInfo.ID, lvl, charInfo.JobID, charInfo.ResourceName, true);
    }

    public void Load(AdvInfo advInfo) => Load(advInfo, advInfo.lvl);

    /// <summary>A hero in its present skin; level 0 shows none.</summary>
    public void Load(AdvInfo advInfo, int lvl)
    {
        Init();
        this.advInfo = advInfo;
        Load(advInfo.charInfo.ID, lvl, advInfo.charInfo.JobID, advInfo.GetSkeletonResName(), true);
    }

    /// <summary>Changes only what it shows itself, so an icon that was used before has to be emptied first.</summary>
    public void Load(int charId, int lvl, int classId, string resName, bool IsBossNameVisible)
    {
        charInfo = CharacterInfoManager.Instance.GetCharacterInfo(charId);
        if (charInfo is not null)
        {
            bool isBoss = charInfo.MonsterType is eBATTLE_MONSTER_TYPE.eBOSS or eBATTLE_MONSTER_TYPE.eGR_BOSS;
            border.Image = isBoss ? BossFrame : charInfo.MonsterType == 0 && charInfo.advType != 0 ? HeroFrame : FoeFrame;
            if (isBoss)
                labelBoss.Object.Active = IsBossNameVisible;
        }
        iconCharFace.Image = resName;
        labelLvl.Text = lvl >= 1 ? UtilFunc.LevelText(lvl) : "";
        JobLook? job = JobLook.Of(classId);
        bgClass.Object.Active = job is not null;
        if (job is null)
        {
            (bg.Image, border.Image) = (PlainBack, FoeFrame);
            return;
        }
        bg.Image = $"face_bg_{classId}";
        iconClass.Image = job.Icon;
        borderEff.Colour = job.Glow;
    }

    public void SetCheck(bool check)
    {
        this.check = check;
        bgSelect.Object.Active = iconSelect.Object.Active = check;
    }

    public void SetDepth(int depth)
    {
        this.depth = Get<Widget>()!.Depth = bg.Depth = depth;
        iconCharFace.Depth = depth + 1;
        bgSelect.Depth = depth + 5;
        iconSelect.Depth = depth + 6;
        bgClass.Depth = depth + 8;
        iconClass.Depth = depth + 9;
        border.Depth = depth + 10;
        btnAdd.Depth = depth + 11;
        labelLvl.Depth = labelBoss.Depth = 200;
    }

    public void SetScale(float scale) => Pose.Scale = new Vector3(scale, scale, 1);
}
