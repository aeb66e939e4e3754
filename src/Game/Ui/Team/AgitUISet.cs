using System.Collections;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The heroes' base: heroes, teams, leader and support.</summary>
[Screen("ui_agit")]
[Menu(eAGIT, "CODE_7", Help = UIHelpDialog.eTYPE.eAGIT)]
[Menu(eADV_INFO, "CODE_11", Help = UIHelpDialog.eTYPE.eAGIT, HelpPage = 2)]
[Menu(eBATTLE_SETTING, "CODE_458", Help = UIHelpDialog.eTYPE.eBATTLE_SETTING)]
[Menu(eARENA_DEFENSE_SETTING, "CODE_933", Help = UIHelpDialog.eTYPE.eDUNGEON, HelpPage = 4)]
public sealed partial class AgitUISet : UnbuiltScreen, IMenu
{
    public BtnAgitTab.eTYPE tabType { get; private set; } = BtnAgitTab.eTYPE.eADV_LIST;

    /// <summary>The mode of battle for which a team is put together.</summary>
    public BattleModeBase.eMODE type { get; private set; }

    /// <summary>The hero to show next.</summary>
    public AdvInfo? loadAdvInfo { get; set; }

    public BtnInGameStart btnStart { get; } = new();
    public UIAdvList UIAdvList { get; } = new();
    public UIAdvView UIAdvView { get; } = new();
    public UIAdvInfo UIAdvInfo { get; } = new();
    public UIAdvTransInfo UIAdvTransInfo { get; } = new();
    public UIAdvTrainingInfo UIAdvTrainingInfo { get; } = new();
    public UIAdvSkillInfo UIAdvSkillInfo { get; } = new();
    public AnimationAdvTrans AnimationAdvTrans { get; } = new();
    public UIMasterInfo UIMasterInfo { get; } = new();
    public UIAgitSupport UISupport { get; } = new();
    public UITeamInfo UITeamInfo { get; } = new();

    /// <summary>Opens it on a tab, or for a mode of battle with the team in it and the way in.</summary>
    public void Init(BattleModeBase.eMODE type, BtnAgitTab.eTYPE tabType) => (this.type, this.tabType) = (type, tabType);

    public void ChangeLayout(bool isInit, BtnAgitTab.eTYPE tabType, Hashtable? hash) => this.tabType = tabType;

    public void StartAni() { }

    /// <summary>The badges of the hero's tabs, and those of the leaders and errands.</summary>
    public void LoadAdvUpdate() { }

    public void LoadAgitUpdate() { }

    /// <summary>How many heroes there are, and room for how many.</summary>
    public void LoadAdvCount() { }

    /// <summary>How full the bag is, where it is open.</summary>
    public void LoadInvenCount() { }

    /// <summary>A tab for a new team.</summary>
    public void AddTeamTab() { }

    /// <summary>Marks the tab of the team that is shown.</summary>
    public void SelectTeamTab() { }

    public void CloseSkillUpgrade() { }

    public void LoadOpenInven() { }

    public bool IsAdvListActive() => false;

    public bool IsMasterInfoActive() => false;

    public bool IsTeamInfoActive() => false;

    public bool IsAgitSkillUpgradeActive() => false;

    /// <summary>The team on the screen is another one than the stored.</summary>
    public bool IsSaveTeam() => false;

    public void SaveTeam(int changeTeamId) { }
}
