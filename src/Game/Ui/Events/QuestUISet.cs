using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The board with today's quests.</summary>
[Screen("ui_quest")]
[Menu(eQUEST, "CODE_9", Help = UIHelpDialog.eTYPE.eTODAY_QUEST)]
public sealed class QuestUISet : UnbuiltScreen, IMenu
{
    public void InitAni() { }

    public void LoadList() { }

    public void StartAni() { }

    public void Open(Visit visit)
    {
        InitAni();
        LoadList();
        if (!UIManager.Instance.IsMainTutorialActive())
            StartAni();
    }

    public bool IsKept(Visit visit) => visit.From is eFLOOR or eSTORE or eBATTLE_SETTING or eVIEW_USER_INFO;
}
