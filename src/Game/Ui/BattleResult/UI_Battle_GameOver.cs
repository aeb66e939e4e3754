/*
 * Shows that a battle is lost and offers the ways on. Init fills the screen: it picks the buttons
 * that the goal allows after a defeat, lines up the faces of the party and finds the reason.
 * StartAni then plays it, from the emblem to the unfolding strip and its buttons, and at its end
 * hands over to Escape_C, which listens for the back key. Init has to come first, as it hides the
 * emblem that StartAni_C shows. Each UI_Battle_GameOver_Button resets the auto setting on a tap
 * and then acts by its ButtonType.
 */
using static Cairnwake.Game.BattleModeBase.eMODE;

namespace Cairnwake.Game;

/// <summary>The heroes have lost: who has fallen, and why it is over. What can be done now depends on which battle it was.</summary>
public sealed class UI_Battle_GameOver : Component
{
    const float TERM_X = 120, UnfoldTime = 0.4f, BetweenFaces = 112;

    [FromLayout] public UI_Battle_GameOver_Button HomeButton, ExitButton, StatisticsButton, RestartButton;

    /// <summary>A strip that unfolds, and the row of buttons on it.</summary>
    [FromLayout] public SceneObject layoutGameOver;
    [FromLayout] internal SceneObject party;
    [FromLayout] public Label labelWhy;
    [FromLayout] public Widget layoutBtn;

    readonly List<UICharFace> faces = [];
    SkeletonObject SkeletonObj = null!;
    /// <summary>
    /// The running StartAni_C, kept so that a second StartAni can stop it before it begins anew.
    /// </summary>
    Routine? c;

    static PlayManager Battle => PlayManager.Instance;

    protected override void Created()
    {
        Pose.Position = new Vector3(0, 0, 1100);
        SceneObject emblem = new("SkeletonObject", Object);
        emblem.Pose.Position = new Vector3(0, 162, 0);
        emblem.Pose.Scale = new Vector3(0.75f, 0.75f, 1);
        SkeletonObj = emblem.Add<SkeletonObject>();
        SkeletonObj.Init(CustomAssetBundleManager.Instance.GetData<FigureData>("BattleAni", "ani_reward_2"), true, true);
        SkeletonObj.SetSortOrder(25);
    }

    public void Init(bool bContinue)
    {
        SoundManager.Instance.StopBGM();
        UI_Battle_GameOver_Button[] all = [HomeButton, ExitButton, StatisticsButton, RestartButton];
        // Without a goal the comparison is null == true, which is false, so no button is chosen
        // and all four are hidden.
        UI_Battle_GameOver_Button[] chosen = Array.FindAll(all, button => PlayManager.Instance.Goal?.AfterDefeat.Contains(button.ButtonType) == true);
        foreach (UI_Battle_GameOver_Button button in all)
            button.Object.Active = chosen.Contains(button);
        // Spreads the chosen buttons evenly around the middle: three stand at -120, 0 and 120, two
        // at -60 and 60. The height from the layout is kept.
        for (int k = 0; k < chosen.Length; k++)
            chosen[k].Pose.Position = new Vector3(TERM_X * (k - (chosen.Length - 1) / 2f), chosen[k].Pose.Y, 0);
        UtilFunc.WriteAlike([.. chosen.Select(button => button.labelText)]);
        SkeletonObj.Object.Active = false;
        ShowParty();
        labelWhy.Text = Why();
    }

    /// <summary>Those who have fallen are grey.</summary>
    void ShowParty()
    {
        List<StagePlayerInfo> heroes = Battle.CurrentPlayerInfoList.FindAll(hero => hero.AdvInfo is not null);
        // Faces are made when there are too few and then kept, so a later Init with a smaller
        // party hides the rest instead of destroying them.
        while (faces.Count < heroes.Count)
        {
            UICharFace face = UIManager.Make<UICharFace>("MainMenu", "ui_char_face");
            face.Object.SetParent(party, false);
            face.SetDepth(2);
            face.Get<TouchBox>()!.On = false;
            faces.Add(face);
        }
        for (int i = 0; i < faces.Count; i++)
        {
            faces[i].Object.Active = i < heroes.Count;
            if (i >= heroes.Count)
                continue;
            // Centred like the buttons: four heroes stand at -168, -56, 56 and 168.
            faces[i].Pose.X = BetweenFaces * (i - (heroes.Count - 1) / 2f);
            faces[i].Load(heroes[i].AdvInfo!, 0);
            faces[i].iconCharFace.Grey = faces[i].bg.Grey = heroes[i].IsDead();
        }
    }

    /// <summary>While somebody still stands, the time is up, or the task can't be done any more.</summary>
    static string Why()
    {
        TextManager texts = TextManager.Instance;
        // TrueForAll is also true for an empty list, so a battle without heroes gets the advice
        // too. Past this line a mode exists and somebody still stands.
        if (Battle.CurrentBattleMode.Alive() is not { } mode || Battle.CurrentPlayerInfoList.TrueForAll(hero => hero.IsDead()))
            return Advice();
        // A limit of zero or less means no limit. With a limit of 20 the time is up at a count of
        // 21, not yet at 20.
        if (mode.GetTurnLimit() is > 0 and var limit && TurnManager.Instance.AllTurnCount > limit)
            return texts.GetClientText("BATTLE_LOST_TIME", $"{limit}");
        return mode.TaskInBattle is { Length: > 0 } task ? texts.GetClientText("BATTLE_LOST_TASK", task) : Advice();
    }

    /// <summary>What would make the party stronger. What the player has already, and nobody wears, comes first.</summary>
    static string Advice() => TextManager.Instance.GetClientText(
        Battle.CurrentPlayerInfoList.Exists(hero => hero.AdvInfo is { eAdvType: AdvInfo.eADV_TYPE.ePLAYER } mine && mine.IsEquipAble()) ? "BATTLE_LOST_GEAR" : "BATTLE_LOST_TIP");

    public void StartAni()
    {
        // A move left over from an earlier run would go on writing the scale, so it ends before
        // the strip is folded flat. UnitX keeps the width at 1 and sets the height to 0, which
        // ScaleYTo opens later.
        layoutGameOver.Pose.StopMoves();
        layoutGameOver.Pose.Scale = Vector3.UnitX;
        layoutBtn.Alpha = 0;
        c?.Stop();
        c = Run(StartAni_C());
    }

    Steps StartAni_C()
    {
        SkeletonObj.Object.Active = true;
        SkeletonObj.SetAnimation("arena_lose1", false, true);
        SoundManager.Instance.PlayES("Sound", "se_battle_lose", false, 0.05f);
        yield return Wait.Game(0.3f);
        // The strip starts after 0.3 seconds and the buttons 0.1 later. Both take UnfoldTime, so
        // the buttons are still fading in when the strip is open.
        layoutGameOver.Pose.ScaleYTo(1, UnfoldTime);
        yield return Wait.Game(0.1f);
        layoutBtn.FadeTo(1, UnfoldTime);
        bool isStage = PlayManager.Instance.IsBattleMode(eSTAGE);
        // Comes before StartAuto below, so a setting that is to end with a defeat has been reset
        // by the time the stage would repeat itself.
        if (PlayManager.Instance.autoSetting.ExitGameOver)
            PlayManager.Instance.autoSetting.Init();
        if (isStage)
        {
            // Time for the player to step in: a tap on a button resets the auto setting before
            // StartAuto is reached.
            yield return Wait.Game(3);
            if (UIManager.Instance.UICamPanel.Alive() is { } hud)
                hud.BattleAutoSetting.StartAuto(); // if it still repeats itself
        }
        yield return Wait.Game(0.5f);
        // Runs on its own, so StartAni_C ends here. The back key is heard from about 0.9 seconds
        // after the start, or 3.9 in a stage.
        Run(Escape_C());
    }

    Steps Escape_C()
    {
        while (true)
        {
            // With no panel the left side is null, which differs from true, so the back key still
            // works. While the auto setting is active the key is left alone here.
            if (World.Touches.WasReleased(Key.Back) && UIManager.Instance.UICamPanel.Alive()?.IsAutoSettingActive() != true)
                UIManager.Instance.BackKey();
            yield return Wait.Frame;
        }
    }
}

/// <summary>A way on after a defeat.</summary>
public sealed class UI_Battle_GameOver_Button : Component
{
    public enum eTYPE { eCONTINUE, eEXIT, eHOME, eRESTART, eSTATISTICS }

    [FromLayout] public Label labelText;

    public eTYPE ButtonType;

    static PlayManager Battle => PlayManager.Instance;

    protected override void Created()
    {
        Object.GetOrAdd<BtnAnimation>().SetAnimation(BtnAnimation.eTYPE.eBUTTON, Object, null);
        labelText.Text = TextManager.Instance.GetClientText(ButtonType switch
        {
            eTYPE.eEXIT => Battle.Goal?.LeaveText ?? "CODE_354",
            eTYPE.eHOME => "CODE_355",
            eTYPE.eRESTART => "CODE_1084",
            eTYPE.eSTATISTICS => "CODE_1065",
            _ => "CODE_580",
        });
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Battle.autoSetting.Init(); // from now on the player decides
        switch (ButtonType)
        {
            // The server has to hear of it first, and its answer leads home.
            case eTYPE.eEXIT or eTYPE.eHOME when Battle.IsBattleMode(eSTAGE):
                new WebMassage.STAGE_GIVEUP(ButtonType == eTYPE.eHOME).Send();
                break;
            // Reached outside a stage, since the guarded case above takes the stage first. The two
            // cases must stay in this order.
            case eTYPE.eEXIT or eTYPE.eHOME:
                Battle.EndGame(ButtonType == eTYPE.eHOME);
                break;
            case eTYPE.eRESTART:
                AskToRestart();
                break;
            case eTYPE.eSTATISTICS:
                UIManager.Instance.OpenBattleStatistics();
                break;
        }
    }

    static void AskToRestart()
    {
        TextManager texts = TextManager.Instance;
        if (Battle.Goal is not { } goal)
            return;
        (ePAY_TYPE goods, int count) = goal.Price;
        // An empty team is refused before any question is put. A price above zero asks the player
        // to pay, and a price of zero asks for a plain yes.
        if (goal.Team is not { ListMemberInfo.Count: > 0 })
            DialogManager.Notice(texts.GetClientText("ERR_10"));
        else if (count > 0)
            DialogManager.AskToPay(texts.GetClientText("CODE_172"), goods, count, UIDialogBtn.eBTN_TYPE.eINGAME_RESTART, Again, texts.GetClientText("CODE_579"));
        else
            DialogManager.Ask(texts.GetClientText("CODE_172"), UIDialogBtn.eBTN_TYPE.eINGAME_RESTART, Again);

        // Handed to the dialog as a callback, so nothing is entered here; the packet it gives goes
        // back to the dialog.
        PacketBase? Again() => goal.Enter(null); // with the team of the last time
    }
}
