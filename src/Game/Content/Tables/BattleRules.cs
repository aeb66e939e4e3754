namespace Cairnwake.Game;

/// <summary>What holds for every battle against monsters: what can happen in it, and what it teaches.</summary>
public static class BattleRules
{
    /// <summary>No round is won in less time, at whatever speed.</summary>
    static readonly TimeSpan ShortestRound = TimeSpan.FromSeconds(2);

    /// <summary>Each round takes a turn at least, whoever comes in meanwhile. A clock that was set back says nothing about the time.</summary>
    public static bool CanBeWon(IEnumerable<RoundSetup> rounds, TimeSpan time, int turns)
    {
        int count = rounds.Count(round => round.wave == 0);
        return CanBeFought(time / Math.Max(1, count)) && turns >= count;
    }

    /// <summary>Something can have happened in that time. A clock that was set back says nothing of it.</summary>
    public static bool CanBeFought(TimeSpan time) => time < TimeSpan.Zero || time >= ShortestRound;

    /// <summary>No company does so much harm in a turn for each point of its power, however well it is led. HarmTests measures it.</summary>
    const int HarmInTurn = 10;

    public static int MostHarm(int power, int turns) => (int)Math.Min((long)HarmInTurn * power * turns, int.MaxValue);

    /// <summary>What heroes learn from foes of this level, as on the journey.</summary>
    public static int Experience(int level) => 20 + 4 * level;

    /// <summary>The tiles that so many heroes can walk in so many turns. No battle lasts for ever.</summary>
    public static int MostSteps(int heroes, int turns) => heroes * Math.Clamp(turns, 0, 100) * 10;

    // By the last two digits of the boss who gives the occasion.
    static readonly Dictionary<int, int> FeatsWithBosses = new()
    {
        [1] = 223, [2] = 224, [3] = 225, [5] = 227, [6] = 228, [7] = 229, [8] = 230, [9] = 231, [10] = 231, [11] = 232, [12] = 233, [13] = 234,
    };

    /// <summary>The feats that can be done in a battle, and how often.</summary>
    public static IEnumerable<(int Feat, int Times)> Feats(IReadOnlyCollection<RoundSetup> rounds)
    {
        yield return (226, 1);
        yield return (250, CountFoes(rounds));
        yield return (251, 10 * rounds.Count);
        if (rounds.Any(round => round.addObjType == eRANDOM_OBJECT_TYPE.eGOBLIN))
            yield return (207, 1);
        foreach (int feat in rounds.Select(round => RandomBattleBase.FeatOf(round.randomBattleType)).OfType<int>())
            yield return (feat, 1);
        foreach (int foe in rounds.SelectMany(round => round.charSpawnInfo).Select(spawn => spawn.charId).Distinct())
            if (IsBoss(foe) && FeatsWithBosses.TryGetValue(foe % 100, out int feat))
                yield return (feat, 1);
    }

    public static bool IsBoss(int foe) =>
        CharacterInfoManager.Instance.GetCharacterInfo(foe) is { MonsterType: eBATTLE_MONSTER_TYPE.eMBOSS or eBATTLE_MONSTER_TYPE.eBOSS or eBATTLE_MONSTER_TYPE.eGR_BOSS };

    public static int CountFoes(IEnumerable<RoundSetup> rounds) => rounds.Sum(round =>
        round.charSpawnInfo.Count(spawn => CharacterInfoManager.Instance.GetCharacterInfo(spawn.charId) is { Type: eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER }));
}
