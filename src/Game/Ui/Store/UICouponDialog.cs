namespace Cairnwake.Game;

/// <summary>Takes coupons.</summary>
public sealed partial class UICouponDialog : UnbuiltScreen
{
    /// <summary>Tells what the server thinks of the coupon.</summary>
    public void Overlap(string resultCode) { }

    public void Load() { }
}
