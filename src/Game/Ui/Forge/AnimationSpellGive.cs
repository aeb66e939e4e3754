/*
 * Shows a piece of gear whose stats were given anew, line by line. StartAni fills the boxes and
 * shrinks them to nothing, and ShowText later grows them in order. EndText sets them all to full
 * size, however far the growing has come.
 */
namespace Cairnwake.Game;

/// <summary>A piece of gear has other stats, which come one after the other.</summary>
public sealed class AnimationSpellGive : CircleAnimation
{
    const float Growing = 0.4f, Between = 0.2f;

    [FromLayout] public UISpellGiveBox[] uiSpellgiveBox;

    protected override string Clip => "magic1";
    protected override string WorkEffect => "eff_smithy_equipsynthesis";

    public void StartAni(ItemSlot itemSlot)
    {
        this.itemSlot = itemSlot;
        ShowResult();
        Begin();
        for (int i = 0; i < uiSpellgiveBox.Length; i++)
        {
            uiSpellgiveBox[i].Load(itemSlot, i);
            // Only x and y go to 0, which hides the box until Lines reaches it.
            uiSpellgiveBox[i].Pose.Scale = new Vector3(0, 0, 1);
        }
    }

    protected override Wait ShowText() => Run(Lines());

    Steps Lines()
    {
        foreach (UISpellGiveBox box in uiSpellgiveBox)
        {
            SoundManager.PlayUi("se_ani_magic_1");
            Move(box.Pose.ScaleTo(1, Growing));
            // The wait is half the growing time, so each box starts while the one before it is
            // still growing.
            yield return Wait.Game(Between);
        }
    }

    protected override void EndText()
    {
        foreach (UISpellGiveBox box in uiSpellgiveBox)
            box.Pose.Scale = Vector3.One;
    }

    [Sample]
    void Sample()
    {
        ItemSlot sword = UserInfo.Instance.ListInventory.First(item => item.itemInfo.IsGear() && item.statInfo.SGType[0] != eSTATUS.eNONE);
        Sample(ForgeUISet.eTYPE.eEQUIP_SPELLGIVE, sword);
        StartAni(sword);
    }
}
