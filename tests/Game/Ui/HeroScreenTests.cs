using static Cairnwake.Game.UIManager;

namespace Cairnwake.Tests;

/// <summary>The heroes' base, by touches.</summary>
public sealed class HeroScreenTests : RequestTest
{
    static AgitUISet Home => Hub.AgitUI;

    public HeroScreenTests() : base(isVeteran: true)
    {
        new Layout("<Camera is='TouchCamera'/>").Make(); // the stage is gone with the title
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eAGIT);
        Seconds(2);
    }

    void Touch(Component what)
    {
        Vector3 at = what.Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up"));
        Seconds(0.2f);
    }

    [Fact]
    public void The_list_shows_one_job_and_turns_its_order_round_for_both_lists()
    {
        UIAgitAdvList list = Home.UIAgitAdvList;
        AdvInfo[] all = [.. UserInfo.Instance.m_listAdvInfo];
        Assert.Equal(all, list.Listed);

        Touch(list.btnSortUpDown);
        Assert.Equal(all.OrderByDescending(hero => hero.id), list.Listed);
        Home.UIAdvList.LoadAdvList(true);
        Assert.Equal(list.Listed, Home.UIAdvList.Listed);

        BtnAdvListSort job = list.btnSort.First(button => (int)button.jobType == all[0].charInfo.JobID);
        Touch(job);
        Assert.Equal(all.Where(hero => hero.charInfo.JobID == (int)job.jobType).OrderByDescending(hero => hero.id), list.Listed);
        Assert.Same(all[0], list.GetFace(all[0])!.advInfo);
        Assert.Null(list.GetFace(all.First(hero => hero.charInfo.JobID != (int)job.jobType)));
    }

    [Fact]
    public void A_touched_hero_learns_as_much_from_tales_as_was_shown_before()
    {
        AdvInfo hero = UserInfo.Instance.m_listAdvInfo.First(one => one.lvl < one.MaxLvl() - 2);
        Touch(Home.UIAgitAdvList.GetFace(hero)!);
        Seconds(2);
        Assert.Same(hero, Home.UIAdvInfo.advInfo);

        Touch(Home.UIAdvInfo.btnLevelUp);
        Seconds(1);
        UIAdvLevelup dialog = Hub.UIAdvLevelup;
        Assert.True(dialog.btnAdvLvlUp.IsLock);
        Vector3 tale = dialog.btnLvl[3].Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {tale.X},{tale.Y}"));
        Seconds(1);
        Finger("up");
        Assert.Equal(3, dialog.btnLvl[3].UseCnt);

        (int level, int left) = (dialog.nextLevel, dialog.btnLvl[3].currentCnt - 3);
        Assert.True(level > hero.lvl);
        Touch(dialog.btnAdvLvlUp);
        Seconds(8);
        Assert.Single(Forms, form => form.StartsWith("/adv_info/level_up.php"));
        Assert.Equal((level, left), (hero.lvl, UserInfo.Instance.GetItemCountByItemId(504004)));
        Assert.Contains($"{level}/{hero.MaxLvl()}", Home.UIAdvInfo.labelLvl.Text);
        Assert.True(Hub.IsOpen<UILevelupPopup>());
    }
}
