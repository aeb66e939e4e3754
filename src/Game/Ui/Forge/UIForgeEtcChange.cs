namespace Cairnwake.Game;

/// <summary>Exchanges materials.</summary>
[Screen("ui_etc_change", ScreenPlace.PoppingDialog)]
public sealed class UIForgeEtcChange : UnbuiltScreen
{
    public void Init(ComposeInfo composeInfo) { }
}
