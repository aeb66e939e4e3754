namespace Utils;

/// <summary>Small functions that the whole game uses.</summary>
public static partial class UtilFunc
{
    /// <summary>Halves go away from zero.</summary>
    public static int GetRoundToInt(double val) => (int)Math.Round(val, MidpointRounding.AwayFromZero);

    /// <summary>With a comma between the thousands.</summary>
    public static string CommaNumberString(int num) => num.ToString("#,##0");

    /// <summary>1 for Monday to 7 for Sunday.</summary>
    public static int ConvertDayOfWeekToWeek(DayOfWeek day) => day == DayOfWeek.Sunday ? 7 : (int)day;

    /// <summary>I to V; whatever lies outside is I.</summary>
    public static string GetNumberRoma(int index) => TextManager.Instance.GetClientInternalText($"ROMA_NUM_{(index is >= 2 and <= 5 ? index : 1)}");

    /// <summary>Letters and digits by chance. It takes nothing from the world's own chance, so that a battle goes as its seed says.</summary>
    public static string RandomString(int length) => Random.Shared.GetString("0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz", length);

    /// <summary>The name under which the servers know this platform. All desktops but one take the same content.</summary>
    public static string GetPlatformName() => OperatingSystem.IsMacOS() ? "OSX" : "Windows";

    /// <summary>The two largest units of a time span; seconds only where they are wanted, or alone.</summary>
    public static string TimeText(TimeSpan ts, bool IsSecondVisible)
    {
        return ts switch
        {
            { Days: >= 1 } => Unit(ts.Days, "DAY") + More(ts.Hours, "HOUR"),
            { Hours: >= 1 } => Unit(ts.Hours, "HOUR") + More(ts.Minutes, "MINUTE"),
            { Minutes: >= 1 } => Unit(ts.Minutes, "MINUTE") + (IsSecondVisible ? More(ts.Seconds, "SECOND") : ""),
            _ => Unit((int)ts.TotalSeconds, "SECOND"),
        };

        static string Unit(int count, string unit) => count + TextManager.Instance.GetClientText(unit);
        static string More(int count, string unit) => count >= 1 ? " " + Unit(count, unit) : "";
    }
}
