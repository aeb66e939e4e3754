using System.Text.Json.Nodes;

namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>The battle that the player has entered, until its end is told, or until another one begins.</summary>
    [Unsent]
    public BattleRecord? battle;
}

/// <summary>What the server knows of a battle, which the game fights alone.</summary>
public sealed class BattleRecord
{
    public int stageId;
    public DateTime start;

    /// <summary>Those who went in.</summary>
    public List<int> heroes = [];
}

/// <summary>
/// Battles of the journey. A battle has one end, and is over too when the player leaves the game or enters another.
/// What is told of it has to be possible there; what it brings is worked out here.
/// </summary>
sealed class StageScripts : Scripts
{
    [Script("/game/enter_stage.php")]
    void Enter()
    {
        StageInfo stage = Stage(Int("enterStageId"));
        if (!Player.CanEnter(stage))
            throw new Refusal("ERR_TOO_EARLY");
        Take(ePAY_TYPE.eSTAMINA, stage.NeedStamina);
        Player.battle = new BattleRecord { stageId = stage.Id, start = Now, heroes = [.. EnteringTeam(TeamInfo.eTYPE.eMEMBER_4).memberInfo.Select(member => member.advInvenId)] };
        StageSetup setup = StageSpawnManager.Instance.SetUp(stage);
        foreach ((int feat, int times) in StageRules.Feats(stage, setup, QuestIn(stage)?.Quest.m_Type))
            Player.feats[feat] = Player.feats.GetValueOrDefault(feat) + times;
        Tell("stageInfo", setup);
    }

    [Script("/game/clear_stage.php", Things = "gachaBox")]
    void Win()
    {
        BattleRecord battle = Player.battle ?? throw new Refusal("ERR_2");
        Player.battle = null;
        StageInfo stage = Stage(battle.stageId);
        StageSetup setup = StageSpawnManager.Instance.SetUp(stage);
        HashSet<int> fallen = [.. Told("deadAdvId").Select(id => id.Int)];
        int standing = battle.heroes.Count(id => !fallen.Contains(id)), turns = Int("totalTurnCount"), found = Int("completeAddObjVal");
        if (standing == 0 || !StageRules.CanBeWon(setup, Now - battle.start, turns) || !StageRules.CanBeFound(setup, found))
            throw new Refusal("ERR_2");

        int before = Player.Stars(stage), stars = StageRules.Stars(stage, standing, turns);
        if (Player.Stars(Stage(StageRules.OpensDarkTokens)) > 0)
            GiveMoney("reward", ePAY_TYPE.eDARK_TOKEN, stars);
        Player.Mark(stage, Math.Max(before, stars));
        Tell("clearStageInfo", new { stage.floorId, stageId = stage.Id, grade = stars, beforeClearGrade = before, floorClearPerAllUser = ShareOfWinners(stage) });
        if (before == 0)
            GiveMoney("FCReward", (ePAY_TYPE)stage.FCRewardType, stage.FCRewardVal);
        Teach(battle.heroes, fallen, stage.rewardAdvExp);
        MeetMerchant(isAwaited: before == 0 && stage.Id == StageRules.OpensDarkTokens);
        ShakeFissures(stage, isFirst: before == 0);
        Reward(stage, stars, found, isGold: Array.Exists(setup.mapInfo, round => round.addObjType == eRANDOM_OBJECT_TYPE.eGOLD));

        Player.Did(Deed.ClearStage);
        Player.marathonVal += Math.Clamp(Int("totalMoveCount"), 0, StageRules.MostSteps(battle.heroes.Count, turns));
        ProceedQuest(stage, setup);
        CountReported();
    }

    /// <summary>The heroes have lost, or the player has left them.</summary>
    [Script("/game/game_over.php")]
    [Script("/game/giveup_stage.php")]
    void Lose() => Player.battle = null;

    static StageInfo Stage(int id) => WorldMapManager.Instance.GetStageInfo(id) ?? throw new Refusal("ERR_2");

    /// <summary>A box for each star, and what was found on the way: gold, or more boxes.</summary>
    void Reward(StageInfo stage, int stars, int found, bool isGold)
    {
        Give(Experience, stage.rewardUserExp);
        Tell("rewardUserExp", stage.rewardUserExp);
        int gold = Chance.Int(stage.rewardGoldMin, stage.rewardGoldMax);
        GiveMoney("reward", ePAY_TYPE.eGOLD, gold);
        GiveMoney("rewardBonus", ePAY_TYPE.eGOLD, (isGold ? found : 0) + gold * GuildBonus(GuildSkillInfo.eSKILL_TYPE.eGOLD_UP) / 100);
        int[] finds = [.. stage.rewardInfo.Split(';').Select(XmlRow.ToInt)];
        for (int box = 0; box < stars + (isGold ? 0 : found); box++)
            Give(finds[Chance.Int(0, finds.Length - 1)], 1);
    }

    /// <summary>Gives money, which the result shows under a name of its own.</summary>
    void GiveMoney(string name, ePAY_TYPE goods, int count)
    {
        Give(goods, count);
        Tell(name + goods switch { ePAY_TYPE.eGOLD => "Gold", ePAY_TYPE.eCASH_STONE => "Cash", ePAY_TYPE.eSEED => "Seed", ePAY_TYPE.eDARK_TOKEN => "DarkPice", _ => "Stamina" }, count);
    }

    /// <summary>In percent.</summary>
    int GuildBonus(GuildSkillInfo.eSKILL_TYPE skill) =>
        Data.Find<Guild>(Player.guildId) is { } guild ? GuildSkillManager.Instance.GetGuildSkillValue(skill, guild.skillLvl[(int)skill - 1]) : 0;

    /// <summary>Who has fallen learns nothing.</summary>
    void Teach(List<int> heroes, HashSet<int> fallen, int experience)
    {
        int bonus = experience * GuildBonus(GuildSkillInfo.eSKILL_TYPE.eADV_EXP_UP) / 100;
        JsonArray told = [];
        foreach (HeroRecord hero in heroes.Select(Hero))
        {
            int before = hero.exp;
            if (!fallen.Contains(hero.id))
                Player.Teach(hero, experience + bonus);
            JsonObject change = new() { ["id"] = hero.id, ["lvl"] = hero.lvl, ["addExp"] = hero.exp - before, ["addMealExp"] = bonus };
            if (fallen.Contains(hero.id))
                change["dead"] = 1;
            told.Add(change);
        }
        Tell("updateAdvInfo", told);
    }

    /// <summary>The game tells how far the stage's quest has come by now, and can't have come further than the stage allows.</summary>
    void ProceedQuest(StageInfo stage, StageSetup setup)
    {
        if (QuestIn(stage) is not var (record, quest))
            return;
        foreach (Json told in Told("questInfo").Where(told => told["questId"].Int == quest.m_nID))
            record.progressVal = Math.Clamp(told["progressVal"].Int, record.progressVal, Math.Min(quest.m_nCompleteVal, record.progressVal + StageRules.MostProgress(quest, stage, setup)));
    }

    /// <summary>At the end of a floor: how many players in a hundred have come so far.</summary>
    int? ShareOfWinners(StageInfo stage)
    {
        if (stage.GetFloorInfo()?.EndStageId != stage.Id)
            return null;
        List<Player> all = Everybody();
        return all.Count(player => player.Stars(stage) > 0) * 100 / all.Count;
    }

    (QuestRecord Record, QuestInfo Quest)? QuestIn(StageInfo stage)
    {
        foreach (QuestRecord record in Player.todayQuestInfo)
            if (record.complete == 0 && QuestManager.Instance.GetQuestInfo(record.questId) is { } quest && quest.CheckStage(stage.Id))
                return (record, quest);
        return null;
    }
}
