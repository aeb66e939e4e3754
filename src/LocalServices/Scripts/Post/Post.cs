namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>The letters that were opened last, in case that a copy of the saved game brings them back.</summary>
    [Unsent]
    public List<int> openedLetters = [];
}

public abstract partial class Scripts
{
    const int MostOpenedKnown = 300;

    /// <summary>Takes out what a letter holds, if it may be taken in this way, and how many. The letter is gone then.</summary>
    protected (int Item, int Count) Open(int letterId, Predicate<int> isMeant)
    {
        Letter letter = Letters(Player).Find(letter => letter.id == letterId) ?? throw new Refusal("ERR_TAKEN");
        int[] attached = [.. letter.attach.Split(';').Select(int.Parse)];
        if (!isMeant(attached[0]))
            throw new Refusal("ERR_2");
        Data.Delete(letter);
        Player.openedLetters = [.. Player.openedLetters.TakeLast(MostOpenedKnown - 1), letterId];
        return (attached[0], attached[1]);
    }

    /// <summary>The same for goods of a shop, which are bought by it. Returns how many.</summary>
    protected int BuyChoice(int goodsId, Predicate<int> isMeant)
    {
        if (ShopManager.Instance.GetShopInfo(goodsId) is not { } goods || !isMeant(goods.productType))
            throw new Refusal("ERR_TAKEN");
        Buy(goods);
        return goods.productCnt;
    }
}

sealed class PostScripts : Scripts
{
    /// <summary>Gifts can wait, but the mailbox shows only some of many.</summary>
    [Script("/post/list.php")]
    void List() => Tell("postInfo", Letters(Player).OrderByDescending(letter => letter.title == Letter.OfOlderCopy));

    [Script("/post/receive.php")]
    void Receive()
    {
        (int item, int count) = Open(Int("postId"), item => !ItemInfo.IsChoice(item));
        Give(item, count);
    }

    [Script("/post/item_select.php")]
    void Choose()
    {
        ItemInfo chosen = ItemManager.Instance.GetItemInfo(Int("itemId")) ?? throw new Refusal("ERR_2");
        Give(chosen.ID, Flag("isPost") ? Open(Int("postId"), chosen.IsAmong).Count : BuyChoice(Int("goodsId"), chosen.IsAmong));
    }
}
