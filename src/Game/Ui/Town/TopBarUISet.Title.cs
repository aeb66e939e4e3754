namespace Cairnwake.Game;

/// <summary>The bar's left side: the player, or a menu's title with the way back and its page of help.</summary>
public sealed partial class TopBarUISet
{
    const float RETURN_ANI_TIME = 0.4f, RETURN_MOVE_X = 30;

    // A moment for the menu itself, before its title moves in.
    const float Pause = 0.05f;

    const int TitleSize = 34, LongTitleSize = 27;

    /// <summary>Where a message stands in a menu, whose own buttons begin right below the bar.</summary>
    static readonly Vector3 BelowTitle = new(-372, 286, 0);

    [FromLayout] SceneObject layoutAlarm;
    [FromLayout] Label labelAlarm;

    Vector3 designed, alarmPlace;
    Vector3 m_PosMasterLayout, m_PosLabelReturn;

    /// <summary>The title that is read, and the one that takes its place with the next menu.</summary>
    Label labelCurrentReturn = null!, labelNextReturn = null!;
    Tween? alphaMasterLayout, alphaReturnLayout, alphaCurrentReturn, alphaNextReturn;
    Routine? AlarmHandle;

    void InitTitle()
    {
        (designed, alarmPlace) = (layoutMaster.Pose.Position, layoutAlarm.Pose.Position);
        m_PosLabelReturn = labelReturn.Pose.Position with { Z = 0 };
        layoutReturn.Object.Active = layoutAlarm.Active = false;
        (labelCurrentReturn, labelNextReturn) = (labelReturn, labelReturn2);
        HideHelp();
    }

    /// <summary>The window may change its width at any time.</summary>
    protected override void EachFrame()
    {
        if (m_PosMasterLayout.X != designed.X - ScreenManager.Instance.GetAddWidth())
            SetSafetyArea();
    }

    /// <summary>Puts the player at the edge of the screen, clear of cut-outs.</summary>
    public void SetSafetyArea()
    {
        m_PosMasterLayout = new Vector3(designed.X - ScreenManager.Instance.GetAddWidth(), designed.Y, 0);
        layoutMaster.Pose.StopMoves();
        layoutMaster.Pose.Position = m_PosMasterLayout;
    }

    /// <summary>
    /// Shows a menu's title with the way back, and the button of its help page if it has one. On a step back the title comes
    /// from the other side.
    /// </summary>
    public void OnReturnBtn(string text, UIHelpDialog.eTYPE eTYPE, int SubIndex, bool bReturn)
    {
        layoutMaster.Object.Active = layoutAlarm.Active = false;
        EventHandle?.Stop();
        ShowHelp(eTYPE, SubIndex);
        if (layoutReturn.Object.Active)
            ChangeTitle(text, bReturn);
        else
            OpenTitle(text);
        labelCurrentReturn.Size = eTYPE == UIHelpDialog.eTYPE.eADVENTURE && OptionManager.Instance.LanguageIndex == (int)OptionManager.eLANGUAGE_INDEX.English
            ? LongTitleSize : TitleSize;
    }

    /// <summary>Shows the player again, and no way back.</summary>
    public void OffReturnBtn()
    {
        layoutReturn.Object.Active = layoutAlarm.Active = false;
        HideHelp();
        FinishFades();
        PlaceTitle(labelReturn, 0, 1);
        PlaceTitle(labelReturn2, RETURN_MOVE_X, 0);
        (labelCurrentReturn, labelNextReturn) = (labelReturn, labelReturn2);

        alphaMasterLayout?.Finish();
        layoutMaster.Pose.StopMoves();
        layoutMaster.Alpha = 0;
        layoutMaster.Object.Active = true;
        layoutMaster.Pose.Position = m_PosMasterLayout - new Vector3(RETURN_MOVE_X, 0, 0);
        layoutMaster.Pose.MoveXTo(m_PosMasterLayout.X, RETURN_ANI_TIME);
        alphaMasterLayout = layoutMaster.FadeTo(1, RETURN_ANI_TIME);

        EventHandle?.Stop();
        EventHandle = Run(StartEvent_C());
    }

    void OpenTitle(string text)
    {
        alphaReturnLayout?.Finish();
        layoutReturn.Pose.StopMoves();
        labelCurrentReturn.Text = text;
        layoutReturn.Alpha = 0;
        layoutReturn.Pose.Position = new Vector3(RETURN_MOVE_X, 0, 0);
        layoutReturn.Object.Active = true;
        layoutReturn.Pose.MoveXTo(0, RETURN_ANI_TIME, delay: Pause);
        alphaReturnLayout = layoutReturn.FadeTo(1, RETURN_ANI_TIME, delay: Pause);
    }

    /// <summary>The old title makes room for the new one.</summary>
    void ChangeTitle(string text, bool bReturn)
    {
        FinishFades();
        (Label old, Label next) = (labelCurrentReturn, labelNextReturn);
        float side = bReturn ? -RETURN_MOVE_X : RETURN_MOVE_X;
        next.Text = text;
        PlaceTitle(old, 0, 1);
        PlaceTitle(next, side, 0);

        const float leaving = RETURN_ANI_TIME - 0.1f;
        old.Pose.MoveXTo(m_PosLabelReturn.X - side, leaving, delay: Pause);
        alphaCurrentReturn = old.FadeTo(0, leaving, delay: Pause);
        next.Pose.MoveXTo(m_PosLabelReturn.X, RETURN_ANI_TIME, delay: Pause);
        alphaNextReturn = next.FadeTo(1, RETURN_ANI_TIME, delay: Pause);
        (labelCurrentReturn, labelNextReturn) = (next, old);
    }

    /// <summary>One that went on would bring back a title that is no longer meant.</summary>
    void FinishFades()
    {
        alphaCurrentReturn?.Finish();
        alphaNextReturn?.Finish();
    }

    void PlaceTitle(Label title, float away, float alpha)
    {
        title.Pose.StopMoves();
        title.Pose.Position = m_PosLabelReturn + new Vector3(away, 0, 0);
        title.Alpha = alpha;
    }

    /// <summary>The button pops up for another page than before, and stays for the same.</summary>
    void ShowHelp(UIHelpDialog.eTYPE type, int subIndex)
    {
        bool isSame = BtnHelp_.Object.Active && BtnHelp_.type == type;
        HideHelp();
        if (type == UIHelpDialog.eTYPE.eNONE)
            return;
        BtnHelp_.Object.Active = true;
        (BtnHelp_.type, BtnHelp_.SubIndex) = (type, subIndex);
        if (isSame)
        {
            BtnHelp_.Pose.Scale = Vector3.One;
            return;
        }
        BtnHelp_.LoadAnimator();
        BtnHelp_.Pose.ScaleTo(1, RETURN_ANI_TIME, Curve.BackOut, RETURN_ANI_TIME + Pause);
    }

    void HideHelp()
    {
        BtnHelp_.Pose.StopMoves();
        BtnHelp_.Pose.Scale = Vector3.Zero;
        BtnHelp_.Object.Active = false;
    }

    /// <summary>Shows a message of the chat for a moment.</summary>
    public void StartAlarm(string alarmText)
    {
        if (!IsInTown)
            return;
        AlarmHandle?.Stop();
        labelAlarm.Text = alarmText;
        layoutAlarm.Pose.Position = layoutReturn.Object.Active ? BelowTitle : alarmPlace;
        AlarmHandle = Run(Show());

        Steps Show()
        {
            layoutAlarm.Active = true;
            yield return Wait.Game(5);
            layoutAlarm.Active = false;
        }
    }

    /// <summary>Shows or hides the ways to the store.</summary>
    public void VisibleShopBtn(bool visible) => btnStamina.Active = btnGold.Active = btnCash.Active = visible;
}
