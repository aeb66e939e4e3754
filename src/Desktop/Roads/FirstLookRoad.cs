using System.Diagnostics;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>
/// Into a first battle that plays itself, until the first foe is hit. It says how long the longest frames were from the moment
/// when the loading screen opened: whatever is decoded or made only then is felt there.
/// </summary>
public sealed class FirstLookRoad : Road
{
    readonly List<double> frames = [];

    protected override async Task Walk()
    {
        await ComeToTown();
        OptionManager.Instance.Save("AutoMode", true, true);
        OptionManager.Instance.Save("visible_scenario", false, true);
        EnterStage(10101);
        await Until(() => TQSceneManager.Instance.CurrentScene is SceneDungeon, "to leave the town");
        await HearStory(skips: true);
        long before = Stopwatch.GetTimestamp();
        await Until(IsHit, "somebody to be hit", 120);
        World.Log.Info(FormattableString.Invariant($"Longest frames of a first battle: {string.Join(", ", frames.OrderDescending().Take(5).Select(frame => $"{frame:0}"))} ms"));
        await Close();

        bool IsHit()
        {
            frames.Add(Stopwatch.GetElapsedTime(before).TotalMilliseconds);
            before = Stopwatch.GetTimestamp();
            return TurnManager.Instance.TurnObjectList.Any(unit => unit.Status.CurrentHP < unit.Status.MaxHP);
        }
    }
}
