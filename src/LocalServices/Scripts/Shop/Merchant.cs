namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>What the wandering merchant offered after the last battle.</summary>
    [Unsent]
    public List<OfferedThing> stageShop = [];
}

public abstract partial class Scripts
{
    // In percent of all battles that were won, and what he carries.
    const int OftenMet = 15, CarriedThings = 4;

    /// <summary>
    /// The merchant may come by when a battle is won, and is gone with the next one. When he is to be met first, he does, and not
    /// where the guide leads the player past him.
    /// </summary>
    protected void MeetMerchant(StageInfo stage, bool isFirst)
    {
        Player.stageShop = [];
        bool isAwaited = isFirst && stage.Id == OpeningStage.SpecialStore;
        if (!isAwaited && (isFirst && OpeningStage.LeadsHome(stage.Id) || Chance.Int(1, 100) > OftenMet))
            return;
        Player.stageShop = Offers(CarriedThings);
        Tell("wanderShopInfo", Player.stageShop.Select(thing => new { thing.itemId, thing.cnt, thing.price, thing.payType }));
    }
}

sealed class MerchantScripts : Scripts
{
    [Script("/game/stage_shop_buy.php")]
    void Buy() => Sell(Player.stageShop, Int("selectShopIndex"));
}
