/*
 * Runs the strip at the top of the battle: the turn counter, the battle's name with its round, and
 * a chat line that goes after a few seconds. Created empties and hides the parts, and the setters
 * fill them as the battle goes on. EachFrame fades the name by what it would cover, while the chat
 * line is timed by a routine of its own.
 */
namespace Cairnwake.Game;

/// <summary>The strip above: which battle this is, which turn, and what is said in the chat.</summary>
public sealed class UI_Battle_TurnBar : Component
{
    const float AlarmTime = 5;

    /// <summary>For so many seconds the battle's name goes, where somebody has his face.</summary>
    const float Fade = 0.25f;

    [FromLayout] public SceneObject TurnObject, btnChatting, layoutAlarm;
    [FromLayout] internal SceneObject bgName;
    [FromLayout] public Label CurrentTurn, labelTrunLimit, labelDungeonName, labelChat;

    /// <summary>A skill's name stands where the battle's does.</summary>
    internal bool GivesWay { get; set; }

    /// <summary>
    /// Gathered once in Created, hidden boxes included; ContainsButtons skips those that have been
    /// destroyed since.
    /// </summary>
    List<TouchBox> m_ColiderList = [];
    Routine? AlarmHandle;

    protected override void Created()
    {
        Pose.WorldPosition = new Vector3(0, 0, 1103);
        PlayManager battle = PlayManager.Instance;
        // The counter is left out in PVP and where the goal has a score.
        TurnObject.Active = !battle.IsPVPMode() && battle.Goal is not { HasScore: true };
        labelDungeonName.Text = labelTrunLimit.Text = "";
        m_ColiderList = Object.AllBelow<TouchBox>(alsoHidden: true);
        layoutAlarm.Active = bgName.Active = false;
    }

    public void Init() => btnChatting.Active = !PlayManager.Instance.IsFirstBattle;

    public void SettingRoundLabel(int currentRound, int maxRound)
    {
        // Created hid the name, so it first appears when a round is set.
        bgName.Active = true;
        labelDungeonName.Text = $"{PlayManager.Instance.GetBattleName()} {currentRound}/{maxRound}";
    }

    protected override void EachFrame()
    {
        Widget name = bgName.Get<Widget>()!;
        bool hides = GivesWay;
        // One living unit whose face lies in the name's area is enough to hide it, as is GivesWay.
        foreach (BattleObject unit in TurnManager.Instance.TurnObjectList)
            hides |= unit != null && unit.IsAlive() && CoveredParts.Name.Holds(BattleCamera.OnScreen(Crowd.FaceOf(unit)));
        // Moves towards 0 or 1 by at most RealDelta / Fade and stops there: at 0.05 s a frame the
        // step is 0.2, so a full fade takes five frames.
        name.Alpha += Math.Clamp((hides ? 0 : 1) - name.Alpha, -World.Clock.RealDelta / Fade, World.Clock.RealDelta / Fade);
    }

    /// <summary>Without a limit that is 0.</summary>
    public void SetTurn(int turn, int turnLimit)
    {
        // Turn 120 shows as 99; the limit isn't capped.
        CurrentTurn.Text = $"{Math.Min(turn, 99)}";
        labelTrunLimit.Text = turnLimit == 0 ? "" : $"/{turnLimit}";
        // Set after the turn's text, whose width decides where the limit begins.
        labelTrunLimit.Pose.Position = new Vector3(CurrentTurn.Pose.X + CurrentTurn.Width + 1, labelTrunLimit.Pose.Y, 0);
    }

    /// <summary>What somebody has just said, for a while.</summary>
    public void StartAlarm(string alarmText)
    {
        // Without this the earlier routine would hide the new line too soon: after messages at 0 s
        // and 3 s, the second would go at 5 s instead of 8 s.
        AlarmHandle?.Stop();
        labelChat.Text = alarmText;
        AlarmHandle = Run(Alarm_C());
    }

    Steps Alarm_C()
    {
        layoutAlarm.Active = true;
        yield return Wait.Game(AlarmTime);
        layoutAlarm.Active = false;
    }

    /// <summary>
    /// Hides a line that was cut short, so that it isn't still there when the strip comes back.
    /// </summary>
    protected override void Disabled() => layoutAlarm.Active = false;

    void OpenChat()
    {
        SoundManager.PlayUi("se_button");
        UIManager.Instance.ShowChat();
    }

    public bool ContainsButtons(Ray ray) => UICamPanel.Contains(m_ColiderList.Where(box => box != null), ray);

    [Sample]
    void Sample()
    {
        bgName.Active = true;
        labelDungeonName.Text = "The Hollow below the Old Forest 2/3";
        SetTurn(12, 30);
        StartAlarm("[94E337]Marabel[-] Who comes along to the fissure? I still need a ranger.");
    }
}
