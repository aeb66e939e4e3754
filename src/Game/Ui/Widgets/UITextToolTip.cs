namespace Cairnwake.Game;

/// <summary>A short text beside what was touched. It closes when something else is.</summary>
[Screen("ui_text_tooltip", ScreenPlace.Front)]
public sealed class UITextToolTip : Component
{
    const float Small = 0.8f, Opening = 0.3f;

    // Room for the marker before the text.
    const string Indent = "    ";

    [FromLayout] public Picture icon, bg;
    [FromLayout] public Label labelText;
    public Curve ease = Curve.BackOut;
    Routine? closing;

    /// <summary>Opens at a place in the world, on the side where the screen has more room.</summary>
    public void SetText(float position_x, float position_y, float position_z, string text)
    {
        Pose.StopMoves();
        if (text.Length == 0)
            return;
        SoundManager.PlayUi("se_button");
        Pose.Scale = new Vector3(Small, Small, 1);
        Object.Active = true;
        labelText.Text = Indent + text;

        int space = labelText.LineSpacing;
        int width = bg.Width = labelText.Width + 2 * space;
        int height = bg.Height = labelText.Height + 2 * space - space / 2;
        labelText.Pose.Position = new Vector3(labelText.Width * -0.5f, height * 0.5f - space, 0);
        icon.Pose.Position = labelText.Pose.Position + new Vector3(2, -3, 0);
        Pose.Position = new Vector3(
            position_x + (position_x >= 0 ? -1 : 1) * (width / 2),
            position_y + (position_y > 0 ? -1 : 1) * (height / 2),
            position_z);

        Pose.ScaleTo(1, Opening, ease);
        closing?.Stop();
        closing = Run(Close(new Aside(Object)));
    }

    Steps Close(Aside aside)
    {
        while (!aside.IsTouched)
            yield return Wait.Frame;
        Object.Active = false;
    }

    /// <summary>Opens it beside a button with a name and what there is to say about it.</summary>
    internal static void Open(Component button, string key, string between, Vector3 offset = default)
    {
        TextManager texts = TextManager.Instance;
        Vector3 at = button.Pose.WorldPosition + offset;
        UIManager.Instance.UITextToolTip.SetText(at.X, at.Y, at.Z,
            $"[{ColorPalette.UIBaseColor3_16}]{texts.GetClientText("STAT_NAME_" + key)}[-]{between}\r\n{texts.GetClientText("STAT_TIP_" + key)}");
    }

    [Sample]
    void Sample() => SetText(-200, 100, 0, $"[{ColorPalette.UIBaseColor3_16}]Guard[-]\r\nSo much of a blow does not get through. What pierces armour ignores it.");
}

/// <summary>Tells what an attribute of attacks means.</summary>
public sealed class BtnAttrTooltip : Component
{
    [FromLayout] public Picture icon;
    public BattleAttribute.eTYPE Type;

    public void Load(BattleAttribute.eTYPE type)
    {
        Type = type;
        icon.Image = UtilFunc.GetMoveAttrResName(type);
    }

    protected override void Clicked() => UITextToolTip.Open(this, $"{Type}"[1..], "");
}

/// <summary>Tells what a value of a hero means.</summary>
public sealed class BtnStatTooltip : Component
{
    public eSTATUS Type;

    protected override void Clicked() => UITextToolTip.Open(this, $"{Type}"[1..], " ");
}

/// <summary>Tells what the letter of a rune means.</summary>
public sealed class BtnRatingTooltip : Component
{
    protected override void Clicked() => UITextToolTip.Open(this, "RUNE_RATING", "");
}
