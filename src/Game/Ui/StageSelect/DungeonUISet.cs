namespace Cairnwake.Game;

/// <summary>The doors to all dungeons.</summary>
public sealed partial class DungeonUISet : UnbuiltScreen
{
    public bool IsAniEnd { get; private set; }

    public void Load() { }

    public void InitAni() { }

    public void StartAni() { }
}
