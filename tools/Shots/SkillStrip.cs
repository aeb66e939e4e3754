/*
 * Films skills, a boss's entrance or a death and lays the moments out as one picture. Skills,
 * Entrance and Death each call Enter, which builds cameras, map and units; they then start the
 * action, let Film run the world and collect pictures, and hand these to Strip. Film is what moves
 * time on, so an action that has been started stands still until it is called. All of this works
 * on the game's shared managers, so each call expects a fresh world that the caller has entered.
 * On failure the reason is printed and the result is null.
 */
using System.Globalization;
using Cairnwake.Engine;
using Cairnwake.Game;
using SkiaSharp;
using Utils;

/// <summary>
/// What somebody does in a battle, moment by moment as a player sees it: skills from their choice to their end, on a map among
/// friends and foes, or how a boss comes in and how he falls.
/// </summary>
static class SkillStrip
{
    /// <summary>
    /// MostMoments limits each call of Film and not the whole strip, so two skills can fill up to
    /// 80 cells. Level is that of all units.
    /// </summary>
    const int Columns = 4, Width = 640, Height = 360, MostMoments = 40, Level = 20;

    sealed class SomeBattle : BattleModeBase;

    /// <summary>Skills that the same one uses one after the other, each with what it does when the next turn begins.</summary>
    public static SKImage? Skills(World world, int[] ids, float every)
    {
        List<SKImage> moments = [];
        // The owner of the first skill uses the others too; what he does not have is given to him
        // by Learn.
        BattleObject owner = Enter(world, OwnerOf(ids[0]));
        foreach (int id in ids)
        {
            if (SkillManager.Instance.GetSkillInfoById(id) is not { } row || (owner.GetBattleSkill(id) ?? Learn(owner, row)) is not { } skill)
            {
                Console.Error.WriteLine($"There is no row or no class for skill {id}");
                return null;
            }
            // Set anew for each skill, because the one before may have used up points, uses or its
            // cooldown.
            TurnManager.Instance.CurrentTurnObject = owner;
            PlayManager.Instance.RemainAP = PlayManager.Instance.MaxAP = 6;
            (owner.UsableSkillCount, skill.CooldownTime) = (1, 0);
            BattleCamera.JumpTo(owner.CameraFocus);
            for (int i = 0; i < 30; i++)
                world.Frame(1 / 30f);
            // Prepare makes a foe fall and may use other skills, so it is called only for an
            // active skill that cannot be used as things stand.
            if (owner is not BattleObstacle && skill.Info.Type == Skill.eTYPE.eACTIVE && !skill.IsUsableActive(true))
                Prepare(world, skill);
            if (!Begin(skill))
            {
                Console.Error.WriteLine($"Skill {id} has nothing to show by itself");
                return null;
            }
            const float Afterwards = 0.8f;
            // Film asks its condition once a frame. As long as the skill plays, its owner moves or
            // a trap has not ended, left goes back to 0.8; after that each frame takes a sixtieth,
            // so about 48 more frames show what remains.
            float left = Afterwards;
            Film(moments, world, every, () => (left = TurnManager.Instance.IsPlayingSkillDirecting() || owner.CurrentStateType == StateBase.eSTATE.eMOVE || !skill.IsEndTrapSkill() ? Afterwards : left - 1 / 60f) > 0);
            // Some skills have a second part for the next turn. It is run at once and filmed into
            // the same strip, without a turn being played.
            if (TurnManager.Instance.HasSettingTurnSkill(owner, skill))
            {
                Routine later = TurnManager.Instance.Run(skill.SettingTurnSkill_C());
                Film(moments, world, every, () => !later.IsOver);
            }
        }
        return Strip(moments);
    }

    /// <summary>
    /// A null from AddBattleSkill is passed on, and Skills then tells that the class is missing.
    /// </summary>
    static BattleSkillBase? Learn(BattleObject owner, Skill row)
    {
        BattleSkillBase? skill = owner.AddBattleSkill(row, 1, 0, true);
        PlayManager.Instance.AddBattleEffect(owner, skill);
        return skill;
    }

    /// <summary>How a boss comes in.</summary>
    public static SKImage? Entrance(World world, int id, float every)
    {
        BattleObject boss = Enter(world, id);
        if (boss.GetAI<BossAIBase>() is not { } script)
        {
            Console.Error.WriteLine($"There is no script for {id}");
            return null;
        }
        // Set here so that the entrance does not depend on what the option held before.
        OptionManager.Instance.IsBossDirection = true;
        RoundMode.Prepare((BattleCharacter)boss);
        Routine entrance = script.BossDirecting();
        List<SKImage> moments = [];
        Film(moments, world, every, () => !entrance.IsOver);
        return Strip(moments);
    }

    /// <summary>How somebody falls.</summary>
    public static SKImage? Death(World world, int id, float every)
    {
        BattleObject who = Enter(world, id);
        who.Status.CurrentHP = 0;
        who.ChangeState(StateBase.eSTATE.eDEAD);
        List<SKImage> moments = [];
        // Ends when the body is gone or a boss's fall has been reserved. Such a fall does not play
        // in this loop; the routine below has to run it.
        Film(moments, world, every, () => who.Object.Active && !PlayManager.Instance.HasReserveBossDeadInfo());
        if (PlayManager.Instance.HasReserveBossDeadInfo())
        {
            Routine fall = TurnManager.Instance.Run(PlayManager.Instance.ApplyReserveBossDeadAnimation());
            Film(moments, world, every, () => !fall.IsOver);
        }
        // One more second by the world's clock. Film counts from zero each time, so the labels
        // begin again at 0.0 here.
        double end = world.Clock.Real + 1; // what stays there
        Film(moments, world, every, () => world.Clock.Real < end);
        return Strip(moments);
    }

    /// <summary>Puts somebody on a map, with friends who need help and foes in reach. Heroes stand on the left, monsters on the right.</summary>
    static BattleObject Enter(World world, int id)
    {
        MakeCameras();
        PlayManager.Instance.CurrentBattleMode = new SceneObject("battle").Add<SomeBattle>();
        ResourceManager.Instance.CreateBattleObjectPool();
        BattleMapManager.Instance.CreateBattleMap("BattleMapForest", "forest_1");
        BattleScreens.Create();
        // The number alone decides the side: 100001 is a hero, 200005 a monster, and an obstacle
        // outside the range stands with the monsters.
        bool hero = id is > 100000 and < 200000;
        int[] heroes = [100001, 100004, 100016, 100005], monsters = [200005, 200001, 200005, 200001];
        (int X, int Y)[] friendly = [(2, 5), (3, 6)], hostile = [(5, 4), (6, 4), (5, 5), (4, 2)];
        BattleObject owner = Place(id, hero ? 3 : 5, 4, hero);
        // Friends are the second and third of their list. For a monster the columns are mirrored
        // at 9, so 2 and 3 become 7 and 6. Half of their health is taken, so that healing has
        // something to show.
        for (int i = 0; i < friendly.Length; i++) // behind one who stands on several tiles, too
            Place((hero ? heroes : monsters)[i + 1], hero ? friendly[i].X : 9 - friendly[i].X, friendly[i].Y, hero).Status.CurrentHP /= 2;
        // Foes are mirrored at 8, just as the owner's column 3 becomes 5: columns 5, 6, 5, 4 turn
        // into 3, 2, 3, 4.
        for (int i = 0; i < hostile.Length; i++)
            Place((hero ? monsters : heroes)[i], hero ? hostile[i].X : 8 - hostile[i].X, hostile[i].Y, !hero);
        for (int i = 0; i < 10; i++)
            world.Frame(1 / 30f);
        return owner;
    }

    /// <summary>Some skills need somebody who has fallen, or what another skill of their owner has called.</summary>
    static void Prepare(World world, BattleSkillBase skill)
    {
        BattleObject owner = skill.Owner;
        // The last of the enemies falls, and 120 frames, four seconds, give the death time to
        // finish before the skill is asked again.
        skill.GetEnemyList(false, false)[^1].ChangeState(StateBase.eSTATE.eDEAD);
        for (int i = 0; i < 120; i++)
            world.Frame(1 / 30f);
        // If a fallen foe was not enough, the owner's other active skills are used one after the
        // other until this one becomes usable. The condition is asked again for each, so the rest
        // are skipped from then on. Nothing of it is filmed.
        foreach (CharSkillLearnInfo learned in CharacterInfoManager.Instance.GetCharSkillLearnInfo(HeroId.IndexOf(owner.CharacterID)) ?? [])
            if (!skill.IsUsableActive(true) && learned.SkillId != skill.ID && owner.AddBattleSkill(learned.GetSkillInfo(), 1, 0, true) is { Info.Type: Skill.eTYPE.eACTIVE } other)
            {
                PlayManager.Instance.AddBattleEffect(owner, other);
                Begin(other);
                while (TurnManager.Instance.IsPlayingSkillDirecting())
                    world.Frame(1 / 30f);
            }
    }

    /// <summary>
    /// Starts a skill in the way its kind needs and returns at once; the frames that follow play
    /// it. False means that the skill is neither an obstacle's, nor active, nor a strength skill
    /// that found a move.
    /// </summary>
    static bool Begin(BattleSkillBase skill)
    {
        BattleObject owner = skill.Owner;
        if (owner is BattleObstacle thing)
        {
            // These two start their skill themselves, on the area around their own tile. Other
            // obstacles are set off by a hit, here from the first in the turn list.
            if (thing.ObjectType is eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_WALL_TRAP or eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_SUMMONING_PORTAL)
                skill.StartTrapSkill(skill.GetSkillArea(thing.CurrentTile, 0));
            else
                thing.DamagedTrap(TurnManager.Instance.TurnObjectList[0]);
            return true;
        }
        // SettingMove_AI has to find somewhere to go first. If it does not, the skill falls
        // through to the check below, which refuses it because it is not active.
        if (skill.Info.Type == Skill.eTYPE.eSTRENGTH && skill.SettingMove_AI(null))
        {
            (owner.SelectedSkill, skill.StrengthMode) = (skill, true);
            owner.ChangeState(StateBase.eSTATE.eMOVE);
            return true;
        }
        if (skill.Info.Type != Skill.eTYPE.eACTIVE)
            return false;
        // He is moved before the aim is chosen, because the aim depends on the tile he stands on.
        if (!skill.HasTargetFrom(owner.CurrentTile!))
            owner.SetBattleTile(BattleMapManager.Instance.GetBattleTile(4, 4), true); // beside somebody
        // If no aim is found, the first tile that could be touched is taken. His own tile is
        // appended to the list, so First finds something even when there is no other.
        if (!skill.SettingTarget_AI(owner.CurrentTile, out BattleTile? aim, out int place, out _, false, false, null))
            (aim, place) = (skill.GetTouchAreaDic(owner.CurrentTile).Values.SelectMany(tiles => tiles).Append(owner.CurrentTile).First(), 0);
        (skill.TouchedTile, skill.SelectedAreaIndex) = (aim, place);
        owner.StartState(StateBase.eSTATE.eWAIT);
        skill.ClickAnimation();
        TurnManager.Instance.UseSkillDirecting(owner, skill.UseSkill_C(skill.GetSkillArea(aim, place)));
        return true;
    }

    /// <summary>
    /// Runs the world at 60 frames a second and takes a picture whenever the next moment is due.
    /// With every at 0.3 these are the first frames at or after 0, 0.3, 0.6 and so on, and 40 of
    /// them reach to 11.7 seconds. The first picture is taken even if isOn is false from the start,
    /// so no film is empty.
    /// </summary>
    static void Film(List<SKImage> moments, World world, float every, Func<bool> isOn)
    {
        float time = 0;
        // Counted from what is already there, so that a long first skill leaves the second its
        // full share.
        int most = moments.Count + MostMoments;
        for (float next = 0; moments.Count < most && (isOn() || time == 0); time += 1 / 60f, world.Frame(1 / 60f))
            if (time >= next)
            {
                moments.Add(Shoot(world, time));
                // Added to next and not to time, so that a frame that comes a little late does not
                // put off all later moments.
                next += every;
            }
    }

    /// <summary>
    /// Rows are rounded up: 9 moments need (9 + 3) / 4 = 3. Moment 6 stands in column 2 of row 1,
    /// at 1280, 360.
    /// </summary>
    static SKImage Strip(List<SKImage> moments)
    {
        using SKSurface strip = SKSurface.Create(new SKImageInfo(Columns * Width, (moments.Count + Columns - 1) / Columns * Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        foreach ((int i, SKImage moment) in moments.Index())
            strip.Canvas.DrawImage(moment, SKRect.Create(i % Columns * Width, i / Columns * Height, Width, Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return strip.Snapshot();
    }

    static SKImage Shoot(World world, float time)
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(world.Screen.Width, world.Screen.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        world.Drawing.Render(surface.Canvas);
        using SKFont font = new(SKTypeface.Default, 30);
        using SKPaint white = new() { Color = SKColors.White };
        // Drawn after the scene, so that the time lies on top of it.
        surface.Canvas.DrawText(time.ToString("0.0", CultureInfo.InvariantCulture), 14, world.Screen.Height - 16, SKTextAlign.Left, font, white);
        return surface.Snapshot();
    }

    /// <summary>The hero, monster or thing that has it; other skills are Rowan's here.</summary>
    static int OwnerOf(int skill)
    {
        // A skill belongs to whoever lists it. Those with an advType above 0 also own it by its
        // number, as 20502 / 100 = 205 belongs to HeroIndex 5, or by their list of skills to
        // learn. The first match wins.
        CharacterInfoManager characters = CharacterInfoManager.Instance;
        return characters.m_DicCharacterInfo.Values.FirstOrDefault(who =>
            who.SkillIDs.Contains(skill) || who.advType > 0 && (skill / 100 == 200 + who.HeroIndex || characters.GetCharSkillLearnInfo(who.HeroIndex)?.Exists(learned => learned.SkillId == skill) == true))?.ID ?? 100001;
    }

    static BattleObject Place(int id, int x, int y, bool hero)
    {
        // Obstacles leave early, since what follows is done only for characters: AI, direction,
        // idle animation and status.
        if (CharacterInfoManager.Instance.GetCharacterInfo(id)!.Type != eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER)
        {
            BattleObstacle thing = ObjectFactory.ActiveTestObstacle(id, x, y, false, -1)!;
            (thing.Pose.Scale, thing.Level) = (thing.DefaultScale, Level);
            return thing;
        }
        BattleCharacter unit = hero ? ObjectFactory.ActiveTestPlayer(id, Grown(id), x, y)! : ObjectFactory.ActiveFoe(id, Level, x, y)!;
        unit.Pose.Scale = unit.DefaultScale;
        unit.AIMachine.StopSearching();
        // Heroes stand on the left and look right, monsters the other way, so the two sides face
        // each other.
        unit.SetDirection(hero ? eOBJECT_DIR.eDIR_RIGHT : eOBJECT_DIR.eDIR_LEFT, false);
        unit.SetAnimation(unit.DefaultIdleAniName, true);
        unit.UpdateStatus();
        return unit;
    }

    /// <summary>
    /// A hero's values come from the table at the same level that foes are made with, so both sides
    /// are equally far on.
    /// </summary>
    static BattleStatus Grown(int id)
    {
        BattleStatus status = new(CharacterInfoManager.Instance.GetCharacterInfo(id)!.GetCharacterStatInfo(Level));
        status.UpdateStatus(true);
        return status;
    }

    /// <summary>
    /// RoundSheet uses this too. Both cameras must exist before the last line, which sets the
    /// resolution for all of them.
    /// </summary>
    internal static void MakeCameras()
    {
        SceneObject map = new("DungeonCamera"), screen = new("UICamera");
        // As far away as in the game: the dark of a skill comes along with the camera, and lies between the ground and the units.
        foreach ((SceneObject camera, float away, uint layers, int order) in ((SceneObject, float, uint, int)[])[(map, 700, 513, 0), (screen, 1000, 256, 10)])
        {
            camera.Pose.Position = new(0, 0, -away);
            Camera made = camera.Add<Camera>();
            (made.Layers, made.Order) = (layers, order);
        }
        map.Add<DungeonCamera>();
        screen.Add<TouchCamera>();
        screen.Add<DungeonUICamera>();
        ScreenManager.Instance.Load();
        CameraManager.Instance.SettingAllCameraResolution();
    }
}
