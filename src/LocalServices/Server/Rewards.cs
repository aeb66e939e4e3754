using System.Text.Json.Nodes;

namespace Cairnwake.LocalServices;

/// <summary>What players get, and letters to bring it.</summary>
public abstract partial class Scripts
{
    protected const int Experience = 6;

    bool hasMailed;

    protected static int AnyJob => Chance.Int(1, Draws.Jobs);

    /// <summary>
    /// Gives what a table or a letter promises, by the item's number. The game shows it as a reward. Boxes are opened, and
    /// what the player has to choose comes as a letter.
    /// </summary>
    protected void Give(int item, int count)
    {
        if (item == 0 || count <= 0)
            return;
        if (item == Experience)
            GiveExperience(count);
        else if (Player.Balance((ePAY_TYPE)item) is not null)
            Give((ePAY_TYPE)item, count);
        else if (ItemInfo.IsChoice(item))
            Mail("POST_GOODS_TITLE", "POST_GOODS_MEMO", item, count);
        else if (Draws.Of(item).Count > 0)
            for (int i = 0; i < count; i++)
                Find(Unpack(item, AnyJob));
        else
            Player.AddThing(item, count);
    }

    /// <summary>Everybody hears of a legend.</summary>
    protected void Find(ItemInfo found)
    {
        ItemRecord record = Player.AddThing(found.ID);
        if (found.m_nGrade == ItemInfo.eGRADE_TYPE.eLEGENDARY)
            Announce(ChattingMsg.eCHAT_TYPE.eSTAGE_REWARD, Player, new { record.itemId, itemData = new { insertItemInfo = record } });
    }

    /// <summary>What comes out of a box; a legend is for the job.</summary>
    protected static ItemInfo Unpack(int box, int job) => Draws.Open(Draws.Of(box, job), Chance.Float(0, 1));

    protected void Give(int[] items, int[] counts)
    {
        foreach ((int item, int count) in items.Zip(counts))
            Give(item, count);
    }

    /// <summary>Each new level brings the stamina of its own on top.</summary>
    void GiveExperience(int count)
    {
        UserLevelUpManager levels = UserLevelUpManager.Instance;
        int most = levels.GetLevelInfoLvl(levels.MaxLvl)?.MaxExp ?? int.MaxValue;
        count = Math.Min(count, most - Player.exp);
        Player.exp += count;
        changes.Give(nameof(Player.exp), count);
        while (levels.GetLevelInfoLvl(Player.lvl + 1) is { } next && Player.exp >= next.NeedExp)
        {
            Player.lvl = next.Lvl;
            Player.stamina += next.maxStamina;
        }
    }

    /// <summary>Sends a letter with something in it; its texts are keys.</summary>
    protected void Mail(string title, string memo, int item, int count) =>
        Mail(new Letter { title = title, memo = memo, attach = $"{item};{count}" });

    protected void Mail(Letter letter)
    {
        letter.Send(Data, Player);
        hasMailed = true;
    }

    /// <summary>What lies in the player's mailbox. The time of some letters is over, and others were opened before the saved game was damaged.</summary>
    protected List<Letter> Letters(Player player)
    {
        List<Letter> letters = Data.Where<Letter>("data->>'playerId' = $0", player.id);
        foreach (Letter old in letters.FindAll(letter => letter.deleteDate != default && letter.deleteDate <= Now || player.openedLetters.Contains(letter.id)))
        {
            Data.Delete(old);
            letters.Remove(old);
        }
        return letters;
    }

    /// <summary>Adds something to what the answer tells of the player's account.</summary>
    protected void TellOfPlayer(string member, object value)
    {
        string account = toldAll ? "userInfo" : "updateUserInfo";
        if (Answer[account] is not JsonObject told)
            Answer[account] = told = [];
        told[member] = Wire.Send(value);
    }
}

/// <summary>A letter in a player's mailbox.</summary>
public sealed class Letter : Record
{
    /// <summary>The title of one that tells why the player may miss something.</summary>
    internal const string OfOlderCopy = "POST_OLDER_TITLE";

    [Indexed]
    public int playerId;
    public int sendUserId;
    public string sendUserName = "", title = "", memo = "";

    /// <summary>An item's number and how many of it, as "1;500".</summary>
    public string attach = "";
    public DateTime regDate;

    /// <summary>None for a letter that is kept for ever.</summary>
    public DateTime deleteDate;

    internal void Send(Database data, Player to)
    {
        (playerId, regDate) = (to.id, data.Now);
        data.Add(this);
        to.openedLetters.Remove(id); // a damaged file may forget that the number was given before
    }
}
