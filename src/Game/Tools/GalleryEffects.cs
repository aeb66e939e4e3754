/*
 * Shows each effect of the open bundles in a list row and starts it again whenever it ends.
 * Created gathers and sorts the effects, Started sizes the list to their number, Fill builds a
 * fresh effect for a row, and EachFrame watches those in the rows.
 */
namespace Cairnwake.Game;

/// <summary>Every effect there is, playing again and again, the richest first.</summary>
public sealed class GalleryEffects : Component
{
    [FromLayout] RowList effects;
    List<EffectData> all = [];

    protected override void Created()
    {
        all = [.. World.Assets.Open.SelectMany(bundle => bundle.All<EffectData>()).OrderByDescending(effect => effect.PictureNames.Count())];
        effects.Fill = Fill;
    }

    protected override void Started() => effects.Resize(all.Count);

    void Fill(SceneObject row, int index)
    {
        row.Find("labelName")!.Get<Label>()!.Text = all[index].Name;
        Figure figure = row.Find("place/figure")!.Get<Figure>()!;
        figure.Visible = all[index].Bundle!.Name == "dungeoneffect"; // the others belong to screens
        figure.Look = new Look(Brightness: 0.6f);
        // A row that is filled again still has its figure's data, so it isn't loaded twice.
        if (figure.Data is null)
            figure.Show(World.Assets.Find<FigureData>("fighter"));
        figure.Play("idle1", loops: true);
        SceneObject stage = row.Find("place/stage")!;
        // Clears what an earlier index left in this row. The loop ends only if Destroy takes the
        // child out of Children at once.
        while (stage.Children.Length > 0)
            stage.Children[^1].Destroy();
        SceneObject made = all[index].Make(stage);
        made.Get<EffectStates>().Alive()?.Play();
    }

    protected override void EachFrame()
    {
        foreach (SceneObject row in effects.Rows)
            foreach (Effect effect in row.AllBelow<Effect>())
                if (!effect.IsPlaying)
                {
                    effect.Stop();
                    effect.Play();
                }
    }

    void Close() => Object.Active = false;
}
