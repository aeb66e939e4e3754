/*
 * Tells what hammering brought a piece of gear: stats gained, or progress when the level stayed.
 * Load takes the slot already changed, with its old level beside it. It must run before
 * StartUpgradeEffect, whose steps show that slot again.
 */
using static Cairnwake.Game.ItemInfo;

namespace Cairnwake.Game;

/// <summary>A piece of gear got better.</summary>
public sealed class AnimationUpgrade : GearAnimation
{
    protected override string Clip => "hit1";
    protected override string WorkEffect => "eff_smithy_hammer";

    public void Load(ItemSlot upgradeItemSlot, int before)
    {
        Load(upgradeItemSlot, before, upgradeItemSlot.lvl, upgradeItemSlot.lvl == before ? Progress(upgradeItemSlot) : string.Join("\r\n", Gains(upgradeItemSlot, before)));
        // The base Load has just shown the slot with its new level, so the old one goes on after
        // it; the hit3 cue brings the new one back through ShowResult.
        uiItemIcon.SetLvl(before);
    }

    /// <summary>There was too little iron for another level, but it isn't lost.</summary>
    static string Progress(ItemSlot gear) => TextManager.Instance.GetClientText("FORGE_NEXT_LEVEL",
        $"{(int)(100 * ItemLevelUpManager.Instance.GetLevelInfo(gear, gear.exp)?.GetExpPercent(gear.exp, 1) ?? 0)}", $"{gear.lvl + 1}");

    static IEnumerable<string> Gains(ItemSlot gear, int before)
    {
        eENCHANT_TYPE type = gear.itemInfo.m_eEnchantType;
        // eDAMAGE_AND_HP passes both tests and gives two lines; a type that passes neither leaves
        // the text empty.
        if (type is eENCHANT_TYPE.eDAMAGE or eENCHANT_TYPE.eDAMAGE_AND_HP)
            yield return Gain(eSTATUS.eDAMAGE, "STAT_NAME_DAMAGE");
        if (type is eENCHANT_TYPE.eHP or eENCHANT_TYPE.eDAMAGE_AND_HP)
            yield return Gain(eSTATUS.eHP, "STAT_NAME_HP");

        // Only the level makes the difference.
        string Gain(eSTATUS stat, string name) =>
            $"[{ColorPalette.TEXT_BROWN_COLOR_16}]{TextManager.Instance.GetClientText(name)}[-][{ColorPalette.STAT_GREEN_COLOR_16}] +{gear.GetUpgradeValue(gear.lvl, stat) - gear.GetUpgradeValue(before, stat)}";
    }

    [Sample]
    void Sample()
    {
        ItemSlot sword = UserInfo.Instance.ListInventory.First(item => item.itemInfo.IsGear() && item.lvl > 4);
        Sample(ForgeUISet.eTYPE.eEQUIP_UPGRADE, sword);
        Load(sword, 1);
        StartUpgradeEffect();
    }
}
