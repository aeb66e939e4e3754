/*
 * Lets the player pick one of two movement modes from a pair of cards and plays a looping finger
 * demonstration for the chosen one. Enabled reads the stored mode and passes it to Load, which
 * enlarges one card, greys the other and restarts the finger routine. A click on a card comes back
 * to Load through its Parent. If that card is already m_SelectedBtn, the click counts as
 * confirmation and SaveMoveMode hands the choice to the options menu. Cards and finger move on
 * real time, so they keep going while the battle clock stands still.
 */
using static Cairnwake.Game.PlayManager;

namespace Cairnwake.Game;

/// <summary>
/// Where the player chooses how heroes are moved. A finger shows what the chosen way is like; a second touch on it keeps it.
/// The battle may stand still meanwhile.
/// </summary>
public sealed class UI_Battle_MoveMode : Component
{
    const float Pause = 0.3f, StepTime = 0.2f, Behind = 0.95f;

    // Where the finger begins on each card, and its way from there with the seconds that each part takes.
    static readonly Vector3 SimpleStart = new(-357, -115, 0), BasicStart = new(142, -115, 0);
    /// <summary>
    /// Each target is an offset from the card's starting point, which Lead adds. The five parts
    /// last 0.2 + 0.2 + 0.2 + 0.4 + 0.2 = 1.2 seconds.
    /// </summary>
    static readonly (Vector3 To, float Seconds)[] Way =
        [(new(62, 37, 0), StepTime), (new(-2, 73, 0), StepTime), (new(59, 108, 0), StepTime), (new(185, 42, 0), 2 * StepTime), (End, StepTime)];

    /// <summary>
    /// A property rather than a static field, because Way above uses it in its initialiser; a field
    /// declared down here would still be zero at that moment.
    /// </summary>
    static Vector3 End => new(243, 80, 0);
    static Vector3 Aside => new(277, 23, 0);

    [FromLayout] public BtnOptionMoveMode Basic, Simple;
    [FromLayout] public Picture FingerIcon;
    [FromLayout] public Label labelTitle;

    Routine? m_FingerAniHandler;

    public BtnOptionMoveMode? m_SelectedBtn { get; private set; }

    protected override void Created() => labelTitle.Text = TextManager.Instance.GetClientText("CODE_702");

    protected override void Enabled()
    {
        // Must be cleared before Load, which would otherwise take the stored mode for a second
        // touch on the same card and save it at once.
        m_SelectedBtn = null;
        Basic.Pose.Scale = Simple.Pose.Scale = Vector3.Zero;
        Load((eMOVE_MODE)OptionManager.Instance.GetIntPrefs("battle_move_mode", (int)eMOVE_MODE.eBASIC, true), 0.1f);
    }

    public void Load(eMOVE_MODE eMoveMode, float easeTime)
    {
        // A stored number that names no mode changes nothing: no card is chosen and no finger
        // starts.
        if (!Enum.IsDefined(eMoveMode))
            return;
        (BtnOptionMoveMode chosen, BtnOptionMoveMode other) = eMoveMode == eMOVE_MODE.eSIMPLE ? (Simple, Basic) : (Basic, Simple);
        if (chosen == m_SelectedBtn)
        {
            chosen.SaveMoveMode();
            return;
        }
        m_SelectedBtn = chosen;
        chosen.Pose.ScaleTo(1, easeTime).OnRealTime();
        other.Pose.ScaleTo(new Vector3(Behind, Behind, 1), easeTime).OnRealTime();
        chosen.SetGrayScale(false);
        other.SetGrayScale(true);
        StartFingerAnimation(eMoveMode);
    }

    public void StartFingerAnimation(eMOVE_MODE eMoveMode)
    {
        // Both the routine and the move it began have to end first, or the old move would pull the
        // finger away from its new starting point.
        m_FingerAniHandler?.Stop();
        FingerIcon.Pose.StopMoves();
        SetFinger(true);
        m_FingerAniHandler = Run(StartFingerAnimation_C(eMoveMode, eMoveMode == eMOVE_MODE.eSIMPLE ? SimpleStart : BasicStart));
    }

    Steps StartFingerAnimation_C(eMOVE_MODE eMoveMode, Vector3 startPos)
    {
        FingerIcon.Pose.Position = startPos;
        // Runs until the routine is stopped. A round takes 2.4 seconds for the simple mode, four
        // pauses and the way, and 3.6 for the basic one, which adds four more pauses.
        while (true)
        {
            yield return Wait.Real(Pause);
            SetFinger(false);
            yield return Wait.Real(Pause);
            foreach ((Vector3 to, float seconds) in Way)
            {
                // Lead only begins the move; the wait of the same length keeps the next part from
                // starting before the finger arrives.
                Lead(to, seconds);
                yield return Wait.Real(seconds);
            }
            yield return Wait.Real(Pause);
            SetFinger(true);
            yield return Wait.Real(Pause);
            if (eMoveMode == eMOVE_MODE.eBASIC)
            {
                // The way stays there, and a touch on its end sends the hero off.
                Lead(Aside, StepTime);
                // The pause is longer than the step of 0.2 seconds, so the finger rests for 0.1
                // before it turns back.
                yield return Wait.Real(Pause);
                Lead(End, StepTime);
                yield return Wait.Real(Pause);
                SetFinger(false);
                yield return Wait.Real(Pause);
                SetFinger(true);
                yield return Wait.Real(Pause);
            }
            FingerIcon.Pose.Position = startPos;
        }

        void Lead(Vector3 to, float seconds) => FingerIcon.Pose.MoveTo(startPos + to, seconds).OnRealTime();
    }

    public void SetFinger(bool bUp) => Pointer.SetFinger(FingerIcon, bUp);
}

/// <summary>One of the two ways, as a card to choose.</summary>
public sealed class BtnOptionMoveMode : Component
{
    [FromLayout] public Picture Image, iconTitleDecoLeft, iconTitleDecoRight;
    [FromLayout] public Label labelTitle, labelDesc;

    public eMOVE_MODE MoveMode;

    /// <summary>
    /// Looked up at each use; the card has to lie below the panel in the scene.
    /// </summary>
    UI_Battle_MoveMode Parent => Object.GetAbove<UI_Battle_MoveMode>()!;

    protected override void Created()
    {
        bool isSimple = MoveMode == eMOVE_MODE.eSIMPLE;
        labelTitle.Text = TextManager.Instance.GetClientText(isSimple ? "CODE_701" : "CODE_700");
        labelDesc.Text = TextManager.Instance.GetClientText(isSimple ? "CODE_704" : "CODE_703");
    }

    protected override void Enabled() => UtilFunc.SetTitle(labelTitle, iconTitleDecoLeft, iconTitleDecoRight, 15, true);

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_tab");
        Parent.Load(MoveMode, 0.2f);
    }

    /// <summary>Keeps the choice for the options, from which the player came.</summary>
    public void SaveMoveMode()
    {
        // Outside the options a second touch on the chosen card has no effect, and the panel stays
        // open.
        if (!UIManager.Instance.IsOptionActive())
            return;
        Parent.Object.Active = false;
        BtnOptionMenu.ChooseMoveMode(MoveMode);
    }

    public void SetGrayScale(bool bOnOff) => Image.Grey = bOnOff;
}
