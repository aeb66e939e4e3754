/*
 * Fills a boss's bar with his level, name and health, and marks the shares of health at which his
 * AI changes. Created must run before Setting, because it keeps the layout's gauge scale, which
 * Setting restores and ShowHealth passes on as the full size.
 */
namespace Cairnwake.Game;

/// <summary>Above the field: the health of the boss of a stage, a tower's floor, a descent or a fissure.</summary>
[Screen("FDBossHPBar")]
public sealed class UI_Battle_FissureBossStatusBar : BossBar<BattleObject>
{
    [FromLayout] public Label Level, Name, labelHP;
    [FromLayout] public Picture HPGauge, HPGaugeForDirecting;

    /// <summary>Where he begins to fight in another way.</summary>
    [FromLayout] public Picture[] notch;

    Vector3 HPScale;

    protected override void Created() => HPScale = HPGauge.Pose.Scale;

    public void Setting(BattleObject bossObj)
    {
        m_BossObject = bossObj;
        Level.Text = UtilFunc.LevelText(bossObj.Level);
        // The level's text is set first because the name starts 5 beyond its width.
        Name.Pose.X = Level.Pose.X + Level.Width + 5;
        Name.Text = CharacterInfoManager.Instance.GetCharacterName(bossObj.CharacterID);
        labelHP.Text = Gauges.Text(bossObj.Status.MaxHP, bossObj.Status.MaxHP);
        HPGauge.Pose.Scale = HPGaugeForDirecting.Pose.Scale = HPScale;
        // A boss without such an AI gives an empty list, which hides the notches.
        Notch(bossObj.GetAI<BossAIBase>()?.ChangesAt ?? []);
    }

    void Notch(int[] at)
    {
        // Entries are percentages: 30 on a gauge 200 wide lies 60 from its X. Entries beyond the
        // notch pictures are ignored.
        for (int i = 0; i < notch.Length; i++)
            if (notch[i].Object.Active = i < at.Length)
                notch[i].Pose.X = HPGauge.Pose.X + HPGauge.Width * at[i] * 0.01f;
    }

    protected override void ShowHealth(int hp, int max)
    {
        Gauges.Show(HPGauge, HPGaugeForDirecting, HPScale, Gauges.Part(hp, max));
        labelHP.Text = Gauges.Text(hp, max);
    }

    [Sample]
    void Sample()
    {
        Level.Text = UtilFunc.LevelText(10);
        Name.Pose.X = Level.Pose.X + Level.Width + 5;
        Name.Text = CharacterInfoManager.Instance.GetCharacterName(210002);
        ShowHealth(1234, 5000);
        Notch([30]);
    }
}
