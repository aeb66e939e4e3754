using static Utils.eBUFF;

namespace Cairnwake.Game;

/// <summary>
/// A number or a word that rises over somebody in battle. Taken from its pool, prepared by one of the Init methods, and
/// started by the panel when its turn has come; then it goes back by itself. A number brings its target's flinch with it.
/// </summary>
public sealed class UI_Battle_Damage : Component
{
    public enum eTYPE { eDAMAGE, eDAMAGE_STATUS, eBUFF, eNO_TARGET, eCHAIN }

    /// <summary>How a word looks: its colours from head to foot, and its ink.</summary>
    readonly record struct Look(Colour Top, Colour Bottom, Colour Edge);

    internal const float Life = 1.4f;

    const float Rise = 1.2f, Step = 0.15f, High = 140, Low = 20, Overhead = 50;

    /// <summary>How large it begins. Only a critical hit hides for a moment who was struck, and none hides its neighbour.</summary>
    const float Usual = 1.4f, Burst = 2.2f, Crowded = 1.1f;

    /// <summary>Numbers stand beside each other, words a full line from each other.</summary>
    static readonly float[] Aside = [0, 62, -62], Lines = [0, 40, 80, 120];

    /// <summary>How large a number is, by the part of all its target's health that it takes or gives.</summary>
    static readonly (float Part, int Size)[] Sizes = [(0.4f, 56), (0.2f, 47), (0.08f, 39), (0, 32)];

    /// <summary>What is said of several within so many seconds is said by signs.</summary>
    const float Together = 0.4f;

    /// <summary>Numbers of targets that stand no farther apart lie on each other when one is critical. Then both step aside.</summary>
    const float NearAside = 150, NearAbove = 90, StepAside = 31;

    static readonly Colour Ink = Colour.Bytes(60, 30, 10);

    /// <summary>What is next to the letters of a number, within its rim: a critical hit is red, which ink would swallow.</summary>
    static readonly Colour Dark = Colour.Bytes(0x2B, 0x14, 0x20), Pale = Colour.Bytes(0xFF, 0xF8, 0xE4);

    static readonly Look
        Warm = new(Colour.Bytes(255, 246, 124), Colour.Bytes(255, 151, 29), Ink),
        Blue = new(Colour.Bytes(97, 206, 255), Colour.Bytes(65, 70, 255), Colour.Bytes(9, 12, 105)),
        Gold = new(Colour.Bytes(255, 240, 40), Colour.Bytes(210, 150, 10), Ink),
        Neutral = new(Colour.White, Colour.Bytes(180, 180, 180), Ink),
        NoTarget = new(Colour.Bytes(255, 156, 34), Colour.Bytes(255, 17, 9), Ink);

    /// <summary>What the text keys of a rising or falling stat begin with. The others have no word.</summary>
    static readonly Dictionary<eBUFF, string> BUFF_RES_NAME = new()
    {
        [eMAX_HP] = "DMG_FONT_MAX_HP_",
        [eAP] = "DMG_FONT_AP_",
        [eDAMAGE] = "DMG_FONT_DAMAGE_",
        [eARMOR] = "DMG_FONT_ARMOR_",
        [eACCURACY] = "DMG_FONT_ACCURACY_",
        [eCRITICAL] = "DMG_FONT_CRITICAL_",
        [ePIERCE] = "DMG_FONT_PIERCE_",
        [eDODGE] = "DMG_FONT_DODGE_",
        [eSPEED] = "DMG_FONT_SPEED_",
        [eBLOCK] = "DMG_FONT_BLOCK_",
        [eRESIST_ALL] = "DMG_FONT_ALLRES_",
        [eRESIST_STAB] = "DMG_FONT_STAB_",
        [eRESIST_HACK] = "DMG_FONT_HACK_",
        [eRESIST_BLOW] = "DMG_FONT_BLOW_",
        [eRESIST_FIRE] = "DMG_FONT_FIRE_",
        [eRESIST_WATER] = "DMG_FONT_WATER_",
        [eRESIST_WIND] = "DMG_FONT_WIND_",
        [eCRITICAL_DAMAGE] = "DMG_FONT_CRITICAL_DAMAGE_",
        [eCRITICAL_REDUCTION] = "DMG_FONT_CRITICAL_REDUCTION_",
    };

    [FromLayout] public Label DamageLabel, DamageCri, DamageStatus, ChainLabel;
    [FromLayout] public SceneObject DefaultParent, ChainParent;
    [FromLayout] internal Widget StatSign;
    [FromLayout] public Picture StatIcon, StatArrow;

    BattleObject? m_Target;
    DamageInfo? m_DamageInfo;

    /// <summary>A word about a buff rises, and sinks when it tells of something worse.</summary>
    bool m_bBuff;
    eTYPE m_eType;
    eBUFF? stat;
    double toldAt;

    protected override void Created()
    {
        DamageCri.Colour = ColorPalette.CriticalDamageColor;
        Object.SetLayerOfAll((int)eOBJECT_LAYER.eDUNGEON_CAM);
    }

    static string Text(string key) => TextManager.Instance.GetClientText(key);

    /// <summary>Knows the other ones.</summary>
    static DungeonCamPanel Panel => UIManager.Instance.DungeonCamPanel!;

    // ---- preparing it

    /// <summary>What a hit or a heal came to.</summary>
    public bool Init(DamageInfo dmgInfo, float x, float y)
    {
        Prepare(eTYPE.eDAMAGE, dmgInfo.Target, x, y);
        m_DamageInfo = dmgInfo;
        if (dmgInfo.IsDamage() || dmgInfo.IsRestore())
            InitDamage(dmgInfo);
        else if (dmgInfo.IsBlock())
            InitDamageStatus(Text("DMG_FONT_BLOCK"));
        else if (dmgInfo.IsMiss())
            InitDamageStatus(Text("DMG_FONT_MISS"));
        else
            InitDamageStatus(dmgInfo.Type);
        return true;
    }

    /// <summary>A word for a stat that rises or falls; false when it has none.</summary>
    public bool Init(BattleObject target, eBUFF eBuff, bool bBuff)
    {
        Prepare(eTYPE.eBUFF, target, target.Position.X, target.Position.Y);
        if (!BUFF_RES_NAME.TryGetValue(eBuff, out string? key))
            return false;
        (m_bBuff, stat, toldAt) = (bBuff, eBuff, World.Clock.Game);
        ShowWord(Text(key + (bBuff ? "UP" : "DN")), bBuff ? Warm : Blue, 100, Vector3.One);
        if (Panel.Tellers.TryGetValue((eBuff, bBuff), out UI_Battle_Damage? last) && last != null && last.stat == eBuff && last.m_bBuff == bBuff && last.m_Target != target && toldAt - last.toldAt < Together)
        {
            last.ShowSign(eBuff);
            ShowSign(eBuff);
        }
        Panel.Tellers[(eBuff, bBuff)] = this;
        return true;
    }

    /// <summary>In place of the word, which would lie on those of its neighbours.</summary>
    void ShowSign(eBUFF changed)
    {
        DamageStatus.Text = "";
        StatSign.Object.Active = true;
        StatIcon.Image = Buff.IconOf(changed);
        StatArrow.Image = m_bBuff ? "stat-better" : "stat-worse";
    }

    public bool Init(BattleObject target, DamageInfo.eTYPE eDmgInfoType)
    {
        Prepare(eTYPE.eDAMAGE_STATUS, target, target.Position.X, target.Position.Y + Overhead);
        InitDamageStatus(eDmgInfoType);
        return true;
    }

    public bool Init(BattleObject target, string text)
    {
        Prepare(eTYPE.eDAMAGE_STATUS, target, target.Position.X, target.Position.Y + Overhead);
        InitDamageStatus(text);
        return true;
    }

    /// <summary>Nobody stands there whom the skill could reach.</summary>
    public bool Init(BattleTile targetTile, string textKey = "DMG_FONT_NO_TARGET")
    {
        Vector3 place = targetTile.GetEffectPos();
        Prepare(eTYPE.eNO_TARGET, null, place.X, place.Y);
        ShowWord(Text(textKey), NoTarget, 0, Vector3.One);
        DamageStatus.Alpha = 1;
        return true;
    }

    /// <summary>How many the drawn path leads through.</summary>
    public bool Init(BattleObject targetObj, int comboCount)
    {
        Prepare(eTYPE.eCHAIN, null, targetObj.Position.X, targetObj.Position.Y + 100);
        ChainParent.Pose.StopMoves();
        ChainParent.Pose.Scale = Vector3.One;
        ChainLabel.Alpha = 0;
        ChainLabel.Text = $"{comboCount}";
        return true;
    }

    void Prepare(eTYPE type, BattleObject? target, float x, float y)
    {
        (m_eType, m_Target, m_DamageInfo, m_bBuff, stat) = (type, target, null, false, null);
        DefaultParent.Active = type != eTYPE.eCHAIN;
        ChainParent.Active = type == eTYPE.eCHAIN;
        Pose.StopMoves();
        Pose.Position = new Vector3(x, y, 0);
        Object.Active = false;
    }

    void InitDamage(DamageInfo dmgInfo)
    {
        bool heals = dmgInfo.IsRestore(), critical = !heals && dmgInfo.IsCritical();
        DamageLabel.Object.Active = true;
        DamageCri.Object.Active = critical;
        DamageStatus.Object.Active = false;
        DamageLabel.Colour = (heals ? ColorPalette.RestoreDamageColor : critical ? ColorPalette.CriticalDamageColor : Colour.White) with { A = 0 };
        DamageLabel.Outline = critical ? Pale : Dark;
        float part = dmgInfo.Target == null ? 0 : (float)dmgInfo.GetValue() / Math.Max(1, dmgInfo.Target.Status.MaxHP);
        DamageLabel.Size = Array.Find(Sizes, size => part >= size.Part).Size;
        DamageCri.Pose.Y = DamageLabel.Size / 2 + 19;
        DamageLabel.Text = dmgInfo.Type == DamageInfo.eTYPE.eADDED_DAMAGE ? $"+{dmgInfo.GetValue()}" : $"{dmgInfo.GetValue()}";
        Place(DamageLabel, 0, Vector3.One);
    }

    void InitDamageStatus(DamageInfo.eTYPE eDmgInfoType) => InitDamageStatus(eDmgInfoType switch
    {
        DamageInfo.eTYPE.eLINK => Text("DMG_FONT_LINK"),
        DamageInfo.eTYPE.eRESTORE => Text("DMG_FONT_RESTORE"),
        DamageInfo.eTYPE.eINVALID => Text("DMG_FONT_INVALID"),
        _ => "Error",
    });

    /// <summary>Some words move as buffs do. They are known by their text in the player's language.</summary>
    void InitDamageStatus(string txt)
    {
        bool worse = txt == Text("DMG_FONT_RECOVERY_BUFF");
        m_bBuff = txt == Text("DMG_FONT_RECOVERY_STATUS_EFFECT") || txt == Text("DMG_FONT_RECOVERY_DEBUFF") || txt == Text("DMG_FONT_COOLTIME_DN");
        m_eType = m_bBuff || worse ? eTYPE.eBUFF : eTYPE.eDAMAGE_STATUS;
        Look look = m_bBuff ? Warm : worse ? Blue : m_Target != null && m_Target.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_GOLD ? Gold : Neutral;
        ShowWord(txt, look, 50, new Vector3(4, 2, 1)); // wide and flat; it finds its shape when it starts
    }

    void ShowWord(string text, Look look, float height, Vector3 scale)
    {
        DamageLabel.Object.Active = false;
        DamageStatus.Object.Active = true;
        DamageStatus.Text = text;
        StatSign.Object.Active = false;
        DamageStatus.Colour = Colour.White with { A = 0 };
        (DamageStatus.Top, DamageStatus.Bottom, DamageStatus.Outline) = (look.Top, look.Bottom, look.Edge);
        Place(DamageStatus, height, scale);
    }

    static void Place(Label label, float height, Vector3 scale)
    {
        label.Pose.StopMoves();
        (label.Pose.Position, label.Pose.Scale) = (new Vector3(0, height, 0), scale);
    }

    // ---- showing it

    /// <summary>The place is 0 for the first one over somebody; others leave him free for those before.</summary>
    public void StartDamageAni(int place)
    {
        DisplayEffectAndAnimation();
        Object.Active = true;
        Run(StartDamageAni_C(place));
        if (m_Target != null)
            Run(CorrectPos_C(m_Target));
    }

    /// <summary>Each number comes with the blow that it tells of, however many fell at once.</summary>
    void DisplayEffectAndAnimation()
    {
        if (m_DamageInfo is not { } hit || m_Target == null || !hit.IsDamage())
            return;
        if (hit.SeeableEffect)
            Wounds.PlayDamagedEffect(hit);
        if (!m_Target.IsAlive())
            return;
        if (m_Target.CurrentStateType != StateBase.eSTATE.eMOVE && hit.Type != DamageInfo.eTYPE.eDOT_DAMAGE)
            m_Target.SetAnimation(GlobalVariable.STR_ANI_DAMAGE2, false);
        m_Target.Marks.DamagedColor();
    }

    Steps StartDamageAni_C(int place)
    {
        if (m_eType == eTYPE.eNO_TARGET)
        {
            DamageStatus.Pose.MoveYTo(60, 0.5f);
            yield return Wait.Game(0.4f);
            DamageStatus.FadeTo(0, Step);
            yield return Wait.Game(0.8f);
            ReleaseResources();
            yield break;
        }
        Label label = m_eType switch { eTYPE.eDAMAGE => DamageLabel, eTYPE.eCHAIN => ChainLabel, _ => DamageStatus };
        Pose grows = m_eType == eTYPE.eCHAIN ? ChainParent.Pose : label.Pose;
        if (m_eType == eTYPE.eCHAIN)
        {
            Pose.MoveYTo(Pose.Y + 40, Rise);
        }
        else if (m_eType == eTYPE.eDAMAGE)
        {
            label.Pose.X = Aside[place % Aside.Length];
            label.Pose.MoveYTo(High, Rise);
        }
        else
        {
            float line = Lines[place % Lines.Length];
            label.Pose.MoveYTo(m_eType == eTYPE.eBUFF && !m_bBuff ? Low + line : High - line, Rise);
        }
        bool isCrowded = m_eType == eTYPE.eDAMAGE && MakeRoom();
        label.FadeTo(1, Step, label == DamageStatus ? Curve.CubicIn : Curve.QuadOut); // a word is seen when it has found its shape
        grows.ScaleTo(isCrowded ? Crowded : IsCritical ? Burst : Usual, Step);
        yield return Wait.Game(Step);
        grows.ScaleTo(0.83f, Step);
        yield return Wait.Game(Step);
        grows.ScaleTo(1, Step);
        yield return Wait.Game(Life - 2 * Step);
        ReleaseResources();
    }

    bool IsCritical => m_DamageInfo?.IsCritical() == true;

    /// <summary>Whether there are numbers beside this one, which give way as it does and burst no more.</summary>
    bool MakeRoom()
    {
        double now = World.Clock.Game;
        Panel.Begun.RemoveAll(number => number == null || number == this || number.m_Target == null || now - number.toldAt >= Together);
        bool isCrowded = false;
        foreach (UI_Battle_Damage other in Panel.Begun)
        {
            Vector3 apart = m_Target == null || m_Target == other.m_Target ? new Vector3(float.MaxValue) : m_Target.Position - other.m_Target!.Position;
            if (!IsCritical && !other.IsCritical || Math.Abs(apart.X) > NearAside || Math.Abs(apart.Y) > NearAbove)
                continue;
            isCrowded = true;
            float aside = apart.X < 0 ? -StepAside : StepAside;
            DamageLabel.Pose.X += aside;
            other.DamageLabel.Pose.X -= aside;
            if (now - other.toldAt < Step)
                other.DamageLabel.Pose.ScaleTo(Crowded, Step);
        }
        toldAt = now;
        Panel.Begun.Add(this);
        return isCrowded;
    }

    /// <summary>It goes along with its target, which may be thrown back by the very blow.</summary>
    Steps CorrectPos_C(BattleObject target)
    {
        while (true)
        {
            if (target != null && target.Object.Active)
                Pose.Position = target.Position with { Z = Pose.Z };
            yield return Wait.Frame;
        }
    }

    public void ReleaseResources()
    {
        (m_DamageInfo, m_Target, stat) = (null, null, null);
        ResourceManager.Instance.m_UIBattleDamagePool?.push(this);
    }

    // ---- words that come later

    /// <summary>It comes even if its owner is hidden meanwhile.</summary>
    public static Routine TextDirecting(BattleObject owner, string text, float delay)
    {
        return TurnManager.Instance.Run(Speak());

        Steps Speak()
        {
            if (delay > 0)
                yield return Wait.Game(delay);
            if (owner != null)
                Show(owner, number => number.Init(owner, text));
        }
    }

    /// <summary>Takes one from the pool, and gives it back if there is nothing to say.</summary>
    public static void Show(BattleObject over, Func<UI_Battle_Damage, bool> prepare)
    {
        if (UIManager.Instance.DungeonCamPanel.Alive() is not { } panel || (ResourceManager.Instance.m_UIBattleDamagePool?.pop()).Alive() is not { } number)
            return;
        if (prepare(number))
            panel.AddBattleDamageUI(over, number);
        else
            number.ReleaseResources();
    }

    [Sample]
    void Sample() => DamageLabel.Text = "148";
}
