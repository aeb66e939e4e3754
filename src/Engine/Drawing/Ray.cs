namespace Cairnwake.Engine;

/// <summary>A line of sight through the world, without an end. Distances are multiples of <see cref="Along"/>.</summary>
public readonly record struct Ray(Vector3 From, Vector3 Along)
{
    /// <summary>Where it meets a rectangle of an object's own space, from either side; none if it misses.</summary>
    public float? Meets(in Area area, Pose pose)
    {
        ref readonly Matrix4x4 to = ref pose.ToWorld;
        Vector3 corner = Vector3.Transform(new Vector3(area.X, area.Y, 0), to);
        return Meets(corner, Vector3.TransformNormal(new Vector3(area.Width, 0, 0), to), Vector3.TransformNormal(new Vector3(0, area.Height, 0), to), wholeSquare: true);
    }

    /// <summary>Where it first meets a shape; none if it misses.</summary>
    public float? Meets(Shape shape, Pose pose)
    {
        ref readonly Matrix4x4 to = ref pose.ToWorld;
        float? nearest = null;
        for (int i = 0; i + 2 < shape.Triangles.Length; i += 3)
        {
            Vector3 corner = Vector3.Transform(shape.Corners[shape.Triangles[i]], to);
            Vector3 one = Vector3.Transform(shape.Corners[shape.Triangles[i + 1]], to) - corner, other = Vector3.Transform(shape.Corners[shape.Triangles[i + 2]], to) - corner;
            if (Meets(corner, one, other, wholeSquare: false) is { } distance && !(distance >= nearest))
                nearest = distance;
        }
        return nearest;
    }

    /// <summary>The nearest shown target on these layers, or none.</summary>
    public Target? Nearest(World world, uint layers = uint.MaxValue)
    {
        Target? found = null;
        float nearest = float.MaxValue;
        foreach (Target target in world.Drawing.Targets)
            if ((layers >> target.Object.Layer & 1) != 0 && target.Meets(this) is { } distance && distance < nearest)
                (found, nearest) = (target, distance);
        return found;
    }

    float? Meets(Vector3 corner, Vector3 one, Vector3 other, bool wholeSquare)
    {
        Vector3 across = Vector3.Cross(Along, other);
        float size = Vector3.Dot(one, across);
        if (Math.Abs(size) < 1e-12f)
            return null;
        Vector3 away = From - corner;
        float u = Vector3.Dot(away, across) / size;
        Vector3 turned = Vector3.Cross(away, one);
        float v = Vector3.Dot(Along, turned) / size;
        if (u < 0 || v < 0 || (wholeSquare ? u > 1 || v > 1 : u + v > 1))
            return null;
        float distance = Vector3.Dot(other, turned) / size;
        return distance >= 0 ? distance : null;
    }
}

/// <summary>Lets rays hit the object: on the shape given, or else on its mesh's, or on its touch box.</summary>
public sealed class Target : Component
{
    /// <summary>Stays as it was set when the mesh gets another one.</summary>
    public Shape? Shape { get; set; }

    public float? Meets(in Ray ray)
    {
        if (Shape is { } own)
            return ray.Meets(own, Pose);
        if (Get<Mesh>().Alive()?.Shape is { } drawn)
            return ray.Meets(drawn, Pose);
        return Get<TouchBox>().Alive() is { } box ? ray.Meets(box.Area, Pose) : null;
    }

    private protected override void Enter() => World.Drawing.Targets.Add(this);
    private protected override void Leave() => World.Drawing.Targets.Remove(this);
}
