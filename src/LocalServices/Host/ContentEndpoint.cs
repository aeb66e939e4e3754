using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Http;

namespace Cairnwake.LocalServices;

/// <summary>
/// Serves the built content: the list of all bundles with the game servers' addresses, and each bundle. What is there
/// fits every platform and version, so those parts of the path are not looked at.
/// </summary>
sealed partial class ContentEndpoint(string folder, Func<string> gameServer)
{
    const string PatchList = "patchinfo";

    [GeneratedRegex("^/[^/]+/[^/]+/([a-z0-9_-]+)$")]
    private static partial Regex Path();

    public async Task Answer(HttpContext context, PathString asked)
    {
        string name = Path().Match(asked.Value ?? "").Groups[1].Value, file = System.IO.Path.Combine(folder, name);
        if (name.Length == 0 || !File.Exists(file))
            context.Response.StatusCode = StatusCodes.Status404NotFound;
        else if (name == PatchList)
            await context.Response.WriteAsync($"koreaServerURL;{gameServer()}\nglobalServerURL;{gameServer()}\n{await File.ReadAllTextAsync(file)}");
        else
            await context.Response.SendFileAsync(file);
    }
}
