namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    [Update("updateAchieveInfo")]
    public List<AchieveRecord> achievementInfo = [];

    public int guideAchieveStep = 1;

    /// <summary>How often each feat can have been done in the battles that the player has entered, less what was reported of them.</summary>
    [Unsent]
    public Dictionary<int, int> feats = [];

    /// <summary>What the guide asks for and may leave no other trace, as a <see cref="GuideAchieveInfo.eTYPE"/>.</summary>
    [Unsent]
    public List<int> guided = [];

    internal static readonly Dictionary<Deed, int[]> Achievements = new()
    {
        [Deed.SignIn] = [101],
        [Deed.ClearStage] = [102, 205, 556],
        [Deed.ClearQuest] = [103, 501],
        [Deed.FightInArena] = [104, 206],
        [Deed.SendFriendPoint] = [105],
        [Deed.ClearTowerFloor] = [235],
        [Deed.ClearFissure] = [237],
        [Deed.ClearDrownedCastle] = [247],
        [Deed.ClearStayingShip] = [248],
        [Deed.ClearStillWater] = [249],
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

    internal void RememberForGuide(GuideAchieveInfo.eTYPE deed)
    {
        if (!guided.Contains((int)deed))
            guided.Add((int)deed);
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
    SignIn, ClearStage, ClearQuest, FightInArena, SendFriendPoint, ClearTowerFloor, ClearFissure, ClearDrownedCastle, ClearStayingShip, ClearStillWater,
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
                while (Take(record, info, Give) && ++taken > 0 && Flag("isAll")) { }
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

    bool IsMet(GuideAchieveInfo step) => Player.guided.Contains((int)step.type) || step.type switch
    {
        GuideAchieveInfo.eTYPE.eSTAGE => WorldMapManager.Instance.GetStageInfo(step.guideVal) is { } stage && Player.Stars(stage) > 0,
        GuideAchieveInfo.eTYPE.eLEADER_LVL => Player.LeaderLevels.Any(level => level >= step.guideVal),
        GuideAchieveInfo.eTYPE.eEMPL => Player.advInfo.Count >= step.guideVal,
        GuideAchieveInfo.eTYPE.eADV_TRAINING => Player.advInfo.Exists(hero => hero.training >= step.guideVal),
        GuideAchieveInfo.eTYPE.eADV_TRANS => Player.advInfo.Exists(hero => hero.trans >= step.guideVal),
        GuideAchieveInfo.eTYPE.eADV_INTIMACY_LVL => Player.pubInfo.Exists(guest => guest.intimacyLvl >= step.guideVal),
        GuideAchieveInfo.eTYPE.eADV_WEAR_RUNE => Player.invenInfo.Exists(item => item.sealAIId != 0),
        GuideAchieveInfo.eTYPE.eSHOP_EQUIP_GACHA => Player.gachaEquipCnt > 0,
        GuideAchieveInfo.eTYPE.eSHOP_PIECE_GACHA => Player.gachaPieceCnt > 0,
        GuideAchieveInfo.eTYPE.eSHOP_CREATURE_GACHA => Player.invenInfo.Exists(item => InfoOf(item).m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL),
        GuideAchieveInfo.eTYPE.eARENA_DEFENSE_TEAM => true, // a look at it is enough, and nobody tells of that
        GuideAchieveInfo.eTYPE.eALL_CLEAR => true, // after all others
        _ => false,
    };
}

public abstract partial class Scripts
{
    const int StoryWatched = 555, AccountLinked = 558;

    static readonly Dictionary<string, GuideAchieveInfo.eTYPE> GuideSteps = new()
    {
        ["/adv_info/level_up.php"] = GuideAchieveInfo.eTYPE.eADV_UPGRADE,
        ["/adv_info/adv_skill_upgrade.php"] = GuideAchieveInfo.eTYPE.eADV_SKILL_UPGRADE,
        ["/pub/entertain_meal.php"] = GuideAchieveInfo.eTYPE.eADV_MEAL,
        ["/forge/upgrade.php"] = GuideAchieveInfo.eTYPE.eEQUIP_UPGRADE,
        ["/forge/spell_give.php"] = GuideAchieveInfo.eTYPE.eEQUIP_SPELLGIVE,
        ["/forge/trans.php"] = GuideAchieveInfo.eTYPE.eEQUIP_TRANS,
        ["/forge/combine.php"] = GuideAchieveInfo.eTYPE.eEQUIP_COMBINE,
        ["/forge/rune_make.php"] = GuideAchieveInfo.eTYPE.eRUNE_MAKE,
        ["/forge/rune_upgrade.php"] = GuideAchieveInfo.eTYPE.eRUNE_UPGRADE,
        ["/forge/doll_upgrade.php"] = GuideAchieveInfo.eTYPE.eCREATURE_UPGRADE,
        ["/inventory/lock.php"] = GuideAchieveInfo.eTYPE.eEQUIP_SEAL,
        ["/quest/clear.php"] = GuideAchieveInfo.eTYPE.eTODAY_QUEST_CLEAR,
        ["/friend/request_friend.php"] = GuideAchieveInfo.eTYPE.eFRIEND_REQUEST,
        ["/friend/friend_send_point.php"] = GuideAchieveInfo.eTYPE.eFP_SEND,
        ["/agit/enter_support.php"] = GuideAchieveInfo.eTYPE.eSUPPORT,
        ["/event/roulette.php"] = GuideAchieveInfo.eTYPE.eROULETTE,
        ["/user/collect_reward.php"] = GuideAchieveInfo.eTYPE.eCOLLECT,
        ["/week_dungeon/enter_dungeon.php"] = GuideAchieveInfo.eTYPE.eENTER_WD,
        ["/hardship_tower/enter_tower.php"] = GuideAchieveInfo.eTYPE.eENTER_HT,
        ["/arena/enter_match.php"] = GuideAchieveInfo.eTYPE.eENTER_ARENA,
        ["/descent_dungeon/enter_dungeon.php"] = GuideAchieveInfo.eTYPE.eENTER_DD,
        ["/fissure_dungeon/enter_dungeon.php"] = GuideAchieveInfo.eTYPE.eENTER_FD,
    };

    /// <summary>A script that the guide sends players to has done its work.</summary>
    void RememberForGuide(string path)
    {
        if (GuideSteps.TryGetValue(path, out GuideAchieveInfo.eTYPE step))
            player?.RememberForGuide(step);
    }

    /// <summary>Gives the rewards of the record's step if it is reached.</summary>
    protected static bool Take(AchieveRecord record, AchievementInfo info, Action<int, int> give)
    {
        if (record.isComplete != 0 || record.progressVal < info.GetCompleteVal(record.step))
            return false;
        for (int i = 0; i < 2; i++)
            give(info.StepInfo(record.step).rewardType[i], info.GetRewardVal(i, record.step));
        if (record.step < info.endStep)
            record.step++;
        else
            record.isComplete = 1;
        return true;
    }

    /// <summary>Before the goals of the day begin anew: what was earned and not taken comes by mail.</summary>
    protected void SendWhatWasLeft()
    {
        foreach (QuestRecord record in Player.todayQuestInfo)
            if (QuestManager.Instance.GetQuestInfo(record.questId) is { } quest && record.IsReady(quest))
            {
                Player.Did(Deed.ClearQuest);
                foreach ((int item, int count) in quest.m_RewardType.Zip(quest.m_RewardVal))
                    Send(item, count);
            }
        foreach (AchieveRecord record in Player.achievementInfo)
            if (AchieveManager.Instance.GetAchieveInfo(record.achieveId) is { m_nType: AchievementInfo.eTYPE.eTODAY } goal)
                while (Take(record, goal, Send)) { }

        void Send(int item, int count)
        {
            if (item != 0 && count > 0)
                Mail("POST_LEFT_TITLE", "POST_LEFT_MEMO", item, count);
        }
    }

    /// <summary>Takes over the progress that only the game can see, as far as the player can have made it: that of feats in battle.</summary>
    protected void CountReported()
    {
        foreach (Json value in Told("achievementInfo"))
        {
            int id = value["achieveId"].Int, by = Math.Clamp(value["addProgressVal"].Int, 0, id switch
            {
                StoryWatched => 1,
                AccountLinked => Server.Accounts.IsLinked(Player.account) ? 1 : 0,
                _ => Player.feats.GetValueOrDefault(id),
            });
            if (by == 0)
                continue;
            if (Player.feats.ContainsKey(id))
                Player.feats[id] -= by;
            Player.Achieve(id, by);
        }
    }
}
