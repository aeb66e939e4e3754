namespace Cairnwake.Game;

/// <summary>The options of an account, some of which take effect in other places.</summary>
public static class AccountOptions
{
    /// <summary>Reads what holds for the account that has just signed in.</summary>
    public static void LoadUserData(this OptionManager options)
    {
        options.IsChatNotifictaion = options.GetIntPrefs("chat_notification", 1, true) == 1;
        options.IsPushNotifictaion = options.GetIntPrefs("push_notification", 1, true) == 1;
        MessageManager.Instance.SetOnOff("notification", options.IsPushNotifictaion);
        PlayManager.Instance.MoveMode = (PlayManager.eMOVE_MODE)options.GetIntPrefs("battle_move_mode", 1, true);
    }
}
