namespace Cairnwake.Game;

/// <summary>A tab of the statistics.</summary>
public sealed class TabBattleStatisticsType : Component
{
    public enum eTAB_TYPE { eDAMAGE = 1, eRECEIVE_DAMAGE, eRESTORE }
}
