/*
 * Builds small sounds and tunes from text through the sound stage and measures the samples that
 * come out: loudness, ends, middle, length and pitch. Build writes the text into a temporary
 * folder, adds the shared recipes string and pipe, and reads the clips back by name. The last test
 * feeds it broken text and compares the place and the words of the mistake.
 */
using Cairnwake.ContentBuilder;
using Cairnwake.Engine;

namespace Cairnwake.Tests;

/// <summary>Sounds and tunes made of a few lines of text.</summary>
public sealed class SoundContentTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so each has its own folder and the fixed file
    /// names do not collide.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("sounds").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    string Write(string name, string text)
    {
        string file = Path.Combine(folder, name);
        File.WriteAllText(file, text);
        return file;
    }

    /// <summary>What a bundle holds whose only files are these; the instrument stands beside them for all bundles.</summary>
    Dictionary<string, SoundClip> Build(string sounds, string tunes = "")
    {
        // The recipes string and pipe are handed over as a shared file, so the texts may use them
        // without their becoming clips of the bundle.
        string shared = Write("shared.sound", "string\n    pluck a4 fall 1\npipe\n    sine a4 rise .05 held fall .1\n");
        return new SoundStage().Build("Some", [Write("a.sound", sounds), Write("a.tune", tunes)], [shared])
            .ToDictionary(asset => asset.Name, asset => SoundFile.Read(asset.Bytes));
    }

    /// <summary>The loudest tenth of a second.</summary>
    static double Loudest(SoundClip clip) =>
        clip.Samples.ToArray().Chunk(clip.Rate / 10).Max(piece => Math.Sqrt(piece.Sum(sample => (double)sample * sample) / (clip.Rate / 10)));

    [Fact]
    public void SoundsOfAKindAreEvenAndDoNotClick()
    {
        Dictionary<string, SoundClip> made = Build("""
            tone
                sine 600 hold .3 fall .2 loud .01
            hiss = noise band 900 sharp 20 hold .3 fall .2
            much
                square 500 hold .3 fall .2 loud 3
                tone loud 3
            softer = tone level -6
            again = string -12 times 3 every .1
                all room .3 1
            """);
        Assert.Equal(["again", "hiss", "much", "softer", "tone"], made.Keys.Order());
        Assert.InRange(Loudest(made["hiss"]) / Loudest(made["tone"]), 0.7, 1.4);
        // The recipes ask for very different loudness, 3 against .01, and still have to come out
        // about even.
        Assert.InRange(Loudest(made["much"]) / Loudest(made["tone"]), 0.7, 1.4);
        // A level of -6 halves the loudness: 10^(-6/20) is 0.501.
        Assert.InRange(Loudest(made["softer"]) / Loudest(made["tone"]), 0.49, 0.52);
        foreach ((string name, SoundClip clip) in made)
        {
            short[] samples = clip.Samples.ToArray();
            // A clip that starts or ends away from 0 jumps there from silence, which is heard as a
            // click. The cast to int matters: Math.Abs throws for the lowest short, -32768.
            Assert.True(Math.Abs((int)samples[0]) < 30 && Math.Abs((int)samples[^1]) < 30, $"{name} begins with {samples[0]} and ends with {samples[^1]}");
            Assert.True(Math.Abs(samples.Average(sample => sample)) < 20, $"{name} is off the middle");
            Assert.True(samples.Max(sample => Math.Abs((int)sample)) < 31000, $"{name} is cut off");
        }
    }

    [Fact]
    public void ATuneGoesRoundWithoutASeam()
    {
        // The text keeps four spaces before each line, as its closing quotes stand four further
        // left, so it falls below the heading put before it.
        const string Bars = """
                tempo 120
                beats 3
                voice pipe = pipe octave 3
                part a
                chords | Am | F |
                pipe | 1 - - | 2 - - |
                part b = a
                chords | Dm | E |
                order a b a
            """;
        Dictionary<string, SoundClip> made = Build("x = string", $"round\n{Bars}\nover\n    once\n{Bars}\nother = round");
        SoundClip round = made["round"];
        // At tempo 120 a beat lasts 0.5 s, a bar of 3 beats 1.5 s and a part of two bars 3 s; the
        // order a b a makes 9 s.
        Assert.Equal((2, 9f), (round.Channels, round.Length));
        Assert.True(made["over"].Length > 9.1f, "its last note rings out");
        Assert.Equal(round.Samples, made["other"].Samples);
        // The left channel's step from each frame to the next. The remainder leads the last frame
        // back to the first, so steps[^1] is the seam.
        int[] steps = [.. Enumerable.Range(0, round.Count).Select(i => Math.Abs(round.Samples[2 * i] - round.Samples[(2 * i + 2) % round.Samples.Length]))];
        Assert.True(steps[^1] <= steps[..^1].Max(), "the seam is no steeper than the music");
        // The notes of A minor from the lowest: a for the first bar; then the second of F major, its a again.
        Assert.Equal(220, Pitch(round, 0.5f), 1f);
        Assert.Equal(220, Pitch(round, 2), 1f);
        // 3.5 s lies in the first bar of part b, from 3 to 4.5 s, where the chord is D minor and
        // the lowest note a d.
        Assert.Equal(146.8f, Pitch(round, 3.5f), 1f);
    }

    /// <summary>The frequency at a moment, from the way between upward passes through the middle.</summary>
    static float Pitch(SoundClip clip, float second)
    {
        // 21 upward passes span 20 waves, which evens out the error of whole frames. At a rate of
        // 44100 a tone of 220 needs about 4009 frames for them: 20 * 44100 / 4009 = 220. The left
        // channel alone is read, and the clip has to go on long enough for 21 passes.
        int from = (int)(second * clip.Rate);
        List<int> passes = [];
        for (int i = from; passes.Count < 21; i++)
            if (clip.Samples[2 * i] < 0 && clip.Samples[2 * i + 2] >= 0)
                passes.Add(i);
        return 20f * clip.Rate / (passes[20] - passes[0]);
    }

    [Theory]
    [InlineData("x = tin", "", "a.sound:1: there is no wave and no recipe tin")]
    [InlineData("x\n    sine 300 loudly", "", "a.sound:2: loudly means nothing here")]
    [InlineData("# one\n\nx\n    sine h4", "", "a.sound:4: h4 means nothing here")]
    [InlineData("x\n    sine 300>0", "", "a.sound:2: the pitch is a frequency")]
    [InlineData("x\n    sine 300 fall", "", "a.sound:2: fall is missing")]
    [InlineData("x\n    sine 300 fall -1", "", "a.sound:2: fall is a number from")]
    [InlineData("x = y\ny = x", "", "is made of itself")]
    [InlineData("x\ny = string", "", "a.sound:1: x has no layers")]
    [InlineData("string = sine 100", "", "a.sound:1: there is a second string")]
    [InlineData("x = string", "t\n    voice v = tin", "a.tune:2: there is no recipe tin")]
    [InlineData("x = string", "t\n    part a\n    chords | H |\n    order a", "a.tune:3: H is no chord")]
    [InlineData("x = string", "t\n    voice v = string\n    part a\n    chords | C |\n    v | 1 q4 |\n    order a", "a.tune:5: q4 is no note")]
    [InlineData("x = string", "t\n    part a\n    chords | C", "a.tune:3: the | at the end is missing")]
    [InlineData("x = string", "t\n    voice v = string\n    part a\n    chords | C |\n    v |", "a.tune:5: the | at the end is missing")]
    [InlineData("x = string", "t\n    part a\n    chords | C, |", "a.tune:3: there is an empty place")]
    [InlineData("x = string", "t\n    part a\n    chords | - |\n    order a", "a.tune:4: the part a above does not begin")]
    [InlineData("x = string", "t\n    part a\n    chords | C |", "a.tune:1: t has no order")]
    [InlineData("x = string", "t = u", "a.tune:1: there is no tune u")]
    public void MistakesAreToldWithTheirPlace(string sounds, string tunes, string expected)
    {
        // The folder's name is random, so just the file name is compared.
        Mistake mistake = Assert.Throws<Mistake>(() => Build(sounds, tunes));
        Assert.Contains(expected, $"{Path.GetFileName(mistake.File)}:{mistake.Line}: {mistake.Message}");
    }
}
