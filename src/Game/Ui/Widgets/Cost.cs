namespace Cairnwake.Game;

/// <summary>
/// What something costs: the sign of the goods and how many, centred together. The number is red for as long as the player
/// has less than that, but not on a locked button.
/// </summary>
public sealed class Cost : Component
{
    const int Between = 2;

    [FromLayout] public Picture iconCost;
    [FromLayout] public Label labelCost;

    /// <summary>What the button says above its price. Without one it stands in the middle.</summary>
    [FromLayout(Optional = true)] Label? heading;

    /// <summary>The colour of a price that the player can't pay; on paper and buttons it has to be a darker one.</summary>
    public Colour Short = ColorPalette.UICountRed;

    public ePAY_TYPE Type = ePAY_TYPE.eGOLD;
    public int Price;

    /// <summary>Also tells how many the player has, where they are gathered for this.</summary>
    public bool ShowsOwned;
    Colour? own;
    float? above;
    (int? Balance, bool IsLock) shown;

    /// <summary>Whether the player has enough.</summary>
    public bool IsPayable => UtilFunc.IsPayCheck(Type, Price, false);

    /// <summary>The same for a button that was pressed: when it is not enough, a dialog tells how much is missing.</summary>
    public bool Check() => UtilFunc.IsPayCheck(Type, Price, true);

    protected override void Created() => Load(Type, Price);

    /// <summary>Nothing to pay is said in a word, without a sign.</summary>
    public void Load(ePAY_TYPE type, int price)
    {
        bool isFree = type == ePAY_TYPE.eNONE, isPiece = (int)type is >= 502001 and <= 502024;
        string owned = ShowsOwned && UtilFunc.Balance(type) is { } balance ? $"{UtilFunc.CommaNumberString(balance)}/" : "";
        Show(type, price, isFree ? "" : isPiece ? "Icon_Piece" : UtilFunc.GetPayResName(type),
            isFree ? TextManager.Instance.GetClientText("CODE_591") : owned + UtilFunc.CommaNumberString(price));
    }

    /// <summary>Something that takes no goods, but has to be.</summary>
    public void Load(string text) => Show(ePAY_TYPE.eNONE, 0, "", text);

    /// <summary>
    /// The price of goods of a shop: in money as the platform's store writes it, or a ticket, and then also how many of them
    /// there are.
    /// </summary>
    public void Load(ShopInfo goods, bool isFree)
    {
        (ePAY_TYPE type, int price) = goods.Payment;
        if (isFree)
            Load(ePAY_TYPE.eNONE, 0);
        else if (type == ePAY_TYPE.eCASH)
            Show(type, price, "", goods.GetPrice());
        else if (goods.IsPaidWithTicket)
            Show(type, price, UtilFunc.GetPayResName(type), $"{UtilFunc.CommaNumberString(price)}/{UtilFunc.CommaNumberString(UtilFunc.Balance(type) ?? 0)}");
        else
            Load(type, price);
    }

    void Show(ePAY_TYPE type, int price, string sign, string text)
    {
        (Type, Price) = (type, price);
        (iconCost.Image, labelCost.Text) = (sign, text);
        int icon = sign.Length == 0 ? 0 : iconCost.Width + Between;
        int left = -(icon + labelCost.Width) / 2;
        iconCost.Pose.X = left + iconCost.Pivot.X * iconCost.Width;
        labelCost.Pose.X = left + icon + labelCost.Pivot.X * labelCost.Width;
        if (heading != null)
        {
            above ??= heading.Pose.Y;
            heading.Pose.Y = text.Length > 0 ? above.Value : (above.Value + Pose.Y) / 2;
        }
        Mark();
    }

    protected override void EachFrame()
    {
        if (shown == Now)
            return;
        if (ShowsOwned)
            Load(Type, Price);
        else
            Mark();
    }

    (int?, bool) Now => (UtilFunc.Balance(Type), this.IsLock);

    void Mark()
    {
        shown = Now;
        own ??= labelCost.Colour;
        labelCost.Colour = shown.IsLock || shown.Balance is not { } balance || balance >= Price ? own.Value : Short;
    }
}
