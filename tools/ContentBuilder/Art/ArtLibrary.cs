/*
 * Reads the art files that one bundle may use, joins the shapes that name each other, and gathers
 * the mistakes found on the way. The constructor does all of it in steps that build on each other:
 * palette, shared files, the bundle's files, links, then the search for circles. Mistakes land in
 * the caller's list. Shapes may be drawn only while that list is empty, because a use whose name
 * was not found is left without a shape.
 */
namespace Cairnwake.ContentBuilder;

/// <summary>The shapes that the pictures of one bundle can be made of: the shared ones and the bundle's own.</summary>
sealed class ArtLibrary
{
    readonly Dictionary<string, Shape> shapes = new(StringComparer.Ordinal);
    readonly List<Mistake> mistakes;

    public ArtLibrary(IEnumerable<string> files, IEnumerable<string> shared, List<Mistake> mistakes)
    {
        this.mistakes = mistakes;
        Palette = new Palette(shared.FirstOrDefault(file => Path.GetFileName(file) == "palette.txt") ?? throw new FileNotFoundException("palette.txt is missing"));
        // Shared files come first, so if a bundle repeats a shared name, the shared shape stays
        // and the bundle's line is reported.
        foreach (string file in shared.Where(IsArt))
            Read(file);
        foreach (string file in files.Where(IsArt))
            Files.Add((file, Pictures(file, Read(file))));
        // Linking waits until all files are read, so a use may name a shape from a later file. The
        // search for circles follows the links and must come after.
        foreach (Shape shape in shapes.Values)
            Link(shape.Marks, shape);
        HashSet<Shape> sound = [];
        foreach (Shape shape in shapes.Values)
            CheckCircle(shape, [], sound);
    }

    public Palette Palette { get; }

    /// <summary>The bundle's files, each with the shapes that it wants as pictures.</summary>
    public List<(string File, List<Shape> Pictures)> Files { get; } = [];

    static bool IsArt(string file) => Path.GetExtension(file) == ".art";

    ArtFile Read(string file)
    {
        ArtFile art = new(file, Palette, mistakes);
        foreach (Shape shape in art.Shapes)
            if (!shapes.TryAdd(shape.Name, shape))
                Wrong(file, shape.Line, $"{shape.Name} is already in {Path.GetFileName(shapes[shape.Name].File)}:{shapes[shape.Name].Line}");
        return art;
    }

    List<Shape> Pictures(string file, ArtFile art)
    {
        List<Shape> pictures = [.. art.Shapes.Where(shape => !shape.IsPart).SelectMany(shape => shape.Pictures())];
        foreach ((string name, int line) in art.Taken)
        {
            // "tree*" takes "tree" and "tree2" but no parts, and nothing from this file, whose
            // shapes are in the list already. A full name takes that very shape, even a part.
            List<Shape> taken = [.. name.EndsWith('*')
                ? shapes.Values.Where(shape => !shape.IsPart && shape.Name.StartsWith(name[..^1], StringComparison.Ordinal) && shape.File != file)
                : shapes.Values.Where(shape => shape.Name == name)];
            if (taken.Count == 0)
                Wrong(file, line, $"there is no shape \"{name}\"");
            pictures.AddRange(taken);
        }
        return pictures;
    }

    void Link(List<Mark> marks, Shape shape)
    {
        foreach (Mark mark in marks)
            switch (mark)
            {
                case Piece piece:
                    Link(piece.Inside, shape);
                    break;
                case Group group:
                    Link(group.Inside, shape);
                    break;
                case Use use:
                    if (!shapes.TryGetValue(use.Name, out Shape? used))
                    {
                        Wrong(shape.File, use.Line, $"there is no shape \"{use.Name}\"");
                        break;
                    }
                    use.Shape = used;
                    // A change may name a colour of the used shape, one of the palette, or the
                    // word for all colours.
                    foreach (string colour in use.Changes.Keys.Where(colour => colour != Colours.All && !used.Colours.ContainsKey(colour) && !Palette.Has(colour)))
                        Wrong(shape.File, use.Line, $"{used.Name} has no colour \"{colour}\"");
                    break;
            }
    }

    /// <summary>
    /// Walks the uses depth first. The path holds the shapes from the start down to here, so
    /// meeting one again means a circle. With A using B and B using A, the walk from A reports A
    /// once; both are then in the sound set, and the later walk from B stops at once.
    /// </summary>
    void CheckCircle(Shape shape, List<Shape> path, HashSet<Shape> sound)
    {
        if (path.Contains(shape))
            Wrong(shape.File, shape.Line, $"{shape.Name} is drawn with itself");
        else if (!sound.Contains(shape))
        {
            path.Add(shape);
            foreach (Use use in Uses(shape.Marks))
                if (use.Shape is { } used)
                    CheckCircle(used, path, sound);
            path.RemoveAt(path.Count - 1);
        }
        sound.Add(shape);
    }

    static IEnumerable<Use> Uses(List<Mark> marks) => marks.SelectMany(mark => mark switch
    {
        Use use => [use],
        Piece piece => Uses(piece.Inside),
        Group group => Uses(group.Inside),
        _ => [],
    });

    void Wrong(string file, int line, string what) => mistakes.Add(new Mistake(file, line, what));
}
