using WebMassage;

namespace Cairnwake.Game;

/// <summary>The battle against the scarecrow, which only counts how hard it is hit. Each step of the score brings its reward.</summary>
[RulesOf(eMODE.eSCARECROW)]
public sealed class ScarecrowMode : ScoreMode
{
    static ScarecrowEventManager Event => ScarecrowEventManager.Instance;

    /// <summary>The reward that comes next, after those of earlier days.</summary>
    ScarecrowReward? currentRewardInfo => Event.GetRewardInfo(Math.Max(TotalScore, UserInfo.Instance.ScarecrowVal));

    public override void CreateBattleMap() => BattleMapManager.Instance.CreateBattleMap("BattleMapForest", "forest_1");

    public override int GetTurnLimit() => Event.MaxTurn;

    public override int GetStartDir(Json json) => Event.PlayerSpawnId;

    protected override bool IsBossRound => false;

    /// <summary>It stands fast, and can bear as much as there is to win.</summary>
    protected override void TakeLeader(BattleCharacter leader)
    {
        base.TakeLeader(leader);
        leader.ProhibitionChangeTile = true;
        leader.AIMachine.StopSearching();
        leader.Status.SettingForcedValue(eSTATUS.eHP, Event.MaxScore);
        leader.UpdateStatus();
        leader.Status.CurrentHP = leader.Status.MaxHP;
    }

    public override void ShowGoal(BattleHud hud) => hud.ShowScore(currentRewardInfo, TotalScore, 0);

    /// <summary>A blow may bring several rewards at once. Those of earlier days don't come again.</summary>
    public override void AddScore(int addDmgValue)
    {
        int before = Math.Max(TotalScore, UserInfo.Instance.ScarecrowVal);
        base.AddScore(addDmgValue);
        Battle.Hud.ShowScore(currentRewardInfo, TotalScore, Event.RewardsBetween(before, TotalScore).Sum(reward => reward.RewardVal[0]));
    }

    protected override PacketBase Result() => new CLEAR_SCARECROW(TotalScore, IsReward: true);

    /// <summary>What has been done counts.</summary>
    public override PacketBase Surrender(bool isHome) => new CLEAR_SCARECROW(TotalScore, IsReward: false);
}
