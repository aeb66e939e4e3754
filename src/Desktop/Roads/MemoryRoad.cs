using System.Globalization;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>
/// From the town into a battle on each floor and into the town's menus, over and over. It says how much of the machine's memory the
/// program holds in the town, in the battle that takes most, and at the end.
/// </summary>
public sealed class MemoryRoad : Road
{
    const int Floors = 7;

    // In seconds, so that what comes with a delay has come, and what goes with one has gone.
    const float Settled = 10, Short = 2;

    static readonly UIManager.eMAINMENU_STATE[] Menus =
    [
        UIManager.eMAINMENU_STATE.eAGIT, UIManager.eMAINMENU_STATE.eFORGE, UIManager.eMAINMENU_STATE.ePUB, UIManager.eMAINMENU_STATE.eSTORE,
        UIManager.eMAINMENU_STATE.eQUEST, UIManager.eMAINMENU_STATE.eDICTIONARY, UIManager.eMAINMENU_STATE.eFLOOR,
    ];

    public override bool IsForVeterans => true;

    protected override async Task Walk()
    {
        await ComeToTown();
        await Pass(Settled);
        int town = Held("in the town"), battle = 0;
        OptionManager.Instance.Save("AutoMode", true, true);
        OptionManager.Instance.Save("visible_scenario", false, true);
        for (int floor = 1; floor <= Floors; floor++)
        {
            EnterStage(floor * 10000 + 104);
            await Until(() => TQSceneManager.Instance.CurrentScene is SceneDungeon, "to leave the town", 60);
            await Until(() => TurnManager.Instance.AllTurnCount > 0, "the first turn", 60);
            await Pass(Settled);
            battle = Math.Max(battle, Held($"on floor {floor}"));
            PlayManager.Instance.EndGame();
            await Until(() => TQSceneManager.Instance.CurrentScene is SceneMainMenu && !UIManager.Instance.IsLoadingActive(), "the town", 60);
            await Pass(Short);
            UIManager.Instance.ChangeMainMenuUI(Menus[floor - 1]);
            await Pass(Short);
            await BackToTown();
        }
        await Pass(Settled);
        World.Log.Info(FormattableString.Invariant($"Memory held: {town} MB in the town, {battle} in battle, {Held("at the end")} after all of it"));
        await Close();
    }

    Task Pass(float seconds)
    {
        double end = World.Clock.Real + seconds;
        return Until(() => World.Clock.Real > end, "time to pass", 4 * seconds);
    }

    int Held(string where)
    {
        string line = File.ReadLines("/proc/self/status").First(line => line.StartsWith("VmRSS:", StringComparison.Ordinal));
        int held = int.Parse(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)[1], CultureInfo.InvariantCulture) / 1024;
        World.Log.Info($"{held} MB {where}");
        return held;
    }
}
