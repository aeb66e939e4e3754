namespace Cairnwake.Game;

/// <summary>The score of a guild raid.</summary>
[Screen("GuildRaidScoreBar")]
public sealed class UI_Battle_GuildRaidScoreBar : UnbuiltPart;
