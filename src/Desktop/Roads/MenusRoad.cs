using System.Globalization;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>
/// Through the town's menus, each opened for the first time. It says how much of the main thread's time the longest frame of
/// each took: whatever is decoded, read or made only then is felt there.
/// </summary>
public sealed class MenusRoad : Road
{
    static readonly UIManager.eMAINMENU_STATE[] Menus =
    [
        UIManager.eMAINMENU_STATE.ePUB, UIManager.eMAINMENU_STATE.eAGIT, UIManager.eMAINMENU_STATE.eFORGE, UIManager.eMAINMENU_STATE.eSTORE, UIManager.eMAINMENU_STATE.eQUEST,
        UIManager.eMAINMENU_STATE.eFLOOR, UIManager.eMAINMENU_STATE.eDICTIONARY, UIManager.eMAINMENU_STATE.eACHIEVE,
    ];

    public override bool IsForVeterans => true;

    protected override async Task Walk()
    {
        await ComeToTown();
        await Frames(120);
        List<(double Longest, string Menu)> all = [];
        foreach (UIManager.eMAINMENU_STATE menu in Menus)
        {
            UIManager.Instance.ChangeMainMenuUI(menu);
            double before = Spent(), longest = 0;
            for (int frame = 0; frame < 90; frame++)
            {
                await Frames(1);
                double now = Spent();
                (longest, before) = (Math.Max(longest, now - before), now);
            }
            await Picture($"{menu}");
            all.Add((longest, $"{menu}"));
            UIManager.Instance.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eLOBBY);
            await Frames(60);
        }
        World.Log.Info(FormattableString.Invariant($"Longest frames of menus opened first: {string.Join(", ", all.OrderDescending().Select(menu => $"{menu.Longest:0} for {menu.Menu}"))}"));
        await Close();
    }

    /// <summary>Processor time of this thread in milliseconds, which other programs don't disturb.</summary>
    static double Spent() => long.Parse(File.ReadAllText("/proc/thread-self/schedstat").Split(' ')[0], CultureInfo.InvariantCulture) / 1e6;
}
