using System.Text.Json;
using Cairnwake.Engine;
using Cairnwake.Game;
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>
/// A stage of the journey as in the window, but without its screens and stories, and fought by a party that plays itself.
/// Whoever wants the server to know how it ended tells it. For tests and measurements of how hard a stage is.
/// </summary>
public sealed class StageFight : StageMode
{
    const float Limit = 3600;

    static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    bool isOver;

    public bool HeroesWon { get; private set; }

    public int Turns { get; private set; }

    /// <summary>What the whole party has left, in percent.</summary>
    public int Health { get; private set; }

    /// <summary>The skills that its boss, or his brother, has used.</summary>
    public HashSet<int> BossSkills { get; } = [];

    /// <summary>
    /// The three of the story's beginning, and the healer whom the guide has the player hire before the first stage. They may
    /// wear the common gear that lies in the first stages.
    /// </summary>
    public static TeamMemeberInfo[] Newcomers(int level, bool isArmed = false) =>
        [.. new[] { Hero(4, 3, level, 113001, 211001), Hero(1, 4, level, 111001, 211001), Hero(5, 1, level, 118001, 212001), Hero(16, 2, level, 118001, 212001) }.Index().Select(hero =>
        {
            hero.Item.Speed = 4 - hero.Index;
            if (!isArmed)
                Array.Clear(hero.Item.AdvInfo!.itemSlot);
            return hero.Item;
        })];

    /// <summary>A hero with what he can do from the start.</summary>
    static TeamMemeberInfo Hero(int number, int place, int level, params int[] gear)
    {
        AdvInfo hero = new();
        hero.Parse(Json.Parse($"{{\"id\":{number},\"charId\":{100000 + number},\"lvl\":{level},\"equipItemInfo\":[{string.Join(',', gear.Select(item => $"{{\"itemId\":{item}}}"))}]}}"));
        hero.listAdvSkillInfo.AddRange(CharacterInfoManager.Instance.GetCharSkillLearnInfo(number)!
            .Where(learned => learned.TransCnt == 0).Select(learned => new AdvSkillInfo { SkillId = learned.SkillId }));
        return new TeamMemeberInfo { AdvInfo = hero, Pos = place };
    }

    /// <summary>Fights a stage to its end, set up as the server would do it.</summary>
    public static StageFight Fight(int stage, IEnumerable<TeamMemeberInfo> party)
    {
        StageInfo chosen = WorldMapManager.Instance.GetStageInfo(stage)!;
        return Fight(chosen, party, Json.Parse(JsonSerializer.Serialize(new { stageInfo = new { stageChampCnt = StageRules.Champions(chosen), mapInfo = StageRules.SetUp(chosen) } }, WithFields)));
    }

    /// <summary>The same, as a server's answer has set it up.</summary>
    public static StageFight Fight(StageInfo stage, IEnumerable<TeamMemeberInfo> party, Json entered)
    {
        Battle.Release();
        Battle.ReleaseBattleMode();
        StageFight fight = new SceneObject("stage").Add<StageFight>();
        (Battle.CurrentBattleMode, Battle.Goal, fight.Mode) = (fight, new StageGoal(stage), eMODE.eSTAGE);
        ENTER_STAGE.Keep(stage, entered);
        Battle.battleTeamInfo = new TeamInfo();
        foreach (TeamMemeberInfo member in party)
            Battle.battleTeamInfo.AddMember(member);
        Skirmish.BareMap(10, 10);
        fight.InitBeforeEnter(true);
        for (float time = 0; !fight.isOver; time += 1 / 60f)
        {
            if (time > Limit)
                throw new TimeoutException($"Stage {stage.Id} goes on for ever in turn {TurnManager.Instance.AllTurnCount}");
            fight.World.Frame(1 / 60f);
        }
        return fight;
    }

    public override Steps EnterStage_C()
    {
        yield return Run(Battle.Hud.StartFirstDirecting(this));
        Battle.AutoMode = true;
        EnterRound();
    }

    public override void UpdateSituation(eSITUATION eSituation, BattleObject? ownerObj, SituationArgs? hash)
    {
        base.UpdateSituation(eSituation, ownerObj, hash);
        if (ownerObj != null && ownerObj.IsBoss() && (eSituation switch { eSITUATION.eUSING_SKILL_BEFORE => hash?.BattleSkill, eSITUATION.eSTART_MOVE => ownerObj.SelectedStrengthSkill, _ => null }) is { } skill)
            BossSkills.Add(skill.ID);
    }

    public override bool CheckEndBattle()
    {
        if (TurnManager.Instance.HasPlayer())
            return base.CheckEndBattle();
        End(won: false);
        return true;
    }

    protected override PacketBase Result()
    {
        End(won: true);
        return new Untold();
    }

    void End(bool won)
    {
        (isOver, HeroesWon, Turns) = (true, won, TurnManager.Instance.AllTurnCount);
        List<StagePlayerInfo> party = Battle.CurrentPlayerInfoList;
        Health = 100 * party.Sum(hero => Math.Max(0, hero.Status!.CurrentHP)) / party.Sum(hero => hero.Status!.MaxHP);
    }

    sealed class Untold : PacketBase
    {
        public override void Recv(WebCall resp, Json json) { }
    }
}
