/*
 * Pins down how Json reads, changes and writes JSON text. The tests that only read share Document,
 * which is parsed once, so a test that sets members has to parse a text of its own. Row is the
 * input for writing records, with letters that need an escape beside some that do not.
 */
using System.Text.Json;

namespace Cairnwake.Tests;

public sealed class JsonTests
{
    enum Kind { None, Some }

    class Row
    {
        public int v1 = 3;
        public string? name = "가\"\\\t\u0001~\u007f/";
        public Kind kind = Kind.Some;
        public int[] order = [0, -1];
        public Row? next;
        int hidden = 5;
        public int Shown => hidden;
    }

    static readonly Json Document = Json.Parse("""
        { "n": 12.9, "text": "-12.9", "word": "r", "big": 9007199254740993, "over": 1e300, "flag": false, "none": null,
          "list": [ { "id": 1 }, { "id": "2" } ], "said": "가\"\n" }
        """);

    /// <summary>
    /// A fraction is cut towards zero, so -12.9 gives -12 and not -13, while 1e300 stops at
    /// int.MaxValue. Text keeps a number as it was written, and a list has none.
    /// </summary>
    [Theory]
    [InlineData("n", 12, "12.9")]
    [InlineData("text", -12, "-12.9")]
    [InlineData("word", 0, "r")]
    [InlineData("over", int.MaxValue, "1e300")]
    [InlineData("flag", 0, "false")]
    [InlineData("none", 0, null)]
    [InlineData("missing", 0, null)]
    [InlineData("list", 0, null)]
    public void ReadsWhatIsThereAndTheRestAsNothing(string member, int number, string? text)
    {
        Assert.Equal(number, Document[member].Int);
        Assert.Equal(text, Document[member].Text);
        Assert.Equal(member != "missing", Document.Has(member));
    }

    [Fact]
    public void ChainsThroughMissingMembersNeverThrow()
    {
        Assert.Equal(0, Document["n"]["a"][3]["b"].Int);
        Assert.False(Document["list"].Has("id"));
        Assert.True(Document["list"][2].IsMissing);
        Assert.True(Document["list"][-1].IsMissing);
        Assert.Empty(Document["flag"]);
        Assert.Equal([1, 2], Document["list"].Select(entry => entry["id"].Int));
        // This is 2 to the 53rd plus 1, which a double would round to 9007199254740992.
        Assert.Equal(9007199254740993, Document["big"].Long);
    }

    [Fact]
    public void NodesKeepTheirIdentityAndCanBeChanged()
    {
        Json document = Json.Parse("""{"list":[{"id":1},{"id":1}]}""");
        Json entry = document["list"][1];
        entry.Set("done", 5);
        entry.Set("more", Json.Parse("[true]"));
        Assert.True(entry == document["list"][1]);
        Assert.False(entry == document["list"][0]);
        Assert.Equal("""{"list":[{"id":1},{"id":1,"done":5,"more":[true]}]}""", document.ToString());
    }

    [Fact]
    public void WritesRecordsCompactAndInAscii()
    {
        // The private field and the property are left out, and Kind.Some goes out as 1.
        Assert.Equal("""{"v1":3,"name":"\uAC00\"\\\t\u0001~\u007F/","kind":1,"order":[0,-1],"next":{"v1":3,"name":null,"kind":1,"order":[],"next":null}}""",
            Json.Write(new Row { next = new Row { name = null, order = [] } }));
        Assert.Equal("가\\\"\\n", Document["said"].EscapedText);
        Assert.Equal("null", Document["missing"].EscapedText);
    }

    [Fact]
    public void HalfALetterIsAMissingOne() =>
        Assert.Equal(@"a�😀한\ud83d", Json.Parse("""{"\udc00":["a\ud83d\uD83D\uDE00\ud55c\\ud83d"]}""")["�"][0].Text);

    [Theory]
    [InlineData("")]
    [InlineData("{")]
    [InlineData("{\"a\":1,\"a\":2}")]
    public void WhatIsNoJsonIsRefused(string text) => Assert.ThrowsAny<JsonException>(() => Json.Parse(text));
}
