namespace Cairnwake.Game;

/// <summary>The screen of a battle with all of its parts, over a map with some units, for whoever builds one of them.</summary>
public sealed class GalleryBattle : Component
{
    /// <summary>Whoever acts is looked at closely.</summary>
    public bool Looks;

    /// <summary>Everybody is still to act, so the order is longer than the screen.</summary>
    public bool IsCrowded;

    /// <summary>The player draws a way, and could take it back.</summary>
    public bool Draws;

    /// <summary>The battle is lost.</summary>
    public bool IsLost;

    sealed class SomeBattle : BattleModeBase;

    protected override void Created()
    {
        PlayManager battle = PlayManager.Instance;
        battle.CurrentBattleMode = new SceneObject("battle").Add<SomeBattle>();
        battle.CurrentBattleMode.Mode = BattleModeBase.eMODE.eSTAGE;
        battle.selectStageInfo = WorldMapManager.Instance.GetStageInfo(10103);
        ResourceManager.Instance.CreateBattleObjectPool();
        BattleMapManager.Instance.CreateBattleMap("BattleMapForest", "forest_1");
        BattleScreens.Create();
        List<BattleObject> heroes = [], foes = [];
        foreach (AdvInfo hero in UserInfo.Instance.m_listAdvInfo.Take(4))
            if (ObjectFactory.ActiveTestPlayer(hero, StatusOf(hero.charInfo), 2 - heroes.Count % 2, 2 + heroes.Count).Alive() is { } unit)
            {
                unit.SettingBattleSkillAndItem(hero, null);
                heroes.Add(unit);
            }
        for (int i = 0; i < (IsCrowded ? 7 : 3); i++)
            if (CharacterInfoManager.Instance.GetCharacterInfo(i % 2 == 0 ? 200005 : 200051) is { } row
                && ObjectFactory.ActiveTestMonster(row.ID, StatusOf(row), 6 + i % 3, 2 + i, BattleObject.DEFAULT_MONSTER_GROUP).Alive() is { } unit)
            {
                unit.AIMachine.AI.SearchingMode = false;
                foes.Add(unit);
            }
        foreach (BattleObject unit in heroes.Concat(foes))
        {
            unit.Pose.Scale = BattleObject.DEFAULT_SCALE;
            Hurt(unit, 1);
        }
        Hurt(foes[0], 0.3f);
        Hurt(heroes[1], 0.6f);
        foreach (BattleObject unit in heroes.Concat(foes))
            TurnManager.Instance.AddCurrentTurnObject(unit, true, true);
        TurnManager.Instance.CurrentTurnObject = heroes[0];
        heroes[0].StatusEffectMachine.ForcedSettingStatusEffect(eSTATUS_EFFECT.ePOISON, 2, 20);
        Buffs buff = new(BuffBase.eTYPE.eSKILL, 0, 3);
        buff.AddBuff(eBUFF.eDAMAGE, 0, 20);
        heroes[0].BuffMachine.Buffs.Add(null, buff);
        heroes[0].BuffMachine.Debuffs.Add(null, new Buff(BuffBase.eTYPE.eSKILL, 1, eBUFF.eARMOR, 2, -10, 0));

        UICamPanel hud = UIManager.Instance.UICamPanel!;
        battle.battleTeamInfo = new TeamInfo();
        hud.BattleAPBottomBar.Init(1);
        hud.SetActive(true);
        hud.BattleTurnBar.Init();
        hud.BattleTurnBar.SettingRoundLabel(1, 3);
        hud.SetTurn(4, 30);
        hud.BattleAdvList.Setting();
        hud.BattleQuestView.SetActiveCountSet("Find the lost letters of the courier in the undergrowth.", 3, 5);
        if (Looks)
        {
            hud.SetActiveBottomBar(false);
            hud.ShowDetail(heroes[0]);
            hud.OnOffSkillDetailInfo(true, 20101, 1);
        }
        else if (IsLost)
        {
            hud.SetActive(false);
            hud.OpenGameOverPanel(false);
        }
        else
        {
            (heroes[0].UsableSkillCount, battle.RemainAP) = (1, 4);
            hud.SettingBehaviorBar(heroes[0] as BattleCharacter, true);
            hud.SetActiveBottomBar(!Draws);
            hud.SetActiveMoveModeButton(Draws);
            hud.StartSkillTitleAni("Hail of Arrows");
            hud.SetNotiText(TextManager.Instance.GetClientText("CODE_1243"));
        }
    }

    static BattleStatus StatusOf(CharInfo row) => new(row.GetCharacterStatInfo(20));

    static void Hurt(BattleObject unit, float left) => unit.Status.CurrentHP = (int)(unit.Status.MaxHP * left);
}
