namespace Cairnwake.Game;

/// <summary>One call for each way of opening a popup.</summary>
public sealed partial class UIManager
{
    /// <summary>Shows what an answer gave.</summary>
    public void ShowRewardPopup(Json json, string title) { }

    public void ShowRewardPopup(string title, string text) { }

    /// <summary>Offers the package to those who have taken a free reward for their level.</summary>
    public void OpenLevelUpPackageDialog() { }

    /// <summary>Shows what a coupon gave, hero skins one by one.</summary>
    public void CouponReward(Json json) { }

    public void ShowSynopsis(UI_Synopsis.eTYPE eType) => UISynopsis.Object.Active = true;

    public void ShowSignOut() => UISignOutDialog.Object.Active = true;

    /// <summary>Offers more room or another level.</summary>
    public void OpenUpgradeDialog(UIUpgradeDialog.eTYPE type, bool IsPackageOpen) => UIUpgradeDialog.Object.Active = true;

    /// <summary>Tells of the account's new level.</summary>
    public void ShowLevelUpPopup() { }
}
