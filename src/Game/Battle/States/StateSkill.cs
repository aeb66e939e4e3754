/*
 * Leads a chosen active skill from aiming to its use. Init decides whether the player must aim,
 * and OnSkill_C then either waits for SkillAim, which OnTouchEnd feeds with taps, or takes the
 * area that Aim works out. Both ways end by handing the skill's steps to the TurnManager. Release
 * stops a choice still under way and clears the marks and the selected skill.
 */
using static Cairnwake.Game.SkillAim;

namespace Cairnwake.Game;

/// <summary>
/// Uses the skill that was chosen, once the player has aimed it; whoever leaves before that has spent nothing. Automatic play
/// has aimed already, and only shows for a moment whom it will reach.
/// </summary>
public sealed class StateSkill(BattleCharacter owner) : StateCharacterBase(eSTATE.eSKILL, owner)
{
    Routine? choosing;
    SkillAim? aim;

    static BattleHud Hud => PlayManager.Instance.Hud;

    /// <summary>How far the player's choice is; none while nobody chooses.</summary>
    public eSELECT_STATE eSelectState => aim?.eSelectState ?? eSELECT_STATE.eNONE;

    protected override void Init()
    {
        aim = null;
        Hud.StartCombo(m_Character);
        if (m_Character.SelectedSkill is not { Info.Type: Skill.eTYPE.eACTIVE } skill)
        {
            m_Character.ChangeState(eSTATE.eTURN);
            return;
        }
        BattleMapManager.Instance.OffEmphasizeTiles();
        BattleObject.SetActiveSelectMark(false, null);
        // Must be set before the routine starts, which reads it at once to pick its branch. A
        // skill without a usage needs no aiming, so even a controllable unit takes the automatic
        // way.
        if (m_Character.IsControllable() && skill.Info.Usage != Skill.eUSAGE.eNONE)
            aim = new SkillAim(m_Character, skill);
        choosing = m_Character.Run(OnSkill_C(skill));
    }

    Steps OnSkill_C(BattleSkillBase skill)
    {
        List<BattleTile> area;
        if (aim is { } choice)
        {
            if (!Mishap.Let(skill, choice.Begin))
            {
                m_Character.ChangeState(eSTATE.eTURN);
                yield break;
            }
            // Taps move the choice on from OnTouchEnd; this loop only watches for the end of it.
            while (choice.eSelectState != eSELECT_STATE.eDONE)
                yield return Wait.Frame;
            area = choice.skillAreaTilesList;
            Hud.SetActiveBottomBar(false);
            Hud.OffEmphasizeEffect();
            BattleCamera.MayDrag(false);
        }
        else
        {
            if (Mishap.Ask(skill, () => Aim(skill), null) is not { } aimed)
            {
                m_Character.Rest(); // it would choose the same again
                yield break;
            }
            area = aimed;
            if (skill.Info.Usage != Skill.eUSAGE.eNONE)
            {
                yield return Wait.Game(0.5f);
                skill.ReleaseMoveMark();
            }
        }
        Hud.HideWeakPoints();
        // Handed over and not waited for, so stopping this routine in Release doesn't stop the
        // skill's own steps.
        TurnManager.Instance.UseSkillDirecting(m_Character, skill.UseSkill_C(area));
    }

    /// <summary>Automatic play has chosen the place; it only shows whom that reaches.</summary>
    List<BattleTile> Aim(BattleSkillBase skill)
    {
        bool aimed = skill.Info.Usage == Skill.eUSAGE.eTARGET;
        // Only a target skill brings its tile and area index along. Any other starts from the
        // unit's own tile with index 0.
        if (!aimed)
            skill.TouchedTile = m_Character.CurrentTile;
        List<BattleTile> area = skill.GetSkillArea(skill.TouchedTile, aimed ? skill.SelectedAreaIndex : 0);
        if (skill.Info.Usage != Skill.eUSAGE.eNONE)
        {
            BattleMapManager.Instance.OnSkillEmphasizeTilesAnimation(skill.TouchedTile!, area, skill.Info.GetEmphasizeTileSpriteName(), false);
            skill.SettingMoveMark(area);
        }
        return area;
    }

    protected override void OnTouchEnd(BattleTile? tile, bool tapped)
    {
        // A tile that suits the skill is taken as it was tapped; any other goes through Meant
        // first.
        if (tapped && aim is { } choice)
            Mishap.Let(choice, () => choice.Tap(choice.IsFor(tile!) ? tile! : Meant(tile)!));
    }

    protected override void Release()
    {
        // Stopped first, so that the routine can't go on to use the skill while its aim is being
        // cleared.
        choosing?.Stop();
        aim?.End();
        aim = null;
        m_Character.SelectedSkill?.ReleaseMoveMark();
        m_Character.SelectedSkill = null;
        BattleMapManager.Instance.OffEmphasizeTiles();
        Hud.GrayScaleRestButton(false);
        Hud.RefreshLeaderSkill();
        Hud.HideWeakPoints();
        Hud.EndCombo();
        Hud.OffEmphasizeEffect();
        BattleObject.SetActiveSelectMark(true, m_Character);
    }
}
