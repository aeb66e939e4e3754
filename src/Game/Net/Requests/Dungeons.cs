namespace WebMassage;

/// <summary>Lets the player into a dungeon of the week again today.</summary>
public sealed class INIT_WEEK_DUNGEON(WDInfo wdInfo) : PacketBase
{
    public override void Send() => Post("/week_dungeon/init_dungeon.php", new Form { { "initWDWeek", wdInfo.week } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json);
        User.WDInitCnt = json["WDInitCnt"].Int;
        WeekDungeonManager.Instance.InitDungeon(wdInfo.week);
    }
}

/// <summary>Brings home what a dungeon of the week gives, without a battle.</summary>
public sealed class CLEAR_WEEK_DUNGEON_AT_ONCE(WDInfo dungeonInfo) : PacketBase
{
    public override void Send()
    {
        Form form = new()
        {
            { "isAtOnceClear", true },
            { "enterTeamId", new WeekGoal(dungeonInfo).Team?.id ?? 0 },
            { "enterWDId", dungeonInfo.id },
        };
        AchievementUpdate(form);
        Post("/week_dungeon/clear_dungeon.php", form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeItems(json);
        MergeItems(json, "gachaBox");
        MergeUserAndShow(json);
    }
}

/// <summary>Lets the player begin anew with a descent dungeon.</summary>
public sealed class INIT_DD(DescentDungeonInfo dungeon) : PacketBase
{
    public override void Send() => Post("/descent_dungeon/init_dungeon.php", new Form { { "initDungeonType", dungeon.type } });

    public override void Recv(WebCall resp, Json json) => MergeUser(json);
}

/// <summary>Opens the fissures again.</summary>
public sealed class FD_INIT : PacketBase
{
    public override void Send() => Post("/fissure_dungeon/init.php");

    public override void Recv(WebCall resp, Json json) => MergeUserAndShow(json);
}

/// <summary>Takes a reward for the stars of a floor: the first, second or third.</summary>
public sealed class STAGE_ACHIEVE_REWARD(StageAchieveInfo stageAchieveInfo, int step) : PacketBase
{
    public override void Send() => Post("/game/stage_achieve_clear.php", new Form { { "stageAchieveId", stageAchieveInfo.id }, { "step", step } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeFloor(json);
        MergeItems(json);
        MergeUserAndShow(json);
    }
}
