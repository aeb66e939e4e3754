namespace Cairnwake.Game;

/// <summary>A boss that covers several tiles.</summary>
public sealed class BattleFissureCharacter : BattleCharacter
{
    /// <summary>Tells which character it is going to be, before it is set up.</summary>
    public void SettingCharInfo(int id) => CharacterID = id;
}
