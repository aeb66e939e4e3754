/*
 * Turns a made-up player and then the letters into the JSON of an answer, and has UserInfo parse
 * both.
 */
namespace Cairnwake.LocalServices;

/// <summary>Pictures of screens show the account of a veteran, as the server would tell it.</summary>
static class Samples
{
    [Sample]
    static void Account()
    {
        if (CustomAssetBundleManager.Instance.GetAssetBundle(CustomAssetBundleManager.XML_BUNDLE_NAME) is null)
            return;
        World world = World.Current;
        Player player = Player.Veteran("sample", world.Clock.UtcNow, world.Chance);
        (player.id, player.name) = (1, "Maren");
        UserInfo.Instance.Parse(Json.Parse(Changes.Whole(player).ToJsonString()));
        List<Letter> letters = Player.VeteransMail();
        // Letter.Send, which dates a letter, isn't called here, so ids and dates are set by hand:
        // the third letter gets id 3 and is two hours old.
        foreach ((int number, Letter letter) in letters.Index())
            (letter.id, letter.regDate) = (number + 1, world.Clock.UtcNow.AddHours(-number));
        UserInfo.Instance.ParsePost(Json.Parse(Wire.Send(new { postInfo = letters })!.ToJsonString()));
    }
}
