/*
 * Puts a PackageShelf in a window: Load opens it on tabType, so another tab must be set
 * beforehand, while account news calls only the shelf's LoadBtn.
 */
namespace Cairnwake.Game;

/// <summary>Packages, offered outside the store.</summary>
[Screen("ui_package_dialog", ScreenPlace.Front, IsWindow = true)]
public sealed class UIPackageDialog : AccountView
{
    [FromLayout] PackageShelf shelf;

    public Dictionary<TabPackage.eTYPE, UIPackagePanel> m_DicPackagePanel => shelf.m_DicPackagePanel;

    public TabPackage.eTYPE tabType { get; set; } = TabPackage.eTYPE.eWELCOME;

    public void Load() => shelf.Load(tabType);

    protected override void Hear(News news) => shelf.LoadBtn();

    void Close() => UIManager.Close(this);
}
