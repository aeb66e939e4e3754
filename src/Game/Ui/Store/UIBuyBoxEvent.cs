namespace Cairnwake.Game;

/// <summary>Opens boxes that were bought.</summary>
public sealed partial class UIBuyBoxEvent : UnbuiltPart
{
    public void Load(int goodsId, Json json, bool bFirstDiaGacha) { }
}
