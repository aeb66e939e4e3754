using System.Text;
using Cairnwake.Engine;

namespace Cairnwake.ContentBuilder;

/// <summary>
/// Figures, one a file, checked to the last clip. Those beside the bundles are the rigs that the others are like; each
/// bundle gets the ones that it needs.
/// </summary>
public sealed class FigureStage : Stage
{
    readonly Dictionary<string, FigureData> done = [];
    readonly HashSet<string> wrong = [];
    readonly List<BuiltAsset> assets = [];

    public override string Folder => "figures";

    public override IEnumerable<BuiltAsset> Build(string bundle, IReadOnlyList<string> files, IReadOnlyList<string> shared)
    {
        Dictionary<string, string> all = [];
        foreach (string file in files.Concat(shared))
            if (file.EndsWith(".figure"))
                all.TryAdd(Path.GetFileNameWithoutExtension(file), file);
        foreach (string file in files)
            if (file.EndsWith(".figure"))
                Add(Path.GetFileNameWithoutExtension(file), all);
        return assets;
    }

    FigureData? Add(string name, Dictionary<string, string> files)
    {
        if (done.TryGetValue(name, out FigureData? there))
            return there;
        if (!files.TryGetValue(name, out string? file))
            return null;
        string text = File.ReadAllText(file);
        bool inherited = false;
        FigureData data = done[name] = new FigureData(text, other =>
        {
            FigureData? found = other == name ? null : Add(other, files);
            inherited = wrong.Contains(other);
            return found;
        });
        try
        {
            data.Check();
        }
        catch (FigureFault fault)
        {
            // What is wrong in a rig is told once, not for everyone who is like it.
            if (!inherited)
                Wrong(file, fault.Line, fault.Message);
            wrong.Add(name);
        }
        assets.Add(new BuiltAsset("figure", name, Encoding.UTF8.GetBytes(text)));
        return data;
    }
}
