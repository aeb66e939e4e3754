namespace Utils;

// Enumerations that battle, tables and screens share. Their numbers stand in tables and in answers of the server.

/// <summary>What stands on a battle tile.</summary>
public enum eBATTLE_OBJECT_TYPE
{
    eBATTLE_OBJECT_NONE,
    eBATTLE_OBJECT_CHARACTER,
    eBATTLE_OBJECT_WALL,
    eBATTLE_OBJECT_BOX,
    eBATTLE_OBJECT_TRAP,
    eBATTLE_OBJECT_WALL_TRAP,
    eBATTLE_OBJECT_COLLECT_ITEM,
    eBATTLE_OBJECT_INVESTIGATE,
    eBATTLE_OBJECT_TREASURE,
    eBATTLE_OBJECT_STATUE,
    eBATTLE_OBJECT_GOLD,
    eBATTLE_OBJECT_POTION,
    eBATTLE_OBJECT_SUMMONING_PORTAL,
    eBATTLE_WEEKDUNGEON_GUST,
    eBATTLE_WEEKDUNGEON_PORTAL,
    eBATTLE_WEEKDUNGEON_STATUE,
    eBATTLE_OBJECT_BREAKED_WALL,
    eBATTLE_OBJECT_MOVE_TRAP,
    eBATTLE_OBJECT_TEMPEST_GUST,
    eBATTLE_OBJECT_TEMPEST_GUST2,
    eBATTLE_OBJECT_FLAME_SPHERE,
}

public enum eBATTLE_MONSTER_TYPE
{
    eALL,
    eNORMAL,
    eCHAMPION,
    eMBOSS,
    eBOSS,
    eSUMMON,
    eMIMIC,
    eGR_BOSS,
}

/// <summary>What a random battle made of an object.</summary>
public enum eRANDOM_OBJECT_TYPE
{
    eNONE,
    eGOLD,
    eTREASURE_BOX,
    ePOTION,
    eSTATUE,
    eGOBLIN,
}

public enum eOBJECT_DIR
{
    eDIR_LEFT,
    eDIR_RIGHT,
}

public enum eCHAR_JOB
{
    eNONE,
    eFIGHTER,
    eRANGER,
    eGUARDIAN,
    eMAGICIAN,
    eSUPPORTER,
    eCOUNT,
}

/// <summary>The stats of a unit.</summary>
public enum eSTATUS
{
    eNONE,
    eHP,
    eARMOR,
    eDAMAGE,
    eDODGE,
    eBLOCK,
    eACCURACY,
    ePIERCE,
    eCRITICAL,
    eCRITICAL_DAMAGE,
    eSPEED,
    eAP,
    eSTAB_RES,
    eHACK_RES,
    eBLOW_RES,
    eFIRE_RES,
    eWATER_RES,
    eWIND_RES,
    eALL_RES,
    eCRITICAL_REDUCTION,
    eARMOR_HP_PER,
    eWEAPON_DAMAGE_PER,
    eCRITICAL_RES,
    eCOUNT,
}

public enum eSTATUS_EFFECT
{
    eNONE,
    eCONFUSE,
    eDARKNESS,
    ePARALYSIS,
    eSILENCE,
    eSLEEP,
    ePOISON,
    eINFLUENZA,
    eSTUN,
    eFEAR,
    eBURN,
    eFROSTBITE,
    eHYPNOSIS,
    eSLOW,
    eUNDEAD,
    eDEADLY_POISON,
    eCURSE,
    eATTRACT,
    ePROVOKE,
    eWATER_BOMB,
    eCOUNT,
}

/// <summary>What a buff or debuff changes.</summary>
public enum eBUFF
{
    eATTR,
    eMAX_HP,
    eHP_REGEN,
    eAP,
    eDAMAGE,
    eDELETE_MD,
    eARMOR,
    eACCURACY,
    eCRITICAL,
    ePIERCE,
    eDODGE,
    eSPEED,
    eBLOCK,
    eRESIST_ALL,
    eRESIST_STAB,
    eRESIST_HACK,
    eRESIST_BLOW,
    eRESIST_FIRE,
    eRESIST_WATER,
    eRESIST_WIND,
    eCRITICAL_DAMAGE,
    eCHAIN,
    eLAST_DAMAGE,
    eAGGRO,
    eSTATUS_EFFECT_CHANCE,
    eSKILL_AP_CONSUMPTION,
    eSKILL_RANGE,
    eSKILL_AREA,
    eSKILL_21104,
    eCRITICAL_REDUCTION,
    eSKILL_21111,
    eSKILL_21103,
    eSE_RES,
    eCOUNT,
}

/// <summary>What a doll gives.</summary>
public enum eDOLL_STATUS
{
    eNONE,
    eBASE_DAMAGE_AND_HP,
    eDAMAGE_PER,
    eHP_PER,
    eACCURACY,
    eDODGE,
    eARMOR,
    eCRITICAL,
    eCRITICAL_DAMAGE,
    ePIERCE,
    eCRITICAL_REDUCTION,
    eSKILL_DAMAGE,
    eSTATUS_EFFECT_RES,
    eGOLD_GAIN_UP,
    eCOUNT,
}

/// <summary>What a rune's sub-options give.</summary>
public enum eRUNE_UPGRADE_STATUS
{
    eNONE,
    eCHAIN_COMBO_DAMAGE,
    eMOVE_ATTACK_BLOOD_SUCKING,
    eHEAL_DAMAGE,
    eSKILL_DAMAGE,
    eMOVE_DAMAGE,
    eSHIELD_LINK_ARMOR,
    eSKILL_ATTACK_BLOOD_SUCKING,
    eCOOLTIME_DECREASE,
    eSTATUS_EFFECT_RES,
    eWEAK_DAMAGE,
    eBLOCK,
    eFISSURE_DUNGEON_DAMAGE,
    eFISSURE_DUNGEON_ARMOR,
    eSTAB_RES,
    eHACK_RES,
    eBLOW_RES,
    eFIRE_RES,
    eWATER_RES,
    eWIND_RES,
    eSTATUS_EFFECT_CHANCE,
    eCOUNT,
}

/// <summary>What a unit in automatic play decides to do.</summary>
public enum eCHAR_BEHAVIOR
{
    eREST,
    eMOVE,
    eUSE_SKILL,
    eUSE_ITEM,
}

/// <summary>The steps that a tutorial may allow.</summary>
public enum eTUTORIAL_SITUATION
{
    eNONE,
    eMOVE_CAMERA_TOUCH_DOWN,
    eMOVE_CAMERA_TOUCH_MOVE,
    eMOVE_CAMERA_TOUCH_END,
    eMOVE_CHARACTER_TOUCH_DOWN,
    eMOVE_CHARACTER_TOUCH_MOVE,
    eMOVE_CHARACTER_TOUCH_END,
    eEND_MOVE_CHARACTER,
    eEND_SKILL,
    eSTART_TURN,
    eTOUCH_SKILL_BUTTON,
    eTOUCH_SKILL_TILE,
    eTOUCH_SKILL_AREA,
    eTOUCH_POTION_BUTTON,
    eTOUCH_REST_BUTTON,
    eTOUCH_BEHAVIOR_CANCEL,
    eTOUCH_CHARACTER_DETAIL_WAIT,
    eTOUCH_CHARACTER_DETAIL_OPEN,
    eTOUCH_CHARACTER_DETAIL_CLOSE,
    eTOUCH_CHARACTER_DETAIL_CANCEL,
    eTOUCH_FACE_BUTTON,
    eUSING_SKILL_BEFORE,
}

public enum eSEASON_REWARD_TYPE
{
    eNONE,
    eARENA,
    eFISSURE_DUNGEON,
    eDESCENT_DUNGEON,
}

/// <summary>Which camera sees an object.</summary>
public enum eOBJECT_LAYER
{
    eDEFAULT = 0,
    eUI = 5,
    eUI_CAM = 8,
    eDUNGEON_CAM = 9,
    eSNAPSHOT_CAM = 13,
    eBLUR_CAM = 15,
    eBACKGROUND_CAM = 17,
}

/// <summary>The curves of eased moves.</summary>
public enum eEASE
{
    eEASE_BACK,
    eEASE_BOUNCE,
    eEASE_CIRCLE,
    eEASE_CUBIC,
    eEASE_ELASTIC,
    eEASE_EXPO,
    eEASE_QUAD,
    eEASE_QUART,
    eEASE_QUINT,
    eEASE_SINE,
    eEASE_STRONG,
    eEASE_COUNT,
}

/// <summary>In which direction a curve runs.</summary>
public enum eEASE_SETUP
{
    eEASE_SETUP_LINEAR,
    eEASE_SETUP_IN,
    eEASE_SETUP_OUT,
    eEASE_SETUP_IN_OUT,
}

/// <summary>What happens in a battle, told to everything that listens. Before something happens, listeners may still change it.</summary>
public enum eSITUATION
{
    eEND_SETTING_OBJECTS,
    eSETTING_PHASE,
    eSTART_TURN,
    eEND_TURN,
    eSTART_SETTING_MOVE_PATH,
    eSETTING_MOVE_PATH,
    eEND_SETTING_MOVE_PATH,
    eSTART_MOVE,
    eMOVING,
    eEND_MOVE,
    eCANCEL_MOVE,
    eDAMAGED_BEFORE,
    eDAMAGED_AFTER,
    eDAMAGED_OBSTACLE_BEFORE,
    eDAMAGED_OBSTACLE_AFTER,
    eRESTORE_BEFORE,
    eRESTORE_AFTER,
    eUSING_SKILL_BEFORE,
    eUSING_SKILL_AFTER,
    eREFLECT_BEFORE,
    eREFLECT_AFTER,
    eADD_CHAIN_BEFORE,
    eADD_CHAIN_AFTER,
    eADD_SHIELD_LINK_BEFORE,
    eADD_SHIELD_LINK_AFTER,
    eRANGED_ATTACK_BEFORE,
    eRANGED_ATTACK_AFTER,
    eADD_BUFF_BEFORE,
    eADD_BUFF_AFTER,
    eADD_DEBUFF_BEFORE,
    eADD_DEBUFF_AFTER,
    eADD_SE_ACTIVATE,
    eADD_SE_BEFORE,
    eADD_SE_AFTER,
    eADD_AGGRO_AFTER,
    eSUMMON_CREATURE_AFTER,
    eREMOVE_BUFF_BEFORE,
    eREMOVE_BUFF_AFTER,
    eREMOVE_DEBUFF_BEFORE,
    eREMOVE_DEBUFF_AFTER,
    eREMOVE_SE_BEFORE,
    eREMOVE_SE_AFTER,
    eCHANGE_STATE_BEFORE,
    eCHANGE_STATE_AFTER,
    eGAINED_OBJECT,
    eRANDOM_BATTLE_OPEN_MIMIC,
    eRANDOM_BATTLE_OPEN_TREASURE_CHEST,
    eUSING_POTION,
    eUSING_LEADER_SKILL_BEFORE,
    eUSING_LEADER_SKILL_AFTER,
    eDEAD_CHARACTER,
}

/// <summary>
/// Currencies and goods that are paid with or handed out. From 100000 on the number is also the item's identifier, and
/// every item may stand here by its number without a name.
/// </summary>
public enum ePAY_TYPE
{
    eCASH = 0,
    eGOLD = 1,
    eCASH_STONE = 2,
    eSEED = 3,
    eSTAMINA = 5,
    eFRIEND_TOKEN = 9,
    eHT_KEY = 10,
    eARENA_TOKEN = 11,
    eDARK_TOKEN = 12,
    eARENA_KEY = 13,
    eHEART = 14,
    eMILEAGE = 15,
    eRUNE_POWDER = 500002,
    eGOLD_POCKET = 500003,
    eEQUIP_TOKEN = 500006,
    ePIECE_TOKEN = 500007,
    eGUILD_TOKEN = 500008,
    eCREATURE_TOKEN = 500009,
    eRUNE_SEAL_REMOVE_TICKET = 500010,
    eFIGHTER_TRAINING_BOOK_1 = 501101,
    eRUNE_PIECE_1 = 503001,
    eRUNE_PIECE_2 = 503002,
    eRUNE_PIECE_3 = 503003,
    eRUNE_PIECE_4 = 503004,
    eRUNE_PIECE_5 = 503005,

    /// <summary>No goods in particular. No item has this number.</summary>
    eNONE = 1000000,
}
