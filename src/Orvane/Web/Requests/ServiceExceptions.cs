namespace Orvane;

/// <summary>Nobody answered.</summary>
public sealed class NoResponseException(string reason = "") : Exception("No internet connection")
{
    /// <summary>For the log.</summary>
    public string Reason { get; } = reason;
}

/// <summary>The server answered that it could not or would not.</summary>
public sealed class FailureStatusCodeException(int status, string responseText) : Exception($"Server returned status code {status}")
{
    public int Status { get; } = status;
    public string responseText { get; } = responseText;
}

/// <summary>A hotel's or a gym's network answers everything with a page of its own.</summary>
public sealed class NotFromServiceException() : Exception(
    "The answer did not come from your team's service. Does this network want you to sign in to it first, in a browser?");

/// <summary>The service understood what it was asked, and answered with an error of its own.</summary>
public sealed class APIReturnedErrorException(string message) : Exception(message);

/// <summary>Only somebody who is signed in may ask this.</summary>
public sealed class NotAuthenticatedException : Exception;
