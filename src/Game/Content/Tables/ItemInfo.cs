namespace Cairnwake.Game;

/// <summary>A row of the item table.</summary>
public sealed partial class ItemInfo
{
    public enum eGRADE_TYPE { eCOMMON = 1, eUNCOMMON, eRARE, eEPIC, eLEGENDARY, eNONE }
}
