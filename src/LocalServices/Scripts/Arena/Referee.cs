using System.Text.Json.Nodes;

namespace Cairnwake.LocalServices;

/// <summary>
/// Fights the matches of the arena before the players do. Both sides fight by themselves there, and the same seed has one fight,
/// so nobody has to be believed who has won. It has a world apart from the server's, which goes on with others meanwhile.
/// </summary>
sealed class Referee(LocalHostOptions options) : BattleHud, IDisposable
{
    const float Frame = 1 / 60f;

    /// <summary>In the match's own seconds; none has lasted for half as long.</summary>
    const int Longest = 3600;

    readonly Lock turn = new();
    World? world;
    PacketBase? end;

    /// <summary>The game is told of the same account, and gets the same answer to its entry.</summary>
    public bool IsLost(JsonObject account, int team, JsonObject entry)
    {
        lock (turn)
        {
            using World.Scope _ = (world ??= Prepare()).Enter();
            UserInfo.Instance.Parse(Json.Parse(account.ToJsonString()));
            PVPManager.Instance.Meet(Json.Parse(entry.ToJsonString()));
            PlayManager battle = PlayManager.Instance;
            battle.LeaveScene();
            BattleMapManager.Instance.CleanUp(); // something of the last match may still lie there
            battle.SettingBattleMode(new ArenaGoal());
            battle.battleTeamInfo = UserInfo.Instance.CurrentEditTeamInfo = UserInfo.Instance.GetTeamInfo(team);
            (battle.Hud, end) = (this, null);
            battle.CurrentBattleMode!.CreateBattleMap();
            battle.CurrentBattleMode.InitBeforeEnter(true);
            for (double start = world.Clock.Game; end is null && world.Clock.Game < start + Longest;)
                world.Frame(Frame);
            return end is WebMassage.LOSE_ARENA_MATCH;
        }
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

    public void Dispose() => world?.Assets.Close();
}
