namespace Cairnwake.Game;

/// <summary>What kind of skill it is, and to the right of that for how many turns it rests, if it does.</summary>
public sealed class SkillBadges : Component
{
    const float Apart = 85;

    [FromLayout] public Picture bgSkillType, bgCoolDownTime;
    [FromLayout] public Label labelSkillType, labelCoolDownTime;

    /// <summary>One badge alone stands between their places, not in the right one.</summary>
    public bool IsCentred;

    /// <summary>A hero's nature is a kind of its own.</summary>
    public void Load(Skill skill, int level, bool isNature = false)
    {
        labelSkillType.Text = isNature ? TextManager.Instance.GetClientText("CODE_1145") : skill.GetSkillType();
        bgSkillType.Image = isNature || skill.Type == Skill.eTYPE.ePASSIVE ? "Base_SkillType_Red" : "Base_SkillType_Green";
        int turns = skill.GetSkillLevelInfo(level)?.CooldownTime ?? 0;
        labelCoolDownTime.Text = $"{turns}";
        bgCoolDownTime.Object.Active = turns > 0;
        bgSkillType.Pose.X = bgCoolDownTime.Pose.X - (turns > 0 ? Apart : IsCentred ? Apart / 2 : 0);
    }
}
