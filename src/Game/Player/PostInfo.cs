using System.Globalization;

namespace Cairnwake.Game;

/// <summary>A letter in the mailbox.</summary>
public sealed class PostInfo : IAnswerRecord
{
    /// <summary>Keys of the texts that it shows; a sender's name goes into the second.</summary>
    public string title = "", memo = "";
    public string sendUserName = "";

    /// <summary>An item's number and how many of it, as "1;500".</summary>
    [FromAnswer(Always = true)] public string attach = "";
    [FromAnswer(Always = true)] public string regDate = "";

    public int id { get; private set; }
    public int sendUserId { get; private set; }

    /// <summary>"0" if it is kept for ever.</summary>
    public string deleteDate { get; private set; } = "0";

    public bool Parse(Json json)
    {
        id = int.Parse(json["id"].Text ?? "", CultureInfo.InvariantCulture);
        sendUserId = int.Parse(json["sendUserId"].Text ?? "", CultureInfo.InvariantCulture);
        deleteDate = json["deleteDate"].Text ?? "0";
        return json.Fill(this);
    }
}
