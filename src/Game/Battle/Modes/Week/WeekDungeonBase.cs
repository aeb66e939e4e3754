namespace Cairnwake.Game;

/// <summary>
/// The rule of one of the week's dungeons. They are numbered, and named, as if each had a day of its own; on which days they
/// are open is another matter.
/// </summary>
public abstract class WeekDungeonBase(WDInfo info)
{
    /// <summary>Waves that a dungeon can have, besides those who are there from the start.</summary>
    protected const int MostWaves = 9;

    protected WDInfo m_Info => info;

    public int Week => info.week;

    protected static PlayManager Battle => PlayManager.Instance;
    protected static TurnManager Turns => TurnManager.Instance;

    /// <summary>None for a dungeon that nobody knows.</summary>
    public static WeekDungeonBase? CreateWeek(WDInfo wdInfo) => wdInfo.week switch
    {
        1 => new MondayDungeon(wdInfo),
        2 => new TusedayDungeon(wdInfo),
        3 => new WednesdayDungeon(wdInfo),
        4 => new ThursdayDungeon(wdInfo),
        5 => new FridayDungeon(wdInfo),
        6 => new SaturdayDungeon(wdInfo),
        _ => null,
    };

    /// <summary>Whom the server has set up: first those who are there from the start, then the waves by their numbers. Some are missing.</summary>
    internal static IEnumerable<Json> Groups => Enumerable.Range(0, MostWaves + 1).Select(wave => Battle.StageBattleInfo?[$"{wave}"] ?? default);

    // ---- what each day says itself

    /// <summary>True when it is over. It has started then what comes next.</summary>
    public abstract bool CheckEndBattle();

    /// <summary>What is shown before the first turn.</summary>
    public abstract Steps WeekDungeonDirecting_C();

    /// <summary>What is to be done.</summary>
    public virtual string Task => Desc();

    /// <summary>Reminds the player of that, and tells again whenever it changes.</summary>
    public virtual void SettingDesc(BattleHud hud) => hud.ShowGoal(Task);

    /// <summary>0 for none.</summary>
    public virtual int GetTurnLimit() => 0;

    /// <summary>Everybody stands on the map.</summary>
    public virtual void SettingObject() { }

    public virtual Steps StartTurn_C(int turn)
    {
        yield break;
    }

    public virtual void UpdateSituation(eSITUATION eSituation, BattleObject? target, SituationArgs? hash) { }

    /// <summary>Where heroes go who play by themselves and have nobody left to fight.</summary>
    public virtual IEnumerable<BattleObject> Lures => [];

    /// <summary>The second star, where only whoever was there can judge it.</summary>
    protected virtual bool HasSecondStar => false;

    /// <summary>Goblins killed.</summary>
    public int DeadCount { get; protected set; }

    // ---- stars

    /// <summary>1 for each that a victory earns now.</summary>
    public int[] ClearStar()
    {
        int[] jobs = [.. Battle.CurrentPlayerInfoList.Select(hero => hero.AdvInfo?.charInfo.JobID ?? 0)];
        return [.. Enumerable.Range(1, 3).Select(star => info.IsStarWon(star, Turns.AllTurnCount, Battle.Fallen.GetDeadCount(), jobs, DeadCount) ?? HasSecondStar ? 1 : 0)];
    }

    // ---- words that the days share

    protected string Desc(params string[] values) => TextManager.Instance.GetClientText($"WD_INGAME_DESC_{Week}", values);

    protected static Routine Run(Steps steps) => Turns.Run(steps);

    protected static List<BattleObstacle> Things(eBATTLE_OBJECT_TYPE kind) => Turns.GetObstacleList().FindAll(thing => thing.ObjectType == kind);

    protected static void LookAtAll()
    {
        BattleCamera.GlideTo(Vector2.Zero, 0.3f);
        BattleCamera.Zoom(DungeonCamera.WD_DIRECTION_ORTHO_SIZE, 0.3f);
    }

    /// <summary>At the only one, or at all.</summary>
    protected static void LookAt(IReadOnlyList<BattleObject> things)
    {
        if (things.Count == 1)
            BattleCamera.JumpTo(things[0].CameraFocus);
        else
            LookAtAll();
    }

    protected static void LookClosely(BattleObject thing)
    {
        BattleCamera.Zoom(DungeonCamera.INGAME_DIRECTION_ORTHO_SIZE);
        BattleCamera.JumpTo(thing.CameraFocus + new Vector2(0, 50));
    }

    /// <summary>The task of the day stands over the map, as long as something of it is shown.</summary>
    protected Steps Announce(Steps shown, float after)
    {
        Battle.Hud.ShowWeekDungeon(m_Info.GetMission(), m_Info.GetDesc(1));
        yield return Run(shown);
        yield return Run(Battle.Hud.HideWeekDungeon_C());
        yield return Wait.Game(after);
    }

    protected static Steps Pause(float seconds)
    {
        yield return Wait.Game(seconds);
    }

    /// <summary>All of them do something, and go on as they stand.</summary>
    protected static Steps Play(IReadOnlyList<BattleObstacle> things, string clip, string then = "")
    {
        foreach (BattleObstacle thing in things)
            thing.SetAnimation(clip, false);
        while (things.Count > 0 && things[0] != null && !things[0].m_Skel.IsCompleteAnimation())
            yield return Wait.Frame;
        if (then.Length > 0)
            foreach (BattleObstacle thing in things)
                thing.SetAnimation(then, true);
    }

    protected static void PlayUi(string sound) => SoundManager.Instance.PlayES("BattleUISound", sound, false, 0.05f);

    protected static bool Lose()
    {
        BattleMapManager.Instance.FailBattleMap(false);
        return true;
    }

    /// <summary>Nobody acts any more, and after what is to be seen of the victory the result comes.</summary>
    protected static bool Win(Steps? shown = null)
    {
        if (shown is null)
            BattleMapManager.Instance.EndBattleMap();
        else
            Run(End(shown));
        return true;

        static Steps End(Steps shown)
        {
            yield return Wait.Frame; // whoever has won it is still at it
            if (Turns.CurrentTurnObject.Alive() is { } last)
                last.EndTurn(true);
            Battle.Hud.SetActive(false);
            yield return Run(shown);
            BattleMapManager.Instance.EndBattleMap();
        }
    }

    /// <summary>Monsters that come while the battle goes on.</summary>
    protected static Steps Summon(IEnumerable<EnemySpawnInfo> wave, Action<BattleCharacter>? prepare = null)
    {
        LookAtAll();
        yield return Wait.Game(0.7f);
        foreach (EnemySpawnInfo spawn in wave)
            if (spawn.SummonEnemy().Alive() is { } monster)
                prepare?.Invoke(monster);
        yield return Wait.Game(1.5f);
    }

    /// <summary>Where a monster comes in.</summary>
    public sealed record EnemySpawnInfo(int m_ID, int m_Level, int m_X, int m_Y, eOBJECT_DIR m_eDIR)
    {
        public EnemySpawnInfo(Json json) : this(json["charId"].Int, json["lvl"].Int, json["x"].Int, json["y"].Int, (eOBJECT_DIR)json["dir"].Int) { }

        public EnemySpawnInfo(BattleObject target) : this(target.CharacterID, target.Level, target.CurrentTile!.m_Index.x, target.CurrentTile.m_Index.y, target.Direction) { }

        /// <summary>It is awake, and stands beside its place if somebody else is there. Without any room it stays away.</summary>
        public BattleCharacter? SummonEnemy()
        {
            if (FreeTile().Alive() is not { } tile
                || ObjectFactory.ActiveTestMonster(m_ID, m_Level, tile.m_Index.x, tile.m_Index.y, BattleObject.DEFAULT_MONSTER_GROUP, false).Alive() is not { } monster)
                return null;
            monster.AIMachine.StopSearching();
            monster.SetDirection(m_eDIR, false);
            Fallen.SummonEffect(monster, true, "");
            Turns.RefreshCurrentTurnList();
            return monster;
        }

        BattleTile? FreeTile()
        {
            BattleTile? place = BattleMapManager.Instance.GetBattleTile(m_X, m_Y);
            if (place == null || place.IsEmptyTile())
                return place;
            const int Farthest = BattleMap.MAX_TILE_W_COUNT + BattleMap.MAX_TILE_H_COUNT - 2;
            for (int range = 2; range <= Farthest; range++)
                if (place.Map!.GetEmptyTileList(place, range, true, null, true, true) is { Count: > 0 } free)
                    return free[World.Current.Chance.Int(0, free.Count - 1)];
            return null;
        }
    }
}
