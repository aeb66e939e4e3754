/*
 * Plays the first battle as a fixed lesson. ActiveBattleObjects sets three heroes and six enemies
 * on fixed tiles, and StartTutoral_C then goes through talks, tips, moves and skills as one
 * coroutine that waits for the player at each stop. What is asked of the player stands in
 * m_eTutoBehavior, m_CurrentTurnPlayer, m_TargetTutorialSkill, m_MovePath and m_RangeTile, so
 * these are set before the wait that depends on them. The start tiles, the enemies and the ways of
 * the heroes belong together: whoever moves one has to check the others.
 */
using static Cairnwake.Game.TutorialBase.eTUTORIAL_BEHAVIOR;
using Pause = Cairnwake.Engine.Wait;

namespace Cairnwake.Game;

/// <summary>Three heroes against six: one walks through a foe, one charges through two, and the third burns all that are left.</summary>
public sealed class Tutorial_S1_R1(TutorialMode owner, UITutorialPanel tutoPanel) : TutorialBase(owner, tutoPanel)
{
    const int FirstTip = 1300, SkillTip = 1302;
    const string RestButton = "BattleRestButton";

    BattleCharacter m_TutorialPlayer1 = null!, m_TutorialPlayer2 = null!, m_TutorialPlayer3 = null!;
    /// <summary>
    /// Kept because the script later points at the button that bears the skill's ID.
    /// ActiveBattleObjects has to run before StartTutoral_C, which reads both without a null check.
    /// </summary>
    BattleSkillBase? Player2Skill2, Player3Skill1;

    public override void ActiveBattleObjects()
    {
        m_TutorialPlayer1 = Hero(100004, 5, 2, speed: 100, damage: 150);
        AddBattleSkill(m_TutorialPlayer1, 20405, 1);
        AddBattleSkill(m_TutorialPlayer1, 12008, 1);
        m_TutorialPlayer2 = Hero(100001, 6, 2, speed: 90, damage: 120);
        AddBattleSkill(m_TutorialPlayer2, 20105, 1);
        Player2Skill2 = AddBattleSkill(m_TutorialPlayer2, 20101, 1);
        m_TutorialPlayer3 = Hero(100005, 4, 2, speed: 80, damage: 182);
        Player3Skill1 = AddBattleSkill(m_TutorialPlayer3, 20502, 1);
        AddBattleSkill(m_TutorialPlayer3, 20503, 1);

        // The ways are laid over these tiles: the first hero passes (5, 5), the second (6, 4) and
        // (6, 6). The other four stand on (4, 4), (5, 5), (3, 5) and (4, 6), right around (4, 5),
        // where the first hero stops and the third one aims.
        ActiveEnemyObject(200004, 4, 4, 150, 0, 1);
        ActiveEnemyObject(200004, 6, 6, 120, 0, 1);
        ActiveEnemyObject(200010, 5, 5, 350, 0, 1);
        ActiveEnemyObject(200005, 3, 5, 150, 0, 1);
        ActiveEnemyObject(200005, 6, 4, 120, 0, 1);
        ActiveEnemyObject(200005, 4, 6, 150, 0, 1);

        static BattleCharacter Hero(int id, int x, int y, int speed, int damage)
        {
            BattleCharacter hero = ActivePlayerObject(id, x, y, speed);
            hero.Status.SettingForcedValue(eSTATUS.eDAMAGE, damage);
            return hero;
        }
    }

    /// <summary>Nobody loses the first battle: whoever falls rises again.</summary>
    public override bool CheckEndBattle()
    {
        // The heroes are looked at first, so if both sides are gone the battle is continued and
        // the map is not ended. False means that both sides still have somebody.
        if (!TurnManager.Instance.HasPlayer())
            m_Owner.SettingObjectForContinue();
        else if (!TurnManager.Instance.HasEnemy())
            BattleMapManager.Instance.EndBattleMap();
        else
            return false;
        return true;
    }

    protected override Steps StartTutoral_C()
    {
        yield return Pause.Frame;
        yield return Pause.Game(0.5f);
        yield return m_Owner.Run(Talk(ScenarioInfo.eTYPE.eTALK_1));
        yield return Pause.Game(0.25f);
        yield return m_Owner.Run(StartTurn());
        yield return Pause.Game(0.2f);
        m_eTutoBehavior = eEXPLAIN;
        m_Owner.SetActiveUnderUIBG(true);
        yield return m_Owner.StartExplain();
        yield return Pause.Game(0.2f);
        yield return m_Owner.Run(Tip(FirstTip));
        m_Owner.SetActiveUnderUIBG(false);

        yield return m_Owner.Run(LeadHero(m_TutorialPlayer1, -40, [(0, 1), (0, 2), (0, 3), (-1, 3)], "TUTORIAL_EXPLAIN_3_1"));
        yield return m_Owner.Run(WaitEmphasis(eREST, RestButton, Text("TUTORIAL_DESC_1")));

        yield return m_Owner.Run(ComesTo(m_TutorialPlayer2));
        // ComesTo leaves eMOVE_TO_TARGET behind, so the state is changed before the talk and the
        // tip begin.
        m_eTutoBehavior = eEXPLAIN;
        yield return m_Owner.Run(Talk(ScenarioInfo.eTYPE.eTALK_2));
        yield return m_Owner.Run(Tip(SkillTip));
        yield return Pause.Game(0.5f);
        m_TargetTutorialSkill = Player2Skill2;
        yield return m_Owner.Run(WaitEmphasis(eTOUCH_SKILL_BUTTON, $"{Player2Skill2!.ID}", TextManager.Instance.GetClientText("TUTORIAL_DESC_2", Player2Skill2.Info.Name)));
        yield return m_Owner.Run(LeadHero(m_TutorialPlayer2, 80, [(0, 1), (0, 2), (0, 3), (0, 4), (0, 5)], "TUTORIAL_EXPLAIN_6_1"));
        yield return m_Owner.Run(WaitEmphasis(eREST, RestButton, ""));

        yield return m_Owner.Run(ComesTo(m_TutorialPlayer3));
        m_TargetTutorialSkill = Player3Skill1;
        yield return m_Owner.Run(WaitEmphasis(eTOUCH_SKILL_BUTTON, $"{Player3Skill1!.ID}", ""));
        yield return m_Owner.Run(Cast());
        yield return Wait();
        // Should somebody be left one day, when the numbers of heroes and skills have changed, the player fights on freely.
        m_eTutoBehavior = eFREE_MODE;
    }

    static string Text(string key) => TextManager.Instance.GetClientText(key);

    Steps Talk(ScenarioInfo.eTYPE which)
    {
        // Without such a scene the talk ends before the background is switched on, and the lesson
        // simply goes on.
        if (ScenarioManager.Instance.GetScenarioInfo(TutorialMode.StoryId, (int)which) is not { } talk)
            yield break;
        m_TutorialPanel.SetActiveBG(true);
        UIManager.Instance.OpenScenarioWindow(talk);
        yield return m_Owner.Run(UIManager.Instance.ScenarioChat.StartAnimation_C("", false));
        m_TutorialPanel.SetActiveBG(false);
    }

    static Steps Tip(int number)
    {
        UIManager.Instance.ShowHelp(number, true);
        yield return Pause.Game(0.5f);
        // Looked at each frame, but only after half a second: a dialog that is not active by then
        // counts as closed.
        while (UIManager.Instance.UIHelpDialog.Object.Active)
            yield return Pause.Frame;
    }

    Steps ComesTo(BattleCharacter hero)
    {
        m_eTutoBehavior = eMOVE_TO_TARGET;
        m_CurrentTurnPlayer = hero;
        yield return Wait();
        yield return m_Owner.Run(WaitAPBar());
        yield return Pause.Game(0.5f);
    }

    /// <summary>Along a way that is told by its tiles as seen from the hero.</summary>
    Steps LeadHero(BattleCharacter hero, float aside, (int X, int Y)[] way, string explained)
    {
        LookBefore(hero, aside);
        yield return Pause.Game(0.5f);
        // Read once, so that each step counts from the start and not from the step before. For the
        // first hero on (5, 2), the steps (0, 3) and (-1, 3) give the tiles (5, 5) and (4, 5).
        Point2 from = hero.CurrentTile!.m_Index;
        m_CurrentTurnPlayer = hero;
        // The list is refilled in place, so the way of the hero before has to go first.
        m_MovePath.Clear();
        m_MovePath.AddRange(way.Select(step => BattleMapManager.Instance.GetBattleTile(from.x + step.X, from.y + step.Y)!));
        ResistPath(m_MovePath, hero.CurrentTile);
        yield return Pause.Game(0.2f);
        // The arrow points at the last tile, so a way must have at least one step.
        m_TutorialPanel.PlayArrowAnimation(new Vector3(m_MovePath[^1].GetMidPos(), 0));
        m_eTutoBehavior = eMOVE;
        yield return m_Owner.StartExplainRepeat(Text(explained));
        yield return Wait();
        yield return Pause.Game(0.5f);
    }

    /// <summary>Higher than the middle, so that no weakness is hidden behind the banner.</summary>
    static void LookBefore(BattleCharacter hero, float aside)
    {
        // The camera aims two rows ahead, for a hero on (5, 2) at the tile (5, 4), and from there
        // aside and 36 up. Without such a tile it stays where it is.
        Point2 from = hero.CurrentTile!.m_Index;
        if (BattleMapManager.Instance.GetBattleTile(from.x, from.y + 2).Alive() is { } tile)
            CameraManager.Instance.DungeonCamera.Alive()?.OnMoveToTarget(tile.GetMidPos() + new Vector2(aside, 36), 0.3f, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_IN_OUT, true);
    }

    Steps Cast()
    {
        LookBefore(m_TutorialPlayer3, 0);
        yield return Pause.Game(0.5f);
        // Read only now, because the first hero has walked: it stands on (4, 5) by then, three
        // rows ahead of the third hero on (4, 2).
        m_RangeTile = m_TutorialPlayer1.CurrentTile!;
        ResistPath([], m_RangeTile);
        yield return Pause.Game(0.2f);
        ParticleEffect? mark = SkillLooks.ActivateLoopEffect("eff_tutorial_tile_01", m_RangeTile.GetEffectPos());
        m_TutorialPanel.StartFingerAnimation(new Vector3(m_RangeTile.GetMidPos(), 0), true);
        m_eTutoBehavior = eEXPLAIN;
        yield return m_Owner.StartExplainRepeat(Text("TUTORIAL_EXPLAIN_5_1"));
        m_eTutoBehavior = eTOUCH_SKILL_RANGE;
        yield return Wait();
        // The mark goes after the first touch, while the finger stays until the second one, for
        // the area, is done.
        ObjectFactory.DeactiveParticleEffect(mark, true);
        m_eTutoBehavior = eTOUCH_SKILL_AREA;
        m_Owner.SetReapeatText(Text("TUTORIAL_EXPLAIN_5_2"));
        yield return Wait();
        CancelPath();
        m_TutorialPanel.StopFingerAnimation();
    }
}
