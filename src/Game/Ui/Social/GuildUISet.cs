namespace Cairnwake.Game;

/// <summary>The guild.</summary>
public sealed partial class GuildUISet : UnbuiltScreen
{
    public TabGuild.eTYPE tabType { get; set; } = TabGuild.eTYPE.eNONE;

    /// <summary>The tab to which the way back leads, or none when it leads out.</summary>
    public TabGuild.eTYPE beforeBackType { get; set; } = TabGuild.eTYPE.eNONE;

    public void Init() { }

    public void Load(TabGuild.eTYPE tabType, Json? json, bool StartAni) => this.tabType = tabType;

    public void StartAni() { }

    /// <summary>The guild has changed, so its page asks for it again.</summary>
    public bool IsRefreshGuildInfo { get; set; }
}
