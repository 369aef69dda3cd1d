/*
 * Parses an answer's text, steps into its "data" and hands that to a reader which builds the user,
 * report or question. An answer without data gives an empty user or report and no question, while
 * text that is not JSON throws a JsonException.
 */
using System.Text.Json;

namespace Orvane;

/// <summary>Turns the answers of the reports' service into records.</summary>
public static class ScoutingDeserializer
{
    static readonly JsonSerializerOptions AnyCase = new(JsonSerializerDefaults.Web);

    public static User LoadScoutingReportUser(string text) =>
        Read(text, data => data.Has("getCurrentUser") ? new User(data.Object("getCurrentUser")) : new User());

    public static ScoutingReport LoadScoutingReport(string text) =>
        Read(text, data => new ScoutingReport(data.Content("getScoutingReport")));

    /// <summary>The first question, if it is of a kind that can be asked.</summary>
    public static PlaybookQuestion? LoadScoutingReportQuestion(string text) => Read(text, data =>
    {
        // Has is false for an empty list, so First below finds at least one entry.
        if (!data.Has("getScoutingReport") || !data.Object("getScoutingReport").Has("questions")) return null;
        JsonElement question = data.Object("getScoutingReport").Array("questions").First();
        return question.Text("__typename") switch
        {
            nameof(SingleCategoryQuestion) => question.Deserialize<SingleCategoryQuestion>(AnyCase),
            nameof(SliderQuestion) => question.Deserialize<SliderQuestion>(AnyCase),
            _ => (PlaybookQuestion?)null,
        };
    });

    static T Read<T>(string text, Func<JsonElement, T> read)
    {
        using JsonDocument document = JsonDocument.Parse(text);
        // The document is disposed on return, so the reader has to take out its values and keep no
        // JsonElement.
        return read(document.RootElement.Content("data"));
    }
}
