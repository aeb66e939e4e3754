namespace Cairnwake.Game;

/// <summary>What can be done in the hall of the guilds.</summary>
public sealed class BtnGuild : Component
{
    public bool IsLock { get; private set; }

    /// <summary>On the button that checks a new guild's name: it is still to be checked.</summary>
    public bool IsOverlapName { get; set; } = true;

    public void SetLock(bool isLock) => IsLock = isLock;
}

/// <summary>Whether whoever wants to join a guild has to ask.</summary>
public sealed class BtnGuildSignInOnOff : Component
{
    public bool IsSignInAtOnce { get; set; }
}
