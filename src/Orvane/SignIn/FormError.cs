using System.Text.Json;

namespace Orvane;

/// <summary>What a form says that it found wrong, and with which of its fields.</summary>
static class FormError
{
    /// <summary>What an error action carries: a refusal, or only a text.</summary>
    public static (string Message, APIRequest.FIELD Field)? Read(object? data) => data switch
    {
        InvalidFormInputException refusal => (refusal.Message, refusal.Field),
        string text => (text, APIRequest.FIELD.NONE),
        _ => null,
    };

    /// <summary>Finds the first thing that the service complains about; the field's name stands around it, or beside it.</summary>
    public static InvalidFormInputException FromAnswer(string answer)
    {
        try
        {
            using JsonDocument document = JsonDocument.Parse(answer);
            if (Complaint(document.RootElement, "") is { } found) return new InvalidFormInputException(FieldNamed(found.Field), found.Text);
        }
        catch (JsonException)
        {
            // Another server's answer, or none that is meant for a user.
        }

        return new InvalidFormInputException(APIRequest.FIELD.NONE,
            answer == "Internal Server Error" ? LoginMiddleware.INTERNAL_SERVER_ERROR_MESSAGE : LoginMiddleware.UNKNOWN_CREDENTIAL_ERROR_MESSAGE);
    }

    static (string Text, string Field)? Complaint(JsonElement json, string field) => json.ValueKind switch
    {
        JsonValueKind.String when json.GetString() is { Length: > 0 } text => (text, field),
        JsonValueKind.Array => json.EnumerateArray().Select(entry => Complaint(entry, field)).FirstOrDefault(found => found != null),
        // Some say {"field": "email", "message": "..."} or {"path": "email", "msg": "..."} in place of {"email": "..."}.
        JsonValueKind.Object when (Text(json, "message") ?? Text(json, "msg")) is { } message =>
            (message, Text(json, "field") ?? Text(json, "path") ?? field),
        JsonValueKind.Object => json.EnumerateObject().Where(member => member.Name is not ("field" or "path" or "type" or "code" or "status"))
            .Select(member => Complaint(member.Value, member.Name)).FirstOrDefault(found => found != null),
        _ => null,
    };

    static string? Text(JsonElement json, string name) =>
        json.TryGetProperty(name, out JsonElement value) && value.ValueKind == JsonValueKind.String && value.GetString() is { Length: > 0 } text ? text : null;

    static APIRequest.FIELD FieldNamed(string name) => name switch
    {
        "email" => APIRequest.FIELD.REG_EMAIL,
        "firstName" => APIRequest.FIELD.REG_FIRST_NAME,
        "lastName" => APIRequest.FIELD.REG_LAST_NAME,
        "password" => APIRequest.FIELD.REG_PASS,
        "passwordConfirmation" => APIRequest.FIELD.REG_PASS_CONFIRM,
        _ => APIRequest.FIELD.NONE,
    };
}
