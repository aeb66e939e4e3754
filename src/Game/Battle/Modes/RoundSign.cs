namespace Cairnwake.Game;

/// <summary>What the banner tells of a round that begins.</summary>
/// <param name="HasBoss">He waits in the last one.</param>
public record RoundSign(RoundSign.eKIND Kind, int Round = 1, int Rounds = 1, bool HasBoss = false)
{
    public enum eKIND { eSTORY, eDUNGEON, eFISSURE, eARENA }
}

/// <summary>A stage also tells of the quests that wait there.</summary>
public sealed record StageSign(StageInfo Stage, MapInfo Map) : RoundSign(eKIND.eSTORY);
