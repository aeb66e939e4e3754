namespace Cairnwake.Game;

/// <summary>
/// Opens boxes that were bought. The player touches the large box, which shakes, and then its middle; it bursts, and leaves a
/// card for each thing, face down. When all are turned, there are ways on.
/// </summary>
[Screen("ui_buy_equip_event", ScreenPlace.Front)]
public sealed class UIBuyBoxEvent : BoxShow
{
    const int Columns = 5, BoxOrder = 14;
    const float Shaking = 3, Bursting = 0.8f, BetweenCards = 0.2f;

    /// <summary>The hall behind the cards.</summary>
    static readonly Colour Dimmed = new(0.5f, 0.46f, 0.62f, 1);

    static readonly Vector3 Alone = new(0, 60, 0), First = new(-400, 200, 0);

    /// <summary>So far from the middle the way out makes room for another draw.</summary>
    const float Aside = 130;

    [FromLayout] public BtnBuyBox[] btnBuyBox;
    [FromLayout] SkeletonObject skelObj;

    /// <summary>Of chests with gear, and of all others.</summary>
    [FromLayout] Picture[] bg;
    [FromLayout] Label labelTouch;
    [FromLayout] BtnBoxAllOpen btnBoxAllOpen;
    [FromLayout] public BtnEventClose btnExit;
    [FromLayout] BtnRepurchase btnRepurchase;

    string opening = "", burst = "";
    Routine? c, c2, exit;

    /// <summary>So many cards lie there.</summary>
    public int itemCount { get; private set; }

    /// <summary>The box can be touched; and later the cards.</summary>
    public bool IsClick { get; private set; }
    public bool IsEndBoxAni { get; private set; }

    /// <summary>The first draw, which can be repeated until the player keeps it.</summary>
    public bool IsFirstDiaGacha { get; private set; }

    public ShopInfo? shopInfo { get; private set; }

    IEnumerable<BtnBuyBox> Cards => btnBuyBox.Take(itemCount);

    /// <summary>The guide points at the box and at the card itself, and nothing else would answer.</summary>
    static bool IsGuided => UIManager.Instance.IsMainTutorialActive();

    public void Load(int goodsId, Json json, bool bFirstDiaGacha)
    {
        foreach (Routine? running in (ReadOnlySpan<Routine?>)[c, c2, exit])
            running?.Stop();
        (c, c2, exit) = (null, null, null);
        IsClick = IsEndBoxAni = false;
        IsFirstDiaGacha = bFirstDiaGacha;
        shopInfo = ShopManager.Instance.GetShopInfo(goodsId);
        Hide(btnBoxAllOpen, btnExit, btnRepurchase);
        bool isLegendary = Deal(json);
        if (itemCount == 0)
        {
            UIManager.Instance.CloseBuyEquipEvent(); // there is nothing to see, and the town would stay away
            return;
        }
        bool isGear = shopInfo is { productType: Draws.Gear or Draws.IronGear or Draws.ChosenGear };
        string better = isLegendary ? "02" : "01";
        (opening, burst) = isGear
            ? ($"eff_store_equipcube_open_{better}", $"eff_store_equipcube_destroyed_{better}")
            : ("eff_store_soulcube_open_01", "eff_store_soulcube_destroyed");
        (bg[0].Object.Active, bg[1].Object.Active) = (isGear, !isGear);
        bg[0].Colour = bg[1].Colour = Colour.White;
        DropLoops();
        Loop(Object, isGear ? "eff_store_equipcube_ember" : "eff_store_soulcube_glimmer", BoxOrder - 1);

        ShowBox(skelObj, !isGear ? "store_soulcube" : goodsId == ShopManager.IronChests ? "store_equipcube2" : "store_equipcube");
        skelObj.SetAnimation("in", false, true);
        skelObj.AddAnimation("idle", true);
        SoundManager.PlayUi("se_gacha_appear");
        btnBoxAllOpen.labelText.Text = TextManager.Instance.GetClientText(itemCount == 1 ? "BOX_TURN" : "CODE_1071");
        btnExit.labelText.Text = TextManager.Instance.GetClientText(IsFirstDiaGacha ? "CODE_1272" : "CODE_1070");
        IsClick = true;
        labelTouch.Object.Active = !IsGuided;
    }

    /// <summary>A card for each thing of the answer, up to ten. True if there is a legend among them.</summary>
    bool Deal(Json json)
    {
        List<(ItemInfo Item, int Count)> things = [];
        foreach (Json entry in json["updateInvenInfo"])
        {
            Json isNew = entry["insertItemInfo"], more = entry["updateItemInfo"], thing = isNew.IsMissing ? more : isNew;
            string? count = isNew.IsMissing ? Array.Find(["addCnt", "addExp"], more.Has) : isNew.Has("exp") ? "exp" : "cnt";
            if (count is not null && UserInfo.Instance.GetItemSlot(thing["id"].Int) is { } slot)
                things.Add((slot.itemInfo, thing[count].Int));
        }
        if (!json.Has("updateInvenInfo"))
            things.AddRange(json["firstDiaGacha"].Select(id => ItemManager.Instance.GetItemInfo(id.Int)).OfType<ItemInfo>().Select(item => (item, 1)));

        itemCount = Math.Min(things.Count, btnBuyBox.Length);
        for (int i = 0; i < btnBuyBox.Length; i++)
        {
            btnBuyBox[i].Object.Active = i < itemCount;
            btnBuyBox[i].Pose.Position = itemCount == 1 ? Alone : First + new Vector3(200 * (i % Columns), -270 * (i / Columns), 0);
            if (i < itemCount)
                btnBuyBox[i].Load(things[i].Item, things[i].Count);
        }
        return things.Take(itemCount).Any(thing => thing.Item.m_nGrade == ItemInfo.eGRADE_TYPE.eLEGENDARY);
    }

    // ---- the box

    /// <summary>A touch on one of its sides.</summary>
    internal void Touch(BtnShopBoxOpen.eDIRECTION side)
    {
        if (!IsClick)
            return;
        SoundManager.PlayUi("se_cube_touch");
        if (side == BtnShopBoxOpen.eDIRECTION.eCENTER)
        {
            Run(StartBoxAnimation());
            return;
        }
        skelObj.SetAnimation(side switch { BtnShopBoxOpen.eDIRECTION.eLEFT => "touch2", BtnShopBoxOpen.eDIRECTION.eRIGHT => "touch3", _ => "touch1" }, false, false);
        skelObj.AddAnimation("idle", true);
    }

    /// <summary>Opens the box, and waits until the cards can be turned.</summary>
    public Steps StartBoxAnimation()
    {
        IsClick = IsEndBoxAni = labelTouch.Object.Active = false;
        yield return c ??= Run(Open());
    }

    Steps Open()
    {
        yield return Wait.Frame;
        SoundManager.PlayUi("se_gacha");
        skelObj.SetAnimation("touch_open", false, false);
        Flash(Object, opening, BoxOrder + 1);
        yield return Wait.Game(Shaking);
        SoundManager.PlayUi("se_gacha_item");
        yield return Wait.Game(Bursting);
        foreach (BtnBuyBox card in Cards)
            yield return card.Run(card.Appearance_C());
        if (!IsGuided)
            yield return Run(Appear(btnBoxAllOpen));
        IsEndBoxAni = true;
    }

    protected override void OnEvent(string what, float seconds)
    {
        base.OnEvent(what, seconds);
        if (what != "white")
            return;
        DropLoops();
        bg[0].Colour = bg[1].Colour = Dimmed;
        Flash(Object, burst, BoxOrder + 1);
    }

    // ---- the cards

    /// <summary>Turns all that are left.</summary>
    public void AllOpen()
    {
        if (c2 is not null)
            return;
        btnBoxAllOpen.Object.Active = false;
        c2 = Run(OneByOne());
    }

    Steps OneByOne()
    {
        yield return Wait.Game(BetweenCards);
        foreach (BtnBuyBox card in Cards)
        {
            if (card.IsOpen)
                continue;
            card.BoxAni();
            yield return Wait.Game(BetweenCards);
        }
    }

    /// <summary>The ways on, once every card is turned.</summary>
    public void ShowExitBtn()
    {
        if (exit is not null || Cards.Any(card => !card.IsOpen))
            return;
        btnBoxAllOpen.Object.Active = false;
        bool isRepeatable = !IsGuided && (IsFirstDiaGacha || shopInfo is { } goods && goods.IsContinueAble() && UserInfo.Instance.IsShopBuyAble(goods));
        btnRepurchase.Load(shopInfo);
        btnExit.Pose.X = isRepeatable ? -Aside : 0;
        exit = Run(isRepeatable ? Appear(btnRepurchase, btnExit) : Appear(btnExit));
    }

    [Sample]
    void Sample()
    {
        Load(103, Json.Parse("""{ "firstDiaGacha": [131001, 141003, 151001, 131002, 141004, 131003, 231001] }"""), true);
        Run(Show());

        Steps Show()
        {
            yield return Run(StartBoxAnimation());
            AllOpen();
        }
    }
}

/// <summary>A part of the large box.</summary>
public sealed class BtnShopBoxOpen : Component
{
    public enum eDIRECTION { eLEFT, eRIGHT, eTOP, eCENTER }

    public eDIRECTION direction;

    protected override void Clicked() => Object.GetAbove<UIBuyBoxEvent>()!.Touch(direction);
}

/// <summary>Turns all cards.</summary>
public sealed class BtnBoxAllOpen : Component
{
    [FromLayout] public Label labelText;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Object.GetAbove<UIBuyBoxEvent>()!.AllOpen();
    }
}

/// <summary>Leaves the show. What can be drawn again is kept, and paid, only when the player says so.</summary>
public sealed class BtnEventClose : Component
{
    [FromLayout] public Label labelText;

    protected override void Clicked()
    {
        UIBuyBoxEvent show = Object.GetAbove<UIBuyBoxEvent>()!;
        if (!show.IsFirstDiaGacha)
        {
            SoundManager.PlayUi("se_button_cancel");
            UIManager.Instance.CloseBuyEquipEvent();
            return;
        }
        SoundManager.PlayUi("se_button");
        TextManager texts = TextManager.Instance;
        DialogManager.Ask(texts.GetClientText("CODE_1273", UtilFunc.CommaNumberString(show.shopInfo!.price)), UIDialogBtn.eBTN_TYPE.eFIRST_DIA_GACHA_FIX,
            () => new WebMassage.FIRST_DIA_GACHA_FIX().Then(this, _ => UIManager.Instance.CloseBuyEquipEvent()), texts.GetClientText("CODE_1272"));
    }
}
