/*
 * Sells one step of room for cash stones. Load asks OfferOf for the offer that fits the type and
 * the player's present state, keeps it in offer and fills the labels from it. Buy later sends that
 * offer's request and hands its Tell the answer. OfLevels builds offers from two neighbouring rows
 * of a level table, One builds those that add a single place. Price and sizes are fixed in Load,
 * so Load has to run again before a further step can be sold.
 */
using WebMassage;
using static Cairnwake.Game.UIUpgradeDialog.eTYPE;

namespace Cairnwake.Game;

/// <summary>Buys more room: for things, teams, heroes, or goods of the special store.</summary>
[Screen("ui_upgrade_dialog", ScreenPlace.PoppingDialog)]
public sealed class UIUpgradeDialog : Component
{
    public enum eTYPE
    {
        eLEADER_UPGRADE, eINVENTORY_UPGRADE, eINBATTLE_INVENTORY_UPGRADE, eGUILD_SKILL_UPGRADE, eADD_TEAM, eADD_SS_SLOT, eAGIT_UPGRADE, eAGIT_UPGRADE2,
    }

    /// <summary>How much room there is and would be, under these words, and what that costs in cash stones.</summary>
    sealed record Offer(string Title, string Before, string Next, int Room, int NextRoom, string Buy, string Desc, int Price, Func<PacketBase> Request, Action<Json> Tell);

    [FromLayout] public Label labelTitle, labelBeforeTitle, labelNextTitle, labelBeforeDesc, labelNextDesc, labelDesc, labelText;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;
    [FromLayout] Cost layoutPay;
    /// <summary>
    /// Null before Load and whenever OfferOf finds nothing to sell; Buy takes that as a reason just
    /// to close.
    /// </summary>
    Offer? offer;

    public eTYPE type { get; private set; }

    static TextManager Texts => TextManager.Instance;

    public void Load(eTYPE type)
    {
        this.type = type;
        offer = OfferOf(type);
        // Without an offer the labels and the price keep what they showed before, as nothing below
        // runs.
        if (offer is not { } room)
            return;
        labelTitle.Text = Texts.GetClientText(room.Title);
        UtilFunc.SetTitle(labelTitle, iconTitleLeft, iconTitleRight, 15, true);
        (labelBeforeTitle.Text, labelNextTitle.Text) = (room.Before, room.Next);
        labelBeforeDesc.Text = $"{room.Room}";
        // The gain stands in colour behind the new size: 50 now and 60 next give 60 and (+10).
        labelNextDesc.Text = $"{room.NextRoom}[{ColorPalette.COUNT_GREEN_COLOR_16}](+{room.NextRoom - room.Room})";
        labelText.Text = Texts.GetClientText(room.Buy);
        labelDesc.Text = room.Desc;
        layoutPay.Load(ePAY_TYPE.eCASH_STONE, room.Price);
    }

    /// <summary>None where there is no more to have.</summary>
    static Offer? OfferOf(eTYPE type)
    {
        UserInfo user = UserInfo.Instance;
        UIManager hub = UIManager.Instance;
        switch (type)
        {
            // Both types buy the same level; the second only puts one more line, CODE_471, before
            // the description.
            case eINVENTORY_UPGRADE or eINBATTLE_INVENTORY_UPGRADE:
                // At the highest level there is no row for invenLvl + 1, so OfLevels returns null
                // and nothing is offered.
                return OfLevels("CODE_1093", InvenLevelUpManager.Instance.GetLevelInfo(), InvenLevelUpManager.Instance.GetLevelInfo(user.invenLvl + 1),
                    type == eINVENTORY_UPGRADE ? "" : "CODE_471", "CODE_153", () => new ADD_INVENCOUNT(),
                    (before, room) => hub.ShowLevelUpPopup(Texts.GetClientText("CODE_1090"), Texts.GetClientText("CODE_569", $"{before}", $"{room}", $"{room - before}"),
                        Texts.GetClientText("CODE_1091", $"{user.GetInvenSize()}", $"{room}", user.IsInvenFull(false) ? ColorPalette.STAT_RED_COLOR_16 : "ffffff")));
            // The same pattern as for the inventory, with the level taken from AgitInfo and the
            // heroes counted in the closing text.
            case eAGIT_UPGRADE or eAGIT_UPGRADE2:
                return OfLevels("CODE_1169", user.AgitInfo.GetLevelInfo(), AgitLevelUpManager.Instance.GetLevelInfo(user.AgitInfo.Level + 1),
                    type == eAGIT_UPGRADE ? "" : "CODE_1168", "CODE_1167", () => new AGIT_LEVEL_UP(),
                    (before, room) => hub.ShowLevelUpPopup(Texts.GetClientText("CODE_1170"), Texts.GetClientText("CODE_1171", $"{before}", $"{room}", $"{room - before}"),
                        Texts.GetClientText("CODE_1172", $"{user.m_listAdvInfo.Count}", $"{room}", "ffffff")));
            // The number of teams serves as the level. With 3 teams, row 3 gives the price and the
            // dialog shows 3 and 4, provided that 3 is below MaxLvl and the row exists; otherwise
            // the case falls to default.
            case eADD_TEAM when user.GetTeamCount() is var teams && teams < TeamLevelUpManager.Instance.MaxLvl && TeamLevelUpManager.Instance.GetLevelInfo(teams) is { } row:
                return One("CODE_1076", "CODE_1097", "CODE_1098", teams, "CODE_1092", "CODE_140", row.NeedCash, () => new AGIT_ADD_TEAM(),
                    _ => hub.ShowDone(Texts.GetClientText("CODE_1103")));
            // The price comes from the store screen, and the answer goes back there so that its
            // slots are loaded anew before the player is told.
            case eADD_SS_SLOT:
                return One("CODE_1100", "CODE_1101", "CODE_1102", user.specialShopSlot, "CODE_502", "CODE_423", hub.StoreUI.unlockPrice, () => new SPECIAL_SHOP_ADD(), answer =>
                {
                    hub.StoreUI.LoadSpecialShop(answer, false);
                    hub.ShowDone(Texts.GetClientText("CODE_571"));
                });
            // Types without a case, such as eLEADER_UPGRADE, end here too.
            default:
                return null;
        }
    }

    /// <summary>
    /// For room that grows by exactly one; the texts come as keys and are looked up here, except
    /// title and buy, which Load looks up.
    /// </summary>
    static Offer One(string title, string before, string next, int room, string buy, string desc, int price, Func<PacketBase> request, Action<Json> tell) =>
        new(title, Texts.GetClientText(before), Texts.GetClientText(next), room, room + 1, buy, Texts.GetClientText(desc), price, request, tell);

    /// <summary>
    /// The price is that of the present row, not of the next: a row holds what it costs to leave
    /// its level. The answer is ignored, and tell gets the sizes of these two rows, so it still
    /// names the old size after the player's level has risen. An empty why leaves out the first
    /// line of the description.
    /// </summary>
    static Offer? OfLevels(string title, LevelInfo? now, LevelInfo? next, string why, string desc, Func<PacketBase> request, Action<int, int> tell) => now is null || next is null ? null : new(
        title, $"{Texts.GetClientText("CODE_1094")}(Lv.{now.Lvl})", $"{Texts.GetClientText("CODE_1095")}(Lv.{next.Lvl})", now.slotCount, next.slotCount, "CODE_141",
        (why.Length > 0 ? Texts.GetClientText(why) + "\r\n" : "") + Texts.GetClientText(desc), now.NeedCash, request, _ => tell(now.slotCount, next.slotCount));

    /// <summary>
    /// Check is asked only when there is an offer. If either is lacking, the dialog closes and no
    /// request goes out; otherwise closing is left to the callback given to Then.
    /// </summary>
    void Buy()
    {
        SoundManager.PlayUi("se_button");
        if (offer is { } room && layoutPay.Check())
            room.Request().Then(this, room.Tell, _ => Close()).Send();
        else
            Close();
    }

    void Close() => UIManager.Instance.CloseDialog();

    [Sample]
    void Sample() => Load(eADD_TEAM);
}
