using System.Diagnostics;
using System.Reflection;
using Cairnwake.ContentBuilder;
using Cairnwake.Engine;
using Cairnwake.Game;
using Cairnwake.Tests;
using SkiaSharp;

namespace Cairnwake.Bench;

/// <summary>Real screens, by the names of their layouts.</summary>
static class Screens
{
    static readonly Lazy<(double Frame, double Bare, double Own, double Bytes, int Calls)> Gallery = new(() => Look("gallery"));

    [Figure("the gallery of widgets in a window", "ms a frame")]
    public static double GalleryFrame() => Gallery.Value.Frame;

    [Figure("the gallery of widgets against a replay of its own drawing", "times")]
    public static double GalleryAgainstBare() => Gallery.Value.Frame / Gallery.Value.Bare;

    [Figure("the engine's own share of the gallery of widgets", "ms")]
    public static double GalleryOwn() => Gallery.Value.Own;

    [Figure("a frame of the gallery of widgets", "bytes")]
    public static double GalleryBytes() => Gallery.Value.Bytes;

    /// <summary>What is drawn in vain shows here and in the whole frame; the replay does it too.</summary>
    [Figure("what the gallery of widgets asks of the canvas", "calls a frame")]
    public static double GalleryCalls() => Gallery.Value.Calls;

    /// <summary>Of a veteran, and with the bar above it.</summary>
    static readonly Lazy<(double Frame, double Bare, double Own, double Bytes, int Calls)> Town = new(() => Look("ui_main", fill: true));

    [Figure("the town with its buttons in a window", "ms a frame")]
    public static double TownFrame() => Town.Value.Frame;

    [Figure("the town against a replay of its own drawing", "times")]
    public static double TownAgainstBare() => Town.Value.Frame / Town.Value.Bare;

    [Figure("the engine's own share of the town", "ms")]
    public static double TownOwn() => Town.Value.Own;

    [Figure("a frame of the town", "bytes")]
    public static double TownBytes() => Town.Value.Bytes;

    [Figure("what the town asks of the canvas", "calls a frame")]
    public static double TownCalls() => Town.Value.Calls;

    static readonly Lazy<(double Frame, double Bare, double Own, double Bytes, int Calls)> Battle = new(() => Look("forest_1", also: TenUnits, rest: NobodyActs));

    [Figure("a battle with ten units in a window", "ms a frame")]
    public static double BattleFrame() => Battle.Value.Frame;

    [Figure("a battle with ten units against a replay of its own drawing", "times")]
    public static double BattleAgainstBare() => Battle.Value.Frame / Battle.Value.Bare;

    [Figure("the game's own share of a battle with ten units", "ms")]
    public static double BattleOwn() => Battle.Value.Own;

    [Figure("a frame of a battle in which nobody acts", "bytes")]
    public static double BattleBytes() => Battle.Value.Bytes;

    [Figure("what a battle with ten units asks of the canvas", "calls a frame")]
    public static double BattleCalls() => Battle.Value.Calls;

    /// <summary>They fight by themselves, none of them dies, four are on fire, and all the screens of a battle are there.</summary>
    static void TenUnits()
    {
        new SceneObject("camera of the battle").Add<DungeonCamera>();
        Skirmish.Prepare();
        BattleScreens.Create();
        UICamPanel hud = UIManager.Instance.UICamPanel!;
        hud.SetActive(true);
        hud.BattleAdvList.Init();
        Skirmish.Begin(
            "A........./..B.....a./........../.C......b./........../...D....c./........../.E......d./........../.......e..",
            soldiers: [.. "ABCDEabcde".Select(letter => new Skirmish.Soldier(letter, (Utils.eSTATUS.eHP, 1_000_000)))]);
        foreach (BattleObject unit in TurnManager.Instance.TurnObjectList)
            unit.Pose.Scale = unit.DefaultScale;
        foreach (BattleObject unit in TurnManager.Instance.TurnObjectList.Take(4))
            ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_burn", true, unit, ParticleEffect.eATTACHMENT_PART.eBODY);
    }

    /// <summary>It is a hero's turn, and the player thinks about it.</summary>
    static void NobodyActs()
    {
        PlayManager.Instance.AutoMode = false;
        int calm = 0;
        for (int i = 0; i < 36000 && calm < 120; i++)
        {
            World.Current.Frame(1 / 60f);
            BattleObject? acting = TurnManager.Instance.CurrentTurnObject;
            calm = acting != null && acting.IsPlayerside(true, true) && acting.CurrentStateType == StateBase.eSTATE.eTURN ? calm + 1 : 0;
        }
        if (calm < 120)
            throw new InvalidOperationException("Nobody waits for the player");
    }

    /// <summary>Whole frames, the same calls on the bare canvas, frames that reach no canvas, the memory that one takes, and its calls.</summary>
    static (double Frame, double Bare, double Own, double Bytes, int Calls) Look(string layout, bool fill = false, Action? also = null, Action? rest = null)
    {
        Assembly.Load("Cairnwake.Game"); // its components are found once it is there,
        Assembly.Load("Cairnwake.LocalServices"); // and here the samples' account
        World world = Content.NewWorld();
        using World.Scope _ = world.Enter();
        if (fill)
            Game.Samples.FillAll();
        else
            Game.Samples.Texts();
        if (world.Drawing.Cameras.Count == 0)
            new SceneObject("camera").Add<Camera>();
        SceneObject root = new("screen");
        root.Add<Panel>();
        SceneObject made = (world.Assets.Find<Layout>(layout) ?? throw new UnreachableException($"there is no layout {layout}")).Make(root);
        made.Active = true;
        if (fill)
            Game.Samples.Fill(made);
        also?.Invoke();
        for (int i = 0; i < 60; i++)
            world.Frame(1 / 60f);

        (double frame, double bare, int calls) = AgainstReplay(world);
        if (DialogManager.Instance.dialObj != null)
            throw new InvalidOperationException($"A notice covers {layout}");
        using SKNoDrawCanvas nothing = new(Canvas.Width, Canvas.Height);
        Action<SKCanvas> draw = world.Drawing.Render;
        Action step = () =>
        {
            world.Frame(1 / 60f);
            draw(nothing);
        };
        double own = Measure.Time(step);
        rest?.Invoke();
        return (frame, bare, own, Measure.Bytes(step), calls);
    }

    /// <summary>
    /// The means over some moments. Clouds, birds and fighters come and go, and no moment asks the same of the canvas as
    /// another one; so each frame is set against a replay of itself.
    /// </summary>
    static (double Frame, double Bare, int Calls) AgainstReplay(World world)
    {
        const int Moments = 40, Tries = 8;
        using Canvas canvas = Canvas.InWindow();
        Action<SKCanvas> draw = world.Drawing.Render;
        Action whole = () =>
        {
            world.Frame(1 / 60f);
            canvas.Draw(draw);
        };
        Measure.Time(whole); // until the compiler has done its work
        double frame = 0, bare = 0;
        int calls = 0;
        for (int moment = 0; moment < Moments; moment++)
        {
            double bestFrame = double.MaxValue, bestBare = double.MaxValue;
            for (int i = 0; i < Tries; i++)
            {
                bestFrame = Math.Min(bestFrame, Measure.Once(whole));
                using SKPicture same = world.Drawing.Record();
                bestBare = Math.Min(bestBare, Measure.Once(() => canvas.Draw(bareCanvas => bareCanvas.DrawPicture(same))));
                calls = Math.Max(calls, same.ApproximateOperationCount);
            }
            frame += bestFrame / Moments;
            bare += bestBare / Moments;
            for (int i = 0; i < 20; i++)
                world.Frame(1 / 60f);
        }
        return (frame, bare, calls);
    }
}
