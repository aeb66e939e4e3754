/*
 * Plants one exception at a named step of a battle and checks that the fight still runs to its
 * end. Mistake keeps the planned step; the script, the skill Clumsy and the hooks on the fight
 * call Mistake.At with a name of their own, and the call whose name matches throws. Begin sets up
 * the board, then Plan names the step, and only then is the fight run. The names are plain
 * strings, so a row of test data and its At call have to be changed together.
 */
using System.Xml;
using Cairnwake.Tests;
using static Utils.eSITUATION;

/// <summary>Found by the number of its row.</summary>
sealed class AI_999002 : BossAIBase
{
    public override bool IsDirectingDead() => false;

    public override void SettingTurn()
    {
        // Comes before the base call, so a mistake here also leaves the base set-up of the turn
        // undone.
        Mistake.At("the script as its turn begins");
        base.SettingTurn();
    }

    public override eCHAR_BEHAVIOR NextBehavior()
    {
        Mistake.At("the script as it decides");
        return base.NextBehavior();
    }
}

namespace Cairnwake.Tests
{
    /// <summary>Goes wrong once, at the step that is planned for this world.</summary>
    static class Mistake
    {
        public const string Oops = "Oops";

        static readonly PerWorld<string> planned = new(() => "");

        public static void Plan(string step)
        {
            planned.Value = step;
            // Announced before anything is thrown, with the same text that the exception will
            // carry.
            World.Current.Log.Expect(Oops);
        }

        public static void At(string step)
        {
            if (step != planned.Value)
                return;
            // Cleared before the throw, which leaves the method at once. A fight reaches the same
            // step many times, and only the first time may fail.
            planned.Value = "";
            throw new InvalidOperationException(Oops);
        }
    }

    /// <summary>Whoever writes a mode, a script or a skill makes a mistake now and then. It is logged, and the battle goes on.</summary>
    public sealed class MistakeTests : SkillTest
    {
        /// <summary>
        /// Has to agree with the number in the name of AI_999002, or the boss is not given that
        /// script.
        /// </summary>
        const int BossRow = 999002;

        sealed class Clumsy : BattleSkillBase
        {
            public override bool CheckTarget(BattleTile selectedTile)
            {
                Mistake.At("the skill as it looks for a target");
                return true;
            }

            public override void StartEffect()
            {
                Mistake.At("the skill as it is cast");
                base.StartEffect();
            }

            public override Steps UseSkillBase_C(List<BattleTile> skillArea)
            {
                // The yield makes this method an iterator: the mistake is thrown when the steps
                // are first advanced, not when the method is called.
                Mistake.At("the skill as it acts");
                foreach (BattleObject foe in Foes(skillArea))
                    Strike(foe, 50);
                yield break;
            }

            public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? args)
            {
                Mistake.At("the skill as it listens");
                return false;
            }

            public override List<Buff> GetCondtionBuffList()
            {
                Mistake.At("the skill as stats are worked out");
                return [];
            }
        }

        [Theory]
        [InlineData("the mode as it is asked for the end")]
        [InlineData("the script as its turn begins")]
        [InlineData("the script as it decides")]
        [InlineData("the skill as it looks for a target")]
        [InlineData("the skill as it is cast")]
        [InlineData("the skill as it acts")]
        [InlineData("the skill as it listens")]
        [InlineData("the skill as stats are worked out")]
        public void A_fight_goes_on_after_a_mistake_of(string step)
        {
            Begin();
            // Planned only after Begin, so that a step reached while the board is set up can't
            // throw outside the fight.
            Mistake.Plan(step);
            Assert.True(Fight.Fight());
        }

        [Fact]
        public void So_it_does_whatever_has_happened_when_the_mode_makes_one()
        {
            foreach (eSITUATION moment in (eSITUATION[])[eSETTING_PHASE, eSTART_TURN, eSTART_MOVE, eMOVING, eEND_MOVE, eDAMAGED_BEFORE, eDAMAGED_AFTER, eUSING_SKILL_BEFORE,
                eUSING_SKILL_AFTER, eCHANGE_STATE_BEFORE, eCHANGE_STATE_AFTER, eDEAD_CHARACTER, eEND_TURN])
            {
                // A new board for each moment, since the last fight is over and its plan is spent.
                Begin();
                Mistake.Plan($"{moment}");
                // The name of the moment serves as the step: eDEAD_CHARACTER is planned as that
                // text, and throws when the first moment of that name comes by.
                Fight.Meanwhile = (now, _) => Mistake.At($"{now}");
                Assert.True(Fight.Fight());
            }
        }

        /// <summary>A hero who plays himself, and a boss with a script, each with a skill; and one more on each side.</summary>
        void Begin()
        {
            Board("......../..A...../..B.b.../........", ('A', eSTATUS.eHP, 600), ('B', eSTATUS.eHP, 600));
            XmlDocument row = new();
            row.LoadXml($"<CharacterInfo ID='{BossRow}' TYPE='1' RES_NAME='goblin' MON_TYPE='4' AI_DEFAULT='1'><StatInfo LVL='1' HP='900' DAMAGE='60' AP='5' ACCURACY='95' /></CharacterInfo>");
            CharInfo info = new();
            info.Parse(row.DocumentElement!);
            // Has to be there before the boss is made from its number. Setting it by key lets a
            // repeated Begin replace the row.
            CharacterInfoManager.Instance.m_DicCharacterInfo[BossRow] = info;
            BattleCharacter boss = ObjectFactory.ActiveTestMonster(BossRow, 1, 4, 1, BattleObject.DEFAULT_MONSTER_GROUP, false)!;
            boss.AIMachine.StopSearching();
            // Set for both tests, but silent unless this very step is planned.
            Fight.Asked = () => Mistake.At("the mode as it is asked for the end");
            PlayManager.Instance.AutoMode = true;
            foreach (BattleObject unit in (BattleObject[])[this['A'], boss])
            {
                // One instance for each owner, as SettingSkill ties it to the unit. B and b go
                // without.
                Clumsy skill = new();
                skill.SettingSkill(unit, Row(1, "TYPE=2 SKILL_GROUP=2 TARGET=7 SKILL_USAGE=2 ACTIVE_AI=3 ACTIVE_AI_TARGET=3 | COOLTIME=2 RANGE_TARGET=dist3 SKILL_TARGET=s_dist1"), 1, 0);
                unit.Kit.Skills.Add(skill);
                PlayManager.Instance.AddBattleEffect(unit, skill);
            }
            this['A'].EndTurn(false);
        }
    }
}
