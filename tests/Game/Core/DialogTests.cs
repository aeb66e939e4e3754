using Cairnwake.Engine;
using Cairnwake.Game;
using Utils;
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
        Assert.Equal(closes, Dialogs.IsReturnAble(false));
        Assert.Equal("", Done());
        Assert.Equal(closes, Dialogs.IsReturnAble(true));
        Assert.Equal(does, Done());
        Assert.True(Dialogs.dialObj != null);

        string Done() => World.IsOver ? "quits" : scenes.CurrentScene is SceneTitle ? "restarts" : "";
    }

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
        Frames(1 + (int)(after * 60));
        Finger("down 600,340; up");
        Assert.Equal(closes, Dialogs.dialObj == null);
    }

    [Fact]
    public void There_is_one_at_a_time()
    {
        UIDialog first = Dialogs.CreateDialog("one", "", eNOTICE, false);
        UIDialog second = Dialogs.CreateDialog("two", "", eCONFIRM, eEXIT, true);
        Assert.True(first == null && Dialogs.dialObj == second);
        Assert.Equal(1, Open);
        Assert.Equal("two", second.labelTitle.Text);
        TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_TITLE);
        Frames(3);
        Assert.True(Dialogs.dialObj == null); // it goes with its scene
        Assert.True(Dialogs.IsReturnAble(true));
    }
}
