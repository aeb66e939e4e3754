/*
 * Answers the game's requests about the home, its leaders, extra teams and errands, and keeps what
 * they change in the player's records. Leaders and errands take time: one request stores a
 * completeDate, and a later one compares it with the clock, so no timer runs in between. A
 * leader's new level is written only on return, and an errand's rewards are given only when it is
 * ended, not when it is cancelled. TakeForNext is the shared way to pay by a level table, for
 * enlarging the home and for adding teams.
 */
namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    public HomeRecord agitInfo = new();

    [Update("updateSupportInfo")]
    public List<ErrandRecord> supportInfo = [];

    /// <summary>The leaders who are learning.</summary>
    [Update("addLeaderUpgradeInfo")]
    public List<LeaderRecord> addLeaderUpgradeInfo = [];

    /// <summary>How often one was sent to learn.</summary>
    [Unsent]
    public int leaderUpgradeCnt;

    /// <summary>
    /// Returns a reference, so LetLeaderReturn can assign through it as well as read. An unknown
    /// job is refused here, before SendLeaderToLearn takes any gold.
    /// </summary>
    internal ref int LeaderLevel(int job)
    {
        switch (job)
        {
            case 1: return ref leaderLvl1;
            case 2: return ref leaderLvl2;
            case 3: return ref leaderLvl3;
            case 4: return ref leaderLvl4;
            case 5: return ref leaderLvl5;
            default: throw new Refusal("ERR_2");
        }
    }
}

public sealed class HomeRecord
{
    public int lvl = 1;
}

/// <summary>An errand, with the heroes who are on it.</summary>
public sealed class ErrandRecord
{
    public int id, supportId, advInvenId1, advInvenId2, advInvenId3;
    public DateTime completeDate;

    /// <summary>
    /// The getter builds a new array, so changing an element of it leaves the errand as it was;
    /// assign a whole array of at least three. All zeros mean that nobody is out.
    /// </summary>
    internal int[] Heroes
    {
        get => [advInvenId1, advInvenId2, advInvenId3];
        set => (advInvenId1, advInvenId2, advInvenId3) = (value[0], value[1], value[2]);
    }
}

public sealed class LeaderRecord
{
    /// <summary>
    /// The level the leader will have on return, not the present one.
    /// </summary>
    public int jobId, lvl;
    public DateTime completeDate;
}

/// <summary>The heroes' home, their leaders, and the errands on which they go.</summary>
sealed class HomeScripts : Scripts
{
    // The game's clock may be a little ahead.
    static readonly TimeSpan Grace = TimeSpan.FromSeconds(5);

    /// <summary>
    /// "userSupportId" picks one of the player's own errands, while "supportId" in StartErrand is
    /// the place to go to.
    /// </summary>
    ErrandRecord Errand => Player.supportInfo.Find(errand => errand.id == Int("userSupportId")) ?? throw new Refusal("ERR_2");

    /// <summary>One of four heroes and one of five, for each battle asks for one of these.</summary>
    [Script("/agit/add_team.php")]
    void AddTeam()
    {
        // The number of teams of four serves as the level: with 3 of them, the price of level 3 is
        // taken. It must be counted before the new ones are added.
        TakeForNext(TeamLevelUpManager.Instance.GetLevelInfo(Teams(TeamInfo.eTYPE.eMEMBER_4)), TeamLevelUpManager.Instance.MaxLvl);
        Add(TeamInfo.eTYPE.eMEMBER_4);
        Add(TeamInfo.eTYPE.eMEMBER_5);

        int Teams(TeamInfo.eTYPE type) => Player.teamInfo.Count(team => team.type == (int)type);

        // The highest id is looked up anew for each team, so if it was 8 the pair gets 9 and 10.
        void Add(TeamInfo.eTYPE type) =>
            Player.teamInfo.Add(new TeamRecord { id = Player.teamInfo.Max(team => team.id) + 1, type = (int)type, visible = 1 });
    }

    [Script("/agit/agit_upgrade.php")]
    void Enlarge()
    {
        TakeForNext(AgitLevelUpManager.Instance.GetLevelInfo(Player.agitInfo.lvl), AgitLevelUpManager.Instance.MaxLvl);
        Player.agitInfo.lvl++;
    }

    [Script("/agit/leader_upgrade.php")]
    void SendLeaderToLearn()
    {
        int job = Int("leaderJobId"), level = Player.LeaderLevel(job) + 1;
        if (Player.addLeaderUpgradeInfo.Exists(learning => learning.jobId == job))
            throw new Refusal("ERR_AWAY");
        // No table entry for the next level means that the leader can't learn more.
        LeaderInfo next = LeaderManager.Instance.GetLeaderInfo((eCHAR_JOB)job, level) ?? throw new Refusal("ERR_HIGHEST");
        if (Player.lvl < next.needLvl)
            throw new Refusal("ERR_TOO_EARLY");
        Take(ePAY_TYPE.eGOLD, next.UpgradePrice);
        Player.addLeaderUpgradeInfo.Add(new LeaderRecord { jobId = job, lvl = level, completeDate = Now.AddMinutes(next.UpgradeTimeMin) });
        Tell("leaderUpgradeCnt", ++Player.leaderUpgradeCnt);
    }

    [Script("/agit/leader_upgrade_complete.php")]
    void LetLeaderReturn()
    {
        int job = Int("leaderJobId");
        LeaderRecord learning = Player.addLeaderUpgradeInfo.Find(learning => learning.jobId == job) ?? throw new Refusal("ERR_TAKEN");
        // Paying skips the wait, at a price for the time left. Otherwise Grace applies: due at
        // 12:00:00, a leader may return from 11:59:55.
        if (Flag("isCompleteAtOnce"))
            Take(ePAY_TYPE.eCASH_STONE, LeaderInfo.PriceAtOnce(learning.completeDate - Now));
        else if (Now + Grace < learning.completeDate)
            throw new Refusal("ERR_TOO_EARLY");
        Player.LeaderLevel(job) = learning.lvl;
        Player.addLeaderUpgradeInfo.Remove(learning);
        TellOfPlayer("deleteLeaderUpgradeInfo", new { jobId = job });
    }

    [Script("/agit/enter_support.php")]
    void StartErrand()
    {
        ErrandRecord errand = Errand;
        int place = Int("supportId");
        HeroRecord[] heroes = [.. Enumerable.Range(1, 3).Select(number => Hero(Int($"advInvenId{number}")))];
        // An errand keeps to its own hundred: one at 203 may go to 207, but not to 301. A hero
        // named twice is refused too.
        if (place / 100 != errand.supportId / 100 || SupportManager.Instance.GetSupportInfo(place) is not { } support || heroes.Distinct().Count() < heroes.Length)
            throw new Refusal("ERR_2");
        // A first hero other than 0 means this errand is under way. The heroes must also be free
        // of the player's other errands.
        if (errand.advInvenId1 != 0 || heroes.Any(hero => Player.supportInfo.Exists(other => other.Heroes.Contains(hero.id))))
            throw new Refusal("ERR_AWAY");
        // The place is also looked up as a floor, whose last stage must have earned at least one
        // star.
        if (WorldMapManager.Instance.GetFloor(place) is not { } floor || WorldMapManager.Instance.GetStageInfo(floor.EndStageId) is not { } last || Player.Stars(last) == 0)
            throw new Refusal("ERR_TOO_EARLY");
        (errand.supportId, errand.Heroes) = (place, [.. heroes.Select(hero => hero.id)]);
        errand.completeDate = Now.AddMinutes(support.MinutesWith(heroes.Select(hero => (hero.lvl, hero.charId))));
    }

    [Script("/agit/clear_support.php")]
    void EndErrand()
    {
        ErrandRecord errand = Errand;
        CallBack(errand);
        if (Now + Grace < errand.completeDate)
            throw new Refusal("ERR_TOO_EARLY");
        foreach ((int item, int count) in SupportManager.Instance.GetSupportInfo(errand.supportId)?.Rewards ?? [])
            Give(item, count);
    }

    [Script("/agit/cancel_support.php")]
    void CancelErrand() => CallBack(Errand);

    static void CallBack(ErrandRecord errand)
    {
        if (errand.advInvenId1 == 0)
            throw new Refusal("ERR_TAKEN");
        // Only the heroes are cleared, for EndErrand still reads completeDate and supportId
        // afterwards, and StartErrand compares the old supportId with the next.
        errand.Heroes = [0, 0, 0];
    }
}

public abstract partial class Scripts
{
    /// <summary>Takes what a level of the table costs to leave, unless it is the last.</summary>
    protected void TakeForNext(LevelInfo? level, int last)
    {
        // With a last level of 10, level 9 can still be paid for and level 10 is refused.
        if (level is null || level.Lvl >= last)
            throw new Refusal("ERR_HIGHEST");
        Take(level.Price);
    }
}
