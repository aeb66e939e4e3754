using System.Numerics;

namespace Cairnwake.Engine;

/// <summary>A joint of a figure, to be asked where it is now.</summary>
public readonly record struct Bone(Figure Figure, int Index)
{
    public string Name => Figure.BoneName(Index);

    /// <summary>Its place in the figure's own space.</summary>
    public Vector2 Place => Figure.BonePlace(Index).Translation;

    public Vector3 WorldPosition => Figure.Pose.PointToWorld(new Vector3(Place, 0));

    /// <summary>Degrees against the clock, as it looks on the screen; a mirrored figure's bones are not upside down.</summary>
    public float WorldTurn
    {
        get
        {
            Matrix3x2 place = Figure.BonePlace(Index);
            Vector3 up = Vector3.TransformNormal(new Vector3(place.M21, place.M22, 0), Figure.Pose.ToWorld);
            return MathF.Atan2(-up.X, up.Y) * 180 / MathF.PI;
        }
    }
}
