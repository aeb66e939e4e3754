/*
 * Checks what UserInfo holds after a login that the server itself has answered, once for a new
 * player and once for one who owns nearly everything. The newcomer's tests pin down exact
 * beginnings, such as which heroes come in which order; the veteran's ask for breadth, so that
 * each kind of thing turns up at least once. The last test goes behind UserInfo to the raw Answer
 * and holds its members against the fields of the client's records, found by reflection. It needs
 * the veteran, because an empty list would make each field look unsent.
 */
using System.Reflection;

namespace Cairnwake.Tests;

/// <summary>What the game knows of somebody who has just begun, with all tables and from the real server.</summary>
public sealed class NewcomerTests : RequestTest
{
    [Fact]
    public void Arrives_whole()
    {
        UserInfo user = UserInfo.Instance;
        Assert.Equal([4, 1, 5], user.m_listAdvInfo.Select(hero => hero.charInfo.HeroIndex));
        Assert.All(user.m_listAdvInfo, hero => Assert.InRange(hero.statInfo.GetPower(), 10, 10000));
        // The tavern has to point to the very same hero object, not to an equal one, or changes to
        // the hero wouldn't show there.
        Assert.All(user.m_listAdvInfo, hero => Assert.Same(hero, user.DicPubInfo[hero.charInfo.HeroIndex].advInfo));
        Assert.All(user.m_listAdvInfo, hero => Assert.NotNull(hero.GetSkillInfoBySlot(1)?.GetSkillInfo()));
        Assert.Equal(1, user.Level);
        Assert.Equal([1, 1, 1, 1, 1], user.LeaderLvl);
        Assert.True(user is { gold: > 0, InvenMaxCount: > 0 } && user.Stamina == user.GetMaxStamina());
        Assert.Equal([3, 1, 1], Enum.GetValues<TeamInfo.eTYPE>().Select(type => user.GetTeamList(type).Count));
        Assert.Equal((int)UserPubInfo.eEMPL_STATE.eEMPL_ABLE, user.AdvEMPLStatus(16)); // the guide leads to her first
        Assert.Contains(user.ListInventory, item => user.m_listAdvInfo.Exists(hero => item.itemInfo.IsEquipAbleJob(hero.charInfo.JobID)));

        // The town asks for a new day when the last login was on another one than today.
        DateTime now = TimeManager.Instance.GetServerTime();
        Assert.All([user.LastLoginDate, user.StaminaTime, user.StaminaPushDate, user.FDOpenDate], date => Assert.Equal(now.Date, date.Date));
    }

    [Fact]
    public void Begins_in_town()
    {
        Frames(20, 0.1f);
        // IsType wants exactly this scene; one derived from it would fail.
        Assert.IsType<SceneMainMenu>(TQSceneManager.Instance.CurrentScene);
    }
}

/// <summary>Somebody who has nearly everything.</summary>
public sealed class VeteranTests() : RequestTest(isVeteran: true)
{
    [Fact]
    public void Has_something_of_every_kind()
    {
        UserInfo user = UserInfo.Instance;
        Assert.Equal(PubManager.Instance.GetEMPLAbleAdvCount(), user.m_listAdvInfo.Count);
        Assert.All(user.m_listAdvInfo, hero => Assert.InRange(hero.lvl, 1, hero.MaxLvl()));
        Assert.Contains(user.m_listAdvInfo, hero => Enumerable.Range(0, AdvInfo.MAX_ITEM_SLOT).All(place => hero.GetItemSlot(place) is not null));
        // A rune is judged by the value of its stat and other items by their count; the message
        // names the item that failed.
        Assert.All(user.ListInventory, item => Assert.True(item.itemInfo.IsRune() ? item.GetRuneStatVal() > 0 : item.cnt > 0, $"{item.itemInfo.m_nID}"));
        // Pairs of equipment type and grade that occur in the item table. Except leaves those the
        // veteran lacks, so a new pair in the table fails here until the server gives the veteran
        // such an item.
        var kinds = ItemManager.Instance.GetItemInfoList().Where(item => item.m_eEquipType != 0).Select(item => (item.m_eEquipType, item.m_nGrade)).Distinct();
        Assert.Empty(kinds.Except(user.ListInventory.Select(item => (item.itemInfo.m_eEquipType, item.itemInfo.m_nGrade))));
        Assert.False(user.IsInvenFull(false));
        Assert.All(Enum.GetValues<UserInfo.eTUTORIAL_FLAG>(), step => Assert.True(user.IsTutorialClear(step)));
        Assert.All(WorldMapManager.Instance.GetFloorInfoList(), floor => Assert.True(floor.IsOpenFloor()));
        Assert.All(user.m_listTeamInfo, team => Assert.InRange(team.GetTotalPower(), 1000, 1000000));
        Assert.Equal([0, 1, 2], user.m_listSupportInfo.Select(errand => errand.GetState()).Distinct().Order());
        Assert.Equal((true, true, 5), (user.IsNewPost, user.IsAchieveCompletePossible(), user.m_listQuestInfo.Count));
    }

    /// <summary>For each record that the login brings, the server sends each member that the game would read.</summary>
    [Theory]
    [InlineData("", typeof(UserInfo), "rouletteDate", "ScarecrowDate")] // nothing has had its turn today
    [InlineData("advInfo", typeof(AdvInfo), "userId", "userName")] // who owns it is told of others' heroes alone
    [InlineData("advInfo/addSkillInfo", typeof(AdvSkillInfo))]
    [InlineData("teamInfo", typeof(TeamInfo))]
    [InlineData("pubInfo", typeof(UserPubInfo))]
    [InlineData("buyInfo", typeof(UserShopInfo))]
    [InlineData("buffInfo", typeof(UserBuffInfo))]
    [InlineData("todayQuestInfo", typeof(UserQuestInfo))]
    [InlineData("supportInfo", typeof(UserSupportInfo))]
    [InlineData("addLeaderUpgradeInfo", typeof(UserLeaderUpgradeInfo))]
    [InlineData("advPackageInfo", typeof(UserAdvPackageInfo))]
    [InlineData("agitInfo", typeof(UserAgitInfo))]
    [InlineData("connectEventInfo", typeof(UserConnectEventInfo))]
    public void The_login_tells_all_that_the_game_reads(string path, Type record, params string[] others)
    {
        // Walks down from userInfo and spreads lists on the way, so advInfo/addSkillInfo gathers
        // the skills of all heroes. The empty path has no steps and stays at userInfo itself.
        IEnumerable<Json> told = [Answer["userInfo"]];
        foreach (string member in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
            told = told.SelectMany(owner => owner[member].IsArray ? owner[member] : (IEnumerable<Json>)[owner[member]]);
        // The attribute's name goes before the field's own. A # stands for a place number, and
        // asking for place 1 is enough.
        IEnumerable<string> read = record.GetFields(BindingFlags.Instance | BindingFlags.Public).Select(field =>
            field.GetCustomAttribute<FromAnswerAttribute>() is { Member.Length: > 0 } named ? named.Member.Replace("#", "1") : field.Name);
        // A member counts as sent if one entry has it, under its own name or with a small first
        // letter. The exceptions must match exactly and in the order of the fields, so one that
        // the server does send fails too.
        Assert.Equal(others, read.Where(member => !told.Any(entry => entry.Has(member) || entry.Has(char.ToLowerInvariant(member[0]) + member[1..]))));
    }
}
