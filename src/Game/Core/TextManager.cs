using System.Text.RegularExpressions;

namespace Cairnwake.Game;

/// <summary>
/// The texts that players read, by key and language. Those of the built-in table are there before anything is
/// downloaded. A key without a text gives the empty text.
/// </summary>
public sealed class TextManager : Singleton<TextManager>
{
    Dictionary<int, Dictionary<string, string>> m_DicInternalText = [], m_DicText = [];
    List<string> m_BadChatText = [];

    public TextManager() => World.Current.FindText = (key, builtIn) => builtIn ? GetClientInternalText(key) : GetClientText(key);

    /// <summary>A column of the text tables; English until the player's language is known.</summary>
    public int LanguageIndex { get; set; } = CSVReader.English;

    public void InitDic()
    {
        m_DicInternalText.Clear();
        m_DicText.Clear();
        m_BadChatText.Clear();
    }

    public bool ParseInternal(string fileName)
    {
        m_DicInternalText = CSVReader.ReadDic(TextOf(ResourceManager.LoadInternalObject<TextAsset>(fileName), fileName));
        return true;
    }

    public bool Parse(string fileName)
    {
        m_DicText = CSVReader.ReadDic(TextOf(CustomAssetBundleManager.Instance.GetData<TextAsset>(CustomAssetBundleManager.XML_BUNDLE_NAME, fileName), fileName));
        return true;
    }

    /// <summary>Reads the words that chat hides. Nothing can be hidden of an empty line or of one that is all asterisks.</summary>
    public bool ParseBadChat(string fileName)
    {
        string text = TextOf(CustomAssetBundleManager.Instance.GetData<TextAsset>(CustomAssetBundleManager.XML_BUNDLE_NAME, fileName), fileName);
        m_BadChatText = [.. Regex.Split(text, "\r\n|\r|\n").Where(word => word.Trim('*').Length > 0).Select(word => word.ToLowerInvariant())];
        return true;
    }

    public string GetClientText(string key) => GetClientText(key, LanguageIndex);

    /// <summary>A text that need not be there.</summary>
    public string? FindClientText(string key) => m_DicText.GetValueOrDefault(LanguageIndex)?.GetValueOrDefault(key);

    public string GetClientText(string key, int languageIndex) => Find(m_DicText, key, languageIndex);

    /// <summary>The text with {0}, {1} and so on filled in; one that asks for more than there is stays as it stands.</summary>
    public string GetClientText(string key, params string[] texts) => UtilFunc.Fill(GetClientText(key), texts);

    /// <summary>
    /// A text in its colour, between which the numbers stand out: "{1}" gives way to the value of that name, and so does
    /// "{1}%", with the sign.
    /// </summary>
    public static string FillNumbers(string text, string color, params ReadOnlySpan<(string Name, float Value)> values)
    {
        string filled = $"[{color}]{text}[-]";
        foreach ((string name, float value) in values)
            filled = filled.Replace($"{{{name}}}%", Mark($"{value:G7}%")).Replace($"{{{name}}}", Mark($"{value:G7}"));
        return UtilFunc.Plurals(filled);

        string Mark(string number) => $"[-][{ColorPalette.COUNT_GREEN_COLOR_16}]{number}[-][{color}]";
    }

    public string GetClientInternalText(string key) => GetClientInternalText(key, LanguageIndex);

    public string GetClientInternalText(string key, int languageIndex) => Find(m_DicInternalText, key, languageIndex);

    /// <summary>What a player typed, with every unwanted word behind asterisks.</summary>
    public string ChangeBadChat(string text)
    {
        foreach (string word in m_BadChatText)
            text = text.Replace(word, Star(word.Length), StringComparison.OrdinalIgnoreCase);
        return text;
    }

    public static string Star(int length) => new('*', Math.Max(length, 0));

    static string Find(Dictionary<int, Dictionary<string, string>> table, string key, int language)
    {
        if (table.GetValueOrDefault(language)?.GetValueOrDefault(key) is { } text)
            return text;
        if (key.Length > 0)
            World.Current.Log.Info($"No text: {key}");
        return "";
    }

    static string TextOf(TextAsset? asset, string name) => asset?.Text ?? throw new InvalidDataException($"the text table {name} is missing");
}

/// <summary>
/// Reads text tables. After a header, each line has a key and the texts in Korean, English, Japanese, an unused column
/// and traditional Chinese.
/// </summary>
public static partial class CSVReader
{
    public const string SPLIT_RE = """,(?=(?:[^"]*"[^"]*")*(?![^"]*"))""";
    public const string LINE_SPLIT_RE = @"\r\n|\n\r|\n|\r";

    public const int English = 2;
    static readonly int[] Languages = [1, English, 3, 5];

    [GeneratedRegex(SPLIT_RE)]
    private static partial Regex Fields();

    [GeneratedRegex(LINE_SPLIT_RE)]
    private static partial Regex Lines();

    /// <summary>The texts by language and key.</summary>
    public static Dictionary<int, Dictionary<string, string>> ReadDic(string text)
    {
        Dictionary<int, Dictionary<string, string>> texts = Languages.ToDictionary(language => language, _ => new Dictionary<string, string>());
        foreach (string line in Lines().Split(text).Skip(1))
        {
            string[] fields = Fields().Split(line);
            if (fields[0].Length == 0 || fields.Length < 6)
                continue;
            foreach (int language in Languages)
                texts[language].TryAdd(fields[0], fields[language].Replace("\\n", "\n").Trim('"').Replace("\\", ""));
        }
        return texts;
    }
}
