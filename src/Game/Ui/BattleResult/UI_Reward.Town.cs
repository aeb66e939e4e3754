/*
 * Moves between the battle result and the screens of the town that open over it. Hub.MainMenuState
 * holds which one is open: the Load methods set it, and StepBack reads it to decide what to close
 * and where to go. IsReturn tells a Load method that the player comes back to a screen opened
 * earlier, which is then refreshed and not set up anew. The town's screens belong to the hub and
 * are moved under the result before they are shown.
 */
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

public sealed partial class UI_Reward
{
    UI_Reward_Shop? rewardShop;

    /// <summary>Made when a merchant first comes by.</summary>
    public UI_Reward_Shop RewardShop
    {
        get
        {
            // Made once and kept inactive, so asking for the property does not open the shop;
            // LoadStageShop does that.
            if (rewardShop != null)
                return rewardShop;
            rewardShop = UIManager.Make<UI_Reward_Shop>("MainMenu", "RewardShop");
            rewardShop.Object.SetParent(Object, false);
            rewardShop.Object.Active = false;
            return rewardShop;
        }
    }

    // Each opens a screen of the town over the result, or comes back to it.

    /// <summary>The team for the next stage.</summary>
    public void LoadBattleSetting(bool IsReturn)
    {
        Hub.CloseStageInfo();
        HideResult();
        Bring(Hub.AgitUI);
        Bring(Hub.TopbarUI);
        // The store is moved along but kept hidden, so that it already lies over the result when
        // it is opened from here.
        Bring(Hub.StoreUI);
        Hub.StoreUI.Object.Active = false;
        Hub.AgitUI.Object.Active = true;
        Hub.MainMenuState = eBATTLE_SETTING;
        Hub.TopbarUI.Object.Active = true;
        if (IsReturn)
        {
            GoOn(eBATTLE_SETTING);
        }
        else
        {
            // Read after CloseStageInfo has run above, so stageInfo has to outlast the closing of
            // its window.
            Hub.AgitUI.Init(new StageGoal(Hub.UIStageInfo.stageInfo!));
            Hub.TopbarUI.OffReturnBtn();
        }
        ShowMenu(eBATTLE_SETTING, IsReturn);
    }

    public void LoadAdvInfo(bool IsReturn)
    {
        // Neither hides the result nor moves the screens under it; that must have been done
        // already, as LoadBattleSetting does.
        Hub.TopbarUI.Object.Active = Hub.AgitUI.Object.Active = true;
        Hub.MainMenuState = eADV_INFO;
        if (IsReturn)
        {
            GoOn(eADV_INFO);
            Hub.AgitUI.UIAdvView.ActiveSetEffect();
        }
        ShowMenu(eADV_INFO, IsReturn);
    }

    /// <summary>Only the store leads back, and the team is still the one that is put together.</summary>
    static void GoOn(UIManager.eMAINMENU_STATE menu)
    {
        Hub.AgitUI.Refresh(new Visit(menu, eSTORE, null));
        Hub.AgitUI.CatchUp();
    }

    void ShowMenu(UIManager.eMAINMENU_STATE menu, bool isReturn)
    {
        Hub.TopbarUI.Load(true);
        // The list may be open from before, so it is loaded again to match the menu now shown.
        if (Hub.AgitUI.IsAdvListActive())
            Hub.AgitUI.UIAdvList.LoadAdvList(false);
        Hub.PrevMenuObject = Hub.AgitUI.Object;
        Hub.ShowTitle(menu, isReturn);
    }

    /// <summary>The wandering merchant.</summary>
    public void LoadStageShop(bool IsReturn)
    {
        HideResult();
        Hub.MainMenuState = eSTAGE_STORE;
        Bring(Hub.TopbarUI);
        Bring(Hub.StoreUI);
        Hub.StoreUI.Object.Active = false;
        Hub.TopbarUI.Object.Active = true;
        Hub.TopbarUI.Load(true);
        Hub.TopbarUI.LoadMat(ePAY_TYPE.eDARK_TOKEN);
        RewardShop.Object.Active = true;
        RewardShop.StartAni();
        // Must stay before OnReturnBtn, which would otherwise have its button taken away again.
        if (!IsReturn)
            Hub.TopbarUI.OffReturnBtn();
        Hub.PrevMenuObject = RewardShop.Object;
        Hub.TopbarUI.OnReturnBtn(TextManager.Instance.GetClientText("NPC_3_NICK_NAME"), UIHelpDialog.eTYPE.eADVENTURE, 1, IsReturn);
    }

    void HideResult()
    {
        RewardClear.Object.Active = layoutStage.Object.Active = false;
        Hub.Hide<ChatUISet>();
    }

    /// <summary>Screens of the town stand over the result while they are open there.</summary>
    void Bring(Component screen)
    {
        screen.Object.SetParent(Object, false);
        // The new parent alone would leave the screen with an offset from its old place.
        screen.Pose.Position = default;
    }

    /// <summary>One step back, out of what of the town lies over the result.</summary>
    public void StepBack()
    {
        // The team screen is asked first. If it returns true it has taken the step within itself,
        // and nothing is closed here.
        if (Hub.MainMenuState is eADV_INFO or eBATTLE_SETTING && Hub.AgitUI.StepBack(Hub.MainMenuState))
            return;
        switch (Hub.MainMenuState)
        {
            case eSTORE:
                Hub.StoreUI.Object.Active = false;
                // The store can be entered from several screens, so the hub is asked which one it
                // was. Opened from the wandering merchant, it gives eSTAGE_STORE and the shop is
                // loaded as a return; anything not listed ends at the result.
                switch (Hub.WayBack(eSTORE))
                {
                    case eADV_INFO: LoadAdvInfo(true); break;
                    case eSTAGE_STORE: LoadStageShop(true); break;
                    case eBATTLE_SETTING: LoadBattleSetting(true); break;
                    default: ShowResult(); break;
                }
                break;
            case eBATTLE_SETTING:
                Hub.AgitUI.Leave(eBATTLE_SETTING);
                Hub.CloseStageInfo();
                Hub.AgitUI.Object.Active = false;
                ShowResult();
                break;
            case eSTAGE_STORE:
                RewardShop.Object.Active = false;
                ShowResult();
                break;
        }
    }

    void ShowResult()
    {
        // With this state StepBack finds no case, so a further step back changes nothing here.
        Hub.MainMenuState = eBATTLE_REWARD;
        Hub.TopbarUI.Object.Active = false;
        RewardClear.Object.Active = layoutStage.Object.Active = true;
    }
}
