/*
 * Takes its text from type when created, and on a touch has the ForgeUISet above it open that work
 * with no thing chosen, or return for eNONE.
 */
namespace Cairnwake.Game;

/// <summary>Opens a kind of work in the forge, or leads back from it to the smith.</summary>
public sealed class BtnForge : Component
{
    public enum eMENU_TYPE { eNONE, eSELL, eRUNE_MAKE, eRUNE_DISSOLVE }

    /// <summary>
    /// Read for the text only in Created, so a later change alters the touch but not the label.
    /// </summary>
    public eMENU_TYPE type;

    [FromLayout] public Label labelText;

    protected override void Created() => labelText.Text = TextManager.Instance.GetClientText(type switch
    {
        eMENU_TYPE.eSELL => "CODE_77",
        eMENU_TYPE.eRUNE_MAKE => "CODE_759",
        eMENU_TYPE.eRUNE_DISSOLVE => "CODE_80",
        _ => "CODE_78",
    });

    protected override void Clicked()
    {
        SoundManager.PlayUi(type == eMENU_TYPE.eNONE ? "se_button_cancel" : "se_button");
        ForgeUISet forge = Object.GetAbove<ForgeUISet>()!;
        switch (type)
        {
            case eMENU_TYPE.eSELL: forge.LoadForgeMenu(ForgeUISet.eTYPE.eSELL, null); break;
            case eMENU_TYPE.eRUNE_MAKE: forge.LoadForgeMenu(ForgeUISet.eTYPE.eRUNE_MAKE, null); break;
            case eMENU_TYPE.eRUNE_DISSOLVE: forge.LoadForgeMenu(ForgeUISet.eTYPE.eRUNE_DISSOLVE, null); break;
            // A new kind without its own case would land here too and lead back.
            default: forge.Return(); break;
        }
    }
}
