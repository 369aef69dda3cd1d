/*
 * Builds the text of GraphQL mutations that report a play as viewed, practised or quizzed. Each
 * public method writes its event's fields and passes them to Mutation, which wraps them in the
 * named field and argument. The Write overloads are picked by the type of each value, and texts
 * end up in the JSON serializer, which quotes and escapes them. Values stand inline in the query,
 * so a new text field has to go through Write as well.
 */
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using static Orvane.UsageData;

namespace Orvane;

/// <summary>Writes reports in the service's query language.</summary>
public static class UsageDataGraphQLUtility
{
    /// <summary>The language writes its texts as JSON does.</summary>
    static readonly JsonSerializerOptions Readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>
    /// The play is inserted without a field name, because its Write overload supplies two whole
    /// fields, playData and playId.
    /// </summary>
    public static string PlayViewedReportMutation(AppPlayViewedEvent viewed) => Mutation("createAppPlayViewedEvent", "appPlayViewedEvent",
        $"appPlayer: {Write(viewed.AppPlayer)}, endTime: {Write(viewed.EndTime)}, {Write(viewed.PlayData)}, " +
        $"startTime: {Write(viewed.StartTime)}, userId: {Write(viewed.UserId)}");

    /// <summary>
    /// Doubled braces come out as single ones, so tier 2 reads data: { difficulty: 2,
    /// difficultyName: "Train" }.
    /// </summary>
    public static string PlayPracticedReportMutation(AppPlayPracticedEvent practiced) => Mutation("createAppPlayPracticedEvent", "appPlayPracticedEvent",
        $"appPlayer: {Write(practiced.AppPlayer)}, completed: {Write(practiced.Completed)}, " +
        $"data: {{ difficulty: {Write(practiced.Data.Difficulty)}, difficultyName: {Write(practiced.Data.DifficultyName)} }}, " +
        $"endTime: {Write(practiced.EndTime)}, grade: {Write(practiced.Grade)}, " +
        $"option: {{ id: {Write(practiced.Option.Id)}, label: {Write(practiced.Option.Label)} }}, {Write(practiced.PlayData)}, " +
        $"startTime: {Write(practiced.StartTime)}, userId: {Write(practiced.UserId)}");

    /// <summary>
    /// The questions become a list of objects, written as [] when there are none; a null array
    /// would throw.
    /// </summary>
    public static string PlayQuizzedReportMutation(AppPlayQuizzedEvent quizzed) => Mutation("createAppPlayQuizFinishedEvent", "appPlayQuizFinishedEvent",
        $"completed: {Write(quizzed.Completed)}, endTime: {Write(quizzed.EndTime)}, grade: {Write(quizzed.Grade)}, {Write(quizzed.PlayData)}, " +
        $"questionData: [{string.Join(", ", quizzed.QuestionBreakdowns.Select(Write))}], " +
        $"startTime: {Write(quizzed.StartTime)}, userId: {Write(quizzed.UserId)}");

    /// <summary>
    /// Yields mutation { name(argument: { content }) {successful, messages { field, message,
    /// template }} }. The word field inside the messages is literal text, not the parameter.
    /// </summary>
    static string Mutation(string field, string argument, string content) =>
        $"mutation {{ {field}({argument}: {{ {content} }}) {{successful, messages {{ field, message, template }}}} }}";

    /// <summary>The id stands beside the play once more.</summary>
    static string Write(AppPlayData play) =>
        $"playData: {{ id: {Write(play.Id)}, name: {Write(play.Name)}, updatedAt: {Write(play.UpdatedAt)} }}, playId: {Write(play.Id)}";

    /// <summary>
    /// A null id, as for a view that is no player's, is written as an empty text.
    /// </summary>
    static string Write(AppPlayerData player) => $"{{ id: {Write(player.Id)}, label: {Write(player.Label)} }}";

    /// <summary>
    /// An unanswered question has a null IsCorrect and is written as false, just like a wrong
    /// answer.
    /// </summary>
    static string Write(QuestionBreakdownData question) =>
        $"{{ id: {Write(question.Id)}, isCorrect: {Write(question.IsCorrect == true)}, prompt: {Write(question.Prompt)} }}";

    /// <summary>
    /// Null becomes a quoted empty text, never the word null. A quote inside the text comes out as
    /// \" and so cannot end it early.
    /// </summary>
    static string Write(string? text) => JsonSerializer.Serialize(text ?? "", Readable);
    static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);
    static string Write(bool value) => value ? "true" : "false";
    /// <summary>
    /// The F digits drop trailing zeros, and K adds Z only for a time of kind Utc: half a second
    /// past the minute ends in :00.5Z, the full minute in :00Z.
    /// </summary>
    static string Write(DateTime time) => Write(time.ToString("yyyy-MM-ddTHH:mm:ss.FFFFFFFK", CultureInfo.InvariantCulture));
}
