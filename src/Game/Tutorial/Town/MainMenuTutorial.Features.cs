/*
 * Runs the town's later lessons as routines: they wait, have a scene told, point at a button or
 * house, and then do themselves what the touch would have done, because the guide takes the touch.
 * Begin starts the matching routine once the windows over the town are closed. The number given to
 * Chat counts within the running lesson, whose own number is in Step. A lesson ends with Report,
 * whose answer hides the guide, or with Hide, which also breaks it off midway.
 */
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;
using static Cairnwake.Game.UserInfo;

namespace Cairnwake.Game;

/// <summary>The lessons about what opens on the way: each is given when its stage is won.</summary>
public sealed partial class MainMenuTutorial
{
    /// <summary>
    /// Item ids: the hammer is what the forge lesson falls back on when no hero wears a weapon that
    /// can still get better; the whetstone is used up.
    /// </summary>
    const int FirstHammer = 123002, Whetstone = 101002;

    /// <summary>What the forge makes better, and what it uses up for that. They stand first in its list.</summary>
    public ItemSlot? UpgradeItemSlot { get; private set; }
    /// <summary>
    /// StartStep9 empties both before the lesson begins, and they are filled half a second into it,
    /// so a reader must reckon with null.
    /// </summary>
    public ItemSlot? UpgradeMatItemSlot { get; private set; }

    /// <summary>The forge.</summary>
    Steps StartStep9_C()
    {
        // Slot 0 of each hero is tried in the order of the list. If the first hero has nothing
        // there, the second a weapon at its highest level and the third one below it, the third is
        // taken.
        yield return Half;
        UpgradeItemSlot = User.m_listAdvInfo.Select(hero => hero.GetItemSlot(0)).FirstOrDefault(weapon => weapon is not null && !weapon.IsMaxLvl())
            ?? User.GetItemSlotByItemId(FirstHammer);
        UpgradeMatItemSlot = User.GetItemSlotByItemId(Whetstone);
        // Without both things the lesson can't be shown. It is reported as done instead of given
        // up, so that it counts as over.
        if (UpgradeItemSlot is null || UpgradeMatItemSlot is null)
        {
            Report(eTUTORIAL_FLAG.eEQUIP_UPGRADE);
            yield break;
        }
        yield return Chat(1);
        yield return TouchHouse(Hub.MainBackUI.btnForge.Pose);
        yield return GoTo(eFORGE);
        ForgeUISet forge = Hub.ForgeUI;
        // The figure is away while the scene is told and comes back afterwards in its idle
        // animation.
        forge.SkeletonObj.Object.Active = false;
        yield return Half;
        yield return Chat(2, 0.1f);
        forge.SkeletonObj.Object.Active = true;
        forge.SkeletonObj.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true, false);
        // Touch reads the position of what it is given, so a row that isn't there has to end the
        // lesson first.
        if (forge.RowOf(UpgradeItemSlot).Alive() is not { } thing)
        {
            Report(eTUTORIAL_FLAG.eEQUIP_UPGRADE);
            yield break;
        }
        yield return Half;
        yield return Touch(thing, 100, 100);
        // The touch landed on the guide and not on the row, so the item is opened from here. The
        // same holds for the calls after the other touches.
        forge.LoadRightItemInfo(UpgradeItemSlot, true);
        yield return Moment;
        yield return Touch(forge.UIItemInfoRight.btnUpgrade.Get<TouchBox>()!, 100, 100);
        forge.LoadForgeMenu(ForgeUISet.eTYPE.eEQUIP_UPGRADE, UpgradeItemSlot);
        yield return Moment;
        yield return Chat(3);
        // The row of the material is looked up only after the upgrade menu has been loaded.
        if (forge.RowOf(UpgradeMatItemSlot).Alive() is not { } stone)
        {
            Report(eTUTORIAL_FLAG.eEQUIP_UPGRADE);
            yield break;
        }
        yield return Touch(stone, 100, 100);
        UIForgeItemUpgrade panel = forge.UIForgeEquipUpgrade;
        panel.LoadMaterialItem(UpgradeMatItemSlot);
        yield return Wait.Game(1);
        yield return Touch(panel.btnForgeUpgradeEquip, 200, 80);
        panel.Upgrade();
        // The half second lets the request show itself as waiting; asked at once, Answer could
        // find nothing to wait for.
        yield return Answer(0.5f);
        yield return Moment;
        AnimationUpgrade result = forge.AniEquipUpgrade;
        if (!result.IsShown)
        {
            Report(eTUTORIAL_FLAG.eEQUIP_UPGRADE); // the player lacks the gold, say, and comes back without a guide
            yield break;
        }
        // The closing words come only when the animation has run to its end.
        while (!result.IsEndAni)
            yield return Wait.Frame;
        yield return Moment;
        yield return Chat(4, 0.5f);
        Report(eTUTORIAL_FLAG.eEQUIP_UPGRADE);
    }

    /// <summary>The board with the favours that people ask for.</summary>
    Steps StartStep10_C()
    {
        yield return Half;
        yield return Chat(1);
        yield return Touch(Hub.MainUI.btnQuest, 100, 100);
        yield return GoTo(eQUEST);
        yield return Moment;
        yield return Chat(2, 0.1f);
        Hub.QuestUI.StartAni();
        yield return Half;
        Report(eTUTORIAL_FLAG.eQUEST);
        // This is set as soon as the report is on its way; the lesson doesn't wait for the answer.
        Hub.eOpenPackageType = TabPackage.eTYPE.eWELCOME;
    }

    /// <summary>The special store.</summary>
    Steps StartStep11_C()
    {
        yield return Half;
        yield return Chat(1);
        yield return TouchHouse(Hub.MainBackUI.btnSpecialShop.Pose);
        // No GoTo here, for the answer opens the store. Opened watches for it and gives up after
        // more than 30 idle frames in a row.
        new WebMassage.SPECIAL_SHOP_LOAD(true).Send();
        yield return Opened(Hub.IsStoreActive);
        yield return Half;
        yield return Chat(2, 0.1f);
        Hub.StoreUI.StartAni2();
        yield return Half;
        Report(eTUTORIAL_FLAG.eSPECIAL_STORE);
    }

    /// <summary>The merchant who comes by after a battle.</summary>
    Steps StartStep13_C()
    {
        UI_Reward result = Hub.UICamPanel!.m_Reward;
        yield return Run(WholeResult(result));
        // Without a merchant there is nothing to point at. Hiding the guide ends the lesson, so
        // the steps below are for an open shop only.
        if (!result.RewardDetailInfo.isShopOpen)
            Hide();
        yield return Half;
        yield return Popups();
        yield return Chat(1);
        yield return Touch(result.RewardDetailInfo.BtnShop, 80, 80);
        result.LoadStageShop(false);
        Hide();
    }

    /// <summary>The end of a floor, of which the player may still have to be told. The first one opens the errands, the next one the arena.</summary>
    Steps StartStep16_C(bool isFloorClearPopup)
    {
        yield return Half;
        // The floor is kept in a local, because the id it was found by is set back to 0 below,
        // before the errands or the arena are chosen.
        if (WorldMapManager.Instance.GetFloor(User.FirstClearFloorId) is not { } floor)
        {
            Hide();
            yield break;
        }
        if (isFloorClearPopup)
        {
            TextManager texts = TextManager.Instance;
            // Whole division turns the id into the floor's number: 101 gives 1 and 201 gives 2.
            Hub.ShowLevelUpPopup(texts.GetClientInternalText("CODE_1"),
                texts.GetClientText("CODE_566", $"{floor.Id / 100}", texts.GetClientText($"LVL_{floor.lvl}")),
                texts.GetClientText("CODE_1328", User.FloorClearPerAllUser));
            SoundManager.PlayUi("se_achievement");
        }
        (User.FirstClearFloorId, User.FloorClearPerAllUser) = (0, "");
        if (Hub.MainMenuState == eLOBBY) // from the map the way leads to the town first
        {
            if (floor.Id == 101)
                yield return Run(ShowErrands());
            else if (floor.Id == 201)
                yield return Run(ShowArena());
        }
        // Other floors come straight here. After the errands this is what removes the guide, since
        // their report leaves it standing.
        Hide();
    }

    /// <summary>
    /// Runs within lesson 16, as ShowArena does. That one uses the scenes 1 to 3, two of them
    /// through OpenDungeon, so the errands have number 4.
    /// </summary>
    Steps ShowErrands()
    {
        yield return Popups();
        yield return Half;
        yield return Chat(4);
        yield return TouchHouse(Hub.MainBackUI.btnAgit.Pose);
        yield return GoTo(eAGIT);
        yield return Moment;
        yield return Touch(Hub.AgitUI.tabSupport, 100, 70);
        Hub.AgitUI.ChangeLayout(false, BtnAgitTab.eTYPE.eSUPPORT);
        yield return Moment;
        // The answer doesn't hide the guide here; StartStep16_C does so when this routine returns.
        Report(eTUTORIAL_FLAG.eSUPPORT, bEndTutorial: false);
    }

    /// <summary>
    /// Reaches the arena through the dungeon menu, then goes one menu further to the defence before
    /// it reports.
    /// </summary>
    Steps ShowArena()
    {
        yield return Popups();
        yield return Run(OpenDungeon(Hub.DungeonUI.btnArena, new WebMassage.ENTER_ARENA_LOBBY(), Hub.IsArenaActive));
        yield return Touch(Hub.ArenaUI.btnDefenseSetting, 150, 80);
        yield return GoTo(eARENA_DEFENSE_SETTING);
        yield return Moment;
        yield return Chat(3);
        Report(eTUTORIAL_FLAG.eENTER_ARENA);
    }

    /// <summary>A fissure that has opened during a battle.</summary>
    Steps StartStep18_C()
    {
        // Needs the battle's panel to exist, for the result is read from it without a check.
        UI_Reward result = Hub.UICamPanel!.m_Reward;
        yield return Run(WholeResult(result));
        if (!result.IsFDOpen)
            Hide();
        yield return Half;
        yield return Popups();
        yield return Chat(1);
        yield return Touch(result.btnFDShortcut, 80, 80);
        // Does what the button does by calling its action directly, and then hides the guide
        // without a report.
        result.btnFDShortcut.Action();
        Hide();
    }

    /// <summary>The dungeons of the week.</summary>
    Steps StartStep19_C() => ShowDungeon(Hub.DungeonUI.btnWD, new WebMassage.ENTER_WD_LOBBY(), Hub.IsWDActive, eTUTORIAL_FLAG.eENTER_WD);

    /// <summary>The tower.</summary>
    Steps StartStep20_C() => ShowDungeon(Hub.DungeonUI.btnHT, new WebMassage.ENTER_HT_LOBBY(), Hub.IsHTActive, eTUTORIAL_FLAG.eENTER_HT);

    /// <summary>
    /// The packet is made when the lesson begins, but sent only after the player has touched the
    /// door. The flag is reported when the menu is open and its scene told.
    /// </summary>
    Steps ShowDungeon(BtnDungeonSelect door, PacketBase lobby, Func<bool> isOpen, eTUTORIAL_FLAG done)
    {
        yield return Run(OpenDungeon(door, lobby, isOpen));
        Report(done);
    }

    /// <summary>
    /// Shared by the lessons 16, 19 and 20. Chat goes by Step, so the same numbers 1 and 2 give
    /// each of them its own words.
    /// </summary>
    Steps OpenDungeon(BtnDungeonSelect door, PacketBase lobby, Func<bool> isOpen)
    {
        yield return Half;
        yield return Chat(1);
        yield return TouchHouse(Hub.MainBackUI.btnDungeon.Pose);
        yield return GoTo(eDUNGEON);
        yield return Moment;
        yield return Touch(door, 100, 100);
        lobby.Send();
        yield return Opened(isOpen);
        yield return Wait.Game(1.5f);
        yield return Chat(2);
    }

    /// <summary>The way down.</summary>
    Steps StartStep21_C()
    {
        yield return Half;
        yield return Chat(1);
        yield return TouchHouse(Hub.MainBackUI.btnDescentDungeon.Pose);
        // The answer to this opens the menu, so the lesson waits for the menu itself and then a
        // little longer before the talk.
        new WebMassage.ENTER_DD_LOBBY().Send();
        yield return Opened(Hub.IsDDActive);
        yield return Wait.Game(0.8f);
        yield return Chat(2, 0.1f);
        Hub.DescentDungeonUI.StartAni();
        Report(eTUTORIAL_FLAG.eENTER_DD);
    }

    /// <summary>The guilds.</summary>
    Steps StartStep22_C()
    {
        yield return Moment;
        yield return Chat(1);
        // Nothing is pointed at in this lesson: one scene is told, and then it is over.
        Report(eTUTORIAL_FLAG.eENTER_GUILD);
    }

    /// <summary>The fissures, which need no words.</summary>
    Steps StartStep23_C()
    {
        yield return Half;
        Report(eTUTORIAL_FLAG.eENTER_FD);
    }
}
