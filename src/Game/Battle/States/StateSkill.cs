namespace Cairnwake.Game;

/// <summary>Uses the skill that was chosen. Automatic play has aimed it already, and only shows for a moment whom it will reach.</summary>
public sealed class StateSkill(BattleCharacter owner) : StateCharacterBase(eSTATE.eSKILL, owner)
{
    Routine? choosing;

    protected override void Init()
    {
        PlayManager.Instance.Hud.StartCombo(m_Character);
        if (m_Character.SelectedSkill is not { Info.Type: Skill.eTYPE.eACTIVE } skill)
        {
            m_Character.ChangeState(eSTATE.eTURN);
            return;
        }
        BattleMapManager.Instance.OffEmphasizeTiles();
        BattleObject.SetActiveSelectMark(false, null);
        choosing = m_Character.Run(OnSkill_C(skill));
    }

    Steps OnSkill_C(BattleSkillBase skill)
    {
        bool aimed = skill.Info.Usage == Skill.eUSAGE.eTARGET;
        if (!aimed)
            skill.TouchedTile = m_Character.CurrentTile;
        List<BattleTile> area = skill.GetSkillArea(skill.TouchedTile, aimed ? skill.SelectedAreaIndex : 0);
        if (skill.Info.Usage != Skill.eUSAGE.eNONE)
        {
            BattleMapManager.Instance.OnSkillEmphasizeTilesAnimation(skill.TouchedTile!, area, skill.Info.GetEmphasizeTileSpriteName(), false);
            skill.SettingMoveMark(area);
            yield return Wait.Game(0.5f);
            skill.ReleaseMoveMark();
        }
        PlayManager.Instance.Hud.HideWeakPoints();
        TurnManager.Instance.UseSkillDirecting(m_Character, skill.UseSkill_C(area));
    }

    protected override void Release()
    {
        choosing?.Stop();
        m_Character.SelectedSkill?.ReleaseMoveMark();
        m_Character.SelectedSkill = null;
        BattleMapManager.Instance.OffEmphasizeTiles();
        PlayManager.Instance.Hud.HideWeakPoints();
        PlayManager.Instance.Hud.EndCombo();
        BattleObject.SetActiveSelectMark(true, m_Character);
    }
}

/// <summary>The player looks at somebody closely.</summary>
public sealed class StateDetail(BattleCharacter owner) : StateCharacterBase(eSTATE.eDETAIL, owner);

/// <summary>The leader's own skill is aimed and used.</summary>
public sealed class StateLeaderSkill(BattleCharacter owner) : StateCharacterBase(eSTATE.eLEADER_SKILL, owner);
