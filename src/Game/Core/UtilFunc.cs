namespace Utils;

/// <summary>Small functions that the whole game uses.</summary>
public static partial class UtilFunc
{
    /// <summary>Halves go away from zero.</summary>
    public static int GetRoundToInt(double val) => (int)Math.Round(val, MidpointRounding.AwayFromZero);

    /// <summary>I to V; whatever lies outside is I.</summary>
    public static string GetNumberRoma(int index) => TextManager.Instance.GetClientInternalText($"ROMA_NUM_{(index is >= 2 and <= 5 ? index : 1)}");
}
