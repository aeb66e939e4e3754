namespace WebMassage;

/// <summary>Tells how a battle was won, and shows what it brings. Each kind of battle adds what only the game can see.</summary>
public abstract class BattleResult(string script) : PacketBase
{
    public override void Send()
    {
        PlayManager battle = PlayManager.Instance;
        Form form = [];
        int[] fallen = [.. battle.CurrentPlayerInfoList.Where(hero => hero.IsDead()).Select(hero => hero.AdvInfo?.id ?? 0)];
        if (fallen.Length > 0)
            form.Add("deadAdvId", Json.Write(fallen));
        form.Add("totalTurnCount", TurnManager.Instance.AllTurnCount);
        form.Add("totalMoveCount", battle.TotalMoveCount);
        AddMore(form);
        AchievementUpdate(form);
        Post(script, form);
    }

    protected virtual void AddMore(Form form) { }

    public override void Recv(WebCall resp, Json json)
    {
        BattleCamera.HoldStill();
        PlayManager.Instance.Hud.OpenResult(new BattleReward(json));
    }
}

/// <summary>Tells how much harm was done in a battle: at its end, whose result follows, or as the player leaves it for the town.</summary>
public abstract class ScoreResult(string script, int score, bool isReward, bool isHome = false) : BattleResult(script)
{
    protected override void AddMore(Form form) => form.Add("score", score);

    public override void Recv(WebCall resp, Json json)
    {
        if (isReward)
        {
            base.Recv(resp, json);
            return;
        }
        MergeItems(json);
        MergeItems(json, "gachaBox");
        MergeUser(json);
        ShowNotices();
        PlayManager.Instance.EndGame(isHome);
    }
}

/// <summary>The heroes have lost. A battle that isn't over for good can go on from the panel that opens then.</summary>
public sealed class GAME_OVER(bool bContinue) : PacketBase
{
    public override void Send() => Post("/game/game_over.php", new Form());

    public override void Recv(WebCall resp, Json json)
    {
        BattleHud hud = PlayManager.Instance.Hud;
        hud.SetActive(false);
        hud.OpenGameOver(bContinue);
    }
}
