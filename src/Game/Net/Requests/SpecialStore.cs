namespace WebMassage;

/// <summary>Pays for other goods in all its places.</summary>
public sealed class SPECIAL_SHOP_INIT : PacketBase
{
    public override void Send() => Post("/shop/special_shop_init.php");

    public override void Recv(WebCall resp, Json json) => MergeUserAndShow(json);
}

/// <summary>Pays for one more place.</summary>
public sealed class SPECIAL_SHOP_ADD : PacketBase
{
    public override void Send() => Post("/shop/special_shop_add.php");

    public override void Recv(WebCall resp, Json json) => MergeUserAndShow(json);
}

/// <summary>Buys what lies in a place, from 1 on, if it is still what the player has seen there.</summary>
public sealed class SPECIAL_SHOP_BUY(int index, SpecialShopInfo? seen = null) : PacketBase
{
    public override void Send()
    {
        if (index == 0)
            return;
        Form form = new() { { "buyIndex", index } };
        if (seen is not null)
        {
            form.Add("itemId", seen.itemId);
            form.Add("price", seen.price);
        }
        Post("/shop/special_shop_buy.php", form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeItems(json);
        MergeUserAndShow(json);
    }
}

/// <summary>Buys from the merchant who came by after a battle.</summary>
public sealed class STAGE_SHOP_BUY(StageShopInfo stageShopInfo) : PacketBase
{
    public override void Send() => Post("/game/stage_shop_buy.php", new Form { { "selectShopIndex", stageShopInfo.id } });

    public override void Recv(WebCall resp, Json json)
    {
        stageShopInfo.isBuy = true;
        MergeItems(json);
        MergeUserAndShow(json);
    }
}
