/*
 * Shows the title and runs the whole boot behind it as one routine, OnEnter_C, whose steps build
 * on each other: options, fonts and built-in texts, then the patch information, the server join,
 * the content, the store and the messaging service. Touch stays off until the last step sets
 * bTouchable and IsCompleteCheckAsset together. A failed sign-in gives touch back through
 * TakeTouchAgain, which copies the second flag and so can't open the title before the boot is
 * over. OnExit_I clears both flags and destroys the panel, so the next visit starts afresh.
 */
namespace Cairnwake.Game;

/// <summary>
/// The title. Behind it the game is brought up on every visit: options, texts, the content with all tables, the game
/// server. Then the screen waits for the player's touch.
/// </summary>
public sealed class SceneTitle : SceneBase
{
    // The messaging service may never answer; the title then goes on without it.
    const float LongestWaitForMessages = 10;

    static readonly string[] Fonts = ["font_main", "font_damage", "font_gothic", "font_myeongjo", "font_small"];

    /// <summary>
    /// Null until OpenTitle creates it and again after OnExit_I, so code that may run outside the
    /// boot checks it first.
    /// </summary>
    UI_Title? m_TitleUI;

    public SceneTitle() => GlobalVariable.STR_SCENE_TITLE = SceneName;

    /// <summary>The boot is over, and a touch signs in.</summary>
    public bool bTouchable { get; set; }

    /// <summary>
    /// Remembers that the boot has finished even while bTouchable is off, for instance during a
    /// sign-in.
    /// </summary>
    public bool IsCompleteCheckAsset { get; private set; }

    /// <summary>After a sign-in that led nowhere, or may still be refused by the player.</summary>
    public void TakeTouchAgain() => bTouchable = IsCompleteCheckAsset;

    /// <summary>Asks the player with which account to go on.</summary>
    public void ShowLoginPanel()
    {
        // Without a panel nothing is shown, but touch is still given back if the boot is done.
        if (m_TitleUI != null)
            m_TitleUI.ShowLoginPanel();
        TakeTouchAgain();
    }

    public override Steps LoadObject()
    {
        // Interface sounds come from the built-in bundle while the title is up, because the
        // content is only checked and downloaded later in OnEnter_C. OnExit_I switches them to
        // "Sound".
        SoundManager.Instance.UiBundle = ResourceManager.INTERNAL_BUNDLE_NAME;
        ResourceManager.Instance.PreloadTitleEffect();
        yield break;
    }

    public override void OnExit_I()
    {
        bTouchable = IsCompleteCheckAsset = false;
        SoundManager.Instance.UiBundle = "Sound";
        if (m_TitleUI != null)
            m_TitleUI.Object.Destroy();
        m_TitleUI = null;
    }

    public override Steps OnEnter_C()
    {
        World world = World.Current;
        TQSceneManager host = TQSceneManager.Instance;
        TextManager texts = TextManager.Instance;
        CustomAssetBundleManager bundles = CustomAssetBundleManager.Instance;

        // Comes first because SetFonts reads the language and later steps read the server type
        // from these options.
        OptionManager.Instance.Load();
        SetFonts();
        texts.InitDic();
        texts.ParseInternal("ClientText");
        UI_Title title = OpenTitle();
        ForgetLastVisit();
        LightUp(title);
        yield return Wait.Game(1.5f);
        // The fixed wait is only a minimum; the boot goes on when the opening animation has ended
        // as well.
        while (!title.skelObj.IsCompleteAnimation())
            yield return Wait.Frame;

        // Only the Korean server type shows this panel, and yielding its routine holds the boot
        // until it ends.
        if (OptionManager.Instance.eServerType == OptionManager.eSERVER.eKOR)
            yield return host.Run(title.OpenTOU());

        title.Init();
        title.SetStatus(texts.GetClientInternalText("CODE_35"));
        title.slider.Object.Active = true;
        title.SetPercent(0);
        yield return Wait.Frame;
        yield return bundles.Run(bundles.ReadCDNPatchInfo());
        yield return Wait.Frame;
        PacketManager.HOST = OptionManager.Instance.eServerType == OptionManager.eSERVER.eKOR ? PacketManager.KoreaServerURL : PacketManager.GlobalServerURL;
        yield return Wait.Frame;

        // The first server may send us on to a test server, once.
        bool sentOn = false;
        // The first join always happens. If it reports a test server, joins is 1 and sentOn is
        // true, so a second one follows; after that joins is 2 and the loop ends whatever the
        // answer.
        for (int joins = 0; joins == 0 || joins == 1 && sentOn; joins++)
        {
            WebMassage.SERVER_JOIN join = new() { UseWaiting = false };
            join.Send();
            while (!join.IsEnter)
                yield return Wait.Frame;
            sentOn = join.IsTestServer;
        }

        yield return bundles.CheckAndDownload(title);
        // The store is started with the product ids that PurchaseManager holds at this moment, so
        // this has to follow the step that brings the content.
        PurchaseManager.Instance.Init();
        title.SetPercent(100);
        yield return Wait.Frame;

        if (!OptionManager.Instance.GetBoolPrefs("firstGameLogin", false, false))
            yield return host.Run(LoginManager.Instance.FirstLaunch_C());
        double waited = world.Clock.Real;
        // InitializeServices does nothing while a check is running, so calling it every half
        // second only starts a new check after one has ended without success. The limit is
        // measured in real seconds, the pauses in game time.
        while (!MessageManager.Instance.IsAvailable && world.Clock.Real - waited < LongestWaitForMessages)
        {
            MessageManager.Instance.InitializeServices();
            yield return Wait.Game(0.5f);
        }
        yield return Wait.Game(1);

        title.slider.Object.Active = false;
        title.Percent.Text = "";
        title.SetStatus(texts.GetClientInternalText("TITLE_TOUCH"));
        title.skelObj.SetAnimation("enter2", false, false);
        title.skelObj.AddAnimation("enter3", true);
        // Dropped without a sound if the loop above ran out before messaging was available.
        MessageManager.Instance.SendEventAnalytics("Data_Download");
        yield return Wait.Frame;
        title.LoadPopupServer();
        bTouchable = IsCompleteCheckAsset = true;
    }

    UI_Title OpenTitle()
    {
        if (m_TitleUI == null)
        {
            m_TitleUI = ResourceManager.CreateInstance<UI_Title>("Internal", "TitlePanel").Alive()
                ?? throw new InvalidDataException("The title screen is missing from the built-in resources");
            m_TitleUI.Init();
        }
        m_TitleUI.labelClientVersion.Text = "Client Version: " + World.Current.Device.Version;
        return m_TitleUI;
    }

    static void LightUp(UI_Title title)
    {
        SoundManager.Instance.PlayBGM("Internal", "bgm_title", true);
        title.skelObj.SetAnimation("enter1", false, false);
        ParticleEffect? glow = ObjectFactory.ActiveLoopParticleEffect("Internal", "eff_UI_enter", true);
        // The glow is decoration, and the title goes on without it.
        if (glow == null)
            return;
        glow.Object.Parent = title.Object;
        glow.Pose.Position = new Vector3(0, title.skelObj.Pose.Y, 0);
        glow.SetSortOrder(12);
    }

    /// <summary>The same characters are drawn in another way in Japan.</summary>
    static void SetFonts()
    {
        bool isJapanese = OptionManager.Instance.LanguageIndex == (int)OptionManager.eLANGUAGE_INDEX.Japanese;
        foreach (string name in Fonts)
            if (UtilFunc.GetFont(name) is { } font)
                font.Region = isJapanese ? Region.Japanese : Region.Korean;
    }

    /// <summary>Clears what belonged to the account that was signed in before.</summary>
    static void ForgetLastVisit()
    {
        // StopPlayTime saves the seconds played only while UserInfo has a player id, so it must
        // run before UserInfo is initialised below.
        MessageManager.Instance.StopPlayTime();
        WorldMapManager.Instance.InitMap();
        FissureDungeonManager.Instance.InitMap();
        PlayManager.Instance.InitStageInfo();
        ChattingManager.Instance.IsReconnect = false;
        ChattingManager.Instance.Release();
        UserInfo.Instance.Init();
        LoginManager.Instance.Init();
        UIManager.Instance.IsOpenAdvPackage = false;
        CustomAssetBundleManager.Instance.Init();
    }
}
