namespace Cairnwake.Game;

/// <summary>What a hero could wear in a place.</summary>
public sealed class UIAgitEquipInven : UnbuiltPart
{
    public int type { get; private set; }
    public int index { get; private set; }

    public void Load(AdvInfo advInfo, int type, int index) => (this.type, this.index) = (type, index);
}
