/*
 * Runs a battle that is won by leading the heroes out through portals. SettingObject must come
 * first, since it gathers the portals that the opening, the lures and the closing scene share.
 * UpdateSituation then watches where each hero ends a move or a skill, and hands whoever stands on
 * a portal to InPortalAni_C, which ends the turn and takes the hero off the map. CheckEndBattle
 * reads the outcome from who has fallen and who is left.
 */
using static Utils.eBATTLE_OBJECT_TYPE;

namespace Cairnwake.Game;

/// <summary>All heroes have to leave through a portal. It is lost as soon as one of them has fallen.</summary>
public sealed class MondayDungeon(WDInfo info) : WeekDungeonBase(info)
{
    List<BattleObstacle> listPortal = [];

    public override IEnumerable<BattleObject> Lures => listPortal;

    public override void SettingObject() => listPortal = Things(eBATTLE_WEEKDUNGEON_PORTAL);

    public override Steps WeekDungeonDirecting_C()
    {
        // Without portals the whole opening is skipped, the announcement of the task included.
        if (listPortal.Count == 0)
            yield break;
        foreach (BattleObstacle portal in listPortal)
            portal.Position += new Vector3(0, 0, 0.1f); // behind whoever steps into it
        LookAt(listPortal);
        PlayUi("se_portal");
        foreach (BattleObstacle portal in listPortal)
            portal.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eAURA_EFFECT2,
                ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_portal", false, portal, ParticleEffect.eATTACHMENT_PART.eROOT));
        yield return Run(Announce(Play(listPortal, GlobalVariable.STR_ANI_EVENT1, GlobalVariable.STR_ANI_IDLE1), 0.5f));
    }

    /// <summary>Who ends a walk or a skill on a portal goes in.</summary>
    public override void UpdateSituation(eSITUATION eSituation, BattleObject? target, SituationArgs? hash)
    {
        // The wait object check keeps a hero from entering twice: several of these situations can
        // follow each other on the same portal, and InPortalAni_C registers the hero before
        // anything else.
        if (eSituation is eSITUATION.eEND_MOVE or eSITUATION.eUSING_SKILL_AFTER or eSITUATION.eUSING_LEADER_SKILL_AFTER
            && target != null && target.IsAlive() && target.IsPlayerside(true, true) && !Turns.HasWaitObject(target)
            && target.CurrentTile.Alive()?.m_OtherObject.Alive()?.ObjectType == eBATTLE_WEEKDUNGEON_PORTAL)
            Run(InPortalAni_C(target));
    }

    static Steps InPortalAni_C(BattleObject target)
    {
        Turns.AddWaitObject(target);
        Battle.Hud.SetActiveBottomBar(false);
        SkillLooks.ActivateEffect("eff_portal_in", target.Position);
        PlayUi("se_portal_in");
        yield return Wait.Frame; // its walk is still ending
        target.EnableSimpleInfo = target.Marks.DefaultSimpleInfo = false;
        target.StopEndTurnIter(false);
        target.EndTurn(false);
        BattleCamera.HoldStill();
        target.Pose.ScaleTo(target.DefaultScale with { X = 0 }, 0.2f);
        // The hero is squeezed to no width in 0.2 seconds, and is returned only after this longer
        // wait, so the shrinking is over by then.
        yield return Wait.Game(1);
        target.ReturnObject();
        Turns.RemoveWaitObject(target);
    }

    /// <summary>
    /// The fallen are asked first, so an empty field is no victory if somebody has died. A
    /// resurrection in reserve for the players holds the defeat back, and the second test then
    /// decides.
    /// </summary>
    public override bool CheckEndBattle() =>
        Battle.Fallen.GetDeadCount() > 0 && !Battle.HasReserveResurrectionInfo(BattleObject.PLAYER_GROUP) ? Lose()
        : !Turns.HasPlayer() && Win(EndDirecting_C());

    Steps EndDirecting_C()
    {
        foreach (BattleObstacle portal in listPortal)
        {
            portal.DetachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eAURA_EFFECT2);
            SkillLooks.ActivateEffect("eff_portal_complete", portal.Position);
        }
        PlayUi("se_portal_complete");
        yield return Run(Play(listPortal, "off"));
    }
}
