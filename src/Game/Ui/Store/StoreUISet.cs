using System.Collections;

namespace Cairnwake.Game;

/// <summary>The store.</summary>
public sealed partial class StoreUISet : UnbuiltScreen
{
    public Dictionary<TabPackage.eTYPE, UIPackagePanel> m_DicPackagePanel { get; } = [];

    public StoreTapButton.eTYPE shopTabType { get; private set; }

    /// <summary>The job whose legends can be drawn.</summary>
    public eCHAR_JOB ePickupType { get; set; } = eCHAR_JOB.eFIGHTER;

    [FromLayout] public StoreTapButton tabPick, tabETC;
    [FromLayout] public BtnPickBuy btnEquipPick1;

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
}
