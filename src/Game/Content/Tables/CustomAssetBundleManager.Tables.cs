/*
 * Loads the game's tables by handing a table name to the parser of the manager that keeps it.
 * AllScriptParse runs through them one after another in a fixed order, and its local function Read
 * shields the run from a failing parser, so the tables after it are still loaded. The tables live
 * in the managers; here only the flag for the answer is kept. A parser that looks things up in
 * another manager needs that manager's table to be read earlier.
 */
namespace Cairnwake.Game;

public sealed partial class CustomAssetBundleManager
{
    /// <summary>Reads all tables afresh. One that is missing or damaged is told in the log, and the answer is false.</summary>
    public bool AllScriptParse()
    {
        // Shared with Read, which can only turn it to false; a later success does not make up for
        // an earlier failure.
        bool whole = true;
        Read("BadChat", TextManager.Instance.ParseBadChat);
        Read("SourceCodeText", TextManager.Instance.Parse);
        Read("AttendReward", AttendManager.Instance.Parse);
        Read("AttendEvent", AttendManager.Instance.ParseEvent);
        Read("Face", FaceAndBorderManager.Instance.ParseFace);
        Read("Border", FaceAndBorderManager.Instance.ParseBorder);
        Read("Support", SupportManager.Instance.Parse);
        Read("Leader", LeaderManager.Instance.Parse);
        // The four character tables fill separate dictionaries that are not checked against each
        // other, so a failure in one leaves the other three usable.
        Read("CharacterData", CharacterInfoManager.Instance.Parse);
        Read("AdvTrans", CharacterInfoManager.Instance.ParseTransInfo);
        Read("AdvSkin", CharacterInfoManager.Instance.ParseSkinInfo);
        Read("AdvSkill", CharacterInfoManager.Instance.ParseSkillLearnInfo);
        Read("SkillData", SkillManager.Instance.Parse);
        Read("Area", AreaManager.Instance.Parse);
        // A doll asks for its stats when they are wanted, not while it is parsed, so the stats may
        // be read before the dolls.
        Read("DollLevelUp", DollManager.Instance.ParseLevelInfo);
        Read("DollStat", DollManager.Instance.ParseStatInfo);
        Read("Doll", DollManager.Instance.Parse);
        Read("DollCompose", DollManager.Instance.ParseCompose);
        Read("ItemCombine", ItemManager.Instance.ParseItemCombine);
        Read("ItemEffect", ItemManager.Instance.ParseItemEffect);
        Read("SetItem", ItemManager.Instance.ParseSetItem);
        // Has to stay ahead of Draw, whose rows turn item numbers into items while they are
        // parsed.
        Read("Item", ItemManager.Instance.ParseItem);
        Read("SpellGiveCost", SpellGiveManager.Instance.ParseSGCost);
        Read("SpellGiveStat", SpellGiveManager.Instance.ParseSGStat);
        Read("Shop", ShopManager.Instance.Parse);
        Read("PackageProduct", ShopManager.Instance.ParsePackage);
        // Numbers that ItemManager does not know are dropped from a box without a message. Read
        // before Item on a first load, the boxes would have their chances but no things in them.
        Read("Draw", Draws.Instance.Parse);
        Read("Quest", QuestManager.Instance.Parse);
        Read("Achievement", AchieveManager.Instance.Parse);
        Read("StageAchieve", AchieveManager.Instance.ParseStageAchieve);
        Read("Map", WorldMapManager.Instance.Parse);
        Read("BattleRound", RoundManager.Instance.Parse);
        Read("UserLevelUp", UserLevelUpManager.Instance.Parse);
        Read("AgitLevelUp", AgitLevelUpManager.Instance.Parse);
        Read("TeamLevelUp", TeamLevelUpManager.Instance.Parse);
        Read("GuildLevelUp", GuildLevelUpManager.Instance.Parse);
        Read("GuildSkill", GuildSkillManager.Instance.Parse);
        Read("GuildRaid", GuildRaidManager.Instance.Parse);
        Read("LevelupPackage", LPManager.Instance.Parse);
        Read("AdvLevelUp", AdvLevelUpManager.Instance.Parse);
        Read("ItemLevelUp", ItemLevelUpManager.Instance.Parse);
        Read("ItemTransLevelUp", ItemLevelUpManager.Instance.ParseTrans);
        Read("SkillLevelUp", SkillLevelUpManager.Instance.Parse);
        Read("InvenLevelUp", InvenLevelUpManager.Instance.Parse);
        Read("IntimacyLevelUp", IntimacyLevelUpManager.Instance.Parse);
        Read("RuneLevelUp", RuneLevelUpManager.Instance.Parse);
        Read("AdvTraining", AdvTrainingManager.Instance.Parse);
        Read("HardShipTower", HardShipTowerManager.Instance.Parse);
        Read("WeekDungeon", WeekDungeonManager.Instance.Parse);
        // Also raises DD_MAX_LVL. The former value takes part in the maximum, so reading a table
        // with fewer levels again does not lower it.
        Read("DescentDungeon", DescentDungeonManager.Instance.Parse);
        Read("RandomWall", RandomWallManager.Instance.Parse);
        Read("ChampionSkill", ChampionManager.Instance.Parse);
        Read("ArenaReward", ArenaManager.Instance.ParseReward);
        Read("ArenaRankerReward", ArenaManager.Instance.ParseRankerReward);
        Read("ArenaRank", ArenaManager.Instance.ParseRankInfo);
        Read("ArenaSpawn", ArenaManager.Instance.ParseArenaSpawn);
        Read("Scenario", ScenarioManager.Instance.Parse);
        Read("CharacterSpawn", PlayerSpawnManager.Instance.Parse);
        Read("StatusEffect", StatusEffectManager.Instance.Parse);
        Read("GuideAchieve", GuideAchieveManager.Instance.Parse);
        Read("TimeEvent", EventManager.Instance.ParseTimeEvent);
        Read("ConnectEvent", EventManager.Instance.ParseConnectEvent);
        Read("Roulette", EventManager.Instance.ParseRoulette);
        Read("Marathon", EventManager.Instance.ParseMarathon);
        Read("PurchaseData", PurchaseManager.Instance.Parse);
        Read("FissureDungeon", FissureDungeonManager.Instance.Parse);
        Read("FDReward", FissureDungeonManager.Instance.ParseReward);
        Read("RuneMake", RuneManager.Instance.ParseRuneMake);
        Read("RuneStat", RuneManager.Instance.ParseRuneStat);
        Read("RuneDissolve", RuneManager.Instance.ParseRuneDissolve);
        Read("Pub", PubManager.Instance.Parse);
        Read("EntertainMealCost", PubManager.Instance.ParseMealCost);
        Read("ScarecrowEvent", ScarecrowEventManager.Instance.ParseInfo);
        Read("ScarecrowReward", ScarecrowEventManager.Instance.ParseReward);
        Read("ETCCompose", ComposeManager.Instance.Parse);
        // Written after failures too; it marks the end of the run, not its success.
        World.Log.Info("AllScriptParse");
        return whole;

        // The name serves both as the parser's argument and as the table's name in the log.
        void Read(string fileName, Func<string, bool> parse)
        {
            try
            {
                // The bool that comes back is not looked at. Only an exception counts as a
                // failure, so a parser has to throw for AllScriptParse to answer false.
                parse(fileName);
            }
            catch (Exception e)
            {
                // The exception ends here, and rows that the parser stored before it stay in its
                // manager.
                TQLogManager.LogError($"The table {fileName} cannot be read: {e.Message}");
                whole = false;
            }
        }
    }
}
