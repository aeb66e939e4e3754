/*
 * Reads achievements and their steps from XML rows, and works out what a step asks for, gives and
 * says. AchieveManager.Parse has to run before the lookups; it hands each row to an
 * AchievementInfo, which has an AchieveStepInfo read each child node. Visible rows with the same
 * ID end up in one object. Goals and rewards go through StepInfo, which chooses the step's data,
 * and a looping achievement then grows its numbers from there.
 */
using System.Xml;

namespace Cairnwake.Game;

/// <summary>A goal that goes on in steps. One that loops has endless steps, each further off than the one before.</summary>
public class AchievementInfo : ITableRow
{
    /// <summary>The tab in which it stands.</summary>
    public enum eTYPE { eNONE, eTODAY, eBATTLE, eCHARACTER, eEQUIP, eTUTORIAL }

    public int m_nID { get; private set; }
    public eTYPE m_nType { get; private set; }
    public int endStep { get; private set; }
    public bool loop { get; private set; }
    public bool IsVisible { get; private set; }
    public int groupId { get; private set; }
    public int groupStep { get; private set; }
    public int orderIndex { get; private set; }
    /// <summary>
    /// Keeps the order in which the steps were read. StepInfo falls back on the last entry and
    /// throws when there is none, so at least one step must be there before a goal or reward is
    /// asked for.
    /// </summary>
    public OrderedDictionary<int, AchieveStepInfo> dicStepInfo { get; } = [];

    public int ID => m_nID;
    public eTYPE Type => m_nType;

    /// <summary>Steps come to those that are there, so that an achievement may stand in several rows.</summary>
    public virtual bool Parse(XmlNode node)
    {
        // A further row for the same achievement overwrites these values, so the last visible row
        // decides them.
        m_nID = node.Int("ID");
        m_nType = node.Kind<eTYPE>("TYPE");
        endStep = node.Int("END_STEP");
        loop = node.Int("IS_LOOP") != 0;
        IsVisible = node.Int("IS_VISIBLE") != 0;
        groupId = node.Int("GROUP_ID");
        groupStep = node.Int("GROUP_STEP");
        orderIndex = node.Int("ORDER_INDEX");
        foreach (XmlNode child in node.SelectNodes("StepInfo")!)
        {
            AchieveStepInfo step = new();
            step.Parse(child);
            // Here the first entry wins: a step number that is already there is not replaced.
            dicStepInfo.TryAdd(step.step, step);
        }
        return true;
    }

    /// <summary>The progress that a step asks for.</summary>
    public int GetCompleteVal(int step) => loop
        ? step * (StepInfo(step).completeAddVal * (step - 1) + 2 * StepInfo(step).completeVal) / 2
        : StepInfo(step).completeVal;

    /// <summary>
    /// The amount for this step alone, not a sum: with 100 and an addition of 20, step 3 of a
    /// looping achievement gives 100 + 2 * 20 = 140. The index is 0 or 1.
    /// </summary>
    public int GetRewardVal(int index, int step) => StepInfo(step).rewardVal[index] + (loop ? (step - 1) * StepInfo(step).rewardAddVal[index] : 0);

    /// <summary>Endless steps follow the first one. Whoever is through with all others sees the last.</summary>
    public AchieveStepInfo StepInfo(int step) => dicStepInfo.GetValueOrDefault(loop ? 1 : step) ?? dicStepInfo.Values.Last();

    public string GetName(int step) => Text(step, "NAME");

    /// <summary>What to do for a step, with the goal's number in white.</summary>
    public string GetText(int step)
    {
        string brown = $"[{ColorPalette.TEXT_BROWN_COLOR_16}]";
        // The number closes the brown, stands in white, and opens the brown again for the words
        // after it.
        return brown + UtilFunc.Fill(Text(step, "DESC"), $"[-][ffffff]{UtilFunc.CommaNumberString(GetCompleteVal(step))}[-]{brown}");
    }

    /// <summary>Some steps have words of their own.</summary>
    string Text(int step, string kind)
    {
        TextManager texts = TextManager.Instance;
        // An empty text counts as missing, so the text shared by all steps is taken instead.
        return texts.FindClientText($"ACHIEVE_{m_nID}_{step}_{kind}") is { Length: > 0 } own ? own : texts.GetClientText($"ACHIEVE_{m_nID}_{kind}");
    }
}

public class AchieveStepInfo : ITableRow
{
    /// <summary>The screen to which its button leads.</summary>
    public enum eSHORTCUT_TYPE
    {
        eNONE, eSTAGE, eHARDSHIP_TOWER, eWEEK_DUNGEON, eDESCENT_DUNGEON, eARENA, eFORGE_EQUIP_UPGRADE, eFORGE_EQUIP_SPELLGIVE,
        eFORGE_EQUIP_COMBINE, eFORGE_EQUIP_TRANS, eFORGE_SKILL_UPGRADE, eFORGE_DISSOLVE, eQUEST, ePUB, eSPECIAL_SHOP, eFRIEND,
        eMASTER_INFO, eSTORE_LINK, eFISSURE_DUNGEON, eRUNE_DUNGEON, eSYNOPSIS_1, eSYNOPSIS_2, eSUPPORT, eUSER_INFO, eOPTION,
        eFORGE_DOLL_UPGRADE, eFORGE_RUNE_MAKE, eFORGE_RUNE_UPGRADE, eHEROES, eGUILD, eTOOLTIP_CHAINCOMBO_SHIELDLINK = 101,
    }

    public int step { get; private set; }
    public int[] rewardType { get; private set; } = new int[2];
    public int[] rewardVal { get; private set; } = new int[2];
    public int[] rewardAddVal { get; private set; } = new int[2];
    public int completeVal { get; private set; }
    /// <summary>
    /// GetCompleteVal adds up the steps of a looping achievement: with 10 and an addition of 5,
    /// step 3 needs 10 + 15 + 20 = 45, reckoned as 3 * (5 * 2 + 2 * 10) / 2.
    /// </summary>
    public int completeAddVal { get; private set; }
    public eSHORTCUT_TYPE eShortcutType { get; private set; }

    public virtual bool Parse(XmlNode node)
    {
        step = node.Int("STEP");
        rewardType = node.Series("REWARD_TYPE_#", 2);
        rewardVal = node.Series("REWARD_VAL_#", 2);
        rewardAddVal = node.Series("REWARD_ADD_VAL_#", 2);
        completeVal = node.Int("COMPLETE_VAL");
        completeAddVal = node.Int("COMPLETE_ADD_VAL");
        eShortcutType = node.Kind<eSHORTCUT_TYPE>("SHORTCUT_TYPE");
        return true;
    }
}

public sealed partial class AchieveManager
{
    public OrderedDictionary<int, AchievementInfo> m_DicAchieveInfo { get; } = [];

    public bool Parse(string fileName)
    {
        m_DicAchieveInfo.Clear();
        return XmlUtil.ReadRows(fileName, "Achievement/AchievementInfo", node =>
        {
            // Parsed into a new object first to learn the ID and whether the row is visible. If
            // the ID is taken, the object already listed parses the row again and so gathers its
            // steps.
            AchievementInfo info = new();
            info.Parse(node);
            if (info.IsVisible && !m_DicAchieveInfo.TryAdd(info.m_nID, info))
                m_DicAchieveInfo[info.m_nID].Parse(node);
        });
    }

    public AchievementInfo? GetAchieveInfo(int id) => m_DicAchieveInfo.GetValueOrDefault(id);

    /// <summary>
    /// In the order in which the table first names them; orderIndex is not looked at.
    /// </summary>
    public List<AchievementInfo> GetList(AchievementInfo.eTYPE type) => [.. m_DicAchieveInfo.Values.Where(info => info.m_nType == type)];
}
