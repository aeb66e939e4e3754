using static Cairnwake.Game.ItemInfo;

namespace Cairnwake.Game;

/// <summary>A piece of gear got better. Loaded with the piece as it was.</summary>
public sealed class AnimationUpgrade : HammerAnimation
{
    [FromLayout] public Label labelBeforeLvl, labelNextLvl;
    ItemSlot upgradeItemSlot = null!;
    int before;

    protected override string Clip => "hit1";
    protected override string WorkEffect => "eff_smithy_hammer";
    protected override float BeforeText => 0.3f;

    public void Load(ItemSlot itemSlot)
    {
        (upgradeItemSlot, before) = (itemSlot, itemSlot.lvl);
        ShowResult(); // not changed yet
    }

    public void StartUpgradeEffect()
    {
        labelBeforeLvl.Text = UtilFunc.LevelText(before);
        labelNextLvl.Text = UtilFunc.NewLevelText(upgradeItemSlot.lvl);
        labelResult!.Text = string.Join("\r\n", Gains());
        Begin();
    }

    protected override void ShowResult() => uiItemIcon.SetIcon(upgradeItemSlot, true, true);

    IEnumerable<string> Gains()
    {
        eENCHANT_TYPE type = upgradeItemSlot.itemInfo.m_eEnchantType;
        if (type is eENCHANT_TYPE.eDAMAGE or eENCHANT_TYPE.eDAMAGE_AND_HP)
            yield return Gain(eSTATUS.eDAMAGE, "STAT_NAME_DAMAGE");
        if (type is eENCHANT_TYPE.eHP or eENCHANT_TYPE.eDAMAGE_AND_HP)
            yield return Gain(eSTATUS.eHP, "STAT_NAME_HP");
    }

    /// <summary>Only the level makes the difference.</summary>
    string Gain(eSTATUS stat, string name)
    {
        int gain = upgradeItemSlot.GetUpgradeValue(upgradeItemSlot.lvl, stat) - upgradeItemSlot.GetUpgradeValue(before, stat);
        return $"[{ColorPalette.TEXT_BROWN_COLOR_16}]{TextManager.Instance.GetClientText(name)}[-][{ColorPalette.STAT_GREEN_COLOR_16}] +{gain}";
    }

    [Sample]
    void Sample()
    {
        ItemSlot sword = UserInfo.Instance.ListInventory.First(item => item.itemInfo.IsGear() && item.lvl > 4);
        Sample(ForgeUISet.eTYPE.eEQUIP_UPGRADE, sword);
        Load(sword);
        before = 1;
        StartUpgradeEffect();
    }
}
