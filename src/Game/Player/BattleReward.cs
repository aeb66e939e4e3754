namespace Cairnwake.Game;

/// <summary>
/// What a battle has brought. The account has it already; what the player and the heroes were before stands here, for the
/// gauges that run on from there.
/// </summary>
public sealed class BattleReward
{
    readonly Dictionary<AdvInfo, (int Level, int Exp)> heroes;

    /// <summary>Takes the answer over.</summary>
    public BattleReward(Json answer)
    {
        UserInfo user = UserInfo.Instance;
        Answer = answer;
        (Level, Exp) = (user.Level, user.Exp);
        heroes = user.m_DicAdvInfo.Values.ToDictionary(hero => hero, hero => (hero.lvl, hero.exp));
        user.IsNewFissureDungeon |= answer.Has("isNewFissureDungeon");
        foreach (string things in (string[])["updateInvenInfo", "gachaBox", "FCGachaBox"])
            user.UpdateInven(answer[things]);
        if (answer["clearStageInfo"].Has("stageId"))
            WinStage(answer["clearStageInfo"]);
        if (answer.Has("updateAdvInfo"))
            user.UpdateAdvInfo(answer["updateAdvInfo"]);
        if (answer.Has("updateUserInfo"))
            user.UpdateInfo(answer["updateUserInfo"]);
    }

    public Json Answer { get; }

    /// <summary>The player's, before.</summary>
    public int Level { get; }
    public int Exp { get; }

    public (int Level, int Exp) Before(AdvInfo hero) => heroes.TryGetValue(hero, out (int, int) before) ? before : (hero.lvl, hero.exp);

    /// <summary>The stage that was won, if it was one.</summary>
    public StageInfo? Stage { get; private set; }

    /// <summary>The player had not won the stage before.</summary>
    public bool IsFirstClear { get; private set; }

    void WinStage(Json clear)
    {
        Stage = WorldMapManager.Instance.GetFloor(clear["floorId"].Int)?.GetStage(clear["stageId"].Int);
        if (Stage is null)
            return;
        IsFirstClear = Stage.grade == 0;
        Stage.grade = Math.Max(Stage.grade, clear["grade"].Int);
        if (!IsFirstClear || Stage.GetStageNumber() != 10)
            return;
        if (clear.Has("floorClearPerAllUser"))
            UserInfo.Instance.FloorClearPerAllUser = Json.Write(clear["floorClearPerAllUser"]);
        UserInfo.Instance.FirstClearFloorId = Stage.floorId;
    }
}
