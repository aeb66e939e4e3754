namespace Cairnwake.Game;

/// <summary>A hero, standing there in full.</summary>
public sealed partial class UIAdvView : Component
{
    public void ActiveSetEffect() { }
}
