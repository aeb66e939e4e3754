/*
 * Handles the small battle buttons, whose m_eButtonType decides what a touch does and which face
 * is drawn. A touch passes the guards in Clicked and goes on to Action, which changes a mode in
 * PlayManager, saves it through OptionManager and repaints. The modes live in PlayManager and not
 * here, so Refresh can redraw a button from them when it is enabled. The pause button also runs
 * Update_C, where the back key goes through GoBack and, with nothing left to close, ends in
 * Clicked like a touch.
 */
using static Cairnwake.Game.BattleModeBase.eMODE;
using static Cairnwake.Game.SkillAim;

namespace Cairnwake.Game;

/// <summary>
/// A small button of a battle. What it switches holds at once and is kept for the next battle. That of the pause also hears
/// the back key, and lets the battle rest when the player comes back to the window.
/// </summary>
public sealed class UI_Battle_Button : Component
{
    /// <summary>
    /// The numbers matter: Created builds text keys from them, such as BATTLE_BUTTON_2_NAME for
    /// eSPEED, so a value put in between would shift the explanations.
    /// </summary>
    public enum eTYPE { eOPTION, eAUTO, eSPEED, eDETAIL, eSTAGE_AUTO }

    public eTYPE m_eButtonType;

    /// <summary>The face, which shows what is switched on.</summary>
    [FromLayout(Optional = true)] public Picture? BG, BG2;

    [FromLayout(Optional = true)] internal Picture? iconLock;

    static PlayManager Battle => PlayManager.Instance;
    static UICamPanel Hud => UIManager.Instance.UICamPanel!;

    /// <summary>Between players.</summary>
    internal static bool IsMatch => Battle.IsBattleMode(eARENA) || Battle.IsBattleMode(eFRIENDSHIP_MATCH);

    /// <summary>What has to be won before heroes may play by themselves.</summary>
    static StageInfo? BeforeAuto => WorldMapManager.Instance.GetStageInfo(OpeningStage.AutoPlay) is { grade: < 1 } stage ? stage : null;

    protected override void Created()
    {
        if (m_eButtonType is not (eTYPE.eAUTO or eTYPE.eSPEED or eTYPE.eDETAIL))
            return;
        TextManager texts = TextManager.Instance;
        string key = $"BATTLE_BUTTON_{(int)m_eButtonType}";
        // The texts are looked up when the explanation is asked for, but the key is fixed here, so
        // m_eButtonType has to be set before.
        Object.Add<HoldToExplain>().Explain = () => Hud.Explain(texts.GetClientText($"{key}_NAME"), texts.GetClientText($"{key}_DESC"));
    }

    protected override void Enabled()
    {
        Refresh();
        if (m_eButtonType != eTYPE.eOPTION)
            return;
        World.FocusChanged += Rest;
        Run(Update_C());
    }

    protected override void Disabled() => World.FocusChanged -= Rest;

    static void Rest(bool isBack)
    {
        if (isBack)
            Hud.OnPause();
    }

    public void Refresh()
    {
        // Types other than eAUTO hand over DoubleSpeed, which SettingBG draws for eSPEED and
        // ignores for the rest.
        SettingBG(m_eButtonType == eTYPE.eAUTO ? Battle.AutoMode : Battle.DoubleSpeed);
        if (m_eButtonType != eTYPE.eDETAIL)
            return;
        // The mode counts from 0 and the pictures from 1, so mode 2 shows Btn_Battle_Eye3.
        BG!.Image = $"Btn_Battle_Eye{(int)Battle.SimpleInfoMode + 1}";
        foreach (BattleObject unit in TurnManager.Instance.TurnObjectList)
            if (unit != null && unit.UI_SimpleCharInfo is { Active: true } bar)
                bar.Refresh();
    }

    public void SettingBG(bool bOn)
    {
        if (m_eButtonType == eTYPE.eAUTO)
        {
            // The stage is looked at just while automatic play is off; a mode that is on is drawn
            // without grey or lock.
            bool isLocked = !bOn && BeforeAuto is not null;
            BG!.Image = bOn ? "Btn_Battle_Auto_on" : "Btn_Battle_Auto_off";
            (BG.Grey, BG.Colour) = (isLocked, isLocked ? ColorPalette.MoveAPGrayColor : Colour.White);
            iconLock.Alive()?.Object.Active = isLocked;
        }
        else if (m_eButtonType == eTYPE.eSPEED)
            BG2!.Image = bOn ? "Btn_Battle_Speed3" : "Btn_Battle_Speed2";
    }

    // ---- a touch

    protected override void Clicked()
    {
        bool repeats = Battle.autoSetting.RepeatStage;
        // While a stage repeats, just eSTAGE_AUTO answers, since && binds tighter than ||. GoBack
        // comes through here too, so these guards also hold for a pause by the back key.
        if (Battle.IsFirstBattle || Hud.IsStageTutorial || repeats && m_eButtonType != eTYPE.eSTAGE_AUTO || m_eButtonType == eTYPE.eAUTO && IsMatch)
            return;
        SoundManager.PlayUi("se_button");
        Action(m_eButtonType);
    }

    /// <summary>
    /// Plays no sound and repeats none of the guards of Clicked but that of RepeatStage for eAUTO;
    /// a direct caller has to see to the others.
    /// </summary>
    public void Action(eTYPE buttonType)
    {
        OptionManager options = OptionManager.Instance;
        switch (buttonType)
        {
            case eTYPE.eOPTION:
                Hud.OnPause();
                break;
            case eTYPE.eAUTO when !Battle.autoSetting.RepeatStage:
                // Just switching on is refused; switching off does not ask for the stage.
                if (!Battle.AutoMode && BeforeAuto is { } stage)
                {
                    Hud.SetNotiText($"{stage.GetTitle(true)} {TextManager.Instance.GetClientText("CODE_1376")}");
                    break;
                }
                SwitchAuto();
                // SwitchAuto may have left the mode as it was, so the value is read again and not
                // assumed to be flipped.
                options.Save("AutoMode", Battle.AutoMode, true);
                SettingBG(Battle.AutoMode);
                break;
            case eTYPE.eSPEED:
                Battle.DoubleSpeed = !Battle.DoubleSpeed;
                Battle.GoOnAtPace();
                options.Save(GlobalVariable.PLAYER_PREFS_DOUBLE_MODE, Battle.DoubleSpeed, true);
                SettingBG(Battle.DoubleSpeed);
                break;
            case eTYPE.eDETAIL:
                // Goes round 0, 1, 2: from 2 comes (2 + 1) % 3 = 0, whose notice is BATTLE_BARS_1.
                Battle.SimpleInfoMode = (PlayManager.eSIMPLE_INFO)(((int)Battle.SimpleInfoMode + 1) % 3);
                options.Save(GlobalVariable.PLAYER_PREFS_SIMPLEINFO_MODE, (int)Battle.SimpleInfoMode, true);
                Refresh();
                Hud.SetNotiText(TextManager.Instance.GetClientText($"BATTLE_BARS_{(int)Battle.SimpleInfoMode + 1}"));
                break;
            case eTYPE.eSTAGE_AUTO:
                Hud.BattleAutoSetting.InitStageAuto();
                // Asked of the Auto button itself, because SettingBG paints by the type of its own
                // button: called on this one, the mode would switch and no face would change. If
                // RepeatStage is on after InitStageAuto, the case for eAUTO does not match and
                // nothing is switched.
                if (Hud.BattleButtonSet1.Alive() is { } buttons)
                    buttons.Auto.Action(eTYPE.eAUTO);
                break;
        }
    }

    // ---- automatic play

    /// <summary>A hero who was about to act begins his turn anew. Whoever is on his way to use a skill goes on, and nothing is switched.</summary>
    static void SwitchAuto()
    {
        BattleObject? acting = TurnManager.Instance.CurrentTurnObject;
        bool begins = false;
        // Null, for a unit that is gone or not playable, matches no case: the mode is switched and
        // no turn begins again.
        switch (acting.Alive() is { Playable: true } hero ? hero.StateMachine.CurrentState : null)
        {
            case StateTurn turn:
                // The move is cancelled before the behaviour is read, so this happens even when
                // the switch is then given up.
                turn.CancelMove(true);
                if (turn.CharacterBehavior == eCHAR_BEHAVIOR.eUSE_SKILL)
                    return;
                begins = true;
                break;
            case StateSkill { eSelectState: eSELECT_STATE.eTILE or eSELECT_STATE.eAREA } or StateLeaderSkill { IsChoosing: true }:
                begins = true;
                break;
        }
        // Switched before BeginAnew, so that what starts there meets the new mode.
        Battle.AutoMode = !Battle.AutoMode;
        if (begins)
            BeginAnew(acting!);
        if (Battle.AutoMode)
            Hud.SetActiveBottomBar(false);
        else if (begins)
        {
            Hud.SettingBehaviorBar(acting as BattleCharacter, false);
            BattleCamera.ShowTurn(acting!, 0.2f); // he may stand where his buttons are now
        }
    }

    static void BeginAnew(BattleObject acting)
    {
        acting.CancelStrengthSkill();
        acting.SelectedSkill = null;
        // By way of eIDLE, so that eTURN is entered from another state even by someone who was in
        // it. SettingTurn comes last, when the new turn stands, and is left out for a unit without
        // an AI.
        acting.ChangeState(StateBase.eSTATE.eIDLE);
        acting.ChangeState(StateBase.eSTATE.eTURN);
        acting.GetAI<AIBase>()?.SettingTurn();
    }

    // ---- the back key

    Steps Update_C()
    {
        while (true)
        {
            if (World.Touches.WasReleased(Key.Back) && !Battle.IsFirstBattle)
                GoBack();
            yield return Wait.Frame;
        }
    }

    /// <summary>Closes what lies on top; when there is nothing, the battle rests.</summary>
    void GoBack()
    {
        UIManager hub = UIManager.Instance;
        // One press closes one thing, in the order of these tests. An empty branch means that the
        // call in its condition has already dealt with the key.
        if (DialogManager.Instance.BackKey())
        {
        }
        else if (Hud.IsBattleMoveModeActive())
        {
            Hud.BattleMoveMode.Object.Active = false;
        }
        else if (hub.CloseTopmost())
        {
        }
        else if (Battle.OnPause)
        {
            Hud.ClosePauseMenu();
        }
        else if (Hud.IsCharacterDetailInfoActive())
        {
            // With the details open the key does not go on to the pause: if whoever has the turn
            // is not in eDETAIL, the press has no effect.
            if (TurnManager.Instance.CurrentTurnObject.Alive() is { CurrentStateType: StateBase.eSTATE.eDETAIL } looking)
            {
                SoundManager.PlayUi("se_button");
                looking.ChangeState(StateBase.eSTATE.eTURN);
            }
        }
        else
        {
            Clicked();
        }
    }
}
