using System.Globalization;

namespace Cairnwake.Game;

/// <summary>
/// A team of the player's. It may keep items of its own: while a team screen works on it, its heroes wear those
/// (see <see cref="ItemSlot"/>).
/// </summary>
public sealed class TeamInfo : IAnswerRecord
{
    public enum eTYPE { eMEMBER_4, eARENA_DEFENSE, eMEMBER_5 }

    /// <summary>Places to stand on; a team of four leaves one free.</summary>
    public const int Footholds = 5;

    [FromAnswer(Always = true)] public int id;
    public string name = "";

    /// <summary>A defence that others may see before they attack.</summary>
    [FromAnswer("visible")] public bool IsVisible;

    /// <summary>The doll that goes along; 0 for none.</summary>
    public int DollInvenId;

    /// <summary>It has items of its own.</summary>
    public bool IsIVSettingItem;

    /// <summary>The team as the server knows it.</summary>
    TeamInfo? confirmed;

    public eTYPE type { get; set; }
    public List<TeamMemeberInfo> ListMemberInfo { get; private set; } = [];

    /// <summary>The own items by the heroes' inventory numbers.</summary>
    public Dictionary<int, TeamSettingItemInfo> DicSettingItemInfo { get; private set; } = [];

    /// <summary>The heroes whose own items a team screen has changed and not yet sent.</summary>
    public List<int> ListSettingAdvId { get; private set; } = [];

    public bool Parse(Json json)
    {
        json.Fill(this);
        if (json.Has("type"))
            type = (eTYPE)json["type"].Int;
        ListMemberInfo.Append(json["memberInfo"]);
        foreach (Json entry in json["settingItemInfo"])
            if (entry.Has("advInvenId") && !DicSettingItemInfo.ContainsKey(entry["advInvenId"].Int))
                ReadSetting(entry);
        Confirm();
        return true;
    }

    /// <summary>Takes a change. Its members join those that are there; who wants to replace them clears them first.</summary>
    public void Update(Json json)
    {
        ListMemberInfo.Append(json["memberInfo"]);
        foreach (Json entry in json["settingItemInfo"])
            ReadSetting(entry);
        if (json.Has("name"))
            name = json["name"].Text ?? "";
        Confirm();
    }

    // ---- what the server was not told yet

    /// <summary>The server has the team as it is now.</summary>
    public void Confirm()
    {
        TeamInfo copy = Clone();
        copy.confirmed = null;
        copy.ListMemberInfo = [];
        ListMemberInfo.ForEach(copy.AddMember);
        copy.DicSettingItemInfo = DicSettingItemInfo.ToDictionary(setting => setting.Key, setting => setting.Value.Copy());
        confirmed = copy;
    }

    public bool IsChanged => confirmed is not null && (Describe() != confirmed.Describe() || GetChangeItemSetting().Count > 0);

    /// <summary>The heroes who wear other things in this team than the server knows.</summary>
    public List<int> GetChangeItemSetting() => confirmed is null ? [] :
        [.. DicSettingItemInfo.Where(setting => !confirmed.DicSettingItemInfo.TryGetValue(setting.Key, out TeamSettingItemInfo? before)
            || !before.ItemInvenId.AsSpan().SequenceEqual(setting.Value.ItemInvenId)).Select(setting => setting.Key)];

    /// <summary>Whoever has left the player makes no difference, and only a defence is shown to others.</summary>
    string Describe()
    {
        IEnumerable<string> members = ListMemberInfo.Where(member => member.AdvInfo is { } hero && UserInfo.Instance.IsMember(hero)).OrderBy(member => member.Pos)
            .Select(member => $"{member.Pos},{member.AdvInfo!.id},{member.Speed},{member.SkillOrderString()}");
        return $"{DollInvenId},{IsIVSettingItem},{type == eTYPE.eARENA_DEFENSE && IsVisible}/{string.Join('/', members)}/{name}";
    }

    public void ClearMemberInfo() => ListMemberInfo.Clear();

    /// <summary>Appends a copy.</summary>
    public void AddMember(TeamMemeberInfo memInfo)
    {
        TeamMemeberInfo copy = new();
        copy.Parse(memInfo);
        ListMemberInfo.Add(copy);
    }

    public TeamMemeberInfo? GetMember(int pos) => ListMemberInfo.Find(member => member.Pos == pos);

    public bool IsTileMember(int pos) => GetMember(pos) is not null;

    public bool IsMember(AdvInfo advInfo) => MemberOf(advInfo.id) is not null;

    public int GetMemberSpeed(int advInvenId) => MemberOf(advInvenId)?.Speed ?? 0;

    public int GetTotalPower() => ListMemberInfo.Sum(member => member.AdvInfo?.statInfo.GetPower() ?? 0);

    /// <summary>Removes the members whose heroes have left the player.</summary>
    public void ClearDiffMember() => ListMemberInfo.RemoveAll(member => member.AdvInfo is { } hero && !UserInfo.Instance.IsMember(hero));

    /// <summary>A place for the hero's own items; none when there is one already.</summary>
    public TeamSettingItemInfo? AddItemSetting(AdvInfo advInfo)
    {
        TeamSettingItemInfo setting = new(advInfo);
        return DicSettingItemInfo.TryAdd(advInfo.id, setting) ? setting : null;
    }

    /// <summary>A copy that goes on sharing the members and items.</summary>
    public TeamInfo Clone() => (TeamInfo)MemberwiseClone();

    /// <summary>The kind of team with which a mode is played.</summary>
    public static eTYPE GetTeamType(BattleModeBase.eMODE eMode) =>
        BattleGoal.In(eMode) is { IsForFive: true } ? eTYPE.eMEMBER_5 : UserInfo.Instance.IsDefenseSettingMode ? eTYPE.eARENA_DEFENSE : eTYPE.eMEMBER_4;

    public static int GetMaxMemberCnt(BattleModeBase.eMODE eMode) => GetMaxMemberCnt(GetTeamType(eMode));

    public static int GetMaxMemberCnt(eTYPE type) => type == eTYPE.eMEMBER_4 ? 4 : Footholds;

    TeamMemeberInfo? MemberOf(int advInvenId) => ListMemberInfo.Find(member => member.AdvInfo?.id == advInvenId);

    void ReadSetting(Json json)
    {
        TeamSettingItemInfo setting = new();
        setting.Parse(id, json);
        DicSettingItemInfo[setting.AdvInvenId] = setting;
    }
}

/// <summary>A place in a team, and who stands there.</summary>
public sealed class TeamMemeberInfo : IAnswerRecord
{
    /// <summary>None for a hero that has left the player.</summary>
    public AdvInfo? AdvInfo { get; set; }

    /// <summary>Counted from 1; 0 for nowhere yet.</summary>
    public int Pos { get; set; }

    /// <summary>Who has more acts earlier.</summary>
    public int Speed { get; set; }

    /// <summary>When automatic play uses each of the hero's skills; 0 for those without an order.</summary>
    public int[] SkillOrder { get; } = new int[3];

    public void Init()
    {
        (AdvInfo, Pos, Speed) = (null, 0, 0);
        Array.Clear(SkillOrder);
    }

    public bool Parse(Json json)
    {
        if (json.Has("advInvenId"))
            AdvInfo = UserInfo.Instance.GetAdvInfo(json["advInvenId"].Int);
        if (json.Has("pos"))
            Pos = json["pos"].Int;
        if (json.Has("speed"))
            Speed = json["speed"].Int;
        if (json["skillOrder"].Text is { } order)
            ReadOrder(order, SkillOrder);
        return true;
    }

    public bool Parse(TeamMemeberInfo memInfo)
    {
        (AdvInfo, Pos, Speed) = (memInfo.AdvInfo, memInfo.Pos, memInfo.Speed);
        memInfo.SkillOrder.CopyTo(SkillOrder, 0);
        return true;
    }

    public string SkillOrderString() => string.Join(';', SkillOrder);

    /// <summary>Up to three numbers, as "3;1;2".</summary>
    public static void ReadOrder(string text, int[] order)
    {
        foreach ((int skill, string number) in text.Split(';').Take(order.Length).Index())
            order[skill] = int.Parse(number, CultureInfo.InvariantCulture);
    }
}

/// <summary>What a hero wears in a team with items of its own: inventory numbers by place, 0 for none.</summary>
public sealed class TeamSettingItemInfo
{
    public AdvInfo? AdvInfo { get; set; }
    public int AdvInvenId { get; private set; }
    public int[] ItemInvenId { get; } = new int[AdvInfo.MAX_ITEM_SLOT];

    public TeamSettingItemInfo() { }

    public TeamSettingItemInfo(AdvInfo advInfo) => (AdvInfo, AdvInvenId) = (advInfo, advInfo.id);

    public bool Parse(int teamId, Json json)
    {
        AdvInvenId = json["advInvenId"].Int;
        AdvInfo = UserInfo.Instance.GetAdvInfo(AdvInvenId);
        for (int i = 0; i < ItemInvenId.Length && i < json["itemInvenId"].Count; i++)
        {
            ItemInvenId[i] = json["itemInvenId"][i].Int;
            if (AdvInfo is not null)
                UserInfo.Instance.GetItemSlot(ItemInvenId[i])?.AddUseAdvInfo(teamId, AdvInfo);
        }
        return true;
    }

    internal TeamSettingItemInfo Copy()
    {
        TeamSettingItemInfo copy = new() { AdvInfo = AdvInfo, AdvInvenId = AdvInvenId };
        ItemInvenId.CopyTo(copy.ItemInvenId, 0);
        return copy;
    }

    public void EquipItem(ItemSlot itemSlot) => ItemInvenId[itemSlot.itemInfo.GetEquipIndex()] = itemSlot.id;

    public void EquipOffItem(int index) => ItemInvenId[index] = 0;
}
