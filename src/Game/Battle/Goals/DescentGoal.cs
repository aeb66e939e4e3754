/*
 * Answers from the dungeon's own data and from the player's record of it, which is looked up
 * afresh at each question and may be missing. That record decides both the price and which heroes
 * the team needs or must leave out.
 */
namespace Cairnwake.Game;

/// <summary>A descent dungeon, which is paid once for all attempts. Each of them has a team of its own.</summary>
[GoalOf(BattleModeBase.eMODE.eDESCENT_DUNGEON, Name = "BATTLE_MODE_NAME_DESCENT", OpenedBy = OpeningStage.Descents, Lobby = typeof(WebMassage.ENTER_DD_LOBBY))]
public sealed record DescentGoal(DescentDungeonInfo Dungeon) : BattleGoal
{
    UserDDInfo? Record => UserInfo.Instance.DicDDInfo.GetValueOrDefault(Dungeon.id);

    public override string Name => Dungeon.GetTitle();

    public override string Title => TitleAt(Dungeon.lvl);

    public override IReadOnlyList<string> Stars => [.. Dungeon.TurnLimit.Select((limit, i) => Texts.GetClientText($"DD_GOAL_{i + 1}", $"{limit}"))];

    /// <summary>
    /// The limit itself is still in time: with a limit of 10, turn 10 keeps the star and turn 11
    /// loses it.
    /// </summary>
    public override bool IsLost(int star) => Turn > Dungeon.TurnLimit[star];

    /// <summary>
    /// Without a record the pattern doesn't match, so the stamina is asked for.
    /// </summary>
    public override (ePAY_TYPE Goods, int Count) Price => Record is { IsEnter: true } ? Free : (ePAY_TYPE.eSTAMINA, Dungeon.NeedStamina);

    public override int TeamIndex => Dungeon.type;

    /// <summary>Who has been there once goes again; for a new one all must be fresh.</summary>
    public override string? Refuse(UITeamInfo team)
    {
        // No record counts as not won. The two checks below thus exclude each other, and the
        // team's size is tested only after them.
        bool isWon = Record is { ClearStarCnt: > 0 };
        if (isWon && !UserInfo.Instance.GetDDClearAdvCharIds(Dungeon).All(team.IsMember))
            return Texts.GetClientText("CODE_1252");
        if (!isWon && DescentDungeonManager.Instance.GetClearAdvCharIds(Dungeon.lvl).Any(team.IsMember))
            return Texts.GetClientText("CODE_1234");
        return base.Refuse(team);
    }

    public override bool IsAllowed(AdvInfo hero, bool tells) => UserInfo.Instance.IsUseAbleDungeonAdv(hero, Dungeon, [], tells);

    public override PacketBase Enter(TeamInfo? team) => new WebMassage.ENTER_DESCENT_DUNGEON(Dungeon, team);

    public override string? WithoutSpoils => "SPOILS_OF_WEEK";

    public override IReadOnlyList<UI_Battle_GameOver_Button.eTYPE> AfterDefeat => [.. base.AfterDefeat, UI_Battle_GameOver_Button.eTYPE.eRESTART];
}
