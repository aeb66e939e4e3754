namespace Utils;

/// <summary>The named colours of widgets, marks and texts. Those that end in 16 stand in a text, between brackets.</summary>
public static class ColorPalette
{
    public static readonly Colour BG_IN_SIDE_ALPHA = Colour.Bytes(255, 255, 255, 100);
    public static readonly Colour BG_OUT_SIDE_ALPHA = Colour.Bytes(255, 255, 255, 100);
    public static readonly Colour BG_DIALOG_ALPHA = Colour.Bytes(255, 255, 255, 180);
    public static readonly Colour MoveAPGreen = Colour.Bytes(190, 245, 42);
    public static readonly Colour MoveAPOrange = Colour.Bytes(247, 128, 12);
    public static readonly Colour MoveAPRed = Colour.Bytes(247, 65, 16);
    public static readonly Colour Weak0 = Colour.Bytes(255, 50, 70);
    public static readonly Colour Weak20 = Colour.Bytes(255, 50, 70);
    public static readonly Colour Weak40 = Colour.Bytes(255, 50, 70);
    public static readonly Colour Weak60 = Colour.Bytes(255, 50, 70);
    public static readonly Colour Weak80 = Colour.Bytes(255, 50, 70);
    public static readonly Colour MoveAPGrayColor = Colour.Bytes(153, 153, 153);
    public static readonly Colour CriticalDamageColor = Colour.Bytes(255, 68, 49);
    public static readonly Colour RestoreDamageColor = Colour.Bytes(97, 255, 0);
    public static readonly Colour DIALOG_TITLE_COLOR = Colour.Bytes(233, 219, 170);
    public static readonly Colour OPTION_LOGIN_OFF_COLOR = Colour.Bytes(129, 113, 95);
    public static readonly Colour OPTION_LOGIN_ON_COLOR = Colour.Bytes(184, 219, 63);
    public static readonly Colour TEXT_BROWN_COLOR = Colour.Bytes(222, 207, 168);
    public static readonly Colour STAGE_DESC_COLOR = Colour.Bytes(200, 187, 158);
    public static readonly Colour UIBaseColor = Colour.Bytes(245, 237, 213);
    public static readonly Colour UIBaseColor2 = Colour.Bytes(60, 30, 10);
    public static readonly Colour UIBaseColor3 = Colour.Bytes(255, 160, 50);
    public static readonly Colour UITabOnColor = Colour.Bytes(255, 255, 255);
    public static readonly Colour UITabOffColor = Colour.Bytes(150, 150, 150);
    public static readonly Colour UIBattleTextEffect = Colour.Bytes(215, 158, 102);
    public static readonly Colour UICountRed = Colour.Bytes(255, 80, 51);
    public static readonly Colour UICountGreen = Colour.Bytes(176, 227, 55);
    public static readonly Colour STAT_GREEN_COLOR = Colour.Bytes(148, 227, 55);
    public static readonly Colour STAT_RED_COLOR = Colour.Bytes(255, 0, 0);
    public static readonly Colour REWARD_ADD_EXP_COLOR = Colour.Bytes(255, 224, 98);
    public static readonly Colour UITabTextOffColor = Colour.Bytes(137, 127, 114);
    public static readonly Colour UITabTextOffEffectColor = Colour.Bytes(60, 30, 10, 40);
    public static readonly Colour UICostIconLockColor = Colour.Bytes(130, 130, 130);
    public static readonly Colour BG_ADV_FACE_COLOR_1 = Colour.Bytes(178, 64, 47);
    public static readonly Colour BG_ADV_FACE_COLOR_2 = Colour.Bytes(49, 107, 41);
    public static readonly Colour BG_ADV_FACE_COLOR_3 = Colour.Bytes(6, 71, 135);
    public static readonly Colour BG_ADV_FACE_COLOR_4 = Colour.Bytes(180, 70, 200);
    public static readonly Colour BG_ADV_FACE_COLOR_5 = Colour.Bytes(168, 131, 66);
    public static readonly Colour TILE_GREEN = Colour.Bytes(110, 147, 61);
    public static readonly Colour TILE_YELLOW = Colour.Bytes(250, 200, 25);
    public static readonly Colour TILE_RED = Colour.Bytes(190, 56, 25);
    public static readonly Colour TILE_BLUE = Colour.Bytes(74, 114, 180);
    public static readonly Colour TILE_PURPLE = Colour.Bytes(125, 75, 166);

    public const string COUNT_RED_COLOR_16 = "FF5033";
    public const string COUNT_GREEN_COLOR_16 = "B0E337";
    public const string UIBaseColor_16 = "f5edd5";
    public const string UIBaseColor2_16 = "643c28";
    public const string UIBaseColor3_16 = "FFA032";
    public const string REMAIN_TIME_COLOR_16 = "EEDAAF";
    public const string TEXT_BROWN_COLOR_16 = "DECFA8";
    public const string TEXT_OFF_COLOR_16 = "897F72";
    public const string BASE_TEXT_COLOR_16 = "D1C5AA";
    public const string LEVEL_COLOR_16 = "C6A170";
    public const string SCORE_COLOR_16 = "a1f34d";
    public const string YELLOW_TEXT_COLOR_16 = "EECC66";
    public const string STAT_GREEN_COLOR_16 = "94E337";
    public const string STAT_RED_COLOR_16 = "FF0000";
    public const string REWARD_ADD_EXP_COLOR_16 = "FFE062";
    public const string NOTI_YELLOW_TEXT_COLOR_16 = "FFE240";

    /// <summary>The code of an item's grade, for use in a text.</summary>
    public static string ItemColorString(ItemInfo.eGRADE_TYPE Grade) => Grade switch
    {
        ItemInfo.eGRADE_TYPE.eCOMMON => "f3ecec",
        ItemInfo.eGRADE_TYPE.eUNCOMMON => "71cd2d",
        ItemInfo.eGRADE_TYPE.eRARE => "3d98ea",
        ItemInfo.eGRADE_TYPE.eEPIC => "fc10fd",
        ItemInfo.eGRADE_TYPE.eLEGENDARY => "fde031",
        _ => "ffffff",
    };

    public static Colour GetAmountColor(int haveCnt, int needCnt) => haveCnt < needCnt ? UICountRed : UICountGreen;
}
