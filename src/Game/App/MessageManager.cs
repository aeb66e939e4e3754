using System.Globalization;

namespace Cairnwake.Game;

/// <summary>
/// Push messages, counts of what players do, and reminders for when the game is not in front. It also counts the time
/// played each day, and after a long absence asks the server whether it still knows the player.
/// </summary>
public sealed class MessageManager : MonoSingleton<MessageManager>
{
    const string CheckTime = "sessionCheckTime";
    static readonly TimeSpan LongAbsence = TimeSpan.FromMinutes(20), WorthAReminder = TimeSpan.FromMinutes(5);

    /// <summary>What players do again and again, with the times that are worth knowing how many of them come so far.</summary>
    static readonly Dictionary<string, int[]> Milestones = new()
    {
        ["Lv"] = [5, 10, 15, 20, 25, 30, 40, 50],
        ["Event_Attend_"] = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 14, 21, 28],
        ["Arena_Play_"] = [1, 2, 3, 4, 5, 6, 10, 15, 20],
        ["Leader_Upgrade_"] = [1, 2, 3, 4, 5, 10, 15, 20],
        ["Upgrade_Equipment_"] = [1, 2, 3, 4, 5, 10, 15, 20],
        ["Enchant_Equipment_"] = [1, 2, 3, 4, 5],
        ["Gacha_Equ"] = [1, 3, 5, 7, 10, 20, 30, 40, 50],
        ["Gacha_Hero_"] = [1, 3, 5, 7, 10, 20, 30, 40, 50],
    };

    bool bServicesIniting;
    int Date;
    Routine? C_PlayTime;

    static IMessaging Messaging => Services.Current.Messaging;
    static DateTime Now => TimeManager.Instance.GetServerTime();

    /// <summary>The services for messages and counts can be used.</summary>
    public bool IsAvailable { get; private set; }

    /// <summary>Seconds played on this day of the server.</summary>
    public int PlayTime { get; set; }

    public override void Init() => InitializeServices();

    protected override void Enabled()
    {
        World.FocusChanged += OnFocus;
        World.Quitting += Quit;
    }

    protected override void Disabled()
    {
        World.FocusChanged -= OnFocus;
        World.Quitting -= Quit;
    }

    /// <summary>Asks the services whether they can be used, unless that is known or being asked.</summary>
    public void InitializeServices()
    {
        if (!bServicesIniting && !IsAvailable)
            Run(InitializeServices_C());
    }

    Steps InitializeServices_C()
    {
        bServicesIniting = true;
        Task<bool> check = Messaging.Check();
        while (!check.IsCompleted)
            yield return Wait.Frame;
        bServicesIniting = false;
        IsAvailable = check.IsCompletedSuccessfully && check.Result;
        if (IsAvailable)
            SendEventAnalytics("App_Launch");
        else
            TQLogManager.Log($"Messages are not available: {check.Exception?.InnerException?.Message}");
    }

    public void SetOnOff(string pushTag, bool IsOnOff)
    {
        if (IsAvailable)
            Messaging.Subscribe(pushTag, IsOnOff);
    }

    public void SendEventAnalytics(string eventType)
    {
        if (IsAvailable)
            Messaging.Count(eventType);
    }

    public void SendEventSocial(string eventType)
    {
        if (Services.Current.Social.IsReady)
            Services.Current.Social.Count(eventType);
    }

    /// <summary>Reports one of the <see cref="Milestones"/>; other counts are let pass.</summary>
    public void ReportCount(string what, int count)
    {
        if (Milestones[what].Contains(count))
            SendEventAnalytics($"{what}{count}");
    }

    public void ReportLevel(int level)
    {
        string? social = level switch
        {
            5 => "COMPLETED_TUTORIAL",
            15 => "ACHIEVED_LEVEL",
            25 => "UNLOCKED_ACHIEVEMENTS",
            _ => null,
        };
        if (social is not null)
            SendEventSocial(social);
        ReportCount("Lv", level);
    }

    /// <summary>The player is known from here on, also in reports of crashes.</summary>
    public void KnowPlayer()
    {
        if (IsAvailable)
            Messaging.KnowPlayer(UserInfo.Instance.id.ToString(CultureInfo.InvariantCulture));
        StartPlayTime();
    }

    // ----- reminders

    /// <summary>Schedules anew what the player will want to know: what is full, ready or back by then.</summary>
    public void SetNotification()
    {
        IReminders reminders = Services.Current.Reminders;
        reminders.Start();
        UserInfo user = UserInfo.Instance;
        if (user.id == 0 || !OptionManager.Instance.IsPushNotifictaion)
            return;
        DateTime now = Now;
        int stamina = user.GetMaxStamina() - user.Stamina, keys = UserInfo.ARENA_KEY_MAX_COUNT - user.ArenaKey;
        if (stamina >= 5)
            Remind(1, now.AddMinutes(stamina * UserInfo.KEY_REGEN_MIN));
        if (keys >= 2)
            Remind(4, now.AddMinutes(keys * UserInfo.ARENA_KEY_REGEN_MIN));
        Remind(2, user.rouletteDate);
        Remind(3, Last(user.m_listSupportInfo.Where(info => info.GetState() == (int)UserSupportInfo.eSTATE.eING).Select(info => info.CompleteDate)));
        Remind(6, Last(user.DicLeaderUpgradeInfo.Values.Select(info => info.CompleteDate)));

        static DateTime Last(IEnumerable<DateTime> dates) => dates.DefaultIfEmpty().Max();

        void Remind(int number, DateTime due)
        {
            if (due - now < WorthAReminder)
                return;
            int language = (int)OptionManager.Instance.GetSystemLanguageIndex();
            TextManager texts = TextManager.Instance;
            ScheduleNotification((int)(due - now).TotalSeconds, texts.GetClientText($"PUSH_NOTI_TITLE_{number}", language), texts.GetClientText($"PUSH_NOTI_MEMO_{number}", language));
        }
    }

    /// <summary>At night only players who agreed to it are reminded.</summary>
    public void ScheduleNotification(int scheduleSeconds, string title, string text)
    {
        if (OptionManager.Instance.GetBoolPrefs("push_pm_able", false, false) || Now.AddSeconds(scheduleSeconds).Hour is >= 10 and <= 20)
            Services.Current.Reminders.Schedule(scheduleSeconds, title, text);
    }

    // ----- the player goes and comes back

    void OnFocus(bool isFocused)
    {
        TQLogManager.Log($"OnApplicationFocus: {isFocused}");
        bool isPlaying = UserInfo.Instance.id != 0
            && TQSceneManager.Instance.CurrentScene?.SceneName is { } scene && (scene == GlobalVariable.STR_SCENE_MAINMENU || scene == GlobalVariable.STR_SCENE_DUNGEON);
        if (isFocused)
            ComeBack(isPlaying && !UIManager.Instance.IsWaitActive());
        else
            Go(isPlaying);
    }

    void Go(bool isPlaying)
    {
        SetNotification();
        if (!isPlaying)
            return;
        OptionManager.Instance.Save(CheckTime, Now.ToString("s", CultureInfo.InvariantCulture), false);
        StopPlayTime();
    }

    void ComeBack(bool isPlaying)
    {
        string left = OptionManager.Instance.GetStringPrefs(CheckTime, "", false);
        if (isPlaying && DateTime.TryParse(left, CultureInfo.InvariantCulture, out DateTime since) && since + LongAbsence <= Now)
            new WebMassage.SESSION_CHECK().Send();
        else
            OptionManager.Instance.Delete(CheckTime, false);
        if (isPlaying)
            StartPlayTime();
    }

    void Quit()
    {
        SoundManager.Instance.StopAllES();
        SoundManager.Instance.StopBGM();
        SetNotification();
        ChattingManager.Instance.Release();
        StopPlayTime();
    }

    // ----- the time played

    public void StartPlayTime()
    {
        if (UserInfo.Instance.id == 0)
            return;
        C_PlayTime?.Stop();
        C_PlayTime = Run(PlayTime_C());
    }

    public void StopPlayTime()
    {
        if (UserInfo.Instance.id == 0 || C_PlayTime is null)
            return;
        C_PlayTime.Stop();
        C_PlayTime = null;
        OptionManager.Instance.Save($"playTime{Date}", PlayTime, true);
    }

    Steps PlayTime_C()
    {
        Date = Today();
        PlayTime = OptionManager.Instance.GetIntPrefs($"playTime{Date}", 0, true);
        while (true)
        {
            yield return Wait.Real(1);
            PlayTime++;
            if (Date == Today())
                continue;
            Date = Today();
            PlayTime = 0;
        }

        static int Today() => Now.Year * 10000 + Now.Month * 100 + Now.Day;
    }
}
