/*
 * Shows both sides of a match with their names, tiers, summed team health and the turn count. Init
 * has to run once the teams are known, since it records the starting and maximum health that later
 * frames are measured against. From then on EachFrame adds up the current health of each team, and
 * Follow passes a changed sum on to SettingHPGauge. The turn display doesn't follow by itself; it
 * changes when SettingTurn is called.
 */
namespace Cairnwake.Game;

/// <summary>Above the field of a match: both players, what health their teams have left, and the turns that remain.</summary>
[Screen("PVPStatusBar")]
public sealed class UI_Battle_PVPStatusBar : Component
{
    [FromLayout] public Picture User1HPGauge, User1HPGaugeForDirecting, User2HPGauge, User2HPGaugeForDirecting, TurnGauge;
    [FromLayout] public ArenaTier tier1, tier2;
    [FromLayout] public Label User1LV, User2LV, User1Name, User2Name, TurnLabel, TurnLimit;

    Vector3 DefaultScale;

    // The health of the two teams when the match began, and what is shown of it.
    int max1, max2, hp1, hp2;

    /// <summary>
    /// Taken from the first gauge but applied to all four, so they need the same scale in the
    /// layout. It must be read before Init or a health change writes to the gauges.
    /// </summary>
    protected override void Created() => DefaultScale = User1HPGauge.Pose.Scale;

    public void Init(string user1Name, string user1LV, string user2Name, string user2LV, int user1Score, int user2Score)
    {
        (User1Name.Text, User2Name.Text) = (Markup.Literal(user1Name), Markup.Literal(user2Name));
        (User1LV.Text, User2LV.Text) = (LevelText(user1LV), LevelText(user2LV));
        tier1.Load(user1Score);
        tier2.Load(user2Score);
        foreach (Picture gauge in (Picture[])[User1HPGauge, User1HPGaugeForDirecting, User2HPGauge, User2HPGaugeForDirecting])
            gauge.Pose.Scale = DefaultScale;
        SettingTurn(1);
        TurnLimit.Text = $"{Limit}";
        ((hp1, max1), (hp2, max2)) = (Own(), Other());
    }

    static string LevelText(string level) => $"[{ColorPalette.LEVEL_COLOR_16}]Lv.[-]{level}";

    /// <summary>
    /// Without a living battle mode the limit is 0.
    /// </summary>
    static int Limit => PlayManager.Instance.CurrentBattleMode.Alive()?.GetTurnLimit() ?? 0;

    public void SettingTurn(int currentTurn)
    {
        TurnLabel.Text = $"{currentTurn}";
        TurnGauge.Amount = Gauges.TurnsLeft(currentTurn, Limit);
    }

    /// <summary>
    /// Members without a status are left out of both sums, so 30 of 50 and 20 of 40 give 50 of 90.
    /// </summary>
    static (int Now, int Max) Own()
    {
        (int now, int max) = (0, 0);
        foreach (StagePlayerInfo player in PlayManager.Instance.CurrentPlayerInfoList)
            if (player.Status is { } status)
                (now, max) = (now + status.CurrentHP, max + status.MaxHP);
        return (now, max);
    }

    /// <summary>
    /// Without an opponent both sums are 0.
    /// </summary>
    static (int Now, int Max) Other()
    {
        (int now, int max) = (0, 0);
        if (PVPManager.Instance.CurrentUserInfo is { } opponent)
            foreach (PvPCharacterInfo player in opponent.ArenaCharacterList)
                (now, max) = (now + player.Status.CurrentHP, max + player.Status.MaxHP);
        return (now, max);
    }

    protected override void EachFrame()
    {
        // The maximum stays as Init read it, even if a member's own changes later; health above it
        // is shown as a full gauge.
        Follow(ref hp1, Own().Now, max1, User1HPGauge, User1HPGaugeForDirecting);
        Follow(ref hp2, Other().Now, max2, User2HPGauge, User2HPGaugeForDirecting);
    }

    void Follow(ref int shown, int now, int max, Picture gauge, Picture trailing)
    {
        // An unchanged sum leaves the gauges alone, so a loss that is still running out isn't set
        // again each frame.
        if (now == shown)
            return;
        shown = now;
        SettingHPGauge(gauge, trailing, now, max);
    }

    public void SettingHPGauge(Picture sprite, Picture directingSprite, int currentHP, int maxHP)
    {
        // A maximum of 0 gives no share to work out, so both gauges are emptied.
        if (maxHP == 0)
            sprite.Pose.Scale = directingSprite.Pose.Scale = default;
        else
            Gauges.Show(sprite, directingSprite, DefaultScale, Math.Min(1, Gauges.Part(currentHP, maxHP)));
    }

    [Sample]
    void Sample()
    {
        Init("Rowan", "24", "Morwen", "27", 900, 2300);
        SettingHPGauge(User2HPGauge, User2HPGaugeForDirecting, 3, 5);
    }
}
