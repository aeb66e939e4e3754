namespace Cairnwake.Game;

/// <summary>The interface over a battle.</summary>
public sealed partial class UICamPanel : Component
{
    public UI_Battle_QuestView BattleQuestView { get; } = new();

    /// <summary>The result of the battle.</summary>
    public UI_Reward? m_Reward { get; set; }

    public UI_Battle_AutoSetting? BattleAutoSetting { get; set; }

    public UI_Battle_Pause? m_PauseMenu { get; set; }

    public bool IsPauseMenuActive() => m_PauseMenu.Alive()?.Object.Active == true;

    public bool IsAutoSettingActive() => BattleAutoSetting.Alive()?.Object.Active == true;

    /// <summary>Where the player chooses how heroes are moved.</summary>
    public UI_Battle_MoveMode BattleMoveMode { get; } = new();

    public void Release() { }
}
