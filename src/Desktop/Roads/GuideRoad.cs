/*
 * Sets the guide to each step in turn, follows its button if the step is still undone, takes a
 * picture and returns to the town.
 */
using Cairnwake.Game;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Desktop;

/// <summary>Goes wherever the guide sends players, one step after the other.</summary>
public sealed class GuideRoad : Road
{
    static UIManager Hub => UIManager.Instance;
    static UIGuideAchieve Guide => Hub.MainUI.uiGuideAchieve;

    public override bool IsForVeterans => true;

    protected override async Task Walk()
    {
        await ComeToTown();
        for (int step = 1; step <= GuideAchieveManager.MAX_STEP; step++)
        {
            // Written straight into the player's data, so a step can be visited without finishing
            // those before it; the guide must then be loaded again to show it.
            UserInfo.Instance.guideAchieveStep = step;
            Guide.LoadGuideAchievement();
            if (!Guide.bOpen)
            {
                await Touch("btnGuide");
                await Frames(30);
            }
            // Steps in any other state are passed over.
            if (Guide.achieveInfo!.GetState() == GuideAchieveInfo.eSTATE.eNONE)
                await Go(Guide.achieveInfo);
        }
        await Close();
    }

    async Task Go(GuideAchieveInfo step)
    {
        await Touch("btnGuideAchieve");
        // A way may end in another menu, an event or a dialog, and each counts as arrival.
        await Until(() => IsQuiet && (Hub.MainMenuState != eLOBBY || Hub.IsEventDialogActive() || DialogManager.Instance.dialObj != null), $"the way to step {step.id}");
        await Frames(90);
        await Picture($"{step.id}, {step.type}, {step.GetText().TrimEnd('.')}");
        await BackToTown();
    }
}
