using Cairnwake.Engine;

namespace Cairnwake.Game;

/// <summary>Every kind of icon in every grade and state, for a look at all of them at once.</summary>
public sealed class GalleryIcons : Component
{
    // A thing of each kind and grade; the last ones are tickets, boxes and money.
    static readonly ItemInfo.eEQUIP_TYPE[] Kinds =
    [
        ItemInfo.eEQUIP_TYPE.eWEAPON, ItemInfo.eEQUIP_TYPE.eARMOR, ItemInfo.eEQUIP_TYPE.eACC, ItemInfo.eEQUIP_TYPE.eRUNE_1, ItemInfo.eEQUIP_TYPE.eDOLL,
        ItemInfo.eEQUIP_TYPE.eNONE,
    ];

    [FromLayout] UIItemIcon item = null!;
    [FromLayout] UISkillIcon skill = null!;
    [FromLayout] UICharFace face = null!;
    [FromLayout] UIUserBorderBox player = null!;

    protected override void Created()
    {
        Lay(item, 30, 5, (icon, i) => icon.SetIcon(Thing(Kinds[i / 5], (ItemInfo.eGRADE_TYPE)(i % 5 + 1)), 12 + i));
        Lay(skill, 5, 5, (icon, i) => icon.SetIcon(SkillManager.Instance.GetSkillInfoById(20101 + 100 * i) ?? new Skill(), i));
        Lay(face, 10, 5, (icon, i) => icon.Load(CharacterInfoManager.Instance.GetCharacterInfo(i < 5 ? 100001 + i : 200001 + i % 5)!, i));
        Lay(player, 5, 5, (icon, i) => icon.Load(i + 1, i, i == 0, 10 * i));
    }

    static ItemInfo? Thing(ItemInfo.eEQUIP_TYPE kind, ItemInfo.eGRADE_TYPE grade) =>
        ItemManager.Instance.GetItemInfoList().Find(item => item.m_eEquipType == kind && item.m_nGrade == grade);

    /// <summary>Copies of the first one in rows.</summary>
    static void Lay<T>(T first, int count, int columns, Action<T, int> fill) where T : Component
    {
        for (int i = 0; i < count; i++)
        {
            T icon = i == 0 ? first : first.Object.MakeAnother(first.Object.Parent).Get<T>()!;
            icon.Pose.Position = first.Pose.Position + new Vector3(i % columns * 108, i / columns * -108, 0) * first.Pose.Scale.X;
            fill(icon, i);
        }
    }
}
