using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The rewards of a battle.</summary>
public sealed class UI_Reward : UnbuiltPart
{
    /// <summary>What of it is shown: the stage with what was won, or a shop.</summary>
    [FromLayout] public SceneObject RewardClear, layoutStage, RewardShop;

    public void Init(object? reward) { }

    public void SetActive(bool bActive) => Object.Active = bActive;

    /// <summary>Each opens a screen of the town over the result, or comes back to it.</summary>
    public void LoadAdvInfo(bool IsReturn) { }

    public void LoadStageShop(bool IsReturn) { }

    public void LoadBattleSetting(bool IsReturn) { }

    /// <summary>One step back, out of what of the town lies over the result.</summary>
    public void StepBack()
    {
        UIManager hub = UIManager.Instance;
        switch (hub.MainMenuState)
        {
            case eADV_INFO:
                hub.MainMenuState = eBATTLE_SETTING;
                hub.TopbarUI.Load(true);
                hub.AgitUI.ChangeLayout(false, BtnAgitTab.eTYPE.eTEAM_INFO, null);
                hub.AgitUI.StartAni();
                hub.ShowTitle(eBATTLE_SETTING, true);
                break;
            case eSTORE:
                hub.StoreUI.Object.Active = false;
                if (hub.prevShopState == eADV_INFO)
                    LoadAdvInfo(true);
                else if (hub.prevShopState == eSTAGE_STORE)
                    LoadStageShop(true);
                else if (hub.prevShopState == eBATTLE_SETTING)
                    LoadBattleSetting(true);
                else
                    ShowResult();
                break;
            case eBATTLE_SETTING:
                hub.CloseStageInfo();
                hub.AgitUI.Object.Active = false;
                ShowResult();
                break;
            case eSTAGE_STORE:
                RewardShop.Active = false;
                ShowResult();
                break;
        }
    }

    void ShowResult()
    {
        UIManager.Instance.TopbarUI.Object.Active = false;
        RewardClear.Active = true;
        layoutStage.Active = true;
    }
}
