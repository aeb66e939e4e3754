namespace Cairnwake.Game;

/// <summary>The name of a leader's skill, in the animation that announces it.</summary>
public sealed class UI_Battle_LeaderSkillTitle : UnbuiltPart;
