namespace Cairnwake.Game;

/// <summary>A doll got better. Loaded with the doll as it was.</summary>
public sealed class AnimationDollUpgrade : CircleAnimation
{
    [FromLayout] public Label labelBefore, labelNext;
    ItemSlot itemSlot = null!;

    protected override string Clip => "upgrade1";
    protected override string WorkEffect => "eff_smithy_runeupgrade";

    public void Load(ItemSlot itemSlot)
    {
        this.itemSlot = itemSlot;
        ShowResult(); // not changed yet
        labelBefore.Text = UtilFunc.LevelText(itemSlot.lvl);
        labelNext.Text = UtilFunc.NewLevelText(itemSlot.lvl + 1);
        labelResult!.Text = UIForgeDollUpgrade.GiftsAt(itemSlot, itemSlot.lvl + 1);
    }

    public void StartAnimation() => Begin();

    protected override void ShowResult() => uiItemIcon.SetIcon(itemSlot, true, true);

    [Sample]
    void Sample()
    {
        ItemSlot doll = UserInfo.Instance.GetDollList().First(item => !item.IsMaxLvl());
        Sample(ForgeUISet.eTYPE.eDOLL_UPGRADE, doll);
        Load(doll);
        StartAnimation();
    }
}
