namespace Cairnwake.LocalServices;

/// <summary>What players have when they sign in for the first time.</summary>
public sealed partial class Player
{
    /// <summary>One to each part of the map.</summary>
    const int Errands = 6;

    // An item, and how many of it: something better to wear, stones for the forge, food for the road, and what the first hire costs.
    static readonly (int Item, int Count)[] Luggage = [(123002, 1), (311001, 1), (101001, 5), (101002, 2), (504001, 10), (502016, 20)];

    /// <summary>The weapon and armour in which heroes come, by their jobs.</summary>
    static readonly int[][] Outfits = [[], [111001, 214001], [115001, 215001], [113001, 211001], [118001, 212001], [117001, 212001]];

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
            player.Welcome(index);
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

    /// <summary>A hero moves in, and nobody comes with empty hands.</summary>
    internal HeroRecord Welcome(int charIndex)
    {
        HeroRecord hero = AddHero(charIndex);
        foreach (int item in Outfits[CharacterInfoManager.Instance.GetCharacterInfo(hero.charId)!.JobID])
            AddThing(item).useAdvInvenId = hero.id;
        return hero;
    }

    /// <summary>For players who begin with others.</summary>
    void SendHeroesAway()
    {
        (advInfo, pubInfo, lastHeroId) = ([], [], 0);
        invenInfo.RemoveAll(item => item.useAdvInvenId != 0);
    }
}
