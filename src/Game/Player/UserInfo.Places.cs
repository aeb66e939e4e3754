namespace Cairnwake.Game;

/// <summary>Where the player may go: dungeons, shops and events, and which steps of the tutorial are done.</summary>
public sealed partial class UserInfo
{
    /// <summary>From the third level on, the one below must have given a star.</summary>
    public bool IsWDEnterAble(int WDId)
    {
        WeekDungeonManager dungeons = WeekDungeonManager.Instance;
        return dungeons.GetDungeon(WDId) is { } dungeon
            && (dungeon.lvl < 3 || dungeons.GetDungeon(dungeon.week, dungeon.lvl - 1) is { } below && DicWDInfo.GetValueOrDefault(below.id) is { ClearStarFlag: > 0 });
    }

    /// <summary>How often the dungeons of a day were won.</summary>
    public int GetWDClearCnt(int week) =>
        DicWDInfo.Values.Sum(record => WeekDungeonManager.Instance.GetDungeon(record.WDId)?.week == week ? record.ClearCnt : 0);

    /// <summary>Who has all stars needn't fight again.</summary>
    public bool IsWDAtOnceClear(int WDId) => DicWDInfo.GetValueOrDefault(WDId)?.ClearStar.All(star => star) ?? false;

    public bool IsOpenFD() => Now < FDOpenDate;

    /// <summary>The heroes with whom the player went through a descent dungeon, by their index.</summary>
    public List<int> GetDDClearAdvCharIds(DescentDungeonInfo dungeonInfo) =>
        DicDDInfo.GetValueOrDefault(dungeonInfo.id) is { ClearStarCnt: >= 1 } record ? [.. record.ClearAdvCharIds.Where(hero => hero != 0)] : [];

    /// <summary>
    /// Whether a hero may join the team for <paramref name="descent"/>, or for a raid in which <paramref name="raiders"/> were
    /// already. A descent dungeon is always gone through with the same heroes, and each of its level with others.
    /// </summary>
    public bool IsUseAbleDungeonAdv(AdvInfo advInfo, DescentDungeonInfo? descent, IReadOnlyCollection<int> raiders, bool isDialog)
    {
        int hero = advInfo.charInfo.HeroIndex;
        string refusal = "";
        if (descent is not null && DicDDInfo.GetValueOrDefault(descent.id) is { ClearStarCnt: >= 1 })
            refusal = GetDDClearAdvCharIds(descent).Contains(hero) ? "" : "CODE_1252";
        else if (descent is not null)
            refusal = DescentDungeonManager.Instance.GetClearAdvCharIds(descent.lvl).Contains(hero) ? "CODE_1234" : "";
        else if (raiders.Contains(hero))
            refusal = "CODE_1310";
        if (refusal.Length > 0 && isDialog)
            DialogManager.Notice(TextManager.Instance.GetClientText(refusal));
        return refusal.Length == 0;
    }

    /// <summary>Fills the places of the special shop. A new place comes with its number and what lies in it.</summary>
    void UpdateSpecialShop(Json json)
    {
        if (json.Has("addSpecialShopInfo"))
            Place(specialShopSlot - 1, json["addSpecialShopInfo"]);
        if (json.Has("updateSpecialShopInfo") && (uint)json["updateSpecialShopInfo"]["index"].Int < specialShopInfo.Length)
            specialShopInfo[json["updateSpecialShopInfo"]["index"].Int]?.Parse(json["updateSpecialShopInfo"]);
        for (int i = 0; i < specialShopSlot && i < json["specialShopInfo"].Count; i++)
            Place(i, json["specialShopInfo"][i]);

        void Place(int index, Json entry)
        {
            if ((uint)index < specialShopInfo.Length)
                (specialShopInfo[index] = new()).Parse(entry);
        }
    }

    public bool IsSpecialShopUpdate() => Now > specialShopDate;

    public bool IsFirstBuy(int goodsId) => !dicShopBuyTime.ContainsKey(goodsId);

    /// <summary>What the town tells the player next: the level that a reward brought, and a package for a hero.</summary>
    public bool HasNewLevel { get; set; }
    public bool HasNewOffer { get; set; }

    /// <summary>A hero's package, as long as the player looks at it.</summary>
    public UserAdvPackageInfo? OfferedPackage { get; set; }

    /// <summary>The player has not bought as much as one may. A hero's package is offered in its own dialog alone.</summary>
    public bool IsShopBuyAble(ShopInfo shopInfo)
    {
        if (shopInfo.BuyDateType == ShopInfo.eNEXT_BUY_TYPE.eNONE || !dicShopBuyTime.TryGetValue(shopInfo.id, out UserShopInfo? bought))
            return true;
        if (shopInfo.type == StoreTapButton.eTYPE.eADV_PACKAGE)
            return OfferedPackage is { IsBuyAble: true };
        return shopInfo.IsBuyAbleAgain(bought.remainCnt);
    }

    public bool IsShopFreeBuyAble(ShopInfo shopInfo) =>
        shopInfo.BuyDateType == ShopInfo.eNEXT_BUY_TYPE.eFREE_BUY_DAY && (dicShopBuyTime.GetValueOrDefault(shopInfo.id)?.remainCnt ?? 1) > 0;

    public bool IsRouletteAble() => Now > rouletteDate;

    /// <summary>Who has won the highest reward is done with the scarecrow.</summary>
    public bool IsScarecrowAble() =>
        (ScarecrowVal == 0 || ScarecrowRewardInfo is { } reward && reward.Id < ScarecrowEventManager.Instance.MAX_REWARD_ID) && Now > ScarecrowDate;

    public bool IsMarathonAble() => EventManager.Instance.dicMarathonInfo.Values.Any(goal => goal.IsClearAble());

    /// <summary>All free rewards for levels were taken.</summary>
    public bool IsLevelUpEventAllClear() =>
        ((int[])[LPManager.ID_LEVEL_UP_EVENT_1, LPManager.ID_LEVEL_UP_EVENT_2]).All(id => dicLPInfo.ContainsKey(id) && LevelRewards(id).All(reward => reward.IsTaken));

    public bool IsLevelUpEventClearPossible() =>
        ((int[])[LPManager.ID_LEVEL_UP_EVENT_1, LPManager.ID_LEVEL_UP_EVENT_2, LPManager.ID_LEVEL_UP_PACKAGE_1, LPManager.ID_LEVEL_UP_PACKAGE_2])
            .Any(id => LevelRewards(id).Any(reward => reward is { IsReached: true, IsTaken: false }));

    /// <summary>In cash stones. The long name that everybody gets at first is exchanged for free.</summary>
    public static int PriceOfNewName(string current) => current.Length > 8 ? 0 : 500;

    public bool IsFaceAble(int faceId) => listFace.Contains(faceId);

    public bool IsBorderAble(int borderId) => listBorder.Contains(borderId);

    /// <summary>An <see cref="ePAY_TYPE"/>: the goods that the top bar shows in its last place.</summary>
    public int GetViewTopBarMatType() => OptionManager.Instance.GetIntPrefs("topbar_mat_id", (int)ePAY_TYPE.eSEED, true);

    public void SetViewTopBarMatId(int matType) => OptionManager.Instance.Save("topbar_mat_id", matType, true);

    public bool IsTutorialClear(eTUTORIAL_FLAG step) => Has(TutorialFlag, (int)step);

    public bool IsHelpClear(UIHelpDialog.eTYPE eHelpType) => Has(HelpFlag, (int)eHelpType);

    public bool IsEasterEggClear(eEASTER_EGG_FLAG eEasterEggType) => Has(EasterEggFlag, (int)eEasterEggType);

    static DateTime Now => TimeManager.Instance.GetServerTime();

    static bool Has(int flags, int number) => (flags & 1 << number - 1) != 0;

    /// <summary>The rewards for levels that belong to a product which the player has.</summary>
    IEnumerable<(bool IsReached, bool IsTaken)> LevelRewards(int productId) =>
        dicLPInfo.TryGetValue(productId, out UserLPInfo? taken) && LPManager.Instance.GetLPInfo(productId) is { } product
            ? Enumerable.Range(0, product.GetSize()).Select(index => (product.IsClearAble(index), taken.IsClear[index]))
            : [];
}
