/*
 * Runs one action on the item of the surrounding UIItemInfo, picked by the button's type. Created
 * sets the caption from that type. A touch takes the item, lets Refusal veto the action with a
 * notice, and then branches: forge work goes to OpenForge, wearing to PutOn or Bind, exchanging to
 * Exchange, and the rest is handled in place. Actions that change what the player owns or wears
 * end in a packet, which is either sent at once or built by a callback given to a question dialog.
 */
using static Cairnwake.Game.BtnUIItemInfo.ePROCESS_TYPE;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>Does something with the thing whose page it is on.</summary>
public sealed class BtnUIItemInfo : Component
{
    /// <summary>
    /// Values count up from 0 in this order, so eNONE is what a button holds until its type is set,
    /// and a name put in the middle shifts the numbers of those after it.
    /// </summary>
    public enum ePROCESS_TYPE
    {
        eNONE, eUPGRADE, eTRANS, eSPELLGIVE, eCOMPOSE, eSELL, eSKILL_UPGRADE, eSKILL_EQUIP, eSKILL_EQUIP_OFF, eITEM_EQUIP,
        eITEM_EQUIP_OFF, eITEM_REVERT, eSKILL_SKIN, eRUNE_UPGRADE, eDOLL_UPGRADE, eDOLL_COMPOSE, eDOLL_SPAWN, eETC_COMPOSE, eRUNE_SEAL, eRUNE_SEAL_REMOVE,
    }

    /// <summary>
    /// Must be set before Created, which reads it once for the caption; a later change alters what
    /// a touch does but not the text.
    /// </summary>
    public ePROCESS_TYPE type;

    [FromLayout] public Label labelText;

    /// <summary>
    /// Searched anew at each use. The button has to sit below a UIItemInfo, or a touch fails on
    /// null.
    /// </summary>
    UIItemInfo uiItemInfo => Object.GetAbove<UIItemInfo>()!;

    static UIManager Hub => UIManager.Instance;

    /// <summary>
    /// Null, as for eNONE and eITEM_REVERT, leaves the label's text as it was.
    /// </summary>
    static string? CaptionOf(ePROCESS_TYPE type) => type switch
    {
        eUPGRADE or eSKILL_UPGRADE or eRUNE_UPGRADE or eDOLL_UPGRADE => "CODE_83",
        eTRANS => "CODE_64",
        eSPELLGIVE => "CODE_147",
        eCOMPOSE or eDOLL_COMPOSE => "CODE_85",
        eSELL => "CODE_79",
        eITEM_EQUIP => "CODE_87",
        eITEM_EQUIP_OFF => "CODE_88",
        eSKILL_EQUIP or eRUNE_SEAL => "CODE_593",
        eSKILL_EQUIP_OFF or eRUNE_SEAL_REMOVE => "CODE_592",
        eSKILL_SKIN => "CODE_671",
        eDOLL_SPAWN => "CODE_1306",
        eETC_COMPOSE => "CODE_1309",
        _ => null,
    };

    static string Text(string key, params string[] values) => TextManager.Instance.GetClientText(key, values);

    protected override void Created()
    {
        if (CaptionOf(type) is { } caption)
            labelText.Text = Text(caption);
    }

    protected override void Clicked()
    {
        // Without an item the touch ends here, before the sound.
        if (uiItemInfo.itemSlot is not { } item)
            return;
        SoundManager.PlayUi("se_button");
        if (Refusal(item) is { } reason)
        {
            DialogManager.Notice(Text(reason));
            return;
        }
        switch (type)
        {
            case eUPGRADE: OpenForge(ForgeUISet.eTYPE.eEQUIP_UPGRADE, item); break;
            case eTRANS: OpenForge(ForgeUISet.eTYPE.eEQUIP_TRANS, item); break;
            case eSPELLGIVE: OpenForge(ForgeUISet.eTYPE.eEQUIP_SPELLGIVE, item); break;
            case eCOMPOSE: OpenForge(ForgeUISet.eTYPE.eEQUIP_COMBINE, item); break;
            case eRUNE_UPGRADE: OpenForge(ForgeUISet.eTYPE.eRUNE_UPGRADE, item); break;
            case eDOLL_UPGRADE: OpenForge(ForgeUISet.eTYPE.eDOLL_UPGRADE, item); break;
            case eDOLL_COMPOSE: OpenForge(ForgeUISet.eTYPE.eDOLL_COMPOSE, item); break;
            case eSELL:
                // The callback only builds the packet and returns it; unlike the eITEM_EQUIP_OFF
                // case, nothing here calls Send.
                DialogManager.Ask(Text("CODE_928", item.ItemNameColorText()), UIDialogBtn.eBTN_TYPE.eSELL,
                    () => new WebMassage.SELL_ITEM([item]).Then(this, answer => Hub.ShowRewards(answer, "CODE_341", "se_gold_buy")), Text("CODE_341"));
                break;
            case eITEM_EQUIP: PutOn(item); break;
            // The hero comes from the item itself, not from the page that is open, as it does when
            // putting on.
            case eITEM_EQUIP_OFF when item.IsEquip(): Hub.Dress(this, new WebMassage.ADV_ITEM_EQUIP_OFF(item), item.GetUseAdvInfo(), isTakenOff: true).Send(); break;
            case eRUNE_SEAL: Bind(item); break;
            case eRUNE_SEAL_REMOVE:
                DialogManager.AskToPay(Text("CODE_1340", item.ItemNameColorText()), ePAY_TYPE.eRUNE_SEAL_REMOVE_TICKET, (int)item.itemInfo.m_nGrade,
                    UIDialogBtn.eBTN_TYPE.eRUNE_SEAL_REMOVE, () => Hub.Dress(this, new WebMassage.RUNE_SEAL_REMOVE(item), item.GetUseAdvInfo(), isTakenOff: true), Text("CODE_592"));
                break;
            case eDOLL_SPAWN when Hub.IsAgitActive() && Hub.AgitUI.tabType == BtnAgitTab.eTYPE.eTEAM_INFO:
                Hub.AgitUI.UITeamInfo.TakeDoll(item);
                Hub.CloseItemInfo();
                break;
            case eETC_COMPOSE: Exchange(item); break;
        }
    }

    /// <summary>Why it can't be done with this thing; the first reason counts.</summary>
    string? Refusal(ItemSlot item) => type switch
    {
        eUPGRADE when item.IsMaxExp() => "CODE_169",
        eTRANS when item.transCnt >= ItemInfo.MAX_ITEM_TRANS_LVL.ElementAtOrDefault((int)item.itemInfo.m_nGrade) => "CODE_163",
        eCOMPOSE when item.IsWorn => "CODE_492",
        eCOMPOSE when item.IsLock => "CODE_491",
        eSELL when item.IsLock => "CODE_490",
        eSELL when item.IsWorn => "CODE_156",
        _ => null,
    };

    /// <summary>In the forge only its panel changes; from elsewhere the player goes there.</summary>
    static void OpenForge(ForgeUISet.eTYPE work, ItemSlot item)
    {
        // Either sign of the forge is enough to reuse its panel; otherwise open dialogs close
        // first, and the work and item travel along as ForgeArgs.
        if (Hub.MainMenuState == eFORGE || Hub.IsForgeActive())
        {
            Hub.ForgeUI.LoadForgeMenu(work, item);
            return;
        }
        Hub.CloseDialog();
        Hub.ChangeMainMenuUI(eFORGE, new ForgeArgs(work, item));
    }

    /// <summary>On the hero whose page is open. Whoever wears it now loses it, so that is asked first.</summary>
    void PutOn(ItemSlot item)
    {
        if (AgitUISet.ShownHero is not { } hero)
            return;
        // An item in use always leads to the question, whereas a free one is sent at once, but
        // only while the equipment inventory is open; otherwise nothing happens.
        if (item.IsEquip())
            DialogManager.Ask(Text("CODE_664"), UIDialogBtn.eBTN_TYPE.eITEM_EQUIP, () => PutOn(hero, item));
        else if (Hub.AgitUI.IsAgitEquipInvenActive())
            PutOn(hero, item).Send();
    }

    /// <summary>A rune goes to one hero for good, unless a ticket frees it again.</summary>
    void Bind(ItemSlot rune)
    {
        if (AgitUISet.ShownHero is not { } hero)
            return;
        // The hero is captured when the question opens, so agreeing binds the rune to that one. It
        // builds the same packet as putting on gear.
        DialogManager.Ask(Text("CODE_594", rune.ItemNameColorText()), UIDialogBtn.eBTN_TYPE.eRUNE_SEAL, () => PutOn(hero, rune));
    }

    /// <summary>
    /// Returns the packet unsent: the caller either calls Send or returns it from a dialog's
    /// callback.
    /// </summary>
    PacketBase PutOn(AdvInfo hero, ItemSlot item) => Hub.Dress(this, new WebMassage.ADV_ITEM_EQUIP(hero, $"{item.id}"), hero);

    static void Exchange(ItemSlot goods)
    {
        if (!Hub.IsForgeActive())
            return;
        // Concept 2 goes to the piece exchange without a lookup. Other goods need a compose row
        // under their m_nID; without one the item page stays open and nothing happens.
        if (goods.itemInfo.concept == 2)
        {
            Hub.CloseItemInfo();
            Hub.LoadPieceChange(goods);
        }
        else if (ComposeManager.Instance.GetComposeInfo(goods.itemInfo.m_nID) is { } row)
        {
            Hub.CloseItemInfo();
            Hub.LoadEtcChange(row);
        }
    }
}
