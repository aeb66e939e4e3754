/*
 * Builds the screen on which two players meet before a match, and plays their clash. Created makes
 * the figures, the clash clip and both rows of faces once; Load then fills them from UserInfo,
 * PlayManager and PVPManager and leaves the figures transparent. StartAni_C, run after Load, plays
 * the clip, whose cue reaches OnEvent and uncovers both figures. When the clip is over the two
 * flags go up, and SettingMatchAdv takes the struck-out heroes from the opponent's list that
 * PVPManager holds.
 */
namespace Cairnwake.Game;

/// <summary>Two players face each other before a match: who they are, how they rank, and whom they bring.</summary>
[Screen("ui_match_start")]
public sealed class UI_PVPMatch_Start : Component
{
    /// <summary>
    /// Also the index of the doll's first position, one past the last hero of a full team.
    /// </summary>
    const int Places = PVPMatchInfo.MAX_ADV_COUNT;
    const float Apart = 70, First = 165, Below = -262, Small = 0.7f;

    // Where the two stand, their teams between them, and how tall: some are drawn much larger than others.
    const float Aside = 505, Ground = -340, Tall = 450;

    /// <summary>Said by the clip when both sides have met.</summary>
    const string Clash = "event1";

    /// <summary>
    /// White with an alpha of 0: the figure stays active and goes on with its idle clip, and
    /// OnEvent needs to change nothing but the colour.
    /// </summary>
    static readonly Colour Unseen = new(1, 1, 1, 0);

    [FromLayout] public Label labelName, labelTierName, labelScore, labelMatchName, labelMatchTierName, labelMatchScore;
    [FromLayout] public ArenaTier tier, matchTier;
    [FromLayout] public SceneObject layoutUser, layoutEnemy;
    [FromLayout] public BtnPvP btnStart;

    /// <summary>
    /// Filled in Created, so Load and StartAni_C must not run before it.
    /// </summary>
    SkeletonObject sObj = null!, sMatchObj = null!, sVSAni = null!;
    UICharFace[] uiCharFace = [], uiMatchCharFace = [];
    UIItemIcon uiCreatureFace = null!, uiMatchCreatureFace = null!;
    ParticleEffect? pe;

    /// <summary>
    /// Lowered when StartAni_C begins and raised when its clip is over. Load leaves it alone, so
    /// between Load and StartAni_C it still tells of the match before.
    /// </summary>
    public bool IsEndAnimation { get; private set; }

    /// <summary>The match may begin.</summary>
    public bool IsArenaStart { get; set; }

    protected override void Created()
    {
        sObj = Figure(12, 180); // the figures are drawn looking to the left
        sMatchObj = Figure(12, 0);
        sVSAni = Figure(10, 0);
        sVSAni.Init(ResourceManager.Load<FigureData>("BattleAni", "ani_arena_vs"), true, false);
        sVSAni.AddEvent(OnEvent);
        (uiCharFace, uiCreatureFace) = MakeTeam(layoutUser, 1);
        (uiMatchCharFace, uiMatchCreatureFace) = MakeTeam(layoutEnemy, -1);
        // Comes after the figures have been made under this object, so that they are there when
        // the layer is handed down.
        Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        Pose.Position = new Vector3(0, 0, 1104);
        if (UIManager.Instance.UICamPanel.Alive() is { } hud)
            Object.SetParent(hud.Object, false);
    }

    SkeletonObject Figure(int order, float turn)
    {
        SkeletonObject figure = new SceneObject("SkeletonObject", Object).Add<SkeletonObject>();
        figure.SetSortOrder(order);
        figure.Pose.Angles = new Vector3(0, turn, 0);
        return figure;
    }

    /// <summary>Both sides look at each other, so the player's own is turned round.</summary>
    static (UICharFace[] Heroes, UIItemIcon Doll) MakeTeam(SceneObject side, int way)
    {
        UICharFace[] heroes = new UICharFace[Places];
        for (int i = 0; i < Places; i++)
            heroes[i] = Place(ResourceManager.CreateInstance<UICharFace>("MainMenu", "ui_char_face")!, i);
        UIItemIcon doll = Place(ResourceManager.CreateInstance<UIItemIcon>("MainMenu", "UIItemIcon")!, Places);
        // Set here once for both dolls; Load changes their position and icon, not their depth.
        doll.Get<Widget>()!.Depth = 50;
        return (heroes, doll);

        T Place<T>(T one, int place) where T : Component
        {
            one.Object.SetParent(side, false);
            one.Pose.Position = PlaceOf(place, way);
            one.Pose.Angles = new Vector3(0, way > 0 ? 180 : 0, 0);
            one.Pose.Scale = new Vector3(Small);
            return one;
        }
    }

    /// <summary>
    /// The two rows mirror each other about the middle. For way 1, places 0, 1 and 2 lie at x =
    /// -165, -95 and -25; for way -1 at 165, 95 and 25. So each row runs from the outside inwards.
    /// </summary>
    static Vector3 PlaceOf(int place, int way) => new(way * (Apart * place - First), Below, 0);

    protected override void Enabled() => Run(Escape_C());

    protected override void Disabled() => EndEffect();

    /// <summary>
    /// Called both on hiding and on a new Load. Clearing pe keeps a second call from handing the
    /// same effect back twice.
    /// </summary>
    void EndEffect()
    {
        ObjectFactory.DeactiveParticleEffect(pe, true);
        pe = null;
    }

    // ---- who they are

    public void Load()
    {
        UserInfo user = UserInfo.Instance;
        // Must have been set by PVPManager before Load is called: there is no way through without
        // an opponent.
        PVPUserInfo opponent = PVPManager.Instance.CurrentUserInfo!;
        IsArenaStart = false;
        EndEffect();
        Stand(sObj, -Aside, user.FaceId);
        Stand(sMatchObj, Aside, opponent.FaceId);
        Tell(user.Level, user.name, user.ArenaScore, labelName, labelTierName, labelScore, tier);
        Tell(opponent.m_Level, opponent.m_Name, opponent.m_ArenaScore, labelMatchName, labelMatchTierName, labelMatchScore, matchTier);

        TeamInfo? team = PlayManager.Instance.battleTeamInfo;
        // Members without an AdvInfo are dropped, so the rest close up without a gap. Without a
        // team the list is empty and all faces are hidden.
        Show(uiCharFace, [.. team?.ListMemberInfo.Select(member => member.AdvInfo).OfType<AdvInfo>() ?? []]);
        // DollInvenId names a slot of the player's items, so it is first turned into an item id;
        // no doll, no team or an unknown slot gives 0. The opponent's DollId below is used as the
        // item id itself.
        ShowDoll(uiCreatureFace, uiCharFace, 1, team is { DollInvenId: not 0 and var id } ? user.GetItemSlot(id)?.itemInfo.m_nID ?? 0 : 0);
        // Shuffles the manager's own list in place, not a copy, so whoever reads
        // ArenaCharacterList later gets this order too.
        UtilFunc.Shuffle(opponent.ArenaCharacterList);
        Show(uiMatchCharFace, [.. opponent.ArenaCharacterList.Select(hero => hero.AdvInfo)]);
        ShowDoll(uiMatchCreatureFace, uiMatchCharFace, -1, opponent.DollId);

        sVSAni.Object.Active = false;
        btnStart.Object.GetOrAdd<TouchBox>().On = false;
        btnStart.Get<Widget>()!.Alpha = 0;
    }

    /// <summary>Unseen until the sides clash.</summary>
    void Stand(SkeletonObject figure, float x, int faceId)
    {
        figure.Pose.Position = new Vector3(x, Ground, 2);
        // A face id without an entry falls back to the figure "navi", so there is one to show in
        // any case.
        figure.Init(ResourceManager.Load<FigureData>("Npc", FaceAndBorderManager.Instance.GetFaceInfo(faceId)?.ResName ?? "navi"), true, false);
        figure.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true, false);
        figure.SetColor(Unseen);
        Run(Fit());

        Steps Fit()
        {
            // The height is divided by below, and it may still be 0 just after Init, so wait until
            // it is known. A figure 900 high is then scaled by 0.5 and one 300 high by 1.5, and
            // both stand 450 tall.
            while (figure.DefaultSize.Y == 0)
                yield return Wait.Frame;
            float scale = Tall / figure.DefaultSize.Y;
            figure.Pose.Scale = new Vector3(scale, scale, 1);
        }
    }

    static void Tell(int level, string name, int score, Label who, Label tierName, Label points, ArenaTier tier)
    {
        who.Text = $"{UtilFunc.LevelText(level)} {Markup.Literal(name)}";
        points.Text = UtilFunc.ScoreText(score);
        tier.Load(score);
        // A score for which no rank is found leaves the line empty.
        tierName.Text = ArenaManager.Instance.GetRankInfoForScore(score) is { } rank ? TextManager.Instance.GetClientText("CODE_522", rank.GetTierName(), $"{rank.tierIndex}") : "";
    }

    static void Show(UICharFace[] faces, List<AdvInfo> heroes)
    {
        foreach ((int i, UICharFace face) in faces.Index())
        {
            // With three heroes, faces 0 to 2 are loaded and the others hidden. Heroes beyond the
            // number of faces are not shown.
            face.Object.Active = i < heroes.Count;
            if (i < heroes.Count)
                face.Load(heroes[i], 0);
            else
                face.Init();
        }
    }

    /// <summary>After the last hero.</summary>
    static void ShowDoll(UIItemIcon icon, UICharFace[] heroes, int way, int itemId)
    {
        icon.Object.Active = itemId != 0;
        // Counts the faces that are active, so Show must have run for the same side before. Three
        // heroes put the doll at place 3: x = 45 on the player's side and -45 on the opponent's.
        icon.Pose.Position = PlaceOf(heroes.Count(face => face.Object.Active), way);
        if (itemId != 0)
            icon.SetIcon(itemId, 0);
    }

    // ---- they clash

    public Steps StartAni_C()
    {
        IsEndAnimation = false;
        TQNotificationManager.Instance.Show();
        yield return Wait.Game(0.2f);
        SoundManager.Instance.PlayES("Sound", "se_duel_start", false, 0.05f);
        pe = ObjectFactory.ActiveAutoParticleEffect("UIEffect", "eff_arena_vs", false);
        // The effect may be missing; the clash then goes on without it.
        if (pe != null)
        {
            // Lower than the 10 of the clash clip and the 12 of the figures.
            pe.SetSortOrder(5);
            pe.Pose.Position = Vector3.Zero;
            pe.Play();
        }
        // Load has switched it off, so it must be active again before its clip is set and waited
        // for.
        sVSAni.Object.Active = true;
        sVSAni.SetAnimation("start", false, false);
        while (!sVSAni.IsCompleteAnimation())
            yield return Wait.Frame;
        IsEndAnimation = IsArenaStart = true;
        yield return Wait.Game(0.2f);
        while (!IsArenaStart)
            yield return Wait.Frame;
        SettingMatchAdv();
    }

    public void OnEvent(Playback trackEntry, Cue e)
    {
        // Other cues of the clip are passed over. Until this one comes, both figures keep the
        // transparent colour from Stand.
        if (e.Name != Clash)
            return;
        sObj.SetColor(Colour.White);
        sMatchObj.SetColor(Colour.White);
    }

    /// <summary>Those who were struck out stay at home.</summary>
    public void SettingMatchAdv()
    {
        // Each hero is looked up anew, because a removal shifts those behind it: once place 1 is
        // gone, the hero of face 2 is at place 1. A hero no longer in the list gives -1 and is
        // skipped.
        foreach (UICharFace face in uiMatchCharFace)
            if (face.check && face.advInfo is { } hero && PVPManager.Instance.CurrentUserInfo!.ArenaCharacterList is var team && team.FindIndex(other => other.AdvInfo == hero) is >= 0 and var place)
                team.RemoveAt(place);
    }

    [Sample]
    void Sample()
    {
        // The space between the last two braces must stay: in a string that begins with $$, two
        // closing braces in a row are read as the end of an inserted value.
        string team = string.Join(',', new[] { 1, 4, 5, 2 }.Select((hero, place) => $$"""{"pos":{{place + 1}},"skillOrder":"1;2;3","advInfo":{"id":{{place + 1}},"charId":{{HeroId.Of(hero)}},"lvl":30} }"""));
        PVPManager.Instance.SettingUser(Json.Parse($$"""{"userInfo":{"userId":2,"userName":"Maren","lvl":31,"arenaScore":1480,"faceId":2,"teamInfo":{"memberInfo":[{{team}}]} } }"""));
        (UserInfo.Instance.name, UserInfo.Instance.ArenaScore) = ("Traveller", 1520);
        // The player's team is made of the opponent's first three heroes, so SettingUser has to
        // come before it, and Load after both.
        PlayManager.Instance.battleTeamInfo = new TeamInfo();
        foreach (PvPCharacterInfo hero in PVPManager.Instance.CurrentUserInfo!.ArenaCharacterList.Take(3))
            PlayManager.Instance.battleTeamInfo.AddMember(new TeamMemeberInfo { AdvInfo = hero.AdvInfo, Pos = hero.Position });
        Object.Active = true;
        Load();
        Run(StartAni_C());
    }

    /// <summary>The back key closes a dialog over it, and nothing else.</summary>
    public Steps Escape_C()
    {
        while (true)
        {
            yield return Wait.Frame;
            if (World.Touches.WasReleased(Key.Back) && !UIManager.Instance.IsWaitActive())
                DialogManager.Instance.BackKey();
        }
    }
}

/// <summary>Starts the match at once.</summary>
public sealed class BtnPvP : Component
{
    public enum eTYPE { eARENA_START }

    public eTYPE type;

    protected override void Clicked()
    {
        UIManager hub = UIManager.Instance;
        // A press counts when this screen is open, its clip is over and IsArenaStart is still
        // down. Since the press itself raises that flag, a second one does nothing.
        if (!hub.IsPVPMatchStartUIActive() || !hub.PVPMatchStartUI.IsEndAnimation || hub.PVPMatchStartUI.IsArenaStart || this.IsLock)
            return;
        SoundManager.PlayUi("se_startbutton");
        hub.PVPMatchStartUI.IsArenaStart = true;
    }
}
