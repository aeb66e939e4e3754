/*
 * Shows how a piece of gear's level limit rose and which bonus came with it, leaving the animation
 * itself to GearAnimation.
 */
using static Cairnwake.Game.ItemInfo;

namespace Cairnwake.Game;

/// <summary>A piece of gear can grow further than before.</summary>
public sealed class AnimationTrans : GearAnimation
{
    protected override string Clip => "hit2";
    protected override string WorkEffect => "eff_smithy_magichammer";

    public void Load(ItemSlot upgradeItemSlot, int before)
    {
        // The two limits are the one for the old count and the one the gear has now, so the gear
        // must already carry its new transCnt. The stars are set afterwards, to begin with the old
        // count.
        Load(upgradeItemSlot, upgradeItemSlot.itemInfo.MaxLvl(before), upgradeItemSlot.ItemMaxLvl(), Bonus(upgradeItemSlot));
        uiItemIcon.LoadEquipStar(before);
    }

    /// <summary>
    /// Weapons and armour are told by their type alone; other gear goes by its enchantment, and
    /// names both stats if that is neither damage nor HP. A transFactor of 0.15 reads +15%, and a
    /// missing entry +0%.
    /// </summary>
    static string Bonus(ItemSlot gear)
    {
        ItemInfo info = gear.itemInfo;
        (string kind, string[] stats) = (info.m_eEquipType, info.m_eEnchantType) switch
        {
            (eEQUIP_TYPE.eWEAPON, _) => ("CODE_58", (string[])["STAT_NAME_DAMAGE"]),
            (eEQUIP_TYPE.eARMOR, _) => ("CODE_59", ["STAT_NAME_HP"]),
            (_, eENCHANT_TYPE.eDAMAGE) => ("CODE_60", ["STAT_NAME_DAMAGE"]),
            (_, eENCHANT_TYPE.eHP) => ("CODE_60", ["STAT_NAME_HP"]),
            _ => ("CODE_60", ["STAT_NAME_DAMAGE", "STAT_NAME_HP"]),
        };
        TextManager texts = TextManager.Instance;
        float factor = ItemLevelUpManager.Instance.GetTransInfo(info.m_nGrade, gear.transCnt)?.transFactor ?? 0;
        return $"[{ColorPalette.STAT_GREEN_COLOR_16}]{texts.GetClientText(kind)} {string.Join(", ", stats.Select(stat => texts.GetClientText(stat)))} +{MathF.Round(factor * 100)}%";
    }

    [Sample]
    void Sample()
    {
        ItemSlot sword = UserInfo.Instance.ListInventory.First(item => item.itemInfo.IsGear());
        sword.transCnt = 1;
        Sample(ForgeUISet.eTYPE.eEQUIP_TRANS, sword);
        Load(sword, 0);
        StartUpgradeEffect();
    }
}
