namespace Cairnwake.Game;

/// <summary>The wandering merchant, who has come by after a stage.</summary>
public sealed class UI_Reward_Shop : UnbuiltPart
{
    public void Init(Json json) { }
    public void StartAni() { }
}
