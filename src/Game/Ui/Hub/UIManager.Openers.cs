namespace Cairnwake.Game;

/// <summary>One call for each way of opening a popup or a window: it makes it, shows it and hands over what it shows.</summary>
public sealed partial class UIManager
{
    // Where the thing that is worn now stands, and the one that is compared with it on the other side.
    const float WornItemX = -275;

    const int NoticeOrder = 10000;
    UINotiPowerChange? lastPowerChangeNoti;

    // Popups on the panel dialog. Each closes when the dark beside it is touched.

    /// <summary>
    /// Shows a popup on the panel dialog; raised, it lies over everything, also over the window from which it comes. Asking
    /// for the dialog again puts it back, so this comes after the popup was made.
    /// </summary>
    void OpenOnDialog(Component popup, bool isRaised = false)
    {
        PanelDialog.Init(popup.Object, true, true);
        if (isRaised)
            RaiseDialog();
        popup.Object.Active = true;
    }

    T OnDialog<T>(T popup, bool isRaised = false) where T : Component
    {
        OpenOnDialog(popup, isRaised);
        return popup;
    }

    /// <summary>Of a figure that stands on a popup, wherever the panel dialog lies now.</summary>
    public int FigureOrder => (panelDialog == null ? DialogOrder : panelDialog.Panel.Order) + 1;

    public void LoadItemSelect(bool IsPost, int ItemId, int PostOrGoodsId) => Shown(UIItemSelectDialog).Load(IsPost, ItemId, PostOrGoodsId);

    public void LoadAutoInfo() => OnDialog(UIAutoSetting).Load();

    public void LoadStageInfo(StageInfo stageInfo) => OnDialog(UIStageInfo).Load(stageInfo);

    public void CloseStageInfo()
    {
        if (!IsStageInfoActive())
            return;
        PanelDialog.Object.Active = false;
        UIStageInfo.Object.Active = false;
    }

    public void OpenUpgradeDialog(UIUpgradeDialog.eTYPE type, bool IsPackageOpen) => OnDialog(UIUpgradeDialog, IsPackageOpen).Load(type);

    public void OpenLeaderUpgradeDialog(LeaderInfo leaderInfo) => OnDialog(UILeaderUpgradeDialog).Load(leaderInfo);

    public void LoadBuyDialog(int index, SpecialShopInfo shopInfo) => OnDialog(UIBuyDialog).Load(index, shopInfo);

    public void LoadBuyDialog(ShopInfo shopInfo, bool IsFree, bool IsContinue, bool IsPackageOpen) => OnDialog(UIBuyDialog, IsPackageOpen).Load(shopInfo, IsFree, IsContinue);

    public void LoadBuyDialog(StageShopInfo stageShopInfo) => OnDialog(UIBuyDialog).Load(stageShopInfo);

    /// <summary>A hero was hired.</summary>
    public void ShowEMPLPopup(CharInfo charInfo)
    {
        OnDialog(UIPubEMPLPopup).Load(charInfo);
        SoundManager.PlayUi("se_achievement02");
    }

    public void ShowBuyAdvSkinPopup(string title, int skinId)
    {
        OnDialog(UIPubEMPLPopup, isRaised: true).Load(title, skinId);
        SoundManager.PlayUi("se_achievement02");
    }

    public void LoadAdvLevelUp(AdvInfo advInfo) => OnDialog(UIAdvLevelup).Load(advInfo);

    public void LoadItemPieceDialog(ItemSlot itemSlot) => OnDialog(UIItemPieceDialog).Load(itemSlot);

    public void LoadPieceChange(ItemSlot itemSlot) => OnDialog(UIPubPieceChange).Init(itemSlot);

    public void LoadPieceChange(CharInfo charInfo) => OnDialog(UIPubPieceChange).Init(charInfo);

    public void LoadEtcChange(ComposeInfo composeInfo) => OnDialog(UIForgeEtcChange).Init(composeInfo);

    /// <summary>The statistics of a match that the server kept.</summary>
    public void OpenBattleStatistics(Json json, bool IsAttack)
    {
        BattleStatisticsManager statistics = BattleStatisticsManager.Instance;
        statistics.Init();
        statistics.IsAttack = IsAttack;
        statistics.SetJson(json);
        OpenBattleStatistics();
    }

    public void OpenBattleStatistics() => OnDialog(UIBattleStatistics).Load(TabBattleStatisticsType.eTAB_TYPE.eDAMAGE);

    // What the player got.

    /// <summary>Opens it with its title; whoever calls this fills and starts it. What lay there would take its touches.</summary>
    public void ShowRewardPopup(string title, eSEASON_REWARD_TYPE eSeasonRewardType)
    {
        CloseDialog();
        OpenOnDialog(UIRewardPopup, isRaised: true);
        UIRewardPopup.SetTitle(title, eSeasonRewardType);
    }

    void ShowRewardPopup(string title, Action<UIRewardPopup> fill)
    {
        ShowRewardPopup(title, eSEASON_REWARD_TYPE.eNONE);
        fill(UIRewardPopup);
        UIRewardPopup.StartAni();
    }

    public void ShowRewardPopup(string title, string text) => ShowRewardPopup(title, popup => popup.SetText(text));

    public void ShowRewardPopup(string title, int itemId, int cnt) => ShowRewardPopup(title, popup => popup.SetReward(itemId, cnt));

    public void ShowRewardPopup(string title, List<RewardBox> listMail) => ShowRewardPopup(title, popup => popup.SetReward(listMail));

    public void ShowRewardPopup(ShopInfo shopInfo, bool isFirstBuy, string title) => ShowRewardPopup(title, popup => popup.SetReward(shopInfo, isFirstBuy));

    /// <summary>All that an answer gave.</summary>
    public void ShowRewardPopup(Json json, string title) => ShowRewardPopup(title, popup => popup.SetReward(json));

    /// <summary>For whoever asked for rewards: all that the answer gave, under the words of a key.</summary>
    public void ShowRewards(Json answer, string titleKey, string sound = "se_achievement")
    {
        ShowRewardPopup(answer, TextManager.Instance.GetClientText(titleKey));
        SoundManager.PlayUi(sound);
    }

    /// <summary>Tells that it was done.</summary>
    public void ShowDone(string text)
    {
        ShowRewardPopup(TextManager.Instance.GetClientInternalText("CODE_1"), text);
        SoundManager.PlayUi("se_achievement");
    }

    /// <summary>For answers that come after the end of a season; the others show nothing.</summary>
    public void ShowSeasonRewardPopup(Json json)
    {
        if (!json.Has("seasonRewardInfo"))
            return;
        eSEASON_REWARD_TYPE type = (eSEASON_REWARD_TYPE)json["seasonRewardInfo"]["type"].Int;
        ShowRewardPopup(TextManager.Instance.GetClientText($"SEASON_REWARD_TYPE_{type:D}"), type);
        UIRewardPopup popup = UIRewardPopup;
        popup.SetReward(json);
        if (type == eSEASON_REWARD_TYPE.eARENA)
            popup.SetRank(json["seasonRewardInfo"]["val"].Int);
        popup.StartAni();
        SoundManager.PlayUi("se_achievement");
    }

    public void ShowLevelUpPopup(string title, string level, string text)
    {
        CloseDialog();
        OnDialog(UILevelupPopup, isRaised: true).Load(title, level, text);
        SoundManager.PlayUi("se_levelup");
    }

    /// <summary>After a popup that brought one was closed.</summary>
    internal void TellNewLevel()
    {
        if (!IsOpenLevelUpPopup)
            return;
        IsOpenLevelUpPopup = false;
        ShowLevelUpPopup();
    }

    /// <summary>For the level that the account has now.</summary>
    public void ShowLevelUpPopup()
    {
        TextManager texts = TextManager.Instance;
        UserLevelUpManager levels = UserLevelUpManager.Instance;
        int level = UserInfo.Instance.Level;
        string stamina = levels.GetLevelInfoLvl(level) is { } now && levels.GetLevelInfoLvl(level - 1) is { } before
            ? texts.GetClientText("CODE_924", $"{now.maxStamina - before.maxStamina}")
            : texts.GetClientText("CODE_924");
        ShowLevelUpPopup(texts.GetClientText("CODE_554"), texts.GetClientText("CODE_807", texts.GetClientText("CODE_557"), $"{level}"), stamina);
    }

    // All about a thing: alone in the middle, or to the right of the one that is worn now.

    /// <summary>A thing of the player's.</summary>
    public void LoadItemInfo(ItemSlot itemSlot, bool IsVisibleBtn, bool IsVisibleCompare)
    {
        OpenItemInfo();
        UIItemInfo.Load(itemSlot, IsVisibleBtn, IsVisibleCompare);
    }

    /// <summary>Any thing that there is; nothing can be done with it, so it has no buttons.</summary>
    public void LoadItemInfo(ItemInfo itemInfo, bool IsVisibleBtn, bool IsVisibleCompare)
    {
        OpenItemInfo();
        UIItemInfo.Load(itemInfo, null);
        UIItemInfo.VisibleBtn(false);
    }

    void OpenItemInfo()
    {
        UIItemInfo info = UIItemInfo;
        info.Pose.Position = new Vector3(IsEquipItemInfoActive() ? -WornItemX : 0, info.Pose.Y, 0);
        OpenOnDialog(info);
        if (info.SkeletonObj != null)
            info.SkeletonObj.SetSortOrder(FigureOrder);
        info.InitItemInfo();
    }

    /// <summary>What a hero wears now, for comparison.</summary>
    public void LoadEquipItemInfo(ItemSlot itemSlot, bool IsVisibleBtn)
    {
        UIItemInfo worn = OnDialog(UIEquipItemInfo);
        worn.Pose.Position = new Vector3(WornItemX, 0, 0);
        worn.InitItemInfo();
        worn.Load(itemSlot, IsVisibleBtn, false);
    }

    public void CloseItemInfo()
    {
        PanelDialog.Object.Active = false;
        UIItemInfo.Object.Active = false;
    }

    // Windows of their own.

    static T Shown<T>(T window) where T : Component
    {
        window.Object.Active = true;
        return window;
    }

    public void ShowSynopsis(UI_Synopsis.eTYPE eType) => Shown(UISynopsis).StartAni(eType);

    public void CloseSynopsis() => UISynopsis.Close(false);

    public void LoadEventDialog(TabEventType.eTYPE eType) => Shown(UIEvent).Load(eType);

    public void ShowAttend(bool bStampAni) => Shown(AttendUI).Load(bStampAni);

    public void ShowOption() =>
        Shown(OptionUISet).Load(TQSceneManager.Instance.CurrentScene is SceneDungeon ? OptionUISet.eTYPE.eINBATTLE : OptionUISet.eTYPE.eMAIN_MENU);

    /// <summary>On the channel where the player was last. In the first battle nobody talks.</summary>
    public void ShowChat()
    {
        if (TQSceneManager.Instance.CurrentScene is SceneDungeon && PlayManager.Instance.IsFirstBattle)
            return;
        TabChatType.eTYPE tab = (TabChatType.eTYPE)OptionManager.Instance.GetIntPrefs("chatType", 0, true);
        Shown(ChatUI).Load(UserInfo.Instance.guildInfo.Id == 0 ? TabChatType.eTYPE.eNORMAL : tab, true);
    }

    /// <summary>The letters come first.</summary>
    public void OpenMailbox() => new WebMassage.POST().Then(MainUI, _ => MailUI.Object.Active = MailUI.dialog.Active = true).Send();

    /// <summary>The player has found something hidden, which is rewarded wherever that was.</summary>
    public void FindEasterEgg(UserInfo.eEASTER_EGG_FLAG egg) => new WebMassage.CLEAR_EASTER_EGG(egg).Then(this, answer =>
    {
        string title = $"EASTER_EGG_TITLE_{egg:D}";
        if (egg != UserInfo.eEASTER_EGG_FLAG.eMARATHONER)
            ShowRewards(answer, title);
        else
            foreach (Json skin in answer["updateUserInfo"]["addAdvSkin"])
                ShowBuyAdvSkinPopup(TextManager.Instance.GetClientText(title), skin.Int);
    }).Send();

    public void ShowCoupon() => Shown(UICouponDialog).Load();

    public void ShowSignOut() => Shown(UISignOutDialog).Load();

    /// <summary>A page of help, or from 1100 on a tip.</summary>
    public void ShowHelp(int type, bool IsClick) => Shown(UIHelpDialog).Load(type, IsClick);

    public void LoadPackageBuyDialog(ShopInfo shopInfo, string title) => Shown(UIPackageBuyDialog).Load(shopInfo, title);

    public void LoadPackageDialog(TabPackage.eTYPE ePackageType, int subIndex = 0)
    {
        Shown(UIPackageDialog).tabType = ePackageType;
        UIPackageDialog.Load();
    }

    public void LoadAdvPackageDialog() => Shown(UIAdvPackageDialog).Load(null);

    public void LoadGuildSkill(GuildInfo guildInfo) => Shown(UIGuildSkill).Load(guildInfo);

    public void LoadGuildHistory(Json json) => Shown(UIGuildHistory).Load(json);

    public void LoadGuildRaid(Json json, bool IsInit)
    {
        if (IsInit)
            Shown(UIGuildRaid).Init();
        Shown(UIGuildRaid).Load(json);
    }

    public void LoadGuildShop() => Shown(UIGuildShop).Load();

    public void LoadFDShop() => Shown(UIFDShop).Load();

    public void LoadArenaShop() => Shown(UIArenaShop).Load();

    public void LoadMileageShop() => Shown(UIMileageShop).Load();

    public void LoadArenaReward() => Shown(Screen<UIArenaReward>()).Load();

    public void LoadArenaReady(Json json) => Shown(UIArenaReady).Load(json);

    public void LoadUserRanking(Json json) => Shown(UIUserRanking).Load(json);

    // The collection book.

    public void LoadDicSkillInfo(Skill skill, int lvl) => Shown(UIDicItemInfo).LoadSkill(skill, lvl);

    /// <summary>With a button to choose it, where one of several things can be had.</summary>
    public void LoadDicItemInfo(ItemInfo? itemInfo, int loadLvl, bool IsSelect)
    {
        if (itemInfo is not null)
            Shown(UIDicItemInfo).Load(itemInfo, loadLvl, IsSelect);
    }

    public void LoadDicMonstet(CharInfo? charInfo)
    {
        if (charInfo is not null)
            Shown(UIDicMonsterInfo).Load(charInfo);
    }

    // The player's profile.

    public void LoadUserSetting() => Shown(UIUserSetting).Load();

    public void CloseUserSetting()
    {
        if (IsUserSettingActive())
            UIUserSetting.KeepAndClose();
    }

    // Talks and help.

    public void OpenScenarioWindow(ScenarioInfo scenarioInfo) => Shown(ScenarioChat).LoadScenario(scenarioInfo);

    public void OnOffScenarioChatWindow(bool bActive)
    {
        bool wasShown = IsScenarioChatWindowActive();
        ScenarioChat.Object.Active = bActive;
        if (bActive && !wasShown)
            ScenarioChat.Init();
    }

    public void CloseChatWindow() => OnOffScenarioChatWindow(false);

    /// <summary>Opens a page of help that was just seen for the first time, once its reward is closed.</summary>
    public void ViewHelp(UIHelpDialog.eTYPE eHelpType, int subIndex) => World.Routines.Run(C_ViewHelp(eHelpType, subIndex), Object);

    Steps C_ViewHelp(UIHelpDialog.eTYPE eHelpType, int subIndex)
    {
        do
            yield return Wait.Frame;
        while (IsRewardPopupActive());
        if (eHelpType != UIHelpDialog.eTYPE.eMOVE_MODE)
            Shown(UIHelp).Load(eHelpType, subIndex);
        else if (UICamPanel != null)
            UICamPanel.BattleMoveMode.Object.Active = true;
    }

    // Notices.

    public void SetAdminNoti(string text) => Shown(UINotiAdminChat).Load(text);

    /// <summary>Shows those messages of the chat that are for everybody, or those that the player wants to hear of.</summary>
    public void SetAdminNoti(ChattingMsg msg)
    {
        if (msg.type == ChattingMsg.eCHAT_TYPE.eNOTI || (msg.IsPersonal || msg.type == ChattingMsg.eCHAT_TYPE.eFD_HELP) && OptionManager.Instance.IsChatNotifictaion)
            SetAdminNoti(msg.GetMessage(false));
    }

    /// <summary>Counts a hero's power to its new value. A newer notice lies over those that are still there.</summary>
    public void ShowPowerChangeNoti(string title, int beforePower, int afterPower)
    {
        int order = IsPowerChangeActive() ? lastPowerChangeNoti!.Get<Panel>()!.Order + 1 : NoticeOrder;
        lastPowerChangeNoti = Make<UINotiPowerChange>("MainMenu", "ui_noti_power_change");
        lastPowerChangeNoti.Init();
        lastPowerChangeNoti.Get<Panel>()!.Order = order;
        lastPowerChangeNoti.Load(title, beforePower, afterPower);
    }

    /// <summary>Changes what a hero wears: the page of the thing closes, and where heroes are dressed the power is counted to its new value.</summary>
    public PacketBase Dress(Component asker, WebMassage.WearRequest request, AdvInfo? hero, bool isTakenOff = false)
    {
        int before = hero?.statInfo.GetPower() ?? 0;
        return request.Then(asker, _ =>
        {
            CloseDialog();
            SoundManager.PlayUi(isTakenOff ? "se_item_wear_off" : "se_equip_wear");
            if (hero is null || !IsAgitActive())
                return;
            hero.statInfo.UpdateStat(hero, false);
            ShowPowerChangeNoti(TextManager.Instance.GetClientText("CODE_1199", hero.charInfo.Name), before, hero.statInfo.GetPower());
        });
    }

    public bool IsPowerChangeActive() => IsOpen(lastPowerChangeNoti);
}
