/*
 * Runs the guide's first lessons as coroutines, one StartStepN_C for each. A lesson mostly goes in
 * turns: Chat tells something, Touch or TouchHouse points at something and waits, and then the
 * code itself does what the touched thing stands for, such as opening a screen, sending a request
 * or closing a dialog. Most end with Report and the flag of the lesson, also where there turns out
 * to be nothing to teach. The order matters, because each step needs the screen or the answer of
 * the one before.
 */
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;
using static Cairnwake.Game.UserInfo;

namespace Cairnwake.Game;

/// <summary>The lessons of the first hours: a first hire, a team, gear, and a free draw in the store.</summary>
public sealed partial class MainMenuTutorial
{
    const int FirstHire = 16, FirstStage = 10101, WatchedAchievement = 555, FreeDraw = 102;

    /// <summary>The journey, and the team for its first stage.</summary>
    Steps StartStep1_C()
    {
        yield return Half;
        yield return Chat(1);
        yield return TouchHouse(Hub.MainBackUI.btnAdventure);
        yield return Run(TellStory());
        yield return GoTo(eFLOOR);
        yield return Moment;
        UI_StageSelect_Button[] stages = Hub.FloorSelectUI.btnStage;
        // Only a stage that is just being unlocked has to be waited for. If none is, the guide
        // points at the first stage at once.
        if (Array.Find(stages, stage => stage.IsUnLockAni).Alive() is { } opening)
        {
            while (opening.IsUnLockAni)
                yield return Wait.Frame;
            yield return Moment;
        }
        yield return Touch(stages[0], 100, 100);
        // The details are loaded here by the stage's number and not by the button, so the first
        // button has to be the one of this stage.
        Hub.LoadStageInfo(WorldMapManager.Instance.GetStageInfo(FirstStage)!);
        yield return Half;
        yield return Touch(Hub.UIStageInfo.btnStageReady, 300, 80);

        StageGoal goal = new(WorldMapManager.Instance.GetStageInfo(FirstStage)!);
        // The team is emptied before its screen opens, so that the loop below finds free places. A
        // goal without a team is passed over.
        goal.Team?.ClearMemberInfo();
        yield return GoTo(eBATTLE_SETTING, new TeamArgs(goal));
        yield return Wait.Game(1);
        yield return Chat(2);
        UITeamInfo team = Hub.AgitUI.UITeamInfo;
        UIAdvList heroes = Hub.AgitUI.UIAdvList;
        // Copied before the loop, since the list may change during the waits while heroes are
        // placed. With fewer than four heroes the loop is just shorter.
        foreach (AdvInfo hero in heroes.Listed.Take(4).ToList())
        {
            // Asked anew for each hero, after the one before has been placed. Each hero takes two
            // touches, first the place and then the face.
            int place = team.FreePlaceFor(hero);
            yield return Touch(team.imgFoothold[place].bgEffect, 124, 90);
            team.AllocateAdv(place);
            yield return Moment;
            if (heroes.GetFace(hero).Alive() is { } face)
                yield return Touch(face, 80, 80);
            team.VisibleCheck(hero);
            yield return Moment;
        }
        yield return Chat(3);
        Report(eTUTORIAL_FLAG.eTEAM_SETTING);
    }

    /// <summary>Why there is a journey at all, once for each player.</summary>
    Steps TellStory()
    {
        const string Told = "showSynopsis2";
        if (OptionManager.Instance.GetBoolPrefs(Told, false, true))
            yield break;
        // Saved before the story is shown, so that it does not come again even if the game is
        // closed in the middle.
        OptionManager.Instance.Save(Told, true, true);
        Hub.ShowSynopsis(UI_Synopsis.eTYPE.eSCENARIO_1);
        TakeTouches(false); // it can be skipped
        yield return Moment;
        while (!Hub.UISynopsis.IsEndAni)
            yield return Wait.Frame;
        TakeTouches(true);
        // The achievement counts only if the story was seen whole and can still progress; after a
        // skip the lesson goes on without sending anything.
        if (!Hub.UISynopsis.IsAllSee || !User.IsProgressableAchieve(WatchedAchievement))
            yield break;
        new WebMassage.ADD_ACHIEVEMENT_VAL(WatchedAchievement, 1).Send();
        yield return Answer(0.1f);
    }

    /// <summary>Home from a battle, because something new waits there.</summary>
    Steps StartStep2_C()
    {
        UI_Reward result = Hub.UICamPanel!.m_Reward;
        BtnReward home = result.RewardDetailInfo.btnStageHome;
        yield return Wait.Frame;
        result.RewardDetailInfo.LeaveOnly(home); // before anybody sees the others lit
        yield return Run(WholeResult(result));
        yield return Popups();
        yield return Touch(home, 80, 80);
        // Checked again after the long waits, in which the button may have gone or been hidden.
        // The guide hides itself either way.
        if (home != null && home.IsShown)
            home.Excute(BtnReward.eBTN_TYPE.eHOME);
        Hide();
    }

    /// <summary>Until all is shown. No other battle begins by itself under the guide.</summary>
    static Steps WholeResult(UI_Reward result)
    {
        PlayManager.Instance.autoSetting.Init();
        while (!result.IsEndAnimation)
            yield return Wait.Frame;
    }

    /// <summary>Gear for a hero.</summary>
    Steps StartStep3_C()
    {
        yield return Half;
        yield return Chat(1);
        yield return TouchHouse(Hub.MainBackUI.btnAgit.Pose);
        yield return GoTo(eAGIT);
        yield return Moment;
        yield return Chat(2);
        // The first hero that can be equipped is taken, or else the first of all. The list must
        // not be empty, or the index throws.
        AdvInfo hero = User.m_listAdvInfo.Find(hero => hero.IsEquipAble()) ?? User.m_listAdvInfo[0];
        AgitUISet home = Hub.AgitUI;
        if (home.UIAgitAdvList.GetFace(hero).Alive() is { } face)
            yield return Touch(face, 80, 80);
        yield return GoTo(eADV_INFO, new HeroArgs(hero));
        yield return Moment;
        yield return Touch(home.UIAdvInfo.equipSlot[0], 80, 80);
        home.LoadItemInven(ItemInfo.eEQUIP_TYPE.eWEAPON, 1);
        yield return Moment;
        BtnEquipAuto putOn = home.UIAgitEquipInven.btnEquipAuto;
        yield return Touch(putOn, 130, 70);
        putOn.AutoEquip();
        yield return Answer(0.3f);
        // Waits until the change of power is no longer shown, so that the last talk does not begin
        // over it.
        while (Hub.IsPowerChangeActive())
            yield return Wait.Frame;
        yield return Moment;
        yield return Chat(3);
        Report(eTUTORIAL_FLAG.eEQUIP_ITEM);
    }

    /// <summary>A fourth hero.</summary>
    Steps StartStep5_C()
    {
        yield return Half;
        // If the hire is not open, there is nothing to teach. The flag is reported all the same,
        // and the lesson ends before anything is said.
        if (User.AdvEMPLStatus(FirstHire) != (int)UserPubInfo.eEMPL_STATE.eEMPL_ABLE)
        {
            Report(eTUTORIAL_FLAG.eFIRST_EMPL);
            yield break;
        }
        yield return Chat(1);
        yield return TouchHouse(Hub.MainBackUI.btnPub.Pose);
        yield return GoTo(ePUB);
        yield return Moment;
        yield return Chat(2, 0.1f);
        PubUISet tavern = Hub.PubUI;
        tavern.StartAni();
        yield return Moment;
        yield return Touch(tavern.btnEmpl, 130, 80);
        tavern.Hire().Send();
        yield return Answer(0.5f);
        // The status is read again after the answer, because only that tells whether the hire went
        // through.
        if (User.AdvEMPLStatus(FirstHire) != (int)UserPubInfo.eEMPL_STATE.eEMPL)
        {
            Report(eTUTORIAL_FLAG.eFIRST_EMPL); // refused, and it would be again
            yield break;
        }
        yield return Wait.Game(1.5f);
        ScreenManager screen = ScreenManager.Instance;
        // The whole screen takes the touch here, so the player may tap anywhere to close the
        // dialog.
        yield return Run(EnableTouch_C(default, screen.InGameWidth, screen.InGameHeight));
        Hub.CloseDialog();
        yield return Moment;
        tavern.InitAni();
        yield return Chat(3, 0.1f);
        tavern.StartAni();
        yield return Half;
        // Reported before the end with bEndTutorial off, because the guide is still needed for the
        // popups, the return button and the way to the lobby.
        Report(eTUTORIAL_FLAG.eFIRST_EMPL, bEndTutorial: false);
        yield return Answer(0.3f);
        yield return Popups();
        yield return Touch(Hub.TopbarUI.btnReturn, 80, 80);
        yield return GoTo(eLOBBY);
    }

    /// <summary>Something from the store that costs nothing.</summary>
    Steps StartStep7_C()
    {
        StoreUISet store = Hub.StoreUI;
        // Goods that are missing or no longer free end the lesson, but the store's StartAni is
        // still called and the flag reported.
        if (ShopManager.Instance.GetShopInfo(FreeDraw) is not { } goods || !User.IsShopFreeBuyAble(goods))
        {
            store.StartAni();
            yield return Half;
            Report(eTUTORIAL_FLAG.eSTORE_PICK);
            yield break;
        }
        yield return Half;
        yield return Chat(1, 0.1f);
        store.StartAni();
        yield return Half;
        yield return Touch(store.btnEquipPick1, 200, 200);
        Hub.LoadBuyDialog(goods, true, false, false);
        yield return Moment;
        yield return Touch(Hub.UIBuyDialog.Object.GetBelow<BtnBuy>()!, 100, 80);
        Hub.CloseDialog();
        // Sent by the guide and marked as free; the answer is awaited before the box is looked at.
        Hub.Purchase(FreeDraw, isFree: true).Send();
        yield return Answer(0.5f);
        yield return Moment;

        UIBuyBoxEvent box = Hub.UIBuyEquipEvent;
        yield return Opened(() => box.IsClick);
        yield return Wait.Game(1.5f);
        yield return Run(EnableTouch_C(Pose.Position, 200, 200));
        // The animation runs on the box and not on the guide, which only waits for its end before
        // it points at the first box.
        yield return box.Run(box.StartBoxAnimation());
        yield return Wait.Game(1);
        yield return Touch(box.btnBuyBox[0], 100, 100);
        box.AllOpen();
        yield return Wait.Game(1);
        yield return Touch(box.btnExit, 200, 80);
        Hub.CloseBuyEquipEvent();
        store.InitAni();
        yield return Moment;
        yield return Chat(2, 0.1f);
        store.StartAni();
        yield return Half;
        Report(eTUTORIAL_FLAG.eSTORE_PICK);
    }
}
