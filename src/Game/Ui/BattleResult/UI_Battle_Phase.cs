namespace Cairnwake.Game;

/// <summary>The banner of a side that begins, or of a turn between two players.</summary>
public sealed class UI_Battle_Phase : UnbuiltPart
{
    public Routine? StartAnimation(TurnManager.eTURN_GROUP eTurnGroup) => null;
    public Routine? StartAnimation(int turn) => null;
}
