namespace Cairnwake.Engine;

/// <summary>The size of the window's picture in pixels and the part of it that no cut-out covers.</summary>
public sealed class Screen
{
    public int Width { get; private set; } = 1280;
    public int Height { get; private set; } = 720;

    /// <summary>In pixels, from the lower left corner.</summary>
    public Area SafeArea { get; private set; } = new(0, 0, 1280, 720);

    public void Resize(int width, int height) => Resize(width, height, new Area(0, 0, width, height));

    public void Resize(int width, int height, Area safeArea)
    {
        Width = Math.Max(1, width);
        Height = Math.Max(1, height);
        SafeArea = safeArea;
    }
}
