namespace Cairnwake.Game;

/// <summary>The heroes have lost.</summary>
public sealed class UI_Battle_GameOver : UnbuiltPart
{
    public void Init(bool bContinue) { }
    public void StartAni() { }
}
