/*
 * Turns each material line of the bundle's files into an asset of its own, named by the first
 * word. A line that doesn't pass the checks is reported with its number, and reading goes on with
 * the next.
 */
using System.Text;
using Cairnwake.Engine;

namespace Cairnwake.ContentBuilder;

/// <summary>What meshes and lines are filled with, one a line: name, shader, picture or "-", colour.</summary>
public sealed class Materials : Stage
{
    public override string Folder => "materials";

    public override IEnumerable<BuiltAsset> Build(string bundle, IReadOnlyList<string> files, IReadOnlyList<string> shared)
    {
        foreach (string file in files)
        {
            int number = 0;
            foreach (string line in File.ReadLines(file))
            {
                // Counted before blank lines and remarks are skipped, so that a reported number
                // matches the file.
                number++;
                string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
                if (words.Length == 0 || words[0].StartsWith('#'))
                    continue;
                // The name is left out of the bytes, which hold the other three words with tabs
                // between.
                if (words.Length == 4 && Material.Knows(words[1]) && Colour.TryHex(words[3], out _))
                    yield return new BuiltAsset("material", words[0], Encoding.UTF8.GetBytes(string.Join('\t', words[1..])));
                else
                    Wrong(file, number, "a line has a name, a known shader, a picture or -, and a colour");
            }
        }
    }
}
