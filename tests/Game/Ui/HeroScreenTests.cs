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
}
