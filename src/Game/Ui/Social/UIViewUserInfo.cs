using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The profile of another player.</summary>
[Screen("ui_user_info")]
[Menu(eVIEW_USER_INFO, "CODE_524")]
public sealed class UIViewUserInfo : UnbuiltScreen, IMenu
{
    public UIAdvView UIAdvView { get; } = new();
    public BtnViewUserInfo btnAddFriend { get; } = new();

    public void Load(Json json) { }

    public void Open(Visit visit)
    {
        if (visit.Json is { } json)
            Load(json);
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eBATTLE_SETTING;

    public void Refresh(Visit visit)
    {
        Open(visit);
        UIAdvView.ActiveSetEffect();
    }
}

/// <summary>What can be done with another player.</summary>
public sealed class BtnViewUserInfo : Component
{
    public void SetLock(bool isLock) { }
}
