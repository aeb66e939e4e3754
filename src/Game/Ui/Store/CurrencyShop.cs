namespace Cairnwake.Game;

/// <summary>A side shop, which takes goods of its own for all that it sells.</summary>
public abstract class CurrencyShop(StoreTapButton.eTYPE goods, ePAY_TYPE currency) : AccountView
{
    const int Columns = 4;

    // From one card to the next, and where the first one stands.
    static readonly Vector2 First = new(-302, 129), Cell = new(200, 242);
    const float Scale = 0.99f;

    [FromLayout] public ScrollArea scrollViewShop;

    /// <summary>How much of these goods the player has.</summary>
    [FromLayout] public Cost layoutMat;

    public List<UISpecialBox> listSpecialBox { get; } = [];

    protected override void Created()
    {
        foreach (ShopInfo row in ShopManager.Instance.GetShopInfoList(goods).OrderBy(row => row.orderIndex))
        {
            int index = listSpecialBox.Count;
            UISpecialBox box = UIManager.Make<UISpecialBox>("MainMenu", "ui_special_box");
            box.Object.SetParent(scrollViewShop.Object, false);
            box.Pose.Position = new Vector3(First.X + Cell.X * (index % Columns), First.Y - Cell.Y * (index / Columns), 0);
            box.Pose.Scale = new Vector3(Scale, Scale, 1);
            box.Load(row);
            listSpecialBox.Add(box);
        }
    }

    protected override void Enabled()
    {
        base.Enabled();
        scrollViewShop.Reset();
    }

    protected override void Hear(News news) => Load();

    /// <summary>What can still be bought, and what with.</summary>
    public virtual void Load()
    {
        foreach (UISpecialBox box in listSpecialBox)
            if (box.shopInfo is { } row)
                box.Load(row);
        LoadMatCnt();
    }

    public void LoadMatCnt() => layoutMat.Load(currency, UtilFunc.Balance(currency) ?? 0);

    protected void Close() => UIManager.Close(this);

    [Sample]
    protected void Sample() => Load();
}

/// <summary>What the arena's tokens buy.</summary>
[Screen("ui_arena_shop", ScreenPlace.Front, IsWindow = true)]
public sealed class UIArenaShop() : CurrencyShop(StoreTapButton.eTYPE.eARENA, ePAY_TYPE.eARENA_TOKEN);

/// <summary>What guild points buy.</summary>
[Screen("ui_guild_shop", ScreenPlace.Front, IsWindow = true)]
public sealed class UIGuildShop() : CurrencyShop(StoreTapButton.eTYPE.eGUILD, ePAY_TYPE.eGUILD_TOKEN);

/// <summary>What mileage buys, which draws bring. Whoever has bought much also gets a ticket here.</summary>
[Screen("ui_mileage_shop", ScreenPlace.Front, IsWindow = true)]
public sealed class UIMileageShop() : CurrencyShop(StoreTapButton.eTYPE.eMILEAGE, ePAY_TYPE.eMILEAGE)
{
    [FromLayout] public BtnShopReward[] btnShopReward;
    [FromLayout] Label labelShopReward;

    public override void Load()
    {
        base.Load();
        labelShopReward.Text = TextManager.Instance.GetClientText("SHOP_REWARD", $"{ShopManager.RewardPrice}", $"{UserInfo.Instance.ShopRewardVal}");
        foreach (BtnShopReward button in btnShopReward)
            button.SetLock(UserInfo.Instance.ShopRewardVal < ShopManager.RewardPrice);
    }
}

/// <summary>What the fissures' tokens buy.</summary>
[Screen("ui_fd_shop", ScreenPlace.Front, IsWindow = true)]
public sealed class UIFDShop() : CurrencyShop(StoreTapButton.eTYPE.eFISSURE_DUNGEON, ePAY_TYPE.eDARK_TOKEN);

/// <summary>Opens the shop for mileage.</summary>
public sealed class BtnMileageShop : Component
{
    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIManager.Instance.LoadMileageShop();
    }
}

/// <summary>Takes a ticket for having bought much, after a question: the other tickets have to be earned anew.</summary>
public sealed class BtnShopReward : Component
{
    /// <summary>Which of the tickets, from 1 on.</summary>
    public int slotNum;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (ShopManager.GetReward(slotNum) is not { } ticket)
            return;
        TextManager texts = TextManager.Instance;
        DialogManager.Ask(texts.GetClientText("SHOP_REWARD_ASK", new RewardBox(ticket, 1).Text, $"{ShopManager.RewardPrice}"), UIDialogBtn.eBTN_TYPE.eMILEAGE,
            () => new WebMassage.SHOP_MILEAGE(slotNum).Then(this, answer => UIManager.Instance.ShowRewards(answer, "CODE_712")), texts.GetClientText("CODE_480"));
    }
}
