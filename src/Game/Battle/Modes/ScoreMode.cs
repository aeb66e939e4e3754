namespace Cairnwake.Game;

/// <summary>
/// A battle that counts how much harm is done to one foe. There is no defeat: it is over after the last turn, with that foe, or
/// with the last hero.
/// </summary>
public abstract class ScoreMode : RoundMode
{
    int health;

    public int TotalScore { get; private set; }

    /// <summary>Nobody can lose more than he has.</summary>
    public override int MaxScore => health;

    protected override bool IsAwake => true;

    public override void SettingRoundObjects()
    {
        TotalScore = 0;
        base.SettingRoundObjects();
        health = m_BossObject.Alive()?.Status.MaxHP ?? 0;
    }

    public override void UpdateSituation(eSITUATION eSituation, BattleObject? ownerObj, SituationArgs? hash)
    {
        if (eSituation == eSITUATION.eDAMAGED_AFTER && ownerObj != null && ownerObj == m_BossObject && hash?.DamageInfo is { } hit && hit.Target == m_BossObject && hit.IsDamage())
            AddScore(hit.GetValue());
        else if (eSituation == eSITUATION.eDEAD_CHARACTER && ownerObj != null && ownerObj == m_BossObject)
            AddScore(MaxScore); // what was added to the last blow is told nowhere else
    }

    public virtual void AddScore(int addDmgValue) => TotalScore = Math.Min(TotalScore + addDmgValue, MaxScore);

    public override bool CheckEndBattle()
    {
        TurnManager turns = TurnManager.Instance;
        if (turns.HasPlayer() && turns.HasEnemy() && turns.AllTurnCount <= GetTurnLimit())
            return false;
        BattleMapManager.Instance.EndBattleMap();
        return true;
    }
}
