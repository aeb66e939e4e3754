/*
 * Turns a click on a tavern button into an action on the hero whom the PubUISet above it shows.
 * The button's type picks the case in Clicked, which hands the work to the tavern, its appraisal
 * panel, a helper class or a server request. Hiring and trying out have methods of their own here,
 * because they check something first.
 */
using WebMassage;
using static Cairnwake.Game.BtnPub.eTYPE;

namespace Cairnwake.Game;

/// <summary>The tavern's buttons: each does something with the hero who is shown.</summary>
public sealed class BtnPub : Component
{
    public enum eTYPE { eEMPL, eLEFT, eRIGHT, eCHANGE, eSKIN, eSKEL_ACTION, eMEAL, eBUY_SKIN, eSELECT_SKIN, ePREVIEW, eAPPRAISAL, eAPPRAISAL_WRITE, eAPPRAISAL_UP, eAPPRAISAL_DOWN, eMEAL_FOR_ALL }

    public eTYPE type;

    [FromLayout(Optional = true)] public Label? labelText, labelCost;
    [FromLayout(Optional = true)] public Cost? layoutPay;

    /// <summary>The look that it shows, sells or puts on.</summary>
    public int skinId { get; set; }

    /// <summary>
    /// Looked up at each use; the button has to sit beneath a PubUISet.
    /// </summary>
    PubUISet Tavern => Object.GetAbove<PubUISet>()!;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        switch (type)
        {
            case eEMPL: Hire(); break;
            case eLEFT: Tavern.Step(-1); break;
            case eRIGHT: Tavern.Step(1); break;
            // With no hero shown the guard fails, no other case fits, and the click does nothing
            // but sound.
            case eCHANGE when Tavern.charInfo is { } hero: UIManager.Instance.LoadPieceChange(hero); break;
            case eSKEL_ACTION: Tavern.StartSkelAni(); break;
            case eMEAL: PubIntimacy.AskToMeal(Tavern); break;
            case eMEAL_FOR_ALL: PubIntimacy.AskAllToMeal(); break;
            case eSKIN:
                // LoadSkeleton is not handed the look, so it is set on the tavern before the call.
                Tavern.loadSkinId = skinId;
                Tavern.LoadSkeleton(null);
                break;
            case eBUY_SKIN: PubSkin.AskToBuy(Tavern, skinId); break;
            // Only a hero whom the player owns can change its look; the second sound waits for the
            // server's answer.
            case eSELECT_SKIN when Tavern.userPubInfo?.advInfo is { } own:
                new SELECT_SKIN(own, skinId).Then(this, _ => SoundManager.PlayUi("se_skill_wear")).Send();
                break;
            case ePREVIEW: TryOut(); break;
            case eAPPRAISAL: Tavern.layoutAppraisal.Toggle(Tavern); break;
            case eAPPRAISAL_WRITE: Tavern.layoutAppraisal.Write(Tavern); break;
            case eAPPRAISAL_UP or eAPPRAISAL_DOWN: Object.GetAbove<UIPubAppraisalBox>()!.Judge(type == eAPPRAISAL_UP ? 1 : -1); break;
        }
    }

    void Hire()
    {
        // A price type of eNONE skips the payment check; otherwise the request goes out only if
        // the check passes.
        if (Tavern.pubInfo is { } row && (row.EMPLMatType == ePAY_TYPE.eNONE || UtilFunc.IsPayCheck(row.EMPLMatType, row.EMPLMatVal, true)))
            Tavern.Hire().Send();
    }

    /// <summary>A battle with the hero, before it is hired.</summary>
    void TryOut()
    {
        if (Tavern.charInfo is not { } hero)
            return;
        // The goal is set before the scene changes, so that it is in place when the dungeon scene
        // starts.
        PlayManager.Instance.SettingBattleMode(new PreviewGoal(hero.HeroIndex));
        TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_DUNGEON);
    }
}
