namespace Cairnwake.Game;

/// <summary>The bar with name, money and stamina.</summary>
public sealed partial class TopBarUISet : UnbuiltPart
{
    [FromLayout] public BtnHelp BtnHelp_ = null!;

    /// <summary>With the material that the player chose for it, or still with the one that it shows.</summary>
    public void Load(bool IsInitMat) { }

    /// <summary>Shows this instead of the chosen material.</summary>
    public void LoadMat(ePAY_TYPE payType) { }

    /// <summary>Shows the player again, and no way back.</summary>
    public void OffReturnBtn() { }

    /// <summary>Shows a menu's title with the way back, and the button of its help page.</summary>
    public void OnReturnBtn(string text, UIHelpDialog.eTYPE eTYPE, int SubIndex, bool bReturn) { }

    public void LoadBorder() { }
}
