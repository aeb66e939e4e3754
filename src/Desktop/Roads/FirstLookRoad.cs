using System.Diagnostics;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>
/// Into a first battle that plays itself, to its result. It says how long the longest frames were, up to the first blow and
/// over all of it, from the moment when the loading screen opened: whatever is decoded or made only then is felt there.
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
        Tell("up to the first blow");
        await Until(IsWon, "the battle's result", 600);
        Tell("to its result");
        await Close();

        bool IsHit()
        {
            Note();
            return TurnManager.Instance.TurnObjectList.Any(unit => unit.Status.CurrentHP < unit.Status.MaxHP);
        }

        bool IsWon()
        {
            Note();
            return UIManager.Instance.UICamPanel is var hud && hud != null && hud.IsRewardActive();
        }

        void Note()
        {
            frames.Add(Stopwatch.GetElapsedTime(before).TotalMilliseconds);
            before = Stopwatch.GetTimestamp();
        }

        void Tell(string part) =>
            World.Log.Info(FormattableString.Invariant($"Longest frames of a first battle {part}: {string.Join(", ", frames.OrderDescending().Take(5).Select(frame => $"{frame:0}"))} ms"));
    }
}
