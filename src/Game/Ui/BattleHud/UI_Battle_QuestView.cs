namespace Cairnwake.Game;

/// <summary>What the battle's quest still asks for.</summary>
public sealed class UI_Battle_QuestView : UnbuiltPart
{
    public void Refresh(UserQuestInfo? userQuestInfo) { }
}
