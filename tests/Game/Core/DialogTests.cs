/*
 * Opens dialogs through DialogManager and checks what the back key, a touch and their buttons do.
 * CreateDialog keeps the one open dialog in dialObj. IsReturnAble answers for the back key, and a
 * button's Action follows from its eBTN_TYPE and the values set on it beforehand. Tests that use
 * Finger step some frames first, while the others call the button directly.
 */
using static Cairnwake.Game.UIDialog.eDIALOG_TYPE;
using static Cairnwake.Game.UIDialogBtn.eBTN_TYPE;

namespace Cairnwake.Tests;

public sealed class DialogTests : ScreenTest
{
    static DialogManager Dialogs => DialogManager.Instance;

    int Open => World.Scene.All<UIDialog>().Count();

    /// <summary>What the back key does instead, where it may not close the dialog.</summary>
    [Theory]
    [InlineData(eNONE, eNOTICE, true)]
    [InlineData(eLOGOUT, eCONFIRM, true)]
    [InlineData(eEXIT, eCONFIRM, true)]
    [InlineData(eEXIT, eNOTICE, false, "quits")]
    [InlineData(eRE_DOWNLOAD, eCONFIRM, false)]
    [InlineData(eRE_DOWNLOAD, eNOTICE, false)]
    [InlineData(ePATCH_DOWNLOAD, eCONFIRM, false)]
    [InlineData(ePATCH_DOWNLOAD, eNOTICE, true)]
    [InlineData(eDOWNLOAD_CLIENT, eCONFIRM, true)]
    [InlineData(eDOWNLOAD_CLIENT, eNOTICE, false, "quits")]
    [InlineData(eRESTART_GAME, eCONFIRM, true)]
    [InlineData(eRESTART_GAME, eNOTICE, false, "restarts")]
    [InlineData(eRE_CONNECT, eNOTICE, false)]
    [InlineData(eCANCEL_SIGNOUT, eCONFIRM, false)]
    public void The_back_key_closes_only_what_can_wait(UIDialogBtn.eBTN_TYPE button, UIDialog.eDIALOG_TYPE kind, bool closes, string does = "")
    {
        TQSceneManager scenes = TQSceneManager.Instance;
        Dialogs.CreateDialog("", "", kind, button, false);
        // With false the question has no effect; with true the back key's own action is carried
        // out, such as quitting. The answer is the same both times, and the dialog itself stays
        // open, so closing it is left to the caller.
        Assert.Equal(closes, Dialogs.IsReturnAble(false));
        Assert.Equal("", Done());
        Assert.Equal(closes, Dialogs.IsReturnAble(true));
        Assert.Equal(does, Done());
        Assert.True(Dialogs.dialObj != null);

        string Done() => World.IsOver ? "quits" : scenes.CurrentScene is SceneTitle ? "restarts" : "";
    }

    /// <summary>
    /// A dialog without animation can be closed at once. An animated one ignores the touch at 0.3
    /// seconds and takes it at 0.45, and the one for reconnecting never closes this way.
    /// </summary>
    [Theory]
    [InlineData(eNONE, false, 0, true)]
    [InlineData(eNONE, true, 0.3f, false)]
    [InlineData(eNONE, true, 0.45f, true)]
    [InlineData(eRE_CONNECT, false, 1, false)]
    [InlineData(eRE_CONNECT, true, 1, false)]
    public void A_touch_beside_it_closes_it_once_it_has_opened(UIDialogBtn.eBTN_TYPE button, bool isAnimated, float after, bool closes)
    {
        Dialogs.CreateDialog("", "", eCONFIRM, button, isAnimated);
        Frames();
        // Seconds become frames at sixty a second, with one to spare: 0.3 gives 19.
        Frames(1 + (int)(after * 60));
        Finger("down 600,340; up");
        Assert.Equal(closes, Dialogs.dialObj == null);
    }

    /// <summary>Those that have nothing to say, and those that miss what they need.</summary>
    [Theory]
    [InlineData(eTUTORIAL_SKIP)]
    [InlineData(eWD_INIT)]
    [InlineData(eRE_CONNECT)]
    [InlineData(eREFRESH_QUEST)]
    [InlineData(eCHANGE_LANGUAGE)]
    [InlineData(ePAY_CHARGE)]
    [InlineData(eSELL)]
    [InlineData(eGUEST_BUY)]
    public void A_button_never_pretends(UIDialogBtn.eBTN_TYPE button)
    {
        Dialogs.CreateDialog("", "Really?", eCONFIRM, button, false);
        Frames();
        Finger("down 118,-124; up");
        // A closed dialog would give null here and a replaced one another text, so either would
        // fail. The button must leave the question standing.
        Assert.Equal("Really?", Dialogs.dialObj.Alive()?.labelMemo.Text);
    }

    /// <summary>It holds from the title on, to which the game returns.</summary>
    [Theory]
    [InlineData(OptionManager.eSERVER.eKOR, "Korean")]
    [InlineData(OptionManager.eSERVER.eGLOBAL, "English")]
    public void A_server_brings_its_language(OptionManager.eSERVER server, string language)
    {
        UIDialogBtn yes = Dialogs.CreateDialog("", "", eCONFIRM, eCHANGE_SERVER, false).btnYes;
        // The button carries the chosen server, so it has to be set before Action reads it.
        yes.eServerType = server;
        Assert.True(yes.Action());
        OptionManager options = OptionManager.Instance;
        // The defaults, -1 and an empty text, are in neither row, so an option that wasn't saved
        // can't pass for a right one.
        Assert.Equal(((int)server, language), (options.GetIntPrefs("server_type", -1, false), options.GetStringPrefs("language", "", false)));
        Assert.IsType<SceneTitle>(TQSceneManager.Instance.CurrentScene);
    }

    [Theory]
    [InlineData(eHOME, BattleModeBase.eMODE.eSTAGE)]
    [InlineData(eHT_HOME, BattleModeBase.eMODE.eHARD_SHIP_TOWER)]
    public void The_way_home_forgets_the_battle(UIDialogBtn.eBTN_TYPE button, BattleModeBase.eMODE mode)
    {
        Fight(mode);
        Dialogs.CreateDialog("", "", eCONFIRM, button, false).btnYes.Action();
        Assert.IsType<SceneMainMenu>(TQSceneManager.Instance.CurrentScene);
        Assert.Null(PlayManager.Instance.Goal);
    }

    /// <summary>It is red for as long as the player has too little, and then the button refuses.</summary>
    [Theory]
    [InlineData(2, 1500, "2", "1,500")]
    [InlineData(502024, 12, "Icon_Piece", "12")]
    [InlineData(502025, 12, "502025", "12")]
    [InlineData(1000000, 0, "", "Free")]
    public void A_price_stands_in_the_middle_of_its_button(int type, int price, string icon, string text)
    {
        Cost cost = DialogManager.AskToPay("", (ePAY_TYPE)type, price, eSELL, "Buy").dialog!.layoutPay;
        Assert.Equal((icon, text), (cost.iconCost.Image, cost.labelCost.Text));
        // The left edge is that of the icon, or of the label where there is no icon, as with
        // "Free".
        float left = icon.Length > 0 ? cost.iconCost.Pose.X - cost.iconCost.Width / 2f : cost.labelCost.Pose.X - cost.labelCost.Width / 2f;
        // The left and right edges add up to 0 when the whole is centred: -40 and 40, say. A sum
        // within 2 means at most 1 off the middle.
        Assert.InRange(left + cost.labelCost.Pose.X + cost.labelCost.Width / 2f, -2, 2);
    }

    [Fact]
    public void A_price_follows_the_purse()
    {
        UIDialogBtn buy = DialogManager.AskToPay("", ePAY_TYPE.eGOLD, 100, eSELL, "Buy");
        Cost cost = buy.dialog!.layoutPay;
        Assert.Equal((false, cost.Short), (cost.IsPayable, cost.labelCost.Colour));
        // Exactly the price is enough. The colour is checked only after a frame, in which the
        // button looks at the purse again.
        UserInfo.Instance.gold = 100;
        Frames(1);
        Assert.True(cost.IsPayable);
        Assert.NotEqual(cost.Short, cost.labelCost.Colour);
        UserInfo.Instance.gold = 99;
        // A locked button doesn't show its price in red even with 99 of 100 gold; unlocking brings
        // the red back within a frame.
        buy.SetLock(true);
        Frames(1);
        Assert.NotEqual(cost.Short, cost.labelCost.Colour);
        buy.SetLock(false);
        Frames(1);
        Assert.Equal(cost.Short, cost.labelCost.Colour);
    }

    [Fact]
    public void There_is_one_at_a_time()
    {
        UIDialog first = Dialogs.CreateDialog("one", "", eNOTICE, false);
        UIDialog second = Dialogs.CreateDialog("two", "", eCONFIRM, eEXIT, true);
        // The local still holds its reference, so the comparison with null is true only because a
        // destroyed dialog counts as null. The second dialog has taken its place in dialObj.
        Assert.True(first == null && Dialogs.dialObj == second);
        Assert.Equal(1, Open);
        Assert.Equal("two", second.labelTitle.Text);
        TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_TITLE);
        Frames(3);
        Assert.True(Dialogs.dialObj == null); // it goes with its scene
        // With no dialog open, nothing holds the back key up.
        Assert.True(Dialogs.IsReturnAble(true));
    }
}
