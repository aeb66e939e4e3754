namespace Cairnwake.Game;

/// <summary>
/// A script that plays one boss. What he does in a turn is his plan: its steps are tried in order, each once, and whatever
/// works is done before the next one is tried. How he comes in is in BossAIBase.Entrance.cs.
/// </summary>
public abstract partial class BossAIBase(Entrance? entrance = null) : AIBase
{
    /// <summary>True when it has found something to do.</summary>
    protected delegate bool Step();

    Step[]? plan;
    eCHAR_BEHAVIOR decided;

    /// <summary>
    /// The steps of a turn, in the words below. Without a plan he fights as monsters do that have no script. It is asked for as
    /// he decides first, so that SettingTurn may come into another phase.
    /// </summary>
    protected virtual Step[]? Plan => null;

    public override void Init(int typeNum, BattleObject? owner, bool bSearchingMode)
    {
        base.Init(typeNum, owner, bSearchingMode);
        (shown, isFaded) = (0, false);
    }

    public override void SettingTurn()
    {
        base.SettingTurn();
        if (Changes <= shown)
            return;
        shown = Changes;
        ShowChange();
    }

    public override eCHAR_BEHAVIOR NextBehavior()
    {
        if (m_BehaviorNum == 0)
            plan = Plan;
        if (plan is null)
            return DefaultBehavior();
        while (m_BehaviorNum < plan.Length)
            if (Try(plan[m_BehaviorNum++]))
                return decided;
        return eCHAR_BEHAVIOR.eREST;
    }

    /// <summary>What monsters without a script would do.</summary>
    protected eCHAR_BEHAVIOR DefaultBehavior() => base.NextBehavior();

    /// <summary>A mistake in one step leaves him the others.</summary>
    bool Try(Step step)
    {
        try
        {
            return step();
        }
        catch (Exception e)
        {
            Mishap.Log(this, e);
            return false;
        }
    }

    // ---- what a step can do: true when that is possible

    /// <summary>Uses a skill where it is best, or on somebody. It can't be used again in this turn.</summary>
    protected bool Use(int skill, BattleObject? on = null) => Decide(eCHAR_BEHAVIOR.eUSE_SKILL, UseActiveSkill(skill, true, on == null ? null : on.CurrentTile));

    /// <summary>Uses a skill on his own tile, whether it hits anybody there or not, and whatever it is waiting for.</summary>
    protected bool Force(int skill) => Force(skill, Owner.CurrentTile, 0);

    protected bool Force(int skill, BattleTile? aim, int area) => Decide(eCHAR_BEHAVIOR.eUSE_SKILL, UseActiveSkillByForce(skill, aim, area));

    /// <summary>Charges at whom his skill likes best.</summary>
    protected bool ChargeWith(int skill) => Decide(eCHAR_BEHAVIOR.eMOVE, UseStrengthSkill(skill, true));

    /// <summary>Goes to where a skill would reach somebody, for a later step to use it.</summary>
    protected bool GoFor(int skill) =>
        Decide(eCHAR_BEHAVIOR.eMOVE, Owner.GetBattleSkill(skill) is { } wanted && wanted.IsUsableActive(Owner.IsBoss()) && wanted.SettingMovePathForActiveSkill(false, false));

    /// <summary>Goes this way, if there is one.</summary>
    protected bool Walk(List<BattleTile>? way) => Decide(eCHAR_BEHAVIOR.eMOVE, way is { Count: > 0 } && way.TrueForAll(Owner.AddPath));

    /// <summary>Runs into the first enemy whom he can, or goes towards the nearest.</summary>
    protected bool Approach() => Decide(eCHAR_BEHAVIOR.eMOVE, DefaultMoveSetting(withGoblin: true));

    /// <summary>The same, and he runs into the nearest too.</summary>
    protected bool ApproachNearest() => Decide(eCHAR_BEHAVIOR.eMOVE, DefaultMoveSetting([.. NearestFirst(Enemies(true))]));

    /// <summary>Runs into whom that would hurt most.</summary>
    protected bool RunIntoBest()
    {
        m_Target = BestFirst(Enemies(true)).FirstOrDefault();
        return Decide(eCHAR_BEHAVIOR.eMOVE, MoveToTarget(m_Target, AP, false));
    }

    /// <summary>Goes for whom it would hurt most, as far as he gets.</summary>
    protected bool ApproachBest() => Decide(eCHAR_BEHAVIOR.eMOVE, SettingMoveTarget());

    /// <summary>Goes towards the nearest enemy without running into him.</summary>
    protected bool WalkToNearest() => Decide(eCHAR_BEHAVIOR.eMOVE, NearestFirst(Enemies(true)).Any(enemy => MoveTo(enemy, true, AP)));

    bool Decide(eCHAR_BEHAVIOR what, bool possible)
    {
        if (possible)
            decided = what;
        return possible;
    }

    // ---- what follows a step that was possible

    /// <summary>Nothing: his turn ends with it.</summary>
    protected bool Last(bool done) => GoOn(done, REST_VALUE);

    /// <summary>The same step once more.</summary>
    protected bool Again(bool done) => GoOn(done, m_BehaviorNum - 1);

    /// <summary>The one after the next.</summary>
    protected bool Skip(bool done) => GoOn(done, m_BehaviorNum + 1);

    bool GoOn(bool done, int step)
    {
        if (done)
            m_BehaviorNum = step;
        return done;
    }

    // ---- what a step may ask

    /// <summary>Of this round.</summary>
    protected static int Turn => TurnManager.Instance.CurrentTurnCount;

    /// <summary>In percent.</summary>
    protected int Health => BattleStatus.CalCurrentHPRatio(Owner);

    /// <summary>Somebody else on his side, if he still stands.</summary>
    protected BattleObject? Friend(int id) => TurnManager.Instance.GetOursideList(Owner, false).Find(friend => friend.CharacterID == id);

    /// <summary>Whether an enemy stands within so many tiles.</summary>
    protected bool IsNear(int tiles) => Enemies(true).Exists(enemy => BattleTile.CalDist(Owner.CurrentTile, enemy.CurrentTile) <= tiles);

    /// <summary>Whether he has a skill that waits for nothing.</summary>
    protected bool IsReady(int skill) => Owner.GetBattleSkill(skill) is { } own && own.CheckCoolDown();

    /// <summary>Whether he used a skill so many turns ago.</summary>
    protected bool UsedBefore(int skill, int turnsAgo = 1) => HistoryManager.Instance
        .GetMyHistoryList(TurnManager.Instance.AllTurnCount - turnsAgo, Owner, HistoryInfo.eHISTORY.eUSE_SKILL).Exists(use => use.CheckOwner(Owner) && use.CheckSkill(skill));

    // ---- when he fights in another way

    int shown;

    /// <summary>At so much of his health, in percent. His bar has a notch there.</summary>
    public virtual int[] ChangesAt => [];

    /// <summary>How many of these he is at or below.</summary>
    protected int Changes => ChangesAt.Count(at => Health <= at);

    /// <summary>As his turn begins. From now on his eyes glow.</summary>
    protected virtual void ShowChange()
    {
        SkillLooks.Show("eff_anger", "se_anger", Owner);
        if (Owner.Marks.GetAttachedEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eBOSS_EYE) == null)
            Owner.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eBOSS_EYE,
                SkillLooks.ActivateLoopEffect("eff_anger_activate_eye", Owner, ParticleEffect.eATTACHMENT_PART.eEYE, true, false));
    }

    // ---- the moments of a battle

    public virtual void EnterRound() { }

    public virtual void EndRound() { }

    /// <summary>Faded, so that heroes behind it can be seen, or whole again.</summary>
    public virtual void DirectingActive(bool bActive) { }

    /// <summary>Around the moment in which the monsters appear, when there is no entrance.</summary>
    public virtual void DirectingBefore() { }

    public virtual void DirectingAfter() { }

    public override bool IsDirectingDead() => true;

    // ---- whom he hides, and whom he has called

    /// <summary>
    /// While others act, he is seen through where he hides one of his own side, or who acts. In the raid his mode sees to that.
    /// </summary>
    public override bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation is eSITUATION.eSTART_TURN or eSITUATION.eEND_MOVE or eSITUATION.eEND_TURN && !Owner.CheckMonsterType(eBATTLE_MONSTER_TYPE.eGR_BOSS) && Owner.IsAlive())
            Fade(situation != eSITUATION.eEND_TURN && target != Owner && TurnManager.Instance.TurnObjectList.Exists(Hides));
        if (situation == eSITUATION.eCHANGE_STATE_AFTER && target == Owner && hash?.State?.State == StateBase.eSTATE.eDEAD)
            DismissHelpers();
        return base.UpdateSituation(situation, target, hash);
    }

    /// <summary>Whoever was only called goes with the last one who could have called him.</summary>
    void DismissHelpers()
    {
        List<BattleObject> side = TurnManager.Instance.GetOursideList(Owner, false).FindAll(friend => friend.IsAlive());
        if (side.Exists(friend => friend.IsBoss()))
            return;
        foreach (BattleObject helper in side)
            if (helper.Summon && helper.IsMonster())
                helper.ChangeState(StateBase.eSTATE.eDEAD);
    }

    bool Hides(BattleObject? other)
    {
        const float Waist = 50;
        return other != null && other != Owner && (other.IsMonster() || other.MyTurn) && other.IsAlive() && other.Pose.WorldPosition.Z > Owner.Pose.WorldPosition.Z && Owner.Covers(other.Pose.WorldPosition + new Vector3(0, Waist, 0));
    }

    void Fade(bool fades)
    {
        const float Faded = 0.7f;
        if (fades != isFaded)
            Owner.m_Skel.SetColor(Colour.White with { A = (isFaded = fades) ? Faded : 1 }, 0.2f, eEASE_SETUP.eEASE_SETUP_LINEAR);
    }

    bool isFaded;
}
