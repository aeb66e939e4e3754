namespace Cairnwake.Game;

/// <summary>A part of what a box may hold: its chance in percent, which its things share evenly.</summary>
public sealed record DrawInfo(float Chance, ItemInfo[] Things);

/// <summary>What the store's boxes may hold. What the tables no longer know is left out.</summary>
public static class Draws
{
    public const int Gear = 1001, IronGear = 1002, ChosenGear = 1003, Keepsake = 1011, Doll = 1021, HeroicGear = 1036;

    public const int Jobs = 5;

    // By grade; of the best, each job has a list of its own.
    static readonly int[] RareEquipment = Ids("""
        131001-131003 132001 132002 132004 133001 133003 133004 134001-134004 135001-135003 136002-136004 137002-137004 138001-138003
        231001-231004 232001-232004 233002 234001-234004 235001-235004 331001-331006 332001-332004 333001-333004
        """);

    static readonly int[] HeroicEquipment = Ids("""
        141003-141007 142001-142003 142006 142007 143001 143003 143004 143006 143007 144001 144002 144004 144006 145001-145003 145005 145006
        146002 146003 146006 146007 147001-147005 148002-148005 148007 241001-241005 241007-241012 242001-242010 243002 243005 244001-244010
        245001-245009 341001-341010 342001-342006 342008-342010 343001-343009
        """);

    static readonly int[][] LegendaryEquipment =
    [
        Ids("""
            151001 152004-152001 151005 154005 151002 151004 251004 252001 254004 254003 254005 254001 254006 254007
            351007 351005 351001 353007-353002 352006 351008 353001
            """),
        Ids("""
            155001 156005 156004 156002 156001 155002 155004 155003 155005 155006 255006 255002 254002 255001 255003-255005
            351004 351003 352004 353007-353002 352006 351008 353001
            """),
        Ids("""
            154001 154002 154004 153004 153001 153003 153002 251001 251002 251007 251005 253003 251006 251008
            352005 352002 352001 353007-353002 352006 351008 353001
            """),
        Ids("""
            158005 157005 158001 252009 252002 252007 353011-353009 157004 158002 158004 157001 252003 252005 252006 252008
            353007-353002 352006 351008 353001
            """),
        Ids("""
            157002 157003 158006 252004 253001 252010 353012 353008 352003 157004 158002 158004 157001 252003 252005 252006 252008
            353007-353002 352006 351008 353001
            """),
    ];

    static readonly int[] Pieces = Ids("502001-502022");
    static readonly int[][] Creatures = [Ids("720001-720004"), Ids("730001-730004"), Ids("740001-740004")];

    /// <summary>By the number of the box; nothing for what is no such box. Legendary gear is for the job, from 1 on.</summary>
    public static IReadOnlyList<DrawInfo> Of(int box, int job = 1) => box switch
    {
        Gear or IronGear or ChosenGear => [Part(70, RareEquipment), Part(25, HeroicEquipment), Part(5, LegendaryEquipment[job - 1])],
        HeroicGear => [Part(100, HeroicEquipment)],
        Keepsake => [Part(100, Pieces)],
        Doll => [Part(70, Creatures[0]), Part(25, Creatures[1]), Part(5, Creatures[2])],
        _ => [],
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

    static DrawInfo Part(float chance, int[] ids) => new(chance, [.. ids.Select(ItemManager.Instance.GetItemInfo).OfType<ItemInfo>()]);

    /// <summary>Numbers, and runs of them that go up or down.</summary>
    static int[] Ids(string list) =>
    [
        .. list.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).SelectMany(static run =>
        {
            int[] ends = [.. run.Split('-').Select(int.Parse)];
            int step = Math.Sign(ends[^1] - ends[0]);
            return Enumerable.Range(0, Math.Abs(ends[^1] - ends[0]) + 1).Select(i => ends[0] + i * step);
        }),
    ];
}
