/*
 * Maps the HTTP routes under "/hosted" to the event log, the documents, the push messages and the
 * token store. An app trades a sign-in token for a session token, and the document routes demand
 * that session; push has a token of its own, bound to the device header, while status,
 * configuration, events and properties ask for none. Handlers read JSON with Read, answer with
 * Json or a bare status, and leave the work to the singletons.
 */
using System.Globalization;
using Microsoft.AspNetCore.Http.Features;
using Quillory.Data;
using Quillory.Services.Backend;
using Quillory.Services.Hosting;
using Quillory.Services.Tokens;

namespace Quillory.Services.Hosted;

/// <summary>Answers <see cref="HostedProtocol"/>.</summary>
internal static class HostedEndpoints
{
    /// <summary>
    /// In bytes: 256 &lt;&lt; 10 is 262,144.
    /// </summary>
    private const int LargestRecord = 256 << 10;

    public static IServiceCollection AddHostedAppServices(this IServiceCollection services) => services
        .AddSingleton<EventLog>().AddSingleton<DocumentStore>().AddSingleton<PushMessages>();

    public static void MapHostedAppServices(this WebApplication app)
    {
        // Resolved once while the routes are mapped, so all requests share these objects, and a
        // constructor that throws stops the start instead of a first request.
        var (log, documents, push) = (Get<EventLog>(), Get<DocumentStore>(), Get<PushMessages>());
        var (tokens, settings) = (Get<TokenStore>(), Get<GameSettings>());
        var succession = Get<Succession>();
        var hosted = app.MapGroup("/hosted");

        // DataClaim asks this from a second process and looks at nothing but success or failure:
        // success means that these services stay, 503 that the other may go on trying for the
        // folder.
        hosted.MapGet(HostedProtocol.Status, (HttpContext context) =>
            succession.GoOn(context) ? Json(new HostedStatus(true, "quillory", "local")) : Results.StatusCode(StatusCodes.Status503ServiceUnavailable));
        hosted.MapGet(HostedProtocol.Configuration, () => Json(new RemoteConfiguration(settings.Services.RemoteConfiguration)));

        hosted.MapPost(HostedProtocol.Events, async (HttpRequest request) =>
        {
            var entry = await Read<HostedEvent>(request);
            // JSON can leave out any member or hold null in the list, whatever the types say, and
            // EventLog uses the names without a check.
            return Done(entry is { Name: not null, Parameters: not null } && entry.Parameters.All(parameter => parameter is { Name: not null }), () => log.Event(DeviceOf(request), entry));
        });
        hosted.MapPost(HostedProtocol.Properties, async (HttpRequest request) =>
        {
            var property = await Read<UserProperty>(request);
            return Done(property is { Key: not null }, () => log.Property(DeviceOf(request), property));
        });

        // The session is issued to the holder of the sign-in token, so both stand for the same
        // account. An unknown token gets 401.
        hosted.MapPost(HostedProtocol.SignIn, async (HttpRequest request) =>
            tokens.Find(TokenUse.HostedSignIn, (await Read<SignInRequest>(request)).Token) is { } holder
                ? Json(new SignInReply(holder.AccountId.ToString(CultureInfo.InvariantCulture), tokens.Issue(TokenUse.HostedSession, holder)))
                : Results.Unauthorized());

        hosted.MapGet("documents/{collection}", (HttpRequest request, string collection) =>
            WithSession(request, () => Json(documents.All(collection))));
        hosted.MapGet("documents/{collection}/{id}", (HttpRequest request, string collection, string id) =>
            WithSession(request, () => documents.Find(collection, id) is { } document ? Json(document) : Results.NotFound()));
        hosted.MapPost("documents/{collection}/{id}", async (HttpRequest request, string collection, string id) =>
        {
            // Checked before the body is read, so a request without a session costs no parsing.
            // WithSession can't serve here, as its answer isn't asynchronous.
            if (!HasSession(request)) return Results.Unauthorized();
            var change = await Read<DocumentChange>(request);
            return documents.Add(collection, id, change) ? Results.Ok() : Results.BadRequest();
        });

        // Registering needs a device header but no session. The token in the reply is what the
        // messages route below expects as bearer, together with the same header.
        hosted.MapPost(HostedProtocol.PushRegister, (HttpRequest request) =>
            DeviceOf(request) is { Length: > 0 } device ? Json(new PushRegistration(push.TokenOf(device))) : Results.BadRequest());
        hosted.MapGet("push/messages", (HttpRequest request, string? after) =>
            DeviceOf(request) is { Length: > 0 } device && push.IsTokenOf(device, BearerOf(request))
                ? Json(new PushBatch(push.After(device, after ?? "")))
                : Results.Unauthorized());

        T Get<T>() where T : notnull => app.Services.GetRequiredService<T>();

        bool HasSession(HttpRequest request) => tokens.Find(TokenUse.HostedSession, BearerOf(request)) is not null;

        IResult WithSession(HttpRequest request, Func<IResult> answer) => HasSession(request) ? answer() : Results.Unauthorized();
    }

    /// <summary>
    /// The action comes as a delegate so that it runs after the check: its lambda may use members
    /// that would be null in an invalid record.
    /// </summary>
    private static IResult Done(bool isValid, Action action)
    {
        if (!isValid) return Results.BadRequest();
        action();
        return Results.Ok();
    }

    private static IResult Json(object record) => Results.Text(Serialization.SerializeObject(record), "application/json");

    private static string DeviceOf(HttpRequest request) => request.Headers[HostedProtocol.DeviceHeader].ToString();

    /// <summary>
    /// Null when the header is missing or has another scheme; "bearer abc" gives "abc", since the
    /// case of the scheme doesn't count.
    /// </summary>
    private static string? BearerOf(HttpRequest request)
    {
        const string scheme = "Bearer ";
        var header = request.Headers.Authorization.ToString();
        return header.StartsWith(scheme, StringComparison.OrdinalIgnoreCase) ? header[scheme.Length..] : null;
    }

    private static async Task<T> Read<T>(HttpRequest request)
    {
        // The limit has to be set before the first read of the body; after that the feature is
        // read-only and setting it would throw. A server without this feature fails here.
        var feature = request.HttpContext.Features.Get<IHttpMaxRequestBodySizeFeature>()!;
        if (!feature.IsReadOnly) feature.MaxRequestBodySize = LargestRecord;
        using var reader = new StreamReader(request.Body);
        return Serialization.DeserializeObject<T>(await reader.ReadToEndAsync());
    }
}
