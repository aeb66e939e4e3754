using Cairnwake.Engine;
using Cairnwake.Game;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Desktop;

/// <summary>
/// The first three days of a new player, who looks into everything that a day brings and takes all that waits there. The
/// first night is spent away from the game, the second one begins in the town. Whoever walks the same road again finds
/// everything taken, and nothing lost.
/// </summary>
public sealed class DaysRoad : FightingRoad
{
    const int LongEvening = 95;

    static readonly int[][] Stages = [[10101, 10102, 10103], [10104, 10105, 10106, 10107], []];

    // When the game ended, and what the player had then.
    DateTime end;
    string[]? left;

    /// <summary>What a day brings, and what came of it.</summary>
    static string[] Belongings =>
    [
        $"{User.gold} gold, {User.cash} crystals, {User.seed} seeds, {User.friendToken} tokens, {User.Exp} experience",
        $"day {User.attendVal} of {User.attendId}, {User.AttendEventVal} of {User.AttendEventId}",
        $"play time {User.ConnectEventInfo.ClearFlag}, wheel {User.rouletteDate}, marathon {User.marathonFlag} of {User.marathonVal}, guide {User.guideAchieveStep}",
        .. User.dicLPInfo.Values.Select(levels => $"levels {levels.productId}: {string.Join(' ', levels.IsClear)}"),
        .. User.m_listQuestInfo.Select(quest => $"quest {quest.questId}: {quest.progressVal} {quest.IsComplete}"),
        .. User.dicAchievement.Select(mine => $"achievement {mine.Key}: {mine.Value.progressVal} in step {mine.Value.step} {mine.Value.IsComplete}"),
        .. User.ListInventory.Select(item => $"{item.id}: {item.cnt} x {item.itemInfo.Name}").Order(),
    ];

    protected override async Task Walk()
    {
        World.Clock.Set(left is null ? World.Clock.UtcNow.Date.AddHours(9) : end);
        await ComeToTown();
        if (left is not null)
        {
            Expect(Belongings.SequenceEqual(left), $"It is not as it was left: {string.Join('\n', left.Except(Belongings))}\nbut {string.Join('\n', Belongings.Except(left))}");
            ExpectNothingWaits();
            await Close();
            return;
        }
        for (int day = 1; day <= Stages.Length; day++)
        {
            if (day == 2)
                await SleepAway();
            else if (day == 3)
                await SeeMidnight();
            foreach (int stage in Stages[day - 1])
                await Win(stage);
            await TakeEverything(day);
            ExpectNothingWaits();
        }
        (left, end) = (Belongings, World.Clock.UtcNow);
        await Close();
    }

    // ---- the nights

    async Task SleepAway()
    {
        await Touch("btnOption");
        await Touch("btnLogOut");
        await Touch("btnYes");
        await Until(() => !Hub.IsMainUIActive(), "to leave the town");
        World.Clock.Set(World.Clock.UtcNow.Date.AddDays(1).AddHours(18));
        await ComeToTown();
        Expect(User.attendVal == 2, $"The second day is counted as {User.attendVal}");
    }

    async Task SeeMidnight()
    {
        World.Clock.Set(World.Clock.UtcNow.Date.AddDays(1).AddSeconds(-3));
        await Until(Hub.IsAttendActive, "the stamp of the new day");
        await Frames(120);
        await Picture("midnight");
        await BackToTown();
        Expect(User.attendVal == 3, $"The third day is counted as {User.attendVal}");
    }

    // ---- the days

    async Task TakeEverything(int day)
    {
        await Picture($"day {day}, the town");
        if (CanTouch("btnQuest"))
            await DoQuest(day);
        await TakeEvents(day); // the steps of its battles count there
        await Touch("btnAttend");
        await Frames(60);
        await Picture($"day {day}, the calendar");
        await BackToTown();
        if (day == 1)
            await TakePackage();
        await TakeThanks();
        await TakeAchievements();
        await TakeCollection();
        await TakeLetters(); // some of the others come by letter
    }

    /// <summary>The one for newcomers, which costs nothing.</summary>
    async Task TakePackage()
    {
        await Touch("btnPackage");
        await Touch("btnPackageBuy");
        await Pay();
        await BackToTown();
    }

    /// <summary>Plays until the last reward for it is earned, and takes all.</summary>
    async Task TakeEvents(int day)
    {
        World.Clock.Set(World.Clock.UtcNow.AddMinutes(LongEvening));
        MessageManager.Instance.PlayTime += LongEvening * 60;
        await Until(() => Marked.Contains("iconEventNew"), "the mark on the events' button");
        await Touch("btnEvent");
        UIEventDialog events = Hub.UIEvent;
        await Frames(60);
        await Picture($"day {day}, play time");
        foreach (UIConnectEventBox box in ((UIConnectEvent)events.GetUIEvent(TabEventType.eTYPE.eCONNECT)).arrReward)
            await TakeReward(() => Touch(box));
        await Picture($"day {day}, play time is rewarded");

        await Open(events, TabEventType.eTYPE.eLEVEL_UP);
        foreach (BtnLevelUpEventReward level in events.Object.AllBelow<BtnLevelUpEventReward>())
            if (level.state == BtnLevelUpEventReward.eSTATE.eCLEAR_POSSIBLE)
                await TakeReward(() => Touch(level));
        await Open(events, TabEventType.eTYPE.eROULETTE);
        await TakeReward(() => Touch("btnRoulette"));
        await Picture($"day {day}, the wheel stands");
        await Open(events, TabEventType.eTYPE.eSCARECROW);
        await HitScarecrow();
        await Touch("btnEvent"); // the steps around the scarecrow count too
        await Frames(60);
        events = Hub.UIEvent;
        await Open(events, TabEventType.eTYPE.eMARATHON);
        foreach (BtnMarathonClear milestone in events.Object.AllBelow<BtnMarathonClear>())
            if (milestone.eventInfo!.IsClearAble())
                await TakeReward(() => Touch(milestone));
        await BackToTown();

        async Task Open(UIEventDialog events, TabEventType.eTYPE type)
        {
            await Touch(events.tabType[(int)type - 1]);
            await Frames(40);
            await Picture($"day {day}, {type}");
        }
    }

    /// <summary>Goes where the first quest can be done, until it is.</summary>
    async Task DoQuest(int day)
    {
        await Touch("btnQuest");
        await Frames(60);
        await Picture($"day {day}, the quests");
        UIQuestBox note = Hub.QuestUI.uiQuestBox[0];
        while (!note.userQuestInfo!.IsCompletePossible())
        {
            int stage = note.questInfo!.m_nStageID;
            await Touch(note.btnShortcut);
            await Until(() => Hub.MainMenuState == eFLOOR && IsQuiet, "the journey's map");
            await WinChosen(stage);
            await Touch("btnQuest");
            await Frames(60);
            await Picture($"day {day}, after {stage}");
            note = Array.Find([.. Hub.QuestUI.uiQuestBox], other => other.questInfo!.m_nStageID == stage)!; // the town is another one now
        }
        await TakeFromBoard();
        await Picture($"day {day}, a quest is over");
        await BackToTown();
    }

    /// <summary>What the town shows as new or done.</summary>
    IEnumerable<string> Marked => World.Scene.All<Picture>().Where(mark => mark.Image.StartsWith("mark-") && mark.Alpha > 0).Select(mark => mark.Object.Name);

    void ExpectNothingWaits() => Expect(!Marked.Any(), $"After all was taken, these are still marked: {string.Join(", ", Marked)}");
}
