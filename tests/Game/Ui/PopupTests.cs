/*
 * Checks the popups for rewards and for a new level: when they open and close, what they list, and
 * where the icons stand. Rewards reach Hub.ShowRewardPopup as a list, a single item, a server's
 * answer or goods from the shop, and the tests read the outcome from listReward or from the icons
 * shown. The popup's state is read from the vertical scale of its body, 0 when closed and 1 when
 * open. Icons come in one after another, so the time that passes before each look matters.
 */
namespace Cairnwake.Tests;

/// <summary>What tells the player of rewards and of new levels.</summary>
public sealed class PopupTests : ScreenTest
{
    public PopupTests() => CustomAssetBundleManager.Instance.AllScriptParse();

    static List<UIItemIcon> Icons => Hub.UIRewardPopup.Object.AllBelow<UIItemIcon>();

    static Pose Body(Component popup) => popup.Object.Find("bgPopup")!.Pose;

    /// <summary>A reward is told while the game stands still, and can be closed then; a new level waits.</summary>
    [Fact]
    public void Rewards_do_not_wait_for_the_game_but_new_levels_do()
    {
        World.Clock.Speed = 0;
        Hub.ShowRewardPopup("Won", [new(1, 100), new(2, 5), new(3, 7)]);
        UIRewardPopup rewards = Hub.UIRewardPopup;
        Assert.Equal((0, 0), (Body(rewards).Scale.Y, Icons.Count));
        // With the game's clock at 0, frames of 0.01 s still open the popup: 27 of them are 0.27
        // s, enough for the body and the first of three icons.
        Frames(27, 0.01f);
        Assert.Equal((1, 1), (Body(rewards).Scale.Y, Icons.Count));
        // A touch while icons are still to come must not close the popup, or the player would miss
        // some.
        Finger("down 0,-300; up; wait 1");
        Assert.True(Hub.IsRewardPopupActive());
        Frames(20, 0.01f);
        Assert.Equal(3, Icons.Count);
        UserInfo.Instance.Level = 2;
        // Set before the closing touch, because closing the rewards is what brings up the new
        // level.
        Hub.IsOpenLevelUpPopup = true;
        Finger("down 0,-300; up; wait 1");
        Assert.False(Hub.IsRewardPopupActive());

        UILevelupPopup level = Hub.UILevelupPopup;
        Assert.True(level.Object.Active);
        // A whole second at speed 0 leaves this popup shut; at speed 1 it opens within 0.3 s.
        Seconds(1);
        Assert.Equal(0, Body(level).Scale.Y);
        World.Clock.Speed = 1;
        Seconds(0.3f);
        Assert.Equal(1, Body(level).Scale.Y);
    }

    [Fact]
    public void A_second_reward_begins_from_the_closed_popup()
    {
        Hub.ShowRewardPopup("Won", 1, 100);
        Seconds(1);
        // Called while the first reward still stands open. The body must go back to 0 and the old
        // icon must go, or item 1 would be listed beside 2 and 3.
        Hub.ShowRewardPopup("Won", [new(2, 5), new(3, 7)]);
        Assert.Equal((0, 0), (Body(Hub.UIRewardPopup).Scale.Y, Icons.Count));
        Seconds(1);
        Assert.Equal(["2", "3"], Icons.Select(icon => $"{icon.itemInfo!.m_nID}").Order());
    }

    /// <summary>Money before things before boxes, whatever the answer's order; nothing for what nobody knows.</summary>
    [Theory]
    [InlineData("""{"updateInvenInfo":[{"insertItemInfo":{"itemId":151001,"cnt":1}}],"updateUserInfo":{"addCash":5,"addGold":100,"addExp":0}}""", "1x100 2x5 151001x1")]
    [InlineData("""{"updateInvenInfo":[{"insertItemInfo":{"itemId":500006,"cnt":2}},{"insertItemInfo":{"itemId":1,"cnt":9,"exp":3}},{"insertItemInfo":{"itemId":500006,"cnt":3}}]}""", "500006x5 1x3")]
    [InlineData("""{"updateInvenInfo":[{"updateItemInfo":{"id":7,"addExp":4}},{"updateItemInfo":{"id":7,"addCnt":2,"addExp":9}},{"updateItemInfo":{"id":7,"lvl":9}},{"updateItemInfo":{"id":8,"addCnt":1}}]}""", "500006x6")]
    [InlineData("""{"gachaBox":[{"gold":50},{"insertItemInfo":{"itemId":151001,"cnt":1}},{"updateItemInfo":{"id":7,"addCnt":2}},{"insertItemInfo":{"itemId":99,"cnt":1}},{"empty":1}],"updateUserInfo":{"addGold":10}}""", "1x60 151001x1 500006x2")]
    [InlineData("""{"updateInvenInfo":[{"insertItemInfo":{"itemId":99,"cnt":1}}],"updateUserInfo":{"addMileage":30}}""", "15x30")]
    public void An_answer_is_told_in_a_fixed_order(string answer, string told)
    {
        // Updates name only the id 7, so the player must own that slot for the item 500006 to be
        // found; id 8 is owned by nobody and drops out. In the third case 4 comes from addExp and
        // 2 from addCnt, which goes before the addExp beside it, making 6.
        ItemSlot owned = new();
        owned.Parse(Json.Parse("""{"id":7,"itemId":500006,"cnt":1}"""));
        UserInfo.Instance.AddItem(owned);
        UserInfo.Instance.AddMileage = 30;
        Hub.ShowRewardPopup(Json.Parse(answer), "Won");
        Assert.Equal(told, string.Join(' ', Hub.UIRewardPopup.listReward.Select(reward => $"{reward.itemId}x{reward.cnt}")));
        // The mileage is used up only when the answer speaks of it; otherwise it stays for a later
        // one.
        Assert.Equal(answer.Contains("addMileage") ? 0 : 30, UserInfo.Instance.AddMileage);
    }

    /// <summary>Up to eight have their names below them; more stand in two rows and have only numbers.</summary>
    [Theory]
    [InlineData(1, "0,15")]
    [InlineData(8, "-560,15 -400,15 -240,15 -80,15 80,15 240,15 400,15 560,15")]
    [InlineData(9, "-220,40 -110,40 0,40 110,40 220,40 -220,-70 -110,-70 0,-70 110,-70")]
    public void Rewards_stand_in_one_row_or_two(int count, string places)
    {
        Hub.ShowRewardPopup("Won", [.. Enumerable.Repeat(new RewardBox(500006, 1234), count)]);
        Seconds(1.2f);
        // Sorted from top to bottom and left to right, so the order in which icons are made
        // doesn't matter. Eight stand 160 apart around 0, from -560 to 560; nine split into five
        // and four, 110 apart, and both rows begin at -220.
        Assert.Equal(places, string.Join(' ', Icons.OrderByDescending(icon => icon.Pose.Y).ThenBy(icon => icon.Pose.X).Select(icon => $"{icon.Pose.X:0},{icon.Pose.Y:0}")));
        Assert.All(Icons, icon => Assert.Equal(count > 8 ? "1,234" : "", icon.labelLvl.Text));
        Assert.Equal(count > 8 ? 0 : count, Hub.UIRewardPopup.Object.AllBelow<Label>().Count(label => label.Text.EndsWith("x1,234")));
    }

    [Theory]
    [InlineData(true, 100 + 40)]
    [InlineData(false, 100 + 10)]
    public void The_first_purchase_brings_more(bool isFirst, int told)
    {
        ShopInfo goods = new();
        goods.Parse(Row("""<ShopInfo ID="1" TYPE="1" PRODUCT_TYPE="2" CNT="100" FIRST_BUY_ADD_CNT="40" BONUS_BUY_ADD_CNT="10"/>"""));
        Hub.ShowRewardPopup(goods, isFirst, "Bought");
        // The product type becomes the item's id, and one of the two extras is added to the 100:
        // 40 the first time, 10 later.
        Assert.Equal([new RewardBox(2, told)], Hub.UIRewardPopup.listReward);
    }

    static System.Xml.XmlNode Row(string xml)
    {
        System.Xml.XmlDocument document = new();
        document.LoadXml(xml);
        return document.DocumentElement!;
    }
}
