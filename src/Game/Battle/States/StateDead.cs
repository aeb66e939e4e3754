namespace Cairnwake.Game;

/// <summary>
/// Dies: loses what held it, falls, and leaves the battle. Nobody else acts before that has been seen. A boss's death is
/// shown later, by a copy of its figure.
/// </summary>
public sealed class StateDead(BattleCharacter owner) : StateCharacterBase(eSTATE.eDEAD, owner)
{
    public const int MAX_DROP_COUNT = 3;

    bool bMyTurn, m_bBoss;

    protected override void Init()
    {
        PlayManager battle = PlayManager.Instance;
        TurnManager turns = TurnManager.Instance;
        m_bBoss = m_Character.CheckMonsterType(eBATTLE_MONSTER_TYPE.eBOSS, eBATTLE_MONSTER_TYPE.eGR_BOSS) && m_Character.AIMachine.AI.IsDirectingDead();
        m_Character.Status.CurrentHP = 0;
        m_Character.BuffMachine.Release();
        m_Character.ReleaseRelationSkillBuffDebuff();
        m_Character.SetAnimation(GlobalVariable.STR_ANI_DEAD1, false);
        if (m_bBoss)
        {
            m_Character.AddAnimation(GlobalVariable.STR_ANI_DEAD1_LOOP, true);
            ShowLater(turns.CurrentTurnObject);
        }
        else
        {
            m_Character.AddAnimation(GlobalVariable.STR_ANI_DEAD2, false);
            SkillLooks.PlayBattleES("se_disable");
        }
        turns.AddWaitObject(m_Character);
        m_Character.SetOff(); // he is seen for a while yet, and where others go must not depend on how long
        if (battle.IsBattleMode(BattleModeBase.eMODE.eSTAGE))
            UserInfo.Instance.CheckDeadObject(m_Character);
        bMyTurn = turns.CurrentTurnObject == m_Character;
        if (bMyTurn)
            battle.Hud.SetActiveBottomBar(false);
        Mishap.Let(m_Character, TellOthers);
        // On the turns, not on the unit: its object is hidden before the last steps.
        turns.Run(Leave(m_Character.ObjectCreateNum));
    }

    /// <summary>Those who were tied to it: its coffin, whom its bomb reaches, and whom it had provoked.</summary>
    void TellOthers()
    {
        if (m_Character.CoffinObject.Alive() is { } coffin && coffin.IsAlive())
            coffin.ChangeState(eSTATE.eDEAD);
        m_Character.CoffinObject = null;
        if (m_Character.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eWATER_BOMB))
            m_Character.StatusEffectMachine.BlowWaterBomb();
        foreach (BattleObject unit in TurnManager.Instance.TurnObjectList.ToArray())
            if (unit.StatusEffectMachine.CurrentStatusEffect is { Type: eSTATUS_EFFECT.ePROVOKE } anger && anger.Caster == m_Character)
                unit.StatusEffectMachine.RecoveryStatusEffects(false);
    }

    /// <summary>Whoever thinks about what to do next watches first. All others watch when they have done what they do.</summary>
    void ShowLater(BattleObject? acting)
    {
        StateBase? thinks = acting != null && acting.CurrentStateType == eSTATE.eTURN ? acting.StateMachine.CurrentState : null;
        if (thinks is not null)
            acting!.ChangeState(eSTATE.eWAIT);
        PlayManager.Instance.BossDeaths.AddReserveBossDeadInfo(m_Character);
        if (thinks is not null)
            TurnManager.Instance.WaitBossDead(acting!, thinks);
    }

    /// <summary>What is seen of its fall. If that breaks off, it is gone all the same.</summary>
    Steps Fall(int life)
    {
        while (IsHere() && m_Character.m_Skel.CurrentAniName == GlobalVariable.STR_ANI_DEAD1 && !m_Character.m_Skel.IsCompleteAnimation())
            yield return Wait.Frame;
        SkillLooks.ActivateEffect("eff_dead", m_Character, ParticleEffect.eATTACHMENT_PART.eROOT, true, false);
        while (IsHere() && !m_Character.m_Skel.IsCompleteAnimation())
            yield return Wait.Frame;
        if (bMyTurn)
            yield return Wait.Game(0.5f);

        // Somebody may have taken it away meanwhile, or somebody else may have its figure.
        bool IsHere() => m_Character != null && m_Character.ObjectCreateNum == life && m_Character.Object.Active;
    }

    Steps Leave(int life)
    {
        if (!m_bBoss)
            yield return TurnManager.Instance.Run(Fall(life));
        if (m_Character == null || m_Character.ObjectCreateNum != life)
            yield break;
        PlayManager battle = PlayManager.Instance;
        TurnManager turns = TurnManager.Instance;
        if (m_Character.RandomObjType == eRANDOM_OBJECT_TYPE.eGOBLIN && battle.CurrentBattleMode.Alive() is { } mode)
            Mishap.Let(mode, () => mode.GoblinDied(m_Character));
        turns.RemoveWaitObject(m_Character);
        battle.Fallen.AddDeadCharacter(m_Character);
        m_Character.ReturnObject();
        HistoryManager.Instance.AddHistory(m_Character, false);
        battle.Hud.RefreshOrder();
        if (bMyTurn && !turns.IsSkillDirectingCaster(m_Character))
            turns.ExecuteTurnObject(false);
    }
}
