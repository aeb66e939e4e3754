using static Utils.eTUTORIAL_SITUATION;

namespace Cairnwake.Game;

// How the player leads a hero. What a finger does is settled where it comes down: on the hero, or on the end of his way, it
// draws; anywhere else it taps, or drags the map. In the basic mode a way that was drawn waits for one more tap.
partial class StateTurn
{
    // In pixels, so that no tile is missed when the finger is fast.
    const float FingerStep = 8;

    /// <summary>A finger that comes so far from who has no steps left wanted to lead him on.</summary>
    const float Pull = 40;

    /// <summary>A way is being set, from its first touch until it is walked or dropped.</summary>
    bool bDownPlayer;

    /// <summary>The way is accepted, and a tap starts the walk.</summary>
    bool bMoveCheck;

    /// <summary>The finger that is down draws, and was over this tile last.</summary>
    bool draws;
    BattleTile? lastSelectedTile;

    /// <summary>How far the finger that came down on a hero without steps has still to go until he is told so.</summary>
    float pull;

    static bool IsSimple => Battle.MoveMode == PlayManager.eMOVE_MODE.eSIMPLE;

    List<BattleTile> Path => m_Character.MovePath;

    BattleTile? PathEnd => Path.Count > 0 ? Path[^1] : m_Character.CurrentTile;

    void ForgetTouches()
    {
        bDownPlayer = bMoveCheck = draws = false;
        (lastSelectedTile, selectedObject, selectedTile) = (null, null, null);
    }

    /// <summary>Points of action for the way: those that a chosen charge needs are kept for it.</summary>
    int CalRemainCost() => Battle.RemainAP - (m_Character.SelectedStrengthSkill is { StrengthMode: true } charge ? charge.GetNeedAP() : 0);

    /// <summary>The way can end where it does.</summary>
    bool IsMovable() => Path.Count > 0 && (Path[^1].IsEmptyTile() || Path[^1] == m_Character.CurrentTile);

    static bool MayDo(Utils.eTUTORIAL_SITUATION step, TutorialArgs? about = null) => Battle.UpdateTutorialSituation(step, about);

    protected override void OnTouchBegin(BattleTile? tile)
    {
        draws = false;
        pull = 0;
        if (!IsTouchable)
            return;
        if (IsSimple && bDownPlayer)
            CancelMove(true);
        if (tile == null)
            return;
        if (tile == m_Character.CurrentTile && m_Character.EndMove)
            pull = Pull;
        if (tile == PathEnd && m_Character.IsMovable() && CalRemainCost() >= 0 && MayDo(eMOVE_CHARACTER_TOUCH_DOWN, new() { Tile = tile }))
            StartDrawing(tile);
        else if (tile.m_BattleObject.Alive() is { } somebody && somebody.IsShowableDetailInfo())
            MayDo(eTOUCH_CHARACTER_DETAIL_WAIT, new() { Character = somebody });
    }

    void StartDrawing(BattleTile tile)
    {
        if (Path.Count == 0)
        {
            SettingSimpleInfo(tile, false);
            if (m_Character.SelectedSkill is null)
                m_Character.SetAnimation(GlobalVariable.STR_ANI_MOVE1, false);
            SkillLooks.PlayBattleES("se_ready");
        }
        BattleCamera.MayDrag(false);
        m_Character.LastSelectedTile = lastSelectedTile = tile;
        bDownPlayer = draws = true;
        SettingBehaviorUI(false, !IsSimple);
        Battle.UpdateSituation(eSITUATION.eSTART_SETTING_MOVE_PATH, m_Character, null);
        OnHeadMark();
        Hud.ShowWeakPoints(m_Character.GetMoveAtkAttr());
    }

    protected override void OnTouchMove(TouchArgument touch)
    {
        if (pull > 0 && (pull -= touch.DeltaPosition.Length()) <= 0)
            Hud.SetNotiText(TextManager.Instance.GetClientText("BATTLE_NO_STEPS"));
        if (!draws)
            return;
        Vector3 moved = touch.DeltaPosition, from = touch.Position - moved;
        int steps = Math.Max(1, (int)(moved.Length() / FingerStep));
        for (int i = 1; i <= steps; i++)
            if (BattleCamera.TileAt(from + moved * i / steps).Alive() is { } tile && tile != lastSelectedTile)
                Draw(tile);
    }

    /// <summary>Leads the way on to a tile, or back from the last one.</summary>
    void Draw(BattleTile tile)
    {
        lastSelectedTile = tile;
        if (MayDo(eMOVE_CHARACTER_TOUCH_MOVE, new() { Tile = tile }))
        {
            bMoveCheck = false;
            (int steps, BattleTile end) = (Path.Count, PathEnd!);
            m_Character.AddPath(tile);
            if (Path.Count != steps)
                ShowWay(end, Path.Count > steps);
        }
        OnHeadMark();
        Battle.UpdateSituation(eSITUATION.eSETTING_MOVE_PATH, m_Character, new SituationArgs { Tile = tile });
    }

    void ShowWay(BattleTile endBefore, bool longer)
    {
        OffCursorEffect();
        if (longer)
            SettingScaleInMovePathObject([Path[^1]], true, true);
        else if (!Path.Contains(endBefore))
            SettingScaleInMovePathObject([endBefore], false, true);
        if (longer && Path.Count == 1)
            m_Character.LookAt(Path[0].GetMidPos());
        SoundManager.Instance.PlayES("BattleUISound", "se_select_tile", false, 0.05f);
        int cost = Path.Count == 0 ? 0 : BattleTile.GetMoveAPCostSum(m_Character, m_Character.CurrentTile, Path, false);
        SettingMoveEmphasizeTiles(PathEnd!, CalRemainCost() - cost, false, false, false);
        if (longer && !IsMovable() && !LeadsOn(PathEnd!, Path.Count > 1 ? Path[^2] : m_Character.CurrentTile!, CalRemainCost() - cost))
            Hud.SetNotiText(TextManager.Instance.GetClientText("BATTLE_NO_WAY_ON"));
    }

    /// <summary>From where somebody stands, a free tile can still be reached without turning back.</summary>
    bool LeadsOn(BattleTile from, BattleTile before, int points)
    {
        int left = points - Math.Max(1, from.GetMoveAPCost(m_Character));
        return left >= 0 && Map.Get4SideTileList(from).Exists(next => next != before && next.IsPassable()
            && (next.IsEmptyTile() || next == m_Character.CurrentTile || LeadsOn(next, from, left)));
    }

    protected override void OnTouchEnd(BattleTile? tile, bool tapped)
    {
        if (!IsTouchable)
            return;
        bool drawn = draws;
        draws = false;
        OffHeadMark();
        BattleCamera.MayDrag(true);
        if (drawn && IsSimple)
            OnTouchEnd_Simple();
        else if (drawn || tapped && bDownPlayer)
            OnTouchEnd_Basic(tile);
        else if (tapped && Meant(tile).Alive() is { } meant && (meant.IsEmptyTile() || meant.m_BattleObject.Alive() is BattleCharacter))
        {
            tile = meant;
            if (selectedObject == null && tile.IsEmptyTile() && tile.IsEmphasize() && m_Character.IsMovable())
                Hud.SetNotiText(TextManager.Instance.GetClientText("BATTLE_DRAW_WAY"));
            SettingSimpleInfo(tile, false);
        }
    }

    void OnTouchEnd_Simple()
    {
        if (IsMovable() && MayDo(eMOVE_CHARACTER_TOUCH_END))
        {
            StartWalk();
        }
        else
        {
            if (Path.Count > 0 && !IsMovable())
                TellWhyNot();
            CancelMove(true);
        }
        Battle.UpdateSituation(eSITUATION.eEND_SETTING_MOVE_PATH, m_Character, null);
    }

    /// <summary>Accepts the way, or starts the walk if it is accepted already.</summary>
    void OnTouchEnd_Basic(BattleTile? tile)
    {
        bool confirms = bMoveCheck && tile != null;
        bool may = MayDo(eMOVE_CHARACTER_TOUCH_END, new() { Confirms = confirms });
        if (Path.Count == 0)
        {
            CancelMove(true);
        }
        else if (confirms && may && IsMovable())
        {
            StartWalk();
            Battle.UpdateSituation(eSITUATION.eEND_SETTING_MOVE_PATH, m_Character, null);
        }
        else if (IsMovable())
        {
            bMoveCheck = true;
            OnCursorEffect(Path[^1]);
            BattleCamera.UncoverIfHidden(Path[^1].GetMidPos(), m_Character); // there the second click is to fall
        }
        else if (tile == PathEnd)
        {
            TellWhyNot();
        }
    }

    static void TellWhyNot() => Hud.SetNotiText(TextManager.Instance.GetClientText("CODE_1243"));

    void StartWalk()
    {
        Map.OffEmphasizeTiles();
        BattleObject.SetActiveSelectMark(false, null);
        SettingScaleInMovePathObject(Path, false, false);
        bDownPlayer = false;
        m_Character.ChangeState(eSTATE.eMOVE);
        m_Character.ClearMovePathArrow();
        BattleCamera.MayDrag(false);
    }

    /// <summary>Drops the way that is being set. The unit is as it was before.</summary>
    public void CancelMove(bool bSettingAni)
    {
        Hud.HideWeakPoints();
        OffHeadMark();
        OffCursorEffect();
        SettingScaleInMovePathObject(Path, false, true);
        m_Character.ClearMovePath();
        bMoveCheck = bDownPlayer = draws = false;
        if (bSettingAni)
        {
            Deselect();
            Map.OffEmphasizeTiles();
            m_Character.SettingMovableEmphasize();
            if (m_Character.SelectedSkill is null)
                m_Character.SetAnimation(m_Character.DefaultIdleAniName, true);
        }
        Battle.UpdateSituation(eSITUATION.eCANCEL_MOVE, m_Character, null);
        bool commands = m_Character.IsControllable() && m_Character.CurrentTile != null && m_Character.CurrentTile.m_OtherObject.Alive()?.ObjectType != eBATTLE_OBJECT_TYPE.eBATTLE_WEEKDUNGEON_PORTAL;
        BattleCamera.MayDrag(commands);
        if (commands)
            SettingBehaviorUI(true, false);
    }
}
