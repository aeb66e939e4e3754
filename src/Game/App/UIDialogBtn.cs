using System.Reflection;
using static Cairnwake.Game.UIDialogBtn.eBTN_TYPE;

namespace Cairnwake.Game;

/// <summary>
/// Marks a static method as what a dialog's button of this type does. It takes the button with what the question is about,
/// and answers with the request to send, or with false or none when something for it is missing.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class DialogChoiceAttribute(UIDialogBtn.eBTN_TYPE type) : Attribute
{
    public UIDialogBtn.eBTN_TYPE Type => type;
}

/// <summary>
/// A button of the system's dialog. Pressing it does what whoever asks has said, or else what its type says, with what the
/// caller put into the button; when something for that is missing, nothing happens and the dialog stays.
/// </summary>
public sealed class UIDialogBtn : Component
{
    /// <summary>Numbered from 0, as the server and stored dialogs know them.</summary>
    public enum eBTN_TYPE
    {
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

    static readonly Dictionary<eBTN_TYPE, Func<UIDialogBtn, bool>> Choices = typeof(UIDialogBtn).Assembly.GetTypes()
        .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly))
        .SelectMany(method => method.GetCustomAttributes<DialogChoiceAttribute>().Select(mark => (mark.Type, Method: method)))
        .ToDictionary(choice => choice.Type, choice => Read(choice.Method));

    public eBTN_TYPE btnType;
    [FromLayout(Optional = true)] public UIDialog? dialog;

    /// <summary>The request that a yes sends.</summary>
    public Func<PacketBase?>? Deed;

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
    public ItemSlot? itemSlot, itemSlot2;
    public List<ItemSlot>? listItemSlot;

    /// <summary>How many, or which.</summary>
    public int slotNum;

    public int skillId, advSkinId, jobId, goodsId;
    public UserSupportInfo? userSupportInfo;
    public WDInfo? wdInfo;

    /// <summary>The stats that a piece of gear keeps.</summary>
    public bool IsSpellGiveLock1, IsSpellGiveLock2, IsSpellGiveLock3;

    /// <summary>A friend, a guild, somebody in one or before its door, and any other player.</summary>
    public TQFriendInfo? friendInfo;
    public GuildInfo? guildInfo;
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
        if (Action())
            Close();
    }

    /// <summary>Does what the button says. False when it says nothing, or when something for it is missing.</summary>
    public bool Action()
    {
        SoundManager.PlayUi(btnType == eNONE ? "se_button_cancel" : "se_button");
        if (btnType == eNONE)
        {
            Close();
            return true;
        }
        if (dialog != null && !UtilFunc.IsPayCheck(dialog.ePayType, dialog.buyCost, true))
            return false;
        if (Deed is not null)
            return Send(Deed());
        return Choices.TryGetValue(btnType, out Func<UIDialogBtn, bool>? choice) && choice(this);
    }

    void Close()
    {
        if (dialog != null)
            dialog.Object.Destroy();
    }

    [DialogChoice(eITEM_EQUIP_NO)]
    static void Decline(UIDialogBtn asked) => asked.Close();

    [DialogChoice(eCAFE)]
    static void Meet(UIDialogBtn asked) => OptionManager.Instance.OpenCommunity(1);

    static Func<UIDialogBtn, bool> Read(MethodInfo method)
    {
        if (method.ReturnType == typeof(bool))
            return method.CreateDelegate<Func<UIDialogBtn, bool>>();
        if (method.ReturnType == typeof(void))
        {
            Action<UIDialogBtn> act = method.CreateDelegate<Action<UIDialogBtn>>();
            return asked =>
            {
                act(asked);
                return true;
            };
        }
        Func<UIDialogBtn, PacketBase?> make = method.CreateDelegate<Func<UIDialogBtn, PacketBase?>>();
        return asked => asked.Send(make(asked));
    }

    bool Send(PacketBase? request)
    {
        if (request is null)
            return false;
        packet = request;
        request.Send();
        return true;
    }
}
