namespace Cairnwake.Game;

/// <summary>
/// Somebody who fights along and whom nobody commands: whom a quest is about, or what a skill has put up. Each hit takes
/// one point of its health, nobody strikes it in passing, and some of its skills act by themselves as its turn begins.
/// </summary>
public sealed class BattleNPC : BattleCharacter
{
    bool m_bAddableBuff = true, m_bAddableStatusEffect = true, m_bShowableDetailInfo = true;

    public override bool IsNPC() => true;
    public override bool IsMoveAttackable() => false;
    public override bool IsAddableBuff() => m_bAddableBuff;
    public override bool IsAddableStatusEffect() => m_bAddableStatusEffect;
    public override bool IsShowableDetailInfo() => m_bShowableDetailInfo;

    // Until it is set up for another battle.
    public void SetAddableBuff(bool bAddable) => m_bAddableBuff = bAddable;
    public void SetAddableStatusEffect(bool bAddable) => m_bAddableStatusEffect = bAddable;
    public void SetShowableDetailInfo(bool bShowable) => m_bShowableDetailInfo = bShowable;

    protected override bool SettingObjectDetail(
        eBATTLE_OBJECT_TYPE objType, int id, BattleStatus status, BattleTile? tile, int group, bool bPlayable, bool bSummon, SettingArgs? args)
    {
        m_bAddableBuff = m_bAddableStatusEffect = m_bShowableDetailInfo = true;
        bool done = base.SettingObjectDetail(objType, id, status, tile, group, bPlayable, bSummon, args);
        Job = (int)eCHAR_JOB.eNONE;
        DamageValueOne = EnableSimpleInfo = true;
        return done;
    }

    /// <summary>In the lessons of the first battle nothing can happen to it.</summary>
    public override bool Damaged(DamageInfo? dmgInfo)
    {
        if (dmgInfo is not null && dmgInfo.IsReflectableDamaged())
        {
            DamageValueZero |= PlayManager.Instance.IsFirstBattle;
            dmgInfo.ClearRatio();
            dmgInfo.SetValue(1);
        }
        return base.Damaged(dmgInfo);
    }

    protected override Steps StartTurn_C()
    {
        yield return Run(Suffer_C());
        if (CurrentStateType == StateBase.eSTATE.eDEAD || !MyTurn)
            yield break;
        if (!IsProhibitSkill() && !IsGuarded())
            foreach (BattleSkillBase skill in m_MyBattleSkills.FindAll(skill => skill.CheckCoolDown() && skill.IsQuestNPCSkill()))
                yield return TurnManager.Instance.Run(skill.NPCSkill_C());
        if (LosesTurn() is { } lost)
        {
            yield return Run(lost);
            yield break;
        }
        PlayManager.Instance.Hud.SettingBehaviorBar(this, true);
        ChangeState(StateBase.eSTATE.eTURN);
    }

    /// <summary>With somebody of the player's side beside it, it needs no skills of its own.</summary>
    bool IsGuarded() =>
        AreaManager.Instance.GetBattleArea("square1", CurrentTile, 0).Exists(tile => tile.m_BattleObject != null && tile.m_BattleObject.IsPlayerside(true, true));
}
