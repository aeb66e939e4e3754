/*
 * Takes the heroes still to be hired one at a time through hiring and all the care at home, then
 * puts them into a team. Hire returns the hero's data, which the later steps share and change, and
 * each round ends in the town, where the next begins. GoTogether comes last because it needs the
 * hired heroes among the player's own.
 */
using Cairnwake.Game;
using Cairnwake.LocalServices;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Desktop;

/// <summary>A hero of each job is hired, dressed, taught, trained, reborn, and goes into a team.</summary>
public sealed class HeroesRoad : CompanyRoad
{
    public override bool IsForVeterans => true;
    public override Beginning Beginning => Beginning.Hiring;

    protected override async Task Walk()
    {
        await ComeToTown();
        foreach (int number in Player.StillToHire)
        {
            AdvInfo hero = await Hire(number);
            await Open(hero);
            await Dress(hero);
            await Raise(hero);
            await Teach(hero);
            await Train(hero);
            await LetBeReborn(hero);
            await BackToTown();
        }
        await GoTogether();
        await Close();
    }

    /// <summary>With the longest tales that are left.</summary>
    async Task Raise(AdvInfo hero)
    {
        int level = hero.lvl;
        await Touch("btnLevelUp");
        await Frames(20);
        UIAdvLevelup tales = Hub.UIAdvLevelup;
        // Ends after ten tales or when the level shown as next reaches the hero's limit. The last
        // button with tales to spare is taken: if it has 2 of 2 in use and the one before 1 of 3,
        // the one before is touched.
        for (int i = 0; i < 10 && tales.nextLevel < hero.MaxLvl(); i++)
            await Touch(tales.btnLvl.Last(tale => tale.UseCnt < tale.currentCnt));
        await Touch("btnAdvLvlUp");
        await SeeFeast("raised");
        Expect(hero.lvl > level, "No tale was of use");
    }

    async Task Open(AdvInfo hero)
    {
        await WalkTo("btnAgit");
        await Touch("btnAgit");
        await Until(() => Hub.MainMenuState == eAGIT && IsQuiet, "the heroes");
        await Frames(60);
        await Choose(Home.UIAgitAdvList, hero);
        await Frames(60);
    }

    async Task Choose(HeroList list, AdvInfo hero)
    {
        // The list is narrowed to the hero's job first, so that his face can be found in it.
        await Touch(list.btnSort.First(sort => (int)sort.jobType == hero.charInfo.JobID));
        await Frames(20);
        await Touch(list.GetFace(hero)!);
    }

    /// <summary>The new ones take the places of a team.</summary>
    async Task GoTogether()
    {
        await Touch("btnAdventure");
        await Until(() => Hub.MainMenuState == eFLOOR && IsQuiet, "the journey's map");
        // The first stage serves only as the way to the team's page; no battle is begun.
        await Touch(Hub.FloorSelectUI.btnStage[0]);
        await Touch("btnStageReady");
        await Until(() => Hub.MainMenuState == eBATTLE_SETTING, "the team");
        await Frames(60);
        UITeamInfo team = Home.UITeamInfo;
        // Both are fixed as arrays before anything changes, since IsMember gives other answers
        // once places are freed. No more join than there were members: with four members and six
        // new heroes, four join.
        AdvInfo[] members = [.. User.m_listAdvInfo.Where(team.IsMember)], joining = [.. User.m_listAdvInfo.Where(hero => Player.StillToHire.Contains(hero.charInfo.HeroIndex)).Take(members.Length)];
        foreach (AdvInfo hero in joining)
        {
            // The first to join gets the first place, the second the next, and so on.
            BtnAgitFootHold place = team.imgFoothold[Array.IndexOf(joining, hero)];
            for (int touches = place.memInfo.AdvInfo is null ? 1 : 3; touches > 0; touches--) // chosen, free, and waiting for somebody
                await Touch(place);
            await Choose(Home.UIAdvList, hero);
            await Frames(20);
        }
        await Look("all together");
        Expect(Array.TrueForAll(joining, team.IsMember), "Somebody has not joined");
        await BackToTown();
    }
}
