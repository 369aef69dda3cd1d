/*
 * Writes JSON answers: Reply sets status and content type before the body, because headers are
 * fixed once writing begins, and Refuse sends its message through Reply in the shape
 * {"errors":{"name":["why"]}}.
 */
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Orvane.Service;

static class Replies
{
    public static Task Reply(this HttpContext context, JsonObject answer, int status = 200)
    {
        (context.Response.StatusCode, context.Response.ContentType) = (status, "application/json");
        return context.Response.WriteAsync(answer.ToJsonString());
    }

    /// <summary>Says what is wrong with which field.</summary>
    public static Task Refuse(this HttpContext context, string field, string why, int status = 422) =>
        context.Reply(new JsonObject { ["errors"] = new JsonObject { [field] = new JsonArray(why) } }, status);
}
