namespace Cairnwake.Game;

/// <summary>How a status effect shows on its owner: a burst when it is cast, and then a sign for as long as it lasts.</summary>
public sealed class StatusEffectLooks(BattleObject owner)
{
    const string Bundle = "DungeonEffect", TurnsLeft = "Turn";
    const BattleObject.ePARTICLE_ATTACHMENT_TYPE Place = BattleObject.ePARTICLE_ATTACHMENT_TYPE.eSTATUS_EFFECT;

    // Right before its owner.
    static readonly Vector3 InFront = new(0, 0, -0.1f);

    Routine? start;

    /// <summary>Shows that it is cast, whether or not it will take hold. A caster may have names of his own for it.</summary>
    public ParticleEffect? Burst(StatusEffect effect, string effectName, string soundName)
    {
        string name = effectName.Length > 0 ? effectName : effect.PreEffectName;
        if (name.Length == 0)
            return null;
        ParticleEffect? burst = ObjectFactory.ActiveAutoParticleEffect(Bundle, name, false, owner, effect.ActivateAttachType);
        if (burst != null)
        {
            burst.Pose.WorldPosition = owner.Pose.WorldPosition + InFront;
            burst.Play();
        }
        SkillLooks.PlayBattleES(soundName.Length > 0 ? soundName : effect.PreEffectSoundName);
        return burst;
    }

    /// <summary>Hangs its sign on the owner, once most of the burst is over.</summary>
    public void Start(StatusEffect effect, ParticleEffect? burst)
    {
        start?.Stop();
        start = effect.EffectName.Length == 0 ? null : owner.World.Routines.Run(Steps(), owner.Object);

        Steps Steps()
        {
            if (burst != null && burst.Active)
                yield return Wait.Game(0.8f);
            owner.AttachEffect(Place, ObjectFactory.ActiveLoopParticleEffect(Bundle, effect.EffectName, false, owner, effect.AttachType, true));
            SkillLooks.PlayBattleES(effect.EffectSoundName);
            if (effect.Type == eSTATUS_EFFECT.eCURSE)
                ShowTurns(effect);
        }
    }

    /// <summary>A curse counts down where everybody sees it.</summary>
    public void ShowTurns(StatusEffect effect) => owner.Marks.GetAttachedEffect(Place).Alive()?.SetInteger(TurnsLeft, effect.Turn + 1);

    public void Stop()
    {
        owner.DetachEffect(Place);
        start?.Stop();
    }

    public void ShowBrokenBomb() => SkillLooks.ActivateEffect("eff_prison_aqua_break", "se_prison_aqua_break", owner.Pose.WorldPosition);
}
