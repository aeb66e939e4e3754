namespace WebMassage;

/// <summary>A team as the server takes it, which tells it in a form of its own.</summary>
public sealed class Team(TeamInfo teamInfo)
{
    public string id = $"{teamInfo.id}";
    public string? name = teamInfo.name;
    public MemInfo[] memInfo = [.. teamInfo.ListMemberInfo.Select(member => new MemInfo(member))];
    public SettingItemInfo[] settingItemInfo = [.. teamInfo.DicSettingItemInfo.Values.Select(setting => new SettingItemInfo(setting))];
    public int type = (int)teamInfo.type;
    public int dollInvenId = teamInfo.DollInvenId;
    public int visible = teamInfo.IsVisible ? 1 : 0;
    public int isIVSettingItem = teamInfo.IsIVSettingItem ? 1 : 0;

    /// <summary>What the heroes wear whose own things were changed; none for one who wears nothing, and none at all without changes.</summary>
    public SettingItemInfo?[]? editItemInfo = teamInfo.ListSettingAdvId is { Count: > 0 } changed
        ? [.. changed.Select(hero => teamInfo.DicSettingItemInfo.TryGetValue(hero, out TeamSettingItemInfo? setting) ? new SettingItemInfo(setting) : null)] : null;
}

public sealed class MemInfo(TeamMemeberInfo memInfo)
{
    public int advInvenId = memInfo.AdvInfo?.id ?? 0;
    public int pos = memInfo.Pos;
    public int speed = memInfo.Speed;
    public int[] skillOrder = [.. memInfo.SkillOrder];
}

public sealed class SettingItemInfo(TeamSettingItemInfo settingItemInfo)
{
    public int advInvenId = settingItemInfo.AdvInvenId;
    public int[] itemInvenId = [.. settingItemInfo.ItemInvenId];
}

/// <summary>Stores a team as it was put together.</summary>
public sealed class EDIT_TEAM(TeamInfo editTeamInfo, int arenaWeakCharIndex1, int arenaWeakCharIndex2) : PacketBase
{
    public override void Send() => Post("/agit/edit_team.php", new Form
    {
        { "teamInfo", Json.Write(new Team(editTeamInfo)) },
        { "arenaWeakCharIndex1", arenaWeakCharIndex1 },
        { "arenaWeakCharIndex2", arenaWeakCharIndex2 },
    });

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        MergeItems(json);
        if (json.Has("updateTeamInfo"))
        {
            editTeamInfo.ClearMemberInfo();
            editTeamInfo.Update(json["updateTeamInfo"]);
        }
        editTeamInfo.Confirm();
        ShowNotices();
    }
}
