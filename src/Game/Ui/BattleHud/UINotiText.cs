namespace Cairnwake.Game;

/// <summary>A short notice over the battle, which goes by itself.</summary>
public sealed class UINotiText : UnbuiltPart
{
    public void Load(string text) { }
}
