namespace Cairnwake.Game;

/// <summary>
/// How a great boss comes in: with an effect where he stands, and with sounds, each some seconds after it began. He plays his
/// clip "event1" meanwhile, which tells when his name is to be shown and when all of it is over.
/// </summary>
public record Entrance(string Effect, params (string Sound, float After)[] Sounds)
{
    /// <summary>How the ground trembles: each time so long after the time before, how strongly, and how often.</summary>
    public (float After, float Factor, int Times)[] Shakes { get; init; } = [];

    /// <summary>Effects on his eyes, and one round him.</summary>
    public string[] Eyes { get; init; } = [];
    public string Round { get; init; } = "";

    /// <summary>So much higher than his feet the effect is.</summary>
    public float EffectUp { get; init; }

    /// <summary>He stands there from the beginning, still, and not only when he comes in.</summary>
    public bool StandsThere { get; init; }

    public virtual Steps Play_C(BossAIBase boss)
    {
        foreach ((string sound, float after) in Sounds)
            SkillLooks.PlayBattleES(sound, after);
        SkillLooks.Show(Effect, new Vector3(boss.Place + new Vector2(0, EffectUp), 0));
        if (Round.Length > 0)
            SkillLooks.Show(Round, boss.Owner);
        foreach (string effect in Eyes)
            SkillLooks.ActivateEffect(effect, boss.Owner, ParticleEffect.eATTACHMENT_PART.eEYE, false, false);
        boss.FillPicture();
        foreach ((float after, float factor, int times) in Shakes)
        {
            if (after > 0)
                yield return Wait.Game(after);
            BattleCamera.Shake(factor, times);
        }
        yield return boss.Owner.Run(boss.UntilShown_C());
    }
}

partial class BossAIBase
{
    /// <summary>So high is who fills seven tenths of the picture from where the camera stands for an entrance.</summary>
    const float Usual = 430, Least = 200;

    Routine? name;

    /// <summary>Of the entrance's clip, so far.</summary>
    readonly HashSet<string> cues = [];

    public Vector2 Place => new(Owner.Pose.WorldPosition.X, Owner.Pose.WorldPosition.Y);

    public override bool HasBossDirecting() => OptionManager.Instance.IsBossDirection && Owner.CheckMonsterType(eBATTLE_MONSTER_TYPE.eGR_BOSS, eBATTLE_MONSTER_TYPE.eBOSS);

    public override bool IsPreLoadObject() => entrance is { StandsThere: true };

    public override Steps BossDirectingBase_C()
    {
        SkeletonObject figure = Owner.m_Skel;
        cues.Clear();
        name = null;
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
        PlayManager.Instance.GoOnAt(PlayManager.DEFAULT_SPEED);

        Routine own = Owner.Run(BossDirecting_C());
        if (!IsPreLoadObject())
        {
            yield return Wait.Frame; // until the first picture of the clip has replaced the one before
            Owner.Pose.Scale = Owner.DefaultScale;
        }
        yield return own;
        yield return name;

        PlayManager.Instance.GoOnAt(speed);
        PlayManager.Instance.Hud.EmphasizeBoss(false);
        figure.SetSortingLayer(GlobalVariable.Layer0);
        figure.RemoveEvent(BossEvent);
        BattleObject.OnOffAllHPBar(true);
    }

    public override Steps BossDirecting_C() => entrance is null ? base.BossDirecting_C() : entrance.Play_C(this);

    float Height => Math.Max(Least, Owner.m_Skel.DefaultSize.Y * Owner.DefaultScale.Y);

    /// <summary>Shows him from head to foot, as large as that goes, and with some room for what he lifts.</summary>
    public void FillPicture()
    {
        BattleCamera.JumpTo(Place + new Vector2(0, Height / 2));
        BattleCamera.Zoom(DungeonCamera.BOSS_DIRECTING_ORTHO_SIZE * Height / Usual);
    }

    /// <summary>The entrance is over. A clip that is missing, or never says that it ends, holds up nobody.</summary>
    public bool IsShown => HasCome("eff_end") || Owner.m_Skel.CurrentAniName != GlobalVariable.STR_ANI_EVENT1 || Owner.m_Skel.IsCompleteAnimation();

    /// <summary>Whether the clip has given it.</summary>
    public bool HasCome(string cue) => cues.Contains(cue);

    public Steps UntilShown_C()
    {
        while (!IsShown)
            yield return Wait.Frame;
    }

    public virtual void BossEvent(Playback trackEntry, Cue e)
    {
        cues.Add(e.Name);
        if (e.Name == GlobalVariable.STR_EVENT_BOSS_SUMMON)
            (PlayManager.Instance.CurrentBattleMode as HardShipTowerMode).Alive()?.CallIn();
        if (e.Name != GlobalVariable.STR_EVENT_BOSSNAME)
            return;
        BossNameEvent();
        name = Owner.Run(PlayManager.Instance.Hud.BossName_C(Owner, Height / 1.6f));
        CameraManager.Instance.DungeonCamera.Alive()?.StopShake();
    }

}
