namespace Cairnwake.Game;

/// <summary>The stored options of the installation and of each account.</summary>
public sealed partial class OptionManager : Singleton<OptionManager>
{
    public int LanguageIndex { get; set; } = 2;

    public float BGMVolume { get; set; } = 1;
    public float EffectSoundVolume { get; set; } = 1;

    public void LoadUserData() { }

    public int GetIntPrefs(string name, int defaultVal, bool isUserSave) => World.Current.Settings.Int(Key(name, isUserSave), defaultVal);

    public string GetStringPrefs(string name, string defaultVal, bool isUserSave) => World.Current.Settings.Text(Key(name, isUserSave), defaultVal);

    public void Save(string name, string val, bool isUserSave) => World.Current.Settings.Set(Key(name, isUserSave), val);

    public void Save(string name, int val, bool isUserSave) => World.Current.Settings.Set(Key(name, isUserSave), val);

    static string Key(string name, bool isUserSave) => isUserSave ? $"{UserInfo.Instance.id}_{name}" : name;
}
