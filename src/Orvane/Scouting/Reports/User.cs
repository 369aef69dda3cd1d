/*
 * Holds the id, reports and teams from a getCurrentUser answer; UserQuery asks only for a short
 * form of them, so what it omits reads as empty.
 */
using System.Text.Json;

namespace Orvane;

/// <summary>The signed-in user as the reports' service knows them.</summary>
public sealed class User
{
    /// <summary>
    /// For an answer without a user; the arrays are empty, not null, so their Length can be read.
    /// </summary>
    public User() => (Id, ScoutingReports, Teams) = ("", [], []);

    public User(JsonElement json)
    {
        Id = json.Words("id");
        ScoutingReports = json.Parts("scoutingReports", entry => new ScoutingReport(entry));
        Teams = json.Parts("teams", entry => new ScoutedTeam(entry));
    }

    public string Id { get; }
    public ScoutingReport[] ScoutingReports { get; }
    public ScoutedTeam[] Teams { get; }
}
