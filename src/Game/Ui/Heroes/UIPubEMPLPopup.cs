/*
 * Presents a hero's figure with a title and a line of text, and celebrates with a turning
 * background, a flash and particles. Both Load methods choose the figure and title for Show and
 * then set the lower text themselves. Show can run again on an open popup, because it resets the
 * background and stops the earlier Celebrate before starting another.
 */
namespace Cairnwake.Game;

/// <summary>A hero who was hired, or one in a new skin, greets the player.</summary>
[Screen("ui_pub_popup", ScreenPlace.Dialog)]
public sealed class UIPubEMPLPopup : Component
{
    const float Round = 20;

    [FromLayout] public Label labelTitle, labelText;
    [FromLayout] public SkeletonObject SkeletonObj;
    [FromLayout] public Pose bgEffect;
    Routine? cEffect;

    public void Load(CharInfo charInfo)
    {
        Show(charInfo.ResourceName, $"{charInfo.Name} {TextManager.Instance.GetClientText("CODE_663")}");
        labelText.Text = TextManager.Instance.GetClientText($"JOB_NAME_{charInfo.JobID}");
    }

    public void Load(string title, int skinId)
    {
        Show(CharacterInfoManager.Instance.GetSkinInfoById(skinId)?.ResName ?? "", title);
        labelText.Text = TextManager.Instance.GetClientText($"ADV_SKIN_NAME_{skinId}");
    }

    void Show(string figure, string title)
    {
        Object.Active = true;
        labelTitle.Text = title;
        SkeletonObj.Init(ResourceManager.Load<FigureData>("Character", figure), true, true);
        SkeletonObj.SetSortOrder(UIManager.Instance.FigureOrder);
        // The other two animations queue behind this one. Celebrate waits until its name is no
        // longer current, so the name must be the same in both places.
        SkeletonObj.SetAnimation("ready1", false, false);
        SkeletonObj.AddAnimation(GlobalVariable.STR_ANI_BUFF_2_1, false); // arms up
        SkeletonObj.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        // Stopped before the angle is reset, or a spin still running would turn it on from there.
        bgEffect.StopMoves();
        bgEffect.Angles = Vector3.Zero;
        cEffect?.Stop();
        cEffect = Run(Celebrate());
    }

    Steps Celebrate()
    {
        yield return Wait.Frame;
        bgEffect.Spin(Round);
        UIRewardPopup.Flash(Object, Pose.WorldPosition with { Z = 0 }, 2);
        while (SkeletonObj.CurrentAniName == "ready1")
            yield return Wait.Frame;
        // Without the effect the celebration just ends here; figure and texts stay.
        if (ObjectFactory.ActiveAutoParticleEffect("UIEffect", "eff_reward", false).Alive() is not { } party)
            yield break;
        party.Object.Parent = Object;
        party.Position = new Vector3(0, 60, 0);
        // One above the figure, so that the particles are drawn in front of it.
        party.SetSortOrder(SkeletonObj.GetSortOrder() + 1);
        party.Play();
    }

    [Sample]
    void Sample() => Load(CharacterInfoManager.Instance.GetCharacterInfo(100016)!);
}
