/*
 * Makes runes from recipes laid out as a grid of buttons. Created builds one button for each
 * recipe, and a click hands its recipe to the panel's Load, which fills in materials, stat ranges
 * and price. Make checks the means and asks, Order sends the recipe, and the answer plays the show
 * and loads the panel again. The shown recipe is kept in loadRuneMakeInfo, so it stays selected
 * after a rune is made.
 */
namespace Cairnwake.Game;

/// <summary>Where runes are made, each by its recipe.</summary>
public sealed class UIForgeRuneMake : ForgePanel
{
    // The recipes stand in lines of five.
    const int Columns = 5;
    const float Step = 95;

    [FromLayout] public BtnForgeRuneInfo recipe;
    [FromLayout] public MaterialRow material;
    [FromLayout] public Picture bgSelect;
    [FromLayout] public Label labelRuneDesc;
    [FromLayout] public Component btnMake;

    /// <summary>
    /// In the order of their ids, the recipe with id 1 at index 0; Load relies on that to find a
    /// button.
    /// </summary>
    public List<BtnForgeRuneInfo> Recipes { get; } = [];

    /// <summary>The recipe that it shows.</summary>
    public RuneMakeInfo? loadRuneMakeInfo { get; set; }

    public override TabInvenType.eTYPE? Tab => TabInvenType.eTYPE.eRUNE;

    protected override void Created()
    {
        Vector3 first = recipe.Pose.Position;
        for (int i = 0; i < RuneManager.Instance.GetRuneMakeCnt(); i++)
        {
            BtnForgeRuneInfo icon = i == 0 ? recipe : recipe.Object.MakeAnother().Get<BtnForgeRuneInfo>()!;
            (int line, int column) = Math.DivRem(i, Columns);
            icon.Pose.Position = first + new Vector3(column * Step, -line * Step, 0);
            // Recipe ids have to run from 1 to the count without a gap.
            icon.Load(RuneManager.Instance.GetMakeInfo(i + 1)!);
            Recipes.Add(icon);
        }
    }

    /// <summary>Opened anew, it begins with the first recipe.</summary>
    public override void Open(ItemSlot? itemSlot)
    {
        // Init would otherwise keep the recipe from the last visit, as it falls back to the first
        // one just when this is null.
        loadRuneMakeInfo = null;
        Init(true);
    }

    public override void Init(bool IsInvenReload)
    {
        Load(loadRuneMakeInfo ?? RuneManager.Instance.GetMakeInfo(1)!);
        if (IsInvenReload)
            Forge.LoadInven(true);
    }

    /// <summary>
    /// Loads the same recipe again, so that the materials and the lock of the button follow the
    /// bag.
    /// </summary>
    public override void Renew() => Init(false);

    public void Load(RuneMakeInfo runeMakeInfo)
    {
        loadRuneMakeInfo = runeMakeInfo;
        bgSelect.Pose.Position = Recipes[runeMakeInfo.Id - 1].Pose.Position;
        material.Load(runeMakeInfo.MatType, runeMakeInfo.MatCnt);
        labelRuneDesc.Text = string.Join("\r\n", RuneManager.Instance.GetStatInfoByItemId(runeMakeInfo.MakeItemId).Select(Range));
        btnMake.Object.GetBelow<Cost>()!.Load(ePAY_TYPE.eGOLD, runeMakeInfo.NeedCost);
        // Comes after material.Load, since it asks about the materials just loaded. A lack of gold
        // doesn't lock the button here; Make checks for it.
        btnMake.SetLock(!material.IsEnough);
    }

    /// <summary>
    /// One line per stat, with the first letter of the enum name cut off for the text key. From 3
    /// to 7 per cent it ends in [3~7%].
    /// </summary>
    static string Range(RuneStatInfo stat) =>
        $"[{ColorPalette.TEXT_BROWN_COLOR_16}]{TextManager.Instance.GetClientText($"STAT_NAME_{$"{stat.StatType}"[1..]}")}[-] [{ColorPalette.STAT_GREEN_COLOR_16}]"
        + $"[{stat.StatMinVal}~{stat.StatMaxVal}{(UtilFunc.IsStatPercent(stat.StatType) ? "%" : "")}]";

    void Make()
    {
        SoundManager.PlayUi("se_button");
        // Tested from left to right: a recipe, then its materials, then the gold. The first that
        // fails ends it before the question.
        if (loadRuneMakeInfo is not { } recipe || !UtilFunc.IsPayCheck((ePAY_TYPE)recipe.MatType, recipe.MatCnt, true) || !btnMake.Object.GetBelow<Cost>()!.Check())
            return;
        TextManager texts = TextManager.Instance;
        DialogManager.Ask(texts.GetClientText("CODE_763", ItemManager.Instance.GetItemInfo(recipe.MakeItemId)?.NameColor ?? ""), UIDialogBtn.eBTN_TYPE.eRUNE_MAKE, Order, texts.GetClientText("CODE_764"));
    }

    /// <summary>
    /// Holds the recipe that was sent, so the show fits it even if the player has picked another
    /// meanwhile.
    /// </summary>
    public override PacketBase? Order() => loadRuneMakeInfo is not { } recipe ? null : new WebMassage.RUNE_MAKE(recipe).Then(this, answer =>
    {
        // If the new rune isn't found in the bag the show is left out, but the panel and the list
        // are still loaded again.
        if (UserInfo.Instance.GetItemSlot(answer["insertRuneId"].Int) is { } rune)
            Play(Forge.AniRuneMake, show =>
            {
                show.Load(recipe, rune);
                show.StartAnimation();
            });
        Init(true);
    });

    [Sample]
    void Sample()
    {
        UIForgeRuneMake panel = Sample<UIForgeRuneMake>(ForgeUISet.eTYPE.eRUNE_MAKE, null);
        panel.Load(RuneManager.Instance.GetMakeInfo(7)!);
    }
}

/// <summary>A recipe: the rune that it makes.</summary>
public sealed class BtnForgeRuneInfo : Component
{
    public RuneMakeInfo? runeMakeInfo { get; private set; }

    public void Load(RuneMakeInfo runeMakeInfo)
    {
        this.runeMakeInfo = runeMakeInfo;
        Get<UIItemIcon>()!.SetIcon(ItemManager.Instance.GetItemInfo(runeMakeInfo.MakeItemId));
    }

    protected override void Clicked()
    {
        if (runeMakeInfo is null)
            return;
        SoundManager.PlayUi("se_button");
        // The button keeps no mark of being chosen; the panel moves bgSelect onto it.
        Object.GetAbove<UIForgeRuneMake>()!.Load(runeMakeInfo);
    }
}
