namespace Cairnwake.Game;

/// <summary>What the player got.</summary>
public sealed partial class UIRewardPopup : UnbuiltPart
{
    public eSEASON_REWARD_TYPE eSeasonRewardType { get; set; }
    [FromLayout] public Label labelTitle = null!, labelArenaTitle = null!;
    [FromLayout] public Picture iconArenaRank = null!, iconArenaRankIndex = null!;

    public void SetText(string text) { }

    public void SetReward(int itemId, int cnt) { }

    public void SetReward(List<RewardBox> listMail) { }

    public void SetReward(ShopInfo shopInfo, bool isFirstBuy) { }

    public void SetReward(Json json) { }

    public void StartAni() { }
}
