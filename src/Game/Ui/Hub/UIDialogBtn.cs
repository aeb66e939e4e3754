/*
 * Carries out the choice that a player makes in a dialog. The caller sets btnType and the fields
 * which that type needs; a click then runs Action, which plays a sound, checks the price and goes
 * through one large switch. Most cases build a request and pass it to Send, while others change
 * the scene, the options or the login. A case whose fields are missing fails its guard and falls
 * to the default, which returns false, so Clicked leaves the dialog open.
 */
using static Cairnwake.Game.UIDialogBtn.eBTN_TYPE;

namespace Cairnwake.Game;

/// <summary>
/// A button of the system's dialog. Its type says what pressing it does, with what the caller put into the button;
/// when something for that is missing, nothing happens and the dialog stays.
/// </summary>
public sealed class UIDialogBtn : Component
{
    /// <summary>Numbered from 0, as the server and stored dialogs know them.</summary>
    public enum eBTN_TYPE
    {
        /// <summary>
        /// The place in the list is the number: eNONE is 0, eEMPLOY 1, eAGIT 2. A member put in
        /// between would shift all that follow it, so new ones belong at the end.
        /// </summary>
        eNONE, eEMPLOY, eAGIT, eCHANGEJOB, eSELL, ePOST, eACHIEVE, eADDINVEN, eCREATE, eDISSOLVE, eCOMPOUND, eREMODEL, eSTAGE_GIVEUP,
        eBATTLE_RESURRECTION, eSTAGE_RESTART, eSTAGE_REVIVE, eITEM_EQUIP, eDICTIONARY, eEXIT, eSKILL_EQUIP, eEQUIP_UPGRADE, eSKILL_UPGRADE,
        eEQUIP_SPELLGIVE, eEQUIP_TRANS, eEQUIP_COMBINE, eEQUIP_SPELLGIVE_ONE, eHOME, eCHAT, eRESET_QUEST_1, eRESET_QUEST_2, eINIT_WEEK_DUNGEON,
        eSTAGE_SHOP_BUY, eSPECIAL_SHOP_INIT, eSPECIAL_SHOP_BUY, eSPECIAL_SHOP_ADD, eADV_TRANS, eITEM_EQUIP_NO, eREFRESH_QUEST, eHS_INIT, eLOCK_ITEM,
        eUNLOCK_ITEM, eEQUIP_OFF, eADV_TRAINING, eFRIEND_DELETE, eINGAME_RESTART, eCAFE, eSPECIAL_SHOP_INIT_FREE, eREADY_WD_CASH, eADV_LEVEL_UP,
        eARENA_REMATCHING, eFORGE, eEMPL_SECOND, ePIECE_CHANGE, eLOGOUT, eGUEST_LOGIN, eITEM_REVERT, eSYNOPSIS_CLOSE, eDOWNLOAD_CLIENT, eEMPL_TICKET,
        ePATCH_DOWNLOAD, eGOOGLE_LOGIN, eSOCIAL_LOGIN, eRE_CONNECT, eRESTART_GAME, eGUEST_BUY, eLEAVE, eCREATE_GUILD, eADV_GROWTH, eRECOMMEND_CANCEL,
        eSETTING_MOVE_MODE, eRE_DOWNLOAD, eMILEAGE, eHT_STAGE, eHT_HOME, eFD_INIT, eITEM_SELECT_TOKEN, eTUTORIAL_SKIP, eGAMECENTER_LOGIN, eRUNE_MAKE,
        eRUNE_DISSOLVE, eGUILD_JOIN, eGUILD_JOIN_REQUEST, eGUILD_SIGNOUT, eGUILD_REQUEST_OK, eGUILD_DEPORT_OK, eWD_RESTART, eGUILD_SKILL_INIT,
        eGUILD_SKILL_LEARN, eWD_CLEAR_AT_ONCE, eAPP_REVIEW, eGUILD_MASTER_CHANGE, eGUILD_MASTER_EMPOWER, eRUNE_UPGRADE, eSKILL_UNSEAL,
        eFRIEND_MATCH_ALLOW, eFRIEND_MATCH_EXIT, eFRIEND_MATCH_DENY, eENTERTAIN_MEAL, eINTIMACY_USE_PIECE, eBUY_ADV_SKIN, eAGIT_UPGRADE,
        eSUPPORT_START, eSUPPORT_CANCEL, eSUPPORT_CLEAR, eLEADER_UPGRADE_AT_ONCE, eINIT_DD, eUNLINK_GOOGLE_LOGIN, eUNLINK_SOCIAL_LOGIN,
        eUNLINK_APPLE_LOGIN, eFIRST_DIA_GACHA_FIX, eFD_GIVEUP, eADV_INIT, eDOLL_UPGRADE, eDOLL_COMPOSE, eETC_CHANGE, eRUNE_SEAL, eRUNE_SEAL_REMOVE,
        eWD_INIT, eCHANGE_LANGUAGE, ePAY_CHARGE, eCHAT_BLOCK, eCHAT_BLOCK_REMOVE, eCHAT_BLOCK_REMOVE_ALL, eCHANGE_SERVER, eCANCEL_SIGNOUT,
    }

    /// <summary>
    /// Starts as eNONE, the value 0, so a button that nobody sets up cancels.
    /// </summary>
    public eBTN_TYPE btnType;
    /// <summary>
    /// May be missing. Then Action skips the price check, and Close does nothing.
    /// </summary>
    [FromLayout(Optional = true)] public UIDialog? dialog;

    /// <summary>A web address to open.</summary>
    public string text = "";

    /// <summary>The request that was sent last, or one to send again.</summary>
    public PacketBase? packet;

    /// <summary>What the question is about; for quests the note on the board.</summary>
    public SceneObject? obj;

    /// <summary>What was chosen.</summary>
    public ItemInfo? itemInfo;

    /// <summary>The hero, and what of the player's is put on, improved or given up; the second is what is used up for it.</summary>
    public AdvInfo? advInfo;
    /// <summary>
    /// For eEQUIP_TRANS and eEQUIP_COMBINE both must be set. eRUNE_UPGRADE requires only the first
    /// and passes the second on even when it is null.
    /// </summary>
    public ItemSlot? itemSlot, itemSlot2;
    public List<ItemSlot>? listItemSlot;

    /// <summary>How many, or which.</summary>
    public int slotNum;

    /// <summary>
    /// For advSkinId, jobId and goodsId, 0 means that nothing was chosen, and the guards stop
    /// there. skillId is tested that way only for eGUILD_SKILL_LEARN; the two skill cases of a hero
    /// pass it on as it is.
    /// </summary>
    public int skillId, advSkinId, jobId, goodsId;
    public UserSupportInfo? userSupportInfo;
    public WDInfo? wdInfo;

    /// <summary>The stats that a piece of gear keeps.</summary>
    public bool IsSpellGiveLock1, IsSpellGiveLock2, IsSpellGiveLock3;

    /// <summary>A friend, a guild, somebody in one or before its door, and any other player.</summary>
    public TQFriendInfo? friendInfo;
    public GuildInfo? guildInfo;
    /// <summary>
    /// The same box serves two questions: eGUILD_REQUEST_OK needs its requestInfo, eGUILD_DEPORT_OK
    /// its memberInfo.
    /// </summary>
    public UIGuildUserBox? uiGuildUserBox;
    public int userId;
    public ChattingMsg? chatMsg;

    /// <summary>What the store should sell.</summary>
    public ePAY_TYPE paymentType;

    public OptionManager.eSERVER eServerType;
    public string languageName = "";

    /// <summary>A choice that was carried out closes its dialog, so that nothing is done or paid for twice.</summary>
    protected override void Clicked()
    {
        // A false answer leaves the dialog standing with its fields untouched, so the player can
        // press again or cancel.
        if (Action())
            Close();
    }

    /// <summary>Does what the button says. False when it says nothing, or when something for it is missing.</summary>
    public bool Action()
    {
        // Played before any check, so a press that leads to nothing is heard as well.
        SoundManager.PlayUi(btnType == eNONE ? "se_button_cancel" : "se_button");
        if (btnType == eNONE)
        {
            // Closed here and not left to Clicked, so that code which calls Action directly is rid
            // of the dialog too. Cancelling returns before the price is looked at.
            Close();
            return true;
        }
        // Comes before the switch, so nothing is sent when the check of the price fails; the
        // dialog then stays open.
        if (dialog != null && !UtilFunc.IsPayCheck(dialog.ePayType, dialog.buyCost, true))
            return false;
        OptionManager options = OptionManager.Instance;
        LoginManager login = LoginManager.Instance;
        // A guard that fails does not end the switch but leads to the default. With eSELL and an
        // empty listItemSlot, Count is 0, the guard fails, IsToBeBuilt says no, and Action returns
        // false without a request.
        switch (btnType)
        {
            case eITEM_EQUIP_NO: Close(); break;

            // The program and its scenes.
            case eEXIT: TQSceneManager.Instance.Quit(); break;
            case eRESTART_GAME: ToTitle(); break;
            // Goes to the town without InitStageInfo, so what PlayManager holds is left for
            // CreateMainMenuUI, which picks the first menu by it.
            case eHT_STAGE: ToTown(); break;
            // The guard holds for both types. In an arena match or a guild raid both fall to the
            // default, where eHOME tells the player that it can't be done yet and eHT_HOME does
            // nothing.
            case eHT_HOME or eHOME when !IsLostByLeaving:
                PlayManager.Instance.InitStageInfo();
                ToTown();
                break;
            case eDOWNLOAD_CLIENT:
                World.Device.OpenPage(text);
                TQSceneManager.Instance.Quit();
                break;
            // Nothing is sent here or in the next case; each only raises a flag in the bundle
            // manager.
            case ePATCH_DOWNLOAD: CustomAssetBundleManager.Instance.IsPatchWait = true; break;
            case eRE_DOWNLOAD: CustomAssetBundleManager.Instance.ReDownloadFlag = true; break;
            // Sends the kept request itself again, so there is no need to store it anew through
            // Send.
            case eRE_CONNECT when packet is not null: packet.Send(); break;
            case eSYNOPSIS_CLOSE: UIManager.Instance.CloseSynopsis(); break;
            case eAPP_REVIEW: UIManager.Instance.RequireRate(); break;
            case eCAFE: options.OpenCommunity(1); break;

            // The town.
            case ePAY_CHARGE when UtilFunc.IsPayChargeDialogAble(paymentType): UIManager.Instance.PayCharge(paymentType); break;
            case eFORGE: UIManager.Instance.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eFORGE); break;
            case eREADY_WD_CASH:
                UIManager.Instance.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eBATTLE_SETTING, UtilFunc.CreateHash("SubState", BattleModeBase.eMODE.eWEEK_DUNGEON));
                break;
            case eREFRESH_QUEST when obj != null && obj.Get<UIQuestBox>() != null: Send(new WebMassage.REFRESH_QUEST(obj.Get<UIQuestBox>()!)); break;

            // The tavern.
            case eEMPLOY:
                Send(new WebMassage.EMPL_ADV());
                Close();
                break;
            case eENTERTAIN_MEAL: Send(new WebMassage.ENTERTAIN_MEAL()); break;
            case eINTIMACY_USE_PIECE: Send(new WebMassage.PUB_ACHIEVEMENT(slotNum, 0)); break;

            // Other players.
            case eFRIEND_DELETE when friendInfo is not null: Send(new WebMassage.FRIEND_DELETE(friendInfo)); break;
            case eCREATE_GUILD: Send(new WebMassage.CREATE_GUILD()); break;
            case eGUILD_JOIN or eGUILD_JOIN_REQUEST when guildInfo is not null: Send(new WebMassage.GUILD_JOIN(guildInfo)); break;
            case eGUILD_SIGNOUT: Send(new WebMassage.GUILD_SIGNOUT()); break;
            case eGUILD_REQUEST_OK when uiGuildUserBox != null && uiGuildUserBox.requestInfo is not null: Send(new WebMassage.GUILD_REQUEST_OK(uiGuildUserBox)); break;
            case eGUILD_DEPORT_OK when uiGuildUserBox != null && uiGuildUserBox.memberInfo is not null: Send(new WebMassage.GUILD_DEPORT_OK(uiGuildUserBox)); break;
            // guildInfo only serves as a condition here; the request does not carry it.
            case eGUILD_SKILL_INIT when guildInfo is not null: Send(new WebMassage.GUILD_SKILL_INIT()); break;
            case eGUILD_SKILL_LEARN when skillId != 0: Send(new WebMassage.GUILD_SKILL_LEARN(skillId)); break;
            case eGUILD_MASTER_CHANGE: Send(new WebMassage.GUILD_CHANGE_MASTER()); break;
            case eGUILD_MASTER_EMPOWER when userId != 0: Send(new WebMassage.GUILD_EMPOWER_MASTER(userId)); break;

            // Heroes, and what they wear and know.
            case eITEM_EQUIP or eRUNE_SEAL when advInfo is not null && itemSlot is not null: Send(new WebMassage.ADV_ITEM_EQUIP(advInfo, $"{itemSlot.id}")); break;
            case eRUNE_SEAL_REMOVE when itemSlot is not null: Send(new WebMassage.RUNE_SEAL_REMOVE(itemSlot)); break;
            case eADV_TRAINING when advInfo is not null: Send(new WebMassage.ADV_TRAINING(advInfo)); break;
            case eADV_TRANS when advInfo is not null: Send(new WebMassage.ADV_TRANS(advInfo)); break;
            case eSKILL_UNSEAL when advInfo is not null: Send(new WebMassage.ADV_SKILL_UNSEAL(advInfo, skillId)); break;
            case eSKILL_UPGRADE when advInfo is not null: Send(new WebMassage.ADV_SKILL_UPGRADE(advInfo, skillId)); break;
            // The id comes from the item select dialog and not from this button, so that dialog
            // must still hold the player's choice. Reading the property would make a new dialog if
            // there were none.
            case eADV_INIT when advInfo is not null: Send(new WebMassage.ADV_INIT(UIManager.Instance.UIItemSelectDialog.PostOrGoodsId, advInfo.id)); break;
            case eSUPPORT_START when userSupportInfo is not null: Send(new WebMassage.ENTER_SUPPORT(userSupportInfo)); break;
            case eSUPPORT_CANCEL when userSupportInfo is not null: Send(new WebMassage.CANCEL_SUPPORT(userSupportInfo)); break;
            case eLEADER_UPGRADE_AT_ONCE when jobId != 0: Send(new WebMassage.LEADER_UPGRADE_COMPLETE(jobId, true)); break;
            case eBUY_ADV_SKIN when advSkinId != 0: Send(new WebMassage.BUY_ADV_SKIN(advSkinId)); break;

            // The bag.
            case eSELL when listItemSlot is { Count: > 0 }: Send(new WebMassage.SELL_ITEM(listItemSlot)); break;
            case eADDINVEN: Send(new WebMassage.ADD_INVENCOUNT()); break;
            case eITEM_SELECT_TOKEN when itemInfo is not null:
                UIItemSelectDialog choice = UIManager.Instance.UIItemSelectDialog;
                Send(new WebMassage.ITEM_SELECT(choice.IsPost, choice.PostOrGoodsId, itemInfo.m_nID));
                break;
            case ePIECE_CHANGE when itemSlot is not null: Send(new WebMassage.CHANGE_PIECE(itemSlot.id, slotNum)); break;

            // The forge.
            case eEQUIP_UPGRADE when itemSlot is not null && listItemSlot is { Count: > 0 }: Send(new WebMassage.FORGE_UPGRADE(itemSlot, listItemSlot)); break;
            case eEQUIP_SPELLGIVE when itemSlot is not null: Send(new WebMassage.SPELL_GIVE(itemSlot, IsSpellGiveLock1, IsSpellGiveLock2, IsSpellGiveLock3)); break;
            case eEQUIP_TRANS when itemSlot is not null && itemSlot2 is not null: Send(new WebMassage.ITEM_TRANS(itemSlot, itemSlot2)); break;
            case eEQUIP_COMBINE when itemSlot is not null && itemSlot2 is not null: Send(new WebMassage.FORGE_COMBINE(itemSlot, itemSlot2)); break;
            // The button holds nothing for this: the guard looks into the forge for a loaded rune,
            // and the request is built without arguments. Reading ForgeUI makes that screen if it
            // isn't there yet.
            case eRUNE_MAKE when UIManager.Instance.ForgeUI.UIForgeRuneMake.loadRuneMakeInfo is not null: Send(new WebMassage.RUNE_MAKE()); break;
            case eRUNE_UPGRADE when itemSlot is not null: Send(new WebMassage.RUNE_UPGRADE(itemSlot, itemSlot2)); break;
            case eRUNE_DISSOLVE when listItemSlot is { Count: > 0 }: Send(new WebMassage.DISSOLVE_RUNE(listItemSlot)); break;
            case eDOLL_UPGRADE when itemSlot is not null: Send(new WebMassage.DOLL_UPGRADE(itemSlot)); break;
            case eDOLL_COMPOSE when itemSlot is not null: Send(new WebMassage.DOLL_COMPOSE(itemSlot)); break;
            case eETC_CHANGE when itemSlot is not null: Send(new WebMassage.CHANGE_ETC(itemSlot.id, slotNum)); break;

            // The store.
            case eSPECIAL_SHOP_INIT: Send(new WebMassage.SPECIAL_SHOP_INIT()); break;
            case eGUEST_BUY when goodsId != 0: Send(new WebMassage.REQUEST_PAYLOAD(goodsId)); break;
            case eMILEAGE when slotNum != 0: Send(new WebMassage.SHOP_MILEAGE(slotNum)); break;
            case eFIRST_DIA_GACHA_FIX: Send(new WebMassage.FIRST_DIA_GACHA_FIX()); break;

            // The dungeons.
            case eINIT_WEEK_DUNGEON when wdInfo is not null: Send(new WebMassage.INIT_WEEK_DUNGEON(wdInfo)); break;
            case eWD_CLEAR_AT_ONCE when wdInfo is not null: Send(new WebMassage.CLEAR_WEEK_DUNGEON(wdInfo)); break;
            // As with eRUNE_MAKE, the condition lies on a screen, which this read makes if need
            // be.
            case eINIT_DD when UIManager.Instance.DescentDungeonUI.uiDescentDungeonInfo.dungeonInfo is not null: Send(new WebMassage.INIT_DD()); break;
            case eFD_INIT: Send(new WebMassage.FD_INIT()); break;

            // The chat; its window shows who is still to be heard.
            case eCHAT_BLOCK when chatMsg is not null: ChattingManager.Instance.AddBlockUser(chatMsg.userId, chatMsg.userName); break;
            case eCHAT_BLOCK_REMOVE: ChattingManager.Instance.RemoveBlockUser(userId); break;
            case eCHAT_BLOCK_REMOVE_ALL: ChattingManager.Instance.RemoveBlockUserAll(); break;

            // The account.
            case eLOGOUT: Send(new WebMassage.LOGOUT()); break;
            // Sent directly and not through Send, so packet keeps the request that it held before.
            case eCANCEL_SIGNOUT: new WebMassage.LOGIN(true).Send(); break;
            case eGUEST_LOGIN: login.Login(LoginManager.eLOGIN_TYPE.eGUEST, true); break;
            case eGOOGLE_LOGIN: Link(LoginManager.eLOGIN_TYPE.eGOOGLE); break;
            case eSOCIAL_LOGIN: Link(LoginManager.eLOGIN_TYPE.eSOCIAL); break;
            case eGAMECENTER_LOGIN: Link(LoginManager.eLOGIN_TYPE.eGAME_CENTER); break;
            case eUNLINK_GOOGLE_LOGIN: Unlink(LoginManager.eLOGIN_TYPE.eGOOGLE); break;
            case eUNLINK_SOCIAL_LOGIN: Unlink(LoginManager.eLOGIN_TYPE.eSOCIAL); break;
            case eUNLINK_APPLE_LOGIN: Unlink(LoginManager.eLOGIN_TYPE.eGAME_CENTER); break;

            // Language and server take effect as the game starts anew.
            case eCHANGE_LANGUAGE when options.IsChangeLanguageAble(languageName): Choose(languageName); break;
            // The language follows the server: eKOR saves "Korean", any other server "English",
            // whatever was set before. The server is stored first, because Choose ends by moving
            // to the title.
            case eCHANGE_SERVER:
                options.eServerType = eServerType;
                options.Save("server_type", (int)eServerType, false);
                Choose(eServerType == OptionManager.eSERVER.eKOR ? "Korean" : "English");
                break;

            default:
                // Reached by types without a case and by those whose guard failed. eHOME is both
                // handled above and listed as unbuilt, so it gets here only when IsLostByLeaving
                // is true.
                if (IsToBeBuilt(btnType))
                    UnbuiltScreen.Tell($"{btnType}");
                return false;
        }
        // Says that the choice was carried out on this side, not that the server agreed: the
        // dialog closes without waiting for an answer.
        return true;
    }

    /// <summary>What a dialog can ask, and nothing can do yet: the player is told so. Whoever builds one takes it from here.</summary>
    static bool IsToBeBuilt(eBTN_TYPE type) => type is
        // Battles; of the ways home, those that give up a match or a raid.
        eSTAGE_GIVEUP or eHOME or eINGAME_RESTART;

    void Close()
    {
        if (dialog != null)
            dialog.Object.Destroy();
    }

    /// <summary>Who leaves a match of the arena or a raid of the guild has to tell the server.</summary>
    static bool IsLostByLeaving => PlayManager.Instance.IsBattleMode(BattleModeBase.eMODE.eARENA) || PlayManager.Instance.IsBattleMode(BattleModeBase.eMODE.eGUILD_RAID);

    static void ToTown() => TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);

    static void ToTitle() => TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_TITLE);

    /// <summary>
    /// Sets the language for the running game and saves it for the next start before the scene
    /// changes, so the title already finds the new value.
    /// </summary>
    static void Choose(string language)
    {
        OptionManager.Instance.m_CurrentLanguage = language;
        OptionManager.Instance.Save("language", language, false);
        ToTitle();
    }

    /// <summary>
    /// Keeps the request before sending it, so that packet already names it while Send runs.
    /// </summary>
    void Send(PacketBase request)
    {
        packet = request;
        request.Send();
    }

    /// <summary>
    /// Does nothing for an account that is linked already. Action returns true even then, so the
    /// dialog closes all the same.
    /// </summary>
    static void Link(LoginManager.eLOGIN_TYPE type)
    {
        if (!LoginManager.Instance.IsLink(type))
            LoginManager.Instance.Login(type, false);
    }

    /// <summary>
    /// The counterpart of Link: it acts only on a link that exists. Apple and Game Center share the
    /// type eGAME_CENTER.
    /// </summary>
    static void Unlink(LoginManager.eLOGIN_TYPE type)
    {
        if (LoginManager.Instance.IsLink(type))
            LoginManager.Instance.UnlinkLogin(type);
    }
}
