namespace Cairnwake.Game;

/// <summary>The name of a skill that is being used. It stands where the battle's name does, which nobody needs meanwhile: below it are heads.</summary>
public sealed class UI_Battle_SkillTitle : Component
{
    const int Narrowest = 220, AroundName = 150;

    const float Height = 332;

    [FromLayout] public Label SkillName;
    [FromLayout] public Picture bgLine;

    protected override void Created() => Pose.Position = new Vector3(0, Height, 1100);

    public void SetSkillName(string skillName)
    {
        SkillName.Text = skillName;
        bgLine.Width = Math.Max(Narrowest, SkillName.Width + AroundName);
    }

    [Sample]
    void Sample() => SetSkillName("Hail of Arrows");
}
