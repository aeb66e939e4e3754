using Cairnwake.Engine;
using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>
/// Draws the shapes of art files. Each file of a bundle becomes a sheet, an atlas and an image of the file's name; those of
/// a folder within it become one together. The files beside the bundles hold shapes for all to use.
/// </summary>
public sealed class ArtStage : Stage
{
    public override string Folder => "art";

    public override IEnumerable<BuiltAsset> Build(string bundle, IReadOnlyList<string> files, IReadOnlyList<string> shared)
    {
        List<Mistake> mistakes = [];
        ArtLibrary library = new(files, shared, mistakes);
        foreach (Mistake mistake in mistakes)
            Wrong(mistake.File, mistake.Line, mistake.Message);
        if (mistakes.Count > 0)
            yield break;
        foreach (IGrouping<string, (string File, List<Shape> Pictures)> group in library.Files.GroupBy(file => SheetOf(file.File)))
        {
            string name = group.Key;
            Drawing[] drawings = [.. group.SelectMany(file => file.Pictures).AsParallel().AsOrdered().Select(shape => Drawing.Of(shape, library.Palette))];
            List<Sheet> sheets = Sheet.Pack(drawings);
            for (int i = 0; i < sheets.Count; i++)
            {
                string sheet = i == 0 ? name : $"{name}-{i + 1}";
                yield return new BuiltAsset("atlas", sheet, sheets[i].List());
                using SKBitmap image = sheets[i].Image();
                using SKPixmap pixels = image.PeekPixels();
                yield return new BuiltAsset("image", sheet, Sheet.Encode(pixels));
                yield return new BuiltAsset("silhouette", sheet, Silhouette.Of(pixels));
            }
            foreach (Drawing drawing in drawings)
                drawing.Pixels.Dispose();
        }
    }
    string SheetOf(string file) => Path.GetRelativePath(Home, file).Split(Path.DirectorySeparatorChar) is [var folder, _, ..] ? folder : Path.GetFileNameWithoutExtension(file);
}
