using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Cairnwake.LocalServices;

/// <summary>Marks a method of <see cref="Scripts"/> as the one that answers this path.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class ScriptAttribute(string path) : Attribute
{
    public string Path => path;

    /// <summary>It comes before there is a session.</summary>
    public bool IsFirst { get; init; }

    /// <summary>The member of the answer that brings what changed in the inventory.</summary>
    public string Things { get; init; } = "updateInvenInfo";

    /// <summary>The player comes from elsewhere, or buys something for the day: a new one may begin before.</summary>
    public bool BeginsDay { get; init; }

    /// <summary>The answer is sent as it is, not scrambled.</summary>
    public bool IsPlain { get; init; }
}

/// <summary>A script refuses: the game gets the code with what belongs to it, and nothing has changed.</summary>
public sealed class Refusal(string code, params (string Name, string Value)[] more) : Exception(code)
{
    /// <summary>Another day can begin, on which the script may not refuse.</summary>
    internal bool IsOfOldDay { get; set; }

    /// <summary>Once that is done, which would take too long for one turn, the script may not refuse.</summary>
    internal Func<Task>? Errand { get; init; }

    public JsonObject Answer
    {
        get
        {
            JsonObject answer = new() { ["errorCode"] = Message };
            foreach ((string name, string value) in more)
                answer[name] = value;
            return answer;
        }
    }
}

/// <summary>
/// Scripts that belong together, such as those of the guild: each is a method without arguments that is marked with its
/// path. It reads the form, changes records, and puts what else the game asks for into <see cref="Answer"/>. Changes are
/// stored when it ends, and those of the player are told in the answer, without a word about it here.
/// </summary>
public abstract partial class Scripts
{
    readonly Changes changes = new();
    Player? player;
    bool toldAll;

    internal IFormCollection Form { get; set; } = null!;
    internal GameServer Server { get; set; } = null!;
    internal Session? Session { get; set; }

    /// <summary>Who says something in the chat, if the script is for that.</summary>
    internal ChatVisitor? Visitor { get; set; }

    protected internal JsonObject Answer { get; } = [];

    protected Database Data => Server.Data;
    protected static Chance Chance => World.Current.Chance;
    protected DateTime Now => Data.Now;

    /// <summary>Who asks.</summary>
    protected Player Player
    {
        get
        {
            if (player is not null)
                return player;
            player = Data.Find<Player>(Session?.playerId ?? 0) ?? throw new Refusal(Session is { isReplaced: true } ? "ERR_ELSEWHERE" : "ERR_2");
            player.CatchUp(Now);
            return player;
        }
        private protected set => player = value;
    }

    protected string Text(string field) => Form[field].ToString();

    protected int Int(string field) => int.TryParse(Text(field), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) ? number : 0;

    protected bool Flag(string field) => Text(field) == "1";

    /// <summary>A field that holds JSON; a missing node if it isn't there.</summary>
    protected Json Told(string field)
    {
        try
        {
            return Text(field) is { Length: > 0 } text ? Json.Parse(text) : default;
        }
        catch (JsonException)
        {
            throw new Refusal("ERR_2");
        }
    }

    /// <summary>Puts a value, a record or a list of them into the answer.</summary>
    protected void Tell(string member, object value) => Answer[member] = Wire.Send(value);

    /// <summary>For the login, after which the game knows nothing yet.</summary>
    protected void TellWholePlayer()
    {
        Answer["userInfo"] = Changes.Whole(Player);
        toldAll = true;
    }

    /// <summary>Gives the player goods by their number. The game shows them as a reward.</summary>
    protected void Give(ePAY_TYPE goods, int count) => Change(goods, count);

    /// <summary>
    /// Takes goods as a price, money or things from the inventory. The game doesn't ask for what the player can't pay; one
    /// that does has to start anew.
    /// </summary>
    protected void Take(ePAY_TYPE goods, int count)
    {
        if (count < 0 || Player.Balance(goods) is null && !Player.RemoveThing((int)goods, count))
            throw new Refusal("ERR_2");
        Change(goods, -count);
    }

    protected void Take(IEnumerable<(ePAY_TYPE Goods, int Count)> price)
    {
        foreach ((ePAY_TYPE goods, int count) in price)
            Take(goods, count);
    }

    internal void Finish(ScriptAttribute kind)
    {
        RememberForGuide(kind.Path);
        if (hasMailed)
            TellOfPlayer("isNewPost", 1);
        if (player is not null && !toldAll && Data.Before(player) is var before && Wire.Store(player) is var after && before != after)
            changes.Tell(Answer, Wire.Node(before), Wire.Node(after), kind.Things);
    }

    void Change(ePAY_TYPE goods, int by)
    {
        if (Player.Balance(goods) is { } balance)
        {
            int before = (int)balance.GetValue(Player)!;
            if (before + by < 0)
                throw new Refusal("ERR_2");
            if (by < 0)
                Player.Spend(goods, before, Now);
            balance.SetValue(Player, before + by);
            changes.Give(balance.Name, by);
        }
    }
}
