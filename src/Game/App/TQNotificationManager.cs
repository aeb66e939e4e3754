namespace Cairnwake.Game;

/// <summary>Short notes at the top of the screen that something is ready for the player. They wait until they are asked for.</summary>
public sealed class TQNotificationManager : MonoSingleton<TQNotificationManager>
{
    public sealed record NotiTemplete(string Title, string Text);

    readonly List<UINotification> banners = [];
    Routine? handleShow;
    int asked;

    public List<NotiTemplete> listNoti { get; } = [];

    public void AddQuest(UserQuestInfo userQuestInfo) => Add("CODE_564", userQuestInfo.Desc());

    public void AddAchieve(UserAchieveInfo userAchieveInfo) => Add("CODE_536", userAchieveInfo.achieveInfo.GetName(userAchieveInfo.step));

    public void AddGuide(GuideAchieveInfo guideAchieveInfo) => Add("CODE_634", guideAchieveInfo.GetText());

    public void AddEMPL(UserPubInfo userPubInfo) =>
        Add("CODE_568", TextManager.Instance.GetClientText("CODE_585", CharacterInfoManager.Instance.GetCharacterName(HeroId.Of(userPubInfo.AdvCharIndex))));

    /// <summary>Shows all that wait now, one after the other.</summary>
    public void Show()
    {
        asked = listNoti.Count;
        if (asked > 0 && handleShow is null or { IsOver: true })
            handleShow = Run(Show_C());
    }

    Steps Show_C()
    {
        SoundManager.Instance.DelayPlay("Sound", "se_achievement02", 0.55f, false);
        while (asked > 0)
        {
            (string title, string text) = listNoti[0];
            listNoti.RemoveAt(0);
            float time = --asked == 0 ? 1 : 0.7f;
            UINotification banner = CreateNoti();
            banner.SetText(title, text);
            banner.Animate(time);
            yield return Wait.Game(time);
        }
    }

    /// <summary>One that has gone is taken again; the scene takes them all along.</summary>
    UINotification CreateNoti()
    {
        banners.RemoveAll(banner => banner == null);
        if (!banners.Exists(banner => !banner.isAnimating))
            banners.Add(ResourceManager.CreateInstance<UINotification>("MainMenu", "ui_noti_achievement")!);
        return banners.Find(banner => !banner.isAnimating)!;
    }

    void Add(string title, string text) => listNoti.Add(new(TextManager.Instance.GetClientText(title), text));
}
