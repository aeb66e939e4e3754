namespace WebMassage;

/// <summary>
/// Enters a battle: tells the server who goes, and takes over how the server has set it up, which is one member of its
/// answer. Without a team it is the one of the last time.
/// </summary>
public abstract class BattleEntry(BattleGoal goal, TeamInfo? enterTeamInfo, string setup) : PacketBase
{
    protected static PlayManager Play => PlayManager.Instance;

    protected bool HasTeam => enterTeamInfo is not null;

    protected void AddTeam(Form form)
    {
        Team? team = enterTeamInfo is null ? null : new Team(enterTeamInfo);
        if (team is not null)
            form.Add("enterTeamInfo", Json.Write(team));
        form.Add("enterTeamId", team?.id ?? $"{goal.Team?.id ?? 0}");
    }

    /// <summary>Some modes always tell the whole team, without its number beside it.</summary>
    protected void AddWholeTeam(Form form)
    {
        if ((enterTeamInfo ?? goal.Team) is { } team)
            form.Add("enterTeamInfo", Json.Write(new Team(team)));
    }

    public override void Recv(WebCall resp, Json json)
    {
        Note();
        Play.SettingBattleMode(goal);
        MergeUser(json);
        MergeItems(json);
        TeamInfo? team = json.Has("updateTeamInfo") ? Take(json["updateTeamInfo"]) : goal.Team;
        Play.battleTeamInfo = team?.Clone();
        HasFailed = !json.Has(setup);
        if (HasFailed)
            return; // the player stays
        User.CurrentEditTeamInfo = team; // heroes fight in the gear of their team, whichever the player has looked at meanwhile
        SetUp(json);
        if (TQSceneManager.Instance.CurrentScene is SceneDungeon dungeon)
            dungeon.InitBeforeEnter(false); // the next battle begins where the last one was
        else
            TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_DUNGEON);
    }

    /// <summary>For the guide, and for the screens that show the last choice again.</summary>
    protected virtual void Note() { }

    /// <summary>Keeps the battle as it was told.</summary>
    protected virtual void SetUp(Json json) => Play.StageBattleInfo = json[setup];

    protected static void Save(string option, int value) => OptionManager.Instance.Save(option, value, true);

    TeamInfo? Take(Json told)
    {
        if (User.GetTeamInfo(told["id"].Int) is not { } team)
            return null;
        team.ClearMemberInfo();
        team.Update(told);
        User.SetSelectTeamInfo((int)goal.Mode, goal.TeamIndex, team);
        return team;
    }
}
