/*
 * Puts items into the player's inventory as JSON, opens the item page on them through Hub, and
 * checks what it tells and what a touch does there. Sword and the sale test feed UserInfo first,
 * because the page is loaded from the slot that UserInfo gives back. Touches go through Finger at
 * the place where an object stands, so the page needs time to settle before one and to react after
 * it. The compare test reads label texts, the other two a dialog or the lock as shown and as
 * stored.
 */
namespace Cairnwake.Tests;

/// <summary>The page of a thing: what it tells, and what can be done there.</summary>
public sealed class ItemPageTests : RequestTest
{
    static UIItemInfo Page => Hub.UIItemInfo;

    static UserInfo User => UserInfo.Instance;

    public ItemPageTests() : base(isVeteran: true) => new Layout("<Camera is='TouchCamera'/>").Make(); // the stage is gone with the title

    void Touch(SceneObject what)
    {
        Vector3 at = what.Pose.WorldPosition;
        // Invariant, since the comma parts X from Y: under a culture with decimal commas 12.5
        // would be written "12,5" and read as two numbers.
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up"));
        Seconds(0.4f);
    }

    /// <summary>A sword of 12 damage, with these spells as "stat+value".</summary>
    static ItemSlot Sword(int id, string spells)
    {
        // "3+108 2+10" becomes type 3 with value 108 as the first pair and type 2 with value 10 as
        // the second; an empty string adds no members at all.
        string members = string.Concat(spells.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select((spell, i) => $""","SPStatType{i + 1}":{spell.Split('+')[0]},"SPStatVal{i + 1}":{spell.Split('+')[1]}"""));
        // The space before the last braces must stay: four closing braces in a row don't compile
        // in a string with two dollar signs.
        User.UpdateInven(Json.Parse($$"""[{"insertItemInfo":{"id":{{id}},"itemId":111001,"lvl":1{{members}} } }]"""));
        return User.GetItemSlot(id)!;
    }

    /// <summary>Stats: 1 health, 2 armour, 3 damage, 4 dodge, 8 critical chance, 9 critical damage.</summary>
    [Theory]
    [InlineData("3+108 2+10", "3+138 4+3", "Damage +30|Armour -10%|Dodge +3%", "")]
    [InlineData("", "", "", "")]
    [InlineData("2+10 4+3", "8+2 9+5", "Armour -10%|Critical Chance +2%", "Dodge -3%|Critical Damage +5%")]
    [InlineData("2+10 4+3", "8+2 4+3 9+5", "Armour -10%|Critical Damage +5%", "Critical Chance +2%|")]
    public void What_would_change_is_told_beside_what_is_worn(string worn, string tapped, string first, string second)
    {
        // The dictionary is static and outlasts a case, so it is emptied before either sword is
        // loaded.
        UIItemInfo.DIC_COMPARE_STAT.Clear();
        Hub.LoadEquipItemInfo(Sword(900001, worn), true);
        Hub.LoadItemInfo(Sword(900002, tapped), true, true);

        // Each line is tapped minus worn: 138 - 108 gives Damage +30, and armour that only the
        // worn sword has gives -10%. In the last case dodge is 3 on both and gets no line. The bar
        // left at the end there is a line break, as only leading ones are trimmed.
        Assert.Equal(first, Lines(Page.labelCompareEquip).TrimStart('|'));
        Assert.Equal(second, Lines(Page.labelCompareEquip2).TrimStart('|'));
        Assert.Equal((-275f, 275f), (Hub.UIEquipItemInfo.Pose.X, Page.Pose.X));
        // Lines drops the colour tags, so red is looked for in the raw text; each case with any
        // change loses 10% armour.
        if (first.Length > 0)
            Assert.Contains($"[{ColorPalette.STAT_RED_COLOR_16}]Armour -10%[-]", Page.labelCompareEquip.Text);

        static string Lines(Label column) => System.Text.RegularExpressions.Regex.Replace(column.Text, @"\[[^]]*\]", "")
            .Replace(TextManager.Instance.GetClientText("CODE_1177"), "").Replace("\r\n", "|");
    }

    /// <summary>The first reason counts, and it depends on what is to be done.</summary>
    [Theory]
    [InlineData("eSELL", true, true, "CODE_490")]
    [InlineData("eSELL", false, true, "CODE_156")]
    [InlineData("eCOMPOSE", true, true, "CODE_492")]
    [InlineData("eCOMPOSE", true, false, "CODE_491")]
    public void What_is_locked_or_worn_is_not_given_away(string work, bool isLocked, bool isWorn, string reason)
    {
        // An item counts as worn when it carries the id of an adventurer, here the first one; 0
        // means nobody.
        User.UpdateInven(Json.Parse($$"""[{"insertItemInfo":{"id":900001,"itemId":111001,"isLock":{{(isLocked ? 1 : 0)}},"useAdvInvenId":{{(isWorn ? User.m_listAdvInfo[0].id : 0)}} } }]"""));
        Hub.LoadItemInfo(User.GetItemSlot(900001)!, true, false);
        Seconds(0.5f);
        // Hidden buttons are searched too, and the one found is switched on, so the refusal is
        // tested whether or not the page offers that button.
        BtnUIItemInfo button = Page.Object.AllBelow<BtnUIItemInfo>(alsoHidden: true).First(one => $"{one.type}" == work);
        button.Object.Active = true;
        Touch(button.Object);
        Assert.Equal(TextManager.Instance.GetClientText(reason), Dialog!.labelMemo.Text);
    }

    /// <summary>On the large icon, while the player can do something there.</summary>
    [Fact]
    public void A_touch_locks_a_piece_of_equipment_and_unlocks_it()
    {
        ItemSlot sword = User.ListInventory.Find(item => item.itemInfo.IsGear() && !item.IsLock)!;
        // Looks the record up again at each call, so it shows what was saved and not only what the
        // page believes.
        int Kept() => Stored.invenInfo.Find(item => item.id == sword.id)!.isLock;
        Hub.LoadItemInfo(sword, false, false);
        Seconds(0.5f);
        Touch(Page.itemIcon.Object);
        Assert.Equal((false, false), (sword.IsLock, Page.IconLockOff.Object.Active));

        Hub.LoadItemInfo(sword, true, false);
        Assert.True(Page.IconLockOff.Object.Active);
        Touch(Page.itemIcon.Object);
        Assert.Equal((true, 1, false, true), (sword.IsLock, Kept(), Page.IconLockOff.Object.Active, Page.itemIcon.iconLock.Object.Active));
        Touch(Page.itemIcon.Object);
        Assert.Equal((false, 0, true), (sword.IsLock, Kept(), Page.IconLockOff.Object.Active));

        // Something that can't be equipped has no lock to touch, even when the page is opened for
        // use.
        Hub.LoadItemInfo(User.ListInventory.Find(item => item.itemInfo.m_eEquipType == ItemInfo.eEQUIP_TYPE.eNONE)!, true, false);
        Assert.False(Page.itemIcon.IsClickAble());
    }
}
