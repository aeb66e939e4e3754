using System.Globalization;
using Cairnwake.Engine;
using Cairnwake.Game;
using SkiaSharp;
using Utils;

/// <summary>A skill from its choice to its end, as a player sees it: whoever has it uses it on a map, among friends and foes.</summary>
static class SkillStrip
{
    const int Columns = 4, Width = 640, Height = 360, MostMoments = 32;

    sealed class SomeBattle : BattleModeBase;

    public static SKImage? Draw(World world, int id, float every)
    {
        if (SkillManager.Instance.GetSkillInfoById(id) is not { } row)
        {
            Console.Error.WriteLine($"There is no row for skill {id}");
            return null;
        }
        MakeCameras();
        PlayManager.Instance.CurrentBattleMode = new SceneObject("battle").Add<SomeBattle>();
        ResourceManager.Instance.CreateBattleObjectPool();
        UIManager.Instance.CreateSkillBackGround();
        BattleMapManager.Instance.CreateBattleMap("BattleMapForest", "forest_1");
        BattleScreens.Create();

        BattleObject owner = Place(OwnerOf(id), 3, 4, hero: true);
        foreach ((int who, int x, int y) in ((int, int, int)[])[(100004, 2, 5), (100016, 3, 6)])
            Place(who, x, y, hero: true).Status.CurrentHP /= 2;
        foreach ((int who, int x, int y) in ((int, int, int)[])[(200005, 5, 4), (200001, 6, 4), (200005, 5, 5), (200001, 4, 2)])
            Place(who, x, y, hero: false);
        if (owner.AddBattleSkill(row, 1, 0, true) is not { } skill)
        {
            Console.Error.WriteLine($"There is no class for skill {id}");
            return null;
        }
        PlayManager.Instance.AddBattleEffect(owner, skill);
        TurnManager.Instance.CurrentTurnObject = owner;
        PlayManager.Instance.RemainAP = PlayManager.Instance.MaxAP = 6;
        owner.UsableSkillCount = 1;
        BattleCamera.JumpTo(owner.CameraFocus);
        for (int i = 0; i < 30; i++)
            world.Frame(1 / 30f);
        if (skill.Info.Type == Skill.eTYPE.eACTIVE && !skill.IsUsableActive(true))
            Prepare(world, skill);
        if (!Begin(skill))
        {
            Console.Error.WriteLine($"Skill {id} has nothing to show by itself");
            return null;
        }
        const float Afterwards = 0.8f;
        float left = Afterwards;
        return Film(world, every, () => (left = TurnManager.Instance.IsPlayingSkillDirecting() || owner.CurrentStateType == StateBase.eSTATE.eMOVE ? Afterwards : left - 1 / 60f) > 0);
    }

    /// <summary>Some skills need somebody who has fallen, or what another skill of their owner has called.</summary>
    static void Prepare(World world, BattleSkillBase skill)
    {
        BattleObject owner = skill.Owner;
        skill.GetEnemyList(false, false)[^1].ChangeState(StateBase.eSTATE.eDEAD);
        for (int i = 0; i < 120; i++)
            world.Frame(1 / 30f);
        foreach (CharSkillLearnInfo learned in CharacterInfoManager.Instance.GetCharSkillLearnInfo(owner.CharacterID % 100) ?? [])
            if (!skill.IsUsableActive(true) && learned.SkillId != skill.ID && owner.AddBattleSkill(learned.GetSkillInfo(), 1, 0, true) is { Info.Type: Skill.eTYPE.eACTIVE } other)
            {
                PlayManager.Instance.AddBattleEffect(owner, other);
                Begin(other);
                while (TurnManager.Instance.IsPlayingSkillDirecting())
                    world.Frame(1 / 30f);
            }
    }

    static bool Begin(BattleSkillBase skill)
    {
        BattleObject owner = skill.Owner;
        if (skill.Info.Type == Skill.eTYPE.eSTRENGTH && skill.SettingMove_AI(null))
        {
            (owner.SelectedSkill, skill.StrengthMode) = (skill, true);
            owner.ChangeState(StateBase.eSTATE.eMOVE);
            return true;
        }
        if (skill.Info.Type != Skill.eTYPE.eACTIVE)
            return false;
        if (!skill.HasTargetFrom(owner.CurrentTile!))
            owner.SetBattleTile(BattleMapManager.Instance.GetBattleTile(4, 4), true); // beside somebody
        if (!skill.SettingTarget_AI(owner.CurrentTile, out BattleTile? aim, out int place, out _, false, false, null))
            (aim, place) = (skill.GetTouchAreaDic(owner.CurrentTile).Values.SelectMany(tiles => tiles).Append(owner.CurrentTile).First(), 0);
        (skill.TouchedTile, skill.SelectedAreaIndex) = (aim, place);
        owner.StartState(StateBase.eSTATE.eWAIT);
        skill.ClickAnimation();
        TurnManager.Instance.UseSkillDirecting(owner, skill.UseSkill_C(skill.GetSkillArea(aim, place)));
        return true;
    }

    static SKImage Film(World world, float every, Func<bool> isOn)
    {
        List<SKImage> moments = [];
        float time = 0;
        for (float next = 0; moments.Count < MostMoments && (isOn() || moments.Count == 0); time += 1 / 60f, world.Frame(1 / 60f))
            if (time >= next)
            {
                moments.Add(Shoot(world, time));
                next += every;
            }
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
        surface.Canvas.DrawText(time.ToString("0.0", CultureInfo.InvariantCulture), 14, world.Screen.Height - 16, SKTextAlign.Left, font, white);
        return surface.Snapshot();
    }

    /// <summary>The hero or monster who has it; other skills are Rowan's here.</summary>
    static int OwnerOf(int skill)
    {
        CharacterInfoManager characters = CharacterInfoManager.Instance;
        return characters.m_DicCharacterInfo.Values.FirstOrDefault(who =>
            who.SkillIDs.Contains(skill) || who.advType > 0 && (skill / 100 == 200 + who.ID % 100 || characters.GetCharSkillLearnInfo(who.ID % 100)?.Exists(learned => learned.SkillId == skill) == true))?.ID ?? 100001;
    }

    static BattleObject Place(int id, int x, int y, bool hero)
    {
        BattleStatus status = new(CharacterInfoManager.Instance.GetCharacterInfo(id)!.GetCharacterStatInfo(20));
        status.UpdateStatus(true);
        BattleCharacter unit = hero ? ObjectFactory.ActiveTestPlayer(id, status, x, y)! : ObjectFactory.ActiveTestMonster(id, status, x, y, BattleObject.DEFAULT_MONSTER_GROUP)!;
        unit.Pose.Scale = unit.DefaultScale;
        unit.AIMachine.StopSearching();
        unit.SetDirection(hero ? eOBJECT_DIR.eDIR_RIGHT : eOBJECT_DIR.eDIR_LEFT, false);
        unit.SetAnimation(unit.DefaultIdleAniName, true);
        unit.UpdateStatus();
        return unit;
    }

    static void MakeCameras()
    {
        SceneObject map = new("DungeonCamera"), screen = new("UICamera");
        foreach ((SceneObject camera, uint layers, int order) in ((SceneObject, uint, int)[])[(map, 513, 0), (screen, 256, 10)])
        {
            camera.Pose.Position = new(0, 0, -1000);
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
