namespace Cairnwake.Game;

/// <summary>Work for which many things are chosen at once, one by one or all plain ones of a grade, and then given up together.</summary>
public abstract class ForgeManyPanel : ForgePanel
{
    /// <summary>What was chosen, by its number in the bag.</summary>
    public OrderedDictionary<int, ItemSlot> dicSelectItem { get; } = [];

    public override bool HasSmith => true;

    /// <summary>How many can be given up at once.</summary>
    protected abstract int Most { get; }

    /// <summary>The buttons that choose a whole grade.</summary>
    protected abstract BtnBatchType[] Grades { get; }

    /// <summary>Whether a thing may be chosen with its grade. All others only go when the player touches them.</summary>
    protected abstract bool IsPlain(ItemSlot item);

    /// <summary>Tells what was chosen, and what it brings.</summary>
    protected abstract void ShowChosen();

    public override void Init(bool IsInvenReload)
    {
        foreach (BtnBatchType button in Grades)
            button.Init();
        dicSelectItem.Clear();
        ShowChosen();
        if (IsInvenReload)
            Forge.LoadInven(true);
    }

    public override void Renew()
    {
        ItemSlot[] lost = [.. dicSelectItem.Values.Where(item => !IsUsable(item))];
        foreach (ItemSlot item in lost)
            dicSelectItem.Remove(item.id);
        if (lost.Length > 0)
            ShowChosen();
    }

    public override bool Offers(ItemSlot item) => !item.IsWorn && !item.IsLock;

    public override bool IsMaterial(ItemSlot item) => dicSelectItem.ContainsKey(item.id);

    public override bool LoadMaterialItem(ItemSlot item)
    {
        if (dicSelectItem.Remove(item.id) || Add(item))
            ShowChosen();
        else
            TellFull();
        return true;
    }

    /// <summary>No more can be chosen.</summary>
    protected virtual void TellFull() { }

    bool Add(ItemSlot item) => dicSelectItem.Count < Most && dicSelectItem.TryAdd(item.id, item);

    public override void CheckBatch(bool select, ItemInfo.eGRADE_TYPE Grade)
    {
        foreach (ItemSlot item in Forge.comListItemSlot.Where(item => item.itemInfo.m_nGrade == Grade && !item.IsWorn && IsPlain(item)))
            if (select)
                Add(item);
            else
                dicSelectItem.Remove(item.id);
        ShowChosen();
    }

    /// <summary>Asks before anything is lost, with a warning when some of it was dear.</summary>
    protected void AskToGiveUp(UIDialogBtn.eBTN_TYPE type, string yes, string question, string nothingChosen, string warning, Func<ItemSlot, bool> isDear)
    {
        SoundManager.PlayUi("se_button");
        TextManager texts = TextManager.Instance;
        if (dicSelectItem.Count == 0)
        {
            DialogManager.Notice(texts.GetClientText(nothingChosen));
            return;
        }
        string text = texts.GetClientText(question);
        if (dicSelectItem.Values.Any(isDear))
            text += $"\r\n\r\n{texts.GetClientText(warning)}";
        DialogManager.Ask(text, type, Order, texts.GetClientText(yes));
    }
}
