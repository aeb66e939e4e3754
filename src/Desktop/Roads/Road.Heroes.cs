/*
 * Takes heroes through hiring, dressing, training, lessons and rebirth, sends them on errands, and
 * watches the smith. Train, Teach and LetBeReborn share a pattern: they note a number, touch their
 * way through a page and its question, watch the success, and expect the number to be one higher.
 * A wrong number is only logged, while a wait that runs out ends the road. Hire begins and ends in
 * the town; the others need the right page to be open already. Look does nothing unless a road
 * overrides it.
 */
using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

// What is done for heroes: in the tavern, on their pages in the heroes' base, and on errands.
public abstract partial class Road
{
    static AgitUISet HeroPage => UIManager.Instance.AgitUI;

    /// <summary>Something is worth a closer look, for roads that are there for that.</summary>
    protected virtual Task Look(string at) => Task.CompletedTask;

    /// <summary>In the tavern, by the number that all forms of a hero share.</summary>
    protected async Task<AdvInfo> Hire(int number)
    {
        PubUISet tavern = UIManager.Instance.PubUI;
        await Enter("btnPub", UIManager.eMAINMENU_STATE.ePUB);
        await Until(() => tavern.IsAniEnd, "the keeper's greeting");
        // Turns the page until the wanted hero is shown, with 20 frames after each touch. As long
        // as pubInfo is null the comparison counts as unequal, so it turns on. Nothing else ends
        // the loop, so the number must be one that the tavern shows.
        for (; tavern.pubInfo?.HeroIndex != number; await Frames(20))
            await Touch("btnLeft");
        await Look("somebody to hire");
        await Touch("btnEmpl");
        await Until(() => UIManager.Instance.IsEMPLActive(), "the new hero");
        await Frames(90);
        await Picture("hired");
        await BackToTown();
        // Gives the first hero with this number, which is an older one if the player had one
        // already.
        return UserInfo.Instance.m_listAdvInfo.Find(hero => hero.charInfo.HeroIndex == number)!;
    }

    /// <summary>Puts on the best that there is.</summary>
    protected async Task Dress(AdvInfo hero)
    {
        // A copy, because the slots are compared with it later, and the same array would always
        // equal itself. The hero must not wear the best already, or nothing changes and the wait
        // below runs out.
        ItemSlot?[] before = [.. hero.itemSlot];
        await Touch(HeroPage.UIAdvInfo.equipSlot[0]);
        await Frames(30);
        await Touch("btnEquipAuto");
        await Until(() => IsQuiet && !hero.itemSlot.SequenceEqual(before), "the hero to be dressed");
        await Frames(60);
        await Picture("dressed");
        await Touch("btnExit");
        await Frames(30);
    }

    protected async Task Train(AdvInfo hero)
    {
        int before = hero.training;
        if (CanTouch("tabTraining")) // the page may be open already
            await Touch("tabTraining");
        await Frames(30);
        await Look("a step to train");
        await Touch("btnTraining");
        await SayYes();
        await SeeFeast("trained");
        Expect(hero.training == before + 1, "The hero is not trained");
    }

    protected async Task Teach(AdvInfo hero)
    {
        await Touch("tabSkillInfo");
        // Takes the first skill whose iconUpdate is shown. At least one must show it, since Find
        // gives null otherwise.
        await Touch(Array.Find(HeroPage.UIAdvSkillInfo.skillSlot, slot => slot.iconUpdate.Object.Active)!);
        await Frames(30);
        await Look("what the hero knows");
        // Read only after the touch, when the page has turned to the chosen skill. The object is
        // kept, so that the level is compared on the same skill at the end.
        AdvSkillInfo skill = HeroPage.UIAdvSkillInfo.advSkillInfo!;
        int before = skill.SkillLvl;
        await Touch(HeroPage.UIAdvSkillInfo.btnUpgrade);
        await Frames(30);
        await Look("what a lesson brings");
        // Both windows call their button btnUpgrade, so each is touched through its own window and
        // not by name.
        await Touch(HeroPage.UIAgitSkillUpgrade.btnUpgrade);
        await SayYes();
        await SeeFeast("taught");
        Expect(skill.SkillLvl == before + 1, "The hero has not learned");
    }

    /// <summary>
    /// Does without SeeFeast, since this success ends with btnOk and not with a UILevelupPopup. The
    /// number is checked while that button still waits, and the page is left on tabCharInfo.
    /// </summary>
    protected async Task LetBeReborn(AdvInfo hero)
    {
        int before = hero.trans;
        await Touch("tabRebirth");
        await Frames(30);
        await Look("what a rebirth brings");
        await Touch("btnTrans");
        await SayYes();
        await Until(() => IsQuiet && HeroPage.IsAniAdvTransActive(), "the gate");
        await Frames(50);
        await Picture("the gate closes");
        await Until(() => CanTouch("btnOk"), "the hero to be reborn");
        await Picture("reborn");
        Expect(hero.trans == before + 1, "The hero is not reborn");
        await Touch("btnOk");
        await Touch("tabCharInfo");
        await Frames(60);
        await Look("the hero");
    }

    /// <summary>
    /// Doesn't wait for the server's answer, so the caller has to wait for what comes of the yes.
    /// </summary>
    protected async Task SayYes()
    {
        await Frames(30);
        await Touch("btnYes");
    }

    /// <summary>Watches a success to its end.</summary>
    protected async Task SeeFeast(string what)
    {
        await Frames(45);
        await Picture($"{what}, just now");
        await Until(() => IsQuiet && UIManager.Instance.IsOpen<UILevelupPopup>(), what);
        await Frames(60);
        await Picture(what);
        await StepBack();
        // Otherwise the next SeeFeast could take this popup for its own.
        await Until(() => !UIManager.Instance.IsOpen<UILevelupPopup>(), "to go on");
        await Frames(10);
    }

    /// <summary>From the heroes' base three of them go on an errand. Whoever is back makes room for them.</summary>
    protected async Task SendOut()
    {
        await Touch("tabSupport");
        await Frames(60);
        await Look("errands");
        // Must come before the search for a free row, which finds none while all of them are
        // taken.
        await WelcomeBack();
        UIAgitSupportRow free = Row(UserSupportInfo.eSTATE.eNONE)!;
        // Kept from before the start, because its state is what tells at the end whether they
        // left.
        UserSupportInfo errand = free.userSupportInfo!;
        await Touch(free.btnSupport);
        await Frames(60);
        await Look("who shall go");
        await Touch(HeroPage.UISupport.btnStart);
        await Frames(90);
        await Picture("three who go");
        // The same button again: the first touch leads to the picture of the three, and only this
        // one to the success.
        await Touch(HeroPage.UISupport.btnStart);
        await SeeFeast("on the way");
        Expect(errand.GetState() == (int)UserSupportInfo.eSTATE.eING, "They are not on the way");
        await Frames(60);
        await Picture("the others, and they");
    }

    /// <summary>
    /// Looks for a finished errand anew in each round and ends when there is none, so several may
    /// be welcomed in one call.
    /// </summary>
    protected async Task WelcomeBack()
    {
        while (Row(UserSupportInfo.eSTATE.eCOMPLETE_ABLE).Alive() is { } done)
        {
            // Counted before the touch, since the answer to it fills the inventory. With 12
            // before, 15 afterwards is right, and 12 again is logged.
            int things = Things;
            await Touch(done.btnSupport);
            await Until(() => IsQuiet && UIManager.Instance.IsRewardPopupActive(), "what they brought");
            await Frames(60);
            await Picture("what they brought");
            Expect(Things > things, "They brought nothing");
            await StepBack();
            await Until(() => !UIManager.Instance.IsRewardPopupActive(), "to go on");
        }
    }

    /// <summary>
    /// The first row in this state, or null. A row without userSupportInfo gives null, which equals
    /// no state, and is passed over.
    /// </summary>
    static UIAgitSupportRow? Row(UserSupportInfo.eSTATE state) => Array.Find(HeroPage.UISupport.uiSupportRow, row => row.userSupportInfo?.GetState() == (int)state);

    /// <summary>
    /// Adds up the pieces and not the entries: a stack that grows from 3 to 5 counts as two more,
    /// though the list stays as long as it was.
    /// </summary>
    static int Things => UserInfo.Instance.ListInventory.Sum(item => item.cnt);

    /// <summary>Watches the smith at work.</summary>
    protected async Task See(Func<ForgeAnimation> show, string what)
    {
        // The animation is asked for anew at each look, so the caller may pass one that is only
        // set once the work begins.
        await Until(() => IsQuiet && show().Object.Active, what);
        await Frames(36);
        await Picture($"the work on {what}");
        await Until(() => show().IsEndAni, what);
        await Picture(what);
        await Touch("btnOk");
        await Frames(10);
    }
}
