using Cairnwake.LocalServices;
using static Cairnwake.Game.ForgeUISet.eTYPE;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>The forge, by touches: its list, its marks and the panel beside it.</summary>
public sealed class ForgeTests : RequestTest
{
    static ForgeUISet Forge => Hub.ForgeUI;

    static List<ItemSlot> Bag => UserInfo.Instance.ListInventory;

    public ForgeTests() : base(isVeteran: true) => new Layout("<Camera is='TouchCamera'/>").Make(); // the stage is gone with the title

    void Touch(Component what)
    {
        Vector3 at = what.Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up"));
        Seconds(0.2f);
    }

    /// <summary>Opens the forge with nothing in the bag but these, each "item level experience transcendences" with "locked" or "worn".</summary>
    List<ItemSlot> Open(ForgeUISet.eTYPE work, string things)
    {
        List<int> ids = [];
        Change(player =>
        {
            player.gold = 10_000_000;
            player.invenInfo.Clear();
            foreach (string[] words in things.Split(';').Select(one => one.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
            {
                ItemRecord record = player.AddThing(int.Parse(words[0]));
                (record.lvl, record.exp, record.transCnt) = (Number(1, 1), Number(2, 0), Number(3, 0));
                record.isLock = words.Contains("locked") ? 1 : 0;
                record.useAdvInvenId = words.Contains("worn") ? player.advInfo[0].id : 0;
                ids.Add(record.id);

                int Number(int index, int otherwise) => words.Length > index && int.TryParse(words[index], out int number) ? number : otherwise;
            }
        });
        ExpectNoWayOn();
        new WebMassage.LOGIN(false).Send();
        Seconds(0.3f);
        Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eFORGE, UtilFunc.CreateHash("forgeType", work));
        Seconds(2);
        return [.. ids.Select(id => UserInfo.Instance.GetItemSlot(id)!)];
    }

    BtnForgeInven Row(ItemSlot item) => Forge.wrapper.Rows[Forge.comListItemSlot.IndexOf(item)].Get<BtnForgeInven>()!;

    bool IsMarked(ItemSlot item) => Row(item).Get<UIItemIcon>()!.check;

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
}
