namespace Cairnwake.Game;

/// <summary>The boss whom the player's guild fights this week. Each of them has a team of its own.</summary>
[GoalOf(BattleModeBase.eMODE.eGUILD_RAID, Name = "BATTLE_MODE_NAME_GR")]
public sealed record GuildRaidGoal(GuildRaidInfo Raid) : BattleGoal
{
    /// <summary>The heroes who were there this week, by their index. Nobody goes twice.</summary>
    public IReadOnlyCollection<int> Raiders { get; init; } = [];

    public override string Name => Raid.GetTitle();

    public override bool HasScore => true;

    public override string Task => Texts.GetClientText("DUNGEON_GOAL_1", $"{Raid.TurnLimit}");

    public override int TeamIndex => Raid.Type;

    public override string? Refuse(UITeamInfo team) => Raiders.Any(team.IsMember) ? Texts.GetClientText("CODE_1310") : base.Refuse(team);

    public override bool IsAllowed(AdvInfo hero, bool tells) => UserInfo.Instance.IsUseAbleDungeonAdv(hero, null, Raiders, tells);

    public override PacketBase Enter(TeamInfo? team) => new WebMassage.ENTER_GR(team, Raid);

    /// <summary>Somebody may have been sent away from the guild meanwhile.</summary>
    public override PacketBase Lobby => UserInfo.Instance.guildInfo.Id != 0 ? new WebMassage.GUILD_INFO(0) : new WebMassage.GUILD_ENTER_LOBBY();
}
