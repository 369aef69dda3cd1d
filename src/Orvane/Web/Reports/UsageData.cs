namespace Orvane;

/// <summary>What the team's coach is told about an athlete. All times are universal.</summary>
public static class UsageData
{
    public readonly record struct AppPlayData(string Id, string Name, DateTime UpdatedAt);

    /// <param name="Id">None when the play was seen from no player's place.</param>
    /// <param name="Label">The player's, or the name of the view.</param>
    public readonly record struct AppPlayerData(string? Id, string Label);

    public readonly record struct OptionData(string Id, string Label);

    public readonly record struct AppPracticeData(int Difficulty, string DifficultyName);

    /// <param name="IsCorrect">None while it was not answered.</param>
    public readonly record struct QuestionBreakdownData(string Id, bool? IsCorrect, string Prompt);

    public readonly record struct AppPlayViewedEvent(AppPlayerData AppPlayer, DateTime EndTime, AppPlayData PlayData, DateTime StartTime, string UserId);

    /// <param name="Grade">0 to 100.</param>
    public readonly record struct AppPlayPracticedEvent(
        AppPlayerData AppPlayer, bool Completed, AppPracticeData Data, DateTime EndTime, int Grade, OptionData Option, AppPlayData PlayData, DateTime StartTime,
        string UserId);

    /// <inheritdoc cref="AppPlayPracticedEvent"/>
    public readonly record struct AppPlayQuizzedEvent(
        bool Completed, DateTime EndTime, int Grade, AppPlayData PlayData, QuestionBreakdownData[] QuestionBreakdowns, DateTime StartTime, string UserId);

    /// <summary>How somebody watched a play, all as texts.</summary>
    public readonly record struct PlayReport(
        string userID, string playID = "", string startTime = "", string endTime = "", string startPlayerID = "", string startCameraView = "",
        string startSpeedScale = "");
}
