/*
 * Sends the game's own request packets for the tavern and checks the result twice, in what the
 * game holds in UserInfo and in what the server has stored. A test first arranges the stored
 * player through Begin, then sends packets through Do, which gives back what was paid and gained
 * or the code of a refusal. After a refusal both sides must be as they were before.
 */
using Cairnwake.LocalServices;
using WebMassage;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>Heroes are hired, invited and talked about, from the request to the server's books and back.</summary>
public sealed class TavernRequestTests : DeedTest
{
    /// <summary>
    /// These are hero indices, as in advCharIndex. HeroId.Of makes of them what the packets want.
    /// </summary>
    const int Rowan = 1, Elowen = 16;

    [Theory]
    [InlineData("away", "117001 +1, 212001 +1, 502016 -10")]
    [InlineData("here", "ERR_HIRED")]
    [InlineData("away, and without pieces", "ERR_2")]
    [InlineData("away, and all beds taken", "ERR_NO_BED")]
    public void A_hero_is_hired_once(string elowen, string paid)
    {
        Begin(player =>
        {
            // The case is read by its words, and several can apply: "away, and without pieces"
            // sends her away and also takes the pieces of item 502016.
            if (elowen != "here")
                SendAway(player, Elowen);
            if (elowen.EndsWith("pieces"))
                player.invenInfo.RemoveAll(thing => thing.itemId == 502016);
            // Fills the beds up to the slotCount of the house's level. Raising lastHeroId each
            // time gives every added hero an id of his own.
            while (elowen.EndsWith("taken") && player.advInfo.Count < AgitLevelUpManager.Instance.GetLevelInfo(player.agitInfo.lvl)!.slotCount)
                player.advInfo.Add(new HeroRecord { id = ++player.lastHeroId, charId = 100001 });
        });
        // Counted after Begin, so that the heroes added there are already included.
        int before = UserInfo.Instance.m_listAdvInfo.Count;
        Assert.Equal(paid, Do(new EMPL_ADV(HeroId.Of(Elowen))));
        bool isHired = !paid.StartsWith("ERR");
        Assert.Equal(before + (isHired ? 1 : 0), UserInfo.Instance.m_listAdvInfo.Count);
        // Both lists are sorted, so this compares which heroes there are and how many skills they
        // have, not their order.
        Assert.Equal(UserInfo.Instance.m_listAdvInfo.Select(hero => (hero.id, hero.charInfo.ID, hero.listAdvSkillInfo.Count)).Order(),
            Stored.advInfo.Select(hero => (hero.id, hero.charId, hero.addSkillInfo.Count)).Order());
        if (isHired)
            Assert.Equal((Elowen, (int)UserPubInfo.eEMPL_STATE.eEMPL), (UserInfo.Instance.m_listAdvInfo[^1].charInfo.HeroIndex, UserInfo.Instance.AdvEMPLStatus(Elowen)));
    }

    /// <summary>How close Rowan is, as "points level"; on the second way two goals were reached.</summary>
    [Theory]
    [InlineData("0 1", "eat", "1 -1000", "20 1")]
    [InlineData("50 1", "eat", "1 -1000", "70 2")]
    [InlineData("5980 15", "eat", "1 -33800", "5989 15")]
    [InlineData("5989 15", "eat", "ERR_HIGHEST")]
    [InlineData("0 1", "1 3", "502001 -3", "30 1")]
    [InlineData("0 1", "1 0", "ERR_TAKEN")]
    [InlineData("0 1", "1 -1", "ERR_TAKEN")]
    [InlineData("0 1", "1 97", "ERR_TAKEN")]
    [InlineData("0 1", "1 90", "ERR_2")]
    [InlineData("5989 15", "1 1", "ERR_HIGHEST")]
    [InlineData("0 1", "2 0", "", "60 2")]
    [InlineData("0 1", "3 0", "ERR_TAKEN")]
    [InlineData("0 1", "5 0", "ERR_TAKEN")]
    public void Hero_and_player_come_closer(string before, string deed, string paid, string? after = null)
    {
        Begin(player =>
        {
            // The meal date is cleared, since otherwise the first meal could be refused as too
            // early. The other counts are fixed so that the goals in the cases are reached or
            // missed by known amounts.
            PubRecord guest = player.pubInfo.Find(record => record.advCharIndex == Rowan)!;
            (guest.intimacy, guest.intimacyLvl) = (int.Parse(before.Split(' ')[0]), int.Parse(before.Split(' ')[1]));
            (guest.mealDate, guest.intimacy1CompleteCnt, guest.currentIntimacy2Val, guest.currentIntimacy3Val) = (default, 4, 29, 19);
            player.invenInfo.Find(thing => thing.itemId == 502001)!.cnt = 50;
        });
        // Makes a new packet at each call, so that the same deed can be sent twice. A deed like "1
        // 3" becomes an achievement with the numbers 1 and 3.
        PacketBase Again() => deed == "eat" ? new ENTERTAIN_MEAL(HeroId.Of(Rowan)) : new PUB_ACHIEVEMENT(HeroId.Of(Rowan), int.Parse(deed.Split(' ')[0]), int.Parse(deed.Split(' ')[1]));
        Assert.Equal(paid, Do(Again()));
        UserPubInfo shown = UserInfo.Instance.DicPubInfo[Rowan];
        PubRecord stored = Stored.pubInfo.Find(record => record.advCharIndex == Rowan)!;
        // A meal brings 20 points, but from 5980 it leads to 5989 and no further, as that is the
        // highest. Without a value for afterwards, nothing may have changed.
        Assert.Equal([after ?? before, after ?? before], [$"{shown.Intimacy} {shown.IntimacyLvl}", $"{stored.intimacy} {stored.intimacyLvl}"]);
        if (deed == "eat" && after is not null)
        {
            Assert.Equal("ERR_TOO_EARLY", Do(Again()));
            // MealDate holds when the next meal is allowed, not when the last one was. The minute
            // leaves room for the time that the test takes.
            Assert.Equal(TimeManager.Instance.GetServerTime() + PubManager.BetweenMeals, shown.MealDate, TimeSpan.FromMinutes(1));
        }
        if (deed == "2 0")
            Assert.Equal(Taken, Do(Again()));
    }

    [Fact]
    public void Whoever_knows_a_hero_has_a_word_on_it()
    {
        int fresh = UserInfo.Instance.m_listAdvInfo.Find(hero => hero.trans == 0)!.charInfo.HeroIndex;
        Assert.Equal("CODE_1284", Do(new WRITE_PUB_APPRAISAL(fresh, "", 5)));
        Assert.Equal("ERR_2", Do(new WRITE_PUB_APPRAISAL(Rowan, "", 6)));
        // The first word on a hero is rewarded. The second by the same player brings nothing and
        // replaces the first, so the count below stays at 1.
        Assert.Equal("1 +2000", Do(new WRITE_PUB_APPRAISAL(Rowan, " Always first [b] ", 4)));
        Assert.Equal("", Do(new WRITE_PUB_APPRAISAL(Rowan, "Never late", 5)));
        Assert.Equal(("Never late", 1), (Answer["pubAppraisalInfo"][0]["comment"].Text, Answer["maxAppraisalCount"].Int));

        Change(_ =>
        {
            foreach (int writer in Enumerable.Range(1, 11))
                Host.Data.Add(new Appraisal { playerId = 1000 + writer, charIndex = Rowan, starCnt = 2 });
        });
        Begin(_ => { });
        // 11 * 2 + 5 = 27 stars, and 27 / 12 = 2.25 is shown as 2.3.
        Assert.Equal("2.3", PubManager.Instance.GetPubInfo(HeroId.Of(Rowan))!.AveRate); // 27 stars by 12 players
        Send(new LIST_PUB_APPRAISAL(true, Rowan, 1));
        // Of the 12 words, 10 come at first and the other 2 with the next request. After that the
        // field is missing altogether instead of being an empty list.
        Assert.Equal((10, 12), (Answer["pubAppraisalInfo"].Count, Answer["maxAppraisalCount"].Int));
        PubAppraisalInfo other = Read(Answer["pubAppraisalInfo"][0]);
        Send(new LIST_PUB_APPRAISAL(false, Rowan, 1));
        Assert.Equal(2, Answer["pubAppraisalInfo"].Count);
        PubAppraisalInfo own = Read(Answer["pubAppraisalInfo"][1]);
        Send(new LIST_PUB_APPRAISAL(false, Rowan, 2));
        Assert.False(Answer.Has("pubAppraisalInfo"));

        // Each vote builds on the one before: the first counts as good, the opposite one moves it
        // to bad, and the same one again takes it back.
        foreach ((int vote, int good, int bad, int like) in ((int, int, int, int)[])[(1, 1, 0, 1), (-1, 0, 1, -1), (-1, 0, 0, 0)])
        {
            Do(new LIKE_PUB_APPRAISAL(other, vote));
            Assert.Equal((good, bad, like), (other.Good, other.Bad, other.Like));
        }
        Assert.Equal("ERR_OWN_WORDS", Do(new LIKE_PUB_APPRAISAL(own, 1)));
    }

    static PubAppraisalInfo Read(Json row)
    {
        PubAppraisalInfo info = new();
        info.Parse(row);
        return info;
    }
}
