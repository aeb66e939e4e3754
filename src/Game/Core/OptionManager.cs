namespace Cairnwake.Game;

/// <summary>
/// The stored options of the installation and of each account. What concerns the account is kept under its number, which
/// is 0 until the player has signed in.
/// </summary>
public sealed class OptionManager : Singleton<OptionManager>
{
    public enum eSERVER { eGLOBAL, eKOR }

    /// <summary>The columns of the text tables.</summary>
    public enum eLANGUAGE_INDEX { Korean = 1, English, Japanese, ChineseSimplified, ChineseTraditional }

    /// <summary>Whose options are kept apart; 0 before anybody has signed in.</summary>
    public int AccountId { get; set; }

    /// <summary>The chosen language by its name.</summary>
    public string m_CurrentLanguage = "Unknown";

    public int LanguageIndex { get; set; } = (int)eLANGUAGE_INDEX.English;
    public eSERVER eServerType { get; set; }
    public bool IsSimpleTurn { get; set; }
    public bool IsChatNotifictaion { get; set; }
    public bool IsPushNotifictaion { get; set; }
    public bool IsBossDirection { get; set; }
    public float BGMVolume { get; set; }
    public float EffectSoundVolume { get; set; }

    /// <summary>Reads what holds for the installation. The system's language is taken on the first start only; after that the choice counts.</summary>
    public void Load()
    {
        // 100 was never chosen and stands for full volume.
        BGMVolume = GetFloatPrefs("bgm_volume", 100, false);
        EffectSoundVolume = GetFloatPrefs("effect_volume", 100, false);
        IsSimpleTurn = GetIntPrefs("simple_turn", 1, false) == 1;
        IsBossDirection = GetIntPrefs("boss_direction", 1, false) == 1;
        eServerType = (eSERVER)GetIntPrefs("server_type", 0, false);
        m_CurrentLanguage = GetStringPrefs("language", "Unknown", false);
        if (!Enum.TryParse(m_CurrentLanguage, out eLANGUAGE_INDEX language) || !Enum.IsDefined(language))
        {
            language = GetSystemLanguageIndex();
            m_CurrentLanguage = language.ToString();
            if (language == eLANGUAGE_INDEX.Korean)
                eServerType = eSERVER.eKOR;
            Save("language", m_CurrentLanguage, false);
            Save("server_type", (int)eServerType, false);
        }
        World.Current.Log.Info("language: " + m_CurrentLanguage);
        // There is one column for both forms of Chinese.
        LanguageIndex = (int)(language == eLANGUAGE_INDEX.ChineseSimplified ? eLANGUAGE_INDEX.ChineseTraditional : language);
        TextManager.Instance.LanguageIndex = LanguageIndex;
    }

    public int GetIntPrefs(string name, int defaultVal, bool isUserSave) => World.Current.Settings.Int(Key(name, isUserSave), defaultVal);
    public float GetFloatPrefs(string name, float defaultVal, bool isUserSave) => World.Current.Settings.Float(Key(name, isUserSave), defaultVal);
    public string GetStringPrefs(string name, string defaultVal, bool isUserSave) => World.Current.Settings.Text(Key(name, isUserSave), defaultVal);
    public bool GetBoolPrefs(string name, bool defaultVal, bool isUserSave) => GetIntPrefs(name, defaultVal ? 1 : 0, isUserSave) != 0;

    public void Save(string name, string val, bool isUserSave) => World.Current.Settings.Set(Key(name, isUserSave), val);
    public void Save(string name, int val, bool isUserSave) => World.Current.Settings.Set(Key(name, isUserSave), val);
    public void Save(string name, float val, bool isUserSave) => World.Current.Settings.Set(Key(name, isUserSave), val);
    public void Save(string name, bool isOn, bool isUserSave) => Save(name, isOn ? 1 : 0, isUserSave);

    public void Delete(string name, bool isUserSave) => World.Current.Settings.Delete(Key(name, isUserSave));

    /// <summary>The column of the language that the player's system speaks.</summary>
    public eLANGUAGE_INDEX GetSystemLanguageIndex() => GetTwoLetterISOLanguage() switch
    {
        "ko" => eLANGUAGE_INDEX.Korean,
        "ja" => eLANGUAGE_INDEX.Japanese,
        "zh" => eLANGUAGE_INDEX.ChineseTraditional,
        _ => eLANGUAGE_INDEX.English,
    };

    /// <summary>The first of the player's languages that the game speaks too; English when it speaks none of them.</summary>
    public string GetTwoLetterISOLanguage()
    {
        string language = World.Current.Device.Languages.Select(name => name.Split('-', '_')[0].ToLowerInvariant()).FirstOrDefault(name => name is "ko" or "ja" or "zh" or "en", "en");
        World.Current.Log.Info($"[getLanguage] {language}");
        return language;
    }

    /// <summary>One of the five languages, and not the one that is chosen.</summary>
    public bool IsChangeLanguageAble(string changeLanguage) =>
        Enum.GetNames<eLANGUAGE_INDEX>().Contains(changeLanguage) && changeLanguage != m_CurrentLanguage;

    /// <summary>Shows the page where players meet.</summary>
    public void OpenCommunity(int type) => World.Current.Device.OpenPage(WebPages.Page("community"));

    string Key(string name, bool isUserSave) => isUserSave ? $"{AccountId}_{name}" : name;
}

/// <summary>Whether the stage repeats itself, how often and until when. All that ends it calls <see cref="Init"/>.</summary>
public sealed class AutoSetting
{
    public bool RepeatStage { get; set; }

    /// <summary>Without a limit.</summary>
    public bool Continue { get; set; }

    public int MaxAgainCount { get; set; }
    public int CurrentAgainCount { get; set; }

    // What ends the repeats.
    public bool ExitGameOver { get; set; }
    public bool ExitInventory { get; set; }
    public bool ExitPopup { get; set; }
    public bool ExitFD { get; set; }
    public bool ExitSS { get; set; }

    public event Action? Ended;

    /// <summary>Ends the repeats, and the slow pictures that save power with them.</summary>
    public void Init()
    {
        World.Current.Clock.TargetRate = 60;
        CurrentAgainCount = 0;
        RepeatStage = false;
        Ended?.Invoke();
    }

    public void Load()
    {
        OptionManager options = OptionManager.Instance;
        Continue = options.GetBoolPrefs("auto_continue_dungeon", true, true);
        CurrentAgainCount = 0;
        MaxAgainCount = options.GetIntPrefs("auto_dungeon_count", 10, true);
        ExitGameOver = options.GetBoolPrefs("auto_exit_gameover", true, true);
        ExitInventory = options.GetBoolPrefs("auto_exit_inventory", true, true);
        ExitPopup = options.GetBoolPrefs("auto_exit_popup", true, true);
        ExitFD = options.GetBoolPrefs("auto_exit_fd", true, true);
        ExitSS = options.GetBoolPrefs("auto_exit_ss", true, true);
    }
}
