/*
 * Plays through the heroes' base: the lists, learning, training, skills and rebirth. Visit opens a
 * hero's page on a tab for the first hero who fits a condition, and the tests then touch the
 * buttons and agree to the question. Values are noted before the touch and compared with the hero,
 * the player's goods and the requests afterwards. Long waits are there for animations, which run
 * on after the hero has already changed.
 */
using static Cairnwake.Game.UIManager;

namespace Cairnwake.Tests;

/// <summary>The heroes' base, by touches.</summary>
public sealed class HeroScreenTests : HomeTest
{
    [Fact]
    public void The_list_shows_one_job_and_turns_its_order_round_for_both_lists()
    {
        UIAgitAdvList list = Home.UIAgitAdvList;
        // A copy, so that it still holds the hero who is taken out of the player's own list at the
        // end.
        AdvInfo[] all = [.. UserInfo.Instance.m_listAdvInfo];
        Assert.Equal(all, list.Listed);

        Touch(list.btnSortUpDown);
        Assert.Equal(all.OrderByDescending(hero => hero.id), list.Listed);
        // The other list is loaded after the order was turned round in the first, and must follow
        // it: both share one order.
        Home.UIAdvList.LoadAdvList(true);
        Assert.Equal(list.Listed, Home.UIAdvList.Listed);

        BtnAdvListSort job = list.btnSort.First(button => (int)button.jobType == all[0].charInfo.JobID);
        Touch(job);
        Assert.Equal(all.Where(hero => hero.charInfo.JobID == (int)job.jobType).OrderByDescending(hero => hero.id), list.Listed);
        Assert.Same(all[0], list.GetFace(all[0])!.advInfo);
        Assert.Null(list.GetFace(all.First(hero => hero.charInfo.JobID != (int)job.jobType)));

        // The first button stands for no single job and brings back the whole list; the second
        // touch on the order returns it to the oldest first.
        Touch(list.btnSort[0]);
        Touch(list.btnSortUpDown);
        Assert.Equal(all, list.Listed);
        UserInfo.Instance.m_listAdvInfo.RemoveAt(1);
        list.LoadAdvList(false);
        // Reads the cards as the eye does, from top to bottom and from left to right. This shows
        // that the cards have closed the gap, which the list of heroes alone wouldn't tell.
        Assert.Equal(all.Where(hero => hero != all[1]), list.gridList.Rows.OrderByDescending(row => row.Pose.Y).ThenBy(row => row.Pose.X).Select(row => row.Get<UIAdvFace>()!.advInfo));
    }

    /// <summary>The last hero of so many is chosen. Before a battle the list is shorter.</summary>
    [Theory]
    [InlineData(6, false, false)]
    [InlineData(10, false, true)]
    [InlineData(6, true, false)]
    [InlineData(7, true, true)]
    public void A_chosen_hero_comes_into_sight(int heroes, bool isBattleReady, bool moves)
    {
        List<AdvInfo> all = UserInfo.Instance.m_listAdvInfo;
        // Fills up with copies of one hero under ids from 1000 on, or cuts off what is too many,
        // so that the count is exact whatever the player began with.
        while (all.Count < heroes)
        {
            AdvInfo another = new() { id = 1000 + all.Count };
            another.Parse(100001, 1);
            all.Add(another);
        }
        all.RemoveRange(heroes, all.Count - heroes);
        UIAdvList list = Home.UIAdvList;
        ScrollArea area = list.gridList.Object.GetAbove<ScrollArea>()!;
        list.Object.Active = true;
        list.LoadLayout(false, isBattleReady);
        list.LoadAdvList(true);
        Frames(2);
        float top = area.View.Top;
        list.SelectAdv(all[^1]);
        Frames(2);
        Area view = area.View;
        Assert.Equal(moves, view.Top < top);
        Component card = list.gridList.Rows.Select(row => row.Get<UIAdvFace>()!).Single(face => face.advInfo == all[^1]);
        // The card's middle is brought into the coordinates of the scroll area. With half a row to
        // both sides, the card has to lie wholly in sight, give or take 1.
        float middle = area.Pose.FromWorld(card.Pose.WorldPosition).Y, half = list.gridList.Cell.Y / 2;
        Assert.InRange(middle, view.Y + half - 1, view.Top - half + 1);
    }

    [Fact]
    public void A_touched_hero_learns_as_much_from_tales_as_was_shown_before()
    {
        // Leaves at least three levels to go, so the tales used here have room to work: with a
        // highest level of 20 the hero is at 17 or below.
        AdvInfo hero = UserInfo.Instance.m_listAdvInfo.First(one => one.lvl < one.MaxLvl() - 2);
        Touch(Home.UIAgitAdvList.GetFace(hero)!);
        Seconds(2);
        Assert.Same(hero, Home.UIAdvInfo.advInfo);

        Touch(Home.UIAdvInfo.btnLevelUp);
        Seconds(1);
        UIAdvLevelup dialog = Hub.UIAdvLevelup;
        Assert.True(dialog.btnAdvLvlUp.IsLock);
        Vector3 tale = dialog.btnLvl[3].Pose.WorldPosition;
        // The finger stays down for a second, which counts up to four tales. The level the dialog
        // shows for them is noted below, before the order is sent.
        Finger(FormattableString.Invariant($"down {tale.X},{tale.Y}"));
        Seconds(1);
        Finger("up");
        Assert.Equal(4, dialog.btnLvl[3].UseCnt);

        (int level, int left) = (dialog.nextLevel, dialog.btnLvl[3].currentCnt - 4);
        Assert.True(level > hero.lvl);
        Touch(dialog.btnAdvLvlUp);
        Seconds(8);
        Assert.Single(Forms, form => form.StartsWith("/adv_info/level_up.php"));
        // The hero has to reach the level the dialog showed, and the bag has to hold four tales
        // less.
        Assert.Equal((level, left), (hero.lvl, UserInfo.Instance.GetItemCountByItemId(504004)));
        Assert.Contains($"{level}/{hero.MaxLvl()}", Home.UIAdvInfo.head.labelLvl.Text);
        Assert.True(Hub.IsOpen<UILevelupPopup>());
    }

    [Fact]
    public void Who_has_learned_too_little_for_a_level_is_not_cheered()
    {
        // The hero with the highest level among those who can still grow, for whom a single tale
        // of the first kind isn't enough. He gains experience but no level, and the popup stays
        // away.
        AdvInfo hero = UserInfo.Instance.m_listAdvInfo.Where(one => one.lvl < one.MaxLvl()).MaxBy(one => one.lvl)!;
        (int level, int exp) = (hero.lvl, hero.exp);
        Touch(Home.UIAgitAdvList.GetFace(hero)!);
        Seconds(2);
        Touch(Home.UIAdvInfo.btnLevelUp);
        Seconds(1);
        Touch(Hub.UIAdvLevelup.btnLvl[0]);
        Touch(Hub.UIAdvLevelup.btnAdvLvlUp);
        Seconds(8);
        Assert.Equal((level, true, false), (hero.lvl, hero.exp > exp, Hub.IsOpen<UILevelupPopup>()));
    }

    /// <summary>Tales come faster and faster, keepsakes evenly, and the finger that lifts adds one more.</summary>
    [Fact]
    public void What_is_held_counts_on()
    {
        Hub.LoadAdvLevelUp(UserInfo.Instance.m_listAdvInfo.First(one => one.lvl < one.MaxLvl() - 2));
        Seconds(0.5f);
        Hold(Hub.UIAdvLevelup.btnLvl[0], 2450);
        // The lifted finger counts too: 2450 milliseconds bring 11 tales and the lifting makes 12.
        // For the keepsakes it is 6 + 1 in 1050.
        Assert.Equal(12, Hub.UIAdvLevelup.btnLvl[0].UseCnt);

        Hub.CloseDialog();
        Hub.LoadPieceChange(UserInfo.Instance.ListInventory.First(item => item.itemInfo.IsKeepsake()));
        Seconds(0.5f);
        Hold(Hub.UIPubPieceChange.counter.Object.Find("btnPlus")!.Get<HoldToRepeat>()!, 1050);
        Assert.Equal(7, Hub.UIPubPieceChange.changeCnt);
    }

    /// <summary>On a clock so fine that no wait is rounded up.</summary>
    void Hold(Component what, int milliseconds)
    {
        Vector3 at = what.Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}"));
        // One frame for each millisecond. With longer frames each repeat would wait for the next
        // frame, and the counts would come out lower.
        Frames(milliseconds, 0.001f);
        Finger("up");
    }

    /// <summary>Opens a hero's page on a tab.</summary>
    AdvInfo Visit(BtnAgitTab.eTYPE tab, Func<AdvInfo, bool> whom)
    {
        // First throws when nobody fits, so a test fails here and not later on the wrong hero.
        AdvInfo hero = UserInfo.Instance.m_listAdvInfo.First(whom);
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eADV_INFO, new HeroArgs(hero, tab));
        Seconds(1);
        return hero;
    }

    [Fact]
    public void Training_brings_what_was_shown_and_is_paid_once()
    {
        AdvInfo hero = Visit(BtnAgitTab.eTYPE.eTRAINING, one => one.IsTrainingAble());
        UIAdvTrainingInfo page = Home.UIAdvTrainingInfo;
        (int steps, int gold, int hp) = (hero.training, UserInfo.Instance.gold, Health());
        Assert.Equal($"{hp}", page.labelBeforeHP.Text);
        // The price is that of the next step, and both it and the gain in health are read before
        // the touch, since the page moves on to the step after.
        int price = AdvTrainingManager.Instance.GetTrainingInfo(hero.charInfo.JobID, steps + 1)!.needGold, more = page.diffHP;
        Assert.True(more > 0);

        Touch(page.btnTraining);
        Agree();
        Seconds(6);
        Assert.Single(Forms, form => form.StartsWith("/adv_info/training.php"));
        Assert.Equal((steps + 1, gold - price, hp + more), (hero.training, UserInfo.Instance.gold, Health()));
        Assert.True(Hub.IsOpen<UILevelupPopup>());
        // The page already offers the following step: a hero who went from 3 to 4 reads "+5".
        Assert.Equal($"+{steps + 2}", page.labelNextLvl.Text);

        int Health() => UtilFunc.GetRoundToInt(hero.statInfo.GetTotalValue(eSTATUS.eHP));
    }

    /// <summary>The gold is missed before the level, and nothing is asked of the server for either.</summary>
    [Theory]
    [InlineData(0, "CODE_283")]
    [InlineData(10_000_000, "CODE_623")]
    public void Who_lacks_something_is_told_the_first_of_it(int gold, string told)
    {
        // Set in the game alone, and the page is loaded again to see it. At level 1 the hero lacks
        // the level in both cases, so without gold two things are missing and the gold must be
        // told first.
        AdvInfo hero = Visit(BtnAgitTab.eTYPE.eTRAINING, one => one.training < 12);
        (hero.lvl, UserInfo.Instance.gold) = (1, gold);
        Home.UIAdvTrainingInfo.Load(hero);
        Touch(Home.UIAdvTrainingInfo.btnTraining);
        string expected = gold > 0 ? TextManager.Instance.GetClientText(told) : UtilFunc.GetNeedItemString(told, 1, AdvTrainingManager.Instance.GetTrainingInfo(hero.charInfo.JobID, hero.training + 1)!.needGold);
        Assert.StartsWith(expected, Dialog!.labelMemo.Text);
        Assert.DoesNotContain(Forms, form => form.Contains("training"));
    }

    [Fact]
    public void A_skill_is_improved_on_a_page_of_its_own_that_closes_by_itself()
    {
        // Looks for a hero with at least one skill that can be improved now, as the page marks
        // such a skill with an icon, and the icon is what the test goes by.
        AdvInfo hero = Visit(BtnAgitTab.eTYPE.eSKILL_INFO, one => one.listAdvSkillInfo.Exists(skill => one.IsSkillUpdateAble(Row(one, skill))));
        UIAdvSkillInfo page = Home.UIAdvSkillInfo;
        Assert.False(page.btnUpgrade.Object.Active); // the first skill grows with rebirths alone
        int place = Array.FindIndex(page.skillSlot, slot => slot.iconUpdate.Object.Active);
        Touch(page.skillSlot[place]);
        AdvSkillInfo skill = page.advSkillInfo!;
        int level = skill.SkillLvl;

        Touch(page.btnUpgrade);
        Assert.True(Home.IsAgitSkillUpgradeActive());
        // The way back closes just the page of the improvement, so the same button can open it
        // again.
        Hub.BackToMenu();
        Assert.False(Home.IsAgitSkillUpgradeActive());
        Touch(page.btnUpgrade);
        Touch(Home.UIAgitSkillUpgrade.btnUpgrade);
        Agree();
        Seconds(1);
        // The page counts its skills from 1 and the array from 0, hence place + 1. The skill stays
        // chosen after the improvement.
        Assert.Equal((level + 1, place + 1, false), (skill.SkillLvl, page.index, Home.IsAgitSkillUpgradeActive()));
        Assert.Contains($"{level + 1}/", page.labelSkillName.Text);

        static CharSkillLearnInfo Row(AdvInfo hero, AdvSkillInfo skill) => CharacterInfoManager.Instance.GetCharSkillLearnInfo(hero.charInfo.HeroIndex, skill.SkillId)!;
    }

    /// <summary>Linnet learns them in another order than that of the page. What she hasn't learned yet leads to the first place.</summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(3, 5)]
    [InlineData(4, 1)]
    public void The_icon_of_a_skill_leads_to_it(int learned, int place)
    {
        AdvInfo hero = Visit(BtnAgitTab.eTYPE.eCHAR_INFO, one => one.charInfo.HeroIndex == 2);
        Assert.Equal(2, hero.trans);
        // The icon is built into the hero's page for the test, with the number of the skill it
        // stands for, and lies above the rest so that the touch reaches it.
        Touch(new Layout($"<Panel order='9'><BtnCharInfoSkillIcon index='{learned}'/></Panel>").Make(Home.UIAdvInfo.Object).GetBelow<BtnCharInfoSkillIcon>()!);
        UIAdvSkillInfo page = Home.UIAdvSkillInfo;
        Assert.Equal((BtnAgitTab.eTYPE.eSKILL_INFO, hero, place), (Home.tabType, page.advInfo, page.index));
        // For a skill that isn't learned GetSkillInfoBySlot gives null, and the page falls back to
        // the hero's first skill: at two rebirths that is number 4, which leads to place 1.
        Assert.Equal(hero.GetSkillInfoBySlot(learned)?.SkillId ?? hero.charInfo.SkillIDs[0], page.currentSkill!.ID);
    }

    /// <summary>Each of them brings a skill; the first also opens the places for runes, and the second gives an action point.</summary>
    [Theory]
    [InlineData(0, 4)]
    [InlineData(1, 4)]
    public void A_hero_is_reborn_before_the_gate_has_closed(int rebirths, int gains)
    {
        AdvInfo hero = Visit(BtnAgitTab.eTYPE.eTRANS, one => one.trans == rebirths && one.IsTransAble());
        int form = hero.charInfo.ID;
        Touch(Home.UIAdvTransInfo.btnTrans);
        Agree();
        Assert.True(Dialog == null); // or it would lie over the gate
        AnimationAdvTrans gate = Home.AnimationAdvTrans;
        Assert.True(gate.SkeletonDoor.Object.Active);
        // The hero has changed already while the gate still moves. A rebirth adds 10000 to the id
        // of his form: 100001 becomes 110001.
        Assert.Equal((rebirths + 1, form + 10000), (hero.trans, hero.charInfo.ID));
        Assert.Equal(gains, gate.bgTransStat.Count(row => row.Object.Active));
        Assert.Single(Forms, one => one.StartsWith("/adv_info/trans.php"));

        // Waits for the gate's animation to end before its button is touched.
        Seconds(12);
        Touch(gate.btnOk);
        Assert.False(Home.IsAniAdvTransActive());
        Assert.Equal(rebirths + 1, Home.UIAdvTransInfo.iconBeforeStar.Count(star => star.Object.Active));
    }

    /// <summary>The server knows the hero as one who can't grow any more. The player reads so, and nothing else has changed.</summary>
    [Theory]
    [InlineData(BtnAgitTab.eTYPE.eCHAR_INFO)]
    [InlineData(BtnAgitTab.eTYPE.eTRAINING)]
    [InlineData(BtnAgitTab.eTYPE.eSKILL_INFO)]
    [InlineData(BtnAgitTab.eTYPE.eTRANS)]
    public void A_refused_player_goes_on_where_he_was(BtnAgitTab.eTYPE tab)
    {
        // The hero must be able to grow by what the game knows, or the game would refuse by itself
        // and nothing would reach the server.
        AdvInfo hero = Visit(tab, one => tab switch
        {
            BtnAgitTab.eTYPE.eTRAINING => one.IsTrainingAble(),
            BtnAgitTab.eTYPE.eSKILL_INFO => one.IsSkillUpdateAble(),
            BtnAgitTab.eTYPE.eTRANS => one.IsTransAble(),
            _ => one.lvl < one.MaxLvl(),
        });
        // Just the stored player is raised to the limits, so the game still offers the work and
        // the refusal comes from the server.
        Change(player =>
        {
            var known = player.advInfo.Find(one => one.id == hero.id)!;
            (known.charId, known.trans, known.lvl, known.training) = (HeroId.Of(known.HeroIndex, 4), 4, 80, 20);
            known.addSkillInfo.ForEach(skill => skill.skillLvl = 5);
        });
        // Gold, form, level, experience, training and skills in one text, taken before the order
        // and compared after the refusal, so a change made too early would show.
        string before = State();
        switch (tab)
        {
            case BtnAgitTab.eTYPE.eCHAR_INFO:
                Touch(Home.UIAdvInfo.btnLevelUp);
                Seconds(0.5f);
                Touch(Hub.UIAdvLevelup.btnLvl[3]);
                Touch(Hub.UIAdvLevelup.btnAdvLvlUp);
                break;
            case BtnAgitTab.eTYPE.eTRAINING:
                Touch(Home.UIAdvTrainingInfo.btnTraining);
                Agree();
                break;
            case BtnAgitTab.eTYPE.eSKILL_INFO:
                Touch(Home.UIAdvSkillInfo.skillSlot.First(slot => slot.iconUpdate.Object.Active));
                Touch(Home.UIAdvSkillInfo.btnUpgrade);
                Touch(Home.UIAgitSkillUpgrade.btnUpgrade);
                Agree();
                break;
            default:
                Touch(Home.UIAdvTransInfo.btnTrans);
                Agree();
                break;
        }
        Seconds(0.5f);
        Assert.Equal(TextManager.Instance.GetClientText("ERR_HIGHEST"), Dialog!.labelMemo.Text);
        Assert.Equal(before, State());
        Touch(Dialog.btnYes);
        // Goes back step by step, four times at most. A window or page that holds the player fast
        // after the refusal would keep him from the lobby and fail the test.
        for (int i = 0; i < 4 && Hub.MainMenuState != eMAINMENU_STATE.eLOBBY; i++)
        {
            Hub.CloseDialog();
            Hub.BackToMenu();
            Seconds(1);
        }
        Assert.Equal(eMAINMENU_STATE.eLOBBY, Hub.MainMenuState);

        string State() => $"{UserInfo.Instance.gold} {hero.charInfo.ID} {hero.lvl} {hero.exp} {hero.training} {string.Join(' ', hero.listAdvSkillInfo.Select(skill => skill.SkillLvl))}";
    }

    [Fact]
    public void An_impatient_player_passes_over_the_gate()
    {
        Visit(BtnAgitTab.eTYPE.eTRANS, one => one.IsTransAble());
        Touch(Home.UIAdvTransInfo.btnTrans);
        Agree();
        Seconds(0.5f);
        // One touch half a second into the animation is enough to bring up the button, for which
        // the test above waits 12 seconds.
        Finger("down 0,0; up");
        Seconds(0.5f);
        Touch(Home.AnimationAdvTrans.btnOk);
        Assert.False(Home.IsAniAdvTransActive());
    }
}
