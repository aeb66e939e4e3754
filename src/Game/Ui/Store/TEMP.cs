/*
 * Declares a component with one layout picture and an Init that does nothing.
 */
namespace Cairnwake.Game;

public sealed class BtnLevelUpEventReward : Component
{
    [FromLayout] public Picture layoutClear;
    public void Init(LPInfo? LPInfo, int index) { }
}
