namespace Cairnwake.Game;

/// <summary>Puts a price together from the columns of a row, which name nothing where it has fewer parts.</summary>
static class Prices
{
    public static (ePAY_TYPE Goods, int Count)[] Of(int[] materials, int[] counts, params (ePAY_TYPE Goods, int Count)[] money) =>
        [.. money.Concat(materials.Zip(counts, static (material, count) => ((ePAY_TYPE)material, count))).Where(static part => part is { Item1: not 0, Item2: > 0 })];
}
