namespace Cairnwake.Game;

/// <summary>How the health of a fight is shown, over heads and in the bars of bosses and matches.</summary>
static class Gauges
{
    /// <summary>A gain is there at once; a loss runs out behind the gauge. Whoever lives has something left in it.</summary>
    public static void Show(Picture gauge, Picture trailing, Vector3 full, float part)
    {
        part = part <= 0 ? 0 : MathF.Max(0.01f, part);
        gauge.Pose.Scale = new Vector3(full.X * part, full.Y, 1);
        trailing.Pose.ScaleXTo(full.X * part, 1);
    }

    public static float Part(int hp, int max) => hp <= 0 || max <= 0 ? 0 : (float)hp / max;

    /// <summary>In a small bar: whoever lives has so much left in it that it is seen.</summary>
    public static float Seen(int hp, int max, float least = 0.1f) => hp <= 0 ? 0 : MathF.Max(least, Part(hp, max));

    public static string Text(int hp, int max) =>
        $"{UtilFunc.CommaNumberString(hp)}/{UtilFunc.CommaNumberString(max)}({BattleMath.Round(100 * Part(hp, max))}%)";

    /// <summary>How much of the turns is left.</summary>
    public static float TurnsLeft(int turn, int limit) => limit <= 0 ? 0 : Math.Clamp((float)(limit - turn) / limit, 0, 1);
}
