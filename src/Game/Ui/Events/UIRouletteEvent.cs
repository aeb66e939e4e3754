/*
 * Spins a wheel of nine rewards to the field named in the server's answer, then shows what was
 * won. Created builds the skeleton and ties each icon to a bone, so the icons travel with the
 * wheel. BtnRoulette sends the request and passes the answer to StartAni, which keeps it and
 * starts the routine that plays the spin. AniHandle holds that routine, and both Load and StartAni
 * stop it first, so two spins don't run together.
 */
namespace Cairnwake.Game;

/// <summary>A wheel with nine rewards, which may be turned once a day. The server knows already where it will stand.</summary>
public sealed class UIRouletteEvent : UIRewardingEvent
{
    /// <summary>
    /// Fields must agree with the icons in the layout, the reward ids 1 to 9 and the bones point1
    /// to point9. Rounds is the number of loops between start and end.
    /// </summary>
    const int Fields = 9, Rounds = 7;
    const float Pause = 0.5f;

    // Over the events' window, and below what lies on the wheel.
    const int WheelOrder = 31;

    [FromLayout] SceneObject wheel;
    [FromLayout] Panel panelItemIcon;
    [FromLayout] public IconRoulette[] iconRoulette;
    [FromLayout] public BtnRoulette btnRoulette;
    Routine? AniHandle;

    public SkeletonObject SkeletonRoulette { get; private set; } = null!;

    protected override string Title => "CODE_727";

    protected override void Created()
    {
        SkeletonRoulette = wheel.Add<SkeletonObject>();
        SkeletonRoulette.Init(ResourceManager.Load<FigureData>("MainMenu", "roulette"), true, false);
        SkeletonRoulette.SetSortOrder(WheelOrder);
        SkeletonRoulette.AddEvent((_, _) => SoundManager.PlayUi("se_spinwheel"));
        for (int i = 0; i < Fields; i++)
        {
            iconRoulette[i].Load(EventManager.Instance.GetRouletteInfo(i + 1));
            SetBoneFollower(iconRoulette[i].Object, SkeletonRoulette, $"point{i + 1}", false, true);
        }
    }

    public static void SetBoneFollower(SceneObject obj, SkeletonObject? target, string boneName, bool bFollowZ, bool bFollowRot)
    {
        if (target == null)
            return;
        // GetOrAdd reuses a follower that is already there, so a second call aims it anew instead
        // of adding another.
        BoneFollower follower = obj.GetOrAdd<BoneFollower>();
        (follower.BoneName, follower.FollowsZ, follower.FollowsTurn, follower.Figure) = (boneName, bFollowZ, bFollowRot, target.Figure);
    }

    public override void Load()
    {
        // A stopped routine doesn't reach its own ShowRewardPopUp, so the call is made here before
        // the spin is cut off.
        ShowRewardPopUp();
        AniHandle?.Stop();
        SkeletonRoulette.SetAnimation("idle1", true, true);
        btnRoulette.Load();
    }

    /// <summary>Turns the wheel to where the answer says.</summary>
    public void StartAni(Json json)
    {
        // Comes before the spin because Load may end the spin early and ask for the popup itself.
        Keep(json);
        btnRoulette.Load();
        AniHandle?.Stop();
        AniHandle = Run(StartAni_C(json["rouletteId"].Int));
    }

    Steps StartAni_C(int result)
    {
        yield return Wait.Frame;
        SkeletonRoulette.SetAnimation("start", false, true);
        for (int i = 0; i < Rounds; i++)
            SkeletonRoulette.AddAnimation("loop", false);
        // The result picks the closing clip: for rouletteId 4 the queue is start, seven loops,
        // end4. Each possible id needs a clip of its own.
        SkeletonRoulette.AddAnimation($"end{result}", false);
        yield return Wait.Frame;
        while (!SkeletonRoulette.CompleteAnimation)
            yield return Wait.Frame;
        yield return Wait.Game(Pause);
        ShowRewardPopUp();
    }
}

/// <summary>A reward on the wheel.</summary>
public sealed class IconRoulette : Component
{
    [FromLayout] public Picture Icon;
    [FromLayout] public Label labelCnt;

    public void Load(RouletteInfo? info)
    {
        Object.Active = info is not null;
        if (info is null)
            return;
        Icon.Image = ItemManager.Instance.GetItemInfo(info.RewardType)?.ResName ?? "";
        labelCnt.Text = "x" + UtilFunc.CommaNumberString(info.RewardVal);
    }
}

public sealed class BtnRoulette : BtnEventStart
{
    protected override DateTime Next => UserInfo.Instance.rouletteDate;
    protected override string Ready => "CODE_728";
    protected override string Between => "\r\n";

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        // The answer goes to the panel, which owns the wheel, so this button has to sit below a
        // UIRouletteEvent.
        UIRouletteEvent panel = Object.GetAbove<UIRouletteEvent>()!;
        new WebMassage.ROULETTE().Then(panel, panel.StartAni).Send();
    }
}
