namespace Orvane;

/// <summary>An entry of a form is not right.</summary>
public sealed class InvalidFormInputException(APIRequest.FIELD field, string message) : Exception(message)
{
    /// <summary>The entry to be marked.</summary>
    public APIRequest.FIELD Field { get; } = field;
}

/// <summary>The service accepted somebody, but did not say how they are to go on.</summary>
public sealed class LoginException(string message, string raw = "") : Exception(message)
{
    public const string NullAuth =
        "An attempt to register was made and a null authorization was received. Potentially a rare error occured and web sent down a null JWT object.";
    public const string NullUserData =
        "Attempt to save user data with null UserData object. Potentially a rare error occured and web sent down an authorization JWT object with null data.";

    /// <summary>The answer as it came.</summary>
    public string Raw { get; } = raw;
}

/// <summary>The device is online, and the service does not answer.</summary>
public sealed class OrvaneDownException() : Exception("Orvane service is down");
