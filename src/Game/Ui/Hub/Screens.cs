namespace Cairnwake.Game;

/// <summary>The screens. Each is made when it is first asked for; whether it is shown can be asked without making it.</summary>
public sealed partial class UIManager
{
    readonly Dictionary<Type, Component> screens = [];

    public TopBarUISet TopbarUI => Screen<TopBarUISet>();
    public bool IsTopbarActive() => IsOpen<TopBarUISet>();

    /// <summary>The buttons of the town, and what stands behind them.</summary>
    public MainUISet MainUI => Screen<MainUISet>();
    public bool IsMainUIActive() => IsOpen<MainUISet>();
    public UIMainBackground MainBackUI => Screen<UIMainBackground>();

    public StoreUISet StoreUI => Screen<StoreUISet>();
    public bool IsStoreActive() => IsOpen<StoreUISet>();
    public UIPackageDialog UIPackageDialog => Screen<UIPackageDialog>();
    public bool IsPackageDialogActive() => IsOpen<UIPackageDialog>();
    public UICouponDialog UICouponDialog => Screen<UICouponDialog>();
    public bool IsCouponActive() => IsOpen<UICouponDialog>();

    public bool IsQuestActive() => IsOpen<QuestUISet>();
    public AchievementUISet AchieveUI => Screen<AchievementUISet>();
    public bool IsAchieveUISetActive() => IsOpen<AchievementUISet>();
    public UIEventDialog UIEvent => Screen<UIEventDialog>();
    public bool IsEventDialogActive() => IsOpen<UIEventDialog>();
    public MailUISet MailUI => Screen<MailUISet>();
    public DictionaryUISet DictionaryUI => Screen<DictionaryUISet>();

    T Screen<T>() where T : Component, new()
    {
        if (screens.GetValueOrDefault(typeof(T)).Alive() is not T screen)
            screens[typeof(T)] = screen = new SceneObject(typeof(T).Name).Add<T>();
        return screen;
    }

    bool IsOpen<T>() where T : Component => screens.GetValueOrDefault(typeof(T)).Alive()?.Object.ActiveInScene == true;
}
