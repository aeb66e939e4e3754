using static Utils.eBUFF;
using static Utils.eSTATUS_EFFECT;

namespace Cairnwake.Game;

/// <summary>Poison, sleep, fear and the like, as it lies on one battle object.</summary>
public sealed class StatusEffect
{
    /// <summary>A stat that it lowers by one of the values of its row: by as many points, or by as many percent.</summary>
    readonly record struct Loss(eBUFF Stat, int Value = 0, bool Percent = true);

    /// <summary>How one kind looks, sounds and weakens. The names of its first burst follow from that of its loop.</summary>
    sealed record Kind(string Effect = "", string Sound = "", string Icon = "", params Loss[] Losses)
    {
        public string PreSound { get; init; } = "se_statuseffect";
        public ParticleEffect.eATTACHMENT_PART Place { get; init; } = ParticleEffect.eATTACHMENT_PART.eHEAD;
        public ParticleEffect.eATTACHMENT_PART PrePlace { get; init; } = ParticleEffect.eATTACHMENT_PART.eROOT;
    }

    static readonly Loss[] Everything =
        [new(eDAMAGE), new(eARMOR), new(eACCURACY), new(eDODGE), new(ePIERCE), new(eBLOCK), new(eSPEED), new(eCRITICAL), new(eCRITICAL_DAMAGE), new(eAP)];

    static readonly Kind Unseen = new();

    static readonly Dictionary<eSTATUS_EFFECT, Kind> Kinds = new()
    {
        [eCONFUSE] = new("eff_confuse", "se_confuse", "Diffuse"),
        [eDARKNESS] = new("eff_darkness", "se_darkness", "Blind", new(eACCURACY, 0, false), new(eDODGE, 1, false), new(eBLOCK, 2, false)),
        [ePARALYSIS] = new("eff_paralysis", "se_paralysis", "Paralysis", new(eDODGE, 0, false), new(eSPEED, 1)),
        [eSILENCE] = new("eff_silence", "se_silence", "Silence"),
        [eSLEEP] = new("eff_sleep", "se_sleep", "Sleep"),
        [ePOISON] = new("eff_poison", "se_poison", "Poison"),
        [eINFLUENZA] = new("eff_infection", "se_infection", "infection", Everything),
        [eSTUN] = new("eff_stun", "se_stun", "Stunn") { PreSound = "" },
        [eBURN] = new("eff_burn", "se_burn", "Fire"),
        [eFROSTBITE] = new("eff_frost", "se_frost", "Ice", new Loss(eAP)),
        [eUNDEAD] = new("eff_undead", "se_undead_02", "Undead", Everything) { PreSound = "se_undead", PrePlace = ParticleEffect.eATTACHMENT_PART.eHEAD },
        [eCURSE] = new("eff_curse", "se_curse", "Curse"),
        [eATTRACT] = new("eff_temptation", "se_confuse"),
        [ePROVOKE] = new("eff_provocation", "se_provocation_02", "Provoke") { PreSound = "se_provocation" },
        [eWATER_BOMB] = new("eff_prison_aqua", "se_prison_aqua", "Drown") { PreSound = "se_prison_aqua_activate", Place = ParticleEffect.eATTACHMENT_PART.eROOT },
    };

    StatusEffectInfo row = null!;
    Kind kind = Unseen;

    public StatusEffect(eSTATUS_EFFECT type, BattleObject? caster, BattleObject target)
    {
        (Caster, Target) = (caster, target);
        SetType(type);
    }

    public BattleObject? Caster { get; }
    public BattleObject Target { get; }
    public eSTATUS_EFFECT Type => row.m_eStatusEffectType;
    public int Probability => row.m_Probability;
    public int Turn { get; set; }

    /// <summary>The caster's damage when it was cast.</summary>
    public float DamageValue { get; set; }

    /// <summary>What it changes while it lasts, by <see cref="eBUFF"/>.</summary>
    public BuffValue[] Values { get; } = new BuffValue[(int)eBUFF.eCOUNT];

    // A loop for as long as it lasts, and a burst before that.
    public string EffectName => kind.Effect;
    public string EffectSoundName => kind.Sound;
    public ParticleEffect.eATTACHMENT_PART AttachType => kind.Place;
    public string PreEffectName => kind.Effect.Length == 0 ? "" : kind.Effect + "_activate";
    public string PreEffectSoundName => kind.PreSound;
    public ParticleEffect.eATTACHMENT_PART ActivateAttachType => kind.PrePlace;

    /// <summary>Who listens turns it into another one, or into none, before it takes hold.</summary>
    public void SetType(eSTATUS_EFFECT type)
    {
        row = StatusEffectManager.Instance.GetStatusEffectInfo(type);
        kind = Kinds.GetValueOrDefault(Type, Unseen);
        DamageValue = Caster == null ? 0 : Caster.Status.Damage;
        Turn = row.m_Duration;
        Array.Clear(Values);
        foreach (Loss loss in kind.Losses)
            if (loss.Percent)
                Values[(int)loss.Stat].MultiplyFactor = -row.GetValue(loss.Value);
            else
                Values[(int)loss.Stat].PlusFactor = -row.GetValue(loss.Value);
    }

    public StatusEffect Clone() => (StatusEffect)MemberwiseClone();

    public int GetInfoValue(int index) => row.GetValue(index);

    /// <summary>What it takes at a time, as a part of the caster's damage.</summary>
    public int GetDotDamage(int index) => BattleMath.Round(DamageValue * row.GetValue(index) * 0.01f);

    public bool IsPhysical() => row.IsPhysical();
    public bool IsMagical() => row.IsMagical();

    public string GetTitle() => TextManager.Instance.GetClientText($"CONDITION_{(int)Type}_NAME");

    public string GetDesc()
    {
        string text = TextManager.Instance.GetClientText($"CONDITION_{(int)Type}_DESC");
        for (int i = 0; i < 5; i++)
            text = text.Replace($"{{dd{i + 1}}}", $"{GetDotDamage(i)}");
        return UtilFunc.Plurals(text);
    }

    public string GetIconName() => kind.Icon.Length == 0 ? NoIcon : $"Condition{kind.Icon}_01";

    /// <summary>For who suffers nothing that has one.</summary>
    public const string NoIcon = "ConditionNormal_01";
}
