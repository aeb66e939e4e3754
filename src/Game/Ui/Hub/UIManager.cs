namespace Cairnwake.Game;

/// <summary>The single way to every screen.</summary>
public sealed partial class UIManager : MonoSingleton<UIManager>
{
    public bool IsLoadingScreen { get; private set; }

    public void OnOffLoadingScreen(bool on) => IsLoadingScreen = on;

    public void SetLoadingBar(float value) { }

    bool isWaiting;

    /// <summary>The overlay that keeps the player from touching anything.</summary>
    public void SetWaiting(bool bOnOff, BtnWaitCancel.eTYPE type, string text) => isWaiting = bOnOff;

    public bool IsWaitActive() => isWaiting;

    /// <summary>The interface of a battle, while there is one.</summary>
    public UICamPanel? UICamPanel { get; set; }

    /// <summary>The town tells of the new level when it is shown next.</summary>
    public bool IsOpenLevelUpPopup { get; set; }

    /// <summary>Shows what an answer gave.</summary>
    public void ShowRewardPopup(Json json, string title) { }

    public void ShowRewardPopup(string title, string text) { }

    /// <summary>Offers the package to those who have taken a free reward for their level.</summary>
    public void OpenLevelUpPackageDialog() { }

    /// <summary>Shows what a coupon gave, hero skins one by one.</summary>
    public void CouponReward(Json json) { }

    public void ShowSynopsis(UI_Synopsis.eTYPE eType) { }

    public Steps CreateMainMenuUI()
    {
        yield break;
    }
}
