namespace Cairnwake.Game;

/// <summary>
/// The tower itself, thirty floors and a crown, in its land. When it is shown the hill slides away and the tower settles,
/// and then the player's eye climbs to the next floor.
/// </summary>
public sealed class HardShipTowerBG : Component
{
    const int Floors = HardShipTowerManager.LVL_MAX_FLOOR, CrownRise = 206, CrownTop = 240;
    const float Near = 1.4f, Opening = 0.8f, Travelled = 410;

    /// <summary>The land is drawn large and shown small, a little less so at first.</summary>
    const float LandNear = 0.35f, Land = 0.303f, LandY = -361;

    /// <summary>The hill lies over the tower until the eye has climbed, and then behind it.</summary>
    const int SlopeBefore = 108, SlopeBehind = 104;
    const float SlopeX = 650, SlopeY = -50;

    static readonly Colour Dark = new(0.1f, 0.1f, 0.1f, 1);

    [FromLayout] public ScrollArea svFloor;
    [FromLayout] public TouchBox scrollbarTower;
    [FromLayout] public SceneObject layoutFloor, layoutBG, bgM1, bgM2;
    [FromLayout] public Panel panelSlope;
    [FromLayout] public Picture imgLastFloor, iconGo, imgSlope, imgSun;

    readonly BtnHardShipSelectFloor[] btnFloor = new BtnHardShipSelectFloor[Floors];
    ParticleEffect? peLastFloor, peFloor;
    Picture? beforeImgOpen;
    Tween? iconGoTween, imgOpenTween;
    Routine? c;

    /// <summary>Counted from 0, the floor to which the eye climbs.</summary>
    int next;

    /// <summary>Where a floor stands, counted from 0. Every fifth has a balcony and is higher.</summary>
    public static int FloorY(int floor) => floor switch
    {
        0 => -215,
        1 => 5,
        _ => FloorY(floor - 1) + (floor % 5 == 4 ? 223 : floor % 5 == 0 ? 212 : 210),
    };

    /// <summary>Where the crown stands.</summary>
    static readonly int floorMaxHeight = FloorY(Floors - 1) + CrownRise;

    /// <summary>How far the land sinks at the most.</summary>
    static readonly float backMoveMaxHeight = (floorMaxHeight + 820) / 3.3f;

    /// <summary>How far the tower moves down for a floor to be seen, counted from 0, and for how many seconds.</summary>
    public static (int Way, float Seconds) Climb(int floor)
    {
        int way = floor switch { 0 => 0, 1 => -33, _ => Math.Max(-28 - FloorY(floor), -floorMaxHeight) };
        return (way, -way / (floorMaxHeight + Travelled) + (floor <= 4 ? 0.1f * floor : 0));
    }

    public static int IconGoPosY(int floor) => floor < 1 ? -260 : -40 + 2 * (floor / 5) + 213 * (floor - 1);

    protected override void Created()
    {
        for (int i = 0; i < Floors; i++)
        {
            BtnHardShipSelectFloor floor = btnFloor[i] = UIManager.Make<BtnHardShipSelectFloor>("Dungeon", "btn_select_floor");
            floor.Object.SetParent(layoutFloor, false);
            floor.Pose.Position = new Vector3(0, FloorY(i), 0);
            floor.Init(i, 1000 - 4 * i);
        }
        imgLastFloor.Pose.Position = new Vector3(0, floorMaxHeight, 0);
        Area view = svFloor.Get<Panel>()!.Clip!.Value;
        svFloor.Content = view with { Height = floorMaxHeight + CrownTop - view.Y };
        svFloor.Moved += Follow;
    }

    /// <summary>The hill is near and soon out of sight; the land far behind sinks slowly.</summary>
    void Follow()
    {
        float climbed = svFloor.Pose.Y;
        imgSlope.Pose.Y = 1.5f * climbed + SlopeY;
        layoutBG.Pose.Y = LandY - backMoveMaxHeight * MathF.Abs(climbed) / (floorMaxHeight + Travelled);
    }

    public void AnimationTower(int level, int floorId)
    {
        c?.Stop();
        iconGoTween?.Finish();
        imgOpenTween?.Finish();
        beforeImgOpen = null;
        for (int i = 0; i < Floors; i++)
            btnFloor[i].Load((level - 1) * Floors + i + 1);
        imgLastFloor.Colour = btnFloor[^1].bg.Colour;
        Shine(ref peLastFloor, UserInfo.Instance.DicUserHTInfo.ContainsKey(level * Floors) ? "eff_dungeon_tower_top" : "", imgLastFloor, new Vector3(8, 0, 0));
        Shine(ref peFloor, "", this, default);
        iconGo.Alpha = 0;
        svFloor.Reset();
        Place(layoutFloor, default, Near);
        Place(bgM1, default, LandNear);
        Place(bgM2, default, LandNear);
        Place(imgSun.Object, new Vector3(-100, 193, 0), 1);
        Place(imgSlope.Object, new Vector3(ScreenManager.Instance.AddWidth / 2 + 1220, 0, 0), 2);
        imgSlope.Colour = Dark;
        next = (floorId - 1) % Floors;
        c = Run(Open());
    }

    static void Place(SceneObject part, Vector3 place, float scale)
    {
        part.Pose.StopMoves();
        part.Pose.Position = place;
        part.Pose.Scale = new Vector3(scale, scale, 1);
    }

    Steps Open()
    {
        svFloor.CanDrag = scrollbarTower.On = false;
        panelSlope.Depth = SlopeBefore;
        imgSlope.Pose.ScaleTo(1.1f, Opening);
        imgSlope.Pose.MoveTo(new Vector3(ScreenManager.Instance.AddWidth / 2 + SlopeX, SlopeY, 0), Opening);
        imgSlope.ColourTo(Colour.White, Opening);
        layoutFloor.Pose.ScaleTo(1, Opening);
        imgSun.Pose.MoveXTo(-165, Opening);
        bgM1.Pose.ScaleTo(Land, Opening);
        bgM2.Pose.ScaleTo(Land, Opening);
        yield return Wait.Game(Opening);
        (int way, float seconds) = Climb(next);
        for (float passed = 0; passed < seconds;)
        {
            passed = Math.Min(passed + World.Clock.Delta, seconds);
            svFloor.Move(new Vector2(0, passed / seconds * way - svFloor.Pose.Y)); // from where it is, for it comes to rest on whole units
            yield return Wait.Frame;
        }
        svFloor.Move(svFloor.Overshoot);
        Settle();
        if (beforeImgOpen == null) // the player may have chosen another on the way
            SetIconGOPos(next);
    }

    /// <summary>From here on the player moves the tower, also if the screen was left during the climb.</summary>
    void Settle()
    {
        svFloor.CanDrag = scrollbarTower.On = true;
        panelSlope.Depth = SlopeBehind;
    }

    protected override void Disabled() => Settle();

    /// <summary>Whoever comes back finds the floor marked as before, also if the climb was cut short.</summary>
    protected override void Enabled()
    {
        if (c is null)
            return;
        peLastFloor.Alive()?.Play();
        if (beforeImgOpen == null)
            SetIconGOPos(next);
        else
            peFloor.Alive()?.Play();
    }

    /// <summary>Marks a floor, counted from 0.</summary>
    public void SetIconGOPos(int floor)
    {
        iconGoTween?.Finish();
        imgOpenTween?.Finish();
        iconGo.Pose.StopMoves();
        iconGo.Pose.Position = new Vector3(270, IconGoPosY(floor), 0);
        iconGo.Alpha = 0;
        iconGoTween = iconGo.FadeTo(1, 0.5f);
        iconGo.Pose.MoveXTo(230, 0.5f);
        beforeImgOpen.Alive()?.FadeTo(0, 0.3f);
        beforeImgOpen = btnFloor[floor].imgOpen;
        imgOpenTween = beforeImgOpen.FadeTo(1, 0.5f);
        Shine(ref peFloor, "eff_dungeon_tower", btnFloor[floor], floor % 5 == 4 ? new Vector3(80, -30, 0) : new Vector3(75, -45, 0));
    }

    static void Shine(ref ParticleEffect? shine, string name, Component at, Vector3 place)
    {
        if (shine != null)
            ObjectFactory.DeactiveParticleEffect(shine, true);
        shine = ObjectFactory.PlayOn(at.Object, name, 10, place);
    }
}

/// <summary>A floor of the tower with the stars that were won there. Those that are closed can be looked at as well.</summary>
public sealed class BtnHardShipSelectFloor : Component
{
    [FromLayout] public Picture bg, imgOpen;
    [FromLayout] public Picture[] imgClearStar;
    [FromLayout] public Label labelFloor;

    public int floorId { get; private set; }

    internal void Init(int floor, int depth)
    {
        bg.Image = floor == 0 ? "tower-gate" : floor % 5 == 4 ? "tower-balcony" : "tower-floor";
        bg.Get<AsDrawn>()!.Fit();
        foreach (Widget part in Object.AllBelow<Widget>(alsoHidden: true))
            part.Depth += depth;
    }

    public void Load(int floorId)
    {
        this.floorId = floorId;
        imgOpen.Alpha = 0;
        labelFloor.Text = $"{(floorId - 1) % HardShipTowerManager.LVL_MAX_FLOOR + 1}";
        int stars = UserInfo.Instance.DicUserHTInfo.GetValueOrDefault(floorId)?.ClearStarCnt ?? 0;
        for (int i = 0; i < imgClearStar.Length; i++)
            imgClearStar[i].Image = i < stars ? "icon-star" : "icon-star-empty";
        bg.Colour = HardShipTowerUISet.IsOpen(floorId) ? Colour.White : new Colour(0.55f, 0.5f, 0.6f, 1);
    }

    protected override void Clicked()
    {
        if (HardShipTowerManager.Instance.GetTower(floorId) is not { } row)
            return;
        SoundManager.PlayUi("se_button");
        Object.GetAbove<HardShipTowerBG>()!.SetIconGOPos(row.Floor() - 1);
        Object.GetAbove<HardShipTowerUISet>()!.LoadFloorInfo(row);
    }
}
