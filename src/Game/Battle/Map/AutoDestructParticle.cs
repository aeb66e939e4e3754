namespace Cairnwake.Game;

/// <summary>Plays the effect of its object, takes the object away once that has died out, and can let another effect follow.</summary>
public sealed class AutoDestructParticle : Component
{
    bool bActiveNextParticle;

    public EffectData? nextParticle { get; set; }

    /// <summary>Only hides the object; what follows then waits for its destruction.</summary>
    public bool OnlyDeactivate { get; set; }

    protected override void Enabled()
    {
        foreach (Effect particle in Object.AllBelow<Effect>())
            particle.Play();
        Run(Check());

        Steps Check()
        {
            do
                yield return Wait.Game(0.5f);
            while (Object.AllBelow<Effect>().Exists(static particle => particle.IsPlaying));
            if (OnlyDeactivate)
                Object.Active = false;
            else
                Object.Destroy();
        }
    }

    protected override void Destroyed()
    {
        TQLogManager.Log("success");
        if (bActiveNextParticle || nextParticle is null)
            return;
        bActiveNextParticle = true;
        SceneObject next = nextParticle.Make();
        next.Pose.Position = Pose.WorldPosition;
        next.Add<AutoDestructParticle>();
    }
}
