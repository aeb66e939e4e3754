namespace Cairnwake.Game;

/// <summary>The guide in the town.</summary>
public sealed class UIGuideAchieve : UnbuiltPart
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

    /// <summary>Slides the panel out, or back.</summary>
    public void StartOpenAni() { }

    /// <summary>To where the thing is of which the guide speaks.</summary>
    public void EndShortcut() { }

    public void LoadGuideAchievement() { }

    /// <summary>The guide says its sentence.</summary>
    public void StartTypeWrite() { }
}
