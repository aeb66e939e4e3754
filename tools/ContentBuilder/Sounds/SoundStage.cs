using Cairnwake.Engine;

namespace Cairnwake.ContentBuilder;

/// <summary>
/// Sounds and music, both written as text. <c>.sound</c> files hold recipes, <c>.tune</c> files music; those of the folder
/// itself are ingredients and instruments for all bundles, and each one of a bundle's files becomes an asset of its name.
/// </summary>
public sealed class SoundStage : Stage
{
    public override string Folder => "sounds";

    public override IEnumerable<BuiltAsset> Build(string bundle, IReadOnlyList<string> files, IReadOnlyList<string> shared)
    {
        Cookbook recipes = new();
        foreach (string file in Of(shared, ".sound"))
            recipes.Read(file);
        List<Recipe> sounds = [.. Of(files, ".sound").SelectMany(recipes.Read)];
        recipes.Join();
        Songbook songs = new(recipes);
        foreach (string file in Of(shared, ".tune"))
            songs.Read(file);
        List<(string Name, Tune Tune)> tunes = [.. Of(files, ".tune").SelectMany(songs.Read)];
        List<(string Name, Func<float[][]> Play)> all =
        [
            .. tunes.Select(song => (song.Name, (Func<float[][]>)(() => new Band(song.Tune).Play()))),
            .. sounds.Select(recipe => (recipe.Name, (Func<float[][]>)(() => [Synth.Finish(recipe)]))),
        ];
        return all.AsParallel().AsOrdered().Select(one => new BuiltAsset("sound", one.Name, SoundFile.Write(Clip(one.Play())))).ToList();
    }

    static IEnumerable<string> Of(IReadOnlyList<string> files, string ending) =>
        files.Where(file => file.EndsWith(ending, StringComparison.Ordinal)).Order(StringComparer.Ordinal);

    static SoundClip Clip(float[][] channels)
    {
        short[] samples = new short[channels[0].Length * channels.Length];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = (short)MathF.Round(32767 * channels[i % channels.Length][i / channels.Length]);
        return new SoundClip(Synth.Rate, channels.Length, samples);
    }
}
