/*
 * Sends the requests of the bag, the post and the shop and compares what each has changed. Do
 * gives either the server's error code or the changes as text, such as "2 -60" or "111001 -2",
 * each an ID with its difference. Begin and Change set up the player on the server, while User is
 * what the game knows of the same player. Several tests ask in a set order, since a deed that
 * succeeds uses up what a refusal before it needed.
 */
using Cairnwake.LocalServices;
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>What a player does with the bag and the things in it.</summary>
public sealed class BagRequestTests : DeedTest
{
    static UserInfo User => UserInfo.Instance;

    [Fact]
    public void Only_what_is_free_can_be_sold()
    {
        // What the player had of these two kinds goes first, so that the search below finds the
        // two new stacks and nothing else.
        Begin(player =>
        {
            player.invenInfo.RemoveAll(item => item.itemId is 111001 or 121001);
            player.AddThing(111001, 2);
            player.AddThing(121001).lvl = 7;
        });
        List<ItemSlot> swords = User.ListInventory.FindAll(item => item.itemInfo.m_nID is 111001 or 121001);
        ItemSlot worn = User.ListInventory.Find(item => item.IsEquip())!, locked = User.ListInventory.Find(item => item.IsLock && !item.IsEquip())!, tales = User.GetItemSlotByItemId(504001)!;
        Assert.Equal("ERR_IN_USE", Do(new SELL_ITEM([swords[0], worn])));
        Assert.Equal("ERR_IN_USE", Do(new SELL_ITEM([locked])));
        Assert.Equal("ERR_2", Do(new SELL_ITEM([tales])));
        // The same stack twice in one sale is refused as a whole, and the sale after it shows that
        // nothing was taken.
        Assert.Equal("ERR_2", Do(new SELL_ITEM([swords[0], swords[0]])));
        Assert.Equal("1 +500, 111001 -2, 121001 -1", Do(new SELL_ITEM(swords)));
        Assert.Equal("ERR_2", Do(new SELL_ITEM(swords)));
        // An empty sale never reaches the server: the number of requests stays as it was.
        int asked = Forms.Count;
        new SELL_ITEM([]).Send();
        Seconds(0.3f);
        Assert.Equal(asked, Forms.Count);
    }

    [Fact]
    public void The_bag_grows_up_to_a_limit()
    {
        // Level 40 is the last that can grow. The step costs 60 and leads to 41 with 600 places,
        // where the next request is refused.
        Begin(player => player.invenLvl = 40);
        Assert.Equal("2 -60", Do(new ADD_INVENCOUNT()));
        Assert.Equal((41, 600), (User.invenLvl, User.InvenMaxCount));
        Assert.Equal("ERR_HIGHEST", Do(new ADD_INVENCOUNT()));
    }

    /// <summary>Dolls, keepsakes and legendary gear; a thing of another kind can't be had for it.</summary>
    [Theory]
    [InlineData("1034;1", 151001, 141001)]
    [InlineData("1035;10", 502006, 151001)]
    [InlineData("1038;1", 720001, 151001)]
    public void A_letter_lets_the_player_choose(string attached, int chosen, int other)
    {
        // The attached text is an ID of four digits, a semicolon and a count, so cutting off five
        // characters leaves the count: "1035;10" gives "10".
        int letter = 0;
        Begin(player =>
        {
            player.invenInfo.RemoveAll(item => item.itemId == chosen);
            letter = Host.Data.Add(new Letter { playerId = player.id, attach = attached }).id;
        });
        Send(new POST());
        Assert.Equal("ERR_2", Do(new ITEM_SELECT(true, letter, other)));
        // Such a letter can't be opened in the ordinary way, as that would leave out the choice.
        // Both refusals come while it is still there; once it is used up the answer is ERR_TAKEN.
        Assert.Equal("ERR_2", Do(new RECV_POST(User.m_listPostInfo.Find(post => post.id == letter)!, false)));
        Assert.Equal($"{chosen} +{attached[5..]}", Do(new ITEM_SELECT(true, letter, chosen)));
        Assert.DoesNotContain(User.m_listPostInfo, post => post.id == letter);
        Assert.Equal("ERR_TAKEN", Do(new ITEM_SELECT(true, letter, chosen)));
    }

    [Fact]
    public void Goods_of_a_shop_let_the_player_choose_as_often_as_they_are_sold()
    {
        const int Keepsakes = 1002, Rowans = 502001;
        Begin(player => player.mileage = 5000);
        Assert.Equal("15 -800, 502001 +10", Do(new ITEM_SELECT(false, Keepsakes, Rowans)));
        Assert.Equal("/post/item_select.php isPost=0 goodsId=1002 itemId=502001 price=800", Forms[^1]);
        Assert.Equal(0, User.dicShopBuyTime[Keepsakes].remainCnt);
        Assert.Equal("ERR_SOLD_OUT", Do(new ITEM_SELECT(false, Keepsakes, Rowans)));
        Assert.Equal("ERR_TAKEN", Do(new ITEM_SELECT(false, 1007, Rowans)));
        // One single frame that lasts seven days. Entering the lobby then brings the renewed count
        // to the game.
        Frames(1, 7 * 24 * 60 * 60);
        Send(new ENTER_LOBBY());
        Assert.Equal(1, User.dicShopBuyTime[Keepsakes].remainCnt);
        // One less than the price of 800.
        Change(player => player.mileage = 799);
        Assert.Equal("ERR_2", Do(new ITEM_SELECT(false, Keepsakes, Rowans)));
    }

    /// <summary>
    /// Each piece costs 5, so three cost 15. None, less than none, more than there are and a thing
    /// of another kind are refused alike.
    /// </summary>
    [Theory]
    [InlineData(502001, 3, "2 -15, 501103 +3, 502001 -3")]
    [InlineData(502016, 1, "2 -5, 501503 +1, 502016 -1")]
    [InlineData(502001, 0, "ERR_2")]
    [InlineData(502001, -1, "ERR_2")]
    [InlineData(502001, 9999, "ERR_2")]
    [InlineData(504001, 1, "ERR_2")]
    public void Keepsakes_are_exchanged_for_what_helps_the_job(int item, int count, string result) =>
        Assert.Equal(result, Do(new CHANGE_PIECE(User.GetItemSlotByItemId(item)!.id, count)));
}
