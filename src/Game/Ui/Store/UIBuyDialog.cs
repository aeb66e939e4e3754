/*
 * Shows what is about to be bought and its price, and sends the purchase once the player confirms.
 * Each public Load first calls Init to drop what the last use left, then keeps its one source and
 * fills the texts through Ask. Things of the special store and of the merchant share ShowThing for
 * this. BtnBuy leads to Buy, which checks the cost and chooses the request by which source is set.
 */
namespace Cairnwake.Game;

/// <summary>Asks before something is bought: goods of a shop, a thing of the special store or one of the wandering merchant.</summary>
[Screen("ui_buy_dialog", ScreenPlace.PoppingDialog)]
public sealed class UIBuyDialog : Component
{
    [FromLayout] public GoodsPicture icon;
    [FromLayout] public Label labelTitle, labelDesc, labelWhat, labelSellLimitCnt;
    [FromLayout] public StoreSticker layoutDesc2;
    [FromLayout] public Cost layoutPay;
    [FromLayout] BtnBuy btnBuy;

    /// <summary>Gear tells who may wear it, and offers of a single piece what they wear now.</summary>
    [FromLayout] JobMarks jobs;
    [FromLayout] public Label labelWorn;

    /// <summary>What it is about; only one of them is set.</summary>
    public ShopInfo? shopInfo { get; private set; }
    public SpecialShopInfo? sShopInfo { get; private set; }
    public StageShopInfo? stageShopInfo { get; private set; }

    /// <summary>The place in the special store, from 1 on.</summary>
    public int sShopIndex { get; private set; }

    /// <summary>
    /// Changes the texts in Ask and lets Buy skip the check of the cost.
    /// </summary>
    public bool isFree { get; private set; }

    /// <summary>The player goes on from where the last ones were opened.</summary>
    public bool IsContinue { get; private set; }

    public void Load(int index, SpecialShopInfo sShopInfo)
    {
        Init();
        (sShopIndex, this.sShopInfo) = (index, sShopInfo);
        ShowThing(sShopInfo.itemId, sShopInfo.cnt, sShopInfo.paymentType, sShopInfo.price);
    }

    public void Load(StageShopInfo stageShopInfo)
    {
        Init();
        this.stageShopInfo = stageShopInfo;
        ShowThing(stageShopInfo.itemId, stageShopInfo.cnt, stageShopInfo.paymentType, stageShopInfo.price);
    }

    public void Load(ShopInfo shopInfo, bool isFree, bool IsContinue)
    {
        // Init comes first because it clears the fields that the next line sets; those in turn
        // must be set before Ask, which reads isFree.
        Init();
        (this.shopInfo, this.isFree, this.IsContinue) = (shopInfo, isFree, IsContinue);
        icon.Load(shopInfo, isCounted: true);
        // A productDesc of 10 becomes " x10" after the name, but only if there is a resName as
        // well.
        string count = shopInfo.resName.Length > 0 && shopInfo.productDesc.Length > 0 ? $" x{shopInfo.productDesc}" : ""; // other pictures tell it
        // The product type is looked up as an item id in Ask; a type that is no item leaves the
        // description empty and the job marks hidden.
        Ask($"[{ColorPalette.STAT_GREEN_COLOR_16}]{shopInfo.productName}{count}[-]", shopInfo.productType);
        labelSellLimitCnt.Text = shopInfo.IsLimited ? shopInfo.GetBuyDesc() : "";
        layoutDesc2.Load(shopInfo, isFree);
        layoutPay.Load(shopInfo, isFree);
    }

    /// <summary>
    /// Buy takes the first source that is not null, so one left from an earlier use could be bought
    /// in place of the new one.
    /// </summary>
    void Init()
    {
        (shopInfo, sShopInfo, stageShopInfo, sShopIndex) = (null, null, null, 0);
        isFree = IsContinue = layoutDesc2.Object.Active = false;
        labelSellLimitCnt.Text = labelWorn.Text = "";
    }

    void ShowThing(int item, int count, int payment, int price)
    {
        // An unknown item still opens the dialog, with an empty name and no line on worn gear.
        ItemInfo? info = ItemManager.Instance.GetItemInfo(item);
        icon.Load(item, count);
        Ask(info?.NameColor ?? "", item);
        if (info is not null && info.IsGear())
            labelWorn.Text = TellWorn(info);
        layoutPay.Load((ePAY_TYPE)payment, price);
    }

    /// <summary>
    /// Fills title, question, button and description. The wording depends on isFree, so callers
    /// settle that before.
    /// </summary>
    void Ask(string goods, int item)
    {
        TextManager texts = TextManager.Instance;
        labelTitle.Text = texts.GetClientText(isFree ? "CODE_591" : "CODE_336");
        labelDesc.Text = texts.GetClientText(isFree ? "TAKE_FREE" : "CODE_157", goods);
        btnBuy.labelText.Text = texts.GetClientText(isFree ? "CODE_70" : "CODE_112");
        ItemInfo? info = ItemManager.Instance.GetItemInfo(item);
        // Hidden first, since the dialog may have shown gear before; only gear brings the marks
        // back.
        jobs.Object.Active = false;
        if (info is not null && info.IsGear())
        {
            jobs.Load(info);
            // The first line joins the options that are set; the second is the text of the effect,
            // or the item's own if there is no effect text.
            labelWhat.Text = $"{string.Join(", ", info.arrOption.OfType<ItemOptionInfo>().Select(UIItemInfo.Describe))}\n{info.EffectInfo?.Desc ?? info.Desc}";
        }
        else
        {
            labelWhat.Text = info?.Desc ?? "";
        }
    }

    /// <summary>How much of its first stat those have who may wear it.</summary>
    static string TellWorn(ItemInfo gear)
    {
        // Only the first stat is compared; without one there is nothing to tell.
        if (gear.arrOption[0] is not { } stat)
            return "";
        // Looks at team 0 of the stage mode. No such team counts as no heroes, and members without
        // an AdvInfo are left out.
        IEnumerable<AdvInfo> heroes = UserInfo.Instance.GetSelectTeamInfo((int)BattleModeBase.eMODE.eSTAGE, 0)?.ListMemberInfo.Select(member => member.AdvInfo).OfType<AdvInfo>() ?? [];
        // Keeps the heroes whose job can wear the gear and reads the same stat from what lies in
        // that slot now; an empty slot counts as 0.
        string worn = string.Join(", ", heroes.Where(hero => gear.IsEquipAbleJob(hero.charInfo.JobID))
            .Select(hero => $"{hero.charInfo.Name} {hero.GetItemSlot(gear.GetEquipIndex())?.GetTotalStatValue(stat.type) ?? 0}"));
        return worn.Length == 0 ? "" : TextManager.Instance.GetClientText("GEAR_WORN_NOW", UIItemInfo.NameOf(stat.type), worn);
    }

    /// <summary>Pays, if the player has enough.</summary>
    internal void Buy()
    {
        // A free offer needs no check; otherwise a failed one ends here, before any request is
        // made.
        if (!isFree && !layoutPay.Check())
            return;
        UIManager hub = UIManager.Instance;
        // The order decides: goods with a choice open the selection and send nothing from here,
        // even if they are also repeated. Repeated goods go to DrawFirst, and the rest of the
        // shop's goods to Purchase. The other two sources have their own messages, and only the
        // special store hands a refusal on to the store screen.
        if (shopInfo is { } goods && ItemInfo.IsChoice(goods.productType))
            hub.LoadItemSelect(false, goods.productType, goods.id);
        else if (shopInfo is { IsRepeated: true })
            hub.DrawFirst(shopInfo.id, this).Send();
        else if (shopInfo is not null)
            hub.Purchase(shopInfo.id, isFree, IsContinue, this).Send();
        else if (sShopInfo is not null)
            new WebMassage.SPECIAL_SHOP_BUY(sShopIndex, sShopInfo).Then(this, ShowThing, refusal => hub.StoreUI.Refuse(refusal)).Send();
        else if (stageShopInfo is not null)
            new WebMassage.STAGE_SHOP_BUY(stageShopInfo).Then(this, ShowThing).Send();
    }

    /// <summary>
    /// Takes the answer for the special store and the merchant alike; the overload with numbers
    /// fills the dialog instead.
    /// </summary>
    static void ShowThing(Json answer) => UIManager.Instance.ShowRewards(answer, "CODE_277", "se_item_buy");

    void Close()
    {
        SoundManager.PlayUi("se_button_cancel");
        UIManager.Instance.CloseDialog();
    }

    [Sample]
    void Sample() => Load(new StageShopInfo { itemId = 134001, cnt = 1, price = 3000, paymentType = (int)ePAY_TYPE.eGOLD });
}

/// <summary>Confirms a purchase.</summary>
public sealed class BtnBuy : Component
{
    [FromLayout] public Label labelText;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Object.GetAbove<UIBuyDialog>()!.Buy();
    }
}
