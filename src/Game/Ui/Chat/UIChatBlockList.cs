/*
 * Lists the blocked users straight from ChattingManager's dicBlockUser: Load sizes the rows, and
 * the Fill callback set in Created gives each UIChatBlockBox the entry at its own index. After the
 * blocked users change, Load must run again while the list is shown.
 */
namespace Cairnwake.Game;

/// <summary>Whom the player doesn't want to hear, over the chat.</summary>
public sealed class UIChatBlockList : Component
{
    [FromLayout] public Label labelEmptyList, labelBlockUserCnt;
    [FromLayout] public RowList wrapper;
    [FromLayout] public BtnChat btnRemoveAll;
    IDisposable? open;

    static OrderedDictionary<int, ChatBlockUserData> Blocked => ChattingManager.Instance.dicBlockUser;

    protected override void Created() => wrapper.Fill = (row, index) => row.Get<UIChatBlockBox>()!.Load(Blocked.GetAt(index).Value);

    /// <summary>
    /// The hold lasts as long as the list is active: Disabled disposes it, however the list was
    /// hidden, so each showing takes a new one.
    /// </summary>
    protected override void Enabled() => open = UIManager.Instance.HoldList(() => Object.Active = false);

    protected override void Disabled() => open?.Dispose();

    void Close() => UIManager.Close(this);

    public void Load()
    {
        wrapper.Resize(Blocked.Count);
        labelEmptyList.Object.Active = Blocked.Count == 0;
        labelBlockUserCnt.Text = $"{Blocked.Count}[{ColorPalette.TEXT_BROWN_COLOR_16}] / {ChattingManager.MostBlocked}";
        btnRemoveAll.SetLock(Blocked.Count == 0);
    }
}

/// <summary>Somebody in that list.</summary>
public sealed class UIChatBlockBox : Component
{
    [FromLayout] public Label labelUserName;
    [FromLayout] public BtnChat btnRemove;

    public ChatBlockUserData? data { get; private set; }

    public void Load(ChatBlockUserData data)
    {
        this.data = data;
        labelUserName.Text = Markup.Literal(data.userName);
    }
}
