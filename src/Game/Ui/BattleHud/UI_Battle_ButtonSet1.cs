namespace Cairnwake.Game;

/// <summary>The small buttons of a battle: pause, automatic play, speed, and how much is told about the units.</summary>
public sealed class UI_Battle_ButtonSet1 : UnbuiltPart
{
    public void SetButtonPosition() { }

    public void SetActive(bool bActive) { }

    public bool ContainsButtons(Ray ray) => false;
}
