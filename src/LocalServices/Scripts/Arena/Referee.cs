namespace Cairnwake.LocalServices;

/// <summary>
/// Fights the matches of the arena that players say they have won. Both sides fight by themselves there, and the same seed has one
/// fight, so nobody has to be believed. It has a world apart from the server's, which goes on with others meanwhile.
/// </summary>
sealed class Referee(LocalHostOptions options) : BattleHud, IDisposable
{
    const float Frame = 1 / 60f;

    /// <summary>In the match's own seconds; none has lasted for half as long.</summary>
    const int Longest = 3600;

    readonly SemaphoreSlim turn = new(1);
    World? world;
    PacketBase? end;
    bool isOver;

    /// <summary>Fights the match that a player is in. It may be done already, for a game that has waited for long asks again.</summary>
    public async Task Judge(Database data, int player)
    {
        await turn.WaitAsync();
        try
        {
            if (data.Turn(() => MatchOf()?.evidence) is not { Length: > 0 } evidence)
                return;
            bool isLost = IsLost(evidence);
            data.Turn(() =>
            {
                if (MatchOf() is { } match && match.evidence == evidence)
                    (match.evidence, match.isLost) = ("", isLost);
                return 0;
            });
        }
        finally
        {
            turn.Release();
        }

        BattleRecord? MatchOf() => data.Find<Player>(player)?.battle;
    }

    /// <summary>Where it can't be fought here the game is believed.</summary>
    bool IsLost(string evidence)
    {
        try
        {
            return Fight(Json.Parse(evidence)) is WebMassage.LOSE_ARENA_MATCH;
        }
        catch (Exception e)
        {
            options.Log.Error($"The referee can't fight a match: {e}");
            Forget(); // there is no telling what state it is in
            return false;
        }
    }

    PacketBase Fight(Json match)
    {
        using World.Scope _ = (world ??= Prepare()).Enter();
        UserInfo.Instance.Parse(match["account"]);
        PVPManager.Instance.Meet(match["entry"]);
        PlayManager battle = PlayManager.Instance;
        battle.LeaveScene();
        BattleMapManager.Instance.CleanUp(); // something of the last match may still lie there
        battle.SettingBattleMode(new ArenaGoal());
        battle.battleTeamInfo = UserInfo.Instance.CurrentEditTeamInfo = UserInfo.Instance.GetTeamInfo(match["team"].Int);
        (battle.Hud, end) = (this, null);
        battle.CurrentBattleMode!.CreateBattleMap();
        battle.CurrentBattleMode.InitBeforeEnter(true);
        for (double start = world.Clock.Game; end is null; world.Frame(Frame))
            if (world.Clock.Game > start + Longest)
                throw new TimeoutException($"It goes on for ever in turn {TurnManager.Instance.AllTurnCount}");
        return end;
    }

    public override void Tell(PacketBase end) => this.end = end;

    /// <summary>How long the figures' clips are decides who is struck first, so it takes more than the tables.</summary>
    World Prepare()
    {
        World made = new(new WorldOptions { Log = options.Log });
        using World.Scope _ = made.Enter();
        foreach (string file in Directory.GetFiles(options.ContentFolder).Where(file => Path.GetFileName(file) is not (['.', ..] or CustomAssetBundleManager.PATCH_INFO_NAME)))
            made.Assets.OpenBundle(Path.GetFileName(file), file);
        CustomAssetBundleManager.Instance.AllScriptParse();
        ResourceManager.Instance.CreateBattleObjectPool();
        return made;
    }

    void Forget()
    {
        world?.Assets.Close();
        world = null;
    }

    public void Dispose()
    {
        if (isOver)
            return;
        isOver = true;
        turn.Wait(); // nobody fights after that
        Forget();
    }
}
