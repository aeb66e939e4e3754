using WebMassage;

namespace Cairnwake.Game;

/// <summary>What goods of any shop bring: boxes are opened in a show, for which the town goes away, and all else is a reward.</summary>
public sealed partial class UIManager
{
    // Mileage, as a thing that is won.
    const int MileageItem = 15;

    /// <summary>For draws with a choice: the legends of this job can come out.</summary>
    eCHAR_JOB? PickupJob => IsStoreActive() ? StoreUI.ePickupType : null;

    /// <summary>Goods that were paid for with money come whenever the platform's store is ready, so the hub itself waits for them.</summary>
    public PacketBase Purchase(int goodsId, bool isFree = false, bool isContinue = false, Component? asker = null) =>
        new BUY_ITEM(goodsId, isFree, isContinue, PickupJob).Then(asker.Alive() ?? this, answer => Unpack(goodsId, answer));

    /// <summary>The first draw for crystals can be repeated until one is kept, which pays for it.</summary>
    public PacketBase DrawFirst(int goodsId, Component asker) => new FIRST_DIA_GACHA(goodsId, PickupJob).Then(asker, answer =>
    {
        CloseDialog();
        BuyEquipEvent(goodsId, answer, true);
    });

    void Unpack(int goodsId, Json answer)
    {
        CloseDialog();
        Hide<UIPackageBuyDialog>();
        if (ShopManager.Instance.GetShopInfo(goodsId) is not { } goods)
            return;
        if (goods.type == StoreTapButton.eTYPE.eADV_PACKAGE)
            Hide<UIAdvPackageDialog>();
        if (goods.productType is >= 1000 and < 2000)
        {
            if (!answer.Has("updateInvenInfo"))
                return;
            if (goods.id is 107 or 108)
                OpenCreatureSpawn(goodsId, answer);
            else if (goods.type == StoreTapButton.eTYPE.ePICK || goodsId == ShopManager.IronChests)
                BuyEquipEvent(goodsId, answer, false);
            else
                ShowRewards(answer, "CODE_336");
            return;
        }
        if (goods.productType == 2000)
            return;
        string title = TextManager.Instance.GetClientText("CODE_336");
        RewardList content = [];
        content.AddAll(answer);
        if (goods.type is not (StoreTapButton.eTYPE.eADV_PACKAGE or StoreTapButton.eTYPE.ePACKGAE))
            ShowRewardPopup(goods, answer["isFirstBuy"].Int == 1, title);
        else if (content.Count > 0)
            ShowRewardPopup(answer, goods.productName);
        else
            ShowRewardPopup(title, TextManager.Instance.GetClientText("CODE_610", goods.productName)); // all of it comes by letter
        if (SoundOf(goods.productType) is { } sound)
            SoundManager.PlayUi(sound);
        SoundManager.PlayUi("se_achievement");
    }

    static string? SoundOf(int product) => (ePAY_TYPE)product switch
    {
        ePAY_TYPE.eGOLD => "se_gold_buy",
        ePAY_TYPE.eCASH_STONE => "se_diamond_buy",
        ePAY_TYPE.eSTAMINA => "se_key_buy",
        _ => null,
    };

    public void BuyEquipEvent(int goodsId, Json jsonData, bool bFirstDiaGacha)
    {
        Shown(UIBuyEquipEvent).Load(goodsId, jsonData, bFirstDiaGacha);
        HideTownFor(UIBuyEquipEvent);
    }

    public void OpenCreatureSpawn(int goodsId, Json jsonData)
    {
        Shown(UICreatureSpawn).Load(goodsId, jsonData);
        HideTownFor(UICreatureSpawn);
    }

    void HideTownFor(Component show)
    {
        if (MainMenuUI != null && show.Object.Active)
            MainMenuUI.Object.Active = false;
    }

    public void ReloadStore() => StoreUI.Reload();

    /// <summary>Ends either show. The store may have something free again, and purchases bring mileage.</summary>
    public void CloseBuyEquipEvent()
    {
        if (MainMenuUI != null)
            MainMenuUI.Object.Active = true;
        CloseDialog();
        Hide<UIBuyBoxEvent>();
        Hide<UICreatureSpawn>();
        if (IsStoreActive() && MainMenuState == eMAINMENU_STATE.eSTORE)
            ReloadStore();
        TopbarUI.Load(false);
        UserInfo user = UserInfo.Instance;
        if (user.AddMileage < 1)
            return;
        ShowRewardPopup(TextManager.Instance.GetClientText("CODE_712"), MileageItem, user.AddMileage);
        SoundManager.PlayUi("se_achievement");
        user.AddMileage = 0;
    }
}
