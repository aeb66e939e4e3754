namespace Cairnwake.Game;

/// <summary>Who did how much in the last battle.</summary>
[Screen("ui_battle_statistics", ScreenPlace.Dialog)]
public sealed class UI_Battle_Statistics : UnbuiltScreen
{
    public void Load(TabBattleStatisticsType.eTAB_TYPE type) { }
}
