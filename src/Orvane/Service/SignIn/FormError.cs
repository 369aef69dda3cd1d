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

    /// <summary>Finds the first thing that the service complains about; the field's name stands around it.</summary>
    public static InvalidFormInputException FromAnswer(string answer)
    {
        try
        {
            using JsonDocument document = JsonDocument.Parse(answer);
            JsonElement complaint = document.RootElement;
            string field = "";
            while (FirstIn(complaint, ref field) is { } inside) complaint = inside;
            if (field.Length > 0) return new InvalidFormInputException(FieldNamed(field), complaint.ToString());
        }
        catch (JsonException)
        {
            // Another server's answer, or none that is meant for a user.
        }

        return new InvalidFormInputException(APIRequest.FIELD.NONE,
            answer == "Internal Server Error" ? LoginMiddleware.INTERNAL_SERVER_ERROR_MESSAGE : LoginMiddleware.UNKNOWN_CREDENTIAL_ERROR_MESSAGE);
    }

    static JsonElement? FirstIn(JsonElement json, ref string field)
    {
        if (json.ValueKind == JsonValueKind.Array) return json.EnumerateArray().Select(each => (JsonElement?)each).FirstOrDefault();
        if (json.ValueKind != JsonValueKind.Object) return null;
        foreach (JsonProperty member in json.EnumerateObject())
        {
            field = member.Name;
            return member.Value;
        }

        return null;
    }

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
