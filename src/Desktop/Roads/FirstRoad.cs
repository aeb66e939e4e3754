/*
 * Drives the opening battle by touch, then lets the guide lead on until the team-setting flag is
 * set. WinFirst runs from the title to the battle's result: it looks at the game anew on each pass
 * of a loop and deals with one thing, be it talk, a tip, a wait or the script's wish. Obey carries
 * out that wish, after TryOtherThings has asked the game whether it would allow what the script
 * doesn't want. Finished rests are counted, and the foes' health after the first of them is
 * compared with fixed figures. Mismatches are logged as errors and the walk goes on.
 */
using Cairnwake.Engine;
using Cairnwake.Game;
using Cairnwake.LocalServices;
using Utils;
using static Cairnwake.Game.TutorialBase.eTUTORIAL_BEHAVIOR;

namespace Cairnwake.Desktop;

/// <summary>
/// What a new player sees first: the story's beginning, and the first battle, led by its script to the last foe; then the guide's way
/// through the town to the first stage.
/// Nothing is left to chance in it, so each hero has to do exactly what the script counts on.
/// </summary>
public class FirstRoad : LeadingRoad
{
    /// <summary>
    /// One entry for each of the first rests, in the form that FoesHealth gives: after the second
    /// rest four foes should live, the weakest with 28. Later rests are not compared.
    /// </summary>
    static readonly string[] HealthLeft = ["120 120 150 150 150 162", "28 150 150 150"];

    /// <summary>
    /// Asked with no argument, so even a skill button has to be refused while the script wants one.
    /// </summary>
    static readonly eTUTORIAL_SITUATION[] NeverWanted =
    [
        eTUTORIAL_SITUATION.eNONE, eTUTORIAL_SITUATION.eMOVE_CAMERA_TOUCH_DOWN, eTUTORIAL_SITUATION.eTOUCH_SKILL_BUTTON, eTUTORIAL_SITUATION.eTOUCH_SKILL_TILE,
        eTUTORIAL_SITUATION.eTOUCH_SKILL_AREA, eTUTORIAL_SITUATION.eTOUCH_BEHAVIOR_CANCEL, eTUTORIAL_SITUATION.eTOUCH_FACE_BUTTON,
    ];

    public override Beginning Beginning => Beginning.Story;

    protected override async Task Walk()
    {
        await WinFirst();
        await FollowGuide(() => UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eTEAM_SETTING), "the team for the journey");
        await Picture("the team for the journey");
        await Close();
    }

    /// <summary>From the start of the program to what the first battle brings.</summary>
    protected async Task WinFirst()
    {
        await ComeToTitle();
        await SignIn();
        await Until(() => Hub.IsSynopsisActive() || TQSceneManager.Instance.CurrentScene is SceneDungeon, "the prologue, or who knows it the battle", 60);
        // The wait above ends for either of two reasons, so it has to be asked again which one it
        // was.
        if (Hub.IsSynopsisActive())
            await SkipSynopsis();
        await HearStory(skips: false);
        await Until(() => Turns.TurnObjectList.Count > 0, "somebody on the map", 30);
        int rests = 0;
        // Whatever a pass can't do yet is tried again in the next one, ten frames later.
        while (!Battle.EndBattle)
        {
            TutorialMode lesson = (TutorialMode)Battle.CurrentBattleMode!;
            if (Hub.IsScenarioChatWindowActive())
            {
                await HearStory(skips: false);
            }
            else if (Hub.UIHelpDialog.Object.Active)
            {
                await Frames(60);
                await Picture("a tip");
                // While btnOk can't be touched btnRight is, and as long as the dialog stays open
                // the next pass comes back here.
                await Touch(CanTouch("btnOk") ? "btnOk" : "btnRight");
            }
            else if (lesson.IsRepeat() || lesson.CurrentTutorial!.TutoBehavior == eMOVE_TO_TARGET)
            {
                // Nothing is asked of the player here, so the script is left to run.
                await Frames(10);
            }
            else if (await Obey(lesson.CurrentTutorial))
            {
                // Obey returns true after the script has left the rest, so the health is read
                // between two heroes' turns.
                if (rests < HealthLeft.Length && FoesHealth != HealthLeft[rests])
                    World.Log.Error($"The foes have {FoesHealth} left in place of {HealthLeft[rests]}");
                rests++;
            }
            await Frames(10);
        }
        // The battle counts as ended before its result has been shown in full.
        await Until(() => Hub.UICamPanel!.m_Reward.IsEndAnimation, "all of the result", 60);
        await Picture("won");
    }

    /// <summary>
    /// Sorted, so the order of turns doesn't matter: foes with 150, 28 and 150 give "28 150 150".
    /// </summary>
    static string FoesHealth => string.Join(' ', Turns.TurnObjectList.Where(unit => unit.IsMonster() && unit.IsAlive()).Select(unit => unit.Status.CurrentHP).Order());

    /// <summary>Does what the script wants now. True when a hero was told to rest.</summary>
    async Task<bool> Obey(TutorialBase script)
    {
        // Kept from the start, because the waits below compare the script's present wish with it
        // to see that it has moved on.
        TutorialBase.eTUTORIAL_BEHAVIOR wanted = script.TutoBehavior;
        TryOtherThings(wanted, script.MovePath);
        // A case whose guard fails, say because its button isn't there yet, ends in the default,
        // and WinFirst calls again.
        switch (wanted)
        {
            case eEXPLAIN when script.IsRead:
                await Frames(60);
                await Picture("explained");
                await TouchAt(0.5f, 0.5f);
                return false;
            case eMOVE when script.MovePath.Count > 0 && Turns.CurrentTurnObject.Alive() is { } hero:
                await Frames(60);
                await Picture("the way is shown");
                // A copy, since the script empties its own list when the walk begins.
                List<BattleTile> way = [.. script.MovePath];
                // The line starts on the hero's own tile: a path of A and B is drawn as hero, A,
                // B. The single point on the last tile, further down, then sets the hero walking.
                await Draw([.. way.Prepend(hero.CurrentTile!).Select(Pixel)]);
                await Frames(60);
                await Picture("the way is drawn");
                await Draw(Pixel(way[^1]));
                await Until(() => script.MovePath.Count == 0, "the walk to begin");
                return false;
            case eREST when Button("BattleRestButton").Alive() is { } rest:
                await Picture("rest");
                await Touch(rest);
                await Until(() => script.TutoBehavior != eREST, "the next hero", 60);
                return true;
            case eTOUCH_SKILL_BUTTON when Button($"{script.TargetSkill!.ID}").Alive() is { } skill:
                await Picture("a skill");
                await Touch(skill);
                // A filled path also counts, as the script may want the same thing still but show
                // a way first.
                await Until(() => script.TutoBehavior != wanted || script.MovePath.Count > 0, "the skill to be chosen");
                return false;
            case eTOUCH_SKILL_RANGE or eTOUCH_SKILL_AREA:
                await Frames(30);
                await Picture("aimed");
                await Draw(Pixel(script.RangeTile!));
                // The skill may end the battle, and then the wait must not depend on the script's
                // next wish.
                await Until(() => script.TutoBehavior != wanted || Battle.EndBattle, "the skill", 60);
                return false;
            default:
                return false;
        }
    }

    /// <summary>The script has to refuse all that it doesn't want now.</summary>
    void TryOtherThings(TutorialBase.eTUTORIAL_BEHAVIOR wanted, List<BattleTile> way)
    {
        // In free mode a permitted action is no error.
        if (wanted == eFREE_MODE)
            return;
        foreach (eTUTORIAL_SITUATION other in NeverWanted)
            if (Battle.UpdateTutorialSituation(other, null))
                World.Log.Error($"{other} is allowed during {wanted}");
        if (wanted != eREST && Battle.UpdateTutorialSituation(eTUTORIAL_SITUATION.eTOUCH_REST_BUTTON, null))
            World.Log.Error($"A hero may rest during {wanted}");
        // Asked only before any of the way is drawn, when the next tile must be on it. With one
        // neighbour on the way, up to three others are tried.
        if (wanted == eMOVE && way.Count > 0 && Turns.CurrentTurnObject.Alive() is { MovePath.Count: 0 } hero)
            foreach (BattleTile aside in BattleMapManager.Instance.Get4SideTileList(hero.CurrentTile!).Except(way))
                if (Battle.UpdateTutorialSituation(eTUTORIAL_SITUATION.eMOVE_CHARACTER_TOUCH_MOVE, new() { Tile = aside }))
                    World.Log.Error($"The way may go aside to {aside.Object}");
    }

    static UI_Behavior_Button? Button(string name) => Hub.UICamPanel!.GetCurrentButton(name);
}
