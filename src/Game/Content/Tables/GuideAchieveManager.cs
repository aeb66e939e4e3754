/*
 * Loads the guide's steps from XML and tracks how far each is done. Game code reports deeds to the
 * manager, which finds the steps by type and value and has them store the new state in the
 * options. When the step at which the player stands becomes completable, it goes to the
 * notification manager and StepReached is raised. Reading a state works differently: some types
 * are judged from the player's present data, the others from the stored number. Until the table is
 * parsed, no lookup finds a step.
 */
using System.Xml;

namespace Cairnwake.Game;

/// <summary>A step of the guide, which shows new players one thing after another.</summary>
public class GuideAchieveInfo : ITableRow
{
    /// <summary>What it asks for. From 101 on it is about heroes, from 201 on about things.</summary>
    public enum eTYPE
    {
        /// <summary>
        /// Members without a number count on from the one before, so eADV_TRAINING is 102. The
        /// number is part of the option and text keys: a member put in between would cut the later
        /// types off from their saved states.
        /// </summary>
        eSTAGE = 1, eLEADER_LVL, eTACTICS_LVL_X, eEMPL, eENTER_WD, eENTER_HT, eARENA_DEFENSE_TEAM, eENTER_ARENA, eENTER_DD, eENTER_FD,
        eTODAY_QUEST_CLEAR, eFRIEND_REQUEST, eSUPPORT, eROULETTE, eCOLLECT, eFP_SEND,
        eADV_WEAR_EQUIP = 101, eADV_TRAINING, eADV_TRANS, eADV_SKILL_UPGRADE, eADV_MEAL, eADV_UPGRADE, eADV_INTIMACY_LVL, eADV_WEAR_RUNE,
        eEQUIP_UPGRADE = 201, eSHOP_EQUIP_GACHA, eEQUIP_SEAL, eEQUIP_SPELLGIVE, eEQUIP_TRANS, eEQUIP_COMBINE, eSHOP_PIECE_GACHA,
        eRUNE_MAKE, eRUNE_UPGRADE, eSHOP_CREATURE_GACHA, eCREATURE_UPGRADE,
        eALL_CLEAR = 9999,
    }

    public enum eSTATE { eNONE, eCOMPLETE_ABLE, eCOMPLETE }

    /// <summary>Its place in the guide.</summary>
    public int id { get; private set; }
    public eTYPE type { get; private set; }

    /// <summary>The stage, the level or how many.</summary>
    public int guideVal { get; private set; }
    public int rewardType { get; private set; }
    public int rewardVal { get; private set; }

    /// <summary>The option in which the account keeps the state.</summary>
    string Option => $"GAState_{type:D}_{guideVal}";

    /// <summary>
    /// The default of 0 reads as eNONE. Steps of equal type and value share the key, and so the
    /// state.
    /// </summary>
    int Stored => OptionManager.Instance.GetIntPrefs(Option, 0, true);

    public virtual bool Parse(XmlNode node)
    {
        id = node.Int("ID");
        type = node.Kind<eTYPE>("GUIDE_TYPE");
        guideVal = node.Int("GUIDE_VAL");
        rewardType = node.Int("REWARD_TYPE");
        rewardVal = node.Int("REWARD_VAL");
        return true;
    }

    /// <summary>What the player's state shows by itself counts; only the other deeds are remembered.</summary>
    public eSTATE GetState()
    {
        UserInfo user = UserInfo.Instance;
        // Types judged from present data ignore what is stored and don't come back as eCOMPLETE,
        // except eALL_CLEAR: with a MAX_STEP of 40, a player at step 41 has completed it, one at
        // step 40 is only able to.
        return type switch
        {
            eTYPE.eSTAGE => Able(WorldMapManager.Instance.IsClearStage(guideVal)),
            eTYPE.eLEADER_LVL => Able(user.LeaderLvl.Any(level => level >= guideVal)),
            eTYPE.eEMPL => Able(user.m_listAdvInfo.Count >= guideVal),
            eTYPE.eADV_TRAINING => Able(user.m_listAdvInfo.Any(hero => hero.training >= guideVal)),
            eTYPE.eADV_TRANS => Able(user.m_listAdvInfo.Any(hero => hero.trans >= guideVal)),
            eTYPE.eALL_CLEAR => GuideAchieveManager.MAX_STEP < user.guideAchieveStep ? eSTATE.eCOMPLETE : eSTATE.eCOMPLETE_ABLE,
            _ => (eSTATE)Stored,
        };

        static eSTATE Able(bool isMet) => isMet ? eSTATE.eCOMPLETE_ABLE : eSTATE.eNONE;
    }

    public void SetState(eSTATE state)
    {
        // A state that is already stored ends here, so repeating a report doesn't announce the
        // step twice.
        if (Stored == (int)state)
            return;
        OptionManager.Instance.Save(Option, (int)state, true);
        // A step other than the current one is saved without any notice.
        if (state != eSTATE.eCOMPLETE_ABLE || id != UserInfo.Instance.guideAchieveStep)
            return;
        TQNotificationManager.Instance.AddGuide(this);
        GuideAchieveManager.Instance.Reach();
    }

    public string GetText()
    {
        string text = TextManager.Instance.GetClientText($"GUIDE_ACHIEVE_{type:D}");
        if (type != eTYPE.eSTAGE)
            return UtilFunc.Fill(text, guideVal);
        // A stage's text takes two numbers, its floor and its stage; for an unknown stage the text
        // stays unfilled.
        return WorldMapManager.Instance.GetStageInfo(guideVal) is { } stage ? UtilFunc.Fill(text, stage.GetFloorNumber(), stage.GetStageNumber()) : text;
    }
}

public sealed class GuideAchieveManager : Singleton<GuideAchieveManager>
{
    static readonly PerWorld<int> last = new();

    readonly OrderedDictionary<int, GuideAchieveInfo> m_DicAchieveInfo = [];

    /// <summary>The player has done what the guide asks for now.</summary>
    public event Action? StepReached;

    internal void Reach() => StepReached?.Invoke();

    public static int MAX_STEP { get => last.Value; private set => last.Value = value; }

    public bool Parse(string fileName)
    {
        m_DicAchieveInfo.Fill(fileName, "GuideAchieve/GuideAchieveInfo", info => info.id);
        // Appending the old value keeps Max from throwing on an empty table, and the highest step
        // from falling.
        MAX_STEP = m_DicAchieveInfo.Keys.Append(MAX_STEP).Max();
        return true;
    }

    public GuideAchieveInfo? GetCurrentStep(int step) => m_DicAchieveInfo.GetValueOrDefault(step);

    /// <summary>
    /// Null after the last id, and also where the ids leave a gap.
    /// </summary>
    public GuideAchieveInfo? GetNextStep(int step) => GetCurrentStep(step + 1);

    public GuideAchieveInfo? GetGuideAchieveInfo(GuideAchieveInfo.eTYPE type, int val) => GetGuideAchieveInfos(type).Find(info => info.guideVal == val);

    public List<GuideAchieveInfo> GetGuideAchieveInfos(GuideAchieveInfo.eTYPE type) => [.. m_DicAchieveInfo.Values.Where(info => info.type == type)];

    /// <summary>Something was done that a step may ask for.</summary>
    public void UpdateGuideState(GuideAchieveInfo.eTYPE type, int val, GuideAchieveInfo.eSTATE state) => GetGuideAchieveInfo(type, val)?.SetState(state);

    /// <summary>For levels and counts: whoever has five has three as well.</summary>
    public void UpdateGuideStates(GuideAchieveInfo.eTYPE type, int val, GuideAchieveInfo.eSTATE state)
    {
        // A val of 5 with steps at 3, 5 and 10 sets the first two.
        foreach (GuideAchieveInfo info in GetGuideAchieveInfos(type).Where(info => info.guideVal <= val))
            info.SetState(state);
    }
}
