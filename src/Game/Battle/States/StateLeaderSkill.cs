using static Cairnwake.Game.SkillAim;

namespace Cairnwake.Game;

/// <summary>
/// The player's leader steps in for the hero who acts. Where his skill needs a tile, the player chooses it first; whoever
/// leaves before that has not used it.
/// </summary>
public sealed class StateLeaderSkill(BattleCharacter owner) : StateCharacterBase(eSTATE.eLEADER_SKILL, owner)
{
    /// <summary>Says where the magician's leader can take a hero, by level.</summary>
    public const int LEADER_TELEPORT_SKILL_ID = 80001;

    const float Dark = 0.8f, Fading = 0.3f, Back = 0.2f;

    SkillAim? aim;
    Routine? use;

    static PlayManager Battle => PlayManager.Instance;

    /// <summary>How far the player's choice is; none while nobody chooses.</summary>
    public eSELECT_STATE eSelectState => aim?.eSelectState ?? eSELECT_STATE.eNONE;

    public bool IsChoosing => eSelectState is eSELECT_STATE.eTILE or eSELECT_STATE.eAREA;

    protected override void Init()
    {
        aim = null;
        Battle.Hud.StartCombo(m_Character);
        BattleMapManager.Instance.OffEmphasizeTiles();
        BattleObject.SetActiveSelectMark(false, null);
        Refresh();
    }

    public override bool Refresh()
    {
        if (m_Character.SelectedBattleLeaderSkill.Alive() is { m_LeaderInfo: { } leader } button)
            use = m_Character.Run(Use_C(button, leader));
        return true;
    }

    Steps Use_C(LeaderSkillButton button, LeaderInfo leader)
    {
        BattleTile? tile = null;
        if (leader.Job == eCHAR_JOB.eMAGICIAN)
        {
            aim = new SkillAim(m_Character, Teleport(leader));
            aim.Begin();
            Battle.Hud.RefreshBehaviorBar();
            while (eSelectState != eSELECT_STATE.eDONE)
                yield return Wait.Frame;
            tile = aim.skillAreaTilesList.FirstOrDefault();
        }
        Battle.GoOnAt(PlayManager.DEFAULT_SPEED);
        BattleCamera.HoldStill();
        Battle.Hud.SetActiveBottomBar(false);
        Battle.UpdateSituation(eSITUATION.eUSING_LEADER_SKILL_BEFORE, m_Character, null);
        BattleCamera.GlideTo(Vector2.Zero, Fading);
        BattleCamera.Zoom(DungeonCamera.SKILL_MAX_ORTHO_SIZE, Fading);
        button.Darken(Dark, Fading);
        yield return Wait.Game(Fading);
        // It hides the hero's bar, and may end the battle.
        yield return TurnManager.Instance.Run(button.UseBattleLeaderSkill_C(tile));
        yield return Wait.Game(1);
        BattleCamera.ShowTurn(m_Character, Back);
        yield return Wait.Game(Back);
        Battle.GoOnAtPace();
        Battle.UpdateSituation(eSITUATION.eUSING_LEADER_SKILL_AFTER, m_Character, null);
        m_Character.ChangeState(eSTATE.eTURN);
    }

    BattleSkillBase Teleport(LeaderInfo leader) =>
        m_Character.AddBattleSkill(SkillManager.Instance.GetSkillInfoById(LEADER_TELEPORT_SKILL_ID), BattleMath.Round(leader.SkillVal1), 0, false)
        ?? throw new InvalidOperationException("The leader's teleport has no skill");

    protected override void OnTouchEnd(BattleTile? tile, bool tapped)
    {
        if (tapped)
            aim?.Tap(tile!);
    }

    protected override void Release()
    {
        use?.Stop();
        aim?.End();
        aim = null;
        m_Character.SelectedBattleLeaderSkill = null;
        BattleMapManager.Instance.OffEmphasizeTiles();
        Battle.Hud.SetActiveBottomBar(true);
        Battle.Hud.GrayScaleRestButton(false);
        Battle.Hud.RefreshBehaviorBar();
        Battle.Hud.OffEmphasizeEffect();
        Battle.Hud.EndCombo();
        BattleObject.SetActiveSelectMark(true, m_Character);
    }
}

/// <summary>With what the player calls the leader, who steps in from there.</summary>
public abstract class LeaderSkillButton : Component
{
    /// <summary>The one of the current battle.</summary>
    public LeaderInfo? m_LeaderInfo { get; protected set; }

    /// <summary>Darkens the battle behind the leader.</summary>
    public abstract void Darken(float alpha, float time);

    public abstract Steps UseBattleLeaderSkill_C(BattleTile? selectTile);
}
