/*
 * Fills one window with sample widgets so that they can be looked at together. Created prepares
 * the sort choices, the sample gear, the single icon, the buttons and the figure, and hands
 * FillRow to the list before Started gives the list its rows. FillRow takes what it shows from the
 * gear gathered in Created.
 */
namespace Cairnwake.Game;

/// <summary>A window with every kind of widget in it, for whoever builds screens. tools/shot draws it.</summary>
public sealed class Gallery : Component
{
    const int Rows = 40, Chosen = 7;

    [FromLayout] Figure hero;
    [FromLayout] RowList list;
    [FromLayout] UIItemIcon itemIcon;
    [FromLayout] Choice choice;
    [FromLayout] SceneObject check;
    [FromLayout] Bar slider;
    [FromLayout] Label labelLevels;
    [FromLayout] Label labelAfter;
    [FromLayout] HoldToRepeat btnMore;
    [FromLayout] Component btnAwaken;
    List<ItemInfo> things = [];

    protected override void Created()
    {
        choice.Entries = [.. new[] { "GRADE", "LEVEL", "NAME" }.Select(order => TextManager.Instance.GetClientText("GALLERY_BY_" + order))];
        choice.Index = 0;
        // One item stays for each pair of grade and type, so neighbouring rows differ.
        things = [.. ItemManager.Instance.GetItemInfoList().Where(item => item.IsEquipmentItem() && !item.IsRune())
            .DistinctBy(item => (item.m_nGrade, item.m_eEquipType)).OrderByDescending(item => item.m_nGrade)];
        list.Fill = FillRow;
        itemIcon.SetIcon(things.Find(item => item.m_eEquipType == ItemInfo.eEQUIP_TYPE.eWEAPON));
        btnMore.Repeated += More;
        btnAwaken.SetLock(true);
        ShowLevels();
        hero.Show(World.Assets.Find<FigureData>("fighter"));
        hero.Play("idle1", loops: true);
    }

    protected override void Started() => list.Resize(Rows);

    void FillRow(SceneObject row, int index)
    {
        UIItemIcon icon = row.Get<UIItemIcon>()!;
        // The rows wrap around the gathered items, which must not be empty. The number falls by
        // one every two rows, from 30 on rows 0 and 1 to 11 on row 39.
        icon.SetIcon(things[index % things.Count], 30 - index / 2);
        icon.SetCheck(index == Chosen);
    }

    void Close() => Object.Active = false;

    void Check() => check.Active = !check.Active;

    void More() => slider.Value += 0.1f;

    void ShowLevels()
    {
        // A slider at 0.3 gives 3 levels, so the second label reads "Lv 33".
        int levels = (int)MathF.Round(slider.Value * 10);
        labelLevels.Text = TextManager.Instance.GetClientText("GALLERY_LEVELS", $"{levels}");
        labelAfter.Text = $"Lv {30 + levels}";
    }
}
