namespace Cairnwake.Game;

/// <summary>Starts effects by name, and stands battle objects on their tiles.</summary>
public static partial class ObjectFactory
{
    public static BattleObstacle? ActiveTestObstacle(int id, int tileX, int tileY, bool bCustom, int nLimitTurn) => null;
}
