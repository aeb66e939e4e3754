using System.Text.Json;
using Cairnwake.Engine;
using Cairnwake.Game;
using Utils;

namespace Cairnwake.Tests;

/// <summary>
/// A stage of the journey, or another battle of one round, without its screens and servers: the same foes on the same places, round by round, against a
/// party that plays itself. For tests and measurements of how hard a stage is.
/// </summary>
public sealed class StageFight : BattleModeBase
{
    const float Limit = 3600;

    static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    string name = "";
    Json setup, round;
    int startDir;
    BattleCharacter? boss;
    bool isRoundOver;

    static PlayManager Battle => PlayManager.Instance;
    static List<StagePlayerInfo> Party => Battle.CurrentPlayerInfoList;

    public bool HeroesWon { get; private set; }

    public int Turns => TurnManager.Instance.AllTurnCount;

    /// <summary>What the whole party has left, in percent.</summary>
    public int Health => 100 * Party.Sum(hero => Math.Max(0, hero.Status!.CurrentHP)) / Party.Sum(hero => hero.Status!.MaxHP);

    /// <summary>The skills that its boss, or his brother, has used.</summary>
    public HashSet<int> BossSkills { get; } = [];

    /// <summary>The three of the story's beginning, and the healer whom the guide has the player hire before the first stage.</summary>
    public static StagePlayerInfo[] Newcomers(int level) => [Hero(4, 3, level), Hero(1, 4, level), Hero(5, 1, level), Hero(16, 2, level)];

    /// <summary>A hero without gear, with what he can do from the start.</summary>
    public static StagePlayerInfo Hero(int number, int place, int level)
    {
        AdvInfo hero = new();
        hero.Parse(Json.Parse($"{{\"id\":{number},\"charId\":{100000 + number},\"lvl\":{level}}}"));
        hero.listAdvSkillInfo.AddRange(CharacterInfoManager.Instance.GetCharSkillLearnInfo(number)!
            .Where(learned => learned.TransCnt == 0).Select(learned => new AdvSkillInfo { SkillId = learned.SkillId }));
        StagePlayerInfo player = new();
        player.Parse(hero);
        (player.Pos, player.Speed) = (place, 10 - place);
        return player;
    }

    /// <summary>Fights a stage to its end.</summary>
    public static StageFight Fight(int stage, IEnumerable<StagePlayerInfo> party)
    {
        StageInfo chosen = WorldMapManager.Instance.GetStageInfo(stage)!;
        return Fight($"stage {stage}", new StageGoal(chosen), eMODE.eSTAGE, StageRules.Champions(chosen), party, // where there are champions
            [.. StageRules.SetUp(chosen).Select((round, i) => (round, chosen.GetMapInfoStep(i + 1)!.advSpawnDir, chosen.GetMapInfoStep(i + 1)!.realizeType == 1))]);
    }

    /// <summary>Fights a floor of the tower to its end.</summary>
    public static StageFight FightFloor(int floor, IEnumerable<StagePlayerInfo> party)
    {
        HardShipTowerInfo chosen = HardShipTowerManager.Instance.GetTower(floor)!;
        return Fight($"floor {floor}", null, eMODE.eHARD_SHIP_TOWER, 0, party, (chosen.SetUp(), chosen.advSpawnDir, chosen.realizeType == 1));
    }

    /// <summary>Fights a descent to its end.</summary>
    public static StageFight FightDescent(int id, IEnumerable<StagePlayerInfo> party)
    {
        DescentDungeonInfo chosen = DescentDungeonManager.Instance.GetDungeon(id)!;
        return Fight($"descent {id}", null, eMODE.eDESCENT_DUNGEON, 0, party, [.. chosen.SetUp().Select((round, i) => (round, chosen.GetMapInfoRound(i + 1)!.advSpawnDir, chosen.GetMapInfoRound(i + 1)!.realizeType == 1))]);
    }

    static StageFight Fight(string name, BattleGoal? goal, eMODE mode, int champions, IEnumerable<StagePlayerInfo> party, params (RoundSetup Round, int Dir, bool Rises)[] rounds)
    {
        Battle.Release();
        Battle.ReleaseBattleMode();
        StageFight fight = new SceneObject("stage").Add<StageFight>();
        (Battle.CurrentBattleMode, Battle.Goal, fight.Mode, fight.name) = (fight, goal, mode, name);
        Party.Clear();
        Party.AddRange(party);
        TurnManager.Instance.AllTurnCount = 0;
        Skirmish.BareMap(10, 10);
        fight.Play(champions, rounds);
        return fight;
    }

    void Play(int champions, (RoundSetup Round, int Dir, bool Rises)[] rounds)
    {
        setup = Json.Parse(JsonSerializer.Serialize(new { stageChampCnt = champions, mapInfo = rounds.Select(step => step.Round) }, WithFields));
        ChooseChampions();
        for (int step = 1; step == 1 || HeroesWon && step <= rounds.Length; step++)
        {
            (round, startDir) = (setup["mapInfo"][step - 1], rounds[step - 1].Dir);
            foreach (StagePlayerInfo hero in Party)
                if (step > 1 && TurnManager.Instance.TurnObjectList.Find(unit => unit.IsAlive() && hero.IsOwner(unit)).Alive() is { } unit)
                    hero.AddRemainPlayerInfo(unit, true, true, true);
            isRoundOver = false;
            SettingRound(step == 1);
            Battle.AutoMode = true;
            ObjectDirecting(true, boss, true, rounds[step - 1].Rises, true);
            for (float time = 0; !isRoundOver; time += 1 / 60f)
            {
                Assert.True(time < Limit, $"{name} goes on for ever in turn {Turns}");
                World.Frame(1 / 60f);
            }
        }
    }

    void ChooseChampions()
    {
        Battle.InitChampionList();
        Json[] foes = [.. setup["mapInfo"].SelectMany(round => round["charSpawnInfo"]).Where(foe =>
            CharacterInfoManager.Instance.GetCharacterInfo(foe["charId"].Int) is { Type: eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER, MonsterType: eBATTLE_MONSTER_TYPE.eNORMAL })];
        UtilFunc.Shuffle(foes);
        foreach (Json foe in foes.Take(setup["stageChampCnt"].Int))
            Battle.AddChampionData(foe);
    }

    public override int GetStartDir(Json json) => startDir;

    public override void SettingRoundObjects()
    {
        SettingObject(round, null, false);
        boss = TurnManager.Instance.TurnObjectList.OfType<BattleCharacter>().LastOrDefault(unit => unit.CheckMonsterType(eBATTLE_MONSTER_TYPE.eBOSS));
    }

    public override void UpdateSituation(eSITUATION eSituation, BattleObject? ownerObj, SituationArgs? hash)
    {
        base.UpdateSituation(eSituation, ownerObj, hash);
        if (ownerObj != null && ownerObj.IsBoss() && (eSituation switch { eSITUATION.eUSING_SKILL_BEFORE => hash?.BattleSkill, eSITUATION.eSTART_MOVE => ownerObj.SelectedStrengthSkill, _ => null }) is { } skill)
            BossSkills.Add(skill.ID);
    }

    public override bool CheckEndBattle()
    {
        HeroesWon = TurnManager.Instance.HasPlayer();
        return isRoundOver = !HeroesWon || !TurnManager.Instance.HasEnemy();
    }
}
