using static Cairnwake.Game.BattleTile.BattleTileEmphasize;

namespace Cairnwake.Game;

/// <summary>
/// The player looks at somebody closely: the camera comes near, the map is dark but for how far he gets, and a page tells all
/// about him. A tap on another one looks at that one. The page's own button leads back.
/// </summary>
public sealed class StateDetail(BattleCharacter owner) : StateCharacterBase(eSTATE.eDETAIL, owner)
{
    // The one looked at stands beside the page, in the middle of what that leaves free.
    const float BesidePage = 168.5f, AboveFeet = 30;

    BattleObject? selectedObject, provokeObject;

    static BattleMapManager Map => BattleMapManager.Instance;
    static BattleHud Hud => PlayManager.Instance.Hud;

    /// <summary>Whom to show first; otherwise that is the acting unit.</summary>
    public BattleObject? InitTarget { get; set; }

    protected override void Init() => Refresh();

    public override bool Refresh()
    {
        selectedObject = null;
        MarkProvoker(null);
        if (m_Character.SelectedStrengthSkill is { } charge)
        {
            charge.StrengthMode = false;
            m_Character.SelectedStrengthSkill = null;
            m_Character.SetAnimation(m_Character.DefaultIdleAniName, true);
        }
        BattleCamera.Mask(true);
        Hud.SetActiveBottomBar(false);
        BattleObject.SetActiveSelectMark(false, null);
        SettingDetailInfo(InitTarget.Alive() ?? m_Character);
        PlayManager.Instance.UpdateTutorialSituation(eTUTORIAL_SITUATION.eTOUCH_CHARACTER_DETAIL_OPEN, null);
        return true;
    }

    /// <summary>Somebody else, or nobody any more.</summary>
    public void SettingDetailInfo(BattleObject? target)
    {
        if (target == selectedObject && target != null)
            return;
        if (selectedObject.Alive() is { } before && before.IsAlive())
        {
            BattleObject.SetActiveSelectMark(false, null);
            if (before.Marks.HidesBar)
                before.UI_SimpleCharInfo?.SetActive(false);
            else
                before.UI_SimpleCharInfo?.Refresh();
            Map.OffEmphasizeTiles();
        }
        selectedObject = null;
        if (target == null || !target.IsAlive())
            return;
        selectedObject = target;
        BattleObject.SetActiveSelectMark(true, target);
        SoundManager.PlayUi("se_button");
        if (target.Marks.HidesBar)
            target.UI_SimpleCharInfo?.SetActive(true);
        target.UI_SimpleCharInfo?.Refresh(PlayManager.eSIMPLE_INFO.eLEVEL3);
        SettingMoveEmphasizeTiles(target, target.Status.AP);
        MarkProvoker(target.StatusEffectMachine.CurrentStatusEffect is { Type: eSTATUS_EFFECT.ePROVOKE } anger ? anger.Caster : null);
        Hud.ShowDetail(target);
        Hud.OffEmphasizeEffect();
        BattleCamera.Zoom(DungeonCamera.DETAIL_INFO_ORTHO_SIZE, 0);
        BattleCamera.JumpTo(target.CameraFocus
            + new Vector2(BesidePage * BattleCamera.OrthoSize / DungeonCamera.DEFAULT_ORTHO_SIZE, target.CheckMonsterType(eBATTLE_MONSTER_TYPE.eGR_BOSS) ? 0 : AboveFeet));
    }

    /// <summary>Whoever provoked the one who is shown, and is all that this one goes for.</summary>
    void MarkProvoker(BattleObject? provoker)
    {
        if (provokeObject.Alive() is { } before && before.IsAlive())
            before.SetActiveMoveMark(BattleObject.eMOVE_MARK.eNONE, null, false);
        provokeObject = provoker;
        if (provoker != null && provoker.IsAlive())
            provoker.SetMoveMarkColor(BattleObject.eMOVE_MARK.eATK, provoker.CurrentTile);
    }

    /// <summary>How far he gets, as the crow flies; a foe who has seen nobody yet shows how far he sees.</summary>
    static void SettingMoveEmphasizeTiles(BattleObject target, int range)
    {
        if (target.CurrentTile.Alive() is not { } middle || Map.BattleMap.Alive() is not { } map)
            return;
        bool foe = target.Group != BattleObject.PLAYER_GROUP;
        List<BattleTile> tiles = foe && target is BattleCharacter { AIMachine.IsSearching: true } ? map.GetSightList(middle, AIBase.MONSTER_SIGHT) : map.GetTileByDist(middle, range);
        Map.OffEmphasizeTiles();
        Map.OnEmphasizeTilesAnimation(middle, [.. tiles.Union([middle])], foe ? EMPHASIZE_RED : EMPHASIZE_BLUE, false);
    }

    public override bool Message(string message, object? value = null)
    {
        if (message != "BattleObject" || value is not BattleObject target)
            return false;
        SettingDetailInfo(target);
        return true;
    }

    protected override void OnTouchEnd(BattleTile? tile, bool tapped)
    {
        if (tapped && Meant(tile)!.m_BattleObject.Alive() is BattleCharacter target && target.IsAlive() && target.IsShowableDetailInfo()
            && PlayManager.Instance.UpdateTutorialSituation(eTUTORIAL_SITUATION.eNONE, null))
            SettingDetailInfo(target);
    }

    /// <summary>Back to the acting unit, however this ends.</summary>
    protected override void Release()
    {
        PlayManager.Instance.DetailMode = false;
        InitTarget = null;
        SettingDetailInfo(null);
        MarkProvoker(null);
        BattleObject.SetActiveSelectMark(true, m_Character);
        Hud.SettingBehaviorBar(m_Character, false);
        Hud.ShowDetail(null);
        BattleCamera.Mask(false);
        BattleCamera.ShowTurn(m_Character, 0);
    }
}
