namespace Cairnwake.Game;

/// <summary>A ranking of the raid: of the guild's members, or of the guilds.</summary>
public sealed class TabGuildRaidRank : UITabBase
{
    public enum eTYPE { eMEMBER, eGUILD }

    public eTYPE type;

    protected override void Open()
    {
        UIManager.Instance.UIGuildRaid.tabType = type;
        UIManager.Instance.GuildUISet.Raid(type, false).Send();
    }
}
