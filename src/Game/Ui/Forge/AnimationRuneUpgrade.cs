using System.Globalization;

namespace Cairnwake.Game;

/// <summary>A rune got better, or didn't. Loaded with the rune as it was.</summary>
public sealed class AnimationRuneUpgrade : CircleAnimation
{
    [FromLayout] public Label labelBefore, labelNext;
    ItemSlot itemSlot = null!;
    bool Result;

    protected override string Clip => "upgrade1";
    protected override string WorkEffect => Result ? "eff_smithy_runeupgrade" : "eff_smithy_runeupgrade_fail";
    protected override bool IsSuccess => Result;

    public void Load(ItemSlot itemSlot, bool isSuccess)
    {
        (this.itemSlot, Result) = (itemSlot, isSuccess);
        int lvl = itemSlot.lvl;
        ShowResult(); // not changed yet
        labelBefore.Text = UtilFunc.LevelText(lvl);
        labelNext.Text = isSuccess ? UtilFunc.NewLevelText(lvl + 1) : UtilFunc.LevelText(lvl);
        labelComplete.Text = TextManager.Instance.GetClientText(isSuccess ? "CODE_919" : "CODE_920");
        labelResult!.Text = isSuccess ? Gain() : "";
    }

    public void StartAnimation() => Begin();

    string Gain() => string.Create(CultureInfo.InvariantCulture,
        $"[{ColorPalette.TEXT_BROWN_COLOR_16}]{itemSlot.GetRuneStatName()}[-][{ColorPalette.STAT_GREEN_COLOR_16}] +{itemSlot.GetRuneGrowth()}{(UtilFunc.IsStatPercent(itemSlot.statInfo.RuneStatType) ? "%" : "")}[-]{UIForgeRuneUpgrade.GiftAfter(itemSlot.lvl)}");

    protected override void ShowResult() => uiItemIcon.SetIcon(itemSlot, true, true);

    protected override void PlayResultSound()
    {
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
        ItemSlot rune = UserInfo.Instance.ListInventory.First(item => item.itemInfo.IsRune() && !item.IsMaxLvl());
        Sample(ForgeUISet.eTYPE.eRUNE_UPGRADE, rune);
        Load(rune, true);
        StartAnimation();
    }
}
