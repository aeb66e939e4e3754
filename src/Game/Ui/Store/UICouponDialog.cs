namespace Cairnwake.Game;

/// <summary>Takes coupons.</summary>
[Screen("ui_coupon_dialog", ScreenPlace.Front)]
public sealed class UICouponDialog : UnbuiltScreen
{
    /// <summary>Tells what the server thinks of the coupon.</summary>
    public void Overlap(string resultCode) { }

    public void Load() { }
}
