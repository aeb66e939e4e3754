using System.Numerics;

namespace Cairnwake.Engine;

/// <summary>What a clip can change of a bone; the last two are about slots.</summary>
enum BoneChannel { X, Y, Turn, ScaleX, ScaleY, Lean, Red, Green, Blue, Alpha, Part, Order, Pose }

/// <summary>Where every bone of one figure is at one moment, in the art's units, and what its slots show.</summary>
sealed class FigurePose
{
    /// <summary>How many numbers a bone has, one for each channel up to <see cref="BoneChannel.Alpha"/>.</summary>
    public const int Channels = 10;

    public FigurePose(FigureData data)
    {
        Data = data;
        Values = new float[data.Bones.Count * Channels];
        Places = new Matrix3x2[data.Bones.Count];
        Tints = new Colour[data.Bones.Count];
        Variants = new string?[data.Slots.Count];
        DefaultOrder = [.. data.Order];
        Order = DefaultOrder;
        Reset();
    }

    public FigureData Data { get; }

    /// <summary>The bones seen from their parents, one after the other.</summary>
    public float[] Values { get; }

    /// <summary>The bones in the figure's own space, once <see cref="Solve"/> has run.</summary>
    public Matrix3x2[] Places { get; }
    public Colour[] Tints { get; }
    public string?[] Variants { get; }
    public int[] Order { get; set; }
    int[] DefaultOrder { get; }

    public void Reset()
    {
        Data.Rest.CopyTo(Values, 0);
        Array.Clear(Variants);
        Order = DefaultOrder;
    }

    /// <summary>Goes from another posture to this one; turns take the shorter way.</summary>
    public void BlendFrom(float[] other, float part)
    {
        for (int i = 0; i < Values.Length; i++)
        {
            float way = Values[i] - other[i];
            if (way == 0)
                continue;
            if (i % Channels == (int)BoneChannel.Turn)
                way = MathF.IEEERemainder(way, 360);
            Values[i] -= way * (1 - part);
        }
    }

    public void Solve()
    {
        List<BoneData> bones = Data.Bones;
        bool reaching = false;
        foreach (int i in Data.Sequence)
        {
            BoneData bone = bones[i];
            Matrix3x2 own = Local(Values.AsSpan(i * Channels, Channels), out Colour tint);
            Places[i] = bone.Parent < 0 ? own : own * Places[bone.Parent];
            Tints[i] = bone.Parent < 0 ? tint : Tints[bone.Parent] * tint;
            reaching |= bone.Target >= 0;
        }
        if (!reaching)
            return;
        for (int i = 0; i < Places.Length; i++)
            if (bones[i].Target is >= 0 and int target && bones[i].Reach > 0)
                Places[i] = Reaching(Places[i], Places[target].Translation, bones[i].Reach);
    }

    public Vector2 Joint(int bone) => Places[bone].Translation;

    static Matrix3x2 Local(ReadOnlySpan<float> values, out Colour tint)
    {
        tint = new Colour(values[(int)BoneChannel.Red], values[(int)BoneChannel.Green], values[(int)BoneChannel.Blue], values[(int)BoneChannel.Alpha]);
        float lean = values[(int)BoneChannel.Lean], wide = values[(int)BoneChannel.ScaleX], high = values[(int)BoneChannel.ScaleY];
        (float sin, float cos) = MathF.SinCos(values[(int)BoneChannel.Turn] * (MathF.PI / 180));
        return new Matrix3x2(cos * wide, sin * wide, (cos * lean - sin) * high, (sin * lean + cos) * high, values[(int)BoneChannel.X], values[(int)BoneChannel.Y]);
    }

    /// <summary>A bone hangs down from its joint; here it ends at the target, as wide as it was.</summary>
    static Matrix3x2 Reaching(in Matrix3x2 place, Vector2 target, float reach)
    {
        Vector2 up = (place.Translation - target) / reach;
        float length = up.Length();
        if (length < 0.01f)
            return place;
        float wide = MathF.Sqrt(place.M11 * place.M11 + place.M12 * place.M12) * MathF.Sign(place.GetDeterminant());
        return new Matrix3x2(up.Y / length * wide, -up.X / length * wide, up.X, up.Y, place.M31, place.M32);
    }
}
