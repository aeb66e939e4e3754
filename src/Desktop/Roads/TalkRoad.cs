/*
 * Opens the chat from the town, blocks another player, says a line, sends an emoticon and looks at
 * the list of the blocked. Blocking comes first, so that the list has an entry to show at the end.
 * PictureInAllSizes photographs the chat and that list in each window size.
 */
using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>Talks to the others in the town.</summary>
public sealed class TalkRoad : Road
{
    /// <summary>
    /// The window isn't set back afterwards, so the last size is the one in which the walk goes on.
    /// </summary>
    static readonly (int Width, int Height)[] Sizes = [(1024, 768), (1600, 720), (1280, 720)];

    static UIManager Hub => UIManager.Instance;

    public override bool IsForVeterans => true;

    protected override async Task Walk()
    {
        await ComeToTown();
        await Touch("btnChat");
        await Until(() => Hub.IsChatUISetActive() && ChattingManager.Instance.isChat, "the chat", 600);
        await Frames(60);
        await Picture("chat");
        // The search runs from the end of the list, past the player's own lines, to the last one
        // by somebody else.
        UIChatBox line = Hub.ChatUI.listChatBox.FindLast(box => box.chatMsg!.userId != UserInfo.Instance.id)!;
        await Touch(line.labelLeftName);
        await Frames(30);
        await Picture("what can be done with a line");
        await Touch(line.btnChatBlock);
        await Frames(30);
        await Picture("whether to block");
        await Touch("btnYes");
        await Touch("inputChat");
        await Type("Good evening! Is somebody there who knows the way through the Whispering Wood?");
        await Touch("btnChatSend");
        await Until(() => Hub.ChatUI.listChatBox.Exists(box => box.chatMsg!.userId == UserInfo.Instance.id), "the own line", 600);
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
        await StepBack();
        await Close();
    }

    async Task PictureInAllSizes(string name)
    {
        // This pause comes once, before the first resize; each new size then gets 20 frames of its
        // own.
        await Frames(90);
        foreach ((int width, int height) in Sizes)
        {
            await Resize(width, height);
            await Frames(20);
            await Picture($"{name} {width}x{height}");
        }
    }
}
