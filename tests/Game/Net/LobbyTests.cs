using Cairnwake.Engine;
using Cairnwake.Game;
using WebMassage;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Tests;

/// <summary>What the menus of the dungeons know when they open, and when it all begins anew.</summary>
public sealed class LobbyTests : RequestTest
{
    public LobbyTests() : base(isVeteran: true) => UnbuiltScreen.CountAsBuilt = true;

    [Fact]
    public void The_weeks_dungeons_have_their_days()
    {
        UserInfo user = UserInfo.Instance;
        List<string> open = [];
        for (int day = 0; day < 5; day++)
        {
            Open(new ENTER_WD_LOBBY(), eWEEK_DUNGEON);
            open.Add(Answer["openWDWeeks"].Text!);
            Assert.Equal(18, user.DicWDInfo.Count);
            Assert.Equal(0, user.GetWDClearCnt(1)); // since midnight
            Assert.True(user.IsWDAtOnceClear(101) && !user.IsWDAtOnceClear(103));
            Change(player => player.WDInfo[0].clearCnt = 2);
            Frames(1, 24 * 60 * 60);
        }
        Assert.Equal(["4", "5", "6", "1;2;3;4;5;6", "1"], open); // from a Thursday on
    }

    [Fact]
    public void Descent_begins_anew_on_Mondays_and_the_tower_each_month()
    {
        UserInfo user = UserInfo.Instance;
        List<(int Day, int Stars, int Floors)> changes = [(0, -1, -1)];
        for (int day = 1; day <= 33; day++)
        {
            Open(new ENTER_DD_LOBBY(), eDESCENT_DUNGEON);
            Open(new ENTER_HT_LOBBY(), eHARDSHIP_TOWER);
            Assert.Equal((25, 1), (user.HTHighFloor, user.DicDDInfo.Count));
            if ((user.DicDDInfo[101].ClearStarCnt, user.DicUserHTInfo.Count) is var (stars, floors) && (stars, floors) != (changes[^1].Stars, changes[^1].Floors))
                changes.Add((day, stars, floors));
            if (day == 20)
                Change(player => player.DDInfo[0].clearStarCnt = 1);
            Frames(1, 24 * 60 * 60);
        }
        Assert.Equal([(1, 3, 25), (5, 0, 25), (21, 1, 25), (26, 0, 25), (32, 0, 0)], changes[1..]);
    }

    [Fact]
    public void Fissures_tell_their_stars()
    {
        Open(new ENTER_FD_LOBBY(), eFISSURE_DUNGEON);
        Assert.Equal(12, Answer["FDInfo"].Count(fissure => FissureDungeonManager.Instance.GetFDInfo(fissure["FDId"].Int) is not null && fissure["clearStarCnt"].Int == 3));
        Assert.True(UserInfo.Instance.IsOpenFD());
    }

    void Open(PacketBase lobby, UIManager.eMAINMENU_STATE menu)
    {
        Hub.MainMenuState = eDUNGEON;
        Send(lobby);
        Assert.Equal(menu, Hub.MainMenuState);
    }
}
