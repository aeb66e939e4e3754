namespace Cairnwake.Game;

/// <summary>Packages, offered outside the store.</summary>
[Screen("ui_package_dialog", ScreenPlace.Front)]
public sealed class UIPackageDialog : UnbuiltScreen
{
    public Dictionary<TabPackage.eTYPE, UIPackagePanel> m_DicPackagePanel { get; } = [];

    public TabPackage.eTYPE tabType { get; set; }

    public void Load() { }

    public void LoadBtn() { }
}
