/*
 * Prepares the animation of a doll's upgrade from the level before it, taking the next level as
 * before + 1.
 */
namespace Cairnwake.Game;

/// <summary>A doll got better.</summary>
public sealed class AnimationDollUpgrade : CircleAnimation
{
    [FromLayout] public Label labelBefore, labelNext;

    protected override string Clip => "upgrade1";
    protected override string WorkEffect => "eff_smithy_runeupgrade";

    public void Load(ItemSlot itemSlot, int before)
    {
        this.itemSlot = itemSlot;
        // Needs itemSlot to be set already. SetLvl follows it, so that the icon starts out with
        // the old level.
        ShowResult();
        uiItemIcon.SetLvl(before);
        labelBefore.Text = UtilFunc.LevelText(before);
        labelNext.Text = UtilFunc.NewLevelText(before + 1);
        labelResult!.Text = DollManager.Instance.GetDollInfo(itemSlot.itemInfo.m_nID)?.GetGifts(before + 1) ?? "";
    }

    [Sample]
    void Sample()
    {
        ItemSlot doll = UserInfo.Instance.GetDollList().First(item => item.lvl > 1);
        Sample(ForgeUISet.eTYPE.eDOLL_UPGRADE, doll);
        Load(doll, doll.lvl - 1);
        StartAnimation();
    }
}
