namespace Cairnwake.Game;

/// <summary>How answers change the account. Nothing is shown here; notices wait until the answer's own work is done.</summary>
public sealed partial class UserInfo
{
    /// <summary>
    /// Takes the whole account from the login. Heroes come before the items that they wear, and both before the teams.
    /// </summary>
    public void Parse(Json json)
    {
        Init();
        CurrentEditTeamInfo = null; // a team of the account before would take all items that the heroes wear
        IsDefenseSettingMode = false;
        id = json["id"].Int;
        Level = Exp = 0;
        Array.Clear(LeaderLvl);
        (StaminaTime, StaminaPushDate, FDOpenDate) = (json["staminaTime"].Date, json["staminaPushDate"].Date, json["FDOpenDate"].Date); // no account is without
        if (json["lastLoginDate"].Text is { } now)
            TimeManager.Instance.SetCurrentTime(now);
        json.Fill(this);

        foreach (Json hero in json["advInfo"])
            AddAdv(hero);
        foreach (Json entry in json["invenInfo"])
        {
            ItemSlot item = new();
            if (item.Parse(entry))
                AddItem(item);
        }
        m_listTeamInfo.Append(json["teamInfo"]);
        ParseTodayQuest(json);
        foreach (Json entry in json["achievementInfo"])
        {
            UserAchieveInfo achieve = new();
            if (!dicAchievement.ContainsKey(entry["achieveId"].Int) && achieve.Parse(entry, true))
                dicAchievement.Add(entry["achieveId"].Int, achieve);
        }
        foreach (Json entry in json["clearStageInfo"])
        {
            if (WorldMapManager.Instance.GetFloor(entry["FLOOR_ID"].Int) is not { } floor)
                continue;
            floor.achieveStep = entry["ACHIEVE_STEP"].Int;
            foreach ((int index, StageInfo stage) in floor.m_DicStageInfo.Values.Index())
                stage.grade = entry[$"STAGE_{index + 1}"].Int;
        }
        ReadRecords(json, true);
        foreach (AdvInfo hero in m_listAdvInfo) // all that strengthens them is known only now
            hero.statInfo.UpdateStat(hero, false);
    }

    /// <summary>Takes a change of the account: what an answer leaves out stays.</summary>
    public void UpdateInfo(Json json)
    {
        Note(News.Money);
        if (json.Has("pubInfo") || json.Has("addAdvSkin"))
            Note(News.Heroes);
        InsertTeam(json["insertTeam"]);
        json.Fill(this);
        Count(json);
        ParseTodayQuest(json);
        UpdateAchieve(json["updateAchieveInfo"]);
        DicWDInfo.Merge(json["updateWDInfo"], "WDId");
        DicDDInfo.Merge(json["updateDDInfo"], "DDId");
        if (json.Has("updateHTInfo"))
            DicUserHTInfo.Clear(); // the tower begins anew now and then
        DicUserHTInfo.Merge(json["updateHTInfo"], "floorId");
        HTHighFloor = Math.Max(HTHighFloor, json["HTHighFloor"].Int);
        UpdateSpecialShop(json);
        ReadRecords(json, false);
    }

    public void InsertTeam(Json json)
    {
        m_listTeamInfo.Append(json);
        if (json.Count > 0)
            Note(News.Teams);
    }

    /// <summary>Takes a list of items that came, changed or went.</summary>
    public void UpdateInven(Json json)
    {
        if (json.Count > 0)
            Note(News.Bag);
        foreach (Json entry in json)
        {
            if (entry.Has("insertItemInfo"))
            {
                ItemSlot item = new();
                if (!item.Parse(entry["insertItemInfo"]))
                    continue;
                AddItem(item);
                AddCollect(item.itemInfo);
            }
            else if (entry.Has("updateItemInfo"))
            {
                GetItemSlot(entry["updateItemInfo"]["id"].Int)?.Update(entry["updateItemInfo"]);
            }
            else
            {
                RemoveItem(GetItemSlot(entry["deleteItemInfo"]["id"].Int));
            }
        }
    }

    public void UpdateAdvInfo(Json json)
    {
        Note(News.Heroes);
        foreach (Json entry in json)
            GetAdvInfo(entry["id"].Int)?.Update(entry);
    }

    /// <summary>A new hero joins the player, and the tavern knows it from now on.</summary>
    public AdvInfo AddAdv(Json json)
    {
        Note(News.Heroes);
        AdvInfo hero = new();
        if (hero.Parse(json) && m_DicAdvInfo.TryAdd(hero.id, hero))
        {
            m_listAdvInfo.Add(hero);
            if (DicPubInfo.TryGetValue(hero.charInfo.HeroIndex, out UserPubInfo? known))
                known.advInfo = hero;
        }
        return hero;
    }

    /// <summary>Beside their new values answers tell what came to the counters and what went. None of them has a floor.</summary>
    void Count(Json json)
    {
        gold += Change("Gold");
        cash += Change("Cash");
        ChargeCash += Change("ChargeCash");
        seed += Change("Seed");
        Stamina += Change("Stamina") + json["addLvlupStamina"].Int;
        friendToken += Change("FriendToken");
        arenaToken += Change("ArenaToken");
        darkPice += Change("DarkPice");
        Heart += Change("Heart");
        Mileage += Change("Mileage");
        AddMileage += json["addMileage"].Int;
        HTKey += Change("HTKey");
        ArenaKey += Change("ArenaKey");
        ArenaScore -= json["subArenaScore"].Int; // what a match adds is told beside the new score, only to be shown
        ShopRewardVal += Change("ShopRewardVal");
        marathonVal += Change("MarathonVal");
        if (json.Has("addExp")) // the server raises the level
            Exp = Math.Min(Exp + json["addExp"].Int, UserLevelUpManager.Instance.GetLevelInfoLvl(Level)?.MaxExp ?? int.MaxValue);

        int Change(string counter) => json["add" + counter].Int - json["sub" + counter].Int;
    }

    /// <summary>What a login and a change tell in the same words.</summary>
    void ReadRecords(Json json, bool isLogin)
    {
        listFace.AppendNew(json["addFace"]);
        listBorder.AppendNew(json["addBorder"]);
        m_listAdvSkinId.AppendNew(json["addAdvSkin"]);
        dicShopBuyTime.Merge(json["buyInfo"], "goodsId", stay: isLogin);
        DicBuffInfo.Merge(json["buffInfo"], "buffId", stay: isLogin);
        dicLPInfo.Merge(json["LPInfo"], "productId");
        if (json.Has("scarecrowVal"))
            ScarecrowRewardInfo = ScarecrowEventManager.Instance.GetRewardInfo(ScarecrowVal);
        if (json.Has("isNewPost"))
            IsNewPost = true;
        IsFriendRequest |= json.Has("isFriendRequest");
        IsNewFissureDungeon |= json.Has("isNewFissureDungeon");
        if (json.Has("guildInfo"))
            guildInfo.Parse(json["guildInfo"]);
        UpdatePubInfo(json, isLogin);
        if (json.Has("agitInfo"))
            AgitInfo.Parse(json["agitInfo"]);
        if (json.Has("connectEventInfo"))
            ConnectEventInfo.Parse(json["connectEventInfo"]);
        ParseLeaderUpgrade(json);
        ParseCollect(json);
        ParseSupport(json);
        ParseAdvPackage(json);
    }
}
