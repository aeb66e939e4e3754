/*
 * Turns one type value into a button's label, press animation and destination. Created reads the
 * type once to dress the button, and Clicked reads it again on each press and either asks
 * UIManager for a menu or dialog, sends a request to the server, or hands over to another manager.
 * Guards in that switch can refuse a press, which then ends without going anywhere. Apart from
 * this, an eADV_PACKAGE button is given an offer through LoadAdvPackage, which starts a countdown
 * that writes to the label and at its end asks the main UI to load the offer button again.
 */
using static Cairnwake.Game.UI_MainMenu_Button.MainMenuType;
using static Cairnwake.Game.UIManager;

namespace Cairnwake.Game;

/// <summary>A way from the town to somewhere else. Its type, which the layout sets, says what it is called and where it leads.</summary>
public sealed class UI_MainMenu_Button : Component
{
    public enum MainMenuType
    {
        NONE, ENTRANCE_FLOOR, ENTRANCE_AGIT, ENTRANCE_AGITCHAR, ENTRANCE_STORE, ENTRANCE_PUB, ENTRANCE_ALLEY, ENTRANCE_STAT, ENTRANCE_EQUIP, ENTRANCE_SKILL,
        ENTRANCE_EXIT, ENTRANCE_STOREMENU, ENTRANCE_STORETRADE, ENTRANCE_DUNGEON, ENTRANCE_INVENTORY, ENTRANCE_MAIL, ENTRANCE_QUEST, ENTRANCE_TEMP, ENTRANCE_FORGE, ENTRANCE_ATTEND,
        ENTRANCE_ACHIEVEMENT, ENTRANCE_TODAY_QUEST, ENTRANCE_CHATTIING, ENTRANCE_FRIEND, ENTRANCE_HARDSHIP_TOWER, ENTRANCE_WEEK_DUNGEON, ENTRANCE_ARENA, ENTRANCE_SPECIAL_SHOP, ENTRANCE_DICTIONARY, ENTRANCE_OPTION,
        ENTRANCE_TUTORIAL, ENTRANCE_DESCENT_DUNGEON, eCHATTING, eGPGS, eCAFE_NOTI, ePACKAGE, eEVENT, eGUILD, eFISSURE_DUNGEON, eROULETTE,
        eLEVELUP_EVENT, eRUNE_DUNGEON, eMARATON_EVENT, eGPGS_LEADERBOARD, eGPGS_ACHIEVEMENT, eSUPPRESS, eCONNECT_EVENT, eGUIDE_ACHIEVEMENT, eRANKING, eSCARECROW,
        eADV_PACKAGE,
    }

    /// <summary>Those that lead to a menu of the town, some of them by way of the server.</summary>
    static readonly Dictionary<MainMenuType, eMAINMENU_STATE> Menus = new()
    {
        [ENTRANCE_AGIT] = eMAINMENU_STATE.eAGIT, [ENTRANCE_FORGE] = eMAINMENU_STATE.eFORGE, [ENTRANCE_STORE] = eMAINMENU_STATE.eSTORE,
        [ENTRANCE_SPECIAL_SHOP] = eMAINMENU_STATE.eSPECIAL_STORE, [ENTRANCE_PUB] = eMAINMENU_STATE.ePUB, [eGUILD] = eMAINMENU_STATE.eGUILD,
        [ENTRANCE_FLOOR] = eMAINMENU_STATE.eFLOOR, [ENTRANCE_DUNGEON] = eMAINMENU_STATE.eDUNGEON, [ENTRANCE_DESCENT_DUNGEON] = eMAINMENU_STATE.eDESCENT_DUNGEON,
        [ENTRANCE_ACHIEVEMENT] = eMAINMENU_STATE.eACHIEVE, [ENTRANCE_DICTIONARY] = eMAINMENU_STATE.eDICTIONARY, [ENTRANCE_QUEST] = eMAINMENU_STATE.eQUEST,
    };

    /// <summary>
    /// Has to be set before Created, which picks text and animation from it; a later change would
    /// only alter what a press does. A button left at NONE keeps the layout's text and answers a
    /// press with the sound alone.
    /// </summary>
    public MainMenuType m_MainMenuType;
    /// <summary>
    /// May be missing on a button without words, but the countdown of an offer writes to it.
    /// </summary>
    [FromLayout(Optional = true)] Label labelText;
    Picture? iconCharFace;
    /// <summary>
    /// The running countdown, kept so that a new offer can stop it.
    /// </summary>
    Routine? handlePackageTime;

    protected override void Created()
    {
        if (m_MainMenuType is ENTRANCE_EXIT or ENTRANCE_QUEST or ENTRANCE_ATTEND or ENTRANCE_ACHIEVEMENT or ENTRANCE_FRIEND or ENTRANCE_DICTIONARY or ENTRANCE_OPTION
            or eCHATTING or eGPGS or eEVENT or eRANKING or eADV_PACKAGE)
            Object.GetOrAdd<BtnAnimation>().SetAnimation(BtnAnimation.eTYPE.eBUTTON, Object, null);
        if (labelText != null && TextKey() is { } key)
            labelText.Text = TextManager.Instance.GetClientText(key);
    }

    /// <summary>
    /// Null leaves the text that the layout gave the label.
    /// </summary>
    string? TextKey() => m_MainMenuType switch
    {
        ENTRANCE_FLOOR => "BATTLE_MODE_NAME_STAGE",
        ENTRANCE_AGIT => "CODE_7",
        ENTRANCE_STORE => "CODE_8",
        ENTRANCE_PUB => "CODE_10",
        ENTRANCE_DUNGEON => "CODE_3",
        ENTRANCE_MAIL => "CODE_4",
        ENTRANCE_QUEST => "CODE_9",
        ENTRANCE_FORGE => "CODE_6",
        ENTRANCE_ATTEND or eSUPPRESS => "CODE_1",
        ENTRANCE_ACHIEVEMENT => "CODE_2",
        ENTRANCE_FRIEND => "CODE_366",
        ENTRANCE_SPECIAL_SHOP => "CODE_463",
        ENTRANCE_DICTIONARY => "CODE_472",
        ENTRANCE_DESCENT_DUNGEON => "BATTLE_MODE_NAME_DESCENT",
        eCAFE_NOTI => "CODE_859",
        ePACKAGE => "SHOP_TYPE_5",
        eEVENT => "CODE_858",
        eGUILD => "CODE_677",
        eGUIDE_ACHIEVEMENT => "CODE_860",
        eRANKING => "CODE_517",
        _ => null,
    };

    protected override void Clicked()
    {
        // Played before the switch, so a press that a guard refuses is heard too.
        SoundManager.PlayUi(m_MainMenuType == ENTRANCE_EXIT ? "se_button_cancel" : "se_button");
        UIManager hub = UIManager.Instance;
        switch (m_MainMenuType)
        {
            // The guard holds for both types before it. When it fails, no later case matches and
            // the press ends here. A type added to this group needs an entry in Menus, or the
            // lookup throws.
            case ENTRANCE_FLOOR or ENTRANCE_DUNGEON when HasRoom():
            case ENTRANCE_QUEST when WorldMapManager.Instance.IsClearStage(OpeningStage.Quests):
            case ENTRANCE_AGIT or ENTRANCE_PUB or ENTRANCE_FORGE or ENTRANCE_ACHIEVEMENT or ENTRANCE_DICTIONARY:
                hub.ChangeMainMenuUI(Menus[m_MainMenuType]);
                break;
            // Only the request goes out here; the menu isn't changed by this press itself, though
            // Menus has an entry for the type.
            case ENTRANCE_DESCENT_DUNGEON when HasRoom(): new WebMassage.ENTER_DD_LOBBY().Send(); break;
            // Kept apart from the group above because the store also has to be told which tab to
            // open.
            case ENTRANCE_STORE: hub.ChangeMainMenuUI(eMAINMENU_STATE.eSTORE, new StoreArgs(StoreTapButton.eTYPE.ePACKGAE)); break;
            case eSCARECROW: hub.ChooseTeam(new ScarecrowGoal()); break;
            // Has to stand before the plain ENTRANCE_EXIT, which would otherwise take every press
            // and let the player leave.
            case ENTRANCE_EXIT when IsHiringFirst: TellToHireFirst(); break;
            case ENTRANCE_EXIT: hub.BackToMenu(); break;

            case ENTRANCE_MAIL: UIManager.Instance.OpenMailbox(); break;
            case ENTRANCE_FRIEND: new WebMassage.FRIEND(TabFriend.eTYPE.eLIST, true).Send(); break;
            case ENTRANCE_SPECIAL_SHOP: new WebMassage.SPECIAL_SHOP_LOAD(true).Send(); break;
            case eGUILD: new WebMassage.GUILD_ENTER_LOBBY().Send(); break;

            case ENTRANCE_ATTEND: hub.ShowAttend(false); break;
            case ENTRANCE_OPTION: hub.ShowOption(); break;
            case eCHATTING: hub.ShowChat(); break;
            case ePACKAGE: hub.LoadPackageDialog(TabPackage.eTYPE.eWELCOME); break;
            case eADV_PACKAGE: hub.LoadAdvPackageDialog(); break;
            case eEVENT: hub.LoadEventDialog(TabEventType.eTYPE.eCONNECT); break;
            case eRANKING: hub.UIUserRanking.Init(); break;
            case eGUIDE_ACHIEVEMENT when hub.IsMainUIActive(): AskGuide(hub.MainUI.uiGuideAchieve); break;

            case eCAFE_NOTI: OptionManager.Instance.OpenCommunity(0); break;
            case eGPGS: LoginManager.Instance.GPGSLogin(); break;
            case eGPGS_ACHIEVEMENT: LoginManager.Instance.ShowAchievement(); break;
            case eGPGS_LEADERBOARD: LoginManager.Instance.ShowLeaderboard(); break;
        }
    }

    /// <summary>Nobody goes to where things are found with a full bag; a dialog offers a larger one.</summary>
    static bool HasRoom() => !UserInfo.Instance.IsInvenFull(true);

    /// <summary>After its last step the guide leads to what it speaks of.</summary>
    static void AskGuide(UIGuideAchieve guide)
    {
        // The step equal to MAX_STEP still opens the guide: were MAX_STEP 10, step 10 would open
        // it and step 11 would take the shortcut.
        if (UserInfo.Instance.guideAchieveStep > GuideAchieveManager.MAX_STEP)
            guide.EndShortcut();
        else
            guide.StartOpenAni();
    }

    /// <summary>Shows for which hero there is an offer, and how long.</summary>
    public void LoadAdvPackage(UserAdvPackageInfo packageInfo)
    {
        // Any other type ignores the call, so its label and picture stay as they are.
        if (m_MainMenuType != eADV_PACKAGE)
            return;
        // Made with the first offer and used again for later ones, which only change the image.
        if (iconCharFace == null)
        {
            iconCharFace = UIManager.Make<Picture>("CharacterIcon", "char_icon");
            iconCharFace.Object.Parent = Object;
            iconCharFace.Pose.Position = new Vector3(0.5f, 0, 0);
            iconCharFace.Pose.Angles = new Vector3(0, 180, 0);
            (iconCharFace.Width, iconCharFace.Height, iconCharFace.Depth, iconCharFace.Rounding) = (70, 70, 13, 34);
        }
        iconCharFace.Image = CharacterInfoManager.Instance.GetResourceName(HeroId.Of(packageInfo.AdvCharIndex));
        labelText.Text = "00:00:00";
        // Otherwise the countdown of the earlier offer would go on writing to the same label, and
        // ask for a new offer when its own time ran out.
        handlePackageTime?.Stop();
        handlePackageTime = Run(PackageTime_C(packageInfo));
    }

    /// <summary>When the time is over, the next offer takes its place.</summary>
    Steps PackageTime_C(UserAdvPackageInfo packageInfo)
    {
        // The rest is taken anew from the server's time in each round, so waits that run long
        // don't add up to an error. An offer that is already over skips the loop.
        for (long shown = 0; packageInfo.EndDate - TimeManager.Instance.GetServerTime() is { Ticks: > 0 } rest;)
        {
            long seconds = rest.Ticks / TimeSpan.TicksPerSecond;
            // Ten looks a second, but the text is written only when the whole second changes: 2.35
            // s left writes for 2, 2.25 to 2.05 write nothing, 1.95 writes for 1. An offer with
            // less than a second left starts equal to shown and keeps the zeros set before.
            if (seconds != shown)
                labelText.Text = UtilFunc.TimeText2(rest);
            shown = seconds;
            yield return Wait.Game(0.1f);
        }
        labelText.Text = "00:00:00";
        // With the main UI closed nothing is asked for, and the label stays at zero.
        if (UIManager.Instance.IsMainUIActive())
            UIManager.Instance.MainUI.LoadAdvPackageBtn();
    }
}
