/*
 * Lists the figures of the "character" bundle that have a picture, and beside them shows one
 * fighter in each of the prepared looks. Created gathers the figures and lays out the looks, and
 * Started sizes the list. Both the list rows and the looks go through the static Fill, so they
 * need the same label and figure below them.
 */
namespace Cairnwake.Game;

/// <summary>Every figure that stands on a map, and the looks that one can wear.</summary>
public sealed class GalleryFigures : Component
{
    static readonly (string Name, Colour Tint, Look Look)[] Looks =
    [
        ("plain", Colour.White, Look.Plain),
        ("tinted", Colour.Bytes(0x8f, 0xd0, 0x6a), Look.Plain),
        ("lit", Colour.White, new Look(Added: Colour.Bytes(0x90, 0x50, 0x20))),
        ("grey", Colour.White, new Look(Grey: 1)),
        ("dark", Colour.White, new Look(Brightness: 0.45f)),
        ("bright", Colour.White, new Look(Brightness: 1.5f)),
        ("dissolving", Colour.White, new Look(Dissolved: 0.45f)),
        ("faint", Colour.White with { A = 0.5f }, Look.Plain),
    ];

    [FromLayout] RowList figures;
    [FromLayout] SceneObject look;
    List<FigureData> all = [];

    protected override void Created()
    {
        // A rig has bones and clips for others, but no pictures of its own.
        all = [.. World.Assets.Open.Where(bundle => bundle.Name == "character").SelectMany(bundle => bundle.All<FigureData>())
            .Where(figure => figure.PictureNames.Any(picture => World.Assets.Sprite(picture) is not null))
            .OrderBy(figure => figure.Name)];
        figures.Fill = (row, index) => Fill(row, all[index].Name, all[index]);
        for (int i = 0; i < Looks.Length; i++)
        {
            // The first look uses the object from the layout and the others are copies, each 132
            // further right. With i at 0 the object's own position doesn't change, so it stays the
            // base for the rest.
            SceneObject made = i == 0 ? look : look.MakeAnother(look.Parent);
            made.Pose.X = look.Pose.X + i * 132;
            Figure figure = Fill(made, Looks[i].Name, World.Assets.Find<FigureData>("fighter"));
            figure.Tint = Looks[i].Tint;
            figure.Look = Looks[i].Look;
        }
    }

    protected override void Started() => figures.Resize(all.Count);

    static Figure Fill(SceneObject row, string name, FigureData? data)
    {
        row.GetBelow<Label>()!.Text = name;
        Figure figure = row.Find("figure")!.Get<Figure>()!;
        figure.Show(data);
        figure.Play("idle1", loops: true);
        // Returned so that the caller can still set tint and look; the list rows ignore it.
        return figure;
    }

    void Close() => Object.Active = false;
}
