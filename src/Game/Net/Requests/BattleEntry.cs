using static Cairnwake.Game.GuideAchieveInfo;

namespace WebMassage;

/// <summary>
/// Enters a battle: tells the server who goes, and takes over how the server has set it up. Without a team it is the one
/// of the last time.
/// </summary>
public abstract class BattleEntry(BattleGoal goal, TeamInfo? enterTeamInfo) : PacketBase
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
        Remember();
        Play.battleTeamInfo = null;
        MergeUser(json);
        MergeMore(json);
        Play.battleTeamInfo = (json.Has("updateTeamInfo") ? Take(json["updateTeamInfo"]) : TeamWithoutNews)?.Clone();
        HasFailed = !SetUp(json);
        if (HasFailed)
            return;
        if (TQSceneManager.Instance.CurrentScene is SceneDungeon dungeon)
            dungeon.InitBeforeEnter(false); // the next battle begins where the last one was
        else
            TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_DUNGEON);
    }

    /// <summary>The same battle once more, after a defeat, with the team of the last time.</summary>
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eINGAME_RESTART)]
    static PacketBase? Again(UIDialogBtn asked) => Play.Goal?.Enter(null);

    /// <summary>For the guide, and for the screens that show the last choice again.</summary>
    protected virtual void Note() { }

    protected virtual void Remember() { }

    protected virtual void MergeMore(Json json) { }

    protected virtual TeamInfo? TeamWithoutNews => goal.Team;

    /// <summary>Keeps the battle as the answer tells it; false if it tells none, and the player stays.</summary>
    protected abstract bool SetUp(Json json);

    /// <summary>For modes whose battle is one member of the answer.</summary>
    protected static bool Keep(Json json, string member)
    {
        if (json.Has(member))
            Play.StageBattleInfo = json[member];
        return json.Has(member);
    }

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

public sealed class ENTER_STAGE(TeamInfo? enterTeamInfo, StageInfo stageInfo) : BattleEntry(new StageGoal(stageInfo), enterTeamInfo)
{
    public override void Send()
    {
        Form form = [];
        AddTeam(form);
        form.Add("enterStageId", stageInfo.Id);
        Post("/game/enter_stage.php", form);
    }

    protected override void Remember() => Save("lastPlayFloorId", stageInfo.floorId);

    protected override bool SetUp(Json json)
    {
        if (!json.Has("stageInfo"))
            return false;
        Json setup = stageInfo.jsonData = json["stageInfo"];
        UserQuestInfo? quest = User.GetMyQuest(stageInfo) is { } mine && mine.IsProgressPossible2() ? mine : null;
        if (quest is not null)
            Play.CurrentUserQuestInfo = quest;
        Play.InitChampionList();
        List<Json> candidates = [];
        foreach (Json round in setup["mapInfo"])
        {
            if (stageInfo.GetMapInfo(round["mapId"].Int) is not { } map)
                continue;
            map.jsonData = round;
            Place(quest, map);
            if (!json.Has("randomBattleType") || round["randomBattleType"].Int < 1)
                candidates.AddRange(Candidates(round));
        }
        for (int i = Math.Min(candidates.Count, setup["stageChampCnt"].Int); i > 0; i--)
        {
            int chosen = World.Current.Chance.Int(0, candidates.Count - 1);
            Play.AddChampionData(candidates[chosen]);
            candidates.RemoveAt(chosen);
        }
        return true;
    }

    /// <summary>Some quests wait in one round; things to collect lie in all the others.</summary>
    static void Place(UserQuestInfo? quest, MapInfo map)
    {
        if (quest?.QuestInfo is not { } row)
        {
            map.MapQuestInfo = null;
        }
        else if (row.MapID == map.Id)
        {
            if (row.Type is QuestInfo.eQUEST_TYPE.eWANTED or QuestInfo.eQUEST_TYPE.eRESCUE or QuestInfo.eQUEST_TYPE.eINVESTIGATE or QuestInfo.eQUEST_TYPE.eTURN_LIMIT)
                map.MapQuestInfo = quest;
        }
        else if (row.Type == QuestInfo.eQUEST_TYPE.eCOLLECT)
        {
            (int fewest, int most) = StageRules.Collectables(Play.CurrentBattleMode.Alive()?.GetFloorLevel() ?? 1);
            map.MapQuestInfo = quest;
            quest.tempValue = World.Current.Chance.Int(fewest, most);
        }
    }

    /// <summary>Those of a round who may become champions: nobody where a boss is.</summary>
    static List<Json> Candidates(Json round)
    {
        List<Json> foes = [.. round["charSpawnInfo"].Where(spawn => CharacterInfoManager.Instance.GetCharacterInfo(spawn["charId"].Int) is { Type: eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER })];
        return foes.Exists(foe => StageRules.IsBoss(foe["charId"].Int)) ? [] : foes;
    }
}

public sealed class ENTER_HARD_SHIP_TOWER(TeamInfo? enterTeamInfo, HardShipTowerInfo hardShipTowerInfo) : BattleEntry(new TowerGoal(hardShipTowerInfo), enterTeamInfo)
{
    public override void Send()
    {
        Form form = [];
        AddTeam(form);
        form.Add("enterFloorId", hardShipTowerInfo.id);
        Post("/hardship_tower/enter_tower.php", form);
    }

    protected override void Note() => Guide(eTYPE.eENTER_HT, hardShipTowerInfo.id);

    protected override void MergeMore(Json json) => MergeItems(json);

    protected override bool SetUp(Json json) => Keep(json, "towerInfo");
}

public sealed class ENTER_WEEK_DUNGEON(TeamInfo? enterTeamInfo, WDInfo WDInfo) : BattleEntry(new WeekGoal(WDInfo), enterTeamInfo)
{
    public override void Send()
    {
        Form form = [];
        AddTeam(form);
        form.Add("enterDungeonId", WDInfo.id);
        Post("/week_dungeon/enter_dungeon.php", form);
    }

    protected override void Note()
    {
        Guide(eTYPE.eENTER_WD, WDInfo.lvl);
        Save("enterWDWeek", WDInfo.week);
        Save($"enterWDWeekLvl{WDInfo.week}", WDInfo.lvl);
    }

    protected override bool SetUp(Json json) => Keep(json, "WDInfo");
}

public sealed class ENTER_DESCENT_DUNGEON(DescentDungeonInfo dungeonInfo, TeamInfo? enterTeamInfo = null) : BattleEntry(new DescentGoal(dungeonInfo), enterTeamInfo)
{
    public override void Send()
    {
        Form form = [];
        AddWholeTeam(form);
        form.Add("enterDungeonId", dungeonInfo.id);
        Post("/descent_dungeon/enter_dungeon.php", form);
    }

    protected override void Note()
    {
        Guide(eTYPE.eENTER_DD);
        Save("enterDDId", dungeonInfo.id);
    }

    protected override TeamInfo? TeamWithoutNews => null;

    protected override bool SetUp(Json json) => Keep(json, "DDInfo");
}

public sealed class ENTER_FISSURE_DUNGEON(FDInfo FDInfo, TeamInfo? enterTeamInfo = null) : BattleEntry(new FissureGoal(FDInfo), enterTeamInfo)
{
    public override void Send()
    {
        Form form = new() { { "enterFDId", FDInfo.id } };
        AddWholeTeam(form);
        Post("/fissure_dungeon/enter_dungeon.php", form);
    }

    protected override void Note() => Guide(eTYPE.eENTER_FD);

    protected override TeamInfo? TeamWithoutNews => null;

    protected override bool SetUp(Json json) => Keep(json, "FDInfo");
}

public sealed class ENTER_GR(TeamInfo? enterTeamInfo, GuildRaidInfo guildRaidInfo) : BattleEntry(new GuildRaidGoal(guildRaidInfo), enterTeamInfo)
{
    public override void Send()
    {
        Form form = new() { { "enterGRId", guildRaidInfo.ID } };
        if (HasTeam)
            AddTeam(form);
        Post("/guild/enter_raid.php", form);
    }

    protected override bool SetUp(Json json) => Keep(json, "GRInfo");
}

public sealed class ENTER_SCARECROW(TeamInfo? enterTeamInfo) : BattleEntry(new ScarecrowGoal(), enterTeamInfo)
{
    public override void Send()
    {
        Form form = [];
        AddTeam(form);
        Post("/event/enter_scarecrow.php", form);
    }

    protected override bool SetUp(Json json) => Keep(json, "scarecrowInfo");
}
