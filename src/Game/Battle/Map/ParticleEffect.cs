namespace Cairnwake.Game;

/// <summary>An effect: how it plays, what it follows, and when it goes back to its pool.</summary>
public sealed class ParticleEffect : Component
{
    /// <summary>The part of a unit that an effect hangs on.</summary>
    public enum eATTACHMENT_PART { eNONE, eROOT, eHEAD, eBODY, eEYE }

    public Vector3 Position { get => Pose.Position; set => Pose.Position = value; }

    public void Play() { }

    public void Stop(bool bInit, bool stopPlayIter) { }

    public void SetSortOrder(int sortOrder) { }

    public void SetSortLayer(string layerName) { }

    public void SetBoneFollower(SkeletonObject target, string boneName, bool bFollowZ, bool bFollowRot) { }
}
