/*
 * Shows the experience a doll had to gather for its change and, when the result comes, swaps that
 * icon for the new doll, whose id Load has stored.
 */
namespace Cairnwake.Game;

/// <summary>A doll made another one. What it had to learn for that is seen once more.</summary>
public sealed class AnimationDollCompose : CircleAnimation
{
    int addItemId;

    protected override string Clip => "magic1";
    protected override string WorkEffect => "eff_smithy_runeupgrade";

    public void Load(ItemSlot itemSlot, int addComposeItemId)
    {
        addItemId = addComposeItemId;
        // The amount needed depends on the grade of the doll put in; a grade without an entry
        // shows 0.
        uiItemIcon.SetIcon(itemSlot.itemInfo, DollManager.Instance.GetDollComposeInfo(itemSlot.itemInfo.m_nGrade)?.NeedExp ?? 0);
        labelResult!.Text = ItemManager.Instance.GetItemInfo(addItemId)?.NameColor ?? "";
    }

    protected override void ShowResult() => uiItemIcon.SetIcon(ItemManager.Instance.GetItemInfo(addItemId), 1);

    [Sample]
    void Sample()
    {
        ItemSlot doll = UserInfo.Instance.GetDollList()[0];
        Sample(ForgeUISet.eTYPE.eDOLL_COMPOSE, doll);
        Load(doll, 730001);
        StartAnimation();
    }
}
