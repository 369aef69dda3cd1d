namespace Orvane;

/// <summary>What the program asks the web service: so far only the names that its answers give to fields.</summary>
public static class APIRequest
{
    /// <summary>The field of a form that the service finds fault with.</summary>
    public enum FIELD { NONE, LOGIN_EMAIL, LOGIN_PASS, REG_EMAIL, REG_FIRST_NAME, REG_LAST_NAME, REG_PASS, REG_PASS_CONFIRM }
}
