/*
 * Finds, makes and places the hub's screens, which are kept in one dictionary by type and name. A
 * request goes through Screen<T> to the private Screen, which returns the living entry or builds
 * one from the ScreenAttribute on its class, stores it, prepares it, and hangs it where the
 * attribute's Place says. Windows are also handed to AddWindow, so that the back key can find
 * them. IsOpen and Hide look in the same dictionary but make nothing, so code that only wants to
 * know or close something should use them. The named properties below are short forms of these
 * calls.
 */
using System.Reflection;

namespace Cairnwake.Game;

/// <summary>
/// The way to every screen. Asking for one makes it from its layout if this scene has none yet, and never shows it.
/// To ask whether it is shown never makes it; its own switch counts, not those of the objects above it.
/// </summary>
public sealed partial class UIManager
{
    // The second page about a thing, for the one that a hero wears now.
    const string Worn = "worn";

    // Where the interface stands. Without perspective it is as large there as anywhere.
    static readonly Vector3 Plane = new(0, 0, 1100);

    /// <summary>
    /// The key is the exact type, so a request by a base class does not find a screen that was made
    /// by its derived one. An entry can outlive its object when a scene goes, so a reader has to
    /// check that the value is still alive before using it.
    /// </summary>
    readonly Dictionary<(Type Kind, string Name), Component> screens = [];

    /// <summary>There at once or made now. A name tells two of the same kind apart.</summary>
    public T Screen<T>(string name = "") where T : Component => (T)Screen(typeof(T), name);

    /// <summary>
    /// Reads the dictionary directly, because going through Screen&lt;T&gt; would build the screen
    /// just to say that it is closed. One that was never made is passed on as null to the other
    /// overload.
    /// </summary>
    public bool IsOpen<T>(string name = "") where T : Component => IsOpen(screens.GetValueOrDefault((typeof(T), name)));

    /// <summary>
    /// Switches the screen off but keeps it in the dictionary, so the next request gets the same
    /// object with whatever state it had. It reaches the unnamed screen alone:
    /// Hide&lt;UIItemInfo&gt;() leaves the one under Worn open.
    /// </summary>
    public void Hide<T>() where T : Component
    {
        // Without this check Screen<T> would load a whole layout merely to switch it off.
        if (IsOpen<T>())
            Screen<T>().Object.Active = false;
    }

    /// <summary>
    /// Returns the living screen for this key, or makes, registers, prepares and places a new one,
    /// in that order. Window order, parent and position are set once, at the making; a later
    /// request returns early and does not set them again, so what other code changed on the screen
    /// since then stays.
    /// </summary>
    Component Screen(Type kind, string name = "")
    {
        if (screens.GetValueOrDefault((kind, name)).Alive() is { } there)
            return there;
        // Throws before anything is made or stored. A new screen class therefore needs a
        // ScreenAttribute, or the first request for it fails here.
        ScreenAttribute row = kind.GetCustomAttribute<ScreenAttribute>() ?? throw new InvalidOperationException($"{kind.Name} is not marked as a screen");
        Component screen = Make(kind, row.Bundle, row.Layout);
        // Sweeps out dead entries whenever a screen is made, which is the one time the dictionary
        // grows. Removing during the loop is allowed for a Dictionary, but adding would break the
        // enumeration, so the new screen is stored after it.
        foreach (((Type, string) asked, Component before) in screens)
            if (before == null) // it went with its scene, and may never be asked for again
                screens.Remove(asked);
        // Stored before Prepare runs: if preparing asks for this same screen, it finds this one
        // instead of making a second, and so on without end.
        screens[(kind, name)] = screen;
        screen.Object.Prepare();
        // A screen marked as a window must carry a Panel on its own object, since AddWindow and
        // the next step both take it from there without a check.
        if (row.IsWindow)
        {
            AddWindow(screen);
            // Fills the order in only where the layout brought none, so a layout can still set its
            // own.
            screen.Get<Panel>()!.OwnOrder ??= WindowOrder; // or the figures of the menu below would be seen on it
        }
        // The parent is set before the position, so that the zero position is the last word on
        // where the dialog lies on the panel.
        if (row.Place is ScreenPlace.Dialog or ScreenPlace.PoppingDialog)
        {
            screen.Object.Parent = PanelDialog.Object;
            screen.Pose.Position = default;
        }
        else if (row.Place == ScreenPlace.Town && MainMenuUI != null)
        {
            // As a child of the town it vanishes whenever the town is switched off, as HideTownFor
            // does during a show. Its own switch stays on meanwhile, so IsOpen still answers true.
            screen.Object.Parent = MainMenuUI.Object;
            screen.Pose.Position = default;
        }
        else if (row.Place is ScreenPlace.Front or ScreenPlace.Town)
        {
            // A town screen comes here too if there is no town at the time, and then stands alone
            // like a front one. It is not moved under a town that is made later. Any other place
            // leaves the screen where Make put it.
            screen.Pose.Position = Plane;
        }
        // The layout may already have the animation; a second one is not added then.
        if (row.Place == ScreenPlace.PoppingDialog)
            screen.Object.GetOrAdd<UIScaleAnimation>();
        return screen;
    }

    // The names by which the game asks for its screens. One that is asked for in few places needs none.

    public TopBarUISet TopbarUI => Screen<TopBarUISet>();
    /// <summary>
    /// In the pairs from here on, reading the property can build the screen, while the question
    /// beside it cannot. Ask first where a screen is only to be touched if it is open, as
    /// CloseBuyEquipEvent does with IsStoreActive before it reloads the store.
    /// </summary>
    public bool IsTopbarActive() => IsOpen<TopBarUISet>();
    public AgitUISet AgitUI => Screen<AgitUISet>();
    public bool IsAgitActive() => IsOpen<AgitUISet>();
    public StoreUISet StoreUI => Screen<StoreUISet>();
    public bool IsStoreActive() => IsOpen<StoreUISet>();
    public PubUISet PubUI => Screen<PubUISet>();
    public bool IsPubActive() => IsOpen<PubUISet>();
    public DungeonUISet DungeonUI => Screen<DungeonUISet>();
    public ForgeUISet ForgeUI => Screen<ForgeUISet>();
    public bool IsForgeActive() => IsOpen<ForgeUISet>();
    public FloorSelectUISet FloorSelectUI => Screen<FloorSelectUISet>();
    public bool IsFloorSelectActive() => IsOpen<FloorSelectUISet>();
    public QuestUISet QuestUI => Screen<QuestUISet>();
    public bool IsQuestActive() => IsOpen<QuestUISet>();
    public AchievementUISet AchieveUI => Screen<AchievementUISet>();
    public bool IsAchieveUISetActive() => IsOpen<AchievementUISet>();
    public FriendUISet FriendUI => Screen<FriendUISet>();
    public bool IsFriendActive() => IsOpen<FriendUISet>();
    public GuildUISet GuildUISet => Screen<GuildUISet>();
    public bool IsGuildActive() => IsOpen<GuildUISet>();
    public HardShipTowerUISet HardShipTowerUI => Screen<HardShipTowerUISet>();
    public bool IsHTActive() => IsOpen<HardShipTowerUISet>();
    public WeekDungeonUISet WeekDungeonUI => Screen<WeekDungeonUISet>();
    public bool IsWDActive() => IsOpen<WeekDungeonUISet>();
    public ArenaUISet ArenaUI => Screen<ArenaUISet>();
    public bool IsArenaActive() => IsOpen<ArenaUISet>();
    public DescentDungeonUISet DescentDungeonUI => Screen<DescentDungeonUISet>();
    public bool IsDDActive() => IsOpen<DescentDungeonUISet>();
    public FissureDungeonUISet FissureDungeonUI => Screen<FissureDungeonUISet>();
    public DictionaryUISet DictionaryUI => Screen<DictionaryUISet>();
    public bool IsDictionaryActive() => IsOpen<DictionaryUISet>();
    public UIViewUserInfo UIViewUserInfo => Screen<UIViewUserInfo>();
    public bool IsViewUserInfoActive() => IsOpen<UIViewUserInfo>();

    // Over the menus.
    public UI_Synopsis UISynopsis => Screen<UI_Synopsis>();
    public bool IsSynopsisActive() => IsOpen<UI_Synopsis>();
    public MailUISet MailUI => Screen<MailUISet>();
    public ChatUISet ChatUI => Screen<ChatUISet>();
    public bool IsChatUISetActive() => IsOpen<ChatUISet>();
    public AttendUISet AttendUI => Screen<AttendUISet>();
    public bool IsAttendActive() => IsOpen<AttendUISet>();
    public UIEventDialog UIEvent => Screen<UIEventDialog>();
    public bool IsEventDialogActive() => IsOpen<UIEventDialog>();
    public UIUserSetting UIUserSetting => Screen<UIUserSetting>();
    public bool IsUserSettingActive() => IsOpen<UIUserSetting>();
    public UIRankingDialog UIUserRanking => Screen<UIRankingDialog>();
    public bool IsUserRankingActive() => IsOpen<UIRankingDialog>();
    public OptionUISet OptionUISet => Screen<OptionUISet>();
    public bool IsOptionActive() => IsOpen<OptionUISet>();
    public UICredit UICredit => Screen<UICredit>();
    public bool IsCreditActive() => IsOpen<UICredit>();
    public UICouponDialog UICouponDialog => Screen<UICouponDialog>();
    public bool IsCouponActive() => IsOpen<UICouponDialog>();
    public UISignOutDialog UISignOutDialog => Screen<UISignOutDialog>();
    public bool IsSignOutDialogActive() => IsOpen<UISignOutDialog>();
    public UIHelpDialog UIHelpDialog => Screen<UIHelpDialog>();
    public UIHelp UIHelp => Screen<UIHelp>();
    public bool IsHelpActive() => IsOpen<UIHelp>();
    public MainMenuTutorial MainMenuTutorial => Screen<MainMenuTutorial>();
    public bool IsMainTutorialActive() => IsOpen<MainMenuTutorial>();
    public UI_ScenarioChatWindow ScenarioChat => Screen<UI_ScenarioChatWindow>();
    public bool IsScenarioChatWindowActive() => IsOpen<UI_ScenarioChatWindow>();
    public UIItemSelectDialog UIItemSelectDialog => Screen<UIItemSelectDialog>();
    public bool IsItemSelectActive() => IsOpen<UIItemSelectDialog>();
    public UIDicItemInfo UIDicItemInfo => Screen<UIDicItemInfo>();
    public bool IsDicItemActive() => IsOpen<UIDicItemInfo>();
    public UIDicMonsterInfo UIDicMonsterInfo => Screen<UIDicMonsterInfo>();
    public bool IsDicMonActive() => IsOpen<UIDicMonsterInfo>();
    public UIGuildSkill UIGuildSkill => Screen<UIGuildSkill>();
    public bool IsGuildSkillActive() => IsOpen<UIGuildSkill>();
    public UIGuildHistory UIGuildHistory => Screen<UIGuildHistory>();
    public bool IsGuildHistoryActive() => IsOpen<UIGuildHistory>();
    public UIGuildRaid UIGuildRaid => Screen<UIGuildRaid>();
    public bool IsGuildRaidActive() => IsOpen<UIGuildRaid>();
    public UIArenaReady UIArenaReady => Screen<UIArenaReady>();
    public bool IsArenaReadyActive() => IsOpen<UIArenaReady>();

    // Shops, and what is bought there.
    public UIMileageShop UIMileageShop => Screen<UIMileageShop>();
    public bool IsMileageShopActive() => IsOpen<UIMileageShop>();
    public UIFDShop UIFDShop => Screen<UIFDShop>();
    public bool IsFDShopActive() => IsOpen<UIFDShop>();
    public UIGuildShop UIGuildShop => Screen<UIGuildShop>();
    public bool IsGuildShopActive() => IsOpen<UIGuildShop>();
    public UIArenaShop UIArenaShop => Screen<UIArenaShop>();
    public bool IsArenaShopActive() => IsOpen<UIArenaShop>();
    public UIPackageBuyDialog UIPackageBuyDialog => Screen<UIPackageBuyDialog>();
    public bool IsPackageBuyDialogActive() => IsOpen<UIPackageBuyDialog>();
    public UIPackageDialog UIPackageDialog => Screen<UIPackageDialog>();
    public bool IsPackageDialogActive() => IsOpen<UIPackageDialog>();
    public UIAdvPackageDialog UIAdvPackageDialog => Screen<UIAdvPackageDialog>();
    public bool IsAdvPackageDialogActive() => IsOpen<UIAdvPackageDialog>();
    /// <summary>
    /// The property's name differs from its type: the show opened here as UIBuyEquipEvent is the
    /// one that CloseBuyEquipEvent ends with Hide&lt;UIBuyBoxEvent&gt;.
    /// </summary>
    public UIBuyBoxEvent UIBuyEquipEvent => Screen<UIBuyBoxEvent>();
    public bool IsBuyEquipEventActive() => IsOpen<UIBuyBoxEvent>();
    public UICreatureSpawn UICreatureSpawn => Screen<UICreatureSpawn>();
    public bool IsCreatureSpawnActive() => IsOpen<UICreatureSpawn>();

    // On the panel dialog.
    public UIAutoSetting UIAutoSetting => Screen<UIAutoSetting>();
    public bool IsAutoSettingActive() => IsOpen<UIAutoSetting>();
    public UIStageInfo UIStageInfo => Screen<UIStageInfo>();
    public bool IsStageInfoActive() => IsOpen<UIStageInfo>();
    public UI_Battle_Statistics UIBattleStatistics => Screen<UI_Battle_Statistics>();
    public bool IsBattleStatisticsActive() => IsOpen<UI_Battle_Statistics>();
    public UIPubEMPLPopup UIPubEMPLPopup => Screen<UIPubEMPLPopup>();
    public bool IsEMPLActive() => IsOpen<UIPubEMPLPopup>();
    public UIUpgradeDialog UIUpgradeDialog => Screen<UIUpgradeDialog>();
    public UILeaderUpgradeDialog UILeaderUpgradeDialog => Screen<UILeaderUpgradeDialog>();
    public UIBuyDialog UIBuyDialog => Screen<UIBuyDialog>();
    public bool IsBuyDialogActive() => IsOpen<UIBuyDialog>();
    public UIItemPieceDialog UIItemPieceDialog => Screen<UIItemPieceDialog>();
    public bool IsItemPieceDialogActive() => IsOpen<UIItemPieceDialog>();
    public UIPubPieceChange UIPubPieceChange => Screen<UIPubPieceChange>();
    public bool IsPubPieceChangeActive() => IsOpen<UIPubPieceChange>();
    public UIForgeEtcChange UIForgeEtcChange => Screen<UIForgeEtcChange>();
    public bool IsForgeEtcChangeActive() => IsOpen<UIForgeEtcChange>();
    public UIRewardPopup UIRewardPopup => Screen<UIRewardPopup>();
    public bool IsRewardPopupActive() => IsOpen<UIRewardPopup>();
    public UILevelupPopup UILevelupPopup => Screen<UILevelupPopup>();
    public UIAdvLevelup UIAdvLevelup => Screen<UIAdvLevelup>();

    /// <summary>All about a thing, and beside it the same about the thing that a hero wears now.</summary>
    public UIItemInfo UIItemInfo => Screen<UIItemInfo>();
    public bool IsItemInfoActive() => IsOpen<UIItemInfo>();
    /// <summary>
    /// A second object of the same class under its own key, so both can be open side by side with
    /// different contents. Code that closes or asks about one has to name which it means.
    /// </summary>
    public UIItemInfo UIEquipItemInfo => Screen<UIItemInfo>(Worn);
    public bool IsEquipItemInfoActive() => IsOpen<UIItemInfo>(Worn);

    // In battle.
    public UI_Battle_FadeInOut FadeUI => Screen<UI_Battle_FadeInOut>();
    public bool IsFadeUIActive() => IsOpen<UI_Battle_FadeInOut>();
    public UI_Battle_PVPStatusBar PVPStatusBarUI => Screen<UI_Battle_PVPStatusBar>();
    public UI_Battle_FissureBossStatusBar FissureBossStatusBarUI => Screen<UI_Battle_FissureBossStatusBar>();
    public UI_Battle_GuildRaidScoreBar GuildScoreBarUI => Screen<UI_Battle_GuildRaidScoreBar>();
    public UI_PVPMatch_Start PVPMatchStartUI => Screen<UI_PVPMatch_Start>();
    public bool IsPVPMatchStartUIActive() => IsOpen<UI_PVPMatch_Start>();
    public UI_Battle_BossNameDirecting BossNameDirectingUI => Screen<UI_Battle_BossNameDirecting>();

    // Small things over everything.
    public UIDetailInfoWait UIDetailInfoWait => Screen<UIDetailInfoWait>();
    public UITextToolTip UITextToolTip => Screen<UITextToolTip>();
    public bool IsTooltipActive() => IsOpen<UITextToolTip>();
    public UINotiAdminChat UINotiAdminChat => Screen<UINotiAdminChat>();
}
