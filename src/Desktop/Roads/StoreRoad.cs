/*
 * Walks through the store and the special store, mostly by touching buttons, taking pictures and
 * checking what each purchase does to the player's belongings. Walk sets the order and the helpers
 * lean on it: Buy looks for goods on the shelf that is open, so the right tab must be touched
 * first. Gain wraps a purchase and compares the amount owned before and after, while DrawGear
 * keeps its own count. A wrong amount is logged as an error and the walk goes on.
 */
using Cairnwake.Engine;
using Cairnwake.Game;
using Utils;
using WebMassage;

namespace Cairnwake.Desktop;

/// <summary>Through the store with a full purse: every shelf, and something from most of them.</summary>
public sealed class StoreRoad : Road
{
    static UIManager Hub => UIManager.Instance;
    static UserInfo User => UserInfo.Instance;

    public override bool IsForVeterans => true;

    protected override async Task Walk()
    {
        await ComeToTown();
        await BackToTown();
        await Enter("btnShop", UIManager.eMAINMENU_STATE.eSTORE);
        await Touch(Hub.StoreUI.tabPick);
        await Frames(60);
        await Picture("draws");
        await DrawGear();
        await DrawDolls();
        await Touch(World.Scene.All<BtnMileageShop>().First());
        await Frames(40);
        await Picture("mileage shop");
        await StepBack();
        await Touch("tabGold");
        await Frames(30);
        await Picture("gold");
        // The tab touched just before puts these goods on the shelf; Buy can't find goods of
        // another tab.
        await Gain("1,000 gold", () => User.gold, () => Buy(301), 1_000);
        await Touch("tabETC");
        await Frames(30);
        await Gain("stamina for nothing", () => User.Stamina, () => Buy(803), 40);
        await Picture("supplies");

        await BuyForMoney();

        // The special store is asked for by sending the request directly, with no button touched,
        // so the menu state is what tells that it has opened.
        new SPECIAL_SHOP_LOAD(true).Send();
        await Until(() => Hub.MainMenuState == UIManager.eMAINMENU_STATE.eSPECIAL_STORE && IsQuiet, "the special store");
        await Frames(60);
        await Picture("special store");
        await Exchange();
        await BuyForGold();
        await BackToTown();
        await Close();
    }

    /// <summary>Opens ten chests: turns one card, then the rest; draws again twice, and keeps the third draw.</summary>
    async Task DrawGear()
    {
        (int things, int crystals) = (User.ListInventory.Count, User.cash);
        await Touch("btnEquipPick10");
        await Frames(30);
        await Touch(Hub.UIBuyDialog.Object.GetBelow<BtnBuy>()!);
        await Until(Hub.IsBuyEquipEventActive, "the chest");
        await Frames(70);
        await Picture("chest");
        await Touch(Zone(BtnShopBoxOpen.eDIRECTION.eLEFT));
        // The first two rounds end with the button that draws again, the third with the exit,
        // which leads to the question answered with yes below.
        for (int draw = 1; draw <= 3; draw++)
        {
            await OpenChest();
            await Picture($"draw {draw}");
            await Touch(draw < 3 ? "btnRepurchase" : "btnExit");
            await Frames(30);
        }
        await Picture("whether to keep them");
        await Touch("btnYes");
        await Until(() => !Hub.IsBuyEquipEventActive(), "the store again");
        // Of three draws of ten only the last may arrive, at the price of one: with 40 things,
        // 1,000 crystals and a price of 300, the pair must end as (50, 700).
        if ((User.ListInventory.Count, User.cash) != (things + 10, crystals - ShopManager.Instance.GetShopInfo(ShopManager.FirstDraw)!.price))
            World.Log.Error($"Ten draws brought {User.ListInventory.Count - things} things for {crystals - User.cash} crystals");
        await Frames(60);
        await Picture("mileage");
        await StepBack();
    }

    async Task OpenChest()
    {
        UIBuyBoxEvent show = Hub.UIBuyEquipEvent;
        await Until(() => show.IsClick, "the chest");
        await Frames(60);
        await Touch(Zone(BtnShopBoxOpen.eDIRECTION.eCENTER));
        await Until(() => show.IsEndBoxAni, "the cards", 60);
        await Touch("btnBuyBox");
        await Frames(60);
        await Touch("btnBoxAllOpen");
        // DrawGear touches the exit or the button for another draw next, so the chest has to be
        // through with its cards here.
        await Until(() => CanTouch("btnExit"), "the way out", 20);
        await Frames(30);
    }

    /// <summary>
    /// Picks a zone of the chest's window by its direction. Find gives null if none matches; the !
    /// only quiets the compiler.
    /// </summary>
    static BtnShopBoxOpen Zone(BtnShopBoxOpen.eDIRECTION direction) =>
        Hub.UIBuyEquipEvent.Object.AllBelow<BtnShopBoxOpen>().Find(zone => zone.direction == direction)!;

    async Task DrawDolls()
    {
        await Touch(Hub.StoreUI.Object.AllBelow<TabStorePickType>().Find(tab => tab.eType == TabStorePickType.eTYPE.eCREATURE)!);
        await Frames(30);
        await Touch("btnCreaturePick1");
        await Frames(30);
        await Touch(Hub.UIBuyDialog.Object.GetBelow<BtnBuy>()!);
        // The window is tested first, so UICreatureSpawn is read only while it is active.
        await Until(() => Hub.IsCreatureSpawnActive() && Hub.UICreatureSpawn.IsEndAppearAni, "the dolls' box");
        await Picture("dolls' box");
        await Touch("btnOpen");
        await Until(() => CanTouch("btnClose"), "the doll", 20);
        await Picture("doll");
        await Touch("btnClose");
        await Until(() => !Hub.IsCreatureSpawnActive(), "the store again");
        await Frames(60);
        await StepBack();
    }

    /// <summary>From the shelf that is open.</summary>
    async Task Buy(int goods)
    {
        // Boxes without shop info compare as null and are passed over.
        await Touch(Hub.StoreUI.wrapper.Object.AllBelow<UIGoodsBox>().Find(box => box.shopInfo?.id == goods)!);
        await Frames(30);
        await Picture($"whether to buy {goods}");
        await Confirm();
    }

    /// <summary>Crystals, and a package.</summary>
    async Task BuyForMoney()
    {
        await Touch("tabCash");
        await Frames(30);
        await Picture("crystals");
        await Gain("crystals", () => User.cash, async () =>
        {
            await Touch(Hub.StoreUI.wrapper.Object.AllBelow<UIGoodsBox>()[0]);
            await Pay();
        }, 10); // the first time as many again
        await Touch("tabPackage");
        // The tab already selected isn't touched again. The last tab of the loop stays open, and
        // the package bought below comes from it.
        foreach (TabPackage tab in Hub.StoreUI.layoutPackage.Object.AllBelow<TabPackage>())
        {
            if (!tab.select)
                await Touch(tab);
            await Frames(30);
            await Picture($"packages {tab.type}");
        }
        await Touch("btnPackageBuy");
        await Pay();
    }

    /// <summary>Pays for other things in the special store.</summary>
    async Task Exchange()
    {
        await Touch("btnInit");
        await Frames(30);
        await Touch("btnBuyYes");
        // The flag must first fall and then rise again. With the second wait alone, a flag still
        // set from before would pass at once, and the cards would be read before they had turned.
        await Until(() => !Hub.StoreUI.IsEndInitAni, "the cards to turn");
        await Frames(14);
        await Picture("the cards turn");
        await Until(() => Hub.StoreUI.IsEndInitAni, "other things");
        await Frames(60);
    }

    async Task BuyForGold()
    {
        UISpecialBox? card;
        // Array.Find gives null while no card is priced in gold, and each such round exchanges the
        // cards and looks again.
        while ((card = Array.Find(Hub.StoreUI.uiSpecialBox, card => card.specialShopInfo?.paymentType == (int)ePAY_TYPE.eGOLD)) == null)
            await Exchange();
        // The gain is negative because gold is spent, and it is worked out before the purchase
        // starts: at a price of 500, a purse of 2,000 must end at 1,500.
        await Gain("something for gold", () => User.gold, async () =>
        {
            await Touch(card);
            await Frames(30);
            await Confirm();
        }, -card.specialShopInfo!.price);
        // The same card is read again after the purchase; missing shop info counts as an error
        // too.
        if (card.specialShopInfo is not { isBuy: true })
            World.Log.Error("The card does not show that it is sold out");
        await Picture("sold out");
    }

    /// <summary>And looks at what came.</summary>
    async Task Confirm()
    {
        await Touch(Hub.UIBuyDialog.Object.GetBelow<BtnBuy>()!);
        await Until(() => IsQuiet && Hub.IsRewardPopupActive(), "what was bought");
        await Frames(60);
        await Picture("bought");
        await StepBack();
        // The popup must be gone before the caller touches the store beneath it.
        await Until(() => !Hub.IsRewardPopupActive(), "to go on");
    }

    /// <summary>
    /// The amount comes as a function because it is read anew after the purchase. With 20 stamina
    /// and a gain of 40 it must end at 60; at 55 the log says 35, the true difference.
    /// </summary>
    async Task Gain(string what, Func<int> owned, Func<Task> buy, int gain)
    {
        int before = owned();
        await buy();
        if (owned() != before + gain)
            World.Log.Error($"{what}: {owned() - before}");
    }
}
