/*
 * Puts a team together on the screen before a stage and checks what becomes of it on the server.
 * The constructor opens that screen for every test, and the tests then touch places, tabs, skills,
 * gear and the doll. The team being edited lives in the memInfo of the places in imgFoothold, and
 * IsSaveTeam says whether it differs in a way that has to be sent. It is sent on leaving for
 * another menu or another team's tab, so tests change menus and let time pass before they read
 * Forms or Stored.
 */
using static Cairnwake.Game.UIManager;

namespace Cairnwake.Tests;

/// <summary>A team is put together before a stage, by touches.</summary>
public sealed class TeamScreenTests : RequestTest
{
    static UITeamInfo Team => Hub.AgitUI.UITeamInfo;

    /// <summary>
    /// The test framework makes a new object for each test and each row of data, so every one
    /// starts with this screen freshly opened for stage 10101.
    /// </summary>
    public TeamScreenTests() : base(isVeteran: true)
    {
        new Layout("<Camera is='TouchCamera'/>").Make(); // the stage is gone with the title
        Hub.LoadStageInfo(WorldMapManager.Instance.GetStageInfo(10101)!);
        Hub.ChooseTeam(GoalOf(BattleModeBase.eMODE.eSTAGE)!);
        Seconds(2);
    }

    /// <summary>
    /// Touches the point where the component stands instead of calling it, so the touch goes the
    /// way a player's would. The component has to be in its place by then, which is why tests wait
    /// after opening a menu.
    /// </summary>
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
        // The veteran's team is already filled, so the places are emptied first and the screen is
        // brought in line with them.
        foreach (BtnAgitFootHold place in Team.imgFoothold)
            place.Init();
        Team.InitCheck(false);
        // Newcomers act last and get 1, which raises those before them: after 1A 2B 3C 4D the
        // numbers are 4 3 2 1. Touching place 2 twice then sends B away, and A falls from 4 to 3
        // to close the gap. Touching two different places exchanges them, and the heroes take
        // their numbers along, as in 13.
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
        // A team that was only looked at must not ask to be kept.
        Assert.False(Hub.AgitUI.IsSaveTeam());
        Team.inputTeamName.Value = "Lanterns";
        // Leaving the screen is what sends the team; no button is pressed for it.
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eLOBBY);
        Seconds(2);
        Assert.Single(Forms, form => form.StartsWith("/agit/edit_team.php"));
        Assert.Equal("Lanterns", UserInfo.Instance.GetTeamList(TeamInfo.eTYPE.eMEMBER_4)[0].name);

        Hub.ChooseTeam(GoalOf(BattleModeBase.eMODE.eSTAGE)!);
        Seconds(2);
        // What was sent now counts as the stored state, so the start leads straight to the stage
        // without another edit before it.
        Assert.False(Hub.AgitUI.IsSaveTeam());
        Touch(Hub.AgitUI.btnStart);
        Assert.StartsWith("/game/enter_stage.php", Forms[^1]);
    }

    /// <summary>One thing is changed, and the server has to hear of it or not.</summary>
    [Theory]
    [InlineData("nothing", false)]
    [InlineData("places", true)]
    [InlineData("turns", true)]
    [InlineData("skills", true)]
    [InlineData("name", true)]
    [InlineData("doll", true)]
    [InlineData("own things", true)]
    [InlineData("a hero has left", false)]
    [InlineData("seen by others", false)]
    [InlineData("banned heroes", false)]
    [InlineData("nothing", false, true)]
    [InlineData("seen by others", true, true)]
    [InlineData("banned heroes", true, true)]
    public void Only_what_counts_is_kept(string change, bool isKept, bool isDefence = false)
    {
        // Being seen by others and the banned heroes matter only for the defence team, so the same
        // changes count here and not before a stage. The members are read after the menu has
        // changed, as the places may then hold another team.
        if (isDefence)
        {
            Hub.ChangeMainMenuUI(eMAINMENU_STATE.eARENA_DEFENSE_SETTING);
            Seconds(2);
        }
        (TeamMemeberInfo one, TeamMemeberInfo other) = (Team.imgFoothold[0].memInfo, Team.imgFoothold[1].memInfo);
        switch (change)
        {
            // Choosing place 0 and then place 1 exchanges the two heroes, just as two touches do.
            case "places":
                Team.AllocateAdv(0);
                Team.AllocateAdv(1);
                break;
            case "turns": (one.Speed, other.Speed) = (other.Speed, one.Speed); break;
            // Goes to 1 from 0 and to 0 from anything else, so the value is different whatever it
            // was.
            case "skills": one.SkillOrder[0] = one.SkillOrder[0] == 0 ? 1 : 0; break;
            case "name": Team.inputTeamName.Value += "!"; break;
            case "doll": Team.imgDollFootHold.Init(); break;
            case "own things": Touch(Team.btnTeamIVSettingItem); break;
            // The player didn't change the team here; one of its heroes is no longer owned, and
            // that alone must not cause a request.
            case "a hero has left": UserInfo.Instance.m_listAdvInfo.Remove(one.AdvInfo!); break;
            case "seen by others": Team.btnTeamVisible.Load(!Team.selectTeamInfo!.IsVisible); break;
            case "banned heroes": Team.btnArenaWeakChar[0].Load(UserInfo.Instance.ArenaWeakCharIndex[0] + 1); break;
        }
        Assert.Equal(isKept, Hub.AgitUI.IsSaveTeam());
    }

    [Fact]
    public void A_changed_team_is_stored_before_another_one_is_shown()
    {
        BtnAgitTab[] tabs = Hub.AgitUI.tabTeamInfo;
        (TeamInfo one, TeamInfo other) = (tabs[0].TeamInfo!, tabs[1].TeamInfo!);
        Assert.Same(one, Team.selectTeamInfo);
        Team.inputTeamName.Value = "Lanterns";
        Touch(tabs[1]);
        Seconds(0.5f);
        // The name has to reach the team that was left, found by its id, while the screen already
        // shows the other one.
        Assert.Equal(("Lanterns", other), (Stored.teamInfo.Find(team => team.id == one.id)!.name, Team.selectTeamInfo));
    }

    /// <summary>Over a battle's result, too. The heroes' usual gear was changed instead of that of the team.</summary>
    [Theory]
    [InlineData(eMAINMENU_STATE.eBATTLE_SETTING)]
    [InlineData(eMAINMENU_STATE.eADV_INFO)]
    public void A_team_is_still_put_together_after_a_look_into_the_store(eMAINMENU_STATE menu)
    {
        // The result screen is taken from the battle's panel, so the pool and the screens are made
        // first, without a battle being fought.
        ResourceManager.Instance.CreateBattleObjectPool();
        BattleScreens.Create();
        UI_Reward result = Hub.UICamPanel!.m_Reward;
        result.Object.Active = true;
        result.LoadBattleSetting(false);
        // Remembered before the detour, to show that the store doesn't replace the team being
        // edited.
        TeamInfo team = UserInfo.Instance.CurrentEditTeamInfo!;
        if (menu == eMAINMENU_STATE.eADV_INFO)
            Hub.ChangeMainMenuUI(menu, new HeroArgs(Team.Members.First()));
        Seconds(1);
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eSTORE);
        Seconds(1);
        // The step back from the store has to lead to the menu it was opened from, not straight to
        // the result.
        result.StepBack();
        Assert.Equal((menu, team), (Hub.MainMenuState, UserInfo.Instance.CurrentEditTeamInfo));
        if (menu != eMAINMENU_STATE.eADV_INFO)
            return;
        // Steps back undo one layer at a time: the first closes the list of gear and stays with
        // the hero, the second returns to the team.
        Hub.AgitUI.LoadItemInven(ItemInfo.eEQUIP_TYPE.eWEAPON, 1);
        result.StepBack();
        Assert.Equal((menu, false), (Hub.MainMenuState, Hub.AgitUI.IsAgitEquipInvenActive())); // the gear closes first
        result.StepBack();
        Assert.Equal((eMAINMENU_STATE.eBATTLE_SETTING, true), (Hub.MainMenuState, Team.IsShown));
    }

    /// <summary>Steps are the touched skills; the numbers that skills have then come in the order of the skills.</summary>
    [Theory]
    [InlineData("", "0;0;0")]
    [InlineData("2 0 1", "2;3;1")]
    [InlineData("2 0 1 0", "0;2;1")]
    [InlineData("1 1", "0;0;0")]
    public void Skills_are_put_in_order(string steps, string order)
    {
        // Takes the hero with the highest trans, for whom all three skills can be touched. An
        // empty place counts as -1 and so comes after any hero.
        TeamMemeberInfo member = Team.imgFoothold.Select(place => place.memInfo).MaxBy(one => one.AdvInfo?.trans ?? -1)!;
        Touch(Team.tabOrder);
        // The old order is cleared before InitCheck, so that the rows load without it and the
        // first touch gives 1.
        Array.Clear(member.SkillOrder);
        Team.InitCheck(false);
        UITeamInfoSkillRow row = Team.uiSkillOrderRow.Single(one => one.memInfo == member);
        // Each touch gives the next number, and touching a skill again takes its number away and
        // closes the gap. After 2 0 1 the order is 2;3;1; another touch on 0 removes the 2, and
        // skill 1 falls from 3 to 2: 0;2;1.
        foreach (string step in steps.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Touch(row.btnSkillOrder[int.Parse(step)]);
        Assert.Equal(order, member.SkillOrderString());
        // Holds without any step, too, because clearing the order was already a change.
        Assert.True(Hub.AgitUI.IsSaveTeam());
    }

    [Fact]
    public void Before_each_battle_the_places_are_shown()
    {
        Touch(Team.tabOrder);
        Assert.False(Team.layoutSkelPos.Active);
        // The tab with the order was left open, so coming back shows whether the screen starts
        // with the places again or keeps the last tab.
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eLOBBY);
        Seconds(2);
        Hub.ChooseTeam(GoalOf(BattleModeBase.eMODE.eSTAGE)!);
        Seconds(2);
        Assert.True(Team.layoutSkelPos.Active && !Team.layoutSkillOrder.Active);
    }

    /// <summary>Gaps close, and what a hero doesn't know is not in the order.</summary>
    [Fact]
    public void A_skill_that_is_not_known_has_no_place_in_the_order()
    {
        AdvInfo young = UserInfo.Instance.m_listAdvInfo.First(hero => hero.trans == 0);
        // The position, among the first three skills, of the first one the hero has. It would be
        // -1 for a hero who has none of them, and the check below would then throw.
        int known = CharacterInfoManager.Instance.GetCharSkillLearnInfo(young.charInfo.HeroIndex)!.Take(3).ToList().FindIndex(skill => young.GetSkillInfoById(skill.SkillId) is not null);
        TeamMemeberInfo member = new() { AdvInfo = young, Pos = 1, Speed = 1 };
        // Three times 3 is no order at all: it has no 1, the numbers repeat, and skills the hero
        // lacks have one too. Load has to make a proper order of it in the same array.
        Array.Fill(member.SkillOrder, 3);
        Team.uiSkillOrderRow[0].Load(1, member);
        Assert.Equal(1, member.SkillOrder[known]);
        // NextOrder is the number that the next touched skill would get, so it lies one above the
        // highest in use.
        Assert.Equal(Team.uiSkillOrderRow[0].NextOrder - 1, member.SkillOrder.Max());
        foreach ((int i, CharSkillLearnInfo skill) in CharacterInfoManager.Instance.GetCharSkillLearnInfo(young.charInfo.HeroIndex)!.Take(3).Index())
            Assert.Equal(young.GetSkillInfoById(skill.SkillId) is null, member.SkillOrder[i] == 0);
    }

    /// <summary>What a hero wears elsewhere stays as it is, and the server hears of it with the team, whatever was looked at meanwhile.</summary>
    [Fact]
    public void Heroes_wear_other_things_in_a_team_that_has_its_own()
    {
        AdvInfo hero = Team.Members.First();
        ItemSlot usual = hero.GetItemSlot(0)!;
        // The first touch asks, and the yes turns the team's own things on. The next two touches
        // turn them off and on again without a question, so the setting is on from here.
        Touch(Team.btnTeamIVSettingItem);
        Assert.Equal(TextManager.Instance.GetClientText("CODE_1312"), Dialog!.labelMemo.Text);
        Touch(Dialog.btnYes);
        Touch(Team.btnTeamIVSettingItem);
        Touch(Team.btnTeamIVSettingItem);
        Assert.Null(Dialog);
        TeamInfo team = Team.selectTeamInfo!;

        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eADV_INFO, new HeroArgs(hero));
        Seconds(2);
        Hub.AgitUI.LoadItemInven(ItemInfo.eEQUIP_TYPE.eWEAPON, 1);
        int sent = Forms.Count;
        // Neither worn by anybody nor the usual weapon, so that the two can be told apart below.
        ItemSlot other = Hub.AgitUI.UIAgitEquipInven.comListItemSlot.First(item => !item.IsEquip() && item != usual);
        new WebMassage.ADV_ITEM_EQUIP(hero, $"{other.id}").Send();
        Seconds(1);
        // Putting the weapon on sends nothing yet. GetItemSlot answers with the team's thing while
        // this team is edited, whereas itemSlot keeps the usual one, and the team remembers the
        // change under the hero's id.
        Assert.Equal((sent, other, other.id, usual), (Forms.Count, hero.GetItemSlot(0), team.DicSettingItemInfo[hero.id].ItemInvenId[0], hero.itemSlot[0]));

        // Another list is opened and left again, which must not lose the team's setting or what
        // was put on.
        Hub.AgitUI.ChangeLayout(false, BtnAgitTab.eTYPE.eADV_LIST);
        Hub.AgitUI.StepBack(eMAINMENU_STATE.eADV_INFO);
        Seconds(1);
        Assert.True(Team.btnTeamIVSettingItem.iconCheck.Active);
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eLOBBY);
        Seconds(2);
        Assert.Equal(2, Forms.Count(form => form.StartsWith("/agit/edit_team.php"))); // the team, and then what was put on
        Assert.Contains($"\"editItemInfo\":[{{\"advInvenId\":{hero.id},", Forms.Last(form => form.StartsWith("/agit/edit_team.php")));
        Assert.Equal(other.id, Stored.teamInfo.Find(one => one.id == team.id)!.settingItemInfo.Find(setting => setting.advInvenId == hero.id)!.itemInvenId[0]);
        // Away from the team, the same call gives the usual weapon again.
        Assert.Same(usual, hero.GetItemSlot(0));
    }

    [Fact]
    public void A_doll_goes_along_and_stays_behind()
    {
        // Another doll than the present one is chosen, so that a doll that simply stayed could not
        // pass for the new one.
        ItemSlot doll = UserInfo.Instance.GetDollList().First(one => one.id != Team.imgDollFootHold.DollInvenId);
        // If a doll is already along, two touches on its place send it away, as with heroes. On an
        // empty place one touch opens the list instead, which the next step relies on.
        if (Team.imgDollFootHold.DollInvenId != 0)
        {
            Touch(Team.imgDollFootHold);
            Touch(Team.imgDollFootHold);
        }
        Assert.Equal(0, Team.imgDollFootHold.DollInvenId);
        Touch(Team.imgDollFootHold);
        Assert.True(Hub.AgitUI.IsDollListActive());
        Touch(Hub.AgitUI.UIDollList.gridList.Rows.First(row => row.Get<UIDollIcon>()!.itemSlot == doll).Get<UIDollIcon>()!);
        Seconds(0.5f);
        Touch(Hub.UIItemInfo.btnDollSpawn.Get<BtnUIItemInfo>()!);
        // Choosing the doll also has to close both the list and the window about it.
        Assert.Equal((doll.id, false, false), (Team.imgDollFootHold.DollInvenId, Hub.AgitUI.IsDollListActive(), Hub.IsDialogPanelActive()));
        Assert.Matches(@"\+\d", Team.labelDollStat[0].Text);
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eLOBBY);
        Seconds(2);
        // As with the rest of the team, the doll reaches the server when the screen is left.
        Assert.Equal(doll.id, Stored.teamInfo.Find(one => one.id == Team.selectTeamInfo!.id)!.dollInvenId);
    }
}
