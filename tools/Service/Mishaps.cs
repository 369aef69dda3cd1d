using System.Globalization;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Orvane.Service;

public enum Mishap
{
    None,

    /// <summary>Answers, but late.</summary>
    Slow,

    /// <summary>Has trouble of its own.</summary>
    Fails,

    /// <summary>A hotel's network answers in its place and wants a sign-in first.</summary>
    Portal,

    /// <summary>The connection breaks in the middle of the answer.</summary>
    Cut,

    /// <summary>Half of the answer comes as if it were all.</summary>
    Half,

    /// <summary>There is no answer at all.</summary>
    Vanishes,

    /// <summary>Sends everybody on to the same address with a slash behind it.</summary>
    Redirects,

    /// <summary>The coach saves each play once more just before it is sent.</summary>
    Saves,

    /// <summary>Gives the first of the wanted plays to nobody.</summary>
    Refuses,
}

/// <summary>
/// Makes the service misbehave on request: tests set it here, and with the service as a program of its own
/// <c>curl -X POST localhost:4002/mishap/slow</c> does it.
/// </summary>
public sealed class Mishaps : ISubject
{
    const string Portal = "<!DOCTYPE html><html><body><h1>Welcome to the Grand Hotel</h1><a href=\"/accept\">Accept and connect</a></body></html>";

    public Mishap Now { get; set; }

    /// <summary>Only addresses with this in them suffer; all while it is empty.</summary>
    public string Where { get; set; } = "";

    public TimeSpan Delay { get; set; } = TimeSpan.FromSeconds(3);

    /// <summary>The server to which redirections lead; this one while there is none.</summary>
    public Uri? Elsewhere { get; set; }

    /// <summary>The status of redirections.</summary>
    public int Redirection { get; set; } = 308;

    public void Answer(WebApplication application) => application.MapPost("/mishap/{kind}", async (HttpContext context) =>
    {
        if (!Enum.TryParse(context.Request.RouteValues["kind"]?.ToString(), ignoreCase: true, out Mishap kind))
        {
            await context.Refuse("kind", $"Choose one of: {string.Join(", ", Enum.GetNames<Mishap>())}.");
            return;
        }

        (Now, Where) = (kind, context.Request.Query["where"].ToString());
        if (double.TryParse(context.Request.Query["seconds"], CultureInfo.InvariantCulture, out double seconds)) Delay = TimeSpan.FromSeconds(seconds);
        await context.Reply(new() { ["now"] = kind.ToString() });
    });

    /// <summary>What happens to a request.</summary>
    public Mishap To(HttpRequest request)
    {
        string address = request.Path;
        return address.StartsWith("/mishap/", StringComparison.Ordinal) || !address.Contains(Where, StringComparison.Ordinal) ? Mishap.None : Now;
    }

    public async Task Befall(HttpContext context, RequestDelegate next)
    {
        HttpRequest request = context.Request;
        Mishap now = To(request);
        switch (now)
        {
            case Mishap.Slow:
                await Task.Delay(Delay, context.RequestAborted);
                await next(context);
                break;
            case Mishap.Fails:
                context.Response.StatusCode = 500;
                await context.Response.WriteAsync("Internal Server Error");
                break;
            case Mishap.Portal:
                context.Response.ContentType = "text/html";
                await context.Response.WriteAsync(Portal);
                break;
            case Mishap.Cut or Mishap.Half:
                await AnswerHalf(context, next, isCut: now == Mishap.Cut);
                break;
            case Mishap.Vanishes:
                context.Abort();
                break;
            case Mishap.Redirects when !request.Path.Value!.EndsWith('/'):
                context.Response.StatusCode = Redirection;
                context.Response.Headers.Location = $"{Elsewhere?.GetLeftPart(UriPartial.Authority)}{request.Path}/{request.QueryString}";
                break;
            default:
                await next(context);
                break;
        }
    }

    static async Task AnswerHalf(HttpContext context, RequestDelegate next, bool isCut)
    {
        Stream connection = context.Response.Body;
        using var whole = new MemoryStream();
        context.Response.Body = whole;
        await next(context);
        context.Response.Body = connection;
        int half = (int)whole.Length / 2;
        context.Response.ContentLength = isCut ? whole.Length : half;
        await connection.WriteAsync(whole.GetBuffer().AsMemory(0, half));
        await connection.FlushAsync();
        if (isCut) context.Abort();
    }
}
