namespace Cairnwake.Game;

/// <summary>
/// A house of the town with the one who stands before it. While it is locked it is grey and nobody is there.
/// </summary>
public sealed class UIMainProb : Component
{
    public enum eTYPE { eAGIT, eFORGE, eSHOP, eSPECIAL_SHOP, ePUB, eDUNGEON, eFLOOR, eDESCENT_DUNGEON, eGUILD }

    // So much higher than their places say, or the row of buttons would hide their feet.
    internal const int GroundY = 40;

    /// <summary>Who belongs to a house, and where in the town.</summary>
    readonly record struct Dweller(string Bundle, string Name, float X, float Y, int Order = 8, float Scale = 1.1f, bool IsTurned = false);

    static readonly Dictionary<eTYPE, Dweller> Dwellers = new()
    {
        [eTYPE.eAGIT] = new("Character", "soldier", -304, -263, IsTurned: true),
        [eTYPE.eFORGE] = new("Character", "eltanin", 142, -293),
        [eTYPE.eSHOP] = new("Character", "saffron", 505, -292),
        [eTYPE.eSPECIAL_SHOP] = new("Character", "merchant", 850, -295),
        [eTYPE.ePUB] = new("Character", "marronnier", 1095, -293),
        [eTYPE.eDESCENT_DUNGEON] = new("MainMenuBG", "desent_ui1", 26, 133, 4, 1),
        [eTYPE.eGUILD] = new("Character", "guild_npc", 1550, -293),
    };

    // The shop's first days were a feast, to the hour.
    const int FeastEnd = 2020102315;

    [FromLayout(Optional = true)] Picture? bg, bg2;
    [FromLayout(Optional = true)] SceneObject? layoutLock;
    ParticleEffect? peDungeon;

    public eTYPE type;

    public bool IsLock { get; private set; }

    /// <summary>None for those that have nobody.</summary>
    public SkeletonObject? skelObj { get; private set; }

    protected override void Created()
    {
        if (!Dwellers.TryGetValue(type, out Dweller dweller))
            return;
        skelObj = MakeFigure(dweller.Bundle, dweller.Name, dweller.Order);
        if (type == eTYPE.eDESCENT_DUNGEON)
        {
            skelObj.SetRenderQueue(DrawPlace.NormalQueue + 1);
            Get<BtnScaleMain>()!.Scaled = skelObj.Pose;
        }
        else
        {
            skelObj.Parent = Object;
        }
        skelObj.Position = new Vector3(dweller.X, dweller.Y + GroundY, 1100);
        skelObj.Pose.Scale = new Vector3(dweller.Scale);
        skelObj.Pose.Angles = new Vector3(0, dweller.IsTurned ? 180 : 0, 0);
    }

    /// <summary>A hidden figure that stands in the town's draw order.</summary>
    internal static SkeletonObject MakeFigure(string bundle, string name, int order)
    {
        SkeletonObject figure = new SceneObject("SkeletonObject") { Layer = (int)eOBJECT_LAYER.eUI_CAM }.Add<SkeletonObject>();
        figure.Init(ResourceManager.Load<FigureData>(bundle, name), false, true);
        figure.SetSortOrder(UIMainBackground.ORDER + order);
        figure.Enable = false;
        return figure;
    }

    public void Load()
    {
        switch (type)
        {
            case eTYPE.eSPECIAL_SHOP: SetLock(!WorldMapManager.Instance.IsClearStage(OpeningStage.SpecialStore)); break;
            case eTYPE.eGUILD: SetLock(!WorldMapManager.Instance.IsClearStage(OpeningStage.Guilds)); break;
            case eTYPE.eDESCENT_DUNGEON: LoadDescent(); break;
            case eTYPE.eDUNGEON: LoadDungeon(); break;
            default: SetLock(false); break;
        }
    }

    /// <summary>The way down lies far away, so it moves with what is there.</summary>
    void LoadDescent()
    {
        UIMainBackground town = Object.GetAbove<UIMainBackground>()!;
        skelObj!.Object.SetParent(town.worldTrans.Object, keepPlace: true);
        town.bgEffectDescent.Parent = skelObj.Object;
        skelObj.Enable = true;
        SetLock(!Utils.UtilFunc.IsEnterDungeon(BattleModeBase.eMODE.eDESCENT_DUNGEON, false));
    }

    void LoadDungeon()
    {
        SetLock(false);
        if (bg2 != null)
            bg2.Object.Active = true;
        if (peDungeon != null)
            ObjectFactory.DeactiveParticleEffect(peDungeon, false);
        peDungeon = ObjectFactory.ActiveLoopParticleEffect("UIEffect", "eff_main_dungeonlight", false);
        if (peDungeon == null)
            return;
        peDungeon.Object.Parent = bg.Alive()?.Object;
        peDungeon.Position = default;
        peDungeon.SetSortOrder(UIMainBackground.ORDER + 7); // on the house, behind whoever walks past
        peDungeon.SetRenderQueue(DrawPlace.NormalQueue + 1);
        peDungeon.Play();
    }

    /// <summary>The lock was touched, which covers a closed house.</summary>
    void TellLock()
    {
        SoundManager.PlayUi("se_button");
        if (type == eTYPE.eDESCENT_DUNGEON)
            Utils.UtilFunc.IsEnterDungeon(BattleModeBase.eMODE.eDESCENT_DUNGEON, true);
        else
            UIManager.TellWhatOpens(type == eTYPE.eGUILD ? OpeningStage.Guilds : OpeningStage.SpecialStore);
    }

    public void SetLock(bool IsLock)
    {
        this.IsLock = IsLock;
        if (bg != null)
        {
            bg.Grey = IsLock;
            bg.Colour = IsLock ? new Colour(0.75f, 0.75f, 0.75f) : Colour.White;
        }
        if (layoutLock != null)
            layoutLock.Active = IsLock;
        if (skelObj != null)
        {
            skelObj.Enable = !IsLock || type == eTYPE.eDESCENT_DUNGEON;
            skelObj.SetAnimation(Clip(), true, true);
        }
        Get<TouchBox>()!.On = !IsLock;
    }

    string Clip() => type switch
    {
        eTYPE.eDESCENT_DUNGEON when IsLock => "none1",
        eTYPE.eSHOP when Hour(TimeManager.Instance.GetServerTime()) < FeastEnd => "idle_event1",
        eTYPE.eSPECIAL_SHOP => "idle2",
        _ => "idle1",
    };

    static int Hour(DateTime time) => ((time.Year * 100 + time.Month) * 100 + time.Day) * 100 + time.Hour;
}

/// <summary>A house gives way when it is pressed, and light falls on it.</summary>
public sealed class BtnScaleMain : Component
{
    [FromLayout] Picture bgEffect;
    Tween? light;

    /// <summary>What gives way: the house itself unless another was set.</summary>
    public Pose Scaled { set => Object.GetOrAdd<PressScale>().Scaled = value; }

    protected override void Created()
    {
        Object.GetOrAdd<PressScale>();
        Darken();
    }

    protected override void Enabled()
    {
        Darken();
        bgEffect.Object.Active = true;
    }

    protected override void Disabled() => Darken();

    protected override void Pressed(bool down) => light = bgEffect.ColourTo(Colour.White with { A = down ? 1 : 0 }, PressScale.Seconds);

    void Darken()
    {
        light?.Stop();
        bgEffect.Colour = Colour.White with { A = 0 };
    }
}
