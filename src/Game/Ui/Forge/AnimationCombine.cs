/*
 * Plays the hammer clip for two pieces of gear that were combined. Load has to come before the
 * start, since the later callbacks read the slots it stores. The clip's own events set the pace:
 * change1 shows the first piece, change2 the second, and ShowResult puts the new one in their
 * place.
 */
namespace Cairnwake.Game;

/// <summary>Two pieces of gear became one. Both are seen once more.</summary>
public sealed class AnimationCombine : HammerAnimation
{
    const float Changing = 0.3f;

    ItemSlot? newItemSlot;
    ItemSlot combineItemSlot = null!, MatItem = null!;

    protected override string Clip => "compose1";
    protected override string WorkEffect => "eff_smithy_magichammer";

    public void Load(int newItemId, ItemSlot combineItemSlot, ItemSlot MatItem)
    {
        // If the id isn't found the name stays empty, and ShowResult leaves the last picture
        // standing.
        newItemSlot = UserInfo.Instance.GetItemSlot(newItemId);
        (this.combineItemSlot, this.MatItem) = (combineItemSlot, MatItem);
        labelResult!.Text = newItemSlot?.itemInfo.NameColor ?? "";
    }

    protected override void Begin()
    {
        base.Begin();
        panelItemIcon.Alpha = 0;
    }

    protected override void OnEvent(string text)
    {
        if (text == "change1")
            Change(combineItemSlot);
        else if (text == "change2")
            Change(MatItem);
        else
            base.OnEvent(text);
    }

    void Change(ItemSlot itemSlot)
    {
        Show(itemSlot);
        // Each piece starts invisible and half as large again, and both moves last 0.3, so it is
        // solid just as it reaches its size.
        panelItemIcon.Alpha = 0;
        panelItemIcon.Pose.Scale = new Vector3(1.5f, 1.5f, 1);
        Move(panelItemIcon.FadeTo(1, Changing));
        Move(panelItemIcon.Pose.ScaleTo(1, Changing));
    }

    protected override void ShowResult()
    {
        if (newItemSlot is not null)
            Show(newItemSlot);
    }

    [Sample]
    void Sample()
    {
        ItemSlot[] gear = [.. UserInfo.Instance.ListInventory.Where(item => item.itemInfo.IsGear() && !item.IsWorn)];
        Sample(ForgeUISet.eTYPE.eEQUIP_COMBINE, null);
        Load(gear[0].id, gear[1], gear[2]);
        StartUpgradeEffect();
    }
}
