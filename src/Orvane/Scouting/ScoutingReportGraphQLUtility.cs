using Engine;

namespace Orvane;

/// <summary>What the service is asked about opponents.</summary>
public static class ScoutingReportGraphQLUtility
{
    /// <summary>The signed-in user, with a short form of each report for their teams.</summary>
    public static string UserQuery() => "{getCurrentUser{id,teams{_id},scoutingReports{id,gameDate,opponent{name},}}}";

    public static string ScoutingReportQuery(string? id) => "{" + OfReport(id) + ReportSelection.Report + "}";

    /// <summary>Questions about players whom the report has in one group.</summary>
    public static string PlayerQuestionQuery(string? id, string? playerStatGroupName) =>
        QuestionQuery(id, nameof(playerStatGroupName), playerStatGroupName);

    /// <summary>Questions about the opponent's own figures.</summary>
    public static string TeamQuestionQuery(string? id, string? teamStatGroupName) =>
        QuestionQuery(id, nameof(teamStatGroupName), teamStatGroupName);

    /// <summary>The address of a player's picture.</summary>
    public static string NBAPlayerImageURL(string? reference)
    {
        string service = World.Current.Get<Addresses>().HeadShots?.ToString().TrimEnd('/') ?? Globals.GetBaseURL();
        return $"{service}/headshots/260x190/{Uri.EscapeDataString(reference ?? "")}.png";
    }

    static string QuestionQuery(string? id, string kind, string? group) =>
        "{" + OfReport(id) + "{questions(" + kind + ": \"" + Quoted(group) + "\")" + ReportSelection.Question + "}}";

    static string OfReport(string? id) => $"getScoutingReport(id: \"{Quoted(id)}\")";

    /// <summary>Keeps a text from ending the query's own quotation.</summary>
    static string Quoted(string? text) => (text ?? "").Replace("\\", "\\\\").Replace("\"", "\\\"");
}
