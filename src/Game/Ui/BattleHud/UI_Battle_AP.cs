namespace Cairnwake.Game;

/// <summary>
/// The bar below, which slides in when a hero of the player's acts: what he can do, and beside it the leader's skill.
/// </summary>
public sealed class UI_Battle_AP : Component
{
    public const float ANI_TIME = 0.16f;

    /// <summary>Until the buttons shine.</summary>
    const float Settling = 0.1f;

    /// <summary>Its heights. It keeps to the right edge by itself.</summary>
    public const float START_POS = -430, END_POS = -299;

    [FromLayout] public UI_Battle_BehaviorBar BattleBehavior;
    [FromLayout] public UI_LeaderSkill BattleLeaderSkill;
    [FromLayout] public UIChangeLeaderSkill UIChangeLeaderSkill;

    BattleObject? m_Owner;
    Routine? aniHandle;
    bool m_bEndAni;

    /// <summary>Since when the acting hero can be led.</summary>
    public double TurnBegan { get; private set; }

    protected override void Created()
    {
        BattleBehavior.CreateButtons();
        ShowLeader();
    }

    /// <summary>Without a team, as in the first battle, nobody leads.</summary>
    void ShowLeader() => BattleLeaderSkill.Object.Active = UIChangeLeaderSkill.Object.Active = PlayManager.Instance.battleTeamInfo is not null;

    /// <summary>Before a battle, and when another leader was chosen.</summary>
    public void Init(int leaderSkillCnt)
    {
        PlayManager battle = PlayManager.Instance;
        if (battle.battleTeamInfo is not null)
        {
            battle.LeaderSkillCount = leaderSkillCnt;
            BattleLeaderSkill.Init(battle.GetCurrentLeaderInfo());
        }
        ShowLeader();
        UIChangeLeaderSkill.Init();
        UIChangeLeaderSkill.btnOpen.Get<TouchBox>()!.On = !battle.IsFirstBattle;
    }

    public void SettingBehaviorBar(BattleObject? battleChar)
    {
        m_Owner = battleChar;
        BattleBehavior.SettingButtons(battleChar);
    }

    public void StartAni(bool bStartTurn)
    {
        if (bStartTurn)
            TurnBegan = World.Clock.Real;
        aniHandle?.Stop();
        Pose.StopMoves();
        Pose.Y = START_POS;
        if (m_Owner != null)
            aniHandle = Run(BehaviorBarAni_C(bStartTurn));
    }

    Steps BehaviorBarAni_C(bool bStartTurn)
    {
        m_bEndAni = false;
        BattleBehavior.GrayScaleRestButton(false);
        Pose.MoveYTo(END_POS, ANI_TIME, Curve.SineInOut);
        yield return Wait.Game(ANI_TIME + Settling);
        if (bStartTurn)
            BattleBehavior.ActiveBrightEffect();
        m_bEndAni = true;
    }

    /// <summary>Hidden on its way in, it is there when it is shown again.</summary>
    protected override void Disabled()
    {
        if (aniHandle is null)
            return;
        aniHandle.Stop();
        Pose.StopMoves();
        Pose.Y = END_POS;
        m_bEndAni = true;
    }

    public bool IsEndAnimation() => m_bEndAni;

    public bool ContainsButtons(Ray ray) => UICamPanel.Contains(Object.AllBelow<TouchBox>(), ray);
}
