using static Cairnwake.Game.UserInfo;

namespace WebMassage;

/// <summary>A page of help is opened for the first time, which is rewarded.</summary>
public sealed class VIEW_HELP(UIHelpDialog.eTYPE eHelpType) : PacketBase
{
    public override void Send() => Post("/user/view_help.php", new Form { { "helpType", eHelpType } });

    public override void Recv(WebCall resp, Json json) => MergeUserAndShow(json);
}

/// <summary>
/// A step of the introduction is done. The first one is the first battle, whose answer is its result; the others are in town.
/// </summary>
public sealed class CLEAR_TUTORIAL(int step) : PacketBase
{
    const string SynopsisSeen = "showSynopsis1";

    public override void Send()
    {
        Form form = new() { { "step", step } };
        OptionManager options = OptionManager.Instance;
        if (options.GetBoolPrefs(SynopsisSeen, false, true))
        {
            options.Delete(SynopsisSeen, true);
            form.Add(SynopsisSeen, true);
        }
        Post("/tutorial/clear_tutorial.php", form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        if (step == (int)eTUTORIAL_FLAG.eFIRST_TUTORIAL && TQSceneManager.Instance.CurrentScene is SceneDungeon)
        {
            PlayManager.Instance.Hud.OpenResult(new BattleReward(json));
            MessageManager.Instance.SendEventAnalytics("Battle_Turtorial_Clear");
            return;
        }
        MergeItems(json);
        MergeUserAndShow(json);
        if (step == (int)eTUTORIAL_FLAG.eQUEST)
            LoginManager.Instance.SetAchieveVal("tutorial", 100);
        if (Report() is { } name)
            MessageManager.Instance.SendEventAnalytics(name);
    }

    string? Report() => (eTUTORIAL_FLAG)step switch
    {
        eTUTORIAL_FLAG.eFIRST_EMPL => "Pub_Turtorial_Clear",
        eTUTORIAL_FLAG.eTEAM_SETTING => "Adventure_Turtorial_Clear",
        eTUTORIAL_FLAG.eEQUIP_ITEM => "SafeHouse_Turtorial_Clear",
        _ => null,
    };
}

/// <summary>Rewards something hidden that the player has found.</summary>
public sealed class CLEAR_EASTER_EGG(eEASTER_EGG_FLAG eType) : PacketBase
{
    public override void Send() => Post("/user/clear_easter_egg.php", new Form { { "easterEggType", eType } });

    public override void Recv(WebCall resp, Json json) => MergeUserAndShow(json);
}
