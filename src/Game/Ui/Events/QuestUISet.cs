namespace Cairnwake.Game;

/// <summary>The board with today's quests.</summary>
public sealed partial class QuestUISet : UnbuiltScreen
{
    public void InitAni() { }

    public void LoadList() { }

    public void StartAni() { }
}
