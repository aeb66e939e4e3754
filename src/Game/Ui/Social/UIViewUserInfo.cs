namespace Cairnwake.Game;

/// <summary>The profile of another player.</summary>
public sealed partial class UIViewUserInfo : UnbuiltScreen
{
    public UIAdvView UIAdvView { get; } = new();
    public BtnViewUserInfo btnAddFriend { get; } = new();

    public void Load(Json json) { }
}

/// <summary>What can be done with another player.</summary>
public sealed partial class BtnViewUserInfo : Component
{
    public void SetLock(bool isLock) { }
}
