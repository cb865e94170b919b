using Newtonsoft.Json;

namespace Quillory.Services.Hosting;

/// <summary>Around every request: counts it, keeps plain HTTP to the pages, and answers what can't be read with a plain refusal.</summary>
internal sealed class RequestGuard(RequestDelegate next, Activity activity, ILogger<RequestGuard> log)
{
    public async Task InvokeAsync(HttpContext context)
    {
        activity.Begin();
        try
        {
            if (!context.Request.IsHttps && !Pages.IsPage(context.Request.Path))
                context.Response.StatusCode = StatusCodes.Status404NotFound;
            else
                await next(context);
        }
        catch (Exception e) when (!context.Response.HasStarted && StatusOf(e) is { } status)
        {
            context.Response.Clear();
            context.Response.StatusCode = status;
        }
        catch (Exception e) when (!context.Response.HasStarted && !context.RequestAborted.IsCancellationRequested)
        {
            // Without the query: tokens travel there.
            log.LogError(e, "{Method} {Path} failed", context.Request.Method, context.Request.Path);
            context.Response.Clear();
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
        finally
        {
            activity.End();
        }
    }

    private static int? StatusOf(Exception fault) => fault switch
    {
        BadHttpRequestException bad => bad.StatusCode,
        // A form with too many or too long fields, and text that is no JSON of the record.
        InvalidDataException or JsonException => StatusCodes.Status400BadRequest,
        _ => null,
    };
}
