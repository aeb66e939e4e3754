namespace Cairnwake.LocalServices;

/// <summary>The player puts teams together.</summary>
sealed class TeamScripts : Scripts
{
    const int LongestName = 20, Skills = 3;

    [Script("/agit/edit_team.php")]
    void Edit()
    {
        Json told = Json.Parse(Text("teamInfo"));
        TeamRecord team = Player.teamInfo.Find(team => team.id == told["id"].Int) ?? throw new Refusal("ERR_2");
        team.name = Shortened(told["name"].Text ?? "", LongestName);
        (team.visible, team.isIVSettingItem) = (told["visible"].Int == 0 ? 0 : 1, told["isIVSettingItem"].Int == 0 ? 0 : 1);
        team.dollInvenId = Player.invenInfo.Find(item => item.id == told["dollInvenId"].Int && InfoOf(item).m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL)?.id ?? 0;
        team.memberInfo = [.. told["memInfo"].Select(Member)];
        team.settingItemInfo = Settings(told["settingItemInfo"]);
        bool isDefence = team.type == (int)TeamInfo.eTYPE.eARENA_DEFENSE;
        if (!IsOrderly(team.memberInfo, TeamInfo.GetMaxMemberCnt((TeamInfo.eTYPE)team.type)) || isDefence && team.memberInfo.Count == 0)
            throw new Refusal("ERR_2");
        if (isDefence) // the other teams know nothing of it
            (Player.arenaWeakCharIndex1, Player.arenaWeakCharIndex2) = WeakHeroes(Int("arenaWeakCharIndex1"), Int("arenaWeakCharIndex2"));
        Tell("updateTeamInfo", team);
    }

    MemberRecord Member(Json told) => new()
    {
        advInvenId = Hero(told["advInvenId"].Int).id,
        pos = told["pos"].Int,
        speed = Math.Clamp(told["speed"].Int, 0, TeamInfo.Footholds),
        skillOrder = string.Join(';', Enumerable.Range(0, Skills).Select(skill => Math.Clamp(told["skillOrder"][skill].Int, 0, Skills))),
    };

    static bool IsOrderly(List<MemberRecord> members, int most) =>
        members.Count <= most && members.TrueForAll(member => member.pos is >= 1 and <= TeamInfo.Footholds)
        && members.DistinctBy(member => member.pos).Count() == members.Count && members.DistinctBy(member => member.advInvenId).Count() == members.Count;

    static (int, int) WeakHeroes(int first, int second) =>
        first == second && first != 0 || !IsHero(first) || !IsHero(second) ? throw new Refusal("ERR_2") : (first, second);

    static bool IsHero(int index) => index == 0 || PubManager.Instance.GetPubInfo(100000 + index) is not null;

    /// <summary>A hero or a thing that has left the player in the meantime is left out, and so is what the hero can't wear.</summary>
    List<SettingItemRecord> Settings(Json told)
    {
        HashSet<int> worn = [];
        List<SettingItemRecord> settings = [];
        foreach (Json setting in told.DistinctBy(setting => setting["advInvenId"].Int))
            if (Player.advInfo.Find(hero => hero.id == setting["advInvenId"].Int) is { } hero)
                settings.Add(new SettingItemRecord { advInvenId = hero.id, itemInvenId = [.. Enumerable.Range(0, AdvInfo.MAX_ITEM_SLOT).Select(place => Worn(hero, place, setting["itemInvenId"][place].Int, worn))] });
        return settings;
    }

    /// <summary>A rune belongs to its first wearer.</summary>
    int Worn(HeroRecord hero, int place, int id, HashSet<int> worn)
    {
        if (Player.invenInfo.Find(item => item.id == id) is not { } item || InfoOf(item).GetEquipIndex() != place || !CanWear(hero, item) || !worn.Add(id))
            return 0;
        if (InfoOf(item).IsRune())
            item.sealAIId = hero.id;
        return id;
    }
}
