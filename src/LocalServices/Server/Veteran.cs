/*
 * Builds a far advanced player for the local server, starting from a newcomer and filling in the
 * same object step by step. The order of the steps matters, since they pass values on through the
 * player's own fields. GetAround sets the levels that StartErrands reads, and GatherHeroes
 * provides the heroes who are then dressed, put into teams and sent on errands. GatherThings has
 * to run before ArrangeTeams, which looks for a doll among the belongings. Most variety comes from
 * remainders of running numbers, and only the choice of worn items and the rune stats are drawn by
 * chance here. The letters are made apart from all this, without a player.
 */
namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>
    /// A pile is PilesOf divided by the grade as a whole number: 250 things of grade 1, but 83 of
    /// grade 3.
    /// </summary>
    const int VeteranLevel = 60, PilesOf = 250;

    // Items up to this number are money and the like.
    const int LastBalance = 999;

    /// <summary>One of each job, whom a veteran may still have to hire.</summary>
    public static readonly int[] StillToHire = [8, 9, 13, 14, 15];

    /// <summary>
    /// Somebody who has been everywhere and has a bit of everything: all heroes, at all stages of their growth, things of
    /// every kind and grade, worn and in store, and something under way wherever that is possible.
    /// </summary>
    public static Player Veteran(string account, DateTime now, Chance chance, bool isHiring = false)
    {
        Player player = Newcomer(account, now);
        player.GetAround();
        // The heroes left out here are missing in all later steps too, so nobody still to be hired
        // wears anything or stands in a team.
        player.GatherHeroes(now, isHiring ? StillToHire : []);
        player.GatherThings(chance);
        player.ArrangeTeams();
        player.StartErrands(now);
        player.lastLoginDate = now;
        player.RenewQuests(chance);
        player.RenewConnectEvent(now.AddHours(-1));
        (player.attendId, player.attendVal, player.attendEventId, player.attendEventVal) = (1, 8, 1, 3);
        return player;
    }

    /// <summary>
    /// Makes a new list with each call, one letter for each gift. Titles and memos alternate by
    /// position: the first gift is number 0 and gets the ATTEND texts, the second gets the LEVEL
    /// texts.
    /// </summary>
    internal static List<Letter> VeteransMail() =>
        [.. ((string[])["1;50000", "2;300", "5;120", "10;3", "500008;20", "1002;1", "151001;1", "502001;30"]).Select((gift, number) => new Letter
        {
            title = number % 2 == 0 ? "POST_ATTEND_TITLE" : "POST_LEVEL_TITLE",
            memo = number % 2 == 0 ? "POST_ATTEND_MEMO" : "POST_LEVEL_MEMO",
            attach = gift,
        })];

    /// <summary>Money, levels, and all ways open.</summary>
    void GetAround()
    {
        (lvl, exp) = (VeteranLevel, UserLevelUpManager.Instance.GetLevelInfoLvl(VeteranLevel)?.NeedExp + 1000 ?? 0);
        (leaderLvl1, leaderLvl2, leaderLvl3, leaderLvl4, leaderLvl5) = (22, 18, 15, 25, 9);
        (gold, cash, chargeCash, seed, friendToken, arenaToken) = (12_345_678, 54_321, 1000, 4321, 876, 2345);
        (darkPice, heart, mileage, shopRewardVal, stamina) = (654, 3210, 432, 12, MaxStamina);
        // As a signed integer, -1 has all bits set, so whichever bit of these flags is tested, it
        // is on.
        tutorialFlag = helpFlag = easterEggFlag = -1;
        (guideAchieveStep, invenLvl, agitInfo.lvl) = (20, InvenLevelUpManager.Instance.MaxLvl, 5);
        (arenaScore, scarecrowVal, marathonVal, marathonFlag) = (2345, 1500, 1234, 1);
        (specialShopSlot, specialShopInitCnt) = (4, 1);
        comment = "Leave a light on the cairn.";
        addFace = [.. FaceAndBorderManager.Instance.GetFaceList().Select(face => face.Id)];
        addBorder = [.. FaceAndBorderManager.Instance.GetBorderList().Select(border => border.Id)];
        // Has to follow the line above, for it wears the last border just given. With no borders
        // at all it falls back to the default value.
        borderId = addBorder.LastOrDefault();

        // The end floor gets one stage fewer, so if it has ten, the last one is still to be won.
        // Clear stops earlier on floors with fewer stages.
        foreach (FloorInfo floor in WorldMapManager.Instance.GetFloorInfoList())
            Clear(floor, floor.Id == WorldMapManager.Instance.endFloorId ? 9 : 10);
        // Makes 18 records, numbered by day and level: day 3 at level 2 is 302. Odd days have one
        // clear counted and even days none, and level 3 lacks the highest of the three star bits.
        foreach (int day in Enumerable.Range(1, 6))
            foreach (int level in Enumerable.Range(1, 3))
                WDInfo.Add(new WeekDungeonRecord { WDId = day * 100 + level, clearCnt = day % 2, clearStarFlag = level == 3 ? 0b011 : 0b111 });
        HTHighFloor = 25;
        // Reads HTHighFloor, so that has to be set first. The stars go round as 2, 1, 3: floor 1
        // has 3 - 1 = 2, floor 2 has 1 and floor 3 has 3.
        HTInfo = [.. Enumerable.Range(1, HTHighFloor).Select(floor => new TowerRecord { floorId = floor, clearStarCnt = 3 - floor % 3 })];
        FDInfo = [.. Enumerable.Range(1, 12).Select(fissure => new FissureRecord { FDId = fissure, clearStarCnt = 3 })];
        DDInfo = [new DescentRecord { DDId = 101, clearStarCnt = 3, isEnter = 1, clearAdvCharIds = "1;4;5;0" }];
        // The lists of ids are joined before they are counted, so the number runs on from one kind
        // to the next. The first id gets 0, the second 7, the third 14.
        foreach ((int done, int id) in Achievements.Values.SelectMany(ids => ids).Index())
            Achieve(id, done * 7);
    }

    /// <summary>Wins a floor's first stages, most of them with all stars.</summary>
    void Clear(FloorInfo floor, int stages)
    {
        // Only stages that were won get a key, so a missing STAGE_ key is what tells an open stage
        // from a won one.
        Dictionary<string, int> record = new() { ["FLOOR_ID"] = floor.Id, ["ACHIEVE_STEP"] = 1 };
        // Stages count from 1. Numbers 2, 5 and 8 get two stars and the others three, and the
        // smaller of the two limits keeps out stages that the floor doesn't have.
        for (int stage = 1; stage <= Math.Min(stages, floor.m_DicStageInfo.Count); stage++)
            record[$"STAGE_{stage}"] = stage % 3 == 2 ? 2 : 3;
        clearStageInfo.Add(record);
    }

    /// <summary>
    /// Everything about a hero follows from his number, so he comes out alike each time. Number 9,
    /// for example, has 4 - 3 = 1 rebirth, stands 5 levels below the highest for that, has training
    /// 3 and intimacy level 9, and ate nine hours ago.
    /// </summary>
    void GatherHeroes(DateTime now, int[] but)
    {
        // Has to come before the loop, which adds the heroes itself; later it would concern those
        // just gathered.
        SendHeroesAway();
        foreach (PubInfo guest in PubManager.Instance.GetPubInfoList(true).Where(guest => !but.Contains(guest.HeroIndex)).OrderBy(guest => guest.advCharId))
        {
            // Gives 0 to 4 rebirths: number 6 has 4, number 1 has 3, and number 5 would have -1,
            // which is raised to 0. The result is also the index into MaxLvl, so that needs an
            // entry for each of them.
            int number = guest.HeroIndex, rebirths = Math.Max(0, 4 - number % 6);
            HeroRecord hero = AddHero(number, rebirths);
            hero.lvl = Math.Max(1, AdvLevelUpManager.Instance.MaxLvl[rebirths] - number % 4 * 5);
            // Looked up by rebirths and level together, so the level has to be final by now.
            // Without an entry it is 0.
            hero.exp = AdvLevelUpManager.Instance.GetLevelInfo(rebirths, hero.lvl)?.NeedExp ?? 0;
            hero.training = Math.Max(0, 12 - number);
            hero.skinId = rebirths > 1 ? AdvInfo.LookOfReborn : 0;
            foreach (SkillRecord skill in hero.addSkillInfo)
                skill.skillLvl = 1 + number % 4;
            // Whoever has a skin with index 1 gets it into the player's collection, but only even
            // numbers wear it. Odd ones keep the look chosen above, which is why that is set
            // first.
            if (CharacterInfoManager.Instance.GetSkinInfoByIndex(number, 1) is { } skin)
            {
                addAdvSkin.Add(skin.Id);
                hero.skinId = number % 2 == 0 ? skin.Id : hero.skinId;
            }
            PubRecord record = Guest(number);
            (record.intimacyLvl, record.intimacy) = (10 - number % 8, IntimacyLevelUpManager.Instance.GetLevelInfoLvl(10 - number % 8)?.NeedExp ?? 0);
            (record.currentIntimacy1Val, record.currentIntimacy2Val, record.currentIntimacy3Val) = (3, number % 3 * 20, 5);
            record.mealDate = now.AddHours(-number);
        }
    }

    /// <summary>Each hero wears what its job allows; of all else there is one of each kind and grade, or a pile.</summary>
    void GatherThings(Chance chance)
    {
        // The number is the hero's position in the list, not his HeroIndex. Grades go round as 5,
        // 4, 3, 2. Without a rebirth he is dressed up to eACC; of the others, positions 6, 13 and
        // so on stop at the armour, and the rest go on to the third rune.
        foreach ((int number, HeroRecord hero) in advInfo.Index())
            Dress(hero, 5 - number % 4, hero.trans == 0 ? ItemInfo.eEQUIP_TYPE.eACC : number % 7 == 6 ? ItemInfo.eEQUIP_TYPE.eARMOR : ItemInfo.eEQUIP_TYPE.eRUNE_3, chance);
        ILookup<ItemInfo.eEQUIP_TYPE, ItemInfo> kinds = ItemManager.Instance.GetItemInfoList().ToLookup(item => item.m_eEquipType);
        // Other equipment is thinned out to one for each grade and concept within its type, but
        // dolls are all taken. A type without items gives an empty group, not an error.
        foreach (ItemInfo item in kinds.Where(kind => kind.Key is not (ItemInfo.eEQUIP_TYPE.eNONE or ItemInfo.eEQUIP_TYPE.eDOLL))
            .SelectMany(kind => kind.DistinctBy(item => (item.m_nGrade, item.concept))).Concat(kinds[ItemInfo.eEQUIP_TYPE.eDOLL]))
            Used(item, chance);
        foreach (ItemInfo item in kinds[ItemInfo.eEQUIP_TYPE.eNONE].Where(item => item.m_nID > LastBalance && !item.IsBox())) // which are opened as they come
            AddThing(item.m_nID, PilesOf / (int)item.m_nGrade);
    }

    /// <summary>Gives a hero what its job allows for each place up to the last.</summary>
    void Dress(HeroRecord hero, int grade, ItemInfo.eEQUIP_TYPE last, Chance chance)
    {
        int job = CharacterInfoManager.Instance.GetCharacterInfo(hero.charId)?.JobID ?? 0;
        // The grade has to match exactly; a lower one is no substitute. A hero without character
        // info is treated as job 0.
        ILookup<ItemInfo.eEQUIP_TYPE, ItemInfo> fit = ItemManager.Instance.GetItemInfoList()
            .Where(item => (int)item.m_nGrade == grade && item.IsEquipmentItem() && item.IsEquipAbleJob(job)).ToLookup(item => item.m_eEquipType);
        // Walks through the enum by value, so the places from eWEAPON up to the last have to stay
        // in this order. An index outside the group finds null, and the place stays empty.
        for (ItemInfo.eEQUIP_TYPE place = ItemInfo.eEQUIP_TYPE.eWEAPON; place <= last; place++)
            if (fit[place].ElementAtOrDefault(chance.Int(0, fit[place].Count() - 1)) is { } item)
            {
                // Each worn thing is a new record, so no two heroes share one. The hero's id ties
                // it to him, and runes are sealed to him as well.
                ItemRecord worn = Used(item, chance);
                worn.useAdvInvenId = hero.id;
                worn.sealAIId = item.IsRune() ? hero.id : 0;
            }
    }

    /// <summary>A thing that was improved now and then, and here and there is locked.</summary>
    ItemRecord Used(ItemInfo item, Chance chance)
    {
        ItemRecord record = AddThing(item.m_nID);
        // Locks and levels follow from the record's id, not from chance: ids 9, 18 and 27 are
        // locked unless they are stones.
        record.isLock = record.id % 9 == 0 && !item.IsStone() ? 1 : 0;
        if (item.IsRune() && RuneManager.Instance.GetStatInfoByItemId(item.m_nID) is { Count: > 0 } stats)
        {
            // The pattern above has made sure that there is at least one stat to draw. The value
            // is then drawn between that stat's own limits and rounded to one decimal.
            RuneStatInfo stat = stats[chance.Int(0, stats.Count - 1)];
            record.lvl = Math.Max(1, record.id % 5 * 3);
            (record.runeStatType, record.runeStatVal) = ((int)stat.StatType, Math.Round(chance.Float(XmlRow.ToDecimal(stat.StatMinVal), XmlRow.ToDecimal(stat.StatMaxVal)), 1));
            (record.SPStatType1, record.SPStatVal1) = ((int)eRUNE_UPGRADE_STATUS.eSKILL_DAMAGE, 4);
            (record.SPStatType2, record.SPStatVal2) = ((int)eRUNE_UPGRADE_STATUS.eHEAL_DAMAGE, 6);
            (record.SPStatType3, record.SPStatVal3) = ((int)eRUNE_UPGRADE_STATUS.eFIRE_RES, 3);
            (record.SPStatType4, record.SPStatVal4) = ((int)eRUNE_UPGRADE_STATUS.eWEAK_DAMAGE, 5);
        }
        else if (item.m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL)
        {
            (record.lvl, record.exp) = (1 + record.id % 4, record.id % 5 * 5);
        }
        else if (SpellGiveManager.Instance.GetSGStatInfo(item.m_eEquipType) is { } spells && (int)item.m_nGrade > 2)
        {
            record.lvl = 1 + record.id % 5;
            // Uses the level set just before. If that level has no entry the sum is null, and exp
            // becomes 0 rather than 5.
            record.exp = ItemLevelUpManager.Instance.GetLevelInfo(item.m_nGrade, record.lvl)?.NeedExp + 5 ?? 0;
            // Takes the first stat that can be above zero, at its maximum. With maxima 0, 0, 7
            // that is type 2 with value 7.
            int stat = Array.FindIndex(spells.maxVal, most => most > 0);
            (record.SPStatType1, record.SPStatVal1) = (stat, spells.maxVal[stat]);
        }
        return record;
    }

    void ArrangeTeams()
    {
        teamInfo[0].memberInfo.Clear(); // a newcomer's
        // Team n starts with hero n % 3, so neighbouring teams differ: team 4 begins with the
        // second hero. Positions count up from 1 while speed falls from 5. With too few heroes a
        // team is just smaller.
        foreach ((int number, TeamRecord team) in teamInfo.Index())
            foreach ((int place, HeroRecord hero) in advInfo.Skip(number % 3).Take(team.type == (int)TeamInfo.eTYPE.eMEMBER_4 ? 4 : 5).Index())
                team.memberInfo.Add(new MemberRecord { advInvenId = hero.id, pos = place + 1, speed = 5 - place, skillOrder = OrderOf(hero) });
        // Takes the first doll among the belongings, which is why GatherThings runs earlier. 0
        // stands for none.
        teamInfo[0].dollInvenId = invenInfo.Find(item => ItemManager.Instance.GetItemInfo(item.itemId) is { m_eEquipType: ItemInfo.eEQUIP_TYPE.eDOLL })?.id ?? 0;
    }

    /// <summary>All skills that the hero knows, the last one first.</summary>
    static string OrderOf(HeroRecord hero)
    {
        // One entry for each of the first three skills in learning order, true if the hero has it.
        bool[] known = [.. (CharacterInfoManager.Instance.GetCharSkillLearnInfo(hero.HeroIndex) ?? []).Take(3).Select(learned => hero.addSkillInfo.Exists(skill => skill.skillId == learned.SkillId))];
        // A known skill gets the count of known ones from itself onwards, an unknown one 0. If the
        // first and third are known, this gives "2;0;1".
        return string.Join(';', Enumerable.Range(0, 3).Select(i => known.ElementAtOrDefault(i) ? known.Skip(i).Count(isKnown => isKnown) : 0));
    }

    /// <summary>One errand is done and another under way, a leader learns, and there are offers.</summary>
    void StartErrands(DateTime now)
    {
        foreach ((int number, ErrandRecord errand) in supportInfo.Take(2).Index())
        {
            // The first errand takes heroes 1 to 3, the second 4 to 6, so nobody is on both. If
            // fewer than three are left, the loop ends and that errand stays as it was.
            int[] sent = [.. advInfo.Skip(number * 3).Take(3).Select(hero => hero.id)];
            if (sent is not [var first, var second, var third])
                break;
            (errand.advInvenId1, errand.advInvenId2, errand.advInvenId3) = (first, second, third);
            // Gives -5 minutes for the first, which is therefore over, and 95 - 5 = 90 minutes
            // from now for the second.
            errand.completeDate = now.AddMinutes(number * 95 - 5);
        }
        // One level above what GetAround has set: 9 becomes 10 when the time is up.
        addLeaderUpgradeInfo.Add(new LeaderRecord { jobId = (int)eCHAR_JOB.eSUPPORTER, lvl = leaderLvl5 + 1, completeDate = now.AddHours(3) });
        buffInfo.Add(new BuffRecord { buffId = (int)UserBuffInfo.eBUFF_TYPE.eADV_EXP, startDate = now, endDate = now.AddDays(7) });
        buyInfo.Add(new PurchaseRecord { goodsId = 521 });
        // Needs at least one hero, as do the teams and errands to have any members.
        advPackageInfo.Add(new OfferRecord { advCharIndex = advInfo[0].HeroIndex, transCnt = advInfo[0].trans, isBuyAble = 1, endDate = now + OfferRecord.Lasts });
        LPInfo.Add(new() { ["productId"] = LPManager.ID_LEVEL_UP_EVENT_1, ["clear_1"] = 1, ["clear_2"] = 1 });
        FDOpenDate = now.AddHours(2);
        specialShopInitDate = now.AddHours(5);
        rouletteDate = now.Date;
    }
}
