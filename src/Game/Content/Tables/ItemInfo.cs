namespace Cairnwake.Game;

/// <summary>A row of the item table.</summary>
public sealed partial class ItemInfo
{
    public enum eGRADE_TYPE { eCOMMON = 1, eUNCOMMON, eRARE, eEPIC, eLEGENDARY, eNONE }

    public int m_nID { get; private set; }

    /// <summary>Where it stands in the collection book, from 1 on; 0 for what is not in it.</summary>
    public int CollectId { get; private set; }
    public int CollectIndex { get; private set; }

    public bool IsBox() => m_nID is >= 1000 and < 3000;
}
