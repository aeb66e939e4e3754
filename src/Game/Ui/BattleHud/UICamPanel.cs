namespace Cairnwake.Game;

/// <summary>The interface over a battle.</summary>
public sealed partial class UICamPanel : Component
{
    public UI_Battle_QuestView BattleQuestView { get; } = new();

    public void Release() { }
}
