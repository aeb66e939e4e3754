/*
 * Feeds the chat with messages as JSON and checks the text, name tags and item links made from
 * them, and how long its logs grow. Read loads one message, and Plain makes invisible signs and
 * line breaks visible so that the expected lines can be written out. The last test skips JSON and
 * hands messages straight to the chat manager.
 */
namespace Cairnwake.Tests;

/// <summary>How the chat shows what its server tells. A ~ stands for what keeps somebody's bracket from being a mark.</summary>
public sealed class ChatLineTests : ScreenTest
{
    const string Sword = "101002";

    /// <summary>
    /// The account is number 7: in the rows below, lines about user 7 show a bare name, while user
    /// 8 gets a link to his page.
    /// </summary>
    public ChatLineTests()
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        UserInfo.Instance.Init();
        OptionManager.Instance.AccountId = 7;
    }

    static ChattingMsg Read(string told)
    {
        ChattingMsg msg = new();
        msg.Load(Json.Parse(told));
        return msg;
    }

    /// <summary>
    /// A slash in an expected line stands for a line break.
    /// </summary>
    static string Plain(string text) => text.Replace("\u2060", "~").Replace("\r\n", "/");

    /// <summary>
    /// A line holds 30 signs: 31 digits without a space are cut after the 30th, while words break
    /// at the last space before it, here after 28. What follows is not broken again, though it has
    /// 39. Marks typed by a user are disarmed, but those of type 17 stay alive.
    /// </summary>
    [Theory]
    [InlineData("""{"msg":"[ff0000]x [url=review]y[/url]"}""", "[f5edd5][~ff0000]x [~url=review]y[~/url]")]
    [InlineData("""{"msg":"{emoticon}11"}""", "[f5edd5]{emoticon}11")]
    [InlineData("""{"msg":"1234567890123456789012345678901"}""", "[f5edd5]123456789012345678901234567890/1")]
    [InlineData("""{"msg":"A line breaks between two of its words, and does so once and no more"}""", "[f5edd5]A line breaks between two of/its words, and does so once and no more")]
    [InlineData("""{"type":17,"msg":"{emoticon}3 [url=review]New![/url]"}""", "[ffe08a]{emoticon}3 [url=review]New![/url][-]")]
    [InlineData("""{"type":32,"userId":7,"userName":"Me","dungeonId":101}""", "Me has come through Whispering Wood (Normal).")]
    [InlineData("""{"type":24,"userId":8,"userName":"[-]"}""", "[url=userInfo;8][~-][/url] belongs to the guild now.")]
    [InlineData("""{"type":9,"userId":7,"userName":"Me","dungeonId":61}""", "Me stands on floor 1 of the Hardship Tower (Level 3).")]
    [InlineData("""{"type":15,"userId":7,"userName":"Me","beforeArenaRank":9,"currentArenaRank":2}""", "Me has risen from place 9 to place 2 in the arena.")]
    [InlineData("""{"type":12,"userId":7,"userName":"Me","itemId":-1}""", "Me found  on the way.")]
    [InlineData("""{"type":20,"userId":7}""", "")]
    [InlineData("""{"type":99}""", "")]
    public void A_line_says(string told, string text) => Assert.Equal(text, Plain(Read(told).GetMessage(false)));

    /// <summary>
    /// Place 999 is the last to be told exactly; 1000 and a rank that is no number both give 1000+.
    /// </summary>
    [Theory]
    [InlineData("1", "[ffc85a][Place 1][-] ")]
    [InlineData("999", "[84c04c][Place 999][-] ")]
    [InlineData("1000", "[Place 1000+] ")]
    [InlineData("x", "[Place 1000+] ")]
    public void A_name_has_a_place(string rank, string tag) =>
        Assert.Equal($"[url=userInfo;8]{tag}[~url=x][/url]", Plain(Read($$"""{"userId":8,"userName":"[url=x]","userRank":"{{rank}}"}""").GetUserNameNormal()));

    /// <summary>The very piece can be looked at once, for the next one may be another's of the same number.</summary>
    [Fact]
    public void Gear_can_be_looked_at()
    {
        // Both messages carry the same piece, number 5. The first links to that piece, the second
        // to the general page of its kind. The spaces between the closing braces are needed,
        // because two together would end an insertion in this kind of string.
        string[] links = [.. Enumerable.Range(0, 2).Select(_ => Read($$"""{"type":12,"itemId":{{Sword}},"itemData":{"insertItemInfo":{"id":5,"itemId":{{Sword}},"advInvenId":1} } }""").itemString)];
        Assert.StartsWith("[url=userItemInfo;5]", links[0]);
        Assert.StartsWith($"[url=dicItemInfo;{Sword}]", links[1]);
    }

    [Fact]
    public void Logs_keep_the_newest()
    {
        ChattingManager chat = ChattingManager.Instance;
        chat.InitChat();
        chat.AddBlockUser(9, "Loud");
        for (int i = 0; i < 60; i++)
        {
            Assert.True(chat.AddMsg(new ChattingMsg { type = ChattingMsg.eCHAT_TYPE.eNOTI, msg = $"{i}" }));
            Assert.True(chat.AddMsg(new ChattingMsg { userId = 8, msg = $"{i}" }));
            // A blocked user is kept out of the common chat, but his guild messages are logged all
            // the same.
            Assert.False(chat.AddMsg(new ChattingMsg { userId = 9, msg = "blocked" }));
            chat.AddGuildMsg(new ChattingMsg { userId = 9, msg = $"{i}" });
        }
        // Of 60 entries the notices keep 30, so the oldest left is "30"; chat and guild keep 50
        // and begin at "10".
        Assert.Equal(("30", 30, "10", 50, "10", 50), (chat.listNotiLog[0].msg, chat.listNotiLog.Count, chat.listChatLog[0].msg, chat.listChatLog.Count, chat.listGuildChatLog[0].msg, chat.listGuildChatLog.Count));
    }
}
