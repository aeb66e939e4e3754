/*
 * Checks how ScenarioManager turns scene rows into actions and finds a scene again by stage and
 * type. Each test hands its rows to Read, which bundles them and has the shared manager parse
 * them, and only then asks through Scene. One test follows a good scene action by action, the
 * other feeds in mistakes.
 */
namespace Cairnwake.Tests;

public sealed class ScenarioTests : TableTest
{
    static ScenarioInfo? Scene(int stage, int type = 1) => ScenarioManager.Instance.GetScenarioInfo(stage, type);

    /// <summary>
    /// Parse has to answer true even when a scene among the rows is faulty.
    /// </summary>
    void Read(string rows)
    {
        Tables(("Scenario", $"<Scenario>{rows}</Scenario>"));
        Assert.True(ScenarioManager.Instance.Parse("Scenario"));
    }

    [Fact]
    public void Actions_follow_each_other_but_for_those_that_are_there_before()
    {
        Read("""
            <ScenarioInfo STAGE_ID="10103" TYPE="1" BGM="BgmMainMenu/bgm_main">
                <ActionInfo TYPE="TALK"><TalkInfo TEXT_DESC="A" RES_NAME=" NPC _6" DIR="1" CAMERA_MOVE_POS="3;4"/><TalkInfo TEXT_DESC="B"/></ActionInfo>
                <ActionInfo TYPE="CHAR_SPAWN" PRELOAD="1" ID="7" START_DELAY="-1"/>
                <ActionInfo TYPE="SOUND" AUTO_NEXT="1" START_DELAY="0.5"/>
                <ActionInfo TYPE="CAMERA_ORTHOSIZE" SCALE="MAX_ORTHO_SIZE"/>
            </ScenarioInfo>
            """);
        ScenarioInfo scene = Scene(10103)!;
        // Of the four rows, the one with PRELOAD is kept apart, so three are left, counted from 1.
        Assert.Equal(3, scene.GetActionCount());
        ScenarioSpawnInfo spawn = Assert.IsType<ScenarioSpawnInfo>(Assert.Single(scene.GetPreLoadAction()));
        // A START_DELAY of -1 becomes 0, while a missing SCALE is told as -1.
        Assert.Equal((7, 0f, -1f, 0), (spawn.Id, spawn.StartDelay, spawn.Scale, spawn.Step));
        ScenarioTalkInfo talk = Assert.IsType<ScenarioTalkInfo>(scene.GetAction(1));
        Assert.Equal((2, "NPC_6", 2), (talk.GetTalkCount(), talk.GetTalk(1)!.ResName, talk.GetTalk(2)!.Step));
        Assert.Equal([3, 4, 1, 1], talk.GetTalk(1)!.CameraMovePos);
        // SOUND is the third row but has step 2, since the preloaded spawn takes no step.
        Assert.Equal((2, false, 0.5f), (scene.GetAction(2)!.Step, scene.GetAction(2)!.IsAutoNext, scene.GetAction(2)!.StartDelay));
        Assert.Equal(DungeonCamera.MAX_ORTHO_SIZE, ((ScenarioCameraOrthoSizeInfo)scene.GetAction(3)!).Scale);
        Assert.Null(scene.GetAction(4));

        // Other floors of the level share it, at this moment.
        Assert.Same(scene, Scene(10203));
        // The type and the first digit of the stage must still match.
        Assert.Null(Scene(10203, 2));
        Assert.Null(Scene(20103));
    }

    /// <summary>One bad scene must not keep the game from starting.</summary>
    [Theory]
    [InlineData("<ActionInfo TYPE='DANCE'/>")]
    [InlineData("<ActionInfo TYPE='EFFECT' POS='1;2;3;4;5'/>")]
    [InlineData("<ActionInfo TYPE='EFFECT' ATTACHMENT_PART='head'/>")]
    [InlineData("<ActionInfo TYPE='CHAR_ACTION'/>")]
    public void A_scene_with_a_mistake_is_left_out(string action)
    {
        // The faulty scene comes first, so stage 2 also shows that parsing goes on after it; of
        // its two rows the first wins.
        Read($"<ScenarioInfo STAGE_ID='1' TYPE='1'>{action}</ScenarioInfo><ScenarioInfo STAGE_ID='2' TYPE='1' BGM='first'/><ScenarioInfo STAGE_ID='2' TYPE='1'/>");
        Assert.Null(Scene(1));
        Assert.Equal("first", Scene(2)!.BGM);
    }
}
