namespace Cairnwake.Game;

/// <summary>Short notes at the top of the screen that something is ready for the player. They wait until they are asked for.</summary>
public sealed partial class TQNotificationManager : MonoSingleton<TQNotificationManager>
{
    public sealed record NotiTemplete(string Title, string Text);

    public List<NotiTemplete> listNoti { get; } = [];

    public void AddQuest(UserQuestInfo userQuestInfo) => Add("CODE_564", userQuestInfo.Desc());

    public void AddAchieve(UserAchieveInfo userAchieveInfo) => Add("CODE_536", userAchieveInfo.achieveInfo.GetName(userAchieveInfo.step));

    public void AddGuide(GuideAchieveInfo guideAchieveInfo) => Add("CODE_634", guideAchieveInfo.GetText());

    public void AddEMPL(UserPubInfo userPubInfo) =>
        Add("CODE_568", TextManager.Instance.GetClientText("CODE_585", CharacterInfoManager.Instance.GetCharacterName(100000 + userPubInfo.AdvCharIndex)));

    public void Show() { }

    void Add(string title, string text) => listNoti.Add(new(TextManager.Instance.GetClientText(title), text));
}
