/*
 * Writes a clip as a RIFF file: a header of 44 bytes, then the 16-bit samples in the clip's order.
 */
using Cairnwake.Engine;

namespace Cairnwake.ContentBuilder;

/// <summary>Writes a sound in the form that every player and sound editor reads.</summary>
static class WaveFile
{
    public static void Write(string file, SoundClip clip)
    {
        using BinaryWriter writer = new(File.Create(file));
        int bytes = clip.Samples.Length * sizeof(short), frame = clip.Channels * sizeof(short);
        writer.Write("RIFF"u8);
        // Counts what follows this field: 4 bytes for WAVE, 24 for the format, 8 for the head of
        // the data, then the samples.
        writer.Write(36 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)clip.Channels);
        writer.Write(clip.Rate);
        writer.Write(clip.Rate * frame);
        writer.Write((short)frame);
        writer.Write((short)(8 * sizeof(short)));
        writer.Write("data"u8);
        writer.Write(bytes);
        foreach (short sample in clip.Samples)
            writer.Write(sample);
    }
}
