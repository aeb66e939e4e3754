using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Cairnwake.LocalServices;

static class Forms
{
    /// <summary>No game asks with half as many fields, and each takes more room than it has letters.</summary>
    static readonly FormOptions Limits = new() { ValueCountLimit = 100 };

    /// <summary>The request's form, or none if it has no proper one; then it is answered already.</summary>
    public static async Task<IFormCollection?> ReadForm(this HttpContext context)
    {
        try
        {
            IFormCollection form = await context.Request.ReadFormAsync(Limits);
            if (!form.Any(field => field.Value.ToString().Contains('\0')))
                return form;
        }
        catch (Exception e) when (e is InvalidOperationException or InvalidDataException or BadHttpRequestException)
        {
            // It is no form, or one that no game sends.
        }
        context.Response.StatusCode = StatusCodes.Status400BadRequest;
        context.Connection.RequestClose(); // who knows what else was sent behind it
        return null;
    }
}
