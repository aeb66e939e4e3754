/*
 * Keeps a set of random offers for each player and sells each of them once. Load fills the set and
 * starts its clock, Exchange replaces it for cash stones, AddPlace makes it longer, and Buy hands
 * one place to Sell. They share the player's specialShopInfo, specialShopSlot, specialShopInitDate
 * and specialShopInitCnt. Offers, Offer and Sell stand in Scripts, so other scripts can use them
 * for lists of their own.
 */
namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>What lies in the special store; the game takes all places at once.</summary>
    [Update("")]
    public List<OfferedThing> specialShopInfo = [];
}

public sealed class OfferedThing
{
    /// <summary>
    /// The price is for all cnt pieces together. An itemId of 0 marks a place without goods, and
    /// isBuy turns from 0 to 1 with the sale.
    /// </summary>
    public int itemId, cnt, price, payType, isBuy;
}

public abstract partial class Scripts
{
    /// <summary>
    /// Each place is drawn by itself, so the same item can turn up twice.
    /// </summary>
    protected List<OfferedThing> Offers(int count) => [.. Enumerable.Range(0, count).Select(_ => Offer())];

    /// <summary>
    /// Gear of a good grade for crystals or dark tokens, or material for gold. Better goods cost more, and there are fewer of
    /// them.
    /// </summary>
    protected OfferedThing Offer()
    {
        bool isGear = Chance.Int(1, 3) == 1;
        List<ItemInfo> goods = ItemManager.Instance.GetItemInfoList().FindAll(item => item.m_nPrice > 0 && item.IsEquipmentItem() == isGear && (!isGear || (int)item.m_nGrade is 3 or 4));
        // The empty thing keeps its place in the list, and Sell refuses it as sold out.
        if (goods.Count == 0)
            return new OfferedThing();
        ItemInfo good = goods[Chance.Int(0, goods.Count - 1)];
        // Material of grade 2 comes in lots of 5 to 20. At an m_nPrice of 10, 20 pieces cost 1000
        // gold. Gear of grade 3 costs 90 dark tokens or 180 cash stones, that of grade 4 costs 160
        // or 320.
        int grade = (int)good.m_nGrade, count = isGear ? 1 : Chance.Int(1, 6 - grade) * 5;
        (ePAY_TYPE type, int price) = !isGear ? (ePAY_TYPE.eGOLD, good.m_nPrice * count * 5)
            : Chance.Int(1, 2) == 1 ? (ePAY_TYPE.eDARK_TOKEN, grade * grade * 10)
            : (ePAY_TYPE.eCASH_STONE, grade * grade * 20);
        return new OfferedThing { itemId = good.m_nID, cnt = count, price = price, payType = (int)type };
    }

    /// <summary>Sells what lies in one of these places, once.</summary>
    protected void Sell(List<OfferedThing> offers, int index)
    {
        if (index < 0 || index >= offers.Count)
            throw new Refusal("ERR_2");
        OfferedThing offered = offers[index];
        if (offered.isBuy != 0 || offered.itemId == 0)
            throw new Refusal("ERR_SOLD_OUT");
        // The mark is set last, so a refusal thrown while paying leaves the place unsold.
        Take((ePAY_TYPE)offered.payType, offered.price);
        Give(offered.itemId, offered.cnt);
        offered.isBuy = 1;
    }
}

sealed class SpecialStoreScripts : Scripts
{
    const int HoursUntilNewGoods = 6, FirstPlaces = 4, UnlockPrice = 100, InitPrice = 20, AddInitPrice = 10, MaxInitPrice = 100;

    int Places => Player.specialShopInfo.Count;

    [Script("/shop/special_shop_load.php")]
    void Load()
    {
        // Has to come before Offers, which draws as many things as there are places.
        Player.specialShopSlot = Math.Max(Player.specialShopSlot, FirstPlaces);
        // None waits longer than that, but for whose clock was ahead.
        if (Now >= Player.specialShopInitDate || Player.specialShopInitDate > Now.AddHours(HoursUntilNewGoods) || Places == 0)
        {
            Player.specialShopInfo = Offers(Player.specialShopSlot);
            (Player.specialShopInitDate, Player.specialShopInitCnt) = (Now.AddHours(HoursUntilNewGoods), 0);
        }
        TellOfPlayer("specialShopSlot", Player.specialShopSlot);
        TellOfPlayer("specialShopInfo", Player.specialShopInfo);
        TellPrices();
    }

    [Script("/shop/special_shop_init.php")]
    void Exchange()
    {
        // The price is asked for with the count before this exchange, so the first one after Load
        // has renewed the goods passes 0.
        Take(ePAY_TYPE.eCASH_STONE, SpecialShopInfo.GetInitPrice(InitPrice, AddInitPrice, MaxInitPrice, Player.specialShopInitCnt++));
        // The clock isn't set anew, so these goods go when the old ones would have gone.
        Player.specialShopInfo = Offers(Player.specialShopSlot);
        TellOfPlayer("specialShopInfo", Player.specialShopInfo);
        TellPrices();
    }

    [Script("/shop/special_shop_add.php")]
    void AddPlace()
    {
        if (Player.specialShopSlot >= UserInfo.SPECIAL_SHOP_MAX_COUNT)
            throw new Refusal("ERR_HIGHEST");
        Take(ePAY_TYPE.eCASH_STONE, UnlockPrice);
        Player.specialShopSlot++;
        // Added at the end, so the places that the game already shows keep their index.
        Player.specialShopInfo.Add(Offer());
        TellOfPlayer("addSpecialShopInfo", Player.specialShopInfo[^1]);
        TellPrices();
    }

    /// <summary>The game tells what the player has seen there, for it may have changed meanwhile.</summary>
    [Script("/shop/special_shop_buy.php")]
    void Buy()
    {
        // The game counts places from 1, the list from 0. A buyIndex of 0 becomes -1, finds no
        // offer to compare, and is refused by Sell.
        int index = Int("buyIndex") - 1;
        if (Now >= Player.specialShopInitDate
            || Text("itemId").Length > 0 && Player.specialShopInfo.ElementAtOrDefault(index) is { } offered && (Int("itemId"), Int("price")) != (offered.itemId, offered.price))
            throw new Refusal("ERR_OFFER");
        Sell(Player.specialShopInfo, index);
        TellOfPlayer("updateSpecialShopInfo", new { index, isBuy = 1 });
        TellPrices();
    }

    void TellPrices() =>
        Tell("updateSpecialShopInfo", new { unlockPrice = UnlockPrice, initPrice = InitPrice, addInitPrice = AddInitPrice, maxPrice = MaxInitPrice, initDelayTime = HoursUntilNewGoods });
}
