namespace Cairnwake.Game;

/// <summary>Above the field of a guild's raid, and of the scarecrow: the boss's health in three layers, and the turns that are left.</summary>
[Screen("GuildRaidScoreBar")]
public sealed class UI_Battle_GuildRaidScoreBar : BossBar<BattleCharacter>
{
    /// <summary>Whoever strikes it wants to see the same level every day.</summary>
    const int ScarecrowLevel = 100;

    static readonly Colour CUSTOM_GREEN = Colour.Bytes(50, 240, 50), CUSTOM_YELLOW = Colour.Bytes(255, 210, 60), CUSTOM_RED = Colour.Bytes(255, 50, 70),
        CUSTOM_ZERO_ALPHA = Colour.Clear;

    [FromLayout] public Bar ScoreGauge;
    [FromLayout] public Picture bgGauge1, bgGauge2, TurnGauge;
    [FromLayout] public Label labelBossName, labelHP, labelCurrentTurn, labelMaxTurn, labelHP2, labelLvl;

    static int Limit => PlayManager.Instance.CurrentBattleMode.Alive()?.GetTurnLimit() ?? 0;

    public void Init(BattleCharacter bossObj)
    {
        m_BossObject = bossObj;
        labelLvl.Text = UtilFunc.LevelText(PlayManager.Instance.IsBattleMode(BattleModeBase.eMODE.eSCARECROW) ? ScarecrowLevel : bossObj.Level);
        labelBossName.Text = CharacterInfoManager.Instance.GetCharacterName(bossObj.CharacterID);
        labelBossName.Pose.X = labelLvl.Pose.X + labelLvl.Width + 5;
        labelMaxTurn.Text = $"{Limit}";
        labelCurrentTurn.Text = "1";
    }

    public void SettingTurn(int currentTurn)
    {
        labelCurrentTurn.Text = $"{currentTurn}";
        TurnGauge.Amount = Gauges.TurnsLeft(currentTurn, Limit);
    }

    protected override void ShowHealth(int hp, int max)
    {
        (int left, float fill) = Layer(hp, max);
        (bgGauge1.Colour, bgGauge2.Colour) = left switch
        {
            3 => (CUSTOM_GREEN, CUSTOM_YELLOW),
            2 => (CUSTOM_YELLOW, CUSTOM_RED),
            _ => (CUSTOM_RED, CUSTOM_ZERO_ALPHA),
        };
        labelHP2.Text = $"x{left}";
        ScoreGauge.Value = fill;
        labelHP.Text = Gauges.Text(hp, max);
    }

    /// <summary>How many layers are left, and how full the one is that is being struck. A layer begins a point above the third.</summary>
    public static (int Left, float Fill) Layer(int hp, int max)
    {
        int third = Math.Max(1, max / 3);
        int left = hp == max ? 3 : Math.Clamp(hp / third + 1, 1, 3);
        return (left, hp == 0 ? 0 : Math.Clamp((float)(hp % (third + 1)) / third, 0, 1));
    }

    [Sample]
    void Sample()
    {
        labelLvl.Text = UtilFunc.LevelText(10);
        labelBossName.Text = CharacterInfoManager.Instance.GetCharacterName(600006);
        labelBossName.Pose.X = labelLvl.Pose.X + labelLvl.Width + 5;
        labelMaxTurn.Text = "20";
        labelCurrentTurn.Text = "7";
        TurnGauge.Amount = Gauges.TurnsLeft(7, 20);
        ShowHealth(52000, 99000);
    }
}
