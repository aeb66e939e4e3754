/*
 * Runs a scripted battle as a coroutine and judges the player's actions against the step the
 * script is at. StartTutoral starts StartTutoral_C, which a subclass supplies; a step sets
 * m_eTutoBehavior and the target it needs, then yields Wait, which raises m_bWait and holds the
 * script. Meanwhile TutorialMode passes the battle's questions to UpdateTutorialSituation, whose
 * answer is the permission and which lowers m_bWait once the step is fulfilled. Behaviour and
 * target therefore have to be in place before the wait. Tiles lit by ResistPath stay lit until
 * CancelPath hands their masks back to the owner's pool.
 */
using static Utils.eTUTORIAL_SITUATION;

namespace Cairnwake.Game;

/// <summary>
/// A script that leads through a battle. Each step says what the player may do, and waits until it is done; here is what
/// steps are made of.
/// </summary>
public abstract class TutorialBase(TutorialMode owner, UITutorialPanel tutoPanel)
{
    public enum eTUTORIAL_BEHAVIOR
    {
        eNONE,
        eEXPLAIN,
        eMOVE,
        eREST,
        eDETAIL,
        eWAIT_NEXT_PLAYER,
        eMOVE_TO_TARGET,
        eTOUCH_SKILL_BUTTON,
        eTOUCH_SKILL_RANGE,
        eTOUCH_SKILL_AREA,
        eFREE_MODE,
    }

    protected readonly TutorialMode m_Owner = owner;
    protected readonly UITutorialPanel m_TutorialPanel = tutoPanel;

    /// <summary>The way that has to be walked, without the tile on which it begins.</summary>
    protected readonly List<BattleTile> m_MovePath = [];

    /// <summary>
    /// eEXPLAIN has no case in UpdateTutorialSituation, so from the start every action is refused
    /// until the script sets another behaviour.
    /// </summary>
    protected eTUTORIAL_BEHAVIOR m_eTutoBehavior = eTUTORIAL_BEHAVIOR.eEXPLAIN;
    protected BattleObject? m_CurrentTurnPlayer;
    protected BattleSkillBase? m_TargetTutorialSkill;
    protected BattleTile? m_RangeTile;

    readonly Dictionary<BattleTile, SimpleMesh> m_TutorialTileMaskDic = [];
    /// <summary>
    /// m_bWait holds Wait, m_bWaitTouch holds WaitTouch, and m_bPrevTouchEndFlag remembers whether
    /// the drawn path had its full length when the finger was last lifted without confirming.
    /// </summary>
    bool m_bWait, m_bWaitTouch, m_bPrevTouchEndFlag;
    Routine? m_tutoIter;

    public eTUTORIAL_BEHAVIOR TutoBehavior => m_eTutoBehavior;
    public List<BattleTile> MovePath => m_MovePath;

    /// <summary>Something is explained, until the player has read it.</summary>
    public bool IsRead => m_bWaitTouch;

    /// <summary>The skill that the player is to use, and where.</summary>
    public BattleSkillBase? TargetSkill => m_TargetTutorialSkill;
    public BattleTile? RangeTile => m_RangeTile;

    protected static PlayManager Battle => PlayManager.Instance;

    public abstract void ActiveBattleObjects();

    public abstract bool CheckEndBattle();

    protected abstract Steps StartTutoral_C();

    public void StartTutoral()
    {
        m_tutoIter?.Stop();
        m_tutoIter = m_Owner.Run(StartTutoral_C());
    }

    public void Release() => CancelPath();

    public void TouchEnd(List<TouchArgument> args) => m_bWaitTouch = false;

    // ---- what the player may do

    public bool UpdateTutorialSituation(eTUTORIAL_SITUATION eSituation, TutorialArgs? about)
    {
        // The result only grants or refuses the action, and a pair without a case is refused.
        // Whether the step is over is told separately, through m_bWait: a cancelled detail view is
        // allowed but leaves the script waiting.
        switch (m_eTutoBehavior, eSituation)
        {
            case (eTUTORIAL_BEHAVIOR.eFREE_MODE, _):
                return true;
            case (eTUTORIAL_BEHAVIOR.eMOVE or eTUTORIAL_BEHAVIOR.eMOVE_TO_TARGET, _):
                return UpdateMove(eSituation, about);
            case (eTUTORIAL_BEHAVIOR.eREST, eTOUCH_REST_BUTTON):
                m_TutorialPanel.EndDesc();
                return Done();
            // Allowed for the character whose turn it is, but m_bWait stays up. Opening and
            // closing each lower it, so one Wait covers only the first of the two.
            case (eTUTORIAL_BEHAVIOR.eDETAIL, eTOUCH_CHARACTER_DETAIL_WAIT):
                return m_CurrentTurnPlayer != null && about?.Character == m_CurrentTurnPlayer;
            case (eTUTORIAL_BEHAVIOR.eDETAIL, eTOUCH_CHARACTER_DETAIL_OPEN):
                m_Owner.EndExplainRepeat();
                return Done();
            case (eTUTORIAL_BEHAVIOR.eDETAIL, eTOUCH_CHARACTER_DETAIL_CLOSE):
                return Done();
            case (eTUTORIAL_BEHAVIOR.eDETAIL, eTOUCH_CHARACTER_DETAIL_CANCEL):
                m_Owner.StartExplainRepeat("");
                return true;
            case (eTUTORIAL_BEHAVIOR.eWAIT_NEXT_PLAYER, eSTART_TURN):
                return DoneByHero(about);
            case (eTUTORIAL_BEHAVIOR.eTOUCH_SKILL_BUTTON, eTOUCH_SKILL_BUTTON) when m_TargetTutorialSkill is not null && about?.Skill == m_TargetTutorialSkill:
                m_TutorialPanel.EndDesc();
                return Done();
            case (eTUTORIAL_BEHAVIOR.eTOUCH_SKILL_RANGE, eTOUCH_SKILL_TILE) when IsRangeTile(about):
                m_Owner.StopExplainRepeat();
                return Done();
            case (eTUTORIAL_BEHAVIOR.eTOUCH_SKILL_AREA, eTOUCH_SKILL_AREA) when IsRangeTile(about):
                m_Owner.EndExplainRepeat();
                return Done();
            // The end of the skill is news, not a request, so it frees the script but answers
            // false.
            case (eTUTORIAL_BEHAVIOR.eTOUCH_SKILL_AREA, eEND_SKILL):
                m_bWait = false;
                return false;
            default:
                return false;
        }
    }

    bool Done()
    {
        m_bWait = false;
        return true;
    }

    /// <summary>Nobody asks for permission here; the script only hears of it.</summary>
    bool DoneByHero(TutorialArgs? about)
    {
        BattleObject? who = about?.Character;
        if (who != null && who.IsPlayerside(true, true))
            m_bWait = false;
        return false;
    }

    /// <summary>
    /// Without the null test, a step with no range tile would match a question that names no tile.
    /// </summary>
    bool IsRangeTile(TutorialArgs? about) => m_RangeTile != null && about?.Tile == m_RangeTile;

    bool UpdateMove(eTUTORIAL_SITUATION eSituation, TutorialArgs? about)
    {
        List<BattleTile> drawn = m_CurrentTurnPlayer == null ? [] : m_CurrentTurnPlayer.MovePath;
        // Compares lengths only. With three tiles planned and three others drawn this is true, and
        // Matches still says no.
        bool isAsLong = drawn.Count == m_MovePath.Count;
        switch (eSituation)
        {
            case eMOVE_CHARACTER_TOUCH_DOWN:
                // The explanation gives way only when the finger lands where drawing can go on: on
                // the last drawn tile, or on the character's own tile if nothing is drawn. The
                // touch itself is allowed in any case.
                if (m_CurrentTurnPlayer != null && about?.Tile == (drawn.Count > 0 ? drawn[^1] : m_CurrentTurnPlayer.CurrentTile))
                    m_Owner.StopExplainRepeat();
                return true;
            case eMOVE_CHARACTER_TOUCH_MOVE:
                BattleTile? tile = about?.Tile;
                // Taking a tile back needs only IsRemovable, while a new one must also lie on the
                // planned way. The order is not checked here; Matches does that.
                return tile != null && m_CurrentTurnPlayer != null
                    && (m_CurrentTurnPlayer.Walk.IsRemovable(tile) || m_CurrentTurnPlayer.Walk.IsAddable(tile) && m_MovePath.Contains(tile));
            case eMOVE_CHARACTER_TOUCH_END when Battle.MoveMode == PlayManager.eMOVE_MODE.eSIMPLE:
                if (Matches())
                    return true;
                if (m_MovePath.Count > 0)
                    m_TutorialPanel.PlayArrowAnimation(new Vector3(m_MovePath[^1].GetMidPos(), 0));
                m_Owner.StartExplainRepeat("");
                return false;
            case eMOVE_CHARACTER_TOUCH_END when about is { Confirms: true }:
                if (isAsLong)
                    return Matches();
                m_Owner.StopExplainRepeat();
                m_Owner.StartExplainRepeat("");
                return false;
            case eMOVE_CHARACTER_TOUCH_END:
                // The explanation must be stopped before it can start anew, as a playing one
                // ignores the call, and TutorialExplainMove looks at the path's length only at its
                // start. With three tiles planned, a lift after two lets it play on, a lift after
                // three restarts it to tap on the end, and a later lift after two restarts it to
                // draw again.
                if (isAsLong || m_bPrevTouchEndFlag)
                    m_Owner.StopExplainRepeat();
                m_bPrevTouchEndFlag = isAsLong;
                m_Owner.StartExplainRepeat("");
                return false;
            case eEND_MOVE_CHARACTER or eSTART_TURN:
                // Matches only allows the walk; the script goes on when the battle reports that a
                // character on the player's side has finished moving or begun its turn.
                return DoneByHero(about);
            default:
                return false;
        }

        bool Matches()
        {
            // Needs the same tiles in the same order. Success removes the step's aids and empties
            // m_MovePath, so a later move step has to fill it again; left empty, it would match an
            // empty drawing.
            if (!isAsLong || !drawn.SequenceEqual(m_MovePath))
                return false;
            CancelPath();
            m_MovePath.Clear();
            m_Owner.EndExplainRepeat();
            m_TutorialPanel.StopArrowAnimation();
            return true;
        }
    }

    // ---- waiting

    /// <summary>Until a finger is lifted.</summary>
    public Routine WaitTouch()
    {
        m_bWaitTouch = true;
        return m_Owner.Run(While(() => m_bWaitTouch));
    }

    /// <summary>Until the player has done what the step wants.</summary>
    protected Routine Wait()
    {
        // Raised at the call itself, so whatever was done before it does not count for this step.
        m_bWait = true;
        return m_Owner.Run(While(() => m_bWait));
    }

    protected static Steps While(Func<bool> condition)
    {
        do
            yield return Engine.Wait.Frame;
        while (condition());
    }

    protected Steps WaitAPBar()
    {
        yield return Engine.Wait.Game(UI_Battle_AP.ANI_TIME + 0.1f);
        while (!UIManager.Instance.UICamPanel!.BattleAPBottomBar.IsEndAnimation())
            yield return Engine.Wait.Frame;
    }

    protected static Steps StartTurn()
    {
        TurnManager.Instance.SettingPhase();
        while (TurnManager.Instance.CurrentTurnObject.Alive() is not { CurrentStateType: StateBase.eSTATE.eTURN })
            yield return Engine.Wait.Frame;
        yield return Engine.Wait.Frame;
    }

    /// <summary>Lifts a button of the bar over the dimmed screen, until it is touched.</summary>
    protected Steps WaitEmphasis(eTUTORIAL_BEHAVIOR eTutoBehavior, string buttonName, string desc)
    {
        // Nothing is allowed while the button is looked for and moved; the wanted behaviour is set
        // only once finger and text point at it.
        m_eTutoBehavior = eTUTORIAL_BEHAVIOR.eEXPLAIN;
        yield return m_Owner.Run(WaitAPBar());
        m_TutorialPanel.SetActiveBG(true);
        yield return Engine.Wait.Frame;
        UI_Behavior_Button? button;
        while ((button = UIManager.Instance.UICamPanel!.GetCurrentButton(buttonName)) == null)
            yield return Engine.Wait.Frame;
        // Parent, and position within it, are kept because the button is moved under the tutorial
        // panel and must return to both.
        SceneObject? parent = button.Object.Parent;
        Vector3 place = button.Pose.Position, inWorld = button.Pose.WorldPosition;
        button.Object.SetParent(m_TutorialPanel.Object, true);
        ParticleEffect? light = Pointer.Shine(inWorld, m_TutorialPanel.Object.Get<Panel>()!.Order + 1);
        m_TutorialPanel.StartFingerAnimation(inWorld, false);
        m_TutorialPanel.SetDesc(desc);
        m_eTutoBehavior = eTutoBehavior;
        yield return Wait();
        ObjectFactory.DeactiveParticleEffect(light, true);
        if (button != null)
        {
            button.Object.SetParent(parent, true);
            button.Pose.Position = place;
            button.Object.Active = false; // its light finds its new place when it is shown again
            button.Object.Active = true;
        }
        m_TutorialPanel.SetActiveBG(false);
        m_TutorialPanel.StopFingerAnimation();
    }

    // ---- tiles that stay bright

    protected void ResistPath(List<BattleTile> path, BattleTile? currentTile)
    {
        foreach (BattleTile? tile in path.Append(currentTile))
        {
            // Skips a missing current tile and tiles already lit, so calls for overlapping paths
            // add up.
            if (tile == null || m_TutorialTileMaskDic.ContainsKey(tile))
                continue;
            SimpleMesh mask = m_Owner.TileMaskPool.pop()!;
            mask.Object.SetParent(tile.Object, false);
            mask.Pose.Position = Vector3.Zero;
            mask.Object.AllBelow<BattleTile.BattleTileEmphasize>()[0].Pose.WorldPosition = tile.Pose.WorldPosition with { Z = BattleMap.MarkDepth };
            m_TutorialTileMaskDic.Add(tile, mask);
        }
        BattleCamera.Mask(true);
    }

    protected void CancelPath()
    {
        // Works with nothing lit as well, so Matches and Release can both call it for the same
        // path.
        foreach (SimpleMesh mask in m_TutorialTileMaskDic.Values)
            m_Owner.TileMaskPool.push(mask);
        m_TutorialTileMaskDic.Clear();
        BattleCamera.Mask(false);
    }

    // ---- who takes part

    protected static BattleCharacter ActivePlayerObject(int id, int x, int y, int forcedSpeed)
    {
        BattleCharacter placed = Placement.ActivePlayerObject(id, x, y);
        placed.Status.SettingForcedValue(eSTATUS.eSPEED, forcedSpeed);
        return placed;
    }

    protected static void ActiveEnemyObject(int id, int x, int y, int forcedHP, int forcedArmor, int forcedSpeed)
    {
        BattleStatus status = new(CharacterInfoManager.Instance.GetCharacterInfo(id)!.GetCharacterStatInfo(1));
        status.UpdateStatus(true);
        BattleCharacter placed = ObjectFactory.ActiveTestMonster(id, status, x, y, BattleObject.DEFAULT_MONSTER_GROUP)!;
        placed.SetDirection(eOBJECT_DIR.eDIR_LEFT, false);
        placed.Status.SettingForcedValue(eSTATUS.eHP, forcedHP);
        placed.Status.SettingForcedValue(eSTATUS.eARMOR, forcedArmor);
        placed.Status.SettingForcedValue(eSTATUS.eSPEED, forcedSpeed);
        // Comes last, because MaxHP has to be read after the forced HP is in.
        placed.Status.CurrentHP = placed.Status.MaxHP;
    }

    protected static BattleSkillBase? AddBattleSkill(BattleObject targetObj, int skillID, int skillLevel) => targetObj.Kit.Learn(skillID, skillLevel);
}
