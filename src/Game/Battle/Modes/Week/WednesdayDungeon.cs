/*
 * Runs a battle for collecting lights, kept as a balance of three numbers: how many there were,
 * how many are gained, and how many still lie there. SettingObject takes the first once,
 * UpdateSituation raises the second with each gain, and Lights counts the third afresh from the
 * obstacles. CheckEndBattle compares them, so a light that vanishes without a gain lowers what can
 * still be reached.
 */
using static Utils.eBATTLE_OBJECT_TYPE;

namespace Cairnwake.Game;

/// <summary>Lost lights lie about, and at least half of them have to be gathered. Monsters tread them out.</summary>
public sealed class WednesdayDungeon(WDInfo info) : WeekDungeonBase(info)
{
    /// <summary>Whoever is quick has nearly all of them by the end of this turn.</summary>
    const int QuickTurns = 4;

    int m_SpawnCollectObjectCount, m_GainedObjCount, m_ObjID;
    bool isQuick;

    /// <summary>
    /// Rounds down: of 9 lights 4 are enough, so the sixth one lost brings defeat.
    /// </summary>
    int m_NeedCollectObjectCount => m_SpawnCollectObjectCount / 2;

    protected override bool HasSecondStar => isQuick;

    static List<BattleObstacle> Lights => Things(eBATTLE_OBJECT_COLLECT_ITEM);

    public override IEnumerable<BattleObject> Lures => Lights;

    public override void SettingObject()
    {
        m_SpawnCollectObjectCount = Lights.Count;
        // Kept from the first light, so that Task can still name the thing when none is left. It
        // is 0 if there were none.
        m_ObjID = Lights.FirstOrDefault().Alive()?.CharacterID ?? 0;
    }

    public override string Task => Desc(CharacterInfoManager.Instance.GetCharacterName(m_ObjID));

    public override void SettingDesc(BattleHud hud) => hud.ShowGoal(Task, m_GainedObjCount, m_SpawnCollectObjectCount);

    public override Steps WeekDungeonDirecting_C()
    {
        foreach (BattleObstacle light in Lights)
        {
            light.SetAnimation(GlobalVariable.STR_ANI_EVENT1, false);
            light.AddAnimation("idle_orb1", true);
        }
        PlayUi("se_orb_event");
        LookAtAll();
        yield return Run(Announce(Pause(3), 1));
    }

    public override void UpdateSituation(eSITUATION eSituation, BattleObject? target, SituationArgs? hash)
    {
        if (eSituation != eSITUATION.eGAINED_OBJECT)
            return;
        m_GainedObjCount++;
        // Once true it stays true, so later turns cannot take the star away. With a ClearVal of
        // 10, the eighth light has to come by turn 4.
        isQuick |= m_GainedObjCount >= m_Info.ClearVal - 2 && Turns.AllTurnCount <= QuickTurns;
        SettingDesc(Battle.Hud);
    }

    public override bool CheckEndBattle()
    {
        int left = Lights.Count;
        // Defeat is tested before the empty field, because lights that are all gone mean victory
        // only if enough of them were gained.
        return left + m_GainedObjCount < m_NeedCollectObjectCount ? Lose()
            : left == 0 ? Win(EndDirecting_C())
            : !Turns.HasPlayer() && Lose();
    }

    static Steps EndDirecting_C()
    {
        yield return Wait.Game(0.2f);
        if (Turns.LastTurnObject.Alive() is { } last)
        {
            SkillLooks.ActivateEffect("eff_orb_complete", last.Position);
            SkillLooks.PlayBattleES("se_statue");
        }
        yield return Wait.Game(1);
    }
}
