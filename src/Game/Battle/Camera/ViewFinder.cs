namespace Cairnwake.Game;

/// <summary>Where the camera stands, and half of the height that it shows.</summary>
public readonly record struct BattleView(Vector2 Place, float Size);

/// <summary>
/// Finds a view in which all who matter stand in the free part of the window: within its edges, and behind no button and no
/// title. Where not all fit, those who are named first do.
/// </summary>
static class ViewFinder
{
    /// <summary>How finely places are tried, and how far from the one that would do if nothing were hidden.</summary>
    const int Step = 18, Farthest = 29;

    /// <summary>How much it takes for a view to be better than one nearer to the middle.</summary>
    const double Welcome = 0.01, Half = -0.03, Nearness = 0.00001;

    /// <summary>Somebody half behind a button is worse than out of sight.</summary>
    enum Seen { No, Behind, Free }

    /// <param name="middle">What the camera looks at if that makes no difference.</param>
    /// <param name="wanted">All who matter, the first one most.</param>
    /// <param name="needed">So many of them are worth a view that shows much more; all are worth one that shows a little more.</param>
    /// <param name="welcome">Everybody else.</param>
    /// <param name="led">The hero whose buttons are shown, if the player leads one.</param>
    /// <param name="sizes">The first one at which they fit is taken, or else the last one.</param>
    public static BattleView Find(DungeonCamera camera, Vector2 middle, Area[] wanted, int needed, Area[] welcome, BattleObject? led, float[] sizes)
    {
        BattleView best = new(middle, DungeonCamera.DEFAULT_ORTHO_SIZE);
        Area[] covered = [.. PlayManager.Instance.Hud.Covers(led)];
        foreach (float size in sizes)
        {
            (Vector2 place, int seen) = Find(camera, size, middle, wanted, welcome, covered);
            best = new BattleView(place, size);
            if (seen >= (size == sizes[0] ? wanted.Length : needed))
                break;
        }
        return best;
    }

    static (Vector2 Place, int Seen) Find(DungeonCamera camera, float size, Vector2 middle, Area[] wanted, Area[] welcome, Area[] covered)
    {
        ScreenManager screen = ScreenManager.Instance;
        float scale = 2 * size / screen.UIHeight, zoom = size / DungeonCamera.DEFAULT_ORTHO_SIZE;
        Area window = Area.Around(default, screen.UIWidth * scale, screen.UIHeight * scale);
        Area[] hidden = [.. covered.Select(part => new Area(part.X * scale, part.Y * scale, part.Width * scale, part.Height * scale))];
        (Vector2 best, double most, int first) = (camera.CorrectPosition(middle, zoom), double.MinValue, 0);
        HashSet<Vector2> tried = [];
        for (int x = -Farthest; x <= Farthest; x++)
            for (int y = -Farthest; y <= Farthest; y++)
            {
                Vector2 place = camera.CorrectPosition(middle + Step * new Vector2(x, y), zoom);
                if (!tried.Add(place))
                    continue;
                // Each one counts more than all who are named after him.
                (double worth, int seen) = (-Vector2.Distance(place, middle) * Nearness, 0);
                for (int i = 0; i < wanted.Length; i++)
                {
                    Seen how = Look(wanted[i], place, window, hidden);
                    worth += how == Seen.Free ? Math.Pow(2, wanted.Length - i) : how == Seen.Behind ? Half : 0;
                    seen += how == Seen.Free && seen == i ? 1 : 0;
                }
                if (worth + welcome.Length * Welcome <= most)
                    continue;
                foreach (Area one in welcome)
                    worth += Look(one, place, window, hidden) switch { Seen.Free => Welcome, Seen.Behind => Half, _ => 0 };
                if (worth > most)
                    (best, most, first) = (place, worth, seen);
            }
        return (best, first);
    }

    static Seen Look(Area body, Vector2 place, Area window, Area[] hidden)
    {
        float left = body.X - place.X, bottom = body.Y - place.Y, right = left + body.Width, top = bottom + body.Height;
        if (right < window.X || top < window.Y || left > window.Right || bottom > window.Top)
            return Seen.No;
        foreach (Area part in hidden)
            if (left < part.Right && part.X < right && bottom < part.Top && part.Y < top)
                return Seen.Behind;
        return left < window.X || bottom < window.Y || right > window.Right || top > window.Top ? Seen.No : Seen.Free;
    }
}
