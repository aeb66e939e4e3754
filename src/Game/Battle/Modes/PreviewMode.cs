namespace Cairnwake.Game;

/// <summary>
/// A hero of the tavern can be tried out here, with all that it may learn. Its foes only stand there, come back with each
/// turn, and the player leaves when there is enough of it.
/// </summary>
[RulesOf(eMODE.ePREVIEW)]
public sealed class PreviewMode : BattleModeBase
{
    const int Grown = 140000, SkillLevel = 5;

    static readonly (int Id, int X, int Y)[] Foes = [(200004, 4, 4), (200004, 6, 6), (200010, 5, 5), (200005, 3, 5), (200005, 6, 4), (200005, 4, 6)];

    /// <summary>Who is tried out.</summary>
    public BattleCharacter? m_TutorialPlayer1 { get; private set; }

    static PlayManager Battle => PlayManager.Instance;

    public override void CreateBattleMap() => BattleMapManager.Instance.CreateBattleMap("BattleMapForest", "forest_1");

    public override void InitBeforeEnter(bool bFirstEnter)
    {
        InitBeforeEnterDefault(true);
        Battle.Hud.PrepareLeader(1);
    }

    public override void SettingRoundObjects()
    {
        SettingObjectForTutorial();
        Battle.CurrentPlayerInfoList.Clear();
        ActiveBattleObjects();
    }

    void ActiveBattleObjects()
    {
        int index = ((PreviewGoal)Battle.Goal!).HeroIndex;
        m_TutorialPlayer1 = Placement.ActivePlayerObject(Grown + index, 5, 2);
        int[] skills = [m_TutorialPlayer1.CharacterInfo!.SkillIDs[0], .. CharacterInfoManager.Instance.GetCharSkillLearnInfo(index)?.Select(learned => learned.SkillId) ?? []];
        foreach (int skill in skills)
            m_TutorialPlayer1.Kit.Learn(skill, SkillLevel);
        foreach ((int id, int x, int y) in Foes)
            ObjectFactory.ActiveTestMonster(id, 1, x, y, BattleObject.DEFAULT_MONSTER_GROUP, false).Alive()?.SetDirection(eOBJECT_DIR.eDIR_LEFT, false);
    }

    public override void EnterRound()
    {
        Battle.EndBattle = false;
        TurnManager.Instance.RefreshCurrentTurnList();
        BattleMapManager.Instance.EntryToBattleMap();
        ObjectDirecting(true, null, false, false, false);
    }

    /// <summary>Whoever has fallen is back, unless somebody stands there now.</summary>
    public override Steps StartTurn_C(int turn)
    {
        foreach ((int id, int x, int y) in Foes)
        {
            if (ObjectFactory.ActiveTestMonster(id, 1, x, y, BattleObject.DEFAULT_MONSTER_GROUP, true).Alive() is not { } foe)
                continue;
            foe.SetDirection(eOBJECT_DIR.eDIR_LEFT, false);
            foe.AIMachine.StopSearching();
            Fallen.SummonEffect(foe, true, "");
            HistoryManager.Instance.AddHistory(foe);
        }
        yield break;
    }

    public override bool CheckEndBattle() => false;
}
