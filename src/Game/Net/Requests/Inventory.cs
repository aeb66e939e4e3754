namespace WebMassage;

/// <summary>Keeps a thing from being sold or used up, or lets it go again; from the page with all about the thing.</summary>
public sealed class LOCK_ITEM(UIItemInfo uiItemInfo, int lockVal) : PacketBase
{
    readonly UIItemIcon? uiItemIcon = uiItemInfo.itemIcon;

    public override void Send()
    {
        if (uiItemIcon.Alive()?.itemSlot is { } item)
            Post("/inventory/lock.php", new() { { "lockItemInvenId", item.id }, { "isLock", lockVal } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        Guide(GuideAchieveInfo.eTYPE.eEQUIP_SEAL);
        MergeUser(json);
        MergeItems(json);
        ShowNotices();
        if (uiItemIcon.Alive() is { itemSlot: { } item } icon)
        {
            icon.SetIcon(item, true, true);
            uiItemInfo.LoadLock(item);
        }
        PlaySound("se_lock");
        if (Screens.IsForgeActive())
            Screens.ForgeUI.LoadInven(false);
        else if (Screens.IsAgitActive())
            Screens.AgitUI.LoadOpenInven();
    }
}
