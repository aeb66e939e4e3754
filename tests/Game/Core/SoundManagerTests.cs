/*
 * Plays effects and music through SoundManager and watches which sound objects are in use. Effects
 * come from a pool and go back when they are over, stopped or not to be found; Out counts those
 * still away. Music has one object of its own, BGM, and PlayBGM tells whether it started anew.
 */
namespace Cairnwake.Tests;

public sealed class SoundManagerTests : ScreenTest
{
    static SoundManager Sounds => SoundManager.Instance;

    /// <summary>
    /// The last argument is the time in seconds within which the same name gives back the sound
    /// already playing.
    /// </summary>
    static SoundObject? Play(string name) => Sounds.PlayES("Sound", name, false, 0.05f);

    /// <summary>The effects that are out of their pool.</summary>
    int Out => World.Scene.All<SoundObject>().Count(sound => !sound.BgmMode);

    [Fact]
    public void The_same_sound_does_not_start_twice_at_once()
    {
        SoundObject first = Play("se_button")!;
        Frames(1, 0.04f);
        Assert.Same(first, Play("se_button"));
        Assert.NotSame(first, Play("se_button_cancel"));
        // Together 0.06 seconds, just past the 0.05, so a second object is taken.
        Frames(1, 0.02f);
        SoundObject second = Play("se_button")!;
        Assert.NotSame(first, second);
        Assert.Same(second, Play("se_button"));
        Assert.Equal(3, Out);
        // Six seconds outlast the sounds, and the pool has them back.
        Frames(60, 0.1f);
        Assert.Equal(0, Out);
        Assert.NotNull(Play("se_button"));
    }

    [Fact]
    public void A_sound_that_is_called_off_before_it_began_stays_silent()
    {
        Sounds.DelayPlay("Sound", "se_button", 0.5f, false);
        Sounds.DelayPlay("Sound", "se_button_cancel", 0.5f, true);
        Frames(2, 0.1f);
        // A sound that waits for its start is already out of the pool.
        Assert.Equal(2, Out);
        Sounds.StopAllES();
        Assert.Equal(0, Out);
        // A full second, well past the delay of 0.5, shows that the start was called off too.
        Frames(10, 0.1f);
        Assert.Equal(0, Out);
    }

    [Fact]
    public void A_sound_that_is_missing_is_told_and_keeps_nothing()
    {
        World.Log.Expect("PlayES: se_nothing is not exist");
        Assert.Null(Play("se_nothing"));
        // A battle sound is looked for through PlayES first, so one failure writes two lines.
        World.Log.Expect("PlayES: se_nothing is not exist");
        World.Log.Expect("PlayBattleSoundES: Nowhere/se_nothing is not exist");
        Assert.Null(Sounds.PlayBattleSoundES("Nowhere/se_nothing", false));
        Assert.Equal(0, Out);
    }

    [Fact]
    public void Battle_sounds_may_name_their_bundle()
    {
        Assert.NotNull(Sounds.PlayBattleSoundES("se_block", false));
        Assert.NotNull(Sounds.PlayBattleSoundES("BattleCharacterSound/se_volcano_rage", false));
    }

    [Fact]
    public void Music_plays_on_when_it_is_asked_for_again_and_anew_after_its_end()
    {
        OptionManager.Instance.BGMVolume = 0.4f;
        Assert.True(Sounds.PlayBGM("Synopsis", "bgm_prologue_01", false));
        Frames(1, 1);
        // Asking again leaves the music at its first second and at the volume from the options.
        Assert.False(Sounds.PlayBGM("Synopsis", "bgm_prologue_01", false));
        Assert.Equal((1, 0.4f), (Sounds.BGM.GetPlayTime(), Sounds.BGM.GetVolume()));
        Sounds.BGM.SetVolume(0.8f, true);
        Frames(4, 0.1f);
        Assert.Equal(0.8f, Sounds.BGM.GetVolume());
        // Two minutes outlast the piece. The true further down makes it repeat, and then the same
        // two minutes do not end it.
        Frames(2, 60);
        Assert.False(Sounds.BGM.IsPlaying);
        Assert.True(Sounds.PlayBGM("Synopsis", "bgm_prologue_01", true));
        Frames(2, 60);
        Assert.True(Sounds.BGM.IsPlaying);
        Sounds.StopBGM();
        Assert.False(Sounds.BGM.IsPlaying);
        Assert.True(Sounds.PlayBGM("Synopsis", "bgm_prologue_01", true));
    }
}
