/*
 * Plays the leader's skill in a battle and checks its effect, its cost and the ways to call it
 * off. Lead prepares each test: it sets the leader, renews the bar and leaves one use of the
 * skill. Touches on the bar or on a tile then drive the hero from his turn into the skill and
 * back. LeaderSkillCount tells whether the use was spent: 0 after a skill that ran, still 1 after
 * one that was called off.
 */
using static Cairnwake.Game.StateBase.eSTATE;
using static Utils.eCHAR_JOB;

namespace Cairnwake.Tests;

/// <summary>The leader's skill, and the choice of another leader.</summary>
public sealed class LeaderButtonTests : ButtonTest
{
    void Lead(eCHAR_JOB job)
    {
        // The leader is set on this new team, so the order matters, and the bar comes after both
        // to be built for that leader.
        Battle.battleTeamInfo = new TeamInfo();
        Battle.SetCurrentLeaderInfo(job);
        Bar.Init(1);
        Learn("A");
    }

    /// <summary>
    /// Read from whoever leads now, so it is only right after Lead.
    /// </summary>
    static float Value => Battle.GetCurrentLeaderInfo()!.SkillVal1;

    static BuffValue Gets(BattleObject who, eBUFF stat) => who.BuffMachine.GetValues(0)[(int)stat];

    [Theory]
    [InlineData(eFIGHTER)]
    [InlineData(eRANGER)]
    [InlineData(eGUARDIAN)]
    [InlineData(eMAGICIAN)]
    [InlineData(eSUPPORTER)]
    public void Each_leader_helps_once_and_in_his_own_way(eCHAR_JOB job)
    {
        BattleObject foe = Played['a'], friend = Played['B'];
        // Unequal on purpose: the ranger's skill must lower fire, where the foe is weakest, and
        // leave wind at 0.
        foe.Status.BattleAttributes[(int)BattleAttribute.eTYPE.eFIRE] = -20;
        foe.Status.BattleAttributes[(int)BattleAttribute.eTYPE.eWIND] = 10;
        // The supporter brings back the fallen, so his skill is first tried with nobody down: the
        // hero stays in his turn and the button is grey.
        if (job == eSUPPORTER)
        {
            Lead(job);
            Touch(Bar.BattleLeaderSkill);
            Assert.Equal((eTURN, true), (Hero.CurrentStateType, Bar.BattleLeaderSkill.MainSprite.Grey)); // nobody has fallen
            // The friend's tile and player record are entered under the same CharacterID before he
            // falls, and the wait lets him finish dying.
            Battle.AddPlayerSpawnTile(friend.CharacterID, 5, 4);
            Battle.CurrentPlayerInfoList.Add(new StagePlayerInfo { AdvInfo = new AdvInfo(), Status = friend.Status, CharacterID = friend.CharacterID });
            friend.ChangeState(eDEAD);
            Seconds(5);
        }
        Lead(job);
        Assert.False(Bar.BattleLeaderSkill.MainSprite.Grey);
        Touch(Bar.BattleLeaderSkill);
        if (job == eMAGICIAN)
        {
            // The first touch only chooses the tile, the second on the same tile sends the hero
            // there.
            Touch(3, 2);
            Touch(3, 2);
        }
        Seconds(1);
        // Caught halfway: after one second the skill still runs and the bottom bar is hidden;
        // twelve more bring the turn back.
        Assert.Equal((eLEADER_SKILL, false), (Hero.CurrentStateType, Hud.IsBottomBarActive()));
        Seconds(12);
        Assert.Equal((eTURN, true, 0, true, 5), (Hero.CurrentStateType, Hud.IsBottomBarActive(), Battle.LeaderSkillCount, Bar.BattleLeaderSkill.MainSprite.Grey, Battle.RemainAP));
        switch (job)
        {
            case eFIGHTER:
                Assert.Equal(Value, Gets(Hero, eBUFF.eDAMAGE).MultiplyFactor);
                break;
            case eRANGER:
                Assert.Equal((-Value, 0), (Gets(foe, eBUFF.eRESIST_FIRE).PlusFactor, Gets(foe, eBUFF.eRESIST_WIND).PlusFactor));
                break;
            case eGUARDIAN:
                Assert.Equal((Value, eSTATUS_EFFECT.ePROVOKE), (Gets(Hero, eBUFF.eARMOR).PlusFactor, foe.StatusEffectMachine.CurrentStatusEffect?.Type));
                break;
            case eMAGICIAN:
                Assert.Equal(new Point2(3, 2), Hero.CurrentTile!.m_Index);
                break;
            case eSUPPORTER:
                Assert.Equal(2, TurnManager.Instance.GetPlayerAdvList().Count);
                break;
        }
    }

    [Fact]
    public void A_door_that_nobody_went_through_is_not_used()
    {
        Lead(eMAGICIAN);
        Touch(Bar.BattleLeaderSkill);
        Touch(3, 2);
        Assert.True(Button('1').BehaviorSprite.Grey);
        // A second touch on the skill calls it off: button 1, grey while the tile was chosen, is
        // usable again and the use is kept.
        Touch(Bar.BattleLeaderSkill);
        Seconds(2);
        Assert.Equal((eTURN, 1, false), (Hero.CurrentStateType, Battle.LeaderSkillCount, Button('1').BehaviorSprite.Grey));
    }

    [Fact]
    public void Another_leader_is_chosen_from_a_list()
    {
        Lead(eGUARDIAN);
        UIChangeLeaderSkill list = Bar.UIChangeLeaderSkill;
        Touch(list.btnOpen);
        Seconds(1);
        // The guardian leads already, so his number 3 is missing.
        Assert.Equal([1, 2, 4, 5], list.btnSkill.Select(button => button.eJob));
        Finger("down -300,200; up; wait 2"); // somewhere else
        Assert.False(list.layoutSkill.Active);
        Touch(list.btnOpen);
        Seconds(1);
        // Index 2 is the third entry of 1, 2, 4, 5, hence job 4, the magician, and the picture
        // leader_skill_4.
        Touch(list.btnSkill[2]);
        Assert.Equal((false, eMAGICIAN, "leader_skill_4"), (list.layoutSkill.Active, Battle.GetCurrentLeaderInfo()!.Job, Bar.BattleLeaderSkill.MainSprite.Image));
        // The magician's skill is begun but not finished; choosing the fighter ends it without
        // spending the use.
        Touch(Bar.BattleLeaderSkill);
        Touch(list.btnOpen);
        Seconds(1);
        Touch(list.btnSkill[0]);
        Assert.Equal((eTURN, eFIGHTER, 1), (Hero.CurrentStateType, Battle.GetCurrentLeaderInfo()!.Job, Battle.LeaderSkillCount));
    }
}
