/*
 * Enters the guild's raid, fights or leaves it, and compares what the game shows with what is kept
 * for the player. The tests with a battle go through Enter, act on the boss in Rules, and return
 * with ComeBack; the others send requests directly with Ask or Send. Answer holds the last reply,
 * Forms the requests sent and Stored the player's saved state, so assertions on Answer must come
 * before the next request. Change and Begin alter the saved player, and Begin also starts the game
 * again.
 */
using WebMassage;
using static Cairnwake.Game.BattleModeBase;

namespace Cairnwake.Tests;

/// <summary>The guild's raid as a battle: three times a week, each time with other heroes, and all harm counts.</summary>
public sealed class GuildRaidModeTests : ModeTest
{
    /// <summary>
    /// The type of boss depends on the week of the server's time, so it is looked up anew at each
    /// call and follows a clock that a test has moved.
    /// </summary>
    static GuildRaidInfo Boss(int lvl = 1) => GuildRaidManager.Instance.GetRaidInfo(GuildRaidManager.Instance.GetTypeOfWeek(TimeManager.Instance.GetServerTime()), lvl)!;

    static GuildRaidMode Rules => (GuildRaidMode)Battle.CurrentBattleMode!;

    /// <summary>
    /// Waits for the end of the reward's animation too, as the result is only complete and its
    /// buttons are only pressed after that.
    /// </summary>
    void Fight()
    {
        Battle.AutoMode = true;
        StepUntil(() => Hub.UICamPanel!.m_Reward.Object.ActiveInScene && Hub.UICamPanel.m_Reward.IsEndAnimation);
    }

    /// <summary>Who falls out of the ranking's list is not there: it tells all who have a score.</summary>
    int ScoreInRanking()
    {
        Send(Hub.GuildUISet.Raid(TabGuildRaidRank.eTYPE.eMEMBER, true));
        return Answer["GRMRInfo"].Single(row => row["name"].Text == UserInfo.Instance.name)["score"].Int;
    }

    [Fact]
    public void A_strong_company_fells_the_boss_and_opens_the_next_level()
    {
        GuildRaidInfo boss = Boss();
        Enter(eMODE.eGUILD_RAID, boss.ID);
        Assert.Equal(boss.Health, Rules.MaxScore);
        Fight();
        // A felled boss is worth exactly its health as score, and victory at level 1 opens level
        // 2.
        Assert.Equal((boss.Health, 2, boss.RewardVal), (Answer["score"].Int, Answer["updateGREnterLvl"].Int, Answer["gachaBox"][0]["updateItemInfo"]["addCnt"].Int));
        Press(Hub.UICamPanel!.m_Reward.RewardDetailInfo.btnStage);
        ComeBack(UIManager.eMAINMENU_STATE.eGUILD);

        Begin(player => { }); // the game starts again
        // Read after a new start, so the score must come from what was saved and not from the
        // memory of the finished battle.
        Assert.Equal(boss.Health, ScoreInRanking());
        Assert.Equal((1, 1), (Answer["enterHighLvl"].Int, Answer["retryCnt"].Int));
        Send(new GUILD_HISTORY());
        Assert.Contains(Answer["historyInfo"], deed => (deed["val1"].Text, deed["val2"].Int) == ($"{boss.BossCharId}", boss.Health));
    }

    [Fact]
    public void Beginners_have_their_time_and_what_they_did_counts()
    {
        BeginAnew();
        GuildRaidInfo boss = Boss();
        Enter(eMODE.eGUILD_RAID, boss.ID);
        BattleCharacter fought = Rules.m_BossObject!;
        fought.Kit.ReleaseSkillList(); // or no beginner would see the last turn
        // Without damage from the boss the heroes outlive the turn limit, so that time and not
        // defeat ends the battle.
        fought.Status.SettingForcedValue(eSTATUS.eDAMAGE, 0);
        Fight();
        int score = Rules.TotalScore;
        // By the last turn the boss is in its third phase and 20 levels higher, yet its greatest
        // health is unchanged, which keeps the score comparable.
        Assert.Equal((GuildBossAIBase.ePHASE.e3, boss.MonLvl + 20, boss.Health), (fought.GetAI<GuildBossAIBase>()!.m_ePhase, fought.Level, fought.Status.MaxHP));
        // The battle ends as the turn after the limit is reached. Heroes are still standing, and
        // no new level is opened.
        Assert.Equal((boss.TurnLimit + 1, true, false), (Turns.AllTurnCount, Turns.HasPlayer(), Answer.Has("updateGREnterLvl")));
        Assert.Contains("endType=1", Forms[^1]);
        Assert.InRange(score, 1, boss.Health - 1);
        Assert.Equal((score, score, 0), (Answer["score"].Int, Stored.raid.score, Stored.raid.highLvl.Count));
    }

    /// <summary>Harm that was added to the last blow is told to nobody.</summary>
    [Fact]
    public void Whoever_fells_the_boss_has_all_of_it_though_a_guard_still_stands()
    {
        GuildRaidInfo boss = Boss();
        Enter(eMODE.eGUILD_RAID, boss.ID);
        Assert.NotNull(ObjectFactory.ActiveFoe(200015, 1, 0, 0));
        // Health is set to zero without any blow, so a sum of the harm done would fall short. The
        // score must still be the boss's whole health, even though the guard keeps the battle open
        // and the player leaves by giving up.
        Rules.m_BossObject!.Status.CurrentHP = 0;
        Rules.m_BossObject.ChangeState(StateBase.eSTATE.eDEAD);
        Seconds(3);
        DialogManager.Ask("", UIDialogBtn.eBTN_TYPE.eSTAGE_GIVEUP).btnYes.Action();
        ComeBack(UIManager.eMAINMENU_STATE.eGUILD);
        Assert.Equal(boss.Health, Stored.raid.score);
    }

    [Theory]
    [InlineData(UIDialogBtn.eBTN_TYPE.eSTAGE_GIVEUP, 2, UIManager.eMAINMENU_STATE.eGUILD)]
    [InlineData(UIDialogBtn.eBTN_TYPE.eSTAGE_GIVEUP, 2, UIManager.eMAINMENU_STATE.eGUILD, true)]
    [InlineData(UIDialogBtn.eBTN_TYPE.eHOME, 3, UIManager.eMAINMENU_STATE.eLOBBY)]
    public void Whoever_leaves_keeps_what_was_done(UIDialogBtn.eBTN_TYPE way, int endType, UIManager.eMAINMENU_STATE menu, bool isSentAway = false)
    {
        Enter(eMODE.eGUILD_RAID, Boss().ID);
        // Damage of this type goes through without change, so the score is exactly 5000.
        new DamageInfo(Heroes[0], Rules.m_BossObject!, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, 5000).Apply();
        Seconds(3);
        if (isSentAway)
        {
            // The player loses his guild on both sides, in the saved state and in the running
            // game, while the battle is still on. The result must be accepted all the same.
            Change(player => player.guildId = 0);
            UserInfo.Instance.guildInfo.Init();
        }
        DialogManager.Ask("", way).btnYes.Action();
        ComeBack(menu);
        Assert.True(Dialog == null);
        Assert.Equal((5000, 1), (Stored.raid.score, Stored.raid.tries));
        Assert.Contains(Forms, form => form.StartsWith("/guild/clear_raid.php") && form.Contains($"endType={endType}"));
    }

    [Theory]
    [InlineData(-1, 1, true)]
    [InlineData(-1, 0, false)]
    [InlineData(-3, 4, true)]
    [InlineData(0, -1, false)]
    public void The_boss_fades_before_whom_it_hides(int right, int up, bool fades)
    {
        Enter(eMODE.eGUILD_RAID, Boss().ID);
        BattleCharacter boss = Rules.m_BossObject!;
        BattleObject hero = Heroes[0];
        BattleTile behind = BattleMapManager.Instance.GetBattleTile(boss.CurrentTile!.m_Index.x + right, boss.CurrentTile.m_Index.y + up)!;
        // Makes somebody the one whose turn it is, lets one short frame pass and returns how
        // opaque the boss is: 1 in full, 0.3 when faded.
        float Seen(BattleObject acting)
        {
            Turns.CurrentTurnObject = acting;
            Frames(1, 0.01f);
            return boss.m_Skel.Figure.Tint.A;
        }

        Assert.Equal(1, Seen(hero));
        // A tile on the planned path is enough to fade the boss before the hero has moved, and
        // clearing the path brings it back. Standing there counts too, but only in the hero's
        // turn: when the boss acts, it is seen in full.
        hero.MovePath.Add(behind);
        Assert.Equal(fades ? 0.3f : 1, Seen(hero));
        hero.MovePath.Clear();
        Assert.Equal(1, Seen(hero));
        hero.SetBattleTile(behind, true);
        Assert.Equal((fades ? 0.3f : 1, 1), (Seen(hero), Seen(boss)));
    }

    [Theory]
    [InlineData("ERR_NO_GUILD", 1)]
    [InlineData("ERR_RAIDED", 1)]
    [InlineData("ERR_TOO_EARLY", 3)]
    [InlineData("CODE_1310", 1)]
    [InlineData("ERR_CLOSED", 0)]
    public void Who_may_not_go_loses_nothing(string refusal, int lvl)
    {
        Send(Hub.GuildUISet.Raid(TabGuildRaidRank.eTYPE.eMEMBER, true));
        Begin(player =>
        {
            // Only the state that the expected refusal needs is spoiled; in the other cases two
            // tries are used and no hero is. With level 1 beaten level 2 is open, so asking for
            // level 3 is too early.
            player.guildId = refusal == "ERR_NO_GUILD" ? 0 : player.guildId;
            player.raid.tries = refusal == "ERR_RAIDED" ? 3 : 2;
            player.raid.heroes = refusal == "CODE_1310" ? [.. player.advInfo.Select(hero => hero.HeroIndex)] : [];
            player.raid.highLvl[Boss().Type] = 1;
        });
        string before = Json.Write(Stored.raid);
        // Level 0 stands for a boss of another week. The remainder plus one gives the next type
        // and wraps round, 2 to 3 and 6 to 1, so it is never the current one.
        GuildRaidInfo raid = lvl > 0 ? Boss(lvl) : GuildRaidManager.Instance.GetRaidInfo(Boss().Type % 6 + 1, 1)!;
        Refused(new ENTER_GR(UserInfo.Instance.GetSelectTeamInfo((int)eMODE.eGUILD_RAID, 1), raid), refusal);
        Assert.Equal(before, Json.Write(Stored.raid));
    }

    [Theory]
    [InlineData("more than the boss has", "9 endType=1", 1)]
    [InlineData("a victory without the last blow", "9 endType=0", -1)]
    [InlineData("less than nothing", "9 endType=1", int.MinValue)]
    [InlineData("before anybody could strike", "1 endType=0", 0)]
    [InlineData("more than these heroes can do", "9 endType=1", -1, 30)]
    public void Nothing_else_is_believed(string what, string told, int more, int lvl = 1)
    {
        Change(player => player.raid.highLvl[Boss().Type] = lvl - 1);
        if (lvl > 1)
            BeginAnew();
        Ask($"/guild/enter_raid.php enterGRId={Boss(lvl).ID} enterTeamId=1");
        // The first character of the told text is the number of seconds between entering and
        // reporting; the rest after the blank goes into the request.
        Seconds(told[0] - '0');
        // The description stands on both sides only so that a failure names its case. Adding
        // int.MinValue to the boss's health gives a negative score and doesn't overflow.
        Assert.Equal((what, "ERR_2"), (what, Ask($"/guild/clear_raid.php totalTurnCount=6 {told[2..]} score={Boss(lvl).Health + more}", mayFail: true)["errorCode"].Text));
        // A refused report brings neither score nor level, but the try stays spent.
        Assert.Equal((1, 0, lvl - 1), (Stored.raid.tries, Stored.raid.score, Stored.raid.highLvl[Boss().Type]));
    }

    /// <summary>A game may die while the raid loads, and nobody should pay for that. But whoever ends it in each raid that goes badly doesn't fight for ever.</summary>
    [Theory]
    [InlineData("dies", 0)]
    [InlineData("dies dies", 1)]
    [InlineData("dies dies dies", 1)]
    [InlineData("dies ends", 1)]
    [InlineData("dies ends dies", 1)]
    [InlineData("ends dies", 1)]
    public void A_game_that_dies_costs_no_try_the_first_time(string games, int tries)
    {
        Change(player => player.raid.guildId = player.guildId);
        foreach (string game in games.Split(' '))
        {
            // Heroes who have already been in a raid this week are refused, so each round takes
            // the first four who are still free.
            int[] fresh = [.. Stored.advInfo.Where(hero => !Stored.raid.heroes.Contains(hero.HeroIndex)).Select(hero => hero.id).Take(4)];
            Ask($$"""/guild/enter_raid.php enterGRId={{Boss().ID}} enterTeamInfo={"id":1,"memInfo":[{{string.Join(',', fresh.Select((hero, i) => $$"""{"advInvenId":{{hero}},"pos":{{i + 1}}}"""))}}]}""");
            Seconds(9);
            if (game == "dies")
                Begin(player => { });
            else
                Ask("/guild/clear_raid.php totalTurnCount=6 endType=1 score=100");
        }
        // A death is forgiven once for each try: the first costs nothing, the second uses up the
        // try, and a third is free again. A forgiven try also gives back its four heroes, so the
        // count of heroes is always four times that of the tries.
        Assert.Equal((tries, tries * 4), (Stored.raid.tries, Stored.raid.heroes.Count));
    }

    /// <summary>In days from a Thursday on; on each the player goes in until it is refused.</summary>
    [Theory]
    [InlineData("0 3 4 10 11", 3)]
    [InlineData("0 4 0 4 -2 5", 2)]
    [InlineData("400 0 1", 1)]
    public void A_clock_that_goes_to_and_fro_brings_no_further_tries(string days, int weeks)
    {
        int entered = 0;
        foreach (string day in days.Split(' '))
        {
            // The days are counted from the real time and not from the day before. Weeks change on
            // Monday, day 4 from a Thursday: 0 and 3 share a week, 4 and 10 the next, and 11 opens
            // a third. After a leap to day 400, going back to 0 brings nothing.
            WrongBy = TimeSpan.FromDays(int.Parse(day));
            Begin(player => { });
            // The list of used heroes is emptied after each entry, so the same team can go again
            // and only the number of tries can stop it.
            while (!Ask($"/guild/enter_raid.php enterGRId={Boss().ID} enterTeamId=1", mayFail: true).Has("errorCode"))
                Change(player => (entered, player.raid.heroes) = (entered + 1, []));
            Assert.Equal("ERR_RAIDED", Answer["errorCode"].Text);
        }
        Assert.Equal(weeks * GuildRaidManager.TriesOfWeek, entered);
    }
}
