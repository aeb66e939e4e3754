namespace Cairnwake.Game;

/// <summary>What every screen reads, for pictures of a screen without a game around it.</summary>
public static class Samples
{
    [Sample]
    public static void Texts()
    {
        TextManager.Instance.LanguageIndex = (int)OptionManager.Instance.GetSystemLanguageIndex();
        TextManager.Instance.ParseInternal("ClientText");
        if (CustomAssetBundleManager.Instance.GetAssetBundle(CustomAssetBundleManager.XML_BUNDLE_NAME) is not null)
            TextManager.Instance.Parse("SourceCodeText");
    }

    [Sample]
    static void Tables()
    {
        if (CustomAssetBundleManager.Instance.GetAssetBundle(CustomAssetBundleManager.XML_BUNDLE_NAME) is not null)
            CustomAssetBundleManager.Instance.AllScriptParse();
    }

    /// <summary>Windows that are taller than the interface get bars above and below.</summary>
    [Sample]
    static void Window()
    {
        ScreenManager.Instance.Load();
        new SceneObject("camera").Add<Camera>().Viewport = ScreenManager.Instance.ResolutionRect;
    }
}
