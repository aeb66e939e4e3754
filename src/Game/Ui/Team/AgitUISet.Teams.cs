namespace Cairnwake.Game;

/// <summary>The tabs of the teams, and keeping the one that was changed.</summary>
public sealed partial class AgitUISet
{
    const int TERM_Y = 68;

    /// <summary>Gives each tab its team, and brings the one that is shown into view.</summary>
    public void SelectTeamTab()
    {
        TextManager texts = TextManager.Instance;
        bool isDefense = UserInfo.Instance.IsDefenseSettingMode;
        List<TeamInfo> teams = UserInfo.Instance.GetTeamList(isDefense ? TeamInfo.eTYPE.eARENA_DEFENSE : TeamInfo.GetTeamType(type));
        bool canBuy = !isDefense && teams.Count < TeamLevelUpManager.Instance.MaxLvl;
        for (int i = 0; i < tabTeamInfo.Length; i++)
        {
            BtnAgitTab tab = tabTeamInfo[i];
            tab.TeamInfo = i < teams.Count ? teams[i] : null;
            tab.Object.Active = tab.TeamInfo is not null || canBuy && i == teams.Count;
            tab.Select(tab.TeamInfo is { } team && team == UITeamInfo.selectTeamInfo);
            tab.labelText.Text = tab.TeamInfo is { } shown ? isDefense ? texts.GetClientText("CODE_635") : NameOf(shown.name, i) : texts.GetClientText("CODE_1092");
            if (tab.TeamInfo is null)
                tab.Offer();
        }
        svTeamList.Refresh();
        int chosen = Array.FindIndex(tabTeamInfo, tab => tab.select);
        if (chosen >= 0)
            Uncover(-TERM_Y * chosen, -TERM_Y * (chosen + 1) - 5);
    }

    /// <summary>A team without a name has its number.</summary>
    static string NameOf(string name, int index) => name.Length > 0 ? name : TextManager.Instance.GetClientText("CODE_65", $"{index + 1}");

    /// <summary>Scrolls the tabs so far that those between two heights are seen.</summary>
    void Uncover(float top, float bottom)
    {
        Area view = svTeamList.View;
        if (top > view.Top)
            svTeamList.Move(new Vector2(0, view.Top - top));
        else if (bottom < view.Y)
            svTeamList.Move(new Vector2(0, view.Y - bottom));
    }

    /// <summary>While the player writes it.</summary>
    public void ShowTeamName(TeamInfo team, string name)
    {
        int index = Array.FindIndex(tabTeamInfo, tab => tab.TeamInfo == team);
        if (index >= 0)
            tabTeamInfo[index].labelText.Text = NameOf(name, index);
    }

    /// <summary>A team may have been bought: then it is there to be filled, and the next one is offered.</summary>
    public void AddTeamTab()
    {
        int before = tabTeamInfo.Count(tab => tab.TeamInfo is not null);
        SelectTeamTab();
        TeamInfo[] teams = [.. tabTeamInfo.Select(tab => tab.TeamInfo).OfType<TeamInfo>()];
        if (teams.Length <= before)
            return;
        UITeamInfo.SelectTeam(teams[^1]);
        BtnAgitTab? offer = Array.Find(tabTeamInfo, tab => tab.TeamInfo is null && tab.Object.Active);
        if (offer != null)
            offer.StartAni();
        svTeamList.Amount = new Vector2(0, 1);
    }

    /// <summary>Some dungeons let heroes in only once, and others only those who were there before.</summary>
    public bool IsAllowed(AdvInfo hero, bool tells) => Goal?.IsAllowed(hero, tells) ?? true;

    /// <summary>Whether the server has to be told of the team on the screen. A defence of nobody is none, and the old one stays.</summary>
    public bool IsSaveTeam()
    {
        if (UITeamInfo.selectTeamInfo is not { } team)
            return false;
        bool isDefense = team.type == TeamInfo.eTYPE.eARENA_DEFENSE;
        if (isDefense && UITeamInfo.GetTeamMemberCount() <= 0)
        {
            DialogManager.Notice(TextManager.Instance.GetClientText("CODE_590"));
            return false;
        }
        UITeamInfo.SaveTeam();
        return team.IsChanged || isDefense && !UserInfo.Instance.ArenaWeakCharIndex.SequenceEqual(UITeamInfo.WeakChars);
    }

    /// <summary>Sends the team, and goes on to another one when the server has it.</summary>
    public void SaveTeam(int changeTeamId)
    {
        UITeamInfo.SaveTeam();
        if (UITeamInfo.selectTeamInfo is { } team)
            new WebMassage.EDIT_TEAM(team, UITeamInfo.WeakChars[0], UITeamInfo.WeakChars[1]).Then(this, _ => GoOn(changeTeamId)).Send();
    }

    void GoOn(int changeTeamId)
    {
        if (UserInfo.Instance.GetTeamInfo(changeTeamId) is not { } next)
            return;
        UITeamInfo.Load(next, false);
        UIAdvList.LoadAdvList(true);
        SelectTeamTab();
    }
}
