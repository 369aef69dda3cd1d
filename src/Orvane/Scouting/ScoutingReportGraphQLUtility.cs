namespace Orvane;

/// <summary>What the service is asked about opponents.</summary>
public static class ScoutingReportGraphQLUtility
{
    /// <summary>The signed-in user, with a short form of each report for their teams.</summary>
    public static string UserQuery() => "{getCurrentUser{id,teams{_id},scoutingReports{id,gameDate,opponent{name},}}}";
}
