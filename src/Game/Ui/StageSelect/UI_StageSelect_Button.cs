namespace Cairnwake.Game;

/// <summary>A stage on the map of the journey. Where a boss waits, the boss stands in place of the number.</summary>
public sealed class UI_StageSelect_Button : Component
{
    const int MiddleBoss = 5, Boss = 10;

    // Who waits in the fifth stage of each floor, and who in the tenth.
    static readonly int[] M_BOSS_ID = [211001, 211003, 211005, 211007, 211009, 211012, 262010];
    static readonly int[] BOSS_ID = [211002, 211004, 211006, 211008, 211011, 211013, 262012];

    [FromLayout] public Picture iconNum, bg, bgFlag, bgLock, bgQuest;

    /// <summary>The boss's face, as long as there is no figure of him.</summary>
    [FromLayout] public Picture iconBoss;

    [FromLayout] public Picture[] imgStar;

    SkeletonObject? skelBoss;
    LockBurst? unlocking;

    public StageInfo? StageInfo { get; private set; }
    public bool IsUnLockAni => unlocking is { IsPlaying: true };

    TouchBox Box => Get<TouchBox>()!;

    /// <summary>For the stage of this number on every floor.</summary>
    public void Init(int index)
    {
        if (index is not (MiddleBoss or Boss))
            return;
        skelBoss = new SceneObject("SkeletonObject", Object).Add<SkeletonObject>();
        skelBoss.Object.Layer = (int)eOBJECT_LAYER.eUI_CAM;
        skelBoss.Pose.Position = new Vector3(0, -4, 0);
        skelBoss.Pose.Scale = new Vector3(index == Boss ? 0.48f : 0.55f) { Z = 1 };
        bg.Pose.Scale = new Vector3(1.2f, 1.2f, 1);
    }

    public void Load(StageInfo stageInfo)
    {
        StopUnLockStage();
        StageInfo = stageInfo;
        imgStar.Show(stageInfo.grade);
        int number = stageInfo.GetStageNumber(), floor = stageInfo.floorId / 100;
        iconNum.Image = $"num_0{number}";
        int lvl = stageInfo.GetFloorInfo()?.lvl ?? 1;
        bgFlag.Image = lvl switch { 2 => "level_hard", 3 => "level_chaos", _ => "level_normal" };
        bg.Image = $"floor_{floor}_tile{(number == Boss ? "b" : "")}";
        bgLock.Pose.Position = new Vector3(1, number switch { MiddleBoss => 75, Boss => 86, _ => 70 }, 0);
        bool isOpen = stageInfo.IsOpenStage();
        if (skelBoss != null)
            StandBoss((number == Boss ? BOSS_ID : M_BOSS_ID)[Math.Clamp(floor, 1, BOSS_ID.Length) - 1]);
        ShowBoss(isOpen ? 0 : 1, 1);
        Box.On = isOpen;
        bgLock.Object.Active = !isOpen && WorldMapManager.Instance.IsOpenLvl(lvl); // a closed level has a lock of its own
        bg.Grey = !isOpen;
        bg.Colour = isOpen ? Colour.White : new Colour(0.5f, 0.5f, 0.5f, 1);
        ShowNumber(isOpen);
        bgQuest.Object.Active = UserInfo.Instance.GetMyQuest(stageInfo)?.IsProgressPossible() == true;
    }

    void ShowNumber(bool isShown) => iconNum.Object.Active = bgFlag.Object.Active = isShown && skelBoss == null;

    void StandBoss(int id)
    {
        string name = CharacterInfoManager.Instance.GetCharacterInfo(id)?.ResourceName ?? "";
        FigureData? figure = ResourceManager.Load<FigureData>("Character", name);
        iconBoss.Image = figure is null ? name : "";
        skelBoss!.Object.Active = figure is not null;
        if (figure is null)
            return;
        skelBoss.Init(figure, false, true);
        skelBoss.SetSortOrder(1);
        skelBoss.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true, false);
    }

    /// <summary>A boss whose stage is closed is a grey picture of himself.</summary>
    void ShowBoss(float grey, float intensity)
    {
        if (skelBoss == null)
            return;
        iconBoss.Grey = grey > 0;
        if (!skelBoss.Object.Active)
            return;
        skelBoss.SetGrayScale(grey > 0, grey, intensity);
        if (grey > 0)
            skelBoss.PauseAnimation();
        else
            skelBoss.ResumeAnimation();
    }

    /// <summary>The lock bursts, and what it hid comes out.</summary>
    public void StartUnLockStage(ParticleEffect? peStageBtn)
    {
        Box.On = false;
        ShowBoss(0.5f, 0.6f);
        ShowNumber(false);
        unlocking ??= new LockBurst(this, bgLock);
        unlocking.Play(() => ComeOut(peStageBtn), () => Box.On = true);
    }

    void ComeOut(ParticleEffect? peStageBtn)
    {
        ShowBoss(0, 1);
        if (skelBoss != null && skelBoss.Object.Active)
        {
            skelBoss.SetAnimation("skill_buff1_1", false, false);
            skelBoss.AddAnimation("skill_buff2_1", false);
            skelBoss.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        }
        ShowNumber(true);
        if (peStageBtn != null)
            peStageBtn.Play();
    }

    public void StopUnLockStage() => unlocking?.Stop();

    /// <summary>Whoever leaves while the lock bursts finds the stage open.</summary>
    protected override void Disabled()
    {
        if (IsUnLockAni)
            Load(StageInfo!);
    }

    /// <summary>The lock was touched, which covers a closed stage.</summary>
    void TellLock()
    {
        SoundManager.PlayUi("se_button");
        if (StageInfo is { } stage && !IsUnLockAni)
            UIManager.TellWhatOpens(stage.beforeStageId);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (StageInfo is { } stage && stage.IsOpenStage() && !Object.GetAbove<FloorSelectUISet>()!.bgBlack.Object.Active)
            UIManager.Instance.LoadStageInfo(stage);
    }
}
