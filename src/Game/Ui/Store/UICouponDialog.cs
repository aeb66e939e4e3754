using System.Text.RegularExpressions;

namespace Cairnwake.Game;

/// <summary>Takes coupons: the server says first whether one is good.</summary>
[Screen("ui_coupon_dialog", ScreenPlace.Front, IsWindow = true)]
public sealed partial class UICouponDialog : Component
{
    const string Good = "MSG_COUPON_EVENT_OVERLAP_OK";

    [FromLayout] public TextField inputCoupon;
    [FromLayout] public Label labelOverlap;
    [FromLayout] public BtnCoupon btnOverlap, btnOk;

    public void Load()
    {
        inputCoupon.Value = labelOverlap.Text = "";
        btnOverlap.SetLock(true);
        btnOk.SetLock(true);
    }

    public void OnChangeInput() => btnOverlap.SetLock(inputCoupon.Value.Length == 0);

    /// <summary>Blanks and other signs at the end come from copying.</summary>
    public void OnSubmitInput() => inputCoupon.Value = SignsAtEnd().Replace(inputCoupon.Value, "");

    [GeneratedRegex("[^0-9a-zA-Z]{1,30}$", RegexOptions.Singleline)]
    private static partial Regex SignsAtEnd();

    /// <summary>What the server thinks of the coupon, as the key of a text.</summary>
    public void Overlap(string resultCode)
    {
        bool isGood = resultCode == Good;
        labelOverlap.Text = TextManager.Instance.GetClientText(resultCode);
        labelOverlap.Colour = isGood ? ColorPalette.UICountGreen : ColorPalette.UICountRed;
        btnOk.SetLock(!isGood);
        btnOverlap.SetLock(true);
    }

    void Close() => UIManager.Close(this);

    [Sample]
    void Sample()
    {
        Load();
        inputCoupon.Value = "LANTERN";
        Overlap(Good);
    }
}

/// <summary>Checks the coupon, or takes what it brings.</summary>
public sealed class BtnCoupon : Component
{
    public enum eTYPE { eOVERLAP, eREGISTER }

    public eTYPE eType;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UICouponDialog dialog = Object.GetAbove<UICouponDialog>()!;
        string coupon = dialog.inputCoupon.Value;
        if (eType == eTYPE.eOVERLAP)
            new WebMassage.COUPON_EVENT_OVERLAP(coupon).Then(dialog, answer => dialog.Overlap(answer["resultCode"].Text ?? "")).Send();
        else
            new WebMassage.COUPON_EVENT(coupon).Then(dialog, UIManager.Instance.CouponReward).Send();
    }
}
