/*
 * Shows the running timed events and the experience buff, as signs in the bar and as text in a
 * popup. StartEvent_C redraws the signs until EventHandle is stopped, which happens when a menu's
 * title takes the player's place; OffReturnBtn starts it again. The popup's text is built once on
 * opening, so its remaining times stand still while it is open.
 */
namespace Cairnwake.Game;

/// <summary>What is more than usual at this hour: a sign for each event of the day, and a popup that tells them all.</summary>
public sealed partial class TopBarUISet
{
    const float EventTick = 5;

    // Around the popup's text.
    const int Margin = 20;

    // The number of its picture among those of the events.
    const int BlessingSign = 2;

    [FromLayout] Picture[] iconTimeEvent;
    [FromLayout] Pose panelEventSelect;
    [FromLayout] Picture bgEvent;
    [FromLayout] Label labelEvent;
    Routine? EventHandle;

    /// <summary>
    /// Compared with the server's time at each read, so a buff that has run out counts as null even
    /// while its entry remains in the dictionary.
    /// </summary>
    static UserBuffInfo? ExpBuff =>
        UserInfo.Instance.DicBuffInfo.GetValueOrDefault((int)UserBuffInfo.eBUFF_TYPE.eADV_EXP) is { } buff && buff.EndDate > TimeManager.Instance.GetServerTime() ? buff : null;

    Steps StartEvent_C()
    {
        while (true)
        {
            LoadTimeEvent();
            yield return Wait.Game(EventTick);
        }
    }

    public void LoadTimeEvent()
    {
        List<int> signs = [.. EventManager.Instance.GetTimeEventList().Select(info => (int)info.type)];
        if (ExpBuff is not null)
            signs.Add(BlessingSign);
        iconTimeEvent.Fill(signs, (icon, sign) => icon.Image = "time_event_" + sign);
    }

    /// <summary>Opens the popup if there is anything to tell, or closes it.</summary>
    public void LoadTimeEventPanel()
    {
        SceneObject popup = panelEventSelect.Object;
        if (popup.Active)
        {
            popup.Active = false;
            return;
        }
        string text = EventTexts();
        if (text.Length == 0)
            return;
        // Set before the background is sized, since width and height are taken from the label with
        // its new text.
        labelEvent.Text = text;
        (bgEvent.Width, bgEvent.Height) = (labelEvent.Width + Margin, labelEvent.Height - labelEvent.LineSpacing / 2 + Margin);
        // A scaling still under way from the last opening would otherwise work against the new
        // start at 0.8.
        panelEventSelect.StopMoves();
        panelEventSelect.Scale = new Vector3(0.8f, 0.8f, 1);
        popup.Active = true;
        panelEventSelect.ScaleTo(1, 0.3f, Curve.BackOut);
        Run(CloseWithFocus(0, popup, () => popup.Active = false));
    }

    static string EventTexts()
    {
        TextManager texts = TextManager.Instance;
        DateTime now = TimeManager.Instance.GetServerTime();
        List<string> lines = [];
        // Only the time of day of endTime counts, set on today's date: an end at 14:00 leaves 1:30
        // at 12:30, and no line from 14:00 on.
        foreach (TimeEventInfo info in EventManager.Instance.GetTimeEventList())
            if (now.Date + info.endTime.TimeOfDay - now is { Ticks: > 0 } rest)
            {
                // Added with the first event that has time left, so no header stands over an empty
                // list.
                if (lines.Count == 0)
                    lines.Add(Header("CODE_1111"));
                lines.Add(Line(UtilFunc.Fill(texts.GetClientText($"TIME_EVENT_{info.type:D}"), info.eventVal), UtilFunc.TimeText(rest, false)));
            }
        if (ExpBuff is { } buff)
        {
            lines.Add(Header("CODE_1112"));
            lines.Add(Line(texts.GetClientText("USER_BUFF_1"), UtilFunc.TimeText(buff.EndDate - now, true)));
        }
        return string.Join("\r\n", lines);

        string Header(string key) => $"[{ColorPalette.UIBaseColor3_16}][ {texts.GetClientText(key)} ][-]";

        string Line(string what, string rest) => $"{what} - {texts.GetClientText("CODE_72")}: {rest}";
    }
}
