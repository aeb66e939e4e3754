/*
 * Reads champion sets from XML and draws one by chance for a difficulty and a job.
 * ChampionManager.Parse has to fill the dictionary before GetChampionSet can find anything. The
 * set drawn then answers for its factors and attributes, and teaches its skills through
 * SettingSkillList. It is the table's own object, shared by all who draw it.
 */
using System.Xml;

namespace Cairnwake.Game;

/// <summary>What makes a monster of one job a champion in battles of one difficulty.</summary>
public sealed class ChampionSet : ITableRow
{
    readonly Dictionary<BattleAttribute.eTYPE, int> m_AttrDic = [];
    readonly Dictionary<eSTATUS, float> m_StatusFactorDic = [];

    public int Difficult { get; private set; }
    public int SetID { get; private set; }
    public eCHAR_JOB Job { get; private set; }
    public string m_Name { get; private set; } = "";
    public string m_EffectResourceName { get; private set; } = "";

    /// <summary>The levels of its skills.</summary>
    public Dictionary<int, int> m_SkillDic { get; } = [];

    public bool Parse(XmlNode node)
    {
        Difficult = node.Int("LEVEL");
        SetID = node.Int("ID");
        Job = node.Kind<eCHAR_JOB>("JOB_ID");
        m_Name = node.Text("NAME");
        m_EffectResourceName = node.Text("RES_NAME");
        if (node.TryInt("SKILL_ID1", out int skill) && node.TryInt("SKILL_LEVEL1", out int level))
            m_SkillDic[skill] = level;
        // Both numbers have to be readable and the attribute from 1 to 6; otherwise nothing is
        // stored and GetAttribute answers 0.
        if (node.TryInt("ATTRIBUTE", out int attribute) && node.TryInt("ATTR_VALUE", out int value) && attribute is >= 1 and <= 6)
            m_AttrDic[(BattleAttribute.eTYPE)attribute] = value;
        // The column names are put together here, such as CHAMP_DMG_FACTOR for eDAMAGE. A factor
        // that is missing leaves no entry, and GetStatusFactor then gives 1.
        foreach ((string name, eSTATUS stat) in ((string, eSTATUS)[])[("HP", eSTATUS.eHP), ("DMG", eSTATUS.eDAMAGE), ("ARMOR", eSTATUS.eARMOR), ("AP", eSTATUS.eAP)])
            if (node.TryDecimal($"CHAMP_{name}_FACTOR", out float factor))
                m_StatusFactorDic[stat] = factor;
        return true;
    }

    public float GetStatusFactor(eSTATUS eStatus) => m_StatusFactorDic.GetValueOrDefault(eStatus, 1);

    public int GetAttribute(BattleAttribute.eTYPE eAttr) => m_AttrDic.GetValueOrDefault(eAttr);

    /// <summary>Teaches the champion the set's skills.</summary>
    public void SettingSkillList(BattleObject target)
    {
        // The effect comes last because it needs the skill that AddBattleSkill returns; without
        // one, no effect is added.
        foreach ((int id, int level) in m_SkillDic)
            if (id >= 1 && level >= 1 && SkillManager.Instance.GetSkillInfoById(id) is { } info && target.AddBattleSkill(info, level, 0, true) is { } skill)
                PlayManager.Instance.AddBattleEffect(target, skill);
    }
}

public sealed class ChampionManager : Singleton<ChampionManager>
{
    public OrderedDictionary<(int Difficult, eCHAR_JOB Job, int SetID), ChampionSet> m_ChampionSkillDic { get; } = [];

    /// <summary>
    /// SetID belongs to the key so that several sets can share a difficulty and a job.
    /// </summary>
    public bool Parse(string fileName) =>
        m_ChampionSkillDic.Fill(fileName, "ChampionSkill/ChampionSkillInfo", set => (set.Difficult, set.Job, set.SetID));

    /// <summary>One of them by chance.</summary>
    public ChampionSet? GetChampionSet(int difficult, eCHAR_JOB eJob)
    {
        ChampionSet[] sets = [.. m_ChampionSkillDic.Values.Where(set => set.Difficult == difficult && set.Job == eJob)];
        // Without a fitting set the answer is null, and no chance is drawn.
        return sets.Length == 0 ? null : sets[World.Current.Chance.Int(0, sets.Length - 1)];
    }
}
