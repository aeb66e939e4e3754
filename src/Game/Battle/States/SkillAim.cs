using static Cairnwake.Game.BattleTile.BattleTileEmphasize;

namespace Cairnwake.Game;

/// <summary>
/// The player aims a skill. One that works around its caster waits for a tap on its area. Any other one lights up where it
/// may be aimed; a tap there shows whom it would reach, and one more tap on the same tile means it. Nothing is spent before.
/// </summary>
public sealed class SkillAim(BattleCharacter caster, BattleSkillBase skill)
{
    /// <summary>How far the player has come: he looks for a tile, has one and sees its area, or has confirmed it.</summary>
    public enum eSELECT_STATE { eNONE, eTILE, eAREA, eDONE }

    readonly StandingEffect cursor = new();
    readonly List<BattleTile> touchableTileList = [];
    readonly List<BattleObject> seletedEnemyList = [];
    SortedDictionary<int, List<BattleTile>> touchableTileDic = [];
    BattleTile? selectedAreaTile;

    static PlayManager Battle => PlayManager.Instance;
    static BattleMapManager Map => BattleMapManager.Instance;

    public eSELECT_STATE eSelectState { get; private set; }

    /// <summary>The tiles on which it will act.</summary>
    public List<BattleTile> skillAreaTilesList { get; private set; } = [];

    bool IsAimed => skill.Info.Usage == Skill.eUSAGE.eTARGET;

    string AreaSprite => skill.Info.GetEmphasizeTileSpriteName();

    public void Begin()
    {
        if (skill.Info.IsAttackSkill())
            Battle.Hud.ShowWeakPoints(skill.GetAttackAttr());
        Battle.Hud.GrayScaleRestButton(true);
        Battle.Hud.RefreshLeaderSkill();
        if (IsAimed)
        {
            SettingTargetSkillEmphasizes();
            ShowTargets();
            eSelectState = eSELECT_STATE.eTILE;
            return;
        }
        (skill.TouchedTile, skill.SelectedAreaIndex) = (caster.CurrentTile, 0);
        skillAreaTilesList = skill.GetSkillArea(caster.CurrentTile, 0);
        Map.OnSkillEmphasizeTilesAnimation(caster.CurrentTile, skillAreaTilesList, AreaSprite, false);
        ShowBars(skillAreaTilesList);
        skill.SettingMoveMark(skillAreaTilesList);
        eSelectState = eSELECT_STATE.eAREA;
    }

    /// <summary>Lights up where it may be aimed, and all that it could reach from there.</summary>
    void SettingTargetSkillEmphasizes()
    {
        touchableTileDic = skill.GetTouchAreaDic(caster.CurrentTile);
        touchableTileList.AddRange(touchableTileDic.Values.SelectMany(tiles => tiles).Distinct());
        List<BattleTile> reach = [.. touchableTileDic.SelectMany(area => area.Value.SelectMany(tile => skill.GetSkillArea(tile, area.Key))).Distinct().Except(touchableTileList)];
        if (Battle.MayShowReach)
            Map.OnEmphasizeTilesAnimation(caster.CurrentTile, touchableTileList, reach, EMPHASIZE_YELLOW, AreaSprite, false, true);
        ShowBars(touchableTileList.Concat(reach));
    }

    /// <summary>Nobody whom it may be aimed at stays behind the buttons. Otherwise the view stands still, as somebody may be aiming already. In the first battle it is not the player's.</summary>
    void ShowTargets()
    {
        if (Battle.IsFirstBattle)
            return;
        foreach (BattleTile tile in touchableTileList.Where(tile => tile.m_BattleObject != null).OrderByDescending(tile => tile.GetMidPos().Y))
            BattleCamera.UncoverIfHidden(tile.GetMidPos(), caster);
    }

    /// <summary>Whether the skill works there. If not, a tap may be meant for somebody whose body hides that tile.</summary>
    public bool IsFor(BattleTile tile) => IsAimed
        ? touchableTileDic.Any(area => area.Value.Contains(tile) && skill.Info.CheckTargetConditions(caster, tile, skill.GetSkillArea(tile, area.Key), true))
        : skillAreaTilesList.Contains(tile);

    public void Tap(BattleTile tile)
    {
        if (eSelectState == eSELECT_STATE.eDONE)
            return;
        if (IsAimed ? eSelectState == eSELECT_STATE.eAREA && tile == selectedAreaTile : skillAreaTilesList.Contains(tile))
            Confirm(tile);
        else if (IsAimed && ClickTargetTile(tile))
            eSelectState = eSELECT_STATE.eAREA;
        else if (!(IsAimed ? touchableTileList : skillAreaTilesList).Contains(tile) && !Battle.IsFirstBattle)
            Battle.Hud.TellOnce("BATTLE_OUT_OF_REACH");
    }

    void Confirm(BattleTile tile)
    {
        if (IsAimed)
        {
            if (!MayDo(eTUTORIAL_SITUATION.eTOUCH_SKILL_AREA, tile))
                return;
            Map.OffEmphasizeTiles();
            Map.SkillEmphasizeTiles(true, skillAreaTilesList, AreaSprite, true, false);
        }
        else if (skill.Info.CheckAreaConditions(caster, skillAreaTilesList, true, true))
        {
            caster.LookAt(tile.GetMidPos());
        }
        else
        {
            Refuse(tile);
            return;
        }
        eSelectState = eSELECT_STATE.eDONE;
        End();
    }

    /// <summary>Aims at a tile, if there is something there that the skill is for.</summary>
    bool ClickTargetTile(BattleTile tile)
    {
        foreach ((int index, List<BattleTile> touchable) in touchableTileDic)
        {
            if (!touchable.Contains(tile))
                continue;
            List<BattleTile> area = skill.GetSkillArea(tile, index);
            if (tile.m_OtherObject.Alive()?.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_TREASURE || !skill.Info.CheckTargetConditions(caster, tile, area, true) || !skill.CheckTarget(tile))
            {
                Refuse(tile);
                continue;
            }
            if (!MayDo(eTUTORIAL_SITUATION.eTOUCH_SKILL_TILE, tile))
                continue;
            (selectedAreaTile, skillAreaTilesList) = (tile, area);
            (skill.TouchedTile, skill.SelectedAreaIndex) = (tile, index);
            caster.LookAt(tile.GetMidPos());
            Map.OffEmphasizeTiles();
            if (Battle.MayShowReach)
                Map.EmphasizeTiles(true, touchableTileList, EMPHASIZE_YELLOW, false, false);
            Map.SkillEmphasizeTiles(true, area, AreaSprite, true, false);
            skill.SettingMoveMark(area);
            cursor.Show(skill.Info.GetEmphasizeEffectName(), tile.GetMarkPos());
            return true;
        }
        return false;
    }

    static bool MayDo(eTUTORIAL_SITUATION step, BattleTile tile) => Battle.UpdateTutorialSituation(step, new() { Tile = tile });

    static void Refuse(BattleTile tile) => Battle.Hud.Say(tile, "DMG_FONT_NO_TARGET");

    /// <summary>Takes away what was shown for the choice, once it is made or given up.</summary>
    public void End()
    {
        skill.ReleaseMoveMark();
        cursor.Off();
        foreach (BattleObject unit in seletedEnemyList)
            if (unit != null && unit.IsAlive())
                unit.EnableSimpleInfo = false;
        seletedEnemyList.Clear();
    }

    /// <summary>Whoever could be hit shows how he is, where bars are hidden otherwise.</summary>
    void ShowBars(IEnumerable<BattleTile> area)
    {
        foreach (BattleTile tile in area)
            if (tile.m_BattleObject.Alive() is BattleCharacter { Marks.HidesBar: true } unit)
            {
                unit.EnableSimpleInfo = true;
                seletedEnemyList.Add(unit);
            }
    }
}
