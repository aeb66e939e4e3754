namespace Cairnwake.Game;

/// <summary>A hero or monster.</summary>
public sealed partial class BattleCharacter : BattleObject;
