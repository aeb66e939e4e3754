/*
 * Gives widgets, marks and texts their colours by use. A few private hex codes feed two kinds of
 * member: Colour fields, which Of parses when the class's static fields are set, and the _16
 * constants, which stay plain text. Some members carry a code of their own instead, so a shared
 * name does not by itself mean a shared shade. ItemColorString and GetAmountColor choose among
 * these by an item's grade and by whether an amount suffices.
 */
namespace Utils;

/// <summary>
/// The named colours of widgets, marks and texts. Those that end in 16 stand in a text, between brackets. All of them are
/// shades of the pictures' own palette, so that a mark never shouts out of its screen; they are made for dark ground, and the
/// styles name an ink for each that labels on paper use instead.
/// </summary>
public static class ColorPalette
{
    /// <summary>
    /// Six hex digits without a leading sign, the form in which Of takes them and the _16 constants
    /// pass them on. Changing one recolours whatever is built on it: Red, for instance, reaches the
    /// Weak fields, weapon and critical damage, and the red counts and stats, in widgets and in
    /// texts.
    /// </summary>
    const string Cream = "f5edd5", Paper = "e2c68f", DarkPaper = "bf9a62", Linen = "f0e4cc", Bark = "3c1e0a", Ash = "c9bcb2",
        Red = "e0523c", Ember = "e8843c", Amber = "ffb548", Gold = "ffc85a", Glow = "ffe08a",
        Green = "84c04c", Leaf = "a8d67a", Sky = "8fc4f2", Lilac = "cf9cf2";

    public static readonly Colour BG_IN_SIDE_ALPHA = Colour.Bytes(255, 255, 255, 100);
    public static readonly Colour BG_OUT_SIDE_ALPHA = Colour.Bytes(255, 255, 255, 100);
    public static readonly Colour BG_DIALOG_ALPHA = Colour.Bytes(255, 255, 255, 180);
    public static readonly Colour MoveAPGreen = Of(Leaf);
    public static readonly Colour MoveAPOrange = Of(Ember);
    public static readonly Colour MoveAPRed = Of(Red);
    public static readonly Colour Weak0 = Of(Red);
    public static readonly Colour Weak20 = Of(Red);
    public static readonly Colour Weak40 = Of(Red);
    public static readonly Colour Weak60 = Of(Red);
    public static readonly Colour Weak80 = Of(Red);
    /// <summary>
    /// The same code as TEXT_OFF_COLOR_16, but written out in both places, so a change to one
    /// leaves the other as it was.
    /// </summary>
    public static readonly Colour MoveAPGrayColor = Of("8f7f78");
    public static readonly Colour WeaponDamageColor = Of(Red);
    public static readonly Colour MagicDamageColor = Of(Sky);
    public static readonly Colour AnyDamageColor = Of(Lilac);
    public static readonly Colour HeavyDamageColor = Of(Glow);
    public static readonly Colour CriticalDamageColor = Of(Red);
    public static readonly Colour RestoreDamageColor = Of(Leaf);
    public static readonly Colour DIALOG_TITLE_COLOR = Of("f3e0b5");
    public static readonly Colour OPTION_LOGIN_OFF_COLOR = Of(DarkPaper);
    public static readonly Colour OPTION_LOGIN_ON_COLOR = Of(Leaf);
    /// <summary>
    /// The code is declared further down, which works only because it is a constant. Static fields
    /// are set from top to bottom, so a static readonly string there would still be null here.
    /// </summary>
    public static readonly Colour TEXT_BROWN_COLOR = Of(TEXT_BROWN_COLOR_16);
    public static readonly Colour STAGE_DESC_COLOR = Of(Bark);
    public static readonly Colour STAGE_DESC_OPEN_COLOR = Of("8a5f34");
    public static readonly Colour UIBaseColor = Of(Cream);
    public static readonly Colour UIBaseColor2 = Of(Bark);
    public static readonly Colour UIBaseColor3 = Of(Amber);
    public static readonly Colour UITabOnColor = Colour.White;
    public static readonly Colour UITabOffColor = Colour.Bytes(150, 150, 150);
    public static readonly Colour UIBattleTextEffect = Of("b47a4c");
    public static readonly Colour UICountRed = Of(Red);
    public static readonly Colour UICountGreen = Of(Leaf);
    public static readonly Colour STAT_GREEN_COLOR = Of(Green);
    public static readonly Colour STAT_RED_COLOR = Of(Red);
    public static readonly Colour REWARD_ADD_EXP_COLOR = Of(Glow);
    public static readonly Colour UITabTextOffColor = Of(Paper);
    /// <summary>
    /// Bark with only its alpha replaced, as the six digits hold none: 40 / 255f is about 0.157.
    /// Without the f the division would be one of integers and give 0.
    /// </summary>
    public static readonly Colour UITabTextOffEffectColor = Of(Bark) with { A = 40 / 255f };
    public static readonly Colour UICostIconLockColor = Colour.Bytes(130, 130, 130);
    public static readonly Colour BG_ADV_FACE_COLOR_1 = Of("a2443e");
    public static readonly Colour BG_ADV_FACE_COLOR_2 = Of("3f6a40");
    public static readonly Colour BG_ADV_FACE_COLOR_3 = Of("35588e");
    public static readonly Colour BG_ADV_FACE_COLOR_4 = Of("7d4ba6");
    public static readonly Colour BG_ADV_FACE_COLOR_5 = Of("dda23a");
    public static readonly Colour TILE_GREEN = Of("5d8c3c");
    public static readonly Colour TILE_YELLOW = Of(Gold);
    public static readonly Colour TILE_RED = Of("b93a32");
    public static readonly Colour TILE_BLUE = Of("4a72b4");
    public static readonly Colour TILE_PURPLE = Of("7d4ba6");

    /// <summary>Behind a guild's crest, from which the guild chooses one; the first stands for none.</summary>
    public static readonly Colour[] Guilds =
        [.. ((string[])["7c2f36", "b93a32", "c4602a", "5d8c3c", "3f6a40", "2f8a8a", "35588e", "2a3564", "5a3478", "93324a", "3b3548"]).Select(Of)];

    /// <summary>
    /// From here on the values are constants, which are copied into the code that uses them, so
    /// another assembly sees a change only once it is rebuilt. A mistyped code shows up at start
    /// only if a Colour field parses the same constant.
    /// </summary>
    public const string COUNT_RED_COLOR_16 = Red;
    public const string COUNT_GREEN_COLOR_16 = Leaf;
    public const string UIBaseColor_16 = Cream;
    /// <summary>
    /// Set apart from UIBaseColor2, which is Bark: changing one does not move the other.
    /// </summary>
    public const string UIBaseColor2_16 = "643c28";
    public const string UIBaseColor3_16 = Amber;
    public const string REMAIN_TIME_COLOR_16 = "f3e0b5";
    public const string TEXT_BROWN_COLOR_16 = "DECFA8";
    public const string TEXT_OFF_COLOR_16 = "8f7f78";
    public const string BASE_TEXT_COLOR_16 = Ash;
    public const string LEVEL_COLOR_16 = Paper;
    public const string SCORE_COLOR_16 = Leaf;
    public const string YELLOW_TEXT_COLOR_16 = Gold;
    public const string STAT_GREEN_COLOR_16 = Green;
    public const string STAT_RED_COLOR_16 = Red;
    public const string REWARD_ADD_EXP_COLOR_16 = Glow;
    public const string NOTI_YELLOW_TEXT_COLOR_16 = Glow;

    /// <summary>The code of an item's grade, for use in a text.</summary>
    public static string ItemColorString(ItemInfo.eGRADE_TYPE Grade) => Grade switch
    {
        ItemInfo.eGRADE_TYPE.eCOMMON => Linen,
        ItemInfo.eGRADE_TYPE.eUNCOMMON => Green,
        ItemInfo.eGRADE_TYPE.eRARE => Sky,
        ItemInfo.eGRADE_TYPE.eEPIC => Lilac,
        ItemInfo.eGRADE_TYPE.eLEGENDARY => Gold,
        _ => "ffffff",
    };

    /// <summary>
    /// Having exactly what is needed is enough: 5 of 5 gives UICountGreen, 4 of 5 gives UICountRed.
    /// </summary>
    public static Colour GetAmountColor(int haveCnt, int needCnt) => haveCnt < needCnt ? UICountRed : UICountGreen;

    /// <summary>
    /// Throws instead of falling back to some colour. As it runs while the static fields are set,
    /// one bad code makes the whole class fail with a TypeInitializationException when a colour is
    /// first used, and the FormatException inside names the code.
    /// </summary>
    static Colour Of(string code) => Colour.TryHex(code, out Colour colour) ? colour : throw new FormatException(code);
}
