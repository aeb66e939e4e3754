namespace Cairnwake.Game;

/// <summary>What the lobby of every dungeon tells before the player goes in: its goals with the stars won so far, who waits, and what may be found.</summary>
public sealed class DungeonPage : Component
{
    [FromLayout] public Label labelTitle;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;
    [FromLayout] public Label[] labelGoal;
    [FromLayout] public Picture[] iconStar;
    [FromLayout] public FoesAndRewards spoils;

    public void Load(string title, IReadOnlyList<string> goals, Func<int, bool> isWon, IEnumerable<(int Id, int Lvl)> foes, IEnumerable<(int Item, int Count)> rewards)
    {
        labelTitle.Text = title;
        UtilFunc.SetTitle(labelTitle, iconTitleLeft, iconTitleRight, 10, true);
        for (int i = 0; i < labelGoal.Length; i++)
        {
            labelGoal[i].Text = goals[i];
            labelGoal[i].Colour = isWon(i) ? ColorPalette.STAGE_DESC_COLOR : ColorPalette.STAGE_DESC_OPEN_COLOR;
            iconStar[i].Image = isWon(i) ? "icon-star" : "icon-star-empty";
        }
        spoils.LoadFoes(foes);
        spoils.LoadRewards(rewards);
    }
}

/// <summary>Who waits somewhere, and below it what may be found there: two rows that scroll sideways.</summary>
public sealed class FoesAndRewards : Component
{
    // The first one stands so far from the row's left end.
    const float Inset = 63, Apart = 105;

    [FromLayout] public ScrollArea panelSpawn, panelReward;

    readonly List<UICharFace> uiSpawnFace = [];
    readonly List<UIItemIcon> uiItemIcon = [];

    /// <summary>Characters that the tables don't know are left out.</summary>
    public void LoadFoes(IEnumerable<(int Id, int Lvl)> foes)
    {
        (CharInfo? Row, int Lvl)[] known = [.. foes.Select(foe => (CharacterInfoManager.Instance.GetCharacterInfo(foe.Id), foe.Lvl)).Where(foe => foe.Item1 is not null)];
        Fit(uiSpawnFace, known.Length, panelSpawn, "ui_char_face");
        foreach ((UICharFace face, (CharInfo? row, int lvl)) in uiSpawnFace.Zip(known))
            face.Load(row!, lvl);
        panelSpawn.Reset();
    }

    public void LoadRewards(IEnumerable<(int Item, int Count)> rewards)
    {
        (int Item, int Count)[] known = [.. rewards.Where(reward => ItemManager.Instance.GetItemInfo(reward.Item) is not null)];
        Fit(uiItemIcon, known.Length, panelReward, "UIItemIcon");
        foreach ((UIItemIcon icon, (int item, int count)) in uiItemIcon.Zip(known))
            icon.SetIcon(item, count);
        panelReward.Reset();
    }

    /// <summary>Ticks all rewards off, where they are given only once.</summary>
    public void TickRewards(bool areTaken)
    {
        foreach (UIItemIcon icon in uiItemIcon)
            icon.SetCheck(areTaken);
    }

    static void Fit<T>(List<T> parts, int count, ScrollArea row, string layout) where T : Component
    {
        while (parts.Count < count)
        {
            T part = UIManager.Make<T>("MainMenu", layout);
            part.Object.SetParent(row.Object, false);
            part.Pose.Position = new Vector3(row.Get<Panel>()!.Clip!.Value.X + Inset + Apart * parts.Count, 0, 0);
            if (part is UIItemIcon icon)
                icon.SetDepth(50);
            part.Object.GetOrAdd<HoldForPage>();
            parts.Add(part);
        }
        parts.Show(count);
    }
}

/// <summary>From a dungeon's lobby on to the choice of the team, if the player has what the way in costs.</summary>
public sealed class BtnDungeonReady : Component
{
    [FromLayout] public Cost layoutPay;

    BattleGoal? goal;

    /// <param name="closed">What a locked one says in place of the price.</param>
    public void Load(BattleGoal goal, bool isOpen, string? closed = null)
    {
        this.goal = goal;
        if (isOpen || closed is null)
            layoutPay.Load(goal.Price.Goods, goal.Price.Count);
        else
            layoutPay.Load(closed);
        this.SetLock(!isOpen);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (layoutPay.Check())
            UIManager.Instance.ChooseTeam(goal!);
    }
}

/// <summary>Steps through the levels of something, and on from the last to the first.</summary>
public sealed class LevelSwitch : Component
{
    [FromLayout] public Label labelLvl;

    public event Action? Changed;

    public int Lvl { get; private set; } = 1;
    public int MaxLvl { get; private set; } = 1;

    public void Load(int lvl, int maxLvl)
    {
        (Lvl, MaxLvl) = (lvl, maxLvl);
        labelLvl.Text = TextManager.Instance.GetClientText("CODE_1158", $"{lvl}");
    }

    void Before() => Step(Lvl > 1 ? Lvl - 1 : MaxLvl);

    void Next() => Step(Lvl < MaxLvl ? Lvl + 1 : 1);

    void Step(int lvl)
    {
        SoundManager.PlayUi("se_button");
        Load(lvl, MaxLvl);
        Changed?.Invoke();
    }
}
