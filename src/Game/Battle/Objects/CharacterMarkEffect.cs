namespace Cairnwake.Game;

/// <summary>The ring under the one who acts or is chosen. There is only one.</summary>
public sealed class CharacterMarkEffect : Singleton<CharacterMarkEffect>
{
    readonly StandingEffect m_ParticleEffect = new();

    /// <summary>Puts it under somebody who lives; otherwise nobody has it.</summary>
    public void SettingMark(bool bActive, BattleObject? battleObj)
    {
        if (bActive && battleObj != null && battleObj.IsAlive() && battleObj.CurrentTile != null)
            m_ParticleEffect.Show(LookFor(battleObj), battleObj.PlaceOn(battleObj.CurrentTile) + new Vector3(0, 0, 0.5f));
        else
            m_ParticleEffect.Off();
    }

    static string LookFor(BattleObject battleObj) =>
        battleObj.MyTurn && !battleObj.IsMovable() ? "eff_select_deactivate"
        : !battleObj.IsPlayerside(true, true) ? "eff_select_activate_enemy"
        : battleObj.IsNPC() || battleObj.Summon ? "eff_select_activate_npc"
        : "eff_select_activate_ally";
}
