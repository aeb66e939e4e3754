/*
 * Checks labels and text fields by their size, letter count, pixels and value. The label tests
 * build a label with Write; Draw also takes a picture of it in the upper left corner, so that a
 * pixel's place in the picture is its place in the label. The field tests share a form with two
 * fields: Type and Finger feed input, the form's handlers note in Heard what the first field tells
 * them, and Hears compares that list and empties it.
 */
using SkiaSharp;

namespace Cairnwake.Tests;

public sealed class LabelTests : TouchTest
{
    Label Write(string text, Action<Label>? more = null)
    {
        Label label = new SceneObject("label", Stage).Add<Label>();
        label.Text = text;
        more?.Invoke(label);
        return label;
    }

    /// <summary>The pixels of a label that stands alone, with its upper left corner in that of the picture.</summary>
    SKColor[] Draw(string text, Action<Label>? more = null)
    {
        Label label = Write(text, more);
        label.Pivot = new Vector2(0, 1);
        label.Pose.Position = new Vector3(-640, 360, 0);
        using SKImage picture = Stage.Get<Camera>()!.Shoot(1280, 720);
        using SKBitmap pixels = SKBitmap.FromImage(picture);
        // The next picture must not show this label too.
        label.Object.Destroy();
        return pixels.Pixels;
    }

    /// <summary>
    /// Colours work as a stack: [-] goes back to the one before, so the third row gives r, g, r, w,
    /// and with no colour open it is swallowed. A colour may also close inside a link that is still
    /// open.
    /// </summary>
    [Theory]
    [InlineData("██", "ww")]
    [InlineData("█[FF0000]█[-]█", "wrw")]
    [InlineData("[ff0000]█[00ff00]█[-]█[-]█", "rgrw")]
    [InlineData("[-]█[-][ff0000]█[-][-]█[00FF00ff]█", "wrwg")]
    [InlineData("[ff0000]█[00ff00]█", "rg")]
    [InlineData("█[ff000000]█[-]█", "w w")]
    [InlineData("[ff0000]█[url=a]█[-]█[/url]█", "rrww")]
    public void ColoursOpenCloseAndNest(string text, string colours)
    {
        SKColor[] pixels = Draw(text, label => label.Size = 40);
        int step = Write("█", label => label.Size = 40).Width;
        string seen = string.Concat(Enumerable.Range(0, colours.Length).Select(i => pixels[25 * 1280 + i * step + step / 2] switch
        {
            { Alpha: 0 } => ' ',
            { Red: 255, Green: 255, Blue: 255 } => 'w',
            { Red: 255, Green: 0 } => 'r',
            { Red: 0, Green: 255 } => 'g',
            _ => '?',
        }));
        Assert.Equal(colours, seen);
    }

    /// <summary>
    /// Well-formed marks vanish, even a [/url] too many; a bracket with anything else in it is
    /// text. Zero-width characters are dropped.
    /// </summary>
    [Theory]
    [InlineData("[C6A170]Lv.[-]12", "Lv.12")]
    [InlineData("[3/12]", "[3/12]")]
    [InlineData("[ name ] [Turns: 3] [5~12%]", "[ name ] [Turns: 3] [5~12%]")]
    [InlineData("[[ff0000]word[-]]", "[word]")]
    [InlineData("[url=userInfo;7]Rowan[/url][/url]: hi", "Rowan: hi")]
    [InlineData("[ff00] [gg0000] [] [--] [url] [url=] [/URL] [+f0000]", "[ff00] [gg0000] [] [--] [url] [url=] [/URL] [+f0000]")]
    [InlineData("[ff0000", "[ff0000")]
    [InlineData("a\u200Bb\uFEFF", "ab")]
    public void MarksTakeNoRoomAndOtherBracketsDo(string text, string seen)
    {
        Label label = Write(text), plain = Write(Markup.Literal(seen));
        Assert.Equal((plain.Width, plain.Height, plain.LetterCount), (label.Width, label.Height, label.LetterCount));
    }

    /// <summary>
    /// The hard cases are those where the written part would complete a mark with the brackets
    /// around it, as ff0000 does in [{0}].
    /// </summary>
    [Theory]
    [InlineData("{0}", "[ff0000]red[-]")]
    [InlineData("[{0}]", "ff0000")]
    [InlineData("[{0}]", "-")]
    [InlineData("[{0}] hello", "url=dicItemInfo;1]free")]
    [InlineData("[url=userInfo;7]{0}[/url]", "a[/url][url=b]c")]
    public void WhatPlayersWriteStaysAsTheyWroteIt(string text, string written)
    {
        Label label = Write(string.Format(text, Markup.Literal(written)));
        // Link marks count for nothing, and the 3 characters of {0} give way to the written ones:
        // [{0}] with ff0000 has 5 - 3 + 6 = 8 letters.
        Assert.Equal(text.Replace("[url=userInfo;7]", "").Replace("[/url]", "").Length - 3 + written.Length, label.LetterCount);
    }

    /// <summary>
    /// The last column has the breaks put in by hand, and wrapping must draw the same pixels. A
    /// space at a break does not indent the next line, a word too long for the width is cut, and
    /// marks such as 。 and 》 stay with the text before them.
    /// </summary>
    [Theory]
    [InlineData("The edge keeps a dragon's last breath.", 160, "The edge keeps\na dragon's last\nbreath.")]
    [InlineData("Unbreakableness", 60, "Unbr\neaka\nblene\nss")]
    [InlineData("용의 마지막 숨결로 벼린 검.", 120, "용의 마지막\n숨결로 벼린\n검.")]
    [InlineData("竜の息吹で鍛えた剣。", 180, "竜の息吹で鍛えた\n剣。")]
    [InlineData("これは「敵」を燃やすっ!", 80, "これは\n「敵」を\n燃や\nすっ!")]
    [InlineData("以巨龍吐息，鍛成《之劍》", 100, "以巨龍吐\n息，鍛成\n《之劍》")]
    [InlineData("攻撃力が20%アップ", 120, "攻撃力が\n20%アップ")]
    [InlineData("ローワンの思い出", 150, "ローワンの\n思い出")]
    [InlineData("手遅れになる前にトーヴェのもとへ。", 300, "手遅れになる前に\nトーヴェのもとへ。")]
    [InlineData("大きなギルドショップ", 140, "大きな\nギルドショップ")]
    [InlineData("one\r\ntwo\n\nfour", 300, "one\ntwo\n\nfour")]
    public void LinesBreakWhereTheLanguageAllows(string text, int width, string lines)
    {
        Assert.Equal(Draw(lines), Draw(text, label => label.WrapWidth = width));
        Label label = Write(text, label => label.WrapWidth = width);
        // A line is 25 high here. Empty lines count: the last row has 4 lines and is 100 high.
        Assert.Equal(25 * lines.Split('\n').Length, label.Height);
        Assert.InRange(label.Width, 1, width);
    }

    [Fact]
    public void TheSizeFollowsEveryChangeAtOnce()
    {
        Label label = Write("Rowan");
        int width = label.Width;
        label.Size = 40;
        Assert.InRange(label.Width, 2 * width - 1, 2 * width + 1);
        Assert.Equal(50, label.Height);
        label.LineSpacing = 6;
        label.Text = "Rowan\nRowan";
        // The spacing is added to each line, the last one too: 2 * (50 + 6) = 112.
        Assert.Equal(112, label.Height);
        label.Text = "";
        Assert.Equal((0, 0), (label.Width, label.Height));
    }

    /// <summary>
    /// Shrink and Clamp keep the given height; Grow replaces the 10 with what the wrapped text
    /// needs, 5 lines of 25 = 125.
    /// </summary>
    [Theory]
    [InlineData(Overflow.Shrink, 100, 25)]
    [InlineData(Overflow.Clamp, 100, 25)]
    [InlineData(Overflow.Clamp, 100, 60)]
    [InlineData(Overflow.Grow, 100, 125)]
    public void ATextFitsIntoItsLabel(Overflow overflow, int width, int height)
    {
        string text = overflow == Overflow.Shrink ? "A sword and a shield" : "A sword from the last breath of a dragon";
        SKColor[] pixels = Draw(text, label =>
        {
            (label.Width, label.Height, label.Overflow) = (width, overflow == Overflow.Grow ? 10 : height, overflow);
            Assert.Equal((width, height), (label.Width, label.Height));
        });
        // An index gives x as its remainder by 1280 and y as its quotient. The text must reach at
        // least halfway across and down the label without passing its edges.
        int[] drawn = [.. Enumerable.Range(0, pixels.Length).Where(i => pixels[i].Alpha > 0)];
        Assert.InRange(drawn.Max(i => i % 1280), width / 2, width);
        Assert.InRange(drawn.Max(i => i / 1280), height / 2, height);
    }

    [Fact]
    public void AFontsFaceIsExchangedWhileItsLabelsAreShown()
    {
        Label label = Write("骨。");
        Font font = World.Fonts.Find("font_small")!;
        label.Font = font;
        SKColor[] korean = Picture();
        // Only the font is changed; the label has to show the new face without being touched
        // itself.
        font.Region = Region.TraditionalChinese;
        Assert.NotEqual(korean, Picture());
        Assert.Null(World.Fonts.Find("font_unknown"));

        SKColor[] Picture()
        {
            using SKImage picture = Stage.Get<Camera>()!.Shoot(1280, 720);
            return SKBitmap.FromImage(picture).Pixels;
        }
    }

    [Fact]
    public void ALinkIsFoundUnderTheFinger()
    {
        Label label = Write("[url=userInfo;7]Rowan[/url] found\na [ffffff][url=dicItemInfo;9]Sword[/url][-]");
        label.Pivot = new Vector2(0, 1);
        int name = Write("Rowan").Width;
        // With the pivot in the upper left corner, the first line lies from y 0 to -25 and the
        // second from -25 to -50. The depth, here 50, plays no part.
        Assert.Equal("userInfo;7", label.LinkAt(new Vector3(3, -5, 50)));
        Assert.Equal("userInfo;7", label.LinkAt(new Vector3(name - 3, -20, 0)));
        Assert.Null(label.LinkAt(new Vector3(name + 3, -5, 0)));
        Assert.Equal("dicItemInfo;9", label.LinkAt(new Vector3(40, -30, 0)));
        Assert.Null(label.LinkAt(new Vector3(3, -30, 0)));
        Assert.Null(label.LinkAt(new Vector3(3, 5, 0)));
        Assert.Null(label.LinkAt(new Vector3(3, -55, 0)));
    }

    [Fact]
    public void ATypewriterWritesAndStartsAgain()
    {
        Label label = Write("[ff0000]Hello[-] there");
        int width = label.Width;
        Typewriter writer = label.Object.Add<Typewriter>();
        writer.Speed = 10;
        Seconds(0.3f);
        // The label has its full width from the start, so its size does not change while the
        // letters appear.
        Assert.Equal((3, width), (label.ShownLetters, label.Width));
        Assert.True(writer.IsWriting);
        writer.Restart();
        Assert.Equal(0, label.ShownLetters);
        Seconds(1.1f);
        Assert.False(writer.IsWriting);
        writer.Restart();
        writer.Finish();
        Seconds(0.1f);
        Assert.True(label.ShownLetters >= label.LetterCount);
    }
}

public sealed class TextFieldTests : TouchTest
{
    sealed class Form : Component
    {
        [FromLayout] internal TextField field = null!, other = null!;

        public void NameChanged()
        {
            Heard.Value.Add(field.Value);
            // Sets the value from within its own change handler, which must neither loop nor be
            // told a second time.
            if (field.Value.Contains('!'))
                field.Value = field.Value.Replace("!", "");
        }

        public void NameSent() => Heard.Value.Add($"sent {field.Value}");
    }

    static readonly PerWorld<List<string>> Heard = new(() => []);

    readonly Form form;

    /// <summary>
    /// The first field sits on its label and the other has its label below it, so both arrangements
    /// are used.
    /// </summary>
    public TextFieldTests() => form = new Layout("""
        <Form>
            <Label name='field' is='TextField' width='200' height='25' pivot='left' changed='NameChanged' submitted='NameSent' submitsWhenLeft='true'/>
            <Object name='other' is='TextField' at='0,100'><Label width='200' height='25'/></Object>
        </Form>
        """).Make(Stage).Get<Form>()!;

    TextField Field => form.field;

    void Hears(params string[] expected)
    {
        Assert.Equal(expected, Heard.Value);
        Heard.Value.Clear();
    }

    /// <summary>Letters are typed; the arrows and corners are keys, and ⇧ holds the shift key or lets it go.</summary>
    void Type(string keys)
    {
        // Goes by runes, so that an emoji made of two chars is fed whole.
        foreach (System.Text.Rune rune in keys.EnumerateRunes())
        {
            Key? key = rune.ToString() switch
            {
                "←" => Key.Left,
                "→" => Key.Right,
                "↑" => Key.Up,
                "↓" => Key.Down,
                "⇤" => Key.Home,
                "⇥" => Key.End,
                "⌫" => Key.Erase,
                "⌦" => Key.Delete,
                "⏎" => Key.Enter,
                "⇧" => Key.Shift,
                "✂" => Key.X,
                "✎" => Key.V,
                _ => null,
            };
            if (key is null)
                World.Touches.FeedText(rune.ToString());
            else if (key is Key.X or Key.V)
                Hold(Key.Control, () => World.Touches.Feed(key.Value, true));
            else if (key != Key.Shift)
                World.Touches.Feed(key.Value, true);
            else
                World.Touches.Feed(Key.Shift, !World.Touches.IsHeld(Key.Shift));
            // The frame lets IsHeld follow, since the next ⇧ turns it into its opposite and the
            // keys between depend on it.
            if (key == Key.Shift)
                Frames();
        }
        Frames();
    }

    void Hold(Key key, Action meanwhile)
    {
        World.Touches.Feed(key, true);
        meanwhile();
        World.Touches.Feed(key, false);
    }

    /// <summary>
    /// With a selection, the arrows go to its end or start: abc with bc selected becomes abcd after
    /// → and adbc after ←. One erase takes a whole emoji. The limit of 8 counts chars: after
    /// 1234567 an emoji needs 2 and is refused whole, and of abc typed over 78 only ab fits.
    /// </summary>
    [Theory]
    [InlineData("abc←←x", "axbc")]
    [InlineData("abc⌫⌫⌫⌫x", "x")]
    [InlineData("abc⇤⌦y⇥z", "ybcz")]
    [InlineData("abc⇧←←⇧x", "ax")]
    [InlineData("abc⇧⇤⇧⌫", "")]
    [InlineData("abc⇧←←⇧→d", "abcd")]
    [InlineData("abc⇧←←⇧←d", "adbc")]
    [InlineData("a😀b←⌫c", "acb")]
    [InlineData("1234567890", "12345678")]
    [InlineData("1234567😀", "1234567")]
    [InlineData("12345678⇧←←⇧abc", "123456ab")]
    [InlineData("abcd⇧←←⇧✂⇤✎", "cdab")]
    public void KeysWriteAndErase(string keys, string written)
    {
        Field.Limit = 8;
        Field.TakeFocus();
        Type(keys);
        Assert.Equal(written, Field.Value);
    }

    /// <summary>
    /// Up and down keep the caret's place in the line and go by the lines as shown: the third row
    /// is wrapped into two, so x lands before the space.
    /// </summary>
    [Theory]
    [InlineData("ab⏎cd↑x", "abx\ncd")]
    [InlineData("ab⏎cd⇤→↓x", "ab\ncxd")]
    [InlineData("WWWWWWWW WWWWWWWW↑x", "WWWWWWWWx WWWWWWWW")]
    [InlineData("a            b⌫                        ⏎⏎⏎⏎⏎⏎", "a                                    \n\n\n\n\n\n")]
    public void AFieldMayHaveManyLines(string keys, string written)
    {
        TextField field = new Layout("<Label is='TextField' width='160' height='50' manyLines='true'/>").Make(Stage).Get<TextField>()!;
        field.TakeFocus();
        Type(keys);
        Assert.Equal(written, field.Value);
        // Draws the field once, since blanks wider than it and lines below its edge must not make
        // drawing fail.
        Stage.Get<Camera>()!.Shoot(1280, 720).Dispose();
    }

    [Fact]
    public void APressPutsTheCaretUnderTheFinger()
    {
        Field.Value = "WWWW";
        // Stays hidden and only measures two letters, so that the press falls just behind the
        // second W.
        Label one = new SceneObject("one", Stage) { Active = false }.Add<Label>();
        one.Text = "WW";
        Finger($"down {one.Width + 2},0; up");
        Type("x");
        Assert.Equal("WWxWW", Field.Value);
        Finger("down 0,0; move 150,0; up");
        Type("y");
        Assert.Equal("y", Field.Value);
    }

    [Fact]
    public void ComposedTextCountsWhenItIsTypedOrLeft()
    {
        Field.Value = "검";
        Finger("down 5,0; up");
        World.Touches.FeedComposing("사");
        // While a syllable is being composed, Erase must leave the text already in the field
        // alone.
        World.Touches.Feed(Key.Erase, true);
        Frames();
        Assert.Equal("검", Field.Value);
        World.Touches.FeedText("사");
        World.Touches.FeedComposing("님");
        Frames();
        // The label shows the composed syllable before the player has finished it; the press
        // elsewhere ends the writing and puts it into the value.
        Assert.Contains("사님", Field.Get<Label>()!.Text);
        Finger("down 300,300; up");
        Assert.Contains("사님", Field.Value);
        Type("late");
        Assert.DoesNotContain("late", Field.Value);
    }

    [Fact]
    public void ChangesAreToldOnceAndSubmittedWithEnterOrLeaving()
    {
        Field.Value = "code";
        // The same value again is no change, and the handler's correction from bad! to bad is not
        // told either.
        Field.Value = "code";
        Field.Value = "bad!";
        Hears("code", "bad!");
        Assert.Equal("bad", Field.Value);
        Field.TakeFocus();
        Type("⏎");
        Hears("sent bad");
        form.other.TakeFocus();
        // Enter has already sent this value, so leaving does not send it again.
        Hears();
        Field.TakeFocus();
        Type("s");
        form.other.TakeFocus();
        Hears("bads", "sent bads");
        Type("only here");
        Assert.Equal(("bads", "only here"), (Field.Value, form.other.Value));
        Field.TakeFocus();
        // Hiding a field takes its focus away; nothing is sent, as the value has not changed since
        // it was last sent.
        Field.Object.Active = false;
        Hears();
        Assert.True(World.Touches.Focus == null);
    }

    [Fact]
    public void TheGameDoesNotSeeKeysWhileThePlayerWrites()
    {
        Assert.Null(World.Touches.WritingAt);
        Field.TakeFocus();
        // The pivot is at the left, so x is the middle, 640; y is 360 less half the height, 360 -
        // 12.5 = 347.5.
        Assert.Equal(new Area(640, 347.5f, 200, 25), World.Touches.WritingAt);
        World.Touches.Feed(Key.A, true);
        Frames();
        Assert.False(World.Touches.WasPressed(Key.A) || World.Touches.IsHeld(Key.A));
        // Back ends the writing and is used up by that, so the game does not see it.
        World.Touches.Feed(Key.Back, true);
        Frames();
        Assert.False(Field.HasFocus || World.Touches.WasPressed(Key.Back));
        World.Touches.Feed(Key.A, true);
        Frames();
        Assert.True(World.Touches.WasPressed(Key.A));
    }

    [Fact]
    public void AFieldMayRefuseTouches()
    {
        Field.TakesTouches = false;
        Finger("down 5,0; up");
        Assert.False(Field.HasFocus);
        Field.TakesTouches = true;
        Finger("down 5,0; up");
        Assert.True(Field.HasFocus);
    }

    [Fact]
    public void AnEmptyFieldShowsItsHintAndAnythingElseAsItIs()
    {
        Field.Placeholder = "Name";
        Label label = Field.Get<Label>()!;
        Assert.Equal("Name", label.Text);
        Field.Value = "[ff0000]x";
        // What is written in a field is not read for marks, so all 9 characters are letters.
        Assert.Equal(("[ff0000]x", 9), (label.Text, label.LetterCount));
        Field.Value = "";
        Assert.Equal("Name", label.Text);
    }
}
