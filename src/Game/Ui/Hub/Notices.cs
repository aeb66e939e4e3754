/*
 * Shows two short-lived messages: a banner for something done and a bar for a change in a hero's
 * power. Each is driven by a routine that slides and fades it in, waits in game time and takes it
 * away again. Animate_C only switches its object off, so the banner can be shown again, while
 * Count destroys its own. For the power bar Init has to run before Load, which starts the count.
 */
namespace Cairnwake.Game;

/// <summary>A banner that slides in at the top, says that something is done, and goes.</summary>
public sealed class UINotification : Component
{
    public const float START_Y = 410, WAIT_Y = 310, END_Y = 250;
    const float Slide = 0.5f;

    [FromLayout] public Label labelTitle, labelText;
    Pose trans = null!;
    Panel panel = null!;

    public bool isAnimating { get; private set; }

    protected override void Created() => (trans, panel) = (Pose, Get<Panel>()!);

    public void SetText(string title, string text) => (labelTitle.Text, labelText.Text) = (title, text);

    /// <summary>One that is sliding already starts from the top again, and goes when it would have gone.</summary>
    public void Animate(float waitTime)
    {
        Object.Active = true;
        trans.StopMoves();
        trans.Position = At(START_Y);
        // A second routine beside the first would also switch the object off at its own time. When
        // one is running, the new waitTime is therefore not used.
        if (!isAnimating)
            Run(Animate_C(waitTime));
    }

    Steps Animate_C(float waitTime)
    {
        isAnimating = true;
        trans.MoveTo(At(WAIT_Y), Slide, Curve.SineInOut);
        panel.FadeTo(1, Slide);
        yield return Wait.Game(Slide);
        Sparkle();
        // The slide in counts towards waitTime, the slide out does not: with waitTime 3 the banner
        // slides for 0.5 s, stands for 2.5 s and is off after 3.5 s.
        yield return Wait.Game(waitTime - Slide);
        trans.MoveTo(At(END_Y), Slide, Curve.SineInOut);
        panel.FadeTo(0, Slide);
        yield return Wait.Game(Slide);
        isAnimating = false;
        Object.Active = false;
    }

    void Sparkle()
    {
        ParticleEffect? effect = ObjectFactory.ActiveAutoParticleEffect("UIEffect", "eff_UI_noti_achievement", true);
        if (effect == null)
            return;
        effect.Object.Parent = Object;
        effect.Object.SetLayerOfAll(Object.Layer);
        effect.Pose.Position = default;
        effect.Pose.Scale = new Vector3(0.8f, 0.8f, 1);
        effect.SetSortOrder(panel.Order - 1); // out from behind, for the text is to be read
    }

    static Vector3 At(float y) => new(0, y, 1100);

    [Sample]
    void Sample()
    {
        SetText("Quest done", "Seven crows less over the Whispering Wood");
        Animate(100);
    }
}

/// <summary>Counts a hero's power from what it was to what it is, and goes.</summary>
public sealed class UINotiPowerChange : Component
{
    const int Ticks = 5;
    const float Fade = 0.3f;

    [FromLayout] public Picture bg;
    [FromLayout] Picture icon;
    [FromLayout] public Label labelTitle, labelText;
    int beforePower, afterPower, addPower, tickPower;
    string addColor = "", oper = "";

    protected override void Created() => Object.Active = false;

    /// <summary>
    /// Puts the bar unseen at -250, from where Count moves it to -200 and at the end to -150.
    /// </summary>
    public void Init()
    {
        beforePower = afterPower = addPower = tickPower = 0;
        bg.Alpha = 0;
        bg.Pose.Position = new Vector3(0, -250, 0);
    }

    public void Load(string title, int beforePower, int afterPower)
    {
        (this.beforePower, this.afterPower) = (beforePower, afterPower);
        labelTitle.Text = $"[{ColorPalette.UIBaseColor3_16}]{title}";
        addPower = afterPower - beforePower;
        // Whole division drops the rest: 1188 to 1250 gives 62 / 5 = 12, so Count shows 1200,
        // 1212, 1224, 1236 and then afterPower, 1250, itself. A change of less than 5 either way
        // gives 0, and the end value stands from the start.
        tickPower = addPower / Ticks;
        (oper, addColor) = addPower >= 0 ? ("+", ColorPalette.STAT_GREEN_COLOR_16) : ("", ColorPalette.STAT_RED_COLOR_16);
        Show(tickPower == 0 ? afterPower : beforePower);
        Object.Active = true;
        Run(Count());
    }

    void Show(int power)
    {
        labelText.Text = $"{UtilFunc.CommaNumberString(power)}[{addColor}] ({oper}{UtilFunc.CommaNumberString(addPower)})";
        UtilFunc.CenterText(6, icon, labelText);
    }

    Steps Count()
    {
        bg.FadeTo(1, Fade);
        bg.Pose.MoveYTo(-200, Fade, Curve.SineInOut);
        yield return Wait.Game(0.25f);
        if (tickPower == 0)
        {
            yield return Wait.Game(2);
        }
        else
        {
            for (int i = 1; i <= Ticks; i++)
            {
                Show(i == Ticks ? afterPower : beforePower + i * tickPower);
                yield return Wait.Game(0.05f);
            }
            // With the 5 ticks of 0.05 s this makes 2 s, as long as the branch without counting.
            yield return Wait.Game(1.75f);
        }
        bg.FadeTo(0, Fade);
        bg.Pose.MoveYTo(-150, Fade, Curve.SineInOut);
        // Longer than Fade, so the bar has faded out before it is destroyed.
        yield return Wait.Game(0.4f);
        Object.Destroy();
    }

    [Sample]
    void Sample()
    {
        Init();
        Load("Rowan", 1188, 1250);
    }
}
