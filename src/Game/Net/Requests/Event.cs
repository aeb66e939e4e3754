namespace WebMassage;

/// <summary>A request of an event, which brings something.</summary>
public abstract class EventPacket(string script) : PacketBase
{
    protected virtual Form? Ask() => null;

    public sealed override void Send() => Post(script, Ask());

    public override void Recv(WebCall resp, Json json)
    {
        MergeNewHero(json);
        MergeItems(json);
        MergeUserAndShow(json);
    }
}

/// <summary>Takes a reward for the time played today, counted from 1.</summary>
public sealed class CONNECT_EVENT_REWARD(int index) : EventPacket("/event/connect_reward.php")
{
    protected override Form Ask() => new() { { "index", index } };
}

/// <summary>Takes a reward for the player's level, counted from 1. It comes by mail.</summary>
public sealed class LEVELUP_EVENT_REWARD(int index, LPInfo info) : EventPacket("/event/levelup_reward.php")
{
    protected override Form Ask() => new() { { "productId", info.productId }, { "index", index } };

    public override void Recv(WebCall resp, Json json)
    {
        base.Recv(resp, json);
        User.IsNewPost = true;
    }
}

/// <summary>Takes the reward of a milestone of the marathon.</summary>
public sealed class MARATHON_EVENT_REWARD(int index) : EventPacket("/event/marathon_reward.php")
{
    protected override Form Ask() => new() { { "index", index } };
}

/// <summary>Turns the wheel.</summary>
public sealed class ROULETTE() : EventPacket("/event/roulette.php")
{
    public override void Recv(WebCall resp, Json json)
    {
        Guide(GuideAchieveInfo.eTYPE.eROULETTE);
        base.Recv(resp, json);
    }
}

/// <summary>Redeems a coupon.</summary>
public sealed class COUPON_EVENT(string couponVal) : EventPacket("/event/coupon_event.php")
{
    protected override Form Ask() => new() { { "couponVal", couponVal } };
}

/// <summary>Asks whether a coupon is good.</summary>
public sealed class COUPON_EVENT_OVERLAP(string couponVal) : EventPacket("/event/coupon_event_overlap.php")
{
    protected override Form Ask() => new() { { "couponVal", couponVal } };
}
