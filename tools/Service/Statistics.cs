using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Orvane.Service;

/// <summary>Takes what the program counts of its use, in place of an outside service: a line for each message, as it came in.</summary>
public sealed class Statistics(Store store) : ISubject
{
    const string File = "statistics.txt";

    readonly Lock gate = new();

    public IReadOnlyList<string> Lines => store.ReadText(File)?.Split('\n', StringSplitOptions.RemoveEmptyEntries) ?? [];

    public void Answer(WebApplication application) => application.MapPost("/statistics", async (HttpContext context) =>
    {
        using var reader = new StreamReader(context.Request.Body);
        string message = await reader.ReadToEndAsync();
        lock (gate) store.WriteText(File, $"{store.ReadText(File)}{message.ReplaceLineEndings(" ")}\n");
        await context.Reply([]);
    });
}
