using static Cairnwake.Game.BattleObject;
using static Utils.eBATTLE_OBJECT_TYPE;

namespace Cairnwake.Game;

// What is lit up on the map in a turn: how far somebody gets, whom the way meets, and where it leads.
partial class StateTurn
{
    static readonly PerWorld<StandingEffect> cursor = new(() => new());

    /// <summary>About whom the player wants to know more, and where he stood.</summary>
    BattleObject? selectedObject;
    BattleTile? selectedTile;

    // ---- looking at somebody

    /// <summary>Shows how far somebody on a tile gets, and all about him the second time. Any other tile goes back to the acting unit.</summary>
    public void SettingSimpleInfo(BattleTile? tile, bool IsPvpFaceClick)
    {
        if (Battle.IsFirstBattle)
            return;
        BattleObject? before = selectedObject.Alive(), touched = tile == null ? null : tile.m_BattleObject.Alive();
        bool again = before != null && touched == before && tile == selectedTile;
        Deselect();
        if (touched != null && (again || touched == m_Character && IsPvpFaceClick && before == null))
        {
            Message(GlobalVariable.STR_MSG_DETAIL_MODE, touched);
            return;
        }
        Map.OffEmphasizeTiles();
        if (touched == null || touched == m_Character || touched.ObjectType != eBATTLE_OBJECT_CHARACTER || !touched.IsAlive())
        {
            m_Character.SettingMovableEmphasize();
            return;
        }
        (selectedObject, selectedTile) = (touched, tile);
        touched.SetActiveMoveMark(touched.Marks.DefaultSimpleInfo || touched.IsPlayerside(true, true) ? eMOVE_MARK.eCHAIN : eMOVE_MARK.eATK, tile, true);
        if (touched.Marks.HidesBar)
            touched.UI_SimpleCharInfo?.SetActive(true);
        SoundManager.PlayUi("se_button");
        if (touched is BattleCharacter { AIMachine.IsSearching: true })
            Hud.TellOnce("BATTLE_UNAWARE");
        else if (touched.RandomObjType == eRANDOM_OBJECT_TYPE.eGOBLIN && Battle.IsBattleMode(BattleModeBase.eMODE.eSTAGE))
            Hud.SetNotiText(TextManager.Instance.GetClientText("BATTLE_SACK"));
        else if (touched.IsBoss())
            Hud.TellNewcomer("BATTLE_LOOK_CLOSER");
        List<BattleTile> prepared = [.. touched.m_MyBattleSkills.SelectMany(skill => skill.Prepared)];
        SettingMoveEmphasizeTiles(tile!, touched.Status.AP, true, false, prepared.Count > 0);
        Map.SkillEmphasizeTiles(true, prepared, BattleTile.BattleTileEmphasize.EMPHASIZE_RED_SKILL, true, false);
    }

    void Deselect()
    {
        if (selectedObject.Alive() is { } before && before.IsAlive())
        {
            before.SetActiveMoveMark(eMOVE_MARK.eDEACTIVE, selectedTile, false);
            if (before.Marks.HidesBar)
                before.UI_SimpleCharInfo?.SetActive(false);
        }
        (selectedObject, selectedTile) = (null, null);
    }

    /// <summary>How far the acting unit would get from a tile. For a foe on it that is red; one who has seen nobody yet shows how far it sees.</summary>
    public void SettingMoveEmphasizeTiles(BattleTile stdTile, int currentAP, bool bCheckEnemyColor, bool bAni, bool bAlphaColor)
    {
        if (Battle.MayShowReach && Map.BattleMap.Alive() is { } map)
        {
            BattleObject? foe = bCheckEnemyColor && stdTile.m_BattleObject.Alive() is { } there && there.Group != PLAYER_GROUP ? there : null;
            List<BattleTile> reach = foe.Alive() is BattleCharacter { AIMachine.IsSearching: true }
                ? map.GetSightList(stdTile, AIBase.MONSTER_SIGHT)
                : [.. map.GetMovableTileDic(m_Character, stdTile, currentAP, true, false, false).Keys];
            if (!reach.Contains(stdTile))
                reach.Add(stdTile);
            string colour = foe == null ? BattleTile.BattleTileEmphasize.EMPHASIZE_BLUE : BattleTile.BattleTileEmphasize.EMPHASIZE_RED;
            Map.OffEmphasizeTiles();
            if (bAni)
                Map.OnEmphasizeTilesAnimation(stdTile, reach, colour, bAlphaColor);
            else
                Map.EmphasizeTiles(true, reach, colour, false, bAlphaColor);
            ArrowMove.RefreshAll(IsMovable());
        }
        RefreshMoveMarksColor();
    }

    // ---- whom the way meets

    /// <summary>Marks those whom the way would strike, and the allies through whom it goes.</summary>
    void SettingScaleInMovePathObject(IEnumerable<BattleTile> path, bool bSetting, bool bSettingChain)
    {
        foreach (BattleTile tile in path)
            if (Met(tile).Alive() is { } met)
            {
                bool friend = m_Character.IsTeam(met);
                met.SetActiveMoveMark(friend ? eMOVE_MARK.eCHAIN : eMOVE_MARK.eATK, tile, bSetting);
                if (friend && bSettingChain && met.IsPlayerside(false, false) && !m_Character.IsNPC())
                    met.UI_SimpleCharInfo?.SetAcitveChainComboEffect(bSetting);
                if (met.Marks.HidesBar)
                    met.EnableSimpleInfo = bSetting;
            }
    }

    /// <summary>Grey while the way can't end where it does.</summary>
    void RefreshMoveMarksColor()
    {
        bool movable = IsMovable();
        foreach (BattleTile tile in m_Character.MovePath)
        {
            if (Met(tile).Alive() is not { } met)
                continue;
            eMOVE_MARK before = met.Marks.MoveMarkEffectType, now = !movable ? eMOVE_MARK.eDEACTIVE : m_Character.IsTeam(met) ? eMOVE_MARK.eCHAIN : eMOVE_MARK.eATK;
            met.SetMoveMarkColor(now, tile);
            if (now == eMOVE_MARK.eCHAIN && before != now || now == eMOVE_MARK.eATK && before == eMOVE_MARK.eDEACTIVE)
                SoundManager.Instance.PlayES("BattleUISound", "se_select", false, 0.05f);
        }
    }

    /// <summary>Who stands in the way, but for traps, which aren't to be noticed, and what belongs to the own side.</summary>
    BattleObject? Met(BattleTile tile) =>
        tile.m_BattleObject.Alive() is { } met && met != m_Character && met.ObjectType is not (eBATTLE_OBJECT_TRAP or eBATTLE_OBJECT_MOVE_TRAP)
        && !(met.ObjectType == eBATTLE_WEEKDUNGEON_STATUE && met.Group == m_Character.Group) ? met : null;

    // ---- where it leads

    void OnHeadMark() => MoveHeadMarkEffect.Instance.Show(m_Character.CurrentTile!, m_Character.MovePath);

    static void OffHeadMark() => MoveHeadMarkEffect.Instance.Off();

    /// <summary>The way is accepted and waits for a touch.</summary>
    static void OnCursorEffect(BattleTile tile) => cursor.Value.Show("eff_tile_line_buff", tile.GetMarkPos());

    static void OffCursorEffect() => cursor.Value.Off();

    static void SettingBehaviorUI(bool bActive, bool bActiveMoveModeButton)
    {
        Hud.SetActiveBottomBar(bActive);
        Hud.SetActiveMoveModeButton(bActiveMoveModeButton);
    }
}
