/*
 * Buys in the game's stores through its own messages and checks what the player pays and gets.
 * Begin sets up the stored player, and Do sends a message and gives back either an error code or
 * the changes, such as "2 -10" for ten crystals less. Goods for money take a longer way: Start
 * readies the purchases, REQUEST_PAYLOAD leads to the platform's store, and the receipt from there
 * is what the server delivers for, once, keeping a Sale. Several tests empty player.days to make a
 * new day, or buyInfo to forget earlier purchases.
 */
using Cairnwake.LocalServices;
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>What a player buys, and what comes of it.</summary>
public sealed class StoreRequestTests : DeedTest
{
    /// <summary>
    /// One of them pays for a draw of goods 102, and ten pay for the draw of ten.
    /// </summary>
    const int EquipTicket = 500006;

    static UserInfo User => UserInfo.Instance;
    static PurchaseManager Purchases => PurchaseManager.Instance;

    /// <summary>
    /// An attachment begins with the item and its count, so "2;3" is read as three of item 2. Only
    /// letters that came with goods are taken.
    /// </summary>
    List<(int Item, int Count)> Letters => Host.Data.Turn(() => Host.Data.All<Letter>())
        .Where(letter => letter.title == "POST_GOODS_TITLE").Select(letter => (int.Parse(letter.attach.Split(';')[0]), int.Parse(letter.attach.Split(';')[1]))).ToList();

    /// <summary>
    /// Here times is how often the goods are bought with the same result each time, and 0 means
    /// that already the first try is refused with the code in result. Goods 807, for example, give
    /// "2 -300, 504004 +5" three times and are then sold out.
    /// </summary>
    [Theory]
    [InlineData(301, false, 1, "1 +1000, 2 -10")]
    [InlineData(807, false, 3, "2 -300, 504004 +5")]
    [InlineData(808, false, 5, "2 -30, 500010 +1")]
    [InlineData(1006, false, 5, "15 -300, 101005 +1")]
    [InlineData(703, false, 3, "500002 +100, 500008 -60")]
    [InlineData(803, true, 1, "")]
    [InlineData(801, true, 0, "ERR_SOLD_OUT")]
    [InlineData(401, false, 0, "ERR_2")]
    [InlineData(805, false, 0, "ERR_2")]
    [InlineData(999, false, 0, "ERR_2")]
    public void Goods_have_a_price_and_some_a_limit(int goods, bool isFree, int times, string result)
    {
        Begin(player =>
        {
            (player.cash, player.mileage) = (10_000, 10_000);
            // Goods 703 are paid for with tokens, and 200 are enough for three purchases at 60
            // each.
            player.AddThing((int)ePAY_TYPE.eGUILD_TOKEN, 200);
        });
        int stamina = User.Stamina;
        if (times == 0)
        {
            Assert.Equal(result, Do(new BUY_ITEM(goods, isFree, false)));
            return;
        }
        for (int i = 0; i < times; i++)
            Assert.Equal(result, Do(new BUY_ITEM(goods, isFree, false)));
        // Stamina doesn't show in the text of changes, which is empty for these goods, so it is
        // compared by itself.
        if (goods == 803)
            Assert.Equal(stamina + 40, User.Stamina);
        if (isFree || ShopManager.Instance.GetShopInfo(goods)!.IsLimited)
            Assert.Equal("ERR_SOLD_OUT", Do(new BUY_ITEM(goods, isFree, false)));
        // Emptying buyInfo lifts the limit, so that the refusal now comes from the 1 crystal and 1
        // mileage and not from earlier purchases. Goods 703 are left out because their tokens
        // aren't taken away here.
        Begin(player => (player.cash, player.mileage, player.buyInfo) = (1, 1, []));
        if (!isFree && goods != 703)
            Assert.Equal("ERR_2", Do(new BUY_ITEM(goods, isFree, false)));
    }

    /// <summary>Unless the player has chosen a job for it. Then some of it is for others, as in any draw.</summary>
    [Theory]
    [InlineData(eCHAR_JOB.eFIGHTER, true)] // with whom the store begins
    [InlineData(eCHAR_JOB.eMAGICIAN, false)]
    public void The_first_gear_that_is_drawn_is_for_whoever_wears_the_least(eCHAR_JOB chosen, bool isForPoorest)
    {
        int worn = 0;
        // Twelve draws, in which each of the first five heroes takes a turn as the poorest: round
        // 5 begins again with hero 0.
        for (int i = 0; i < 12; i++)
        {
            HeroRecord poorest = null!;
            Begin(player =>
            {
                // Without a count of earlier draws the next one is the first again, and with the
                // days emptied the free draw is there once more.
                player.gachaEquipCnt = 0;
                player.days.Clear();
                player.invenInfo.Clear();
                poorest = player.advInfo[i % 5];
                // The others each wear one thing and the poorest none, in a bag that was emptied
                // before, so it is clear who wears the least.
                foreach (HeroRecord hero in player.advInfo)
                    if (hero != poorest)
                        player.AddThing(111001).useAdvInvenId = hero.id;
            });
            Do(new BUY_ITEM(102, true, false, chosen));
            // Begin serves to read here: what was drawn is the last thing in the bag, and it
            // counts if the poorest hero's job and trans allow wearing it.
            Begin(player => worn += ItemManager.Instance.GetItemInfo(player.invenInfo[^1].itemId)!
                .IsWearable(CharacterInfoManager.Instance.GetCharacterInfo(poorest.charId)!.JobID, poorest.trans) ? 1 : 0);
        }
        // For the fighter all twelve must fit. For the chosen job it is enough that one of the
        // twelve doesn't.
        Assert.Equal(isForPoorest, worn == 12);
    }

    [Fact]
    public void A_new_day_brings_goods_back()
    {
        Begin(player => player.cash = 10_000);
        Do(new BUY_ITEM(811, false, false));
        Do(new BUY_ITEM(102, true, false));
        Do(new BUY_ITEM(805 + 2, false, false));
        Assert.Equal("ERR_SOLD_OUT", Do(new BUY_ITEM(811, false, false)));
        Assert.False(User.IsShopFreeBuyAble(ShopManager.Instance.GetShopInfo(102)!));
        // The limit on 811 and the free draw of 102 both hang on the player's days, so emptying
        // them brings both back.
        Begin(player => player.days.Clear());
        Assert.True(User.IsShopFreeBuyAble(ShopManager.Instance.GetShopInfo(102)!));
        // Only the price is compared, since what the draw brings is left to chance.
        Assert.StartsWith("2 -190", Do(new BUY_ITEM(811, false, false)));
    }

    /// <summary>A draw brings one thing a box, whatever it is, and earns as much mileage as it costs.</summary>
    [Theory]
    [InlineData(101, 1, 0, 0)]
    [InlineData(102, 1, 65, 65)]
    [InlineData(104, 10, 0, 0)]
    [InlineData(105, 1, 30, 30)]
    [InlineData(106, 10, 270, 270)]
    [InlineData(108, 10, 450, 450)]
    [InlineData(811, 3, 190, 0)]
    [InlineData(1003, 1, 0, -500)]
    public void Draws_bring_what_the_help_says(int goods, int count, int price, int mileage)
    {
        Begin(player =>
        {
            (player.cash, player.mileage, player.friendToken) = (10_000, 5000, 5000);
            // Tickets would be taken in place of crystals, and then the price would not show.
            player.invenInfo.RemoveAll(item => item.itemId is >= 500006 and <= 500009);
        });
        Dictionary<int, int> before = Owned();
        ShopInfo info = ShopManager.Instance.GetShopInfo(goods)!;
        // Gathers what the draw can bring for any job, because the purchase doesn't name one.
        HashSet<int> able = [.. Enumerable.Range(1, Draws.Jobs).SelectMany(job => Draws.Of(info.productType, job)).SelectMany(part => part.Things).Select(thing => thing.m_nID)];
        Do(new BUY_ITEM(goods, false, false));
        // Not all goods earn mileage: 811 costs 190 crystals and earns none, and 1003 is itself
        // paid for with 500 mileage.
        Assert.Equal((10_000 - price, 5000 + mileage), (User.cash, User.Mileage));
        Dictionary<int, int> after = Owned();
        int[] changed = [.. after.Keys.Where(item => after[item] != before.GetValueOrDefault(item))];
        Assert.Equal(count, changed.Sum(item => after[item] - before.GetValueOrDefault(item)));
        Assert.All(changed, item => Assert.Contains(item, able));

        // A doll that is drawn again adds to its exp and not to its count. One with exp 2 has
        // therefore been drawn three times, and counting it as 1 would lose two boxes.
        static Dictionary<int, int> Owned() => User.ListInventory.GroupBy(item => item.itemInfo.m_nID)
            .ToDictionary(same => same.Key, same => same.Sum(item => item.itemInfo.m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL ? item.exp + 1 : item.cnt));
    }

    [Fact]
    public void Each_doll_that_is_drawn_is_told_by_itself()
    {
        Begin(player =>
        {
            player.cash = 10_000;
            // Dolls have ids from 700000 to 799999. They all go, so that the sums below count only
            // this draw.
            player.invenInfo.RemoveAll(item => item.itemId / 100000 == 7 || item.itemId == 500009);
        });
        Do(new BUY_ITEM(108, false, false));
        Json items = Answer["updateInvenInfo"];
        Assert.Equal(10, items.Count);
        Assert.Equal(10, User.GetDollList().Sum(doll => doll.exp + 1));
        // Only a doll that is new to the player comes with insertItemInfo. If ten boxes hold eight
        // different dolls, there are still ten entries, eight of them with it, and the exp adds up
        // to 2.
        Assert.Equal(User.GetDollList().Count, items.Count(item => item.Has("insertItemInfo")));
    }

    [Fact]
    public void A_ticket_pays_for_a_draw()
    {
        Begin(player =>
        {
            player.invenInfo.RemoveAll(item => item.itemId == EquipTicket);
            // One ticket and just enough crystals for one draw: the ticket must go first and leave
            // the 65 crystals, yet the draw earns its 65 mileage all the same. The second draw
            // takes the crystals, and the third finds neither.
            player.AddThing(EquipTicket, 1);
            (player.cash, player.mileage) = (65, 0);
        });
        Do(new BUY_ITEM(102, false, false));
        Assert.EndsWith("isSecondPayment=1", Forms[^1]);
        Assert.Equal((65, 65, 0), (User.cash, User.Mileage, User.GetItemCountByItemId(EquipTicket)));
        Do(new BUY_ITEM(102, false, false));
        Assert.EndsWith("isSecondPayment=0", Forms[^1]);
        Assert.Equal(0, User.cash);
        Assert.Equal("ERR_2", Do(new BUY_ITEM(102, false, false)));
    }

    [Fact]
    public void The_first_draw_is_repeated_until_it_is_kept()
    {
        // The draw costs 600, so 30 must be left in the end, however often it is repeated.
        Begin(player => (player.isFirstDiaGachaAble, player.cash) = (1, 630));
        Assert.Equal("ERR_TAKEN", Do(new FIRST_DIA_GACHA_FIX()));
        Assert.Equal("ERR_2", Do(new FIRST_DIA_GACHA(102)));
        int[] last = [];
        for (int i = 0; i < 3; i++)
        {
            Assert.Equal("", Do(new FIRST_DIA_GACHA(103)));
            // Arguments are evaluated from left to right, so the first is still the previous draw
            // when the second puts the new one into last.
            Assert.NotEqual(last, last = [.. Answer["firstDiaGacha"].Select(item => item.Int)]);
        }
        int before = User.ListInventory.Count;
        Do(new FIRST_DIA_GACHA_FIX());
        // Only keeping the draw takes the crystals and hands over the ten things. They must be the
        // ones that were shown last.
        Assert.Equal((30, false, 10), (User.cash, User.IsFirstDiaGachaAble, User.ListInventory.Count - before));
        Assert.Equal(last.Order(), User.ListInventory.TakeLast(10).Select(item => item.itemInfo.m_nID).Order());
        Assert.Equal("ERR_TAKEN", Do(new FIRST_DIA_GACHA(103)));
        Assert.Equal("ERR_TAKEN", Do(new FIRST_DIA_GACHA_FIX()));
    }

    /// <summary>The first draw for crystals stays on offer while there are only tickets for ten.</summary>
    [Theory]
    [InlineData(600, 10, ePAY_TYPE.eCASH_STONE, true)]
    [InlineData(100, 10, ePAY_TYPE.eEQUIP_TOKEN, false)]
    [InlineData(100, 9, ePAY_TYPE.eCASH_STONE, true)]
    public void Tickets_pay_for_ten_draws_too(int crystals, int tickets, ePAY_TYPE paid, bool isRepeated)
    {
        Begin(player =>
        {
            (player.isFirstDiaGachaAble, player.cash) = (1, crystals);
            player.invenInfo.RemoveAll(item => item.itemId == EquipTicket);
            player.AddThing(EquipTicket, tickets);
        });
        ShopInfo ten = ShopManager.Instance.GetShopInfo(ShopManager.FirstDraw)!;
        // Crystals go first if there are enough for the repeatable draw. Tickets step in only when
        // there are ten and the crystals don't suffice: with 100 crystals and 9 tickets the offer
        // stays at crystals.
        Assert.Equal((paid, isRepeated), (ten.Payment.Type, ten.IsRepeated));
        if (!isRepeated)
            Assert.Contains($"{EquipTicket} -10", Do(new BUY_ITEM(ten.id, false, false)));
        // Paying with tickets doesn't use up the first draw for crystals.
        Assert.True(User.IsFirstDiaGachaAble);
    }

    [Theory]
    [InlineData(1, "500006 +1")]
    [InlineData(3, "500009 +1")]
    [InlineData(4, "ERR_2")]
    public void Many_purchases_are_rewarded(int type, string result)
    {
        // One short of the ten that a reward takes, so the draw further down is what makes it due.
        Begin(player => player.shopRewardVal = 9);
        // Type 4 is no reward at all and is refused for that, with another code, however many
        // purchases there are.
        if (type < 4)
            Assert.Equal("ERR_TOO_EARLY", Do(new SHOP_MILEAGE(type)));
        Begin(player => player.invenInfo.RemoveAll(item => item.itemId == EquipTicket));
        Do(new BUY_ITEM(102, false, false));
        Assert.Equal(result, Do(new SHOP_MILEAGE(type)));
        // Taking a reward sets the count back to 0, while a refused request leaves it at 10.
        Assert.Equal(type < 4 ? 0 : 10, User.ShopRewardVal);
    }

    [Fact]
    public void Goods_for_money_come_for_the_receipt_and_once()
    {
        Begin(player => (player.cash, player.buyInfo) = (0, []));
        Start();
        Assert.Equal("Free", ShopManager.Instance.GetShopInfo(402)!.GetPrice());
        Buy(402);
        // The first purchase brings 10 on top of the 15, later ones 5. After two of them that
        // makes 45, and none of the refused receipts below may change it.
        Assert.Equal(15 + 10, User.cash);
        NextWeek();
        Buy(402);
        Assert.Equal(25 + 15 + 5, User.cash);
        NextWeek();
        Assert.Null(Purchases.GetReceipt(402));

        // The receipt of the first sale comes in once more. The server knows it from its Sale and
        // refuses it as delivered, then as another account's once the Sale names somebody else,
        // and at last because it doesn't belong to goods 403.
        string receipt = Host.Data.Turn(() => Host.Data.All<Sale>())[0].receipt;
        ((IStoreListener)Purchases).Bought(Purchases.GetPurchaseInfo(402)!.ProductId, receipt);
        Assert.Equal("ERR_DELIVERED", Do(new BUY_ITEM(402, false, false)));
        Assert.Null(Purchases.GetReceipt(402));
        Host.Data.Turn(() => Host.Data.Find<Sale>(receipt)!.account = "somebody else");
        ((IStoreListener)Purchases).Bought(Purchases.GetPurchaseInfo(402)!.ProductId, receipt);
        Assert.Equal("ERR_BUYER", Do(new BUY_ITEM(402, false, false)));
        Assert.Null(Purchases.GetReceipt(402)); // or the next one couldn't be bought
        ((IStoreListener)Purchases).Bought(Purchases.GetPurchaseInfo(403)!.ProductId, receipt);
        Assert.Equal("ERR_2", Do(new BUY_ITEM(403, false, false)));
        Assert.Equal(45, User.cash);

        // Gives back the one purchase that the limit allows, without emptying the rest of the
        // record.
        void NextWeek() => Begin(player => player.buyInfo[0].remainCnt = 1);
    }

    [Fact]
    public void A_purchase_that_was_broken_off_goes_on()
    {
        Begin(player => (player.cash, player.buyInfo) = (0, []));
        Start();
        string product = Purchases.GetPurchaseInfo(401)!.ProductId;
        Services.Current.Store.Buy(product); // paid for, and then the game was closed
        Seconds(0.5f);
        Assert.Equal(0, User.cash);
        // Confirming other goods must leave the payment for 401 pending, or it would be lost
        // before it is delivered.
        Purchases.ConfirmPendingPurchase(402);
        Host.Serve(World);
        Start();
        Buy(401);
        Assert.Equal(10, User.cash);
        // A single Sale shows that the 10 crystals came from one payment.
        Assert.Single(Host.Data.Turn(() => Host.Data.All<Sale>()));
    }

    [Theory]
    [InlineData(Mood.Fails)]
    [InlineData(Mood.Cancels)]
    public void A_purchase_that_fails_costs_nothing(Mood mood)
    {
        Begin(player => player.cash = 0);
        Start();
        ((StandIn)Services.Current.Store).Mood = mood;
        new REQUEST_PAYLOAD(401).Send();
        Seconds(0.5f);
        Assert.Equal((0, TextManager.Instance.GetClientText("CODE_652")), (User.cash, Dialog!.labelMemo.Text));
        // The sign for waiting must be gone as well, or the player couldn't go on after the
        // message.
        Assert.False(Hub.IsWaitActive());
    }

    [Fact]
    public void A_store_that_never_answers_is_not_waited_for_for_ever()
    {
        ((StandIn)Services.Current.Store).Mood = Mood.Silent;
        new REQUEST_PAYLOAD(401).Send();
        // Long enough for the game to give up by itself, since no answer will come to end the
        // wait.
        Seconds(12);
        Assert.Equal(TextManager.Instance.GetClientText("CODE_652"), Dialog!.labelMemo.Text);
    }

    [Fact]
    public void Packages_hold_what_they_say()
    {
        Begin(player => (player.cash, player.buyInfo, player.LPInfo) = (0, [], []));
        Start();
        Buy(527);
        Assert.Equal(10, User.cash);
        // The second reward depends on chance and is left out; the others must come in this order.
        Assert.Equal(["2;10", "101002;1"], Hub.UIRewardPopup.listReward.Select(reward => $"{reward.itemId};{reward.cnt}").Where((_, i) => i != 1)); // and what was in the chest
        Assert.Equal("ERR_SOLD_OUT", Do(new REQUEST_PAYLOAD(527)));
        Buy(522);
        Assert.Equal((30, true), (User.cash, User.dicLPInfo.ContainsKey(522)));

        UserAdvPackageInfo offer = User.GetAdvPackageInfo()!;
        // Which package is on offer depends on the hero's TransCnt, and the keepsake's id on the
        // hero: index 3 would have 502003.
        int package = ShopManager.GetHeroPackage(offer.TransCnt), keepsake = 502000 + offer.AdvCharIndex, had = User.GetItemCountByItemId(keepsake);
        Buy(package);
        int each = ShopManager.Instance.GetPackageInfo(package)!.ProductCnt[2];
        Assert.Equal(had + each, User.GetItemCountByItemId(keepsake));
        Assert.Equal("ERR_SOLD_OUT", Do(new REQUEST_PAYLOAD(package)));

        // Goes straight to the store, past the request that has just been refused. Money has been
        // taken then, so the server delivers in spite of the limit, and the keepsakes come a
        // second time.
        Services.Current.Store.Buy(Purchases.GetPurchaseInfo(package)!.ProductId); // too late, but paid for
        Seconds(0.5f);
        Do(new BUY_ITEM(package, false, false));
        Assert.Equal(had + 2 * each, User.GetItemCountByItemId(keepsake));
    }

    [Fact]
    public void A_package_of_days_sends_a_letter_on_each()
    {
        Begin(player => (player.cash, player.buyInfo) = (0, []));
        Start();
        Buy(524);
        Assert.Equal((10, 28), (User.cash, User.dicShopBuyTime[524].remainCnt));
        Assert.Empty(Letters);
        // Each new day adds one letter with three of item 2 and uses up one of the 28 days, so
        // after two of them 26 are left.
        for (int day = 1; day <= 2; day++)
        {
            Begin(player => player.days.Clear());
            Assert.Equal(Enumerable.Repeat((2, 3), day), Letters);
        }
        Assert.Equal(26, User.dicShopBuyTime[524].remainCnt);
        // While days remain, the same package can't be bought again.
        Assert.Equal("ERR_SOLD_OUT", Do(new REQUEST_PAYLOAD(524)));
    }

    [Fact]
    public void The_special_store_sells_each_thing_once()
    {
        Begin(player => (player.cash, player.gold, player.specialShopSlot, player.specialShopInitCnt) = (1000, 100_000_000, 4, 0));
        Send(new SPECIAL_SHOP_LOAD(false));
        SpecialShopInfo first = User.specialShopInfo[0]!;
        // Four places are open, so the fifth is empty. The list counts from 0, but
        // SPECIAL_SHOP_BUY from 1, which makes 5 the first place that is refused.
        Assert.Null(User.specialShopInfo[4]);
        Assert.Contains($"{first.paymentType} -{first.price}", Do(new SPECIAL_SHOP_BUY(1)));
        Assert.True(first.isBuy);
        Assert.Equal("ERR_SOLD_OUT", Do(new SPECIAL_SHOP_BUY(1)));
        Assert.Equal("ERR_2", Do(new SPECIAL_SHOP_BUY(5)));
        Assert.Equal("ERR_2", Do(new SPECIAL_SHOP_BUY(-1)));
        int asked = Forms.Count;
        // For place 0 the game sends nothing at all, so there is no answer to wait for and only
        // the number of requests is compared.
        new SPECIAL_SHOP_BUY(0).Send();
        Seconds(0.3f);
        Assert.Equal(asked, Forms.Count);

        // The 1000 crystals are meant to last for all that follows: four places at 100 leave 600,
        // and the nine new assortments, from 20 to 100, take 540 of them. A tenth is refused with
        // 60 left.
        Begin(player => player.cash = 1000);
        for (int places = 5; places <= 8; places++)
        {
            Assert.Equal("2 -100", Do(new SPECIAL_SHOP_ADD()));
            Assert.Equal((places, true), (User.specialShopSlot, User.specialShopInfo[places - 1] is { itemId: not 0 }));
        }
        Assert.Equal("ERR_HIGHEST", Do(new SPECIAL_SHOP_ADD()));
        foreach (int price in (int[])[20, 30, 40, 50, 60, 70, 80, 90, 100])
            Assert.Equal($"2 -{price}", Do(new SPECIAL_SHOP_INIT()));
        // A new assortment puts everything up for sale again, also in the place that was bought
        // from before.
        Assert.All(User.specialShopInfo, thing => Assert.False(thing!.isBuy));
        Assert.Equal("ERR_2", Do(new SPECIAL_SHOP_INIT()));
    }

    /// <summary>
    /// Has to come before Buy, and after Begin has set up the player. The short wait lets the store
    /// answer.
    /// </summary>
    void Start()
    {
        Purchases.Init();
        Seconds(0.2f);
    }

    /// <summary>
    /// Goes the whole way from the request through the store to the delivery, for which the second
    /// leaves time. Then it checks the last answer, so a refusal fails here and shows its text.
    /// </summary>
    void Buy(int goods)
    {
        new REQUEST_PAYLOAD(goods).Send();
        Seconds(1);
        Assert.False(Answer.Has("errorCode"), Answer.ToString());
    }
}
