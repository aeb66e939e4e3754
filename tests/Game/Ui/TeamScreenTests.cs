using static Cairnwake.Game.UIManager;

namespace Cairnwake.Tests;

/// <summary>A team is put together before a stage, by touches.</summary>
public sealed class TeamScreenTests : RequestTest
{
    static UITeamInfo Team => Hub.AgitUI.UITeamInfo;

    public TeamScreenTests() : base(isVeteran: true)
    {
        new Layout("<Camera is='TouchCamera'/>").Make(); // the stage is gone with the title
        Hub.LoadStageInfo(WorldMapManager.Instance.GetStageInfo(10101)!);
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eBATTLE_SETTING, UtilFunc.CreateHash("SubState", BattleModeBase.eMODE.eSTAGE));
        Seconds(2);
    }

    void Touch(Component what, float up = 0)
    {
        Vector3 at = what.Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {at.X},{at.Y + up}; up"));
        Seconds(0.2f);
    }

    /// <summary>Who stands on each place, counted as they came to the player, with the number that says when they act.</summary>
    static string Order => string.Join(' ', Team.imgFoothold.Take(4).Select(place =>
        place.memInfo.AdvInfo is { } hero ? $"{(char)('A' + UserInfo.Instance.m_listAdvInfo.IndexOf(hero))}{place.memInfo.Speed}" : "-"));

    /// <summary>Each step is a place, or a hero who is touched in the list.</summary>
    [Theory]
    [InlineData("1A 2B 3C 4D", "A4 B3 C2 D1")]
    [InlineData("1A 2B 3C 4D 22", "A3 - C2 D1")]
    [InlineData("1A 2B 3C 4D 13", "C2 B3 A4 D1")]
    [InlineData("1A 2B 13", "- B1 A2 -")]
    [InlineData("1A 2A", "A1 - - -")]
    [InlineData("1A 23B", "A2 - B1 -")]
    public void Touches_put_a_team_together(string steps, string team)
    {
        foreach (BtnAgitFootHold place in Team.imgFoothold)
            place.Init();
        Team.InitCheck(false);
        foreach (char step in steps.Replace(" ", ""))
            if (char.IsDigit(step))
                Touch(Team.imgFoothold[step - '1']);
            else
                Team.VisibleCheck(UserInfo.Instance.m_listAdvInfo[step - 'A']);
        Assert.Equal(team, Order);
    }

    [Fact]
    public void A_changed_team_is_kept_once_and_goes_into_battle()
    {
        Assert.False(Hub.AgitUI.IsSaveTeam());
        Team.inputTeamName.Value = "Lanterns";
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eLOBBY);
        Seconds(2);
        Assert.Single(Forms, form => form.StartsWith("/agit/edit_team.php"));
        Assert.Equal("Lanterns", UserInfo.Instance.GetTeamList(TeamInfo.eTYPE.eMEMBER_4)[0].name);

        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eBATTLE_SETTING, UtilFunc.CreateHash("SubState", BattleModeBase.eMODE.eSTAGE));
        Seconds(2);
        Assert.False(Hub.AgitUI.IsSaveTeam());
        Touch(Hub.AgitUI.btnStart);
        Assert.StartsWith("/game/enter_stage.php", Forms[^1]);
    }
}
