namespace Cairnwake.Game;

/// <summary>A note on the quest board.</summary>
public sealed class UIQuestBox : Component
{
    public UserQuestInfo? userQuestInfo { get; private set; }

    public void SetQuestInfo(UserQuestInfo? userQuestInfo) => this.userQuestInfo = userQuestInfo;

    /// <summary>Turns the note round to another quest.</summary>
    public void RefreshAni(UserQuestInfo? userQuestInfo) => SetQuestInfo(userQuestInfo);
}
