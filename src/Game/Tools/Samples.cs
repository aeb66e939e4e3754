using System.Reflection;

namespace Cairnwake.Game;

/// <summary>What every screen reads, for pictures of a screen without a game around it.</summary>
public static class Samples
{
    /// <summary>Lays out what all screens read, by every <see cref="SampleAttribute"/> of the code that is loaded.</summary>
    public static void FillAll()
    {
        foreach (Assembly part in AppDomain.CurrentDomain.GetAssemblies().Where(part => part.GetName().Name!.StartsWith("Cairnwake.", StringComparison.Ordinal)).OrderBy(part => part.GetName().Name, StringComparer.Ordinal))
            foreach (Type type in part.GetTypes().Where(type => type is { IsAbstract: true, IsSealed: true }))
                Fill(type, null);
    }

    /// <summary>Fills a screen that was just made. What it shows itself counts for its rows.</summary>
    public static void Fill(SceneObject screen)
    {
        foreach (Component component in screen.AllBelow<Component>().AsEnumerable().Reverse())
            Fill(component.GetType(), component);
    }

    static void Fill(Type type, Component? component)
    {
        BindingFlags whose = component == null ? BindingFlags.Static : BindingFlags.Instance;
        foreach (MethodInfo method in type.GetMethods(whose | BindingFlags.Public | BindingFlags.NonPublic))
            if (method.IsDefined(typeof(SampleAttribute)))
                method.CreateDelegate<Action>(component)();
    }

    [Sample]
    public static void Texts()
    {
        OptionManager.eLANGUAGE_INDEX language = OptionManager.Instance.GetSystemLanguageIndex();
        OptionManager.Instance.m_CurrentLanguage = $"{language}";
        TextManager.Instance.LanguageIndex = (int)language;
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
