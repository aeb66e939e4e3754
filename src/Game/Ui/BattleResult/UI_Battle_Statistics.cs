namespace Cairnwake.Game;

/// <summary>Who did how much in the last battle.</summary>
public sealed partial class UI_Battle_Statistics : UnbuiltScreen
{
    public void Load(TabBattleStatisticsType.eTAB_TYPE type) { }
}
