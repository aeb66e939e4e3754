namespace Cairnwake.Game;

/// <summary>The name of a skill that is being used.</summary>
public sealed class UI_Battle_SkillTitle : UnbuiltPart
{
    [FromLayout] public Picture bgLine;

    public void SetSkillName(string name) { }
}
