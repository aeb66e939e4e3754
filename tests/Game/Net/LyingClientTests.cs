/*
 * Sends the server requests that the real client would not send and checks that they gain nothing
 * and break nothing. Ask posts to a script directly, with mayFail where a refusal is an accepted
 * answer, and Stored and Change read and edit the player as the server keeps it. The last test
 * finds the scripts by reflection and swaps the form of each request for Anything, which answers
 * with the same value for nearly every field. What counts there is the world's log, not the
 * answer.
 */
using System.Collections;
using System.Reflection;
using Cairnwake.LocalServices;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Primitives;
using WebMassage;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>What a game that somebody has changed can't talk the server into. Lies about battles stand with the battles.</summary>
public sealed class LyingClientTests : RequestTest
{
    [Theory]
    [InlineData("a look that nobody has", "/pub/select_skin.php advInvenId=1 advSkinId=-7")]
    [InlineData("a broken team", "/agit/edit_team.php teamInfo={\"id\":1")]
    [InlineData("an invented ranking", "/user/user_ranking.php rankingType1=1 rankingType2=77")]
    [InlineData("another kind of ranking", "/user/user_ranking.php rankingType1=9 rankingType2=1")]
    [InlineData("a receipt that nobody gave", "/shop/buy.php goodsId=402 receipt=1")]
    [InlineData("no hero", "/adv_info/repre_adv.php advInvenId=99")]
    public void A_lie_is_refused_without_a_trace(string what, string request)
    {
        // The description stands on both sides only so that a failure names the lie.
        Assert.Equal((what, "ERR_2"), (what, Ask(request, mayFail: true)["errorCode"].Text));
        Assert.Empty(Stored.ranks);
    }

    [Fact]
    public void Feats_need_battles()
    {
        // Claims a progress of 100 for every feat of the battle kind, without a battle having been
        // fought.
        string all = string.Join(',', AchieveManager.Instance.GetList(AchievementInfo.eTYPE.eBATTLE).Select(feat => $"{{\"achieveId\":{feat.m_nID},\"step\":1,\"addProgressVal\":100}}"));
        Ask($"/achievement/add_achieve_value.php achievementInfo=[{all},{{\"achieveId\":558,\"step\":1,\"addProgressVal\":1}}]");
        // The claims are passed over without refusing the request, so only the record of the
        // sign-in remains.
        Assert.Equal([101], Stored.achievementInfo.Select(record => record.achieveId)); // signed in today
    }

    /// <summary>Of all that the guide asks for, only a look at the defence and the last reward need no deed.</summary>
    [Fact]
    public void The_guide_rewards_what_was_done()
    {
        List<GuideAchieveInfo.eTYPE> given = [];
        for (int step = 1; step <= GuideAchieveManager.MAX_STEP; step++)
        {
            // The step is set anew each time, so a refused reward doesn't keep the later steps
            // from being tried.
            Change(player => player.guideAchieveStep = step);
            if (!Ask("/achievement/guide_receive.php", mayFail: true).Has("errorCode"))
                given.Add(GuideAchieveManager.Instance.GetCurrentStep(step)!.type);
        }
        Assert.Equal([GuideAchieveInfo.eTYPE.eARENA_DEFENSE_TEAM, GuideAchieveInfo.eTYPE.eALL_CLEAR], given);

        // The counterpart to the loop: the step for a meal was refused there, and after a real
        // meal it has to be rewarded.
        int meal = GuideAchieveManager.Instance.GetGuideAchieveInfos(GuideAchieveInfo.eTYPE.eADV_MEAL)[0].id;
        Ask("/pub/entertain_meal.php entertainMealCharId=100001");
        Change(player => player.guideAchieveStep = meal);
        Ask("/achievement/guide_receive.php");
    }

    /// <summary>Many others, or one that begins again and again.</summary>
    [Fact]
    public void Nobody_is_thrown_out_by_those_who_come()
    {
        World other = new();
        for (int i = 0; i < 60; i++)
        {
            WebCall call = other.Web.Post(Host.Address + "/server_join.php", new Dictionary<string, string>());
            // Each of the 60 is answered before the next one comes, so all of them have joined
            // when the player asks again.
            while (!call.IsOver)
                other.Frame(0);
        }
        Send(new SESSION_CHECK());
    }

    /// <summary>Each script gets the same for whatever it asks. It may refuse, but what breaks is logged as an error.</summary>
    [Theory]
    [InlineData("-7")]
    [InlineData("1")]
    [InlineData("2147483647")]
    [InlineData("[{\"id\":-1}]")]
    public void Nothing_that_is_told_breaks_the_server(string value)
    {
        // Must stand before the sign-in, which creates the player.
        Host.Game.MakesVeterans = true; // with more to break
        SignInAsAnother();
        // These would replace or end the session, and the scripts after them would be refused
        // before reading their fields.
        string[] farewells = ["/server_join.php", "/user/login.php", "/user/logout.php", "/user/signout.php"];
        // A script with the attribute on an instance method is covered without being listed here.
        // DeclaredOnly keeps inherited methods from turning up again for derived types.
        string[] paths = [.. from type in typeof(Player).Assembly.GetTypes()
                             from method in type.GetMethods(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly)
                             from script in method.GetCustomAttributes<ScriptAttribute>()
                             select script.Path];
        // If the search found nothing, the loop would pass without testing anything.
        Assert.NotEmpty(paths);
        var listen = Host.Around!;
        // The form is swapped inside the handler that was there before, so that one still begins
        // with the real request. The seed is carried over from the real form.
        Host.Around = (context, serve) => listen(context, inner =>
        {
            inner.Request.Form = new Anything(value, inner.Request.Form["packetSeedVal"].ToString());
            return serve(inner);
        });
        List<string> broken = [];
        // A fixed order makes each run alike, since a script may change the player that the next
        // one meets.
        foreach (string path in paths.Except(farewells).Order(StringComparer.Ordinal))
        {
            // A refusal is fine. Only new entries in the log mark a script as broken, and
            // collecting them names all such scripts in one run.
            int before = World.Log.Surprises.Count;
            Ask(path, mayFail: true);
            if (World.Log.Surprises.Count > before)
                broken.Add(path);
        }
        Assert.Empty(broken);
    }

    sealed class Anything(string value, string seed) : IFormCollection
    {
        public StringValues this[string key] => key == "packetSeedVal" ? seed : value;
        public int Count => 1;
        /// <summary>
        /// Lists the seed alone, while the indexer and ContainsKey accept any name: a script that
        /// asks by name gets the lie, one that goes through the form sees a single field.
        /// </summary>
        public ICollection<string> Keys => ["packetSeedVal"];
        public IFormFileCollection Files => throw new NotSupportedException();
        public bool ContainsKey(string key) => true;
        public bool TryGetValue(string key, out StringValues found)
        {
            found = this[key];
            return true;
        }
        public IEnumerator<KeyValuePair<string, StringValues>> GetEnumerator() => Keys.Select(key => KeyValuePair.Create(key, this[key])).GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
