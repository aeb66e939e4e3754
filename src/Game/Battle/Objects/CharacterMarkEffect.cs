namespace Cairnwake.Game;

/// <summary>The ring under the one who acts or is chosen. There is only one.</summary>
public sealed class CharacterMarkEffect : Singleton<CharacterMarkEffect>
{
    ParticleEffect? m_ParticleEffect;

    /// <summary>Puts it under somebody who lives; otherwise nobody has it. A boss's death is not disturbed.</summary>
    public void SettingMark(bool bActive, BattleObject? battleObj)
    {
        if (PlayManager.Instance.HasReserveBossDeadInfo())
            return;
        OffEffect();
        if (bActive && battleObj != null && battleObj.IsAlive())
            OnEffect(battleObj);
    }

    void OnEffect(BattleObject battleObj)
    {
        string name = battleObj.MyTurn && !battleObj.IsMovable() ? "eff_select_deactivate"
            : !battleObj.IsPlayerside(true, true) ? "eff_select_activate_enemy"
            : battleObj.IsNPC() || battleObj.Summon ? "eff_select_activate_npc"
            : "eff_select_activate_ally";
        m_ParticleEffect = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", name, false);
        if (m_ParticleEffect == null || battleObj.CurrentTile == null)
            return;
        m_ParticleEffect.Position = battleObj.CurrentTile.GetEffectPos() + new Vector3(0, 0, 0.5f);
        m_ParticleEffect.Play();
    }

    public void OffEffect()
    {
        ObjectFactory.DeactiveParticleEffect(m_ParticleEffect, true);
        m_ParticleEffect = null;
    }
}
