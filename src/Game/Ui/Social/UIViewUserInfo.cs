/*
 * Shows another player's profile from a single answer of the server. The menu calls Open or
 * Refresh, which pass the visit's Json to Load; Load reads the player into User, then fills the
 * team, the buttons and the first hero. BtnViewUserInfo finds the page above itself and works on
 * its User and listAdvInfo. When the friends change, Hear only sets the locks anew.
 */
using WebMassage;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The profile of another player, with the heroes who defend the arena if they may be seen, and one of them in full.</summary>
[Screen("ui_user_info")]
[Menu(eVIEW_USER_INFO, "CODE_524")]
public sealed class UIViewUserInfo : AccountView, IMenu
{
    // The profile stands in the middle, or makes room for a hero.
    static readonly Vector3 Alone = new(0, -38, 0), BesideHero = new(325, -38, 0);

    [FromLayout] public UIAdvView UIAdvView;
    [FromLayout] public UIAdvInfo uiAdvInfo;
    [FromLayout] public SceneObject bgAdvInfo;

    [FromLayout] public SceneObject layoutUserInfo;
    [FromLayout] public UIUserBorderBox uiUserBorderBox;
    [FromLayout] public Label labelUserName, labelComment, labelScore;
    [FromLayout] public GuildLine guild;
    [FromLayout] public ArenaTier tier;
    [FromLayout] public BtnViewUserInfo btnAddFriend, btnFight;

    [FromLayout] public ScrollArea uiScrollView;
    [FromLayout] public UIDollIcon uiDollIcon;
    [FromLayout] public UIAdvFace[] uiAdvFace;
    [FromLayout] public Label labelEmptyList;

    /// <summary>
    /// Kept from the last answer, because ShowButtons runs again from Hear, when no answer is at
    /// hand.
    /// </summary>
    bool isFriend;

    public PVPUserInfo User { get; private set; } = new();

    /// <summary>Those on the cards, in their order.</summary>
    public List<AdvInfo> listAdvInfo { get; } = [];

    protected override void Created()
    {
        // Each card's button gets the card's own position, which is also the hero's position in
        // listAdvInfo. LoadAdvInfo relies on the two being the same.
        for (int i = 0; i < uiAdvFace.Length; i++)
            uiAdvFace[i].Get<BtnViewUserInfo>()!.index = i;
    }

    public void Load(Json json)
    {
        // A new object, so nothing of the player shown before remains where the answer is silent.
        User = new();
        User.Parse(json);
        // The presence of the key decides, not its value.
        isFriend = json.Has("isFriend");
        UserInfo.Instance.Remember(User.m_ID, isAsked: json.Has("isAsked"));
        uiUserBorderBox.Load(User.FaceId, User.BorderId, false, 0);
        labelUserName.Text = $"{UtilFunc.LevelText(User.m_Level)} {Markup.Literal(User.m_Name)}";
        labelComment.Text = Markup.Literal(User.Comment);
        guild.Load(User.GuildId, User.GuildName, User.GuildBGColor, User.GuildMark);
        labelScore.Text = UtilFunc.ScoreText(User.m_ArenaScore);
        tier.Load(User.m_ArenaScore);
        // LoadTeam has to come first: ShowButtons counts listAdvInfo, and LoadAdvInfo picks its
        // hero from it.
        LoadTeam();
        ShowButtons();
        LoadAdvInfo(0);
        uiScrollView.Reset();
    }

    void LoadTeam()
    {
        listAdvInfo.Clear();
        // A hidden team leaves the list empty, which also locks the fight and centres the profile.
        // Take keeps the list no longer than the cards, so an index into it is valid for uiAdvFace
        // too.
        if (User.IsTeamVisible)
            listAdvInfo.AddRange(User.ArenaCharacterList.Take(uiAdvFace.Length).Select(hero => hero.AdvInfo));
        uiAdvFace.Fill(listAdvInfo, (card, hero) => card.Load(hero));
        // Null for a hidden team or when no item is found, and then the icon is switched off.
        ItemInfo? doll = User.IsTeamVisible ? ItemManager.Instance.GetItemInfo(User.DollId) : null;
        uiDollIcon.Object.Active = doll is not null;
        if (doll is not null)
        {
            uiDollIcon.Load(doll);
            (uiDollIcon.labelName.Text, uiDollIcon.labelLvl.Text) = (doll.Name, UtilFunc.LevelText(User.DollLvl));
        }
        labelEmptyList.Object.Active = listAdvInfo.Count == 0;
        // Tells a team that is empty from one that may not be seen.
        labelEmptyList.Text = TextManager.Instance.GetClientText(User.IsTeamVisible ? "CODE_1400" : "TEAM_HIDDEN");
    }

    /// <summary>Friends can be fought, and others asked to be one; but whoever was asked has to answer first.</summary>
    void ShowButtons()
    {
        btnAddFriend.SetLock(isFriend || UserInfo.Instance.AskedToBeFriends.Contains(User.m_ID));
        // A friend whose team is hidden or empty cannot be fought either, since no hero is listed.
        btnFight.SetLock(!isFriend || listAdvInfo.Count == 0);
    }

    protected override void Hear(News news)
    {
        // News can carry several flags at once, so the one for friends is tested by itself.
        if (news.HasFlag(News.Friends))
            ShowButtons();
    }

    /// <summary>Shows the hero of a card in full.</summary>
    public void LoadAdvInfo(int index)
    {
        // Clears the marks first, so at most one card is marked afterwards, and none if there is
        // no hero.
        InitAdvCheck();
        // An index outside the list gives null instead of failing. That happens with index 0 when
        // the team is empty: the hero's parts are hidden and the profile moves to the middle.
        AdvInfo? hero = listAdvInfo.ElementAtOrDefault(index);
        bgAdvInfo.Active = UIAdvView.Object.Active = uiAdvInfo.Object.Active = hero is not null;
        layoutUserInfo.Pose.Position = hero is null ? Alone : BesideHero;
        if (hero is null)
            return;
        uiAdvFace[index].bgEffect.Object.Active = true;
        UIAdvView.Load(hero);
        uiAdvInfo.Load(hero, false);
    }

    public void InitAdvCheck()
    {
        foreach (UIAdvFace card in uiAdvFace)
            card.bgEffect.Object.Active = false;
    }

    // ---- the menu

    public void Open(Visit visit)
    {
        UIManager.Instance.Hide<UIRankingDialog>(); // which may have led here
        // A visit without Json leaves the profile as it was.
        if (visit.Json is { } json)
            Load(json);
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eBATTLE_SETTING;

    public void Refresh(Visit visit)
    {
        // Open comes first, so that the effect is set on the hero it has just loaded.
        Open(visit);
        UIAdvView.ActiveSetEffect();
    }

    [Sample]
    void Sample() => Load(SampleOf(UserInfo.Instance));

    /// <summary>The player as others see him.</summary>
    internal static Json SampleOf(UserInfo user)
    {
        // Up to five of the player's own heroes play the other's team; pos counts from 1, the
        // index from 0.
        string team = string.Join(',', user.m_listAdvInfo.Take(5).Select((hero, i) =>
            $$"""{"pos":{{i + 1}},"speed":5,"skillOrder":"0;0;0","advInfo":{"id":{{hero.id}},"charId":{{hero.charInfo.ID}},"lvl":{{hero.lvl}},"trans":{{hero.trans}},"training":{{hero.training}} } }"""));
        // Needs a user with at least one doll, as the first is read without a check.
        return Json.Parse($$"""
            {"isFriend":1,"userInfo":{"userId":2,"userName":"Maren","lvl":31,"arenaScore":1480,"faceId":2,"borderId":3,"comment":"Leave a light on the cairn.",
             "guildInfo":{"id":1,"name":"Lanterns","lvl":4,"mark":3,"bgColor":6},"teamInfo":{"dollId":{{user.GetDollList()[0].itemInfo.m_nID}},"dollLvl":3,"memberInfo":[{{team}}] } } }
            """);
    }
}

/// <summary>Asks to be friends, begins a match between friends, or shows another hero.</summary>
public sealed class BtnViewUserInfo : Component
{
    public enum eTYPE { eADV_INFO, eFRIENDSHIP_MATCH, eFREIND_ADD }

    public eTYPE type;

    /// <summary>The number of the card, on which it is.</summary>
    public int index { get; set; }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        // The button has to lie beneath the page in the scene, since it is found by looking
        // upwards.
        UIViewUserInfo page = Object.GetAbove<UIViewUserInfo>()!;
        switch (type)
        {
            case eTYPE.eFREIND_ADD:
                new REQUEST_FRIEND(new TQFriendInfo { friendUserId = page.User.m_ID, friendName = page.User.m_Name }).Send();
                break;
            case eTYPE.eFRIENDSHIP_MATCH:
                UIManager.Instance.ChooseTeam(new FriendshipGoal(page.User.m_ID));
                break;
            // A card without a hero matches no case, so its click only makes the sound: with three
            // heroes, index 3 does nothing more.
            case eTYPE.eADV_INFO when index < page.listAdvInfo.Count:
                page.LoadAdvInfo(index);
                break;
        }
    }
}
