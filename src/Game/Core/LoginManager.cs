namespace Cairnwake.Game;

/// <summary>Ties the player to an account and hands it to the game server.</summary>
public sealed class LoginManager : MonoSingleton<LoginManager>
{
    public enum eLOGIN_TYPE { eGUEST, eGOOGLE, eGAME_CENTER, eSOCIAL }

    static AccountUser? User => Services.Current.Accounts.User;

    /// <summary>The account's id, or nothing when nobody is signed in.</summary>
    public string GetUserId() => User?.Id ?? "";

    /// <summary>Proves to the game server that the id is ours.</summary>
    public string GetToken() => User?.Token ?? "";

    /// <summary>Tells the platform's games service how far an achievement of its own is, in percent.</summary>
    public void SetAchieveVal(string achieveId, double val) { }

    public bool IsGuestLogin() => User is { IsAnonymous: true };

    /// <summary>Signs in with the account that is there, or asks how.</summary>
    public void LoginKV() { }

    public void Login(eLOGIN_TYPE type, bool isJoin) { }

    public bool IsLink(eLOGIN_TYPE type) => false;

    public void UnlinkLogin(eLOGIN_TYPE type) { }

    /// <summary>Once on every device: an account of the games service may already be there.</summary>
    public Steps FirstLaunch_C()
    {
        yield break;
    }

    /// <summary>Signs out and goes back to the title.</summary>
    public void Logout()
    {
        Services.Current.Accounts.SignOut();
        TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_TITLE);
    }
}
