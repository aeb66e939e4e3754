namespace Cairnwake.Game;

/// <summary>Somebody who fights along from round to round; the status is that of the object on the tiles.</summary>
public sealed partial class StageNPCInfo
{
    public int CharacterID { get; set; }
    public BattleStatus Status { get; set; } = new();
}
