using Cairnwake.Engine;
using Cairnwake.Game;
using static Cairnwake.Game.UIDialogBtn.eBTN_TYPE;

namespace Cairnwake.Desktop;

/// <summary>A veteran touches whatever there is, rather what he has seldom touched, and often before the last thing has come to rest. Nothing breaks by it.</summary>
public sealed class CuriousRoad : Road
{
    const int Deeds = 500, BetweenPictures = 50;

    public override bool IsForVeterans => true;

    protected override async Task Walk()
    {
        Random random = new(1);
        Dictionary<string, int> touched = [];
        List<string> way = [];
        await ComeToTown();
        while (way.Count < Deeds && World.Log.Surprises.Count == 0)
        {
            (string Name, Vector2 At)[] open = [.. from box in World.Scene.All<TouchBox>()
                                                   where !Leaves(box.Object) && Place(box) is not null
                                                   select ($"{box.Object}", Place(box)!.Value.At)];
            if (open.Length == 0 || random.Next(10) == 0)
            {
                way.Add("back");
                await Press(Key.Back);
            }
            else
            {
                (string name, Vector2 at) = open.MinBy(one => touched.GetValueOrDefault(one.Name) + 4 * random.NextSingle());
                touched[name] = touched.GetValueOrDefault(name) + 1;
                way.Add(name);
                await Tap(at, name, 0);
            }
            await Frames(random.Next(1, 40));
            if (way.Count % BetweenPictures == 0)
                await Picture($"{UIManager.Instance.MainMenuState}");
        }
        Expect(World.Log.Surprises.Count == 0, $"This was after {string.Join(", ", way.TakeLast(10))}");
    }

    /// <summary>Out of the game, where there is nothing more to touch.</summary>
    static bool Leaves(SceneObject button) => button.Get<UIDialogBtn>().Alive()?.btnType is eEXIT or eLOGOUT or eRESTART_GAME;
}
