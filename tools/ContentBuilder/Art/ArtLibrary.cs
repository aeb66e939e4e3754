namespace Cairnwake.ContentBuilder;

/// <summary>The shapes that the pictures of one bundle can be made of: the shared ones and the bundle's own.</summary>
sealed class ArtLibrary
{
    readonly Dictionary<string, Shape> shapes = new(StringComparer.Ordinal);
    readonly List<string> mistakes = [];

    public ArtLibrary(IEnumerable<string> files, IEnumerable<string> shared)
    {
        Palette = new Palette(shared.FirstOrDefault(file => Path.GetFileName(file) == "palette.txt") ?? throw new ArtException("palette.txt is missing"));
        foreach (string file in shared.Where(IsArt))
            Read(file);
        foreach (string file in files.Where(IsArt))
            if (Read(file) is { } art)
                Files.Add((Path.GetFileNameWithoutExtension(file), Pictures(file, art)));
        foreach (Shape shape in shapes.Values)
            Link(shape.Marks, shape);
        HashSet<Shape> sound = [];
        foreach (Shape shape in shapes.Values)
            CheckCircle(shape, [], sound);
        if (mistakes.Count > 0)
            throw new ArtException(string.Join('\n', mistakes));
    }

    public Palette Palette { get; }

    /// <summary>The bundle's files by name, each with the shapes that it wants as pictures.</summary>
    public List<(string Name, List<Shape> Pictures)> Files { get; } = [];

    static bool IsArt(string file) => Path.GetExtension(file) == ".art";

    ArtFile? Read(string file)
    {
        try
        {
            ArtFile art = new(file, Palette);
            foreach (Shape shape in art.Shapes)
                if (!shapes.TryAdd(shape.Name, shape))
                    Mistake(file, shape.Line, $"{shape.Name} is already in {shapes[shape.Name].File}:{shapes[shape.Name].Line}");
            return art;
        }
        catch (ArtException e)
        {
            mistakes.Add(e.Message);
            return null;
        }
    }

    List<Shape> Pictures(string file, ArtFile art)
    {
        List<Shape> pictures = [.. art.Shapes];
        foreach ((string name, int line) in art.Taken)
        {
            List<Shape> taken = [.. name.EndsWith('*')
                ? shapes.Values.Where(shape => shape.Name.StartsWith(name[..^1], StringComparison.Ordinal) && shape.File != file)
                : shapes.Values.Where(shape => shape.Name == name)];
            if (taken.Count == 0)
                Mistake(file, line, $"there is no shape \"{name}\"");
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
                        Mistake(shape.File, use.Line, $"there is no shape \"{use.Name}\"");
                        break;
                    }
                    use.Shape = used;
                    foreach (string colour in use.Changes.Keys.Where(colour => !used.Colours.ContainsKey(colour) && !Palette.Has(colour)))
                        Mistake(shape.File, use.Line, $"{used.Name} has no colour \"{colour}\"");
                    break;
            }
    }

    void CheckCircle(Shape shape, List<Shape> path, HashSet<Shape> sound)
    {
        if (path.Contains(shape))
            Mistake(shape.File, shape.Line, $"{shape.Name} is drawn with itself");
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

    void Mistake(string file, int line, string message) => mistakes.Add(new ArtException(file, line, message).Message);
}
