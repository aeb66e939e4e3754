namespace Cairnwake.Game;

/// <summary>
/// The order in which a skill is used: the announcement, its cost, the camera on its owner, casting, the owner's clip
/// until it strikes, and then what the skill does. Whoever waits for a use waits until nobody flies, slides or dies any more.
/// </summary>
static class SkillUse
{
    /// <summary>The cue of a clip at the moment in which the skill strikes.</summary>
    const string Strikes = GlobalVariable.STR_EVENT_EXERCISE_SKILL;

    public static Steps Active(BattleSkillBase skill, List<BattleTile> skillArea)
    {
        if (skillArea is not { Count: > 0 } || skill.Info.Type != Skill.eTYPE.eACTIVE || skill.Info.Usage == Skill.eUSAGE.eNONE)
            yield break;
        BattleObject owner = skill.Owner;
        int life = owner.ObjectCreateNum;
        PlayManager battle = PlayManager.Instance;

        BattleObject.OnOffAllHPBar(false);
        battle.UpdateSituation(eSITUATION.eUSING_SKILL_BEFORE, owner, new SituationArgs { BattleSkill = skill });
        List<BattleTile> area = [.. skillArea];
        if (skill.Info.Usage == Skill.eUSAGE.eTARGET)
            owner.LookAt(SkillLooks.GetCenterVector2(area));
        HistoryManager.Instance.AddHistory(skill);
        skill.SettingCooldownTime();
        skill.UseAP();

        BattleCamera.ShowCasting(owner, area, skill.IsSeenAlone);
        battle.Hud.Darken(skill.m_SkillBgColor);
        battle.Hud.StartSkillTitleAni(skill.Info.Name);
        yield return skill.CastingDirecting(skillArea);

        if (skill.StartLoopingAnimation())
            yield return TurnManager.Instance.Run(ClipOrCue(owner, Strikes));
        yield return Wait.Game(0.1f);

        skill.UseSkillCameraMove(area);
        BattleMapManager.Instance.OffEmphasizeTiles();
        yield return Wait.Game(0.1f);
        if (IsThere()) // who fell while he cast strikes nobody
            yield return TurnManager.Instance.Run(skill.UseSkillBase_C(area));
        yield return Wait.Game(1.5f);
        while (TurnManager.Instance.HasWaitObject())
            yield return Wait.Frame;

        battle.Hud.Lighten();
        battle.UpdateSituation(eSITUATION.eUSING_SKILL_AFTER, owner, new SituationArgs { BattleSkill = skill });
        if (IsThere())
            owner.SetAnimation(owner.DefaultIdleAniName, true);
        BattleObject.OnOffAllHPBar(true);
        if (owner != null && owner.ObjectCreateNum == life)
            owner.UsableSkillCount--;

        // One who died of his own skill may stand elsewhere as somebody else by now.
        bool IsThere() => owner != null && owner.ObjectCreateNum == life && owner.IsAlive();
    }

    /// <summary>A neutral character's use costs nothing and has no cooldown but what the skill itself sets.</summary>
    public static Steps Neutral(BattleSkillBase skill)
    {
        yield return TurnManager.Instance.Run(skill.StartNPCSkillAnimation_C());
        yield return TurnManager.Instance.Run(ClipOrCue(skill.Owner, Strikes));
        yield return TurnManager.Instance.Run(skill.NPCSkillBase_C());
        yield return Wait.Game(1.5f);
    }

    /// <summary>Ends with the owner's clip, as soon as the clip gives the cue, or when he has left the map.</summary>
    public static Steps ClipOrCue(BattleObject owner, string awaited)
    {
        bool struck = false;
        owner.m_Skel.AddEvent(Hear);
        // Whoever stands about goes on breathing as soon as a clip is over.
        bool loops = owner.m_Skel.AnimationLoop;
        while (!struck && owner != null && owner.Object.Active && !owner.m_Skel.IsCompleteAnimation() && owner.m_Skel.AnimationLoop == loops)
            yield return Wait.Frame;
        if (owner != null)
            owner.m_Skel.RemoveEvent(Hear);

        void Hear(Playback playing, Cue cue) => struck |= cue.Name == awaited;
    }
}
