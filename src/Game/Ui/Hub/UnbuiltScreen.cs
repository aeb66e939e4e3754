namespace Cairnwake.Game;

/// <summary>
/// A screen that is still to be built. Nobody ever sees it: whoever opens it gets a notice, and the state of the town's
/// menu that shows it is refused. To build it, derive it from <see cref="Component"/> and draw the layout that it names.
/// </summary>
public abstract class UnbuiltScreen : Component
{
    static readonly PerWorld<bool> counted = new();

    /// <summary>For tests of the ways between screens, which lead through the empty ones too.</summary>
    public static bool CountAsBuilt { get => counted.Value; set => counted.Value = value; }

    internal static bool Is(Type screen) => screen.IsSubclassOf(typeof(UnbuiltScreen)) && !CountAsBuilt;

    protected override void Enabled()
    {
        if (CountAsBuilt)
            return;
        Object.Active = false;
        Tell(GetType());
    }

    internal static void Tell(Type screen) => Tell(screen.Name, isWanted: !screen.IsSubclassOf(typeof(UnbuiltPart)));

    /// <summary>A battle isn't stopped for it.</summary>
    internal static void Tell(string what, bool isWanted = true)
    {
        World.Current.Log.Info($"{what} is not built yet");
        if (isWanted && TQSceneManager.Instance.CurrentScene is not SceneDungeon)
            DialogManager.Notice(TextManager.Instance.GetClientText("NOT_BUILT_YET"));
    }
}

/// <summary>
/// On a button, names the class of the screen that it opens. While that is to be built, the button is grey and has a
/// lock on it; the notice comes when it is pressed all the same.
/// </summary>
public sealed class UnbuiltLock : Component
{
    public string Screen = "";

    /// <summary>Not for one that also shows something.</summary>
    public bool IsGrey = true;

    protected override void Created()
    {
        Type screen = Type.GetType($"{typeof(UnbuiltScreen).Namespace}.{Screen}") ?? throw new InvalidDataException($"There is no screen {Screen}");
        if (!UnbuiltScreen.Is(screen))
            return;
        int depth = 0;
        foreach (Picture picture in Object.AllBelow<Picture>())
        {
            picture.Grey |= IsGrey;
            depth = Math.Max(depth, picture.Depth);
            if (picture.Image.StartsWith("mark-"))
                picture.Alpha = 0; // nobody can go and see what is new there
        }
        Widget? button = Get<Widget>();
        Picture sign = new SceneObject("lock", Object).Add<Picture>();
        float size = button == null ? 34 : Math.Clamp(button.Height / 2, 20, 34);
        (sign.Image, sign.Width, sign.Height, sign.Depth) = ("icon-lock", (int)size, (int)size, depth + 1);
        if (button != null)
            sign.Pose.Position = new Vector3(button.Area.Right - size / 2, button.Area.Y + size / 2, 0);
    }
}

/// <summary>One that comes by itself, not when a player asks for it. So it stays away without a word.</summary>
public abstract class UnbuiltPart : UnbuiltScreen;
