/*
 * Builds heroes with Hire and items with Find, mostly out of JSON as the server would send it, and
 * checks who wears what, what items are worth and which ones the client would propose. Hire takes
 * an inventory number and a hero index, Find an inventory number and an item number, and both
 * accept further JSON members as text. Much depends on User.CurrentEditTeamInfo: while a team with
 * its own items is being edited, wearing, taking off and looking up concern that team, otherwise
 * what the heroes wear as a rule.
 */
namespace Cairnwake.Tests;

/// <summary>Heroes and their items: who wears what in which team, what it is worth, and what would be better.</summary>
public sealed class EquipmentTests : PlayerTest
{
    const int Team = 7;

    readonly TeamInfo team = new();

    public EquipmentTests()
    {
        // isIVSettingItem gives the team items of its own. It also has to be in the user's list,
        // as one test asks for the wearer by the team's number.
        team.Parse(Json.Parse($$"""{"id":{{Team}},"isIVSettingItem":1}"""));
        User.m_listTeamInfo.Add(team);
    }

    [Fact]
    public void An_item_has_a_wearer_in_each_context()
    {
        AdvInfo ada = Hire(1), bo = Hire(2);
        ItemSlot sword = Find(10, 11, ",\"useAdvInvenId\":1");
        User.CurrentEditTeamInfo = team;
        // The sword is worn as a rule, but the team has its own set, which is still empty, so here
        // nobody wears it.
        Assert.Equal((null, null, false), (sword.GetUseAdvInfo(), ada.GetItemSlot(0), sword.IsEquip()));
        sword.EquipOn(bo);
        Assert.Equal((bo, null, sword), (sword.GetUseAdvInfo(), ada.GetItemSlot(0), bo.GetItemSlot(0)));
        // The team's set is kept by the hero's inventory number, 2 for bo, then by place, and
        // holds the item's inventory number.
        Assert.Equal(10, team.DicSettingItemInfo[2].ItemInvenId[0]);

        User.CurrentEditTeamInfo = null;
        Assert.Equal((ada, sword, null), (sword.GetUseAdvInfo(), ada.GetItemSlot(0), bo.GetItemSlot(0)));
        Assert.Same(bo, sword.GetUseAdvInfo(Team));
        // Takes the sword off as a rule only; the team's set keeps it on bo, as the next step
        // shows.
        sword.EquipOff();
        Assert.Equal((null, null), (sword.GetUseAdvInfo(), ada.GetItemSlot(0)));

        User.CurrentEditTeamInfo = team;
        Assert.Same(sword, bo.GetItemSlot(0));
        User.CurrentEditTeamInfo = new TeamInfo(); // one that has no items of its own
        Assert.Null(bo.GetItemSlot(0));
    }

    /// <summary>The server may tell of the new item first or of the old one.</summary>
    [Theory]
    [InlineData("""[{"updateItemInfo":{"id":11,"useAdvInvenId":1}},{"updateItemInfo":{"id":10,"useAdvInvenId":0}}]""", false)]
    [InlineData("""[{"updateItemInfo":{"id":10,"useAdvInvenId":0}},{"updateItemInfo":{"id":11,"useAdvInvenId":1}}]""", false)]
    [InlineData("""[{"updateItemInfo":{"id":11,"useAdvInvenId":1}},{"updateItemInfo":{"id":10,"useAdvInvenId":0}}]""", true)]
    [InlineData("""[{"updateItemInfo":{"id":10,"useAdvInvenId":0}},{"updateItemInfo":{"id":11,"useAdvInvenId":1}}]""", true)]
    public void Changing_an_item_leaves_the_new_one_on(string json, bool inTeam)
    {
        // Has to be set before the answer is read, because useAdvInvenId then counts for the
        // team's set. When the new item is told of first, taking off the old one must not empty
        // the place that the new one has already filled.
        User.CurrentEditTeamInfo = inTeam ? team : null;
        AdvInfo ada = Hire(1);
        ItemSlot old = Find(10, 11, ",\"useAdvInvenId\":1"), better = Find(11, 12);
        User.UpdateInven(Json.Parse(json));
        Assert.Same(better, ada.GetItemSlot(0));
        Assert.Equal((false, true), (old.IsEquip(), better.IsEquip()));
    }

    [Fact]
    public void An_item_goes_from_one_hero_to_another()
    {
        AdvInfo ada = Hire(1), bo = Hire(2);
        ItemSlot sword = Find(10, 11, ",\"useAdvInvenId\":1");
        // The answer names only the new wearer; ada's place has to be emptied without being told.
        User.UpdateInven(Json.Parse("""[{"updateItemInfo":{"id":10,"useAdvInvenId":2}}]"""));
        Assert.Equal((null, sword, bo), (ada.GetItemSlot(0), bo.GetItemSlot(0), sword.GetUseAdvInfo()));
    }

    /// <summary>
    /// Count 5 + 2 - 3 = 4 and experience 100 + 20 = 120. Taking 3 from 1 gives -2, with no stop at
    /// zero. An item number in a change is ignored, so the item stays 500001.
    /// </summary>
    [Theory]
    [InlineData("""{"cnt":5,"addCnt":2,"removeCnt":3}""", 4, 1, 0, false)]
    [InlineData("""{"exp":100,"addExp":20,"lvl":3,"addLvl":1}""", 1, 4, 120, false)]
    [InlineData("""{"removeCnt":3,"isLock":2}""", -2, 1, 0, true)]
    [InlineData("""{"itemId":999}""", 1, 1, 0, false)]
    public void Changes_of_an_item_set_then_add(string json, int count, int level, int exp, bool isLocked)
    {
        ItemSlot item = Find(1, 500001);
        item.Update(Json.Parse(json));
        Assert.Equal((count, level, exp, isLocked, 500001), (item.cnt, item.lvl, item.exp, item.IsLock, item.itemInfo.m_nID));
    }

    [Fact]
    public void Spells_replace_each_other_place_by_place()
    {
        // Places 1 and 2 both raise damage, 10 + 5 = 15. The change turns place 1 into 4 armour,
        // which leaves 5 damage. Place 3 is armour too, but its 9 comes without a type and isn't
        // taken, or armour would be 13.
        ItemSlot sword = Find(1, 11, """,  "lvl":5,"SPStatType1":3,"SPStatVal1":10,"SPStatType2":3,"SPStatVal2":5,"SPStatType3":2""");
        Assert.Equal(15, sword.statInfo.GetSGValue(eSTATUS.eDAMAGE));
        sword.Update(Json.Parse("""{"SPStatType1":2,"SPStatVal1":4,"SPStatVal3":9}"""));
        Assert.Equal((5, 4), (sword.statInfo.GetSGValue(eSTATUS.eDAMAGE), sword.statInfo.GetSGValue(eSTATUS.eARMOR)));
        Assert.Equal($"[{ColorPalette.ItemColorString(ItemInfo.eGRADE_TYPE.eRARE)}]Lv.5 Axe[-]", sword.ItemNameColorText());
    }

    /// <summary>
    /// Item 11 is worth 50 and gains a tenth of that with each level after the first. Being
    /// transcended once adds a tenth of the result, 60 to 66, and a spell of 20 percent makes 72 of
    /// 60.
    /// </summary>
    [Theory]
    [InlineData(11, 1, 0, "", 50)]
    [InlineData(11, 3, 0, "", 60)] // two levels of a tenth
    [InlineData(11, 3, 1, "", 66)]
    [InlineData(11, 3, 0, """, "SPStatType1":21,"SPStatVal1":20""", 72 + 20 - 20)] // a percentage is no damage itself
    [InlineData(21, 1, 0, "", 60)] // health counts half
    public void Equipment_is_worth_its_levels_and_spells(int itemId, int level, int transcended, string spells, int power)
    {
        ItemSlot item = Find(1, itemId, $$""","lvl":{{level}},"transCnt":{{transcended}}{{spells}}""");
        Assert.Equal((power, 0), (item.GetPower(), item.GetOptionPower()));
    }

    [Fact]
    public void Power_goes_to_the_even_neighbour_and_points_of_action_count_most()
    {
        Assert.Equal(80, Find(1, 31).GetOptionPower());
        // Half of 5 is 2.5 and goes to 2, half of 7 is 3.5 and goes to 4. Plain rounding up would
        // give 3 and 4.
        Assert.Equal([2, 4], ((int[])[5, 7]).Select(health => Find(10 + health, 31, $$""","SPStatType1":1,"SPStatVal1":{{health}}""").GetPower()));
    }

    /// <summary>
    /// The limits belong to the better rating: 9.0 is still S and 8.9 is A, 3 is still C and 2.9 is
    /// D.
    /// </summary>
    [Theory]
    [InlineData("10", "S")]
    [InlineData("9.0", "S")]
    [InlineData("8.9", "A")]
    [InlineData("3", "C")]
    [InlineData("2.9", "D")]
    public void Runes_are_rated_by_their_main_stat(string value, string rating)
    {
        ItemSlot rune = Find(1, 41, $$""","runeStatType":8,"runeStatVal":"{{value}}" """);
        Assert.Equal("EquipRating_" + rating, rune.GetRuneRatingResName());
    }

    [Theory]
    [InlineData(2, 0)]
    [InlineData(5, 1)]
    [InlineData(6, 3)]
    [InlineData(12, 15)]
    public void Runes_wake_an_option_every_three_levels(int level, int sum)
    {
        // The values 1, 2, 4 and 8 make each sum show which options are awake: level 5 has the
        // first, 6 the first two (1 + 2 = 3), and 12 all four (15).
        ItemSlot rune = Find(1, 41, $$"""
            ,"lvl":{{level}},"SPStatType1":14,"SPStatVal1":1,"SPStatType2":14,"SPStatVal2":2,"SPStatType3":14,"SPStatVal3":4,"SPStatType4":14,"SPStatVal4":8
            """);
        Assert.Equal((sum, sum, 0), (rune.GetRuneValue(eSTATUS.eSTAB_RES), rune.GetRuneUpgradeStatValue(eRUNE_UPGRADE_STATUS.eSTAB_RES), rune.GetRuneValue(eSTATUS.eHACK_RES)));
    }

    [Fact]
    public void Pieces_of_a_set_are_worth_more_together()
    {
        AdvInfo ada = Hire(1);
        // The name follows the numbers without a space, so "2 3glow" means effects 2 and 3 and the
        // name glow.
        string Effects() => string.Join(" ", ada.GetMySetItemEffectInfoList().Select(effect => effect.Value.ID)) + ada.GetSetItemEffectName();
        ItemSlot sword = Find(10, 11, ",\"useAdvInvenId\":1");
        Assert.Equal("", Effects());
        Find(11, 21, ",\"useAdvInvenId\":1");
        Assert.Equal("2", Effects());
        Assert.Equal((true, false), (sword.IsSetAble(2), sword.IsSetAble(3)));
        Find(12, 31, ",\"useAdvInvenId\":1");
        Assert.Equal("2 3glow", Effects());
        Assert.True(sword.IsSetAble(3));
        Assert.Equal([1], ada.GetMyItemEffectInfoList().Select(effect => effect.Value.ID));
    }

    /// <summary>Items as inventory number and item, a star for those that the hero wears and a cross for those of another hero.</summary>
    [Theory]
    [InlineData("10:11 11:12", 0, "11 0 0")]
    [InlineData("10:11 11:12*", 0, "0 0 0")] // it wears the best
    [InlineData("10:11 11:12x", 0, "10 0 0")]
    [InlineData("10:11 11:13", 0, "10 0 0")] // no weapon
    [InlineData("20:22 21:21", 0, "0 20 0")]
    [InlineData("10:11* 20:22 21:21", 0, "0 21 0")] // it fits the sword
    [InlineData("10:11* 20:22 21:21x 22:22", 0, "0 20 0")]
    [InlineData("40:41 41:42", 0, "0 0 0")]
    [InlineData("40:41 41:42", 1, "0 0 0 41 0 0")]
    [InlineData("40:41! 41:42", 1, "0 0 0 40 0 0")] // bound to the hero
    [InlineData("40:41 41:42?", 1, "0 0 0 40 0 0")] // bound to another
    public void Heroes_know_what_would_be_better(string items, int rebirths, string proposals)
    {
        // A hero has three places before the first rebirth and six after it, which is why runes 41
        // and 42 are proposed only in the rows with one rebirth. Of two equally good items the
        // first is taken, as with 20 and 22.
        AdvInfo ada = Hire(1, 1, $",\"trans\":{rebirths}");
        Hire(2);
        foreach (string item in items.Split(' '))
        {
            // The mark is cut off here so that the numbers can be parsed; the switch reads it
            // again from the item's last character.
            string[] numbers = item.TrimEnd('*', 'x', '!', '?').Split(':');
            Find(int.Parse(numbers[0]), int.Parse(numbers[1]), item[^1] switch
            {
                '*' => ",\"useAdvInvenId\":1",
                'x' => ",\"useAdvInvenId\":2",
                '!' => ",\"sealAIId\":1",
                '?' => ",\"sealAIId\":2",
                _ => "",
            });
        }
        Assert.Equal(proposals, string.Join(" ", ada.RecommendItems().Select(item => item?.id ?? 0)));
        // A digit other than 0 means that something is proposed, and IsEquipAble has to agree with
        // that.
        Assert.Equal(proposals.Any(c => c is not ('0' or ' ')), ada.IsEquipAble());
    }

    [Fact]
    public void A_team_with_its_own_items_may_take_what_others_wear_elsewhere()
    {
        AdvInfo ada = Hire(1);
        Hire(2);
        Find(10, 12, ",\"useAdvInvenId\":2");
        // Worn by hero 2 as a rule, the item isn't free. In the team's own set nobody wears it
        // yet, so there it is proposed.
        Assert.Null(ada.RecommendItems()[0]);
        User.CurrentEditTeamInfo = team;
        Assert.Equal(10, ada.RecommendItems()[0]?.id);
    }

    [Theory]
    [InlineData("""{"exp":50,"addExp":500}""", 1, 99, 0)]
    [InlineData("""{"lvl":2,"exp":50,"addExp":500}""", 2, 299, 0)]
    [InlineData("""{"lvl":2,"exp":50,"addExp":500,"addTrans":1,"charId":110001}""", 2, 299, 1)]
    public void Heroes_grow_as_far_as_their_level(string json, int level, int exp, int rebirths)
    {
        AdvInfo ada = Hire(1);
        // Cuts off the closing brace to add the hero's number. The second entry is for hero 9,
        // whom nobody has hired, and must be passed over. 50 + 500 is held at 99 on level 1 and at
        // 299 on level 2.
        User.UpdateAdvInfo(Json.Parse($"[{json[..^1]},\"id\":1}},{{\"id\":9,\"lvl\":5}}]"));
        Assert.Equal((level, exp, rebirths, 100001 + rebirths * 10000), (ada.lvl, ada.exp, ada.trans, ada.charInfo.ID));
    }

    [Fact]
    public void Heroes_learn_and_forget()
    {
        AdvInfo ada = Hire(1, 1, """,  "addSkillInfo":[{"id":1,"skillId":1},{"id":2,"skillId":2,"skillLvl":3}]""");
        // Skills are matched by skillId, and the unknown 9 and 8 are ignored in both lists.
        ada.Update(Json.Parse("""{"updateSkillInfo":[{"skillId":1,"skillLvl":4},{"skillId":9,"skillLvl":4}],"deleteSkillInfo":[{"skillId":2},{"skillId":8}]}"""));
        Assert.Equal((1, 4), (ada.listAdvSkillInfo.Count, ada.GetSkillInfoBySlot(1)!.SkillLvl));
        Assert.Null(ada.GetSkillInfoBySlot(2));
    }

    /// <summary>Whether the hero can be reborn, trained and taught.</summary>
    [Theory]
    [InlineData(50, 5, 2, "True False False")]
    [InlineData(50, 4, 3, "False True False")]
    [InlineData(100, 5, 1, "False False True")]
    [InlineData(49, 5, 9, "False False False")]
    public void Heroes_grow_when_the_player_can_pay(int gold, int seeds, int pieces, string able)
    {
        // The rows go just up to or just below each price. Rebirth takes 50 gold, 5 seeds and 2
        // pieces, training 50 gold and 3 pieces, teaching 100 gold; at 49 gold nothing is
        // possible, however many pieces there are.
        AdvInfo ada = Hire(1);
        Find(1, 500001, $",\"cnt\":{pieces}");
        Update($$"""{"gold":{{gold}},"seed":{{seeds}} }""");
        Assert.Equal(able, $"{ada.IsTransAble()} {ada.IsTrainingAble()} {ada.IsSkillUpdateAble()}");
        ada.Update(Json.Parse("""{"training":1}"""));
        Assert.False(ada.IsTrainingAble()); // there is no second step
    }

    /// <summary>
    /// Skin 0 shows the hero's own figure, while 1 and 2 yield an empty name.
    /// </summary>
    [Theory]
    [InlineData(0, "hero100005")]
    [InlineData(1, "")]
    [InlineData(2, "")]
    [InlineData(1205, "skin5")]
    public void Skins_bring_their_own_figure(int skin, string figure) => Assert.Equal(figure, Hire(1, 5, $",\"skinId\":{skin}").GetSkeletonResName());
}
