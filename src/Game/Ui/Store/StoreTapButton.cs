namespace Cairnwake.Game;

/// <summary>A tab of the store; the goods of all shops are sorted by these kinds.</summary>
public sealed class StoreTapButton : UITabBase
{
    public enum eTYPE { eSPECIAL, ePICK, eKEY, eGOLD, eCASH_STONE, ePACKGAE, eARENA, eGUILD, eETC, eFISSURE_DUNGEON, eMILEAGE, eADV_PACKAGE, eALL = 100 }

    public eTYPE type;

    /// <summary>Something can be had for nothing there.</summary>
    [FromLayout] public SceneObject iconNew;

    public override void Init()
    {
        base.Init();
        labelText.Text = TextManager.Instance.GetClientText($"SHOP_TYPE_{type:D}");
    }

    protected override void Open() => Object.GetAbove<StoreUISet>()!.LoadStore(new(type));
}

/// <summary>A kind of draw.</summary>
public sealed class TabStorePickType : UITabBase
{
    public enum eTYPE { eEQUIP, ePIECE, eCREATURE }

    public eTYPE eType;

    [FromLayout] public SceneObject iconNew;

    protected override void Open()
    {
        StoreUISet store = Object.GetAbove<StoreUISet>()!;
        store.eStorePickType = eType;
        store.LoadPick();
    }
}
