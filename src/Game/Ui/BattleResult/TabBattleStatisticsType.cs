/*
 * Labels a tab of the statistics by its number, and on opening has the screen above load that
 * type.
 */
namespace Cairnwake.Game;

/// <summary>A tab of the statistics.</summary>
public sealed class TabBattleStatisticsType : UITabBase
{
    public enum eTAB_TYPE { eDAMAGE = 1, eRECEIVE_DAMAGE, eRESTORE }

    public eTAB_TYPE type;

    protected override void Created()
    {
        base.Created();
        labelText.Text = TextManager.Instance.GetClientText($"TAB_BATTLE_STATISTICS_{(int)type}");
    }

    protected override void Open()
    {
        // Load sets the screen's type before it chooses the tab, so this check keeps the two from
        // calling each other in circles.
        if (Object.GetAbove<UI_Battle_Statistics>().Alive() is { } screen && screen.type != type)
            screen.Load(type);
    }
}
