namespace Cairnwake.Game;

/// <summary>The guide in the town.</summary>
public sealed partial class UIGuideAchieve : Component
{
    /// <summary>What the guide can tell the player besides the next step.</summary>
    public enum eTYPE
    {
        eNONE, eGUIDE, eACHIEVEMENT, eDICTIONARY, eQUEST, eFRIEND_REQUEST, eEVENT, eSHOP_BUY_FREE, eSPECIAL_SHOP_RELOAD, eSUPPORT, ePOST, eLEADER_UPGRADE,
    }

    /// <summary>What is still to be told.</summary>
    public List<eTYPE> ListGuide { get; } = [];

    public void AddGuide(eTYPE eType)
    {
        if (!ListGuide.Contains(eType))
            ListGuide.Add(eType);
    }

    public void LoadGuideAchievement() { }

    /// <summary>The guide says its sentence.</summary>
    public void StartTypeWrite() { }
}
