namespace Cairnwake.Game;

/// <summary>The team that is put together.</summary>
public sealed partial class UITeamInfo : Component
{
    public TeamInfo? selectTeamInfo { get; private set; }

    public void InitCheck(bool bInit) { }

    public void ActiveSetEffects() { }
}
