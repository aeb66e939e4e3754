using Cairnwake.LocalServices;

namespace Cairnwake.Tests;

/// <summary>
/// The game of another player on the servers of a test, who is in town and in the chat. A test makes it, and then enters its own
/// world again: <c>using OtherGame other = new(Host); using World.Scope back = World.Enter();</c>
/// </summary>
sealed class OtherGame : ServedTest
{
    public OtherGame(LocalHost host) : base(host)
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        SignIn();
        Await(() => ChattingManager.Instance.isChat);
        (Id, Name) = (UserInfo.Instance.id, UserInfo.Instance.name);
    }

    public int Id { get; }
    public string Name { get; }

    public new void Seconds(float seconds) => Do(() => base.Seconds(seconds));

    /// <summary>Writes in the chat and sends it, as soon as that is allowed again.</summary>
    public void Say(string words, TabChatType.eTYPE tab = TabChatType.eTYPE.eNORMAL) => Do(() => Say(this, words, tab));

    internal static void Say(ServedTest game, string words, TabChatType.eTYPE tab = TabChatType.eTYPE.eNORMAL)
    {
        Hub.ShowChat();
        if (Hub.ChatUI.tabType != tab)
            Hub.ChatUI.Load(tab, false);
        Hub.ChatUI.inputChat.Value = words;
        ChattingManager.Instance.SendChat(tab, 0);
        Assert.Equal("", Hub.ChatUI.inputChat.Value);
    }
}
