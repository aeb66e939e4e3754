namespace Utils;

/// <summary>Fixed tables: which picture, name or colour belongs to a number or a name.</summary>
public static partial class UtilFunc
{
    static readonly int[] FACE_BG = [1, 1, 2, 3, 4, 5, 1, 4, 1, 5, 5, 3, 2, 5, 2, 4];

    static readonly Dictionary<string, string> NPC_RES_NAME = new()
    {
        ["LEADER_1"] = "navi", ["LEADER_2"] = "kaus", ["LEADER_3"] = "arc", ["LEADER_4"] = "shaula", ["LEADER_5"] = "lude",
        ["NPC_1"] = "bellatrix", ["NPC_2"] = "marronnier", ["NPC_3"] = "rhodanthe", ["NPC_4"] = "las", ["NPC_5"] = "saffron",
        ["NPC_6"] = "soldier", ["NPC_7"] = "eltanin", ["NPC_8"] = "grania", ["NPC_9"] = "ananas", ["NPC_10"] = "lewisia",
    };

    static readonly HashSet<string> DeepVoices = ["LEADER_2", "LEADER_3", "NPC_3", "NPC_4", "NPC_6", "NPC_7"];

    static readonly string[] AttributeIcons = ["", "ThrustIcon", "CutIcon", "KnockIcon", "FireIcon", "WaterIcon", "WindIcon", "AllPowerIcon"];

    public static string GetUserFaceResName(int faceId) => "user_face_" + faceId;

    public static string GetUserBorderResName(int borderId) => "user_border_" + borderId;

    public static string GetUserBGResName(int faceId) => "face_bg_" + (faceId >= 0 && faceId < FACE_BG.Length ? FACE_BG[faceId] : 1);

    /// <summary>The figure and icons of a leader or of somebody in town.</summary>
    public static string GetNPCResName(string resId) => NPC_RES_NAME.GetValueOrDefault(resId, "navi");

    /// <summary>"1" for a deep voice, "2" for a high one.</summary>
    public static string GetNPCChatSound(string resId) => DeepVoices.Contains(resId) ? "1" : "2";

    public static string GetWeakAttrResName(eSTATUS type) => type is >= eSTATUS.eSTAB_RES and <= eSTATUS.eWIND_RES ? AttributeIcons[type - eSTATUS.eSTAB_RES + 1] : "";

    /// <summary>The bundle of a battle map; "forest_2" lies in "BattleMapForest".</summary>
    public static string GetMapBundleName(string? mapName) => mapName?.Split('_') switch
    {
        [("forest" or "desert" or "ice" or "sky" or "volcano" or "ancient" or "valley") and var land, "1" or "2" or "3"] => $"BattleMap{char.ToUpperInvariant(land[0])}{land[1..]}",
        _ => "BattleMapDungeon",
    };

    /// <summary>A level as a text shows it, with a word before the number in a colour of its own.</summary>
    public static string LevelText(int lvl) => $"[{ColorPalette.LEVEL_COLOR_16}]Lv.[-]{lvl}";

    /// <summary>One that something reaches now.</summary>
    public static string NewLevelText(int lvl) => $"[{ColorPalette.LEVEL_COLOR_16}]Lv.[-][{ColorPalette.STAT_GREEN_COLOR_16}]{lvl}";

    public static string ScoreText(int score) => TextManager.Instance.GetClientText("CODE_527", $"[{ColorPalette.SCORE_COLOR_16}]{CommaNumberString(score)}[-]");

    /// <summary>The icon of a currency or of goods.</summary>
    public static string GetPayResName(ePAY_TYPE ePayType) => ((int)ePayType).ToString();

    /// <summary>I to V; whatever lies outside is I.</summary>
    public static string GetNumberRoma(int index) => TextManager.Instance.GetClientInternalText($"ROMA_NUM_{(index is >= 2 and <= 5 ? index : 1)}");

    public static Colour GetGuildBGColor(int bgType) => ColorPalette.Guilds[bgType is >= 1 and <= 10 ? bgType : 0];

    /// <summary>The stat is shown with "%".</summary>
    public static bool IsStatPercent(eSTATUS stat) => stat is eSTATUS.eARMOR
        or >= eSTATUS.eDODGE and <= eSTATUS.eCRITICAL_DAMAGE
        or >= eSTATUS.eCRITICAL_REDUCTION and <= eSTATUS.eCRITICAL_RES;

    /// <summary>The same for stats that were given by a spell, where health and damage are parts of a hundred too.</summary>
    public static bool IsSGStatPercent(eSTATUS stat) => stat is eSTATUS.eHP or eSTATUS.eDAMAGE || IsStatPercent(stat);
}
