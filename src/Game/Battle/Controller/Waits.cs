namespace Cairnwake.Game;

/// <summary>
/// Whom nobody goes on before: those who still slide, fly or fall. Between two of its actions, the acting unit also waits here for
/// whoever rises again, and for a boss whose death is still to be seen.
/// </summary>
sealed class Waits(TurnManager turns)
{
    readonly List<BattleObject> m_ListWaitObj = [];

    static PlayManager Battle => PlayManager.Instance;

    public bool Any => m_ListWaitObj.Count > 0;

    public void Add(BattleObject obj)
    {
        if (!m_ListWaitObj.Contains(obj))
            m_ListWaitObj.Add(obj);
    }

    public void Remove(BattleObject obj) => m_ListWaitObj.Remove(obj);

    public bool Has(BattleObject obj) => m_ListWaitObj.Contains(obj);

    public void Clear() => m_ListWaitObj.Clear();

    /// <summary>In words for the log.</summary>
    public IEnumerable<string> Names => m_ListWaitObj.Select(unit => unit == null ? "somebody who is gone" : $"{unit.CharacterID} in {unit.CurrentStateType}");

    /// <summary>Nobody rises before he has been seen to fall: only then he is among the dead.</summary>
    public Steps Revive_C()
    {
        while (Any)
            yield return Wait.Frame;
        Battle.Fallen.ApplyReserveResurrectionInfos(true);
        yield return Wait.Game(1);
    }

    /// <summary>The acting unit goes on with what it was about to do.</summary>
    public Steps Revive_C(BattleObject acting, StateBase next)
    {
        acting.StateMachine.Next = next;
        yield return turns.Run(Revive_C());
        GoOn(acting, next, false);
    }

    public Steps BossDead_C(BattleObject acting, StateBase next)
    {
        acting.StateMachine.Next = next;
        BattleHud hud = Battle.Hud;
        bool bar = hud.IsBottomBarActive;
        if (bar)
            hud.SetActiveBottomBar(false);
        BattleCamera.HoldStill();
        yield return turns.Run(Battle.ApplyReserveBossDeadAnimation());
        if (Battle.CheckEndBattle())
        {
            acting.EndTurn(true);
            yield break;
        }
        BattleObject.SetActiveSelectMark(true, acting);
        GoOn(acting, next, bar);
    }

    /// <summary>Whom the player leads gets back the buttons that he had. In his turn he has them anyway, for automatic play may have been switched off meanwhile.</summary>
    static void GoOn(BattleObject acting, StateBase next, bool bar)
    {
        if (acting is BattleCharacter character && character.StateMachine.WaitsFor(next) && character.IsControllable()
            && (bar || next.State == StateBase.eSTATE.eTURN) && !Battle.Hud.IsBottomBarActive)
        {
            Battle.Hud.SettingBehaviorBar(character, false);
            BattleCamera.ShowTurn(character, 0.2f);
        }
        acting.StateMachine.GoOn(next);
    }
}
