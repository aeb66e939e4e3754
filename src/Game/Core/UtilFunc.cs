using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Utils;

/// <summary>Small functions that the whole game uses: numbers and times as text, chance, rows of widgets, directions, links.</summary>
public static partial class UtilFunc
{
    /// <summary>Which rules a name that a player chose has to keep; the server judges by them.</summary>
    public enum eNAME_TYPE { eUSER_NAME, eGUILD_NAME }

    const string GameName = "cairnwake";

    static readonly PerWorld<Dictionary<string, Type?>> Classes = new(() => []);

    /// <summary>Halves go away from zero.</summary>
    public static int GetRoundToInt(double val) => (int)Math.Round(val, MidpointRounding.AwayFromZero);

    /// <summary>With a comma between the thousands.</summary>
    public static string CommaNumberString(int num) => num.ToString("#,##0", CultureInfo.InvariantCulture);

    /// <summary>Letters and digits by chance. It takes nothing from the world's own chance, so that a battle goes as its seed says.</summary>
    public static string RandomString(int length) => Random.Shared.GetString("0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz", length);

    // A number, perhaps in colour, then some words and the sign for "one or more".
    [GeneratedRegex(@"(?<![\w.,\[])(\d[\d.,]*)((?:\[[^\]]*\]|[\p{L} ])*)\(s\)")]
    private static partial Regex Counted();

    /// <summary>Words that end in (s) are many unless the number before them is 1: "{0} turn(s)".</summary>
    public static string Plurals(string text) => !text.Contains("(s)") ? text
        : Counted().Replace(text, static found => found.Groups[1].Value + found.Groups[2].Value + (found.Groups[1].Value == "1" ? "" : "s"));

    /// <summary>A text of the tables with {0}, {1} and so on filled in; one that asks for more than there is stays as it stands.</summary>
    public static string Fill(string text, params object[] values)
    {
        try
        {
            return Plurals(string.Format(CultureInfo.InvariantCulture, text, values));
        }
        catch (FormatException)
        {
            TQLogManager.LogWarning($"The text \"{text}\" cannot be filled");
            return text;
        }
    }

    /// <summary>Takes off the backslashes that the server puts before some characters of what players wrote.</summary>
    public static string StripSlashes(string InputTxt) => Slashed().Replace(InputTxt, "$1");

    [GeneratedRegex("""\\([\x00\x08\x09\x0A\x0D\x1A"'\\`])""")]
    private static partial Regex Slashed();

    /// <summary>The server decides which names it takes.</summary>
    public static bool IsNameAble(string name, eNAME_TYPE eNameType) => true;

    /// <summary>Minutes in days, hours and minutes; without <paramref name="bAll"/> only the largest unit and at most one more.</summary>
    public static string TimeText(int min, bool bAll)
    {
        int days = min / 1440, hours = min % 1440 / 60, minutes = min % 60;
        if (!bAll)
            return days >= 1 ? Unit(days, "DAY") : Join(Unit(hours, "HOUR"), Unit(minutes, "MINUTE"));
        return Join(Unit(days, "DAY"), Unit(hours, "HOUR"), Unit(minutes, "MINUTE"));
    }

    /// <summary>The two largest units of a time span; seconds only where they are wanted, or alone.</summary>
    public static string TimeText(TimeSpan ts, bool IsSecondVisible) => ts switch
    {
        { Days: >= 1 } => Join(Unit(ts.Days, "DAY"), Unit(ts.Hours, "HOUR")),
        { Hours: >= 1 } => Join(Unit(ts.Hours, "HOUR"), Unit(ts.Minutes, "MINUTE")),
        { Minutes: >= 1 } => Join(Unit(ts.Minutes, "MINUTE"), IsSecondVisible ? Unit(ts.Seconds, "SECOND") : ""),
        _ => (int)ts.TotalSeconds + TextManager.Instance.GetClientText("SECOND"),
    };

    static string Unit(int count, string unit) => count < 1 ? "" : count + TextManager.Instance.GetClientText(unit);

    static string Join(params IEnumerable<string> parts) => string.Join(" ", parts.Where(part => part.Length > 0));

    /// <summary>Hours, minutes and seconds of a span as on a clock; whole days are dropped.</summary>
    public static string TimeText2(TimeSpan ts) => $"{ts.Hours:00}:{ts.Minutes:00}:{ts.Seconds:00}";

    /// <summary>How long it is until then; nothing when it is over.</summary>
    public static string TimeLeft(DateTime until) => until - TimeManager.Instance.GetServerTime() is var left && left > TimeSpan.Zero ? TimeText(left, true) : "00:00:00";

    /// <summary>A moment that an answer tells. What can't be read is long over.</summary>
    public static DateTime MomentIn(Json told) => DateTime.TryParse(told.Text, CultureInfo.InvariantCulture, out DateTime moment) ? moment : default;

    public static string Time(DateTime date) => date.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>How long ago something was, after a text that may be empty.</summary>
    public static string GetLastDate(DateTime lastLoginDate, string text)
    {
        TimeSpan ago = TimeManager.Instance.GetServerTime() - lastLoginDate;
        (string key, int count) = ago.TotalDays >= 1 ? ("CODE_751", ago.Days) : ago.TotalHours >= 1 ? ("CODE_752", ago.Hours) : ("CODE_753", Math.Max(1, ago.Minutes));
        return Fill(TextManager.Instance.GetClientText(key), text, count).Trim();
    }

    /// <summary>When another player was here last.</summary>
    public static string LastSeen(DateTime lastLoginDate, bool isHere) =>
        isHere ? TextManager.Instance.GetClientText("IS_HERE") : GetLastDate(lastLoginDate, TextManager.Instance.GetClientText("CODE_800"));

    public static string GetWeekText(int week) => TextManager.Instance.GetClientText("WEEK_" + week);

    /// <summary>1 for Monday to 7 for Sunday.</summary>
    public static int ConvertDayOfWeekToWeek(DayOfWeek day) => day == DayOfWeek.Sunday ? 7 : (int)day;

    /// <summary>Comes true as often as the whole part of the chance says: never for 0, always for 100.</summary>
    public static bool InPercent(float percent) => MathF.Floor(percent) >= World.Current.Chance.Int(1, 100);

    public static bool InPercent(int percent, int maxPercent) => percent >= World.Current.Chance.Int(1, maxPercent);

    public static void Shuffle<T>(IList<T> list)
    {
        for (int n = list.Count; n >= 2; n--)
        {
            int j = World.Current.Chance.Int(0, n - 1);
            (list[j], list[n - 1]) = (list[n - 1], list[j]);
        }
    }

    /// <summary>An argument table from keys and values in turn; none when a value is missing.</summary>
    public static Hashtable? CreateHash(params object?[] args)
    {
        if (args.Length % 2 != 0)
        {
            World.Current.Log.Error("Tween Error: Hash requires an even number of arguments!");
            return null;
        }
        Hashtable table = new(args.Length / 2);
        for (int i = 0; i < args.Length; i += 2)
            table.Add(args[i]!, args[i + 1]);
        return table;
    }

    /// <summary>A new object of the game's class of that full name, or none: how skills and behaviour scripts are made.</summary>
    public static object? CreateInstanceFromClassName(string className)
    {
        Dictionary<string, Type?> classes = Classes.Value;
        if (!classes.TryGetValue(className, out Type? type))
        {
            foreach (Assembly assembly in AppDomain.CurrentDomain.GetAssemblies())
                if (assembly.GetName().Name!.StartsWith("Cairnwake", StringComparison.Ordinal) && (type = assembly.GetType(className)) is not null)
                    break;
            classes.Add(className, type);
        }
        return type is null ? null : Activator.CreateInstance(type);
    }

    public static bool StringToEnum<T>(string str, out T ret) where T : struct, Enum
    {
        if (Enum.TryParse(str, out ret))
            return true;
        TQLogManager.Log(str + " is not a member of the enumeration.");
        return false;
    }

    public static Font? GetFont(string fontName) => World.Current.Fonts.Find(fontName);

    public static void ChangeLayer(SceneObject trans, eOBJECT_LAYER layerNum) => trans.SetLayerOfAll((int)layerNum);

    /// <summary>Puts an icon on either side of a title, at a distance from its text.</summary>
    public static void SetTitle(Label labelTitle, Widget iconLeft, Widget iconRight, int width, bool isColorChange)
    {
        if (isColorChange)
            labelTitle.Colour = ColorPalette.DIALOG_TITLE_COLOR;
        int half = labelTitle.TextWidth / 2;
        iconLeft.Pose.Position = new Vector3(-half - width, iconLeft.Pose.Y, 0);
        iconRight.Pose.Position = new Vector3(half + width, iconRight.Pose.Y, 0);
    }

    /// <summary>Lays widgets out in a row behind the first one, and centres the row.</summary>
    public static void CenterText(int space, Widget axisWidget, params ReadOnlySpan<Widget> widgets)
    {
        int x = axisWidget.Width;
        foreach (Widget widget in widgets)
        {
            x += space;
            widget.Pose.X = x;
            x += widget.Width;
        }
        axisWidget.Pose.Position = new Vector3(-x / 2, axisWidget.Pose.Y, 0);
    }

    /// <summary>Captions beside each other have one size: that of the one with the least room.</summary>
    public static void WriteAlike(params IReadOnlyCollection<Label> captions)
    {
        int size = captions.Select(caption => caption.ShownSize).DefaultIfEmpty().Min();
        foreach (Label caption in captions)
            caption.Size = size;
    }

    /// <summary>In the plane, whatever the depths.</summary>
    public static float CalDist(Vector3 fromPos, Vector3 toPos) => new Vector2(toPos.X - fromPos.X, toPos.Y - fromPos.Y).Length();

    /// <summary>Degrees from straight up, positive to the right.</summary>
    public static float CalAngle(Vector3 fromPos, Vector3 toPos) => MathF.Atan2(toPos.X - fromPos.X, toPos.Y - fromPos.Y) * 180 / MathF.PI;

    /// <summary>Degrees from the first direction to the second, from 0 up to 360.</summary>
    public static float CalAngleBetween3DVector(Vector3 vec1, Vector3 vec2)
    {
        float angle = MathF.Acos(Math.Clamp(Vector3.Dot(vec1, vec2) / (vec1.Length() * vec2.Length()), -1, 1)) * 57.29578f;
        return Vector3.Cross(vec1, vec2).Z < 0 ? 360 - angle : angle;
    }

    /// <summary>The name under which the servers know this platform. All desktops but one take the same content.</summary>
    public static string GetPlatformName() => OperatingSystem.IsMacOS() ? "OSX" : "Windows";

    public static string PathForDocumentsFile(string filename) => Path.Combine(World.Current.Device.DataFolder, filename);

    /// <summary>Whole megabytes that are free where the content is stored.</summary>
    public static long GetFreeDiskSpace()
    {
        Directory.CreateDirectory(World.Current.Device.DataFolder);
        return new DriveInfo(World.Current.Device.DataFolder).AvailableFreeSpace / CustomAssetBundleManager.MB;
    }

    /// <summary>The game's own page in the store.</summary>
    public static string GetMarketURL() => WebPages.Page("store", ("game", GameName));

    /// <summary>The publisher's terms or other rules, in the language of the player's server.</summary>
    public static string GetPolicyURL(string menu) =>
        WebPages.Page(menu, ("lang", OptionManager.Instance.eServerType == OptionManager.eSERVER.eKOR ? "ko" : "en"), ("game", GameName), ("os", "aos"));

    public static string MyEscapeURL(string url) => Uri.EscapeDataString(url);
}
