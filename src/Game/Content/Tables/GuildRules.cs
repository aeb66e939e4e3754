namespace Cairnwake.Game;

/// <summary>What holds for all guilds.</summary>
public static class GuildRules
{
    /// <summary>A guild's signs: so many colours, and marks on them.</summary>
    public const int Colours = 10, Marks = 7;

    public const int MostMembers = 30;

    /// <summary>A member who comes by for the day brings experience to the guild, and takes tokens home.</summary>
    public const int ExpOfDay = 10, TokensOfDay = 20;

    /// <summary>After so many days without the master another member can take the place, but nobody who has just come.</summary>
    public const int CHANGE_MASTER_DAY = 7, CHANGE_MASTER_JOIN_MY_DAY = 3;

    public static bool IsMasterMissed(DateTime now, DateTime masterSeen, DateTime joined) =>
        now > masterSeen.AddDays(CHANGE_MASTER_DAY) && now > joined.AddDays(CHANGE_MASTER_JOIN_MY_DAY);

    /// <summary>Not on the day of joining, and once on any other.</summary>
    public static bool IsDayOpen(DateTime now, DateTime joined, DateTime attended) => joined.Date != now.Date && attended.Date != now.Date;

    /// <summary>The tokens of a day with the guild's skill for it.</summary>
    public static int TokensWith(int skillLvl) =>
        TokensOfDay * (100 + GuildSkillManager.Instance.GetGuildSkillValue(GuildSkillInfo.eSKILL_TYPE.eATTEND_UP, skillLvl)) / 100;

    /// <summary>Where a guild stands after it gained experience: nothing is lost but what is too much for the last level.</summary>
    public static (int Lvl, int Exp) Grow(int lvl, int exp, int gained)
    {
        GuildLevelUpManager levels = GuildLevelUpManager.Instance;
        exp = Math.Min(exp + gained, levels.GetLevelInfoLvl(levels.MaxLvl)?.MaxExp ?? int.MaxValue);
        while (levels.GetLevelInfoLvl(lvl + 1) is { } next && exp >= next.NeedExp)
            lvl++;
        return (lvl, exp);
    }
}
