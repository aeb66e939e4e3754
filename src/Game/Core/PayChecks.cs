/*
 * Compares a price with what the player holds in the chosen currency or item. A null from Balance
 * lets IsPayCheck pass at whatever price, unlike a balance of 0, which fails for a price above 0.
 */
namespace Utils;

/// <summary>What the player can pay.</summary>
public static partial class UtilFunc
{
    /// <summary>Whether the player has enough.</summary>
    public static bool IsPayCheck(ePAY_TYPE paymentType, int price, bool IsSeeDialog) => Balance(paymentType) is not { } balance || balance >= price;

    /// <summary>What the player has of it; none for what is not paid from a balance here.</summary>
    static int? Balance(ePAY_TYPE type)
    {
        UserInfo user = UserInfo.Instance;
        // Values without an arm of their own are read as item ids: 720001 to 740004 give the
        // slot's exp, the listed 50xxxx ranges the item count. With two items of 500003 a price of
        // 3 fails; 600000 is in no range and passes.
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
}
