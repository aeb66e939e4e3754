/*
 * Shows a hero's next training step, asks for it, and celebrates it once made. Load shows the
 * hero, and LoadStat works out the gain by briefly raising the training. Train checks the
 * conditions and asks the player before the request is made. Follow compares the hero's training
 * with the one last shown: if it has grown, the celebration plays with the gains already worked
 * out, and ends in a Load that shows the following step.
 */
using static Cairnwake.Game.AgitUISet;

namespace Cairnwake.Game;

/// <summary>Trains a hero step by step, and shows beforehand what the next one brings.</summary>
public sealed class UIAdvTrainingInfo : Component
{
    const string Better = "[" + ColorPalette.STAT_GREEN_COLOR_16 + "]", None = "-", AtEnd = "Max";

    [FromLayout] public HeroHead head;
    [FromLayout] public Label labelBeforeLvl, labelNextLvl, labelBeforeHP, labelNextHP, labelBeforeDamage, labelNextDamage, labelNeedLvl;
    [FromLayout] public MaterialRows materials;
    [FromLayout] public Picture btnTraining;
    [FromLayout] Cost layoutPay;

    /// <summary>What a step brought: the training, then the stats.</summary>
    [FromLayout] public Label[] labelUpgradeStat;
    [FromLayout] ResultSequence trained;

    public AdvInfo? advInfo { get; private set; }
    /// <summary>
    /// The training on display. Follow takes a higher value on the hero as a step made since.
    /// </summary>
    int shownTraining;

    /// <summary>What the next step brings, and after it the one that was made.</summary>
    public int diffPower { get; private set; }
    /// <summary>
    /// Worked out in LoadStat from rounded stats, so it matches the two numbers shown. It keeps its
    /// value when there is no next step.
    /// </summary>
    public int diffHP { get; private set; }
    public int diffDamage { get; private set; }

    static TextManager Texts => TextManager.Instance;

    /// <summary>
    /// Looked up again at each read, so it moves with hero.training. Null means no hero or no
    /// further step.
    /// </summary>
    AdvTrainingInfo? Next => advInfo is { } hero ? AdvTrainingManager.Instance.GetTrainingInfo(hero.charInfo.JobID, hero.training + 1) : null;

    /// <summary>Without a hero, the one of the heroes' base.</summary>
    public void Load(AdvInfo? advInfo)
    {
        // Fills the parameter as well as the property, so the lines below use the hero of the base
        // when none was given.
        this.advInfo = advInfo ??= Home.loadAdvInfo;
        if (advInfo is null)
            return;
        shownTraining = advInfo.training;
        advInfo.statInfo.UpdateStat(advInfo, false);
        head.Load(advInfo);
        Home.UIAdvView.Load(advInfo);
        materials.Load(Next?.Price ?? []);
        layoutPay.Load(ePAY_TYPE.eGOLD, Next?.needGold ?? 0);
        btnTraining.SetLock(Next is null);
        // Hides the result lines of an earlier step; LoadStat still writes their texts for the
        // next one.
        foreach (Label line in labelUpgradeStat)
            line.Object.Active = false;
        LoadStat();
    }

    /// <summary>A step that was made is celebrated before the next one is shown.</summary>
    internal void Follow()
    {
        if (advInfo is not { } hero)
            return;
        if (hero.training > shownTraining)
        {
            // Set before the animation, so that another call doesn't start it a second time. Load
            // isn't called here, because it would replace the gains that are about to be shown.
            shownTraining = hero.training;
            StartAnimation();
        }
        else
        {
            Load(hero);
        }
    }

    public void LoadStat()
    {
        if (advInfo is not { } hero)
            return;
        if (Next is not { } step)
        {
            labelBeforeLvl.Text = labelNextLvl.Text = AtEnd;
            labelNeedLvl.Text = "";
            labelBeforeHP.Text = labelNextHP.Text = labelBeforeDamage.Text = labelNextDamage.Text = None;
            return;
        }
        (int hp, int damage, int power) = Strength(hero);
        // The step is tried on the hero itself: at training 4, stats are measured at 4, then at 5,
        // and the training goes back to 4.
        hero.training++;
        (int nextHP, int nextDamage, int nextPower) = Strength(hero);
        hero.training--;
        // Called for its effect alone: it works statInfo out again at the real training, which
        // would otherwise keep the stats of the step tried.
        Strength(hero);
        (diffHP, diffDamage, diffPower) = (nextHP - hp, nextDamage - damage, nextPower - power);

        (labelBeforeLvl.Text, labelNextLvl.Text) = ($"+{hero.training}", $"+{hero.training + 1}");
        (labelBeforeHP.Text, labelNextHP.Text) = ($"{hp}", $"{nextHP}");
        (labelBeforeDamage.Text, labelNextDamage.Text) = ($"{damage}", $"{nextDamage}");
        labelNeedLvl.Text = $"Lv.{hero.lvl}/{step.needLvl}";
        labelNeedLvl.Colour = ColorPalette.GetAmountColor(hero.lvl, step.needLvl);
        // Written now, while the gain is known, for the celebration after the step. A step is one
        // training, hence the fixed +1.
        labelUpgradeStat[0].Text = $"{Better}{Texts.GetClientText("CODE_603")} +1";
        labelUpgradeStat[1].Text = $"{Better}{Texts.GetClientText("STAT_NAME_HP")} +{diffHP}";
        labelUpgradeStat[2].Text = $"{Better}{Texts.GetClientText("STAT_NAME_DAMAGE")} +{diffDamage}";
    }

    /// <summary>
    /// Updates the hero's own statInfo before reading it, so the result belongs to the training set
    /// at that moment.
    /// </summary>
    static (int HP, int Damage, int Power) Strength(AdvInfo hero)
    {
        hero.statInfo.UpdateStat(hero, false);
        return (Rounded(eSTATUS.eHP), Rounded(eSTATUS.eDAMAGE), hero.statInfo.GetPower());

        int Rounded(eSTATUS stat) => UtilFunc.GetRoundToInt(hero.statInfo.GetTotalValue(stat));
    }

    void Train()
    {
        SoundManager.PlayUi("se_button");
        // The gold check stands last, so it runs only when there is a step to pay for.
        if (advInfo is not { } hero || Next is not { } step || !layoutPay.Check())
            return;
        // The level is checked before the materials, so a hero too low gets only that notice.
        if (hero.lvl < step.needLvl)
            DialogManager.Notice(Texts.GetClientText("CODE_623"));
        else if (UtilFunc.IsPayCheck(step.Price, true))
            DialogManager.Ask(Texts.GetClientText("CODE_535", hero.charInfo.Name, string.Join(", ", step.Price.Select(part => new RewardBox((int)part.Goods, part.Count).Text))),
                UIDialogBtn.eBTN_TYPE.eADV_TRAINING, () => new WebMassage.ADV_TRAINING(hero), Texts.GetClientText("CODE_264"));
    }

    /// <summary>The hero has made the step that was shown.</summary>
    public void StartAnimation()
    {
        if (advInfo is { } hero)
            trained.Play(StartAnimation_C(hero));
    }

    Steps StartAnimation_C(AdvInfo hero)
    {
        // One effect for each material row in use; rows that are hidden get none.
        foreach (MaterialRow used in materials.rows.Where(row => row.Object.Active))
            if (ObjectFactory.ActiveAutoParticleEffect("UIEffect", "eff_training_complete_mat", false).Alive() is { } effect)
            {
                // Takes the icon's place but sets its own depth.
                effect.Pose.WorldPosition = used.icon.Pose.WorldPosition with { Z = 1100 };
                effect.SetSortOrder(5);
                effect.Play();
            }
        yield return Run(Home.Cheer(trained, labelUpgradeStat));
        // Must come before Load, which would overwrite the three gains with those of the following
        // step. hero.training already counts the step made.
        UIManager.Instance.ShowLevelUpPopup(
            Texts.GetClientText("CODE_559"),
            Texts.GetClientText("CODE_560", hero.charInfo.Name, $"{hero.training}"),
            Texts.GetClientText("TRAINING_STAT_TEXT", $"{diffDamage}", $"{diffHP}", $"{diffPower}"));
        yield return Wait.Frame;
        // Null chooses the hero now shown in the base, which need not be the one just celebrated.
        Load(null);
    }

    [Sample]
    void Sample() => Load(UserInfo.Instance.m_listAdvInfo.First(hero => hero.trans > 1));
}
