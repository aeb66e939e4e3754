/*
 * Plays the banner of a turn. Both forms of StartAnimation run Play, which shows the figure, plays
 * one clip to its end and hides the figure again; the routine they return ends after that, so a
 * caller can wait for it. With a turn group, labelSide shows for the whole clip. With a number,
 * cues in the clip reach OnEvent, which turns PVPTurnLabel on and off. Both labels follow the same
 * bone of the figure.
 */
namespace Cairnwake.Game;

/// <summary>The banner of a side that begins, or of a turn between two players with its number.</summary>
public sealed class UI_Battle_Phase : Component
{
    /// <summary>For each <see cref="TurnManager.eTURN_GROUP"/>.</summary>
    public static readonly string[] PHASE_ANI_NAMES = ["player1", "npc", "enemy1"];

    public const string PHASE_PVP_ANI_NAME = "arena1", PHASE_PVP_BORN_NAME = "number1", PHASE_PVP_EVENT_START = "start_number1", PHASE_PVP_EVENT_END = "end_number1";

    [FromLayout] public Label PVPTurnLabel;

    /// <summary>Rides on the banner and says whose turn it is.</summary>
    [FromLayout] Label labelSide;

    public SkeletonObject PhaseSkelObject { get; private set; } = null!;

    protected override void Created()
    {
        PVPTurnLabel.Object.Active = labelSide.Object.Active = false;
        labelSide.Object.Add<BoneFollower>().BoneName = PHASE_PVP_BORN_NAME;
        PhaseSkelObject = new SceneObject("ani_phase", Object).Add<SkeletonObject>();
        PhaseSkelObject.Init(ResourceManager.Load<FigureData>("BattleAni", "ani_phase"), true, false);
        PhaseSkelObject.Object.Active = false;
        Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
    }

    public Routine StartAnimation(TurnManager.eTURN_GROUP eTurnGroup)
    {
        labelSide.Text = TextManager.Instance.GetClientText($"TURN_OF_{(int)eTurnGroup}");
        return Run(Named());

        Steps Named()
        {
            labelSide.Object.Active = true;
            labelSide.Get<BoneFollower>()!.Figure = PhaseSkelObject.Figure;
            // The number of the group picks the clip as well as the text, so group 1 plays "npc"
            // under "TURN_OF_1".
            yield return Run(Play(PHASE_ANI_NAMES[(int)eTurnGroup]));
            labelSide.Object.Active = false;
        }
    }

    public Routine StartAnimation(int turn)
    {
        PVPTurnLabel.Text = $"{turn}";
        return Run(Counted());

        Steps Counted()
        {
            // Listens for this one clip. Without the removal below, each further turn would add
            // another handler, and the clips of the sides would reach it too.
            PhaseSkelObject.AddEvent(OnEvent);
            yield return Run(Play(PHASE_PVP_ANI_NAME));
            PhaseSkelObject.RemoveEvent(OnEvent);
        }
    }

    Steps Play(string clip)
    {
        PhaseSkelObject.Object.Active = true;
        PhaseSkelObject.SetAnimation(clip, false, true);
        SoundManager.Instance.PlayES("BattleUISound", "se_turn_start", false, 0.05f);
        while (!PhaseSkelObject.IsCompleteAnimation())
            yield return Wait.Frame;
        PhaseSkelObject.Object.Active = false;
    }

    /// <summary>The number comes and goes with its bone.</summary>
    public void OnEvent(Playback trackEntry, Cue e)
    {
        // Cues with any other text pass without effect.
        if (e.Text is not (PHASE_PVP_EVENT_START or PHASE_PVP_EVENT_END))
            return;
        PVPTurnLabel.Object.Active = e.Text == PHASE_PVP_EVENT_START;
        // On the start cue the label is tied to the figure, and on the end cue null lets it go.
        GetLabelBoneFollower().Figure = PVPTurnLabel.Object.Active ? PhaseSkelObject.Figure : null;
    }

    public BoneFollower GetLabelBoneFollower()
    {
        // GetOrAdd keeps it to one follower, however often the cues come.
        BoneFollower follower = PVPTurnLabel.Object.GetOrAdd<BoneFollower>();
        follower.BoneName = PHASE_PVP_BORN_NAME;
        return follower;
    }

    [Sample]
    void Sample() => StartAnimation(12);
}
