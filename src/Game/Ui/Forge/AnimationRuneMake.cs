/*
 * Shows a new rune's material with its amount first and keeps the rune in itemSlot for the result,
 * with its name and stat written beforehand.
 */
using System.Globalization;

namespace Cairnwake.Game;

/// <summary>A rune was made. What it was made of is seen once more.</summary>
public sealed class AnimationRuneMake : CircleAnimation
{
    [FromLayout] public Label labelItemName;

    protected override string Clip => "magic1";
    protected override string WorkEffect => "eff_smithy_skillupgrade";

    public void Load(RuneMakeInfo runeMakeInfo, ItemSlot itemSlot)
    {
        this.itemSlot = itemSlot;
        uiItemIcon.SetIcon(runeMakeInfo.MatType, runeMakeInfo.MatCnt);
        labelItemName.Text = itemSlot.itemInfo.NameColor;
        // The invariant culture keeps a point in fractions on every device, as in +1.5%; the
        // percent sign is added only for stats that are percentages.
        labelResult!.Text = string.Create(CultureInfo.InvariantCulture,
            $"[{ColorPalette.STAT_GREEN_COLOR_16}]{itemSlot.GetRuneStatName()} +{itemSlot.GetRuneStatVal()}{(UtilFunc.IsStatPercent(itemSlot.statInfo.RuneStatType) ? "%" : "")}");
    }

    [Sample]
    void Sample()
    {
        Sample(ForgeUISet.eTYPE.eRUNE_MAKE, null);
        Load(RuneManager.Instance.GetMakeInfo(1)!, UserInfo.Instance.ListInventory.First(item => item.itemInfo.IsRune()));
        StartAnimation();
    }
}
