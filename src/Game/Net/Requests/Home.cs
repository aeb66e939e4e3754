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
        if (MergeUser(json))
            Screens.CloseDialog();
        MessageManager.Instance.ReportCount("Leader_Upgrade_", json["leaderUpgradeCnt"].Int);
        ShowNotices();
    }
}

/// <summary>A leader has learned, or learns the rest at once for cash stones.</summary>
public sealed class LEADER_UPGRADE_COMPLETE(int jobId, bool isCompleteAtOnce) : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eLEADER_UPGRADE_AT_ONCE)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.jobId == 0 ? null : new LEADER_UPGRADE_COMPLETE(asked.jobId, true);

    public override void Send() => Post("/agit/leader_upgrade_complete.php", new Form { { "leaderJobId", jobId }, { "isCompleteAtOnce", isCompleteAtOnce } });

    public override void Recv(WebCall resp, Json json)
    {
        if (MergeUser(json))
        {
            Screens.CloseDialog();
            if (User.GetLeaderInfo((eCHAR_JOB)jobId) is { } leader)
                Praise(leader);
        }
        ShowNotices();
    }

    static void Praise(LeaderInfo leader)
    {
        Guide(eTYPE.eLEADER_LVL, leader.Lvl);
        Screens.ShowLevelUpPopup(Text("CODE_554"), Text("CODE_807", Text($"LEADER_{leader.Job:D}_NAME"), $"{leader.Lvl}"),
            $"{leader.GetTacticsDesc(ColorPalette.UIBaseColor_16)} / {leader.GetLeaderSkillDesc(ColorPalette.UIBaseColor_16)}");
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
        MergeUser(json);
        Screens.CloseDialog();
        Show(json);
        ShowNotices();
    }

    protected virtual void Ask(Form form) { }

    protected virtual void Show(Json json) { }
}

/// <summary>Sends three heroes on an errand.</summary>
public sealed class ENTER_SUPPORT(UserSupportInfo userSupportInfo) : ErrandRequest("/agit/enter_support.php", userSupportInfo)
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eSUPPORT_START)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.userSupportInfo is { } errand ? new ENTER_SUPPORT(errand) : null;

    protected override void Ask(Form form)
    {
        form.Add("supportId", Errand.SupportId);
        foreach ((int place, int hero) in Errand.AdvInvenId.Index())
            form.Add($"advInvenId{place + 1}", hero);
    }

    protected override void Show(Json json)
    {
        if (User.GetUserSupportInfo(Errand.Id) is not { } errand || WorldMapManager.Instance.GetFloor(errand.SupportId) is not { } floor)
            return;
        Guide(eTYPE.eSUPPORT, floor.Id / 100);
        Screens.ShowLevelUpPopup(Text("CODE_1178"), Text("CODE_1186", floor.GetFloorName()), Text("CODE_1187", errand.EditCompleteMinutes()));
    }
}

/// <summary>Takes what heroes have brought back.</summary>
public sealed class CLEAR_SUPPORT(UserSupportInfo userSupportInfo) : ErrandRequest("/agit/clear_support.php", userSupportInfo)
{
    protected override void Show(Json json)
    {
        ShowRewards(json, "CODE_1185");
        PlaySound();
    }
}

/// <summary>Calls heroes back, with empty hands.</summary>
public sealed class CANCEL_SUPPORT(UserSupportInfo userSupportInfo) : ErrandRequest("/agit/cancel_support.php", userSupportInfo)
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eSUPPORT_CANCEL)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.userSupportInfo is { } errand ? new CANCEL_SUPPORT(errand) : null;
}
