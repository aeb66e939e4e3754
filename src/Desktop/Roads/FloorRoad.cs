using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>
/// The whole first floor, by heroes who fight by themselves. One of them alone loses to the first boss, and while all of them
/// fight him the program ends. Whoever walks the road again goes on from there to the end of the floor.
/// </summary>
public sealed class FloorRoad : FightingRoad
{
    const int First = 10101, Boss = 10105, Repeated = 10106, Last = 10110;

    static WorldMapManager Journey => WorldMapManager.Instance;

    protected override async Task Walk()
    {
        await ComeToTown();
        if (Journey.IsClearStage(First))
            await GoOn();
        else
            await Begin();
        await Close();
    }

    async Task Begin()
    {
        for (int stage = First; stage < Boss; stage++)
            await Win(stage);
        EnterStage(Boss, heroes: 1);
        await Until(() => TQSceneManager.Instance.CurrentScene is SceneDungeon, "the battle", 30);
        if (await Fight())
            World.Log.Error("One hero alone has beaten the boss");
        await Frames(120);
        await Picture("lost");
        await Touch("HomeButton");
        await Home();
        EnterStage(Boss);
        await Until(() => TQSceneManager.Instance.CurrentScene is SceneDungeon, "the battle", 30);
        await Until(() => !Battle.EndBattle && TurnManager.Instance.AllTurnCount > 1, "the middle of the battle", 120);
        await Picture("left in the middle");
    }

    async Task GoOn()
    {
        if (!Journey.IsClearStage(Boss - 1) || Journey.IsClearStage(Boss))
            World.Log.Error("The game doesn't go on where it was left");
        for (int stage = Boss; stage <= Last; stage++)
            await Win(stage);
        if (!Journey.IsClearStage(Last))
            World.Log.Error("The end of the floor was not reached");
    }

    /// <summary>One stage once more, by itself.</summary>
    protected override async Task AfterVictory(int stage)
    {
        if (stage != Repeated)
            return;
        await Touch("btnAuto");
        await Touch("toggleCountDungeon");
        while (Hub.UIAutoSetting.Add(-1))
            await Frames(1);
        await Frames(20);
        await Picture("how often");
        await StepBack();
        await Until(() => !IsWon, "the stage to begin again by itself", 60);
        await Frames(600);
        await Picture("once more");
        await Until(() => DialogManager.Instance.dialObj != null, "to hear that this was the last time", 900);
        await Frames(30);
        await Picture("repeated");
        await Touch("btnYes");
    }
}
