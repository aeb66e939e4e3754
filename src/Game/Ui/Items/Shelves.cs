namespace Cairnwake.Game;

/// <summary>
/// Cards in a scrolled list, below headings or without: things by kind or by set, heroes, dolls. Each card that was made
/// once is used again when the list shows something else.
/// </summary>
public sealed class Shelves : Component
{
    // From one thing to the next, and from one row of them to the next.
    const int TERM_X = 103, TERM_Y = 117;
    const int ThingsInRow = 10, CardsInRow = 8, SetsInRow = 3, KindsOfTab = 8;

    readonly Dictionary<string, (List<Component> Made, int Used)> cards = [];

    /// <summary>The things that are listed now.</summary>
    public IEnumerable<BtnDicInvenIcon> Things => cards.TryGetValue("thing_card", out var things) ? things.Made.Take(things.Used).Cast<BtnDicInvenIcon>() : [];

    public void Clear()
    {
        foreach (string layout in cards.Keys.ToArray())
        {
            cards[layout] = (cards[layout].Made, 0);
            cards[layout].Made.ForEach(card => card.Object.Active = false);
        }
    }

    /// <summary>After all is there.</summary>
    public void Refresh(bool isResetPosition)
    {
        ScrollArea list = Object.GetAbove<ScrollArea>()!;
        if (isResetPosition)
            list.Reset();
        else
            list.Refresh();
    }

    T Take<T>(string layout, float x, float y) where T : Component
    {
        (List<Component> made, int used) = cards.GetValueOrDefault(layout, ([], 0));
        if (used == made.Count)
        {
            made.Add(UIManager.Make<T>("MainMenu", layout));
            made[used].Object.SetParent(Object, false);
        }
        cards[layout] = (made, used + 1);
        T card = (T)made[used];
        card.Pose.Position = new Vector3(x, y, 0);
        card.Object.Active = true;
        return card;
    }

    /// <summary>Things by their kind. A tab has a range of kinds for itself, of which only the first few are shown.</summary>
    public void ShowKinds(ILookup<int, ItemInfo> things, int first, string heading)
    {
        float top = 0;
        foreach (int kind in Enumerable.Range(first, KindsOfTab).Where(things.Contains))
        {
            Take<UIDicSortBG>("bg_dic_sort", 0, top).Load(TextManager.Instance.GetClientText($"{heading}{kind}"), 440, 505);
            float y = top;
            foreach ((int i, ItemInfo thing) in things[kind].Index())
            {
                y = top - 80 - TERM_Y * (i / ThingsInRow);
                Take<BtnDicInvenIcon>("thing_card", TERM_X * (i % ThingsInRow) - 464, y).Load(thing);
            }
            top = y - 91;
        }
    }

    /// <summary>Sets beside each other, each in its own place; those that are not to be seen leave theirs empty.</summary>
    public void ShowSets(IReadOnlyList<SetItemInfo> sets, Func<SetItemInfo, bool> isShown)
    {
        for (int i = 0; i < sets.Count; i++)
        {
            if (!isShown(sets[i]))
                continue;
            float x = 347 * (i % SetsInRow) - 347, y = -171 * (i / SetsInRow);
            Take<UIDicSortBG>("bg_dic_sort", x, y).Load(sets[i].Name, 80, 162);
            foreach ((int piece, int id) in sets[i].itemId.Index())
                if (ItemManager.Instance.GetItemInfo(id) is { } thing)
                    Take<BtnDicInvenIcon>("thing_card", x + TERM_X * piece - 105, y - 80).Load(thing);
        }
    }

    public void ShowCards<TCard, T>(string layout, IEnumerable<T> what, float rowHeight, Action<TCard, T> fill) where TCard : Component
    {
        foreach ((int i, T one) in what.Index())
        {
            TCard card = Take<TCard>(layout, i % CardsInRow * 128.5f - 448, -(i / CardsInRow) * rowHeight);
            card.Pose.Scale = new Vector3(0.87f, 0.87f, 1);
            fill(card, one);
        }
    }
}

/// <summary>A heading between two lines.</summary>
public sealed class UIDicSortBG : Component
{
    [FromLayout] public Label labelText;
    [FromLayout] public Picture bg1, bg2;

    /// <summary>Each line is so long, and begins so far from the middle.</summary>
    public void Load(string text, int size, int distance)
    {
        labelText.Text = text;
        labelText.Width = 2 * (distance - size) - 8;
        bg1.Width = bg2.Width = size;
        bg1.Pose.Position = new Vector3(-distance, 0, 0);
        bg2.Pose.Position = new Vector3(distance, 0, 0);
    }
}

/// <summary>A thing in the collection book, or one that can be chosen: grey as long as the player has never had it.</summary>
public sealed class BtnDicInvenIcon : Component
{
    [FromLayout] public Label labelName;

    /// <summary>A reward waits for having found it.</summary>
    [FromLayout] public Picture iconReward;

    public ItemInfo? itemInfo => uiItemIcon.itemInfo;

    public bool IsCollected { get; private set; }

    UIItemIcon uiItemIcon => Get<UIItemIcon>()!;

    public void Load(ItemInfo thing)
    {
        uiItemIcon.SetIcon(thing);
        labelName.Text = thing.Name;
        LoadFind();
    }

    /// <summary>Whether it was found, and whether a reward waits for that. Where one is chosen there is nothing to take.</summary>
    public void LoadFind()
    {
        if (itemInfo is not { } thing)
            return;
        IsCollected = thing.CollectId == 0 || UserInfo.Instance.GetCollectInfo(thing.CollectId)?.IsCollect(thing.CollectIndex) == true;
        uiItemIcon.SetGray((int)thing.m_eEquipType, !IsCollected);
        iconReward.Object.Active = !UIManager.Instance.IsItemSelectActive() && UserInfo.Instance.IsCollectRewardAble(thing);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (itemInfo is not { } thing)
            return;
        UIManager hub = UIManager.Instance;
        if (hub.IsItemSelectActive())
            hub.LoadDicItemInfo(thing, 0, true);
        else if (UserInfo.Instance.IsCollectRewardAble(thing))
            new WebMassage.COLLECT_REWARD(thing, false, 0).Then(this, answer => hub.ShowRewards(answer, "CODE_1198")).Send();
        else
            hub.LoadDicItemInfo(thing, 0, false);
    }
}
