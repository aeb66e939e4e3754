namespace Cairnwake.Game;

/// <summary>The tower itself: thirty floors and a crown. It comes near when it is shown, and then the player's eye climbs to the next floor.</summary>
public sealed class HardShipTowerBG : Component
{
    const int Floors = HardShipTowerManager.LVL_MAX_FLOOR, CrownRise = 206;
    const float Near = 1.4f, LandNear = 1.15f, Opening = 0.8f, Travelled = 410;

    [FromLayout] public ScrollArea svFloor;
    [FromLayout] public SceneObject layoutFloor;
    [FromLayout] public Picture imgLastFloor, iconGo, transLayoutBG;

    readonly BtnHardShipSelectFloor[] btnFloor = new BtnHardShipSelectFloor[Floors];
    ParticleEffect? peLastFloor, peFloor;
    Picture? beforeImgOpen;
    Routine? c;

    /// <summary>Where a floor stands, counted from 0. Every fifth has a balcony and is higher.</summary>
    public static int FloorY(int floor) => floor switch
    {
        0 => -215,
        1 => 5,
        _ => FloorY(floor - 1) + (floor % 5 == 4 ? 223 : floor % 5 == 0 ? 212 : 210),
    };

    public static int Height => FloorY(Floors - 1) + CrownRise;

    /// <summary>How far the tower moves down for a floor to be seen, counted from 0, and for how many seconds.</summary>
    public static (int Way, float Seconds) Climb(int floor)
    {
        int way = floor switch { 0 => 0, 1 => -33, _ => Math.Max(-28 - FloorY(floor), -Height) };
        return (way, -way / (Height + Travelled) + (floor <= 4 ? 0.1f * floor : 0));
    }

    public static int MarkerY(int floor) => floor < 1 ? -260 : -40 + 2 * (floor / 5) + 213 * (floor - 1);

    protected override void Created()
    {
        for (int i = 0; i < Floors; i++)
        {
            BtnHardShipSelectFloor floor = btnFloor[i] = UIManager.Make<BtnHardShipSelectFloor>("Dungeon", "btn_select_floor");
            floor.Object.SetParent(layoutFloor, false);
            floor.Pose.Position = new Vector3(0, FloorY(i), 0);
            floor.Init(i, 1000 - 4 * i);
        }
        imgLastFloor.Pose.Position = new Vector3(0, Height, 0);
        svFloor.Moved += Follow;
    }

    /// <summary>What lies behind the tower moves as well, but less.</summary>
    void Follow() => transLayoutBG.Pose.Y = 120 - 240 * (1 - svFloor.Amount.Y);

    public void AnimationTower(int level, int floorId)
    {
        c?.Stop();
        for (int i = 0; i < Floors; i++)
            btnFloor[i].Load((level - 1) * Floors + i + 1);
        Shine(ref peLastFloor, UserInfo.Instance.DicUserHTInfo.ContainsKey(level * Floors) ? "eff_dungeon_tower_top" : "", imgLastFloor, new Vector3(8, 0, 0));
        Shine(ref peFloor, "", this, default);
        iconGo.Alpha = 0;
        layoutFloor.Pose.StopMoves();
        layoutFloor.Pose.Scale = new Vector3(Near, Near, 1);
        transLayoutBG.Pose.StopMoves();
        transLayoutBG.Pose.Scale = new Vector3(LandNear, LandNear, 1);
        svFloor.Reset();
        c = Run(Open((floorId - 1) % Floors));
    }

    Steps Open(int floor)
    {
        svFloor.CanDrag = false;
        layoutFloor.Pose.ScaleTo(1, Opening);
        transLayoutBG.Pose.ScaleTo(1, Opening);
        yield return Wait.Game(Opening);
        svFloor.Refresh();
        (int way, float seconds) = Climb(floor);
        for (float passed = 0; passed < seconds;)
        {
            float step = Math.Min(World.Clock.Delta, seconds - passed);
            passed += step;
            svFloor.Move(new Vector2(0, step / seconds * way));
            yield return Wait.Frame;
        }
        svFloor.Move(svFloor.Overshoot);
        svFloor.CanDrag = true;
        SetIconGOPos(floor);
    }

    /// <summary>Marks a floor, counted from 0.</summary>
    public void SetIconGOPos(int floor)
    {
        iconGo.Pose.StopMoves();
        iconGo.Pose.Position = new Vector3(230, MarkerY(floor), 0);
        iconGo.Alpha = 0;
        iconGo.FadeTo(1, 0.5f);
        iconGo.Pose.MoveXTo(190, 0.5f);
        beforeImgOpen.Alive()?.FadeTo(0, 0.3f);
        beforeImgOpen = btnFloor[floor].imgOpen;
        beforeImgOpen.FadeTo(1, 0.5f);
        Shine(ref peFloor, "eff_dungeon_tower", btnFloor[floor], new Vector3(0, 40, 0));
    }

    static void Shine(ref ParticleEffect? shine, string name, Component at, Vector3 place)
    {
        if (shine != null)
            ObjectFactory.DeactiveParticleEffect(shine, true);
        shine = name.Length == 0 ? null : ObjectFactory.ActiveLoopParticleEffect("UIEffect", name, false);
        if (shine == null)
            return;
        shine.Object.Parent = at.Object;
        shine.Position = place;
        shine.SetSortOrder(10);
        shine.Play();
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
