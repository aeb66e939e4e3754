namespace Cairnwake.Game;

/// <summary>
/// Finds a battle in which nothing can happen any more, tells the log what it waited for, and lets the next one act. While
/// the player thinks or reads, or the battle is paused or over, nothing has to happen.
/// </summary>
sealed class StandstillGuard
{
    /// <summary>Longer than any skill or banner, in seconds of the battle.</summary>
    const float Patience = 30;

    float quiet;
    int heard;

    public void Watch(float delta)
    {
        PlayManager battle = PlayManager.Instance;
        TurnManager turns = TurnManager.Instance;
        bool mayRest = turns.CurrentTurnCount == 0 || battle.CurrentBattleMode == null || battle.OnPause || battle.DetailMode || battle.EndBattle || battle.GetEndBattleNow()
            || turns.CurrentTurnObject != null && turns.CurrentTurnObject.IsControllable() || battle.Hud.IsTeaching;
        if (mayRest || heard != battle.Situations.Count)
        {
            (quiet, heard) = (0, battle.Situations.Count);
            return;
        }
        quiet += delta;
        if (quiet < Patience)
            return;
        quiet = 0;
        turns.World.Log.Error($"The battle stands still in turn {turns.AllTurnCount}. It waits for {turns.WaitsFor()}.");
        turns.BreakStandstill();
    }
}
