/*
 * Checks sound sources, the mixer and stored clips by the samples that the mixer puts out. Two
 * things move time here: Seconds advances the world, which IsPlaying and Position follow, and
 * Heard pulls buffers from the mixer as a device would. The tests use one or both in a chosen
 * order to show how they meet. Peak measures loudness, and Jump finds clicks as the largest step
 * between neighbouring samples.
 */
namespace Cairnwake.Tests;

public sealed class SoundTests : WorldTest
{
    readonly SoundSource source;

    public SoundTests() => source = new SceneObject("source").Add<SoundSource>();

    /// <summary>A soft 500 Hz tone of whole waves, so that it can be repeated without a seam.</summary>
    static SoundClip Tone(float seconds, float loud = 0.25f, int rate = 24000) => new(rate, 1,
        [.. Enumerable.Range(0, (int)(seconds * rate)).Select(i => (short)(32767 * loud * MathF.Sin(i * 500 * MathF.Tau / rate)))]);

    /// <summary>What the device would have got for this time, left channel, in buffers of 10 ms.</summary>
    float[] Heard(float seconds)
    {
        List<float> heard = [];
        // 480 stereo frames, which are 10 ms at 48000 a second; the even places are the left
        // channel.
        float[] buffer = new float[960];
        for (int i = 0; i < seconds * 100; i++)
        {
            World.Mixer.Fill(buffer);
            heard.AddRange(buffer.Where((_, at) => at % 2 == 0));
        }
        return [.. heard];
    }

    static float Peak(float[] heard) => heard.Max(Math.Abs);

    static float Jump(float[] heard) => heard.Zip(heard.Skip(1), (a, b) => Math.Abs(a - b)).Max();

    [Fact]
    public void EndsOnTheClockWithoutADevice()
    {
        source.Clip = Tone(0.5f);
        source.Play();
        Assert.Equal((true, 0f), (source.IsPlaying, source.Position));
        // Game time stands still from here, yet the position moves on: sound does not follow the
        // game's speed.
        World.Clock.Speed = 0;
        Seconds(0.4f);
        Assert.True(source.IsPlaying);
        Assert.Equal(0.4f, source.Position, 3);
        Seconds(0.2f);
        Assert.Equal((false, 0f), (source.IsPlaying, source.Position));
        source.Play();
        Assert.Equal((true, 0f), (source.IsPlaying, source.Position));
    }

    [Fact]
    public void ALoopEndsWithTheRoundInWhichItIsSwitchedOff()
    {
        source.Clip = Tone(0.5f);
        source.Play();
        source.Loop = true;
        Seconds(1.7f);
        // 1.7 s are three whole rounds of 0.5 s and 0.2 s of the fourth.
        Assert.Equal(0.2f, source.Position, 3);
        source.Loop = false;
        Seconds(0.2f);
        Assert.Equal(0.4f, source.Position, 3);
        Seconds(0.2f);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void HidingStopsAndNothingHasNoSound()
    {
        source.Play();
        Assert.False(source.IsPlaying);
        source.Clip = Tone(5);
        source.Play();
        source.Object.Active = false;
        Assert.False(source.IsPlaying);
        source.Play();
        Assert.False(source.IsPlaying);
        source.Object.Active = true;
        Assert.False(source.IsPlaying);
        // The first 1000 samples, about 21 ms, are left out to allow for a fade.
        Assert.Equal(0, Peak(Heard(0.1f)[1000..]));
    }

    [Fact]
    public void StartsChangesLoopsAndStopsWithoutClicks()
    {
        source.Clip = Tone(0.1f);
        source.Loop = true;
        // A volume above 1 counts as 1: the peak stays at the tone's own 0.25.
        source.Volume = 100;
        source.Play();
        float[] full = Heard(0.25f);
        source.Volume = 0.5f;
        float[] half = Heard(0.25f);
        source.Stop();
        float[] end = Heard(0.1f);
        Assert.InRange(Peak(full), 0.24f, 0.26f);
        // The new volume need only be reached after 2000 samples, about 42 ms, since a sudden
        // change would click.
        Assert.InRange(Peak(half[2000..]), 0.12f, 0.13f);
        Assert.Equal(0, Peak(end[2000..]));
        // A 500 Hz wave of this height itself moves by 0.0164 from one sample to the next.
        Assert.InRange(Jump([.. full, .. half, .. end]), 0.016f, 0.018f);
    }

    [Fact]
    public void AnEndedSoundRingsOutWhenItsSourceIsUsedAgain()
    {
        source.Clip = Tone(0.2f);
        source.Play();
        Heard(0.1f);
        Seconds(0.3f);
        source.Clip = null;
        // The mixer has given out 0.1 s of the 0.2 s tone, so 4800 samples are still to come,
        // although the source has ended and lost its clip.
        float[] rest = Heard(0.2f);
        Assert.InRange(Peak(rest[2400..4700]), 0.24f, 0.26f);
        Assert.Equal(0, Peak(rest[4900..]));
    }

    [Fact]
    public void ADeviceThatComesLateJoinsIn()
    {
        // These sounds start and end while no buffer is filled; none of them may be heard
        // afterwards.
        for (int i = 0; i < 100; i++)
        {
            SoundSource over = new SceneObject("over").Add<SoundSource>();
            over.Clip = Tone(0.2f);
            over.Play();
            Seconds(0.1f);
        }
        Seconds(2);
        // One second of stereo: silent for 12000 frames or 0.5 s, then level at 8000 / 32767 =
        // 0.244. With 0.4 s gone before the first fill, 0.1 s of silence remains, which is 4800
        // samples; the checks keep 100 clear of that edge.
        source.Clip = new SoundClip(24000, 2, [.. Enumerable.Range(0, 48000).Select(i => (short)(i < 24000 ? 0 : 8000))]);
        source.Play();
        Seconds(0.4f);
        float[] heard = Heard(0.2f);
        Assert.Equal(0, Peak(heard[..4700]));
        Assert.InRange(Peak(heard[4900..]), 0.2f, 0.25f);
    }

    [Fact]
    public void ManyLoudSoundsStayBelowTheLimitAndComeBack()
    {
        for (int i = 0; i < 40; i++)
        {
            SoundSource one = new SceneObject("one").Add<SoundSource>();
            one.Clip = Tone(0.3f, 0.9f);
            one.Play();
        }
        float[] loud = Heard(0.5f);
        Assert.InRange(Peak(loud), 0.75f, 1);
        // Forty tones add up to 36 times full scale. Cut off at 1, they would jump by 1 or more
        // between samples, while a sine wave kept below 0.9 moves by less than 0.06.
        Assert.True(Jump(loud[200..]) < 0.06f, "it is turned down and not cut off");
        Heard(2);
        source.Clip = Tone(0.3f);
        source.Play();
        Assert.InRange(Peak(Heard(0.2f)), 0.24f, 0.26f);
    }

    [Fact]
    public void AStoredSoundIsDecodedAsItIsHeard()
    {
        // The second clip holds the same samples decoded beforehand, so both must sound exactly
        // alike, also across the seam of the loop.
        SoundClip stored = SoundFile.Read(SoundFile.Write(Tone(0.3f))), whole = new(stored.Rate, stored.Channels, stored.Samples.ToArray());
        source.Loop = true;
        float[] rounds = Play(stored), late = Play(stored, 5.1f);
        Assert.InRange(Peak(rounds), 0.24f, 0.26f);
        Assert.Equal(Play(whole), rounds);
        Assert.Equal(Play(whole, 5.1f), late);

        float[] Play(SoundClip clip, float unheard = 0)
        {
            source.Clip = clip;
            source.Play();
            Seconds(unheard);
            float[] heard = Heard(1);
            source.Clip = null;
            Heard(0.5f);
            return heard;
        }
    }

    [Fact]
    public void FillingAllocatesNothing()
    {
        source.Clip = Tone(1);
        source.Play();
        float[] buffer = new float[960];
        // This first fill is not measured, so work done once at the start does not count.
        World.Mixer.Fill(buffer);
        AllocatesNothing(() => World.Mixer.Fill(buffer));
    }

    [Theory]
    [InlineData(1, 1001)]
    [InlineData(2, 32)]
    [InlineData(2, 40000)]
    public void AStoredClipSoundsTheSame(int channels, int count)
    {
        Random chance = new(1);
        // i / channels is the frame and i % channels the channel, so the second channel has twice
        // the pitch of the first.
        short[] samples = [.. Enumerable.Range(0, count * channels).Select(i =>
            (short)(9000 * Math.Sin(i / channels * 0.05 * (1 + i % channels)) + 800 * chance.NextDouble()))];
        byte[] stored = SoundFile.Write(new SoundClip(32000, channels, samples));
        SoundClip read = SoundFile.Read(stored);
        Assert.Equal((32000, channels, count), (read.Rate, read.Channels, read.Count));
        double off = Math.Sqrt(samples.Zip(read.Samples.ToArray(), (a, b) => Math.Pow(a - b, 2)).Average());
        Assert.True(off < 120, $"it is off by {off}");
        // Plain 16-bit samples take 2 bytes each; here 0.6 are allowed, and 60 bytes besides. For
        // 1001 mono samples that is 660 bytes instead of 2002.
        Assert.True(stored.Length < samples.Length * 0.6 + 60);
        Assert.Throws<InvalidDataException>(() => SoundFile.Read(stored[..^1]));
    }
}
