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
        FigureData data = done[name] = new FigureData(text, other => other == name ? null : Add(other, files));
        try
        {
            data.Check();
        }
        catch (FigureFault fault)
        {
            Wrong(file, fault.Line, fault.Message);
        }
        assets.Add(new BuiltAsset("figure", name, Encoding.UTF8.GetBytes(text)));
        return data;
    }
}
