/*
 * Sets up battle rounds from JSON on a bare map and checks which units reach the turn list and
 * which tiles they get. The constructor fills the shared managers first: the nested mode becomes
 * the current one, the character and spawn tables are parsed and the object pool is made. Each
 * test then lays its map, calls Place and reads the outcome from TurnManager and the tiles.
 */
namespace Cairnwake.Tests;

/// <summary>Rounds as the server sets them up.</summary>
public sealed class PlacementTests : ScreenTest
{
    sealed class Round : BattleModeBase
    {
        public void Place(string json, UserQuestInfo? quest = null) => SettingObject(Json.Parse(json), quest, false);
    }

    readonly Round round;

    public PlacementTests()
    {
        PlayManager.Instance.CurrentBattleMode = round = new SceneObject("round").Add<Round>();
        CharacterInfoManager.Instance.Parse("CharacterData");
        PlayerSpawnManager.Instance.Parse("CharacterSpawn");
        ResourceManager.Instance.CreateBattleObjectPool();
    }

    [Fact]
    public void Monsters_stand_where_they_are_told_or_wherever_there_is_room()
    {
        Skirmish.BareMap(3, 2);
        // With the monster at 1,1 there are more requests than the six tiles can hold, so some of
        // these nine must go without a place.
        string stray = string.Join(',', Enumerable.Repeat("{\"charId\":200051,\"lvl\":1,\"dir\":0,\"x\":2,\"y\":\"R\"}", 9));
        round.Place($"{{\"charSpawnInfo\":[{{\"charId\":200051,\"lvl\":1,\"dir\":1,\"x\":1,\"y\":1}},{{\"charId\":1,\"x\":0,\"y\":0}},{stray}]}}");
        List<BattleObject> units = TurnManager.Instance.TurnObjectList;
        Assert.Equal(6, units.Count); // as many as there are tiles
        Assert.Equal((BattleMapManager.Instance.GetBattleTile(1, 1), eOBJECT_DIR.eDIR_RIGHT), (units[0].CurrentTile, units[0].Direction));
        Assert.Equal(6, units.Select(unit => unit.CurrentTile).Distinct().Count());
        Assert.All(units, unit => Assert.Equal(BattleObject.DEFAULT_MONSTER_GROUP, unit.Group));
    }

    [Fact]
    public void Who_has_to_be_rescued_is_in_good_health()
    {
        Skirmish.BareMap(10, 10);
        QuestManager.Instance.Parse("Quest");
        UserQuestInfo quest = new();
        quest.Parse(Json.Parse("{\"questId\":1015,\"progressVal\":0}"));
        round.Place("{}", quest);
        BattleObject guest = Assert.Single(TurnManager.Instance.TurnObjectList);
        // The setup JSON is empty, so both the guest and the tile 4,4 come from the quest.
        Assert.Equal((true, BattleMapManager.Instance.GetBattleTile(4, 4)), (guest.IsNPC(), guest.CurrentTile));
        // The range starts at 2, so a guest with a single point left fails as a dead one does.
        Assert.InRange(guest.Status.CurrentHP, 2, guest.Status.MaxHP);
    }

    [Fact]
    public void The_fallen_keep_their_place_but_do_not_stand_on_it()
    {
        Skirmish.BareMap(10, 10);
        PlayManager.Instance.CurrentPlayerInfoList.Add(new StagePlayerInfo { AdvInfo = new AdvInfo(), Status = new BattleStatus { CurrentHP = 0 }, Pos = 1, CharacterID = 5 });
        round.Place("{}");
        Assert.NotNull(PlayManager.Instance.GetPlayerSpawnTile(5));
        Assert.Empty(TurnManager.Instance.TurnObjectList);
    }
}
