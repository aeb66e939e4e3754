using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The board with today's quests, each on a note of its own.</summary>
[Screen("ui_quest", ScreenPlace.Town)]
[Menu(eQUEST, "CODE_9", Help = UIHelpDialog.eTYPE.eTODAY_QUEST)]
public sealed class QuestUISet : AccountView, IMenu
{
    [FromLayout] public Label labelTitle;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;
    [FromLayout] public UIQuestBox[] uiQuestBox;
    [FromLayout] public ScrollArea panelList;
    [FromLayout] Greeter greeter;

    protected override void Started() => UtilFunc.SetTitle(labelTitle, iconTitleLeft, iconTitleRight, 15, true);

    public void InitAni() => greeter.Object.Active = false;

    /// <summary>A note that turns has its new quest at the end.</summary>
    protected override void Hear(News news)
    {
        foreach (UIQuestBox note in uiQuestBox.Where(note => note.IsEndInitAni))
            note.SetQuestInfo(note.userQuestInfo);
    }

    /// <summary>What is done stands first. There are only so many notes.</summary>
    [Sample]
    public void LoadList()
    {
        List<UserQuestInfo> quests = [.. UserInfo.Instance.m_listQuestInfo.OrderBy(quest => !quest.IsCompletePossible()).ThenBy(quest => quest.questId)];
        uiQuestBox.Fill(quests, (note, quest) => note.SetQuestInfo(quest));
        panelList.Reset();
    }

    public void StartAni() => greeter.Appear();

    public void Open(Visit visit)
    {
        InitAni();
        LoadList();
        if (!UIManager.Instance.IsMainTutorialActive())
            StartAni();
    }

    public void BeginDay() => LoadList();

    public bool IsKept(Visit visit) => visit.From is eFLOOR or eSTORE or eBATTLE_SETTING or eVIEW_USER_INFO;
}
