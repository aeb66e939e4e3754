using static Cairnwake.Game.QuestInfo.eQUEST_TYPE;

namespace Cairnwake.Game;

/// <summary>
/// What the battle asks for: the quest that the player has here, the rule of the day, or how much the scarecrow still has to
/// take. It lights up when that is done.
/// </summary>
public sealed class UI_Battle_QuestView : Component
{
    [FromLayout] public SceneObject CountSet, NormalSet;
    [FromLayout] public Label CountSetDesc, CurrentCount, MaxCount, NormalSetDesc, labelAddGold;
    [FromLayout] public Picture CompleteBG, iconAddGold;
    [FromLayout] public Widget layoutAddGold;

    Routine? m_AniHandle;

    /// <summary>The gold that fades away.</summary>
    Tween? alpha;

    protected override void Created()
    {
        CompleteBG.Object.Active = layoutAddGold.Object.Active = false;
        AllDeactive();
    }

    protected override void Disabled() => CompleteBG.Object.Active = false;

    /// <summary>Most battles ask for nothing but a victory.</summary>
    public bool HasGoal => Object.Active && (CountSet.Active || NormalSet.Active);

    public void AllDeactive() => CountSet.Active = NormalSet.Active = false;

    // ---- a quest

    static bool IsCounted(QuestInfo quest) => quest.m_Type is eHUNT or eCOLLECT or eINVESTIGATE;

    public void Init(UserQuestInfo? userQuestInfo)
    {
        if (userQuestInfo is not { IsComplete: false, QuestInfo: { } quest })
            return;
        CompleteBG.Object.Active = false;
        if (IsCounted(quest))
            SetActiveCountSet(userQuestInfo.BattleDesc(), userQuestInfo.tempProgressVal, quest.m_nCompleteVal);
        else
            SetActiveNormalSet(userQuestInfo.BattleDesc());
        Play(Quest_C(userQuestInfo));
    }

    /// <summary>The battle has brought it further.</summary>
    public void Refresh(UserQuestInfo? userQuestInfo)
    {
        if (userQuestInfo is not { IsComplete: false, QuestInfo: { } quest } || !Object.Active)
            return;
        bool isCounted = IsCounted(quest);
        if (isCounted && CountSet.Active)
            CurrentCount.Text = $"{userQuestInfo.tempProgressVal}";
        if ((isCounted ? CountSet : NormalSet).Active && userQuestInfo.IsCompletePossible())
            (isCounted ? CountSetDesc : NormalSetDesc).Text = userQuestInfo.BattleDesc();
        Play(Quest_C(userQuestInfo));
    }

    Steps Quest_C(UserQuestInfo quest)
    {
        if (!quest.IsCompletePossible())
            yield break;
        yield return Wait.Game(0.4f);
        LightUp();
        yield return Wait.Game(0.35f);
        CompleteBG.FadeTo(0, 0.5f);
    }

    void LightUp()
    {
        CompleteBG.Object.Active = true;
        CompleteBG.Colour = Colour.White;
    }

    /// <summary>One at a time.</summary>
    void Play(Steps animation)
    {
        m_AniHandle?.Stop();
        m_AniHandle = Run(animation);
    }

    // ---- the scarecrow

    /// <summary>Somebody has struck it, and may have reached the next reward with that.</summary>
    public void Refresh(ScarecrowReward? rewardInfo, int totalDamage, int addGold)
    {
        SetActiveCountSet(TextManager.Instance.GetClientText("CODE_1259"), rewardInfo is null ? 0 : rewardInfo.MaxScore - totalDamage, 0);
        if (addGold < 1)
        {
            layoutAddGold.Alpha = 0;
            return;
        }
        layoutAddGold.Object.Active = true;
        layoutAddGold.Pose.StopMoves();
        alpha?.Finish();
        labelAddGold.Text = UtilFunc.CommaNumberString(addGold);
        UtilFunc.CenterText(0, iconAddGold, labelAddGold);
        (layoutAddGold.Pose.Scale, layoutAddGold.Pose.Position, layoutAddGold.Alpha) = (new Vector3(0.5f, 0.5f, 0), new Vector3(130, 0, 0), 0);
        Play(Gold_C());
    }

    Steps Gold_C()
    {
        yield return Wait.Game(0.1f);
        LightUp();
        CompleteBG.FadeTo(0, 0.5f);
        layoutAddGold.Alpha = 1;
        layoutAddGold.Pose.ScaleTo(1.4f, 0.2f);
        layoutAddGold.Pose.MoveYTo(50, 1);
        alpha = layoutAddGold.FadeTo(0, 0.4f, delay: 1);
    }

    // ---- the two ways to say it

    public void SetActiveNormalSet(string desc)
    {
        (CountSet.Active, NormalSet.Active) = (false, true);
        NormalSetDesc.Text = desc;
    }

    /// <summary>Without a number to reach that is 0.</summary>
    public void SetActiveCountSet(string desc, int currentCount, int maxCount)
    {
        (CountSet.Active, NormalSet.Active) = (true, false);
        CountSetDesc.Text = desc;
        MaxCount.Text = maxCount < 1 ? "" : $"/{UtilFunc.CommaNumberString(maxCount)}";
        CurrentCount.Text = UtilFunc.CommaNumberString(currentCount);
        CurrentCount.Pose.Position = new Vector3(MaxCount.Pose.X - (maxCount < 1 ? 0 : MaxCount.Width + 1), CurrentCount.Pose.Y, 0);
    }

    [Sample]
    void Sample() => SetActiveCountSet("Find the lost letters of the courier in the undergrowth.", 3, 5);
}
