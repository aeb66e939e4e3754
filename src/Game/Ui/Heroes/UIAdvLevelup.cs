/*
 * Previews how far a hero rises from the tales chosen, then sends the choice. Load takes the
 * hero's present level, power and stats as the "before" side and fills the four buttons. Each
 * button raises its own count and calls LoadStat, which sums all counts into experience and
 * refreshes the "after" side. LevelUp sends the counts, and UpdateStatText later writes the
 * difference between the two sides, so it must run before another Load makes them equal.
 */
using WebMassage;
using static Utils.eSTATUS;

namespace Cairnwake.Game;

/// <summary>Tells a hero tales, from which it learns, and shows beforehand what that brings.</summary>
[Screen("ui_adv_levelup", ScreenPlace.PoppingDialog)]
public sealed class UIAdvLevelup : Component
{
    /// <summary>What gives heroes experience, from little to much.</summary>
    internal static readonly int[] Food = [504001, 504002, 504003, 504004];

    /// <summary>
    /// The place here is also the place in the three label arrays, so a new stat needs a label in
    /// each.
    /// </summary>
    static readonly eSTATUS[] sortStat = [eHP, eDAMAGE];

    [FromLayout] public UICharFace uiCharFace;
    [FromLayout] public Label labelBeforeLvl, labelNextLvl, labelMaxLvl, labelProgressBar, labelTip;
    [FromLayout] public Bar progressBarExp;
    [FromLayout] public Label[] labelNameStat, labelStatBeforeVal, labelStatNextVal;
    [FromLayout] public BtnAdvLevelUpDown[] btnLvl;
    [FromLayout] public Picture btnAdvLvlUp;

    CharacterStatInfo? charStatInfo, cloneCharStatInfo;
    LevelInfo? nextLvlInfo;

    public AdvInfo? advInfo { get; private set; }
    public int beforeLvl { get; private set; }
    public int nextLevel { get; private set; }
    public int beforePower { get; private set; }
    public int nextPower { get; private set; }

    protected override void Created()
    {
        // The slice drops the leading "e" of the enum name: eHP becomes "HP" and asks for
        // STAT_NAME_HP.
        for (int i = 0; i < sortStat.Length; i++)
            labelNameStat[i].Text = TextManager.Instance.GetClientText($"STAT_NAME_{$"{sortStat[i]}"[1..]}");
    }

    public void Load(AdvInfo advInfo)
    {
        this.advInfo = advInfo;
        uiCharFace.Load(advInfo, 0);
        beforeLvl = nextLevel = advInfo.lvl;
        beforePower = nextPower = advInfo.statInfo.GetPower();
        // Forces LoadStat to look the level up again; otherwise the row found for the hero shown
        // before could be kept.
        nextLvlInfo = null;
        charStatInfo = StatsAt(beforeLvl);
        for (int i = 0; i < Food.Length; i++)
            btnLvl[i].Load(Food[i]);
        // Must follow the loop above, because currentCnt is only read from the player's items in
        // each button's Load.
        labelTip.Text = TextManager.Instance.GetClientText(Array.Exists(btnLvl, tale => tale.currentCnt > 0) ? "CODE_1218" : "TALES_NONE");
        LoadStat(true);
        labelBeforeLvl.Text = UtilFunc.LevelText(beforeLvl);
        labelMaxLvl.Text = $"{TextManager.Instance.GetClientText("CODE_1109")} {UtilFunc.LevelText(advInfo.MaxLvl())}";
    }

    CharacterStatInfo? StatsAt(int level)
    {
        CharacterStatInfo? stats = advInfo!.charInfo.GetCharacterStatInfo(level);
        stats?.UpdateStat(advInfo, false);
        return stats;
    }

    /// <summary>Shows what the chosen tales would bring.</summary>
    public void LoadStat(bool IsInit)
    {
        AdvInfo hero = advInfo!;
        // With 50 experience and three tales worth 100 each, exp is 350. Counts only grow between
        // two Loads, so exp doesn't fall in that time.
        int added = btnLvl.Sum(tale => tale.UseCnt * tale.Experience), exp = hero.exp + added;
        btnAdvLvlUp.SetLock(added == 0);
        // The level row is kept while exp stays under its MaxExp: with a MaxExp of 300, 299 keeps
        // it and 300 looks up anew. If no row is found, level and power fall back to the present
        // ones.
        if (nextLvlInfo is null || exp >= nextLvlInfo.MaxExp)
        {
            nextLvlInfo = AdvLevelUpManager.Instance.GetLevelInfoExp(hero.trans, exp);
            nextLevel = nextLvlInfo?.Lvl ?? hero.lvl;
            cloneCharStatInfo = StatsAt(nextLevel);
            nextPower = cloneCharStatInfo?.GetPower() ?? beforePower;
        }
        labelNextLvl.Text = nextLevel == hero.lvl ? UtilFunc.LevelText(nextLevel) : UtilFunc.NewLevelText(nextLevel);
        bool isAtEnd = nextLevel >= hero.MaxLvl();
        progressBarExp.Value = isAtEnd ? 1 : nextLvlInfo?.GetExpPercent(exp, 1) ?? 0;
        // The cast cuts instead of rounding, so 0.996 shows as 99%.
        labelProgressBar.Text = isAtEnd ? "100%(Max)" : $"{(int)(progressBarExp.Value * 100)}%";
        for (int i = 0; i < sortStat.Length; i++)
        {
            (int now, int next) = (Rounded(charStatInfo, sortStat[i]), Rounded(cloneCharStatInfo, sortStat[i]));
            labelStatBeforeVal[i].Text = $"[ffffff]{now}";
            // Compared after rounding, so a gain too small to change the shown number stays white.
            labelStatNextVal[i].Text = $"[{(now == next ? "ffffff" : ColorPalette.STAT_GREEN_COLOR_16)}]{next}";
        }
        // Silent when the dialog opens; each tale added afterwards sounds.
        if (!IsInit)
            SoundManager.Instance.PlayES("Sound", "se_gauge", false, 0.3f);
    }

    /// <summary>
    /// Missing stats count as 0.
    /// </summary>
    static int Rounded(CharacterStatInfo? stats, eSTATUS stat) => UtilFunc.GetRoundToInt(stats?.GetTotalValue(stat) ?? 0);

    void Close() => UIManager.Close(this);

    public void LevelUp()
    {
        SoundManager.PlayUi("se_button");
        // The counts go out in the order of Food, so btnLvl[0] must hold the tale of Food[0].
        new ADV_LEVEL_UP(advInfo, btnLvl[0].UseCnt, btnLvl[1].UseCnt, btnLvl[2].UseCnt, btnLvl[3].UseCnt).Then(this, _ => UIManager.Instance.CloseDialog()).Send();
    }

    /// <summary>Writes on the hero's page what the new levels brought.</summary>
    public void UpdateStatText()
    {
        UIAdvInfo page = UIManager.Instance.AgitUI.UIAdvInfo;
        // beforeLvl was copied in Load, so it still holds the old level once the hero has risen:
        // from 12 to 15 gives 3.
        page.InitLevelUpStat(nextLevel - beforeLvl);
        foreach (eSTATUS stat in sortStat)
            page.AddLevelUpStat(stat, Rounded(cloneCharStatInfo, stat) - Rounded(charStatInfo, stat));
    }

    [Sample]
    void Sample()
    {
        // A hero at its highest level would be no use here, since the buttons then refuse every
        // tale.
        Load(UserInfo.Instance.m_listAdvInfo.First(hero => hero.lvl < hero.MaxLvl()));
        for (int i = 0; i < 20; i++)
            btnLvl[3].LevelUp();
    }
}

/// <summary>Adds one more tale with each touch, and more and more of them while it is held.</summary>
public sealed class BtnAdvLevelUpDown : Component
{
    UIItemIcon uiItemIcon = null!;
    HoldToRepeat hold = null!;

    /// <summary>How many are chosen, of how many.</summary>
    public int UseCnt { get; private set; }
    /// <summary>
    /// Read once in Load; choosing tales raises UseCnt and leaves this as it is.
    /// </summary>
    public int currentCnt { get; private set; }

    public int Experience => uiItemIcon.itemInfo?.Experience ?? 0;

    protected override void Created()
    {
        uiItemIcon = Get<UIItemIcon>()!;
        hold = Object.GetOrAdd<HoldToRepeat>();
        (hold.First, hold.Next, hold.Quicker) = (0.3f, 0.3f, 0.02f);
        // Holding calls LevelUp directly, so the repeats skip the click sound that Clicked plays.
        hold.Repeated += LevelUp;
    }

    public void Load(int itemId)
    {
        uiItemIcon.SetIcon(itemId, 0);
        currentCnt = UserInfo.Instance.GetItemCountByItemId(itemId);
        UseCnt = 0;
        Show();
    }

    void Show()
    {
        // Shows what is left: 10 owned with 3 chosen reads 7. At 0 left, or with none owned, the
        // icon is locked.
        uiItemIcon.labelLvl.Text = $"{currentCnt - UseCnt}";
        uiItemIcon.SetLock(UseCnt >= currentCnt);
    }

    public void LevelUp()
    {
        UIAdvLevelup dialog = Object.GetAbove<UIAdvLevelup>()!;
        // Keeps UseCnt between 0 and currentCnt. The limit is tested on the previewed level, so
        // the tale that reaches it still counts in full and only the next is refused.
        if (UseCnt >= currentCnt || dialog.nextLevel >= dialog.advInfo!.MaxLvl())
            return;
        // Must be raised before LoadStat, which sums UseCnt over the buttons.
        UseCnt++;
        Show();
        dialog.LoadStat(false);
        if (UseCnt == currentCnt)
            hold.Stop();
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        LevelUp();
    }
}
