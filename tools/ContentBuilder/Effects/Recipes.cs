namespace Cairnwake.ContentBuilder;

/// <summary>
/// The names of effect files and what they stand for. A name inside of another one's text brings all its parts there;
/// words before and after it go to each of them.
/// </summary>
sealed class Recipes
{
    /// <summary>The parts, and where they are told.</summary>
    public sealed record Recipe(string Name, string File, int Line, string[][] Parts);

    /// <summary>What is told under this name goes to every effect of the bundle.</summary>
    public const string Usual = "usual";

    const string Layer = "layer=";

    readonly Dictionary<string, Recipe> all = new(StringComparer.Ordinal);
    readonly Action<string, int, string> wrong;

    public Recipes(Action<string, int, string> wrong) => this.wrong = wrong;

    /// <summary>Reads "name name: part + part for value value"; indented lines go on with the one before. Gives the names told there.</summary>
    public List<Recipe> Read(string file)
    {
        List<Recipe> told = [];
        string[] lines = File.ReadAllLines(file);
        for (int i = 0; i < lines.Length;)
        {
            int line = i + 1;
            string text = Bare(lines[i++]);
            while (i < lines.Length && (lines[i].StartsWith(' ') || lines[i].Length == 0))
                text += " " + Bare(lines[i++]);
            if (string.IsNullOrWhiteSpace(text))
                continue;
            if (text.Split(':', 2) is not [var names, var rest] || rest.Length == 0)
            {
                wrong(file, line, "this is no name with a colon and its parts");
                continue;
            }
            string[] words = Words(rest), values = [""];
            int last = Array.IndexOf(words, "for");
            if (last >= 0)
                (words, values) = (words[..last], words[(last + 1)..]);
            foreach (string value in values)
            {
                // "water=ice" makes the name with the one and the parts with the other.
                string[] two = value.Split('=');
                foreach (string name in Words(names))
                    Add(new Recipe(name.Replace("$", two[0]), file, line, Parts(words, two[^1])), told);
            }
        }
        return told;
    }

    /// <summary>The effect's text as the engine takes it: a line for each part.</summary>
    public string Expand(Recipe recipe)
    {
        string[] usual = all.TryGetValue(Usual, out Recipe? forAll) ? forAll.Parts[0] : [];
        return string.Join('\n', Expand(recipe, []).Select(words => string.Join(' ', [.. words, .. usual.Where(word => !word.StartsWith(Layer) || IsInFront(words))])));
    }

    /// <summary>Bursts are over everybody; what lies under a unit or stays with it is drawn where that stands.</summary>
    static bool IsInFront(List<string> words) =>
        !words.Contains("behind") && words.LastIndexOf("once") >= words.LastIndexOf("loop") && !words.Exists(word => word.StartsWith(Layer));

    void Add(Recipe recipe, List<Recipe> told)
    {
        if (all.TryAdd(recipe.Name, recipe))
            told.Add(recipe);
        else
            wrong(recipe.File, recipe.Line, $"there is a {recipe.Name} already, in line {all[recipe.Name].Line} of {Path.GetFileName(all[recipe.Name].File)}");
    }

    IEnumerable<List<string>> Expand(Recipe recipe, List<string> within)
    {
        if (within.Contains(recipe.Name))
            throw new Mistake(recipe.File, recipe.Line, $"{recipe.Name} is made of itself");
        within = [.. within, recipe.Name];
        foreach (string[] part in recipe.Parts)
        {
            List<List<string>> lines = [[]];
            foreach (string word in part)
                if (all.TryGetValue(word, out Recipe? other))
                    lines = [.. lines.SelectMany(before => Expand(other, within).Select(words => (List<string>)[.. before, .. words]))];
                else
                    lines.ForEach(line => line.Add(word));
            foreach (List<string> line in lines)
                yield return line;
        }
    }

    static string[][] Parts(string[] words, string value) =>
        [.. string.Join(' ', words).Replace("$", value).Split(" + ").Select(Words)];

    static string Bare(string line)
    {
        int end = line.IndexOf('#');
        return (end < 0 ? line : line[..end]).Trim();
    }

    static string[] Words(string text) => text.Split((char[])[' ', '\t'], StringSplitOptions.RemoveEmptyEntries);
}
