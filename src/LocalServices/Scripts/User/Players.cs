/*
 * Shows players to each other, as a profile or as a place in a ranking. Settle computes a player's
 * scores and puts them into the scores array, because the ranking queries can only filter and sort
 * by what is stored. ShowRanking settles the asking player first, then reads a page, counts the
 * places and lets RankBefore remember the result in ranks. ViewProfile sends what SeenByOthers
 * puts together from the team, its heroes and their items.
 */
using static Cairnwake.Game.UIRankingDialog;

namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>For each ranking the player's place when it was last looked at, that of an earlier day, and the day.</summary>
    [Unsent]
    public Dictionary<string, RankRecord> ranks = [];

    /// <summary>What the player has in each ranking: that of the scarecrow first, then the <see cref="eBASIC_TYPE"/>.</summary>
    [Unsent, Indexed]
    public int[] scores = new int[(int)eBASIC_TYPE.eCOUNT];

    /// <summary>
    /// Brings the array up to date from the player's other data. An index here is the place that
    /// ShowRanking puts into its query, so both must number the rankings alike.
    /// </summary>
    protected internal override void Settle()
    {
        scores[0] = scarecrowVal;
        for (eBASIC_TYPE ranking = eBASIC_TYPE.eTOTAL; ranking < eBASIC_TYPE.eCOUNT; ranking++)
            scores[(int)ranking] = Score(ranking);
    }

    /// <summary>The team for the arena, or the first that there is.</summary>
    TeamRecord? Defence => teamInfo.Where(team => team.memberInfo.Count > 0).MaxBy(team => team.type == (int)TeamInfo.eTYPE.eARENA_DEFENSE);

    /// <summary>
    /// MaxBy compares booleans here, and true is the greater: the arena's team wins, otherwise the
    /// first with members. Without such a team the result is null.
    /// </summary>
    internal bool HasDefence => Defence is not null;

    /// <summary>For the profile and for fights.</summary>
    internal object SeenByOthers(Guild? guild, TeamRecord? team = null)
    {
        // Can still be null after this. Then the doll and visible are sent as 0, and memberInfo is
        // empty.
        team ??= Defence;
        ItemRecord? doll = invenInfo.Find(item => item.id == team?.dollInvenId);
        return new
        {
            userId = id, userName = name, lvl, faceId, borderId, comment,
            leaderLvl1, leaderLvl2, leaderLvl3, leaderLvl4, leaderLvl5,
            arenaScore, arenaWeakCharIndex1, arenaWeakCharIndex2,
            guildInfo = guild is null ? null : new { guild.id, guild.name, guild.lvl, guild.mark, guild.bgColor },
            totalAdvCnt = advInfo.Count, totalIntimacy = Intimacy, totalDollStat = (int)DollBonus(), skinInfo = addAdvSkin,
            teamInfo = new
            {
                visible = team?.visible ?? 0, dollId = doll?.itemId ?? 0, dollLvl = doll?.lvl ?? 0,
                memberInfo = (team?.memberInfo ?? []).Select(member => new { member.pos, member.speed, member.skillOrder, advInfo = WithItems(member.advInvenId, team!) }),
            },
        };
    }

    /// <summary>
    /// Null when the player no longer has the hero. The items come from Wears: those the hero wears
    /// as a rule if the team's isIVSettingItem is 0, otherwise those listed in the team for this
    /// hero, and none if it has no entry there.
    /// </summary>
    object? WithItems(int heroId, TeamRecord team) => advInfo.Find(hero => hero.id == heroId) is not { } hero ? null : new
    {
        hero.id, hero.charId, hero.lvl, hero.exp, hero.trans, hero.training, hero.skinId, hero.addSkillInfo,
        userId = id, userName = name, equipItemInfo = invenInfo.Where(Wears(heroId, team)),
    };

    /// <summary>Some teams have things of their own, for each hero.</summary>
    static Func<ItemRecord, bool> Wears(int heroId, TeamRecord team) => team.isIVSettingItem == 0 ? item => item.useAdvInvenId == heroId
        : team.settingItemInfo.Find(setting => setting.advInvenId == heroId) is { } own ? item => own.itemInvenId.Contains(item.id)
        : _ => false;

    /// <summary>How close all heroes of the player are to the player.</summary>
    int Intimacy => pubInfo.Sum(guest => guest.emplState == (int)UserPubInfo.eEMPL_STATE.eEMPL ? guest.intimacyLvl : 0);

    /// <summary>
    /// Items without such stats add 0. Fractions are cut off only after the sum, where SeenByOthers
    /// casts it: 1.5 and 1.5 make 3.
    /// </summary>
    float DollBonus() => invenInfo.Sum(item => DollManager.Instance.GetStatInfo(item.itemId, item.lvl) is { eHaveOptionType: eDOLL_STATUS.eBASE_DAMAGE_AND_HP } stats ? stats.HaveOptionVal : 0);

    /// <summary>
    /// An achievement at step 3 counts 2, or 3 once it is complete. A clearStarFlag of 5 has two
    /// bits set and counts 2. The total adds up all values from eADV_LVL up to eCOUNT, so a ranking
    /// put between them counts too, while eTOTAL must stay outside, or Score would call itself
    /// without end.
    /// </summary>
    internal int Score(eBASIC_TYPE ranking) => ranking switch
    {
        eBASIC_TYPE.eADV_LVL => advInfo.Sum(hero => hero.lvl),
        eBASIC_TYPE.eINTIMACY => Intimacy,
        eBASIC_TYPE.eACHIEVEMENT => achievementInfo.Sum(record => record.step - 1 + record.isComplete),
        eBASIC_TYPE.eSTAGE => clearStageInfo.Sum(floor => floor.Sum(stage => stage.Key.StartsWith("STAGE_", StringComparison.Ordinal) ? stage.Value : 0)),
        eBASIC_TYPE.eWD => WDInfo.Sum(record => int.PopCount(record.clearStarFlag)),
        eBASIC_TYPE.eHT => HTInfo.Sum(record => record.clearStarCnt),
        eBASIC_TYPE.eFD => FDInfo.Sum(record => record.clearStarCnt),
        eBASIC_TYPE.eDD => DDInfo.Sum(record => record.clearStarCnt),
        eBASIC_TYPE.eARENA => arenaScore,
        eBASIC_TYPE.eTOTAL => Enumerable.Range((int)eBASIC_TYPE.eADV_LVL, eBASIC_TYPE.eCOUNT - eBASIC_TYPE.eADV_LVL).Sum(other => Score((eBASIC_TYPE)other)),
        _ => 0,
    };
}

public sealed class RankRecord
{
    /// <summary>
    /// Places count from 1, and 0 means none.
    /// </summary>
    public int rank, before;
    public DateTime day;
}

public abstract partial class Scripts
{
    /// <summary>A page of those who have such a score, the best first. The places before it are only counted.</summary>
    protected List<Player> Ranked(string score, int first, int count) =>
        Data.Look<Player>($"id in (select id from Player where {score} > 0 order by {score} desc, id limit $0 offset $1) order by {score} desc, id", count, first);
}

/// <summary>What players see of each other.</summary>
sealed class PlayerScripts : Scripts
{
    const int RanksOnPage = 20;

    [Script("/user/view_user_info.php")]
    void ViewProfile()
    {
        Player other = Data.Find<Player>(Int("viewUserId")) ?? throw new Refusal("ERR_NOBODY");
        Tell("userInfo", other.SeenByOthers(Data.Find<Guild>(other.guildId)));
        // Only the record kept from this player's side is looked at, and it counts as friendship
        // when isAsked is 0.
        if (Data.Where<Friendship>("data->>'playerId' = $0 and data->>'friendUserId' = $1", Player.id, other.id).Exists(friend => friend.isAsked == 0))
            Tell("isFriend", 1);
        if (Between(other.id, Player.id) is { isAsked: 1 })
            Tell("isAsked", 1);
    }

    /// <summary>Who has nothing to show in a ranking has no place in it.</summary>
    [Script("/user/user_ranking.php")]
    void ShowRanking()
    {
        eTYPE kind = (eTYPE)Int("rankingType1");
        eBASIC_TYPE ranking = (eBASIC_TYPE)Int("rankingType2");
        // A cast to an enum takes any number, so the range is checked before the ranking becomes
        // an index into scores and part of a query. For eEVENT only eTOTAL passes.
        if (kind is not (eTYPE.eBASIC or eTYPE.eEVENT) || ranking < eBASIC_TYPE.eTOTAL || ranking >= (kind == eTYPE.eEVENT ? eBASIC_TYPE.eTOTAL + 1 : eBASIC_TYPE.eCOUNT))
            throw new Refusal("ERR_2");
        MeetNeighbours();
        // Otherwise the player's own score, read next, could be older than what the player has by
        // now.
        Player.Settle();
        // Events use place 0, the scarecrow's. With upOrDoown at 1 the page begins at endIndex,
        // otherwise at the top.
        int place = kind == eTYPE.eEVENT ? 0 : (int)ranking, mine = Player.scores[place], first = Int("upOrDoown") == 1 ? Math.Max(0, Int("endIndex")) : 0;
        string score = $"data->>'$.scores[{place}]'";
        List<Player> page = Int("upOrDoown") == -1 ? [] : Ranked(score, first, RanksOnPage);
        int ranked = Data.Count<Player>($"{score} > 0");
        Tell("rankingInfo", page.Select((player, index) => WithGuild(player, new
        {
            player.id, player.name, player.lvl, player.faceId, player.borderId, score = player.scores[place], rank = first + index + 1,
        })));
        Tell("rankingStartIndex", 0);
        // The end of this page is the offset of the next, when the game sends it back as endIndex.
        // With 45 players ranked, the pages end at 20, 40 and 45.
        Tell("rankingEndIndex", Math.Min(first + RanksOnPage, ranked));
        Tell("rankingTotalIndex", ranked);

        // Counts who stands before the player, in the same order as Ranked: the higher score, then
        // the lower id. If one player has 60 points and ids 3 and 7 have 50 each, id 3 is second
        // and id 7 third. Whoever has 0 gets no place, as in the list.
        int rank = mine == 0 ? 0 : 1 + Data.Count<Player>($"{score} > $0 or {score} = $0 and id < $1", mine, Player.id);
        Tell("myUserRank", rank);
        Tell("myUserScore", mine);
        // The key is made of the enums' numbers, so giving them other numbers would part players
        // from their remembered places.
        Tell("myBeforeUserRank", RankBefore($"{kind:D}.{ranking:D}", rank));
    }

    /// <summary>The player's place on the last day on which the ranking was looked at, or 0.</summary>
    int RankBefore(string ranking, int rank)
    {
        // A first look starts with today's date and nothing before it, so it returns 0.
        if (!Player.ranks.TryGetValue(ranking, out RankRecord? record))
            Player.ranks.Add(ranking, record = new RankRecord { day = Now.Date });
        // Must run before the new place is stored, for it saves the old one. Someone seen at 12 on
        // one day, then at 9 and 8 on the next, gets 12 both times; on the day after that, 8.
        if (record.day != Now.Date)
            (record.before, record.day) = (record.rank, Now.Date);
        record.rank = rank;
        return record.before;
    }
}
