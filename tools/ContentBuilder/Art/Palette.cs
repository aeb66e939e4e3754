using System.Globalization;
using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>
/// The only colours there are, in ramps from dark to light: <c>red1</c> is the darkest red. A ramp of one colour goes by
/// its bare name.
/// </summary>
public sealed class Palette
{
    readonly Dictionary<string, SKColor> colours = new(StringComparer.Ordinal);

    /// <summary>Reads lines of a ramp's name and its hexadecimal colours; what follows a # is for people.</summary>
    public Palette(string file)
    {
        string[] lines = File.ReadAllLines(file);
        for (int i = 0; i < lines.Length; i++)
        {
            string[] words = lines[i].Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            for (int step = 1; step < words.Length; step++)
            {
                if (words[step].Length != 6 || !uint.TryParse(words[step], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
                    throw new Mistake(file, i + 1, $"\"{words[step]}\" is no colour of six hexadecimal digits");
                colours[words.Length == 2 ? words[0] : words[0] + step] = new SKColor(value | 0xff000000);
            }
        }
    }

    public bool Has(string name) => colours.ContainsKey(name);

    public SKColor this[string name] => colours[name];
}
