using System.Text.RegularExpressions;
using static Cairnwake.Game.FaceAndBorderManager;

namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>The hero who stands for the player.</summary>
    public int repreAdvInvenId;

    /// <summary>The power of the strongest heroes as the game counts it, with what they wear as a rule.</summary>
    internal int PowerOfBest(int heroes) => Powers(new TeamRecord { memberInfo = [.. advInfo.Select(hero => new MemberRecord { advInvenId = hero.id })] }).OrderDescending().Take(heroes).Sum();

    internal int PowerOfDefence => Powers(null).Sum();

    internal int PowerOf(TeamRecord team) => Powers(team).Sum();

    IEnumerable<int> Powers(TeamRecord? team)
    {
        PVPUserInfo seen = new();
        seen.Parse(Json.Parse(Wire.Send(new { userInfo = SeenByOthers(null, team) })!.ToJsonString()));
        return seen.ArenaCharacterList.Select(hero => hero.AdvInfo.statInfo.GetPower());
    }
}

/// <summary>What a player shows to others.</summary>
sealed class ProfileScripts : Scripts
{
    [Script("/user/user_name_overlap.php")]
    void CheckName() => Tell("result", Judge<Player>(Text("userName")));

    [Script("/user/change_user_name.php")]
    void ChangeName()
    {
        string name = Text("changeUserName");
        if (Judge<Player>(name) is var result && result != FreeName)
            throw new Refusal(result);
        Take(ePAY_TYPE.eCASH_STONE, UserInfo.PriceOfNewName(Player.name));
        Player.name = name;
    }

    /// <summary>What the player doesn't own stays as it was.</summary>
    [Script("/user/update_user_setting.php")]
    void ChangeProfile()
    {
        if (Player.addFace.Contains(Int("selectFaceId")))
            Player.faceId = Int("selectFaceId");
        if (Player.addBorder.Contains(Int("selectBorderId")))
            Player.borderId = Int("selectBorderId");
        Player.comment = Words("comment");
    }

    [Script("/user/add_user_face.php")]
    void WinFace()
    {
        if (Int("faceId") != FaceOfDefenders || Player.addFace.Contains(FaceOfDefenders))
            throw new Refusal("ERR_TAKEN");
        // The team may wear things of its own, of which the server hears only later. They don't make it twice as strong.
        if (Player.PowerOfBest(TeamInfo.Footholds) < PowerOfDefenders / 2)
            throw new Refusal("ERR_TOO_EARLY");
        Player.addFace.Add(FaceOfDefenders);
    }

    [Script("/adv_info/repre_adv.php")]
    void ChooseHero()
    {
        Player.repreAdvInvenId = Hero(Int("advInvenId")).id;
    }
}

public abstract partial class Scripts
{
    /// <summary>The result for a name that can be taken.</summary>
    protected const string FreeName = "MSG_USER_NAME_OVERLAP_OK";

    /// <summary>
    /// The key of a text that tells whether a player, a guild or the like can have this name. One's own may be written in another
    /// way. Some letters only keep a place free, and nobody sees them.
    /// </summary>
    protected string Judge<T>(string name) where T : Record =>
        !Regex.IsMatch(name, @"^[\p{L}\p{Nd}\u30FC-[\u115F\u1160\u3164\uFFA0]]{2,8}\z") ? "MSG_USER_NAME_LETTERS"
        : TextManager.Instance.ChangeBadChat(name) != name ? "MSG_USER_NAME_BAD"
        : typeof(T) == typeof(Player) && name == Player.name ? "MSG_USER_NAME_OWN"
        : Data.Where<T>("lower(data->>'name') = lower($0)", name).Exists(other => other != Player) ? "MSG_USER_NAME_TAKEN"
        : FreeName;
}
