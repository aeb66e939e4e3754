using System.Text.Json.Nodes;

namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    [Update("updateAchieveInfo")]
    public List<AchieveRecord> achievementInfo = [];

    public int guideAchieveStep = 1;

    internal static readonly Dictionary<Deed, int[]> Achievements = new()
    {
        [Deed.SignIn] = [101],
        [Deed.ClearStage] = [102, 205, 556],
        [Deed.ClearQuest] = [103, 501],
        [Deed.FightInArena] = [104, 206],
        [Deed.SendFriendPoint] = [105],
        [Deed.ClearTowerFloor] = [235],
        [Deed.ClearFissure] = [237],
        [Deed.ClearSunkenHarbour] = [247],
        [Deed.ClearTomb] = [248],
        [Deed.ClearKingdom] = [249],
        [Deed.HireHero] = [370],
        [Deed.Rebirth] = [371],
        [Deed.Train] = [372],
        [Deed.GrowCloser] = [373],
        [Deed.UpgradeEquipment] = [106, 401, 502],
        [Deed.CombineEquipment] = [402],
        [Deed.TranscendEquipment] = [403],
        [Deed.MakeRune] = [404],
        [Deed.UpgradeRune] = [405],
        [Deed.JoinGuild] = [553],
        [Deed.MakeFriend] = [557],
    };

    /// <summary>The player did something that may count for achievements.</summary>
    public void Did(Deed deed, int times = 1)
    {
        foreach (int id in Achievements[deed])
            Achieve(id, times);
    }

    internal void Achieve(int id, int by)
    {
        if (AchieveManager.Instance.GetAchieveInfo(id) is null)
            return;
        AchieveRecord? record = achievementInfo.Find(record => record.achieveId == id);
        if (record is null)
            achievementInfo.Add(record = new AchieveRecord { achieveId = id });
        if (record.isComplete == 0)
            record.progressVal += by;
    }

    /// <summary>The goals of the day begin anew.</summary>
    internal void RenewAchievements()
    {
        foreach (AchieveRecord record in achievementInfo)
            if (AchieveManager.Instance.GetAchieveInfo(record.achieveId)?.m_nType == AchievementInfo.eTYPE.eTODAY)
                (record.step, record.progressVal, record.isComplete) = (1, 0, 0);
    }
}

/// <summary>What scripts tell of a player, for the achievements that count it. Feats in battle come from the game.</summary>
public enum Deed
{
    SignIn, ClearStage, ClearQuest, FightInArena, SendFriendPoint, ClearTowerFloor, ClearFissure, ClearSunkenHarbour, ClearTomb, ClearKingdom,
    HireHero, Rebirth, Train, GrowCloser, UpgradeEquipment, CombineEquipment, TranscendEquipment, MakeRune, UpgradeRune, JoinGuild, MakeFriend,
}

public sealed class AchieveRecord
{
    public int achieveId, step = 1, progressVal, isComplete;
}

sealed class AchievementScripts : Scripts
{
    [Script("/achievement/receive.php")]
    void Receive()
    {
        AchievementInfo.eTYPE tab = (AchievementInfo.eTYPE)Int("tabType");
        int id = Int("achieveId"), taken = 0;
        foreach (AchieveRecord record in Player.achievementInfo)
            if (AchieveManager.Instance.GetAchieveInfo(record.achieveId) is { } info && (Flag("isAll") ? info.m_nType == tab : info.m_nID == id))
                while (Take(record, info) && ++taken > 0 && Flag("isAll")) { }
        if (taken == 0)
            throw new Refusal("ERR_TAKEN");
    }

    /// <summary>What was achieved outside battles.</summary>
    [Script("/achievement/add_achieve_value.php")]
    void Add() => CountReported();

    [Script("/achievement/guide_receive.php")]
    void ReceiveGuide()
    {
        if (GuideAchieveManager.Instance.GetCurrentStep(Player.guideAchieveStep) is not { } step || !IsMet(step))
            throw new Refusal("ERR_TAKEN");
        Player.guideAchieveStep++;
        Give(step.rewardType, step.rewardVal);
    }

    /// <summary>Gives the reward of the record's step if it is reached.</summary>
    bool Take(AchieveRecord record, AchievementInfo info)
    {
        if (record.isComplete != 0 || record.progressVal < info.GetCompleteVal(record.step))
            return false;
        for (int i = 0; i < 2; i++)
            Give(info.StepInfo(record.step).rewardType[i], info.GetRewardVal(i, record.step));
        if (record.step < info.endStep)
            record.step++;
        else
            record.isComplete = 1;
        return true;
    }

    /// <summary>Where the server can see it; the other deeds only the game knows.</summary>
    bool IsMet(GuideAchieveInfo step) => step.type switch
    {
        GuideAchieveInfo.eTYPE.eSTAGE => WorldMapManager.Instance.GetStageInfo(step.guideVal) is { } stage && Player.Stars(stage) > 0,
        GuideAchieveInfo.eTYPE.eLEADER_LVL => Player.LeaderLevels.Any(level => level >= step.guideVal),
        GuideAchieveInfo.eTYPE.eEMPL => Player.advInfo.Count >= step.guideVal,
        GuideAchieveInfo.eTYPE.eADV_TRAINING => Player.advInfo.Exists(hero => hero.training >= step.guideVal),
        GuideAchieveInfo.eTYPE.eADV_TRANS => Player.advInfo.Exists(hero => hero.trans >= step.guideVal),
        _ => true,
    };
}

public abstract partial class Scripts
{
    const int MostReported = 100;

    /// <summary>Takes over the progress that only the game can see, such as that of feats in battle.</summary>
    protected void CountReported()
    {
        if (Text("achievementInfo") is not { Length: > 0 } text)
            return;
        foreach (Json value in Json.Parse(text))
            if (value["achieveId"].Int is var id && !Player.Achievements.Values.Any(counted => counted.Contains(id)))
                Player.Achieve(id, Math.Clamp(value["addProgressVal"].Int, 0, MostReported));
    }
}
