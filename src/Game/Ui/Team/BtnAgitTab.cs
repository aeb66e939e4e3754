/*
 * Switches the heroes' base to the layout that belongs to the tab's type; when the team layout is
 * showing already, a touch selects the tab's team instead, or offers to add one if the tab has
 * none.
 */
namespace Cairnwake.Game;

/// <summary>A tab of the heroes' base, or that of a team.</summary>
public sealed class BtnAgitTab : UITabBase
{
    public enum eTYPE { eCHAR_INFO, eTRAINING, eTRANS, eTEAM_INFO, eMASTER_INFO, eSKILL_INFO, eSUPPORT, eADV_LIST }

    /// <summary>
    /// Indexed by the number of the eTYPE value, so both lists must keep the same order: eSUPPORT
    /// is 6 and takes "CODE_1178".
    /// </summary>
    static readonly string[] Captions = ["CODE_358_LF", "CODE_263", "CODE_64", "CODE_81", "CODE_82", "CODE_63", "CODE_1178", "CODE_11_LF"];

    public eTYPE type;

    [FromLayout] public Picture IconUpdate;

    /// <summary>None on the tab that offers another team.</summary>
    public TeamInfo? TeamInfo { get; set; }

    public override void Init()
    {
        base.Init();
        if (type != eTYPE.eTEAM_INFO)
            labelText.Text = TextManager.Instance.GetClientText(Captions[(int)type]);
    }

    /// <summary>Stands out as something to buy.</summary>
    public void Offer()
    {
        bg.Image = "Btn_SideTab_Orange";
        (labelText.Colour, labelText.Outline) = (ColorPalette.UIBaseColor, ColorPalette.UIBaseColor2);
    }

    protected override void Open()
    {
        AgitUISet home = Object.GetAbove<AgitUISet>()!;
        // A touch from another layout changes only the layout. SelectTeam and the dialog are
        // reached once tabType equals this type.
        if (home.tabType != type)
            home.ChangeLayout(false, type);
        else if (type == eTYPE.eTEAM_INFO && TeamInfo is { } team)
            home.UITeamInfo.SelectTeam(team);
        else if (type == eTYPE.eTEAM_INFO)
            UIManager.Instance.OpenUpgradeDialog(UIUpgradeDialog.eTYPE.eADD_TEAM, false);
    }
}
