namespace Cairnwake.Engine;

/// <summary>
/// A list of any length whose rows are each as long as what they show. A few lie end to end in the scroll area, and the one
/// that has left the window goes to the other end and shows the next entry there. For equal rows, and for grids of them,
/// there is <see cref="RowList"/>, which also knows how long the whole is and so can have a scroll bar.
/// </summary>
public sealed class SuperScrollTableWrapper : Component
{
    public delegate void OnItemRefresh(SceneObject row, int dataIndex);

    /// <summary>A row object, with the place in the ring that it keeps, and the entry that it shows now.</summary>
    sealed class Item(int index, SceneObject go)
    {
        public int index { get; } = index;
        public SceneObject go { get; } = go;
        public Pose tf => go.Pose;
        public int dataIndex;

        /// <summary>What the row covers around its place.</summary>
        public Area bounds;

        public void Disable() => go.Active = false;
    }

    /// <summary>The rows in use, in the order of their ring: behind the last one comes the first one again.</summary>
    readonly List<Item> _itemList = [];

    /// <summary>The spare ones. The last is taken next.</summary>
    readonly List<Item> _itemPool = [];

    /// <summary>The rows in use that show the lowest and the highest entry.</summary>
    Item _firstItem = null!, _lastItem = null!;

    readonly List<Component> _widgetList = [];
    ScrollArea? _scrollView;
    OnItemRefresh? onItemRefresh, onItemClick;
    bool isLaying;

    /// <summary>How many row objects there are: as many as can be seen at once, with the outer two cut off, and one that waits before them.</summary>
    public int maxItemCount = 10;

    /// <summary>Between two rows.</summary>
    public float padding;

    /// <summary>The rows stay where they are, wherever the area is scrolled to.</summary>
    public bool ignoreOnMove;

    /// <summary>How many entries there are.</summary>
    public int DataSize { get; private set; }

    public ScrollArea ScrollView => _scrollView.Alive() ?? (_scrollView = Object.GetAbove<ScrollArea>()!);
    public Panel Panel => ScrollView.Get<Panel>()!;
    public bool IsHorScroll => ScrollView.Scrolls == Scroll.Horizontal;

    protected override void Created() => ScrollView.Moved += OnMove;

    /// <summary>Gives a row object the content of an entry.</summary>
    public void SetRefreshCallback(OnItemRefresh? refreshCallback) => onItemRefresh = refreshCallback;

    /// <summary>Hears which row was clicked, and what that shows.</summary>
    public void SetClickCallback(OnItemRefresh? clickCallback) => onItemClick = clickCallback;

    /// <summary>Makes new rows like a hidden one of the layout, and shows the first entries, or with a progress of 1 the last ones.</summary>
    public void SpawnNewList(SceneObject? template, int dataSize, int defaultProgress)
    {
        Clear();
        if (template != null)
            InitItems(template);
        Resize(dataSize, defaultProgress);
    }

    /// <summary>Shows so many entries from now on, from the start or the end.</summary>
    public void Resize(int size, int progress)
    {
        DataSize = Math.Max(size, 0);
        while (_itemList.Count > DataSize)
        {
            _itemList[^1].Disable();
            Hand(_itemList, _itemPool);
        }
        while (_itemList.Count < DataSize && _itemPool.Count > 0)
            Hand(_itemPool, _itemList);
        Refresh(progress);

        static void Hand(List<Item> from, List<Item> to)
        {
            to.Add(from[^1]);
            from.RemoveAt(from.Count - 1);
        }
    }

    /// <summary>Fills all rows and lays them out anew, from the start or the end.</summary>
    public void Refresh(int progress) => Lay(progress);

    void Clear()
    {
        foreach (Item row in _itemPool.Concat(_itemList))
            row.go.Destroy();
        _itemPool.Clear();
        _itemList.Clear();
        DataSize = 0;
    }

    void InitItems(SceneObject template)
    {
        for (int i = 0; i < maxItemCount; i++)
        {
            Item row = new(i, template.MakeAnother(Object));
            row.go.Name = $"{template.Name}{i}";
            row.Disable();
            if (row.go.Get<TouchBox>().Alive() is { } box)
                box.WhenClicked += () => OnClick_Item(row.go);
            _itemPool.Add(row);
        }
        _itemPool.Reverse();
    }

    void OnMove()
    {
        if (!ignoreOnMove)
            Lay(null);
    }

    /// <summary>From the start or the end, or without a progress to where the area was scrolled. What is in a row may move the area while it is filled, and so come back here.</summary>
    void Lay(int? progress)
    {
        if (isLaying)
            return;
        isLaying = true;
        try
        {
            if (progress is { } from)
                Begin(isAtStart: from <= 0);
            else if (_itemList.Count > 0)
                Follow();
        }
        finally
        {
            isLaying = false;
        }
    }

    void Begin(bool isAtStart)
    {
        int n = _itemList.Count;
        if (n > 0)
        {
            _firstItem = _lastItem = _itemList[isAtStart ? 0 : (DataSize + 1 - n) % n];
            _firstItem.tf.Position = Vector3.Zero;
            Fill(_firstItem, isAtStart ? 0 : DataSize - n);
        }
        for (int i = 1; i < n; i++)
            Append(GetNearbyItem(_lastItem, 1));
        // Also without rows, for something else may be shown in their place.
        ScrollView.SpringsBack = true;
        ScrollView.Refresh();
        ScrollView.Amount = isAtStart ? Vector2.Zero : Vector2.One;
    }

    /// <summary>One row always waits before the window: when it is seen, another comes before it, and when the second has left as well, the first goes to the end.</summary>
    void Follow()
    {
        Vector3 corner = Panel.Pose.PointToWorld(new Vector3(ScrollView.View.X, ScrollView.View.Top, 0));
        bool isBack = false;
        while (_firstItem.dataIndex > 0 && Seen(_firstItem) > 0)
        {
            Prepend(_lastItem);
            isBack = true;
        }
        while (!isBack && _lastItem.dataIndex < DataSize - 1 && Seen(GetNearbyItem(_firstItem, 1)) < 0)
            Append(_firstItem);
        // Elsewhere the rows have an end, but the list goes on.
        ScrollView.SpringsBack = _firstItem.dataIndex == 0 || _lastItem.dataIndex == DataSize - 1;

        // How far a row reaches into the window; below 0 it lies before it.
        float Seen(Item row)
        {
            Vector3 end = Pose.PointToWorld(row.tf.Position + new Vector3(row.bounds.Right, row.bounds.Y, 0));
            return IsHorScroll ? end.X - corner.X : corner.Y - end.Y;
        }
    }

    /// <summary>Puts a row behind the last one, with the next entry.</summary>
    void Append(Item row)
    {
        Item last = _lastItem;
        if (row == _firstItem)
            _firstItem = GetNearbyItem(row, 1);
        _lastItem = row;
        Fill(row, last.dataIndex + 1);
        row.tf.Position = last.tf.Position + (IsHorScroll
            ? new Vector3(last.bounds.Right + padding - row.bounds.X, 0, 0)
            : new Vector3(0, last.bounds.Y - padding - row.bounds.Top, 0));
    }

    /// <summary>Puts a row before the first one, with the entry before that.</summary>
    void Prepend(Item row)
    {
        Item first = _firstItem;
        _lastItem = GetNearbyItem(row, -1);
        _firstItem = row;
        Fill(row, first.dataIndex - 1);
        row.tf.Position = first.tf.Position + (IsHorScroll
            ? new Vector3(first.bounds.X - padding - row.bounds.Right, 0, 0)
            : new Vector3(0, first.bounds.Top + padding - row.bounds.Y, 0));
    }

    void Fill(Item row, int dataIndex)
    {
        row.dataIndex = dataIndex;
        row.go.Active = true;
        onItemRefresh?.Invoke(row.go, dataIndex);
        UpdateWidget(row.go);
        Area own = Widget.AreaOf(row.go, row.tf) ?? default;
        Vector3 scale = row.tf.Scale;
        row.bounds = new Area(own.X * scale.X, own.Y * scale.Y, own.Width * scale.X, own.Height * scale.Y);
    }

    /// <summary>Parts that keep their place in the row, or in a grid, would follow its new content only in the next frame, but it is measured now.</summary>
    void UpdateWidget(SceneObject go)
    {
        go.Prepare(); // in a list that nobody sees yet
        _widgetList.Clear();
        go.Collect(_widgetList, alsoHidden: false);
        foreach (Component part in _widgetList)
            if (part is Within within)
                within.Fit();
            else if (part is Grid grid)
                grid.LayOut();
    }

    void OnClick_Item(SceneObject go)
    {
        if (_itemList.Find(row => row.go == go) is { } clicked)
            onItemClick?.Invoke(go, clicked.dataIndex);
    }

    /// <summary>The row before (-1) or behind (1) another one in the ring.</summary>
    Item GetNearbyItem(Item src, int offset) => _itemList[(src.index + offset + _itemList.Count) % _itemList.Count];
}
