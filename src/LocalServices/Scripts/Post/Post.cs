namespace Cairnwake.LocalServices;

sealed class PostScripts : Scripts
{
    [Script("/post/list.php")]
    void List() => Tell("postInfo", Letters(Player));

    [Script("/post/receive.php")]
    void Receive()
    {
        Letter letter = Letters(Player).Find(letter => letter.id == Int("postId")) ?? throw new Refusal("ERR_TAKEN");
        int[] attached = [.. letter.attach.Split(';').Select(int.Parse)];
        Give(attached[0], attached[1]);
        Data.Delete(letter);
    }
}
