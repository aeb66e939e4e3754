/*
 * Builds a staged battle out of the game's own managers and leaves its screen in one chosen state.
 * Created sets up mode, goal, map and screens, then places heroes and foes, gives them health,
 * turns and effects, and fills the HUD. The public flags are read there, so they must be set
 * before it runs; they pick what comes last, from a detail view to the player's own turn. All of
 * this writes to shared singletons such as PlayManager, TurnManager and UserInfo, so it outlasts
 * the method.
 */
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

    /// <summary>Somebody strikes: weak points first, then numbers and words.</summary>
    public bool IsFought;

    /// <summary>The player's leader steps in.</summary>
    public bool IsLed;

    /// <summary>The battle is lost, or won.</summary>
    public bool IsLost, IsWon;

    sealed class SomeBattle : BattleModeBase;

    protected override void Created()
    {
        PlayManager battle = PlayManager.Instance;
        battle.CurrentBattleMode = new SceneObject("battle").Add<SomeBattle>();
        battle.CurrentBattleMode.Mode = BattleModeBase.eMODE.eSTAGE;
        battle.Goal = new StageGoal(WorldMapManager.Instance.GetStageInfo(10103)!);
        ResourceManager.Instance.CreateBattleObjectPool();
        BattleMapManager.Instance.CreateBattleMap("BattleMapForest", "forest_1");
        BattleScreens.Create();
        List<BattleObject> heroes = [], foes = [];
        // The place depends on how many heroes already stand, so one that can't be made leaves no
        // gap: the four go to (2, 2), (1, 3), (2, 4) and (1, 5). Later steps use fixed indexes, up
        // to heroes[2] for a defeat and heroes[3] in Strike.
        foreach (AdvInfo hero in UserInfo.Instance.m_listAdvInfo.Take(4))
            if (ObjectFactory.ActiveTestPlayer(hero, StatusOf(hero.charInfo), 2 - heroes.Count % 2, 2 + heroes.Count).Alive() is { } unit)
            {
                battle.CurrentPlayerInfoList.Add(new StagePlayerInfo { AdvInfo = hero, Status = unit.Status });
                unit.SettingBattleSkillAndItem(hero, null);
                heroes.Add(unit);
            }
        // Two kinds take turns, and the place follows i: (6, 2), (7, 3), (8, 4), then column 6
        // again in row 5. Unlike a hero, a foe that can't be made leaves its place empty.
        for (int i = 0; i < (IsCrowded ? 7 : 3); i++)
            if (CharacterInfoManager.Instance.GetCharacterInfo(i % 2 == 0 ? 200005 : 200004) is { } row
                && ObjectFactory.ActiveTestMonster(row.ID, StatusOf(row), 6 + i % 3, 2 + i, BattleObject.DEFAULT_MONSTER_GROUP).Alive() is { } unit)
            {
                unit.AIMachine.AI.SearchingMode = false;
                foes.Add(unit);
            }
        foreach (BattleObject unit in heroes.Concat(foes))
        {
            unit.Pose.Scale = BattleObject.DEFAULT_SCALE;
            // Everybody gets full health first; the two calls after the loop then lower one foe
            // and one hero, so they have to come later.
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
        // The first flag that is set wins, in the order of these branches. Draws matters only when
        // none of them is set, while IsCrowded goes with each.
        if (Looks)
        {
            hud.SetActiveBottomBar(false);
            hud.ShowDetail(heroes[0]);
            hud.OnOffSkillDetailInfo(true, 20101, 1);
        }
        else if (IsLed)
        {
            heroes[0].SelectedBattleLeaderSkill = hud.BattleAPBottomBar.BattleLeaderSkill;
            heroes[0].ChangeState(StateBase.eSTATE.eLEADER_SKILL);
        }
        else if (IsLost)
        {
            heroes[0].Status.CurrentHP = heroes[2].Status.CurrentHP = 0;
            hud.SetActive(false);
            hud.OpenGameOverPanel(false);
        }
        else if (IsWon)
        {
            hud.SetActive(false);
            // Win runs before the reward is built, so the player's experience has already changed
            // when the result opens.
            battle.Hud.OpenResult(new BattleReward(Win()));
        }
        else if (IsFought)
        {
            // Strike waits between the weak points and the hits, so it runs as steps over time
            // instead of finishing here.
            Run(Strike(heroes, foes));
        }
        else
        {
            (heroes[0].UsableSkillCount, battle.RemainAP) = (1, 4);
            hud.SettingBehaviorBar(heroes[0] as BattleCharacter, true);
            // Draws swaps the bottom bar for the move mode button, so one of the two is on and the
            // other off.
            hud.SetActiveBottomBar(!Draws);
            hud.SetActiveMoveModeButton(Draws);
            hud.BattleMoveAP.Show(6, 4, Draws ? 3 : 0);
            heroes[1].UI_SimpleCharInfo?.SetAcitveChainComboEffect(Draws);
            hud.StartSkillTitleAni("Hail of Arrows");
            hud.SetNotiText(TextManager.Instance.GetClientText("CODE_1243"));
        }
    }

    /// <summary>Everything that a stage can bring.</summary>
    static Json Win()
    {
        UserInfo user = UserInfo.Instance;
        // Puts the player 20 short of the level's maximum, so that the 60 points in the reward
        // below go 40 past it.
        user.Exp = UserLevelUpManager.Instance.GetLevelInfoLvl(user.Level)!.MaxExp - 20;
        // Experience grows with the index, 0, 120, 240 and 360, and only the first hero carries
        // the dead mark. Doubled braces insert a value here, single ones are plain JSON.
        string heroes = string.Join(',', user.m_listAdvInfo.Take(4).Select((hero, i) => $$"""{"id":{{hero.id}},"addExp":{{120 * i}},"addMealExp":30{{(i == 0 ? ",\"dead\":1" : "")}}}"""));
        return Json.Parse($$"""
            {"clearStageInfo":{"floorId":101,"stageId":10103,"grade":2},"rewardUserExp":60,"updateAdvInfo":[{{heroes}}],
             "FCRewardCash":30,"rewardGold":1250,"rewardBonusGold":300,"gachaBox":[{"gold":80},{"cash":5},{"seed":12}]}
            """);
    }

    Steps Strike(List<BattleObject> heroes, List<BattleObject> foes)
    {
        BattleHud hud = PlayManager.Instance.Hud;
        PlayManager.Instance.ShieldLinks.Update();
        foreach (BattleObject unit in heroes.Concat(foes))
            unit.EnableSimpleInfo = true;
        foes[1].SetChampion(true);
        // Replaces the common scale that Created gave to all units with this one's own.
        foes[1].Pose.Scale = foes[1].DefaultScale;
        heroes[0].UI_SimpleCharInfo?.RefreshMyTurnFX(true);
        hud.ShowWeakPoints(BattleAttribute.eTYPE.eWATER);
        yield return Wait.Game(1.5f);
        hud.HideWeakPoints();
        hud.StartCombo(heroes[0]);
        hud.SetChain(16);
        for (int i = 0; i < foes.Count; i++)
        {
            // Damage rises by 38 with each foe and every second hit is critical, so three foes
            // take 38, 76 as a critical hit, and 114.
            DamageInfo hit = new(heroes[0], foes[i], DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eHACK, 38 * (i + 1)) { m_bCritical = i % 2 == 1 };
            hit.Display();
            hud.AddHit(hit);
        }
        hud.Show(heroes[1], DamageInfo.eTYPE.eLINK);
        hud.Say(heroes[2], eBUFF.eARMOR, true);
        hud.Say(heroes[3], eBUFF.eDAMAGE, false);
    }

    static BattleStatus StatusOf(CharInfo row) => new(row.GetCharacterStatInfo(20));

    /// <summary>
    /// The second argument is the share of health that remains. The cast drops the fraction, so 0.3
    /// of 105 leaves 31.
    /// </summary>
    static void Hurt(BattleObject unit, float left) => unit.Status.CurrentHP = (int)(unit.Status.MaxHP * left);
}
