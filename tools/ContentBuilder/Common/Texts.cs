using System.Text;
using System.Text.RegularExpressions;

namespace Cairnwake.ContentBuilder;

/// <summary>
/// A file of the bundle's folder is a text and goes in as it is. A folder is a table of texts by key, from all files in
/// it. A line has a key and the text in up to four languages:
/// <code>CODE_3 = Confirm | 확인 | 確認 | 確認</code>
/// These are English, Korean, Japanese and traditional Chinese; a language that is left out shows the English text.
/// "\n" is a line break; lines that begin with # say something to the reader. What many keys share is said once:
/// ITEM_{101-103,205}_DESC stands for four keys.
/// </summary>
public sealed class Texts : Stage
{
    public override string Folder => "texts";

    public override IEnumerable<BuiltAsset> Build(string bundle, IReadOnlyList<string> files, IReadOnlyList<string> shared)
    {
        foreach (IGrouping<string, string> part in files.GroupBy(file => Within(file).Split(Path.DirectorySeparatorChar)[0]))
            yield return new BuiltAsset("text", Path.GetFileNameWithoutExtension(part.Key),
                Within(part.First()) == part.Key ? File.ReadAllBytes(part.First()) : Encoding.UTF8.GetBytes(Table(part)));
    }

    string Table(IEnumerable<string> files)
    {
        // The fifth column belongs to simplified Chinese, which has no texts.
        StringBuilder table = new("KEY,KOREAN,ENGLISH,JAPANESE,,CHINESE\n");
        Dictionary<string, string> known = new(StringComparer.Ordinal);
        foreach (string file in files)
        {
            int number = 0;
            foreach (string line in File.ReadLines(file))
            {
                number++;
                if (string.IsNullOrWhiteSpace(line) || line.StartsWith('#'))
                    continue;
                int sign = line.IndexOf('=');
                string name = sign < 0 ? "" : line[..sign].Trim();
                string[] texts = [.. line[(sign + 1)..].Split('|').Select(text => text.Trim())];
                string[] keys = [.. Keys(name)];
                if (name.Length == 0 || keys.Any(key => key.AsSpan().ContainsAny(" ,\"{}")))
                    Wrong(file, number, "a line reads KEY = English | Korean | Japanese | Chinese");
                else if (texts.Length > 4)
                    Wrong(file, number, $"{name} has {texts.Length} texts, but there are 4 languages");
                else if (line.Contains('"'))
                    Wrong(file, number, $"{name} has a straight quotation mark, which the game drops: write “ and ”");
                else if (line.Replace("\\n", "").Contains('\\'))
                    Wrong(file, number, $"{name} has a backslash, which the game drops");
                else
                    foreach (string key in keys)
                        if (known.TryAdd(key, $"{Path.GetFileName(file)}:{number}"))
                            table.Append(key).Append(Field(1)).Append(Field(0)).Append(Field(2)).Append(',').Append(Field(3)).Append('\n');
                        else
                            Wrong(file, number, $"{key} stands in {known[key]} already");

                string Field(int language)
                {
                    string text = language < texts.Length && texts[language].Length > 0 ? texts[language] : texts[0];
                    return text.Contains(',') ? $",\"{text}\"" : $",{text}";
                }
            }
        }
        return table.ToString();
    }

    /// <summary>The keys that a name with numbers in braces stands for.</summary>
    static IEnumerable<string> Keys(string name)
    {
        Match numbers = Regex.Match(name, @"\{([\d,-]+)\}");
        if (!numbers.Success)
            return [name];
        return numbers.Groups[1].Value.Split(',')
            .SelectMany(part => part.Split('-') is [var first, var last] && int.TryParse(first, out int from) && int.TryParse(last, out int to)
                ? Enumerable.Range(from, Math.Max(0, to - from + 1)).Select(number => $"{number}".PadLeft(first.Length, '0'))
                : [part])
            .SelectMany(part => Keys(name[..numbers.Index] + part + name[(numbers.Index + numbers.Length)..]));
    }
}
