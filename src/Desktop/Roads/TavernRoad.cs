/*
 * Goes through the tavern with two heroes: one who can be hired and one who can't yet. The steps
 * build on each other, since the meal, friendship and looks pages follow the hiring of the first
 * hero and show her. Waits on the tavern's state stand where an animation or window must finish,
 * and plain frame counts let the picture settle.
 */
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>A new player hires a fourth hero, dines with her, and tries somebody out who is too dear yet.</summary>
public sealed class TavernRoad : Road
{
    /// <summary>
    /// Hero indices, by which GetFace finds the face to touch.
    /// </summary>
    const int Elowen = 16, Fenna = 6;

    static UIManager Hub => UIManager.Instance;
    static PubUISet Tavern => Hub.PubUI;

    protected override async Task Walk()
    {
        await ComeToTown();
        await Enter("btnPub", UIManager.eMAINMENU_STATE.ePUB);
        await Until(() => Tavern.IsAniEnd && IsQuiet, "the keeper's greeting");
        await Frames(60);
        await Picture("the tavern");
        await Touch(Tavern.GetFace(Elowen)!);
        await Frames(60);
        await Picture("who can be hired");
        await Touch("btnEmpl");
        await Until(() => Hub.IsEMPLActive(), "the new hero");
        // Two pictures of one scene, 20 and 80 frames after it opens, catch different moments of
        // it.
        await Frames(20);
        await Picture("she joins");
        await Frames(60);
        await Picture("she cheers");
        await StepBack();
        await Frames(20);

        await Touch("btnMeal");
        await Frames(30);
        await Picture("a meal");
        await Touch("btnBuyYes");
        await Until(() => IsQuiet, "the meal");
        await Frames(20);
        await Picture("closer");
        await Frames(120);
        await Touch("tabIntimacy");
        await Frames(20);
        await Picture("friendship");
        await Touch("tabSkin");
        await Frames(20);
        await Picture("looks");
        await Touch("btnAppraisal");
        await Until(() => Tavern.layoutAppraisal.Object.Active, "what players say");
        await Frames(20);
        await Picture("what players say");
        await StepBack();
        await Touch("tabInfo");
        await Touch(Tavern.GetFace(Fenna)!);
        await Frames(60);
        await Picture("too dear yet");
        // The same button as before, but here it brings up what is missing, so there is no wait
        // for a new hero.
        await Touch("btnEmpl");
        await Frames(30);
        await Picture("what is missing");
        await StepBack();
        await BackToTown();
        await Close();
    }
}
