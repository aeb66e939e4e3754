using System.Globalization;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>
/// All about one thing: what it gives, and what can be done with it here. Whoever opens it empties it with
/// <see cref="InitItemInfo"/> before each load.
/// </summary>
[Screen("ui_item_info", ScreenPlace.PoppingDialog)]
public sealed class UIItemInfo : AccountView
{
    const string Title = "[" + ColorPalette.TEXT_BROWN_COLOR_16 + "]", Unlit = "[" + ColorPalette.TEXT_OFF_COLOR_16 + "]",
        Better = "[" + ColorPalette.STAT_GREEN_COLOR_16 + "]", Worse = "[" + ColorPalette.STAT_RED_COLOR_16 + "]";

    const string MarkOff = "icon_stat_off", MarkOn = "icon_stat_sp", MarkSpell = "icon_stat_sg";

    // Where nobody says otherwise.
    const int FigureOrder = 15;

    /// <summary>Above so many compared stats, they stand in two columns.</summary>
    const int OneColumn = 4;

    // The page of what a thing gives, above that of its set, or alone; and its width beside the buttons, or without them.
    const int Details = 302, DetailsAlone = 420, BesideButtons = 390, Wide = 522;

    const int BoardHeight = 566, Margin = 20;

    static readonly PerWorld<Dictionary<eSTATUS, int>> compared = new(() => []);

    [FromLayout] public Picture board;
    [FromLayout] public ActiveOffGameObject btnExit;
    [FromLayout] public UIItemIcon itemIcon;

    /// <summary>One for each kind of thing; at most one is seen.</summary>
    [FromLayout] public SceneObject layoutEquip, layoutEtc, layoutRune, layoutDoll;

    [FromLayout] public Label labelItemName, labelItemPrice, labelItemType, labelItemLvl, labelItemExp;
    [FromLayout] SceneObject layoutPrice;
    [FromLayout] public Bar progressExp;

    /// <summary>Beside the name: how good a rune came out, and the jobs that may wear a piece of gear, the last mark for all of them.</summary>
    [FromLayout] public Picture iconRuneRating;
    [FromLayout] public JobMarks layoutEquipJob;

    /// <summary>The thing is not locked.</summary>
    [FromLayout] public Picture IconLockOff;

    // What can be done.
    [FromLayout]
    public SceneObject btnUpgrade, btnTrans, btnSpellGive, btnCompose, btnSell, btnItemEquipOff, btnEtcCompose,
        btnRuneUpgrade, btnDollUpgrade, btnDollCompose, btnDollSpawn;
    [FromLayout] public BtnUIItemInfo btnItemEquip, btnRuneSeal, btnRuneSealRemove;

    // Gear: a row for each stat, what its set gives, and how it compares with what is worn.
    [FromLayout] public Picture[] iconStat, iconSet;
    [FromLayout] public Label[] labelBasicStatName, labelBasicStatVal, labelAddStatVal, labelSetDesc;
    [FromLayout] public Label labelEquipDesc, labelCompareEquip, labelCompareEquip2;
    [FromLayout] SceneObject layoutCompare, layoutSet, layoutStats;
    [FromLayout] Picture bgDetails;

    // Runes.
    [FromLayout] Picture bgRune;
    [FromLayout] public Label labelRuneStatName, labelRuneStatVal, labelRuneAddStatVal, labelRuneDesc;
    [FromLayout] public Picture[] iconRuneUpgrade;
    [FromLayout] public Label[] labelRuneUpgradeDesc;

    // Goods, and where they are found.
    [FromLayout] public Label labelEtcDesc, labelEtcDesc2;

    // Dolls.
    [FromLayout] public Label[] labelDollStatDesc;
    [FromLayout] public UIPubBG PubBG;
    [FromLayout] public SkeletonObject SkeletonObj;

    /// <summary>
    /// By how much a thing is better than another, stat by stat. Pages without a comparison take away what they show, and
    /// the one with it adds what it shows. So whoever compares empties this, opens what is worn, and then the other one.
    /// </summary>
    public static Dictionary<eSTATUS, int> DIC_COMPARE_STAT => compared.Value;

    public ItemInfo itemInfo { get; private set; } = new();

    /// <summary>None for a doll that the player doesn't have.</summary>
    public ItemSlot? itemSlot { get; private set; }

    /// <summary>So much farther down the board goes where it has to hide something, and never ends before that.</summary>
    public int Below { get; set; }

    /// <summary>The player can do something with the thing here.</summary>
    public bool bVisibleBtn { get; private set; }

    /// <summary>Where things are worked on: the forge and a hero's page.</summary>
    static bool IsWorkScreen => IsInTown && UIManager.Instance.MainMenuState is eADV_INFO or eFORGE;

    static bool IsInForge => IsInTown && UIManager.Instance.MainMenuState == eFORGE;

    static bool IsInTown => TQSceneManager.Instance.CurrentScene is SceneMainMenu;

    static TextManager Texts => TextManager.Instance;

    internal static string NameOf(eSTATUS stat) => Texts.GetClientText($"STAT_NAME_{$"{stat}"[1..]}");

    /// <summary>"Damage 58".</summary>
    internal static string Describe(ItemOptionInfo stat) => $"{NameOf(stat.type)} {stat.Val}{Percent(UtilFunc.IsStatPercent(stat.type))}";

    static string Percent(bool isPercent) => isPercent ? "%" : "";

    /// <summary>Beside the details of gear.</summary>
    Vector3 placeOfSell;
    Vector3 placeOfCompare;

    protected override void Created()
    {
        placeOfSell = btnSell.Pose.Position;
        placeOfCompare = layoutCompare.Pose.Position;
        btnExit.offGameObject = Object;
        PubBG.Load("bg_l", 385, 256);
        PubBG.Flag.Object.Active = false;
        SkeletonObj.SetSortOrder(FigureOrder);
    }

    /// <summary>It may have been locked, or be gone.</summary>
    protected override void Hear(News news)
    {
        if (!news.HasFlag(News.Bag) || itemSlot is not { } item || UserInfo.Instance.GetItemSlot(item.id) != item)
            return;
        itemIcon.SetIcon(item, true, true);
        LoadLock(item);
    }

    public void InitItemInfo()
    {
        itemIcon.Init();
        labelItemName.Text = labelItemType.Text = labelItemLvl.Text = labelItemExp.Text = "";
        ShowPrice(0);
        board.Height = BoardHeight + Below;
        VisibleBtn(false);
        foreach (SceneObject part in (ReadOnlySpan<SceneObject>)[IconLockOff.Object, btnEtcCompose, btnRuneSealRemove.Object, progressExp.Object,
            layoutEquipJob.Object, iconRuneRating.Object, layoutCompare, layoutEquip, layoutEtc, layoutRune, layoutDoll])
            part.Active = false;
    }

    /// <summary>A thing of the player's.</summary>
    public void Load(ItemSlot itemSlot, bool bVisibleBtn, bool isVisibleCompare)
    {
        this.bVisibleBtn = bVisibleBtn;
        ItemInfo info = itemSlot.itemInfo;
        LoadHead(info, itemSlot);
        itemIcon.SetIcon(itemSlot, true, true);
        if (info.IsRune())
            LoadRune();
        else if (info.m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL)
            LoadDoll();
        else if (info.IsEquipmentItem())
            LoadEquip(isVisibleCompare);
        else
            LoadEtc();
        LoadLock(itemSlot);
        if (IsInForge && info.m_eEquipType is >= ItemInfo.eEQUIP_TYPE.eWEAPON and <= ItemInfo.eEQUIP_TYPE.eACC)
        {
            btnSell.Active = !itemSlot.IsWorn;
            btnSell.Pose.Position = layoutEtc.Active ? btnEtcCompose.Pose.Position : placeOfSell; // whetstones take the page's whole width
        }
        if (info.IsEquipmentItem())
            LoadWearing(itemSlot);
        if (!bVisibleBtn)
            VisibleBtn(false);
    }

    /// <summary>A thing that the player need not have; all but dolls show what they are, and where they are found.</summary>
    public void Load(ItemInfo itemInfo, ItemSlot? itemSlot)
    {
        bVisibleBtn = false;
        LoadHead(itemInfo, itemSlot);
        itemIcon.SetIcon(itemInfo);
        if (itemInfo.m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL)
            LoadDoll();
        else
            LoadEtc();
    }

    void LoadHead(ItemInfo info, ItemSlot? slot)
    {
        (itemInfo, itemSlot) = (info, slot);
        labelItemName.Text = info.NameColor;
        ShowPrice(info.m_nPrice);
        labelItemType.Text = info.GetItemTypeText();
    }

    /// <summary>Nothing is said of what nobody buys.</summary>
    void ShowPrice(int price)
    {
        layoutPrice.Active = price > 0;
        labelItemPrice.Text = UtilFunc.CommaNumberString(price);
    }

    /// <summary>In the heroes' base it is put on or taken off the hero who is shown; a rune has to be bound first.</summary>
    void LoadWearing(ItemSlot item)
    {
        UIManager hub = UIManager.Instance;
        if (hub.IsAgitActive())
        {
            bool isBound = !item.itemInfo.IsRune() || item.SealAIId != 0;
            bool isWorn = item.GetUseAdvInfo() is { } wearer && wearer == AgitUISet.ShownHero;
            btnRuneSeal.Object.Active = !isBound;
            btnItemEquip.Object.Active = isBound && !isWorn;
            btnItemEquipOff.Active = isBound && isWorn;
        }
        else if (hub.IsForgeActive())
        {
            btnItemEquipOff.Active = item.IsEquip();
        }
    }

    void LoadLevel(int lvl, int most) => labelItemLvl.Text = $"{UtilFunc.LevelText(lvl)}/{most}";

    // ---- gear

    public void LoadEquip(bool isVisibleCompare)
    {
        if (itemSlot is not { } item)
            return;
        layoutEquip.Active = progressExp.Object.Active = true;
        if (IsWorkScreen)
        {
            btnTrans.Active = item.transCnt < ItemInfo.MAX_ITEM_TRANS_LVL.ElementAtOrDefault((int)itemInfo.m_nGrade);
            btnUpgrade.Active = btnSpellGive.Active = true;
            btnCompose.Active = !item.IsWorn;
        }
        ItemBaseStat(item, isVisibleCompare);
        LoadLevel(item.lvl, item.ItemMaxLvl());
        progressExp.Value = item.GetExpPercent();
        labelItemExp.Text = item.IsMaxExp() ? "100%(Max)" : $"{(int)(item.GetExpPercent() * 100)}%";

        layoutSet.Active = ItemManager.Instance.GetSetItemInfo(itemInfo.SetId) is not null;
        labelSetDesc[0].Text = itemInfo.GetSet2Desc();
        labelSetDesc[1].Text = itemInfo.GetSet3Desc();
        for (int i = 0; i < iconSet.Length; i++)
            iconSet[i].Image = item.IsSetAble(i + 2) ? MarkOn : MarkOff;
        layoutEquipJob.Load(itemInfo, labelItemName);
        FitPage();
    }

    /// <summary>The page ends with its text, but not before the buttons beside it. One that is only read is wider.</summary>
    void FitPage()
    {
        Widen(layoutStats, bgDetails);
        int most = layoutSet.Active ? Details : DetailsAlone;
        int text = (int)-labelEquipDesc.Pose.Y + (labelEquipDesc.Object.Active ? labelEquipDesc.Height : 0) + Margin;
        int spare = Math.Max(0, most - (bVisibleBtn ? Math.Max(text, Details) : text));
        bgDetails.Height = most - spare;
        board.Height = BoardHeight + (Below > 0 ? Below : -spare);
        layoutSet.Pose.Y = spare;
        layoutCompare.Pose.Y = placeOfCompare.Y + spare;
    }

    void Widen(SceneObject part, Picture page)
    {
        page.Width = bVisibleBtn ? BesideButtons : Wide;
        part.Pose.X = bVisibleBtn ? 0 : -page.Pose.X;
    }

    Vector3 BesideName => new(labelItemName.Pose.X + labelItemName.Width + 3, labelItemName.Pose.Y, 0);

    /// <summary>Every stat that the thing gives: first those of its kind, then those that only a spell gave it.</summary>
    public void ItemBaseStat(ItemSlot itemSlot, bool isVisibleCompare)
    {
        HashSet<eSTATUS> listed = [];
        int row = 0;
        foreach (ItemOptionInfo? option in itemSlot.itemInfo.arrOption)
        {
            if (option is null)
                continue;
            int total = itemSlot.GetTotalStatValue(option.type);
            // A spell raises these two by a part of what the thing gives.
            eSTATUS spell = option.type switch
            {
                eSTATUS.eDAMAGE => eSTATUS.eWEAPON_DAMAGE_PER,
                eSTATUS.eHP => eSTATUS.eARMOR_HP_PER,
                _ => option.type,
            };
            bool isSpelled = total > option.Val && itemSlot.statInfo.GetSGValue(spell) > 0;
            Add(option.type, total, total - option.Val, isSpelled, UtilFunc.IsStatPercent(option.type));
        }
        foreach (eSTATUS stat in itemSlot.statInfo.SGType)
            if (stat is not (eSTATUS.eNONE or eSTATUS.eARMOR_HP_PER or eSTATUS.eWEAPON_DAMAGE_PER) && !listed.Contains(stat))
                Add(stat, itemSlot.statInfo.GetSGValue(stat), itemSlot.statInfo.GetSGValue(stat), true, UtilFunc.IsSGStatPercent(stat));
        for (int i = 0; i < labelBasicStatName.Length; i++)
            iconStat[i].Object.Active = labelBasicStatName[i].Object.Active = labelBasicStatVal[i].Object.Active = i < row;
        for (int i = row; i < labelAddStatVal.Length; i++)
            labelAddStatVal[i].Object.Active = false;

        labelEquipDesc.Object.Active = itemInfo.Desc.Length > 0;
        labelEquipDesc.Text = itemInfo.DescLines;
        labelEquipDesc.Pose.Y = row * -25 - 48;
        (labelCompareEquip.Text, labelCompareEquip2.Text) = isVisibleCompare ? CompareText() : ("", "");
        layoutCompare.Active = isVisibleCompare;

        void Add(eSTATUS stat, int value, int added, bool isSpelled, bool isPercent)
        {
            listed.Add(stat);
            DIC_COMPARE_STAT[stat] = DIC_COMPARE_STAT.GetValueOrDefault(stat) + (isVisibleCompare ? value : -value);
            if (row >= labelBasicStatName.Length)
                return;
            iconStat[row].Image = isSpelled ? MarkSpell : MarkOff;
            labelBasicStatName[row].Text = $"{Title}{NameOf(stat)}[-]";
            labelBasicStatName[row].Get<BtnStatTooltip>()!.Type = stat;
            labelBasicStatVal[row].Text = $"[ffffff]{value}{Percent(isPercent)}[-]";
            labelAddStatVal[row].Object.Active = added > 0;
            labelAddStatVal[row].Text = $"{Better}(+{added})[-]";
            row++;
        }
    }

    /// <summary>What would change for the wearer; many stats take two columns in turn.</summary>
    static (string First, string Second) CompareText()
    {
        Dictionary<eSTATUS, int> stats = DIC_COMPARE_STAT;
        if (stats.Count == 0)
            return ("", "");
        bool hasTwo = stats.Count > OneColumn;
        string first = Title + Texts.GetClientText("CODE_1177"), second = "";
        int lines = 0;
        foreach ((eSTATUS stat, int difference) in stats)
        {
            if (difference == 0)
                continue;
            string line = $"\r\n{(difference > 0 ? Better : Worse)}{NameOf(stat)} {(difference > 0 ? "+" : "")}{difference}{Percent(UtilFunc.IsStatPercent(stat))}[-]";
            if (hasTwo && lines % 2 == 1)
                second += line;
            else
                first += line;
            lines++;
        }
        return (first, hasTwo && lines % 2 == 1 ? second + "\r\n" : second);
    }

    // ---- everything else

    public void LoadEtc()
    {
        layoutEtc.Active = true;
        ShowPrice(itemInfo.concept is 98 or 99 ? itemInfo.m_nPrice : 0);
        itemIcon.labelLvl.Text = labelItemLvl.Text = "";
        labelEtcDesc.Text = itemInfo.Desc;
        labelEtcDesc2.Text = itemInfo.Desc2;
        btnEtcCompose.Active = itemSlot is not null && IsInForge && (itemInfo.concept == 2 || ComposeManager.Instance.GetComposeInfo(itemInfo.m_nID) is not null);
    }

    public void LoadRune()
    {
        if (itemSlot is not { } rune)
            return;
        layoutRune.Active = iconRuneRating.Object.Active = true;
        Widen(layoutRune, bgRune);
        iconRuneRating.Pose.Position = BesideName;
        iconRuneRating.Image = rune.GetRuneRatingResName();
        LoadLevel(rune.lvl, rune.ItemMaxLvl());

        eSTATUS stat = rune.statInfo.RuneStatType;
        float rolled = rune.GetRuneStatVal(), added = rune.GetRuneUpgradeValue(rune.lvl, stat);
        labelRuneStatName.Text = $"{Title}{rune.GetRuneStatName()}[-]";
        labelRuneStatName.Get<BtnStatTooltip>()!.Type = stat;
        labelRuneStatVal.Text = $"[ffffff]{OneDecimal(rolled + added)}{Percent(UtilFunc.IsStatPercent(stat))}[-]";
        labelRuneAddStatVal.Object.Active = added > 0;
        labelRuneAddStatVal.Text = $"{Better}(+{OneDecimal(added)})[-]";
        labelRuneDesc.Text = itemInfo.Desc;
        for (int i = 0; i < labelRuneUpgradeDesc.Length; i++)
        {
            int wakesAt = 3 * (i + 1);
            bool isAwake = rune.lvl >= wakesAt;
            iconRuneUpgrade[i].Image = isAwake ? MarkOn : MarkOff;
            labelRuneUpgradeDesc[i].Text = $"{(isAwake ? Title : Unlit)}{Texts.GetClientText("CODE_1225", $"{wakesAt}")}: {rune.GetRuneUpgradeDesc(i + 1)}";
        }
        if (!IsWorkScreen)
            return;
        btnRuneUpgrade.Active = rune.lvl < rune.ItemMaxLvl();
        btnRuneSealRemove.Object.Active = rune.SealAIId != 0;

        static string OneDecimal(float value) => MathF.Round(value, 1).ToString(CultureInfo.InvariantCulture);
    }

    public void LoadDoll()
    {
        layoutDoll.Active = true;
        if (DollManager.Instance.GetDollInfo(itemInfo.m_nID) is not { } doll)
            return;
        UIAdvView.Dress(SkeletonObj, doll);
        SkeletonObj.SetAnimation(GlobalVariable.STR_ANI_DOLL_APPEAR, false, false);
        foreach (string clip in (ReadOnlySpan<string>)[GlobalVariable.STR_ANI_DOLL_IDLE, GlobalVariable.STR_ANI_DOLL_IDLE, GlobalVariable.STR_ANI_DOLL_IDLE, GlobalVariable.STR_ANI_DOLL_SKILL])
            SkeletonObj.AddAnimation(clip, false);
        SkeletonObj.AddAnimation(GlobalVariable.STR_ANI_DOLL_IDLE, true);

        int lvl = itemSlot?.lvl ?? 1;
        LoadLevel(lvl, doll.MaxLvl);
        labelDollStatDesc[0].Text = $"{Title}{Texts.GetClientText("CODE_1301")}: {doll.GetDollHaveInfo(lvl, ColorPalette.TEXT_BROWN_COLOR_16)}";
        for (int option = 1; option < labelDollStatDesc.Length; option++)
            labelDollStatDesc[option].Text = DollManager.Instance.GetStatInfo(doll.Id, lvl) is { } stats && stats.eUseOptionType[option - 1] != eDOLL_STATUS.eNONE
                ? $"{Title}{Texts.GetClientText("CODE_1302")}: {doll.GetDollUseInfo(option, lvl, ColorPalette.TEXT_BROWN_COLOR_16)}"
                : $"{Unlit}{Texts.GetClientText("CODE_1329")}";
        if (itemSlot is null)
            return;
        btnDollUpgrade.Active = IsWorkScreen && lvl < itemSlot.ItemMaxLvl();
        btnDollCompose.Active = IsWorkScreen;
        btnDollSpawn.Active = UIManager.Instance.MainMenuState == eBATTLE_SETTING || UserInfo.Instance.IsDefenseSettingMode;
    }

    /// <summary>Where the lock can be changed, an open one is shown over the icon.</summary>
    public void LoadLock(ItemSlot itemSlot)
    {
        if (itemIcon.IsClickAble())
            IconLockOff.Object.Active = !itemSlot.IsLock;
    }

    /// <summary>Two buttons stay as the load left them: those that free a rune and that exchange goods.</summary>
    public void VisibleBtn(bool visible)
    {
        foreach (SceneObject button in (ReadOnlySpan<SceneObject>)[btnUpgrade, btnTrans, btnCompose, btnSpellGive, btnItemEquip.Object, btnItemEquipOff,
            btnSell, btnRuneUpgrade, btnRuneSeal.Object, btnDollUpgrade, btnDollCompose, btnDollSpawn])
            button.Active = visible;
    }

    [Sample]
    void Sample()
    {
        ItemSlot sword = UserInfo.Instance.ListInventory.Where(item => item.itemInfo.IsGear()).MaxBy(item => (item.itemInfo.m_nGrade, item.itemInfo.SetId, item.lvl))!;
        InitItemInfo();
        DIC_COMPARE_STAT[eSTATUS.eARMOR] = -10;
        Load(sword, true, true);
        foreach (SceneObject button in (ReadOnlySpan<SceneObject>)[btnUpgrade, btnTrans, btnSpellGive, btnCompose, btnSell, btnItemEquipOff])
            button.Active = true;
    }
}
