namespace Cairnwake.Engine;

/// <summary>
/// Plays one part of an effect: some pieces that appear, fly and vanish. Where they are follows from the time and a seed
/// alone. So nothing is stepped from frame to frame, it is over at its time whether or not anyone looks, and it looks
/// the same from the same seed.
/// </summary>
public sealed class Effect : Placed
{
    /// <summary>How flat a circle on the ground looks, as the tiles do.</summary>
    const float GroundHeight = 0.6f;

    /// <summary>How wide the shapes are drawn, which the sizes count from.</summary>
    const float ShapeSize = 64;

    static readonly PerWorld<int> Plays = new();

    double start;
    float held;
    bool runs;

    // Where pieces appeared that stay there, and in which round.
    Vector3[] births = [];
    int[] rounds = [];

    internal EffectPart Part { get; set; } = null!;

    /// <summary>From its start until the last piece is gone, and for ever if it goes round.</summary>
    public bool IsPlaying => runs && (Part.Loops || Time < Delay + Duration);

    /// <summary>Until its first piece appears.</summary>
    public float Delay => Part.Delay;

    /// <summary>From then until the last one is gone; a round of what has no end.</summary>
    public float Duration => Part.Duration;

    /// <summary>What chance makes different from play to play. Each play takes another one, the same in every run of a world.</summary>
    public int Seed { get; set; }

    /// <summary>Game seconds since it was played.</summary>
    public float Time
    {
        get => runs ? (float)(World.Clock.Game - start) : held;
        set
        {
            held = value;
            start = World.Clock.Game - value;
        }
    }

    /// <summary>Goes on from where it was paused, or from the start.</summary>
    public void Play()
    {
        if (runs)
            return;
        if (held <= 0)
        {
            Seed = Plays.Value++;
            Array.Clear(rounds);
        }
        Time = held;
        runs = true;
    }

    public void Pause()
    {
        held = Time;
        runs = false;
    }

    /// <summary>Shows nothing any more and is back at its start.</summary>
    public void Stop()
    {
        runs = false;
        held = 0;
    }

    protected override bool IsVisible => (runs ? IsPlaying : held > 0) && base.IsVisible;

    protected override void Paint(Painter painter)
    {
        float now = Time - Part.Delay + (Part is { Loops: true, Ready: true } ? Part.Every : 0);
        int count = (int)Part.Count;
        for (int i = 0; i < count; i++)
        {
            float age = now - Part.Over * i / count;
            if (age < 0)
                return;
            int round = Part.Loops ? (int)(age / Part.Every) : 0;
            age -= round * Part.Every;
            float life = Part.Time * (1 - Part.Mixed * Random(i, round, 0));
            if (age < life)
                Paint(painter, i, round, age / life);
        }
    }

    /// <summary>One piece, at a part of its life.</summary>
    void Paint(Painter painter, int index, int round, float life)
    {
        (string body, string lit) = Part.Pictures[index % Part.Pictures.Length];
        if (World.Assets.Sprite(body) is not { } sprite)
            return;
        float size = Part.Size / ShapeSize * (1 - Part.Mixed * Random(index, round, 1)) * At(Part.Grow, life);
        float width = size * Part.Wide * At(Part.Widen, life), height = size * Part.Tall * At(Part.Heighten, life), alpha = At(Part.Fade, life);
        if (width == 0 || height == 0 || alpha <= 0)
            return;
        Vector2 place = PlaceOf(index, round, life);
        float turn = Part.Turn + Part.Tumble * Random(index, round, 2) + Part.Spin * Pace(life);
        if (Part.Along)
        {
            Vector2 way = PlaceOf(index, round, life + 0.01f) - PlaceOf(index, round, life - 0.01f);
            // What circles or stands still points away from the middle.
            bool flies = Part.Orbit == 0 && way.LengthSquared() > 1e-4f;
            turn += (flies ? MathF.Atan2(way.Y, way.X) * 180 / MathF.PI : AngleOf(index, round, life)) - 90;
        }
        (float sin, float cos) = MathF.SinCos(turn * MathF.PI / 180);
        float flat = Part.Lies ? GroundHeight : 1;
        Matrix4x4 to = new(cos * width, sin * width * flat, 0, 0, -sin * height, cos * height * flat, 0, 0, 0, 0, 1, 0, place.X, place.Y, 0, 1);
        to *= Pose.ToWorld;
        if (Part.Stays)
            to.Translation += BirthOf(index, round) - Pose.WorldPosition;

        painter.Sprite(sprite, to, Around(sprite), Shade(Part.Colour, alpha), Look, passes: true);
        if (World.Assets.Sprite(lit) is { } light)
            painter.Sprite(light, to, Around(light), Shade(Part.Light, alpha), Look, passes: true);
    }

    Vector2 PlaceOf(int index, int round, float life)
    {
        float pace = Pace(life);
        (float sin, float cos) = MathF.SinCos(AngleOf(index, round, life) * MathF.PI / 180);
        float away = Part.Round + Part.Out * pace * (1 - Part.Mixed * Random(index, round, 3));
        Vector2 place = new Vector2(cos, sin) * away + Part.Area * new Vector2(Random(index, round, 4) - 0.5f, Random(index, round, 5) - 0.5f);
        if (Part.OnGround)
            place.Y *= GroundHeight;
        place += Part.At + Part.Shift + Part.Move * pace;
        place.Y -= Part.Drop * life * life;
        if (Part.Sway != 0)
            place.X += Part.Sway * MathF.Sin((life * 1.5f + Random(index, round, 6)) * 2 * MathF.PI);
        return place;
    }

    /// <summary>In which direction from the middle a piece is: they share the fan evenly, the looser the less.</summary>
    float AngleOf(int index, int round, float life) =>
        Part.From + Part.Fan * ((index + 0.5f + Part.Loose * (Random(index, round, 7) - 0.5f)) / Part.Count - 0.5f) + Part.Orbit * life;

    float Pace(float life) => Part.Quick == 1 ? life : 1 - MathF.Pow(Math.Max(0, 1 - life), Part.Quick);

    Vector3 BirthOf(int index, int round)
    {
        if (births.Length == 0)
            (births, rounds) = (new Vector3[(int)Part.Count], new int[(int)Part.Count]);
        if (rounds[index] != round + 1)
            (births[index], rounds[index]) = (Pose.WorldPosition, round + 1);
        return births[index];
    }

    Colour Shade(Colour colour, float alpha) => colour * Tint with { A = colour.A * Tint.A * alpha };

    /// <summary>From 0 to 1, always the same for the same piece, round and use.</summary>
    float Random(int index, int round, int use)
    {
        uint mixed = (uint)(Seed * 747796405 + index * 668265263 + round * 374761393 + use * 1274126177);
        mixed = (mixed ^ mixed >> 15) * 0x2c1b3c6d;
        mixed = (mixed ^ mixed >> 12) * 0x297a2d39;
        return ((mixed ^ mixed >> 15) & 0xffffff) / (float)0x1000000;
    }

    /// <summary>The value of a course at a part of the way; one without values is 1 throughout.</summary>
    static float At(float[] course, float part)
    {
        if (course.Length == 0)
            return 1;
        float place = Math.Clamp(part, 0, 1) * (course.Length - 1);
        int before = (int)place;
        return before + 1 >= course.Length ? course[^1] : course[before] + (course[before + 1] - course[before]) * (place - before);
    }

    static Area Around(Sprite sprite) => new(-sprite.Origin.X, sprite.Origin.Y - sprite.Height, sprite.Width, sprite.Height);
}
