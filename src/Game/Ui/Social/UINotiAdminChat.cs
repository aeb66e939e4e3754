namespace Cairnwake.Game;

/// <summary>A message to everybody, across the screen.</summary>
public sealed partial class UINotiAdminChat : UnbuiltPart
{
    public void Load(string text) { }
}
