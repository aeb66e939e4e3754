using static Cairnwake.Game.GuideAchieveInfo;

namespace WebMassage;

/// <summary>Makes room for one more team.</summary>
public sealed class AGIT_ADD_TEAM : PacketBase
{
    public override void Send() => Post("/agit/add_team.php");

    public override void Recv(WebCall resp, Json json) => MergeUserAndShow(json);
}

/// <summary>Makes the heroes' home larger, so that more of them can stay.</summary>
public sealed class AGIT_LEVEL_UP : PacketBase
{
    public override void Send() => Post("/agit/agit_upgrade.php");

    public override void Recv(WebCall resp, Json json) => MergeUserAndShow(json);
}

/// <summary>Sends the leader of a job to learn, which takes its time.</summary>
public sealed class MASTER_UPGRADE(int jobId) : PacketBase
{
    public override void Send() => Post("/agit/leader_upgrade.php", new Form { { "leaderJobId", jobId } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json);
        MessageManager.Instance.ReportCount("Leader_Upgrade_", json["leaderUpgradeCnt"].Int);
    }
}

/// <summary>A leader has learned, or learns the rest at once for cash stones.</summary>
public sealed class LEADER_UPGRADE_COMPLETE(int jobId, bool isCompleteAtOnce) : PacketBase
{
    public override void Send() => Post("/agit/leader_upgrade_complete.php", new Form { { "leaderJobId", jobId }, { "isCompleteAtOnce", isCompleteAtOnce } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json);
        if (User.GetLeaderInfo((eCHAR_JOB)jobId) is { } leader)
            Guide(eTYPE.eLEADER_LVL, leader.Lvl);
    }
}

/// <summary>Changes one of the errands.</summary>
public abstract class ErrandRequest(string script, UserSupportInfo userSupportInfo) : PacketBase
{
    protected UserSupportInfo Errand => userSupportInfo;

    public override void Send()
    {
        Form form = new() { { "userSupportId", Errand.Id } };
        Ask(form);
        Post(script, form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeItems(json);
        MergeUserAndShow(json);
    }

    protected virtual void Ask(Form form) { }
}

/// <summary>Sends three heroes on an errand.</summary>
public sealed class ENTER_SUPPORT(UserSupportInfo userSupportInfo) : ErrandRequest("/agit/enter_support.php", userSupportInfo)
{
    protected override void Ask(Form form)
    {
        form.Add("supportId", Errand.SupportId);
        foreach ((int place, int hero) in Errand.AdvInvenId.Index())
            form.Add($"advInvenId{place + 1}", hero);
    }

    public override void Recv(WebCall resp, Json json)
    {
        base.Recv(resp, json);
        Guide(eTYPE.eSUPPORT, Errand.SupportId / 100);
    }
}

/// <summary>Takes what heroes have brought back.</summary>
public sealed class CLEAR_SUPPORT(UserSupportInfo userSupportInfo) : ErrandRequest("/agit/clear_support.php", userSupportInfo);

/// <summary>Calls heroes back, with empty hands.</summary>
public sealed class CANCEL_SUPPORT(UserSupportInfo userSupportInfo) : ErrandRequest("/agit/cancel_support.php", userSupportInfo);
