/*
 * Shows a leader skill's heading and name on two labels that follow bones of an animated skeleton.
 * Created adds the followers, which Load then needs to attach the skeleton's figure. Init makes
 * both labels invisible and SetAlpha fades them in, so Init comes first for a fade from nothing.
 */
namespace Cairnwake.Game;

/// <summary>The name of a leader's skill, which rides on the band that he steps in on.</summary>
public sealed class UI_Battle_LeaderSkillTitle : Component
{
    /// <summary>From top to bottom, by job.</summary>
    static readonly Dictionary<eCHAR_JOB, (Colour Top, Colour Bottom)> Colours = new()
    {
        [eCHAR_JOB.eFIGHTER] = (new(1, 0.631f, 0.616f, 1), new(0.827f, 0.416f, 0.404f, 1)),
        [eCHAR_JOB.eRANGER] = (new(0.678f, 0.961f, 0.514f, 1), new(0.471f, 0.765f, 0.462f, 1)),
        [eCHAR_JOB.eGUARDIAN] = (new(0.522f, 0.847f, 1, 1), new(0.365f, 0.725f, 1, 1)),
        [eCHAR_JOB.eMAGICIAN] = (new(0.992f, 0.702f, 0.945f, 1), new(0.957f, 0.510f, 0.933f, 1)),
        [eCHAR_JOB.eSUPPORTER] = (new(1, 0.949f, 0.580f, 1), new(0.988f, 0.831f, 0.373f, 1)),
    };

    [FromLayout] public Label labelSkillTitle, labelSkillName;

    protected override void Created()
    {
        labelSkillTitle.Object.Add<BoneFollower>().BoneName = "title";
        labelSkillName.Object.Add<BoneFollower>().BoneName = "text";
    }

    public void Init() => labelSkillTitle.Alpha = labelSkillName.Alpha = 0;

    public void Load(SkeletonObject aniUI, LeaderInfo leaderInfo)
    {
        // Both followers get the same figure; their bone names keep them apart.
        labelSkillTitle.Get<BoneFollower>()!.Figure = labelSkillName.Get<BoneFollower>()!.Figure = aniUI.Figure;
        labelSkillTitle.Text = TextManager.Instance.GetClientText("BATTLE_SKILL");
        labelSkillName.Text = leaderInfo.GetLeaderSkillName();
        // A job missing from the table leaves the name's earlier colours in place.
        if (Colours.TryGetValue(leaderInfo.Job, out (Colour Top, Colour Bottom) colours))
            (labelSkillName.Top, labelSkillName.Bottom) = colours;
    }

    /// <summary>
    /// The argument is the fade's length in time; the target is full opacity.
    /// </summary>
    public void SetAlpha(float time)
    {
        labelSkillTitle.FadeTo(1, time);
        labelSkillName.FadeTo(1, time);
    }
}
