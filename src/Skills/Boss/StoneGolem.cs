using static Utils.eCHAR_BEHAVIOR;

/// <summary>The stone golem lets rocks fall on whoever is near, rests, and shakes the ground in its next turn.</summary>
public abstract class AI_StoneGolem(int rageHPRatio = 30) : BossAIBase
{
    const int Protection = 12015, Rocks = 42021, RocksInRage = 42022, Earthquake = 42023;

    /// <summary>The rocks have fallen, and the earthquake is due.</summary>
    bool m_bFlag;

    /// <summary>At so much health, in percent, it gets angry.</summary>
    protected int RageHPRatio => rageHPRatio;

    bool IsAngry => BattleStatus.CalCurrentHPRatio(Owner) <= RageHPRatio;

    public override void Init(int typeNum, BattleObject? owner, bool bSearchingMode)
    {
        base.Init(typeNum, owner, bSearchingMode);
        m_bFlag = false;
    }

    public override eCHAR_BEHAVIOR NextBehavior() => m_BehaviorNum++ switch
    {
        0 => UseOneOfItsSkills() ? eUSE_SKILL : NextBehavior(),
        1 => DefaultMoveSetting(withGoblin: true) ? eMOVE : eREST,
        _ => eREST,
    };

    /// <summary>What monsters without a script would do.</summary>
    protected virtual eCHAR_BEHAVIOR DefaultBehavior() => base.NextBehavior();

    bool UseOneOfItsSkills()
    {
        if (TurnManager.Instance.CurrentTurnCount == 1 && UseActiveSkill(Protection, true))
            return true;
        if (m_bFlag)
        {
            m_bFlag = false;
            if (UseActiveSkillByForce(Earthquake, Owner.CurrentTile, 0))
                return true;
        }
        return DropRocks(IsAngry ? RocksInRage : Rocks) || IsAngry && UseActiveSkill(Protection, true);
    }

    bool DropRocks(int id)
    {
        if (Owner.GetBattleSkill(id) is not { } rocks)
            return false;
        int reach = SkillAims.GetDist(rocks.GetSkillArea(Owner.CurrentTile, 0), Owner.CurrentTile, true);
        if (!Enemies(true).Exists(enemy => BattleTile.CalDist(Owner.CurrentTile, enemy.CurrentTile) <= reach) || !UseActiveSkill(id, true))
            return false;
        (m_bFlag, m_BehaviorNum) = (true, REST_VALUE);
        return true;
    }

    public override Steps BossDirecting_C()
    {
        Vector3 place = Owner.Pose.WorldPosition;
        SkillLooks.PlayBattleES("BossDirectingSound/se_stonegolem", 1);
        SkillLooks.Show("eff_stonegolem_event", place);
        SkillLooks.ActivateEffect("eff_stonegolem_event_eyebright", Owner, ParticleEffect.eATTACHMENT_PART.eEYE, false, false);
        SkillLooks.ActivateEffect("eff_stonegolem_event_eye", Owner, ParticleEffect.eATTACHMENT_PART.eEYE, false, false);
        BattleCamera.JumpTo(new Vector2(place.X, place.Y));
        BattleCamera.Zoom(DungeonCamera.BOSS_DIRECTING_ORTHO_SIZE);
        yield return Wait.Game(1.3f);
        BattleCamera.Shake(1, 1);
        yield return Wait.Game(3.3f);
        BattleCamera.Shake(2, 15);
        yield return Owner.Run(UntilShown_C());
    }
}

public class AI_210002 : AI_StoneGolem;

public class AI_211002() : AI_StoneGolem(60);

public class AI_212002() : AI_StoneGolem(60);

/// <summary>One that only enters like the others.</summary>
public class AI_13702 : AI_StoneGolem
{
    public override eCHAR_BEHAVIOR NextBehavior() => DefaultBehavior();
}

namespace BattleSkill
{
    /// <summary>Rocks fall on the whole area. They stun those whom they hit, friends too, and stay lying where nobody stands.</summary>
    public class Skill_42021 : BattleSkillBase
    {
        const int AllStunned = 224, ManyHeroes = 4;

        /// <summary>With their numbers: one that has been broken may be another thing by now.</summary>
        readonly List<(BattleObstacle Rock, int Number)> summonObsList = [];

        /// <summary>None fall before those that lie there are cleared away.</summary>
        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && summonObsList.Count == 0;

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            bool counts = UserInfo.Instance.IsProgressableAchieve(AllStunned) && TurnManager.Instance.GetPlayerAdvList().Count >= ManyHeroes;
            CameraManager.Instance.DungeonCamera.Alive()?.OnShakeCamera(5, 0.1f, false);
            List<BattleObject> hit = [];
            List<SkeletonObject> broken = [];
            foreach (BattleTile tile in skillArea)
                if (tile.m_BattleObject == null)
                {
                    Drop(tile);
                }
                else if (tile.m_BattleObject.Alive() is { ObjectType: eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER } who && who.IsAlive())
                {
                    hit.Add(who);
                    if (Break(tile).Alive() is { } pieces)
                        broken.Add(pieces);
                    PlayBattleES("se_rockdrop_break", 0.5f);
                }
            PlayBattleES("se_stonedrop", 0.5f);
            yield return Wait.Game(0.5f);

            foreach (BattleObject who in hit)
                Afflict(who, eSTATUS_EFFECT.eSTUN, 100, announced: true);
            if (counts && hit.Count(who => who.IsPlayerside(false, false) && who.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eSTUN)) >= ManyHeroes)
                UserInfo.Instance.AddBattleAchieveValue(AllStunned, 1);
            yield return Wait.Game(0.7f);
            foreach (SkeletonObject pieces in broken)
                ResourceManager.Instance.m_SpareSkelPool?.push(pieces);
        }

        void Drop(BattleTile tile)
        {
            BattleObstacle? rock = SummonObstacleEx(Round(Value2), tile.m_Index.x, tile.m_Index.y, true, Duration);
            if (rock == null)
                return;
            rock.m_Skel.SetSkin(AnyLook());
            rock.SetAnimation(GlobalVariable.STR_ANI_APPEARANCE1, false);
            rock.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
            summonObsList.Add((rock, rock.ObjectCreateNum));
        }

        SkeletonObject? Break(BattleTile tile)
        {
            SkeletonObject? rock = ResourceManager.Instance.m_SpareSkelPool?.pop();
            if (rock == null)
                return null;
            rock.Init(CustomAssetBundleManager.Instance.GetData<FigureData>("Character", CharacterInfoManager.Instance.GetResourceName(Round(Value2))), true, false);
            rock.SetSkin(AnyLook());
            rock.Position = tile.GetEffectPos() + new Vector3(0, 0, -1);
            rock.SetAnimation(GlobalVariable.STR_ANI_APPEARANCE_BREAK, false, false);
            return rock;
        }

        static string AnyLook() => UtilFunc.InPercent(50) ? "1" : "2";

        /// <summary>The rocks that still lie there crumble.</summary>
        public void ClearSummonObstacleList() => Owner.Run(ClearSummonObstacleList_C());

        public Steps ClearSummonObstacleList_C()
        {
            RemoveBroken();
            foreach ((BattleObstacle rock, _) in summonObsList)
            {
                rock.SetAnimation(GlobalVariable.STR_ANI_DEAD1, false);
                rock.AddAnimation(GlobalVariable.STR_ANI_DEAD2, false);
            }
            yield return Wait.Game(1);
            RemoveBroken();
            foreach ((BattleObstacle rock, _) in summonObsList)
                rock.ReturnObject();
            summonObsList.Clear();
        }

        void RemoveBroken() => summonObsList.RemoveAll(one => one.Rock == null || !one.Rock.Object.Active || one.Rock.ObjectCreateNum != one.Number);
    }

    /// <summary>The same in rage.</summary>
    public class Skill_42022 : Skill_42021;

    /// <summary>After it the rocks crumble that its owner has let fall.</summary>
    public class Skill_42023 : Skill_12026
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            yield return Meanwhile(base.UseSkillBase_C(skillArea));
            foreach (Skill_42021 rocks in GetBattleSkillList<Skill_42021>())
                rocks.ClearSummonObstacleList();
            yield return Wait.Game(1);
        }
    }
}
