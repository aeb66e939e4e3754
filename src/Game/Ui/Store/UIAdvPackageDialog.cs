namespace Cairnwake.Game;

/// <summary>A package for a hero.</summary>
[Screen("ui_adv_package_dialog", ScreenPlace.Front)]
public sealed class UIAdvPackageDialog : UnbuiltScreen
{
    /// <summary>The offer that it shows, which can be bought only here.</summary>
    public UserAdvPackageInfo? packageInfo { get => UserInfo.Instance.OfferedPackage; set => UserInfo.Instance.OfferedPackage = value; }

    protected override void Disabled() => packageInfo = null;

    /// <summary>Without a package, the first one on offer.</summary>
    public void Load(UserAdvPackageInfo? packageInfo) { }
}
