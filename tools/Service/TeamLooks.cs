using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Orvane.Service;

/// <summary>Colours, jerseys and courts of the teams: a list for each, in the form in which the program reads them, and the drawings that it names.</summary>
public sealed class TeamLooks(Store store) : ISubject
{
    const string Pictures = "/looks/";

    /// <param name="looks">Drawings of this service begin with "/looks/".</param>
    public void Set(string team, string looks) => store.WriteText(NameOf(team), looks);

    public void SetPicture(string name, string svg) => store.WriteText(PictureNamed(name), svg);

    public JsonArray Of(string team, HttpRequest request) => store.ReadText(NameOf(team)) is { } looks
        ? JsonNode.Parse(looks.Replace($"\"{Pictures}", $"\"{request.Scheme}://{request.Host}{Pictures}"))!.AsArray() : [];

    public void Answer(WebApplication application) => application.MapGet(Pictures + "{name}", async (HttpContext context) =>
    {
        if (store.ReadText(PictureNamed(context.Request.RouteValues["name"]!.ToString()!)) is { } svg)
        {
            context.Response.ContentType = "image/svg+xml";
            await context.Response.WriteAsync(svg);
        }
        else await context.Refuse("name", "There is no such drawing.", 404);
    });

    static string NameOf(string team) => $"looks/{Engine.FileStores.SafeName(team)}.json";

    static string PictureNamed(string name) => $"looks/pictures/{Engine.FileStores.SafeName(name)}";
}
