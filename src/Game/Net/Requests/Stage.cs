/*
 * Takes a stage from entry to its end. ENTER_STAGE sends the team and the stage's id, and its
 * SetUp hands the answer to Keep, which stores the server's set-up on the StageInfo and its maps,
 * links the player's quest to rounds and draws the champions. CLEAR_STAGE later reports repeats
 * and quest progress, and drops the current quest that Keep had set; STAGE_GIVEUP leaves without
 * reporting a result.
 */
namespace WebMassage;

public sealed class ENTER_STAGE(TeamInfo? enterTeamInfo, StageInfo stageInfo) : BattleEntry(new StageGoal(stageInfo), enterTeamInfo, "stageInfo")
{
    public override void Send()
    {
        Form form = [];
        AddTeam(form);
        form.Add("enterStageId", stageInfo.Id);
        Post("/game/enter_stage.php", form);
    }

    protected override void Note() => Save("lastPlayFloorId", stageInfo.floorId);

    protected override void SetUp(Json json) => Keep(stageInfo, json);

    /// <summary>Keeps how the server has set the stage up, and says who of it becomes a champion and where the player's quest takes place.</summary>
    public static void Keep(StageInfo stageInfo, Json json)
    {
        Json told = stageInfo.jsonData = json["stageInfo"];
        UserQuestInfo? quest = User.GetMyQuest(stageInfo) is { } mine && mine.IsProgressPossible2() ? mine : null;
        if (quest is not null)
            Play.CurrentUserQuestInfo = quest;
        // Cleared even when there is no quest, since the loop below only adds entries and those of
        // an earlier stage would remain.
        User.QuestsOfRounds.Clear();
        Play.InitChampionList();
        List<Json> candidates = [];
        foreach (Json round in told["mapInfo"])
        {
            // A round whose map the stage doesn't know is passed over whole, so its foes can't
            // become champions either.
            if (stageInfo.GetMapInfo(round["mapId"].Int) is not { } map)
                continue;
            map.jsonData = round;
            if (quest is not null && TakesPlace(quest, map))
                User.QuestsOfRounds[map.Id] = quest;
            if (!json.Has("randomBattleType") || round["randomBattleType"].Int < 1)
                candidates.AddRange(Candidates(round));
        }
        // Draws without putting back, so no entry is chosen twice: with 5 candidates and a
        // stageChampCnt of 2, it picks from 5, then from 4. A count above the number of candidates
        // takes them all, and zero draws nobody.
        for (int i = Math.Min(candidates.Count, told["stageChampCnt"].Int); i > 0; i--)
        {
            int chosen = World.Current.Chance.Int(0, candidates.Count - 1);
            Play.AddChampionData(candidates[chosen]);
            candidates.RemoveAt(chosen);
        }
    }

    /// <summary>Some quests wait in one round; things to collect lie in all the others.</summary>
    static bool TakesPlace(UserQuestInfo quest, MapInfo map)
    {
        if (quest.QuestInfo is not { } row)
            return false;
        if (row.MapID == map.Id)
            return row.Type is QuestInfo.eQUEST_TYPE.eWANTED or QuestInfo.eQUEST_TYPE.eRESCUE or QuestInfo.eQUEST_TYPE.eINVESTIGATE or QuestInfo.eQUEST_TYPE.eTURN_LIMIT;
        if (row.Type != QuestInfo.eQUEST_TYPE.eCOLLECT)
            return false;
        (int fewest, int most) = StageRules.Collectables(Play.CurrentBattleMode.Alive()?.GetFloorLevel() ?? 1);
        // Besides answering, this leaves a newly drawn amount in quest.tempValue, so the call is
        // more than a test.
        quest.tempValue = World.Current.Chance.Int(fewest, most);
        return true;
    }

    /// <summary>Those of a round who may become champions: nobody where a boss is.</summary>
    static List<Json> Candidates(Json round)
    {
        // Spawns whose charId has no row in the tables, or one of another type, drop out here,
        // before a boss is looked for.
        List<Json> foes = [.. round["charSpawnInfo"].Where(spawn => CharacterInfoManager.Instance.GetCharacterInfo(spawn["charId"].Int) is { Type: eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER })];
        return foes.Exists(foe => BattleRules.IsBoss(foe["charId"].Int)) ? [] : foes;
    }
}

/// <summary>Tells how a stage was won.</summary>
public sealed class CLEAR_STAGE() : BattleResult("/game/clear_stage.php")
{
    /// <summary>How far a quest has come; written as it stands.</summary>
    public sealed class QuestValue(int _id, int _progressVal)
    {
        public int questId = _id, progressVal = _progressVal;
    }

    protected override void AddMore(Form form)
    {
        PlayManager battle = PlayManager.Instance;
        form.Add("randomBattleComplete", battle.CurrentBattleMode.Alive()?.randomBattleComplete ?? 0);
        form.Add("completeAddObjVal", battle.CurrentBattleMode.Alive()?.completeAddObjVal ?? 0);
        bool isRepeated = battle.autoSetting.RepeatStage && battle.Hud.IsRepeating;
        form.Add("autoPlayCnt", isRepeated ? battle.autoSetting.CurrentAgainCount : 0);
        form.Add("isAutoPlay", isRepeated);
        // Progress is capped at the quest's goal: with an m_nCompleteVal of 10 and a
        // tempProgressVal of 12, 10 is sent.
        QuestValue[] quests = [.. User.m_listQuestInfo.Where(quest => quest.IsUpdatable())
            .Select(quest => new QuestValue(quest.questId, Math.Min(quest.QuestInfo!.m_nCompleteVal, quest.tempProgressVal)))];
        if (quests.Length > 0)
            form.Add("questInfo", Json.Write(quests));
    }

    public override void Recv(WebCall resp, Json json)
    {
        // Runs while the battle still has its quests; they are cleared only afterwards.
        base.Recv(resp, json);
        (PlayManager.Instance.CurrentUserQuestInfo, PlayManager.Instance.EscortQuestInfo) = (null, null);
    }
}

/// <summary>Leaves a stage for the town.</summary>
public sealed class STAGE_GIVEUP(bool isHome = false) : PacketBase
{
    /// <summary>
    /// The server isn't told isHome; it only decides where EndGame leads.
    /// </summary>
    public override void Send() => Post("/game/giveup_stage.php");

    /// <summary>Back to the journey's map, or all the way home.</summary>
    public override void Recv(WebCall resp, Json json) => PlayManager.Instance.EndGame(isHome);
}
