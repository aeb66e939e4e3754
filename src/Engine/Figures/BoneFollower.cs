namespace Cairnwake.Engine;

/// <summary>
/// Keeps its object at a bone of a figure: an effect on a weapon, a label on a banner. It moves when it is drawn or when
/// somebody asks for its place; until then nobody works out how the figure stands. What hangs below it comes along when drawn.
/// </summary>
public sealed class BoneFollower : Component
{
    FigureData? data;
    Bone? bone;
    string boneName = "";
    Figure? figure;
    bool isOn, isMoving;

    public Figure? Figure
    {
        get => figure;
        set
        {
            figure = value;
            Forget();
            Follow();
        }
    }

    /// <summary>The bone's name, looked up anew when the figure becomes another. Without such a bone the object stays where it is.</summary>
    public string BoneName
    {
        get => boneName;
        set
        {
            boneName = value ?? "";
            Forget();
            Follow();
        }
    }

    /// <summary>Takes over the figure's depth too.</summary>
    public bool FollowsZ { get; set; }

    /// <summary>Turns with the bone, and turns round with the figure.</summary>
    public bool FollowsTurn { get; set; }

    /// <summary>A figure without data has no bones, and must not be asked for that of the one before.</summary>
    void Forget() => (data, bone) = (null, null);

    protected override void Enabled()
    {
        isOn = true;
        World.Drawing.Followers.Add(this);
        Pose.Arrive = Follow;
        Follow();
    }

    protected override void Disabled()
    {
        Follow();
        isOn = false;
        World.Drawing.Followers.Remove(this);
        Pose.Arrive = null;
    }

    internal void Follow()
    {
        if (!isOn || isMoving || figure == null)
            return;
        if (data != figure.Data)
        {
            data = figure.Data;
            bone = figure.FindBone(boneName);
        }
        if (bone is not { } found)
            return;
        isMoving = true; // it asks for its own place here
        Vector3 at = found.WorldPosition;
        Pose.WorldPosition = FollowsZ ? at : at with { Z = Pose.WorldPosition.Z };
        if (FollowsTurn)
            Pose.WorldAngles = figure.Pose.ToWorld.M33 < 0 ? new Vector3(0, 180, -found.WorldTurn) : new Vector3(0, 0, found.WorldTurn);
        isMoving = false;
    }
}
