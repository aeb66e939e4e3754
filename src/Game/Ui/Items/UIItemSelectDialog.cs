using static Cairnwake.Game.DictionaryUISet.eTYPE;

namespace Cairnwake.Game;

/// <summary>The player chooses one of many: what a letter or goods of the store grant, or a weak hero for the arena's defence.</summary>
[Screen("ui_item_select_dialog", ScreenPlace.Front, IsWindow = true)]
public sealed class UIItemSelectDialog : Component
{
    /// <summary>For a weak hero; all other choices are things themselves.</summary>
    public const int WeakHero = 1999;

    [FromLayout] public Label labelTitle;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;
    [FromLayout] public SceneObject layoutTip;
    [FromLayout] public Shelves shelves;
    [FromLayout] public BtnDicSortType[] btnSort;

    /// <summary>The kind of gear that is shown; none where there are no tabs.</summary>
    public DictionaryUISet.eTYPE? sortType { get; private set; }

    /// <summary>It came with a letter, not from a shop.</summary>
    public bool IsPost { get; private set; }

    /// <summary>What grants the choice.</summary>
    public int ItemId { get; private set; }

    /// <summary>The letter or the goods that hold the choice, or the place that it is for.</summary>
    public int PostOrGoodsId { get; private set; }

    public void Load(bool IsPost, int ItemId, int PostOrGoodsId)
    {
        (this.IsPost, this.ItemId, this.PostOrGoodsId) = (IsPost, ItemId, PostOrGoodsId);
        labelTitle.Text = TextManager.Instance.GetClientText(ItemId switch
        {
            ItemInfo.ChoiceOfLegend => "CODE_735",
            ItemInfo.ChoiceOfKeepsakes => "CODE_736",
            ItemInfo.ChoiceOfDoll => "CODE_1299",
            _ => "CODE_1294",
        });
        UtilFunc.SetTitle(labelTitle, iconTitleLeft, iconTitleRight, 15, true);
        layoutTip.Active = ItemId == WeakHero;
        bool hasTabs = ItemId == ItemInfo.ChoiceOfLegend;
        foreach (BtnDicSortType tab in btnSort)
            tab.Object.Active = hasTabs;
        Show(hasTabs ? eWEAPON : null);
    }

    internal void Show(DictionaryUISet.eTYPE? sortType)
    {
        this.sortType = sortType;
        LoadInven();
    }

    public void LoadInven()
    {
        foreach (BtnDicSortType tab in btnSort)
            tab.Select(tab.type == sortType);
        shelves.Clear();
        switch (ItemId)
        {
            case ItemInfo.ChoiceOfLegend when sortType == eSET:
                shelves.ShowSets(ItemManager.Instance.GetSetItemInfoList(true), set => set.GetSetGrade() == ItemInfo.eGRADE_TYPE.eLEGENDARY);
                break;
            case ItemInfo.ChoiceOfLegend:
                shelves.ShowKinds(SortItemList(), DictionaryUISet.FirstKindOf(sortType!.Value), DictionaryUISet.HeadingOf(sortType.Value));
                break;
            case ItemInfo.BeginningAnew:
                shelves.ShowCards<UIAdvFace, AdvInfo>("ui_adv_face", UserInfo.Instance.m_listAdvInfo, 153, (card, hero) =>
                {
                    card.Load(hero);
                    card.Object.GetOrAdd<BtnInitAdvFace>();
                });
                break;
            case ItemInfo.ChoiceOfDoll:
                shelves.ShowCards<UIDollIcon, ItemInfo>("ui_doll_icon", ItemManager.Instance.GetItemInfoList().Where(item => item.IsAmong(ItemId)), 158, (card, doll) =>
                {
                    card.Load(doll);
                    card.Load();
                });
                break;
            case WeakHero:
                int[] taken = UIManager.Instance.IsAgitActive() ? UIManager.Instance.AgitUI.UITeamInfo.WeakChars : [];
                shelves.ShowCards<UIPubFace, PubInfo>("ui_pub_face", PubManager.Instance.GetPubInfoList(true).Where(hero => !taken.Contains(hero.HeroIndex)), 153,
                    (card, hero) => card.Load(hero, false));
                break;
            default:
                shelves.ShowKinds(SortItemList(), 1, "DIC_ETC_SORT_");
                break;
        }
        shelves.Refresh(true);
    }

    /// <summary>What can be chosen on the open tab, by its kind.</summary>
    public ILookup<int, ItemInfo> SortItemList() => ItemManager.Instance.GetItemInfoList()
        .Where(item => item.IsAmong(ItemId) && (sortType is null || (int)item.m_eEquipType == (int)sortType)).ToLookup(item => item.concept);

    /// <summary>The player has chosen a thing.</summary>
    internal void Ask(ItemInfo thing)
    {
        TextManager texts = TextManager.Instance;
        DialogManager.Ask(texts.GetClientText("CODE_737", thing.NameColor), UIDialogBtn.eBTN_TYPE.eITEM_SELECT_TOKEN,
            () => new WebMassage.ITEM_SELECT(IsPost, PostOrGoodsId, thing.ID).Then(this, answer => Take(answer, "CODE_739")), texts.GetClientText("CODE_738"));
    }

    /// <summary>The player has chosen a hero who begins anew; there has to be something to begin anew from.</summary>
    internal void Ask(AdvInfo hero)
    {
        TextManager texts = TextManager.Instance;
        if (hero.trans < 1)
            DialogManager.Notice(texts.GetClientText("CODE_1297"));
        else
            DialogManager.Ask(texts.GetClientText("CODE_1296", $"[Lv.{hero.lvl} {hero.charInfo.Name}]"), UIDialogBtn.eBTN_TYPE.eADV_INIT,
                () => new WebMassage.ADV_INIT(IsPost, PostOrGoodsId, hero.id).Then(this, answer => Take(answer, "CODE_1295")), texts.GetClientText("CODE_116"));
    }

    /// <summary>With the choice goes all that was open for it.</summary>
    void Take(Json answer, string titleKey)
    {
        Object.Active = false;
        UIManager.Instance.Hide<UIDicItemInfo>();
        UIManager.Instance.ShowRewards(answer, titleKey);
    }

    public void Close() => UIManager.Close(this);

    [Sample]
    void Sample() => Load(true, ItemInfo.ChoiceOfLegend, 0);
}

/// <summary>A kind of gear among which one is chosen.</summary>
public sealed class BtnDicSortType : IconTab
{
    public DictionaryUISet.eTYPE type;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIManager.Instance.UIItemSelectDialog.Show(type);
    }
}

/// <summary>Chooses the thing whose page of the collection book is open.</summary>
public sealed class BtnPostItemSelect : Component
{
    public ItemInfo? itemInfo { get; set; }

    protected override void Clicked()
    {
        if (itemInfo is null)
            return;
        SoundManager.PlayUi("se_button");
        UIManager.Instance.UIItemSelectDialog.Ask(itemInfo);
    }
}

/// <summary>A hero who could begin anew.</summary>
public sealed class BtnInitAdvFace : Component
{
    protected override void Clicked()
    {
        if (Get<UIAdvFace>()!.advInfo is not { } hero)
            return;
        SoundManager.PlayUi("se_button");
        Object.GetAbove<UIItemSelectDialog>()!.Ask(hero);
    }
}
