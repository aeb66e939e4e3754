using System.Text.Json;
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>
/// A battle as players have it, a stage of the journey or another one in rounds, but without its screens and stories, and
/// fought by a party that plays itself. Whoever wants the server to know how it ended tells it. For tests and measurements.
/// </summary>
public sealed class StageFight : BattleHud
{
    const float Limit = 3600;

    bool hasGoal, hasBarAbove;

    static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    static PlayManager Battle => PlayManager.Instance;

    /// <summary>What the server would be told, once the battle is over.</summary>
    public PacketBase? End { get; private set; }

    public bool HeroesWon => End is not (GAME_OVER or LOSE_ARENA_MATCH);

    public int Turns { get; private set; }

    /// <summary>The last one that was fought.</summary>
    public int Round { get; private set; }

    /// <summary>What the whole party has left, in percent.</summary>
    public int Health { get; private set; }

    /// <summary>The skills that its bosses have used.</summary>
    public HashSet<int> BossSkills { get; } = [];

    /// <summary>The skills of lasting effects that don't say what they do.</summary>
    public HashSet<int> Unexplained { get; } = [];

    // ---- who fights

    /// <summary>
    /// The three of the story's beginning, and the healer whom the guide has the player hire before the first stage, in the
    /// common gear in which they come.
    /// </summary>
    public static TeamMemeberInfo[] Newcomers(int level)
    {
        (int Hero, int Place, int[] Gear)[] four = [(4, 3, [113001, 211001]), (1, 4, [111001, 214001]), (5, 1, [118001, 212001]), (16, 2, [117001, 212001])];
        return [.. four.Select((one, i) => new TeamMemeberInfo { AdvInfo = Hero(one.Hero, level, one.Gear), Pos = one.Place, Speed = four.Length - i })];
    }

    /// <summary>A hero with what he can do from the start.</summary>
    static AdvInfo Hero(int number, int level, int[] gear)
    {
        AdvInfo hero = new();
        hero.Parse(Json.Parse(JsonSerializer.Serialize(new { id = number, charId = HeroId.Of(number), lvl = level, equipItemInfo = gear.Select(item => new { itemId = item }) })));
        Teach(hero);
        return hero;
    }

    static void Teach(AdvInfo hero) => hero.listAdvSkillInfo.AddRange(CharacterInfoManager.Instance.GetCharSkillLearnInfo(hero.charInfo.HeroIndex)!
        .Where(learned => learned.TransCnt == 0).Select(learned => new AdvSkillInfo { SkillId = learned.SkillId }));

    // ---- what is fought

    /// <summary>A stage, set up as the server would do it.</summary>
    public static StageFight Fight(int stage, IEnumerable<TeamMemeberInfo> party)
    {
        StageInfo chosen = WorldMapManager.Instance.GetStageInfo(stage)!;
        return Fight(chosen, party, Told(new { stageInfo = new { stageChampCnt = StageRules.Champions(chosen), mapInfo = StageRules.SetUp(chosen) } }));
    }

    /// <summary>The same, as a server's answer has set it up.</summary>
    public static StageFight Fight(StageInfo stage, IEnumerable<TeamMemeberInfo> party, Json entered) =>
        Fight(new StageGoal(stage), party, () => ENTER_STAGE.Keep(stage, entered));

    public static StageFight FightFloor(int floor, IEnumerable<TeamMemeberInfo> party)
    {
        HardShipTowerInfo chosen = HardShipTowerManager.Instance.GetTower(floor)!;
        return Fight(new TowerGoal(chosen), party, () => Battle.StageBattleInfo = Told(chosen.SetUp()));
    }

    public static StageFight FightDescent(int id, IEnumerable<TeamMemeberInfo> party)
    {
        DescentDungeonInfo chosen = DescentDungeonManager.Instance.GetDungeon(id)!;
        return Fight(new DescentGoal(chosen), party, () => Battle.StageBattleInfo = Told(new { mapInfo = chosen.SetUp() }));
    }

    public static StageFight FightFissure(int id, IEnumerable<TeamMemeberInfo> party)
    {
        FDInfo chosen = FissureDungeonManager.Instance.GetFDInfo(id)!;
        return Fight(new FissureGoal(chosen), party, () => Battle.StageBattleInfo = Told(chosen.SetUp()));
    }

    public static StageFight FightDay(int id, IEnumerable<TeamMemeberInfo> party)
    {
        WDInfo chosen = WeekDungeonManager.Instance.GetDungeon(id)!;
        return Fight(new WeekGoal(chosen), party, () => Battle.StageBattleInfo = Told(chosen.SetUp().ToDictionary(round => $"{round.wave}")));
    }

    public static StageFight FightRaid(int boss, int level, IEnumerable<TeamMemeberInfo> party)
    {
        GuildRaidInfo chosen = GuildRaidManager.Instance.GetRaidInfo(boss, level)!;
        return Fight(new GuildRaidGoal(chosen), party, () => Battle.StageBattleInfo = Told(chosen.SetUp()));
    }

    public static StageFight FightScarecrow(IEnumerable<TeamMemeberInfo> party) =>
        Fight(new ScarecrowGoal(), party, () => Battle.StageBattleInfo = Told(ScarecrowEventManager.Instance.SetUp()));

    /// <summary>A match of five heroes against the same five, in the arena of some week.</summary>
    public static StageFight FightMatch(int arena, int level, int[] heroes)
    {
        PVPManager match = PVPManager.Instance;
        match.Init();
        match.Parse(Told(new { thisWeekMapId = arena }));
        match.SettingUser(Told(new
        {
            userInfo = new
            {
                userId = 2,
                userName = "Maren",
                teamInfo = new { memberInfo = heroes.Select((hero, i) => new { pos = i + 1, speed = heroes.Length - i, skillOrder = "0;0;0", advInfo = new { id = i + 1, charId = HeroId.Of(hero), lvl = level } }) },
            },
        }));
        foreach (PvPCharacterInfo other in match.CurrentUserInfo!.ArenaCharacterList)
            Teach(other.AdvInfo);
        return Fight(new ArenaGoal(2), heroes.Select((hero, i) => new TeamMemeberInfo { AdvInfo = Hero(hero, level, []), Pos = i + 1, Speed = heroes.Length - i }), () => { });
    }

    static Json Told(object setup) => Json.Parse(JsonSerializer.Serialize(setup, WithFields));

    static StageFight Fight(BattleGoal goal, IEnumerable<TeamMemeberInfo> party, Action setUp)
    {
        StageFight fight = new();
        Battle.Release();
        Battle.SettingBattleMode(goal);
        setUp();
        Battle.battleTeamInfo = new TeamInfo();
        foreach (TeamMemeberInfo member in party)
            Battle.battleTeamInfo.AddMember(member);
        (Battle.Hud, Battle.autoSetting.RepeatStage) = (fight, true); // while stages repeat themselves, nobody tells stories
        Skirmish.BareMap(10, 10);
        Battle.CurrentBattleMode!.InitBeforeEnter(true);
        World world = World.Current;
        for (float time = 0; fight.End is null; time += 1 / 60f)
        {
            if (time > Limit)
                throw new TimeoutException($"{goal.Name} goes on for ever in turn {TurnManager.Instance.AllTurnCount}");
            world.Frame(1 / 60f);
        }
        (Battle.Hud, Battle.autoSetting.RepeatStage) = (new BattleHud(), false);
        return fight;
    }

    // ---- what the battle tells its screens, and asks them

    public override IEnumerable<Area> Covers(BattleObject? led) => CoveredParts.Of(led, hasGoal, hasBarAbove);

    public override void ShowGoal(string text) => hasGoal = true;
    public override void ShowGoal(string text, int now, int most) => hasGoal = true;
    public override void ShowGoal(UserQuestInfo quest) => hasGoal = true;
    public override void ShowScore(ScarecrowReward? next, int score, int reward) => hasGoal = true;

    public override void BeginRound(BattleCharacter? boss, bool isOnlyRound)
    {
        Battle.AutoMode = true;
        hasBarAbove = boss != null || Battle.IsPVPMode();
        Round++;
        foreach (BattleObject one in TurnManager.Instance.TurnObjectList.Where(unit => unit.IsBoss()))
            Battle.AddBattleEffect(one, new Listener(one, this));
    }

    public override void Tell(PacketBase end)
    {
        (End, Turns) = (end, TurnManager.Instance.AllTurnCount);
        List<StagePlayerInfo> party = Battle.CurrentPlayerInfoList;
        Health = 100 * party.Sum(hero => Math.Max(0, hero.Status!.CurrentHP)) / party.Sum(hero => hero.Status!.MaxHP);
    }

    sealed class Listener(BattleObject boss, StageFight fight) : BattleEffectInterface
    {
        public int GetPriority() => 0;

        public bool UpdateSituation(eSITUATION situation, BattleObject? owner, SituationArgs? args)
        {
            if (owner == boss && (situation switch { eSITUATION.eUSING_SKILL_BEFORE => args?.BattleSkill, eSITUATION.eSTART_MOVE => boss.SelectedStrengthSkill, _ => null }) is { } skill)
                fight.BossSkills.Add(skill.ID);
            if (situation is eSITUATION.eADD_BUFF_AFTER or eSITUATION.eADD_DEBUFF_AFTER && Skirmish.Silent(args) is { } given)
                fight.Unexplained.Add(given.ID);
            return false;
        }
    }
}
