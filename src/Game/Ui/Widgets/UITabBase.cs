namespace Cairnwake.Game;

/// <summary>
/// A tab: what the tabs of all screens share, their look and how they slide in. Side tabs come out of the left edge of the
/// screen, or the right one, and stand farther out when they are chosen. A <see cref="TabGroup"/> holds those of one
/// screen together.
/// </summary>
public abstract class UITabBase : Component
{
    public enum eANI_TYPE { eLEFT, eRIGHT, eBUTTON, eHELP, eSMALL_BUTTON }

    /// <summary>How long screens wait before their first tab comes in, and between two of them, and how long one takes.</summary>
    public const float START_WAIT_TIME = 0.15f, WAIT_TIME = 0.08f, ANI_TIME = 0.4f;

    /// <summary>Of side tabs, in the narrowest window: where one comes from, and where it stands.</summary>
    public float START_X = -625, ON_X = -565, OFF_X = -585;

    public eANI_TYPE AniType;

    [FromLayout] public Label labelText;
    AtEdge? edge;
    Tween? fade, slide;

    public bool select { get; private set; }

    // Screens choose a tab before they are shown, and so before it is created.
    protected Picture bg => Get<Picture>()!;

    bool IsSide => AniType is eANI_TYPE.eLEFT or eANI_TYPE.eRIGHT;

    float RestX => (select ? ON_X : OFF_X) + EdgeX;

    float EdgeX => edge == null ? 0 : edge.Moved;

    protected override void Created() => Init();

    /// <summary>Those on the right are the left ones mirrored.</summary>
    public virtual void Init()
    {
        Object.GetOrAdd<BtnAnimation>().SetAnimation(BtnAnimation.eTYPE.eTAB, Object, null);
        if (!IsSide)
            return;
        if (AniType == eANI_TYPE.eRIGHT)
        {
            (START_X, ON_X, OFF_X) = (-START_X, -ON_X, -OFF_X);
            bg.FlipX = true;
            labelText.Pose.X *= -1;
        }
        edge = Object.GetOrAdd<AtEdge>();
        edge.side = AniType == eANI_TYPE.eRIGHT ? AtEdge.eSIDE.eRIGHT : AtEdge.eSIDE.eLEFT;
        edge.Keep();
        Pose.X = RestX;
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_tab");
        Open();
    }

    /// <summary>Shows what the tab stands for. Its screen then chooses it.</summary>
    protected virtual void Open() { }

    /// <summary>Comes in from the side.</summary>
    public void StartAni()
    {
        bg.Alpha = 0;
        Object.Active = true;
        if (IsSide)
            Pose.Position = new Vector3(START_X + EdgeX, Pose.Y, 0);
        Run(Enter());
    }

    public void Select(bool select)
    {
        this.select = select;
        bg.Image = AniType switch
        {
            eANI_TYPE.eBUTTON => select ? "UI_Button_Orange" : "UI_Button_Black",
            eANI_TYPE.eHELP => select ? "Btn_Tab3_LightBrown" : "Btn_Tab3_Brown",
            eANI_TYPE.eSMALL_BUTTON => select ? "Btn_Tab_Orange" : "Btn_Tab_Grey",
            _ => select ? "Btn_SideTab_Yellow" : "Btn_SideTab_Brown",
        };
        labelText.Colour = select ? ColorPalette.UIBaseColor : ColorPalette.UITabTextOffColor;
        labelText.Outline = select ? ColorPalette.UIBaseColor2 : ColorPalette.UITabTextOffEffectColor;
        Object.GetOrAdd<TouchBox>().On = !select; // the chosen tab can't be chosen again
        if (!IsSide)
            return;
        slide?.Stop(); // or one that is chosen while it comes in would stand where it should have before
        Pose.X = RestX;
    }

    /// <summary>One that was still coming in when its screen closed is there when that opens again.</summary>
    protected override void Disabled()
    {
        Pose.StopMoves();
        fade?.Stop();
        bg.Alpha = 1;
        if (IsSide)
            Pose.X = RestX;
    }

    Steps Enter()
    {
        yield return Wait.Frame;
        if (IsSide)
            slide = Pose.MoveXTo(RestX, ANI_TIME, Curve.BackOut);
        fade = bg.FadeTo(1, ANI_TIME);
    }
}
