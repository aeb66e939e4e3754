using static Cairnwake.Game.ItemInfo;

namespace Cairnwake.Game;

/// <summary>A piece of gear can grow further. Loaded with the piece as it was.</summary>
public sealed class AnimationTrans : HammerAnimation
{
    [FromLayout] public Label labelBeforeLvl, labelNextLvl;
    ItemSlot upgradeItemSlot = null!;
    int before;

    protected override string Clip => "hit2";
    protected override string WorkEffect => "eff_smithy_magichammer";
    protected override float BeforeText => 0.3f;

    public void Load(ItemSlot itemSlot)
    {
        (upgradeItemSlot, before) = (itemSlot, itemSlot.ItemMaxLvl());
        ShowResult(); // not changed yet
    }

    public void StartUpgradeEffect()
    {
        labelBeforeLvl.Text = UtilFunc.LevelText(before);
        labelNextLvl.Text = UtilFunc.NewLevelText(upgradeItemSlot.ItemMaxLvl());
        labelResult!.Text = Bonus();
        Begin();
    }

    protected override void ShowResult() => uiItemIcon.SetIcon(upgradeItemSlot, true, true);

    string Bonus()
    {
        ItemInfo info = upgradeItemSlot.itemInfo;
        (string kind, string[] stats) = (info.m_eEquipType, info.m_eEnchantType) switch
        {
            (eEQUIP_TYPE.eWEAPON, _) => ("CODE_58", (string[])["STAT_NAME_DAMAGE"]),
            (eEQUIP_TYPE.eARMOR, _) => ("CODE_59", ["STAT_NAME_HP"]),
            (_, eENCHANT_TYPE.eDAMAGE) => ("CODE_60", ["STAT_NAME_DAMAGE"]),
            (_, eENCHANT_TYPE.eHP) => ("CODE_60", ["STAT_NAME_HP"]),
            _ => ("CODE_60", ["STAT_NAME_DAMAGE", "STAT_NAME_HP"]),
        };
        TextManager texts = TextManager.Instance;
        float factor = ItemLevelUpManager.Instance.GetTransInfo(info.m_nGrade, upgradeItemSlot.transCnt)?.transFactor ?? 0;
        return $"[{ColorPalette.STAT_GREEN_COLOR_16}]{texts.GetClientText(kind)} {string.Join(", ", stats.Select(stat => texts.GetClientText(stat)))} +{MathF.Round(factor * 100)}%";
    }

    [Sample]
    void Sample()
    {
        ItemSlot sword = UserInfo.Instance.ListInventory.First(item => item.itemInfo.IsGear() && item.transCnt < 5);
        Sample(ForgeUISet.eTYPE.eEQUIP_TRANS, sword);
        Load(sword);
        before -= 10;
        StartUpgradeEffect();
    }
}
