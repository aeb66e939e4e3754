/*
 * Keeps the hub's screens, which are made from their layouts at the first read and handed out
 * again at later ones. A property calls Screen, which looks in the shared dictionary under the
 * property's own name, makes and places what is missing, and returns it without switching it on;
 * the caller does that, as ShowSignOut does. The questions look under the same name through
 * IsOpen, so that name is the link between a property and its question. CreateMainMenuUI reads a
 * number of the properties ahead of need, just to have their screens made.
 */
using System.Runtime.CompilerServices;

namespace Cairnwake.Game;

/// <summary>
/// The screens, a row for each. Reading one makes it from its layout if this scene has none yet, and never shows it.
/// To ask whether it is shown never makes it; its own switch counts, not those of the objects above it.
/// </summary>
public sealed partial class UIManager
{
    /// <summary>Where a new screen goes.</summary>
    enum Place
    {
        /// <summary>As its layout says.</summary>
        Own,

        /// <summary>In the middle, on the plane of the interface.</summary>
        Front,

        /// <summary>On the panel dialog.</summary>
        Dialog,

        /// <summary>There too, and it pops open.</summary>
        PoppingDialog,
    }

    /// <summary>
    /// A constant, because Screen takes it as the default of its bundle parameter. A row names a
    /// bundle only when its layout lies elsewhere, as those of DungeonUI and UISynopsis do.
    /// CreateMainMenuUI makes MainUI and BGFirstStart from this bundle too.
    /// </summary>
    const string MainMenu = "MainMenu";

    // Where the interface stands. Without perspective it is as large there as anywhere.
    static readonly Vector3 Plane = new(0, 0, 1100);

    /// <summary>
    /// The key is the name of the property, not the layout or the type: UIItemInfo and
    /// UIEquipItemInfo share both of those and still have an entry each. An entry can outlast its
    /// screen, which is why Screen asks Alive() before it hands one out.
    /// </summary>
    readonly Dictionary<string, Component> screens = [];

    /// <summary>
    /// The compiler passes the name of the calling member to Screen, here "TopbarUI", so no row
    /// writes its key. Calling Screen from some other method would store the screen under that
    /// method's name, and a second one would be made.
    /// </summary>
    public TopBarUISet TopbarUI => Screen<TopBarUISet>("ui_top_bar");
    /// <summary>
    /// nameof gives the same "TopbarUI" under which the property stores its screen, so renaming the
    /// property changes both together. With a key typed by hand, a rename would leave the question
    /// looking at an entry that nobody fills.
    /// </summary>
    public bool IsTopbarActive() => IsOpen(nameof(TopbarUI));
    public AgitUISet AgitUI => Screen<AgitUISet>("ui_agit");
    public bool IsAgitActive() => IsOpen(nameof(AgitUI));
    public StoreUISet StoreUI => Screen<StoreUISet>("ui_store");
    public bool IsStoreActive() => IsOpen(nameof(StoreUI));
    public PubUISet PubUI => Screen<PubUISet>("ui_pub");
    public bool IsPubActive() => IsOpen(nameof(PubUI));
    /// <summary>
    /// The layout comes from another bundle than the default, so that argument is passed by name,
    /// and place and made keep their defaults.
    /// </summary>
    public DungeonUISet DungeonUI => Screen<DungeonUISet>("ui_dungeon", bundle: "Dungeon");
    public ForgeUISet ForgeUI => Screen<ForgeUISet>("ui_forge");
    public bool IsForgeActive() => IsOpen(nameof(ForgeUI));
    public FloorSelectUISet FloorSelectUI => Screen<FloorSelectUISet>("ui_select_floor");
    public bool IsFloorSelectActive() => IsOpen(nameof(FloorSelectUI));
    public QuestUISet QuestUI => Screen<QuestUISet>("ui_quest");
    public bool IsQuestActive() => IsOpen(nameof(QuestUI));
    public AchievementUISet AchieveUI => Screen<AchievementUISet>("ui_achievement");
    public bool IsAchieveUISetActive() => IsOpen(nameof(AchieveUI));
    public FriendUISet FriendUI => Screen<FriendUISet>("ui_friend");
    public bool IsFriendActive() => IsOpen(nameof(FriendUI));
    public GuildUISet GuildUISet => Screen<GuildUISet>("ui_guild");
    /// <summary>
    /// Property and type have the same name here. nameof gives "GuildUISet" for either, and that is
    /// the key which the property uses.
    /// </summary>
    public bool IsGuildActive() => IsOpen(nameof(GuildUISet));
    public HardShipTowerUISet HardShipTowerUI => Screen<HardShipTowerUISet>("ui_hardship_tower");
    public bool IsHTActive() => IsOpen(nameof(HardShipTowerUI));
    public WeekDungeonUISet WeekDungeonUI => Screen<WeekDungeonUISet>("ui_week_dungeon");
    public bool IsWDActive() => IsOpen(nameof(WeekDungeonUI));
    public ArenaUISet ArenaUI => Screen<ArenaUISet>("ui_arena");
    public bool IsArenaActive() => IsOpen(nameof(ArenaUI));
    public DescentDungeonUISet DescentDungeonUI => Screen<DescentDungeonUISet>("ui_descent_dungeon");
    public bool IsDDActive() => IsOpen(nameof(DescentDungeonUI));
    public FissureDungeonUISet FissureDungeonUI => Screen<FissureDungeonUISet>("ui_fissure_dungeon");
    public DictionaryUISet DictionaryUI => Screen<DictionaryUISet>("ui_dictionary");
    public bool IsDictionaryActive() => IsOpen(nameof(DictionaryUI));
    public UIViewUserInfo UIViewUserInfo => Screen<UIViewUserInfo>("ui_user_info");
    public bool IsViewUserInfoActive() => IsOpen(nameof(UIViewUserInfo));

    // Over the menus.
    public UI_Synopsis UISynopsis => Screen<UI_Synopsis>("ui_synopsis", bundle: ResourceManager.INTERNAL_BUNDLE_NAME);
    public bool IsSynopsisActive() => IsOpen(nameof(UISynopsis));
    public MailUISet MailUI => Screen<MailUISet>("ui_mail");
    public ChatUISet ChatUI => Screen<ChatUISet>("ui_chat");
    public bool IsChatUISetActive() => IsOpen(nameof(ChatUI));
    /// <summary>
    /// Init runs once for each board that is made, with the event id of that moment; later reads
    /// return the same board without calling it again. CreateMainMenuUI reads this property, so
    /// UserInfo should hold the id by the time the town is put together.
    /// </summary>
    public AttendUISet AttendUI => Screen<AttendUISet>("ui_attend", made: static board => board.Init(UserInfo.Instance.AttendEventId));
    public bool IsAttendActive() => IsOpen(nameof(AttendUI));
    /// <summary>
    /// Front moves the new screen to Plane, which is (0, 0, 1100), and leaves its parent as it was.
    /// </summary>
    public UIEventDialog UIEvent => Screen<UIEventDialog>("ui_event_dialog", Place.Front);
    public bool IsEventDialogActive() => IsOpen(nameof(UIEvent));
    public UIUserSetting UIUserSetting => Screen<UIUserSetting>("ui_user_setting", Place.Front);
    public bool IsUserSettingActive() => IsOpen(nameof(UIUserSetting));
    public UIRankingDialog UIUserRanking => Screen<UIRankingDialog>("ui_user_ranking", Place.Front);
    public bool IsUserRankingActive() => IsOpen(nameof(UIUserRanking));
    public OptionUISet OptionUISet => Screen<OptionUISet>("ui_option", Place.Front);
    public bool IsOptionActive() => IsOpen(nameof(OptionUISet));
    public UICredit UICredit => Screen<UICredit>("ui_credit", Place.Front);
    public bool IsCreditActive() => IsOpen(nameof(UICredit));
    public UICouponDialog UICouponDialog => Screen<UICouponDialog>("ui_coupon_dialog", Place.Front);
    public bool IsCouponActive() => IsOpen(nameof(UICouponDialog));
    public UISignOutDialog UISignOutDialog => Screen<UISignOutDialog>("ui_signout_dialog", Place.Front);
    public bool IsSignOutDialogActive() => IsOpen(nameof(UISignOutDialog));
    public UIHelpDialog UIHelpDialog => Screen<UIHelpDialog>("ui_help_dialog");
    public UIHelp UIHelp => Screen<UIHelp>("ui_help", Place.Front);
    public bool IsHelpActive() => IsOpen(nameof(UIHelp));
    public MainMenuTutorial MainMenuTutorial => Screen<MainMenuTutorial>("main_tutorial", Place.Front);
    public bool IsMainTutorialActive() => IsOpen(nameof(MainMenuTutorial));
    public UI_ScenarioChatWindow ScenarioChat => Screen<UI_ScenarioChatWindow>("Chatwindow");
    public bool IsScenarioChatWindowActive() => IsOpen(nameof(ScenarioChat));
    public UIItemSelectDialog UIItemSelectDialog => Screen<UIItemSelectDialog>("ui_item_select_dialog", Place.Front);
    public bool IsItemSelectActive() => IsOpen(nameof(UIItemSelectDialog));
    public UIDicItemInfo UIDicItemInfo => Screen<UIDicItemInfo>("ui_dictionary_item", Place.Front);
    public bool IsDicItemActive() => IsOpen(nameof(UIDicItemInfo));
    public UIDicMonsterInfo UIDicMonsterInfo => Screen<UIDicMonsterInfo>("ui_dictionary_monster", Place.Front);
    public bool IsDicMonActive() => IsOpen(nameof(UIDicMonsterInfo));
    public UIGuildSkill UIGuildSkill => Screen<UIGuildSkill>("ui_guild_skill", Place.Front);
    public bool IsGuildSkillActive() => IsOpen(nameof(UIGuildSkill));
    public UIGuildHistory UIGuildHistory => Screen<UIGuildHistory>("ui_guild_history", Place.Front);
    public bool IsGuildHistoryActive() => IsOpen(nameof(UIGuildHistory));
    public UIGuildRaid UIGuildRaid => Screen<UIGuildRaid>("ui_guild_raid", Place.Front);
    public bool IsGuildRaidActive() => IsOpen(nameof(UIGuildRaid));
    public UIArenaReady UIArenaReady => Screen<UIArenaReady>("ui_arena_ready", Place.Front);
    public bool IsArenaReadyActive() => IsOpen(nameof(UIArenaReady));

    // Shops, and what is bought there.
    public UIMileageShop UIMileageShop => Screen<UIMileageShop>("ui_mileage_shop", Place.Front);
    public bool IsMileageShopActive() => IsOpen(nameof(UIMileageShop));
    public UIFDShop UIFDShop => Screen<UIFDShop>("ui_fd_shop", Place.Front);
    public bool IsFDShopActive() => IsOpen(nameof(UIFDShop));
    public UIGuildShop UIGuildShop => Screen<UIGuildShop>("ui_guild_shop", Place.Front);
    public bool IsGuildShopActive() => IsOpen(nameof(UIGuildShop));
    public UIArenaShop UIArenaShop => Screen<UIArenaShop>("ui_arena_shop", Place.Front);
    public bool IsArenaShopActive() => IsOpen(nameof(UIArenaShop));
    public UIPackageBuyDialog UIPackageBuyDialog => Screen<UIPackageBuyDialog>("ui_package_buy_dialog", Place.Front);
    public bool IsPackageBuyDialogActive() => IsOpen(nameof(UIPackageBuyDialog));
    public UIPackageDialog UIPackageDialog => Screen<UIPackageDialog>("ui_package_dialog", Place.Front);
    public bool IsPackageDialogActive() => IsOpen(nameof(UIPackageDialog));
    public UIAdvPackageDialog UIAdvPackageDialog => Screen<UIAdvPackageDialog>("ui_adv_package_dialog", Place.Front);
    public bool IsAdvPackageDialogActive() => IsOpen(nameof(UIAdvPackageDialog));
    public UIBuyBoxEvent UIBuyEquipEvent => Screen<UIBuyBoxEvent>("ui_buy_equip_event");
    /// <summary>
    /// The key is "UIBuyEquipEvent", after the property, and not the name of its type,
    /// UIBuyBoxEvent.
    /// </summary>
    public bool IsBuyEquipEventActive() => IsOpen(nameof(UIBuyEquipEvent));
    public UICreatureSpawn UICreatureSpawn => Screen<UICreatureSpawn>("ui_creature_spawn");
    public bool IsCreatureSpawnActive() => IsOpen(nameof(UICreatureSpawn));

    // On the panel dialog.
    public UIAutoSetting UIAutoSetting => Screen<UIAutoSetting>("ui_auto_setting", Place.Dialog);
    public bool IsAutoSettingActive() => IsOpen(nameof(UIAutoSetting));
    /// <summary>
    /// CreateMainMenuUI reads this one early, and Screen hangs it on the panel at once, so
    /// PanelDialog must have its object by then.
    /// </summary>
    public UIStageInfo UIStageInfo => Screen<UIStageInfo>("ui_stage_info", Place.Dialog);
    public bool IsStageInfoActive() => IsOpen(nameof(UIStageInfo));
    public UI_Battle_Statistics UIBattleStatistics => Screen<UI_Battle_Statistics>("ui_battle_statistics", Place.Dialog);
    public bool IsBattleStatisticsActive() => IsOpen(nameof(UIBattleStatistics));
    public UIPubEMPLPopup UIPubEMPLPopup => Screen<UIPubEMPLPopup>("ui_pub_popup", Place.Dialog);
    public bool IsEMPLActive() => IsOpen(nameof(UIPubEMPLPopup));
    public UIUpgradeDialog UIUpgradeDialog => Screen<UIUpgradeDialog>("ui_upgrade_dialog", Place.Dialog);
    public UILeaderUpgradeDialog UILeaderUpgradeDialog => Screen<UILeaderUpgradeDialog>("ui_leader_upgrade_dialog", Place.Dialog);
    public UIBuyDialog UIBuyDialog => Screen<UIBuyDialog>("ui_buy_dialog", Place.Dialog);
    public bool IsBuyDialogActive() => IsOpen(nameof(UIBuyDialog));
    public UIItemPieceDialog UIItemPieceDialog => Screen<UIItemPieceDialog>("ui_item_piece_dialog", Place.Dialog);
    public bool IsItemPieceDialogActive() => IsOpen(nameof(UIItemPieceDialog));
    /// <summary>
    /// PoppingDialog passes two tests in Screen: this one gets the panel as its parent and position
    /// zero, and then a UIScaleAnimation as well. UIStageInfo, a plain Dialog, gets only the first
    /// two.
    /// </summary>
    public UIPubPieceChange UIPubPieceChange => Screen<UIPubPieceChange>("ui_piece_change", Place.PoppingDialog);
    public bool IsPubPieceChangeActive() => IsOpen(nameof(UIPubPieceChange));
    public UIForgeEtcChange UIForgeEtcChange => Screen<UIForgeEtcChange>("ui_etc_change", Place.PoppingDialog);
    public bool IsForgeEtcChangeActive() => IsOpen(nameof(UIForgeEtcChange));
    public UIRewardPopup UIRewardPopup => Screen<UIRewardPopup>("ui_reward_popup", Place.Dialog);
    public bool IsRewardPopupActive() => IsOpen(nameof(UIRewardPopup));
    public UILevelupPopup UILevelupPopup => Screen<UILevelupPopup>("ui_levelup_popup", Place.Dialog);
    public UIAdvLevelup UIAdvLevelup => Screen<UIAdvLevelup>("ui_adv_levelup", Place.Dialog);

    /// <summary>All about a thing, and beside it the same about the thing that a hero wears now.</summary>
    public UIItemInfo UIItemInfo => Screen<UIItemInfo>("ui_item_info", Place.PoppingDialog, static info => info.btnExit.offGameObject = info.Object);
    /// <summary>
    /// Asks about the first of the two windows alone. The one for the worn thing has its own entry
    /// and its own question, so either can be open without the other.
    /// </summary>
    public bool IsItemInfoActive() => IsOpen(nameof(UIItemInfo));
    public UIItemInfo UIEquipItemInfo => Screen<UIItemInfo>("ui_item_info", Place.PoppingDialog, static info =>
    {
        // Both windows come from one layout, so each exit button is given the object of the window
        // it belongs to, and not that of its neighbour.
        info.btnExit.offGameObject = info.Object;
        // When this runs, Screen has already put the window at zero on the panel, so shifting X is
        // enough to set it beside the other one. Done before the placing, the shift would be wiped
        // out.
        info.Pose.X = WornItemX;
    });
    public bool IsEquipItemInfoActive() => IsOpen(nameof(UIEquipItemInfo));

    // In battle.
    public UI_Battle_FadeInOut FadeUI => Screen<UI_Battle_FadeInOut>("FadeUI");
    public bool IsFadeUIActive() => IsOpen(nameof(FadeUI));
    public UI_Battle_PVPStatusBar PVPStatusBarUI => Screen<UI_Battle_PVPStatusBar>("PVPStatusBar");
    public UI_Battle_FissureBossStatusBar FissureBossStatusBarUI => Screen<UI_Battle_FissureBossStatusBar>("FDBossHPBar");
    public UI_Battle_GuildRaidScoreBar GuildScoreBarUI => Screen<UI_Battle_GuildRaidScoreBar>("GuildRaidScoreBar");
    public UI_PVPMatch_Start PVPMatchStartUI => Screen<UI_PVPMatch_Start>("ui_match_start");
    public bool IsPVPMatchStartUIActive() => IsOpen(nameof(PVPMatchStartUI));
    /// <summary>
    /// Own leaves parent and position to the layout, and the callback then sets the position to
    /// zero. Place.Dialog would also give zero, but would move the screen onto the panel.
    /// </summary>
    public UI_Battle_BossNameDirecting BossNameDirectingUI => Screen<UI_Battle_BossNameDirecting>("BossNameDirecting", made: static name => name.Pose.Position = default);

    // Small things over everything.
    public UIDetailInfoWait UIDetailInfoWait => Screen<UIDetailInfoWait>("ui_detail_info_wait");
    public UITextToolTip UITextToolTip => Screen<UITextToolTip>("ui_text_tooltip", Place.Front);
    public bool IsTooltipActive() => IsOpen(nameof(UITextToolTip));
    public UINotiAdminChat UINotiAdminChat => Screen<UINotiAdminChat>("ui_noti_adminchat", Place.Front);

    /// <summary>There at once or made now; the name of the property tells two screens of the same layout apart.</summary>
    T Screen<T>(string layout, Place place = Place.Own, Action<T>? made = null, string bundle = MainMenu, [CallerMemberName] string name = "") where T : Component, new()
    {
        // The test fails for a name that was never stored and for a screen that is no longer
        // alive; both lead to a new one below. A screen found here is returned as it stands: it is
        // not placed again, and made is not called.
        if (screens.GetValueOrDefault(name).Alive() is T there)
            return there;
        T screen = Make<T>(bundle, layout);
        // Stored before it is placed and before made runs, so that a callback which reads the same
        // property finds this screen instead of making another. The entry of a dead screen is
        // overwritten here.
        screens[name] = screen;
        // An unbuilt screen stays in the dictionary, so later reads find it, but it is neither
        // placed nor given to made, whose callbacks reach for parts of a real layout, such as
        // btnExit.
        if (screen is UnbuiltScreen)
            return screen;
        // Own matches neither branch, so such a screen keeps the parent and position with which it
        // was made.
        if (place is Place.Dialog or Place.PoppingDialog)
        {
            screen.Object.Parent = PanelDialog.Object;
            // Set after the parent, so that the screen ends at zero whatever the change of parent
            // did to its position.
            screen.Pose.Position = default;
        }
        else if (place == Place.Front)
        {
            screen.Pose.Position = Plane;
        }
        // A test of its own and not a branch of the chain above, because a popping dialog needs
        // the panel and the animation.
        if (place == Place.PoppingDialog)
            screen.Object.GetOrAdd<UIScaleAnimation>();
        made?.Invoke(screen);
        return screen;
    }

    /// <summary>
    /// Looks into the dictionary and not at the property, since reading the property would make the
    /// screen. A name without an entry passes null on to the overload that takes a component.
    /// </summary>
    bool IsOpen(string name) => IsOpen(screens.GetValueOrDefault(name));
}
