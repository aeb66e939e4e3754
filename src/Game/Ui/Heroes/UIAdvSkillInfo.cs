namespace Cairnwake.Game;

/// <summary>A hero's skills.</summary>
public sealed class UIAdvSkillInfo : UnbuiltPart
{
    public AdvInfo? advInfo { get; private set; }

    /// <summary>The place of the chosen skill, and what the hero has learned there.</summary>
    public int index { get; private set; }
    public AdvSkillInfo? advSkillInfo { get; private set; }

    public void Load(AdvInfo? advInfo, int index) => (this.advInfo, this.index) = (advInfo, index);
}
