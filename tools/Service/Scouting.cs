/*
 * Serves scouting reports built from the sheets in a folder beside the program, and the players'
 * faces as files. Take recognises queries by the form of their text, without parsing GraphQL:
 * either the current user with the headers of the reports, or one report by its id, in full or as
 * a question. It returns null when no sheet fits. The sport that Playbooks last noted for the
 * sender decides which sheets count.
 */
using System.Collections.Concurrent;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Orvane.Service;

/// <summary>Reports about the next opponents of every team, with questions and the players' pictures.</summary>
public sealed partial class Scouting(Playbooks playbooks) : ISubject
{
    static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "scouting");

    /// <summary>
    /// Keyed by sport, filled on first use and then kept, so an edited sheet shows only after a
    /// restart.
    /// </summary>
    readonly ConcurrentDictionary<string, TeamSheet[]> sheets = [];

    public void Answer(WebApplication application) => application.MapGet("/headshots/260x190/{name}.png", async (HttpContext context) =>
    {
        // GetFileName drops any folder part of the name, so the file is looked up in "faces"
        // itself.
        string file = Path.Combine(Folder, "faces", Path.GetFileName(context.Request.RouteValues["name"]!.ToString()!) + ".jpg");
        if (File.Exists(file)) await context.Response.SendFileAsync(file);
        else await context.Refuse("name", "There is no such picture.", 404);
    });

    public JsonObject? Take(Account sender, string query)
    {
        DateTime today = DateTime.UtcNow.Date;
        TeamSheet[] known = sender.Team.Length == 0 ? [] : sheets.GetOrAdd(playbooks.SportOf(sender), Read);
        if (query.StartsWith("{getCurrentUser")) return new JsonObject
        {
            ["getCurrentUser"] = new JsonObject
            {
                ["id"] = sender.Id,
                ["teams"] = new JsonArray(new JsonObject { ["_id"] = sender.Team }),
                ["scoutingReports"] = new JsonArray([.. known.Select(sheet => sheet.Header(today))]),
            },
        };

        Match match = ReportOf().Match(query);
        if (Array.Find(known, sheet => sheet.Id == match.Groups["id"].Value) is not { } asked) return null;
        // The group is an optional part of the pattern. With it the answer holds one question, or
        // an empty list when Question finds nothing to ask; without it the whole report is built.
        JsonObject answer = match.Groups["group"] is not { Success: true } group ? asked.Report(today)
            : new JsonObject { ["questions"] = asked.Question(group.Value, Random.Shared) is { } question ? new JsonArray(question) : [] };
        return new JsonObject { ["getScoutingReport"] = answer };
    }

    static TeamSheet[] Read(string sport)
    {
        string[] files = Directory.GetFiles(Path.Combine(Folder, sport), "*.json");
        return [.. files.Select(File.ReadAllText).Select(TeamSheet.Read).OrderBy(sheet => sheet.InDays)];
    }

    [GeneratedRegex("""^\{getScoutingReport\(id: "(?<id>[^"]*)"\)\{(questions\(\w+: "(?<group>[^"]*)"\))?""")]
    private static partial Regex ReportOf();
}
