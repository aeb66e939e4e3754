namespace Cairnwake.Game;

partial class AIBase
{
    /// <summary>How far a sleeping monster sees, in tiles and in steps.</summary>
    public const int MONSTER_SIGHT = 3;

    const string LINK_AREA_NAME = "square1";
    const float ShockTime = 0.1f;

    /// <summary>Asleep: it rests until it notices an enemy.</summary>
    public bool SearchingMode { get; set; }

    public virtual bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (!SearchingMode || Owner.IsPlayerside(true, true))
            return false;
        switch (situation)
        {
            case eSITUATION.eMOVING when hash?.Tile != null && !Owner.IsTeam(target):
                UpdateSight(target, hash.Tile);
                break;
            case eSITUATION.eDAMAGED_AFTER when hash?.DamageInfo is { } hit && hit.Target == Owner:
                Owner.World.Routines.Run(WakeUp(target), Owner.Object);
                break;
            case eSITUATION.eSUMMON_CREATURE_AFTER when target != null:
                UpdateSight(target, target.CurrentTile);
                break;
            case eSITUATION.eSTART_TURN or eSITUATION.eEND_MOVE or eSITUATION.eUSING_SKILL_AFTER:
                UpdateALLSight();
                break;
        }
        return false;

        Steps WakeUp(BattleObject? by)
        {
            yield return Wait.Game(ShockTime);
            UpdateSight(by);
        }
    }

    /// <summary>Looks for every enemy.</summary>
    public void UpdateALLSight()
    {
        if (!SearchingMode || Owner.IsPlayerside(true, true))
            return;
        foreach (BattleObject enemy in Enemies(true))
            UpdateSight(enemy, enemy.CurrentTile);
    }

    /// <summary>Wakes when the tile, where somebody is, is in sight.</summary>
    public void UpdateSight(BattleObject? target, BattleTile? tile)
    {
        if (SearchingMode && Owner.IsAlive() && !Owner.IsPlayerside(true, true) && Sees(tile))
            UpdateSight(target);
    }

    /// <summary>Wakes, and with it all whom that would wake.</summary>
    public void UpdateSight(BattleObject? target)
    {
        List<BattleObject> woken = [];
        LinkSight(woken, Owner, Friends());
        if (!woken.Contains(Owner))
            woken.Add(Owner);
        foreach (BattleObject one in woken)
            one.GetAI<AIBase>()?.SearchedTarget(target, true);
        TurnManager.Instance.RefreshCurrentTurnList();
    }

    /// <summary>A neighbour always; others when the way to them is short as well.</summary>
    bool Sees(BattleTile? tile) => BattleTile.CalDist(Owner.CurrentTile, tile) is var dist && (dist == 1 || dist <= MONSTER_SIGHT && IsWithin(Owner.CurrentTile, tile, MONSTER_SIGHT));

    static bool IsWithin(BattleTile? from, BattleTile? to, int steps) => BattleMapManager.Instance.BattleMap.Alive()?.FindPath(from, to, null, true) is { } way && way.Count <= steps;

    /// <summary>Friends beside somebody who wakes do so too, and those at the corners if they can be reached; then theirs.</summary>
    static void LinkSight(List<BattleObject> outList, BattleObject? linkCharacter, List<BattleObject> oursideList)
    {
        if (linkCharacter == null || linkCharacter.CurrentTile == null)
            return;
        List<BattleTile> near = AreaManager.Instance.GetBattleArea(LINK_AREA_NAME, linkCharacter.CurrentTile, 0);
        foreach (BattleObject friend in oursideList)
        {
            if (friend == linkCharacter || friend.CurrentTile == null || outList.Contains(friend))
                continue;
            if (BattleTile.CalDist(friend.CurrentTile, linkCharacter.CurrentTile) != 1 && !(near.Contains(friend.CurrentTile) && IsWithin(linkCharacter.CurrentTile, friend.CurrentTile, 2)))
                continue;
            outList.Add(friend);
            LinkSight(outList, friend, oursideList);
        }
    }

    /// <summary>Wakes the owner, who turns to whom it noticed. Others may do so too, as when an alarm goes off.</summary>
    public void SearchedTarget(BattleObject? target, bool bApplyEffect)
    {
        if (!SearchingMode || !Owner.IsAlive() || Owner.Status.CurrentHP <= 0)
            return;
        if (target != null)
            Owner.LookAt(target);
        SearchingMode = false;
        if (!bApplyEffect)
            return;
        ObjectFactory.ActiveAutoParticleEffect("DungeonEffect", "eff_detection", true, Owner, ParticleEffect.eATTACHMENT_PART.eHEAD, true, false);
        SkillLooks.PlayBattleES("se_detection");
    }
}
