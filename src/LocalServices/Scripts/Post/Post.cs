namespace Cairnwake.LocalServices;

public abstract partial class Scripts
{
    /// <summary>Takes out what a letter holds, if it may be taken in this way, and how many. The letter is gone then.</summary>
    protected (int Item, int Count) Open(int letterId, Predicate<int> isMeant)
    {
        Letter letter = Letters(Player).Find(letter => letter.id == letterId) ?? throw new Refusal("ERR_TAKEN");
        int[] attached = [.. letter.attach.Split(';').Select(int.Parse)];
        if (!isMeant(attached[0]))
            throw new Refusal("ERR_2");
        Data.Delete(letter);
        return (attached[0], attached[1]);
    }
}

sealed class PostScripts : Scripts
{
    [Script("/post/list.php")]
    void List() => Tell("postInfo", Letters(Player));

    [Script("/post/receive.php")]
    void Receive()
    {
        (int item, int count) = Open(Int("postId"), item => !ItemInfo.IsChoice(item));
        Give(item, count);
    }
}
