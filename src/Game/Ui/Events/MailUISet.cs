using System.Globalization;
using WebMassage;

namespace Cairnwake.Game;

/// <summary>The mailbox: letters with something in them, which is taken one by one or all together.</summary>
[Screen("ui_mail", ScreenPlace.Town, IsWindow = true)]
public sealed class MailUISet : AccountView
{
    const int MostRows = 30;

    [FromLayout] public SceneObject dialog;
    [FromLayout] public RowList MailGroup;
    [FromLayout] public Label labelTitle, labelText1, labelEmptyList;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;
    [FromLayout] public BtnOptionMenu btnStaminaExcept;
    [FromLayout] public AllRecvPostButton btnAllRecv;

    static List<PostInfo> Letters => UserInfo.Instance.m_listPostInfo;

    /// <summary>What the player took since the last button was pressed.</summary>
    public RewardList listRecvItems { get; } = [];

    protected override void Created() => MailGroup.Fill = (row, index) => row.Get<MailBoxUISet>()!.Load(Letters[index]);

    protected override void Started() => UtilFunc.SetTitle(labelTitle, iconTitleLeft, iconTitleRight, 15, true);

    protected override void Hear(News news)
    {
        if (news.HasFlag(News.Post))
            Load();
    }

    [Sample]
    void Load()
    {
        MailGroup.Resize(0); // or a row whose letter went would stay as it was
        MailGroup.Resize(Math.Min(Letters.Count, MostRows), 0);
        labelEmptyList.Object.Active = Letters.Count == 0;
        btnStaminaExcept.SetCheck(OptionManager.Instance.GetIntPrefs("post_stamina_except", 1, true) == 1);
        btnAllRecv.Load();
    }

    /// <summary>
    /// Takes what a letter holds; with isAll, then the next one, until none is left that may be taken. What came is shown
    /// together at the end, also when a letter was refused. One that was gone doesn't keep the player from the others.
    /// </summary>
    internal void Take(PostInfo letter, bool isAll)
    {
        new RECV_POST(letter, isAll).Then(this, answer =>
        {
            AddRecvItem(answer);
            GoOn();
        }, refusal =>
        {
            if (refusal["errorCode"].Text == "ERR_TAKEN")
                GoOn();
            else
                LoadReciveDialog();
        }).Send();

        void GoOn()
        {
            if (isAll && RECV_POST.NextToTake(isFirst: false) is { } next)
                Take(next, true);
            else
                LoadReciveDialog();
        }
    }

    public void AddRecvItem(Json json) => listRecvItems.AddAll(json);

    public void LoadReciveDialog()
    {
        if (listRecvItems.Count == 0)
            return;
        UIManager.Instance.ShowRewardPopup(TextManager.Instance.GetClientText("CODE_581"), listRecvItems);
        SoundManager.PlayUi("se_achievement");
    }

    void Close() => UIManager.Close(this);
}

/// <summary>A letter in the list.</summary>
public sealed class MailBoxUISet : Component
{
    [FromLayout] public UIItemIcon itemIcon;
    [FromLayout] public Label labelTitle, labelMemo, labelDeleteTime;
    [FromLayout] public BtnRecvPost btnRecv;

    public void Load(PostInfo postInfo)
    {
        btnRecv.Load(postInfo);
        labelTitle.Text = TextManager.Instance.GetClientText(postInfo.title);
        labelDeleteTime.Text = DateTime.TryParse(postInfo.deleteDate, CultureInfo.InvariantCulture, out DateTime end)
            ? UtilFunc.TimeText(end - TimeManager.Instance.GetServerTime(), true)
            : TextManager.Instance.GetClientText("CODE_51");
        labelMemo.Text = Memo(postInfo);
        if (postInfo.Gift is { } gift)
            itemIcon.SetIcon(gift.itemId, gift.cnt);
        else
            itemIcon.Init();
    }

    /// <summary>Names the sender and the thing where the text has a place for them.</summary>
    static string Memo(PostInfo letter)
    {
        const string Brown = $"[{ColorPalette.TEXT_BROWN_COLOR_16}]";
        string memo = Brown + TextManager.Instance.GetClientText(letter.memo);
        if (letter.sendUserId != 0 && letter.sendUserName.Length > 0)
            memo = memo.Replace("{user}", $"[-][ffffffff]{Markup.Literal(letter.sendUserName)}[-]{Brown}");
        if (letter.Gift is { } gift && ItemManager.Instance.GetItemInfo(gift.itemId) is { } item)
            memo = memo.Replace("{item}", $"[-]{item.NameColor}{Brown}");
        return memo;
    }
}

/// <summary>Takes what the letter holds. A box with a choice leads there, and is opened by it.</summary>
public sealed class BtnRecvPost : Component
{
    [FromLayout] public Label labelRecv;

    public PostInfo? postInfo { get; private set; }

    protected override void Created() => labelRecv.Text = TextManager.Instance.GetClientText("CODE_70");

    public void Load(PostInfo letter)
    {
        postInfo = letter;
        this.SetLock(letter.Gift is null);
    }

    protected override void Clicked()
    {
        if (postInfo?.Gift is not { } gift)
            return;
        SoundManager.PlayUi("se_button");
        UIManager hub = UIManager.Instance;
        if (ItemInfo.IsChoice(gift.itemId))
        {
            hub.MailUI.Object.Active = false;
            hub.LoadItemSelect(true, gift.itemId, postInfo.id);
            return;
        }
        hub.MailUI.listRecvItems.Clear();
        hub.MailUI.Take(postInfo, isAll: false);
    }
}

/// <summary>Takes what all letters hold, one after another.</summary>
public sealed class AllRecvPostButton : Component
{
    [FromLayout] public Label latelText;

    protected override void Created() => latelText.Text = TextManager.Instance.GetClientText("CODE_71");

    public void Load() => this.SetLock(RECV_POST.NextToTake(isFirst: true) is null);

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (RECV_POST.NextToTake(isFirst: true) is not { } letter)
            return;
        MailUISet mailbox = Object.GetAbove<MailUISet>()!;
        mailbox.listRecvItems.Clear();
        mailbox.Take(letter, isAll: true);
    }
}
