namespace Cairnwake.Game;

/// <summary>The connection to the chat server.</summary>
public sealed partial class ChattingManager : MonoSingleton<ChattingManager>
{
    static readonly PerWorld<string> server = new(() => "");

    public static string ServerURL { get => server.Value; set => server.Value = value; }

    /// <summary>Joins the chat again when the connection was lost.</summary>
    public bool IsReconnect { get; set; }

    /// <summary>Joins the chat, once.</summary>
    public void Load() { }

    /// <summary>Closes the connection.</summary>
    public void Release() { }
}
