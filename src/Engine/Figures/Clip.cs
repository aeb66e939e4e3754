namespace Cairnwake.Engine;

/// <summary>A movement of a figure, ready to be played: what each bone does over its time, and its signs in order.</summary>
public sealed class Clip
{
    public required string Name { get; init; }

    /// <summary>In seconds; may be 0.</summary>
    public required float Length { get; init; }

    /// <summary>How long a figure takes to slide into it from what it did before.</summary>
    public required float Blend { get; init; }

    public required IReadOnlyList<Cue> Cues { get; init; }

    internal List<ClipCurve> Curves { get; } = [];
    internal List<(float Time, int Slot, string? Variant)> Switches { get; } = [];
    internal List<(float Time, int[] Order)> Orders { get; } = [];

    HashSet<int>? moved;

    internal bool Moves(int bone) => (moved ??= [.. Curves.Select(curve => curve.Target / FigurePose.Channels)]).Contains(bone);

    internal void Pose(FigurePose pose, float time)
    {
        foreach (ClipCurve curve in Curves)
            pose.Values[curve.Target] = curve.At(time);
        foreach ((float from, int slot, string? variant) in Switches)
            if (from <= time)
                pose.Variants[slot] = variant;
        foreach ((float from, int[] order) in Orders)
            if (from <= time)
                pose.Order = order;
    }

    public override string ToString() => Name;
}

/// <summary>How a value goes to a key from the one before.</summary>
enum KeyEase { Flow, Soft, Even, In, Out, Over, Hold }

readonly record struct CurveKey(float Time, float Value, KeyEase Ease);

/// <summary>One number of a figure over the time of a clip: pieces of third degree between its keys.</summary>
sealed class ClipCurve
{
    readonly record struct Piece(float Start, float Length, float A, float B, float C, float D);

    readonly Piece[] pieces;

    /// <summary>Which of the pose's numbers it moves.</summary>
    public int Target { get; }

    public ClipCurve(int target, List<CurveKey> keys, bool loops)
    {
        Target = target;
        if (keys.TrueForAll(key => key.Value == keys[0].Value))
        {
            pieces = [new Piece(0, 1, 0, 0, 0, keys[0].Value)];
            return;
        }
        pieces = new Piece[keys.Count - 1];
        for (int i = 0; i < pieces.Length; i++)
        {
            CurveKey from = keys[i], to = keys[i + 1];
            float length = to.Time - from.Time, way = to.Value - from.Value;
            (float start, float end) = to.Ease switch
            {
                KeyEase.Even => (way, way),
                KeyEase.In => (0, 3 * way),
                KeyEase.Out => (3 * way, 0),
                KeyEase.Over => (4.7f * way, 0),
                KeyEase.Flow => (Slope(keys, i, loops) * length, Slope(keys, i + 1, loops) * length),
                _ => (0, 0),
            };
            pieces[i] = to.Ease == KeyEase.Hold
                ? new Piece(from.Time, length, 0, 0, 0, from.Value)
                : new Piece(from.Time, length, start + end - 2 * way, 3 * way - 2 * start - end, start, from.Value);
        }
        if (keys[^1].Ease == KeyEase.Hold)
            pieces = [.. pieces, new Piece(keys[^1].Time, 1, 0, 0, 0, keys[^1].Value)];
    }

    public float At(float time)
    {
        int low = 0, high = pieces.Length - 1;
        while (low < high)
        {
            int middle = (low + high + 1) / 2;
            if (pieces[middle].Start <= time)
                low = middle;
            else
                high = middle - 1;
        }
        ref readonly Piece piece = ref pieces[low];
        float part = Math.Clamp((time - piece.Start) / piece.Length, 0, 1);
        return ((piece.A * part + piece.B) * part + piece.C) * part + piece.D;
    }

    /// <summary>How steep a flowing movement is at a key: level where it turns back, and never so steep that it overshoots.</summary>
    static float Slope(List<CurveKey> keys, int at, bool loops)
    {
        int last = keys.Count - 1;
        if (!loops && (at == 0 || at == last))
            return 0;
        CurveKey before = at == 0 ? keys[last - 1] : keys[at - 1], after = at == last ? keys[1] : keys[at + 1];
        float timeBefore = at == 0 ? keys[last].Time - before.Time : keys[at].Time - before.Time;
        float timeAfter = at == last ? after.Time - keys[0].Time : after.Time - keys[at].Time;
        float slopeBefore = (keys[at].Value - before.Value) / timeBefore, slopeAfter = (after.Value - keys[at].Value) / timeAfter;
        if (slopeBefore * slopeAfter <= 0)
            return 0;
        float first = 2 * timeAfter + timeBefore, second = timeAfter + 2 * timeBefore;
        return (first + second) / (first / slopeBefore + second / slopeAfter);
    }
}
