namespace Cairnwake.Game;

/// <summary>What a battle object brings to a battle: its skills, and what its gear and its runes do there. All of it listens.</summary>
public sealed class Kit(BattleObject owner)
{
    public List<BattleSkillBase> Skills { get; } = [];
    public List<BattleItem> Items { get; } = [];
    public List<BattleRune> Runes { get; } = [];

    static PlayManager Battle => PlayManager.Instance;

    /// <summary>Passive skills that only have numbers need no class; everything else is found by its number, or is not there.</summary>
    public BattleSkillBase? AddBattleSkill(Skill? skillInfo, int level, int SkillOrder, bool bMySkill)
    {
        bool onlyNumbers = skillInfo is { Type: Skill.eTYPE.ePASSIVE, PassiveTypeList: not ([] or [Skill.ePASSIVE_TYPE.eNONE]) };
        BattleSkillBase? skill = skillInfo is null or { Type: Skill.eTYPE.eNONE } ? null
            : onlyNumbers ? new BattleSkillBase()
            : UtilFunc.CreateInstanceFromClassName($"BattleSkill.Skill_{skillInfo.ID}") as BattleSkillBase;
        if (skill is null)
            return null;
        owner.World.Compile(skill.GetType());
        skill.SettingSkill(owner, skillInfo!, level, SkillOrder);
        if (bMySkill)
            Skills.Add(skill);
        return skill;
    }

    /// <summary>Adds a skill that hears what happens in the battle.</summary>
    public BattleSkillBase? Learn(int id, int level, int order = 0)
    {
        BattleSkillBase? skill = AddBattleSkill(SkillManager.Instance.GetSkillInfoById(id), level, order, true);
        if (skill is not null)
            Battle.AddBattleEffect(owner, skill);
        return skill;
    }

    /// <summary>Of a hero: what makes him what he is, what he has learned, and what he wears.</summary>
    public void SettingBattleSkillAndItem(AdvInfo advInfo, int[]? SkillOrder)
    {
        Release();
        if (owner.CharacterInfo is { } row && Learn(row.SkillIDs[0], advInfo.trans + 1, 0) is { } own)
            own.Characteristic = true;
        List<AdvSkillInfo> learned = advInfo.ListBattleSkill();
        for (int i = 0; i < learned.Count; i++)
            Learn(learned[i].SkillId, learned[i].SkillLvl, i < SkillOrder?.Length ? SkillOrder[i] : 0);

        foreach (Pair<ItemInfo, ItemEffectInfo> worn in advInfo.GetMyItemEffectInfoList())
            Wear(new BattleItem(owner, worn.Key, worn.Value));
        foreach (Pair<SetItemInfo, ItemEffectInfo> set in advInfo.GetMySetItemEffectInfoList())
        {
            Wear(new BattleItem(owner, set.Key, set.Value));
            owner.IgnoreFieldEffect |= set.Value.EffectType == ItemEffectInfo.eEFFECT.eIGNORE_FIELD_EFFECT;
        }
        foreach (ItemSlot slot in advInfo.GetRuneItemSlotList())
        {
            BattleRune rune = new(owner, slot);
            Runes.Add(rune);
            Battle.AddBattleEffect(owner, rune);
        }
    }

    void Wear(BattleItem item)
    {
        Items.Add(item);
        Battle.AddBattleEffect(owner, item);
    }

    /// <summary>Of a monster or a thing: those of its row, at the levels there or all at one.</summary>
    public void SettingBattleSkill(int level = 0)
    {
        ReleaseSkillList();
        if (owner.CharacterInfo is not { } row)
            return;
        for (int i = 0; i < row.SkillIDs.Length; i++)
            if (row.SkillIDs[i] > 0)
                Learn(row.SkillIDs[i], level > 0 ? level : Math.Max(1, row.SkillLvls[i]), 0);
    }

    public void ReleaseSkillList()
    {
        foreach (BattleSkillBase skill in Skills)
        {
            Battle.RemoveBattleEffect(owner, skill);
            TurnManager.Instance.RemoveSettingTurnSkill(owner, skill);
            skill.Release();
        }
        Skills.Clear();
    }

    public void Release()
    {
        ReleaseSkillList();
        foreach (BattleItem item in Items)
        {
            Battle.RemoveBattleEffect(owner, item);
            item.Release();
        }
        Items.Clear();
        foreach (BattleRune rune in Runes)
        {
            Battle.RemoveBattleEffect(owner, rune);
            rune.Release();
        }
        Runes.Clear();
    }

    /// <summary>Some skills take what they gave to others along when their owner dies.</summary>
    public void ReleaseRelationSkillBuffDebuff()
    {
        foreach (BattleSkillBase skill in Skills)
            if (skill.ReleaseRelationBuffDebuff)
                foreach (BattleObject obj in Battle.GetAllObjectList())
                {
                    obj.BuffMachine.Buffs.Remove(skill);
                    obj.BuffMachine.Debuffs.Remove(skill);
                }
    }

    // ---- what it adds to stats

    public List<SkillBuff> GetBattleSkillConditionValueList()
    {
        List<SkillBuff> groups = [];
        foreach (BattleSkillBase skill in Skills.OrderByDescending(skill => skill.GetPriority()))
            if (Given(skill) is { Count: > 0 } buffs)
            {
                SkillBuff group = skill.CreateSkillBuff(true);
                group.AddBuff(buffs);
                groups.Add(group);
            }
        return groups;
    }

    /// <summary>Stats are worked out at every step; a mistaken skill adds nothing to them.</summary>
    static List<Buff> Given(BattleSkillBase skill, BattleObject? near = null)
    {
        try
        {
            return near == null ? skill.GetCondtionBuffList() : skill.GetAuraBuffList(near);
        }
        catch (Exception e)
        {
            Mishap.Log(skill, e);
            return [];
        }
    }

    public List<Buff> GetBattleItemConditionValueList()
    {
        List<Buff> buffs = [];
        foreach (BattleItem item in Items)
            if (item.IsConditional)
                buffs.AddRange(item.GetCondtionBuffList());
        return buffs;
    }

    /// <summary>What the ground under it does to it.</summary>
    public List<Buff>? GetBattleFieldEffectValueList() => owner.CurrentTile == null ? null : owner.CurrentTile.FieldEffect.GetBuffList(owner);

    /// <summary>What its nearness gives somebody.</summary>
    public void AddAuras(BattleObject target, List<Buff> auras)
    {
        foreach (BattleItem item in Items)
            if (item.IsAura)
                auras.AddRange(item.GetAuraBuffList(target));
        foreach (BattleSkillBase skill in Skills)
            auras.AddRange(Given(skill, target));
    }

    // ---- what can be seen of it

    public void ApplyAuraEffect()
    {
        Attach(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eAURA_EFFECT, Skills.Select(skill => skill.GetAuraEffectName()).FirstOrDefault(name => name.Length > 0));
        if (owner.IsChampion())
            Attach(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eCHAMPION, "eff_champ_enemy");
        Attach(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eSET_ITEM, Hero()?.GetSetItemEffectName());

        void Attach(BattleObject.ePARTICLE_ATTACHMENT_TYPE place, string? effect)
        {
            if (effect?.Length > 0)
                owner.AttachEffect(place, ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", effect, false, owner, ParticleEffect.eATTACHMENT_PART.eROOT, true, false));
        }
    }

    /// <summary>The hero whom it is in this battle, if it is one.</summary>
    public AdvInfo? Hero() => Battle.IsPVPMode() && owner.Group != BattleObject.PLAYER_GROUP
        ? PVPManager.Instance.GetCharacter(owner.Status)?.AdvInfo
        : owner.IsPlayerside(false, false) ? Battle.CurrentPlayerInfoList.Find(player => player.Status == owner.Status)?.AdvInfo : null;

    // ---- with what it strikes, and whether it may use skills

    static BattleAttribute.eTYPE EnchantOf(Skill.ePASSIVE_TYPE type) => type switch
    {
        Skill.ePASSIVE_TYPE.eENCHANT_STAB => BattleAttribute.eTYPE.eSTAB,
        Skill.ePASSIVE_TYPE.eENCHANT_HACK => BattleAttribute.eTYPE.eHACK,
        Skill.ePASSIVE_TYPE.eENCHANT_BLOW => BattleAttribute.eTYPE.eBLOW,
        Skill.ePASSIVE_TYPE.eENCHANT_FIRE => BattleAttribute.eTYPE.eFIRE,
        Skill.ePASSIVE_TYPE.eENCHANT_WATER => BattleAttribute.eTYPE.eWATER,
        Skill.ePASSIVE_TYPE.eENCHANT_WIND => BattleAttribute.eTYPE.eWIND,
        Skill.ePASSIVE_TYPE.eENCHANT_ALLROUND => BattleAttribute.eTYPE.eALL_ROUND,
        _ => BattleAttribute.eTYPE.eNONE,
    };

    /// <summary>A charge first, then a buff, then a passive skill, then its own.</summary>
    public BattleAttribute.eTYPE GetMoveAtkAttr()
    {
        if (owner.SelectedStrengthSkill is { StrengthMode: true, HasOwnAttribute: true } charge)
            return charge.Info.Attribute;
        if (owner.BuffMachine.GetMoveAtkAttr() is not BattleAttribute.eTYPE.eNONE and var given)
            return given;
        foreach (BattleSkillBase skill in Skills)
            foreach (Skill.ePASSIVE_TYPE type in skill.Info.PassiveTypeList)
                if (EnchantOf(type) is not BattleAttribute.eTYPE.eNONE and var enchanted && skill.IsUsablePassive())
                    return enchanted;
        return (BattleAttribute.eTYPE)owner.Status.GetDefaultMoveAttackAttr();
    }

    public bool IsProhibitSkill() =>
        owner.UsableSkillCount <= 0 || !owner.IsSkillUseStatusAble() || owner.BuffMachine.HasProhibitSkill()
        || owner.CurrentTile.Alive() is { } tile && tile.FieldEffect.FieldType == BattleFieldEffect.eFIELD_EFFECT.eSEAL && tile.FieldEffect.CheckTarget(owner);

    public void CancelStrengthSkill()
    {
        if (owner.SelectedStrengthSkill is not { } charge)
            return;
        charge.CancelStrengthSkill();
        charge.ReleaseStrengthEffect();
        charge.StrengthMode = false;
        owner.SelectedStrengthSkill = null;
    }
}
