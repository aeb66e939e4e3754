namespace Cairnwake.Game;

/// <summary>Plays the effect of its object, takes the object away once that has died out, and can let another effect follow.</summary>
public sealed class AutoDestructParticle : Component
{
    bool hasDiedOut;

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
            hasDiedOut = true;
            if (OnlyDeactivate)
                Object.Active = false;
            else
                Object.Destroy();
        }
    }

    protected override void Destroyed()
    {
        TQLogManager.Log("success");
        // What its scene takes along while it plays is not followed by anything, or that would be seen in the next scene.
        if (!hasDiedOut || nextParticle is null)
            return;
        SceneObject next = nextParticle.Make();
        next.Pose.Position = Pose.WorldPosition;
        next.Add<AutoDestructParticle>();
    }
}
