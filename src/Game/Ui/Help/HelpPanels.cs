namespace Cairnwake.Game;

/// <summary>The tips of one kind, as they lie in the tips dialog.</summary>
public abstract class BaseHelpPanel : Component
{
    [FromLayout(Optional = true)] public Label[] labelText = [];

    /// <summary>The page that is shown, from 0.</summary>
    public int step { get; set; }

    public int MaxPage = 1;

    /// <summary>As whoever opened the tips said.</summary>
    public bool IsClick { get; set; }

    /// <summary>Fills the labels with the texts that are numbered from 1 behind a name.</summary>
    public void SetText(string type)
    {
        for (int i = 0; i < labelText.Length; i++)
            labelText[i].Text = $"[{ColorPalette.UIBaseColor_16}]{TextManager.Instance.GetClientText($"{type}_{i + 1}")}";
    }

    public virtual void Load(int step) { }
}

/// <summary>Has an object for each page, which may move.</summary>
public sealed class UIHelpBasicPanel : BaseHelpPanel
{
    [FromLayout(Optional = true)] public SceneObject[] layoutStep = [];

    /// <summary>How the names of its texts begin.</summary>
    public string RES_TEXT_CODE = "";

    protected override void Created()
    {
        if (RES_TEXT_CODE.Length > 0)
            SetText(RES_TEXT_CODE);
    }

    public override void Load(int step)
    {
        for (int i = 0; i < Math.Min(MaxPage, layoutStep.Length); i++)
            layoutStep[i].Active = i == step;
        if (step < layoutStep.Length && layoutStep[step].Get<UIHelpPanel>().Alive() is { } page)
            page.StartAni(step);
    }
}

/// <summary>A page whose parts come one after the other, or on which one part stands out from the others.</summary>
public sealed class UIHelpPanel : Component
{
    const float ANI_TIME = 0.15f;

    /// <summary>0: one after the other; 1: one stands out.</summary>
    public int eAniType;

    [FromLayout(Optional = true)] public Widget[] wedget = [];
    [FromLayout(Optional = true)] public UIHelpProp[] props = [];

    public void StartAni(int step)
    {
        UIManager.Instance.UIHelpDialog.IsEndAnimation = false;
        if (eAniType == 0)
            foreach (Widget part in wedget)
            {
                part.Colour = Colour.White with { A = 0 };
                if (part.Get<UIHelpProp>().Alive() is { } prop)
                    prop.Init();
            }
        Run(Ani_C(step));
    }

    Steps Ani_C(int step)
    {
        if (eAniType == 0)
        {
            foreach (Widget part in wedget)
            {
                part.FadeTo(1, ANI_TIME);
                yield return Wait.Game(ANI_TIME);
            }
        }
        else if (props.Length > 0)
        {
            foreach (UIHelpProp prop in props)
                prop.Animatio(step);
            yield return Wait.Game(ANI_TIME);
            if (wedget.Length > 0)
                wedget[0].FadeTo(1, ANI_TIME);
        }
        UIManager.Instance.UIHelpDialog.IsEndAnimation = true;
    }
}

/// <summary>A named part of a page. On its own page it lights up, on the others it steps back into the dark.</summary>
public sealed class UIHelpProp : Component
{
    const float ANI_TIME = 0.15f;

    [FromLayout] public Widget onWidget, sizeWidget, Widget;
    [FromLayout] public Widget[] alphaWidget;
    [FromLayout] public Label labelName;

    /// <summary>Its own page.</summary>
    public int ActionStep;

    /// <summary>How bright and how large it is in the dark.</summary>
    public float alphaVal = 0.5f, scaleVal = 0.9f;

    public float initScale = 1;

    public void Init()
    {
        sizeWidget.Pose.StopMoves();
        sizeWidget.Pose.Scale = new Vector3(initScale, initScale, 0);
        onWidget.Colour = Widget.Colour = Colour.White with { A = 0 };
        foreach (Widget widget in alphaWidget)
            widget.Colour = Colour.White;
        labelName.Colour = Colour.White;
    }

    public void Animatio(int step)
    {
        if (step == ActionStep)
        {
            foreach (Widget widget in alphaWidget)
                widget.FadeTo(0, ANI_TIME);
            onWidget.FadeTo(1, ANI_TIME);
            labelName.ColourTo(Colour.White, ANI_TIME);
            return;
        }
        Colour dark = new(alphaVal, alphaVal, alphaVal, 1);
        foreach (Widget widget in alphaWidget)
            widget.ColourTo(dark, ANI_TIME);
        if (alphaWidget.Length > 0)
            sizeWidget.Pose.ScaleTo(scaleVal, ANI_TIME);
        onWidget.ColourTo(Colour.White with { A = 0 }, ANI_TIME);
        labelName.ColourTo(dark, ANI_TIME);
    }
}
