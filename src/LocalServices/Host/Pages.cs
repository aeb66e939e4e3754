/*
 * Answers a browser's request for a page with a small HTML document built from texts held in
 * memory. The path that is left after the caller's prefix picks an entry, the query's lang picks
 * one of its two languages, and both go into one template. Only a lang of exactly "ko" gives
 * Korean; a missing or different one gives English. Nothing changes between requests, so they need
 * no lock.
 */
using Microsoft.AspNetCore.Http;

namespace Cairnwake.LocalServices;

/// <summary>The pages about the game that it opens in the player's browser, in English and in Korean.</summary>
static class Pages
{
    /// <summary>
    /// Text may hold {0}, which is filled with the server's name when the page is written; Title
    /// goes out as it stands.
    /// </summary>
    sealed record Page(string Title, string Text);

    /// <summary>
    /// Keys are compared with case, as they stand in the path. One that ends in " there" replaces
    /// its plain namesake for a player with another server, so the suffix must match the one that
    /// Answer appends.
    /// </summary>
    static readonly Dictionary<string, (Page English, Page Korean)> All = new()
    {
        ["terms"] = (new("Terms of use", "Play Cairnwake as long and as often as you like. It runs on your own machine, and so do its servers; whoever opens them to others answers for what is said there."),
            new("이용 약관", "Cairnwake는 원하는 만큼 즐길 수 있습니다. 게임과 서버는 모두 여러분의 기기에서 실행됩니다. 서버를 다른 사람에게 공개한 경우, 그곳에서 오가는 말에 대한 책임은 공개한 사람에게 있습니다.")),
        ["privacy"] = (new("Your data", "Accounts, heroes and settings stay in the game's data folder on this machine. Nobody else gets them. Delete the folder, and they are gone."),
            new("개인정보", "계정, 영웅, 설정은 이 기기의 게임 데이터 폴더에만 저장되며 다른 누구에게도 전달되지 않습니다. 폴더를 삭제하면 모두 사라집니다.")),
        ["support"] = (new("Help desk", "Something went wrong? Start the game from a terminal: it tells there what it does. Whoever gave you the game will want to read that."),
            new("문의하기", "문제가 생겼나요? 터미널에서 게임을 시작하면 무엇을 하고 있는지 표시됩니다. 그 내용을 게임을 전해 준 사람에게 보내 주세요.")),
        ["refund"] = (new("Money back", "Nothing in this store costs money, so there is nothing to give back. Where it is a real one, its own rules hold."),
            new("환불 안내", "이 상점에서는 실제로 돈을 쓰지 않으므로 환불할 것이 없습니다. 실제 상점을 쓰는 경우에는 그 상점의 규정을 따릅니다.")),
        ["community"] = (new("Community", "Players of this server meet in the game itself: in the chat, among friends and in guilds. Whoever reads this is welcome to two coupons, LANTERN and CAIRN: the options know where to use them."),
            new("커뮤니티", "이 서버의 플레이어들은 게임 안에서 만납니다. 채팅, 친구, 길드를 이용해 보세요. 이 글을 읽는 분께 쿠폰 LANTERN과 CAIRN을 드립니다. 옵션에서 사용할 수 있습니다.")),
        ["privacy there"] = (new("Your data", "Your account, your heroes and what you say in the chat are kept on {0}. Whoever runs that server can read them, and answers for them. Only your settings stay on this machine."),
            new("개인정보", "계정, 영웅, 채팅 내용은 {0} 서버에 저장됩니다. 그 서버를 운영하는 사람이 이를 읽을 수 있으며 그에 대한 책임을 집니다. 이 기기에는 설정만 남습니다.")),
        ["store"] = (new("A newer version", "Get the game anew from where you have it. Your heroes stay."),
            new("새 버전", "게임을 받은 곳에서 새 버전을 받으세요. 영웅들은 그대로 남습니다.")),
    };

    /// <summary>What is said about the player's data has to name another server, if he plays there.</summary>
    public static async Task Answer(HttpContext context, PathString asked, string? server)
    {
        string name = asked.Value!.Trim('/');
        // With a server, "privacy" is first sought as "privacy there" and found; "terms" has no
        // such variant, so the second lookup takes the plain entry. Without a server both lookups
        // use the same name.
        if (!All.TryGetValue(server is null ? name : $"{name} there", out (Page English, Page Korean) page) && !All.TryGetValue(name, out page))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        (string title, string text) = context.Request.Query["lang"] == "ko" ? page.Korean : page.English;
        // Headers leave with the first write, so this has to come before it. Without the charset a
        // browser might misread the Korean letters.
        context.Response.ContentType = "text/html; charset=utf-8";
        // With two dollar signs only double braces insert a value, so the single ones of the CSS
        // stay as they are.
        await context.Response.WriteAsync($$"""
            <!doctype html>
            <meta name="viewport" content="width=device-width">
            <title>{{title}} · Cairnwake</title>
            <style>
                body { background: #2e2152; font: 1.1em/1.6 serif; color: #2b1420; }
                main { max-width: 34em; margin: 12vh auto; padding: 1.5em 2.5em 2em; background: #f3e0b5; border: 8px solid #4b2a22; border-radius: 12px; }
            </style>
            <main><h1>{{title}}</h1><p>{{UtilFunc.Fill(text, server ?? "")}}</p></main>
            """);
    }
}
