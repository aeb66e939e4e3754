namespace Cairnwake.Game;

/// <summary>The team that is put together.</summary>
public sealed class UITeamInfo : Component
{
    public TeamInfo? selectTeamInfo { get; private set; }

    /// <summary>The two heroes whom no attacker of the player may bring.</summary>
    public BtnArenaWeakChar[] btnArenaWeakChar { get; } = [new(), new()];

    public void Load(TeamInfo teamInfo, bool IsFirst) => selectTeamInfo = teamInfo;

    /// <summary>Takes over what the heroes wear in this team alone.</summary>
    public void SettingItemSetting(TeamInfo teamInfo) { }

    public void InitCheck(bool bInit) { }

    public void ActiveSetEffects() { }
}

public sealed class BtnArenaWeakChar : Component
{
    public int ArenaWeakCharIndex { get; private set; }

    public void Load(int ArenaWeakCharIndex) => this.ArenaWeakCharIndex = ArenaWeakCharIndex;
}
