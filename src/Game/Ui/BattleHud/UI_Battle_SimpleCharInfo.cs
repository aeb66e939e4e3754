/*
 * Keeps a small bar over a battle unit and shows its health, attack attribute, buffs, shield link
 * and turn. Init binds the bar to a unit and Release gives it back; in between EachFrame follows
 * the unit's place, size, health and tile, while buffs, turn glow and chain marks change when
 * their methods are called. The job icon, its background, the shield icon and the turn glow depend
 * on one another, so a change of the shield link also chooses the glow anew. Buff icons come from
 * a shared pool and particle effects from a factory, and both have to be returned.
 */
namespace Cairnwake.Game;

/// <summary>
/// The small bar over a unit's head: its health with what it has just lost, what it strikes with, its buffs, and signs for
/// its turn, its rank and the neighbours that protect it. The depths of its layout are seen from its own place in the draw
/// order, which is that of the unit's tile: the nearer the unit, the nearer its bar.
/// </summary>
public sealed class UI_Battle_SimpleCharInfo : Component, IOverheadBar
{
    const int BUFF_ICON_LINE_COUNT = 3;
    const float IconScale = 1.12f, FadeTime = 0.6f;

    /// <summary>A face lies so far below its own bar, and reaches so far from its middle.</summary>
    const float FaceBelowBar = 54, FaceReach = 15;

    /// <summary>What would hide a face is seen through, and gets there in so many seconds.</summary>
    const float Faint = 0.6f, FaintTime = 0.2f;

    /// <summary>The bar begins behind the icon, and farther behind a champion's frame: less than this wouldn't be seen.</summary>
    const float LeastBesideIcon = 0.11f, LeastBesideFrame = 0.2f;

    static readonly Vector2 BUFF_START_POS = new(37, 23), BUFF_TERM = new(23, 23);
    static readonly Vector3 EFF_SEARCH_POS = new(34, 23, 0);

    /// <summary>Where nobody sees it before it has found its unit.</summary>
    static readonly Vector3 Away = new(99999, 99999, 1);

    [FromLayout] public Picture CurrentHPGauge, CurrentHPGaugeForDirecting, JobIcon, JobBG, ShieldLinkIcon, ChampionFrame, PlusMark;
    /// <summary>The drawn way leads through it, and so strikes harder.</summary>
    [FromLayout] internal Picture ChainMark;
    [FromLayout] public Picture NormalFX, ShieldLinkFX, NoJobIconFX;
    [FromLayout] public SceneObject BuffDebuffParent;
    [FromLayout] Widget ParentObject;

    /// <summary>
    /// Borrowed from the pool; each one leaves through GiveIconBack.
    /// </summary>
    readonly List<Picture> m_BuffDebuffIconList = [];
    (Widget Part, int Depth)[] parts = [];
    Widget icons = null!;
    /// <summary>
    /// The scale of a full gauge as laid out. It is kept because ShowHealth overwrites the gauge's
    /// own scale with a part of it.
    /// </summary>
    Vector3 HPScale;
    ParticleEffect? ShieldLinkEffect, ShieldLinkEffect2, SearchingEffect;
    Routine? IE_FXAni, ShieldLinkIconHandle;
    Tween? tweenAlpha;
    BattleObject? m_Owner;
    Bone? m_HPBone;
    int m_Depth, shownHP, shownMaxHP;
    BattleTile? depthTile;

    protected override void Created()
    {
        HPScale = CurrentHPGauge.Pose.Scale;
        icons = BuffDebuffParent.Get<Widget>()!;
        // Holds the depths of the layout, hidden parts included. They must be read before the
        // first SetDepth, which replaces them with shifted ones.
        parts = [.. Object.AllBelow<Widget>(alsoHidden: true).Select(part => (part, part.Depth))];
    }

    /// <summary>
    /// Null once the panel is gone; then no icon is taken or given back.
    /// </summary>
    static CGameObjectPool<Picture>? Icons => UIManager.Instance.DungeonCamPanel.Alive()?.BuffIconSpritePool;

    // ---- whose it is

    public void Init(BattleObject? owner, bool bRefreshShieldLinkFX)
    {
        // Has to come before Refresh, which reads the owner's icon, buffs and rank from this
        // field.
        m_Owner = owner;
        ChainMark.Object.Active = false;
        Refresh();
        if (bRefreshShieldLinkFX)
        {
            NoJobIconFX.Object.Active = false;
            SetAcitveShieldLinkIcon(false);
            Drop(ref SearchingEffect);
        }
        m_HPBone = null;
        if (owner != null)
        {
            CurrentHPGauge.Image = CurrentHPGaugeForDirecting.Image = owner.Group == BattleObject.PLAYER_GROUP ? "Base_Slider_Green2" : "Base_Slider_Red2";
            m_HPBone = owner.m_Skel.GetBone(GlobalVariable.STR_BONE_HP);
            if (!IsActiveShieldLinkIcon() && PlayManager.Instance.IsOnShieldLink(owner))
                SetAcitveShieldLinkIcon(true);
        }
        // The next EachFrame brings it to its unit; without an owner it stays out of sight.
        Pose.Position = Away;
    }

    /// <summary>Its unit has left the battle.</summary>
    public void Release()
    {
        // The icons go back before the bar does, so that a bar waiting for its next unit holds
        // none.
        while (m_BuffDebuffIconList.Count > 0)
            GiveIconBack();
        UIManager.Instance.DungeonCamPanel.Alive()?.ReleaseCharSimpleInfo(this);
    }

    public bool Active => Object.Active;

    public void SetActive(bool bActive) => Object.Active = bActive;

    /// <summary>
    /// Forgets the health and tile last shown, so the next frame sets gauges and depth anew even if
    /// the unit hasn't changed.
    /// </summary>
    protected override void Enabled()
    {
        (shownHP, shownMaxHP, depthTile) = (0, 0, null);
        Refresh();
        if (m_Owner != null)
            RefreshMyTurnFX(IsMyTurn);
    }

    protected override void Disabled()
    {
        Drop(ref ShieldLinkEffect);
        Drop(ref ShieldLinkEffect2);
        Drop(ref SearchingEffect);
    }

    bool IsMyTurn => m_Owner != null && TurnManager.Instance.CurrentTurnObject == m_Owner;

    // ---- what it tells

    public void Refresh()
    {
        Refresh(PlayManager.Instance.SimpleInfoMode);
        // Must follow the line above, since SettingJobIcon may switch on the icon that is hidden
        // here for the scarecrow.
        RefreshFrame();
    }

    public void Refresh(PlayManager.eSIMPLE_INFO eSimpleLevel)
    {
        SettingJobIcon(m_Owner);
        RefreshBuffDebuff(eSimpleLevel != PlayManager.eSIMPLE_INFO.eLEVEL3);
    }

    void RefreshFrame()
    {
        bool isScarecrow = m_Owner != null && m_Owner.CharacterID == ScarecrowEventManager.Instance.MonId;
        if (isScarecrow)
            JobIcon.Object.Active = JobBG.Object.Active = false;
        ChampionFrame.Object.Active = !isScarecrow && m_Owner != null && (m_Owner.IsChampion() || m_Owner.IsBoss());
        // An active frame implies an owner, which the code below relies on.
        if (!ChampionFrame.Object.Active)
            return;
        (ChampionFrame.Image, ChampionFrame.Width, ChampionFrame.Height, float raised) =
            m_Owner!.CheckMonsterType(eBATTLE_MONSTER_TYPE.eMBOSS) ? ("BossFrame_01", 56, 60, 3f)
            : m_Owner.CheckMonsterType(eBATTLE_MONSTER_TYPE.eBOSS, eBATTLE_MONSTER_TYPE.eGR_BOSS) ? ("BossFrame_02", 58, 64, 6f)
            : ("ChampionFrame_01", 56, 60, 3f);
        ChampionFrame.Pose.Position = new Vector3(0, raised, 0);
    }

    public void SettingJobIcon(BattleObject? owner)
    {
        if (owner == null)
            return;
        string icon = UtilFunc.GetMoveAttrResName(owner.GetAttackAttr());
        JobIcon.Image = icon;
        // An attribute without an icon name hides the icon, which also moves the bar in Follow and
        // changes the turn glow.
        JobIcon.Object.Active = icon.Length > 0;
        JobBG.Object.Active = icon.Length > 0 && !IsActiveShieldLinkIcon();
    }

    /// <summary>Buffs first, then what weakens it. In one line there is room for three, and a plus stands for the others.</summary>
    public void RefreshBuffDebuff(bool bViewOneLine)
    {
        if (m_Owner == null)
            return;
        BuffList buffs = m_Owner.BuffMachine.Buffs, debuffs = m_Owner.BuffMachine.Debuffs;
        int count = buffs.Count + debuffs.Count;
        // With two buffs and three debuffs, one line shows both buffs and the first debuff, and
        // the plus appears.
        int shown = bViewOneLine ? Math.Min(count, BUFF_ICON_LINE_COUNT) : count;
        PlusMark.Object.Active = count > shown;
        while (m_BuffDebuffIconList.Count > shown)
            GiveIconBack();
        // Ends early if the pool gives nothing. The loop below goes by the icons really held, so
        // fewer are shown.
        while (m_BuffDebuffIconList.Count < shown && (Icons?.pop()).Alive() is { } icon)
        {
            icon.Object.SetParent(BuffDebuffParent, false);
            icon.Pose.Scale = new Vector3(IconScale);
            icon.Depth = m_Depth + 75;
            m_BuffDebuffIconList.Add(icon);
        }
        for (int i = 0; i < m_BuffDebuffIconList.Count; i++)
        {
            m_BuffDebuffIconList[i].Image = (i < buffs.Count ? buffs[i] : debuffs[i - buffs.Count]).GetResourceName();
            // Fills rows of three: the fifth icon, i = 4, is in column 1 of row 1, at (37 + 23, 23
            // + 23) = (60, 46).
            m_BuffDebuffIconList[i].Pose.Position = new Vector3(BUFF_START_POS + BUFF_TERM * new Vector2(i % BUFF_ICON_LINE_COUNT, i / BUFF_ICON_LINE_COUNT), 0);
        }
    }

    /// <summary>
    /// Which icon goes doesn't matter while refreshing, as image and place of the remaining ones
    /// are set again afterwards.
    /// </summary>
    void GiveIconBack()
    {
        Icons?.push(m_BuffDebuffIconList[0]);
        m_BuffDebuffIconList.RemoveAt(0);
    }

    // ---- neighbours who protect it

    public bool ShieldLink { get => IsActiveShieldLinkIcon(); set => SetAcitveShieldLinkIcon(value); }

    /// <summary>
    /// Becomes true only when the icon appears, half a second after the link was switched on.
    /// </summary>
    public bool IsActiveShieldLinkIcon() => ShieldLinkIcon.Object.Active;

    public void SetAcitveShieldLinkIcon(bool bActive)
    {
        if (!bActive)
        {
            JobBG.Object.Active = JobIcon.Object.Active;
            ShieldLinkIcon.Object.Active = false;
        }
        // On a hidden bar a link can be taken off but not put on; effects and routines are left to
        // a visible one.
        if (!Object.Active)
            return;
        // Stops an icon that is still waiting to appear, so a link lifted within the half second
        // doesn't show up afterwards.
        ShieldLinkIconHandle?.Stop();
        if (!bActive)
        {
            Drop(ref ShieldLinkEffect);
            Drop(ref ShieldLinkEffect2);
            if (IsMyTurn)
                RefreshMyTurnFX(true);
            return;
        }
        if (Play(ref ShieldLinkEffect, "eff_shieldlink_activate", Object).Alive() is { } here)
            here.SetSortLayer(GlobalVariable.Layer1);
        // This effect belongs at the unit itself, not on the bar, so it gets no parent and is
        // placed at the unit's position.
        if (m_Owner != null && m_Owner.IsAlive() && Play(ref ShieldLinkEffect2, "eff_shieldlink_activate_character", null).Alive() is { } there)
            there.Position = m_Owner.Position;
        ShieldLinkIconHandle = Run(ShowIcon());

        Steps ShowIcon()
        {
            yield return Wait.Game(0.5f);
            ShieldLinkIcon.Object.Active = true;
            JobBG.Object.Active = false;
            // The icon has just changed which glow fits, so a running one is replaced.
            if (IsMyTurn)
                RefreshMyTurnFX(true);
        }
    }

    // ---- its turn

    public void RefreshMyTurnFX(bool bMyTurn)
    {
        // The old pulse and its fade have to end before another glow is chosen, or the hidden one
        // would go on being faded.
        IE_FXAni?.Stop();
        tweenAlpha?.Finish();
        tweenAlpha = null;
        NormalFX.Object.Active = ShieldLinkFX.Object.Active = NoJobIconFX.Object.Active = false;
        if (!Object.Active || !bMyTurn || m_Owner == null)
            return;
        // The shield icon comes before the job icon; the last glow is for a bar that has neither.
        Picture glow = IsActiveShieldLinkIcon() ? ShieldLinkFX : JobIcon.Object.Active ? NormalFX : NoJobIconFX;
        glow.Object.Active = true;
        glow.Alpha = 0;
        IE_FXAni = Run(Pulse());

        Steps Pulse()
        {
            // The target alternates between 1 and 0. Each fade takes 0.6 seconds of a one-second
            // wait, so the glow holds for 0.4 and a full pulse lasts 2.
            for (int to = 1; ; to = 1 - to)
            {
                tweenAlpha = glow.FadeTo(to, FadeTime);
                yield return Wait.Game(1);
            }
        }
    }

    // ---- a path through it

    /// <summary>The acting hero's path leads through its unit: how many it leads through is told once, by each of them.</summary>
    public void SetAcitveChainComboEffect(bool bActive)
    {
        ChainMark.Object.Active = bActive && TurnManager.Instance.CurrentTurnObject.Alive()?.IsChainable(m_Owner) == true;
        if (!bActive || m_Owner == null || TurnManager.Instance.CurrentTurnObject.Alive() is not { MovePath.Count: > 0 } acting)
            return;
        List<BattleObject> friends = [];
        foreach (BattleTile tile in acting.MovePath)
        {
            if (tile.m_BattleObject.Alive() is not { } friend || !acting.IsChainable(friend))
                continue;
            // Each friend counts once, however often the path crosses it. If the owner itself
            // comes up a second time nothing is announced: on a path over A, B, A the bar of A
            // returns here, while that of B shows 2.
            if (!friends.Contains(friend))
                friends.Add(friend);
            else if (friend == m_Owner)
                return;
        }
        if (friends.Count == 0)
            return;
        SkillLooks.PlayBattleES("se_chain_ready");
        if (ObjectFactory.ActiveAutoParticleEffect("DungeonEffect", "eff_chaincombo", false).Alive() is { } ring)
        {
            ring.Position = m_Owner.Position with { Z = 0 };
            ring.Play();
        }
        // A copy for the callback, which thus keeps this unit even if the bar is given another
        // owner.
        BattleObject owner = m_Owner;
        UI_Battle_Damage.Show(owner, number => number.Init(owner, friends.Count));
        owner.SetAnimation(GlobalVariable.STR_ANI_READY1, false);
        owner.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
    }

    // ---- each frame

    protected override void EachFrame()
    {
        if (m_Owner == null)
            return;
        Follow(m_Owner);
        ShowFaces(m_Owner);
        ShowHealth(m_Owner.Status);
        // The depth depends on the tile alone, so it is set only when the unit enters another one.
        if (m_Owner.CurrentTile.Alive() is { } tile && tile != depthTile)
        {
            depthTile = tile;
            // Neighbouring tiles differ by 100, which leaves room for the icons' own 75. On a map
            // 8 wide, tile (3, 1) gives (3 - 1 - 8) * 100 = -600.
            SetDepth((tile.m_Index.x - tile.m_Index.y - BattleMapManager.Instance.BattleTileCount.x) * 100);
        }
        bool searches = m_Owner is BattleCharacter { AIMachine.IsSearching: true };
        // Started once when the search begins; the check for null keeps it from being played again
        // each frame.
        if (searches && SearchingEffect == null)
            Play(ref SearchingEffect, "eff_NPC_site_01", Object, EFF_SEARCH_POS);
        else if (!searches)
            Drop(ref SearchingEffect);
    }

    void Follow(BattleObject owner)
    {
        Vector3 normal = owner.DefaultScale, at = owner.Position, scale = owner.Pose.Scale;
        // Without a job icon the bar stands 9 farther left.
        Pose.Position = new Vector3(at.X - (JobIcon.Object.Active ? 30 : 39), at.Y + HeightOver(owner, m_HPBone), 0);
        // Only a change from the unit's own normal size scales the bar. A unit whose normal scale
        // is 2 has a bar of usual size at 2, and one half as large again at 3. The normal scale
        // must not be 0.
        Pose.Scale = new Vector3(scale.X / normal.X * BattleObject.DEFAULT_SCALE.X, scale.Y / normal.Y * BattleObject.DEFAULT_SCALE.Y, scale.Z);
    }

    /// <summary>Whoever stands behind keeps his face, unless the player wants to see everything.</summary>
    void ShowFaces(BattleObject owner)
    {
        bool mayHide = PlayManager.Instance.SimpleInfoMode == PlayManager.eSIMPLE_INFO.eLEVEL3;
        int count = m_BuffDebuffIconList.Count;
        // The upper edge of the last row: four icons fill two rows, so it lies at 23 + 23 * 1.5 =
        // 57.5.
        float iconsTop = BUFF_START_POS.Y + BUFF_TERM.Y * ((count - 1) / BUFF_ICON_LINE_COUNT + 0.5f);
        Fade(ParentObject, !mayHide && HidesFace(owner, -16, 84, -10, 10));
        Fade(icons, !mayHide && count > 0 && HidesFace(owner, 26, 26 + BUFF_TERM.X * Math.Min(count, BUFF_ICON_LINE_COUNT), 12, iconsTop));

        void Fade(Widget part, bool isFaint)
        {
            // Alpha changes by at most 5 a second of real time, so going from 1 to 0.6 takes about
            // 0.08 seconds, also while the battle clock stands still. The clamp keeps it from
            // overshooting.
            float step = World.Clock.RealDelta / FaintTime;
            part.Alpha += Math.Clamp((isFaint ? Faint : 1) - part.Alpha, -step, step);
        }
    }

    /// <summary>Whether something of the bar, in its own space, lies over the face of somebody behind its unit.</summary>
    bool HidesFace(BattleObject owner, float left, float right, float bottom, float top)
    {
        Vector3 at = Pose.Position;
        foreach (BattleObject unit in TurnManager.Instance.TurnObjectList)
        {
            if (unit == null || unit == owner || !unit.IsAlive())
                continue;
            Vector3 place = unit.Position;
            // A greater Y means farther back, so units level with the owner or before it are
            // passed over. With the bar at X 100 and left at -16, a unit at 68 reaches only to 83
            // and misses the edge at 84.
            if (place.Y <= owner.Position.Y || place.X + FaceReach < at.X + left || place.X - FaceReach > at.X + right)
                continue;
            float face = place.Y + HeightOver(unit) - FaceBelowBar;
            if (face + FaceReach > at.Y + bottom && face - FaceReach < at.Y + top)
                return true;
        }
        return false;
    }

    /// <summary>
    /// Looks the bone up at each call, for units whose bone isn't kept as m_HPBone is. A bone at
    /// height 100 on a unit 1.5 times the usual size gives 150; without a bone the default size of
    /// the skeleton plus 5 is used.
    /// </summary>
    internal static float HeightOver(BattleObject unit) => HeightOver(unit, unit.m_Skel.GetBone(GlobalVariable.STR_BONE_HP));

    /// <summary>The bone's height is that of a unit of the usual size.</summary>
    static float HeightOver(BattleObject unit, Bone? bone) =>
        bone is { } head ? head.Place.Y * unit.DefaultScale.Y / BattleObject.DEFAULT_SCALE.Y : unit.DefaultScale.Y * unit.m_Skel.DefaultSize.Y + 5;

    /// <summary>A gain is there at once; a loss runs out behind the bar.</summary>
    void ShowHealth(BattleStatus status)
    {
        // Health below zero counts as none.
        int hp = Math.Max(0, status.CurrentHP), max = status.MaxHP;
        if (hp == shownHP && max == shownMaxHP)
            return;
        (shownHP, shownMaxHP) = (hp, max);
        float fill = Gauges.Seen(hp, max, ChampionFrame.Object.Active ? LeastBesideFrame : LeastBesideIcon) * HPScale.X;
        CurrentHPGauge.Pose.Scale = new Vector3(fill, HPScale.Y, 1);
        CurrentHPGaugeForDirecting.Pose.ScaleXTo(fill, 1);
    }

    /// <summary>
    /// Adds to the depths kept from the layout, not to the present ones, so repeated calls don't
    /// pile up. The icons aren't among those parts and get their offset here.
    /// </summary>
    public void SetDepth(int depth)
    {
        m_Depth = depth;
        foreach ((Widget part, int own) in parts)
            part.Depth = depth + own;
        foreach (Picture icon in m_BuffDebuffIconList)
            icon.Depth = depth + 75;
    }

    // ---- effects, taken while they are needed

    static ParticleEffect? Play(ref ParticleEffect? effect, string name, SceneObject? on, Vector3 at = default)
    {
        // An effect already held is played again instead of taking a second one. The field is
        // filled through the reference, so Drop can find it later; if the factory gives none, the
        // caller gets null.
        if (effect == null)
            effect = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", name, false);
        if (effect == null)
            return null;
        if (on != null)
        {
            effect.Object.SetParent(on, false);
            effect.Object.SetLayerOfAll(on.Layer);
        }
        effect.Position = at;
        effect.Play();
        return effect;
    }

    static void Drop(ref ParticleEffect? effect)
    {
        // Also reached with null, as on each frame of a unit that isn't searching. Clearing the
        // field makes the next Play take a new effect rather than one already given back.
        ObjectFactory.DeactiveParticleEffect(effect, true);
        effect = null;
    }
}
