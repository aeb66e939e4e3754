/*
 * Counts a hero's gained experience up on a card. Init takes the level and experience from before
 * the battle, draws that state and works out upgradeExp, the sum to be reached; StartAnimation
 * goes on from there and so needs Init first. Both draw through ShowGauge, which also tells them
 * when the hero can gain no more. A caller learns of the end from m_bEndAnimation, which Init
 * clears.
 */
namespace Cairnwake.Game;

/// <summary>A hero's card in a result, on which experience is counted up.</summary>
public sealed class UI_Reward_Character : Component
{
    const int TICK_CNT = 20;

    [FromLayout] public Picture JobBG, borderEff, JobIcon, CharacterFace, iconLevelUP;
    [FromLayout] public Bar CurrentExpGauge;
    [FromLayout] public Label CurrentLevel, CurrentPercent, labelAddExp;

    AdvInfo? advInfo;
    int currentExp, upgradeExp, currentLvl, totalAddExp;
    Routine? LevelUpAniHandle;

    public bool m_bEndAnimation { get; private set; }

    public void Init(AdvInfo advInfo, (int Level, int Exp) before, int addExp, int addMealExp, int addMaxLvlAdvExp)
    {
        // The bonus is told in brackets but not added to upgradeExp: with addExp 50 and a bonus of
        // 10 the gauge climbs by 50.
        int bonus = addMealExp + addMaxLvlAdvExp;
        (this.advInfo, totalAddExp, m_bEndAnimation) = (advInfo, addExp, false);
        LoadCharInfo(advInfo);
        labelAddExp.Pose.Position = default;
        labelAddExp.Colour = ColorPalette.REWARD_ADD_EXP_COLOR;
        labelAddExp.Object.Active = iconLevelUP.Object.Active = false;
        (currentLvl, currentExp) = before;
        LevelInfo? level = AdvLevelUpManager.Instance.GetLevelInfo(advInfo.trans, currentLvl);
        CurrentLevel.Text = UtilFunc.LevelText(currentLvl);
        // ShowGauge may set currentExp to the level's NeedExp, so upgradeExp is summed after it.
        // At the highest level the gain becomes 0.
        if (!ShowGauge(level))
            totalAddExp = 0;
        upgradeExp = currentExp + totalAddExp;
        labelAddExp.Text = totalAddExp > 0 && bonus > 0 ? $"+{totalAddExp}\n({TextManager.Instance.GetClientText("CODE_1219")}+{bonus})" : $"+{totalAddExp}";
    }

    public void LoadCharInfo(AdvInfo advInfo)
    {
        int job = advInfo.charInfo.JobID;
        CharacterFace.Image = advInfo.GetSkeletonResName();
        JobBG.Image = $"face_bg_{job}";
        if (JobLook.Of(job) is not { } look)
            return;
        JobIcon.Image = look.Icon;
        borderEff.Colour = look.Glow;
    }

    public void SetFallen(bool hasFallen)
    {
        CharacterFace.Grey = hasFallen;
        CharacterFace.Colour = hasFallen ? new Colour(0.7f, 0.7f, 0.7f) : Colour.White;
    }

    /// <summary>False for a hero who can learn nothing more at present.</summary>
    bool ShowGauge(LevelInfo? level)
    {
        // A level that was not found counts as the highest: the gauge is full, and currentExp
        // stays as it was.
        if (level is null || level.Lvl >= advInfo!.MaxLvl())
        {
            currentExp = level?.NeedExp ?? currentExp;
            CurrentExpGauge.Value = 1;
            CurrentPercent.Text = "100%(Max)";
            return false;
        }
        CurrentExpGauge.Value = level.GetExpPercent(currentExp, 1);
        CurrentPercent.Text = $"{(int)(CurrentExpGauge.Value * 100)}%{(totalAddExp > 0 ? $"[{ColorPalette.REWARD_ADD_EXP_COLOR_16}](+{totalAddExp})" : "")}";
        return true;
    }

    public void StartAnimation() => Run(StartAnimation_C());

    /// <summary>In as many frames as there are steps, through however many levels.</summary>
    Steps StartAnimation_C()
    {
        SoundManager.PlayUi("se_gauge");
        labelAddExp.Object.Active = totalAddExp > 0;
        labelAddExp.Pose.MoveYTo(labelAddExp.Pose.Y + 50, 1.2f, Curve.CubicOut);
        labelAddExp.FadeTo(0, 0.1f, delay: 1.1f);
        LevelInfo? level = AdvLevelUpManager.Instance.GetLevelInfo(advInfo!.trans, currentLvl);
        // Whole numbers lose the rest: of 50, a step gives 2 and 19 steps give 38, so the last one
        // jumps to upgradeExp. Of 15, a step gives 0 and everything comes in the last frame.
        int tickExp = totalAddExp / TICK_CNT;
        for (int left = TICK_CNT; left > 0; left--)
        {
            currentExp = left == 1 ? upgradeExp : currentExp + tickExp;
            // The level is looked up by the experience itself, so one step may pass several
            // levels. When none is found the old one stays.
            if (level is not null && currentExp > level.MaxExp)
                level = AdvLevelUpManager.Instance.GetLevelInfoExp(advInfo.trans, currentExp) ?? level;
            if (level is not null && level.Lvl > currentLvl)
            {
                currentLvl = level.Lvl;
                CurrentLevel.Text = UtilFunc.LevelText(currentLvl);
                StartLevelUpAni();
            }
            // At the highest level the remaining steps are dropped, yet the end is still reported
            // below.
            if (!ShowGauge(level))
                break;
            yield return Wait.Frame;
        }
        m_bEndAnimation = true;
    }

    public void StartLevelUpAni()
    {
        // Levels may follow in neighbouring frames, so the earlier routine is stopped before the
        // sign is set back.
        LevelUpAniHandle?.Stop();
        LevelUpSign.Show(iconLevelUP, 30);
        LevelUpAniHandle = Run(StartLevelUpAni_C());
    }

    Steps StartLevelUpAni_C()
    {
        SoundManager.PlayUi("se_levelup");
        ObjectFactory.PlayOn(Object, "eff_levelup", 100, new Vector3(0, 18, 0), ends: true);
        LevelUpSign.Rise(iconLevelUP, 0.5f, 1.5f, 1, 1);
        yield return Wait.Frame;
    }
}
