namespace Cairnwake.Game;

/// <summary>The small buttons of a battle: pause, automatic play, speed, and how much is told about the units.</summary>
public sealed class UI_Battle_ButtonSet1 : Component
{
    const float BetweenTwo = 70;

    [FromLayout] public UI_Battle_Button Option, Auto, Speed, Detail;

    protected override void Created() => Object.Active = false;

    /// <summary>A match between players always plays itself, and has no button for it.</summary>
    public void SetButtonPosition()
    {
        if (PlayManager.Instance.CurrentBattleMode == null)
            return;
        bool isMatch = UI_Battle_Button.IsMatch;
        Auto.Object.Active = !isMatch;
        int place = 1;
        foreach (UI_Battle_Button button in isMatch ? (UI_Battle_Button[])[Speed, Detail] : [Auto, Speed, Detail])
            button.Pose.Position = new Vector3(BetweenTwo * place++, 0, 0);
    }

    public void SetActive(bool bActive) => Object.Active = bActive;

    public bool ContainsButtons(Ray ray) => UICamPanel.Contains(Object.AllBelow<TouchBox>(), ray);
}
