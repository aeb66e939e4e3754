namespace Cairnwake.Game;

/// <summary>The descent dungeons.</summary>
public sealed partial class DescentDungeonUISet : UnbuiltScreen
{
    public void InitAni() { }

    public void AnimationDescentDungeon() { }

    public void Load(Json json) { }

    public void StartAni() { }
}
