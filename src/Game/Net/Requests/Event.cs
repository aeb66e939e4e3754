namespace WebMassage;

/// <summary>A request of an event, which has its panel in the events' dialog.</summary>
public abstract class EventPacket : PacketBase
{
    /// <summary>The event's panel if the player sees it.</summary>
    protected static T? Shown<T>(TabEventType.eTYPE type) where T : UIEventBase =>
        Screens.IsEventDialogActive() && Screens.UIEvent.IsEventActive(type) ? Screens.UIEvent.GetUIEvent(type) as T : null;
}

/// <summary>Takes a reward for the time played today, counted from 1.</summary>
public sealed class CONNECT_EVENT_REWARD(int index) : EventPacket
{
    public override void Send() => Post("/event/connect_reward.php", new Form { { "index", index } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        MergeItems(json);
        Shown<UIConnectEvent>(TabEventType.eTYPE.eCONNECT).Alive()?.StartStampAni(json, index);
        ShowNotices();
    }
}

/// <summary>Takes a reward for the player's level, counted from 1. It comes by mail.</summary>
public sealed class LEVELUP_EVENT_REWARD(int index, LPInfo info) : EventPacket
{
    public override void Send() => Post("/event/levelup_reward.php", new Form { { "productId", info.productId }, { "index", index } });

    public override void Recv(WebCall resp, Json json)
    {
        if (!MergeUser(json))
            return;
        UIEventBase? panel = Shown<UIEventBase>(TabEventType.eTYPE.eLEVEL_UP);
        if (panel != null)
        {
            panel.Load();
            if (info.productId is LPManager.ID_LEVEL_UP_EVENT_1 or LPManager.ID_LEVEL_UP_EVENT_2)
                Screens.OpenLevelUpPackageDialog();
        }
        User.IsNewPost = true;
        Screens.ShowRewardPopup(Text("CODE_1144"), Text("CODE_744", $"{info.lvl[index - 1]}"));
        PlaySound();
    }
}

/// <summary>Takes the reward of a milestone of the marathon.</summary>
public sealed class MARATHON_EVENT_REWARD(int index) : EventPacket
{
    public override void Send() => Post("/event/marathon_reward.php", new Form { { "index", index } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        MergeItems(json);
        Shown<UIEventBase>(TabEventType.eTYPE.eMARATHON).Alive()?.Load();
        ShowRewards(json, "CODE_1239");
        PlaySound();
        ShowNotices();
    }
}

/// <summary>Turns the wheel. Its panel shows the reward when it stands still.</summary>
public sealed class ROULETTE : EventPacket
{
    public override void Send() => Post("/event/roulette.php");

    public override void Recv(WebCall resp, Json json)
    {
        Guide(GuideAchieveInfo.eTYPE.eROULETTE);
        MergeUser(json);
        MergeItems(json);
        Shown<UIRouletteEvent>(TabEventType.eTYPE.eROULETTE).Alive()?.StartAni(json);
        ShowNotices();
    }
}

/// <summary>Redeems a coupon.</summary>
public sealed class COUPON_EVENT(string couponVal) : PacketBase
{
    public override void Send() => Post("/event/coupon_event.php", new Form { { "couponVal", couponVal } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeNewHero(json);
        MergeUser(json);
        MergeItems(json);
        ShowNotices();
        Screens.CouponReward(json);
    }
}

/// <summary>Asks whether a coupon is good.</summary>
public sealed class COUPON_EVENT_OVERLAP(string couponVal) : PacketBase
{
    public override void Send() => Post("/event/coupon_event_overlap.php", new Form { { "couponVal", couponVal } });

    public override void Recv(WebCall resp, Json json)
    {
        if (json["resultCode"].Text is { } result && Screens.IsCouponActive())
            Screens.UICouponDialog.Overlap(result);
    }
}
