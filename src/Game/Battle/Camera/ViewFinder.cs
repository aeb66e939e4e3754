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
    const int Step = 18, Farthest = 21;

    /// <summary>How much it takes for a view to be better than one nearer to the middle.</summary>
    const double Welcome = 0.01, Half = -0.03, Nearness = 0.0003;

    /// <summary>Somebody half behind a button is worse than out of sight.</summary>
    enum Seen { No, Behind, Free }

    /// <param name="middle">What the camera looks at if that makes no difference.</param>
    /// <param name="wanted">All who matter, the first one most. For all of them it is worth to show a little more.</param>
    /// <param name="needed">So many of them are worth as much as there is.</param>
    /// <param name="welcome">Who else might be seen.</param>
    /// <param name="led">The hero whose buttons are shown, if the player leads one.</param>
    /// <param name="sizes">From the one that is liked best. The last one is only for those who are needed.</param>
    public static BattleView Find(DungeonCamera camera, Vector2 middle, Area[] wanted, int needed, Area[] welcome, BattleObject? led, float[] sizes)
    {
        Area[] covered = [.. PlayManager.Instance.Hud.Covers(led)];
        BattleView? enough = null;
        BattleView last = default;
        foreach (float size in sizes)
        {
            if (enough is not null && size == sizes[^1])
                break;
            (Vector2 place, int seen) = Find(camera, size, middle, wanted, welcome, covered);
            last = new BattleView(place, size);
            if (seen == wanted.Length)
                return last;
            if (seen >= needed)
                enough ??= last;
        }
        return enough ?? last;
    }

    /// <summary>The best place, and how many of the wanted are seen there before one is not.</summary>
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
                if (tried.Add(place) && Judge(place, most) is var (worth, seen) && worth > most)
                    (best, most, first) = (place, worth, seen);
            }
        return (best, first);

        // Each one counts more than all who are named after him, so most places are out of the question soon.
        (double Worth, int Seen) Judge(Vector2 place, double most)
        {
            double worth = -Vector2.Distance(place, middle) * Nearness, more = welcome.Length * Welcome;
            int seen = 0;
            for (int i = 0; i < wanted.Length; i++)
            {
                double weight = Math.Pow(2, wanted.Length - i);
                Seen how = Look(wanted[i], place, window, hidden);
                worth += how == Seen.Free ? weight : how == Seen.Behind ? Half : 0;
                seen += how == Seen.Free && seen == i ? 1 : 0;
                if (worth + weight + more <= most)
                    return (double.MinValue, 0);
            }
            foreach (Area one in welcome)
                worth += Look(one, place, window, hidden) switch { Seen.Free => Welcome, Seen.Behind => Half, _ => 0 };
            return (worth, seen);
        }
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
