/*
 * Times three steps of the game on a made-up account: a login, an update of all stats and a search
 * for better gear. Each figure passes its step to Run, which enters a new world, has ReadTables
 * write and read the game's tables, and parses the JSON from Snapshot into UserInfo.Instance
 * before it measures. The ids in that JSON point to rows of those tables, so the number ranges in
 * both methods have to change together.
 */
using System.Text;
using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Bench;

/// <summary>The account of somebody who has played for years: 100 heroes in full dress and 1,000 items.</summary>
static class Account
{
    /// <summary>
    /// Items must be at least six times Heroes, or some heroes go without gear: here 600 items are
    /// worn and 400 lie free.
    /// </summary>
    const int Heroes = 100, Items = 1000;

    /// <summary>
    /// Reading the JSON text counts as well as taking it over, and each round parses into an
    /// instance that already holds the account.
    /// </summary>
    [Figure("a login with 100 heroes and 1,000 items", "ms")]
    public static double Login() => Run(text => UserInfo.Instance.Parse(Json.Parse(text)));

    [Figure("all stats of 100 heroes", "ms")]
    public static double Stats() => Run(_ =>
    {
        foreach (AdvInfo hero in UserInfo.Instance.m_listAdvInfo)
            hero.statInfo.UpdateStat(hero, true);
    });

    [Figure("what 100 heroes had better wear", "ms")]
    public static double Recommendations() => Run(_ =>
    {
        foreach (AdvInfo hero in UserInfo.Instance.m_listAdvInfo)
            hero.RecommendItems();
    });

    /// <summary>
    /// The step gets the login text, which only Login uses; the other steps work on the account
    /// that Run has parsed beforehand.
    /// </summary>
    static double Run(Action<string> step)
    {
        World world = new();
        using World.Scope _ = world.Enter();
        ReadTables(world);
        string login = Snapshot();
        UserInfo.Instance.Parse(Json.Parse(login));
        // Entries lost in parsing would make a step look faster than it is, so a wrong count stops
        // the figure.
        if (UserInfo.Instance is not { m_listAdvInfo.Count: Heroes, ListInventory.Count: Items })
            throw new InvalidOperationException("The account is not whole");
        for (int i = 0; i < 100; i++) // so much code takes the compiler a while
            step(login);
        double time = Measure.Time(() => step(login));
        // The folder holds the bundle that ReadTables wrote; the next call of Run writes it anew.
        Directory.Delete(world.Device.DataFolder, recursive: true);
        return time;
    }

    /// <summary>Each hero wears six items; each item has all that one can have.</summary>
    static string Snapshot()
    {
        const string Noon = "2026-03-01 12:00:00";
        // With two dollar signs a single brace is plain JSON, and only doubled braces insert a
        // value. Each entry below ends in a comma, even the last of a list, so Json.Parse has to
        // accept that.
        StringBuilder json = new($$"""{"id":1,"lvl":50,"staminaTime":"{{Noon}}","staminaPushDate":"{{Noon}}","FDOpenDate":"{{Noon}}","advInfo":[""");
        // The 100 heroes share the 40 characters of the table: id 39 gives 100040 and id 40 gives
        // 100001. Skill entries get ids in steps of five, so hero 1 has 5 to 7 and hero 2 has 10
        // to 12, without a clash.
        for (int id = 1; id <= Heroes; id++)
            json.Append($$"""
                {"id":{{id}},"charId":{{100000 + id % 40 + 1}},"lvl":60,"exp":12345,"trans":3,"training":4,"skinId":0,
                 "addSkillInfo":[{"id":{{id * 5}},"skillId":1,"skillLvl":3},{"id":{{id * 5 + 1}},"skillId":2,"skillLvl":3},{"id":{{id * 5 + 2}},"skillId":3,"skillLvl":3}]},
                """);
        json.Append("""],"pubInfo":[""");
        for (int index = 1; index <= 40; index++)
            json.Append($$"""{"advCharIndex":{{index}},"emplState":2,"intimacy":500,"intimacyLvl":7},""");
        json.Append("""],"invenInfo":[""");
        // Six items in a row go to one hero, each with another EQUIP_TYPE, which is the tens digit
        // of itemId. Items 1 to 6 become 20, 30, 40, 50, 60 and 11, all for hero 1; item 600 goes
        // to hero 100, and from 601 on the owner is 0.
        for (int id = 1; id <= Items; id++)
            json.Append($$"""
                {"id":{{id}},"itemId":{{id % 6 * 10 + id / 6 % 10 + 10}},"lvl":9,"exp":999,"transCnt":2,"cnt":1,"isLock":0,"sealAIId":0,
                 "useAdvInvenId":{{(id <= Heroes * 6 ? (id - 1) / 6 + 1 : 0)}},
                 "runeStatType":1,"runeStatVal":"12.5","SPStatType1":3,"SPStatVal1":12,"SPStatType2":8,"SPStatVal2":4,"SPStatType3":10,"SPStatVal3":2},
                """);
        return json.Append("]}").ToString();
    }

    /// <summary>
    /// The readers get only a name, so the tables have to be in an opened bundle before the first
    /// one runs. They are read in the order of the array.
    /// </summary>
    static void ReadTables(World world)
    {
        (string Name, Func<string, bool> Read, string Xml)[] tables =
        [
            ("CharacterData", CharacterInfoManager.Instance.Parse, "<CharacterData>" + Rows(1, 40, id =>
                $"<CharacterInfo ID='{100000 + id}' JOB_ID='1' ADV_TYPE='1' STAT_FACTOR='1.04' SKILL_IDS='1' SKILL_LVLS='1'>" +
                "<StatInfo LVL='1' HP='300' DAMAGE='40' ARMOR='5' AP='3'/></CharacterInfo>") + "</CharacterData>"),
            ("SkillData", SkillManager.Instance.Parse, "<SkillData>" + Rows(1, 3, id =>
                $"<SkillInfo ID='{id}' VISIBLE='1' TYPE='1' MAX_LVL='5' PASSIVE_TYPE='{id};11'>" +
                Rows(1, 5, lvl => $"<LevelInfo LVL='{lvl}' VAL1='{lvl}' VAL2='2'/>") + "</SkillInfo>") + "</SkillData>"),
            ("ItemEffect", ItemManager.Instance.ParseItemEffect, "<ItemEffect>" + Rows(1, 9, id =>
                $"<EffectInfo ID='{id}' EFFECT_TYPE='{68 + id % 6}' EFFECT_VAL='3'/>") + "</ItemEffect>"),
            ("SetItem", ItemManager.Instance.ParseSetItem, "<SetItem>" + Rows(1, 10, id =>
                $"<SetItemInfo ID='{id}' VISIBLE='1' ITEM_ID_1='{id + 9}' ITEM_ID_2='{id + 19}' ITEM_ID_3='{id + 29}' " +
                "SPECIAL_EFFECT_ID_2='1' SPECIAL_EFFECT_ID_3='2'/>") + "</SetItem>"),
            ("Item", ItemManager.Instance.ParseItem, "<Items>" + Rows(10, 60, id =>
                $"<ItemInfo ID='{id}' VISIBLE='1' EQUIP_TYPE='{id / 10}' EQUIP_JOB_ID='31' ENCHANT_TYPE='3' GRADE='5' " +
                $"SET_ID='{(id < 40 ? id % 10 + 1 : 0)}' EFFECT_ID='{id % 10}' " +
                "OPTION1_TYPE='1' OPTION1_VAL='90' OPTION2_TYPE='3' OPTION2_VAL='30'/>") + "</Items>"),
            ("ItemTransLevelUp", ItemLevelUpManager.Instance.ParseTrans, "<LevelUpData>" + Rows(0, 10, count =>
                $"<LevelInfo GRADE='5' TRANS_CNT='{count}' MAX_LVL='50' UPGRADE_FACTOR='10' TRANS_FACTOR='0.{count}'/>") + "</LevelUpData>"),
            ("Pub", PubManager.Instance.Parse, "<Pub>" + Rows(1, 40, index => $"<PubInfo ADV_CHAR_ID='{100000 + index}' IS_EMPL='1'/>") + "</Pub>"),
        ];
        Directory.CreateDirectory(world.Device.DataFolder);
        BundleFile.Write(Path.Combine(world.Device.DataFolder, CustomAssetBundleManager.XML_BUNDLE_NAME),
            tables.Select(table => ("text", table.Name, Encoding.UTF8.GetBytes(table.Xml))));
        CustomAssetBundleManager.Instance.Run(CustomAssetBundleManager.Instance.AddAssetBundle(CustomAssetBundleManager.XML_BUNDLE_NAME));
        foreach ((string name, Func<string, bool> read, _) in tables)
            read(name);
    }

    /// <summary>
    /// The second number is a count, not the last id: Rows(10, 60) gives 10 to 69.
    /// </summary>
    static string Rows(int first, int count, Func<int, string> row) => string.Concat(Enumerable.Range(first, count).Select(row));
}
