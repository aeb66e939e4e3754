/*
 * Checks how heroes grow, start over and change their looks. A hero's state is written as a short
 * line of numbers: Make puts such a line into the stored record, while Shown and Line read it back
 * from the client and from the store. Between the two, Do sends a packet and tells what it cost or
 * why it was refused. Begin comes first because it prepares the stored player that the packets act
 * on.
 */
using Cairnwake.LocalServices;
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>What a player lets heroes do, from the request to the server's books and back.</summary>
public sealed class HeroRequestTests : DeedTest
{
    static AdvInfo Rowan => UserInfo.Instance.m_listAdvInfo.Find(hero => hero.charInfo.HeroIndex == 1)!;

    /// <summary>A hero is told as "level experience rebirths training", with the levels of the skills, and the look if it has one.</summary>
    [Theory]
    [InlineData("1 0 0 0: 1", "tell 3 0 0 0", "3 300 0 0: 1", "504001 -3")]
    [InlineData("1 0 0 0: 1", "tell 0 0 0 50", "40 200759 0 0: 1", "504004 -50")]
    [InlineData("1 0 0 0: 1", "tell 0 0 0 0", null, "ERR_2")]
    [InlineData("1 0 0 0: 1", "tell -1 0 0 1", null, "ERR_2")]
    [InlineData("1 0 0 0: 1", "tell 99999 0 0 0", null, "ERR_2")]
    [InlineData("40 190000 0 0: 1", "tell 1 0 0 0", null, "ERR_HIGHEST")]
    [InlineData("1 0 0 0: 1", "train", "1 0 0 1: 1", "1 -1500, 501101 -2")]
    [InlineData("4 700 0 1: 1", "train", null, "ERR_TOO_EARLY")]
    [InlineData("80 900000 4 20: 1 1 1", "train", null, "ERR_HIGHEST")]
    [InlineData("1 0 0 0: 1", "be reborn", "1 0 1 0: 1 1", "1 -10000, 3 -50, 502001 -10")]
    [InlineData("1 0 1 0: 1 1", "be reborn", "1 0 2 0: 1 1 1 look 1", "1 -20000, 3 -80, 502001 -20")]
    [InlineData("1 0 4 0: 1 1 1", "be reborn", null, "ERR_HIGHEST")]
    [InlineData("1 0 0 0: 1", "improve 20101", "1 0 0 0: 2", "1 -5000, 3 -10, 505101 -5")]
    [InlineData("1 0 0 0: 2", "improve 20101", null, "ERR_TOO_EARLY")]
    [InlineData("1 0 4 0: 5 1 1", "improve 20101", null, "ERR_HIGHEST")]
    [InlineData("1 0 0 0: 1", "improve 20105", null, "ERR_2")]
    [InlineData("1 0 1 0: 1", "learn 20105", "1 0 1 0: 1 1", "")]
    [InlineData("1 0 0 0: 1", "learn 20105", null, "ERR_TOO_EARLY")]
    [InlineData("1 0 0 0: 1", "learn 20101", null, "ERR_TAKEN")]
    [InlineData("1 0 2 0: 1 1", "wear 1", "1 0 2 0: 1 1 look 1", "")]
    [InlineData("1 0 1 0: 1 1", "wear 1", null, "ERR_TOO_EARLY")]
    [InlineData("1 0 2 0: 1 1", "wear 401", null, "ERR_2")]
    public void Heroes_grow_for_a_price(string before, string deed, string? after, string paid)
    {
        Begin(player => Make(player.advInfo.Find(hero => hero.id == Rowan.id)!, before));
        // Makes sure the prepared state has reached the client, since the packets are built from
        // the client's hero.
        Assert.Equal(before, Shown(Rowan));
        // Words that are no numbers are dropped: "tell -1 0 0 1" gives four numbers, "be reborn"
        // none. Deeds without numbers must not index this list.
        int[] of = [.. deed.Split(' ').Skip(1).Where(word => int.TryParse(word, out _)).Select(int.Parse)];
        Assert.Equal(paid, Do(deed.Split(' ')[0] switch
        {
            "tell" => new ADV_LEVEL_UP(Rowan, of[0], of[1], of[2], of[3]),
            "train" => new ADV_TRAINING(Rowan),
            "be" => new ADV_TRANS(Rowan),
            "improve" => new ADV_SKILL_UPGRADE(Rowan, of[0]),
            "learn" => new ADV_SKILL_UNSEAL(Rowan, of[0]),
            _ => new SELECT_SKIN(Rowan, of[0]),
        }));
        // A refusal leaves the third column null and must change nothing. Too much experience is
        // cut off: fifty of 504004 stop at level 40 with 200759, yet all fifty are spent.
        Assert.Equal(after ?? before, Shown(Rowan));
        HeroRecord stored = Stored.advInfo.Find(hero => hero.id == Rowan.id)!;
        Assert.Equal(after ?? before, Line(stored.lvl, stored.exp, stored.trans, stored.training, stored.addSkillInfo.Select(skill => skill.skillLvl), stored.skinId));
        // The hero's id follows the rebirths, so two of them give 100001 + 2 * 10000 = 120001.
        Assert.Equal(100001 + stored.trans * 10000, Rowan.charInfo.ID);
    }

    /// <summary>All that was ever spent, and the experience in tales: four of the longest are 48000, and so on.</summary>
    [Fact]
    public void A_letter_lets_a_hero_begin_anew()
    {
        int letter = 0;
        Begin(player =>
        {
            letter = Host.Data.Add(new Letter { playerId = player.id, attach = "1037;1" }).id;
            HeroRecord hero = player.advInfo.Find(hero => hero.id == Rowan.id)!;
            Make(hero, "30 50620 2 2: 2 1");
            // Has to come after Make, which takes off any look.
            hero.skinId = 1;
        });
        // There is no letter with the next id. The refusal must leave the real one unused for the
        // step below.
        Assert.Equal("ERR_TAKEN", Do(new ADV_INIT(true, letter + 1, Rowan.id)));
        Assert.Contains(Rowan.GetRuneItemSlotList(), rune => rune.SealAIId == Rowan.id);
        // Two rebirths cost 10000 and 20000, the improved skill 5000 and the two trainings 5700,
        // which makes 40700. Likewise 50 + 80 + 10 = 140 of item 3 come back.
        Assert.Equal("1 +40700, 3 +140, 501101 +5, 502001 +30, 504001 +1, 504003 +1, 504004 +4, 505101 +5", Do(new ADV_INIT(true, letter, Rowan.id)));
        Assert.Equal("1 0 0 0: 1", Shown(Rowan));
        Assert.Empty(Rowan.GetRuneItemSlotList());
        // The letter is used up and the hero is new again, and the answer speaks of the hero, so
        // that is looked at first. With a hero who has been reborn, the next line gets to the used
        // letter.
        Assert.Equal("ERR_TOO_EARLY", Do(new ADV_INIT(true, letter, Rowan.id)));
        Assert.Equal("ERR_TAKEN", Do(new ADV_INIT(true, letter, UserInfo.Instance.m_listAdvInfo.Find(hero => hero.trans > 0)!.id)));

        Begin(player =>
        {
            // One rebirth and nothing else, so exactly its price comes back. The mileage is just
            // enough for one purchase.
            Make(player.advInfo.Find(hero => hero.id == Rowan.id)!, "1 0 1 0: 1 1");
            player.mileage = 1500;
        });
        const int Goods = 1004; // the same for mileage
        Assert.Equal("1 +10000, 3 +50, 15 -1500, 502001 +10", Do(new ADV_INIT(false, Goods, Rowan.id)));
    }

    [Fact]
    public void A_look_is_bought_once_and_worn_by_its_hero()
    {
        const int Tidewall = 401;
        AdvInfo bram = UserInfo.Instance.m_listAdvInfo.Find(hero => hero.charInfo.HeroIndex == 4)!;
        // The look must be missing at first, or the refusal to wear it and the purchase would
        // prove nothing.
        Begin(player => player.addAdvSkin.Remove(Tidewall));
        Assert.Equal("ERR_2", Do(new SELECT_SKIN(bram, Tidewall)));
        Assert.Equal("2 -600", Do(new BUY_ADV_SKIN(Tidewall)));
        Assert.True(UserInfo.Instance.IsHaveAdvSkin(Tidewall));
        Assert.Equal("ERR_TAKEN", Do(new BUY_ADV_SKIN(Tidewall)));
        // The player owns the look by now, so it is refused because it belongs to another hero.
        Assert.Equal("ERR_2", Do(new SELECT_SKIN(Rowan, Tidewall)));
        Assert.Equal("ERR_2", Do(new BUY_ADV_SKIN(101))); // a prize
        Assert.Equal("", Do(new SELECT_SKIN(bram, Tidewall)));
        // Looked up again by id, as the hero fetched at the start may be out of date.
        Assert.Equal(Tidewall, UserInfo.Instance.GetAdvInfo(bram.id)!.SkinId);
    }

    /// <summary>
    /// Uses the same Line as the stored record, so both sides can be compared with one expected
    /// text.
    /// </summary>
    static string Shown(AdvInfo hero) => Line(hero.lvl, hero.exp, hero.trans, hero.training, hero.listAdvSkillInfo.Select(skill => skill.SkillLvl), hero.SkinId);

    static string Line(int lvl, int exp, int trans, int training, IEnumerable<int> skills, int look) =>
        $"{lvl} {exp} {trans} {training}: {string.Join(' ', skills)}{(look > 0 ? $" look {look}" : "")}";

    static void Make(HeroRecord hero, string told)
    {
        int[][] numbers = [.. told.Split(": ").Select(part => part.Split(' ').Select(int.Parse).ToArray())];
        (hero.lvl, hero.exp, hero.trans, hero.training, hero.skinId) = (numbers[0][0], numbers[0][1], numbers[0][2], numbers[0][3], 0);
        hero.charId = 100001 + hero.trans * 10000;
        // Zip stops at the shorter list, so the number of levels decides how many skills the hero
        // has: "2 1" gives 20101 at level 2 and 20105 at level 1, and 20108 stays closed.
        hero.addSkillInfo = [.. ((int[])[20101, 20105, 20108]).Zip(numbers[1], (id, lvl) => new SkillRecord { id = 900 + id, skillId = id, skillLvl = lvl })];
    }
}
