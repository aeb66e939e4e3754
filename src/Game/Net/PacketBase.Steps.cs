namespace Cairnwake.Game;

/// <summary>
/// What nearly every request does with its answer, in a word each. The order is the request's own: an animation is loaded
/// before the merge, a notice is shown after it.
/// </summary>
public abstract partial class PacketBase
{
    protected static UserInfo User => UserInfo.Instance;

    /// <summary>Takes over what changed in the player's account; false if the answer tells nothing of it.</summary>
    protected static bool MergeUser(Json json)
    {
        if (!json.Has("updateUserInfo"))
            return false;
        User.UpdateInfo(json["updateUserInfo"]);
        return true;
    }

    /// <summary>The most frequent beginning: the account, and notices of what has become ready.</summary>
    protected static bool MergeUserAndShow(Json json)
    {
        if (!MergeUser(json))
            return false;
        ShowNotices();
        return true;
    }

    protected static void MergeItems(Json json, string member = "updateInvenInfo")
    {
        if (json.Has(member))
            User.UpdateInven(json[member]);
    }

    /// <summary>Takes over which rewards of a floor were taken.</summary>
    protected static void MergeFloor(Json json)
    {
        if (WorldMapManager.Instance.GetFloor(json["updateStageAchieve"]["floorId"].Int) is { } floor)
            floor.achieveStep = json["updateStageAchieve"]["achieveStep"].Int;
    }

    /// <summary>Takes over all that a hero's growth changes: the account, the things, and the hero.</summary>
    protected internal static void MergeHeroes(Json json)
    {
        MergeUser(json);
        MergeItems(json);
        if (json.Has("updateAdvInfo"))
            User.UpdateAdvInfo(json["updateAdvInfo"]);
    }

    /// <summary>Takes in the hero that an answer may bring.</summary>
    protected static void MergeNewHero(Json json)
    {
        if (!json.Has("insertAdvInfo"))
            return;
        User.AddAdv(json["insertAdvInfo"]);
        Guide(GuideAchieveInfo.eTYPE.eEMPL, User.m_listAdvInfo.Count);
    }

    protected static void ShowNotices() => TQNotificationManager.Instance.Show();

    protected static void PlaySound(string name = "se_achievement") => SoundManager.PlayUi(name);

    /// <summary>The player did something that the guide may be waiting for. Whoever does more than it asks has done that as well.</summary>
    protected static void Guide(GuideAchieveInfo.eTYPE deed, int val = 1) =>
        GuideAchieveManager.Instance.UpdateGuideStates(deed, val, GuideAchieveInfo.eSTATE.eCOMPLETE_ABLE);

    /// <summary>For rewards with experience: the town will tell if the player has a higher level than before them.</summary>
    protected static void TellLevelUp(int before)
    {
        if (User.Level <= before)
            return;
        User.HasNewLevel = true;
        MessageManager.Instance.ReportLevel(User.Level);
    }

    protected static string Text(string key) => TextManager.Instance.GetClientText(key);
    protected static string Text(string key, params string[] values) => TextManager.Instance.GetClientText(key, values);

    /// <summary>Reads to the player what the server has to say, if anything.</summary>
    protected static void TellResult(Json json, params string[] values)
    {
        if (json["resultCode"].Text is { } key)
            Notice(Text(key, values));
    }
}
