/*
 * Turns the window's size in pixels into interface units, a camera viewport and margins at the
 * edges, which layout code reads from the properties. Load works them out and ends with
 * SetSafetyArea, which needs the new ScreenWidth and UIWidth to convert pixels into units.
 * EachFrame compares the window with the stored size, and on a change runs Load before the cameras
 * are set again. The getters only combine stored values.
 */
namespace Cairnwake.Game;

/// <summary>
/// The measures by which the whole interface lays itself out: 1280 by 720 units, wider on wide windows, with bars above
/// and below on tall ones, and the parts at the edges that a cut-out covers.
/// </summary>
public sealed class ScreenManager : MonoSingleton<ScreenManager>
{
    public const float STANDARD_WIDTH = 1280, STANDARD_HEIGHT = 720, STANDARD_WIDTH_RATE = 16, STANDARD_HEIGHT_RATE = 9;

    public int ScreenWidth { get; private set; }
    public int ScreenHeight { get; private set; }
    public int UIWidth { get; private set; }
    public int UIHeight { get; private set; }
    public int AddWidth { get; private set; }
    public int AddHeight { get; private set; }
    public int InGameWidth { get; private set; }
    public int InGameHeight { get; private set; }
    public float ScaleInGameWidth { get; private set; }
    public float ScaleInGameHeight { get; private set; } = 1;
    public float OrthoSizeInGame { get; private set; }
    public int SafetyLeftWidth { get; private set; }
    public int SafetyRightWidth { get; private set; }
    public int SafetyBottomHeight { get; private set; }
    public Area SafeArea { get; private set; }

    /// <summary>The viewport of every camera, in fractions of the window.</summary>
    public Area ResolutionRect { get; private set; } = new(0, 0, 1, 1);

    protected override void Created() => Object.Keep();

    /// <summary>Measures the window anew.</summary>
    public void Load()
    {
        ScreenWidth = World.Screen.Width;
        ScreenHeight = World.Screen.Height;
        ResolutionRect = new Area(0, 0, 1, 1);
        float w = ScreenWidth / STANDARD_WIDTH_RATE, h = ScreenHeight / STANDARD_HEIGHT_RATE;
        float extra = 0;
        if (w < h)
        {
            // At 1280 x 960 a 16:9 picture takes 720 pixels, so each bar is 240 / 960 / 2 = 0.125
            // and the viewport is 0.75 high.
            float bar = (ScreenHeight - STANDARD_HEIGHT / STANDARD_WIDTH * ScreenWidth) / ScreenHeight * 0.5f;
            ResolutionRect = new Area(0, bar, 1, 1 - 2 * bar);
        }
        else if (w > h)
        {
            // Surplus pixels divided by pixels per unit: 2400 x 1080 has 480 more than 1920, at
            // 1.5 per unit, so 320 units and a UIWidth of 1600.
            extra = (ScreenWidth - STANDARD_WIDTH_RATE * h) / (STANDARD_WIDTH_RATE * h / STANDARD_WIDTH);
        }
        AddWidth = (int)MathF.Round(extra);
        AddHeight = 0;
        InGameWidth = UIWidth = (int)MathF.Round(extra + STANDARD_WIDTH);
        InGameHeight = UIHeight = (int)STANDARD_HEIGHT;
        ScaleInGameWidth = UIWidth / STANDARD_WIDTH;
        World.Log.Info($"Window {ScreenWidth} x {ScreenHeight}, interface {UIWidth} x {UIHeight}");
        SetSafetyArea();
    }

    public void SetSafetyArea()
    {
        SafeArea = World.Screen.SafeArea;
        float unitsPerPixel = (float)UIWidth / ScreenWidth;
        int shift = Whole(SafeArea.Centre.X - ScreenWidth * 0.5f);
        float hidden = ScreenWidth - SafeArea.Width;
        // A safe area centred right of the middle means the left edge is covered, so the left
        // takes all the hidden width; when centred, each side takes half. With 90 of 2400 pixels
        // hidden at the left, shift is 45 and the left gets 60 of 1600 units.
        SafetyLeftWidth = shift >= 1 ? Whole(unitsPerPixel * hidden) : shift == 0 ? Whole(unitsPerPixel * hidden * 0.5f) : 0;
        SafetyRightWidth = shift <= -1 ? Whole(unitsPerPixel * hidden) : shift == 0 ? Whole(unitsPerPixel * hidden * 0.5f) : 0;
        if (SafeArea.Height < ScreenHeight)
            SafetyBottomHeight = Whole((float)UIHeight / ScreenHeight * (ScreenHeight - (int)SafeArea.Height));
    }

    /// <summary>How far a widget at the left or right edge may move outwards.</summary>
    public float GetAddWidth() => AddWidth * 0.5f - GetSafetyWidth();

    public float GetAddHeight() => AddHeight * 0.5f;

    /// <summary>
    /// The larger side counts for both, so left and right widgets move alike.
    /// </summary>
    public int GetSafetyWidth() => Math.Max(SafetyLeftWidth, SafetyRightWidth);

    protected override void EachFrame()
    {
        if (World.Screen.Width == ScreenWidth && World.Screen.Height == ScreenHeight)
            return;
        Load();
        CameraManager.Instance.SettingAllCameraResolution();
    }

    /// <summary>
    /// Halves go away from zero, so a shift of half a pixel already counts as 1 or -1.
    /// </summary>
    static int Whole(float value) => (int)MathF.Round(value, MidpointRounding.AwayFromZero);
}
