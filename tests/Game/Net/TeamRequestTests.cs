/*
 * Checks how a team passes from the game to the server: the exact JSON that is written, what the
 * server refuses, and what it corrects before it stores the team. Most tests set up a TeamInfo of
 * the current player, send it with EDIT_TEAM and compare the stored TeamRecord with it. Where the
 * server corrects something, the game's own team is compared as well, because it has to take over
 * the corrected values.
 */
using Cairnwake.LocalServices;
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>How teams are written for the server, and how they are stored.</summary>
public sealed class TeamRequestTests : DeedTest
{
    /// <summary>
    /// Properties and not fields, so that each use finds the teams of the current UserInfo.
    /// </summary>
    static UserInfo User => UserInfo.Instance;

    static TeamInfo First => User.GetTeamInfo(1)!;

    static TeamInfo Defence => User.GetTeamList(TeamInfo.eTYPE.eARENA_DEFENSE)[0];

    [Fact]
    public void A_team_is_written_in_the_servers_own_form()
    {
        AdvInfo hero = User.m_listAdvInfo[0], other = User.m_listAdvInfo[1];
        TeamInfo team = new() { id = 12, name = "A\"가", IsVisible = true };
        // The form has its own habits: the id is a string, truth values are 0 or 1, characters
        // beyond ASCII are escaped, and editItemInfo is null as long as no hero is listed for it.
        Assert.Equal("""{"id":"12","name":"A\"\uAC00","memInfo":[],"settingItemInfo":[],"type":0,"dollInvenId":0,"visible":1,"isIVSettingItem":0,"editItemInfo":null}""", Json.Write(new Team(team)));

        TeamMemeberInfo member = new() { AdvInfo = hero, Pos = 3, Speed = 1 };
        (member.SkillOrder[1], member.SkillOrder[2]) = (1, 2);
        team.AddMember(member);
        team.AddItemSetting(hero)!.ItemInvenId[5] = 7;
        // The other hero is listed first but has no gear set for this team, so null stands in his
        // place and the order of the list is kept.
        team.ListSettingAdvId.AddRange([other.id, hero.id]);
        string items = $$"""{"advInvenId":{{hero.id}},"itemInvenId":[0,0,0,0,0,7]}""";
        string written = Json.Write(new Team(team));
        Assert.Contains($$""""memInfo":[{"advInvenId":{{hero.id}},"pos":3,"speed":1,"skillOrder":[0,1,2]}],"settingItemInfo":[{{items}}],"type":0"""", written);
        Assert.EndsWith($$""""editItemInfo":[null,{{items}}]}"""", written);
    }

    [Fact]
    public void A_team_is_stored_as_far_as_it_can_be()
    {
        Arrange(First, (4, 2), (2, 1));
        (First.name, First.DollInvenId) = ("The Lantern and All Those Who Follow", 999_999);
        // The name is cut to 20 characters, with the space at its end kept, and the unknown doll
        // becomes 0. Neither makes the server refuse the team.
        Assert.Equal("", Do(new EDIT_TEAM(First, 3, 3)));
        TeamRecord stored = StoredTeam(First);
        Assert.Equal(("The Lantern and All ", 0, "4 at 2, 2 at 1"), (stored.name, stored.dollInvenId, string.Join(", ", stored.memberInfo.Select(member => $"{member.advInvenId} at {member.pos}"))));
        // The order that Arrange reads into the member comes back as the same text, which covers
        // both directions.
        Assert.Equal("3;1;2", stored.memberInfo[0].skillOrder);
        Assert.Equal(stored.name, First.name);
        Assert.Equal([(4, 2), (2, 1)], First.ListMemberInfo.Select(member => (member.AdvInfo!.id, member.Pos)));
        Assert.Equal((0, 0), (Stored.arenaWeakCharIndex1, Stored.arenaWeakCharIndex2)); // not this team's business
    }

    [Theory]
    [InlineData(false, "1 2 3 4", "")]
    [InlineData(false, "", "")]
    [InlineData(false, "1 2 3 4 5", "ERR_2")]
    [InlineData(false, "1 1", "ERR_2")]
    [InlineData(false, "6", "ERR_2")]
    [InlineData(false, "0", "ERR_2")]
    [InlineData(true, "1 2 3 4 5", "", 3, 4)]
    [InlineData(true, "1", "", 0, 0)]
    [InlineData(true, "", "ERR_2")]
    [InlineData(true, "1", "ERR_2", 3, 3)]
    [InlineData(true, "1", "ERR_2", 99, 3)]
    public void A_team_has_its_rules(bool isDefence, string places, string result, int weak1 = 0, int weak2 = 0)
    {
        // The first hero takes the first place named, the second the next, so "1 1" puts two
        // heroes on one place. An ordinary team may be empty but not have five members, while the
        // defence takes five but not none. Places 0 and 6 are refused, as are two equal weak
        // heroes or one whose number is unknown, but 0 and 0 names nobody and is allowed.
        TeamInfo team = isDefence ? Defence : First;
        Arrange(team, [.. places.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select((place, number) => (number + 1, int.Parse(place)))]);
        Assert.Equal(result, Do(new EDIT_TEAM(team, weak1, weak2)));
        if (result.Length == 0)
            Assert.Equal((weak1, weak2), (User.ArenaWeakCharIndex[0], User.ArenaWeakCharIndex[1]));
    }

    [Fact]
    public void Nobody_joins_twice_or_from_elsewhere()
    {
        // The same hero on two places. After that come a member without a hero and a team whose id
        // the player doesn't have.
        Arrange(First, (1, 1), (1, 2));
        Assert.Equal("ERR_2", Do(new EDIT_TEAM(First, 0, 0)));
        First.ClearMemberInfo();
        First.AddMember(new() { Pos = 1 });
        Assert.Equal("ERR_2", Do(new EDIT_TEAM(First, 0, 0)));
        Assert.Equal("ERR_2", Do(new EDIT_TEAM(new() { id = 999 }, 0, 0)));
    }

    [Fact]
    public void In_a_team_heroes_wear_what_they_can()
    {
        AdvInfo hero = User.m_listAdvInfo.Find(hero => hero.GetRuneItemSlotList().Count > 0)!, other = User.m_listAdvInfo.Find(other => other != hero && other.trans > 0)!;
        // A weapon that the hero already wears, so it surely suits him.
        int weapon = Stored.invenInfo.Find(item => item.useAdvInvenId == hero.id && ItemManager.Instance.GetItemInfo(item.itemId)!.GetEquipIndex() == 0)!.id;
        ItemSlot rune = hero.GetRuneItemSlotList()[0];
        int place = rune.itemInfo.GetEquipIndex();
        First.IsIVSettingItem = true;
        // The first hero gets his weapon twice, an unknown item and a rune in its proper place,
        // and the other hero gets the same rune.
        TeamSettingItemInfo setting = First.AddItemSetting(hero)!, stolen = First.AddItemSetting(other)!;
        (setting.ItemInvenId[0], setting.ItemInvenId[1], setting.ItemInvenId[2], setting.ItemInvenId[place]) = (weapon, weapon, 999_999, rune.id);
        stolen.ItemInvenId[place] = rune.id;
        Do(new EDIT_TEAM(First, 0, 0));
        List<SettingItemRecord> settings = StoredTeam(First).settingItemInfo;
        Assert.Equal([hero.id, other.id], settings.Select(worn => worn.advInvenId));
        // What is wrong becomes 0 one by one, and the weapon and the rune stay where they fit.
        Assert.Equal(Enumerable.Range(0, 6).Select(index => index == 0 ? weapon : index == place ? rune.id : 0), settings[0].itemInvenId);
        // The rune already belongs to the hero set before him, so nothing is left for the second
        // one.
        Assert.All(settings[1].itemInvenId, item => Assert.Equal(0, item));
        Assert.Equal(settings[0].itemInvenId, First.DicSettingItemInfo[hero.id].ItemInvenId);
    }

    [Fact]
    public void Gear_for_a_team_is_kept_when_the_player_goes_elsewhere_from_the_hero()
    {
        AdvInfo hero = User.m_listAdvInfo[0];
        // Nobody wears it yet, and the hero's job allows it, so that nothing else stands against
        // putting it on.
        ItemSlot weapon = User.ListInventory.Find(item => !item.IsWorn && item.itemInfo.GetEquipIndex() == 0 && item.itemInfo.IsEquipAbleJob(hero.charInfo.JobID))!;
        Go(UIManager.eMAINMENU_STATE.eBATTLE_SETTING, new TeamArgs(new StageGoal(WorldMapManager.Instance.GetStageInfo(10103)!)));
        // Opening the battle settings has made this the team being edited. With its own gear
        // switched on, what the hero puts on next is meant for the team.
        TeamInfo team = User.CurrentEditTeamInfo!;
        team.IsIVSettingItem = true;
        Go(UIManager.eMAINMENU_STATE.eADV_INFO, new HeroArgs(hero));
        new ADV_ITEM_EQUIP(hero, $"{weapon.id}").Send();
        // Goes to the store straight from the hero and not back through the battle settings, and
        // the gear must be stored all the same.
        Go(UIManager.eMAINMENU_STATE.eSTORE, null);
        Assert.Equal(weapon.id, StoredTeam(team).settingItemInfo.Single(worn => worn.advInvenId == hero.id).itemInvenId[0]);

        void Go(UIManager.eMAINMENU_STATE menu, MenuArgs? args)
        {
            Hub.ChangeMainMenuUI(menu, args);
            // Gives the menu time to change before the next step relies on it.
            Seconds(0.5f);
        }
    }

    /// <summary>
    /// Single also fails if the team is missing or stored twice.
    /// </summary>
    TeamRecord StoredTeam(TeamInfo team) => Stored.teamInfo.Single(stored => stored.id == team.id);

    /// <summary>
    /// Replaces all members. Speed gets the same number as the place, and all share one skill
    /// order, so that a test has to name just heroes and places.
    /// </summary>
    static void Arrange(TeamInfo team, params (int Hero, int Place)[] members)
    {
        team.ClearMemberInfo();
        foreach ((int hero, int place) in members)
        {
            TeamMemeberInfo member = new() { AdvInfo = User.GetAdvInfo(hero), Pos = place, Speed = place };
            TeamMemeberInfo.ReadOrder("3;1;2", member.SkillOrder);
            team.AddMember(member);
        }
    }
}
