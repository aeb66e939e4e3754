using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>
/// A new player's first hour, from the start of the program to the second boss. It is played with the mouse alone, and does only
/// what the game itself puts before the player; each click has to change something, and no click may open two windows.
/// </summary>
public sealed class HourRoad : NewcomerRoad
{
    const int SecondBoss = 10110;

    // As long as a player waits for an answer to a click.
    const int Patience = 60;

    HashSet<string> windows = [];

    protected override async Task Walk()
    {
        await WinFirst();
        await PlayTo(SecondBoss, hours: 2);
        await Close();
    }

    protected override async Task Tap(Vector2 at, string name, float hold)
    {
        HashSet<string> open = Windows();
        Expect(open.Except(windows).Count() < 2, $"There came together: {string.Join(", ", open.Except(windows))}");
        windows = open;
        HashSet<string> before = All();
        await base.Tap(at, name, hold);
        int frames = 0;
        while (!World.IsOver && frames++ < Patience && All().SetEquals(before))
            await Frames(1);
        Expect(frames <= Patience, $"A click on {name} changed nothing");
    }

    /// <summary>What lies over the town or the battle.</summary>
    HashSet<string> Windows() => [.. World.Scene.All<Component>()
        .Where(part => part is not (IMenu or TopBarUISet or UI_ScenarioChatWindow or MainMenuTutorial) && part.IsShown && part.GetType().IsDefined(typeof(ScreenAttribute), false))
        .Select(part => part.GetType().Name)];

    HashSet<string> All() =>
    [
        .. World.Scene.All<TouchBox>().Select(box => $"{box.Object}"),
        .. World.Scene.All<Label>().Select(label => $"{label.Object} {label.Text}"),
        .. World.Scene.All<Picture>().Select(picture => $"{picture.Object} {picture.Image}"),
    ];
}
