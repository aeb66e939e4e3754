using WebMassage;

namespace Cairnwake.Game;

/// <summary>
/// A guild's battle against the boss of the week, of which all harm counts. The boss is so large that heroes behind it would
/// not be seen: it fades as long as somebody stands there, or is about to go there.
/// </summary>
[RulesOf(eMODE.eGUILD_RAID)]
public sealed class GuildRaidMode : ScoreMode
{
    const float Faded = 0.3f;

    /// <summary>The tiles that the boss hides, counted from its own.</summary>
    static readonly (int X, int Y)[] Hidden =
        [(0, 0), (1, 0), (0, 1), (1, 1), (-1, 1), (0, 2), (-1, 2), (-2, 2), (-1, 3), (-2, 3), (-3, 3), (-2, 4), (-3, 4)];

    bool bBackPlayer;

    static GuildRaidInfo Raid => ((GuildRaidGoal)Battle.Goal!).Raid;

    public override void CreateBattleMap() => BattleMapManager.Instance.CreateBattleMap(UtilFunc.GetMapBundleName(Raid.mapName), Raid.mapName);

    public override int GetTurnLimit() => Raid.TurnLimit;

    public override int GetStartDir(Json json) => Raid.advSpawnDir;

    protected override bool IsLeader(BattleCharacter unit) => unit.CheckMonsterType(eBATTLE_MONSTER_TYPE.eGR_BOSS);

    protected override bool HasBossBanner => true;

    public override void ShowGoal(BattleHud hud) => hud.ShowGoal(Battle.Goal!.Task);

    public override void SettingRoundObjects()
    {
        base.SettingRoundObjects();
        Fade(false);
    }

    protected override void EachFrame()
    {
        if (m_BossObject.Alive() is { } boss && boss.CurrentTile != null && HidesSomebody(boss, boss.CurrentTile) != bBackPlayer)
            Fade(!bBackPlayer);
    }

    /// <summary>In its own turn it is seen.</summary>
    static bool HidesSomebody(BattleCharacter boss, BattleTile place) => TurnManager.Instance.CurrentTurnObject.Alive() is { } acting && acting != boss
        && Array.Exists(Hidden, behind => place.Away(behind.X, behind.Y).Alive() is { } tile
            && (tile == acting.CurrentTile || acting.MovePath.Contains(tile)
                || tile.m_BattleObject.Alive() is { ObjectType: eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_FLAME_SPHERE }));

    void Fade(bool fades)
    {
        bBackPlayer = fades;
        if (m_BossObject.Alive() is not { } boss)
            return;
        boss.m_Skel.SetColor(Colour.White with { A = fades ? Faded : 1 });
        boss.GetAI<BossAIBase>()?.DirectingActive(!fades);
    }

    /// <summary>All of its health is gone with it, whatever took the last of it.</summary>
    protected override PacketBase Result() => TurnManager.Instance.HasPlayer() && !TurnManager.Instance.HasEnemy()
        ? new CLEAR_GR(MaxScore, CLEAR_GR.eEND_TYPE.eREWARD)
        : new CLEAR_GR(TotalScore, CLEAR_GR.eEND_TYPE.eGAME_OVER);

    /// <summary>What has been done counts.</summary>
    public override PacketBase Surrender(bool isHome) => new CLEAR_GR(TotalScore, isHome ? CLEAR_GR.eEND_TYPE.eEND_HOME : CLEAR_GR.eEND_TYPE.eEND_STAGE);
}
