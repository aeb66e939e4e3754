namespace Cairnwake.Game;

/// <summary>How many the player wants: one less, one more, also by holding, or as many as there can be.</summary>
public sealed class Counter : Component
{
    [FromLayout] HoldToRepeat btnMinus, btnPlus;
    [FromLayout(Optional = true)] Component? btnMax;
    [FromLayout] Label labelCount;
    int count;

    /// <summary>The player wants another number.</summary>
    public event Action? Changed;

    public int Min { get; private set; } = 1;
    public int Max { get; private set; } = 1;
    public int Count => count;

    protected override void Created()
    {
        btnMinus.Repeated += Less;
        btnPlus.Repeated += More;
        Show(count);
    }

    /// <summary>Begins anew, without telling anybody.</summary>
    public void Load(int min, int max, int count)
    {
        (Min, Max) = (min, Math.Max(min, max));
        Show(count);
    }

    void Less() => Set(count - 1);

    void More() => Set(count + 1);

    void All() => Set(Max);

    void Set(int wanted)
    {
        int before = count;
        Show(wanted);
        if (count != before)
            Changed?.Invoke();
    }

    void Show(int wanted)
    {
        count = Math.Clamp(wanted, Min, Max);
        labelCount.Text = UtilFunc.CommaNumberString(count);
        Close(btnMinus, count == Min);
        Close(btnPlus, count == Max);
        if (btnMax != null)
            btnMax.SetLock(count == Max);
    }

    static void Close(HoldToRepeat button, bool isAtEnd)
    {
        button.SetLock(isAtEnd);
        if (isAtEnd)
            button.Stop();
    }
}
