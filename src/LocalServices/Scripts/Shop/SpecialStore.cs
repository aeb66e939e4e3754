namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>What lies in the special store; the game takes all places at once.</summary>
    [Update("")]
    public List<OfferedThing> specialShopInfo = [];
}

public sealed class OfferedThing
{
    public int itemId, cnt, price, payType, isBuy;
}

sealed class SpecialStoreScripts : Scripts
{
    const int HoursUntilNewGoods = 6, FirstPlaces = 4, UnlockPrice = 100, InitPrice = 20, AddInitPrice = 10, MaxInitPrice = 100;

    int Places => Player.specialShopInfo.Count;

    [Script("/shop/special_shop_load.php")]
    void Load()
    {
        Player.specialShopSlot = Math.Max(Player.specialShopSlot, FirstPlaces);
        if (Now >= Player.specialShopInitDate || Places == 0)
        {
            Player.specialShopInfo = Offers();
            (Player.specialShopInitDate, Player.specialShopInitCnt) = (Now.AddHours(HoursUntilNewGoods), 0);
        }
        TellOfPlayer("specialShopSlot", Player.specialShopSlot);
        TellOfPlayer("specialShopInfo", Player.specialShopInfo);
        TellPrices();
    }

    [Script("/shop/special_shop_init.php")]
    void Exchange()
    {
        Take(ePAY_TYPE.eCASH_STONE, SpecialShopInfo.GetInitPrice(InitPrice, AddInitPrice, MaxInitPrice, Player.specialShopInitCnt++));
        Player.specialShopInfo = Offers();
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
        Player.specialShopInfo.Add(Offer());
        TellOfPlayer("addSpecialShopInfo", Player.specialShopInfo[^1]);
        TellPrices();
    }

    [Script("/shop/special_shop_buy.php")]
    void Buy()
    {
        int index = Int("buyIndex") - 1;
        if (index < 0 || index >= Places)
            throw new Refusal("ERR_2");
        OfferedThing offered = Player.specialShopInfo[index];
        if (Now >= Player.specialShopInitDate || Text("itemId").Length > 0 && (Int("itemId"), Int("price")) != (offered.itemId, offered.price))
            throw new Refusal("ERR_OFFER");
        if (offered.isBuy != 0 || offered.itemId == 0)
            throw new Refusal("ERR_SOLD_OUT");
        Take((ePAY_TYPE)offered.payType, offered.price);
        Give(offered.itemId, offered.cnt);
        offered.isBuy = 1;
        TellOfPlayer("updateSpecialShopInfo", new { index, isBuy = 1 });
        TellPrices();
    }

    void TellPrices() =>
        Tell("updateSpecialShopInfo", new { unlockPrice = UnlockPrice, initPrice = InitPrice, addInitPrice = AddInitPrice, maxPrice = MaxInitPrice, initDelayTime = HoursUntilNewGoods });

    List<OfferedThing> Offers() => [.. Enumerable.Range(0, Player.specialShopSlot).Select(_ => Offer())];

    /// <summary>Gear of a good grade for cash stones, or material for gold. Better goods cost more, and there are fewer of them.</summary>
    OfferedThing Offer()
    {
        bool isGear = Chance.Int(1, 3) == 1;
        List<ItemInfo> goods = ItemManager.Instance.GetItemInfoList().FindAll(item => item.m_nPrice > 0 && item.IsEquipmentItem() == isGear && (!isGear || (int)item.m_nGrade is 3 or 4));
        if (goods.Count == 0)
            return new OfferedThing();
        ItemInfo good = goods[Chance.Int(0, goods.Count - 1)];
        int grade = (int)good.m_nGrade, count = isGear ? 1 : Chance.Int(1, 6 - grade) * 5;
        return isGear
            ? new OfferedThing { itemId = good.m_nID, cnt = count, price = grade * grade * 20, payType = (int)ePAY_TYPE.eCASH_STONE }
            : new OfferedThing { itemId = good.m_nID, cnt = count, price = good.m_nPrice * count * 5, payType = (int)ePAY_TYPE.eGOLD };
    }
}
