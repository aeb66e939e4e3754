/*
 * Builds the project, opens its content in a test world and goes through the figures there. Each
 * figure needs its pictures; one that can fight also needs the clips, cues and bones listed here.
 * What is missing is gathered in one list, so a failing run names it together and not just the
 * first.
 */
using Cairnwake.ContentBuilder;
using Cairnwake.Engine;

namespace Cairnwake.Tests;

/// <summary>All figures of the project, as the game would play them.</summary>
public sealed class FigureContentTests
{
    static readonly string[] BattleClips =
    [
        "idle1", "idle2", "ready1", "appearance1", "move1", "move2", "move3_1", "move3_2", "move4", "damage1", "damage2", "push1", "push2",
        "dead1", "dead1_loop", "dead2", "skill_defense1", "skill_attack1_1", "skill_attack2_1", "skill_attack3_1", "skill_attack4_1",
        "skill_magic1_1", "skill_magic2_1", "skill_magic3_1", "skill_buff1_1", "skill_buff1_2", "skill_buff2_1", "skill_buff2_2", "event1", "event2",
    ];

    /// <summary>
    /// Clips that must carry the cue see01.
    /// </summary>
    static readonly string[] Strikes = ["skill_attack2_1", "skill_attack4_1", "skill_magic2_1", "skill_buff2_1"];

    [Fact]
    public void FightersHaveAllThatABattleAsksFor()
    {
        Content content = Content.OfProject();
        Assert.Empty(content.Builder.Build().Mistakes);
        World world = new();
        using World.Scope _ = world.Enter();
        content.OpenAll(world.Assets);

        List<string> lacks = [];
        int fighters = 0;
        foreach (FigureData data in world.Assets.Open.SelectMany(bundle => bundle.All<FigureData>()))
        {
            lacks.AddRange(data.PictureNames.Where(name => world.Assets.Sprite(name) is null).Select(name => $"{data.Name}: picture {name}"));
            // Having move3_1 is what makes a figure a fighter here; the others need no more than
            // their pictures.
            if (!data.HasClip("move3_1"))
                continue;
            fighters++;
            lacks.AddRange(BattleClips.Where(clip => !data.HasClip(clip)).Select(clip => $"{data.Name}: clip {clip}"));
            // A clip that is missing gives null, which is not true either, so it is listed twice:
            // as a clip and as a blow.
            lacks.AddRange(Strikes.Where(clip => data.FindClip(clip)?.Cues.Any(cue => cue.Name == "see01") != true).Select(clip => $"{data.Name}: the blow of {clip}"));
            lacks.AddRange(new[] { "root", "eff_head", "eff_body", "eff_eye", "hpbar1", "weapon1" }.Except(data.BoneNames).Select(bone => $"{data.Name}: bone {bone}"));
            // A listener waits for it without end.
            if (data.FindClip("event1")?.Cues.Any(cue => cue.Name == "eff_end") != true)
                lacks.Add($"{data.Name}: the end of event1");
        }
        Assert.Empty(lacks);
        // Guards against a run in which no figure counted as a fighter and nothing was compared.
        Assert.NotEqual(0, fighters);
        Assert.Empty(world.Log.Surprises);
    }
}
