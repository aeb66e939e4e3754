namespace Cairnwake.Game;

/// <summary>
/// A hero whom the player has brought, from round to round. His status is that of the object on the tiles, so he begins the
/// next round as he ended this one.
/// </summary>
public sealed class StagePlayerInfo
{
    RemainPlayerInfo? m_RemainPlayerInfo;

    public int CharacterID { get; set; }
    public int Level { get; set; }

    /// <summary>His place in the team.</summary>
    public int Pos { get; set; }
    public int Speed { get; set; }
    public int[] SkillOrder { get; set; } = new int[3];
    public AdvInfo? AdvInfo { get; set; }
    public BattleStatus? Status { get; set; }

    public bool Parse(TeamMemeberInfo memInfo)
    {
        if (memInfo.AdvInfo is not { } hero)
            return false;
        (Pos, Speed, SkillOrder) = (memInfo.Pos, memInfo.Speed, memInfo.SkillOrder);
        return Parse(hero);
    }

    public bool Parse(AdvInfo advInfo)
    {
        AdvInfo = advInfo;
        (CharacterID, Level) = (advInfo.charInfo.ID, advInfo.lvl);
        CharacterStatInfo stats = advInfo.statInfo.Clone(); // what helps him here doesn't follow him home
        stats.UpdateStat(advInfo, true);
        Status = new BattleStatus(stats);
        Status.UpdateStatus(true);
        return true;
    }

    public bool IsDead() => AdvInfo is null || Status is not { CurrentHP: >= 1 };

    public bool IsOwner(BattleObject? player) => player != null && player.Status == Status;

    /// <summary>What he carries when the round ends.</summary>
    public void AddRemainPlayerInfo(BattleObject player, bool refreshSE, bool refreshBuff, bool refreshSkillCD) => m_RemainPlayerInfo = new(player, refreshSE, refreshBuff, refreshSkillCD);

    public void SettingRemainPlayerInfo(BattleObject player)
    {
        if (m_RemainPlayerInfo is null)
            return;
        m_RemainPlayerInfo.SettingPlayerInfo(player);
        player.Status.SettingForcedValue(eSTATUS.eSPEED, Speed);
    }

    /// <summary>Somebody's status effect, buffs and cooldowns at one moment, to be given back once.</summary>
    public sealed class RemainPlayerInfo
    {
        readonly Dictionary<int, int> m_SkillCoolDownTime = [];
        StatusEffect? m_StatusEffect;
        List<BuffBase> m_BuffList = [], m_DebuffList = [];

        // Of whom he has them. In the next round each of these is another object, with the same status.
        readonly List<(SkillBuff Buff, BattleStatus Giver)> given = [];

        // Buffs that come back would make him healthier anew.
        int? health;

        public RemainPlayerInfo(BattleObject player, bool refreshSE, bool refreshBuff, bool refreshSkillCD) => Init(player, refreshSE, refreshBuff, refreshSkillCD);

        public void Init(BattleObject player, bool refreshSE, bool refreshBuff, bool refreshSkillCD)
        {
            if (refreshSE && player.StatusEffectMachine.CurrentStatusEffect is { } effect)
                m_StatusEffect = effect.Clone();
            if (refreshBuff)
                (m_BuffList, m_DebuffList, health) = (Copies(player.BuffMachine.Buffs), Copies(player.BuffMachine.Debuffs), player.Status.CurrentHP);
            if (!refreshSkillCD)
                return;
            m_SkillCoolDownTime.Clear();
            foreach (BattleSkillBase skill in player.m_MyBattleSkills)
                m_SkillCoolDownTime.TryAdd(skill.ID, skill.CooldownTime);
        }

        List<BuffBase> Copies(BuffList from)
        {
            List<BuffBase> copies = [.. from.Origin.Select(buff => buff.Clone())];
            copies.ForEach(copy => copy.SkipBuffEffect = true);
            foreach (SkillBuff copy in copies.OfType<SkillBuff>())
                if (copy.BattleSkill is { } skill && skill.Owner != null)
                    given.Add((copy, skill.Owner.Status));
            return copies;
        }

        public void SettingPlayerInfo(BattleObject player)
        {
            if (m_StatusEffect is { Turn: > 0 } effect)
                player.StatusEffectMachine.ForcedSettingStatusEffect(effect.Type, effect.Turn, effect.DamageValue);
            foreach ((SkillBuff buff, BattleStatus status) in given)
                if (PlayManager.Instance.GetAllObjectList().Find(unit => unit.Status == status).Alive() is { } giver)
                    buff.GoOnFor(giver);
            given.Clear();
            foreach (BuffBase buff in m_BuffList)
            {
                if (buff.Turn <= 0)
                    continue;
                player.BuffMachine.Buffs.Add(null, buff);
                if (buff is { Type: BuffBase.eTYPE.eSKILL, IsPolymorphSkill: true })
                    player.GetBattleSkill(buff.ID)?.Polymorph();
            }
            foreach (BuffBase debuff in m_DebuffList)
                if (debuff.Turn > 0)
                    player.BuffMachine.Debuffs.Add(null, debuff);
            foreach (BattleSkillBase skill in player.m_MyBattleSkills)
                if (m_SkillCoolDownTime.TryGetValue(skill.ID, out int turns) && turns > 0)
                    skill.CooldownTime = turns;
            player.Status.CurrentHP = Math.Min(health ?? player.Status.CurrentHP, player.Status.MaxHP);
            m_StatusEffect = null;
            health = null;
            m_BuffList = [];
            m_DebuffList = [];
            m_SkillCoolDownTime.Clear();
        }

        /// <summary>Time goes on for the dead, too.</summary>
        public void SettingPhase()
        {
            if (m_StatusEffect is { } effect)
                effect.Turn--;
            foreach (BuffBase buff in m_BuffList.Concat(m_DebuffList))
                buff.Turn--;
            foreach ((int id, int turns) in m_SkillCoolDownTime)
                if (turns >= 0)
                    m_SkillCoolDownTime[id] = turns - 1;
        }
    }
}

/// <summary>Somebody who fights along from round to round; the status is that of the object on the tiles.</summary>
public sealed class StageNPCInfo
{
    public int Pos { get; set; }
    public int CharacterID { get; set; }
    public int JobID { get; set; }
    public BattleStatus Status { get; set; } = new();

    public bool Parse(CharacterStatInfo? statInfo, int id, int jobID)
    {
        if (statInfo is null)
            return false;
        (CharacterID, JobID, Status) = (id, jobID, new BattleStatus(statInfo));
        Status.UpdateStatus(true);
        return true;
    }
}
