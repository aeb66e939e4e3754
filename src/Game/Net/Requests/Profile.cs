namespace WebMassage;

/// <summary>Asks whether nobody has the name yet.</summary>
public sealed class USER_NAME_OVERLAP(string name) : PacketBase
{
    public override void Send() => Post("/user/user_name_overlap.php", new Form { { "userName", name } });

    public override void Recv(WebCall resp, Json json) { }
}

public sealed class CHANGE_USER_NAME(string name) : PacketBase
{
    public override void Send() => Post("/user/change_user_name.php", new Form { { "changeUserName", name } });

    public override void Recv(WebCall resp, Json json) => MergeUserAndShow(json);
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

    public override void Recv(WebCall resp, Json json) => MergeUser(json);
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

/// <summary>Asks for places of a ranking: the first ones (0), or those before (-1) or after (1) the ones that were told already.</summary>
public sealed class LOAD_USER_RANK_INFO(UIRankingDialog.eTYPE type, int kind, int start, int end, int upOrDoown) : PacketBase
{
    public override void Send() => Post("/user/user_ranking.php", new Form
    {
        { "rankingType1", type },
        { "rankingType2", kind },
        { "startIndex", start },
        { "endIndex", end },
        { "upOrDoown", upOrDoown },
    });

    public override void Recv(WebCall resp, Json json) { }
}
