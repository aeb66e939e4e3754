namespace Cairnwake.Game;

/// <summary>How full the bag is. A touch asks whether it should become larger, as long as it can.</summary>
public sealed class InvenExpansion : AccountView
{
    // The number makes room for the plus.
    const float Aside = -20;

    [FromLayout] public Label labelNumber;
    [FromLayout] public SceneObject btnPlus;

    static bool IsExpandable => UserInfo.Instance.invenLvl < InvenLevelUpManager.Instance.MaxLvl;

    protected override void Hear(News news) => LoadInvenCount();

    public void LoadInvenCount()
    {
        UserInfo user = UserInfo.Instance;
        int count = user.GetInvenSize(), most = user.InvenMaxCount;
        btnPlus.Active = IsExpandable;
        Object.GetOrAdd<TouchBox>().On = IsExpandable;
        labelNumber.Pose.Position = new Vector3(IsExpandable ? Aside : 0, 0, 0);
        labelNumber.Colour = count > most ? ColorPalette.UICountRed : Colour.White;
        labelNumber.Text = $"{count}[{ColorPalette.TEXT_BROWN_COLOR_16}]/{most}";
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (IsExpandable)
            UIManager.Instance.OpenUpgradeDialog(UIUpgradeDialog.eTYPE.eINVENTORY_UPGRADE, false);
        else
            DialogManager.Notice(TextManager.Instance.GetClientText("CODE_330"));
    }
}
