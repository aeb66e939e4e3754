using Cairnwake.Engine;

namespace Cairnwake.Game;

/// <summary>A window with every kind of widget in it, for whoever builds screens. tools/shot draws it.</summary>
public sealed class Gallery : Component
{
    static readonly string[] Things =
        ["flamesword", "staff", "amulet", "shield", "bow", "armour", "helmet", "axe", "potion", "boots", "arrows", "herb", "ring", "scroll", "gem", "key"];

    // The grade of each thing, as the frames of icons count them.
    static readonly int[] Grades = [5, 4, 4, 3, 3, 3, 2, 2, 2, 1, 1, 1, 4, 2, 3, 1];

    [FromLayout] Figure hero = null!;
    [FromLayout] RowList list = null!;
    [FromLayout] Choice choice = null!;
    [FromLayout] SceneObject check = null!;
    [FromLayout] Bar slider = null!;
    [FromLayout] Label labelLevels = null!;
    [FromLayout] Label labelAfter = null!;
    [FromLayout] HoldToRepeat btnMore = null!;

    protected override void Created()
    {
        choice.Entries = [.. new[] { "GRADE", "LEVEL", "NAME" }.Select(order => TextManager.Instance.GetClientText("GALLERY_BY_" + order))];
        choice.Index = 0;
        list.Fill = FillRow;
        btnMore.Repeated += More;
        ShowLevels();
        hero.Show(World.Assets.Find<FigureData>("fighter"));
        hero.Play("idle1", loops: true);
    }

    protected override void Started() => list.Resize(40);

    void FillRow(SceneObject row, int index)
    {
        int thing = index % Things.Length;
        row.Get<Picture>()!.Image = $"FrameItem_0{Grades[thing]}";
        row.Find("icon")!.Get<Picture>()!.Image = $"icon-{Things[thing]}";
        row.Find("labelCount")!.Get<Label>()!.Text = $"Lv {30 - index / 2}";
        row.Find("chosen")!.Active = index == 0;
    }

    void Close() => Object.Active = false;

    void Check() => check.Active = !check.Active;

    void More() => slider.Value += 0.1f;

    void ShowLevels()
    {
        int levels = (int)MathF.Round(slider.Value * 10);
        labelLevels.Text = TextManager.Instance.GetClientText("GALLERY_LEVELS", $"{levels}");
        labelAfter.Text = $"Lv {30 + levels}";
    }
}
