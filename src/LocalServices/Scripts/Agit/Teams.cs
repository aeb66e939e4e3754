namespace Cairnwake.LocalServices;

/// <summary>The player puts teams together.</summary>
sealed class TeamScripts : Scripts
{
    [Script("/agit/edit_team.php")]
    void Edit()
    {
        TeamRecord team = ChangeTeam(Told("teamInfo"));
        if (team.type != (int)TeamInfo.eTYPE.eARENA_DEFENSE)
            return; // the other teams know nothing of weak heroes
        if (team.memberInfo.Count == 0)
            throw new Refusal("ERR_2");
        (Player.arenaWeakCharIndex1, Player.arenaWeakCharIndex2) = WeakHeroes(Int("arenaWeakCharIndex1"), Int("arenaWeakCharIndex2"));
    }

    static (int, int) WeakHeroes(int first, int second) =>
        first == second && first != 0 || !IsHero(first) || !IsHero(second) ? throw new Refusal("ERR_2") : (first, second);

    static bool IsHero(int index) => index == 0 || PubManager.Instance.GetPubInfo(HeroId.Of(index)) is not null;
}

public abstract partial class Scripts
{
    const int LongestTeamName = 20, Skills = 3;

    /// <summary>Takes over a team as the player put it together, and tells the game what has become of it.</summary>
    protected TeamRecord ChangeTeam(Json told)
    {
        TeamRecord team = Player.teamInfo.Find(team => team.id == told["id"].Int) ?? throw new Refusal("ERR_2");
        team.name = Shortened(told["name"].Text ?? "", LongestTeamName);
        (team.visible, team.isIVSettingItem) = (told["visible"].Int == 0 ? 0 : 1, told["isIVSettingItem"].Int == 0 ? 0 : 1);
        team.dollInvenId = Player.invenInfo.Find(item => item.id == told["dollInvenId"].Int && InfoOf(item).m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL)?.id ?? 0;
        team.memberInfo = [.. told["memInfo"].Select(Member)];
        team.settingItemInfo = Settings(told["settingItemInfo"]);
        if (!IsOrderly(team.memberInfo, TeamInfo.GetMaxMemberCnt((TeamInfo.eTYPE)team.type)))
            throw new Refusal("ERR_2");
        Tell("updateTeamInfo", team);
        return team;
    }

    /// <summary>Who goes into battle: a team that the player has just put together, or one as it was.</summary>
    protected TeamRecord EnteringTeam(TeamInfo.eTYPE type)
    {
        TeamRecord? team = Text("enterTeamInfo").Length > 0 ? ChangeTeam(Told("enterTeamInfo")) : Player.teamInfo.Find(team => team.id == Int("enterTeamId"));
        return team is { memberInfo.Count: > 0 } && team.type == (int)type ? team : throw new Refusal("ERR_2");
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

    /// <summary>A hero or a thing that has left the player in the meantime is left out, and so is what the hero can't wear.</summary>
    List<SettingItemRecord> Settings(Json told)
    {
        HashSet<int> worn = [];
        List<SettingItemRecord> settings = [];
        foreach (Json setting in told.DistinctBy(setting => setting["advInvenId"].Int))
            if (Player.advInfo.Find(hero => hero.id == setting["advInvenId"].Int) is { } hero)
                settings.Add(new SettingItemRecord
                {
                    advInvenId = hero.id,
                    itemInvenId = [.. Enumerable.Range(0, AdvInfo.MAX_ITEM_SLOT).Select(place => Worn(hero, place, setting["itemInvenId"][place].Int, worn))],
                });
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
