using System.Xml;

namespace Cairnwake.Game;

/// <summary>
/// A leader at one level, and what it takes to reach it. Each job has its leader, who strengthens its heroes by a
/// tactic and helps in battle with a skill.
/// </summary>
public sealed class LeaderInfo : ITableRow
{
    public eCHAR_JOB Job { get; set; }
    public int Lvl { get; set; }

    /// <summary>The player's own level that this one asks for.</summary>
    public int needLvl { get; private set; }
    public int UpgradePrice { get; set; }
    public int UpgradeTimeMin { get; set; }

    public float TacticsVal1 { get; private set; }
    public float TacticsVal2 { get; private set; }
    public float SkillVal1 { get; private set; }
    public float SkillVal2 { get; private set; }

    public bool Parse(XmlNode node)
    {
        Job = node.Kind<eCHAR_JOB>("JOB_ID");
        if (Job == eCHAR_JOB.eNONE)
            return false;
        Lvl = node.Int("LVL");
        needLvl = node.Int("NEED_LVL");
        TacticsVal1 = node.Decimal("TACTICS_VALUE_1");
        TacticsVal2 = node.Decimal("TACTICS_VALUE_2");
        SkillVal1 = node.Decimal("SKILL_VALUE_1");
        SkillVal2 = node.Decimal("SKILL_VALUE_2");
        UpgradePrice = node.Int("UPGRADE_PRICE");
        UpgradeTimeMin = node.Int("UPGRADE_TIME_MIN");
        return true;
    }

    /// <summary>Whoever doesn't want to wait pays a cash stone for each 20 minutes that have begun.</summary>
    public static int PriceAtOnce(TimeSpan rest) => Math.Max(0, (int)Math.Ceiling(Math.Floor(rest.TotalSeconds) / 1200));

    public string GetTacticsName() => TextOf("TACTICS_NAME");

    public string GetLeaderSkillName() => TextOf("BATTLE_SKILL_NAME");

    public string GetTacticsDesc(string color) => TextManager.FillNumbers(TextOf("TACTICS_DESC"), color, ("0", TacticsVal1), ("1", TacticsVal2));

    public string GetLeaderSkillDesc(string color) => TextManager.FillNumbers(TextOf("BATTLE_SKILL_DESC"), color, ("0", SkillVal1), ("1", SkillVal2));

    string TextOf(string what) => TextManager.Instance.GetClientText($"{what}_{(int)Job}");
}

public sealed class LeaderManager : Singleton<LeaderManager>
{
    readonly Dictionary<(eCHAR_JOB Job, int Lvl), LeaderInfo> m_LeaderDic = [];

    public bool Parse(string fileName) => m_LeaderDic.Fill(fileName, "Leader/LeaderInfo", info => (info.Job, info.Lvl));

    public LeaderInfo? GetLeaderInfo(eCHAR_JOB eJob, int Lvl) => m_LeaderDic.GetValueOrDefault((eJob, Lvl));

    public int GetMaxLvl(eCHAR_JOB eJob) => m_LeaderDic.Keys.Count(key => key.Job == eJob);
}
