namespace Cairnwake.Game;

/// <summary>A ranking of the raid: of the guild's members, or of the guilds.</summary>
public sealed class TabGuildRaidRank : Component
{
    public enum eTYPE { eMEMBER, eGUILD }
}
