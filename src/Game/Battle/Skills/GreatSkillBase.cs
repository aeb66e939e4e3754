using static Utils.GlobalVariable;

namespace BattleSkill;

/// <summary>
/// A hero's great moment: one long clip, drawn over the darkened battle, with the camera riding on a bone of the figure.
/// What it does comes when the show is over, and the battle is seen again as it was.
/// </summary>
public abstract class GreatSkillBase : BattleSkillBase
{
    Routine? m_boneFollower, m_sounds;

    public override bool StartLoopingAnimation() => false;

    public override bool IsSeenAlone => true;

    public override void UseSkillCameraMove(List<BattleTile> skillArea) { }

    /// <summary>Whether the camera may leave the map.</summary>
    protected virtual bool RidesAnywhere => true;

    /// <summary>The owner begins, and the camera goes along until <see cref="EndShow"/>. The effect tells how long it takes; each sound has its second.</summary>
    protected ParticleEffect? StartShow(string effect, (string Sound, float At)[] heard, bool followsDepth = false, bool turns = false)
    {
        m_sounds = Meanwhile(PlayEach(heard));
        Owner.SetAnimation(STR_ANI_SPECIAL1, false);
        ParticleEffect? shown = ActivateEffect(effect, Owner, ParticleEffect.eATTACHMENT_PART.eROOT, followsDepth, turns);
        m_boneFollower = Meanwhile(CameraFollowBone());
        Owner.m_Skel.SetSortingLayer(Layer6);
        return shown;
    }

    protected void EndShow()
    {
        StopFollowing();
        m_sounds?.Stop();
        Owner.m_Skel.SetSortingLayer(Layer0);
    }

    protected void StopFollowing()
    {
        m_boneFollower?.Stop();
        m_boneFollower = null;
    }

    static Steps PlayEach((string Sound, float At)[] heard)
    {
        float now = 0;
        foreach ((string sound, float at) in heard)
        {
            yield return Wait.Game(at - now);
            now = at;
            PlayBattleES(sound);
        }
    }

    Steps CameraFollowBone()
    {
        while (Owner != null)
        {
            Vector3 bone = Owner.m_Skel.GetBonePosition(STR_BONE_CAMERA1);
            BattleCamera.JumpTo(new Vector2(bone.X, bone.Y), RidesAnywhere);
            yield return Wait.Frame;
        }
    }

    /// <summary>Whoever goes in the middle of his show takes the camera's ride along.</summary>
    public override void Release()
    {
        if (m_boneFollower is not null)
            EndShow();
    }
}
