/*
 * Takes the rewards that wait in the town, page by page. The methods check what can be taken and
 * hand the touch for it to TakeReward, which waits for the reward popup and closes it before the
 * next touch. Without that check, a touch that brings nothing would leave TakeReward waiting for a
 * popup. Those that open a page go back to the town at the end, while TakeThanks and TakeFromBoard
 * stay where they are.
 */
using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

// What waits in the town for whoever has done something.
public abstract partial class FightingRoad
{
    protected static UserInfo User => UserInfo.Instance;

    /// <summary>From the guide, for each step that is done.</summary>
    protected async Task TakeThanks()
    {
        // The state is read anew each time, so steps completed one behind the other are all taken,
        // and none if the present one is unfinished.
        while (Hub.MainUI.uiGuideAchieve.achieveInfo!.GetState() == GuideAchieveInfo.eSTATE.eCOMPLETE_ABLE)
            await TakeReward(() => Touch("btnGuideAchieve"));
        await Picture("the guide");
    }

    protected async Task TakeAchievements()
    {
        await Touch("btnAchievement");
        await Frames(60);
        foreach (AchievementTab tab in Hub.AchieveUI.tabAchieve)
        {
            // The page opens with one tab already chosen, which needs no touch.
            if (tab.type != Hub.AchieveUI.tabType)
                await Touch(tab);
            await Frames(30);
            await Picture($"achievements {tab.type}");
            if (User.IsAchieveCompletePossible(tab.type))
                await TakeReward(() => Touch("btnAchieveReceiveAll"));
        }
        await BackToTown();
    }

    protected async Task TakeCollection()
    {
        await Touch("btnDictionary");
        await Frames(60);
        foreach (BtnDicType tab in Hub.DictionaryUI.tabs.Object.AllBelow<BtnDicType>())
        {
            if (tab.type != Hub.DictionaryUI.type)
                await Touch(tab);
            await Frames(30);
            await Picture($"collection {tab.type}");
            if (User.IsCollectRewardAble(tab.type))
                await TakeReward(() => Touch("btnCollectAll"));
        }
        await BackToTown();
    }

    /// <summary>Those that all together leave in the box are taken one by one.</summary>
    protected async Task TakeLetters()
    {
        await WalkTo("probMail");
        await Touch("probMail");
        await Until(() => Hub.IsOpen<MailUISet>() && IsQuiet, "the mailbox");
        await Frames(60);
        await Picture("the letters");
        if (WebMassage.RECV_POST.NextToTake(isFirst: true) is not null)
            await TakeReward(() => Touch("btnAllRecv"));
        // The first row is taken until the list is empty, so each taking has to remove its letter,
        // or this does not end.
        while (User.m_listPostInfo.Count > 0)
            await TakeReward(() => Touch(Hub.MailUI.MailGroup.Rows[0].Get<MailBoxUISet>()!.btnRecv));
        await Picture("no letter is left");
        await BackToTown();
    }

    /// <summary>The board with today's quests is open.</summary>
    protected async Task TakeFromBoard()
    {
        // Searches again after each reward. Hidden notes are ruled out first, so their quest is
        // not asked for.
        while (Array.Find(Hub.QuestUI.uiQuestBox, note => note.Object.Active && note.userQuestInfo!.IsCompletePossible()).Alive() is { } done)
            await TakeReward(() => Touch(done.btnReward));
    }

    /// <summary>Does what brings something, and looks at it, and at the player's new level if it has led to one.</summary>
    protected async Task TakeReward(Func<Task> take)
    {
        await take();
        await Until(() => IsQuiet && Hub.IsRewardPopupActive(), "what it brings", 30);
        await Frames(60);
        await StepBack();
        await Until(() => IsQuiet && !Hub.IsRewardPopupActive(), "to go on");
        // Gives the popup for a new level time to show before the check below, or it would stay
        // open in the way of the next touch.
        await Frames(10);
        if (!Hub.IsOpen<UILevelupPopup>())
            return;
        await Frames(60);
        await StepBack();
        await Until(() => !Hub.IsOpen<UILevelupPopup>(), "to go on");
    }
}
