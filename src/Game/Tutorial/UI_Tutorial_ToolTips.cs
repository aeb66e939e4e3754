/*
 * Walks a player through sets of tutorial pages, with a row of small icons that marks the page on
 * show. OpenToolTips takes the next set, starts it at its first page and lays out one pooled icon
 * per page. NextTip and PrevTip pass the step on to the set and then repaint the icons; going on
 * from the last page closes the window. The set alone holds the page index, and the window asks
 * for it whenever it needs it.
 */
namespace Cairnwake.Game;

/// <summary>Explains something on a few pages. Each time that it is opened it shows its next set of them, until it has shown them all.</summary>
[Screen("ui_tutorial_tooltips")]
public sealed class UI_Tutorial_ToolTips : Component
{
    const float PAGE_ICON_TERM = 25, IconHeight = -255;
    const int Icons = 6, IconSize = 16, CurrentIconSize = 20;

    static readonly Colour Grey = new(0.5f, 0.5f, 0.5f);

    [FromLayout] public UI_TutorialToolTipSet[] ToolTipSet;
    [FromLayout] public Picture LeftButton, RightButton;

    /// <summary>One for each page of the set that is shown.</summary>
    readonly List<Picture> m_CurrentPageList = [];

    CGameObjectPool<Picture> m_PageIconPool = null!;
    UI_TutorialToolTipSet? m_CurrentToolTipSet;
    /// <summary>
    /// Index of the set that the next opening will show. It only goes up, so with three sets the
    /// fourth opening finds 3 and shows nothing.
    /// </summary>
    int m_ToolTipSetIndex;
    bool m_ToolTipOpend;

    protected override void Created()
    {
        // Pages may be active in the layout, so they are all hidden before the first set opens.
        foreach (UI_TutorialToolTipSet set in ToolTipSet)
            set.SetTooltipsActive(false);
        m_PageIconPool = new(Icons, CreateIcon, icon => icon.Object.Active = false, icon => icon.Object.Active = true);
    }

    Picture? CreateIcon()
    {
        Picture? icon = ResourceManager.CreateInstance<Picture>("MainMenu", "ToolTipPageIcon");
        icon.Alive()?.Object.SetParent(Object, false);
        icon.Alive()?.Object.SetLayerOfAll(Object.Layer);
        return icon;
    }

    public void OpenToolTips()
    {
        // The old set goes first, even when there is no further one to open.
        HideSet();
        if (m_ToolTipSetIndex >= ToolTipSet.Length)
            return;
        m_ToolTipOpend = true;
        m_CurrentToolTipSet = ToolTipSet[m_ToolTipSetIndex++];
        // SetTooltipsActive switches only the pages, so the set's own object has to be made active
        // here.
        m_CurrentToolTipSet.Object.Active = true;
        m_CurrentToolTipSet.OpenTip();
        // Icons of an earlier set go back to the pool before new ones are taken, so that they can
        // be used again.
        DropIcons();
        int pages = m_CurrentToolTipSet.GetTipCount();
        // The page count is tested before the pop, so no icon is taken without being placed. If
        // the pool gives no live icon the loop ends, and the remaining pages go without one.
        for (int i = 0; i < pages && m_PageIconPool.pop().Alive() is { } icon; i++)
        {
            // Centres the row on x = 0. Three pages give -25, 0 and 25; two give -12.5 and 12.5.
            icon.Pose.Position = new Vector3(PAGE_ICON_TERM * (i - 0.5f * (pages - 1)), IconHeight, 0);
            m_CurrentPageList.Add(icon);
        }
        RefreshPage();
    }

    public void CloseToolTips()
    {
        m_ToolTipOpend = false;
        HideSet();
        DropIcons();
    }

    /// <summary>
    /// Hides the pages but leaves the index alone, so the next opening goes on to the following
    /// set. Does nothing when no set is open.
    /// </summary>
    void HideSet()
    {
        m_CurrentToolTipSet.Alive()?.SetTooltipsActive(false);
        m_CurrentToolTipSet = null;
    }

    void DropIcons()
    {
        m_CurrentPageList.ForEach(m_PageIconPool.push);
        m_CurrentPageList.Clear();
    }

    /// <summary>After the last page the window closes.</summary>
    public void NextTip()
    {
        // Also true when no set is open, so the call below can rely on having one.
        if (IsEndTip())
        {
            CloseToolTips();
            Object.Active = false;
            return;
        }
        m_CurrentToolTipSet!.NextTip();
        RefreshPage();
    }

    public void PrevTip()
    {
        if (!HasPrevTip())
            return;
        m_CurrentToolTipSet!.PrevTip();
        RefreshPage();
    }

    /// <summary>
    /// Without a live set the comparison is with null, which gives false.
    /// </summary>
    public bool HasPrevTip() => m_CurrentToolTipSet.Alive()?.GetCurrentIndex() > 0;

    public bool IsEndTip() => m_CurrentToolTipSet == null || m_CurrentToolTipSet.IsEnd();

    public bool IsOpend() => m_ToolTipOpend;

    /// <summary>Marks the icon of the page that is shown.</summary>
    public void RefreshPage()
    {
        for (int i = 0; i < m_CurrentPageList.Count; i++)
        {
            // Without a live set the index is null and equals no i, so every icon turns small and
            // grey.
            bool isCurrent = i == m_CurrentToolTipSet.Alive()?.GetCurrentIndex();
            Picture icon = m_CurrentPageList[i];
            icon.Width = icon.Height = isCurrent ? CurrentIconSize : IconSize;
            icon.Colour = isCurrent ? Colour.White : Grey;
        }
    }

    [Sample]
    void Sample()
    {
        // Leaves the sample on the second page of the first set, provided that set has more than
        // one page; with a single page, NextTip closes the window.
        OpenToolTips();
        NextTip();
    }
}

/// <summary>Pages that belong together, of which one is shown.</summary>
public sealed class UI_TutorialToolTipSet : Component
{
    [FromLayout] public SceneObject[] m_ToolTips;

    SceneObject? m_CurrentSelectedToolTip;
    /// <summary>
    /// -1 means that no page has been shown yet.
    /// </summary>
    int m_CurrentIndex = -1;

    public void Init() { }

    public void SetTooltipsActive(bool bActive)
    {
        foreach (SceneObject page in m_ToolTips)
            page.Active = bActive;
    }

    /// <summary>From the first page on.</summary>
    public void OpenTip()
    {
        // One before the first page, so that NextTip lands on index 0. An empty set stays at -1
        // and shows nothing.
        m_CurrentIndex = -1;
        NextTip();
    }

    public void NextTip()
    {
        if (!IsEnd())
            Show(m_CurrentIndex + 1);
    }

    public void PrevTip()
    {
        if (m_CurrentIndex > 0)
            Show(m_CurrentIndex - 1);
    }

    void Show(int index)
    {
        // The old page is hidden before the new one is shown. Reopening a set of one page shows
        // the same page again, and the other order would leave it hidden.
        m_CurrentSelectedToolTip.Alive()?.Active = false;
        m_CurrentIndex = index;
        m_CurrentSelectedToolTip = m_ToolTips[index];
        m_CurrentSelectedToolTip.Active = true;
    }

    /// <summary>
    /// With three pages it is true from index 2. An empty set is at its end at once, as -1 &gt;=
    /// -1.
    /// </summary>
    public bool IsEnd() => m_CurrentIndex >= GetTipCount() - 1;

    public int GetTipCount() => m_ToolTips.Length;

    public int GetCurrentIndex() => m_CurrentIndex;
}
