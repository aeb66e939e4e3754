namespace Cairnwake.Game;

/// <summary>Exchanges materials.</summary>
public sealed partial class UIForgeEtcChange : UnbuiltScreen
{
    public void Init(ComposeInfo composeInfo) { }
}
