namespace Cairnwake.Game;

/// <summary>What greets the player in the town: each waits until the one before is closed.</summary>
public sealed partial class UIManager
{
    // So many days of coming back make an achievement of the platform.
    const int ManyDays = 28;
    const string ManyDaysAchievement = "attend_28";

    Routine? greeting, handleLevelUpPackageDialog;

    /// <summary>A package that is offered when the player comes to the lobby next.</summary>
    public TabPackage.eTYPE eOpenPackageType { get; set; }

    /// <summary>A package for a hero is offered when the player comes to the lobby next.</summary>
    public bool IsOpenAdvPackage { get => UserInfo.Instance.HasNewOffer; set => UserInfo.Instance.HasNewOffer = value; }

    static bool CanTouch => CameraManager.Instance.DungeonUICamera.Alive() is { } camera && camera.UICam.TakesTouches;

    /// <summary>
    /// Called by the lobby whenever it is filled. While a greeting still runs, no other begins: it would open its windows
    /// over those of the first.
    /// </summary>
    public void CheckFirstAttend()
    {
        if (greeting is null or { IsOver: true })
            greeting = World.Routines.Run(CheckFirstAttend_C());
    }

    /// <summary>Offers the package for the new level, once the player has looked at everything else.</summary>
    public void OpenLevelUpPackageDialog()
    {
        handleLevelUpPackageDialog?.Stop();
        handleLevelUpPackageDialog = World.Routines.Run(OpenLevelUpPackageDialog_C());
    }

    /// <summary>The package that was to be offered in the lobby, if the player can still buy it.</summary>
    internal void OfferPackage()
    {
        bool isWanted = eOpenPackageType switch
        {
            TabPackage.eTYPE.eNONE => false,
            TabPackage.eTYPE.eWELCOME => IsWelcomeWaiting,
            TabPackage.eTYPE.eLEGEND_EQUIP => IsOnSale(527, 528, 529),
            _ => true,
        };
        if (isWanted)
            LoadPackageDialog(eOpenPackageType);
        eOpenPackageType = TabPackage.eTYPE.eNONE;
    }

    /// <summary>The package for newcomers is still to be had.</summary>
    internal static bool IsWelcomeWaiting => IsOnSale(521);

    /// <summary>Whether the player can still buy one of these goods.</summary>
    static bool IsOnSale(params ReadOnlySpan<int> goodsIds)
    {
        foreach (int id in goodsIds)
            if (ShopManager.Instance.GetShopInfo(id) is { } goods && UserInfo.Instance.IsShopBuyAble(goods))
                return true;
        return false;
    }

    /// <summary>The windows of a greeting are those of the town, so it ends when the player leaves.</summary>
    public void EndGreetings()
    {
        greeting?.Stop();
        handleLevelUpPackageDialog?.Stop();
    }

    Steps CheckFirstAttend_C()
    {
        OptionManager options = OptionManager.Instance;
        UserInfo user = UserInfo.Instance;
        while (IsLoadingActive() || !CanTouch)
            yield return Wait.Frame;
        yield return AllClosed(); // a new day may begin while the player looks at something

        bool isFirstVisit = options.GetIntPrefs("attendVal", 0, true) != user.attendVal;
        if (isFirstVisit)
        {
            options.Save("attendVal", user.attendVal, true);
            BGFirstStart.Object.Active = true;
            ShowAttend(true);
            AttendUI.bg.LoadAlpha(BlackBGSetting.eTYPE.eNONE);
            if (user.attendVal >= ManyDays)
                LoginManager.Instance.SetAchieveVal(ManyDaysAchievement, 100);
            yield return AllClosed();
            AttendUI.bg.LoadAlpha(BlackBGSetting.eTYPE.eDIALOG);
            BGFirstStart.Object.Active = false;
            LoadEventDialog(TabEventType.eTYPE.eCONNECT);
            yield return AllClosed();
            if (!IsMainTutorialActive() && user.attendVal % 2 == 0 && IsOnSale(524, 525, 526))
                LoadPackageDialog(TabPackage.eTYPE.eATTEND);
        }

        yield return AllClosed();
        if (MainMenuState != eMAINMENU_STATE.eLOBBY || IsMainTutorialActive())
            yield break; // the player has something else in hand, and is greeted again in the lobby
        if (!isFirstVisit) // the day has begun with packages enough
            OfferPackage();
        yield return AllClosed();
        if (IsOpenAdvPackage)
        {
            IsOpenAdvPackage = false;
            if (user.GetAdvPackageInfo() is not null)
                LoadAdvPackageDialog();
            yield return AllClosed();
        }
        PurchaseManager.Instance.TakeUp();

        if (Services.Current.Review is not null && options.GetBoolPrefs("app_review_open", false, false))
        {
            options.Save("app_review_open", false, false);
            TextManager texts = TextManager.Instance;
            DialogManager.Ask(texts.GetClientText("CODE_1121"), UIDialogBtn.eBTN_TYPE.eAPP_REVIEW, texts.GetClientText("CODE_929"), texts.GetClientText("CODE_1070"));
        }
        yield return Wait.Frame;
    }

    /// <summary>Until the player has closed every window over the town.</summary>
    Routine AllClosed()
    {
        return World.Routines.Run(Closed());

        Steps Closed()
        {
            while (IsWindowOpen)
                yield return Wait.Frame;
        }
    }

    Steps OpenLevelUpPackageDialog_C()
    {
        yield return Wait.Frame;
        while (greeting is { IsOver: false } || IsWindowOpen || IsMainTutorialActive() || IsLoadingActive() || !CanTouch)
            yield return Wait.Frame;
        if (IsOnSale(522, 523))
            LoadPackageDialog(TabPackage.eTYPE.eLEVEL_UP);
    }

    /// <summary>Shows what a coupon gave: new skins one by one, and the rest together.</summary>
    public void CouponReward(Json json)
    {
        UICouponDialog.Object.Active = false;
        World.Routines.Run(CouponReward_C(json), Object);
    }

    Steps CouponReward_C(Json json)
    {
        string title = TextManager.Instance.GetClientText("CODE_1258");
        Json skins = json["updateUserInfo"]["addAdvSkin"];
        foreach (Json skin in skins)
        {
            ShowBuyAdvSkinPopup(title, skin.Int);
            while (IsEMPLActive())
                yield return Wait.Frame;
        }
        if (!skins.IsMissing && IsPubActive())
        {
            PubUI.LoadSkeleton(null);
            PubUI.LoadAdvInfo(PubUI.charInfo, false, true);
        }
        if (skins.Count <= 1)
        {
            ShowRewardPopup(json, title);
            SoundManager.PlayUi("se_achievement");
        }
    }

    /// <summary>Opens the first event that has something for the player.</summary>
    public void OpenNeedEvent()
    {
        TabEventType.eTYPE needed = Array.Find(
            [TabEventType.eTYPE.eROULETTE, TabEventType.eTYPE.eLEVEL_UP, TabEventType.eTYPE.eMARATHON, TabEventType.eTYPE.eCONNECT, TabEventType.eTYPE.eSCARECROW],
            UIEventDialog.IsWaiting);
        if (needed != TabEventType.eTYPE.eNONE)
            LoadEventDialog(needed);
    }

    /// <summary>Asks for a review in the platform's own way.</summary>
    public void RequireRate()
    {
        OptionManager.Instance.Save("app_review_open2", false, false);
        if (Services.Current.Review is { } ask)
            Run(C_RequireRate(ask));
    }

    Steps C_RequireRate(Func<Task> ask)
    {
        yield return Wait.Frame;
        Task review = ask();
        while (!review.IsCompleted)
            yield return Wait.Frame;
        if (review.IsFaulted)
            World.Log.Info($"There was no review: {review.Exception!.InnerException!.Message}");
    }

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eAPP_REVIEW)]
    static void Review(UIDialogBtn asked) => Instance.RequireRate();
}
