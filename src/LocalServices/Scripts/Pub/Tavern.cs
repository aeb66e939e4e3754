/*
 * Hires heroes at the tavern and brings them closer to the player by meals and by goals in four
 * ways. Guest finds the PubRecord of a hero or makes it at the first question; Row gives the table
 * row, and Hired gives both for a hero already employed. Dine and Complete end in GrowCloser,
 * which raises intimacy and works out its level. Ways count from 0 in code and from 1 in requests.
 */
namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    [Update("pubInfo")]
    public List<PubRecord> pubInfo = [];

    /// <summary>The tavern's record of a hero, by its index.</summary>
    internal PubRecord Guest(int charIndex)
    {
        PubRecord? record = pubInfo.Find(record => record.advCharIndex == charIndex);
        if (record is null)
            pubInfo.Add(record = new PubRecord { advCharIndex = charIndex });
        return record;
    }
}

/// <summary>Whether a hero was hired, as a <see cref="UserPubInfo.eEMPL_STATE"/>, and how close it is to the player, in four ways.</summary>
public sealed class PubRecord
{
    public int advCharIndex, emplState, intimacy, intimacyLvl = 1;
    public DateTime mealDate;
    public int currentIntimacy1Val, currentIntimacy2Val, currentIntimacy3Val, currentIntimacy4Val;
    public int intimacy1CompleteCnt, intimacy2CompleteCnt, intimacy3CompleteCnt, intimacy4CompleteCnt;

    /// <summary>
    /// A new array at each call: writing to it leaves the record as it was, unlike Completed, which
    /// returns the field itself.
    /// </summary>
    internal int[] Reached => [currentIntimacy1Val, currentIntimacy2Val, currentIntimacy3Val, currentIntimacy4Val];

    /// <summary>How many goals of a way were rewarded; the first way is 0.</summary>
    internal ref int Completed(int way)
    {
        switch (way)
        {
            case 0: return ref intimacy1CompleteCnt;
            case 1: return ref intimacy2CompleteCnt;
            case 2: return ref intimacy3CompleteCnt;
            // Whatever is not 0, 1 or 2 ends here, so callers check the range first.
            default: return ref intimacy4CompleteCnt;
        }
    }
}

sealed class TavernScripts : Scripts
{
    [Script("/pub/empl_adv.php")]
    void Hire()
    {
        PubInfo row = Row(HeroId.IndexOf(Int("emplAdvId")));
        int index = row.HeroIndex;
        if (Player.advInfo.Exists(hero => hero.HeroIndex == index))
            throw new Refusal("ERR_HIRED");
        if (Player.advInfo.Count >= AgitLevelUpManager.Instance.GetLevelInfo(Player.agitInfo.lvl)?.slotCount)
            throw new Refusal("ERR_NO_BED");
        // A hero without a price comes free, but only once its tavern record has left eNONE.
        if (row.EMPLMatType != 0)
            Take(row.EMPLMatType, row.EMPLMatVal);
        else if (Player.Guest(index).emplState == (int)UserPubInfo.eEMPL_STATE.eNONE)
            throw new Refusal("ERR_TOO_EARLY");
        OfferPackage(Player.Welcome(index));
        Player.Did(Deed.HireHero);
    }

    [Script("/pub/entertain_meal.php")]
    void Dine()
    {
        (PubInfo row, PubRecord guest) = Hired("entertainMealCharId");
        // mealDate is when the next meal may begin, not when the last one was; a new record's
        // default lies in the past.
        if (guest.mealDate > Now)
            throw new Refusal("ERR_TOO_EARLY");
        // Asked before Take, so that a hero at the highest intimacy costs no gold.
        RefuseClosest(guest);
        Take(ePAY_TYPE.eGOLD, PubManager.Instance.GetMealCost(guest.intimacyLvl));
        guest.mealDate = Now + PubManager.BetweenMeals;
        guest.currentIntimacy4Val++;
        GrowCloser(guest, row.MealRewardVal);
    }

    /// <summary>The first way takes the hero's pieces; on the others all goals are rewarded that were reached.</summary>
    [Script("/pub/pub_achievement.php")]
    void Complete()
    {
        (PubInfo row, PubRecord guest) = Hired("intimacyCharId");
        int way = Int("index") - 1, done;
        if (way == 0)
        {
            RefuseClosest(guest);
            done = Int("useCnt");
            // With a maximum of 10 and 7 done, 1 to 3 can be asked for, at one piece each.
            if (done < 1 || done > row.IntimacyMaxCompleteCnt[way] - guest.Completed(way))
                throw new Refusal("ERR_TAKEN");
            Take((ePAY_TYPE)HeroId.KeepsakeOf(guest.advCharIndex), done);
        }
        else
        {
            // A way outside 1 to 3 gives 0 and is refused, before Reached or Completed is asked
            // with it.
            done = way is > 0 and < 4 ? row.GetCompleteAbleCnt(way, guest.Reached[way], guest.Completed(way)) : 0;
            if (done == 0)
                throw new Refusal("ERR_TAKEN");
        }
        guest.Completed(way) += done;
        GrowCloser(guest, done * row.IntimacyRewardVal[way]);
    }

    static PubInfo Row(int charIndex) => PubManager.Instance.GetPubInfo(HeroId.Of(charIndex)) is { isEMPL: true } row ? row : throw new Refusal("ERR_2");

    (PubInfo, PubRecord) Hired(string field) =>
        Row(HeroId.IndexOf(Int(field))) is var row && Player.Guest(row.HeroIndex) is { emplState: (int)UserPubInfo.eEMPL_STATE.eEMPL } guest ? (row, guest) : throw new Refusal("ERR_2");

    static void RefuseClosest(PubRecord guest)
    {
        if (guest.intimacy >= IntimacyLevelUpManager.Instance.MaxExp)
            throw new Refusal("ERR_HIGHEST");
    }

    void GrowCloser(PubRecord guest, int by)
    {
        IntimacyLevelUpManager levels = IntimacyLevelUpManager.Instance;
        int before = guest.intimacyLvl;
        guest.intimacy = Math.Min(guest.intimacy + by, levels.MaxExp);
        guest.intimacyLvl = levels.GetLevelInfo(guest.intimacy)?.Lvl ?? before;
        // Counts levels gained, not points: from 2 to 4 it is 2, and 0 if the level stayed.
        Player.Did(Deed.GrowCloser, guest.intimacyLvl - before);
    }
}
