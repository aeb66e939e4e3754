/*
 * Draws one quest as a card with its floor, rewards and buttons, and flips the card when the quest
 * is replaced. SetQuestInfo paints everything at once, while RefreshAni stores the quest first and
 * lets Turn paint it halfway round. During the first half userQuestInfo is therefore ahead of what
 * is seen, and IsEndInitAni stays false until the flip is over. BtnQuest takes the quest from its
 * box at the moment of the click, and a paid refresh comes back to the box through RefreshAni.
 * AniQuestRefresh is a separate endless spin.
 */
namespace Cairnwake.Game;

/// <summary>A note on the quest board.</summary>
public sealed class UIQuestBox : Component
{
    /// <summary>
    /// Time for each half of the flip, so 0.4 for the whole of it.
    /// </summary>
    const float HalfTurn = 0.2f;

    /// <summary>
    /// Ordered by floor number from 1: floor 1 gives QuestForest_01 and floor 7 gives
    /// QuestValley_01. Badges follows the floor's lvl in the same way.
    /// </summary>
    static readonly string[] Views = ["Forest", "Desert", "Volcano", "IceMountain", "SkyCity", "Fort", "Valley"];
    static readonly string[] Badges = ["Badge_Easy", "Badge_Hard", "Badge_Chaos"];

    [FromLayout] public Label labelTitle, labelFloorName, labelStageNum, labelText, labelLvl;
    [FromLayout] public Picture bgFloor, iconLvl, iconChar, iconQuest, iconClear;
    [FromLayout] public UIItemIcon[] uiItemIcon;
    [FromLayout] public BtnQuest btnReward, btnShortcut, btnRefresh;
    [FromLayout] public BtnHelp btnHelp;

    public UserQuestInfo? userQuestInfo { get; private set; }

    public QuestInfo? questInfo => userQuestInfo?.QuestInfo;

    /// <summary>False while the note turns to its next quest.</summary>
    public bool IsEndInitAni { get; private set; } = true;

    /// <summary>One that was closed while it turned lies flat again.</summary>
    protected override void Enabled()
    {
        // A flag still false means that Turn was cut off, perhaps before it painted. So the quest
        // is painted here, and the flag is raised because that routine won't do it any more.
        if (IsEndInitAni)
            return;
        ResetRotation();
        SetQuestInfo(userQuestInfo);
        IsEndInitAni = true;
    }

    public void SetQuestInfo(UserQuestInfo? userQuestInfo)
    {
        // Stored even when it is null or has no QuestInfo; in that case nothing is redrawn.
        this.userQuestInfo = userQuestInfo;
        if (userQuestInfo is null || questInfo is not { } quest)
            return;
        TextManager texts = TextManager.Instance;
        labelTitle.Text = quest.Name();
        // Shows the last two digits of the stage id, so 1203 reads as 3.
        labelStageNum.Text = $"{texts.GetClientText("CODE_13")} {quest.m_nStageID % 100}";
        labelText.Text = userQuestInfo.Desc();
        // Type 1 gives eQUEST_1, type 2 the value after it, so both enums have to keep the same
        // order.
        btnHelp.type = UIHelpDialog.eTYPE.eQUEST_1 + (int)quest.m_Type - 1;
        FloorInfo? floor = WorldMapManager.Instance.GetFloor(quest.m_nFloorID);
        if (floor is not null)
            ShowFloor(floor);
        ShowObject(quest, quest.PictureOn(floor?.FloorNumber ?? 0));
        // Each icon slot reads a reward at its own index, so both reward arrays must be at least
        // as long as uiItemIcon.
        for (int i = 0; i < uiItemIcon.Length; i++)
            uiItemIcon[i].SetIcon(quest.m_RewardType[i], quest.m_RewardVal[i]);

        // Three looks: an unfinished quest shows shortcut and refresh, a finished one an open
        // reward button, and one already rewarded a locked reward button with the clear mark.
        bool isDone = userQuestInfo.IsCompletePossible(), isOver = userQuestInfo.IsComplete;
        iconClear.Object.Active = isOver;
        btnReward.Object.Active = isDone || isOver;
        btnShortcut.Object.Active = btnRefresh.Object.Active = !isDone && !isOver;
        btnReward.SetLock(isOver);
    }

    void ShowFloor(FloorInfo floor)
    {
        labelFloorName.Text = floor.GetFloorName();
        labelLvl.Text = TextManager.Instance.GetClientText($"LVL_{floor.lvl}");
        if (floor.FloorNumber >= 1 && floor.FloorNumber <= Views.Length)
            bgFloor.Image = $"Quest{Views[floor.FloorNumber - 1]}_01";
        if (floor.lvl >= 1 && floor.lvl <= Badges.Length)
            iconLvl.Image = Badges[floor.lvl - 1];
    }

    /// <summary>What it is about: a thing, or somebody's face.</summary>
    void ShowObject(QuestInfo quest, string? picture)
    {
        // With no picture the character's face takes its place, and a character id of 0 gives an
        // empty image name.
        iconQuest.Object.Active = picture is not null;
        iconChar.Object.Active = picture is null;
        if (picture is not null)
            iconQuest.Image = picture;
        else
            iconChar.Image = quest.m_nCharID == 0 ? "" : CharacterInfoManager.Instance.GetResourceName(quest.m_nCharID);
    }

    public void ResetRotation()
    {
        // Moves are stopped before the angles are cleared, or a running turn would go on changing
        // them.
        Pose.StopMoves();
        Pose.Angles = default;
    }

    /// <summary>Turns the note round to another quest.</summary>
    public void RefreshAni(UserQuestInfo? userQuestInfo)
    {
        ResetRotation();
        this.userQuestInfo = userQuestInfo;
        Run(Turn());
    }

    Steps Turn()
    {
        IsEndInitAni = false;
        // At 90 degrees the card stands edge on, which hides the change of content made after the
        // wait.
        Pose.TurnTo(new Vector3(0, 90, 0), HalfTurn, Curve.Linear);
        SoundManager.PlayUi("se_refresh_wind");
        yield return Wait.Game(HalfTurn);
        SetQuestInfo(userQuestInfo);
        Pose.TurnTo(default(Vector3), HalfTurn, Curve.Linear);
        yield return Wait.Game(HalfTurn);
        yield return Wait.Frame;
        IsEndInitAni = true;
    }
}

/// <summary>A note's button: pays for another quest, leads to where this one is done, or takes what it brings.</summary>
public sealed class BtnQuest : Component
{
    public enum eTYPE { eREFRESH, eSHORTCUT, eREWARD }

    public eTYPE btnType;

    [FromLayout] public UIQuestBox uiQuestBox;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (uiQuestBox.userQuestInfo is not { QuestInfo: { } row } quest)
            return;
        TextManager texts = TextManager.Instance;
        switch (btnType)
        {
            // A button whose condition fails matches no case, so the click ends with the sound
            // alone.
            case eTYPE.eREWARD when quest.IsCompletePossible():
                new WebMassage.CLEAR_QUEST(quest).Then(this, answer => UIManager.Instance.ShowRewards(answer, "CODE_548")).Send();
                break;
            case eTYPE.eSHORTCUT when !quest.IsComplete:
                UIManager.Instance.GoToStage(row.m_nStageID);
                break;
            case eTYPE.eREFRESH:
                // The request is made only in the callback given to AskToPay. RefreshAni gets the
                // same quest object that was clicked, so the object must hold its new quest by the
                // time the answer arrives.
                DialogManager.AskToPay(texts.GetClientText("CODE_406"), ePAY_TYPE.eCASH_STONE, quest.InitPrice(), UIDialogBtn.eBTN_TYPE.eREFRESH_QUEST,
                    () => new WebMassage.REFRESH_QUEST(quest).Then(uiQuestBox, _ => uiQuestBox.RefreshAni(quest)), texts.GetClientText("CODE_493"));
                break;
        }
    }
}

/// <summary>Turns for ever, with a pause before each round.</summary>
public sealed class AniQuestRefresh : Component
{
    public float RotateTime = 1, DelayTime = 2, Rotation = 360;

    protected override void Enabled()
    {
        Pose.StopMoves();
        Pose.Angles = default;
        Run(Turn());
    }

    Steps Turn()
    {
        while (true)
        {
            yield return Wait.Game(DelayTime);
            // TurnTo aims at an absolute angle, so without going back to 0 the second round would
            // turn from 360 to 360 and show nothing.
            Pose.Angles = default;
            Pose.TurnTo(Rotation, RotateTime, Curve.Linear);
            yield return Wait.Game(RotateTime);
        }
    }
}
