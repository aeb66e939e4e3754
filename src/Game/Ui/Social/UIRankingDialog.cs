namespace Cairnwake.Game;

/// <summary>Who stands where.</summary>
public sealed partial class UIRankingDialog : UnbuiltScreen
{
    public void Load(Json json) { }
}
