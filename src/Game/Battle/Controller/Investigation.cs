namespace Cairnwake.Game;

/// <summary>
/// A quest that wants something searched: whoever ends his turn on the tile beside it searches with the points of action that
/// he has left. Who begins wakes every monster.
/// </summary>
public sealed class Investigation(PlayManager battle)
{
    // Done by one alone, who neither went away nor was hurt.
    const int Alone = 221;

    BattleObstacle? thing;
    BattleObject? first;
    bool stillAlone;
    int progress;

    public void Clear() => (thing, first, stillAlone, progress) = (null, null, false, 0);

    /// <summary>There is something to be searched.</summary>
    public void SettingInvestigationValue(BattleObstacle investigateObs) =>
        (thing, first, progress, stillAlone) = (investigateObs, null, 0, Feats.May(Alone));

    /// <summary>Whoever was the first one walks away, or is hurt.</summary>
    public void Disturb(BattleObject who)
    {
        if (stillAlone && first == who)
            (first, stillAlone) = (null, false);
    }

    public void AddInvestigationValue(BattleObject investigator, int addValue)
    {
        if (stillAlone && first != null && first != investigator)
            (first, stillAlone) = (null, false);
        else if (stillAlone)
            first = investigator;
        if (addValue > 0 && thing != null)
            SkillLooks.ActivateEffect("eff_inquiry_search", "se_statue", thing.Position);
        if (progress < 1)
            battle.SearchedAllTarget(investigator);
        progress += addValue;
        if (battle.CurrentBattleMode.Alive() is not StageMode { CurrentStageTileInfo.MapQuestInfo: { } quest }
            || BattleMapManager.Instance.GetBattleTileList().Find(tile => tile.InvestigationPoint > 0).Alive() is not { } point)
            return;
        quest.ProceedInvestigateQuest(addValue);
        if (quest.IsCompletePossible())
        {
            point.InvestigationPoint = 0;
            if (thing != null)
                TurnManager.Instance.Run(EndIvestigationQuest_C(thing));
        }
        else if (thing != null)
        {
            thing.SetAnimation("search1", false);
            thing.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        }
    }

    Steps EndIvestigationQuest_C(BattleObstacle found)
    {
        TurnManager.Instance.AddWaitObject(found);
        found.SetAnimation("complete1", false);
        found.DetachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eUNIQUE);
        while (found != null && !found.m_Skel.IsCompleteAnimation())
            yield return Wait.Frame;
        if (found != null)
            found.SetAnimation("searched1", true);
        yield return Wait.Game(1);
        if (stillAlone)
            Feats.Count(Alone);
        TurnManager.Instance.RemoveWaitObject(found!);
    }
}
