/*
 * Plays a rune's upgrade for both outcomes, with different effects, texts and sounds. Load stores
 * Result, which the overridden properties and PlayResultSound read later, so it must run before
 * the animation starts. The rune's level before the attempt is passed in, and the level shown
 * after it is worked out from that.
 */
using System.Globalization;

namespace Cairnwake.Game;

/// <summary>A rune got better, or didn't.</summary>
public sealed class AnimationRuneUpgrade : CircleAnimation
{
    [FromLayout] public Label labelBefore, labelNext, labelChangeStatTitle;
    bool Result;

    protected override string Clip => "upgrade1";
    protected override string WorkEffect => Result ? "eff_smithy_runeupgrade" : "eff_smithy_runeupgrade_fail";
    protected override bool IsSuccess => Result;

    public void Load(ItemSlot itemSlot, int before, bool Result)
    {
        (this.itemSlot, this.Result) = (itemSlot, Result);
        ShowResult();
        // Set after ShowResult, so the icon begins with the old level.
        uiItemIcon.SetLvl(before);
        labelBefore.Text = UtilFunc.LevelText(before);
        // From level 4, success shows 4 and 5, while failure shows 4 twice.
        labelNext.Text = Result ? UtilFunc.NewLevelText(before + 1) : UtilFunc.LevelText(before);
        labelComplete.Text = TextManager.Instance.GetClientText(Result ? "CODE_919" : "CODE_920");
        labelChangeStatTitle.Object.Active = Result;
        labelResult!.Text = Result ? Gain(before) : "";
    }

    string Gain(int before)
    {
        string unit = UtilFunc.IsStatPercent(itemSlot.statInfo.RuneStatType) ? "%" : "";
        // Only the growth gained from the level before is shown, not the stat's full value.
        string growth = string.Create(CultureInfo.InvariantCulture, $"[{ColorPalette.STAT_GREEN_COLOR_16}] +{itemSlot.GetRuneGrowth(before)}{unit}[-]");
        return $"[{ColorPalette.TEXT_BROWN_COLOR_16}]{itemSlot.GetRuneStatName()}[-]{growth}{UIForgeRuneUpgrade.GiftAfter(before)}";
    }

    protected override void PlayResultSound()
    {
        // A failure doesn't call the base, so its own sound replaces the usual one, and a second
        // effect is added.
        if (Result)
        {
            base.PlayResultSound();
            return;
        }
        SoundManager.PlayUi("se_rune_upgrade_fail");
        Shine("eff_smithy_runeupgrade_fail_2", ShineOrder);
    }

    [Sample]
    void Sample()
    {
        ItemSlot rune = UserInfo.Instance.ListInventory.First(item => item.itemInfo.IsRune() && item.lvl > 1);
        Sample(ForgeUISet.eTYPE.eRUNE_UPGRADE, rune);
        Load(rune, rune.lvl - 1, true);
        StartAnimation();
    }
}
