/*
 * Keeps what the account knows of its heroes and of everything that hangs on them, and answers
 * questions about it. ReadRecords runs the four methods that take JSON, at the login and at each
 * later change, and each leaves its state alone when its keys are missing. They work after the
 * heroes were added, since the intimacy total counts a tavern record only when a hero is tied to
 * it. The explicit ICompany members hand the same state to code that knows the player only as a
 * company.
 */
namespace Cairnwake.Game;

/// <summary>The heroes, their friendship with the player, their leaders and errands, and the packages meant for them.</summary>
public sealed partial class UserInfo : ICompany
{
    LeaderInfo? ICompany.Leader(eCHAR_JOB job) => GetLeaderInfo(job);
    int ICompany.Heroes => m_listAdvInfo.Count;
    int ICompany.Intimacy => IntimacyTotalLvl;
    /// <summary>
    /// This is the list itself, so skins that a later answer adds show up in it.
    /// </summary>
    IReadOnlyList<int> ICompany.Skins => m_listAdvSkinId;
    float ICompany.OwnedDolls => GetTotalDollHaveStat(eDOLL_STATUS.eBASE_DAMAGE_AND_HP);
    (int Id, int Level) ICompany.Doll => GetItemSlot(PlayManager.Instance.battleTeamInfo?.DollInvenId ?? 0) is { } doll ? (doll.itemInfo.m_nID, doll.lvl) : default;

    /// <summary>The tavern's records. Who becomes ready to be hired is told to the player, but not at the login.</summary>
    public void UpdatePubInfo(Json json, bool IsInit)
    {
        if (!json.Has("pubInfo"))
            return;
        // A record whose index DicPubInfo doesn't hold is passed over, not added.
        foreach (Json entry in json["pubInfo"])
            DicPubInfo.GetValueOrDefault(entry["advCharIndex"].Int)?.Parse(entry, IsInit);
        // Both values are reckoned anew over all records, not just those in the answer. With
        // levels 3 and 5, the second without a hero, the total is 3.
        IntimacyTotalLvl = DicPubInfo.Values.Sum(hero => hero.advInfo is null ? 0 : hero.IntimacyLvl);
        IsPubUpdateAble = DicPubInfo.Values.Any(hero => hero.IsUpdateAble);
    }

    /// <summary>An upgrade that runs already goes on as it is.</summary>
    public void ParseLeaderUpgrade(Json json)
    {
        if (json.Has("addLeaderUpgradeInfo"))
            DicLeaderUpgradeInfo.Merge(json["addLeaderUpgradeInfo"], "jobId", stay: true);
        else if (!DicLeaderUpgradeInfo.Remove(json["deleteLeaderUpgradeInfo"]["jobId"].Int))
            return;
        // Reached only when upgrades were added or one was really removed, so other answers raise
        // no news.
        Note(News.Leaders);
    }

    public void ParseSupport(Json json)
    {
        if (json.Has("supportInfo"))
            m_listSupportInfo.Append(json["supportInfo"]);
        else if (json.Has("updateSupportInfo"))
            foreach (Json entry in json["updateSupportInfo"])
                GetUserSupportInfo(entry["id"].Int)?.Parse(entry);
        else
            return;
        Note(News.Errands);
    }

    /// <summary>Each time another offer may come first.</summary>
    public void ParseAdvPackage(Json json)
    {
        if (!json.Has("advPackageInfo"))
            return;
        foreach (Json entry in json["advPackageInfo"])
        {
            // Offers are matched by the hero's index, so a known one is updated in place and keeps
            // its object.
            UserAdvPackageInfo? offer = ListAdvPackageInfo.Find(known => known.AdvCharIndex == entry["advCharIndex"].Int);
            if (offer is null)
                ListAdvPackageInfo.Add(offer = new());
            offer.Parse(entry);
        }
        UtilFunc.Shuffle(ListAdvPackageInfo);
    }

    public AdvInfo? repreAdvInfo => GetAdvInfo(repreAdvInvenId);

    /// <summary>
    /// Goes by inventory number, not by object; teams use it to tell whose hero has left.
    /// </summary>
    public bool IsMember(AdvInfo advInfo) => m_DicAdvInfo.ContainsKey(advInfo.id);

    public bool IsHaveAdvSkin(int skinId) => m_listAdvSkinId.Contains(skinId);

    public int GetAdvTotalPower() => m_listAdvInfo.Sum(hero => hero.statInfo.GetPower());

    /// <summary>A <see cref="UserPubInfo.eEMPL_STATE"/> for a hero's index. Whoever has the pieces can hire, whatever the record says.</summary>
    public int AdvEMPLStatus(int charIndex)
    {
        if (!DicPubInfo.TryGetValue(charIndex, out UserPubInfo? hero))
            return (int)UserPubInfo.eEMPL_STATE.eNONE;
        // A hired hero is never payable, and a material type of 0 means there is no price to
        // check, so the recorded state stands.
        bool isPayable = hero.eEMPLState != (int)UserPubInfo.eEMPL_STATE.eEMPL && PubManager.Instance.GetPubInfo(HeroId.Of(charIndex)) is { EMPLMatType: not 0 } row
            && UtilFunc.IsPayCheck(row.EMPLMatType, row.EMPLMatVal, false);
        return isPayable ? (int)UserPubInfo.eEMPL_STATE.eEMPL_ABLE : hero.eEMPLState;
    }

    public bool IsAdvSupporting(int advInvenId) => m_listSupportInfo.Exists(errand => errand.AdvInvenId.Contains(advInvenId));

    public bool IsCompleteAbleSupport() => m_listSupportInfo.Exists(errand => errand.GetState() == (int)UserSupportInfo.eSTATE.eCOMPLETE_ABLE);

    public UserSupportInfo? GetUserSupportInfo(int id) => m_listSupportInfo.Find(errand => errand.Id == id);

    /// <summary>
    /// Jobs count from 1 and the array from 0: job 1 reads index 0, and job 0 throws.
    /// </summary>
    public int GetLeaderLvl(int jobId) => LeaderLvl[jobId - 1];

    public LeaderInfo? GetLeaderInfo(eCHAR_JOB eJob) => LeaderManager.Instance.GetLeaderInfo(eJob, GetLeaderLvl((int)eJob));

    public bool IsCompleteAbleLeader() => DicLeaderUpgradeInfo.Values.Any(upgrade => upgrade.IsUpdateAble());

    /// <summary>Drops the offers that are over.</summary>
    public void ResetAdvPackageInfo() => ListAdvPackageInfo.RemoveAll(offer => !offer.IsAdvPackageBuyAble());

    public int GetAdvPackageCount() => ListAdvPackageInfo.Count(offer => offer.IsBuyAble);

    /// <summary>
    /// Null without offers; otherwise whichever the last shuffle put first.
    /// </summary>
    public UserAdvPackageInfo? GetAdvPackageInfo() => ListAdvPackageInfo.FirstOrDefault();
}
