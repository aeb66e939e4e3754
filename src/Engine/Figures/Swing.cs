namespace Cairnwake.Engine;

/// <summary>
/// A bone that trails behind what carries it: a cape, a braid, a tail. Its movement is worked out once for each clip and
/// becomes part of it, so a moment of a clip looks the same however one comes there.
/// </summary>
sealed record Swing(int Bone, float Length)
{
    const float Rate = 30;

    /// <summary>It lies on the ground and doesn't hang through.</summary>
    const float Floor = 40;

    /// <summary>How often it would swing in a second, and how soon that dies down (1: at once).</summary>
    public float Speed { get; init; } = 2;
    public float Damp { get; init; } = 0.4f;

    /// <summary>How much it hangs down by its weight, whichever way its parent is turned.</summary>
    public float Hang { get; init; }

    /// <summary>It grows upwards from its joint, like a snake's tail; others hang.</summary>
    public bool Stands { get; init; }

    /// <summary>Bends sideways with its upper edge in place, instead of turning about its joint.</summary>
    public bool Leans { get; init; }

    public static void Add(FigureData data, Clip clip, bool loops)
    {
        if (clip.Length == 0)
            return;
        // One that hangs on another trails behind that one's trailing.
        foreach (Swing swing in data.Swings)
            swing.AddTo(data, clip, loops);
    }

    void AddTo(FigureData data, Clip clip, bool loops)
    {
        int steps = Math.Max(2, (int)MathF.Ceiling(clip.Length * Rate));
        float step = clip.Length / steps;
        int target = Bone * FigurePose.Channels + (int)(Leans ? BoneChannel.Lean : BoneChannel.Turn);
        FigurePose pose = new(data);
        float[] authored = new float[steps + 1];
        Vector2[] joints = new Vector2[steps + 1], ways = new Vector2[steps + 1], ends = new Vector2[steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            pose.Reset();
            clip.Pose(pose, i * step);
            pose.Solve();
            authored[i] = pose.Values[target];
            joints[i] = pose.Places[Bone].Translation;
            ways[i] = Vector2.Normalize(Vector2.TransformNormal(new Vector2(0, Stands ? 1 : -1), pose.Places[Bone]) + new Vector2(0, 0.001f));
            ends[i] = OffTheFloor(joints[i] + Vector2.Normalize(Vector2.Lerp(ways[i], new Vector2(0, -1.001f), Hang)) * Length, joints[i]);
        }

        Vector2 end = ends[0], speed = Vector2.Zero;
        List<CurveKey> keys = [];
        // A loop goes round once before it counts, so that its end meets its beginning.
        for (int i = loops ? -steps : 0; i <= steps; i++)
        {
            int now = i < 0 ? i + steps : i;
            if (i >= 0)
            {
                Vector2 way = ways[now], there = end - joints[now];
                float off = MathF.Atan2(way.X * there.Y - way.Y * there.X, Vector2.Dot(way, there));
                float widest = Leans ? 0.55f : 0.9f;
                off = MathF.Tanh(off / widest) * widest;
                off = Leans ? -MathF.Tan(off) : off * 180 / MathF.PI;
                keys.Add(new CurveKey(now * step, authored[now] + off, KeyEase.Flow));
            }
            if (i == steps)
                break;
            Follow(ref end, ref speed, ends[now], ends[now + 1], step);
            // However sudden the movement, it neither stretches nor shrinks.
            Vector2 away = end - joints[now + 1];
            end = OffTheFloor(joints[now + 1] + away / Math.Max(1, away.Length()) * Length, joints[now + 1]);
        }
        if (loops)
            keys[^1] = keys[^1] with { Value = keys[0].Value };
        clip.Curves.RemoveAll(curve => curve.Target == target);
        clip.Curves.Add(new ClipCurve(target, keys, loops));
    }

    static Vector2 OffTheFloor(Vector2 end, Vector2 joint) => end with { Y = Math.Max(end.Y, Math.Min(Floor, joint.Y)) };

    void Follow(ref Vector2 end, ref Vector2 speed, Vector2 from, Vector2 to, float seconds)
    {
        const int parts = 4;
        float pull = Speed * 2 * MathF.PI, part = seconds / parts;
        for (int i = 1; i <= parts; i++)
        {
            speed += (pull * pull * (Vector2.Lerp(from, to, i / (float)parts) - end) - 2 * Damp * pull * speed) * part;
            end += speed * part;
        }
    }
}
