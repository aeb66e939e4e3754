/*
 * Checks the helpers that the rest of the game leans on: texts for times and numbers, chances,
 * directions, tile coordinates and the reader of text tables. Two tests compare the code and its
 * enums with the text tables, so that no key is left without a text. PayTests asks whether a
 * dungeon may be entered and a price be paid, and reads the dialog that explains a refusal. Its
 * last test measures the colours that such dialogs use.
 */
using System.Text.RegularExpressions;
using Cairnwake.ContentBuilder;

namespace Cairnwake.Tests;

public sealed class UtilityTests : ScreenTest
{
    /// <summary>
    /// The short form differs only from a day on, where it gives the days alone: 1500 minutes are
    /// 1d, in full 1d 1h. A unit that is zero is left out, so 2881 minutes are 2d 1m without hours.
    /// </summary>
    [Theory]
    [InlineData(0, "", "")]
    [InlineData(59, "59m", "59m")]
    [InlineData(60, "1h", "1h")]
    [InlineData(61, "1h 1m", "1h 1m")]
    [InlineData(1440, "1d", "1d")]
    [InlineData(1500, "1d", "1d 1h")]
    [InlineData(2881, "2d", "2d 1m")]
    public void Minutes_are_told_shortly_or_in_full(int minutes, string shortly, string inFull) =>
        Assert.Equal((shortly, inFull), (UtilFunc.TimeText(minutes, false), UtilFunc.TimeText(minutes, true)));

    [Theory]
    [InlineData("0:00:00.9", "0s", "00:00:00")]
    [InlineData("0:00:45", "45s", "00:00:45")]
    [InlineData("0:05:07", "5m 7s", "00:05:07", "5m")]
    [InlineData("3:00:59", "3h", "03:00:59")]
    [InlineData("1.02:03:04", "1d 2h", "02:03:04")]
    public void Spans_are_told_by_their_largest_units(string span, string text, string clock, string? withoutSeconds = null)
    {
        // At most the two largest units are told, and a zero among them is dropped, so 3:00:59 is
        // 3h. Seconds go when they are not wanted, unless nothing larger is there. The clock form
        // leaves out whole days.
        TimeSpan time = TimeSpan.Parse(span);
        Assert.Equal((text, clock, withoutSeconds ?? text), (UtilFunc.TimeText(time, true), UtilFunc.TimeText2(time), UtilFunc.TimeText(time, false)));
    }

    /// <summary>
    /// The number nearest before each (s) decides, whether it was filled in or written in the text.
    /// Digits inside colour tags do not count: in the last case aa1100 stands between the 1 and its
    /// turn.
    /// </summary>
    [Theory]
    [InlineData("For {0} turn(s)", 1, "For 1 turn")]
    [InlineData("For {0} turn(s)", 2, "For 2 turns")]
    [InlineData("[f3e0b5]+{0}%[-] for [8f7f78]1[-][aa1100] turn(s), {0} action point(s)", 11, "[f3e0b5]+11%[-] for [8f7f78]1[-][aa1100] turn, 11 action points")]
    public void One_is_not_many(string text, int number, string told) => Assert.Equal(told, UtilFunc.Fill(text, number));

    /// <summary>
    /// Less than a minute is told as one, and larger units are cut, so 3000 minutes or 50 hours are
    /// 2 days. A text in front gets a space after it.
    /// </summary>
    [Theory]
    [InlineData(0, "", "1 m ago")]
    [InlineData(59, "Seen", "Seen 59 m ago")]
    [InlineData(61, "", "1 h ago")]
    [InlineData(3000, "", "2 d ago")]
    public void The_past_is_told_roughly(int minutes, string text, string told) =>
        Assert.Equal(told, UtilFunc.GetLastDate(TimeManager.Instance.GetServerTime().AddMinutes(-minutes), text));

    [Fact]
    public void Chances_come_true_as_often_as_they_say()
    {
        static int Hits(Func<bool> roll) => Enumerable.Range(0, 4000).Count(_ => roll());
        // A share below one percent does not hit at all.
        Assert.Equal((0, 0, 0), (Hits(() => UtilFunc.InPercent(0)), Hits(() => UtilFunc.InPercent(0.9f)), Hits(() => UtilFunc.InPercent(0, 10))));
        Assert.Equal((4000, 4000), (Hits(() => UtilFunc.InPercent(100)), Hits(() => UtilFunc.InPercent(5, 5))));
        // A quarter of 4000 is 1000, with a usual spread of about 27. The range of 120 to each
        // side is over four times that, so chance alone hardly breaks it, while a wrong share
        // would.
        Assert.InRange(Hits(() => UtilFunc.InPercent(25.9f)), 880, 1120);
        Assert.InRange(Hits(() => UtilFunc.InPercent(1, 4)), 880, 1120);

        int[] first = new int[4];
        for (int i = 0; i < 4000; i++)
        {
            int[] cards = [0, 1, 2, 3];
            UtilFunc.Shuffle(cards);
            // Shuffling works in place and must neither lose nor double a card.
            Assert.Equal([0, 1, 2, 3], cards.Order());
            // Each card should lie on top in about a quarter of the rounds.
            first[cards[0]]++;
        }
        Assert.All(first, count => Assert.InRange(count, 880, 1120));
    }

    [Fact]
    public void Directions_go_round_from_the_top()
    {
        Vector3 here = new(3, 4, 9);
        // Angles run clockwise from straight up, and left is -90, not 270. Depth plays no part, as
        // the 5 in the first way shows.
        Assert.Equal([0, 90, 180, -90], ((Vector3[])[new(0, 2, 5), new(2, 0, 0), new(0, -1, 0), new(-7, 0, 0)]).Select(way => UtilFunc.CalAngle(here, here + way)));
        // Depth is left out here as well: 3 and 4 give 5 in spite of the 100.
        Assert.Equal(5, UtilFunc.CalDist(here, here + new Vector3(3, -4, 100)));
        // This angle is counted in one sense from the first vector to the second, so changing
        // their places turns 90 into 270. Length does not matter.
        Assert.Equal(90, UtilFunc.CalAngleBetween3DVector(Vector3.UnitX, Vector3.UnitY * 2), 3);
        Assert.Equal(270, UtilFunc.CalAngleBetween3DVector(Vector3.UnitY, Vector3.UnitX), 3);
    }

    [Theory]
    [InlineData("3,4", "3, 4")]
    [InlineData(" -3 , +4 ", "-3, 4")]
    [InlineData("1, 2, 3", "1, 2")]
    [InlineData("a,b", "0, 0")]
    [InlineData("12", null)]
    public void Tiles_are_read_as_they_are_written(string text, string? read)
    {
        // Only a missing comma makes the reading fail. Letters are read as 0, and a third number
        // is dropped.
        Assert.Equal(read is not null, Point2.TryParse(text, out Point2? point));
        Assert.Equal(read, point?.ToString());
        // What ToString writes has to be read back as the same tile.
        Assert.True(read is null || Point2.TryParse(read, out Point2? again) && again == point);
    }

    [Fact]
    public void Text_tables_keep_what_translators_write()
    {
        // The lines end in four different ways on purpose. The first row holds a comma within
        // quotes, doubled quotes, a written \n and escaped brackets; then come an empty line, a
        // row without a key, one that lacks the last column and one with a column too many.
        const string table = "KEY,KO,EN,JA,-,ZH\n\r"
            + "\"Q\",\"one, two\",\"\"a \"\"b\"\" c\"\",x\\ny,unused,\\[z\\]\r\n"
            + "\n"
            + ",no,key,at,all,here\r"
            + "SHORT,1,2,3,4\n"
            + "K,,E,,,Z,more";
        Dictionary<int, Dictionary<string, string>> texts = CSVReader.ReadDic(table);
        // Outer quotes go and inner doubled ones stay, but the key keeps its quotes. Column 4 is
        // no language and is skipped.
        Assert.Equal(["one, two", "a \"\"b\"\" c", "x\ny", "[z]"], ((int[])[1, 2, 3, 5]).Select(language => texts[language]["\"Q\""]));
        // The row that is too short is dropped as a whole, even for the languages it does have.
        // The one with empty cells and a surplus stays.
        Assert.Equal(["\"Q\"", "K"], texts[2].Keys);
        // The languages do not depend on the heading: four tables are made though it names just
        // one.
        Assert.Equal(4, CSVReader.ReadDic("KEY,KO").Count);
    }

    /// <summary>
    /// An empty text where something should be said goes unnoticed for long. Where the code puts a key together, at least
    /// one has to begin like that.
    /// </summary>
    [Fact]
    public void Every_text_that_the_code_names_is_there()
    {
        // One table comes with the program and the other from a bundle, and each has its own
        // getter. They are kept apart so that a key asked of the wrong one is noticed.
        HashSet<string> builtIn = KeysOf(ResourceManager.LoadInternalObject<TextAsset>("ClientText"));
        HashSet<string> texts = KeysOf(CustomAssetBundleManager.Instance.GetData<TextAsset>(CustomAssetBundleManager.XML_BUNDLE_NAME, "SourceCodeText"));
        HashSet<string> all = [.. builtIn, .. texts];
        string code = Path.Combine(Path.GetDirectoryName(Content.OfProject().Sources)!, "src");
        List<string> missing = [];
        foreach (string file in Directory.EnumerateFiles(code, "*.cs", SearchOption.AllDirectories))
        {
            string source = File.ReadAllText(file);
            Check("\"CODE_\\d+\"", all);
            // The open group counts brackets, so the match reaches to the end of the call even
            // when its arguments contain calls themselves.
            Check(@"GetClientText\((?:[^()]|\((?<open>)|\)(?<-open>))*\)", texts);
            Check(@"GetClientInternalText\((?:[^()]|\((?<open>)|\)(?<-open>))*\)", builtIn);

            void Check(string where, HashSet<string> keys)
            {
                // A key is a quoted word in capitals with an underscore, unless it is the first
                // argument of some other call. If a brace or a plus follows, only its beginning is
                // known, and one text starting like that is enough: STAT_NAME_{ needs any
                // STAT_NAME_ key.
                foreach (Match place in Regex.Matches(source, where))
                    foreach (Match key in Regex.Matches(place.Value, @"(?<!\b(?!GetClient)\w+\()""(?<key>[A-Z][A-Z0-9]*_[A-Z0-9_]*)(?:(?<more>\{|""\s*\+)|"")"))
                        if (key.Groups["more"].Success ? !keys.Any(text => text.StartsWith(key.Groups["key"].Value, StringComparison.Ordinal)) : !keys.Contains(key.Groups["key"].Value))
                            missing.Add($"{key.Groups["key"]} in {Path.GetFileName(file)}");
            }
        }
        Assert.Empty(missing);

        // Keys whose English text is empty are left out, so they are reported like keys that do
        // not exist.
        static HashSet<string> KeysOf(TextAsset? table) => [.. CSVReader.ReadDic(table!.Text)[CSVReader.English].Where(text => text.Value.Length > 0).Select(text => text.Key)];
    }

    [Fact]
    public void Every_value_and_every_way_to_strike_is_explained()
    {
        // The two markers are no values and need no text. The e in front of each name is cut off
        // below to make the key.
        IEnumerable<string> names = Enum.GetNames<eSTATUS>().Concat(Enum.GetNames<BattleAttribute.eTYPE>()).Except(["eNONE", "eCOUNT"]);
        TextManager texts = TextManager.Instance;
        Assert.All(names, name => Assert.True(texts.GetClientText($"STAT_NAME_{name[1..]}").Length > 0 && texts.GetClientText($"STAT_TIP_{name[1..]}").Length > 0, name));
    }
}

/// <summary>
/// Both checks take a last argument that says whether a refusal opens a dialog. The tests ask
/// without it first, to see that nothing appears.
/// </summary>
public sealed class PayTests : ScreenTest
{
    [Theory]
    [InlineData(BattleModeBase.eMODE.eWEEK_DUNGEON, 10109, " 1-9(")]
    [InlineData(BattleModeBase.eMODE.eHARD_SHIP_TOWER, 20104, " 2-4(")]
    [InlineData(BattleModeBase.eMODE.eARENA, 20110, " 2-10(")]
    [InlineData(BattleModeBase.eMODE.eFISSURE_DUNGEON, 30103, " 3-3(")]
    [InlineData(BattleModeBase.eMODE.eDESCENT_DUNGEON, 40102, " 4-2(")]
    [InlineData(BattleModeBase.eMODE.eGUILD_RAID, 0, "")]
    public void A_stage_opens_each_dungeon(BattleModeBase.eMODE mode, int stage, string named)
    {
        WorldMapManager.Instance.Parse("Map");
        // The stage is not yet passed, so the dialog must name it: 10109 is told as 1-9, chapter
        // first and the last two digits after it.
        Assert.False(UtilFunc.IsEnterDungeon(mode, false));
        Assert.True(DialogManager.Instance.dialObj == null);
        Assert.False(UtilFunc.IsEnterDungeon(mode, true));
        Assert.Contains(named, DialogManager.Instance.dialObj!.labelMemo.Text);
        // For a mode without a stage there is nothing to pass, and it stays closed.
        if (stage == 0)
            return;
        // A grade above zero marks the stage as passed, which opens the dungeon.
        WorldMapManager.Instance.GetStageInfo(stage)!.grade = 1;
        Assert.True(UtilFunc.IsEnterDungeon(mode, true));
    }

    /// <summary>In the town the store is near, which sells some of it.</summary>
    [Theory]
    [InlineData(ePAY_TYPE.eGOLD, 100, null)]
    [InlineData(ePAY_TYPE.eGOLD, 170, "70", true)]
    [InlineData(ePAY_TYPE.eHEART, 5, "3")]
    [InlineData(ePAY_TYPE.eRUNE_POWDER, 1, "1")]
    [InlineData(ePAY_TYPE.eGOLD_POCKET, 10, null)]
    [InlineData(ePAY_TYPE.eCASH, 10, null)]
    public void What_is_missing_is_told(ePAY_TYPE type, int price, string? missing, bool isSold = false)
    {
        ItemManager.Instance.ParseItem("Item");
        (UserInfo.Instance.gold, UserInfo.Instance.Heart) = (100, 2);
        TQSceneManager scenes = TQSceneManager.Instance;
        // Outside the town first, then in it, since only there does the dialog offer the store.
        foreach (bool inTown in (bool[])[false, true])
        {
            if (inTown)
                scenes.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);
            // A price of exactly the 100 gold is payable; 170 leaves 70 missing, and 5 hearts
            // against 2 leave 3.
            Assert.Equal(missing is null, UtilFunc.IsPayCheck(type, price, false));
            Assert.True(DialogManager.Instance.dialObj == null);
            Assert.Equal(missing is null, UtilFunc.IsPayCheck(type, price, true));
            Assert.Equal(missing is null, DialogManager.Instance.dialObj == null);
            if (missing is null)
                continue;
            UIDialog dialog = DialogManager.Instance.dialObj!;
            Assert.Contains($" {missing} ", dialog.labelMemo.Text);
            // Where the store cannot help, the button keeps the default values of both types.
            Assert.Equal(inTown && isSold ? (UIDialogBtn.eBTN_TYPE.ePAY_CHARGE, type) : default, (dialog.btnYes.btnType, dialog.btnYes.paymentType));
            // The second round expects to begin without a dialog.
            dialog.Object.Destroy();
        }
    }

    /// <summary>Dialogs are of paper, and name things in the colours of their grades, which are made for dark screens.</summary>
    [Fact]
    public void Coloured_words_can_be_read_on_paper()
    {
        Styles styles = World.Current.Assets.Find<Styles>("styles")!;
        for (ItemInfo.eGRADE_TYPE grade = ItemInfo.eGRADE_TYPE.eCOMMON; grade <= ItemInfo.eGRADE_TYPE.eLEGENDARY; grade++)
        {
            Assert.True(Colour.TryHex(ColorPalette.ItemColorString(grade), out Colour onDark));
            Colour colour = styles.OnPaper(onDark);
            // The weights give the brightness as the eye sees it, from 0 to 1. Up to 0.45 a colour
            // is dark enough for paper.
            Assert.InRange(0.3f * colour.R + 0.59f * colour.G + 0.11f * colour.B, 0, 0.45f);
        }
    }
}
