/*
 * Plays the unlocking of a lock picture as a timed routine that runs on the owner component. The
 * lock rests for one second, shakes for 1.2 seconds with a sound and a particle burst, and is then
 * hidden as opened is called; ended follows a second later. Play begins with Stop, so a new run
 * cuts off the old one and its outstanding callbacks are dropped.
 */
namespace Cairnwake.Game;

/// <summary>How a stage or dungeon opens: its lock shakes and bursts, and what it hid comes out.</summary>
sealed class LockBurst(Component owner, Picture bgLock)
{
    Routine? unlocking;
    ParticleEffect? burst;
    SoundObject? currentSound;

    public bool IsPlaying { get; private set; }

    /// <summary>Hears when the lock is gone, and a moment later when all is over.</summary>
    public void Play(Action opened, Action ended)
    {
        Stop();
        bgLock.Object.Active = IsPlaying = true;
        unlocking = owner.Run(Play_C(opened, ended));
    }

    Steps Play_C(Action opened, Action ended)
    {
        yield return Wait.Game(1);
        currentSound = SoundManager.Instance.PlayES("Sound", "se_stage_unlock01", false, 0.05f);
        bgLock.Pose.Shake(20, 6);
        burst = ObjectFactory.ActiveAutoParticleEffect("UIEffect", "eff_stage_unlock", false);
        if (burst != null)
        {
            Vector3 place = bgLock.Pose.WorldPosition;
            burst.Pose.WorldPosition = new Vector3(place.X, place.Y + 15, 1100);
            burst.SetSortOrder(20);
            burst.Play();
        }
        yield return Wait.Game(1.2f);
        currentSound = SoundManager.Instance.PlayES("Sound", "se_stage_unlock02", false, 0.05f);
        bgLock.Pose.StopMoves();
        bgLock.Object.Active = false;
        opened();
        yield return Wait.Game(1);
        // Cleared before the callback, so ended already reads IsPlaying as false.
        IsPlaying = false;
        ended();
    }

    /// <summary>
    /// Calls neither callback and leaves the lock picture shown if it was cut short before being
    /// hidden.
    /// </summary>
    public void Stop()
    {
        unlocking?.Stop();
        // After a full run IsPlaying is false, so only a burst that was interrupted is deactivated
        // here.
        if (IsPlaying)
            ObjectFactory.DeactiveParticleEffect(burst, false);
        bgLock.Pose.StopMoves();
        if (currentSound != null)
            currentSound.Stop(true);
        (unlocking, burst, currentSound, IsPlaying) = (null, null, null, false);
    }
}
