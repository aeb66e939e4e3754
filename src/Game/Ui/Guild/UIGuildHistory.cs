/*
 * Shows the guild's history as rows on a page that grows with them. Load parses the answer into
 * listCom and then resizes the row list, whose Fill, set in Created, reads listCom by index and
 * hands each entry to a UIGuildHistoryBox. The list must therefore be complete before Resize. Rows
 * keep the order of the answer, as nothing is sorted here.
 */
using static Cairnwake.Game.GuildHistoryInfo.MSG_TYPE;

namespace Cairnwake.Game;

/// <summary>What happened in the guild, the newest first, and the way out of it.</summary>
[Screen("ui_guild_history", ScreenPlace.Front, IsWindow = true)]
public sealed class UIGuildHistory : Component
{
    // Of the page, which ends with what is told on it.
    const int Highest = 458, RowHeight = 53, Margin = 34;

    [FromLayout] Picture paper;
    [FromLayout] public RowList wrapper;
    [FromLayout] public Label labelEmptyList;
    [FromLayout] public BtnGuild btnGuildSignOut;

    public List<GuildHistoryInfo> listCom { get; } = [];

    protected override void Created() => wrapper.Fill = (row, index) => row.Get<UIGuildHistoryBox>()!.Load(listCom[index]);

    void Close() => UIManager.Close(this);

    public void Load(Json json)
    {
        // The same list is used again for each answer, so the old entries have to go first.
        listCom.Clear();
        foreach (Json told in json["historyInfo"])
        {
            GuildHistoryInfo deed = new();
            deed.Parse(told);
            listCom.Add(deed);
        }
        wrapper.Resize(listCom.Count, 0);
        labelEmptyList.Object.Active = listCom.Count == 0;
        // Three entries give 3 * 53 + 34 = 193. Eight give exactly 458, and from there on the
        // height stays the same. An empty history takes the full height too, which leaves room for
        // the label that says so.
        paper.Height = listCom.Count == 0 ? Highest : Math.Min(Highest, listCom.Count * RowHeight + Margin);
        UserInfo user = UserInfo.Instance;
        // Leaving is offered to a player who has a guild, which an id other than 0 tells, and who
        // is not its master.
        btnGuildSignOut.Object.Active = user.guildInfo.Id != 0 && user.ShownGuild.MasterUserId != user.id;
    }

    [Sample]
    void Sample()
    {
        (GuildHistoryInfo.MSG_TYPE What, string Whom)[] deeds = [(eATTEND, "Maren"), (eLVLUP, "12"), (eJOIN, "Wendel the Unhurried"), (eRAID_CLEAR, "The Mountain That Woke"), (eNOTI_CHANGE, "Tobias"), (eMASTER_CHANGE, "Tobias"), (eLEAVE, "Yarrow"), (eCREATE, "Lanterns")];
        Load(Json.Parse($$"""
            {"historyInfo":[{{string.Join(',', deeds.Select((deed, i) =>
                $$"""{"type":{{(deed.What is eJOIN or eLEAVE or eMASTER_CHANGE ? 1 : 2)}},"msgType":{{deed.What:D}},"val1":"{{deed.Whom}}","val2":424811,"regDate":"{{TimeManager.Instance.GetServerTime().AddHours(-i * 9):yyyy-MM-dd HH:mm:ss}}"}"""))}}]}
            """));
    }
}

/// <summary>One thing that happened.</summary>
public sealed class UIGuildHistoryBox : Component
{
    [FromLayout] public Label labelMsgType, labelMsg, labelRegDate;

    /// <summary>
    /// For a cleared raid Val1 is read as a boss number and replaced by the name. If it is no
    /// number, as in the sample, it is shown as it came.
    /// </summary>
    public void Load(GuildHistoryInfo info)
    {
        TextManager texts = TextManager.Instance;
        // A boss is told by his number, for each member reads his name in his own language.
        string whom = info.MsgType == (int)eRAID_CLEAR && int.TryParse(info.Val1, out int boss) ? CharacterInfoManager.Instance.GetCharacterName(boss) : info.Val1;
        labelMsgType.Text = texts.GetClientText($"GUILD_MSG_TYPE_{info.Type}");
        // Both values are handed over for every kind of message, and the text of that kind decides
        // where they stand.
        labelMsg.Text = texts.GetClientText($"GUILD_MSG_{info.MsgType}", Markup.Literal(whom), UtilFunc.CommaNumberString(info.Val2));
        labelRegDate.Text = UtilFunc.GetLastDate(info.RegDate, "");
    }
}
