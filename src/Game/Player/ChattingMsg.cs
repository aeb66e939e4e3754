namespace Cairnwake.Game;

/// <summary>A message of the chat.</summary>
public sealed class ChattingMsg
{
    public enum eCHAT_TYPE { eNOTI = 17, eFD_HELP = 18, eADD_FRIEND = 36 }

    public eCHAT_TYPE type { get; set; }
    public string text { get; set; } = "";

    /// <summary>Who wrote it.</summary>
    public int userId { get; set; }
    public string userName { get; set; } = "";

    /// <summary>As the chat shows it, or as a notice.</summary>
    public string GetMessage(bool bAlarm) => text;
}
