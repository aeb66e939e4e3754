namespace Cairnwake.Game;

/// <summary>
/// The player's record of a hero in the tavern: whether it can be hired, and how far it has grown fond of the player, on
/// four ways that each have goals with a reward.
/// </summary>
public sealed class UserPubInfo(int advCharIndex)
{
    public enum eEMPL_STATE { eNONE, eEMPL_ABLE, eEMPL }

    /// <summary>The first way's goals are reached by meals, of which the player is told elsewhere.</summary>
    const int FirstToldWay = 1;

    public int AdvCharIndex = advCharIndex;

    /// <summary>An <see cref="eEMPL_STATE"/>.</summary>
    [FromAnswer("emplState")] public int eEMPLState;
    public int Intimacy, IntimacyLvl = 1;
    public DateTime MealDate;

    /// <summary>For each way how far it has come, and how many of its goals were rewarded.</summary>
    [FromAnswer("currentIntimacy#Val")] public int[] CurrentIntimacyVal = new int[4];
    [FromAnswer("intimacy#CompleteCnt")] public int[] IntimacyCompleteCnt = new int[4];

    /// <summary>The hero if the player has it.</summary>
    public AdvInfo? advInfo { get; set; }

    /// <summary>A reward waits.</summary>
    public bool IsUpdateAble { get; private set; }

    PubInfo? Row => PubManager.Instance.GetPubInfo(HeroId.Of(AdvCharIndex));

    /// <summary>Tells the player when the hero can be hired now, but not at the login.</summary>
    public bool Parse(Json json, bool IsInit)
    {
        json.Fill(this);
        if (json.Has("emplState") && eEMPLState == (int)eEMPL_STATE.eEMPL_ABLE && !IsInit)
            TQNotificationManager.Instance.AddEMPL(this);
        advInfo = UserInfo.Instance.GetAdvInfoForCharIndex(AdvCharIndex);
        IsUpdateAble = Enumerable.Range(FirstToldWay, CurrentIntimacyVal.Length - FirstToldWay).Any(index => GetCompleteAbleCnt(index) > 0);
        return true;
    }

    public bool IsIntimacyClearAble(int index) => GetCompleteAbleCnt(index) > 0;

    /// <summary>How many goals of a way can be rewarded at once.</summary>
    public int GetCompleteAbleCnt(int index) => Row?.GetCompleteAbleCnt(index, CurrentIntimacyVal[index], IntimacyCompleteCnt[index]) ?? 0;
}
