/*
 * Checks that what the store and its side shops show agrees with what the server takes and gives.
 * Screens are opened through Hub and touched with Press, or a request is sent directly, and the
 * result is read from the labels and from the stored player and sales. Many tests first put the
 * player's record in order with Begin. Tests of purchases for money mostly go on with StartStore,
 * which sets up the connection and the purchase manager again while the server keeps its sales.
 * The shows for boxes and dolls get answers written by hand and need no purchase.
 */
using System.Xml;
using Cairnwake.LocalServices;
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>The store, its boxes and its side shops, by touches and against the server.</summary>
public sealed class StoreScreenTests : DeedTest
{
    const int Rare = 131001, Heroic = 141003, Legendary = 151001;

    public StoreScreenTests()
    {
        new Layout("<Camera is='TouchCamera'/>").Make(); // the stage is gone with the title
        new SceneObject("interface camera").Add<Camera>().Object.Add<DungeonUICamera>();
    }

    static UserInfo User => UserInfo.Instance;

    /// <summary>
    /// Writes the answer of a draw by hand: First(131001, 151001) gives a firstDiaGacha list with
    /// these two, and First() gives an empty list.
    /// </summary>
    static Json First(params IEnumerable<int> things) => Json.Parse($$"""{ "firstDiaGacha": [{{string.Join(',', things)}}] }""");

    /// <summary>From the touch in the middle until the cards can be turned: a moment for each card, and a long one for each legend.</summary>
    [Theory]
    [InlineData(10, 0, 6.3f)]
    [InlineData(9, 1, 8.7f)]
    [InlineData(1, 0, 4.5f)]
    [InlineData(5, 2, 10.7f)]
    public void Opening_a_box_takes_as_long_as_what_is_in_it(int plain, int legends, float seconds)
    {
        // Nine more plain cards add 1.8 seconds, from 4.5 to 6.3, which is 0.2 for each. A legend
        // in place of one of ten plain cards adds 2.4, from 6.3 to 8.7.
        Hub.BuyEquipEvent(103, First([.. Enumerable.Repeat(Rare, plain), .. Enumerable.Repeat(Legendary, legends)]), true);
        UIBuyBoxEvent show = Hub.UIBuyEquipEvent;
        show.Run(show.StartBoxAnimation());
        double start = World.Clock.Game;
        // The limit of 20 seconds ends the loop if the show doesn't, and the range below then
        // fails.
        while (!show.IsEndBoxAni && World.Clock.Game < start + 20)
            Frames(1, 1 / 60f);
        // The time may be over by 0.06 seconds for each card and 0.1 in all, so ten cards have
        // from 6.3 to 7 seconds.
        Assert.InRange(World.Clock.Game - start, seconds, seconds + 0.06 * (plain + legends) + 0.1); // and some frames
    }

    /// <summary>
    /// A single card lies in the middle. Seven cards fill a row of five at height 200, with 200
    /// between them, and the last two begin a row at -70 from the left, not centred.
    /// </summary>
    [Theory]
    [InlineData(1, "0,60")]
    [InlineData(7, "-400,200 -200,200 0,200 200,200 400,200 -400,-70 -200,-70")]
    public void Cards_lie_in_rows_of_five(int count, string places)
    {
        Hub.BuyEquipEvent(103, First(Enumerable.Repeat(Heroic, count)), true);
        Assert.Equal(places, string.Join(' ', Hub.UIBuyEquipEvent.Object.AllBelow<BtnBuyBox>().Select(card => FormattableString.Invariant($"{card.Pose.X},{card.Pose.Y}"))));
    }

    /// <summary>A keepsake once had the frame of the gear that was drawn before it.</summary>
    [Fact]
    public void A_card_has_the_frame_of_its_own_thing()
    {
        const int Keepsake = 502001;
        // The order matters: the keepsake comes right after the legendary gear, so a frame left
        // over from that would be EquipFront_5 in place of EquipFront_4.
        foreach ((int thing, int grade) in ((int, int)[])[(Legendary, 5), (Keepsake, 4), (Rare, 3)])
        {
            Hub.BuyEquipEvent(103, First(thing), true);
            Assert.Equal($"EquipFront_{grade}", Hub.UIBuyEquipEvent.Object.AllBelow<BtnBuyBox>()[0].bgFrontLight.Image);
        }
    }

    /// <summary>The icon of a thing, which has touches of its own elsewhere, belongs to the row here.</summary>
    [Fact]
    public void A_touch_on_the_picture_of_goods_asks_whether_to_buy_them()
    {
        OptionManager.Instance.Save("attendVal", User.attendVal, true); // or the day's stamp would lie over it
        Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eSTORE, new StoreArgs(StoreTapButton.eTYPE.eETC));
        Seconds(1);
        // A row without shopInfo gives null here, which doesn't equal 0, so it is passed over.
        UIGoodsBox goods = Hub.StoreUI.Object.AllBelow<UIGoodsBox>().First(row => row.shopInfo?.resName.Length == 0);
        Press(goods.iconProduct);
        Assert.True(Hub.UIBuyDialog.IsShown);
        Assert.Same(goods.shopInfo, Hub.UIBuyDialog.shopInfo);
    }

    /// <summary>An answer without things once left an empty screen.</summary>
    [Fact]
    public void A_show_with_nothing_to_show_does_not_begin()
    {
        // One answer has an empty list and the other has no list at all; neither may open its show
        // or hide the main menu.
        Hub.BuyEquipEvent(103, First(), true);
        Hub.OpenCreatureSpawn(108, Json.Parse("{}"));
        Assert.False(Hub.IsBuyEquipEventActive() || Hub.IsCreatureSpawnActive());
        Assert.True(Hub.MainMenuUI.Object.Active);
    }

    [Fact]
    public void A_doll_that_comes_more_than_once_is_counted_up()
    {
        const int Need = 8;
        ItemSlot doll = User.GetDollList().Find(doll => doll.itemInfo.m_nGrade == ItemInfo.eGRADE_TYPE.eEPIC)!;
        // The doll is raised until a level needs at least 8, and the texts expected below hold
        // only if that level needs exactly 8.
        while (DollManager.Instance.GetLevelInfo(doll.itemInfo.m_nGrade, doll.lvl)!.NeedExp < Need)
            doll.Update(Json.Parse("""{ "addLvl": 1 }"""));
        // These 7 already include the three copies of the answer. The show therefore counts back
        // for the first ones, 5 and 6 before 7, while the slider stands at 7/8 throughout.
        doll.exp = 7;
        string copy = $$"""{ "updateItemInfo": { "id": {{doll.id}}, "addExp": 1 } }""";
        Hub.OpenCreatureSpawn(108, Json.Parse($$"""{ "updateInvenInfo": [{{copy}}, {{copy}}, {{copy}}] }"""));
        UICreatureSpawn show = Hub.UICreatureSpawn;
        show.StartOpenAni();
        Assert.False(show.IsEndOpenAni); // the box is still coming
        Seconds(2);
        show.StartOpenAni();
        List<string> counts = [];
        for (int i = 0; i < 3; i++)
        {
            Seconds(5);
            counts.Add(show.labelCnt.Text);
            Assert.Equal(7f / Need, show.sliderCnt.Value, 0.001f);
            show.StartCreatureAppearAni();
        }
        Assert.Equal(["5 / 8", "6 / 8", "7 / 8"], counts);
        // Each StartCreatureAppearAni has moved on by one, so after three copies the index is one
        // past the last, which is 2.
        Assert.Equal(3, show.CurrentIndex);
    }

    [Fact]
    public void The_chances_on_the_picture_are_those_of_the_draws()
    {
        Hub.StoreUI.LoadStore(new(StoreTapButton.eTYPE.ePICK));
        foreach (BGStorePick picture in Hub.StoreUI.Object.AllBelow<BGStorePick>(alsoHidden: true))
        {
            picture.Load();
            int box = picture.eType switch { TabStorePickType.eTYPE.eEQUIP => Draws.ChosenGear, TabStorePickType.eTYPE.ePIECE => Draws.Keepsake, _ => Draws.Doll };
            IReadOnlyList<DrawInfo> draw = Draws.Of(box);
            // The fixed seed gives the same draws in each run, so the test doesn't fail by chance
            // now and then.
            Random luck = new(5);
            Dictionary<string, int> came = Enumerable.Range(0, 100_000).Select(_ => Draws.Open(draw, luck.NextSingle()).GetItemGradeText()).GroupBy(grade => grade).ToDictionary(same => same.Key, same => same.Count());
            string[] lines = picture.labelChance.Text.Split("\r\n");
            // Each grade that came needs its own line, so a grade missing from the picture is
            // noticed as well as a wrong number.
            Assert.Equal(came.Count, lines.Length);
            foreach (string line in lines)
            {
                // A line is a colour mark, the grade, [-] and the chance. Cutting after the first
                // bracket and splitting leaves the grade and a number with a percent sign. Of
                // 100,000 draws, 3,000 make 3 percent, and the number shown may differ from that
                // by half a percent.
                string[] words = line[(line.IndexOf(']') + 1)..].Split("[-] ");
                Assert.InRange(came[words[0]] / 1000f, float.Parse(words[1].TrimEnd('%')) - 0.5f, float.Parse(words[1].TrimEnd('%')) + 0.5f);
            }
        }
    }

    /// <summary>A row once showed what the player could pay with as well, and then took something else.</summary>
    [Theory]
    [InlineData(103, 12, "10/12", (int)ePAY_TYPE.eEQUIP_TOKEN, 10)]
    [InlineData(103, 9, "600", (int)ePAY_TYPE.eCASH_STONE, 600)]
    [InlineData(102, 1, "1/1", (int)ePAY_TYPE.eEQUIP_TOKEN, 1)]
    public void What_is_shown_is_what_is_paid(int goods, int tickets, string shown, int payment, int price)
    {
        Begin(player =>
        {
            (player.cash, player.isFirstDiaGachaAble) = (1000, 0);
            // Tickets the player already has would add to the given number, so they are removed
            // first.
            player.invenInfo.RemoveAll(item => item.itemId == (int)ePAY_TYPE.eEQUIP_TOKEN);
            player.AddThing((int)ePAY_TYPE.eEQUIP_TOKEN, tickets);
        });
        ShopInfo info = ShopManager.Instance.GetShopInfo(goods)!;
        Hub.LoadBuyDialog(info, false, false, false);
        // With 12 tickets goods 103 show 10/12, the price and what the player has. With 9 there
        // are too few, so the same goods show and cost 600 of the other currency.
        Assert.Equal(shown, Hub.UIBuyDialog.layoutPay.labelCost.Text);
        Assert.Contains($"{payment} -{price}", Do(new BUY_ITEM(goods, false, false)));
    }

    [Fact]
    public void Who_looked_at_an_offer_for_too_long_is_told_and_pays_nothing()
    {
        Begin(player => (player.cash, player.gold, player.darkPice, player.specialShopSlot) = (10_000, 100_000_000, 10_000, 4));
        Send(new SPECIAL_SHOP_LOAD(false));
        SpecialShopInfo seen = User.specialShopInfo[0]!;
        // Only the server's record changes, so the game still offers the old price. The two cases
        // further on are a special shop that has been renewed in the meantime and a package whose
        // time is over.
        Change(player => player.specialShopInfo[0].price++);
        IsTooLate(() => Buy(seen));
        Assert.Equal(seen.price + 1, User.specialShopInfo[0]!.price); // the store shows it at once
        Change(player => player.specialShopInitDate = World.Clock.UtcNow);
        IsTooLate(() => Buy(User.specialShopInfo[0]!));
        Change(player => player.advPackageInfo = [new OfferRecord { advCharIndex = 1, isBuyAble = 1, endDate = World.Clock.UtcNow }]);
        IsTooLate(new REQUEST_PAYLOAD(1101).Send);
        Assert.Empty(Sales);

        void Buy(SpecialShopInfo offer)
        {
            Hub.LoadBuyDialog(1, offer);
            Seconds(0.5f);
            Press(Hub.UIBuyDialog.Object.GetBelow<BtnBuy>()!, 0);
        }

        // Runs a purchase that must be refused: the message is ERR_OFFER, and cash, gold and
        // darkPice on the server stay as they were. The dialog is destroyed so that the next case
        // reads its own message and not this one.
        void IsTooLate(Action buy)
        {
            (int, int, int) before = (Stored.cash, Stored.gold, Stored.darkPice);
            buy();
            Seconds(1);
            Assert.Equal(TextManager.Instance.GetClientText("ERR_OFFER"), Dialog!.labelMemo.Text);
            Assert.Equal(before, (Stored.cash, Stored.gold, Stored.darkPice));
            Dialog.Object.Destroy();
        }
    }

    /// <summary>The game still has the tables of yesterday.</summary>
    [Fact]
    public void A_price_that_has_changed_is_not_paid()
    {
        ShopInfo goods = ShopManager.Instance.GetShopInfo(301)!;
        // Gives the game's own row a price of 9, which the server doesn't share. The dialog shows
        // 9, and the server answers ERR_PRICE and takes nothing.
        XmlDocument old = new();
        old.LoadXml("""<ShopInfo ID="301" TYPE="3" PRODUCT_TYPE="1" CNT="10000" PRICE="9" PAYMENT_TYPE="2"/>""");
        goods.Parse(old.DocumentElement!);
        Hub.LoadBuyDialog(goods, false, false, false);
        Assert.Equal("9", Hub.UIBuyDialog.layoutPay.labelCost.Text);
        (int, int) before = (Stored.cash, Stored.gold);
        Seconds(0.5f);
        Press(Hub.UIBuyDialog.Object.GetBelow<BtnBuy>()!);
        Assert.Equal((TextManager.Instance.GetClientText("ERR_PRICE"), before), (Dialog!.labelMemo.Text, (Stored.cash, Stored.gold)));
    }

    /// <summary>One that was asked for each frame once kept the server busy.</summary>
    [Fact]
    public void A_special_store_whose_time_is_over_asks_now_and_then()
    {
        Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eSPECIAL_STORE);
        // The default date lies far in the past, so the store's time is over in every frame that
        // follows.
        User.specialShopDate = default; // and the server sees no reason to tell another
        int asked = Forms.Count;
        Seconds(11);
        // At least one request must go out in the 11 seconds, and three are the most; one for each
        // frame would be hundreds.
        Assert.InRange(Forms.Count - asked, 1, 3);
    }

    [Fact]
    public void The_merchant_sells_each_thing_once_and_goes()
    {
        Begin(player => (player.gold, player.stageShop) = (10_000,
            [new OfferedThing { itemId = 504003, cnt = 5, price = 60, payType = 1 }, new OfferedThing { itemId = 504003, cnt = 1, price = 99_999, payType = 1 }]));
        StageShopInfo[] offers = [.. Enumerable.Range(0, 3).Select(id =>
        {
            StageShopInfo offer = new();
            // The offers are parsed from an empty answer and differ only in their index, so the
            // price of 60 comes from the server's record. Index 2 has no entry there and is
            // refused like the one that is too dear.
            offer.Parse(id, Json.Parse("{}"));
            return offer;
        })];
        Assert.Equal("1 -60, 504003 +5", Do(new STAGE_SHOP_BUY(offers[0])));
        Assert.True(offers[0].isBuy);
        Assert.Equal("ERR_SOLD_OUT", Do(new STAGE_SHOP_BUY(offers[0])));
        Assert.Equal("ERR_2", Do(new STAGE_SHOP_BUY(offers[1]))); // too dear
        Assert.Equal("ERR_2", Do(new STAGE_SHOP_BUY(offers[2])));
    }

    [Fact]
    public void A_side_shop_sells_for_its_own_goods()
    {
        Begin(player => (player.mileage, player.buyInfo) = (400, []));
        Hub.LoadMileageShop();
        UISpecialBox card = Hub.UIMileageShop.listSpecialBox.Find(card => card.shopInfo!.id == 1006)!;
        Assert.Equal("400", Hub.UIMileageShop.layoutMat.labelCost.Text);
        Assert.Equal("15 -300, 101005 +1", Do(new BUY_ITEM(card.shopInfo!.id, false, false)));
        // The label falls from 400 to 100 while the shop stays open, so the purchase itself must
        // renew it.
        Assert.Equal("100", Hub.UIMileageShop.layoutMat.labelCost.Text);
        // The cards must already lie in the order of orderIndex, and the place of the fifth is
        // checked as well.
        Assert.Equal(Hub.UIMileageShop.listSpecialBox.Select(card => card.shopInfo!.orderIndex).Order(), Hub.UIMileageShop.listSpecialBox.Select(card => card.shopInfo!.orderIndex));
        Assert.Equal(new Vector2(-302, -113), new Vector2(Hub.UIMileageShop.listSpecialBox[4].Pose.X, Hub.UIMileageShop.listSpecialBox[4].Pose.Y));

        Hub.UIMileageShop.Object.Active = false;
        Hub.LoadFDShop();
        int tokens = User.darkPice;
        Assert.Equal("12 -40, 500002 +100", Do(new BUY_ITEM(907, false, false)));
        Assert.Equal($"{tokens - 40}", Hub.UIFDShop.layoutMat.labelCost.Text);
        card = Hub.UIFDShop.listSpecialBox.Find(card => card.shopInfo!.id == 906)!;
        // Goods 906 can be taken twice: after the first time the card is still open, after the
        // second it is marked as sold out.
        foreach (bool isSoldOut in (bool[])[false, true])
        {
            Assert.Equal("12 -240, 502001 +5", Do(new ITEM_SELECT(false, 906, 502001))); // what the player has chosen
            Assert.Equal(isSoldOut, card.layoutSoldOut.Active);
        }
    }

    [Fact]
    public void Many_purchases_earn_a_ticket()
    {
        // A ticket costs 10 of the 12 points. The 2 that are left don't pay for another, so the
        // button must be locked afterwards.
        Begin(player => player.shopRewardVal = 12);
        Hub.LoadMileageShop();
        Seconds(0.5f);
        BtnShopReward dolls = Hub.UIMileageShop.btnShopReward[2];
        Press(dolls);
        Assert.Equal(UIDialogBtn.eBTN_TYPE.eMILEAGE, Dialog!.btnYes.btnType);
        int tickets = User.GetItemCountByItemId(500009);
        Press(Dialog.btnYes);
        Assert.Equal((2, tickets + 1), (User.ShopRewardVal, User.GetItemCountByItemId(500009)));
        Assert.True(dolls.IsLock && Hub.IsRewardPopupActive());
    }

    static PurchaseManager Purchases => PurchaseManager.Instance;

    /// <summary>
    /// Reads the sales from the server's data at each use, so a test sees their present state and
    /// not a copy from before a step.
    /// </summary>
    List<Sale> Sales => Host.Data.Turn(() => Host.Data.All<Sale>());

    /// <summary>As after a start of the program, which knows no more than the store tells it.</summary>
    void StartStore()
    {
        // What the server has stored survives this, so a sale left open before is still open
        // afterwards. Only the game's side begins again: waiting packets are forgotten, an open
        // dialog is removed, and the purchase manager is replaced and parsed before Init.
        Host.Serve(World);
        PacketManager.Instance.Forget();
        if (Dialog != null)
            Dialog.Object.Destroy();
        Purchases.Object.Destroy();
        Purchases.Parse("PurchaseData");
        Purchases.Init();
        Seconds(0.2f);
    }

    /// <summary>
    /// Closes whatever dialog the purchase has brought without looking at it, so the caller has to
    /// judge by the player's cash and the sales.
    /// </summary>
    void BuyForMoney(int goods)
    {
        new REQUEST_PAYLOAD(goods).Send();
        Seconds(1);
        if (Dialog != null)
            Dialog.Object.Destroy();
    }

    /// <summary>
    /// Asking, paying, fetching and confirming: at any of these the connection breaks, and the player tries again, or the
    /// program ends, and the player buys the same after the next start. The player has paid once for what came once.
    /// </summary>
    [Theory]
    [InlineData("request_payload", false, false)]
    [InlineData("request_payload", false, true)]
    [InlineData("request_payload", true, false)]
    [InlineData("request_payload", true, true)]
    [InlineData("paid", true, true)]
    [InlineData("buy", false, false)]
    [InlineData("buy", false, true)]
    [InlineData("buy", true, false)]
    [InlineData("buy", true, true)]
    public void A_purchase_can_be_interrupted_at_each_step(string step, bool isAnswerLost, bool isClosed)
    {
        Begin(player => (player.cash, player.buyInfo) = (0, []));
        StartStore();
        // Here the payment is made at the store itself, without a request from the game, so
        // isAnswerLost plays no part.
        if (step == "paid")
        {
            Host.Serve(World); // a store that tells nobody
            Services.Current.Store.Buy(Purchases.GetPurchaseInfo(401)!.ProductId);
            Seconds(0.5f);
        }
        else
        {
            // The handler that was there is kept and put back at the first matching request. The
            // connection therefore breaks just once, and a second try gets through. Other paths
            // are passed on to it meanwhile.
            var listen = Host.Around;
            Host.Around = async (context, serve) =>
            {
                if (context.Request.Path != $"/shop/{step}.php")
                {
                    await listen!(context, serve);
                    return;
                }
                Host.Around = listen;
                // With a lost answer the server does its work first and only the reply is cut off.
                // Otherwise the request breaks before the server has done anything.
                if (isAnswerLost)
                    await BodyOf(context, serve);
                context.Abort();
            };
            World.Log.Expect("Request Finished with Error");
            new REQUEST_PAYLOAD(401).Send();
            Seconds(1);
            // The player who stays in the game tries again by the dialog's first button; the one
            // who has closed it starts anew below.
            if (!isClosed)
                Dialog!.btnYes.Action();
            Seconds(1);
        }
        if (isClosed)
        {
            StartStore();
            BuyForMoney(401);
            Begin(_ => { });
            Purchases.TakeUp(); // the town does, for what has come and can't be bought again today
            Seconds(1);
        }
        // Goods 401 bring 10, so 20 would mean a double delivery. Assert.Single also fails for a
        // second sale, and the one sale must be delivered and no longer open.
        Assert.Equal((10, 1, 0), (Stored.cash, Assert.Single(Sales).isDelivered, Sales[0].isOpen));
        BuyForMoney(402);
        Assert.Equal((10 + 25, 2), (Stored.cash, Sales.Count)); // and nothing stands in the way of the next one
    }

    /// <summary>They were paid for, or came and were not confirmed, before the program was closed. Nobody could buy them again to get on.</summary>
    [Theory]
    [InlineData(527, true)]
    [InlineData(527, false)]
    [InlineData(1101, false)]
    public void What_is_no_longer_sold_comes_to_the_town(int goods, bool hasCome)
    {
        // Without a delivery, 527 is already among the player's purchases, and the offer behind
        // 1101 isn't marked as one that can be bought. That keeps the player from getting on by
        // buying again.
        Begin(player =>
        {
            (player.cash, player.buyInfo) = (0, hasCome ? [] : [new PurchaseRecord { goodsId = 527 }]);
            player.advPackageInfo = [new OfferRecord { advCharIndex = 1 }];
        });
        StartStore();
        Services.Current.Store.Buy(Purchases.GetPurchaseInfo(goods)!.ProductId);
        Seconds(0.5f);
        // Asks the server directly, so the goods are delivered while the game knows nothing of it
        // and doesn't confirm. The sale stays open until the town is reached.
        if (hasCome)
            Ask($"/shop/buy.php goodsId={goods} isFree=0 isContinue=0 receipt={Sales[0].receipt}");
        StartStore();
        Begin(_ => { });
        OptionManager.Instance.Save("attendVal", User.attendVal, true); // nothing else greets the player
        Hub.EndGreetings();
        Hub.AttendUI.Object.Active = false;
        Hub.CheckFirstAttend();
        Seconds(1);
        Assert.Equal((goods == 527 ? 10 : 20, 1, 0), (Stored.cash, Sales[0].isDelivered, Sales[0].isOpen));
        // The reward window belongs to goods that come only now. If they had come before, the sale
        // is just confirmed and nothing is shown.
        Assert.Equal((!hasCome, true), (Hub.IsRewardPopupActive(), Dialog == null));
    }

    /// <summary>Both windows once lay over each other.</summary>
    [Fact]
    public void The_offer_for_a_hero_waits_until_the_events_of_the_day_are_closed()
    {
        Begin(player => player.advPackageInfo = [new OfferRecord { advCharIndex = 1, isBuyAble = 1, endDate = World.Clock.UtcNow.AddDays(1) }]);
        User.attendVal = 3;
        Hub.EndGreetings();
        Hub.AttendUI.Object.Active = false;
        Hub.IsOpenAdvPackage = true;
        Hub.CheckFirstAttend();
        Frames(2);
        // The windows come one after another: closing the attendance brings the events, and only
        // closing those brings the offer for the hero. Some frames pass after each closing before
        // the next window is looked for.
        Hub.AttendUI.Object.Active = false;
        Frames(3);
        Assert.Equal((true, false), (Hub.IsEventDialogActive(), Hub.IsAdvPackageDialogActive()));
        Hub.UIEvent.Object.Active = false;
        Frames(3);
        Assert.True(Hub.IsAdvPackageDialogActive());
    }

    [Fact]
    public void A_slow_store_is_not_waited_for_and_brings_the_goods_later_each_time()
    {
        Begin(player => (player.cash, player.buyInfo) = (0, []));
        StartStore();
        ((StandIn)Services.Current.Store).Delay = 90;
        new REQUEST_PAYLOAD(401).Send();
        Seconds(2);
        Assert.True(Hub.IsWaitActive());
        // The wait is given up after at most 62 seconds although the store needs 90, so the player
        // can go on while the payment is still under way.
        Seconds(60);
        Assert.False(Hub.IsWaitActive());
        Assert.Equal(TextManager.Instance.GetClientText("STORE_SLOW"), Dialog!.labelMemo.Text);
        new REQUEST_PAYLOAD(401).Send(); // once more, while the first is still on its way
        // Now 92 seconds have passed since the first request, which was due at 90 and brings 10.
        // The second was sent at 62 and is due at 152; after the next 62 seconds it adds 5, which
        // makes 15.
        Seconds(30);
        Assert.Equal(10, User.cash);
        Seconds(62);
        Assert.Equal((15, 0), (User.cash, Sales.Sum(sale => sale.isOpen)));
    }

    /// <summary>There may be the same package for two of them, and the store takes its time.</summary>
    [Fact]
    public void A_package_is_for_the_hero_for_whom_it_was_paid()
    {
        const int Elowen = 16, Bram = 4;
        Begin(player => player.advPackageInfo = [.. new[] { Bram, Elowen }.Select(hero => new OfferRecord { advCharIndex = hero, isBuyAble = 1, endDate = DateTime.MaxValue })]);
        StartStore();
        int[] before = [Keepsakes(Bram), Keepsakes(Elowen)];
        ((StandIn)Services.Current.Store).Delay = 5;
        Hub.LoadAdvPackageDialog();
        Hub.UIAdvPackageDialog.Load(User.ListAdvPackageInfo.Single(offer => offer.AdvCharIndex == Elowen));
        new REQUEST_PAYLOAD(1101).Send();
        Seconds(1);
        // The dialog is closed while the payment still needs some four seconds. The hero must
        // therefore be known from the purchase and not from the window when the goods arrive.
        Hub.UIAdvPackageDialog.Object.Active = false;
        Seconds(6);
        // Both heroes have the same goods 1101 on offer, so only the two keepsakes more for the
        // second show that they reached the right one.
        Assert.Equal([before[0], before[1] + 2], new[] { Keepsakes(Bram), Keepsakes(Elowen) });

        static int Keepsakes(int hero) => User.GetItemCountByItemId(502000 + hero);
    }

    [Fact]
    public void A_package_says_what_it_brings_in_all()
    {
        Begin(player => player.buyInfo = []);
        Assert.Equal("Crystal x20; Crystal x145", Lines(522));
        Assert.Equal("Crystal x10; Crystal x84", Lines(524));
        Assert.Equal("Crystal x15; Crystal x10", Lines(402));
        // Once 402 is among the purchases its second line falls from 10 to 5, and the window must
        // say so before the player pays.
        Begin(player => player.buyInfo = [new PurchaseRecord { goodsId = 402 }]);
        Assert.Equal("Crystal x15; Crystal x5", Lines(402));

        static string Lines(int goods) => string.Join("; ", PackageLine.Of(ShopManager.Instance.GetShopInfo(goods)!).Select(line => new RewardBox(line.Item, line.Count).Text));
    }

    /// <summary>Its name, what it brings at which level, and the picture behind it.</summary>
    [Fact]
    public void The_second_package_for_levels_takes_the_place_of_the_first()
    {
        Hub.LoadPackageDialog(TabPackage.eTYPE.eLEVEL_UP);
        Seconds(1);
        UIPackagePanel panel = Hub.UIPackageDialog.m_DicPackagePanel[TabPackage.eTYPE.eLEVEL_UP];
        Assert.Equal("package_levelup_01 522 5", Shown());
        Press(panel.tabPackageSelect2!);
        Assert.Equal("package_levelup_02 523 55", Shown());
        Press(panel.tabPackageSelect1!);
        Assert.Equal("package_levelup_01 522 5", Shown());

        // Joins the picture, the number of the package and the title of the first level box. The
        // title is cut after its last bracket, so a colour mark before the level is dropped and
        // only 5 or 55 is left.
        string Shown() => $"{panel.bg.Image} {panel.Object.GetBelow<BtnPackageBuy>()!.packageId} {panel.Object.GetBelow<UIPackageLvlBox>()!.Object.Find("labelTitle")!.Get<Label>()!.Text.Split(']')[^1]}";
    }

    /// <summary>The arrows lead round and round.</summary>
    [Fact]
    public void Heroes_packages_are_browsed()
    {
        Begin(player => player.advPackageInfo = [.. player.advInfo.Take(3).Select(hero => new OfferRecord { advCharIndex = hero.HeroIndex, isBuyAble = 1, endDate = World.Clock.UtcNow.AddDays(1) })]);
        Hub.LoadAdvPackageDialog();
        int[] offers = [.. User.ListAdvPackageInfo.Select(offer => offer.AdvCharIndex)];
        List<int> seen = [];
        // The dialog starts at the first of three offers. Left goes round to the last, right comes
        // back to the first, and right again leads to the second.
        foreach (BtnAdvPackageArrow.eTYPE way in (BtnAdvPackageArrow.eTYPE[])[BtnAdvPackageArrow.eTYPE.eLEFT, BtnAdvPackageArrow.eTYPE.eRIGHT, BtnAdvPackageArrow.eTYPE.eRIGHT])
        {
            Hub.UIAdvPackageDialog.Load(way);
            seen.Add(Hub.UIAdvPackageDialog.packageInfo!.AdvCharIndex);
        }
        Assert.Equal([offers[2], offers[0], offers[1]], seen);
    }

    /// <summary>
    /// Only signs at the end are cut off: the hyphen in AB-CD and the mark inside A!B stay, while a
    /// space or several marks behind the last letter go.
    /// </summary>
    [Theory]
    [InlineData("ABC!!!", "ABC")]
    [InlineData("A!B", "A!B")]
    [InlineData("AB-CD ", "AB-CD")]
    public void A_coupon_loses_the_signs_at_its_end(string typed, string kept)
    {
        Hub.ShowCoupon();
        Hub.UICouponDialog.inputCoupon.Value = typed;
        Hub.UICouponDialog.OnSubmitInput();
        Assert.Equal(kept, Hub.UICouponDialog.inputCoupon.Value);
    }

    /// <summary>Two players look at the same coupon, and one is faster.</summary>
    [Fact]
    public void A_coupon_for_one_is_not_taken_twice()
    {
        Hub.ShowCoupon();
        UICouponDialog dialog = Hub.UICouponDialog;
        // The steps unlock one another: text in the field frees btnOverlap, which checks the
        // coupon, and only a press on that frees btnOk.
        Assert.True(dialog.btnOk.IsLock && dialog.btnOverlap.IsLock);
        Press(dialog.inputCoupon);
        World.Touches.FeedText("firstlight "); // as it was copied
        Frames(2);
        Assert.False(dialog.btnOverlap.IsLock);
        Press(dialog.btnOverlap);
        Assert.False(dialog.btnOk.IsLock);
        int cash = Stored.cash;
        Press(dialog.btnOk);
        Assert.Equal((cash + 300, false, true), (Stored.cash, Hub.IsCouponActive(), Hub.IsRewardPopupActive()));
        Gives(new COUPON_EVENT("Lantern"), (ePAY_TYPE.eGOLD, 5000), (ePAY_TYPE.eCASH_STONE, 50));
        // This player has used the coupon, which another can still use. FirstLight is different:
        // it is gone for everybody once one player has it, and is then refused with another
        // message.
        Refused(new COUPON_EVENT("Lantern"), "MSG_COUPON_EVENT_USED");

        SignInAsAnother();
        Hub.ShowCoupon();
        // The coupon was typed in small letters before, and this spelling must count as the same
        // one. The refusal leaves the coupon window open.
        Refused(new COUPON_EVENT("FirstLight"), "MSG_COUPON_EVENT_GONE");
        Assert.True(Hub.IsCouponActive());
        Dialog!.Object.Destroy();
        Gives(new COUPON_EVENT("Lantern"), (ePAY_TYPE.eGOLD, 5000), (ePAY_TYPE.eCASH_STONE, 50));
    }
}
