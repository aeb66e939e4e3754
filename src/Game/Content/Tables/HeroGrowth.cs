/*
 * Adds up in one dictionary, by goods, the prices of each rebirth, training step and skill level
 * behind a hero, then turns its experience into tales.
 */
namespace Cairnwake.Game;

/// <summary>What a hero has cost until now, with its experience in tales. What wouldn't fill one more is lost.</summary>
public static class HeroGrowth
{
    public static Dictionary<ePAY_TYPE, int> Cost(int charId, int exp, int training, IEnumerable<int> skillLevels)
    {
        int job = CharacterInfoManager.Instance.GetCharacterInfo(charId)?.JobID ?? 0, rebirths = HeroId.RebirthsOf(charId);
        Dictionary<ePAY_TYPE, int> cost = [];
        for (int trans = 0; trans < rebirths; trans++)
            Add(CharacterInfoManager.Instance.GetTransInfo(HeroId.IndexOf(charId), trans)?.Price);
        for (int step = 1; step <= training; step++)
            Add(AdvTrainingManager.Instance.GetTrainingInfo(job, step)?.Price);
        // A skill at level 3 has paid the rows of levels 1 and 2; one at level 1 has paid nothing.
        foreach (int reached in skillLevels)
            for (int level = 1; level < reached; level++)
                Add(SkillLevelUpManager.Instance.GetLevelInfo(job, level)?.Price);
        // The largest tales must come first: with tales of 1000 and 100, 2350 gives 2 and 3. One
        // that doesn't fit still gets an entry, of 0.
        foreach (ItemInfo tale in ItemManager.Instance.GetTales().OrderByDescending(tale => tale.Experience))
        {
            Add([((ePAY_TYPE)tale.ID, exp / tale.Experience)]);
            exp %= tale.Experience;
        }
        return cost;

        void Add(IEnumerable<(ePAY_TYPE Goods, int Count)>? price)
        {
            foreach ((ePAY_TYPE goods, int count) in price ?? [])
                cost[goods] = cost.GetValueOrDefault(goods) + count;
        }
    }
}
