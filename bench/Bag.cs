/*
 * Measures frames of the forge screen while its list of 1,000 pieces of gear scrolls or is sorted.
 * Open builds a world from the real content, fills it with an account, opens the screen and lets
 * it settle, then hands the forge and a function that runs one frame to the figure's own measuring
 * code. Rendering goes to a canvas that draws nothing, so the time is that of the game and the
 * engine without the pixels.
 */
using System.Diagnostics;
using System.Reflection;
using System.Text;
using Cairnwake.ContentBuilder;
using Cairnwake.Engine;
using Cairnwake.Game;
using SkiaSharp;

namespace Cairnwake.Bench;

/// <summary>The forge's list of a player who keeps 1,000 pieces of gear.</summary>
static class Bag
{
    const int Items = 1000;

    /// <summary>So fast that each frame brings another line of things into view.</summary>
    [Figure("the game's own share of a frame while a bag of 1,000 items scrolls", "ms")]
    public static double Scroll() => Open((forge, frame) =>
    {
        ScrollArea area = forge.wrapper.Object.GetAbove<ScrollArea>()!;
        float line = forge.wrapper.Cell.Y;
        return Measure.Time(() =>
        {
            // Turns round at the ends and keeps its direction between them. Setting the sign,
            // rather than flipping it, keeps the direction right even if the area is still at the
            // same end a frame later.
            if (area.Amount.Y is <= 0 or >= 1)
                line = area.Amount.Y <= 0 ? MathF.Abs(line) : -MathF.Abs(line);
            area.Move(new Vector2(0, line));
            frame();
        });
    });

    /// <summary>From top to bottom, when nothing in it has been seen before.</summary>
    [Figure("the longest frame of a first scroll through a bag of 1,000 items", "ms", IsFirst = true)]
    public static double FirstScroll() => Open((forge, frame) =>
    {
        ScrollArea area = forge.wrapper.Object.GetAbove<ScrollArea>()!;
        double longest = 0;
        // Measure.Time would not do here, since its warm-up would already have shown all the rows.
        // The loop counts on the list standing at the top at first.
        while (area.Amount.Y < 1)
        {
            long start = Stopwatch.GetTimestamp();
            area.Move(new Vector2(0, forge.wrapper.Cell.Y));
            frame();
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return longest;
    });

    [Figure("a frame in which the player sorts a bag of 1,000 items", "ms")]
    public static double Sort() => Open((forge, frame) => Measure.Time(() =>
    {
        // Switches between choices 0 and 1, so that each step asks for another order than the one
        // before.
        forge.popupSort.Choose(1 - forge.popupSort.Index);
        frame();
    }));

    static double Open(Func<ForgeUISet, Action, double> measure)
    {
        Assembly.Load("Cairnwake.Game"); // its components are found once it is there
        World world = Content.NewWorld();
        using World.Scope _ = world.Enter();
        Game.Samples.Texts();
        CustomAssetBundleManager.Instance.AllScriptParse();
        // Account picks from the item tables, so they must have been parsed by now.
        UserInfo.Instance.Parse(Json.Parse(Account()));
        new SceneObject("camera").Add<Camera>();
        SceneObject root = new("screen");
        root.Add<Panel>();
        SceneObject screen = world.Assets.Find<Layout>("ui_forge")!.Make(root);
        screen.Active = true;
        ForgeUISet forge = screen.Get<ForgeUISet>()!;
        forge.Init();
        forge.Load(null);
        using SKNoDrawCanvas nothing = new(Canvas.Width, Canvas.Height);
        // One second of the world's time, so that the work of opening the screen doesn't count in
        // the figures.
        for (int i = 0; i < 60; i++)
            Frame();
        if (forge.comListItemSlot.Count != Items || forge.wrapper.Rows.Count == 0)
            throw new UnreachableException($"the list shows {forge.comListItemSlot.Count} things");
        return measure(forge, Frame);

        // Usable only until Open returns, for then the canvas and the world's scope are disposed.
        void Frame()
        {
            world.Frame(1 / 60f);
            world.Drawing.Render(nothing);
        }
    }

    static string Account()
    {
        const string Noon = "2026-03-01 12:00:00";
        ItemInfo[] gear = [.. ItemManager.Instance.GetItemInfoList().Where(item => item.IsGear())];
        StringBuilder json = new($$"""{"id":1,"lvl":50,"staminaTime":"{{Noon}}","staminaPushDate":"{{Noon}}","FDOpenDate":"{{Noon}}","invenInfo":[""");
        // Steps of seven spread the ids over the gear, and the remainder keeps the index within
        // the array. Levels run from 1 to 9, transCnt from 0 to 2, and one item in ten is locked:
        // id 9 gives 9 / 9 = 1, id 10 gives 0.
        for (int id = 1; id <= Items; id++)
            json.Append($$"""{"id":{{id}},"itemId":{{gear[id * 7 % gear.Length].m_nID}},"lvl":{{id % 9 + 1}},"transCnt":{{id % 3}},"cnt":1,"isLock":{{id % 10 / 9}}},""");
        return json.Append("]}").ToString();
    }
}
