namespace Cairnwake.Game;

/// <summary>A flock comes down beside the heroes. The feat is to defeat all of it with one move or skill.</summary>
public sealed class DarkBats() : RandomBattleBase(feat: 214)
{
    /// <summary>All were alive when the last move or skill began.</summary>
    bool m_bEnableAchieve;

    static IEnumerable<BattleObject> Flock => Turns.TurnObjectList.Where(unit => unit.IsMonster());
    static bool IsAllBatsAlive => !Battle.Fallen.HasDeadGroup(BattleObject.DEFAULT_MONSTER_GROUP) && Flock.All(bat => bat.IsAlive());
    static bool IsAllBatsDead => !Flock.Any(bat => bat.IsAlive());

    public override void SettingBattleObject(Json spawns)
    {
        PlaceHeroes(BackToBack);
        int side = World.Current.Chance.Int(0, 7);
        TurnToMiddle(PlaceMonsters(spawns, Area(side < Middle ? side : side + 1)));
        m_bEnableAchieve = true;
    }

    public override void UpdateSituation(eSITUATION eSituation, BattleObject? ownerObj, SituationArgs? hash)
    {
        if (!m_bEnableAchieve || ownerObj == null || ownerObj.Group != BattleObject.PLAYER_GROUP
            || eSituation is not (eSITUATION.eSTART_TURN or eSITUATION.eSTART_MOVE or eSITUATION.eEND_TURN or eSITUATION.eEND_MOVE or eSITUATION.eUSING_SKILL_AFTER))
            return;
        m_bEnableAchieve = IsAllBatsAlive;
        if (eSituation is not (eSITUATION.eSTART_TURN or eSITUATION.eSTART_MOVE) && IsAllBatsDead)
            Achieve();
    }
}
