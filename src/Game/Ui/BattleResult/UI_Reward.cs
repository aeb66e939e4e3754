namespace Cairnwake.Game;

/// <summary>The rewards of a battle.</summary>
public sealed class UI_Reward : Component
{
    /// <summary>What of it is shown: the stage with what was won, or a shop.</summary>
    [FromLayout] public SceneObject RewardClear, layoutStage, RewardShop;

    public void Init(object? reward) { }

    /// <summary>Each opens a screen of the town over the result, or comes back to it.</summary>
    public void LoadAdvInfo(bool IsReturn) { }

    public void LoadStageShop(bool IsReturn) { }

    public void LoadBattleSetting(bool IsReturn) { }
}
