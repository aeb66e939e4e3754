namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>The game marks by itself what is found, and reads changes in a form of their own.</summary>
    [Update("")]
    public List<CollectRecord> collectInfo = [];

    internal void Collect(int id, int index)
    {
        CollectRecord? record = collectInfo.Find(record => record.collectId == id);
        if (record is null)
            collectInfo.Add(record = new CollectRecord { collectId = id });
        record.collectFlag |= 1 << index - 1;
    }
}

/// <summary>A bit for each thing of the collection that was found, and for each whose reward was taken.</summary>
public sealed class CollectRecord
{
    public int collectId, collectFlag, rewardFlag;
}

sealed class CollectionScripts : Scripts
{
    /// <summary>In cash stones, for each thing.</summary>
    const int Reward = 2;

    [Script("/user/collect_reward.php")]
    void Receive()
    {
        int tab = Int("tabType"), id = Int("collectId"), taken = 0;
        foreach (CollectRecord record in Player.collectInfo)
            if (Flag("isAll") ? UserCollectInfo.TabOf(record.collectId) == (DictionaryUISet.eTYPE)tab : record.collectId == id)
            {
                int fresh = record.collectFlag & ~record.rewardFlag & (Flag("isAll") ? -1 : 1 << Int("index") - 1);
                taken += int.PopCount(fresh);
                record.rewardFlag |= fresh;
            }
        if (taken == 0)
            throw new Refusal("ERR_TAKEN");
        Give(ePAY_TYPE.eCASH_STONE, taken * Reward);
        if (Flag("isAll"))
            TellOfPlayer("allClearCollectType", tab);
        else
            TellOfPlayer("updateCollectInfo", Player.collectInfo.Where(record => record.collectId == id).Select(record => new Taken(id, record.rewardFlag)));
    }

    record Taken(int collectId, int rewardFlag);
}
