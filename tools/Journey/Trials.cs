using System.Collections.Concurrent;
using Cairnwake.ContentBuilder;
using Cairnwake.Tests;

namespace Cairnwake.Journey;

/// <summary>What many fights of one company in one stage came to.</summary>
readonly record struct Outcome(int Fights, int Won, double Health, double Turns)
{
    public override string ToString() => $"{100 * Won / Fights,3} % won, {Health,3:0} % health left, {Turns,4:0.0} turns";
}

/// <summary>Fights that count for nothing, to find out how hard a stage is. Each thread has a world of its own.</summary>
sealed class Trials(int threads)
{
    readonly ConcurrentBag<World> idle = [];

    /// <summary>One with all tables, for whoever has none of his own.</summary>
    public World World { get; } = NewWorld();

    /// <summary>The company is what the server has told of its player.</summary>
    public Outcome Fight(StageInfo stage, string company, int fights)
    {
        ConcurrentBag<(bool Won, int Health, int Turns)> ended = [];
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
                    StageFight fight = StageFight.Fight(stage.Id, Company.Party);
                    ended.Add((fight.HeroesWon, fight.Health, fight.Turns));
                }
            }
            idle.Add(world);
        });
        return new Outcome(fights, ended.Count(one => one.Won), ended.Average(one => one.Health), ended.Average(one => one.Turns));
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
