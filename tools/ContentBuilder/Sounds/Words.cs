using System.Globalization;

namespace Cairnwake.ContentBuilder;

/// <summary>The words of one line of a recipe or tune. What can't be read is told with file and line.</summary>
sealed class Words(string file, int line, string text)
{
    static readonly int[] Steps = [9, 11, 0, 2, 4, 5, 7];

    readonly string[] words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
    int next;

    public bool AreOver => next == words.Length;
    public string Peek => AreOver ? "" : words[next];

    /// <summary>The lines of a file without comments and blank ones; whether they are set in tells what belongs together.</summary>
    public static IEnumerable<(Words Words, bool SetIn)> Of(string file)
    {
        int line = 0;
        foreach (string whole in File.ReadLines(file))
        {
            line++;
            string text = whole.StartsWith('#') ? "" : whole.Split(" #")[0];
            if (!string.IsNullOrWhiteSpace(text))
                yield return (new Words(file, line, text), char.IsWhiteSpace(text[0]));
        }
    }

    public Mistake Wrong(string what) => new(file, line, what);

    public string Word(string what) => AreOver ? throw Wrong($"{what} is missing") : words[next++];

    public bool Skip(string word)
    {
        if (Peek != word)
            return false;
        next++;
        return true;
    }

    public float Number(string what, float least, float most)
    {
        string word = Word(what);
        if (!float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) || !(number >= least && number <= most))
            throw Wrong($"{what} is a number from {least} to {most}, not {word}");
        return number;
    }

    public bool IsNumber => float.TryParse(Peek, NumberStyles.Float, CultureInfo.InvariantCulture, out _);

    /// <summary>Frequencies or notes, joined by <c>></c>.</summary>
    public Slide Slide(string what)
    {
        string word = Word(what);
        return new Slide([.. word.Split('>').Select(Frequency)]);

        float Frequency(string point)
        {
            if (Note(point) is { } note)
                return Tone(note);
            if (float.TryParse(point, NumberStyles.Float, CultureInfo.InvariantCulture, out float hertz) && hertz is >= 1 and <= 15000)
                return hertz;
            throw Wrong($"{what} is a frequency up to 15000 or a note such as c#4, or several joined by >, not {word}");
        }
    }

    /// <summary>The number of a note such as <c>a4</c>, <c>c#5</c> or <c>eb3</c>, counted in half tones with a4 as 69; or none.</summary>
    public static int? Note(string word)
    {
        if (word.Length is < 2 or > 3 || word[0] is < 'a' or > 'g' || !char.IsAsciiDigit(word[^1]))
            return null;
        int shift = word.Length == 2 ? 0 : word[1] switch { '#' => 1, 'b' => -1, _ => 99 };
        return shift == 99 ? null : 12 * (word[^1] - '0' + 1) + Steps[word[0] - 'a'] + shift;
    }

    public static float Tone(float note) => 440 * MathF.Pow(2, (note - 69) / 12);
}
