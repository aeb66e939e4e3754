namespace Cairnwake.Game;

/// <summary>The name of a skill that is being used.</summary>
public sealed class UI_Battle_SkillTitle : Component
{
    const int Narrowest = 220, AroundName = 150;

    // Below the battle's name, and below a bar if there is one.
    const float Height = 270, HeightBelowBar = 218;

    [FromLayout] public Label SkillName;
    [FromLayout] public Picture bgLine;

    protected override void Created() => Pose.Position = new Vector3(0, Height, 1100);

    public void SetSkillName(string skillName)
    {
        Pose.Y = BattleScreens.HasBarAbove ? HeightBelowBar : Height;
        SkillName.Text = skillName;
        bgLine.Width = Math.Max(Narrowest, SkillName.Width + AroundName);
    }

    [Sample]
    void Sample() => SetSkillName("Hail of Arrows");
}
