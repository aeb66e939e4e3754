namespace Cairnwake.Game;

/// <summary>The connection to the chat server.</summary>
public sealed partial class ChattingManager : MonoSingleton<ChattingManager>
{
    static readonly PerWorld<string> server = new(() => "");

    public static string ServerURL { get => server.Value; set => server.Value = value; }

    /// <summary>Joins the chat again when the connection was lost.</summary>
    public bool IsReconnect { get; set; }

    /// <summary>Joins the chat, once.</summary>
    public void Load() => LoadBlockList();

    /// <summary>Closes the connection.</summary>
    public void Release() { }

    public List<ChattingMsg> listGuildChatLog { get; } = [];

    /// <summary>Tells the guild that the player belongs to it now.</summary>
    public void GuildJoin() { }

    /// <summary>Tells somebody who has asked the player's guild.</summary>
    public void GuildRequestOK(GuildRequestInfo info) { }

    /// <summary>Tells the guild that a member was sent away; without one, that the player goes.</summary>
    public void GuildLeave(GuildMemberInfo? memberInfo) { }
}
