using Cairnwake.Engine;
using Cairnwake.Game;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Desktop;

/// <summary>
/// A company is made. A new player hires a hero, dresses her and tells her tales; a veteran also trains a hero, teaches it,
/// lets it be reborn, and sends three others on an errand. Whoever walks the same road again finds all of them as they
/// were left, and the errand done.
/// </summary>
public class CompanyRoad : Road
{
    const int Elowen = 16;

    // How the player left everybody when the game ended.
    string[]? left;

    protected static UIManager Hub => UIManager.Instance;
    protected static UserInfo User => UserInfo.Instance;
    protected static AgitUISet Home => Hub.AgitUI;

    static bool IsVeteran => User.m_listAdvInfo.Count > 4;

    /// <summary>All that a company has: what each hero has become, knows and wears, who is on an errand, and what lies in the bag.</summary>
    static string[] Company =>
    [
        .. User.m_listAdvInfo.Select(hero => $"{hero.id} {hero.charInfo.Name}: {hero.charInfo.ID}, level {hero.lvl} with {hero.exp}, reborn {hero.trans}, trained {hero.training}, "
            + $"knows {string.Join(' ', hero.listAdvSkillInfo.Select(skill => $"{skill.SkillId}/{skill.SkillLvl}"))}, wears {string.Join(' ', hero.itemSlot.Select(item => item?.id ?? 0))}"),
        .. User.m_listSupportInfo.Select(errand => $"errand {errand.SupportId}: {string.Join(' ', errand.AdvInvenId)} until {errand.CompleteDate}"),
        .. User.ListInventory.Select(item => $"{item.id}: {item.cnt} x {item.itemInfo.Name}").Order(),
    ];

    protected override async Task Walk()
    {
        await ComeToTown();
        if (left is not null)
            Expect(Company.SequenceEqual(left), $"It is not as it was left: {string.Join('\n', left.Except(Company))}\nbut {string.Join('\n', Company.Except(left))}");
        if (left is null && !IsVeteran)
            await Begin();
        else if (left is null)
            await Grow();
        else if (IsVeteran)
            await ComeAgain();
        left = Company;
        await Close();
    }

    // ---- a new player

    async Task Begin()
    {
        await WalkTo("btnPub");
        await Touch("btnPub");
        await Until(() => Hub.PubUI.IsAniEnd && IsQuiet, "the keeper's greeting");
        await Touch(Hub.PubUI.GetFace(Elowen)!);
        await Touch("btnEmpl");
        await Until(() => Hub.IsEMPLActive(), "the new hero");
        await Frames(90);
        await Picture("hired");
        await BackToTown();
        AdvInfo hero = User.m_listAdvInfo.Find(hero => hero.charInfo.HeroIndex == Elowen)!;

        await Visit(hero);
        await Look("a new hero");
        await Dress(hero, User.m_listAdvInfo[0]);
        await TellTales(hero);
        await Touch("tabSkillInfo");
        await Frames(30);
        await Look("what she knows");
        await Touch("tabTraining");
        await Frames(30);
        await Look("no books yet");
        await Touch("tabRebirth");
        await Frames(30);
        await Look("a long way to go");
        await StepBack();
        await Touch("tabSupport");
        await Frames(60);
        await Look("nowhere to go yet");
        await BackToTown();
    }

    /// <summary>In the list beside the page.</summary>
    protected static BtnAgitCharInfo Card(AdvInfo hero) => Home.UIAdvList.gridList.Rows.Select(row => row.Get<BtnAgitCharInfo>()!).First(card => card.Get<UIAdvFace>()!.advInfo == hero);

    /// <summary>Puts on what the first marked place could take, and then all that is better on somebody else.</summary>
    async Task Dress(AdvInfo hero, AdvInfo other)
    {
        int place = Array.FindIndex(Home.UIAdvInfo.IconUpdate, badge => badge.Object.Active);
        await Touch(Home.UIAdvInfo.equipSlot[place]);
        await Frames(30);
        await Look("what she could wear");
        await Touch(Home.UIAgitEquipInven.wrapper.Rows[0].Get<BtnAgitItemInven>()!);
        await Frames(30);
        await Picture("a thing to wear");
        await Touch("btnItemEquip");
        await Until(() => IsQuiet && hero.GetItemSlot(place) is not null, "her to wear it");
        await Frames(60);
        await Picture("she wears it");
        await Touch(Card(other));
        await Frames(20);
        await Touch("btnEquipAuto");
        await Until(() => IsQuiet && !other.IsEquipAble(), "the other one to wear the best");
        await Frames(60);
        await Picture("the best for somebody else");
        await Press(Key.Back);
        Expect(!Home.IsAgitEquipInvenActive() && Hub.MainMenuState == eADV_INFO, "The back key did not lead back to the hero's page");
        await Touch(Card(hero));
    }

    async Task TellTales(AdvInfo hero)
    {
        int level = hero.lvl;
        await Touch("btnLevelUp");
        await Frames(30);
        await Touch(Hub.UIAdvLevelup.btnLvl[0]);
        await Touch(Hub.UIAdvLevelup.btnLvl[0]);
        await Frames(20);
        await Look("two tales");
        await Touch("btnAdvLvlUp");
        await SeeFeast("a new level");
        Expect(hero.lvl > level, "She has no higher level");
    }

    // ---- a veteran

    async Task Grow()
    {
        AdvInfo hero = User.m_listAdvInfo.First(hero => hero.IsTrainingAble() && hero.IsTransAble() && hero.IsSkillUpdateAble());
        await Visit(hero);
        await Look("a hero");
        await Train(hero);
        await Teach(hero);
        AdvInfo reborn = User.m_listAdvInfo.First(hero => hero.trans == 1 && hero.IsTransAble()); // the second time brings another look
        await Touch(Card(reborn));
        await LetBeReborn(reborn);
        await StepBack();
        await SendOut();
        await BackToTown();
    }

    async Task ComeAgain()
    {
        await WalkTo("btnAgit");
        await Touch("btnAgit");
        await Touch("tabSupport");
        await Frames(60);
        await Picture("back from the errands");
        await WelcomeBack();
        Expect(!User.m_listSupportInfo.Exists(errand => errand.AdvInvenId[0] != 0), "Somebody is still away");
        await BackToTown();
    }

    // ---- both

    /// <summary>From the town to a hero's page.</summary>
    protected async Task Visit(AdvInfo hero)
    {
        await WalkTo("btnAgit");
        await Touch("btnAgit");
        await Until(() => Hub.MainMenuState == eAGIT && IsQuiet, "the heroes");
        await Frames(60);
        await Look("the heroes");
        await Touch(Home.UIAgitAdvList.GetFace(hero)!);
        await Frames(60);
    }

    /// <summary>At a page, in a window of each shape.</summary>
    protected override async Task Look(string page)
    {
        await Picture(page);
        foreach ((string shape, int width, int height) in ((string, int, int)[])[("wide", 1600, 720), ("tall", 1024, 768)])
        {
            await Resize(width, height);
            await Frames(30);
            await Picture($"{page}, {shape}");
        }
        await Resize(1280, 720);
        await Frames(10);
    }
}
