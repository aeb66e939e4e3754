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

    /// <summary>The same, if it can be read; then the letter can be opened.</summary>
    public RewardBox? Gift =>
        attach.Split(';') is [var item, var count] && int.TryParse(item, CultureInfo.InvariantCulture, out int id) && int.TryParse(count, CultureInfo.InvariantCulture, out int cnt)
            ? new RewardBox(id, cnt)
            : null;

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
