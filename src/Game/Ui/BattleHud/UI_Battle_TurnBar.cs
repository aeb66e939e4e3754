namespace Cairnwake.Game;

/// <summary>The strip above: which battle, which turn.</summary>
public sealed class UI_Battle_TurnBar : UnbuiltPart
{
    public void SetTurn(int turnCount, int turnLimit) { }

    public bool ContainsButtons(Ray ray) => false;
}
