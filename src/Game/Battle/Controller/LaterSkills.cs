using static Cairnwake.Game.TurnManager;

namespace Cairnwake.Game;

/// <summary>
/// Skills that go on acting in later turns, when the phase of their side begins, as long as their owners live. In a match each
/// acts before its owner.
/// </summary>
sealed class LaterSkills
{
    readonly Dictionary<eTURN_GROUP, List<Pair<int, BattleSkillBase>>> m_SettingTurnSkillDic = [];

    public void Clear() => m_SettingTurnSkillDic.Clear();

    public void Add(BattleObject caster, int turns, BattleSkillBase skill)
    {
        if (!m_SettingTurnSkillDic.TryGetValue(GetGroup(caster), out List<Pair<int, BattleSkillBase>>? list))
            m_SettingTurnSkillDic.Add(GetGroup(caster), list = []);
        list.Add(new(turns, skill));
    }

    public bool Has(BattleObject caster, BattleSkillBase skill) => ListOf(GetGroup(caster)).Exists(entry => entry.Value == skill);

    public void Remove(BattleObject caster, BattleSkillBase skill) => ListOf(GetGroup(caster)).RemoveAll(entry => entry.Value == skill);

    List<Pair<int, BattleSkillBase>> ListOf(eTURN_GROUP side) => m_SettingTurnSkillDic.GetValueOrDefault(side) ?? [];

    /// <summary>Plays those of a side; with an owner only his, and only when they can act. What one does may end others, and their owners.</summary>
    public Steps Play_C(eTURN_GROUP side, BattleObject? onlyOf)
    {
        List<Pair<int, BattleSkillBase>> list = ListOf(side);
        foreach (Pair<int, BattleSkillBase> entry in list.ToArray())
        {
            BattleSkillBase skill = entry.Value;
            if (!list.Contains(entry) || !skill.Owner.IsAlive() || onlyOf != null && (skill.Owner != onlyOf || !skill.IsUsableSettingTurnSkill()))
                continue;
            if (--entry.Key <= 0)
                list.Remove(entry);
            if (!skill.IsUsableSettingTurnSkill())
                continue;
            BattleHud hud = PlayManager.Instance.Hud;
            hud.Darken();
            yield return Wait.Game(0.5f);
            hud.StartSkillTitleAni(skill.Info.Name);
            yield return TurnManager.Instance.Run(skill.SettingTurnSkill_C());
            yield return Wait.Game(0.5f);
            hud.Lighten();
        }
    }
}
