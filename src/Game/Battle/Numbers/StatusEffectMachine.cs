using static Utils.eSTATUS_EFFECT;

namespace Cairnwake.Game;

/// <summary>The one status effect that a battle object can suffer at a time: whether it takes hold, what it does, and when it ends.</summary>
public sealed class StatusEffectMachine(BattleObject owner)
{
    const string WATER_BOMB_AREA = "s_square1";
    const int WetTurns = 2;

    // Red for fire, purple for all else that eats away.
    static readonly Colour Burning = new(1, 0, 0), Eating = new(0.54f, 0, 0.54f);

    readonly StatusEffectLooks looks = new(owner);

    public StatusEffect? CurrentStatusEffect { get; private set; }

    public bool HasStatusEffect() => CurrentStatusEffect is not null;
    public bool HasStatusEffect(eSTATUS_EFFECT type) => CurrentStatusEffect?.Type == type;
    public bool IsPhysical() => CurrentStatusEffect?.IsPhysical() ?? false;
    public bool IsMagical() => CurrentStatusEffect?.IsMagical() ?? false;
    public string GetIconName() => CurrentStatusEffect?.GetIconName() ?? StatusEffect.NoIcon;

    // ---- coming

    /// <summary>Tries to afflict the owner. The names are those of a burst of its own, in place of that of the kind.</summary>
    public void AddStatusEffect(BattleObject? caster, eSTATUS_EFFECT type, int percent, bool usePreEffect = true, string preEffectName = "", string preSoundName = "")
    {
        if (!owner.IsAddableStatusEffect())
            return;
        // Who strikes many in passing would else drown in words.
        bool inPassing = caster != null && caster.MyTurn && caster.CurrentStateType == StateBase.eSTATE.eMOVE;
        if (owner.IsBoss() && type is not (ePOISON or eBURN))
        {
            if (!inPassing)
                EffectIMMUNITY();
            return;
        }
        if (HasResist(type) || owner.BuffMachine.HasProhibitStatusEffect())
        {
            EffectIMMUNITY();
            return;
        }
        if (caster != null)
        {
            percent += caster.Status.StatusEffectChance - owner.Status.StatusEffectResPer;
            owner.Notice(caster);
        }
        StatusEffect effect = new(type, caster, owner);
        SituationArgs args = new() { StatusEffect = effect };
        Tell(eSITUATION.eADD_SE_ACTIVATE, args);
        if (effect.Type == eNONE)
            return;
        ParticleEffect? burst = usePreEffect ? looks.Burst(effect, preEffectName, preSoundName) : null;
        if (owner == null)
            return;
        if (!UtilFunc.InPercent(percent, 100))
        {
            if (!inPassing)
                owner.Say("DMG_FONT_MISS");
            return;
        }
        Tell(eSITUATION.eADD_SE_BEFORE, args);
        if (effect.Type != eNONE)
        {
            ReleaseStatusEffect();
            Take(effect, burst);
            PlayManager.Instance.Hud.RefreshOrder();
        }
        Tell(eSITUATION.eADD_SE_AFTER, args);
        HistoryManager.Instance.AddHistory(owner, effect);
    }

    /// <summary>Puts one in place as it was in the round before.</summary>
    public void ForcedSettingStatusEffect(eSTATUS_EFFECT type, int turns, float damageValue)
    {
        Release();
        Take(new StatusEffect(type, null, owner) { Turn = turns, DamageValue = damageValue }, null);
    }

    void Take(StatusEffect effect, ParticleEffect? burst)
    {
        CurrentStatusEffect = effect;
        looks.Start(effect, burst);
        owner.UpdateStatus();
    }

    public bool HasResist(eSTATUS_EFFECT type) => owner.Status.StatusEffectResist[(int)type];

    public void EffectIMMUNITY()
    {
        owner.Say("DMG_FONT_IMMUNITY");
        BuffLanding.Flash(owner, "eff_immune", "se_firegun");
    }

    // ---- going

    /// <summary>Drops it without a word.</summary>
    public void Release()
    {
        CurrentStatusEffect = null;
        looks.Stop();
    }

    public void ReleaseStatusEffect()
    {
        if (CurrentStatusEffect is not { } effect)
            return;
        SituationArgs args = new() { StatusEffect = effect };
        Tell(eSITUATION.eREMOVE_SE_BEFORE, args);
        if (effect.Type == eWATER_BOMB)
            looks.ShowBrokenBomb();
        Release();
        owner.UpdateStatus();
        Tell(eSITUATION.eREMOVE_SE_AFTER, args);
    }

    /// <summary>Cures the owner. The word for it is shown even when there was nothing to cure.</summary>
    public void RecoveryStatusEffects(bool withEffect)
    {
        if (withEffect)
            owner.Say("DMG_FONT_RECOVERY_STATUS_EFFECT");
        RecoveryStatusEffects(withEffect ? "eff_heal_02" : "", withEffect ? "se_heal_02" : "");
    }

    public void RecoveryStatusEffects(string effectName, string soundName)
    {
        BuffLanding.Flash(owner, effectName, soundName);
        ReleaseStatusEffect();
    }

    void Tell(eSITUATION situation, SituationArgs args) => PlayManager.Instance.UpdateSituation(situation, owner, args);

    // ---- the owner's turns

    /// <summary>Its owner's turn is over. A curse counts on until it kills.</summary>
    public void NextTurn(bool refreshUI)
    {
        if (CurrentStatusEffect is not { } effect)
            return;
        effect.Turn--;
        if (effect.Type == eCURSE)
            looks.ShowTurns(effect);
        else if (effect.Turn < 1)
            ReleaseStatusEffect();
    }

    /// <summary>Its owner's turn begins: true when it hurt.</summary>
    public bool ApplyStatusEffect()
    {
        if (CurrentStatusEffect is not { Type: ePOISON or eWATER_BOMB or eBURN } effect)
            return false;
        Colour colour = effect.Type == eBURN ? Burning : Eating;
        new DOTInfo(effect.Caster.Alive(), owner, colour.R, colour.G, colour.B, colour.A, effect.GetDotDamage(0), false, BattleAttribute.eTYPE.eNONE)
        {
            SoundEffectName = effect.EffectSoundName,
        }.Apply();
        return true;
    }

    public bool WillDie() => CurrentStatusEffect is { Type: eCURSE, Turn: < 0 };

    /// <summary>The turn is lost.</summary>
    public bool IsEnd() => CurrentStatusEffect?.Type switch
    {
        ePARALYSIS => UtilFunc.InPercent(CurrentStatusEffect.Probability, 100),
        eSLEEP or eSTUN => true,
        _ => false,
    };

    public bool IsControllable() => CurrentStatusEffect?.Type is not (eCONFUSE or eFEAR or eATTRACT or ePROVOKE);
    public bool IsMovable() => !HasStatusEffect(eWATER_BOMB);

    // ---- water bombs

    /// <summary>Somebody runs into the owner.</summary>
    public bool Damaged()
    {
        BlowWaterBomb();
        return false;
    }

    /// <summary>A water bomb bursts: the ground around becomes wet, and some skills of its caster make more of it.</summary>
    public void BlowWaterBomb()
    {
        if (CurrentStatusEffect is not { Type: eWATER_BOMB } bomb)
            return;
        // Whoever dies by this one must not set it off again.
        ReleaseStatusEffect();
        if (owner.CurrentTile == null)
            return;
        BattleObject? caster = bomb.Caster.Alive();
        int group = caster != null ? caster.Group : owner.Group == BattleObject.PLAYER_GROUP ? BattleObject.DEFAULT_MONSTER_GROUP : BattleObject.PLAYER_GROUP;
        List<BattleSkillBase> skills = caster == null ? [] : caster.m_MyBattleSkills;
        int turns = skills.Select(skill => skill.WetTurns).FirstOrDefault(turns => turns > 0, WetTurns);
        List<BattleTile> area = AreaManager.Instance.GetBattleArea(WATER_BOMB_AREA, owner.CurrentTile, 0);
        foreach (BattleTile wet in area)
            wet.FieldEffect.SetFieldEffect(caster, BattleFieldEffect.eFIELD_EFFECT.eSEAT_WATER, turns, group, bomb.DamageValue, true, false);
        if (area.Count > 0)
            foreach (BattleSkillBase skill in skills.ToArray())
                skill.WaterBombBursts(area);
    }
}
