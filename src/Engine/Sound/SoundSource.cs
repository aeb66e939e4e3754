namespace Cairnwake.Engine;

/// <summary>
/// Plays one clip at a time while its object is active. Where a sound stands and when it ends follows the world's real
/// clock and not the device, so rules that wait for a sound do the same with and without one.
/// </summary>
public sealed class SoundSource : Component
{
    SoundClip? clip;
    Voice? voice;
    float volume = 1;
    bool loop;
    double begin;

    /// <summary>Another clip, or none, ends the one that plays.</summary>
    public SoundClip? Clip
    {
        get => clip;
        set
        {
            if (ReferenceEquals(clip, value))
                return;
            Stop();
            clip = value;
        }
    }

    /// <summary>From 0 to 1; what lies outside is taken as the nearer of both.</summary>
    public float Volume
    {
        get => volume;
        set
        {
            volume = value > 0 ? Math.Min(value, 1) : 0;
            if (voice is not null)
                voice.Volume = volume;
        }
    }

    /// <summary>Switched off during the sound, it lets the running round be the last.</summary>
    public bool Loop
    {
        get => loop;
        set
        {
            if (IsPlaying)
                begin = World.Clock.Real - Position;
            loop = value;
            voice?.Goes(loop, begin);
        }
    }

    public bool IsPlaying => voice is not null && (loop || World.Clock.Real - begin < clip!.Length);

    /// <summary>Seconds since the beginning of the clip, or of its present round; 0 when nothing plays.</summary>
    public float Position => IsPlaying ? (float)((World.Clock.Real - begin) % clip!.Length) : 0;

    /// <summary>Plays the clip from its beginning. Without a clip, or hidden, nothing happens.</summary>
    public void Play()
    {
        Stop();
        if (clip is null || !On || !Object.ActiveInScene)
            return;
        begin = World.Clock.Real;
        voice = new Voice(clip, begin) { Volume = volume };
        voice.Goes(loop, begin);
        World.Mixer.Add(voice);
    }

    public void Stop()
    {
        // The device is some milliseconds late: a sound that has ended here may still ring out there.
        if (IsPlaying)
            voice!.Stop(World.Clock.Real);
        voice = null;
    }

    private protected override void Leave() => Stop();
}
