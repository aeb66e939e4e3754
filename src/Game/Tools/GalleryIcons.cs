/*
 * Lays out icons and cards in grids, one for each case worth looking at. GalleryIcons covers
 * items, sockets, marks and skills, and GalleryFaces covers characters, players, adventurers,
 * guests and dolls. Both pass a widget from the layout to Icons.Lay, which copies it as often as
 * needed and calls back with each index; the callbacks turn that index into what is shown.
 */
namespace Cairnwake.Game;

/// <summary>Things and skills as icons: each kind in every grade, empty places, and all that can be marked on one.</summary>
public sealed class GalleryIcons : Component
{
    static readonly ItemInfo.eEQUIP_TYPE[] Kinds = Enum.GetValues<ItemInfo.eEQUIP_TYPE>();

    [FromLayout] UIItemIcon thing, socket, marked;
    [FromLayout] UISkillIcon skill;

    protected override void Created()
    {
        List<ItemInfo> things = ItemManager.Instance.GetItemInfoList();
        // Each row is a kind and each column a grade from 1 to 5: index 7 is the second kind in
        // grade 3, with the number 19. Find gives null where no such item exists, which leaves
        // that icon empty.
        Icons.Lay(thing, Kinds.Length * 5, 5, (icon, i) => icon.SetIcon(things.Find(item => item.m_eEquipType == Kinds[i / 5] && (int)item.m_nGrade == i % 5 + 1), 12 + i));
        Icons.Lay(socket, Kinds.Length, Kinds.Length, (icon, i) => icon.Init(i));
        ShowMarks();
        List<Skill> skills = [.. things.Count == 0 ? [] : CharacterInfoManager.Instance.GetCharSkillLearnInfo(1)!.Select(learned => learned.GetSkillInfo()!)];
        Icons.Lay(skill, 8, 8, (icon, i) =>
        {
            icon.SetIcon(skills[i % skills.Count], i);
            // The first five get 0, and the last three count 1, 2, 3.
            icon.SetOrder(i < 5 ? 0 : i - 4);
            icon.SetLock(i == 4, i == 4 ? "Lv.20" : "");
            icon.SetGray(i == 3);
        });
    }

    /// <summary>What the player owns brings most of them.</summary>
    void ShowMarks()
    {
        List<ItemSlot> owned = UserInfo.Instance.ListInventory;
        // One action for each marked icon. The length of this array sets how many icons are laid
        // out, so a new case only needs a new entry.
        Action<UIItemIcon>[] ways =
        [
            .. owned.Where(item => item.IsEquip()).DistinctBy(item => item.itemInfo.m_eEquipType).Select(item => (Action<UIItemIcon>)(icon => icon.SetIcon(item, true, true))),
            .. new[] { 1, 2, 3, 4, 5, 6, 10 }.Select(stars => (Action<UIItemIcon>)(icon =>
            {
                icon.SetIcon(151001, 0);
                icon.LoadEquipStar(stars);
            })),
            icon => icon.SetIcon(1002, 5),
            icon => icon.SetIcon(2002, 5),
            icon => icon.SetIcon(1, 1234567),
            icon =>
            {
                icon.SetIcon(151001, 0);
                icon.SetCheck(true);
            },
            icon =>
            {
                icon.SetIcon(151001, 0);
                icon.SetGray((int)ItemInfo.eEQUIP_TYPE.eWEAPON, true);
            },
        ];
        Icons.Lay(marked, ways.Length, 8, (icon, i) => ways[i](icon));
    }
}

/// <summary>Everybody who has a face, on icons and on cards.</summary>
public sealed class GalleryFaces : Component
{
    [FromLayout] UICharFace face;
    [FromLayout] UIUserBorderBox player;
    [FromLayout] UIAdvFace hero;
    [FromLayout] UIPubFace guest;
    [FromLayout] UIDollIcon doll;
    [FromLayout] UIAdvView view;

    protected override void Created()
    {
        // Characters that share a ResourceName appear once, by the first of them.
        CharInfo[] all = [.. CharacterInfoManager.Instance.m_DicCharacterInfo.Values.DistinctBy(row => row.ResourceName)];
        Icons.Lay(face, all.Length, 28, (icon, i) => icon.Load(all[i], i));
        List<FaceInfo> faces = FaceAndBorderManager.Instance.GetFaceList();
        Icons.Lay(player, faces.Count, 20, (icon, i) => icon.Load(faces[i].Id, i % 7, i == 0, i));
        UserInfo user = UserInfo.Instance;
        Icons.Lay(hero, 2, 2, (card, i) =>
        {
            card.Load(user.m_listAdvInfo[i]);
            card.layoutAssign.Active = i == 1;
        });
        // Takes entries 0 and 6 of the list, which must therefore hold at least seven.
        Icons.Lay(guest, 2, 2, (card, i) => card.Load(PubManager.Instance.GetPubInfoList(true)[i * 6], true));
        ItemInfo[] dolls = [.. ItemManager.Instance.GetItemInfoList().Where(item => item.m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL)];
        Icons.Lay(doll, 2, 2, (card, i) =>
        {
            // With two cards this gives the first doll and the last one.
            card.Load(dolls[i * (dolls.Length - 1)]);
            card.Load();
        });
        view.Load(user.m_listAdvInfo[0]);
    }
}

/// <summary>
/// Repeats a widget in a grid for the galleries and leaves the content of each copy to the caller.
/// </summary>
static class Icons
{
    /// <summary>Copies of the first one in rows, as far apart as it is large.</summary>
    public static void Lay<T>(T first, int count, int columns, Action<T, int> fill) where T : Component
    {
        Widget size = first.Get<Widget>()!;
        // Two units of gap are added to the size before scaling, so a widget 80 wide at scale 1
        // repeats every 82.
        Vector3 step = new Vector3(size.Width + 2, size.Height + 2, 0) * first.Pose.Scale;
        for (int i = 0; i < count; i++)
        {
            // The first one is filled before the others are copied from it, so the callback should
            // set whatever differs between indexes, also where it is off.
            T icon = i == 0 ? first : first.Object.MakeAnother(first.Object.Parent).Get<T>()!;
            // Rows go downwards, hence the minus: with 5 columns, index 7 lies two steps right and
            // one down.
            icon.Pose.Position = first.Pose.Position + step * new Vector3(i % columns, -(i / columns), 0);
            fill(icon, i);
        }
    }
}
