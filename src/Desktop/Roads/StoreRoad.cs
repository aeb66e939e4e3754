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
        Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eSTORE, UtilFunc.CreateHash("SubState", StoreTapButton.eTYPE.ePICK));
        await Until(Hub.IsStoreActive, "the store");
        await Frames(60);
        await Picture("draws");
        await Touch("tabGold");
        await Frames(30);
        await Picture("gold");
        await Gain("10,000 gold", () => User.gold, () => Buy(301), 10_000);
        await Touch("tabETC");
        await Frames(30);
        await Gain("stamina for nothing", () => User.Stamina, () => Buy(803), 40);
        await Picture("supplies");

        new SPECIAL_SHOP_LOAD(true).Send();
        await Until(() => Hub.MainMenuState == UIManager.eMAINMENU_STATE.eSPECIAL_STORE && IsQuiet, "the special store");
        await Frames(60);
        await Picture("special store");
        await Touch("btnInit");
        await Frames(30);
        await Touch("btnBuyYes");
        await Until(() => !Hub.StoreUI.IsEndInitAni, "the cards to turn");
        await Frames(14);
        await Picture("the cards turn");
        await Until(() => Hub.StoreUI.IsEndInitAni, "other things");
        await Frames(60);
        await BuyThing();
        await BackToTown();
        await Close();
    }

    /// <summary>From the shelf that is open.</summary>
    async Task Buy(int goods)
    {
        await Touch(Hub.StoreUI.wrapper.Object.AllBelow<UIGoodsBox>().Find(box => box.shopInfo?.id == goods)!);
        await Frames(30);
        await Picture($"whether to buy {goods}");
        await Confirm();
    }

    async Task BuyThing()
    {
        UISpecialBox card = Hub.StoreUI.uiSpecialBox[0];
        await Touch(card);
        await Frames(30);
        await Confirm();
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
        await Press(Key.Back);
        await Until(() => !Hub.IsRewardPopupActive(), "to go on");
    }

    async Task Gain(string what, Func<int> owned, Func<Task> buy, int gain)
    {
        int before = owned();
        await buy();
        if (owned() != before + gain)
            World.Log.Error($"{what}: {owned() - before}");
    }
}
