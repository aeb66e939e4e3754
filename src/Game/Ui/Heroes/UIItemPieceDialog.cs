/*
 * Lets the player choose how many pieces to give to a hero, and previews the intimacy level and
 * progress they would bring. Load finds the hero's records by the piece and sets the counter's
 * range before LoadMatCnt computes the preview from both. ChangeCount computes it again, and Use
 * sends the chosen count and closes the dialog after the answer.
 */
namespace Cairnwake.Game;

/// <summary>Hands pieces over to the hero to whom they belong, and shows beforehand how close that brings the two.</summary>
[Screen("ui_item_piece_dialog", ScreenPlace.PoppingDialog)]
public sealed class UIItemPieceDialog : Component
{
    // The first of the ways to a hero's heart.
    const int Pieces = 0;

    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public Label labelDesc, labelCost, labelLvl, labelExp;
    [FromLayout] public Bar sliderLvl;
    [FromLayout] public Counter counter;
    [FromLayout] public Picture btnUse;

    public ItemSlot? itemSlot { get; private set; }
    public PubInfo? pubInfo { get; private set; }
    public UserPubInfo? userPubInfo { get; private set; }

    public int UseCnt => counter.Count;

    public void Load(ItemSlot itemSlot)
    {
        this.itemSlot = itemSlot;
        int hero = itemSlot.itemInfo.KeepsakeOf;
        pubInfo = PubManager.Instance.GetPubInfo(HeroId.Of(hero));
        userPubInfo = UserInfo.Instance.DicPubInfo.GetValueOrDefault(hero);
        uiItemIcon.SetIcon(itemSlot, true, true);
        TextManager texts = TextManager.Instance;
        labelDesc.Text = texts.GetClientText("CODE_1157", itemSlot.itemInfo.Name);
        // The rebirth is looked up by the form that the hero has now, or by the first one if the
        // player doesn't have the hero.
        int form = UserInfo.Instance.GetAdvInfoForCharIndex(hero)?.charInfo.ID ?? HeroId.Of(hero);
        if (CharacterInfoManager.Instance.GetTransInfo(form) is { needPieceCnt: > 0 } rebirth)
            labelDesc.Text += $"\n{texts.GetClientText("KEEPSAKES_FOR_REBIRTH", $"{rebirth.needPieceCnt}")}";
        // Starts at one piece, or at zero when none can be given, so the lower bound never exceeds
        // the upper one.
        counter.Load(Math.Min(1, Most), Most, 1);
        LoadMatCnt();
    }

    /// <summary>How many more the hero takes, and how many of them the player has.</summary>
    int Wanted => pubInfo is null || userPubInfo is null ? 0 : pubInfo.IntimacyMaxCompleteCnt[Pieces] - userPubInfo.IntimacyCompleteCnt[Pieces];

    /// <summary>
    /// With 30 pieces owned and 12 still wanted this is 12; with 5 owned it is 5.
    /// </summary>
    int Most => Math.Min(itemSlot?.cnt ?? 0, Wanted);

    public void LoadMatCnt()
    {
        if (itemSlot is not { cnt: > 0 } pieces || pubInfo is null || userPubInfo is null)
            return;
        IntimacyLevelUpManager levels = IntimacyLevelUpManager.Instance;
        uiItemIcon.labelLvl.Text = $"{UseCnt}/{pieces.cnt}";
        labelCost.Text = $"{UtilFunc.CommaNumberString(UseCnt)}/{Wanted}";
        // A preview only, the account isn't changed: 100 points and 3 pieces worth 20 each give
        // 160.
        int points = userPubInfo.Intimacy + UseCnt * pubInfo.IntimacyRewardVal[Pieces];
        if (levels.GetLevelInfo(points) is not { } level)
            return;
        labelLvl.Text = $"{UtilFunc.LevelText(level.Lvl)}/{PubManager.INTIMACY_MAX_LVL}";
        // At the last level the bar is simply full, without asking for progress towards a next
        // one.
        bool isAtEnd = level.Lvl >= levels.MaxLvl;
        sliderLvl.Value = isAtEnd ? 1 : level.GetExpPercent(points, 1);
        // The cast cuts the fraction off, so 0.999 shows as 99% and not as a full bar.
        labelExp.Text = isAtEnd ? "100%(Max)" : $"{(int)(sliderLvl.Value * 100)}%";
        btnUse.SetLock(UseCnt < 1);
    }

    void ChangeCount()
    {
        SoundManager.Instance.PlayES("Sound", "se_gauge", false, 0.3f);
        LoadMatCnt();
    }

    void Use()
    {
        SoundManager.PlayUi("se_button");
        // The message takes the way counted from 1, while the arrays above count from 0.
        new WebMassage.PUB_ACHIEVEMENT(pubInfo?.advCharId ?? 0, Pieces + 1, UseCnt).Then(this, _ => Close()).Send();
    }

    void Close() => UIManager.Instance.CloseDialog();

    [Sample]
    void Sample() => Load(UserInfo.Instance.ListInventory.First(item => item.itemInfo.IsKeepsake()));
}
