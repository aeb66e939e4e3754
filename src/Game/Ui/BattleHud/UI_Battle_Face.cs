/*
 * Draws one place in a row of turns, as a fighter's face or as a turn number, and animates it. An
 * Init picks the mode and has to come before Appear or a Disappear, because these fade the
 * background that the mode shows. Leaving ends with the object pushed into the caller's pool. A
 * click on a living owner's face offers that owner to the acting fighter's state.
 */
namespace Cairnwake.Game;

/// <summary>A face, or the number of a turn, for a row that goes from turn to turn. It turns over when the other is to be seen.</summary>
public sealed class UI_Battle_Face : Component
{
    const float FLIP_TIME = 0.15f, HALF_ROTATE_TIME = 0.3f, Aside = 70;

    [FromLayout] public Picture FaceBG, TurnBG, FaceSprite;
    [FromLayout] public Label TurnLabel;

    Routine? flip, rotate;

    /// <summary>
    /// Null in turn mode, and also after Init with a null owner.
    /// </summary>
    public BattleObject? Owner { get; private set; }
    /// <summary>
    /// Written only in turn mode; a face keeps the last number, so check TurnMode first.
    /// </summary>
    public int TurnCount { get; private set; }

    /// <summary>It shows a number.</summary>
    public bool TurnMode { get; private set; }

    Picture Shown => TurnMode ? TurnBG : FaceBG;

    public void Init(BattleObject? owner, bool bZeroScale)
    {
        Show(isTurn: false, bZeroScale);
        Owner = owner;
        if (owner == null)
            return;
        (FaceSprite.Image, FaceBG.Image, FaceBG.Colour) = (owner.GetSkinName(), owner.GetFaceBGName(), Colour.White);
    }

    public void Init(int turn, bool bZeroScale)
    {
        Show(isTurn: true, bZeroScale);
        (Owner, TurnCount, TurnLabel.Text, TurnBG.Colour) = (null, turn, $"{turn}", Colour.White);
    }

    void Show(bool isTurn, bool bZeroScale)
    {
        TurnMode = isTurn;
        (FaceBG.Object.Active, TurnBG.Object.Active) = (!isTurn, isTurn);
        // Zero width lets a later Flip open it: it stays at 0 for the first 0.15 s, then widens to
        // 1.
        Pose.Scale = new Vector3(bZeroScale ? 0 : 1, 1, 1);
    }

    public void Appear(Vector3 toPos)
    {
        Pose.Position = toPos - new Vector3(Aside, 0, 0);
        Shown.Alpha = 0;
        Shown.FadeTo(1, FLIP_TIME);
        MoveTo(toPos);
    }

    public void DisappearUp(CGameObjectPool<UI_Battle_Face> pool) => Disappear(new Vector3(0, Aside, 0), pool);

    public void DisappearRight(CGameObjectPool<UI_Battle_Face> pool) => Disappear(new Vector3(Aside, 0, 0), pool);

    void Disappear(Vector3 by, CGameObjectPool<UI_Battle_Face> pool)
    {
        // An inactive object skips the animation and goes back to the pool at once, so the caller
        // must let go of it either way.
        if (Object.ActiveInScene)
            Run(Leave());
        else
            pool.push(this);

        Steps Leave()
        {
            MoveTo(Pose.Position + by);
            Shown.FadeTo(0, FLIP_TIME);
            yield return Wait.Game(FLIP_TIME);
            pool.push(this);
        }
    }

    public void MoveTo(Vector3 toPos) => Pose.MoveTo(toPos, FLIP_TIME);

    public void Flip()
    {
        // The earlier run is stopped so that its delayed widening can't cut into the new
        // narrowing.
        flip?.Stop();
        flip = Run(Flip_C());
    }

    Steps Flip_C()
    {
        Pose.ScaleXTo(0, FLIP_TIME);
        yield return Wait.Game(FLIP_TIME);
        Pose.ScaleXTo(1, FLIP_TIME);
    }

    public void Refresh(int turn)
    {
        Init(turn, false);
        Rotate();
    }

    public void Refresh(BattleObject? owner)
    {
        Init(owner, false);
        Rotate();
    }

    void Rotate()
    {
        rotate?.Stop();
        rotate = Run(Rotate_C());
    }

    Steps Rotate_C()
    {
        Pose.Angles = default;
        Pose.TurnTo(new Vector3(0, 720, 0), HALF_ROTATE_TIME, Curve.Linear);
        yield return Wait.Game(2 * HALF_ROTATE_TIME);
        Pose.Angles = default;
    }

    protected override void Clicked()
    {
        // The tutorial call stands before the owner tests, so it hears of a click on a number too.
        if (!PlayManager.Instance.UpdateTutorialSituation(eTUTORIAL_SITUATION.eTOUCH_FACE_BUTTON, null) || Owner == null || !Owner.IsAlive())
            return;
        // Without a current state the comparison gives false, and the camera stays.
        if (TurnManager.Instance.CurrentTurnObject.Alive() is { } acting && acting.IsAlive() && acting.IsPlayerside(true, true)
            && acting.StateMachine.CurrentState?.Message(GlobalVariable.STR_MSG_SIMPLE_MODE, Owner) == true)
            BattleCamera.JumpTo(Owner.CameraFocus);
    }
}
