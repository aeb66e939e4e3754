/*
 * Checks that the chat's block list keeps its limit and its names, quotes included, when it is
 * loaded again from the options.
 */
namespace Cairnwake.Tests;

public sealed class BlockListTests : WorldTest
{
    [Fact]
    public void Who_is_blocked_stays_blocked()
    {
        ChattingManager chat = ChattingManager.Instance;
        // Sixty are added but 50 fit, so number 51 is refused; taking out number 2 leaves 49.
        for (int id = 1; id <= 60; id++)
            chat.AddBlockUser(id, $"\"No. {id}\"");
        chat.RemoveBlockUser(2);
        chat.LoadBlockList();
        Assert.Equal((49, true, false, false), (chat.dicBlockUser.Count, chat.IsBlockUser(50), chat.IsBlockUser(2), chat.IsBlockUser(51)));
        Assert.Equal("\"No. 3\"", chat.dicBlockUser[3].userName);
        chat.RemoveBlockUserAll();
        Assert.Equal("", OptionManager.Instance.GetStringPrefs("chatBlockUsers", "?", true));
    }
}
