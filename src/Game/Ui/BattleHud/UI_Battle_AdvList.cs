namespace Cairnwake.Game;

/// <summary>
/// Who acts in this turn, a face for each, the acting one above. It follows the order however that changes, once a frame at
/// the most. A tap on a face shows who that is.
/// </summary>
public sealed class UI_Battle_AdvList : Component
{
    const float FACE_TERM = 75, Hidden = 200, SlideTime = 0.2f, SpinTime = 0.3f;

    // The one who acts is larger than those who wait, and needs so much more room.
    const float ActingScale = 1.2f, MoreRoom = 12;
    const int RopeEnds = 22;

    static readonly Vector3 START_FACE_POS = new(0, 185, 0);

    /// <summary>The rope on which they hang. It ends below the last one.</summary>
    [FromLayout] public Picture PVPBG;
    [FromLayout] public ScrollArea panelFace;

    /// <summary>Points to the one who acts.</summary>
    [FromLayout] internal Picture iconNow;

    /// <summary>All of the list.</summary>
    [FromLayout] public TouchBox Collider;

    CGameObjectPool<UI_Battle_PVPFace> m_PVPFacePool = null!;

    /// <summary>In which as many faces are seen as there is room for.</summary>
    Area window;

    // It waits beyond the edge of the screen for the first turn of the round.
    bool m_Flag = true;
    bool isStale;

    /// <summary>From above.</summary>
    public List<UI_Battle_PVPFace> m_PVPFaceList { get; } = [];

    public static Vector3 GetEndPos => new(-ScreenManager.Instance.GetAddWidth(), 0, 1100);
    public static Vector3 GetStartPos => GetEndPos - new Vector3(Hidden, 0, 0);

    static Vector3 Place(int slot) => START_FACE_POS - new Vector3(0, slot * FACE_TERM + (slot > 0 ? MoreRoom : 0), 0);

    protected override void Created()
    {
        window = panelFace.Get<Panel>()!.Clip!.Value;
        m_PVPFacePool = new(10, MakeFace, PutAway, TakeOut);
    }

    UI_Battle_PVPFace MakeFace()
    {
        UI_Battle_PVPFace face = UIManager.Make<UI_Battle_PVPFace>("MainMenu", "ui_pvp_face");
        face.Object.SetParent(panelFace.Object, false);
        return face;
    }

    static bool PutAway(UI_Battle_PVPFace face)
    {
        face.Release();
        return face.Object.Active = false;
    }

    static bool TakeOut(UI_Battle_PVPFace face) => face.Object.Active = true;

    /// <summary>A round begins.</summary>
    public void Init()
    {
        PosInit();
        m_Flag = true;
        panelFace.CanDrag = !PlayManager.Instance.IsFirstBattle;
    }

    public void PosInit() => Pose.Position = GetStartPos;

    /// <summary>Shown again in the midst of a round, it comes back at once.</summary>
    protected override void Enabled()
    {
        if (m_Flag)
            return;
        SlideIn();
        isStale = true;
    }

    void SlideIn() => Pose.MoveXTo(GetEndPos.X, SlideTime);

    // ---- following the order

    /// <summary>A turn begins: everybody turns round once.</summary>
    public void Setting()
    {
        if (!Object.Active)
            return;
        if (m_Flag)
            SlideIn();
        m_Flag = isStale = false;
        ReleaseFaces();
        foreach (BattleObject unit in Order())
            Add(unit);
        MarkActing();
        ScrollToStart();
    }

    /// <summary>Somebody has acted, died, come, or become faster.</summary>
    public void Refresh() => isStale = !m_Flag;

    protected override void EachFrame()
    {
        if (!isStale)
            return;
        isStale = false;
        List<BattleObject> order = Order();
        if (order.SequenceEqual(m_PVPFaceList.Select(face => face.BattleObject)))
        {
            MarkActing();
            return;
        }
        List<UI_Battle_PVPFace> before = [.. m_PVPFaceList];
        m_PVPFaceList.Clear();
        foreach (BattleObject unit in order)
        {
            if (before.Find(face => face.IsSameObject(unit)).Alive() is not { } known)
            {
                Add(unit);
                continue;
            }
            before.Remove(known);
            known.MoveTo(Place(m_PVPFaceList.Count));
            m_PVPFaceList.Add(known);
        }
        foreach (UI_Battle_PVPFace gone in before)
            m_PVPFacePool.push(gone);
        MarkActing();
        ScrollToStart();
    }

    void MarkActing()
    {
        BattleObject? acting = TurnManager.Instance.CurrentTurnObject;
        iconNow.Object.Active = acting != null && GetFace(0).Alive()?.IsSameObject(acting) == true;
        foreach (UI_Battle_PVPFace face in m_PVPFaceList)
            face.Pose.ScaleTo(face.IsSameObject(acting) ? ActingScale : 1, SlideTime);
    }

    /// <summary>The acting one first, and then whoever is still to act. Monsters that have seen nobody yet don't.</summary>
    static List<BattleObject> Order()
    {
        TurnManager turns = TurnManager.Instance;
        BattleObject? acting = turns.CurrentTurnObject.Alive();
        IEnumerable<BattleObject> next = turns.CurrentPhaseList(turns.CurrentTurnCount).Where(unit => unit != acting);
        return [.. (acting == null ? next : next.Prepend(acting)).Where(unit => unit != null && unit is not BattleCharacter { AIMachine.IsSearching: true })];
    }

    void Add(BattleObject unit)
    {
        UI_Battle_PVPFace face = m_PVPFacePool.pop()!;
        face.Init(unit);
        face.Pose.StopMoves();
        face.Pose.Position = Place(m_PVPFaceList.Count);
        face.Pose.TurnTo(new Vector3(0, 360, 0), SpinTime, Curve.Linear);
        m_PVPFaceList.Add(face);
    }

    /// <summary>The window on the faces, and the rope, end below the last one; from there on touches are meant for the map.</summary>
    void ScrollToStart()
    {
        const float Room = FACE_TERM / 2;
        float lowest = Place(m_PVPFaceList.Count - 1).Y - Room;
        int last = Math.Min(m_PVPFaceList.Count - 1, (int)((Place(1).Y - Room - window.Y) / FACE_TERM) + 1); // of those that are seen whole
        float shown = window.Top - Place(last).Y + Room;
        panelFace.Get<Panel>()!.Clip = window with { Y = window.Top - shown, Height = shown };
        panelFace.Content = new Area(-Room, lowest, FACE_TERM, START_FACE_POS.Y + Room + MoreRoom - lowest);
        panelFace.Reset();
        PVPBG.Height = (int)shown + RopeEnds;
    }

    public UI_Battle_PVPFace? GetFace(int index) => m_PVPFaceList.ElementAtOrDefault(index);

    public void ReleaseFaces()
    {
        foreach (UI_Battle_PVPFace face in m_PVPFaceList)
            m_PVPFacePool.push(face);
        m_PVPFaceList.Clear();
    }
}

/// <summary>The face of somebody who is still to act, with his health.</summary>
public sealed class UI_Battle_PVPFace : Component
{
    const string FACE_ALLY_BG = "arena_ally_face_bg", FACE_ENEMY_BG = "arena_enemy_face_bg", HP_ALLY = "Base_Slider_Green", HP_ENEMY = "Base_Slider_Red";

    [FromLayout] public Picture BG, FaceSprite, HPSprite;

    /// <summary>The frame's edge, over the portrait.</summary>
    [FromLayout] internal Picture edge;
    [FromLayout] public Bar HPSlider;
    [FromLayout] public TouchBox Collider;

    BattleObject? m_Owner;

    public BattleObject? BattleObject => m_Owner;

    public void Init(BattleObject? owner)
    {
        m_Owner = owner;
        if (owner != null)
        {
            bool isAlly = owner.Group == BattleObject.PLAYER_GROUP;
            (BG.Image, HPSprite.Image) = isAlly ? (FACE_ALLY_BG, HP_ALLY) : (FACE_ENEMY_BG, HP_ENEMY);
            edge.Image = isAlly ? "FrameChar_02" : "FrameChar_01";
            FaceSprite.Image = owner.GetSkinName();
            FaceSprite.FlipX = !isAlly; // both sides look at each other, as on the map
        }
        Collider.On = !PlayManager.Instance.IsFirstBattle;
        Pose.Angles = default;
        EachFrame();
    }

    public void Release() => m_Owner = null;

    public bool IsSameObject(BattleObject? battleObj) => battleObj != null && battleObj == m_Owner;

    public bool IsDead() => m_Owner == null || !m_Owner.IsAlive();

    public void MoveTo(Vector3 place) => Pose.MoveTo(place, 0.1f);

    protected override void EachFrame() => HPSlider.Value = IsDead() ? 0 : Gauges.Seen(m_Owner!.Status.CurrentHP, m_Owner.Status.MaxHP);

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (PlayManager.Instance.EndBattle || TurnManager.Instance.CurrentTurnObject.Alive() is not { } acting
            || !acting.IsAlive() || !acting.IsPlayerside(true, true) || !acting.IsControllable()
            || IsDead() || !m_Owner!.IsShowableDetailInfo())
            return;
        switch (acting.StateMachine.CurrentState)
        {
            case StateTurn turn:
                BattleCamera.JumpTo(m_Owner.CameraFocus);
                if (acting.m_Skel.CurrentAniName != acting.DefaultIdleAniName)
                    acting.SetAnimation(acting.DefaultIdleAniName, true);
                turn.CancelMove(false);
                turn.SettingSimpleInfo(m_Owner.CurrentTile, true);
                break;
            case StateDetail when UIManager.Instance.UICamPanel.Alive() is { } hud && hud.IsCharacterDetailInfoActive() && hud.CharacterDetailInfo.Owner == m_Owner:
                acting.ChangeState(StateBase.eSTATE.eTURN);
                break;
            case StateDetail detail:
                detail.SettingDetailInfo(m_Owner);
                break;
        }
    }
}
