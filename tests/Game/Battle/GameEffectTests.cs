/*
 * Takes effects, tiles and units from the object pools and drives them frame by frame to check
 * when they begin, end, follow something or go back. Most tests get an effect through
 * ObjectFactory, which makes the pool in ResourceManager if need be, then let time pass with
 * Frames or Seconds and look at its state. An effect that is given back stays the same object, so
 * taking it again must yield the same instance, without what its last user had set. Destroyed
 * objects compare equal to null though the variable still holds them, and several tests rely on
 * that.
 */
using static Cairnwake.Game.ParticleEffect.eATTACHMENT_PART;

namespace Cairnwake.Tests;

/// <summary>Effects as battles and screens use them, with the game's own content.</summary>
public sealed class GameEffectTests : ScreenTest
{
    static ResourceManager Resources => ResourceManager.Instance;

    static ParticleEffect Take(string name) => ObjectFactory.ActiveAutoParticleEffect("DungeonEffect", name, false)!;

    BattleCharacter NewFighter()
    {
        BattleCharacter fighter = new SceneObject("fighter").Add<BattleCharacter>();
        fighter.m_Skel.Init(World.Assets.Find<FigureData>("fighter"), false, true);
        return fighter;
    }

    /// <summary>Battles wait for such effects: one that went on for ever would hold them.</summary>
    [Fact]
    public void Every_effect_that_ends_by_itself_goes_back_to_its_pool()
    {
        Resources.CreateBattleObjectPool();
        Assert.Equal(10, Resources.m_ParticleDic["eff_weak_activate"].Count);
        Assert.Equal(5, Resources.m_ParticleDic["hitEffect1Base"].Count);
        List<ParticleEffect> taken = [.. Resources.m_ParticleDic.Values.Select(pool => pool.pop()!)];
        taken.ForEach(effect => effect.Play());
        // Two frames are needed, as Play takes effect only a frame after the call.
        Frames(2);
        Assert.All(taken, effect => Assert.True(effect.IsPlaying, effect.EffectName));
        float longest = taken.Where(effect => effect.AutoDeactive).Max(effect => effect.GetDuration());
        // Turns seconds into frames at sixty a second, with three more for the late start and the
        // part cut off by the cast. An effect of 2 seconds gets 123 frames.
        Frames((int)(longest * 60) + 3);
        // Equal flags are wrong in both ways: an effect that should have gone back but is still
        // active, or one that should stay but has gone. The names are selected so that a failure
        // tells which effects they were.
        Assert.Empty(taken.Where(effect => effect.AutoDeactive == effect.Active).Select(effect => effect.EffectName));

        Resources.ReleaseResources();
        Assert.All(taken, effect => Assert.True(effect == null));
        Assert.Empty(Resources.m_ParticleDic);
        // Releasing the resources destroys the effects and empties their dictionary, but the pool
        // of characters can still hand one out.
        Assert.NotNull(Resources.m_BattleCharacterPool!.pop());
    }

    /// <summary>What an existing pool becomes when it is asked for again.</summary>
    [Theory]
    [InlineData(3, true, 5, false, 5)]
    [InlineData(3, false, 2, true, 3)]
    [InlineData(0, true, 1, true, 1)]
    public void A_pool_grows_but_keeps_its_way_to_end(int first, bool auto, int second, bool autoThen, int count)
    {
        Resources.AddEffectPool("DungeonEffect", "eff_hit_fire", first, auto);
        // The pool is found by the name of the effect alone, so another folder leads to the same
        // one. The larger count wins, 3 then 5 giving 5 and 3 then 2 staying at 3, while the flag
        // of the first call holds.
        Resources.AddEffectPool("UIEffect", "eff_hit_fire", second, autoThen);
        CGameObjectPool<ParticleEffect> pool = Resources.m_ParticleDic["eff_hit_fire"];
        Assert.Equal(count, pool.Count);
        Assert.Equal(auto, pool.pop()!.AutoDeactive);
        // Count includes what has been taken out, so pop doesn't lower it.
        Assert.Equal(count, pool.Count);
    }

    [Fact]
    public void Without_a_name_or_a_template_there_is_no_effect()
    {
        Assert.Null(ObjectFactory.ActiveAutoParticleEffect("DungeonEffect", "", true));
        Assert.Empty(Resources.m_ParticleDic);
        World.Log.Expect("There is no effect eff_nothing in DungeonEffect");
        Assert.Null(ObjectFactory.ActiveAutoParticleEffect("DungeonEffect", "eff_nothing", true));
        Assert.Null(ObjectFactory.ActiveAutoParticleEffect("DungeonEffect", "eff_nothing", true));
        Assert.False(ObjectFactory.DeactiveParticleEffect(null, true));
    }

    [Fact]
    public void It_begins_a_frame_after_the_first_call()
    {
        ParticleEffect effect = Take("eff_hit_fire");
        effect.Play();
        // A second call before the first has taken effect neither starts it at once nor disturbs
        // the start in the next frame.
        effect.Play();
        Assert.False(effect.IsPlaying);
        Frames();
        Assert.True(effect.IsPlaying);
        // Only half of its length passes, so that Stop must be what ends the effect and not its
        // own time.
        Frames(1, effect.GetDuration() / 2);
        effect.Stop(false, true);
        Frames();
        Assert.False(effect.Active);
        Assert.Same(effect, Take("eff_hit_fire"));
    }

    /// <summary>However long it is, an effect with states is over with the last of its pieces.</summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(2)]
    public void It_plays_as_long_as_its_state(float seconds)
    {
        // The invariant format keeps the decimal point; under a culture with a comma, 0.5 would be
        // written as 0,5 in the effect's description.
        ParticleEffect effect = new EffectData(FormattableString.Invariant($"in=angry time={seconds}")).Make().Add<ParticleEffect>();
        effect.Play();
        // The first of the two frames only starts the effect, so 0.9 of the state has passed after
        // the second. The further 0.2 brings it to 1.1: for 2 seconds that is 1.8, still playing,
        // and then 2.2, over.
        Frames(2, seconds * 0.9f);
        Assert.True(effect.IsPlaying);
        Frames(1, seconds * 0.2f);
        Assert.False(effect.IsPlaying);
    }

    /// <summary>Whoever was the first to take one of its kind.</summary>
    [Fact]
    public void Who_takes_it_says_whether_it_goes_back_by_itself()
    {
        // This call is the first to make the pool and takes the effect as a loop, so it is still
        // active after three seconds. Taken later through Take, the same instance ends by itself:
        // the way of ending is set anew with every taking, whatever the pool was made with.
        ParticleEffect effect = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_hit_fire", true)!;
        Seconds(3);
        Assert.True(effect.Active);
        ObjectFactory.DeactiveParticleEffect(effect, true);
        Assert.Same(effect, Take("eff_hit_fire"));
        effect.Play();
        Seconds(3);
        Assert.False(effect.Active);
    }

    [Fact]
    public void One_without_a_pool_is_destroyed_if_that_is_wanted()
    {
        ParticleEffect effect = Take("eff_burn");
        // Under this name no pool is found, so the effect can't be given back. With false as the
        // second argument it is left alone and the call only returns false.
        effect.EffectName = "no pool";
        Assert.False(ObjectFactory.DeactiveParticleEffect(effect, false));
        Assert.True(effect != null);
        effect!.DeactiveTimer(5);
        // The later timer replaces the earlier one. Two frames of 0.55 make 1.1 seconds, which is
        // past 1 but far from 5, and as there is no pool the effect is destroyed instead of put
        // away.
        effect.DeactiveTimer(1);
        Frames(2, 0.55f);
        Assert.True(effect == null);
    }

    [Fact]
    public void It_follows_a_unit_and_turns_round_with_it()
    {
        BattleCharacter fighter = NewFighter();
        fighter.Pose.Position = new Vector3(100, 50, 30);
        ParticleEffect effect = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_champ_enemy", true, fighter, eROOT, true, true)!;
        SceneObject front = effect.Object.Child(0), behind = effect.Object.Child(1);
        Frames(2);
        Assert.Equal(fighter.Pose.WorldPosition, effect.Position);
        // Smaller is nearer, whichever way the unit looks.
        void InOrder() => Assert.True(front.Pose.WorldPosition.Z < 30 && behind.Pose.WorldPosition.Z > 30);
        InOrder();
        fighter.SetDirection(eOBJECT_DIR.eDIR_RIGHT, false);
        // Half a turn about Y reverses depth, so the child in front would land behind the unit if
        // the effect didn't make up for it. InOrder is therefore asked again after the turn.
        fighter.Pose.Angles = new Vector3(0, 180, 0);
        fighter.Pose.X = -10;
        Frames(2);
        Assert.Equal(-10, effect.Position.X, 3);
        Assert.Equal(180, effect.Pose.Angles.Y);
        InOrder();

        // Given back and taken again, it is free of all this.
        Assert.True(ObjectFactory.DeactiveParticleEffect(effect, true));
        // Taken with eNONE, the effect only starts where the unit stands, at -10, and doesn't go
        // along when the unit moves to 500. Its angle must be back at 0 and the children in their
        // first order, or the last user's turn would show.
        Assert.Same(effect, ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_champ_enemy", false, fighter, eNONE));
        fighter.Pose.X = 500;
        Frames(2);
        Assert.Equal((-10f, 0f), (MathF.Round(effect.Position.X), effect.Pose.Angles.Y));
        Assert.True(front.Pose.Z < behind.Pose.Z);
    }

    [Theory]
    [InlineData(eHEAD, "eff_head")]
    [InlineData(eBODY, "eff_body")]
    [InlineData(eEYE, "eff_eye")]
    public void Parts_of_a_unit(ParticleEffect.eATTACHMENT_PART part, string bone)
    {
        BattleCharacter fighter = NewFighter();
        ParticleEffect effect = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_burn", false, fighter, part)!;
        // Only X and Y are compared; the depth of the effect is not bound to that of the bone.
        Vector3 at = fighter.m_Skel.GetBonePosition(bone);
        Assert.Equal((at.X, at.Y), (effect.Position.X, effect.Position.Y));
    }

    [Fact]
    public void A_line_lies_between_two_things_that_move()
    {
        ParticleEffect effect = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_ghostchain", true)!;
        SceneObject one = new("one"), other = new("other");
        effect.SetLineRendererPositions(one.Pose, other.Pose);
        effect.OnUpdateLineRendererTextureScaleX();
        Line line = effect.Get<Line>()!;
        // Three texture widths across give a scale of exactly 3, though the 40 upwards make the
        // line slightly longer than that.
        other.Pose.Position = new Vector3(line.Material!.TextureWidth * 3, 40, 0);
        Frames(2);
        Assert.Equal([Vector3.Zero, other.Pose.Position], line.Points);
        Assert.Equal(3, line.Material.TextureScale.X);
        // With one end gone the line stays as it was last drawn, so moving the other end to 7
        // leaves its first point at 0.
        other.Destroy();
        one.Pose.X = 7;
        Frames(2);
        Assert.Equal(0, line.Points[0].X);
    }

    [Fact]
    public void What_follows_an_effect_comes_when_its_object_is_destroyed()
    {
        SceneObject made = World.Assets.Find<EffectData>("eff_hit_fire")!.Make();
        made.Pose.X = 40;
        AutoDestructParticle end = made.Add<AutoDestructParticle>();
        end.OnlyDeactivate = true;
        end.nextParticle = World.Assets.Find<EffectData>("eff_hit_ice");
        SceneObject? Next() => World.Scene.All<AutoDestructParticle>().Select(one => one.Object).FirstOrDefault(one => one.Name == "eff_hit_ice");
        Frames(6, 0.1f);
        // OnlyDeactivate switches the object off when the effect is over, and its follower waits
        // until the object is destroyed.
        Assert.False(made.Active);
        Assert.Null(Next());
        SceneObject brokenOff = World.Assets.Find<EffectData>("eff_hit_fire")!.Make();
        brokenOff.Add<AutoDestructParticle>().nextParticle = end.nextParticle;
        // Destroyed before any frame has passed, an effect that was not over leaves no follower.
        brokenOff.Destroy();
        Assert.Null(Next());
        made.Destroy();
        SceneObject next = Next()!;
        // The follower appears where the destroyed effect stood. It has an AutoDestructParticle of
        // its own, by which Next finds it, and is destroyed rather than switched off when it ends.
        Assert.Equal(40, next.Pose.X);
        Frames(11, 0.1f);
        Assert.True(next == null);
    }

    [Fact]
    public void A_sprite_effect_goes_back_when_its_animation_has_ended()
    {
        Resources.CreateBattleObjectPool();
        SpriteEffect effect = Resources.m_SpriteEffectPool!.pop()!;
        effect.Init(World.Assets.Sprite("fx-star"), new EffectData("time=0.5 in=spin"));
        Assert.Equal(Vector3.Zero, effect.Pose.Scale);
        effect.AutoDestruct = true;
        effect.Pause();
        // Pauses are not counted: one Resume ends both. The full second that follows is twice the
        // length of the animation, so only the pause can keep the object active; afterwards 0.7
        // seconds are enough to end it.
        effect.Pause();
        Frames(10, 0.1f);
        Assert.True(effect.Object.Active);
        effect.Resume();
        Frames(7, 0.1f);
        Assert.False(effect.Object.Active);
    }

    /// <summary>How many things lie on free tiles, and what each is worth.</summary>
    [Theory]
    [InlineData(eRANDOM_OBJECT_TYPE.eGOLD, 100, 5, 3, 33)]
    [InlineData(eRANDOM_OBJECT_TYPE.eGOLD, 100, 2, 2, 50)]
    [InlineData(eRANDOM_OBJECT_TYPE.ePOTION, 30, 5, 1, 30)]
    [InlineData(eRANDOM_OBJECT_TYPE.eGOBLIN, 100, 5, 1, 0)]
    [InlineData(eRANDOM_OBJECT_TYPE.eNONE, 100, 5, 0, 0)]
    [InlineData(eRANDOM_OBJECT_TYPE.eGOLD, 100, 0, 0, 0)]
    public void Random_objects(eRANDOM_OBJECT_TYPE type, int value, int tiles, int count, int each)
    {
        CharacterInfoManager.Instance.Parse("CharacterData");
        Resources.CreateBattleObjectPool();
        List<BattleTile> free = [.. Enumerable.Range(0, tiles).Select(_ => new SceneObject("tile").Add<BattleTile>())];
        List<BattleObject> placed = ObjectFactory.ActiveRandomObjects(type, value, free);
        // Gold is split among at most three tiles and the remainder is dropped: 100 on three gives
        // 33 each, on two 50. A potion keeps its value in one piece, and a goblin has none.
        Assert.Equal(Enumerable.Repeat(each, count), placed.Select(one => one.AddObjVal));
        // Things may be held in either field of a tile. As many taken tiles as things means that
        // no two share one.
        Assert.Equal(count, free.Count(tile => tile.m_BattleObject != null || tile.m_OtherObject != null));
    }

    [Fact]
    public void A_tile_holds_one_object_unless_it_is_not_asked()
    {
        CharacterInfoManager.Instance.Parse("CharacterData");
        Resources.CreateBattleObjectPool();
        BattleTile tile = new SceneObject("tile").Add<BattleTile>();
        BattleObstacle statue = ObjectFactory.ActiveTestObstacle(400004, tile, false, -1)!;
        Assert.Same(statue, tile.m_BattleObject);
        // The tile is taken by the statue, so obstacle, NPC and monster alike are refused with
        // null. Only the call that doesn't check puts another object in its place.
        Assert.Null(ObjectFactory.ActiveTestObstacle(400004, tile, false, -1));
        Assert.Null(ObjectFactory.ActiveTestNPC(400002, new BattleStatus(), tile, false, 2));
        Assert.Null(ObjectFactory.ActiveTestMonster(400002, new BattleStatus(), tile, 2, false, false, null));
        Assert.NotNull(ObjectFactory.ActiveTestObstacleDontCheckTile(400004, tile, false, -1));
        Assert.NotSame(statue, tile.m_BattleObject);
    }
}
