namespace WebMassage;

/// <summary>Asks whether nobody has the name yet.</summary>
public sealed class USER_NAME_OVERLAP(string name) : PacketBase
{
    public override void Send() => Post("/user/user_name_overlap.php", new Form { { "userName", name } });

    public override void Recv(WebCall resp, Json json)
    {
        if (!Screens.IsUserSettingActive() || json["result"].Text is not { } result)
            return;
        UIUserSetting editor = Screens.UIUserSetting;
        editor.btnOverLap.SetLock(true);
        editor.btnChangeNameOk.SetLock(result != "MSG_USER_NAME_OVERLAP_OK");
        Notice(Text(result));
    }
}

public sealed class CHANGE_USER_NAME(string name) : PacketBase
{
    public override void Send() => Post("/user/change_user_name.php", new Form { { "changeUserName", name } });

    public override void Recv(WebCall resp, Json json)
    {
        if (!MergeUser(json))
            return;
        Screens.Hide<UIUserSetting>();
        ShowNotices();
        ShowDone(Text("CODE_681", $"[ {Markup.Literal(User.name)} ]"));
    }
}

/// <summary>Keeps a changed profile.</summary>
public sealed class UPDATE_USER_SETTING(int faceId, int borderId, string comment) : PacketBase
{
    public override void Send() => Post("/user/update_user_setting.php", new Form
    {
        { "selectFaceId", faceId },
        { "selectBorderId", borderId },
        { "comment", comment },
    });

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        Screens.Hide<UIUserSetting>();
    }
}

/// <summary>Unlocks a face for the profile that is won with a deed.</summary>
public sealed class ADD_USER_FACE(int faceId) : PacketBase
{
    public override void Send() => Post("/user/add_user_face.php", new Form { { "faceId", faceId } });

    public override void Recv(WebCall resp, Json json) => MergeUserAndShow(json);
}

/// <summary>Lets a hero stand for the player.</summary>
public sealed class REPRE_ADV(AdvInfo? advInfo) : PacketBase
{
    public override void Send()
    {
        if (advInfo is not null)
            Post("/adv_info/repre_adv.php", new Form { { "advInvenId", advInfo.id } });
    }

    public override void Recv(WebCall resp, Json json) => MergeUserAndShow(json);
}

/// <summary>Opens the profile of another player. With isLobby the way back leads to the lobby, not to where it was opened.</summary>
public sealed class VIEW_USER_INFO(int viewUserId, bool isLobby) : PacketBase
{
    public override void Send()
    {
        if (TQSceneManager.Instance.CurrentScene?.SceneName == GlobalVariable.STR_SCENE_MAINMENU)
            Post("/user/view_user_info.php", new Form { { "viewUserId", viewUserId } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        Screens.Hide<UIRankingDialog>();
        if (Screens.MainMenuState == UIManager.eMAINMENU_STATE.eVIEW_USER_INFO)
            Screens.UIViewUserInfo.Load(json);
        else
            Screens.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eVIEW_USER_INFO, new AnswerArgs(json, isLobby));
    }
}

/// <summary>
/// Asks for a ranking: the chosen one, for a dialog that opens or changes to it, or the ranks before (-1) or after (1) those
/// that the dialog has already.
/// </summary>
public sealed class LOAD_USER_RANK_INFO(int upOrDoown, bool IsOpen, bool bChangeTab) : PacketBase
{
    public override void Send()
    {
        UIRankingDialog ranking = Screens.UIUserRanking;
        Form form = new() { { "rankingType1", ranking.eType } };
        if (ranking.eType == UIRankingDialog.eTYPE.eBASIC)
            form.Add("rankingType2", ranking.eBasicType);
        else if (ranking.eType == UIRankingDialog.eTYPE.eEVENT)
            form.Add("rankingType2", ranking.eEventType);
        form.Add("startIndex", ranking.GetIndex(0));
        form.Add("endIndex", ranking.GetIndex(1));
        form.Add("upOrDoown", upOrDoown);
        Post("/user/user_ranking.php", form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        if (IsOpen)
            Screens.LoadUserRanking(json);
        else if (bChangeTab)
            Screens.UIUserRanking.Load(json);
        else
            Screens.UIUserRanking.LoadRank(json);
    }
}
