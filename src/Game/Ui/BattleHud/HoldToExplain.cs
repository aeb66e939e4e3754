namespace Cairnwake.Game;

/// <summary>On a battle's button: while the player acts, a finger that rests on it is told more about it, until it lifts.</summary>
public sealed class HoldToExplain : Component
{
    bool isTold;

    /// <summary>Opens the panel; there may be nothing to say.</summary>
    public Action? Explain { get; set; }

    public Func<bool>? Allowed { get; set; }

    protected override void Created()
    {
        HoldToOpen hold = Object.GetOrAdd<HoldToOpen>();
        hold.Allowed = () => TurnManager.Instance.IsMyTurn() && Allowed?.Invoke() != false;
        hold.Opened += () =>
        {
            isTold = true;
            Explain?.Invoke();
        };
    }

    protected override void Pressed(bool down)
    {
        if (!down)
            Close();
    }

    protected override void Disabled() => Close();

    void Close()
    {
        if (isTold)
            UIManager.Instance.UICamPanel.Alive()?.OnOffSkillDetailInfo(false, null);
        isTold = false;
    }
}
