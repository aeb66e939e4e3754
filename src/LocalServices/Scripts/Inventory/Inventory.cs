namespace Cairnwake.LocalServices;

sealed class InventoryScripts : Scripts
{
    [Script("/inventory/lock.php")]
    void Lock()
    {
        ItemRecord item = Player.invenInfo.Find(item => item.id == Int("lockItemInvenId")) ?? throw new Refusal("ERR_2");
        item.isLock = Flag("isLock") ? 1 : 0;
    }
}
