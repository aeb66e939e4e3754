namespace Cairnwake.Engine;

/// <summary>Keeps its object at a bone of a figure: an effect on a weapon, a label on a banner.</summary>
public sealed class BoneFollower : Component
{
    static readonly PerWorld<List<BoneFollower>> All = new(() =>
    {
        List<BoneFollower> all = [];
        World.Current.Following += () =>
        {
            foreach (BoneFollower follower in all)
                follower.Follow();
        };
        return all;
    });

    FigureData? data;
    Bone? bone;
    string boneName = "";
    Figure? figure;

    public Figure? Figure
    {
        get => figure;
        set
        {
            figure = value;
            data = null;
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
            data = null;
            Follow();
        }
    }

    /// <summary>Takes over the figure's depth too.</summary>
    public bool FollowsZ { get; set; }

    /// <summary>Turns with the bone, and turns round with the figure.</summary>
    public bool FollowsTurn { get; set; }

    protected override void Enabled()
    {
        All.Value.Add(this);
        Follow();
    }

    protected override void Disabled() => All.Value.Remove(this);

    void Follow()
    {
        if (figure == null || !IsShown)
            return;
        if (data != figure.Data)
        {
            data = figure.Data;
            bone = figure.FindBone(boneName);
        }
        if (bone is not { } found)
            return;
        Vector3 at = found.WorldPosition;
        Pose.WorldPosition = FollowsZ ? at : at with { Z = Pose.WorldPosition.Z };
        if (FollowsTurn)
            Pose.WorldAngles = figure.Pose.ToWorld.M33 < 0 ? new Vector3(0, 180, -found.WorldTurn) : new Vector3(0, 0, found.WorldTurn);
    }
}
