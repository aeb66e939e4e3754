/*
 * Fills the boxes that stand for a guild, for a member on a guild's page, and for a person the
 * master decides about. Each Load keeps the record it was given in a property and then writes its
 * values into the layout. Both boxes for people draw badge, name and last login through the static
 * UIGuildUserBox.Show, so a change there alters both.
 */
namespace Cairnwake.Game;

/// <summary>A guild in the list of all.</summary>
public sealed class UIGuildBox : Component
{
    [FromLayout] public UIGuildMark uiGuildMark;
    [FromLayout] public Label labelName, labelMasterName, labelComment, labelMemberCnt, labelJoinType;

    public GuildInfo? guildInfo { get; private set; }

    public void Load(GuildInfo guildInfo)
    {
        this.guildInfo = guildInfo;
        uiGuildMark.SetIcon(guildInfo.BgColor, guildInfo.Mark);
        // The colour tag is written outside Markup.Literal, which takes only the name that a
        // player chose. The tag follows the level, so the level keeps the label's own colour.
        labelName.Text = $"{UtilFunc.LevelText(guildInfo.Lvl)} [{ColorPalette.YELLOW_TEXT_COLOR_16}]{Markup.Literal(guildInfo.Name)}";
        // Without a master's record the label is emptied, so a reused box does not keep the name
        // from the guild before.
        labelMasterName.Text = Markup.Literal(guildInfo.GetMaserInfo()?.Name ?? "");
        labelComment.Text = Markup.Literal(guildInfo.Comment);
        labelMemberCnt.Text = $"{guildInfo.MemCnt}/{guildInfo.MaxMemCnt}";
        labelJoinType.Text = TextManager.Instance.GetClientText(guildInfo.IsAtOnceJoin ? "CODE_785" : "CODE_786");
    }
}

/// <summary>A member on the page of a guild.</summary>
public sealed class UIGuildMemberBox : Component
{
    [FromLayout] public UIUserBorderBox uiUserBorderBox;
    [FromLayout] public Label labelName, labelLastLoginDate;
    [FromLayout] public BtnGuild btnInfo;

    public GuildMemberInfo? memInfo { get; private set; }

    /// <summary>Members can look at each other's profile.</summary>
    public void Load(GuildMemberInfo memInfo, GuildInfo guild)
    {
        this.memInfo = memInfo;
        // The button is there for fellow members of the player's own guild, but not on the
        // player's own row. On the page of another guild it is hidden for everybody.
        btnInfo.Object.Active = guild.Id == UserInfo.Instance.guildInfo.Id && memInfo.UserId != UserInfo.Instance.id;
        UIGuildUserBox.Show(uiUserBorderBox, labelName, labelLastLoginDate, memInfo.FaceId, memInfo.borderId, memInfo.lvl, memInfo.Name, memInfo.lastLoginDate, memInfo.isHere,
            memInfo.Class == (int)GuildMemberInfo.eCLASS.eMASTER);
    }
}

/// <summary>Somebody whom the master of a guild decides about: a member, or one who wants to be.</summary>
public sealed class UIGuildUserBox : Component
{
    [FromLayout] public UIUserBorderBox uiUserBorderBox;
    [FromLayout] public Label labelName, labelLastLogin;
    [FromLayout] public BtnGuild btnDeport, btnRequestOk, btnEmpower, btnUserInfo;

    public GuildRequestInfo? requestInfo { get; private set; }
    public GuildMemberInfo? memberInfo { get; private set; }

    /// <summary>
    /// Takes either kind of record as an object. The casts leave the property of the other kind
    /// null, and the buttons follow from that. An object of neither kind hides the three buttons
    /// set here and leaves the labels as they were.
    /// </summary>
    public void Load(object user)
    {
        (requestInfo, memberInfo) = (user as GuildRequestInfo, user as GuildMemberInfo);
        btnRequestOk.Object.Active = requestInfo is not null;
        btnDeport.Object.Active = btnEmpower.Object.Active = memberInfo is not null;
        // Somebody who asks to join cannot be the master yet, hence the fixed false at the end.
        if (requestInfo is { } plea)
            Show(uiUserBorderBox, labelName, labelLastLogin, plea.RequestUserFaceId, plea.RequestUserBorderId, plea.lvl, plea.RequestUserName, plea.lastLoginDate, plea.isHere, false);
        else if (memberInfo is { } member)
            Show(uiUserBorderBox, labelName, labelLastLogin, member.FaceId, member.borderId, member.lvl, member.Name, member.lastLoginDate, member.isHere, member.Class == (int)GuildMemberInfo.eCLASS.eMASTER);
    }

    internal static void Show(UIUserBorderBox badge, Label name, Label seen, int face, int border, int lvl, string who, DateTime lastLogin, bool isHere, bool isMaster)
    {
        badge.Load(face, border, isMaster, 0);
        name.Text = $"{UtilFunc.LevelText(lvl)} {Markup.Literal(who)}";
        seen.Text = UtilFunc.LastSeen(lastLogin, isHere);
    }
}
