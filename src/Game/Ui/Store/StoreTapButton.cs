namespace Cairnwake.Game;

/// <summary>A tab of the store.</summary>
public sealed class StoreTapButton : Component
{
    public enum eTYPE { eSPECIAL, ePICK, eKEY, eGOLD, eCASH_STONE, ePACKGAE, eARENA, eGUILD, eETC, eFISSURE_DUNGEON, eMILEAGE, eADV_PACKAGE, eALL = 100 }

    [FromLayout] public SceneObject iconNew;
}

/// <summary>A kind of draw.</summary>
public sealed class TabStorePickType : Component
{
    public enum eTYPE { eEQUIP, ePIECE, eCREATURE }
}
