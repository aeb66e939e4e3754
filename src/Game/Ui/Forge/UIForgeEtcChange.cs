namespace Cairnwake.Game;

/// <summary>Exchanges materials.</summary>
[Screen("ui_etc_change", ScreenPlace.PoppingDialog)]
public sealed partial class UIForgeEtcChange : UnbuiltScreen
{
    public void Init(ComposeInfo composeInfo) { }
}
