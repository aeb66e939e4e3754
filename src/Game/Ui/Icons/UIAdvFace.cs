namespace Cairnwake.Game;

/// <summary>The card of a hero in lists. In the heroes' base an arrow rises from one who can be improved.</summary>
public sealed class UIAdvFace : Component
{
    const float ArrowRise = 7, ArrowTime = 1.2f;

    [FromLayout] public Picture bg, iconCharFace, border, borderEff, bgName, iconClass, bgClass;
    [FromLayout] public Label labelName, labelLvl, labelTraining;

    /// <summary>One for each rebirth.</summary>
    [FromLayout] public Picture[] iconTrans;

    /// <summary>Round a chosen card.</summary>
    [FromLayout] public Picture bgEffect;

    // Marks that lists show: the hero is in the team, can't be used here, or was picked.
    [FromLayout] public SceneObject layoutAssign, layoutDoNotUse, layoutCheck;
    [FromLayout] public Picture iconAssign;
    [FromLayout] public Label labelAssign, labelDoNotUse;

    [FromLayout] public Picture iconUpgrade;
    Vector3 defaultPosition;
    Routine? arrow;
    Tween? fade;

    /// <summary>Its place in the draw order of the panel; all that belongs to it takes the depths up to 20 above.</summary>
    public int depth { get; set; }

    public AdvInfo? advInfo { get; private set; }
    public bool IsUpgradeAni { get; private set; }

    protected override void Created()
    {
        defaultPosition = iconUpgrade.Pose.Position with { Z = 0 };
        labelAssign.Text = TextManager.Instance.GetClientText("CODE_880");
        SetDepth(depth);
    }

    protected override void Enabled()
    {
        if (IsUpgradeAni)
            StartUpgradeAni();
    }

    public void Init()
    {
        advInfo = null;
        labelLvl.Text = labelTraining.Text = "";
        iconCharFace.Image = "0";
        layoutAssign.Active = layoutDoNotUse.Active = layoutCheck.Active = iconUpgrade.Object.Active = false;
        foreach (Picture star in iconTrans)
            star.Object.Active = false;
        IsUpgradeAni = false;
    }

    public void Load(AdvInfo advInfo)
    {
        Init();
        this.advInfo = advInfo;
        CharInfo row = advInfo.charInfo;
        Load(row.ID, advInfo.trans, advInfo.training, advInfo.lvl, 0, row.JobID, advInfo.GetSkeletonResName());
        UIManager hub = UIManager.Instance;
        if (!hub.IsAgitActive() || hub.AgitUI.tabType == BtnAgitTab.eTYPE.eSUPPORT)
            return;
        IsUpgradeAni = advInfo.IsEquipAble() || advInfo.IsSkillUpdateAble() || advInfo.IsTrainingAble() || advInfo.IsTransAble();
        if (IsUpgradeAni)
            StartUpgradeAni();
    }

    /// <summary>Changes only what it shows itself, so a card that was used before has to be emptied first.</summary>
    public void Load(int charId, int trans, int training, int lvl, int exp, int classId, string resName)
    {
        iconCharFace.Image = resName;
        labelLvl.Text = lvl >= 1 ? UtilFunc.LevelText(lvl) : "";
        JobLook.Show(classId, iconClass, bgName, borderEff);
        bg.Image = $"face_bg_{classId}";
        labelName.Text = CharacterInfoManager.Instance.GetCharacterInfo(charId)?.Name ?? "";
        if (training >= 1)
            labelTraining.Text = $"+{training}";
        for (int i = 0; i < trans; i++)
            iconTrans[i].Object.Active = true;
    }

    public void StartUpgradeAni()
    {
        arrow?.Stop();
        iconUpgrade.Object.Active = true;
        iconUpgrade.Pose.StopMoves();
        fade?.Stop();
        iconUpgrade.Alpha = 0;
        iconUpgrade.Pose.Position = defaultPosition;
        arrow = Run(RaiseArrow());
    }

    Steps RaiseArrow()
    {
        while (true)
        {
            iconUpgrade.Alpha = 1;
            iconUpgrade.Pose.Position = defaultPosition;
            iconUpgrade.Pose.MoveYTo(defaultPosition.Y + ArrowRise, ArrowTime, Curve.SineOut);
            yield return Wait.Game(0.2f);
            fade = iconUpgrade.FadeTo(0, ArrowTime).OnGameTime();
            yield return Wait.Game(1.4f);
        }
    }

    public void SetDepth(int depth)
    {
        this.depth = Get<Widget>()!.Depth = bg.Depth = depth;
        iconCharFace.Depth = depth + 1;
        bgClass.Depth = depth + 4;
        iconClass.Depth = depth + 5;
        border.Depth = depth + 7;
        iconUpgrade.Depth = borderEff.Depth = depth + 8;
        bgName.Depth = depth + 9;
        for (int i = 0; i < iconTrans.Length; i++)
            iconTrans[i].Depth = depth + 10 + i;
        iconAssign.Depth = depth + 20;
        labelName.Depth = labelLvl.Depth = labelAssign.Depth = 200;
    }

    public void SetScale(float scale) => Pose.Scale = new Vector3(scale, scale, 1);
}
