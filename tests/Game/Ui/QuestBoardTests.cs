/*
 * Sets up a player with chosen quests, opens the board and checks the notes on it: their order,
 * their buttons, the taking of a reward and the exchange of a quest. Open writes the quests into
 * the stored player, logs in so that the client receives them, and only then changes to the board.
 * After that the tests press buttons on the notes and compare the client with what is stored.
 */
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Tests;

/// <summary>The board with today's quests.</summary>
public sealed class QuestBoardTests : PressTest
{
    static QuestUISet Board => Hub.QuestUI;

    /// <summary>The player has these quests, as "1015 done".</summary>
    void Open(params string[] quests)
    {
        Change(player =>
        {
            // Seven stages of floor 101 are won, so the next one on the way is 10108.
            player.clearStageInfo.Add(new() { ["FLOOR_ID"] = 101, ["STAGE_1"] = 3, ["STAGE_2"] = 3, ["STAGE_3"] = 3, ["STAGE_4"] = 3, ["STAGE_5"] = 3, ["STAGE_6"] = 3, ["STAGE_7"] = 3 });
            // One word means a quest just begun. A second word fills its progress to the complete
            // value, and "over" also marks the reward as taken.
            player.todayQuestInfo = [.. quests.Select(quest => quest.Split(' ')).Select(words => new LocalServices.QuestRecord
            {
                questId = int.Parse(words[0]),
                progressVal = words.Length > 1 ? QuestManager.Instance.GetQuestInfo(int.Parse(words[0]))!.m_nCompleteVal : 0,
                complete = words[^1] == "over" ? 1 : 0,
            })];
        });
        ExpectNoWayOn();
        new WebMassage.LOGIN(false).Send();
        Seconds(0.3f);
        Hub.ChangeMainMenuUI(eQUEST);
        Seconds(1);
    }

    static string Shown => string.Join(' ', Board.uiQuestBox.Where(note => note.Object.Active).Select(note => note.userQuestInfo!.questId));

    [Theory]
    [InlineData("1017,1013,1015 done", "1015 1013 1017")]
    [InlineData("1013 over,1012,1015 done,1011 done,1016", "1011 1015 1012 1013 1016")]
    [InlineData("1011,1012,1013,1014,1015,1016", "1011 1012 1013 1014 1015")] // there are no more notes
    [InlineData("", "")]
    public void What_is_done_stands_first(string quests, string shown)
    {
        // Without RemoveEmptyEntries the empty case would give one empty word, which int.Parse
        // refuses. Quests whose reward waits come first, and all others follow by number: in the
        // second case 1013, though over, stands between 1012 and 1016.
        Open(quests.Split(',', StringSplitOptions.RemoveEmptyEntries));
        Assert.Equal(shown, Shown);
    }

    [Theory]
    [InlineData("1011", true, false, false)]
    [InlineData("1011 done", false, true, true)]
    [InlineData("1011 over", false, true, false)]
    public void A_note_offers_what_can_be_done(string quest, bool isOpen, bool isRewarded, bool canTake)
    {
        Open(quest);
        UIQuestBox note = Board.uiQuestBox[0];
        // The reward button stays visible after the reward is taken, but locked, so being visible
        // is not enough to tell that it can be pressed.
        Assert.Equal((isOpen, isOpen, isRewarded, canTake, quest.EndsWith("over")),
            (note.btnRefresh.Object.Active, note.btnShortcut.Object.Active, note.btnReward.Object.Active, note.btnReward.Object.Active && !note.btnReward.IsLock, note.iconClear.Object.Active));
    }

    [Fact]
    public void A_reward_is_taken_and_its_mark_in_the_town_goes()
    {
        // The second quest is still open, so once the first reward is taken no other is waiting
        // and the mark has to go.
        Open("1011 done", "1012");
        // Hidden pictures are searched too, as the mark may not be showing yet.
        SceneObject mark = World.Scene.All<Picture>(alsoHidden: true).First(picture => picture.Object.Name == "iconQuestComplete").Object;
        Hub.MainUI.Load();
        Assert.True(mark.Active);
        Press(Board.uiQuestBox[0].btnReward);
        Assert.Equal("1;900 2;5 6;30", Rewards);
        Assert.True(Board.uiQuestBox[0].btnReward.IsLock);
        Hub.CloseDialog();
        Hub.ChangeMainMenuUI(eLOBBY);
        Seconds(0.5f);
        Assert.False(mark.Active);
    }

    /// <summary>The note keeps its place, also when the board is closed while it turns.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Another_quest_takes_the_place_of_one(bool isCutOff)
    {
        Open("1011", "1012");
        UIQuestBox note = Board.uiQuestBox[1];
        int cash = User.cash;
        Press(note.btnRefresh);
        // A short wait, so that the note is caught while it still turns.
        Press(Dialog!.btnBuyYes, 0.3f);
        Assert.False(note.IsEndInitAni);
        if (isCutOff)
        {
            // Switching the board off breaks the turn in the middle; on its return the note must
            // still end at angle 0 with the new quest.
            Board.Object.Active = false;
            Seconds(0.1f);
            Board.Object.Active = true;
        }
        Seconds(0.7f);
        Assert.Equal((true, 0, cash - 10), (note.IsEndInitAni, note.Pose.Angles.Y, User.cash));
        // The new quest takes the same index in the store as the old one had, and the title must
        // have followed it.
        Assert.Equal((Stored.todayQuestInfo[1].questId, note.questInfo!.Name()), (note.userQuestInfo!.questId, note.labelTitle.Text));
        Assert.NotEqual(1012, note.userQuestInfo.questId);
    }

    /// <summary>What can be done at once is asked for before what lies farther on.</summary>
    [Fact]
    public void New_quests_lie_on_the_players_way()
    {
        Open("1011");
        // One frame as long as a day, so that entering the lobby hands out new quests.
        Frames(1, 24 * 60 * 60);
        Send(new WebMassage.ENTER_LOBBY());
        Assert.Equal(5, User.m_listQuestInfo.Count);
        Assert.All(User.m_listQuestInfo, quest => Assert.InRange(quest.QuestInfo!.m_nStageID, 10101, 10108));
    }
}
