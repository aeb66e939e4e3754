using System.Collections;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The store.</summary>
[Screen("ui_store")]
[Menu(eSTORE, "CODE_8", Help = UIHelpDialog.eTYPE.eSTORE)]
[Menu(eSPECIAL_STORE, "CODE_463", Help = UIHelpDialog.eTYPE.eSPECIAL_STORE)]
public sealed class StoreUISet : UnbuiltScreen, IMenu
{
    public Dictionary<TabPackage.eTYPE, UIPackagePanel> m_DicPackagePanel { get; } = [];

    public StoreTapButton.eTYPE shopTabType { get; private set; }

    /// <summary>The job whose legends can be drawn.</summary>
    public eCHAR_JOB ePickupType { get; set; } = eCHAR_JOB.eFIGHTER;

    [FromLayout] public StoreTapButton tabPick, tabETC;
    [FromLayout] public BtnPickBuy btnEquipPick1;

    /// <summary>Of one more place in the special store.</summary>
    public int unlockPrice { get; private set; }

    public void Init() { }

    public void InitAni() { }

    /// <summary>The table may say which kind of draw or package to begin with.</summary>
    public void LoadStore(StoreTapButton.eTYPE type, Hashtable? table) => shopTabType = type;

    public void LoadSpecialShop(Json json, bool IsRefreshAni) { }

    public void LoadBtn() { }

    /// <summary>The shopkeeper comes in, or the one of the special store, and the tabs.</summary>
    public void StartAni() { }

    public void StartAni2() { }

    public void StartAniTab() { }

    public bool IsKept(Visit visit) => visit.From == eSTORE;

    public void Refresh(Visit visit) => Open(visit);

    public void Open(Visit visit)
    {
        if (visit.To == eSPECIAL_STORE)
            OpenSpecial(visit.Json);
        else
            OpenStore(visit);
    }

    void OpenStore(Visit visit)
    {
        UIManager hub = UIManager.Instance;
        InitAni();
        Init();
        if (!UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eSTORE_PICK))
        {
            hub.MainMenuTutorial.StartStep7();
            LoadStore(StoreTapButton.eTYPE.ePICK, null);
        }
        else if (visit.Has("SubState"))
        {
            LoadStore(visit.Get("SubState", StoreTapButton.eTYPE.ePICK), visit.Hash);
        }
        if (!hub.IsMainTutorialActive() && shopTabType != StoreTapButton.eTYPE.ePACKGAE)
            StartAni();
        StartAniTab();
        hub.TopbarUI.LoadMat(ePAY_TYPE.eMILEAGE);
    }

    void OpenSpecial(Json? goods)
    {
        LoadStore(StoreTapButton.eTYPE.eSPECIAL, null);
        InitAni();
        if (goods is { } json)
            LoadSpecialShop(json, false);
        if (!UIManager.Instance.IsMainTutorialActive())
            StartAni2();
    }

    /// <summary>After a purchase, which may have been the free one.</summary>
    public void Reload()
    {
        LoadBtn();
        tabPick.iconNew.Active = ShopManager.Instance.IsFreeBuyAble(StoreTapButton.eTYPE.ePICK);
        tabETC.iconNew.Active = ShopManager.Instance.IsFreeBuyAble(StoreTapButton.eTYPE.eETC);
    }
}
