namespace Cairnwake.Game;

/// <summary>How often the player may still buy some goods.</summary>
public sealed class UserShopInfo : IAnswerRecord
{
    [FromAnswer(Always = true)] public int goodsId;
    [FromAnswer(Always = true)] public int remainCnt;

    public bool Parse(Json json) => json.Fill(this);
}

/// <summary>What lies in a place of the special shop.</summary>
public sealed class SpecialShopInfo
{
    public int itemId, cnt, price;

    /// <summary>A <see cref="ePAY_TYPE"/>.</summary>
    [FromAnswer("payType")] public int paymentType;

    /// <summary>Sold out.</summary>
    public bool isBuy { get; private set; }

    /// <summary>Other goods cost more each time, up to a limit.</summary>
    public static int GetInitPrice(int initPrice, int addInitPrice, int maxPrice, int initCnt) => Math.Min(maxPrice, initPrice + addInitPrice * initCnt);

    public void Parse(Json json)
    {
        json.Fill(this);
        if (json.Has("isBuy"))
            isBuy = json["isBuy"].Int > 0;
    }
}

/// <summary>An offer of the trader whom the player may meet after a battle.</summary>
public sealed class StageShopInfo
{
    public int itemId, cnt, price;

    /// <summary>A <see cref="ePAY_TYPE"/>.</summary>
    [FromAnswer("payType")] public int paymentType;

    /// <summary>The offer's place.</summary>
    public int id { get; private set; }

    public bool isBuy { get; set; }

    public void Parse(int id, Json json)
    {
        json.Fill(this);
        this.id = id;
        isBuy = false;
    }
}

/// <summary>An offer of a package that suits one of the heroes.</summary>
public sealed class UserAdvPackageInfo
{
    public int AdvCharIndex;

    /// <summary>The number of rebirths that it is meant for.</summary>
    public int TransCnt;
    public bool IsBuyAble { get; set; }
    public DateTime EndDate;

    public bool Parse(Json json)
    {
        if (json.Has("isBuyAble"))
            IsBuyAble = json["isBuyAble"].Int != 0;
        return json.Fill(this);
    }

    public bool IsAdvPackageBuyAble() => IsBuyAble && TimeManager.Instance.GetServerTime() < EndDate;
}
