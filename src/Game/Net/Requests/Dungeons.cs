namespace WebMassage;

/// <summary>Lets the player into a dungeon of the week again today.</summary>
public sealed class INIT_WEEK_DUNGEON(WDInfo wdInfo) : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eINIT_WEEK_DUNGEON)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.wdInfo is { } dungeon ? new INIT_WEEK_DUNGEON(dungeon) : null;

    public override void Send() => Post("/week_dungeon/init_dungeon.php", new Form { { "initWDWeek", wdInfo.week } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json);
        Screens.WeekDungeonUI.InitCnt = json["WDInitCnt"].Int;
        WeekDungeonManager.Instance.InitDungeon(wdInfo.week);
        ShowReset(wdInfo.GetTitle(true));
    }

    internal static void ShowReset(string dungeon) => ShowDone(Text("CODE_1233", dungeon));
}

/// <summary>Brings home what a dungeon of the week gives, without a battle.</summary>
public sealed class CLEAR_WEEK_DUNGEON_AT_ONCE(WDInfo dungeonInfo) : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eWD_CLEAR_AT_ONCE)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.wdInfo is { } dungeon ? new CLEAR_WEEK_DUNGEON_AT_ONCE(dungeon) : null;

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
        MergeUser(json);
        MergeItems(json);
        MergeItems(json, "gachaBox");
        ShowRewards(json, "CODE_1208");
        PlaySound();
        ShowNotices();
    }
}

/// <summary>Lets the player begin anew with the descent dungeon that is shown.</summary>
public sealed class INIT_DD : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eINIT_DD)]
    static PacketBase? Chosen(UIDialogBtn asked) => Shown is null ? null : new INIT_DD();

    static DescentDungeonInfo? Shown => Screens.DescentDungeonUI.uiDescentDungeonInfo.dungeonInfo;

    readonly DescentDungeonInfo? asked = Shown;

    public override void Send()
    {
        if (asked is { } dungeon)
            Post("/descent_dungeon/init_dungeon.php", new Form { { "initDungeonType", dungeon.type } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        INIT_WEEK_DUNGEON.ShowReset(asked!.GetTitle());
    }
}

/// <summary>Opens the fissures again.</summary>
public sealed class FD_INIT : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eFD_INIT)]
    static PacketBase? Chosen(UIDialogBtn asked) => new FD_INIT();

    public override void Send() => Post("/fissure_dungeon/init.php");

    public override void Recv(WebCall resp, Json json) => MergeUserAndShow(json);
}

/// <summary>Takes a reward for the stars of a floor: the first, second or third.</summary>
public sealed class STAGE_ACHIEVE_REWARD(StageAchieveInfo stageAchieveInfo, int step) : PacketBase
{
    public override void Send() => Post("/game/stage_achieve_clear.php", new Form { { "stageAchieveId", stageAchieveInfo.id }, { "step", step } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json);
        MergeFloor(json);
        MergeItems(json);
        ShowRewards(json, "CODE_549");
        PlaySound();
        Screens.FloorSelectUI.uiStageAchieveBox.Load(stageAchieveInfo.floorId);
    }
}
