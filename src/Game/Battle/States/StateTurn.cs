namespace Cairnwake.Game;

/// <summary>
/// Between two actions of a turn. Whom the player commands waits for a touch (see <see cref="TurnTouches"/>); all others
/// decide at once and act half a second later.
/// </summary>
public sealed class StateTurn : StateCharacterBase
{
    public StateTurn(BattleCharacter owner) : base(eSTATE.eTURN, owner) { }

    /// <summary>What it has decided to do.</summary>
    public eCHAR_BEHAVIOR CharacterBehavior { get; private set; }

    public bool IsSettingBehavior { get; private set; }

    /// <summary>The player commands it.</summary>
    public bool IsTouchable { get; private set; }

    protected override void Init() => Refresh();

    public override bool Refresh()
    {
        ArrowMove.RefreshAll(true);
        IsSettingBehavior = false;
        CharacterBehavior = eCHAR_BEHAVIOR.eREST;
        m_Character.SettingMovableEmphasize();
        IsTouchable = m_Character.IsControllable();
        if (!IsTouchable)
        {
            PlayManager.Instance.Hud.SetActiveBottomBar(false);
            CharacterBehavior = m_Character.SettingBehavior();
            IsSettingBehavior = true;
            if (m_Character.MovePath.Count > 0)
                m_Character.LookAt(m_Character.MovePath[0].GetMidPos());
        }
        BattleCamera.Free(drag: IsTouchable, zoom: IsTouchable);
        StartUpdateCoroutine();
        PlayManager.Instance.CheckEndBattle();
        return true;
    }

    protected override Steps Update_C()
    {
        yield return Wait.Game(0.5f);
        if (m_Character.IsControllable() && m_Character.IsRestAble())
            m_Character.Rest();
        else if (!IsTouchable)
            UpdateNP();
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

    protected override void Release() => BattleMapManager.Instance.OffEmphasizeTiles();
}
