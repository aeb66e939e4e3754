namespace Cairnwake.Game;

/// <summary>Raises the level of a skill.</summary>
public sealed class UIAgitSkillUpgrade : UnbuiltPart;
