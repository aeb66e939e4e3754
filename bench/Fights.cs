/*
 * Plays 300 battles without drawing and compares their length in the game with the time they took.
 * Both figures read one lazy result, so the battles run for them only once.
 */
using System.Diagnostics;
using Cairnwake.ContentBuilder;
using Cairnwake.Engine;
using Cairnwake.Tests;

namespace Cairnwake.Bench;

/// <summary>Whole battles, three heroes against four monsters, in the code that runs in the window.</summary>
static class Fights
{
    const int Count = 300;

    static readonly Lazy<(double Times, double Actions)> Run = new(() =>
    {
        using World.Scope _ = Content.NewWorld().Enter();
        Skirmish.Prepare();
        Fight(Count); // until the compiler has done its work
        return Fight(Count);
    });

    [Figure("a fight without a window", "times its length on the screen")]
    public static double Speed() => Run.Value.Times;

    [Figure("actions in fights without a window", "a second")]
    public static double Actions() => Run.Value.Actions;

    static (double Times, double Actions) Fight(int count)
    {
        double length = 0;
        int actions = 0;
        Stopwatch watch = Stopwatch.StartNew();
        // The seeds are the same in each run, so two measurements play the same battles.
        for (int seed = 0; seed < count; seed++)
        {
            World.Current.Chance.Seed(seed);
            Skirmish fight = Skirmish.Begin(Skirmish.ThreeAgainstFour);
            if (!fight.Fight())
                throw new InvalidOperationException($"The fight with seed {seed} doesn't end");
            length += fight.Length;
            actions += fight.Walks;
        }
        // Battles of 12,000 seconds in all, played in 6, give 2,000 times. Setting up each battle
        // counts in the time as well.
        return (length / watch.Elapsed.TotalSeconds, actions / watch.Elapsed.TotalSeconds);
    }
}
