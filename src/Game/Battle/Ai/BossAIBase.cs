namespace Cairnwake.Game;

/// <summary>
/// A script that plays one boss. It decides step by step: each decision of a turn has a number, and one that can't be
/// carried out goes on with the next. Great bosses make an entrance, in which the name is shown when their clip says so.
/// </summary>
public abstract class BossAIBase : AIBase
{
    Routine? name;

    /// <summary>The clip of the entrance has come to its end.</summary>
    protected bool m_bEndDirection { get; private set; }

    // ---- the moments of a battle

    public virtual void EnterRound() { }

    public virtual void EndRound() { }

    /// <summary>Faded, so that heroes behind it can be seen, or whole again.</summary>
    public virtual void DirectingActive(bool bActive) { }

    /// <summary>Around the moment in which the monsters appear, when there is no entrance.</summary>
    public virtual void DirectingBefore() { }

    public virtual void DirectingAfter() { }

    public override bool IsDirectingDead() => true;

    // ---- the entrance

    public override bool HasBossDirecting() => OptionManager.Instance.IsBossDirection && Owner.CheckMonsterType(eBATTLE_MONSTER_TYPE.eGR_BOSS, eBATTLE_MONSTER_TYPE.eBOSS);

    public override Steps BossDirectingBase_C()
    {
        SkeletonObject figure = Owner.m_Skel;
        (m_bEndDirection, name) = (false, null);
        if (IsPreLoadObject())
        {
            figure.ResumeAnimation();
            Owner.Pose.Scale = Owner.DefaultScale;
        }
        else
        {
            Owner.SetAnimation(GlobalVariable.STR_ANI_EVENT1, false);
        }
        figure.SetSortingLayer(GlobalVariable.Layer5);
        PlayManager.Instance.Hud.EmphasizeBoss(true);
        BattleObject.OnOffAllHPBar(false);
        figure.AddEvent(BossEvent);
        float speed = Owner.World.Clock.Speed;
        PlayManager.SetInBattleTimeScale(PlayManager.DEFAULT_SPEED);

        Routine own = Owner.Run(BossDirecting_C());
        if (!IsPreLoadObject())
        {
            yield return Wait.Frame; // until the first picture of the clip has replaced the one before
            Owner.Pose.Scale = Owner.DefaultScale;
        }
        yield return own;
        yield return name;

        PlayManager.SetInBattleTimeScale(speed);
        PlayManager.Instance.Hud.EmphasizeBoss(false);
        figure.SetSortingLayer(GlobalVariable.Layer0);
        figure.RemoveEvent(BossEvent);
        BattleObject.OnOffAllHPBar(true);
    }

    public override Steps BossDirecting_C()
    {
        yield return Wait.Frame;
    }

    /// <summary>Until the entrance is over. A clip that is missing, or never says that it ends, holds up nobody.</summary>
    protected Steps UntilShown_C()
    {
        while (!m_bEndDirection && Owner.m_Skel.CurrentAniName == GlobalVariable.STR_ANI_EVENT1 && !Owner.m_Skel.IsCompleteAnimation())
            yield return Wait.Frame;
    }

    public virtual void BossEvent(Playback trackEntry, Cue e)
    {
        switch (e.Name)
        {
            case "eff_end":
                m_bEndDirection = true;
                break;
            case GlobalVariable.STR_EVENT_BOSSNAME:
                BossNameEvent();
                name = Owner.Run(PlayManager.Instance.Hud.BossName_C(Owner, e.Number));
                CameraManager.Instance.DungeonCamera.Alive()?.StopShake();
                break;
        }
    }
}
