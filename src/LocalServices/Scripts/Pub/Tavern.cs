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
}
