/*
 * Dresses heroes, binds runes to them and frees these again, and compares what is worn as one line
 * of text. The constructor leaves exactly one of each thing, so that Hero and Thing can turn the
 * names in a test into the game's objects, and Worn turns the state back into names. Ordinary wear
 * goes through DeedTest.Do, which also compares game and server. Things that belong to a team are
 * sent directly, since they depend on CurrentEditTeamInfo and may cause no request at all.
 */
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>Rowan the fighter and Bram the guardian were reborn, Isaura was not. All things lie in the bag at first.</summary>
public sealed class EquipmentRequestTests : DeedTest
{
    /// <summary>
    /// Hero indexes, not the ids of the player's records.
    /// </summary>
    static readonly Dictionary<string, int> Heroes = new() { ["Rowan"] = 1, ["Bram"] = 4, ["Isaura"] = 5 };
    /// <summary>
    /// Worn lists things in this order, so the expected texts name the sword before the rune.
    /// </summary>
    static readonly Dictionary<string, int> Things = new() { ["sword"] = 111001, ["axe"] = 112001, ["bow"] = 115001, ["rune"] = 411001, ["ruby"] = 441001 };

    /// <summary>
    /// Things of these kinds and all that are worn go first, then one of each is added. A second
    /// sword would leave open which one Thing finds.
    /// </summary>
    public EquipmentRequestTests() => Begin(player =>
    {
        player.invenInfo.RemoveAll(item => Things.ContainsValue(item.itemId) || item.useAdvInvenId != 0);
        foreach (int item in Things.Values)
            player.AddThing(item);
        // Sets rebirth and the matching character together: 110001 and 110004 for the reborn,
        // 100005 for the other.
        foreach (int index in Heroes.Values)
            if (player.advInfo.Find(hero => hero.HeroIndex == index) is { } hero)
                (hero.trans, hero.charId) = index == 5 ? (0, 100005) : (1, 110000 + index);
    });

    /// <summary>What is worn in the end, with a * for a rune that is bound.</summary>
    [Theory]
    [InlineData("Rowan puts on sword", "Rowan: sword")]
    [InlineData("Rowan puts on sword, Rowan puts on axe", "Rowan: axe")]
    [InlineData("Rowan puts on sword;rune", "Rowan: sword, Rowan: rune*")]
    [InlineData("Rowan puts on sword;rune, Rowan takes off sword", "Rowan: rune*")]
    [InlineData("Rowan puts on sword;rune, Rowan takes off everything", "rune*")]
    [InlineData("Rowan puts on bow", "", "ERR_NOT_FOR_HERO")]
    [InlineData("Rowan puts on sword;bow", "", "ERR_NOT_FOR_HERO")]
    [InlineData("Isaura puts on rune", "", "ERR_NOT_FOR_HERO")]
    [InlineData("Rowan puts on rune, Rowan takes off rune, Bram puts on rune", "rune*", "ERR_NOT_FOR_HERO")]
    [InlineData("Rowan puts on ruby, Rowan frees ruby, Bram puts on ruby", "Bram: ruby*")]
    [InlineData("Rowan puts on ruby, Rowan frees ruby", "", "500010 -4")]
    [InlineData("Rowan frees ruby", "", "ERR_TAKEN")]
    public void Heroes_wear_what_suits_them(string deeds, string worn, string last = "")
    {
        // Only the result of the last deed is kept and compared; earlier ones show in what is
        // worn. After a refusal nothing of the request is put on, so "sword;bow" leaves the sword
        // in the bag too.
        string result = "";
        foreach (string deed in deeds.Split(", "))
        {
            string[] words = deed.Split(' ');
            AdvInfo hero = Hero(words[0]);
            // The arms are tried in order, so "everything" has to come before the arm that takes
            // any thing. What is neither put on nor taken off falls to the arm that frees a rune.
            result = Do(words switch
            {
                [_, "puts", _, var things] => new ADV_ITEM_EQUIP(hero, string.Join(';', things.Split(';').Select(thing => Thing(thing).id))),
                [_, "takes", _, "everything"] => new ADV_ITEM_EQUIP_OFF(hero),
                [_, "takes", _, var thing] => new ADV_ITEM_EQUIP_OFF(Thing(thing)),
                [_, _, var thing] => new RUNE_SEAL_REMOVE(Thing(thing)),
                _ => throw new FormatException(deed),
            });
        }
        Assert.Equal((last, worn), (result, Worn()));
    }

    /// <summary>The server only binds runes; the rest stays in the team until it is saved.</summary>
    [Fact]
    public void A_team_with_things_of_its_own_dresses_by_itself()
    {
        // This is the ordinary wear, which has to come back at the end, when no team is being
        // edited.
        Do(new ADV_ITEM_EQUIP(Hero("Rowan"), $"{Thing("axe").id}"));
        UserInfo user = UserInfo.Instance;
        TeamInfo team = user.CurrentEditTeamInfo = user.m_listTeamInfo[1];
        team.IsIVSettingItem = true;
        // The count must not grow for the sword, since a thing that binds nothing is not sent
        // while a team has its own.
        int asked = Forms.Count;
        Put("sword");
        Assert.Equal((asked, "Rowan: sword"), (Forms.Count, Worn()));

        Put("sword;rune");
        // Both things are put on, but only the id of the rune is in the form.
        Assert.Equal($"/adv_info/adv_equip_item.php advInvenId={Hero("Rowan").id} itemInvenIds={Thing("rune").id} isTeamSetting=1", Forms[^1]);
        Assert.Equal("Rowan: sword, Rowan: rune*", Worn());
        // The server has bound the rune and yet stores no wearer for it.
        Assert.Equal(0, Stored.invenInfo.Find(item => item.id == Thing("rune").id)!.useAdvInvenId);

        new ADV_ITEM_EQUIP_OFF(Hero("Rowan")).Send();
        Assert.Equal("rune*", Worn());
        // Ends the team's view: the axe shows again, and the rune is off but still bound.
        user.CurrentEditTeamInfo = null;
        Assert.Equal("Rowan: axe, rune*", Worn());

        void Put(string things)
        {
            // Do would wait for a first answer to spoil, and the sword alone brings none.
            new ADV_ITEM_EQUIP(Hero("Rowan"), string.Join(';', things.Split(';').Select(thing => Thing(thing).id))).Send();
            Seconds(0.3f);
        }
    }

    /// <summary>Rowan wears the rune as a rule, and in two teams with things of their own. One of them, or none, is edited when it is freed.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_freed_rune_stays_free_whatever_is_saved_then(int edited)
    {
        UserInfo user = UserInfo.Instance;
        // The first two teams of four; both get the ruby and are saved with it.
        TeamInfo[] teams = [.. user.GetTeamList(TeamInfo.eTYPE.eMEMBER_4).Take(2)];
        Do(new ADV_ITEM_EQUIP(Hero("Rowan"), $"{Thing("ruby").id}"));
        foreach (TeamInfo team in teams)
        {
            (user.CurrentEditTeamInfo, team.IsIVSettingItem) = (team, true);
            new ADV_ITEM_EQUIP(Hero("Rowan"), $"{Thing("ruby").id}").Send();
            Assert.Equal("Rowan: ruby*", Worn());
            Send(new EDIT_TEAM(team, 0, 0));
        }
        // An edited of 0 asks for index -1, which gives null and so no team; 1 gives the first
        // team.
        user.CurrentEditTeamInfo = teams.ElementAtOrDefault(edited - 1);
        Send(new RUNE_SEAL_REMOVE(Thing("ruby")));
        // Null stands for the ordinary wear. Each team is saved once more after the freeing,
        // because a team that still held the ruby would bind it to Rowan again; the stored seal is
        // checked last for that.
        foreach (TeamInfo? team in (TeamInfo?[])[null, .. teams])
        {
            user.CurrentEditTeamInfo = team;
            Assert.Equal("", Worn());
            if (team is not null)
                Send(new EDIT_TEAM(team, 0, 0));
        }
        Assert.Equal(0, Stored.invenInfo.Find(item => item.id == Thing("ruby").id)!.sealAIId);
    }

    static AdvInfo Hero(string name) => UserInfo.Instance.m_listAdvInfo.Find(hero => hero.charInfo.HeroIndex == Heroes[name])!;

    /// <summary>
    /// Finds a thing by its kind, which is clear only while the bag holds one of each.
    /// </summary>
    static ItemSlot Thing(string name) => UserInfo.Instance.GetItemSlotByItemId(Things[name])!;

    /// <summary>
    /// Tells what is worn as the game sees it now, so the text changes with the team being edited.
    /// Things neither worn nor bound are left out; a bound rune in the bag shows without a hero, as
    /// "rune*".
    /// </summary>
    static string Worn() => string.Join(", ", from name in Things.Keys
                                              let thing = Thing(name)
                                              let hero = Heroes.Keys.FirstOrDefault(hero => thing.GetUseAdvInfo() == Hero(hero))
                                              where hero is not null || thing.SealAIId != 0
                                              select $"{(hero is null ? "" : hero + ": ")}{name}{(thing.SealAIId != 0 ? "*" : "")}");
}
