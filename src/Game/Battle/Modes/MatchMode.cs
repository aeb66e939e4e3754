using WebMassage;

namespace Cairnwake.Game;

/// <summary>
/// Two players' teams meet, and the game plays the absent one. Whoever stands alone has won; after so many turns it is the
/// team that has kept more of its health.
/// </summary>
public abstract class MatchMode : BattleModeBase
{
    public const int TURN_LIMIT = 10;

    static PlayManager Battle => PlayManager.Instance;

    public override bool IsPVPMode() => true;

    public override int GetTurnLimit() => TURN_LIMIT;

    /// <summary>Or one would wait for one's turn.</summary>
    public override void ShowGoal(BattleHud hud) => hud.ShowGoal(TextManager.Instance.GetClientText("ARENA_HINT"));

    /// <summary>Says how it ended, and leads to the result.</summary>
    protected abstract void Tell(bool isWon);

    // ---- the way in

    public override void CreateBattleMap() => BattleMapManager.Instance.CreateBattleMap("BattleMapDungeon", "arena_1");

    public override void FirstBGM() => SoundManager.Instance.PlayBGM("BgmBattle", "bgm_battle_02", true);

    public override void InitBeforeEnter(bool bFirstEnter)
    {
        Battle.Release();
        InitBeforeEnterDefault(true);
        Battle.Hud.PrepareLeader(1);
    }

    protected override Steps Opening_C(BattleHud hud)
    {
        yield return Run(hud.MeetOpponent_C());
        yield return Run(base.Opening_C(hud));
        yield return Wait.Game(1);
    }

    public override void SettingRoundObjects()
    {
        if (PVPManager.Instance.Seed is not 0 and var seed)
            World.Chance.Seed(seed);
        SettingBattleObjectForPVP();
    }

    protected override RoundSign Sign => new(RoundSign.eKIND.eARENA);

    public override void EnterRound()
    {
        Battle.EndBattle = false;
        BattleMapManager.Instance.EntryToBattleMap();
        ObjectDirecting(true, null, true, true, true);
    }

    // ---- the end

    /// <summary>It may be asked only once after the end. When nobody stands any more, the player has won.</summary>
    public override bool CheckEndBattle()
    {
        TurnManager turns = TurnManager.Instance;
        bool isLate = turns.CurrentTurnCount > TURN_LIMIT;
        if (!isLate && turns.HasEnemy() && turns.HasPlayer())
            return false;
        Run(EndBattle_C(isLate ? CheckHPConditionWin() : !turns.HasEnemy()));
        return true;
    }

    /// <summary>Who has fallen counts with all that he had. In a draw the defence holds.</summary>
    public static bool CheckHPConditionWin() =>
        Left(Battle.CurrentPlayerInfoList.Select(player => player.Status)) > Left(PVPManager.Instance.CurrentUserInfo?.ArenaCharacterList.Select(hero => hero.Status) ?? []);

    /// <summary>In percent.</summary>
    static int Left(IEnumerable<BattleStatus?> team)
    {
        (float now, float most) = (0, 0);
        foreach (BattleStatus hero in team.OfType<BattleStatus>())
            (now, most) = (now + hero.CurrentHP, most + hero.MaxHP);
        return most == 0 ? 0 : (int)MathF.Round(now / most * 100);
    }

    Steps EndBattle_C(bool isWon)
    {
        Battle.GoOnAt(PlayManager.DEFAULT_SPEED);
        Battle.Hud.SetActive(false);
        BattleCamera.GlideTo(Vector2.Zero, 0.6f);
        BattleCamera.Zoom(DungeonCamera.REWARD_ORTHO_SIZE, 0.6f);
        yield return Wait.Game(1);
        Tell(isWon);
    }
}

/// <summary>A match for score and rank.</summary>
[RulesOf(eMODE.eARENA)]
public sealed class ArenaMode : MatchMode
{
    protected override void Tell(bool isWon) => PlayManager.Instance.Hud.Tell(isWon ? new WIN_ARENA_MATCH() : new LOSE_ARENA_MATCH(IsReward: true, IsHome: true));

    public override PacketBase Surrender(bool isHome) => new LOSE_ARENA_MATCH(IsReward: false, isHome);
}

/// <summary>A match between friends, of which nobody else hears.</summary>
[RulesOf(eMODE.eFRIENDSHIP_MATCH)]
public sealed class FriendShipMatchMode : MatchMode
{
    protected override void Tell(bool isWon)
    {
        BattleCamera.HoldStill();
        PlayManager.Instance.Hud.OpenResult(new BattleReward(Json.Parse($$"""{"arenaResult":"{{(isWon ? 1 : 0)}}"}""")));
    }
}
