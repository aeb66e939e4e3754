namespace Cairnwake.Game;

/// <summary>Up to three things that are used up together, centred and with a plus between them.</summary>
public sealed class MaterialRows : Component
{
    const float Apart = 170;

    [FromLayout] public MaterialRow[] rows;
    [FromLayout] public Picture[] iconPlus;

    /// <summary>Of a price everything but the gold, which stands on the button that pays; money comes last.</summary>
    public void Load(params IEnumerable<(ePAY_TYPE Goods, int Count)> price)
    {
        (ePAY_TYPE Goods, int Count)[] materials = [.. price.Where(part => part.Goods != ePAY_TYPE.eGOLD).OrderBy(part => part.Goods <= ePAY_TYPE.eMILEAGE).Take(rows.Length)];
        for (int i = 0; i < rows.Length; i++)
        {
            float x = (i - (materials.Length - 1) / 2f) * Apart;
            rows[i].Object.Active = i < materials.Length;
            rows[i].Pose.X = x;
            if (i < materials.Length)
                rows[i].Load((int)materials[i].Goods, materials[i].Count);
            if (i == 0)
                continue;
            iconPlus[i - 1].Object.Active = i < materials.Length;
            iconPlus[i - 1].Pose.X = x - Apart / 2;
        }
    }
}
