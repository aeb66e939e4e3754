using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>A match against another player's defence: a new one, or one to be avenged. Without either it is the player's own defence.</summary>
[GoalOf(BattleModeBase.eMODE.eARENA, Name = "BATTLE_MODE_NAME_ARENA", IsForFive = true, OpenedBy = OpeningStage.Arena, Lobby = typeof(WebMassage.ENTER_ARENA_LOBBY))]
public sealed record ArenaGoal(int MatchUserId = 0, int RevengeMatchId = 0) : BattleGoal
{
    public override string Name => Texts.GetClientText("BATTLE_NAME_ARENA");

    public override (ePAY_TYPE Goods, int Count) Price => (ePAY_TYPE.eARENA_KEY, 1);

    protected override bool IsForFew => true;

    public override string Task => MatchTask;

    /// <summary>How every match between players ends.</summary>
    internal static string MatchTask => Texts.GetClientText("MATCH_GOAL", $"{MatchMode.TURN_LIMIT}");

    public override string CostOfGivingUp => "GIVE_UP_MATCH";

    public override string StartText => "CODE_532";

    public override string LeaveText => "BATTLE_TO_ARENA";

    public override PacketBase Enter(TeamInfo? team) => new WebMassage.ARENA_MATCH(team, this);

    /// <summary>Its result tells of a defeat as well.</summary>
    public override IReadOnlyList<UI_Battle_GameOver_Button.eTYPE> AfterDefeat => [];
}

/// <summary>A match against a friend, for nothing but the fun of it.</summary>
[GoalOf(BattleModeBase.eMODE.eFRIENDSHIP_MATCH, IsForFive = true)]
public sealed record FriendshipGoal(int MatchUserId = 0) : BattleGoal
{
    public override string Name => Texts.GetClientText("BATTLE_NAME_FM");

    protected override bool IsForFew => true;

    public override string Task => ArenaGoal.MatchTask;

    public override string StartText => "CODE_532";

    public override PacketBase Enter(TeamInfo? team) => new WebMassage.FRIENDSHIP_MATCH(team, this);

    /// <summary>Friends are met in several places, mostly by their profiles.</summary>
    static UIManager.eMAINMENU_STATE MetIn => UIManager.Instance.WayBack(eBATTLE_SETTING) is not eVIEW_USER_INFO and var before ? before : UIManager.Instance.WayBack(eVIEW_USER_INFO);

    public override PacketBase? Lobby => MetIn switch
    {
        eFRIEND => new WebMassage.FRIEND(TabFriend.eTYPE.eLIST, true),
        eARENA => new WebMassage.ENTER_ARENA_LOBBY(),
        eGUILD => new WebMassage.GUILD_ENTER_LOBBY(),
        eHARDSHIP_TOWER => new WebMassage.ENTER_HT_LOBBY(),
        _ => null,
    };
}
