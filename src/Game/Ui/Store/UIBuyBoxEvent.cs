namespace Cairnwake.Game;

/// <summary>Opens boxes that were bought.</summary>
[Screen("ui_buy_equip_event")]
public sealed class UIBuyBoxEvent : UnbuiltPart
{
    public void Load(int goodsId, Json json, bool bFirstDiaGacha) { }
}
