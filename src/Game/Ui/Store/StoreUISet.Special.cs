namespace Cairnwake.Game;

/// <summary>The special store: some things for a few hours, which can be exchanged for others.</summary>
public sealed partial class StoreUISet
{
    /// <summary>Before the game asks once more for new goods, when the answer brought none.</summary>
    const double BetweenRequests = 5;

    const float BetweenTurns = 0.1f;

    [FromLayout] public UISpecialBox[] uiSpecialBox;
    [FromLayout] public Label labelRemainTime;
    [FromLayout] public BtnSpecialShopInit btnInit;

    int shownSeconds;
    double nextRequest;

    /// <summary>The price of one more place, and that of other goods, which rises each time.</summary>
    public int unlockPrice { get; private set; }
    public int initPrice { get; private set; }

    /// <summary>False while the goods turn round.</summary>
    public bool IsEndInitAni { get; private set; } = true;

    void OpenSpecial(Json goods)
    {
        LoadStore(new(StoreTapButton.eTYPE.eSPECIAL));
        InitAni();
        LoadSpecialShop(goods, false);
        if (!UIManager.Instance.IsMainTutorialActive())
            StartAni2();
    }

    /// <summary>Shows what lies there now; the answer brings the prices for changing that.</summary>
    public void LoadSpecialShop(Json json, bool IsRefreshAni)
    {
        if (shopTabType != StoreTapButton.eTYPE.eSPECIAL)
            LoadStore(new(StoreTapButton.eTYPE.eSPECIAL));
        Json prices = json["updateSpecialShopInfo"];
        if (!prices.IsMissing)
        {
            unlockPrice = prices["unlockPrice"].Int;
            initPrice = SpecialShopInfo.GetInitPrice(prices["initPrice"].Int, prices["addInitPrice"].Int, prices["maxPrice"].Int, UserInfo.Instance.specialShopInitCnt);
        }
        btnInit.Load(initPrice);
        UIManager.Instance.TopbarUI.LoadMat(ePAY_TYPE.eDARK_TOKEN);
        shownSeconds = -1;
        if (IsRefreshAni)
        {
            StartInitAni();
            return;
        }
        ShowOffers();
    }

    void ShowOffers()
    {
        for (int i = 0; i < uiSpecialBox.Length; i++)
            uiSpecialBox[i].Load(UserInfo.Instance.specialShopInfo[i]);
    }

    public void StartInitAni()
    {
        if (IsEndInitAni)
            Run(TurnAll());
    }

    /// <summary>One after the other. Who leaves meanwhile finds all of them turned.</summary>
    Steps TurnAll()
    {
        IsEndInitAni = false;
        try
        {
            for (int i = 0; i < uiSpecialBox.Length; i++)
            {
                if (UserInfo.Instance.specialShopInfo[i] is not { } offer)
                    continue;
                uiSpecialBox[i].RefreshAni(offer);
                if (i % 2 == 1)
                    SoundManager.PlayUi("se_refresh_wind");
                yield return Wait.Game(BetweenTurns);
            }
            yield return Wait.Frame;
        }
        finally
        {
            IsEndInitAni = true;
        }
    }

    protected override void EachFrame()
    {
        if (!layoutSpecial.Active)
            return;
        TimeSpan left = UserInfo.Instance.specialShopDate - TimeManager.Instance.GetServerTime();
        if (left > TimeSpan.Zero)
        {
            if (shownSeconds == (int)left.TotalSeconds)
                return;
            shownSeconds = (int)left.TotalSeconds;
            labelRemainTime.Text = UtilFunc.TimeText(left, true);
        }
        else if (World.Clock.Real >= nextRequest && !UIManager.Instance.IsWaitActive())
        {
            nextRequest = World.Clock.Real + BetweenRequests;
            LoadOffers();
        }
    }

    void LoadOffers() => new WebMassage.SPECIAL_SHOP_LOAD(false).Then(this, answer => LoadSpecialShop(answer, false)).Send();

    /// <summary>Something else lies there by now than what the player wanted to buy.</summary>
    internal void Refuse(Json refusal)
    {
        if (refusal["errorCode"].Text != "ERR_OFFER")
            return;
        UIManager.Instance.CloseDialog();
        LoadOffers();
    }
}
