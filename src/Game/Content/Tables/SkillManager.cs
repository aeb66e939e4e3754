namespace Cairnwake.Game;

/// <summary>All skills that the game shows.</summary>
public sealed class SkillManager : Singleton<SkillManager>
{
    readonly Dictionary<int, Skill> m_DicSkillInfo = [];

    public bool Parse(string fileName)
    {
        m_DicSkillInfo.Clear();
        return XmlUtil.ReadRows(fileName, "SkillData/SkillInfo", node =>
        {
            if (!node.Flag("VISIBLE"))
                return;
            Skill skill = new();
            if (m_DicSkillInfo.ContainsKey(node.Int("ID")))
                TQLogManager.LogError($"{node.Int("ID")} data already exsist - Skill.xml");
            else if (skill.Parse(node))
                m_DicSkillInfo.Add(skill.ID, skill);
        });
    }

    public Skill? GetSkillInfoById(int id) => m_DicSkillInfo.GetValueOrDefault(id);

    /// <summary>What the skill does at a level; <paramref name="color"/> is that of the words between the numbers.</summary>
    public string GetSkillDesc(int id, int lvl, string color) =>
        GetSkillInfoById(id) is { } skill && skill.GetSkillLevelInfo(lvl) is { } level
            ? TextManager.FillNumbers(skill.GetText("DESC"), color, ("d", level.Duration), ("c", level.CooldownTime), ("r", level.Reach),
                ("1", level.Value1), ("2", level.Value2), ("3", level.Value3), ("4", level.Value4), ("5", level.Value5))
            : "";
}

/// <summary>What it costs to raise a hero's skill from one level to the next, for each job.</summary>
public sealed class SkillLevelUpManager : Singleton<SkillLevelUpManager>
{
    readonly Dictionary<(int Job, int Lvl), LevelInfo> m_DicLvlInfo = [];

    public bool Parse(string fileName) =>
        m_DicLvlInfo.Fill(fileName, "LevelUpData/LevelInfo", info => (info.jobId, info.Lvl), wrong: "NextlevelInfoId data is wrong");

    public LevelInfo? GetLevelInfo(int jobId, int lvl) => m_DicLvlInfo.GetValueOrDefault((jobId, lvl));
}

/// <summary>The status effects with their chances and numbers.</summary>
public sealed class StatusEffectManager : Singleton<StatusEffectManager>
{
    readonly Dictionary<eSTATUS_EFFECT, StatusEffectInfo> m_StatusEffectInfoDic = [];

    public bool Parse(string fileName) => m_StatusEffectInfoDic.Fill(fileName, "StatusEffect/StatusEffectInfo", info => info.m_eStatusEffectType);

    /// <summary>One without a row is none: a hit or a cure must not fail for it.</summary>
    public StatusEffectInfo GetStatusEffectInfo(eSTATUS_EFFECT eSE) => m_StatusEffectInfoDic.GetValueOrDefault(eSE) ?? new();

    public int GetProbability(eSTATUS_EFFECT eSE) => GetStatusEffectInfo(eSE).m_Probability;
}
