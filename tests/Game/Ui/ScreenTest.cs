/*
 * Loads the game's bundles, screens and texts before a test, and can set up the state that a
 * screen finds during a battle. The bundles are opened first, then ScreenManager and TextManager
 * are filled. Fight puts a battle of the wanted mode into PlayManager and takes its goal from
 * GoalOf, which parses the tables first if need be.
 */
namespace Cairnwake.Tests;

/// <summary>A test with all of the game's content, in which every screen can be opened, and touched.</summary>
public abstract class ScreenTest : TouchTest
{
    protected ScreenTest()
    {
        foreach ((string name, string file) in TestContent.Bundles)
            World.Assets.OpenBundle(name, file);
        ScreenManager.Instance.Load();
        TextManager.Instance.ParseInternal("ClientText");
        TextManager.Instance.Parse("SourceCodeText");
    }

    protected static UIManager Hub => UIManager.Instance;

    /// <summary>As if a battle of this kind were going on.</summary>
    protected static void Fight(BattleModeBase.eMODE mode)
    {
        PlayManager.Instance.CurrentBattleMode = new SceneObject("battle").Add<AnyBattle>();
        PlayManager.Instance.CurrentBattleMode.Mode = mode;
        PlayManager.Instance.Goal = GoalOf(mode);
    }

    /// <summary>A row of the mode's table, or the first one.</summary>
    protected static BattleGoal? GoalOf(BattleModeBase.eMODE mode, int row = 0)
    {
        // A missing stage 10101 is the sign that the tables have not been parsed yet, so later
        // calls don't parse them again.
        if (WorldMapManager.Instance.GetStageInfo(10101) is null)
            CustomAssetBundleManager.Instance.AllScriptParse();
        // A row of 0 or less means the default: eWEEK_DUNGEON gives dungeon 101 for row 0, but
        // dungeon 102 for row 102. Modes such as eARENA ignore the row. A mode that isn't listed
        // gives null, which Fight then stores as the goal.
        return mode switch
        {
            BattleModeBase.eMODE.eSTAGE => new StageGoal(WorldMapManager.Instance.GetStageInfo(row > 0 ? row : 10101)!),
            BattleModeBase.eMODE.eHARD_SHIP_TOWER => new TowerGoal(HardShipTowerManager.Instance.GetTower(row > 0 ? row : 1)!),
            BattleModeBase.eMODE.eWEEK_DUNGEON => new WeekGoal(WeekDungeonManager.Instance.GetDungeon(row > 0 ? row : 101)!),
            BattleModeBase.eMODE.eDESCENT_DUNGEON => new DescentGoal(DescentDungeonManager.Instance.GetDungeon(row > 0 ? row : 101)!),
            BattleModeBase.eMODE.eFISSURE_DUNGEON => new FissureGoal(FissureDungeonManager.Instance.GetFDInfo(row > 0 ? row : 1)!),
            BattleModeBase.eMODE.eGUILD_RAID => new GuildRaidGoal(GuildRaidManager.Instance.GetRaidInfo(row > 0 ? row : 101)!),
            BattleModeBase.eMODE.eARENA => new ArenaGoal(),
            BattleModeBase.eMODE.eFRIENDSHIP_MATCH => new FriendshipGoal(),
            BattleModeBase.eMODE.eTUTORIAL => new FirstBattleGoal(),
            BattleModeBase.eMODE.ePREVIEW => new PreviewGoal(1),
            BattleModeBase.eMODE.eSCARECROW => new ScarecrowGoal(),
            _ => null,
        };
    }

    sealed class AnyBattle : BattleModeBase;
}
