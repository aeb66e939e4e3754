using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>A new player's three heroes go to the first stage, fight by themselves, and come home.</summary>
public sealed class BattleRoad : Road
{
    static PlayManager Battle => PlayManager.Instance;
    static TurnManager Turns => TurnManager.Instance;

    protected override async Task Walk()
    {
        await ComeToTown();
        OptionManager.Instance.Save("AutoMode", true, true);
        EnterStage(10101);
        await Until(() => TQSceneManager.Instance.CurrentScene is SceneDungeon, "to leave the town");
        await Picture("loading");
        await Until(() => Turns.TurnObjectList.Count > 0, "somebody on the map", 30);
        for (int i = 0; i < 4; i++)
        {
            await Picture("opening");
            await Frames(40);
        }
        for (int turn = 1; turn < 30 && !Battle.EndBattle; turn++)
        {
            await Until(() => Battle.EndBattle || Turns.AllTurnCount >= turn && Turns.CurrentTurnObject != null, $"turn {turn}", 120);
            await Picture($"turn {turn}");
            await Until(() => Battle.EndBattle || Turns.AllTurnCount > turn, $"the end of turn {turn}", 120);
        }
        await Picture("won");
        await Until(() => UIManager.Instance.IsMainUIActive() && !UIManager.Instance.IsLoadingActive(), "the town again", 60);
        await Frames(60);
        await Picture("home");
        await Close();
    }
}
