/*
 * Runs one request of a veteran against the server and tells its effect as a short text that tests
 * can compare. Do hands a packet to Done, which swaps the host's hook for one that spoils a single
 * answer, waits for the repeat, and compares the stored player before and after. A refusal must
 * leave the record as it was; a success is summed up by Goods, and IsKnown then checks that the
 * game shows what the server holds.
 */
using System.Text.Json;
using Cairnwake.LocalServices;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>Deeds of a veteran. The first answer to each gets lost, so that it is asked for again, and must not be done twice.</summary>
public abstract class DeedTest() : RequestTest(isVeteran: true)
{
    /// <summary>
    /// System.Text.Json skips public fields unless told otherwise, and a change in one would then
    /// slip through the comparison after a refusal.
    /// </summary>
    static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    /// <summary>
    /// The keys are the item numbers used in results, so 500 gold paid reads "1 -500". Goods uses
    /// the stored side, IsKnown compares both.
    /// </summary>
    static readonly Dictionary<int, (Func<Player, int> Stored, Func<UserInfo, int> Shown)> Money = new()
    {
        [1] = (player => player.gold, user => user.gold),
        [2] = (player => player.cash, user => user.cash),
        [3] = (player => player.seed, user => user.seed),
        [9] = (player => player.friendToken, user => user.friendToken),
        [12] = (player => player.darkPice, user => user.darkPice),
        [15] = (player => player.mileage, user => user.Mileage),
    };

    /// <summary>
    /// Does it, and tells what the player has gained and paid for it as "1 -500, 504001 -3"; or tells the code of the refusal,
    /// which the player has read and which has changed nothing.
    /// </summary>
    protected string Do(PacketBase packet) => Done(packet.Send);

    /// <summary>
    /// Takes an action, so that a test can also start a request by other means than Send.
    /// </summary>
    protected string Done(Action ask)
    {
        Player before = Stored;
        var listen = Host.Around;
        // The hook puts the former one back before it serves, so only the first request is hit and
        // the repeat passes. The status turns to 502 after the serving, when the deed is already
        // done; a server that did not recognise the repeat would do it twice.
        Host.Around = async (context, serve) =>
        {
            Host.Around = listen;
            await BodyOf(context, serve);
            context.Response.StatusCode = 502;
        };
        World.Log.Expect("IsNotSuccess");
        ask();
        // Has to last for the spoiled answer and the repeat together.
        Seconds(0.8f);
        Player after = Stored;
        if (Answer["errorCode"].Text is { } code)
        {
            Assert.Equal(JsonSerializer.Serialize(before, WithFields), JsonSerializer.Serialize(after, WithFields));
            string text = code == "ERR_2" ? Internal(code) : TextManager.Instance.GetClientText(code);
            Assert.NotEqual("", text);
            Assert.Equal(text, Dialog!.labelMemo.Text);
            Dialog.Object.Destroy();
            return code;
        }
        // Keys of both sides are joined and a missing one counts as 0, so things used up or newly
        // gained show too: 1000 gold before, 500 gold and 4 of 501101 after give "1 -500, 501101
        // +4". No change gives an empty text.
        Dictionary<int, int> had = Goods(before), has = Goods(after);
        int[] changed = [.. had.Keys.Union(has.Keys).Where(item => had.GetValueOrDefault(item) != has.GetValueOrDefault(item)).Order()];
        IsKnown();
        return string.Join(", ", changed.Select(item => $"{item} {has.GetValueOrDefault(item) - had.GetValueOrDefault(item):+0;-0}"));
    }

    /// <summary>The game has taken over all that the server has stored.</summary>
    protected void IsKnown()
    {
        Player after = Stored;
        Assert.Equal(after.invenInfo.Select(thing => (thing.id, thing.itemId, thing.cnt, thing.lvl, thing.isLock == 1, thing.useAdvInvenId, thing.sealAIId)).Order(),
            UserInfo.Instance.ListInventory.Select(thing => (thing.id, thing.itemInfo.m_nID, thing.cnt, thing.lvl, thing.IsLock, thing.GetUseAdvInfo(0)?.id ?? 0, thing.SealAIId)).Order());
        // Battle achievements are left out on the game's side only, so a stored one would fail
        // here.
        Assert.Equal(after.achievementInfo.Select(record => (record.achieveId, record.step, record.progressVal)).Order(),
            UserInfo.Instance.dicAchievement.Values.Where(achieve => !achieve.IsBattleAchieve).Select(achieve => (achieve.achieveInfo.m_nID, achieve.step, achieve.progressVal)).Order());
        Assert.All(Money.Values, money => Assert.Equal(money.Stored(after), money.Shown(UserInfo.Instance)));
    }

    /// <summary>
    /// Stacks of the same item are added up, so moving things between stacks is no change: 3 and 4
    /// count as 7.
    /// </summary>
    static Dictionary<int, int> Goods(Player player) =>
        Money.Select(money => (Item: money.Key, Count: money.Value.Stored(player))).Concat(player.invenInfo.Select(thing => (Item: thing.itemId, Count: thing.cnt)))
            .GroupBy(goods => goods.Item).ToDictionary(goods => goods.Key, goods => goods.Sum(part => part.Count));

    /// <summary>The player has still to hire the hero.</summary>
    protected static void SendAway(Player player, int charIndex)
    {
        // Teams and things refer to the hero by the id of this record and not by the hero index,
        // so it is looked up before it is removed. The hero must be there.
        HeroRecord hero = player.advInfo.Find(hero => hero.HeroIndex == charIndex)!;
        player.advInfo.Remove(hero);
        player.pubInfo.Find(record => record.advCharIndex == charIndex)!.emplState = 0;
        player.teamInfo.ForEach(team => team.memberInfo.RemoveAll(member => member.advInvenId == hero.id));
        foreach (ItemRecord thing in player.invenInfo.Where(thing => thing.useAdvInvenId == hero.id))
            thing.useAdvInvenId = 0;
    }
}
