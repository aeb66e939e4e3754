/*
 * Sends forge requests through the game's own packet classes and compares what they cost and make
 * with figures from the cases or the game's price tables. A test gets its things from Own, which
 * writes them into the server's player record and hands back the client's slots in the same order.
 * Do then gives back the change in belongings as "item ±count", where 1 is gold and 3 is seed, or
 * an error code, and the slot is read to see what became of it.
 * Luck_is_as_likely_as_the_player_reads goes another way and calls the server's script directly,
 * 10,000 times.
 */
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using Cairnwake.LocalServices;
using Microsoft.AspNetCore.Http;
using WebMassage;
using static Cairnwake.Game.ForgeUISet.eTYPE;

namespace Cairnwake.Tests;

/// <summary>What a player has made in the forge.</summary>
public sealed class ForgeRequestTests : DeedTest
{
    /// <summary>
    /// The second digit of a doll's id is its grade, so this one is of grade 2 and what it makes
    /// has an id from 730001 to 730004.
    /// </summary>
    const int Doll = 720001, Powder = 500002;

    static UserInfo User => UserInfo.Instance;

    /// <summary>What is used up is told as "item level", and marked when it is locked or worn.</summary>
    [Theory]
    [InlineData("111001 1 0 0", "111001 1; 111001 1; 101001 1", "1 -250, 101001 -1, 111001 -2", "111001 4 100 0")]
    [InlineData("111001 1 0 0", "111001 10; 111001 10; 111001 10", "1 -216, 111001 -3", "111001 10 650 0")]
    [InlineData("111001 10 650 1", "121001 1", "1 -120, 121001 -1", "111001 10 710 1")]
    [InlineData("111001 10 650 0", "121001 1", "ERR_HIGHEST", null)]
    [InlineData("111001 1 0 0", "121001 1; 121001 1 locked", "ERR_IN_USE", null)]
    [InlineData("111001 1 0 0", "121001 1 worn", "ERR_IN_USE", null)]
    [InlineData("111001 1 0 0", "121001 1 team", "ERR_IN_USE", null)]
    [InlineData("111001 1 0 0", "102004 1", "ERR_2", null)]
    [InlineData("111001 1 0 0", "411001 1", "ERR_2", null)]
    [InlineData("411001 1 0 0", "121001 1", "ERR_2", null)]
    public void Gear_learns_from_what_is_used_up(string gear, string materials, string paid, string? after)
    {
        // The gear is things[0] and what is used up follows in the order of the string. The cases
        // belong together: three swords of level 10 bring a new one to level 10 with 650
        // experience, where it takes no more (ERR_HIGHEST) unless it has been transcended once,
        // and then one more thing still adds 60.
        List<ItemSlot> things = Own(gear, materials);
        Assert.Equal(paid, Do(new FORGE_UPGRADE(things[0], things[1..])));
        // Without an expected result the gear must read just as it was given, so a refused request
        // may not have changed it halfway.
        Assert.Equal(after ?? gear, Shown(things[0]));
    }

    /// <summary>
    /// Covers the lists that a request must not accept: the same thing twice, the gear itself, 16
    /// things at once, and an empty one.
    /// </summary>
    [Fact]
    public void Nothing_is_used_up_twice_or_for_itself()
    {
        // Sixteen swords are one list too long for a single request, which the third refusal below
        // shows; the other two need only the first of them.
        List<ItemSlot> things = Own("111001 1 0 0", string.Join(';', Enumerable.Repeat("111001 1", 16)));
        Assert.Equal("ERR_2", Do(new FORGE_UPGRADE(things[0], [things[1], things[1]])));
        Assert.Equal("ERR_2", Do(new FORGE_UPGRADE(things[0], [things[0]])));
        Assert.Equal("ERR_2", Do(new FORGE_UPGRADE(things[0], things[1..])));
        // An empty list must not even reach the server. The packet is sent without Do and given
        // 0.3 seconds, so a form that did go out would be counted.
        int asked = Forms.Count;
        new FORGE_UPGRADE(things[0], []).Send();
        Seconds(0.3f);
        Assert.Equal(asked, Forms.Count);

        // The range makes a new list. The request empties the list it was given, as the last line
        // checks, while things still holds the slots whose ids the expected form is built from.
        List<ItemSlot> chosen = things[1..4];
        Do(new FORGE_UPGRADE(things[0], chosen));
        Assert.Equal($"/forge/upgrade.php upgradeItemInvenId={things[0].id} materialItemInvenId={things[1].id};{things[2].id};{things[3].id}", Forms[^1]);
        Assert.Empty(chosen);
    }

    /// <summary>
    /// The material has to fit the gear: 111001 takes another 111001 but not 112001, and 141003
    /// takes 102004 but neither does it take 102005 nor does 131001 take 102004. Five
    /// transcendences are the most.
    /// </summary>
    [Theory]
    [InlineData("111001 1 0 0", "111001 1", "1 -500, 111001 -1", "111001 1 0 1")]
    [InlineData("111001 1 0 4", "111001 1", "1 -2500, 111001 -1", "111001 1 0 5")]
    [InlineData("111001 1 0 5", "111001 1", "ERR_HIGHEST", null)]
    [InlineData("111001 1 0 0", "112001 1", "ERR_2", null)]
    [InlineData("111001 1 0 0", "111001 1 locked", "ERR_IN_USE", null)]
    [InlineData("141003 1 0 0", "102004 1", "1 -GOLD, 102004 -1", "141003 1 0 1")]
    [InlineData("141003 1 0 0", "102005 1", "ERR_2", null)]
    [InlineData("131001 1 0 0", "102004 1", "ERR_2", null)]
    public void Gear_is_transcended_with_its_like(string gear, string material, string paid, string? after)
    {
        List<ItemSlot> things = Own(gear, material);
        // Looked up before sending, because a success raises transCnt, which is part of the key.
        // The row has to exist for the refused cases too, as needGold is read whatever the
        // outcome.
        int gold = ItemLevelUpManager.Instance.GetTransInfo(things[0].itemInfo.Grade, things[0].transCnt)!.needGold;
        Assert.Equal(paid.Replace("GOLD", $"{gold}"), Do(new ITEM_TRANS(things[0], things[1])));
        Assert.Equal(after ?? gear, Shown(things[0]));
    }

    /// <summary>
    /// The result has the grade of the two pieces or, with luck, the next one; for grade 5 both
    /// numbers are the same, as there is nothing higher to get.
    /// </summary>
    [Theory]
    [InlineData("111001 1 0 0", "112001 1", 1, 2)]
    [InlineData("131001 3 0 0", "231001 4", 3, 4)]
    [InlineData("151001 60 0 10", "152001 60", 5, 5)]
    public void Two_pieces_of_gear_become_one(string one, string other, int grade, int gradeWithLuck)
    {
        HashSet<int> grades = [];
        // Goes on until as many different grades have come up as the case allows, at most 200
        // times: two for grades 1 to 2, a single pass for 5 to 5. A grade outside the range would
        // also end the loop early, but then the comparison after it fails.
        for (int i = 0; i < 200 && grades.Count < gradeWithLuck - grade + 1; i++)
        {
            List<ItemSlot> things = Own(one, other);
            // Gold and price are read before the request, which uses both pieces up. The price
            // goes by the sum of their levels, such as 3 + 4 = 7 in the second case.
            int gold = User.gold, price = ItemManager.Instance.GetCombineInfo(grade, things[0].lvl + things[1].lvl)!.needGold;
            // The ids from before include both pieces, so the one id that isn't among them is the
            // new piece.
            HashSet<int> before = [.. User.ListInventory.Select(item => item.id)];
            Do(new FORGE_COMBINE(things[0], things[1]));
            ItemSlot made = Assert.Single(User.ListInventory, item => !before.Contains(item.id));
            // Two pieces go and one comes, hence one less than before.
            Assert.Equal((before.Count - 1, gold - price), (User.ListInventory.Count, User.gold));
            Assert.Equal(made.id, Answer["updateItemInven"][0]["insertItemInfo"]["id"].Int);
            Assert.True(made.itemInfo.IsGear() && made.itemInfo.IsFoundAnywhere());
            grades.Add((int)made.itemInfo.Grade);
        }
        Assert.Equal(Enumerable.Range(grade, gradeWithLuck - grade + 1), grades.Order());
    }

    /// <summary>
    /// Grades 1 and 2 or 1 and 0 don't go together. The two runes are alike, so there it isn't the
    /// grade that is refused but that they are no gear. Combining a thing with itself is refused as
    /// well.
    /// </summary>
    [Theory]
    [InlineData("111001 1 0 0", "121001 1")]
    [InlineData("111001 1 0 0", "101001 1")]
    [InlineData("411001 1 0 0", "411001 1")]
    public void Only_gear_of_one_grade_is_combined(string one, string other)
    {
        List<ItemSlot> things = Own(one, other);
        Assert.Equal("ERR_2", Do(new FORGE_COMBINE(things[0], things[1])));
        Assert.Equal("ERR_2", Do(new FORGE_COMBINE(things[0], things[0])));
    }

    [Theory]
    [InlineData("", "1 -1000")]
    [InlineData("1", "1 -1000, 506001 -1")]
    [InlineData("13", "1 -1000, 506001 -1, 506002 -1")]
    [InlineData("123", "ERR_2")]
    public void Stats_that_are_kept_stay(string kept, string paid)
    {
        ItemSlot sword = Own("111001 1 0 0", "")[0];
        // The first roll keeps nothing and only makes sure that there are three stats, so that the
        // rolls below have something to keep.
        Assert.Equal("1 -1000", Do(new SPELL_GIVE(sword, false, false, false)));
        // Turns the digits into one flag for each line: "13" becomes true, false, true. One kept
        // line costs a 506001, two cost a 506002 besides, and keeping all three is refused.
        bool[] locks = [.. "123".Select(kept.Contains)];
        SGStatInfo spells = SpellGiveManager.Instance.GetSGStatInfo(sword.itemInfo.EquipType)!;
        // A line that isn't kept might roll the same stat again by luck, so one roll would prove
        // little; five in a row make a lock without effect hard to miss.
        for (int i = 0; i < 5; i++)
        {
            (eSTATUS, int)[] before = Stats();
            Assert.Equal(paid, Do(new SPELL_GIVE(sword, locks[0], locks[1], locks[2])));
            // Only the kept lines are compared. With "123" these are all three, which also shows
            // that the refused request left the stats alone.
            Assert.All(Enumerable.Range(0, 3).Where(line => locks[line]), line => Assert.Equal(before[line], Stats()[line]));
            Assert.Equal(3, sword.statInfo.SGType.Distinct().Count());
            // The limits are indexed by the kind of stat and not by the line it stands on.
            Assert.All(Stats(), stat => Assert.InRange(stat.Value, spells.minVal[(int)stat.Type], spells.maxVal[(int)stat.Type]));
        }

        (eSTATUS Type, int Value)[] Stats() => [.. sword.statInfo.SGType.Zip(sword.statInfo.SGValue)];
    }

    [Fact]
    public void A_rune_is_made_by_its_recipe()
    {
        // The sword isn't needed; Own is called for the gold that it gives, from which the 12,000
        // are paid.
        Own("111001 1 0 0", "");
        int asked = Forms.Count;
        // Without a recipe nothing may be sent, so the number of forms has to stay the same.
        new RUNE_MAKE(null).Send();
        Seconds(0.3f);
        Assert.Equal(asked, Forms.Count);

        RuneMakeInfo? recipe = RuneManager.Instance.GetMakeInfo(3);
        Assert.Equal("1 -12000, 431001 +1, 503003 -20", Do(new RUNE_MAKE(recipe)));
        ItemSlot rune = User.GetItemSlot(Answer["insertRuneId"].Int)!;
        // The kind of stat is rolled too, so the range can be looked up only once the rune is
        // there, by its item and the kind it got.
        RuneStatInfo range = RuneManager.Instance.GetStatInfoByItemId(431001, rune.statInfo.RuneStatType)!;
        Assert.InRange(rune.GetRuneStatVal(), XmlRow.ToDecimal(range.StatMinVal), XmlRow.ToDecimal(range.StatMaxVal));
        Assert.All(rune.statInfo.RuneUpgradeType, option => Assert.InRange(option, eRUNE_UPGRADE_STATUS.eCHAIN_COMBO_DAMAGE, eRUNE_UPGRADE_STATUS.eSTATUS_EFFECT_CHANCE));
        Assert.All(rune.statInfo.RuneUpgradeVal, value => Assert.InRange(value, 3, 6));

        // With the ingredient gone, the same recipe that has just worked must be refused.
        Begin(player => player.invenInfo.RemoveAll(item => item.itemId == 503003));
        Assert.Equal("ERR_2", Do(new RUNE_MAKE(recipe)));
    }

    [Fact]
    public void A_rune_gets_better_with_luck_and_costs_as_much_without()
    {
        // Own has to run first, as it does here from left to right: the powder's slot is then read
        // from the inventory that Own has filled.
        ItemSlot rune = Own("411001 1 0 0", "")[0], powder = User.GetItemSlotByItemId(Powder)!;
        Assert.Equal($"1 -300, 3 -1, {Powder} -4", Do(new RUNE_UPGRADE(rune, powder)));
        Assert.Equal((1, 2), (Answer["runeUpgradeResult"].Int, rune.lvl));

        HashSet<int> results = [];
        // Luck decides between 0 and 1, so it is tried until both have been seen, at most 60
        // times. The price is compared in each round, which shows that a failure costs the same as
        // a success.
        for (int i = 0; i < 60 && results.Count < 2; i++)
        {
            // A new rune for each try, because a success lifts the old one to level 12, where a
            // further request gets ERR_HIGHEST.
            rune = Own("411001 11 0 0", "")[0];
            LevelInfo price = RuneLevelUpManager.Instance.GetLevelInfo(rune.itemInfo.Grade, 11)!;
            // No slot is given for the powder here, and the powder is charged all the same.
            Assert.Equal($"1 -{price.needGold}, 3 -{price.upgradeNeedSeed}, {Powder} -{price.upgradeNeedPowder}", Do(new RUNE_UPGRADE(rune, null)));
            results.Add(Answer["runeUpgradeResult"].Int);
            Assert.Equal(11 + Answer["runeUpgradeResult"].Int, rune.lvl);
        }
        Assert.Equal([0, 1], results.Order());
        rune = Own("411001 12 0 0", "")[0];
        Assert.Equal("ERR_HIGHEST", Do(new RUNE_UPGRADE(rune, powder)));
    }

    /// <summary>Of 10,000 times each, by one seed. The server's own script decides, without the way there and back.</summary>
    [Theory]
    [InlineData(eRUNE_UPGRADE, "/forge/rune_upgrade.php", "411001 1 0 0", "", 100)]
    [InlineData(eRUNE_UPGRADE, "/forge/rune_upgrade.php", "431001 8 0 0", "", 42.5)]
    [InlineData(eRUNE_UPGRADE, "/forge/rune_upgrade.php", "451001 11 0 0", "", 20)]
    [InlineData(eEQUIP_COMBINE, "/forge/combine.php", "111001 10 0 0", "112001 16", 58.4)]
    [InlineData(eEQUIP_COMBINE, "/forge/combine.php", "141003 44 0 0", "141003 30", 4.2)]
    [InlineData(eEQUIP_COMBINE, "/forge/combine.php", "151001 60 0 0", "152001 60", 100)]
    public void Luck_is_as_likely_as_the_player_reads(ForgeUISet.eTYPE work, string path, string thing, string other, double chance)
    {
        const int Times = 10_000;
        List<ItemSlot> things = Own(thing, other);
        // The chance is taken from the label that the forge window fills in, so the window is
        // loaded with the same things that the script gets later. A rune has no second thing, and
        // then no material is laid in.
        Hub.ForgeUI.LoadForgeMenu(work, things[0]);
        if (things.Count > 1)
            Hub.ForgeUI.Panel!.LoadMaterialItem(things[1]);
        string told = work == eRUNE_UPGRADE ? Hub.ForgeUI.UIForgeRuneUpgrade.labelUpgradeSuccess.Text : Hub.ForgeUI.UIForgeEquipCombine.labelNextProb.Text;
        // Takes the first number that stands before a percent sign, with a point for decimals
        // whatever the language of the machine.
        Assert.Equal(chance, double.Parse(Regex.Match(told, @"([\d.]+)%").Groups[1].Value, CultureInfo.InvariantCulture));

        const BindingFlags Hidden = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        // Finds the script by the path on its attribute, public or not. Single makes the test fail
        // when no method or more than one answers to the path.
        MethodInfo script = typeof(Scripts).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Scripts))).SelectMany(type => type.GetMethods(Hidden))
            .Single(method => method.GetCustomAttributes<ScriptAttribute>().Any(kind => kind.Path == path));
        // Holds the fields for both kinds of work. For a rune things[^1] is the rune itself, as it
        // is the only thing.
        FormCollection form = new(new()
        {
            ["itemInvenId"] = $"{things[0].id}", ["composeItemInvenId"] = $"{things[0].id}", ["materialItemInvenId"] = $"{things[^1].id}",
        });
        // The grade that counts as luck when combining is one higher, but no higher than
        // eLEGENDARY. For the pair of grade 5 each result therefore counts, which gives the
        // expected 100.
        int lucky = 0, best = Math.Min((int)things[0].itemInfo.Grade + 1, (int)ItemInfo.eGRADE_TYPE.eLEGENDARY);
        // With a fixed seed the rolls are the same in each run, so the test can't fail now and
        // then by bad luck.
        World.Chance.Seed(1);
        Change(player =>
        {
            // This one record is kept through all rounds: the inventory list is replaced each
            // time, and the result is found below as the only record that isn't the powder.
            ItemRecord powder = player.invenInfo.First(item => item.itemId == Powder);
            for (int i = 0; i < Times; i++)
            {
                (player.gold, player.seed, powder.cnt) = (10_000_000, 1000, 1000);
                // Puts the things back under their old ids, as the script has changed or used them
                // up in the round before. The form can then stay the same for all rounds.
                player.invenInfo = [powder, .. things.Select(item => new ItemRecord { id = item.id, itemId = item.itemInfo.m_nID, lvl = item.lvl, cnt = 1 })];
                // A new script object for each round, so nothing that one run leaves in its fields
                // reaches the next. Server, Form and Player are set by hand below, since no
                // request comes in that would bring them.
                object scripts = Activator.CreateInstance(script.DeclaringType!, nonPublic: true)!;
                foreach ((string name, object value) in new (string, object)[] { ("Server", Host.Game), ("Form", form), ("Player", player) })
                    typeof(Scripts).GetProperty(name, Hidden)!.SetValue(scripts, value);
                script.Invoke(scripts, null);
                ItemRecord made = Assert.Single(player.invenInfo, item => item != powder);
                if (work == eRUNE_UPGRADE ? made.lvl == things[0].lvl + 1 : (int)ItemManager.Instance.GetItemInfo(made.itemId)!.Grade == best)
                    lucky++;
            }
        });
        // The standard deviation of a share in percent. For 42.5 it is the root of 42.5 × 57.5 /
        // 10,000, about 0.49, so anything from about 41.0 to 44.0 passes. For 100 it is 0, and not
        // a single try may fail.
        double share = 100.0 * lucky / Times, spread = Math.Sqrt(chance * (100 - chance) / Times);
        Assert.InRange(share, chance - 3 * spread, chance + 3 * spread);
    }

    /// <summary>
    /// Own needs a first thing, so a sword is given and left out again by the range. Runes of one
    /// kind are told together whatever their level: 1 and 3 make "411001 -2". A locked one, a sword
    /// among them or eleven at once spoil the whole request.
    /// </summary>
    [Theory]
    [InlineData("411001 1; 411001 3; 522001 1", "411001 -2, 500002 +23, 503001 +6, 503002 +4, 522001 -1")]
    [InlineData("411001 1; 411001 1 locked", "ERR_IN_USE")]
    [InlineData("411001 1; 111001 1", "ERR_2")]
    [InlineData("411001 1; 411001 1; 411001 1; 411001 1; 411001 1; 411001 1; 411001 1; 411001 1; 411001 1; 411001 1; 411001 1", "ERR_2")]
    public void Runes_are_taken_apart(string runes, string result) => Assert.Equal(result, Do(new DISSOLVE_RUNE(Own("111001 1 0 0", runes)[1..])));

    /// <summary>A doll is told by its grade, level and what it has learned.</summary>
    [Theory]
    [InlineData(2, 1, 2, "1 -2000, 3 -5", "2 0")]
    [InlineData(2, 1, 5, "1 -2000, 3 -5", "2 3")]
    [InlineData(2, 1, 1, "ERR_2", "1 1")]
    [InlineData(2, 10, 99, "ERR_HIGHEST", "10 99")]
    public void A_doll_gets_better_by_what_it_has_learned(int grade, int level, int exp, string paid, string after)
    {
        // The id is put together from the grade, so grade 2 gives 720001. The step from level 1 to
        // 2 uses up two of what was learned: 5 leaves 3, and 1 is too little.
        ItemSlot doll = Own($"7{grade}0001 {level} {exp} 0", "")[0];
        Assert.Equal(paid, Do(new DOLL_UPGRADE(doll)));
        Assert.Equal(after, $"{doll.lvl} {doll.exp}");
    }

    [Fact]
    public void A_doll_makes_another_of_the_next_grade()
    {
        ItemSlot doll = Own($"{Doll} 1 21 0", "")[0];
        // Takes away the dolls of the next grade, so whichever is made is a new one and shows as
        // +1. The slot is fetched again after Begin.
        Begin(player => player.invenInfo.RemoveAll(item => item.itemId / 10000 == 73));
        doll = User.GetItemSlot(doll.id)!;
        Assert.Matches("^1 -20000, 73000[1-4] \\+1$", Do(new DOLL_COMPOSE(doll)));
        int made = Answer["addComposeItemId"].Int;
        // Making one uses up 10 of the 21 learned, and the new doll starts with none.
        Assert.Equal((11, 0), (doll.exp, User.GetItemSlotByItemId(made)!.exp));
        // Now all four possible results are owned, so the next one has to be a double. It isn't
        // added as a thing but as one more learned by the doll that is there, which is why only
        // the gold shows.
        Begin(player =>
        {
            for (int other = 730001; other <= 730004; other++)
                player.AddThing(other);
        });
        int learned = Learned();
        Assert.Equal("1 -20000", Do(new DOLL_COMPOSE(User.GetItemSlot(doll.id))));
        Assert.Equal((1, learned + 1), (User.GetItemSlot(doll.id)!.exp, Learned()));
        // After two dolls 1 of the 21 is left, too little for a third.
        Assert.Equal("ERR_2", Do(new DOLL_COMPOSE(User.GetItemSlot(doll.id))));
        Assert.Equal("ERR_HIGHEST", Do(new DOLL_COMPOSE(User.GetItemSlotByItemId(740001))));

        // Sums over the dolls of that grade, because luck decides which of the four has learned.
        static int Learned() => User.GetDollList().Where(doll => doll.itemInfo.Grade == ItemInfo.eGRADE_TYPE.eRARE).Sum(doll => doll.exp);
    }

    /// <summary>
    /// Four become one for 500 gold, so twice costs 8 and 1000. Nothing and less than nothing are
    /// refused, and so is a billion: four times that is 4,000,000,000, more than an int holds, and
    /// would wrap round to -294,967,296.
    /// </summary>
    [Theory]
    [InlineData(501101, 2, "1 -1000, 501101 -8, 501102 +2")]
    [InlineData(501101, 0, "ERR_2")]
    [InlineData(501101, -1, "ERR_2")]
    [InlineData(501101, 1_000_000_000, "ERR_2")]
    [InlineData(501104, 1, "ERR_2")]
    public void Materials_are_exchanged_for_better_ones(int item, int times, string result) =>
        Assert.Equal(result, Do(new CHANGE_ETC(User.GetItemSlotByItemId(item)!.id, times)));

    /// <summary>Gives the player a thing, as "item level experience transcendences", and others.</summary>
    List<ItemSlot> Own(string thing, string others)
    {
        // Records live on the server's side and slots on the client's, so only the ids are carried
        // over, and the slots are looked up once Begin is through.
        List<int> ids = [];
        Begin(player =>
        {
            (player.gold, player.seed) = (10_000_000, 10_000);
            if (player.invenInfo.Find(item => item.itemId == Powder) is { } powder)
                powder.cnt = 1000; // for whoever has no luck for long
            // Puts the thing before the others, so it comes first in the result. Empty parts are
            // dropped: "" gives no others, and the blank after a semicolon does no harm. Four
            // words set experience and transcendences; with fewer these stay as AddThing made
            // them.
            foreach (string[] words in others.Split(';', StringSplitOptions.RemoveEmptyEntries).Prepend(thing).Select(one => one.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
            {
                // A doll that the player already has goes first, so there is just one of its kind,
                // with the level and experience told here.
                if (int.Parse(words[0]) / 100000 == 7)
                    player.invenInfo.RemoveAll(item => item.itemId == int.Parse(words[0]));
                ItemRecord record = player.AddThing(int.Parse(words[0]));
                record.lvl = int.Parse(words[1]);
                if (words.Length == 4)
                    (record.exp, record.transCnt) = (int.Parse(words[2]), int.Parse(words[3]));
                // The mark is the last word. Without one this is a number, and the thing is
                // neither locked nor worn.
                record.isLock = words[^1] == "locked" ? 1 : 0;
                record.useAdvInvenId = words[^1] == "worn" ? player.advInfo[^1].id : 0;
                if (words[^1] == "team")
                    (player.teamInfo[1].isIVSettingItem, player.teamInfo[1].settingItemInfo) = (1, [new() { advInvenId = player.advInfo[0].id, itemInvenId = [record.id, 0, 0, 0, 0, 0] }]);
                ids.Add(record.id);
            }
        });
        return [.. ids.Select(id => User.GetItemSlot(id)!)];
    }

    /// <summary>
    /// Written in the same form that Own reads, so what was given can be compared with what is
    /// there now.
    /// </summary>
    static string Shown(ItemSlot item) => $"{item.itemInfo.m_nID} {item.lvl} {item.exp} {item.transCnt}";
}
