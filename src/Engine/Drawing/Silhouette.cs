using System.Buffers.Binary;
using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>
/// Where something is drawn on the sheet of the same name, a bit for each small square of its pixels. It is made with the content,
/// as the pixels themselves may be on a graphics card alone.
/// </summary>
public sealed class Silhouette : Asset
{
    const int Square = 8;

    readonly int width;
    readonly byte[] bits;

    Silhouette(int width, byte[] bits) => (this.width, this.bits) = (width, bits);

    /// <summary>Whether the square round a pixel is more covered than not.</summary>
    public bool Covers(float x, float y)
    {
        int at = (int)y / Square * width + (int)x / Square;
        return (bits[at >> 3] >> (at & 7) & 1) != 0;
    }

    internal static Silhouette Read(ReadOnlySpan<byte> bytes) => new(BinaryPrimitives.ReadInt32LittleEndian(bytes), bytes[sizeof(int)..].ToArray());

    /// <summary>As a bundle has it.</summary>
    public static byte[] Of(SKPixmap image)
    {
        int width = (image.Width + Square - 1) / Square, height = (image.Height + Square - 1) / Square;
        int[] alphas = new int[width * height];
        ReadOnlySpan<byte> pixels = image.GetPixelSpan();
        for (int y = 0; y < image.Height; y++)
            for (int x = 0; x < image.Width; x++)
                alphas[y / Square * width + x / Square] += pixels[y * image.RowBytes + x * 4 + 3];
        byte[] bytes = new byte[sizeof(int) + (alphas.Length + 7) / 8];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, width);
        for (int i = 0; i < alphas.Length; i++)
            if (alphas[i] > 255 * Square * Square / 2)
                bytes[sizeof(int) + i / 8] |= (byte)(1 << i % 8);
        return bytes;
    }
}
