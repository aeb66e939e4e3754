namespace Cairnwake.Tests;

/// <summary>How lists of things are sorted.</summary>
public sealed class ItemOrderTests : PlayerTest
{
    /// <summary>Two equal ones (4 and 6), a better one of the same level, an older one of a higher level, and two runes of which one is well made.</summary>
    [Theory]
    [InlineData(0, 1, "9 8 7 6 5 4 3")]
    [InlineData(0, 0, "3 4 5 6 7 8 9")]
    [InlineData(1, 1, "5 3 6 4 7 9 8")]
    [InlineData(1, 0, "8 9 6 4 7 3 5")]
    [InlineData(2, 1, "")]
    public void Things_stand_in_the_order_that_was_chosen(int key, int direction, string expected)
    {
        Login();
        Find(6, 11);
        Find(4, 11);
        Find(5, 42);
        Find(3, 12, ",\"lvl\":2");
        Find(7, 21);
        Find(8, 41, ",\"runeStatType\":8,\"runeStatVal\":\"1\"");
        Find(9, 41, ",\"runeStatType\":8,\"runeStatVal\":\"9.5\"");
        OptionManager.Instance.Save("bag", key, true);
        OptionManager.Instance.Save("bag2", direction, true);
        Assert.Equal(expected, string.Join(' ', new ItemOrder("bag").Sort(User.ListInventory).Select(item => item.id)));
    }

    [Fact]
    public void Each_list_has_an_order_of_its_own()
    {
        Login();
        ItemOrder bag = new("bag"), forge = new("forge");
        Assert.False(bag.Choose(0));
        Assert.False(bag.Choose(-1));
        Assert.True(bag.Choose(1));
        bag.Reverse();
        Assert.Equal((ItemOrder.eKEY.eGRADE, false), (new ItemOrder("bag").Key, bag.IsBestFirst));
        Assert.Equal((ItemOrder.eKEY.eTAKE, true), (forge.Key, forge.IsBestFirst));
        bag.Reverse();
        Assert.True(bag.IsBestFirst);
    }
}
