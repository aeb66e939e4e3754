namespace Cairnwake.Game;

/// <summary>A coffin with a hero in it.</summary>
public sealed class BattleCoffin : BattleCharacter
{
    string faceName = "", faceBGName = "";

    /// <summary>Its portrait is that of the hero inside.</summary>
    public void SetFaceName(string face, string faceBG) => (faceName, faceBGName) = (face, faceBG);

    public override string GetSkinName() => faceName;

    public override string GetFaceBGName() => faceBGName;
}
