using System.Reflection;
using System.Text.Json.Nodes;

namespace Cairnwake.LocalServices;

/// <summary>Stays with the server.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UnsentAttribute : Attribute;

/// <summary>
/// Names the member of "updateUserInfo" that brings the changed and new entries of this list; an empty name leaves that to
/// the scripts.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UpdateAttribute(string member) : Attribute
{
    public string Member => member;
}

/// <summary>
/// Tells the game what a script changed in the player: it compares the records before and after, so that no change can
/// be forgotten. Only what was given or taken is told as such, because the game shows that as a reward.
/// </summary>
sealed class Changes
{
    static readonly FieldInfo[] Fields = [.. typeof(Player).GetFields().Where(field => field.GetCustomAttribute<UnsentAttribute>() is null)];

    static readonly string[] Options = [.. typeof(ItemRecord).GetFields().Select(field => field.Name).Where(name => name.Contains("Stat"))];

    const string Skills = nameof(HeroRecord.addSkillInfo);

    readonly Dictionary<string, int> given = [];

    public void Give(string balance, int count) => given[balance] = given.GetValueOrDefault(balance) + count;

    /// <summary>Everything but what stays with the server. The zeros are there too, for another player may have been here before.</summary>
    public static JsonObject Whole(Player player)
    {
        JsonObject all = (JsonObject)Wire.Send(player)!;
        foreach (FieldInfo field in typeof(Player).GetFields().Except(Fields))
            all.Remove(field.Name);
        return all;
    }

    public void Tell(JsonObject answer, JsonObject before, JsonObject after, string things)
    {
        JsonObject user = answer["updateUserInfo"] as JsonObject ?? [];
        foreach (FieldInfo field in Fields)
        {
            JsonNode? old = before[field.Name], now = after[field.Name];
            if (field.GetCustomAttribute<UpdateAttribute>() is { } update)
                Tell(user, update.Member, [.. New(old, now).Select(entry => Whole(entry!, field.FieldType.GetGenericArguments()[0]))]);
            else if (field.FieldType == typeof(List<int>))
                Tell(user, field.Name, New(old, now));
            else if (field.FieldType == typeof(int))
                Tell(user, field.Name, Int(old), Int(now));
            else if (!field.FieldType.IsGenericType && !JsonNode.DeepEquals(old, now) && Single(now, field.FieldType) is { } value)
                user[field.Name] = value;
        }
        Dictionary<int, JsonObject> teams = ById(before["teamInfo"]);
        Tell(user, "insertTeam", [.. ById(after["teamInfo"]).Where(team => !teams.ContainsKey(team.Key)).Select(team => Whole(team.Value, typeof(TeamRecord)))]);
        if (user.Count > 0)
            answer["updateUserInfo"] = user;
        TellTeam(answer, teams, ById(after["teamInfo"]));
        TellHeroes(answer, ById(before["advInfo"]), ById(after["advInfo"]));

        JsonArray items = answer[things] as JsonArray ?? [];
        Dictionary<int, JsonObject> owned = ById(after["invenInfo"]);
        Tell(items, ById(before["invenInfo"]), owned);
        if (things == "gachaBox")
            Wrap(items, owned);
        if (items.Count > 0)
            answer[things] = items;
    }

    /// <summary>Says in which box each thing lies.</summary>
    static void Wrap(JsonArray boxes, Dictionary<int, JsonObject> owned)
    {
        foreach (JsonNode? box in boxes)
            if (owned.TryGetValue(Int((box!["insertItemInfo"] ?? box["updateItemInfo"])?["id"]), out JsonObject? thing)
                && ItemManager.Instance.GetItemInfo(Int(thing["itemId"])) is { } info && Draws.BoxFor(info) is { } closed)
                box["boxItemId"] = closed;
    }

    void Tell(JsonObject user, string name, int old, int now)
    {
        int change = given.GetValueOrDefault(name);
        if (old + change != now)
            user[name] = now - change; // set first, then changed by what was given
        if (change != 0)
            user[$"{(change > 0 ? "add" : "sub")}{char.ToUpperInvariant(name[0])}{name[1..]}"] = Math.Abs(change);
    }

    static void Tell(JsonObject user, string member, JsonArray changed)
    {
        if (changed.Count > 0 && member.Length > 0 && !user.ContainsKey(member)) // a script may have told the whole list
            user[member] = changed;
    }

    /// <summary>The game takes one changed team at a time, and some scripts tell it in a way of their own.</summary>
    static void TellTeam(JsonObject answer, Dictionary<int, JsonObject> before, Dictionary<int, JsonObject> after)
    {
        if (!answer.ContainsKey("updateTeamInfo") && after.Where(team => before.TryGetValue(team.Key, out JsonObject? old) && !JsonNode.DeepEquals(old, team.Value)).ToArray() is [var changed])
            answer["updateTeamInfo"] = Whole(changed.Value, typeof(TeamRecord));
    }

    /// <summary>It takes one new hero at a time, too.</summary>
    static void TellHeroes(JsonObject answer, Dictionary<int, JsonObject> before, Dictionary<int, JsonObject> after)
    {
        if (!answer.ContainsKey("insertAdvInfo") && after.SingleOrDefault(hero => !before.ContainsKey(hero.Key)) is { Value: { } fresh })
            answer["insertAdvInfo"] = Whole(fresh, typeof(HeroRecord));
        JsonArray changed = [.. from hero in after
                                where before.ContainsKey(hero.Key) && !JsonNode.DeepEquals(before[hero.Key], hero.Value)
                                select HeroDifference(hero.Key, before[hero.Key], hero.Value)];
        if (changed.Count > 0 && !answer.ContainsKey("updateAdvInfo"))
            answer["updateAdvInfo"] = changed;
    }

    static JsonObject HeroDifference(int id, JsonObject old, JsonObject now)
    {
        JsonObject difference = Difference(id, old, now);
        if (!difference.Remove(Skills))
            return difference;
        Dictionary<int, JsonObject> known = ById(old[Skills]), learned = ById(now[Skills]);
        Tell(difference, Skills, [.. learned.Where(skill => !known.ContainsKey(skill.Key)).Select(skill => skill.Value.DeepClone())]);
        Tell(difference, "updateSkillInfo", [.. learned.Where(skill => known.TryGetValue(skill.Key, out JsonObject? before) && !JsonNode.DeepEquals(before, skill.Value)).Select(skill => skill.Value.DeepClone())]);
        Tell(difference, "deleteSkillInfo", [.. known.Where(skill => !learned.ContainsKey(skill.Key)).Select(skill => skill.Value.DeepClone())]);
        return difference;
    }

    /// <summary>What is taken off a hero comes before what is put on, or the hero would end up without either.</summary>
    static void Tell(JsonArray items, Dictionary<int, JsonObject> before, Dictionary<int, JsonObject> after)
    {
        List<JsonObject> updates = [];
        foreach ((int id, JsonObject stored) in after)
        {
            JsonObject? old = before.GetValueOrDefault(id);
            (JsonObject now, int copies) = WithoutCopies(old, stored);
            if (old is null)
                updates.Add(new JsonObject { ["insertItemInfo"] = now.DeepClone() });
            else if (!JsonNode.DeepEquals(old, now))
                updates.Add(new JsonObject { ["updateItemInfo"] = ItemDifference(id, old, now) });
            for (int i = 0; i < copies; i++)
                updates.Add(new JsonObject { ["updateItemInfo"] = new JsonObject { ["id"] = id, ["addExp"] = 1 } });
        }
        foreach (JsonObject update in updates.OrderBy(update => update["updateItemInfo"]?["useAdvInvenId"] is { } worn && (int)worn == 0 ? 0 : 1))
            items.Add(update);
        foreach (int id in before.Keys.Except(after.Keys))
            items.Add(new JsonObject { ["deleteItemInfo"] = new JsonObject { ["id"] = id } });
    }

    /// <summary>What a doll learns, it learns from copies of itself, and the game lets these out one by one.</summary>
    static (JsonObject Thing, int Copies) WithoutCopies(JsonObject? old, JsonObject now)
    {
        int before = Int(old?["exp"]), copies = Int(now["exp"]) - before;
        if (copies <= 0 || ItemManager.Instance.GetItemInfo(Int(now["itemId"])) is not { m_eEquipType: ItemInfo.eEQUIP_TYPE.eDOLL })
            return (now, 0);
        JsonObject first = (JsonObject)now.DeepClone();
        first.Remove("exp");
        if (before > 0)
            first["exp"] = before;
        return (first, copies);
    }

    static JsonObject Difference(int id, JsonObject old, JsonObject now)
    {
        JsonObject difference = new() { ["id"] = id };
        foreach (string name in old.Select(member => member.Key).Union(now.Select(member => member.Key)))
            if (!JsonNode.DeepEquals(old[name], now[name]))
                difference[name] = now[name]?.DeepClone() ?? 0;
        return difference;
    }

    static JsonObject ItemDifference(int id, JsonObject old, JsonObject now)
    {
        JsonObject difference = Difference(id, old, now);
        if (difference.Any(member => Options.Contains(member.Key)))
            foreach (string name in Options)
                difference[name] = now[name]?.DeepClone() ?? 0; // the game reads them in pairs
        int more = Int(now["cnt"]) - Int(old["cnt"]);
        if (difference.Remove("cnt"))
            difference[more > 0 ? "addCnt" : "removeCnt"] = Math.Abs(more);
        return difference;
    }

    /// <summary>The entries that weren't there before, or not like this.</summary>
    static JsonArray New(JsonNode? old, JsonNode? now) =>
        [.. (now as JsonArray ?? []).Where(entry => !(old as JsonArray ?? []).Any(known => JsonNode.DeepEquals(known, entry))).Select(entry => entry?.DeepClone())];

    static Dictionary<int, JsonObject> ById(JsonNode? list) => (list as JsonArray ?? []).Cast<JsonObject>().ToDictionary(entry => (int)entry["id"]!);

    /// <summary>A text, a date or a record; a date can't be taken back.</summary>
    static JsonNode? Single(JsonNode? now, Type type) =>
        type == typeof(string) ? now?.DeepClone() ?? "" : now is null || type.IsValueType ? now?.DeepClone() : Whole(now, type);

    /// <summary>With its zeros, for the game keeps what isn't told.</summary>
    static JsonNode Whole(JsonNode record, Type type)
    {
        JsonNode whole = record.DeepClone();
        foreach (FieldInfo field in type.GetFields().Where(field => field.FieldType == typeof(int)))
            whole[field.Name] ??= 0;
        return whole;
    }

    static int Int(JsonNode? number) => number is null ? 0 : (int)number;
}
