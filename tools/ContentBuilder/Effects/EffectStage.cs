using System.Text;
using Cairnwake.Engine;

namespace Cairnwake.ContentBuilder;

/// <summary>
/// Effects by name. The files beside the bundles tell the kinds and other words that all effects are made of; a bundle
/// gets the effects of its own files.
/// </summary>
public sealed class EffectStage : Stage
{
    public override string Folder => "effects";

    public override IEnumerable<BuiltAsset> Build(string bundle, IReadOnlyList<string> files, IReadOnlyList<string> shared)
    {
        Recipes recipes = new(Wrong);
        foreach (string file in shared.Where(IsEffects))
            foreach (Recipes.Recipe word in recipes.Read(file))
                if (EffectData.Knows(word.Name))
                    Wrong(word.File, word.Line, $"{word.Name} has a meaning of its own already");
        foreach (Recipes.Recipe recipe in files.Where(IsEffects).SelectMany(recipes.Read).Where(recipe => recipe.Name != Recipes.Usual).ToList())
        {
            string text = recipes.Expand(recipe);
            try
            {
                _ = new EffectData(text);
            }
            catch (InvalidDataException e)
            {
                Wrong(recipe.File, recipe.Line, $"{recipe.Name}: {e.Message}");
                continue;
            }
            yield return new BuiltAsset("effect", recipe.Name, Encoding.UTF8.GetBytes(text));
        }
    }

    static bool IsEffects(string file) => file.EndsWith(".effects");
}
