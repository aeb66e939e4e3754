/*
 * Uses the chat twice: at length from the town, with blocking, an emoticon and a change of room,
 * and briefly from Match in the middle of a battle. Both open it with UntilHeard, because the chat
 * runs in real time and not by the road's clock, and both leave it by StepBack.
 */
using Cairnwake.Game;

namespace Cairnwake.Desktop;

public sealed partial class PeopleRoad
{
    async Task Talk()
    {
        await Touch("btnChat");
        await UntilHeard(() => Hub.IsChatUISetActive() && ChattingManager.Instance.isChat, "the chat");
        await Frames(60);
        await Picture("chat");
        // The last line in the list that isn't the player's own. There has to be one, since the
        // next touch uses it without asking for null.
        UIChatBox line = Hub.ChatUI.listChatBox.FindLast(box => box.chatMsg!.userId != UserInfo.Instance.id)!;
        await Touch(line.labelLeftName);
        await Frames(30);
        await Picture("what can be done with a line");
        await Touch(line.btnChatBlock);
        await Frames(30);
        await Picture("whether to block");
        await Touch("btnYes");
        await Touch("inputChat");
        await Type("Good evening! Who knows the way through the wood?");
        await Touch("btnChatSend");
        await UntilHeard(() => Hub.ChatUI.listChatBox.Exists(box => box.chatMsg!.userId == UserInfo.Instance.id), "the own line");
        await Frames(300);
        await PictureInAllSizes("chat, said");
        await Touch("btnEmoticon");
        await Frames(30);
        await Picture("emoticons");
        await Touch(Hub.ChatUI.layoutEmoticon.AllBelow<BtnChat>()[2]);
        await Frames(60);
        await Picture("an emoticon");
        await Touch("btnBlockList");
        await Frames(60);
        await PictureInAllSizes("blocked");
        await StepBack();
        await Touch("tabGuild");
        // The room before was left with the player's own words in it, so an empty list, or
        // somebody else's line at its end, is taken as the sign of the change. The count comes
        // first because [^1] throws on an empty list.
        await UntilHeard(() => Hub.ChatUI.listChatBox.Count == 0 || Hub.ChatUI.listChatBox[^1].chatMsg!.userId != UserInfo.Instance.id, "the guild's room");
        await Frames(60);
        await Picture("the guild's room");
        await StepBack();
    }

    /// <summary>The battle waits meanwhile.</summary>
    async Task TalkInBattle()
    {
        await Touch("btnChatting");
        await UntilHeard(() => Hub.IsChatUISetActive() && ChattingManager.Instance.isChat, "the chat");
        await Touch("inputChat");
        await Type("I can’t talk now, I’m in a fight!");
        await Touch("btnChatSend");
        await PictureInAllSizes("chat in a battle");
        // Match turns on AutoMode right after this, so the chat is closed before the battle goes
        // on by itself.
        await StepBack();
    }
}
