namespace Cairnwake.Game;

/// <summary>
/// Between two actions of a turn. Whom the player commands waits for touches, which are in StateTurn.Touches.cs, and for the
/// buttons of the battle's screens; all others decide at once and act half a second later. What it lights up on the map is
/// in StateTurn.Marks.cs.
/// </summary>
public sealed partial class StateTurn(BattleCharacter owner) : StateCharacterBase(StateBase.eSTATE.eTURN, owner)
{
    static PlayManager Battle => PlayManager.Instance;
    static BattleHud Hud => PlayManager.Instance.Hud;
    static BattleMapManager Map => BattleMapManager.Instance;

    /// <summary>What it has decided to do.</summary>
    public eCHAR_BEHAVIOR CharacterBehavior { get; private set; }

    public bool IsSettingBehavior { get; private set; }

    /// <summary>The player commands it.</summary>
    public bool IsTouchable { get; private set; }

    protected override void Init()
    {
        OffHeadMark();
        OffCursorEffect();
        Refresh();
    }

    public override bool Refresh()
    {
        ArrowMove.RefreshAll(true);
        ForgetTouches();
        IsSettingBehavior = false;
        CharacterBehavior = eCHAR_BEHAVIOR.eREST;
        m_Character.SettingMovableEmphasize();
        IsTouchable = m_Character.IsControllable();
        if (!IsTouchable)
        {
            SettingBehaviorUI(false, false);
            CharacterBehavior = m_Character.SettingBehavior();
            IsSettingBehavior = true;
            if (m_Character.MovePath.Count > 0)
                m_Character.LookAt(m_Character.MovePath[0].GetMidPos());
            Battle.GoOnAtPace(hurries: IsFarFromAll());
        }
        // Now, as a way that is drawn shows weaknesses where notices stand.
        else if (!Battle.IsFirstBattle && m_Character.m_MyBattleSkills.Exists(skill => skill.Info.Type == Skill.eTYPE.eSTRENGTH && skill.IsUsableActive(false)))
        {
            Hud.TellNewcomer("BATTLE_CHARGE_FIRST");
        }
        BattleCamera.Free(drag: IsTouchable, zoom: IsTouchable);
        StartUpdateCoroutine();
        Battle.CheckEndBattle();
        return true;
    }

    /// <summary>A foe of many, who does nothing but come nearer, doesn't come near yet, and steps onto nothing that waits for him. In a match all are watched.</summary>
    bool IsFarFromAll()
    {
        const int Near = 2;
        return CharacterBehavior != eCHAR_BEHAVIOR.eUSE_SKILL && m_Character.IsMonster() && !m_Character.IsBoss() && !Battle.IsPVPMode()
            && Path.TrueForAll(tile => tile.m_BattleObject.Alive() is not BattleObstacle && !tile.FieldEffect.CheckTarget(m_Character))
            && TurnManager.Instance.GetEnemyList(m_Character, false, true).TrueForAll(enemy =>
                BattleTile.CalDist(m_Character.CurrentTile, enemy.CurrentTile) > Near && Path.TrueForAll(tile => BattleTile.CalDist(tile, enemy.CurrentTile) > Near));
    }

    protected override Steps Update_C()
    {
        bool ends = IsTouchable && m_Character.IsRestAble();
        if (ends)
            SettingBehaviorUI(false, false); // nobody is to reach for a button that is the next one's a moment later
        yield return Wait.Game(0.5f);
        if (m_Character.IsControllable() && m_Character.IsRestAble())
        {
            m_Character.Rest();
            TurnManager.Instance.EndedByItself = true;
        }
        else if (!IsTouchable)
        {
            UpdateNP();
        }
        else if (ends)
        {
            SettingBehaviorUI(true, false);
        }
    }

    void UpdateNP()
    {
        switch (CharacterBehavior)
        {
            case eCHAR_BEHAVIOR.eMOVE:
                m_Character.ChangeState(eSTATE.eMOVE);
                break;
            case eCHAR_BEHAVIOR.eUSE_SKILL:
                m_Character.ChangeState(eSTATE.eSKILL);
                break;
            default:
                m_Character.Rest();
                break;
        }
        m_Character.ClearMovePathArrow();
    }

    public override bool Message(string message, object? value = null)
    {
        switch (message)
        {
            case GlobalVariable.STR_MSG_SIMPLE_MODE when value is BattleObject whom:
                SettingSimpleInfo(whom.CurrentTile, false);
                return true;
            case GlobalVariable.STR_MSG_DETAIL_MODE when value is BattleObject whom && m_Character.IsPlayerside(true, true) && m_Character.IsAlive():
                LookClosely(whom);
                break;
            case GlobalVariable.STR_MSG_CANCEL_MOVE:
            case GlobalVariable.STR_MSG_REFRESH_MOVE_MODE when IsTouchable:
                CancelMove(true);
                break;
        }
        return false;
    }

    void LookClosely(BattleObject whom)
    {
        Battle.DetailMode = true;
        ((StateDetail)m_Character.StateMachine.GetState(eSTATE.eDETAIL)!).InitTarget = whom;
        CancelMove(true);
        m_Character.ChangeState(eSTATE.eDETAIL);
    }

    protected override void Release()
    {
        if (bDownPlayer)
            SettingScaleInMovePathObject(m_Character.MovePath, false, true);
        Deselect();
        Hud.HideWeakPoints();
        Hud.SetActiveMoveModeButton(false);
        Map.OffEmphasizeTiles();
        OffHeadMark();
        OffCursorEffect();
        BattleCamera.MayZoom(false);
    }
}
