/*
 * Turns the lines of recipe files into recipes made of layers and links those that build on one
 * another. Read may run for several files, all into one table, and leaves a layer that builds on a
 * recipe with only its name. Join then adds the references and settles the levels, so it has to
 * come after the last Read. ReadLayer takes the head of a line and ReadWord the settings behind
 * it.
 */
namespace Cairnwake.ContentBuilder;

/// <summary>The recipes of some files. Later ones may use all others, in whatever order and file they stand.</summary>
sealed class Cookbook
{
    readonly Dictionary<string, Recipe> recipes = new(StringComparer.Ordinal);

    public Recipe? Find(string name) => recipes.GetValueOrDefault(name);

    /// <summary>Reads a file and gives its recipes; <see cref="Join"/> has to follow before they are used.</summary>
    public List<Recipe> Read(string file)
    {
        List<Recipe> read = [];
        Recipe? common = null;
        foreach ((Words words, bool setIn) in Words.Of(file))
        {
            if (!setIn && words.Peek == "all")
            {
                // The recipe made here only carries the layer and is not entered in the table. The
                // word has only been peeked at, so ReadLayer meets it again and puts the line into
                // All.
                ReadLayer(common = new Recipe("all", words), words);
                continue;
            }
            if (setIn)
            {
                if (read.Count == 0)
                    throw words.Wrong("a layer without a recipe above it");
                ReadLayer(read[^1], words);
                continue;
            }
            string name = words.Word("a name");
            // ReadLayer tries waves first, so a recipe with such a name could not be reached. Case
            // doesn't matter here, and plain numbers are refused too, as TryParse takes them for
            // enum values.
            if (Enum.TryParse<Wave>(name, true, out _))
                throw words.Wrong($"{name} is no name for a recipe, it means something else");
            // Recipes below a common all share one layer object; an all of their own replaces the
            // reference, not the shared layer.
            Recipe recipe = new(name, words) { All = common?.All };
            if (!recipes.TryAdd(name, recipe))
                throw words.Wrong($"there is a second {name}");
            read.Add(recipe);
            if (words.Skip("="))
                ReadLayer(recipe, words);
            else if (!words.AreOver)
                throw words.Wrong($"{words.Peek} follows the name; only = may");
        }
        return read;
    }

    /// <summary>Finds what the layers name.</summary>
    public void Join()
    {
        // The links have to be complete before Level follows them, hence two passes; they also let
        // a recipe name one that is read later.
        foreach (Recipe recipe in recipes.Values)
        {
            if (recipe.Layers.Count == 0)
                throw recipe.Words.Wrong($"{recipe.Name} has no layers");
            foreach (Layer layer in recipe.Layers)
                if (layer.Wave is null)
                    layer.Recipe = Find(layer.Base) ?? throw layer.Words.Wrong($"there is no wave and no recipe {layer.Base}");
        }
        foreach (Recipe recipe in recipes.Values)
            Level(recipe, 0);
    }

    static float Level(Recipe recipe, int depth)
    {
        // A circle of recipes would never end, so the walk gives up at the 22nd recipe of a chain.
        if (depth > 20)
            throw recipe.Words.Wrong($"{recipe.Name} is made of itself");
        foreach (Layer layer in recipe.Layers)
            if (layer.Recipe is not null)
            {
                // The walk goes into the other layers too, to find circles, but only the first
                // passes its level on: with a at -6, b = a gets -6 unless it has its own. A first
                // layer that is a wave leaves 0.
                float own = Level(layer.Recipe, depth + 1);
                if (layer == recipe.Layers[0])
                    recipe.Level ??= own;
            }
        return recipe.Level ??= 0;
    }

    static void ReadLayer(Recipe recipe, Words words)
    {
        Layer layer = new() { Words = words };
        string source = words.Word("a wave or a recipe");
        if (source == "all")
            recipe.All = layer;
        else
        {
            recipe.Layers.Add(layer);
            // TryParse would also take digits for a wave, so a word that begins with one is kept
            // as a recipe's name, for Join to look up.
            if (Enum.TryParse(source, true, out Wave wave) && !char.IsAsciiDigit(source[0]))
            {
                layer.Wave = wave;
                layer.Shaped = true;
                layer.Fall = 0.1f;
                // In sine fall .2 the word fall is neither a number, a slide nor a note, so it is
                // left for ReadWord and the pitch stays at 440.
                if (words.IsNumber || words.Peek.Contains('>') || Words.Note(words.Peek) is not null)
                    layer.Pitch = words.Slide("the pitch");
            }
            else
            {
                layer.Base = source;
                if (words.IsNumber)
                    layer.Shift = words.Number("the shift in half tones", -48, 48);
            }
        }
        while (!words.AreOver)
            ReadWord(recipe, layer, words);
    }

    static void ReadWord(Recipe recipe, Layer layer, Words words)
    {
        string word = words.Word("");
        switch (word)
        {
            case "level": recipe.Level = Number(-40, 12); break;
            case "slow": layer.Slow = Number(0.1f, 10); break;
            case "wobble": layer.Wobble = (Number(0, 100), Number(0, 24)); break;
            case "flutter": layer.Flutter = (Number(0, 200), Number(0, 1)); break;
            case "drive": layer.Drive = Number(0, 50); break;
            case "low": layer.Low = words.Slide(word); break;
            case "high": layer.High = words.Slide(word); break;
            case "band": layer.Band = words.Slide(word); break;
            case "sharp": layer.Sharp = Number(0.3f, 100); break;
            case "rise": layer.Rise = Time(0); break;
            case "hold": layer.Hold = Time(0); break;
            case "held": layer.Held = true; break;
            case "fall": layer.Fall = Time(0.005f); break;
            case "backwards": layer.Backwards = true; break;
            case "echo": layer.Echo = (Number(0.01f, 2), Number(0, 0.9f)); break;
            case "room": layer.Room = (Number(0, 1), Number(0.1f, 8)); break;
            case "loud": layer.Loud = Number(0, 4); break;
            case "at": layer.Start = Number(0, 20); break;
            case "times": layer.Times = (int)Number(1, 200); break;
            case "every": layer.Every = Number(0.005f, 5); break;
            case "step": layer.Step = Number(-24, 24); break;
            case "fade": layer.Fade = Number(0.1f, 2); break;
            case "loose": layer.Loose = Number(0, 1); break;
            case "seed": layer.Seed = (int)Number(0, 1e6f); break;
            default: throw words.Wrong($"{word} means nothing here");
        }

        float Number(float least, float most) => words.Number(word, least, most);

        // A time given marks the layer as shaped, which a wave is from the start and another
        // recipe is not.
        float Time(float least)
        {
            layer.Shaped = true;
            return Number(least, 30);
        }
    }
}
