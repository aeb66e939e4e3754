namespace Cairnwake.Game;

/// <summary>The game's way to every effect.</summary>
public sealed class ParticleEffect : Component
{
    public Vector3 Position { get => Pose.Position; set => Pose.Position = value; }

    public void Play() { }

    public void Stop(bool bInit, bool stopPlayIter) { }

    public void SetSortOrder(int sortOrder) { }

    public void SetSortLayer(string layerName) { }

    public void SetBoneFollower(SkeletonObject target, string boneName, bool bFollowZ, bool bFollowRot) { }
}
