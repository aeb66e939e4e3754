using static Cairnwake.Game.UIManager;

namespace WebMassage;

/// <summary>Asks for what a menu of the town shows, and opens it with the answer, unless whoever asks shows that.</summary>
public abstract class MenuRequest(string script, eMAINMENU_STATE state, bool hasNews = true) : PacketBase
{
    bool isRenewal;

    protected static UIManager Screens => UIManager.Instance;

    public override void Send() => Post(script, Ask());

    public override void Error(Json json)
    {
        base.Error(json);
        Screens.FillTown();
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        MergeItems(json);
        if (hasNews)
            ShowNotices();
        if (isRenewal)
            Screens.Refill(state, json);
        else if (!IsAsked)
            Open(json);
    }

    /// <summary>Asks anew for a menu that is shown, and doesn't open it for who has left it meanwhile.</summary>
    public void Renew()
    {
        isRenewal = true;
        Send();
    }

    protected virtual Form? Ask() => null;

    protected virtual void Open(Json json) => Screens.ChangeMainMenuUI(state, new AnswerArgs(json));
}

public sealed class ENTER_WD_LOBBY() : MenuRequest("/week_dungeon/enter_lobby.php", eMAINMENU_STATE.eWEEK_DUNGEON, hasNews: false);

public sealed class ENTER_HT_LOBBY() : MenuRequest("/hardship_tower/enter_lobby.php", eMAINMENU_STATE.eHARDSHIP_TOWER, hasNews: false);

public sealed class ENTER_DD_LOBBY() : MenuRequest("/descent_dungeon/enter_lobby.php", eMAINMENU_STATE.eDESCENT_DUNGEON);

public sealed class ENTER_FD_LOBBY() : MenuRequest("/fissure_dungeon/enter_lobby.php", eMAINMENU_STATE.eFISSURE_DUNGEON);

public sealed class ENTER_ARENA_LOBBY() : MenuRequest("/arena/enter_lobby.php", eMAINMENU_STATE.eARENA)
{
    /// <summary>The arena may be closed for a while, which the player is told.</summary>
    protected override void Open(Json json)
    {
        TellResult(json);
        base.Open(json);
    }
}

/// <summary>The goods of the special store, for the menu or for whoever shows them already.</summary>
public sealed class SPECIAL_SHOP_LOAD(bool IsInit) : MenuRequest("/shop/special_shop_load.php", eMAINMENU_STATE.eSPECIAL_STORE)
{
    protected override void Open(Json json)
    {
        if (IsInit)
            base.Open(json);
    }
}

/// <summary>Opens the profile of another player. With isLobby the way back leads to the lobby, not to where it was opened.</summary>
public sealed class VIEW_USER_INFO(int viewUserId, bool isLobby) : MenuRequest("/user/view_user_info.php", eMAINMENU_STATE.eVIEW_USER_INFO, hasNews: false)
{
    public override void Send()
    {
        if (TQSceneManager.Instance.CurrentScene is SceneMainMenu)
            base.Send();
    }

    protected override Form Ask() => new() { { "viewUserId", viewUserId } };

    /// <summary>From one profile another can be opened.</summary>
    protected override void Open(Json json)
    {
        if (Screens.MainMenuState == eMAINMENU_STATE.eVIEW_USER_INFO)
            Screens.Refill(eMAINMENU_STATE.eVIEW_USER_INFO, json);
        else
            Screens.ChangeMainMenuUI(eMAINMENU_STATE.eVIEW_USER_INFO, new AnswerArgs(json, isLobby));
    }
}
