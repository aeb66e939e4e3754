/*
 * One use of the skill puts a buff on its owner, and the next use, made while that buff stands,
 * strikes the area and takes it off. The buff alone tells which half comes: IsCharged asks for it,
 * and area, Prepared and use all follow IsCharged. Struck lowers the count through SetTurnCount,
 * which also sets the number shown over the owner's head. A subclass that overrides Breathe has to
 * call LetGo at its end, as otherwise the buff could outlast the fire and the next use would
 * breathe again.
 */
namespace BattleSkill;

/// <summary>
/// Draws breath at its first use, and breathes fire on its area at the next. Each hit that hurts its owner meanwhile counts down
/// over his head.
/// </summary>
public abstract class BreathSkill(string sign, string count, string flame) : BattleSkillBase
{
    const int MAX_TURN = 2;

    ParticleEffect? m_EffTurnCount;

    /// <summary>How many hits he still bears.</summary>
    public int TurnCount { get; private set; }

    public bool IsCharged => Owner.BuffMachine.Buffs.GetSkillBuff(this) is not null;

    /// <summary>
    /// Value1 rounded and held between 0 and 2, so 5 gives 2 and -1 gives 0.
    /// </summary>
    int Patience => Math.Clamp(Round(Value1), 0, MAX_TURN);

    public override void Init()
    {
        base.Init();
        TurnCount = Patience;
    }

    public override void Release()
    {
        base.Release();
        End(ref m_EffTurnCount);
    }

    public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => IsCharged ? base.GetSkillArea(stdTile, index) : [Owner.CurrentTile!];

    public override List<BattleTile> Prepared => IsCharged ? Around() : [];

    public override Steps UseSkillBase_C(List<BattleTile> skillArea) => IsCharged ? Breathe(skillArea) : DrawBreath();

    Steps DrawBreath()
    {
        Show(sign, "se_dragon", Owner);
        End(ref m_EffTurnCount);
        m_EffTurnCount = ActivateLoopEffect(count, Owner, ParticleEffect.eATTACHMENT_PART.eHEAD, false, false);
        if (m_EffTurnCount != null)
            Shine(m_EffTurnCount); // nobody's bar hides it
        SetTurnCount(Patience);
        SkillBuff breath = CreateSkillBuff(true);
        // Tied to the buff, so the number goes with it and Breathe need not remove it.
        breath.SettingEndEvent(_ => End(ref m_EffTurnCount));
        Bless(Owner, breath);
        yield break;
    }

    protected override bool Struck(BattleObject? attacker, DamageInfo hit)
    {
        // The count stops at zero and later hits show nothing. Reaching zero does not take the
        // buff off here.
        if (IsCharged && TurnCount > 0)
        {
            Show(sign, "se_dragon", Owner);
            SetTurnCount(TurnCount - 1);
        }
        return false;
    }

    void SetTurnCount(int left)
    {
        TurnCount = left;
        m_EffTurnCount.Alive()?.SetInteger("Turn", left);
    }

    protected virtual Steps Breathe(List<BattleTile> skillArea)
    {
        BattleCamera.Shake(10, 0.5f);
        Show(flame, "se_dragon_flame", ((Spot)Owner).InFront());
        yield return Wait.Game(0.8f);
        Strike(Foes(skillArea), Value2);
        LetGo();
    }

    protected void LetGo() => Owner.BuffMachine.Buffs.Remove(this);
}
