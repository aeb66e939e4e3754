namespace Cairnwake.Game;

/// <summary>The score of a guild raid.</summary>
[Screen("GuildRaidScoreBar")]
public sealed partial class UI_Battle_GuildRaidScoreBar : UnbuiltPart;
