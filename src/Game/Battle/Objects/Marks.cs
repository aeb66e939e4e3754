/*
 * Keeps what is drawn around one battle object and gives it back when it ends. Effects lie in two
 * tables by place: in one a new effect replaces the old, in the other a single effect is shared
 * and its users are counted. The shadow is a child of the owner, while the mark of a chosen skill
 * is put at a position of its own. Flashes of the bar and the figure are routines on the owner,
 * and a new one stops the one before. DetachAll ends the effects and the mark, but the bar needs
 * ReleaseBar.
 */
using static Cairnwake.Game.BattleObject;

namespace Cairnwake.Game;

/// <summary>What is to be seen on a battle object besides its figure: shadow, effects that hang on it, the bar over its head.</summary>
public sealed class Marks
{
    readonly BattleObject owner;
    readonly Dictionary<ePARTICLE_ATTACHMENT_TYPE, ParticleEffect> attached = [];
    /// <summary>
    /// Users is at least 1 for as long as an entry is here.
    /// </summary>
    readonly Dictionary<ePARTICLE_ATTACHMENT_TYPE, (ParticleEffect Effect, int Users)> counted = [];
    readonly SimpleMesh shadow;
    readonly StandingEffect moveMark = new();
    Routine? barFlash, hitFlash;
    bool enableSimpleInfo;
    string idle = "";

    public Marks(BattleObject owner)
    {
        this.owner = owner;
        shadow = ResourceManager.CreateGameObject<SimpleMesh>("Character shadow");
        // Without the material the shadow has no mesh, but the object exists, so later calls to it
        // still work.
        if (ResourceManager.LoadInternalObject<Material>("Shadow") is { } material)
            shadow.CreateMesh(material, BattleTile.TILE_VERTICES, true, false);
        shadow.Object.Parent = owner.Object;
        // The same depth that TurnShadow gives an owner who looks left.
        shadow.Pose.Position = Vector3.UnitZ;
        shadow.Pose.Scale = new Vector3(BattleMap.TileSize.X, BattleMap.TileSize.Y, 0);
        shadow.Object.Layer = (int)eOBJECT_LAYER.eDUNGEON_CAM;
    }

    public Vector3 DefaultScale { get; set; } = DEFAULT_SCALE;

    /// <summary>The dust that its walk raises.</summary>
    public string StrMoveEffect { get; set; } = "";

    /// <summary>The bar over its head; none in a battle without screens.</summary>
    public IOverheadBar? Bar { get; set; }

    public bool DefaultSimpleInfo { get; set; }

    public eMOVE_MARK MoveMarkEffectType { get; private set; }

    /// <summary>
    /// Never gives an empty name: setting "" brings back the usual idle clip.
    /// </summary>
    public string DefaultIdleAniName { get => idle.Length > 0 ? idle : GlobalVariable.STR_ANI_IDLE1; set => idle = value; }

    /// <summary>Another battle.</summary>
    public void Init()
    {
        // DefaultSimpleInfo becomes false even for an eGR_BOSS, whose EnableSimpleInfo setter
        // ignores the value. The setter also hides a bar that is there.
        DefaultSimpleInfo = EnableSimpleInfo = false;
        DefaultScale = DEFAULT_SCALE;
        StrMoveEffect = "eff_move_dust";
        idle = "";
    }

    /// <summary>A copy of its owner's figure, as he stands there now. Whoever asks gives it back to the spare ones.</summary>
    public SkeletonObject? Likeness()
    {
        SkeletonObject? copy = ResourceManager.Instance.m_SpareSkelPool?.pop();
        if (copy == null)
            return null;
        copy.Init(owner.m_Skel.Figure.Data, true, false);
        copy.SetAnimation(owner.m_Skel.CurrentAniName, false, false);
        copy.TrackTime = owner.m_Skel.TrackTime;
        // A greater Z is farther away, so the copy lies just behind its owner and the two don't
        // share one depth.
        copy.Position = owner.Pose.WorldPosition + new Vector3(0, 0, 0.0001f);
        (copy.Pose.Turn, copy.Pose.Scale) = (owner.Pose.Turn, owner.Pose.Scale);
        return copy;
    }

    public void SetActiveShadow(bool bActive) => shadow.Object.Active = bActive;

    public void SetShadowColor(Colour color) => shadow.SetColor(color);

    /// <summary>Keeps it behind its owner, who is turned about his height.</summary>
    public void TurnShadow(bool right) => shadow.Pose.Z = right ? -1 : 1;

    // ---- the mark of a chosen skill

    public void SetActiveMoveMark(eMOVE_MARK kind, BattleTile? tile, bool bActive)
    {
        if (bActive)
        {
            SetMoveMarkColor(kind, tile);
            return;
        }
        moveMark.Off();
        // Must be reset, since SetMoveMarkColor does nothing for a kind that is already shown;
        // otherwise the same kind couldn't be shown again.
        MoveMarkEffectType = eMOVE_MARK.eNONE;
    }

    public void SetMoveMarkColor(eMOVE_MARK kind, BattleTile? tile)
    {
        // Without a tile the present mark stays as it is. The same kind isn't placed anew either,
        // even on another tile.
        if (kind == MoveMarkEffectType || tile == null)
            return;
        MoveMarkEffectType = kind;
        // The owner's own tile counts first; the given one is used only while he has none.
        List<BattleTile> below = owner.TilesOn(owner.CurrentTile.Alive() ?? tile);
        // The mean of all tiles he covers, so at least one is needed. On four tiles the mark
        // stands in their middle and is enlarged by 2, the root of 4.
        Vector3 middle = below.Aggregate(Vector3.Zero, (sum, one) => sum + one.GetEffectPos()) / below.Count;
        moveMark.Show(kind switch
        {
            eMOVE_MARK.eATK => "eff_skillselect_atk",
            eMOVE_MARK.eCHAIN => "eff_skillselect_buff",
            eMOVE_MARK.eHEAL => "eff_skillselect_heal",
            _ => "eff_skillselect_deactivate",
        }, middle with { Z = owner.Position.Z });
        moveMark.Enlarge(MathF.Sqrt(below.Count));
    }

    // ---- effects that hang on it, one for each place

    public void AttachEffect(ePARTICLE_ATTACHMENT_TYPE place, ParticleEffect? effect)
    {
        if (place == ePARTICLE_ATTACHMENT_TYPE.eNONE || effect == null)
            return;
        // The old effect goes back to its pool first; Add would throw on a place that is still
        // taken.
        DetachEffect(place);
        attached.Add(place, effect);
        effect.Play();
    }

    public bool DetachEffect(ePARTICLE_ATTACHMENT_TYPE place)
    {
        if (!attached.Remove(place, out ParticleEffect? effect))
            return false;
        ObjectFactory.DeactiveParticleEffect(effect, true);
        return true;
    }

    public ParticleEffect? GetAttachedEffect(ePARTICLE_ATTACHMENT_TYPE place) => attached.GetValueOrDefault(place);

    public bool HasCountEffect(ePARTICLE_ATTACHMENT_TYPE place) => counted.ContainsKey(place);

    /// <summary>One effect for several who need it; it goes when the last of them does.</summary>
    public void AttachCountEffect(ePARTICLE_ATTACHMENT_TYPE place, ParticleEffect? effect)
    {
        // Starts with one user and, unlike AttachEffect, doesn't play the effect. If the place is
        // taken, neither its effect nor its count changes; further users are added by
        // AddCountEffect.
        if (place != ePARTICLE_ATTACHMENT_TYPE.eNONE && effect != null)
            counted.TryAdd(place, (effect, 1));
    }

    public void AddCountEffect(ePARTICLE_ATTACHMENT_TYPE place)
    {
        if (counted.TryGetValue(place, out (ParticleEffect Effect, int Users) shared))
            counted[place] = (shared.Effect, shared.Users + 1);
    }

    public bool DetachCountEffect(ePARTICLE_ATTACHMENT_TYPE place, bool bDontCheck)
    {
        if (!counted.TryGetValue(place, out (ParticleEffect Effect, int Users) shared))
            return false;
        // With three users the first two calls only lower the count to 2 and 1 and return false;
        // the third removes the effect and returns true. With bDontCheck the first call removes
        // it.
        if (!bDontCheck && shared.Users > 1)
        {
            counted[place] = (shared.Effect, shared.Users - 1);
            return false;
        }
        counted.Remove(place);
        ObjectFactory.DeactiveParticleEffect(shared.Effect, true);
        return true;
    }

    public void DetachAll()
    {
        // The keys are copied, because the loop removes entries from the table it walks through.
        foreach (ePARTICLE_ATTACHMENT_TYPE place in attached.Keys.ToArray())
            DetachEffect(place);
        foreach (ePARTICLE_ATTACHMENT_TYPE place in counted.Keys.ToArray())
            DetachCountEffect(place, true);
        SetActiveMoveMark(eMOVE_MARK.eNONE, null, false);
    }

    // ---- the bar over its head

    public void ReleaseBar()
    {
        Bar?.Release();
        Bar = null;
    }

    public bool EnableSimpleInfo
    {
        get => enableSimpleInfo;
        set
        {
            // The bar of an eGR_BOSS isn't switched here, and the former value stays.
            if (owner.CheckMonsterType(eBATTLE_MONSTER_TYPE.eGR_BOSS))
                return;
            enableSimpleInfo = value;
            Bar?.SetActive(value);
            if (value)
                Bar?.Init(owner, true);
        }
    }

    /// <summary>Shows a hidden bar for a moment, as its owner's health has changed.</summary>
    public void FlashBar()
    {
        // Goes on only with a bar that exists and is hidden, so a hit during a flash doesn't
        // prolong it.
        if (Bar is not { Active: false } || owner.CheckMonsterType(eBATTLE_MONSTER_TYPE.eGR_BOSS))
            return;
        // Matters when something else hid the bar during a flash: an old routine with one second
        // left would hide the new flash after that second.
        barFlash?.Stop();
        barFlash = owner.Run(Flash());

        Steps Flash()
        {
            Bar.SetActive(true);
            Bar.Init(owner, false);
            yield return Wait.Game(2);
            // The bar may have become wanted during the two seconds, and then it stays, unless its
            // owner is walking.
            if (HidesBar || owner.CurrentStateType == StateBase.eSTATE.eMOVE)
                Bar.SetActive(false);
        }
    }

    /// <summary>The player sees only the bars that he needs just now, and this one isn't always needed.</summary>
    public bool HidesBar => !DefaultSimpleInfo && PlayManager.Instance.SimpleInfoMode == PlayManager.eSIMPLE_INFO.eLEVEL1;

    public static void OnOffAllHPBar(bool bOnOff)
    {
        foreach (BattleObject unit in TurnManager.Instance.TurnObjectList)
        {
            if (unit == null || unit.UI_SimpleCharInfo is not { } bar)
                continue;
            // Above eLEVEL1 every bar is switched on, at eLEVEL1 only those with EnableSimpleInfo.
            // The bar is set directly, so that property keeps its value for the next time.
            bool on = bOnOff && (PlayManager.Instance.SimpleInfoMode > PlayManager.eSIMPLE_INFO.eLEVEL1 || unit.EnableSimpleInfo);
            bar.SetActive(on);
            if (on)
                bar.Init(unit, false);
        }
    }

    // ---- being hit

    /// <summary>White for a moment.</summary>
    public void DamagedColor()
    {
        // A second hit starts the white anew; the old routine would otherwise fade it too early.
        hitFlash?.Stop();
        hitFlash = owner.Run(Flash());

        Steps Flash()
        {
            Colour white = new(1, 1, 1, 0);
            owner.m_Skel.SetAdditiveColor(white);
            yield return Wait.Game(0.2f);
            SineEase ease = new();
            ease.SetUp(white, Colour.Clear, 0.03f, eEASE_SETUP.eEASE_SETUP_IN_OUT);
            // The ease hands its colour to the figure as it runs, from white to clear in 0.03
            // seconds after 0.2 of full white.
            yield return owner.Run(ease.Play(() => owner.m_Skel.SetAdditiveColor(ease.ValueColour)));
        }
    }
}
