using Cairnwake.LocalServices;

namespace Cairnwake.Tests;

/// <summary>The forge with what a test puts into the player's bag, by touches.</summary>
public abstract class ForgeTest : RequestTest
{
    protected static ForgeUISet Forge => Hub.ForgeUI;

    protected static List<ItemSlot> Bag => UserInfo.Instance.ListInventory;

    protected ForgeTest() : base(isVeteran: true) => new Layout("<Camera is='TouchCamera'/>").Make(); // the stage is gone with the title

    protected void Touch(Component what)
    {
        Vector3 at = what.Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up"));
        Seconds(0.2f);
    }

    /// <summary>Opens the forge with nothing in the bag but these, each "item level experience transcendences" with "locked", "worn", or "team" for what only a team wears.</summary>
    protected List<ItemSlot> Open(ForgeUISet.eTYPE work, string things)
    {
        List<int> ids = [];
        Change(player =>
        {
            player.gold = 10_000_000;
            player.invenInfo.Clear();
            foreach (string[] words in things.Split(';').Select(one => one.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
            {
                ItemRecord record = player.AddThing(int.Parse(words[0]));
                (record.lvl, record.exp, record.transCnt) = (Number(1, 1), Number(2, 0), Number(3, 0));
                record.isLock = words.Contains("locked") ? 1 : 0;
                record.useAdvInvenId = words.Contains("worn") ? player.advInfo[0].id : 0;
                if (words.Contains("team"))
                    (player.teamInfo[1].isIVSettingItem, player.teamInfo[1].settingItemInfo) = (1, [new() { advInvenId = player.advInfo[0].id, itemInvenId = [record.id, 0, 0, 0, 0, 0] }]);
                ids.Add(record.id);

                int Number(int index, int otherwise) => words.Length > index && int.TryParse(words[index], out int number) ? number : otherwise;
            }
        });
        ExpectNoWayOn();
        new WebMassage.LOGIN(false).Send();
        Seconds(0.3f);
        Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eFORGE, new ForgeArgs(work));
        Seconds(2);
        return [.. ids.Select(id => UserInfo.Instance.GetItemSlot(id)!)];
    }

    protected static BtnForgeInven Row(ItemSlot item) => Forge.wrapper.Rows[Forge.comListItemSlot.IndexOf(item)].Get<BtnForgeInven>()!;

    protected static bool IsMarked(ItemSlot item) => Row(item).Get<UIItemIcon>()!.check;
}
