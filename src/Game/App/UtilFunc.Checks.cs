namespace Utils;

/// <summary>What the player can pay and which dungeons are open; asked before any request is sent.</summary>
public static partial class UtilFunc
{
    /// <summary>Whether the player has enough. When not, a dialog can tell how much is missing, and offer the store or say where it is found.</summary>
    public static bool IsPayCheck(ePAY_TYPE paymentType, int price, bool IsSeeDialog)
    {
        if (Balance(paymentType) is not { } balance || balance >= price)
            return true;
        string message = GetNeedItemString(paymentType == ePAY_TYPE.eGOLD ? "CODE_283" : "CODE_284", (int)paymentType, price - balance);
        if (!IsSeeDialog || message.Length == 0)
            return false;
        TextManager texts = TextManager.Instance;
        if (IsPayChargeDialogAble(paymentType))
            DialogManager.Ask(message + "\r\n" + texts.GetClientText("CODE_1388"), UIDialogBtn.eBTN_TYPE.ePAY_CHARGE, texts.GetClientText("CODE_1387")).btnYes.paymentType = paymentType;
        else
            DialogManager.Notice(message + WhereFound((int)paymentType));
        return false;
    }

    /// <summary>A line that says where more of it comes from.</summary>
    static string WhereFound(int itemId) =>
        ItemManager.Instance.GetItemInfo(itemId) is { Desc2.Length: > 0 } item ? $"\r\n{TextManager.Instance.GetClientText("CODE_1200")}: {item.Desc2}" : "";

    /// <summary>All parts of a price. The first that is missing is told.</summary>
    public static bool IsPayCheck(IEnumerable<(ePAY_TYPE Goods, int Count)> price, bool IsSeeDialog) => price.All(part => IsPayCheck(part.Goods, part.Count, IsSeeDialog));

    /// <summary>One thing more than there is room for. The player can be offered more room.</summary>
    public static bool IsInvenFull(this UserInfo user, bool isSeeDialog)
    {
        int size = user.GetInvenSize();
        if (size <= user.InvenMaxCount)
            return false;
        if (isSeeDialog && user.invenLvl < InvenLevelUpManager.Instance.MaxLvl)
            UIManager.Instance.OpenUpgradeDialog(UIUpgradeDialog.eTYPE.eINBATTLE_INVENTORY_UPGRADE, false);
        else if (isSeeDialog)
            DialogManager.Notice(TextManager.Instance.GetClientText("CODE_625", $"{size}", $"{user.InvenMaxCount}"));
        return true;
    }

    /// <summary>What the player has of it; none for what is not paid from a balance here.</summary>
    internal static int? Balance(ePAY_TYPE type)
    {
        UserInfo user = UserInfo.Instance;
        return type switch
        {
            ePAY_TYPE.eGOLD => user.gold,
            ePAY_TYPE.eCASH_STONE => user.cash,
            ePAY_TYPE.eSEED => user.seed,
            ePAY_TYPE.eSTAMINA => user.Stamina,
            ePAY_TYPE.eFRIEND_TOKEN => user.friendToken,
            ePAY_TYPE.eHT_KEY => user.HTKey,
            ePAY_TYPE.eARENA_TOKEN => user.arenaToken,
            ePAY_TYPE.eDARK_TOKEN => user.darkPice,
            ePAY_TYPE.eARENA_KEY => user.ArenaKey,
            ePAY_TYPE.eHEART => user.Heart,
            ePAY_TYPE.eMILEAGE => user.Mileage,
            ePAY_TYPE.eGOLD_POCKET => null,
            _ => (int)type switch
            {
                >= 720001 and <= 740004 => user.GetItemSlotByItemId((int)type)?.exp ?? 0,
                >= 500001 and <= 500010 or >= 501101 and <= 501504 or >= 502001 and <= 502024 or >= 503001 and <= 503005
                    or >= 504001 and <= 504004 or >= 505101 and <= 505504 or 506001 or 506002 => user.GetItemCountByItemId((int)type),
                _ => null,
            },
        };
    }

    public static string GetNeedItemString(string code, int itemId, int needCnt)
    {
        string text = TextManager.Instance.GetClientText(code);
        return ItemManager.Instance.GetItemInfo(itemId) is { } item ? Fill(text, item.NameColor, CommaNumberString(needCnt)) : text;
    }

    /// <summary>The store sells it, and the store is near.</summary>
    public static bool IsPayChargeDialogAble(ePAY_TYPE ePayType) =>
        TQSceneManager.Instance.CurrentScene?.SceneName == GlobalVariable.STR_SCENE_MAINMENU
        && ePayType is ePAY_TYPE.eGOLD or ePAY_TYPE.eCASH_STONE or ePAY_TYPE.eSEED or ePAY_TYPE.eSTAMINA or ePAY_TYPE.eMILEAGE or ePAY_TYPE.eRUNE_SEAL_REMOVE_TICKET;

    /// <summary>Whether the stage that opens the mode was won; when not, a notice can name it.</summary>
    public static bool IsEnterDungeon(BattleModeBase.eMODE Mode, bool IsOpenDialog)
    {
        if (BattleGoal.In(Mode)?.OpenedBy is > 0 and var stage && WorldMapManager.Instance.IsClearStage(stage))
            return true;
        if (IsOpenDialog)
            DialogManager.Notice(EnterDungeonText(Mode));
        return false;
    }

    /// <summary>Names the stage that opens a mode.</summary>
    public static string EnterDungeonText(BattleModeBase.eMODE Mode)
    {
        if (WorldMapManager.Instance.GetStageInfo(BattleGoal.In(Mode)?.OpenedBy ?? 0) is not { } stage)
            return "";
        TextManager texts = TextManager.Instance;
        return $"{stage.GetFloorName()} {stage.GetFloorNumber()}-{stage.GetStageNumber()}({texts.GetClientText("LVL_1")}){texts.GetClientText("CODE_931")}";
    }

    public static string DungeonName(BattleModeBase.eMODE Mode) => BattleGoal.In(Mode) is { Name.Length: > 0 } kind ? TextManager.Instance.GetClientText(kind.Name) : "";
}
