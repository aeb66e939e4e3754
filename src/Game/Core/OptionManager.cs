namespace Cairnwake.Game;

/// <summary>The stored options of the installation and of each account.</summary>
public sealed partial class OptionManager : Singleton<OptionManager>
{
    public int LanguageIndex { get; set; } = 2;

    public void LoadUserData() { }
}
