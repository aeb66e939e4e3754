/*
 * Keeps what players say of heroes, with stars and votes, and tells it page by page. Write
 * replaces a player's earlier appraisal of the same hero, Vote changes the votes on another
 * player's, and Row shapes an appraisal for the game. TellRatings, open to the other scripts too,
 * sends averages with one decimal and a point: 4 and 5 stars make "4.5".
 */
using System.Globalization;

namespace Cairnwake.LocalServices;

/// <summary>What a player says of a hero.</summary>
public sealed class Appraisal : Record
{
    public int playerId, charIndex, starCnt;
    public string comment = "";
    public DateTime regDate;

    /// <summary>1 or -1 by the player who agrees or doesn't.</summary>
    public Dictionary<int, int> votes = [];
}

public abstract partial class Scripts
{
    /// <summary>How many stars heroes have on average: of one hero, or of all that have some.</summary>
    protected void TellRatings(int charIndex = 0) => Tell("pubInfo",
        from said in Data.All<Appraisal>()
        where charIndex == 0 || said.charIndex == charIndex
        group said.starCnt by said.charIndex into stars
        select new { charIndex = stars.Key, aveRate = stars.Average().ToString("0.0", CultureInfo.InvariantCulture) });
}

sealed class AppraisalScripts : Scripts
{
    const int OnPage = 10, GoldForFirst = 2000;

    /// <summary>The newest come first.</summary>
    [Script("/pub/list_appraisal.php")]
    void List() => TellPage(Int("charIndex"), Flag("init") ? 0 : Math.Max(0, Int("page")));

    /// <summary>Who has let the hero be reborn knows it well enough. Who says something else later takes back what was said before.</summary>
    [Script("/pub/write_appraisal.php")]
    void Write()
    {
        int index = Int("charIndex"), stars = Int("starCnt");
        if (stars is < 1 or > 5)
            throw new Refusal("ERR_2");
        if (!Player.advInfo.Exists(hero => hero.HeroIndex == index && hero.trans > 0))
            throw new Refusal("CODE_1284");
        // The gold comes only when no earlier words on this hero are found. Old votes go with the
        // old record, since a new one is added instead of changing it.
        if (Of(index).Find(said => said.playerId == Player.id) is { } before)
            Data.Delete(before);
        else
            Give(ePAY_TYPE.eGOLD, GoldForFirst);
        Data.Add(new Appraisal { playerId = Player.id, charIndex = index, starCnt = stars, comment = Words("comment"), regDate = Now });
        TellRatings(index);
        TellPage(index, 0);
    }

    /// <summary>The same vote again takes it back.</summary>
    [Script("/pub/like_appraisal.php")]
    void Vote()
    {
        Appraisal said = Data.Find<Appraisal>(Int("userAppraisalId")) ?? throw new Refusal("ERR_NO_WORDS");
        if (said.playerId == Player.id)
            throw new Refusal("ERR_OWN_WORDS");
        int vote = Int("like");
        if (vote is not (1 or -1))
            throw new Refusal("ERR_2");
        // Without a vote the default is 0, which can't equal 1 or -1. After a 1, another 1 removes
        // the vote and a -1 replaces it.
        if (said.votes.GetValueOrDefault(Player.id) == vote)
            said.votes.Remove(Player.id);
        else
            said.votes[Player.id] = vote;
        Tell("updateAppraisalInfo", new[] { Row(said) });
    }

    void TellPage(int charIndex, int page)
    {
        List<Appraisal> all = Of(charIndex);
        Tell("maxAppraisalCount", all.Count);
        // Pages count from 0. With 20 appraisals, page 1 shows the last ten and page 2 tells no
        // list; page 0 is told even when there is nothing on it.
        if (all.Count > page * OnPage || page == 0)
            Tell("pubAppraisalInfo", all.OrderByDescending(said => said.id).Skip(page * OnPage).Take(OnPage).Select(Row));
    }

    List<Appraisal> Of(int charIndex) => Data.All<Appraisal>().FindAll(said => said.charIndex == charIndex);

    object Row(Appraisal said)
    {
        // The writer may not be found; then the name is empty and the other details are 1.
        Player? writer = Data.Find<Player>(said.playerId);
        return new
        {
            said.id, userName = writer?.name ?? "", userFaceId = writer?.faceId ?? 1, userBorderId = writer?.borderId ?? 1,
            advLvl = writer?.advInfo.Find(hero => hero.HeroIndex == said.charIndex)?.lvl ?? 1, said.comment, said.starCnt,
            good = said.votes.Values.Count(vote => vote > 0), bad = said.votes.Values.Count(vote => vote < 0),
            appLike = said.votes.GetValueOrDefault(Player.id), said.regDate,
        };
    }
}
