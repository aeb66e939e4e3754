namespace Cairnwake.Game;

/// <summary>Leads a new player through the town.</summary>
public sealed partial class MainMenuTutorial : UnbuiltPart
{
    /// <summary>Nothing is pointed at, and nobody talks.</summary>
    public void Init() { }

    /// <summary>The first thing bought in the store.</summary>
    public void StartStep7() { }

    /// <summary>The first visit of the fissures.</summary>
    public void StartStep23() { }
}
