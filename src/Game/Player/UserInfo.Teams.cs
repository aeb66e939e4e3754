namespace Cairnwake.Game;

/// <summary>The teams, and which of them a mode was last played with.</summary>
public sealed partial class UserInfo
{
    public List<TeamInfo> GetTeamList(TeamInfo.eTYPE eType) => m_listTeamInfo.FindAll(team => team.type == eType);

    public TeamInfo? GetTeamInfo(int teamId) => m_listTeamInfo.Find(team => team.id == teamId);

    /// <summary>Remembers the team for the next time. <paramref name="index"/> tells the dungeons of one mode apart.</summary>
    public void SetSelectTeamInfo(int type, int index, TeamInfo teamInfo)
    {
        if (teamInfo.type != TeamInfo.eTYPE.eARENA_DEFENSE)
            OptionManager.Instance.Save($"selectTeamId_{type}_{index}", teamInfo.id, true);
    }

    /// <summary>The team of the last time, or else the first that fits the mode.</summary>
    public TeamInfo? GetSelectTeamInfo(int type, int index)
    {
        List<TeamInfo> teams = GetTeamList(TeamInfo.GetTeamType((BattleModeBase.eMODE)type));
        int last = OptionManager.Instance.GetIntPrefs($"selectTeamId_{type}_{index}", 0, true);
        return teams.Find(team => last != 0 && team.id == last) ?? teams.FirstOrDefault();
    }

    /// <summary>Whoever goes on the journey also comes into a team in which nobody is yet.</summary>
    public void Gather(TeamInfo team)
    {
        if (team.ListMemberInfo.Count > 0 || GetTeamList(TeamInfo.eTYPE.eMEMBER_4).FirstOrDefault() is not { } first || first == team)
            return;
        foreach (TeamMemeberInfo member in first.ListMemberInfo)
        {
            team.AddMember(member);
            if (team.type != first.type)
                team.ListMemberInfo[^1].Pos++; // where there are five places, the first is the additional one
        }
    }

    /// <summary>The context in which items are worn at the moment (see <see cref="ItemSlot"/>).</summary>
    public int GetEditTeamId() => CurrentEditTeamInfo is { IsIVSettingItem: true } team ? team.id : 0;

    /// <summary>What a hero wears in the team being edited.</summary>
    public TeamSettingItemInfo? GetTeamItemSetting(int advInvenId) => CurrentEditTeamInfo?.DicSettingItemInfo.GetValueOrDefault(advInvenId);
}
