/*
 * Looks at the town in three window shapes, then at its top bar, its question on leaving and a row
 * of windows, and logs out to the title. Look opens each window by calling the game directly and
 * returns to the town, so that the next one starts from there.
 */
using Cairnwake.Engine;
using Cairnwake.Game;
using Utils;

namespace Cairnwake.Desktop;

/// <summary>As a guest into the town, about in it, and back to the title.</summary>
public sealed class TownRoad : Road
{
    protected override async Task Walk()
    {
        await ComeToTown();
        await Picture("town");
        await Resize(1600, 720);
        await Frames(10);
        await Picture("wide");
        await Resize(1024, 768);
        await Frames(10);
        await Picture("tall");
        // Back to the size of the start of the list of pictures below; the rest is taken in it.
        await Resize(1280, 720);

        await Touch("btnMatView");
        await Frames(30);
        await Picture("what the bar can show");
        await Touch("btnMat");
        await Until(() => !UIManager.Instance.TopbarUI.IsOpenMat, "the choice");

        // In the town itself the back key asks whether to leave; the answer no keeps the walk
        // going.
        await Press(Key.Back);
        await Frames(30);
        await Picture("the question whether to leave");
        await Touch("btnNo");

        UIManager hub = UIManager.Instance;
        await Look("credits", () => hub.UICredit.Object.Active = true);
        await Look("tips", () => hub.ShowHelp((int)UIHelpDialog.eTYPE.eTUTORIAL_TIP_1, true));
        await Look("profile", hub.LoadUserSetting);
        await Look("help", () => hub.ViewHelp(UIHelpDialog.eTYPE.eAGIT, 1));
        await Look("reward", () => hub.ShowRewardPopup(TextManager.Instance.GetClientText("CODE_626"), (int)ePAY_TYPE.eCASH_STONE, 30));

        await Touch("btnOption");
        await Frames(30);
        await Picture("options");
        await Touch("btnLogOut");
        await Touch("btnYes");
        // The town's interface must be gone before ComeToTitle begins.
        await Until(() => !hub.IsMainUIActive(), "to leave the town");
        await ComeToTitle();
        await Frames(60);
        await Picture("the title again");
        await Close();
    }

    /// <summary>At a window over the town.</summary>
    async Task Look(string name, Action open)
    {
        open();
        await Frames(90);
        await Picture(name);
        await BackToTown();
    }
}
