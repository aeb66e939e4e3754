using static Cairnwake.Game.BattleModeBase;
using static Cairnwake.Game.GuideAchieveInfo;

namespace WebMassage;

/// <summary>
/// Enters a battle: tells the server who goes, and takes over how the server has set it up. Without a team it is the one
/// of the last time. Each mode has its place among the chosen teams, named by the mode and an index.
/// </summary>
public abstract class BattleEntry(eMODE mode, int index, TeamInfo? enterTeamInfo) : PacketBase
{
    protected static PlayManager Play => PlayManager.Instance;

    protected bool HasTeam => enterTeamInfo is not null;

    protected TeamInfo? ChosenTeam => User.GetSelectTeamInfo((int)mode, index);

    /// <summary>The team of a descent or a fissure is told in any case, without its number beside it.</summary>
    protected void AddTeam(Form form, bool isAlone = false)
    {
        Team? team = enterTeamInfo is null ? null : new Team(enterTeamInfo);
        if (team is not null)
            form.Add("enterTeamInfo", Json.Write(team));
        if (!isAlone)
            form.Add("enterTeamId", team?.id ?? $"{ChosenTeam?.id ?? 0}");
    }

    public override void Recv(WebCall resp, Json json)
    {
        Note();
        Play.SettingBattleMode(mode);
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
    static PacketBase? Again(UIDialogBtn asked) => Play.CurrentBattleMode.Alive()?.Mode switch
    {
        eMODE.eSTAGE when Play.selectStageInfo is { } stage => new ENTER_STAGE(null, stage),
        eMODE.eDESCENT_DUNGEON when Play.selectDDInfo is { } dungeon => new ENTER_DESCENT_DUNGEON(dungeon),
        _ => null,
    };

    /// <summary>For the guide, and for the screens that show the last choice again.</summary>
    protected virtual void Note() { }

    protected virtual void Remember() { }

    protected virtual void MergeMore(Json json) { }

    protected virtual TeamInfo? TeamWithoutNews => ChosenTeam;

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
        User.SetSelectTeamInfo((int)mode, index, team);
        return team;
    }
}

public sealed class ENTER_STAGE(TeamInfo? enterTeamInfo, StageInfo stageInfo) : BattleEntry(eMODE.eSTAGE, 0, enterTeamInfo)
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
        Play.selectStageInfo = stageInfo;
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

public sealed class ENTER_HARD_SHIP_TOWER(TeamInfo? enterTeamInfo, HardShipTowerInfo hardShipTowerInfo) : BattleEntry(eMODE.eHARD_SHIP_TOWER, 0, enterTeamInfo)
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

    protected override bool SetUp(Json json)
    {
        if (!Keep(json, "towerInfo"))
            return false;
        Play.selectTowerInfo = HardShipTowerManager.Instance.GetTower(json["towerInfo"]["id"].Int);
        return true;
    }
}

public sealed class ENTER_WEEK_DUNGEON(TeamInfo? enterTeamInfo, WDInfo WDInfo) : BattleEntry(eMODE.eWEEK_DUNGEON, WDInfo.week, enterTeamInfo)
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

    protected override bool SetUp(Json json)
    {
        if (!Keep(json, "WDInfo"))
            return false;
        Play.selectWDInfo = WeekDungeonManager.Instance.GetDungeon(json["WDInfo"]["id"].Int);
        return true;
    }
}

/// <summary>The team is the one that the formation shows.</summary>
public sealed class ENTER_DESCENT_DUNGEON(DescentDungeonInfo dungeonInfo) : BattleEntry(eMODE.eDESCENT_DUNGEON, dungeonInfo.type, ShownTeam(eMODE.eDESCENT_DUNGEON, dungeonInfo.type))
{
    public override void Send()
    {
        Form form = [];
        AddTeam(form, isAlone: true);
        form.Add("enterDungeonId", dungeonInfo.id);
        Post("/descent_dungeon/enter_dungeon.php", form);
    }

    protected override void Note()
    {
        Guide(eTYPE.eENTER_DD);
        Save("enterDDId", dungeonInfo.id);
    }

    protected override TeamInfo? TeamWithoutNews => null;

    protected override bool SetUp(Json json)
    {
        if (!Keep(json, "DDInfo"))
            return false;
        Play.selectDDInfo = DescentDungeonManager.Instance.GetDungeon(json["DDInfo"]["id"].Int);
        return true;
    }

    internal static TeamInfo? ShownTeam(eMODE mode, int index) => Screens.AgitUI.UITeamInfo.selectTeamInfo ?? User.GetSelectTeamInfo((int)mode, index);
}

public sealed class ENTER_FISSURE_DUNGEON(FDInfo FDInfo) : BattleEntry(eMODE.eFISSURE_DUNGEON, 0, ENTER_DESCENT_DUNGEON.ShownTeam(eMODE.eFISSURE_DUNGEON, 0))
{
    public override void Send()
    {
        Form form = new() { { "enterFDId", FDInfo.id } };
        AddTeam(form, isAlone: true);
        Post("/fissure_dungeon/enter_dungeon.php", form);
    }

    protected override void Note() => Guide(eTYPE.eENTER_FD);

    protected override TeamInfo? TeamWithoutNews => null;

    protected override bool SetUp(Json json)
    {
        Play.selectFDInfo = FDInfo;
        return Keep(json, "FDInfo");
    }
}

public sealed class ENTER_GR(TeamInfo? enterTeamInfo, GuildRaidInfo guildRaidInfo) : BattleEntry(eMODE.eGUILD_RAID, guildRaidInfo.Type, enterTeamInfo)
{
    public override void Send()
    {
        Form form = new() { { "enterGRId", guildRaidInfo.ID } };
        if (HasTeam)
            AddTeam(form);
        Post("/guild/enter_raid.php", form);
    }

    protected override bool SetUp(Json json)
    {
        Play.selectGRInfo = guildRaidInfo;
        return Keep(json, "GRInfo");
    }
}

public sealed class ENTER_SCARECROW(TeamInfo? enterTeamInfo) : BattleEntry(eMODE.eSCARECROW, 0, enterTeamInfo)
{
    public override void Send()
    {
        Form form = [];
        AddTeam(form);
        Post("/event/enter_scarecrow.php", form);
    }

    protected override bool SetUp(Json json) => Keep(json, "scarecrowInfo");
}
