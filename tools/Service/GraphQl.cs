using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Orvane.Service;

/// <summary>The one address for queries of many kinds: each goes to the subject that knows it.</summary>
/// <param name="subjects">Each answers with what belongs under "data", or with nothing when the query is not for it.</param>
public sealed class GraphQl(Accounts accounts, params Func<Account, string, JsonObject?>[] subjects) : ISubject
{
    public void Answer(WebApplication application)
    {
        application.MapGet("/graphql", context => Answer(context, context.Request.Query["query"].ToString()));
        application.MapPost("/graphql/", async context => await Answer(context, (await context.Request.ReadFormAsync())["query"].ToString()));
    }

    async Task Answer(HttpContext context, string query)
    {
        if (accounts.Sender(context.Request) is not { } sender) await context.Refuse("token", "Please sign in again.", 401);
        else if (subjects.Select(subject => subject(sender, query)).FirstOrDefault(data => data != null) is { } data)
            await context.Reply(new JsonObject { ["data"] = data });
        else await context.Reply(new JsonObject { ["errors"] = new JsonArray(new JsonObject { ["message"] = "Nobody here knows this query." }) });
    }
}
