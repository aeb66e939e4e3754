namespace Cairnwake.Game;

/// <summary>A mark on the map that goes on until it is put elsewhere, looks different, or is taken away.</summary>
public sealed class StandingEffect
{
    ParticleEffect? effect;

    public void Show(string effName, Vector3 place, string? state = null)
    {
        if (effect == null || effect.EffectName != effName || !effect.Active)
        {
            Off();
            effect = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", effName, false);
            if (effect == null)
                return;
            if (state is null)
                effect.Play();
            else
                effect.Play(state);
        }
        effect.Position = place;
    }

    /// <summary>Turned and tilted as something that lies on the ground.</summary>
    public void Turn(Vector3 angles)
    {
        if (effect != null)
            effect.Pose.Angles = angles;
    }

    /// <summary>As large as it was made, or that many times.</summary>
    public void Enlarge(float times)
    {
        if (effect != null)
            effect.Pose.Scale = new Vector3(times, times, 1);
    }

    public void Off()
    {
        if (effect != null)
            (effect.Pose.Angles, effect.Pose.Scale) = (default, Vector3.One);
        ObjectFactory.DeactiveParticleEffect(effect, true);
        effect = null;
    }
}
