using static Cairnwake.Game.ForgeUISet.eTYPE;

namespace Cairnwake.Tests;

/// <summary>The forge, by touches: its list, its marks and the panel beside it.</summary>
public sealed class ForgeTests : ForgeTest
{
    [Fact]
    public void A_touched_thing_goes_into_the_panel_and_back_and_makes_gear_better()
    {
        List<ItemSlot> things = Open(eEQUIP_UPGRADE, "111001; 111001; 121001; 101001; 102004; 111001 locked; 111001 worn");
        (ItemSlot sword, ItemSlot other, ItemSlot fine, ItemSlot stone) = (things[0], things[1], things[2], things[3]);
        UIForgeItemUpgrade panel = Forge.UIForgeEquipUpgrade;
        Assert.Equal(5, Forge.comListItemSlot.Count); // no stones before there is something to improve
        Assert.True(panel.btnForgeUpgradeEquip.IsLock);

        Touch(Row(sword));
        Assert.Same(sword, panel.itemSlot);
        Assert.Equal([stone, other, fine], Forge.comListItemSlot.Order(Comparer<ItemSlot>.Create((a, b) => a == stone ? -1 : b == stone ? 1 : a.id - b.id)));
        Assert.Same(stone, Forge.comListItemSlot[0]);

        Touch(Row(stone));
        Touch(Row(other));
        Assert.True(IsMarked(stone) && IsMarked(other) && !IsMarked(fine));
        Touch(Row(other));
        Assert.False(IsMarked(other));
        Assert.Equal([stone], panel.Materials);
        Touch(panel.uiMaterialIcon[0]);
        Assert.False(IsMarked(stone));
        Touch(Row(stone));
        Touch(Row(fine));

        (int gold, int exp) = (UserInfo.Instance.gold, panel.upgradeExp);
        int price = panel.btnForgeUpgradeEquip.Object.GetBelow<Cost>()!.Price;
        Assert.True(exp > 0 && price > 0);
        Touch(panel.btnForgeUpgradeEquip);
        Seconds(1);
        Assert.Empty(World.Log.Surprises);
        Assert.Single(Forms, form => form.StartsWith("/forge/upgrade.php"));
        Assert.Equal((exp, gold - price), (sword.exp, UserInfo.Instance.gold));
        Assert.DoesNotContain(stone, Bag);
    }

    /// <summary>What the list offers for a work, and with a thing in it already; in the order in which it stands there.</summary>
    [Theory]
    [InlineData(eNONE, "", "sword other fine prism stone worn locked")]
    [InlineData(eSELL, "", "sword other fine prism stone")]
    [InlineData(eEQUIP_UPGRADE, "", "sword other fine worn locked")]
    [InlineData(eEQUIP_UPGRADE, "sword", "stone other fine")]
    [InlineData(eEQUIP_SPELLGIVE, "", "sword other fine worn locked")]
    [InlineData(eEQUIP_SPELLGIVE, "sword", "other fine worn locked")]
    [InlineData(eEQUIP_TRANS, "", "sword other fine worn")]
    [InlineData(eEQUIP_TRANS, "sword", "other")]
    [InlineData(eEQUIP_COMBINE, "", "sword other fine worn")]
    [InlineData(eEQUIP_COMBINE, "sword", "sword other")]
    public void The_list_goes_with_the_work(ForgeUISet.eTYPE work, string loaded, string offered)
    {
        string[] names = ["sword", "other", "fine", "prism", "stone", "worn", "locked"];
        List<ItemSlot> things = Open(work, "111001; 111001; 121001; 102004; 101001; 111001 worn; 111001 locked");
        Touch(Forge.btnSortUpDown); // the oldest first
        if (loaded.Length > 0)
            Touch(Row(things[0]));
        Assert.Equal(offered, string.Join(' ', Forge.comListItemSlot.Select(item => names[things.IndexOf(item)])));
    }

    [Fact]
    public void What_is_held_opens_and_is_not_taken()
    {
        List<ItemSlot> things = Open(eEQUIP_UPGRADE, "111001; 111001");
        Touch(Row(things[0]));
        Vector3 at = Row(things[1]).Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}"));
        Seconds(0.7f);
        Finger("up");
        Assert.True(Forge.UIItemInfoRight.Object.Active);
        Assert.Empty(Forge.UIForgeEquipUpgrade.Materials);
    }

    /// <summary>All materials cost gold, also those that it can't learn any more from.</summary>
    [Fact]
    public void The_panel_says_beforehand_what_materials_bring()
    {
        List<ItemSlot> things = Open(eEQUIP_UPGRADE, "111001; 111001; 111001; 101001; 111001; 111001; 111001 10 650");
        UIForgeItemUpgrade panel = Forge.UIForgeEquipUpgrade;
        Touch(Row(things[0]));
        foreach (ItemSlot item in things[1..4])
            panel.Take(item);
        Assert.Equal([-186, -62, 62], panel.uiMaterialIcon[..3].Select(icon => icon.Pose.X));
        (int exp, int gold) = ItemLevelUpManager.Instance.GetMaterialValue(things[1].itemInfo, 1);
        Assert.Equal((5 * exp, 5 * gold), (panel.upgradeExp, panel.btnForgeUpgradeEquip.Object.GetBelow<Cost>()!.Price));
        Frames(10);
        Assert.InRange(panel.currentExp, 1, panel.upgradeExp - 1);
        Frames(11);
        Assert.Equal(panel.upgradeExp, panel.currentExp);

        panel.Take(things[4]);
        panel.Take(things[5]);
        Assert.Equal([-186, -93, 0, 93, 186], panel.uiMaterialIcon[..5].Select(icon => icon.Pose.X));
        panel.CheckBatch(false, ItemInfo.eGRADE_TYPE.eCOMMON);
        Assert.Empty(panel.Materials);
        panel.CheckBatch(true, ItemInfo.eGRADE_TYPE.eCOMMON);
        Assert.Equal(5, panel.Materials.Count); // those that were not improved yet

        Open(eEQUIP_UPGRADE, "111001 10 649; 111001; 111001");
        panel.LoadUpgradeItem(Bag[0]);
        panel.Take(Bag[1]);
        Assert.Equal((false, Bag[0].GetMaxExp()), (panel.isUpgrade, panel.upgradeExp));
        panel.Take(Bag[2]);
        Assert.Single(panel.Materials);
        Assert.NotNull(Dialog);
    }
}
