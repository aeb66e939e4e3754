namespace Cairnwake.Game;

/// <summary>Covers the screen with tiles that grow, column after column, and uncovers it as they shrink again.</summary>
[Screen("FadeUI")]
public sealed class UI_Battle_FadeInOut : Component
{
    /// <summary>From one side to the other, or from the middle and towards it.</summary>
    public enum eTYPE { eNONE, eCENTER }

    const int WIDTH_COUNT = 14, HEIGHT_COUNT = 8, SIZE = 72;
    const float TERM = 98.6f;

    /// <summary>So large each tile overlaps its neighbours.</summary>
    const float Closed = 2;

    [FromLayout] public Widget SpriteParent;

    /// <summary>The columns, each from above.</summary>
    readonly List<List<Pose>> m_SpriteDic = [];

    Routine? running;

    protected override void Created()
    {
        for (int column = 0; column < WIDTH_COUNT; column++)
        {
            List<Pose> tiles = [];
            for (int row = 0; row < HEIGHT_COUNT; row++)
            {
                Picture tile = ResourceManager.CreateInstance<Picture>("MainMenu", "FadeSprite")!;
                tile.Object.SetParent(SpriteParent.Object, false);
                tile.Pose.Position = new Vector3(column, -row, 0) * TERM;
                tile.Width = tile.Height = SIZE;
                tiles.Add(tile.Pose);
            }
            m_SpriteDic.Add(tiles);
        }
        Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
    }

    /// <summary>2 covers the screen at once.</summary>
    public void Init(float scaleValue)
    {
        running?.Stop();
        ScreenManager screen = ScreenManager.Instance; // it may have been resized since the last time
        Pose.Position = new Vector3(-(screen.AddWidth / 2), screen.GetAddHeight(), 1100);
        SpriteParent.Pose.Scale = new Vector3(screen.UIWidth / ScreenManager.STANDARD_WIDTH);
        Object.Active = true;
        SetAllScale(scaleValue);
    }

    public void SetAllScale(float fScale)
    {
        foreach (Pose tile in m_SpriteDic.SelectMany(column => column))
        {
            tile.StopMoves();
            tile.Scale = new Vector3(fScale);
        }
    }

    /// <summary>Uncovers; over when nothing of it is left on the screen.</summary>
    public Routine FadeIn(eTYPE type)
    {
        Init(Closed);
        return running = Run(Change(type == eTYPE.eCENTER ? FromMiddle : FromRight, type, 0));
    }

    /// <summary>Covers; over when nothing else is seen any more.</summary>
    public Routine FadeOut(eTYPE type)
    {
        Init(0);
        return running = Run(Change(type == eTYPE.eCENTER ? FromMiddle.Reverse() : FromRight.Reverse(), type, Closed));
    }

    static IEnumerable<int[]> FromRight => Enumerable.Range(0, WIDTH_COUNT).Reverse().Select(column => new[] { column });

    static IEnumerable<int[]> FromMiddle => Enumerable.Range(0, WIDTH_COUNT / 2).Select(step => new[] { WIDTH_COUNT / 2 - 1 - step, WIDTH_COUNT / 2 + step });

    Steps Change(IEnumerable<int[]> steps, eTYPE type, float scale)
    {
        (float seconds, float pause) = type == eTYPE.eCENTER ? (0.4f, 0.08f) : (0.7f, 0.04f);
        foreach (int[] columns in steps)
        {
            foreach (Pose tile in columns.SelectMany(column => m_SpriteDic[column]))
                tile.ScaleTo(scale, seconds);
            yield return Wait.Game(pause);
        }
        yield return Wait.Game(seconds);
        Object.Active = scale > 0;
    }

    [Sample]
    void Sample() => FadeIn(eTYPE.eCENTER);
}
