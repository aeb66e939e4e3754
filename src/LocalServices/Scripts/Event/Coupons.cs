/*
 * Checks and redeems coupon codes from a fixed table. Check and Redeem share Judge, which answers
 * with Good or the reason against it. Uses are kept in the player's usedCoupons and, for coupons
 * meant for one player, also in a SpentCoupon that all players' requests look up.
 */
namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    [Unsent]
    public List<string> usedCoupons = [];
}

/// <summary>A coupon for one player alone, who was the first to bring it.</summary>
public sealed class SpentCoupon : Record
{
    public string code = "";
    public int playerId;

    protected internal override string? Key => code;
}

/// <summary>Most coupons are for everybody, once.</summary>
sealed class CouponScripts : Scripts
{
    const string Good = "MSG_COUPON_EVENT_OVERLAP_OK";

    static readonly Dictionary<string, (bool IsForOne, (ePAY_TYPE Goods, int Count)[] Content)> Coupons = new()
    {
        ["LANTERN"] = (false, [(ePAY_TYPE.eGOLD, 5000), (ePAY_TYPE.eCASH_STONE, 50)]),
        ["CAIRN"] = (false, [(ePAY_TYPE.eSTAMINA, 60)]),
        ["FIRSTLIGHT"] = (true, [(ePAY_TYPE.eCASH_STONE, 300)]),
    };

    /// <summary>
    /// Upper case like the table's keys, so "cairn" finds "CAIRN".
    /// </summary>
    string Code => Text("couponVal").ToUpperInvariant();

    [Script("/event/coupon_event_overlap.php")]
    void Check() => Tell("resultCode", Judge());

    [Script("/event/coupon_event.php")]
    void Redeem()
    {
        // Judged again here, because Check reserves nothing.
        if (Judge() is var result && result != Good)
            throw new Refusal(result);
        Player.usedCoupons.Add(Code);
        if (Coupons[Code].IsForOne)
            Data.Add(new SpentCoupon { code = Code, playerId = Player.id });
        foreach ((ePAY_TYPE goods, int count) in Coupons[Code].Content)
            Give(goods, count);
    }

    /// <summary>
    /// The player's own use is tested before GONE, so whoever spent a coupon for one hears USED.
    /// </summary>
    string Judge() =>
        !Coupons.TryGetValue(Code, out var coupon) ? "MSG_COUPON_EVENT_UNKNOWN"
        : Player.usedCoupons.Contains(Code) ? "MSG_COUPON_EVENT_USED"
        : coupon.IsForOne && Data.Find<SpentCoupon>(Code) is not null ? "MSG_COUPON_EVENT_GONE"
        : Good;
}
