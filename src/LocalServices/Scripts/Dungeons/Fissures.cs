namespace Cairnwake.LocalServices;

/// <summary>Battles behind the fissures. They cost nothing, but for a while only.</summary>
sealed class FissureScripts() : BattleScripts(BattleModeBase.eMODE.eFISSURE_DUNGEON)
{
    const int AllStars = 3;

    /// <summary>Whoever chooses a team while the way in closes may still go.</summary>
    static readonly TimeSpan Grace = TimeSpan.FromMinutes(10);

    /// <summary>Of 100,000 victories with all stars, so many bring a piece of the gear that is found nowhere else.</summary>
    const int FindsOfGear = 5_000;

    [Script("/fissure_dungeon/enter_dungeon.php")]
    void Enter()
    {
        FDInfo fissure = Fissure(Int("enterFDId"));
        if (Now >= Player.FDOpenDate + Grace)
            throw new Refusal("ERR_CLOSED");
        if (fissure.id > 1 && Stars(fissure.id - 1) < AllStars)
            throw new Refusal("ERR_TOO_EARLY");
        RoundSetup round = fissure.SetUp();
        Begin(fissure.id, [round]);
        Tell("FDInfo", round);
    }

    /// <summary>What the fissure's level gives, and a cash stone for each star that is new.</summary>
    [Script("/fissure_dungeon/clear_dungeon.php", Things = "gachaBox")]
    void Win()
    {
        BattleRecord battle = Won();
        FDInfo fissure = Fissure(battle.row);
        int before = Stars(fissure.id), stars = fissure.Stars(battle.turns);
        if (stars == 0)
            throw new Refusal("ERR_2");
        if (before == 0)
        {
            Player.FDInfo.Add(new FissureRecord { FDId = fissure.id });
            Announce(ChattingMsg.eCHAT_TYPE.eFD_CLEAR, Player, new { dungeonId = fissure.id });
        }
        Player.FDInfo.Find(record => record.FDId == fissure.id)!.clearStarCnt = Math.Max(before, stars);
        Tell("clearStarCnt", stars);
        if (stars > before)
            GiveMoney("reward", ePAY_TYPE.eCASH_STONE, stars - before);
        if (FissureDungeonManager.Instance.GetFDRewardInfo(fissure.Lvl) is { } reward)
            Give(reward.RewardType, reward.RewardVal);
        if (stars == AllStars && Happens(FindsOfGear))
            Find(OneOf(ItemManager.Instance.GetItemInfoList().FindAll(item => item.IsGear() && !item.IsFoundAnywhere())));
        Teach(battle, BattleRules.Experience(fissure.MonLvl));
        Player.Did(Deed.ClearFissure);
    }

    static FDInfo Fissure(int id) => FissureDungeonManager.Instance.GetFDInfo(id) ?? throw new Refusal("ERR_2");

    int Stars(int fissure) => Player.FDInfo.Find(record => record.FDId == fissure)?.clearStarCnt ?? 0;
}
