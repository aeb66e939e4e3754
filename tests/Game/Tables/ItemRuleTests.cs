/*
 * Checks the game's table managers against small tables written in the tests. A test hands named
 * XML or CSV texts to Tables, has the matching manager parse them under the same names, and then
 * asserts on lookups by id, grade, level or stat. Row builds a single row object from one element
 * where no whole table is needed. The managers are reached through their shared Instance and hold
 * what was parsed, so parsing comes before the lookups. Tests that need texts parse SourceCodeText
 * before the table that refers to them.
 */
namespace Cairnwake.Tests;

/// <summary>How the tables of gear, runes, dolls and the store take their rows, and what they answer.</summary>
public sealed class ItemRuleTests : TableTest
{
    /// <summary>
    /// Only the EN column is filled, so the expected names and descriptions come from there. A cell
    /// may hold another key, or several joined by semicolons: ITEM_1_DESC leads to "For all." and
    /// ITEM_1_DESC2 to "Here, There". The header has an unnamed column before ZH, which the parser
    /// has to put up with.
    /// </summary>
    const string Words = """
        KEY,KO,EN,JA,,ZH
        ITEM_1_NAME,,Sword,,,
        ITEM_1_DESC,,ITEM_DESC_ALL,,,
        ITEM_DESC_ALL,,For all.,,,
        ITEM_1_DESC2,,HERE;THERE,,,
        HERE,,Here,,,
        THERE,,There,,,
        ITEM_1500_ICON_TEXT,,HERE,,,
        ITEM_EFFECT_DESC_7,,{value}% at {conditionValue}%,,,
        STAT_DESC_ACCURACY,,{0}% accuracy,,,
        CODE_1329,,none,,,
        CODE_1342,,{0} a day,,,
        GOODS,,{0} of {1},,,
        """;

    [Fact]
    public void Items_link_their_effects_and_texts()
    {
        // The odd rows are deliberate: ID 1 comes twice, ID 4 has a VISIBLE other than 1, and
        // items 1 and 2 both claim place 1 of collection 5.
        Tables(
            ("SourceCodeText", Words),
            ("ItemEffect", """<ItemEffect><EffectInfo ID="7" EFFECT_TYPE="84" EFFECT_VAL="8" CONDITION_VAL="40" ATTR_TYPE="8" ATTR_VALUE="7"/></ItemEffect>"""),
            ("Item", """
                <Items>
                  <ItemInfo ID="1" VISIBLE="1" EQUIP_TYPE="1" EQUIP_JOB_ID="6" GRADE="2" EFFECT_ID="7" COLLECT_ID="5" COLLECT_INDEX="1"
                    OPTION1_TYPE="3" OPTION1_VAL="4" OPTION2_TYPE="0" OPTION2_VAL="9" OPTION3_TYPE="3" OPTION3_VAL="5"/>
                  <ItemInfo ID="2" VISIBLE="1" COLLECT_ID="5" COLLECT_INDEX="1"/><ItemInfo ID="1" VISIBLE="1" PRICE="1"/><ItemInfo ID="4" VISIBLE="2"/>
                  <ItemInfo ID="1500" VISIBLE="1"/><ItemInfo ID="3000" VISIBLE="1"/>
                </Items>
                """));
        TextManager.Instance.Parse("SourceCodeText");
        ItemManager items = ItemManager.Instance;
        items.ParseItemEffect("ItemEffect");
        items.ParseItem("Item");
        items.ParseItem("Item"); // every visit to the title reads it again

        ItemInfo sword = items.GetItemInfo(1)!;
        Assert.Equal(("Sword", "Here, There"), (sword.Name, sword.Desc2));
        // The item's own text comes first, then the effect's template in yellow, with {value}
        // filled from EFFECT_VAL 8 and {conditionValue} from CONDITION_VAL 40.
        Assert.Equal($"For all.[{ColorPalette.YELLOW_TEXT_COLOR_16}]8% at 40%", sword.Desc);
        // Options of the same type add up, here 4 + 5 = 9. The second option has type 0 and
        // becomes null despite its value, but keeps its place, so the third stays at index 2.
        Assert.Equal((9, null, 5), (sword.GetStatValue(eSTATUS.eDAMAGE), sword.arrOption[1], sword.arrOption[2]!.Val));
        // EQUIP_JOB_ID acts as a set of bits in which job n owns bit n - 1: 6 is 2 + 4, which
        // admits jobs 2 and 3. Job 0 is refused.
        Assert.Equal([false, false, true, true, false], Enumerable.Range(0, 5).Select(sword.IsEquipAbleJob));
        // Item 4 is left out, and neither the repeated ID 1 nor the second parse adds an entry.
        Assert.Equal([1, 2, 1500, 3000], items.GetItemInfoList().Select(item => item.ID));
        // Item 1 keeps the collection place that item 2 also claims, and it must be the very
        // object that GetItemInfo returns after the second parse.
        Assert.Same(sword, items.m_DicCollectInfo[5][1]);
        Assert.Equal(("Here", ""), (items.GetItemInfo(1500)!.IconText, items.GetItemInfo(3000)!.IconText));

        ItemEffectInfo effect = sword.EffectInfo!;
        Assert.Equal([BattleAttribute.eTYPE.eFIRE, BattleAttribute.eTYPE.eWATER, BattleAttribute.eTYPE.eWIND],
            Enum.GetValues<BattleAttribute.eTYPE>().Where(effect.CheckAttrCondition));
        // Sorted before comparing, so the test does not depend on the order in which the list is
        // built.
        Assert.Equal([BattleAttribute.eTYPE.eSTAB, BattleAttribute.eTYPE.eHACK, BattleAttribute.eTYPE.eBLOW], effect.GetAttributeList().Order());
    }

    [Fact]
    public void Levels_and_transcendence_make_gear_stronger()
    {
        Tables(("Trans", """
            <LevelUpData>
              <LevelInfo GRADE="2" TRANS_CNT="0" MAX_LVL="10" UPGRADE_FACTOR="2"/><LevelInfo GRADE="2" TRANS_CNT="1" UPGRADE_FACTOR="2" TRANS_FACTOR="0.1"/>
              <LevelInfo GRADE="2" TRANS_CNT="5" MAX_LVL="30"/><LevelInfo GRADE="3" TRANS_CNT="7"/><LevelInfo GRADE="4" TRANS_CNT="4"/><LevelInfo GRADE="9" TRANS_CNT="99"/>
            </LevelUpData>
            """));
        ItemLevelUpManager.Instance.ParseTrans("Trans");
        // The index is the grade. Grade 3 rises to 7 from its row, the 4 for grade 4 does not
        // lower its 5, and grade 9 lies past the six places and changes nothing.
        Assert.Equal([0, 5, 5, 7, 5, 10], ItemInfo.MAX_ITEM_TRANS_LVL);
        ItemInfo weapon = Row<ItemInfo>("<I EQUIP_TYPE='1' GRADE='2'/>"), rune = Row<ItemInfo>("<I EQUIP_TYPE='5' GRADE='2'/>");
        // A count of 7 goes past the last row of grade 2 and still gets the 30 of its TRANS_CNT 5.
        // The rune's 12 stands in no row, and an item without EQUIP_TYPE gets 0 although its grade
        // has rows.
        Assert.Equal((30, 10, 12, 0), (weapon.MaxLvl(7), weapon.MaxLvl(0), rune.MaxLvl(7), Row<ItemInfo>("<I GRADE='2'/>").MaxLvl(0)));
        // The calls differ only in the third argument: 0 leaves the value at 10, 1 lifts it to 12.
        Assert.Equal((10, 12), (ItemInfo.GetUpgradeValue(weapon, 3, 0, 0, 10), ItemInfo.GetUpgradeValue(weapon, 3, 1, 0, 10)));
        Assert.Equal(0, ItemInfo.GetUpgradeValue(Row<ItemInfo>("<I EQUIP_TYPE='1' GRADE='5'/>"), 3, 0, 0, 10)); // no row for its grade
        // Both results are 0.4 times the value passed in, and the critical stat keeps its
        // fraction: 0.5 gives 0.2, 5 gives 2.
        Assert.Equal((0.2f, 2f), (ItemInfo.GetRuneUpgradeValue(rune, eSTATUS.eCRITICAL, 2, 0.5f), ItemInfo.GetRuneUpgradeValue(rune, eSTATUS.eHP, 2, 5)));
    }

    [Fact]
    public void The_forge_keeps_the_widest_range_and_the_first_row()
    {
        Tables(
            ("SpellGiveStat", """
                <SpellGiveStat>
                  <SpellGiveStatInfo EQUIP_TYPE="1" STAT_TYPE="3" MIN_VAL="5" MAX_VAL="10"/><SpellGiveStatInfo EQUIP_TYPE="1" STAT_TYPE="3" MIN_VAL="2" MAX_VAL="8"/>
                  <SpellGiveStatInfo EQUIP_TYPE="1" STAT_TYPE="99" MIN_VAL="5" MAX_VAL="10"/>
                </SpellGiveStat>
                """),
            ("ETCCompose", """<ETCCompose><ComposeInfo COMPOSE_ITEM_ID="1" NEED_CNT="3"/><ComposeInfo COMPOSE_ITEM_ID="1" NEED_CNT="9"/></ETCCompose>"""),
            ("RuneDissolve", """<RuneDissolve><DissolveInfo GRADE="2" LVL="4" REWARD_VAL_1="1"/><DissolveInfo GRADE="2" LVL="4" REWARD_VAL_1="2"/></RuneDissolve>"""),
            ("RuneStat", """<RuneStat><RuneStatInfo ID="1" MAKE_ITEM_ID="5" STAT_TYPE="3"/><RuneStatInfo ID="2" MAKE_ITEM_ID="5" STAT_TYPE="7"/><RuneStatInfo ID="3" MAKE_ITEM_ID="6"/></RuneStat>"""));
        SpellGiveManager.Instance.ParseSGStat("SpellGiveStat");
        SGStatInfo range = SpellGiveManager.Instance.GetSGStatInfo(ItemInfo.eEQUIP_TYPE.eWEAPON)!;
        // Rows for the same gear and stat merge: the minimum 2 comes from the second row, the
        // maximum 10 from the first. STAT_TYPE 99 must not stop the parse.
        Assert.Equal((2, 10), (range.minVal[3], range.maxVal[3]));
        // No cost table is parsed in this test, and the answer is 0 instead of an exception.
        Assert.Equal(0, SpellGiveManager.Instance.GetSGCost(ItemInfo.eGRADE_TYPE.eRARE));

        ComposeManager.Instance.Parse("ETCCompose");
        Assert.Equal(3, ComposeManager.Instance.GetComposeInfo(1)!.NeedCnt);
        RuneManager runes = RuneManager.Instance;
        runes.ParseRuneDissolve("RuneDissolve");
        runes.ParseRuneStat("RuneStat");
        // The first row for grade 2, level 4 stays, so the reward is 1. Level 2 has no row and
        // gives null.
        Assert.Equal((1, null), (runes.GetDissolveInfo(ItemInfo.eGRADE_TYPE.eUNCOMMON, 4)!.RewardVal[0], runes.GetDissolveInfo(ItemInfo.eGRADE_TYPE.eUNCOMMON, 2)));
        Assert.Equal([1, 2], runes.GetStatInfoByItemId(5).Select(info => info.Id));
        // Item 5 has two stat rows, so the stat picks between them; a stat that neither carries
        // gives null.
        Assert.Equal((2, null), (runes.GetStatInfoByItemId(5, eSTATUS.ePIERCE)?.Id, runes.GetStatInfoByItemId(5, eSTATUS.eBLOCK)));
        Assert.Contains("Collect data is wrong", Remarks);
        Assert.Contains("RuneDissolve data already exist - 2", Remarks);
    }

    /// <summary>
    /// The value must be a plain number with a decimal point: a negative, a comma or an exponent
    /// all end up shown as 0.
    /// </summary>
    [Theory]
    [InlineData("0.125", "0.12")] // halves go to the even neighbour
    [InlineData("0.135", "0.14")]
    [InlineData("3", "3")]
    [InlineData("-1", "0")]
    [InlineData("2,5", "0")]
    [InlineData("1e1", "0")]
    public void Dolls_tell_what_they_give(string value, string shown)
    {
        Tables(("SourceCodeText", Words), ("DollStat", $"""<DollStat><StatInfo DOLL_ID="7" LVL="1" USE_OPTION_TYPE1="4" USE_OPTION_VAL1="{value}"/></DollStat>"""));
        TextManager.Instance.Parse("SourceCodeText");
        DollManager.Instance.ParseStatInfo("DollStat");
        DollInfo doll = Row<DollInfo>("<D ID='7'/>");
        // The caller's colour tag is repeated after the number, so the rest of the sentence
        // returns to that colour.
        Assert.Equal($"[c][{ColorPalette.STAT_GREEN_COLOR_16}]{shown}[-][c]% accuracy", doll.GetDollUseInfo(1, 1, "c"));
        // Level 1 has a row, so an option it lacks reads "none" from CODE_1329. Level 2 has no row
        // at all and gives empty text.
        Assert.Equal(("[c]none", "[c]none", ""), (doll.GetDollHaveInfo(1, "c"), doll.GetDollUseInfo(2, 1, "c"), doll.GetDollHaveInfo(2, "c")));
        // The stat can be asked for by option number or by kind, and both ways must agree; an
        // absent option or kind gives 0.
        Assert.Equal((doll.GetDollUseStat(1, 1), 0, 0), (doll.GetDollUseStat(eDOLL_STATUS.eACCURACY, 1), doll.GetDollUseStat(eDOLL_STATUS.eDODGE, 1), doll.GetDollUseStat(3, 1)));
    }

    /// <summary>
    /// A reference is a key followed by its arguments, split at semicolons. ROMA_NUM is not an
    /// argument itself but turns the next one into a Roman numeral, so 4 fills {0} as IV.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("HERE", "Here")]
    [InlineData("GOODS;3;10", "3 of 10")]
    [InlineData("CODE_1342;7", "7 a day")]
    [InlineData("CODE_1342;ROMA_NUM;4", "IV a day")]
    [InlineData("TEXT;x5", "x5")]
    public void Goods_name_their_texts(string reference, string shown)
    {
        World.Assets.OpenBundle(ContentBuilder.Builder.BuiltIn, TestContent.Bundles.First().File);
        TextManager.Instance.ParseInternal("ClientText");
        Tables(("SourceCodeText", Words));
        TextManager.Instance.Parse("SourceCodeText");
        Assert.Equal(shown, Row<ShopInfo>($"<S PRODUCT_NAME='{reference}'/>").productName);
    }

    [Fact]
    public void Shops_list_what_is_on_sale_and_how_often_still()
    {
        Tables(("SourceCodeText", Words), ("Shop", """
            <Shop>
              <ShopInfo ID="1" TYPE="8" IS_SELL="1" PRICE="1000" BUY_DATE_TYPE="1" BUY_DATE_VAL="3"/><ShopInfo ID="2" TYPE="8"/>
              <ShopInfo ID="3" TYPE="1" IS_SELL="1" BUY_DATE_TYPE="4"/><ShopInfo ID="1" TYPE="1" IS_SELL="1"/>
            </Shop>
            """), ("PurchaseData", """<Purchase><PurchaseInfo GOODS_ID="3" PRODUCT_ID="a"/><PurchaseInfo GOODS_ID="3" PRODUCT_ID="b"/></Purchase>"""));
        TextManager.Instance.Parse("SourceCodeText");
        ShopManager shop = ShopManager.Instance;
        shop.Parse("Shop");
        PurchaseManager.Instance.Parse("PurchaseData");
        Assert.Contains("Shop data already exist - 1", Remarks);
        // Row 2 lacks IS_SELL and is not listed. The second row with ID 1 is refused with a
        // remark; had it replaced the first, goods 1 would be missing from the eETC list below.
        Assert.Equal([1, 3], shop.GetShopInfoList(StoreTapButton.eTYPE.eALL).Select(info => info.id));
        Assert.Equal([1], shop.GetShopInfoList(StoreTapButton.eTYPE.eETC).Select(info => info.id));
        // Goods 3 has no price and makes its tab free. In eETC the only goods on sale cost 1000,
        // and the unpriced row 2 does not count.
        Assert.Equal((true, false), (shop.IsFreeBuyAble(StoreTapButton.eTYPE.ePICK), shop.IsFreeBuyAble(StoreTapButton.eTYPE.eETC)));

        ShopInfo goods = shop.GetShopInfo(1)!;
        // Without a purchase record the whole limit remains, hence 3/3. A price of zero is shown
        // as empty text.
        Assert.Equal(("3 a day (3/3)", "1,000", ""), (goods.GetBuyDesc(), goods.GetPrice(), shop.GetShopInfo(3)!.GetPrice()));
        // The description is worked out from the user's record at each call, so the same goods
        // object now tells 1/3.
        UserInfo.Instance.dicShopBuyTime[1] = new UserShopInfo { goodsId = 1, remainCnt = 1 };
        Assert.Equal("3 a day (1/3)", goods.GetBuyDesc());
        Assert.Equal("a", PurchaseManager.Instance.GetPurchaseInfo(3)!.ProductId);
    }

    [Fact]
    public void Champions_boards_and_the_scarecrow_read_odd_rows()
    {
        ChampionSet set = Row<ChampionSet>("<C ATTRIBUTE='7' ATTR_VALUE='5' CHAMP_HP_FACTOR='1.5' CHAMP_DMG_FACTOR='-2' CHAMP_ARMOR_FACTOR='0' SKILL_ID1='4' SKILL_LEVEL1=''/>");
        // A negative or missing factor falls back to 1, while an explicit 0 is kept.
        Assert.Equal([1.5f, 1, 0, 1], ((eSTATUS[])[eSTATUS.eHP, eSTATUS.eDAMAGE, eSTATUS.eARMOR, eSTATUS.eAP]).Select(set.GetStatusFactor));
        Assert.Equal((0, 0), (set.GetAttribute(BattleAttribute.eTYPE.eALL_ROUND), set.m_SkillDic.Count));

        Tables(
            ("ChampionSkill", "<ChampionSkill>" + string.Concat(Enumerable.Range(1, 3).Select(id => $"<ChampionSkillInfo LEVEL='2' ID='{id}' JOB_ID='1'/>")) + "</ChampionSkill>"),
            ("ScarecrowEvent", """<Scarecrow><ScarecrowInfo MAX_TURN="7" MON_ID="1"/><ScarecrowInfo MAX_TURN="9"/></Scarecrow>"""),
            ("ScarecrowReward", """
                <Reward>
                  <RewardInfo ID="1" MAX_SCORE="99" REWARD_VAL_1="10"/><RewardInfo ID="2" MIN_SCORE="100" MAX_SCORE="199" REWARD_VAL_1="20"/><RewardInfo ID="2" REWARD_VAL_1="40"/>
                </Reward>
                """));
        ChampionManager champions = ChampionManager.Instance;
        champions.Parse("ChampionSkill");
        // Three sets share this level and job, and equal calls may return different ones. With an
        // even random draw, 60 calls would miss one of them less than once in a billion runs.
        Assert.Equal([1, 2, 3], Enumerable.Range(0, 60).Select(_ => champions.GetChampionSet(2, eCHAR_JOB.eFIGHTER)!.SetID).Distinct().Order());
        Assert.Null(champions.GetChampionSet(4, eCHAR_JOB.eFIGHTER));

        AttendInfo board = Row<AttendInfo>("<A REWARD_1='1;500' REWARD_2='0' REWARD_3='7' REWARD_28='2;5'/>");
        // Days count from 0, so REWARD_28 is at index 27. A type without an amount, such as "7",
        // leaves both numbers at 0.
        Assert.Equal([1, 500, 0, 0, 0, 0, 2, 5], ((int[])[0, 1, 2, 27]).SelectMany(day => (int[])[board.rewardType[day], board.rewardVal[day]]));

        ScarecrowEventManager scarecrow = ScarecrowEventManager.Instance;
        // This is the default before any table is parsed.
        Assert.Equal(5, scarecrow.MaxTurn);
        scarecrow.ParseInfo("ScarecrowEvent");
        scarecrow.ParseReward("ScarecrowReward");
        // Here the last event row wins as a whole, so its missing MON_ID sets the id back to 0.
        // Rewards keep the first row of an ID: the total is 10 + 20, without the repeated row's
        // 40.
        Assert.Equal((9, 0, 30, 2), (scarecrow.MaxTurn, scarecrow.MonId, scarecrow.TotalRewardVal, scarecrow.MAX_REWARD_ID));
        ScarecrowReward band = scarecrow.GetRewardInfo(150)!;
        // The share is measured from MIN_SCORE 100 over 100 points: 150 gives 50 / 100 = 0.5. It
        // stops at 1 above the band but goes negative below it, as 50 gives -0.5.
        Assert.Equal([0.5f, 1f, -0.5f], ((int[])[150, 250, 50]).Select(score => band.GetExpPercent(score, 1)));
        // A score past the last MAX_SCORE, 199, belongs to no band, not to the highest one.
        Assert.Null(scarecrow.GetRewardInfo(200));
    }
}
