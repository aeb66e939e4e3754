namespace Cairnwake.Game;

/// <summary>
/// A tab: what the tabs of all screens share, their look and how they slide in. Side tabs stand farther out when they are
/// chosen; those on the right are the left ones mirrored.
/// </summary>
public abstract class UITabBase : Component
{
    public enum eANI_TYPE { eLEFT, eRIGHT, eBUTTON, eHELP, eSMALL_BUTTON }

    /// <summary>How long screens wait before their first tab comes in, and between two of them, and how long one takes.</summary>
    public const float START_WAIT_TIME = 0.15f, WAIT_TIME = 0.08f, ANI_TIME = 0.4f;

    public float START_X = -625, ON_X = -565, OFF_X = -585;
    public eANI_TYPE AniType;

    [FromLayout] public Label labelText;
    protected Pose labelTrans = null!, _trans = null!;
    protected Picture bg = null!;
    protected Widget _widget = null!;

    public bool select { get; private set; }

    bool IsSide => AniType is eANI_TYPE.eLEFT or eANI_TYPE.eRIGHT;

    /// <summary>For subclasses to call when they are created.</summary>
    public virtual void Init()
    {
        (_trans, labelTrans) = (Pose, labelText.Pose);
        _widget = bg = Get<Picture>()!;
        Object.Add<BtnAnimation>().SetAnimation(BtnAnimation.eTYPE.eTAB, Object, null);
        if (AniType == eANI_TYPE.eRIGHT)
            (START_X, ON_X, OFF_X) = (-START_X, -ON_X, -OFF_X);
    }

    /// <summary>Comes in from the side.</summary>
    public void StartAni()
    {
        _trans.Position = new Vector3(START_X, _trans.Y, 0);
        _widget.Alpha = 0;
        Object.Active = true;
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
        if (IsSide)
            _trans.X = select ? ON_X : OFF_X;
    }

    Steps Enter()
    {
        yield return Wait.Frame;
        _trans.MoveXTo(select ? ON_X : OFF_X, ANI_TIME, Curve.BackOut);
        _widget.FadeTo(1, ANI_TIME);
    }
}
