/*
 * Runs a battle of the journey from its entry to its victory. Enter takes the stamina, settles the
 * rounds and has Begin keep them in the player's battle. Win gets that battle back through Won,
 * which ends it, and checks what the game tells against the kept rounds before it marks stars and
 * gives rewards. Quests touch both ends: the entry may expect a feat for one, and the victory
 * moves it on.
 */
namespace Cairnwake.LocalServices;

/// <summary>Battles of the journey.</summary>
sealed class StageScripts() : BattleScripts(BattleModeBase.eMODE.eSTAGE)
{
    const int VisitsForSurprise = 8;

    [Script("/game/enter_stage.php")]
    void Enter()
    {
        StageInfo stage = Stage(Int("enterStageId"));
        if (!Player.CanEnter(stage))
            throw new Refusal("ERR_TOO_EARLY");
        Take(ePAY_TYPE.eSTAMINA, stage.NeedStamina);
        RoundSetup[] rounds = StageRules.SetUp(stage);
        QuestInfo.eQUEST_TYPE? quest = QuestIn(stage)?.Quest.m_Type;
        // Whoever knows the way may find something else there, unless a quest counts on how it was.
        if (Player.Stars(stage) > 0 && quest is null or QuestInfo.eQUEST_TYPE.eESCORT && Chance.Int(1, VisitsForSurprise) == 1 && StageRules.Surprise(stage, rounds[0].mapId) is { } surprise)
        {
            // Replaced before Begin, so that the battle keeps the round that the game is told, and
            // Win judges by it.
            rounds[0] = surprise;
            Tell("randomBattleType", surprise.randomBattleType);
        }
        // Has to come before Expect, which writes into the battle that is made here.
        Begin(stage.Id, rounds);
        if (quest is { } asked && StageRules.Feat(asked) is { } feat)
            Expect(feat, 1);
        Tell("stageInfo", new { stageChampCnt = StageRules.Champions(stage), mapInfo = rounds });
    }

    [Script("/game/clear_stage.php", Things = "gachaBox")]
    void Win()
    {
        BattleRecord battle = Won();
        StageInfo stage = Stage(battle.row);
        int found = Int("completeAddObjVal"), feats = Int("randomBattleComplete");
        // Each feat brings a box, so there can't be more of them than rounds with a random battle.
        if (!StageRules.CanBeFound(battle.rounds, found) || feats < 0 || feats > battle.rounds.Count(round => round.randomBattleType != 0))
            throw new Refusal("ERR_2");

        // Read before Mark changes it: 0 means a first victory, on which the rewards and openings
        // below depend.
        int before = Player.Stars(stage), stars = StageRules.Stars(stage, battle.Standing, battle.turns);
        if (Player.Stars(Stage(OpeningStage.SpecialStore)) > 0)
            GiveMoney("reward", ePAY_TYPE.eDARK_TOKEN, stars);
        Player.Mark(stage, Math.Max(before, stars));
        Tell("clearStageInfo", new { stage.floorId, stageId = stage.Id, grade = stars, beforeClearGrade = before, floorClearPerAllUser = ShareOfWinners(stage) });
        if (before == 0)
            GiveMoney("FCReward", (ePAY_TYPE)stage.FCRewardType, stage.FCRewardVal);
        // Only the first victory at the last stage of a floor is announced.
        if (before == 0 && stage.GetFloorInfo()?.EndStageId == stage.Id)
            Announce(ChattingMsg.eCHAT_TYPE.eFLOOR_CLEAR, Player, new { dungeonId = stage.floorId });
        Teach(battle, stage.rewardAdvExp);
        MeetMerchant(stage, isFirst: before == 0);
        ShakeFissures(stage, isFirst: before == 0);
        Reward(stage, stars + feats, found, isGold: Array.Exists(battle.rounds, round => round.addObjType == eRANDOM_OBJECT_TYPE.eGOLD));
        Player.WinPortraits();
        Player.Did(Deed.ClearStage);
        ProceedQuest(stage, battle.rounds);
        // New quests come after ProceedQuest, so this victory doesn't count for them.
        if (before > 0 || stage.Id != OpeningStage.Quests)
            return;
        Player.FillQuests(Chance);
        TellOfPlayer("todayQuestInfo", Player.todayQuestInfo);
    }

    static StageInfo Stage(int id) => WorldMapManager.Instance.GetStageInfo(id) ?? throw new Refusal("ERR_2");

    /// <summary>A box for each star and feat, and what was found on the way: gold, or more boxes. Each holds something else, as long as there is something else.</summary>
    void Reward(StageInfo stage, int boxes, int found, bool isGold)
    {
        Give(Experience, stage.rewardUserExp);
        Tell("rewardUserExp", stage.rewardUserExp);
        int gold = Chance.Int(stage.rewardGoldMin, stage.rewardGoldMax);
        GiveMoney("reward", ePAY_TYPE.eGOLD, gold);
        // The guild's share is rounded down: 250 gold at 15 percent brings 37, and gold found on
        // the way is added whole.
        GiveMoney("rewardBonus", ePAY_TYPE.eGOLD, (isGold ? found : 0) + gold * GuildBonus(GuildSkillInfo.eSKILL_TYPE.eGOLD_UP) / 100);
        List<int> finds = [];
        for (int box = 0; box < boxes + (isGold ? 0 : found); box++)
        {
            // Refilled only when all are used up: with four finds and six boxes, the first four
            // empty the list, and the last two draw from a new one.
            if (finds.Count == 0)
                finds = [.. XmlRow.Ints(stage.rewardInfo)];
            int find = OneOf(finds);
            finds.Remove(find);
            Give(find, 1);
        }
    }

    /// <summary>The game tells how far the stage's quest has come by now, and can't have come further than the stage allows.</summary>
    void ProceedQuest(StageInfo stage, RoundSetup[] rounds)
    {
        if (QuestIn(stage) is not var (record, quest))
            return;
        // Progress never falls, and rises at most by what the stage allows: from 3 of 10, with 4
        // possible, a told 9 becomes 7, and a told 1 stays 3.
        foreach (Json told in Told("questInfo").Where(told => told["questId"].Int == quest.m_nID))
            record.progressVal = Math.Clamp(told["progressVal"].Int, record.progressVal, Math.Min(quest.m_nCompleteVal, record.progressVal + StageRules.MostProgress(quest, stage, rounds)));
    }

    /// <summary>At the end of a floor: how many players in a hundred have come so far.</summary>
    int? ShareOfWinners(StageInfo stage)
    {
        if (stage.GetFloorInfo()?.EndStageId != stage.Id)
            return null;
        MeetNeighbours();
        // The player is counted by id, whether or not the stored data shows this victory yet.
        int winners = Data.Count<Player>("id = $0 or exists (select 1 from json_each(data, '$.clearStageInfo') where value->>'FLOOR_ID' = $1 and value->>$2 > 0)",
            Player.id, stage.floorId, $"STAGE_{stage.GetStageNumber()}");
        return winners * 100 / Data.Count<Player>("true");
    }

    (QuestRecord Record, QuestInfo Quest)? QuestIn(StageInfo stage)
    {
        // The first unfinished quest that accepts the stage is taken, at the entry and at the
        // victory alike.
        foreach (QuestRecord record in Player.todayQuestInfo)
            if (record.complete == 0 && QuestManager.Instance.GetQuestInfo(record.questId) is { } quest && quest.CheckStage(stage.Id))
                return (record, quest);
        return null;
    }
}
