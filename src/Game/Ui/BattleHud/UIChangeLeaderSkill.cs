/*
 * Lets the player change the leader in the midst of a battle. The button that opens calls
 * ShowChangeLeaderSkill, which gives the other jobs to the buttons, unfolds them step by step and
 * then watches for a touch elsewhere. A click on one of them sets the leader and calls Init of the
 * bar, which in turn calls Init here and so folds the list. Init is the one way to close, and it
 * also stops whatever still runs.
 */
using static Cairnwake.Game.StateBase.eSTATE;

namespace Cairnwake.Game;

/// <summary>Unfolds the skills of the other leaders, over the current one's. Whoever is chosen leads from now on, in later battles too.</summary>
public sealed class UIChangeLeaderSkill : Component
{
    const float Unfolding = 0.5f, BetweenTwo = 0.08f;

    [FromLayout] public BtnChangeLeaderSkill btnOpen;
    [FromLayout] public BtnChangeLeaderSkill[] btnSkill;
    [FromLayout] public Picture bg;
    [FromLayout] public SceneObject layoutSkill;

    /// <summary>Closes the list at once.</summary>
    public void Init()
    {
        // Steps and moves are stopped before the poses are set, or an unfolding under way would go
        // on changing them.
        StopAll();
        bg.Pose.StopMoves();
        btnOpen.Pose.StopMoves();
        layoutSkill.Active = false;
        btnOpen.Pose.Position = new Vector3(0, 15, 0);
        btnOpen.Pose.Angles = new Vector3(0, 0, 90);
    }

    public void ShowChangeLeaderSkill()
    {
        // Read before Init, which hides the layout. This makes a second click on the opening
        // button close the list.
        bool wasOpen = layoutSkill.Active;
        Init();
        if (wasOpen)
            return;
        bg.Pose.Scale = new Vector3(1, 0, 1);
        eCHAR_JOB current = PlayManager.Instance.GetCurrentLeaderInfo()?.Job ?? eCHAR_JOB.eFIGHTER;
        int next = 0;
        // Needs at least as many buttons as there are jobs besides the current one. With four jobs
        // and the second leading, buttons 0, 1 and 2 get the first, third and fourth.
        for (eCHAR_JOB job = eCHAR_JOB.eFIGHTER; job < eCHAR_JOB.eCOUNT; job++)
            if (job != current)
                btnSkill[next++].Load((int)job);
        Run(ShowChangeLeaderSkill_C());
    }

    Steps ShowChangeLeaderSkill_C()
    {
        foreach (BtnChangeLeaderSkill button in btnSkill)
            button.Object.Active = false;
        layoutSkill.Active = true;
        bg.Pose.ScaleYTo(1, Unfolding, Curve.CubicOut);
        btnOpen.Pose.MoveYTo(bg.Height - 5, Unfolding, Curve.CubicOut);
        btnOpen.Pose.Angles = new Vector3(0, 0, 270);
        // From the last button to the first: with three, number 2 appears after 0.08 seconds, 1
        // after 0.16 and 0 after 0.24, while the background is still growing.
        for (int i = btnSkill.Length; i-- > 0;)
        {
            yield return Wait.Game(BetweenTwo);
            btnSkill[i].Object.Active = true;
        }
        yield return Wait.Frame;
        // While the main tutorial is active nobody watches the touches, so the list stays open
        // until Init is called.
        if (!UIManager.Instance.IsMainTutorialActive())
            Run(Close());
    }

    /// <summary>A touch on anything else closes it.</summary>
    Steps Close()
    {
        // The opening button is of this type too, so touching it doesn't end the wait; its click
        // closes the list instead. No focus at all ends it.
        while (World.Touches.Focus.Alive() is { } focus && focus.Get<BtnChangeLeaderSkill>() != null)
            yield return Wait.Frame;
        // StopAll in there also stops these very steps, so nothing may follow.
        Init();
    }
}

/// <summary>Opens the list of leaders, or is one of them.</summary>
public sealed class BtnChangeLeaderSkill : Component
{
    public enum eTYPE { eOPEN, eSKILL }

    [FromLayout(Optional = true)] public Picture? IconSkill;

    public eTYPE eType;

    public int eJob { get; private set; }

    static PlayManager Battle => PlayManager.Instance;
    static UICamPanel Hud => UIManager.Instance.UICamPanel!;

    protected override void Created()
    {
        if (eType == eTYPE.eOPEN)
            Object.Add<BtnAnimation>().SetAnimation(BtnAnimation.eTYPE.eBUTTON, Object, null);
        else
            Object.Add<HoldToExplain>().Explain = () => Hud.OnOffLeaderSkillDetailInfo(true, eJob);
    }

    public void Load(int job)
    {
        eJob = job;
        IconSkill!.Image = UI_LeaderSkill.RESOURCE_NAMES[job];
    }

    protected override void Clicked()
    {
        if (Battle.EndBattle || Battle.IsFirstBattle
            || TurnManager.Instance.CurrentTurnObject.Alive() is not { } hero || !hero.IsAlive() || !hero.IsPlayerside(true, true) || !hero.IsControllable())
            return;
        SoundManager.PlayUi("se_button");
        UI_Battle_AP bar = Hud.BattleAPBottomBar;
        if (eType == eTYPE.eOPEN)
        {
            bar.UIChangeLeaderSkill.ShowChangeLeaderSkill();
            return;
        }
        // The leader comes first, because Init of the bar reads the current one. The count is
        // handed back unchanged: a change of leader neither costs nor gains a use.
        Battle.SetCurrentLeaderInfo((eCHAR_JOB)eJob);
        bar.Init(Battle.LeaderSkillCount);
        // A hero who is choosing for the leader's skill is taken out of that and led through idle
        // back into his turn.
        if (hero.StateMachine.CurrentState is StateLeaderSkill { IsChoosing: true })
        {
            hero.CancelStrengthSkill();
            hero.ChangeState(eIDLE);
            hero.ChangeState(eTURN);
        }
    }
}
