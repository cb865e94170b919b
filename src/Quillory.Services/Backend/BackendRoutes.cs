/*
 * Turns typed handlers into POST endpoints. Open and ForAccount both end in Map, which checks the
 * caller, reads the request, runs the handler and writes its reply as JSON. A Refusal thrown on
 * that way becomes an ordinary reply with its message, while other exceptions pass through to the
 * web server.
 */
using Quillory.Data;
using Quillory.Services.Tokens;

namespace Quillory.Services.Backend;

/// <summary>The one form of every endpoint: a record comes as JSON in the form field "data", an envelope goes back.</summary>
internal sealed class BackendRoutes(IEndpointRouteBuilder routes, TokenStore tokens)
{
    /// <summary>For people without an account, too.</summary>
    public void Open<T>(string path, Func<T, HttpContext, Reply> answer) where T : class =>
        Map<T>(path, _ => null, (context, _, request) => answer(request, context));

    public void Open<T>(string path, Func<T, Reply> answer) where T : class => Open<T>(path, (request, _) => answer(request));

    /// <summary>Only with the access token of a login; the handler gets its account.</summary>
    public void ForAccount<T>(string path, Func<int, T, Reply> answer) where T : class =>
        Map<T>(path, HolderOf, (_, holder, request) => answer(holder!.AccountId, request));

    /// <summary>
    /// Must run inside the try block of Map, since an unknown or missing token is reported by a
    /// Refusal.
    /// </summary>
    private TokenHolder HolderOf(HttpContext context) =>
        tokens.Find(TokenUse.Account, context.Request.Query["access_token"]) ?? throw new Refusal("Your login has expired. Please start the game again.");

    private void Map<T>(string path, Func<HttpContext, TokenHolder?> check, Func<HttpContext, TokenHolder?, T, Reply> answer) where T : class =>
        routes.MapPost(path, async (HttpContext context) =>
        {
            Reply reply;
            try
            {
                // The check comes first, so a request without a valid login is refused before its
                // form is read.
                var holder = check(context);
                reply = answer(context, holder, await Read<T>(context.Request));
            }
            catch (Refusal refusal)
            {
                reply = Reply.Refused(refusal.Message);
            }
            return Results.Text(Serialization.SerializeObject(reply.IsBare ? reply : new { data = reply }), "application/json");
        });

    private static async Task<T> Read<T>(HttpRequest request) where T : class
    {
        // Such endpoints ignore the body, so a request without a form is fine.
        if (typeof(T) == typeof(NoRequest))
            return (T)(object)new NoRequest();
        if (!request.HasFormContentType)
            throw new BadHttpRequestException("A form is expected.");
        var form = await request.ReadFormAsync();
        // Matches exactly one non-empty value: an empty or repeated field is rejected.
        return form["data"] is [{ Length: > 0 } json]
            ? Serialization.DeserializeObject<T>(json)
            : throw new BadHttpRequestException("The form has no field \"data\".");
    }
}
