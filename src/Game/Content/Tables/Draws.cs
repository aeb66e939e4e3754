using System.Xml;

namespace Cairnwake.Game;

/// <summary>A part of what some boxes hold: its chance in percent, which its things share evenly.</summary>
public sealed class DrawInfo : ITableRow
{
    public int[] Boxes { get; private set; } = [];

    /// <summary>It is only in the boxes for this job; 0 for all.</summary>
    public int JobId { get; private set; }
    public float Chance { get; private set; }

    /// <summary>Those that the tables know.</summary>
    public ItemInfo[] Things { get; private set; } = [];

    public bool Parse(XmlNode node)
    {
        Boxes = node.Ints("BOXES");
        JobId = node.Int("JOB_ID");
        Chance = node.Decimal("CHANCE");
        Things = [.. node.Pieces("THINGS").SelectMany(Run).Select(ItemManager.Instance.GetItemInfo).OfType<ItemInfo>()];
        return true;
    }

    /// <summary>A number, or all from one to another, up or down.</summary>
    static IEnumerable<int> Run(string piece)
    {
        int[] ends = [.. piece.Split('-').Select(XmlRow.ToInt)];
        int step = Math.Sign(ends[^1] - ends[0]);
        return Enumerable.Range(0, Math.Abs(ends[^1] - ends[0]) + 1).Select(i => ends[0] + i * step);
    }
}

/// <summary>The boxes of the store, by their numbers, and the parcels that are found.</summary>
public sealed class Draws : Singleton<Draws>
{
    public const int Gear = 1001, IronGear = 1002, ChosenGear = 1003, Keepsake = 1011, Doll = 1021;

    const int Books = 2001, AnyGoods = 2002, Shards = 2003, Tales = 2004;

    public const int Jobs = 5;

    readonly List<DrawInfo> parts = [];

    public bool Parse(string fileName) => parts.Fill(fileName, "Draw/DrawInfo");

    /// <summary>The parts of a box, the best last; none for what is no such box. Legendary gear is for the job, from 1 on.</summary>
    public static IReadOnlyList<DrawInfo> Of(int box, int job = 1) => [.. Instance.parts.Where(part => part.Boxes.Contains(box) && (part.JobId == 0 || part.JobId == job))];

    /// <summary>In which box a thing is shown, so that what stands on it is true. None for gear, which lies in the usual chest.</summary>
    public static int? BoxFor(ItemInfo thing) => thing switch
    {
        _ when thing.IsEquipmentItem() => null,
        { m_eEquipType: ItemInfo.eEQUIP_TYPE.eDOLL } => Doll,
        _ when thing.IsKeepsake() => Keepsake,
        _ when thing.IsTrainingBook() => Books,
        { m_nID: > 503000 and < 504000 } => Shards,
        { m_nID: > 504000 and < 505000 } => Tales,
        _ => AnyGoods,
    };

    /// <summary>What comes out, by luck from 0 to 1.</summary>
    public static ItemInfo Open(IReadOnlyList<DrawInfo> box, float luck)
    {
        float at = luck * box.Sum(part => part.Chance);
        foreach (DrawInfo part in box)
        {
            if (at < part.Chance)
                return part.Things[(int)(at / part.Chance * part.Things.Length)];
            at -= part.Chance;
        }
        return box[^1].Things[^1];
    }
}
