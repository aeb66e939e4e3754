namespace Cairnwake.Game;

/// <summary>
/// The town itself: a street that the player scrolls sideways. What lies behind it moves more slowly the farther away it
/// is, what stands in front moves faster, and clouds drift by without end.
/// </summary>
public sealed class UIMainBackground : AccountView
{
    /// <summary>The town lies behind all menus; the layout's panels count from here too.</summary>
    internal const int ORDER = -20;

    const float BACK_CLOUD_SPEED = 100, FRONT_CLOUD_SPEED = 200;

    // The street's ends, as far as the narrowest window's edges can get.
    const float StreetLeft = -640, StreetRight = 1780;

    [FromLayout] internal Pose worldTrans;
    [FromLayout] Pose middleTrans, treeTrans, frontTrans, panelTrans;
    [FromLayout] ScrollArea scrollViewBG;
    [FromLayout] Panel panelBG;
    [FromLayout] Pose clouds, bgCloud1_1Trans, bgCloud1_2Trans, bgCloud2_1Trans, bgCloud2_2Trans;
    [FromLayout] Pose transArbor, btnAdventure2, probMail;
    [FromLayout] Picture bgMain, BGAddGround, effectForge, iconLeftArrow, iconRightArrow;
    [FromLayout] UIMainProb btnShop, btnGuild;

    // Where the lessons point.
    [FromLayout] public Pose btnAdventure;
    [FromLayout] public UIMainProb btnAgit, btnForge, btnSpecialShop, btnPub, btnDungeon, btnDescentDungeon;

    /// <summary>The light about the way down, which moves with it.</summary>
    [FromLayout] internal SceneObject bgEffectDescent;

    float worldStartX, middleStartX, treeStartX, frontStartX, frontLayoutX;
    (int AddWidth, int Safety) arranged;
    ParticleEffect? eff_tree_in, peMainBird, eff_forge_time;
    float forgeEffectTime;
    Tween? alpha;
    SkeletonObject skelLetter = null!;
    Routine? mainAniHandle;

    /// <summary>How far the street is scrolled: the farther to the right the player looks, the lower.</summary>
    public float mainX { get; private set; }

    /// <summary>Where it was when the soft picture behind the menus was taken.</summary>
    public float BlurX { get; set; } = 100_000;

    protected override void Created()
    {
        if (UIManager.Instance.MainMenuUI.Alive() is { } menu)
            Object.Parent = menu.Object;
        Pose.Position = default;
        (worldStartX, middleStartX, treeStartX, frontLayoutX) = (worldTrans.X, middleTrans.X, treeTrans.X, frontTrans.X);
        Arrange();
        effectForge.Object.Active = false;
        forgeEffectTime = World.Whim.Float(6, 8);
        skelLetter = UIMainProb.MakeFigure("MainMenuBG", "letter", 8);
        skelLetter.Parent = probMail.Object;
        skelLetter.Pose.Position = new Vector3(17, 72, 0);
        ResourceManager resources = ResourceManager.Instance;
        resources.AddEffectPool("UIEffect", "eff_main_dungeonlight", 1, false);
        resources.AddEffectPool("UIEffect", "eff_tree_in", 1, false);
        resources.AddEffectPool("UIEffect", "eff_main_bird", 1, false);
        resources.AddEffectPool("UIEffect", "eff_forge_time", 2, true);
    }

    /// <summary>Lays out what depends on the window's width, again when that changes.</summary>
    void Arrange()
    {
        ScreenManager screen = ScreenManager.Instance;
        int safety = screen.GetSafetyWidth();
        float wider = screen.AddWidth / 2 - arranged.AddWidth / 2;
        arranged = (screen.AddWidth, safety);
        transArbor.Position = new Vector3(screen.AddWidth / 2, 0, 0);
        foreach (Pose button in (ReadOnlySpan<Pose>)[btnAdventure, btnAdventure2])
            button.Position = new Vector3(button.X + wider, button.Y, 0);
        (bgMain.Width, bgMain.Height) = (screen.UIWidth + 2, screen.UIHeight + 2);
        panelBG.Clip = new Area(-(screen.UIWidth + 2) / 2f, -screen.UIHeight / 2f, screen.UIWidth + 2, screen.UIHeight);
        scrollViewBG.Content = new Area(StreetLeft - safety - 1, -screen.UIHeight / 2f, StreetRight - StreetLeft + 2 * safety + 2, screen.UIHeight);
        // The bands are as long as the narrowest window is wide.
        clouds.Scale = new Vector3((screen.UIWidth + 2) / ScreenManager.STANDARD_WIDTH, 1, 1);
        SetSafetyArea();
        frontTrans.X = frontStartX = frontLayoutX - safety;
        BGAddGround.Object.Active = safety >= 1;
        BGAddGround.Width = safety;
    }

    public void SetSafetyArea()
    {
        float away = 500 + ScreenManager.Instance.GetAddWidth();
        iconLeftArrow.Pose.Position = new Vector3(-away, 0, 0);
        iconRightArrow.Pose.Position = new Vector3(away, 0, 0);
    }

    /// <summary>To where the town is first seen, or to the house that a lesson is about.</summary>
    public void Scroll()
    {
        UserInfo user = UserInfo.Instance;
        bool isLesson = !user.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eFIRST_EMPL)
            || !user.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eSPECIAL_STORE) && WorldMapManager.Instance.IsClearStage(OpeningStage.SpecialStore);
        float target = arranged.AddWidth / 2 + (isLesson ? 710 : 10) - arranged.Safety;
        scrollViewBG.Speed = default;
        scrollViewBG.Move(new Vector2(panelBG.ClipOffset.X - target, 0));
    }

    void GoLeft() => Stroll(1);
    void GoRight() => Stroll(-1);

    /// <summary>Half a window farther.</summary>
    void Stroll(int way)
    {
        const float Speed = 1800, FirstStep = 10;
        SoundManager.PlayUi("se_button");
        scrollViewBG.Speed = new Vector2(way * Speed, 0);
        scrollViewBG.Move(new Vector2(way * FirstStep, 0));
    }

    /// <summary>Glides along the street until a house stands well in the window, as far as the street goes.</summary>
    public Routine ScrollTo(Pose house)
    {
        return Run(Glide());

        Steps Glide()
        {
            const float Near = 300, Step = 30;
            scrollViewBG.Speed = default;
            // At its end the street is drawn back, by a little more or less in each frame.
            for (float before = float.MaxValue, away; (away = Math.Abs(house.WorldPosition.X)) > Near && away < before - 1; before = away)
            {
                scrollViewBG.Move(new Vector2(-Step * Math.Sign(house.WorldPosition.X), 0));
                yield return Wait.Frame;
            }
        }
    }

    /// <summary>Brings all up to date and sets the town going.</summary>
    public void StartMainAni()
    {
        LoadMarks();
        foreach (UIMainProb prop in (ReadOnlySpan<UIMainProb>)[btnForge, btnDungeon, btnDescentDungeon])
            prop.Load();
        effectForge.Object.Active = true;
        DarkenForge();
        forgeEffectTime = World.Whim.Float(10, 15);
        mainAniHandle?.Stop();
        mainAniHandle = Run(StartMainAni_C());
    }

    Steps StartMainAni_C()
    {
        if (eff_tree_in == null)
        {
            eff_tree_in = ObjectFactory.ActiveLoopParticleEffect("UIEffect", "eff_tree_in", false);
            Put(eff_tree_in, worldTrans, new Vector3(arranged.AddWidth / 2 + 345, 175, 0), 5);
        }
        eff_tree_in.Alive()?.Play();
        if (peMainBird == null)
        {
            peMainBird = ObjectFactory.ActiveLoopParticleEffect("UIEffect", "eff_main_bird", false);
            Put(peMainBird, worldTrans, default, 1);
        }
        peMainBird.Alive()?.Play();
        while (true)
        {
            Step(World.Clock.Delta);
            yield return Wait.Frame;
        }
    }

    static void Put(ParticleEffect? effect, Pose below, Vector3 at, int order)
    {
        if (effect == null)
            return;
        effect.Object.Parent = below.Object;
        effect.Position = at;
        effect.SetSortOrder(ORDER + order);
    }

    void Step(float seconds)
    {
        ScreenManager screen = ScreenManager.Instance;
        if (arranged != (screen.AddWidth, screen.GetSafetyWidth()))
        {
            Arrange();
            scrollViewBG.Refresh();
        }
        mainX = panelTrans.X;
        worldTrans.X = worldStartX + 0.029f * mainX;
        middleTrans.X = middleStartX + 0.27f * mainX;
        treeTrans.X = treeStartX + 0.4f * mainX;
        frontTrans.X = frontStartX + 1.3f * mainX;
        Drift(bgCloud1_1Trans, bgCloud1_2Trans, BACK_CLOUD_SPEED * seconds);
        Drift(bgCloud2_1Trans, bgCloud2_2Trans, FRONT_CLOUD_SPEED * seconds);
        ShowArrows(panelBG.ClipOffset.X);
        forgeEffectTime -= seconds;
        if (forgeEffectTime <= 0)
            LightForge();
    }

    /// <summary>Two copies follow each other; the one that has left the window goes behind the other.</summary>
    static void Drift(Pose one, Pose other, float by)
    {
        Move(one, other);
        Move(other, one);

        void Move(Pose moved, Pose next)
        {
            moved.X += by;
            if (moved.X >= 640)
                (moved.X, next.X) = (-1919, -640);
        }
    }

    /// <summary>Each is seen while there is more of the town on its side, and leads there.</summary>
    void ShowArrows(float scrolled)
    {
        int half = arranged.AddWidth / 2;
        Show(iconLeftArrow, scrolled - half - 150);
        Show(iconRightArrow, 990 - half - scrolled);

        static void Show(Picture arrow, float more)
        {
            arrow.Alpha = Math.Clamp(more / 200, 0, 0.5f);
            arrow.Get<TouchBox>()!.On = more > 0;
        }
    }

    void LightForge()
    {
        forgeEffectTime = World.Whim.Float(8, 10);
        DarkenForge();
        if (eff_forge_time != null && eff_forge_time.Object.Active)
            ObjectFactory.DeactiveParticleEffect(eff_forge_time, false);
        eff_forge_time = null;
        Run(StartForgeAni_C());
    }

    void DarkenForge()
    {
        alpha?.Finish();
        effectForge.Alpha = 0;
    }

    Steps StartForgeAni_C()
    {
        alpha = effectForge.FadeTo(1, 2);
        eff_forge_time = ObjectFactory.ActiveAutoParticleEffect("UIEffect", "eff_forge_time", false);
        Put(eff_forge_time, panelTrans, new Vector3(157, -280 + UIMainProb.GroundY, 0), 8);
        eff_forge_time.Alive()?.Play();
        yield return Wait.Game(5);
        alpha = effectForge.FadeTo(0, 2);
    }

    protected override void Hear(News news)
    {
        if (news.HasFlag(News.Post))
            AniLetter();
        if ((news & (News.Heroes | News.Bag)) != 0)
            LoadPub();
        if (news.HasFlag(News.Guild))
            LoadGuild();
    }

    /// <summary>Shows where something waits.</summary>
    public void LoadMarks()
    {
        AniLetter();
        LoadShop();
        LoadSpecialShop();
        LoadAgit();
        LoadPub();
        LoadGuild();
    }

    /// <summary>Shows the letter over the mailbox while there is mail.</summary>
    public void AniLetter()
    {
        UserInfo user = UserInfo.Instance;
        bool isWaiting = user.m_listPostInfo.Count > 0 || user.IsNewPost;
        skelLetter.Enable = isWaiting;
        Tell(UIGuideAchieve.eTYPE.ePOST, isWaiting);
        if (isWaiting)
            skelLetter.SetAnimation("idle1", true, true);
    }

    public void LoadShop() =>
        Mark(btnShop, ShopManager.Instance.IsFreeBuyAble(StoreTapButton.eTYPE.eALL) ? UIGuideAchieve.eTYPE.eSHOP_BUY_FREE : null);

    public void LoadSpecialShop() =>
        Mark(btnSpecialShop, UserInfo.Instance.IsSpecialShopUpdate() ? UIGuideAchieve.eTYPE.eSPECIAL_SHOP_RELOAD : null);

    public void LoadAgit() => Mark(btnAgit,
        UserInfo.Instance.IsCompleteAbleSupport() ? UIGuideAchieve.eTYPE.eSUPPORT
        : UserInfo.Instance.IsCompleteAbleLeader() ? UIGuideAchieve.eTYPE.eLEADER_UPGRADE : null);

    /// <summary>Marks the tavern when somebody new waits there. The guide has nothing to say about that.</summary>
    public void LoadPub()
    {
        UserInfo user = UserInfo.Instance;
        bool isHireable = PubManager.Instance.GetPubInfoList(true).Exists(hero => user.AdvEMPLStatus(hero.HeroIndex) == (int)UserPubInfo.eEMPL_STATE.eEMPL_ABLE);
        Mark(btnPub, isHireable || user.IsPubUpdateAble ? UIGuideAchieve.eTYPE.eNONE : null);
    }

    /// <summary>Marks the guild hall while its master hasn't yet seen who asks to be let in.</summary>
    public void LoadGuild() => Mark(btnGuild, UserInfo.Instance.guildInfo is { Id: not 0, RequestCnt: > 0 } ? UIGuideAchieve.eTYPE.eNONE : null);

    /// <summary>The one who stands before a house shows when something waits there, and the guide tells what.</summary>
    static void Mark(UIMainProb prop, UIGuideAchieve.eTYPE? waiting)
    {
        prop.skelObj.Alive()?.SetSkin(waiting is null ? "default" : "new");
        if (waiting is { } speech and not UIGuideAchieve.eTYPE.eNONE)
            Tell(speech);
        prop.Load();
    }

    [Sample]
    void ShowAll()
    {
        StartMainAni();
        foreach (UIMainProb prop in Object.AllBelow<UIMainProb>())
            prop.SetLock(false);
    }

    static void Tell(UIGuideAchieve.eTYPE speech, bool isWaiting = true) => UIManager.Instance.MainUI.Alive()?.uiGuideAchieve.AddGuide(speech, isWaiting);
}
