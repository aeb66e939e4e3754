namespace Cairnwake.LocalServices;

/// <summary>What players have when they sign in for the first time.</summary>
public sealed partial class Player
{
    /// <summary>One to each part of the map.</summary>
    const int Errands = 6;

    // An item, and how many of it: something to wear, stones for the forge, food for the road, and what the first hire costs.
    static readonly (int Item, int Count)[] Luggage =
        [(111001, 1), (211001, 1), (311001, 1), (123002, 1), (118001, 1), (101001, 5), (101002, 2), (504001, 10), (502016, 20)];

    // The game shows a team without a name by its number, in the player's language.
    static readonly TeamInfo.eTYPE[] Teams =
        [TeamInfo.eTYPE.eMEMBER_4, TeamInfo.eTYPE.eMEMBER_4, TeamInfo.eTYPE.eMEMBER_4, TeamInfo.eTYPE.eARENA_DEFENSE, TeamInfo.eTYPE.eMEMBER_5];

    /// <summary>Where the first three stand in the first team: two before, and the magician behind them.</summary>
    static readonly int[] First = [3, 4, 1];

    /// <summary>Somebody who is about to see the story's beginning, with the three heroes of the first battle.</summary>
    public static Player Newcomer(string account, DateTime now)
    {
        Player player = new()
        {
            account = account,
            gold = 4000,
            cash = 300,
            seed = 20,
            HTKey = UserInfo.HT_KEY_MAX_COUNT,
            arenaKey = UserInfo.ARENA_KEY_MAX_COUNT,
            isFirstDiaGachaAble = 1,
            staminaTime = now,
            arenaKeyTime = now,
            staminaPushDate = now,
            FDOpenDate = now,
        };
        player.stamina = player.MaxStamina;
        foreach (int index in (int[])[4, 1, 5])
            player.AddHero(index);
        player.repreAdvInvenId = player.advInfo[0].id;
        foreach ((int item, int count) in Luggage)
            player.AddThing(item, count);
        foreach (TeamInfo.eTYPE type in Teams)
            player.teamInfo.Add(new TeamRecord { id = player.teamInfo.Count + 1, type = (int)type, visible = 1 });
        foreach ((int hero, int place) in First.Index())
            player.teamInfo[0].memberInfo.Add(new MemberRecord { advInvenId = player.advInfo[hero].id, pos = place, speed = First.Length - hero });
        for (int floor = 1; floor <= Errands; floor++)
            player.supportInfo.Add(new ErrandRecord { id = floor, supportId = floor * 100 + 1 });
        return player;
    }
}
