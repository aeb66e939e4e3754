using System.Collections.Concurrent;
using Cairnwake.ContentBuilder;
using Cairnwake.Tests;

namespace Cairnwake.Journey;

/// <summary>How a fight ended, and in which round.</summary>
readonly record struct Ending(bool IsWon, int Health, int Turns, int Round);

/// <summary>What many fights of one company in one stage came to.</summary>
sealed class Outcome(IReadOnlyCollection<Ending> all)
{
    public override string ToString()
    {
        string lost = string.Join(", ", all.Where(one => !one.IsWon).GroupBy(one => one.Round).OrderBy(round => round.Key).Select(round => $"{round.Count()} in round {round.Key}"));
        return $"{100 * all.Count(one => one.IsWon) / all.Count,3} % won, {all.Average(one => one.Health),3:0} % health left, {all.Average(one => one.Turns),4:0.0} turns{(lost.Length > 0 ? $", lost {lost}" : "")}";
    }
}

/// <summary>Fights that count for nothing, to find out how hard a stage is. Each thread has a world of its own.</summary>
sealed class Trials(int threads)
{
    readonly ConcurrentBag<World> idle = [];

    /// <summary>One with all tables, for whoever has none of his own.</summary>
    public World World { get; } = NewWorld();

    public Outcome Fight(StageInfo stage, string company, int fights) => Fight(party => StageFight.Fight(stage.Id, party), company, fights);

    /// <summary>The company is what the server has told of its player.</summary>
    public Outcome Fight(Func<TeamMemeberInfo[], StageFight> once, string company, int fights)
    {
        ConcurrentBag<Ending> ended = [];
        Parallel.ForEach(Enumerable.Range(0, fights).Chunk((fights + threads - 1) / threads), new ParallelOptions { MaxDegreeOfParallelism = threads }, seeds =>
        {
            if (!idle.TryTake(out World? world))
                world = NewWorld();
            using (world.Enter())
            {
                UserInfo.Instance.Parse(Json.Parse(company));
                foreach (int seed in seeds)
                {
                    world.Chance.Seed(seed);
                    StageFight fight = once(Company.Party);
                    ended.Add(new Ending(fight.HeroesWon, fight.Health, fight.Turns, fight.Round));
                }
            }
            idle.Add(world);
        });
        return new Outcome(ended);
    }

    static World NewWorld()
    {
        World world = Content.NewWorld();
        using World.Scope _ = world.Enter();
        CustomAssetBundleManager.Instance.AllScriptParse();
        ResourceManager.Instance.CreateBattleObjectPool();
        return world;
    }
}
