namespace Cairnwake.Game;

/// <summary>Somebody who fights along and whom nobody commands.</summary>
public sealed class BattleNPC : BattleCharacter
{
    public override bool IsNPC() => true;
}
