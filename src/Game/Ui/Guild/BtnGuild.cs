/*
 * Turns a press on a guild button into a request to the server, a window or a question. Clicked
 * looks for a UIGuildUserBox above the button: with one, ForUser acts on the member or applicant
 * of that row, otherwise ForGuild acts for the guild or the hall. Both return a request for
 * Clicked to send, or null when the case opens something, leaves its request to a dialog or does
 * not apply. The smaller buttons at the end only change the form that describes a guild.
 */
using WebMassage;

namespace Cairnwake.Game;

/// <summary>What can be done in the hall of the guilds and in its windows.</summary>
public sealed class BtnGuild : Component
{
    public enum eTYPE
    {
        eFIND_GUILD, eCREATE_GUILD_OK, eREFRESH, eJOIN, eINFO, eHISTORY, eSKILL, eSETTING, eUSER_INFO, eATTEND, eLIST, eSIGNOUT, eSETTING_OK, eDEPROT, eREQUEST_OK,
        eSKILL_INIT, eSKILL_LVLUP, eRAID, eSHOP, eCHANGE_MASTER, eEMPOWER_MASTER, eNAME_OVERLAP,
    }

    public eTYPE type;

    [FromLayout] public Label labelText;

    /// <summary>On the button that checks a new guild's name: it is still to be checked.</summary>
    public bool IsOverlapName { get; set; } = true;

    /// <summary>On the buttons by which a guild learns.</summary>
    public int skillId { get; set; }

    static UserInfo User => UserInfo.Instance;
    static GuildUISet Hall => UIManager.Instance.GuildUISet;

    /// <summary>The guild whose page is open.</summary>
    static GuildInfo Shown => User.ShownGuild;

    static string Text(string key, params string[] values) => TextManager.Instance.GetClientText(key, values);

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        (Object.GetAbove<UIGuildUserBox>().Alive() is { } row ? ForUser(row) : ForGuild())?.Send();
    }

    /// <summary>The request that the button sends; none where it opens something or asks first.</summary>
    PacketBase? ForGuild()
    {
        switch (type)
        {
            case eTYPE.eFIND_GUILD: return Hall.Search();
            case eTYPE.eREFRESH: return Hall.List();
            case eTYPE.eLIST: return Hall.List(IsTabAni: true);
            // The button has to sit in a UIGuildBox that is already filled, or this throws.
            case eTYPE.eINFO: return Hall.AskFor(Object.GetAbove<UIGuildBox>()!.guildInfo!.Id);
            case eTYPE.eHISTORY: return new GUILD_HISTORY().Then(Hall, UIManager.Instance.LoadGuildHistory);
            case eTYPE.eUSER_INFO: return new VIEW_USER_INFO(Object.GetAbove<UIGuildMemberBox>()!.memInfo!.UserId, false);
            case eTYPE.eSETTING: return Hall.AskFor(TabGuild.eTYPE.eGUILD_SETTING);
            case eTYPE.eSETTING_OK: return Hall.KeepSettings();
            case eTYPE.eNAME_OVERLAP: return Hall.CheckName();
            case eTYPE.eRAID: return Hall.Raid(TabGuildRaidRank.eTYPE.eMEMBER, true);
            // Somebody who is not among the members of the shown guild fails the guard, and
            // nothing is sent.
            case eTYPE.eATTEND when Shown.GetMemberInfo(User.id) is { } me: return Hall.Attend(me);
            case eTYPE.eSKILL: UIManager.Instance.LoadGuildSkill(Shown); break;
            case eTYPE.eSHOP: UIManager.Instance.LoadGuildShop(); break;
            case eTYPE.eCREATE_GUILD_OK: AskToFound(); break;
            case eTYPE.eJOIN: AskToJoin(); break;
            case eTYPE.eSIGNOUT: AskToLeave(); break;
            // The master is led to the settings, beside which the tabs for members and requests
            // appear. Whoever else presses falls to the next case, which asks whether to send
            // GUILD_CHANGE_MASTER.
            case eTYPE.eCHANGE_MASTER when Shown.GetMemberInfo(User.id)?.Class == (int)GuildMemberInfo.eCLASS.eMASTER: return Hall.AskFor(TabGuild.eTYPE.eGUILD_SETTING);
            case eTYPE.eCHANGE_MASTER: DialogManager.Ask(Text("CODE_833"), UIDialogBtn.eBTN_TYPE.eGUILD_MASTER_CHANGE, () => Hall.NameMaster(new GUILD_CHANGE_MASTER())); break;
            case eTYPE.eSKILL_INIT:
                DialogManager.AskToPay(Text("CODE_804"), ePAY_TYPE.eCASH_STONE, GuildInfo.SKILL_INIT_NEED_CASH, UIDialogBtn.eBTN_TYPE.eGUILD_SKILL_INIT, () => new GUILD_SKILL_INIT(), Text("CODE_993"));
                break;
            case eTYPE.eSKILL_LVLUP:
                DialogManager.Ask(Text("CODE_806", Text($"GUILD_SKILL_NAME_{skillId}")), UIDialogBtn.eBTN_TYPE.eGUILD_SKILL_LEARN, () => new GUILD_SKILL_LEARN(skillId).Then(this, _ => TellLearned()));
                break;
        }
        return null;
    }

    /// <summary>What the master decides about somebody.</summary>
    PacketBase? ForUser(UIGuildUserBox row)
    {
        switch (type)
        {
            // A member is taken before an applicant, and the row must hold one of them.
            case eTYPE.eUSER_INFO: return new VIEW_USER_INFO(row.memberInfo?.UserId ?? row.requestInfo!.RequestUserId, false);
            // The applicant is caught at the press, so the deed still concerns him if the row is
            // filled with somebody else before the player agrees.
            case eTYPE.eREQUEST_OK when row.requestInfo is { } plea: Ask("CODE_791", UIDialogBtn.eBTN_TYPE.eGUILD_REQUEST_OK, () => Hall.LetIn(plea), plea.RequestUserName); break;
            case eTYPE.eDEPROT when row.memberInfo is { } member: Ask("CODE_792", UIDialogBtn.eBTN_TYPE.eGUILD_DEPORT_OK, () => Hall.SendAway(member), member.Name); break;
            case eTYPE.eEMPOWER_MASTER when row.memberInfo is { } member:
                Ask("CODE_835", UIDialogBtn.eBTN_TYPE.eGUILD_MASTER_EMPOWER, () => Hall.NameMaster(new GUILD_EMPOWER_MASTER(member.UserId)), $"{member.lvl}", member.Name);
                break;
        }
        return null;
    }

    /// <summary>
    /// Names are chosen by players and may hold brackets, which the labels would read as colour
    /// marks; Markup.Literal keeps them as plain text.
    /// </summary>
    static void Ask(string key, UIDialogBtn.eBTN_TYPE type, Func<PacketBase> deed, params string[] values) =>
        DialogManager.Ask(Text(key, [.. values.Select(Markup.Literal)]), type, deed);

    /// <summary>
    /// Runs once the answer to GUILD_SKILL_LEARN has come, and relies on Shown holding the new
    /// level by then.
    /// </summary>
    void TellLearned()
    {
        // Skills count from 1 and the list from 0: with levels 3, 1, 0, 2, skill 4 reads index 3
        // and gets level 2. A skill beyond the list counts as level 0.
        int level = Shown.SkillLvl.ElementAtOrDefault(skillId - 1);
        if (GuildSkillManager.Instance.GetSkillInfo((GuildSkillInfo.eSKILL_TYPE)skillId)?.GetLvlInfo(level) is { } learned)
            UIManager.Instance.ShowLevelUpPopup(Text("CODE_554"), Text("CODE_807", Text($"GUILD_SKILL_NAME_{skillId}"), $"{level}"), Text($"GUILD_SKILL_DESC_{skillId}", $"{learned.Val}"));
    }

    static void AskToFound()
    {
        // The flag stays true until the server accepts the name, and any change to the name sets
        // it again. Hall.Found is handed over uncalled, so the form is read when the dialog calls
        // it, not at this press.
        if (Hall.btnOverLap.IsOverlapName)
            DialogManager.Notice(Text("CODE_331"));
        else
            DialogManager.AskToPay(Text("CODE_683"), ePAY_TYPE.eGOLD, GuildInfo.GUILD_CREATE_NEED_GOLD, UIDialogBtn.eBTN_TYPE.eCREATE_GUILD, Hall.Found, Text("CODE_684"));
    }

    /// <summary>
    /// Both questions lead to the same Hall.Join, which learns from the answer whether the player
    /// is a member already or has only asked to be one.
    /// </summary>
    static void AskToJoin()
    {
        if (!Shown.IsJoinOk())
            DialogManager.Notice(Text("CODE_776"));
        else if (Shown.IsAtOnceJoin)
            Ask("CODE_774", UIDialogBtn.eBTN_TYPE.eGUILD_JOIN, () => Hall.Join(Shown), $"{Shown.Lvl}", Shown.Name);
        else
            Ask("CODE_775", UIDialogBtn.eBTN_TYPE.eGUILD_JOIN_REQUEST, () => Hall.Join(Shown), $"{Shown.Lvl}", Shown.Name);
    }

    /// <summary>The master is the last to go, and then the guild ends.</summary>
    static void AskToLeave()
    {
        // The master is sought in the player's own guild but the members are counted in Shown, so
        // this expects the player's own page to be open. A master with two others gets only the
        // notice; alone, he is asked CODE_782.
        bool isMaster = User.guildInfo.GetMaserInfo()?.UserId == User.id;
        if (isMaster && Shown.MemCnt > 1)
            DialogManager.Notice(Text("CODE_783"));
        else
            Ask(isMaster ? "CODE_782" : "CODE_781", UIDialogBtn.eBTN_TYPE.eGUILD_SIGNOUT, Hall.Leave, $"{User.guildInfo.Lvl}", User.guildInfo.Name);
    }
}

/// <summary>Whether whoever wants to join a guild has to ask.</summary>
public sealed class BtnGuildSignInOnOff : Component
{
    [FromLayout] public Picture bgOn, bgOff;
    [FromLayout] public Label labelOn, labelOff;

    /// <summary>
    /// Read when the form is sent. Only Check sets it, which keeps the pictures and labels in step
    /// with it.
    /// </summary>
    public bool IsSignInAtOnce { get; private set; }

    public void Check(bool check)
    {
        IsSignInAtOnce = check;
        (bgOn.Object.Active, bgOff.Object.Active) = (check, !check);
        (labelOn.Alpha, labelOff.Alpha) = check ? (1f, 0.5f) : (0.5f, 1f);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_tab");
        Check(!IsSignInAtOnce);
    }
}

/// <summary>A colour for a guild's emblem.</summary>
public sealed class BtnSelectGuildBG : Component
{
    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        // The colour comes from the UIGuildMark on this same object. SetBG keeps it between 1 and
        // the number of colours, and repaints the marks on it.
        Object.GetAbove<GuildUISet>()!.SetBG(Get<UIGuildMark>()!.bgColorType);
    }
}

/// <summary>A mark for it.</summary>
public sealed class BtnSelectGuildMark : Component
{
    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        // Needs a GuildUISet above it, as the colour does; SetMark stores the choice and moves the
        // selection picture there.
        Object.GetAbove<GuildUISet>()!.SetMark(Get<UIGuildMark>()!.markType);
    }
}
