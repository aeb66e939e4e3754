namespace Cairnwake.Game;

/// <summary>The descent dungeons.</summary>
public sealed partial class DescentDungeonUISet : UnbuiltScreen
{
    public UIDescentDungeonInfo uiDescentDungeonInfo { get; } = new();

    public void InitAni() { }

    public void AnimationDescentDungeon() { }

    /// <summary>Without an answer it shows the same again.</summary>
    public void Load(Json json) { }

    public void StartAni() { }
}

/// <summary>What waits in the chosen dungeon, and the way in.</summary>
public sealed partial class UIDescentDungeonInfo : Component
{
    public DescentDungeonInfo? dungeonInfo { get; set; }
}
