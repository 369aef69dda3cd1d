/*
 * Checks what a user typed, sends it to the web service and turns the JSON answer into a UserAuth.
 * Signing in and registering share this path: validateField throws before anything is sent, and
 * Authorization lets only a complete answer through. CheckConnectionAsync alone skips both steps
 * and hands back the bare JSON.
 */
using System.Text.Json;
using Engine;
using static Orvane.APIRequest;

namespace Orvane;

/// <summary>What the program wants of the web service. Nothing is tried twice; what goes wrong reaches whoever asked.</summary>
public static class APIUtil
{
    static Addresses Addresses => World.Current.Get<Addresses>();

    public static async Task<UserAuth> RequestAuthorizationAsync(string? email, string? pass)
    {
        // The first blank field ends the call, so a form hears of one fault at a time, in the
        // order of these lines. As the method is async, the exception arrives through the task.
        validateField(FIELD.LOGIN_EMAIL, email, "Email");
        validateField(FIELD.LOGIN_PASS, pass, "Password");
        return Authorization(await constructAuthTokenRequest(email!, pass!).SendAsync());
    }

    public static async Task<UserAuth> RegisterUserAndGetAuthorizationAsync(
        string type, string? firstName, string? lastName, string? email, string? password, string? confirmation, string sport, string? invite)
    {
        validateField(FIELD.REG_EMAIL, email, "Email");
        validateField(FIELD.REG_FIRST_NAME, firstName, "First name");
        validateField(FIELD.REG_LAST_NAME, lastName, "Last name");
        validateField(FIELD.REG_PASS, password, "Password");
        validateField(FIELD.REG_PASS_CONFIRM, confirmation, "Password confirmation");
        // Both are known to be filled in here. The comparison is exact: "Abc" and "abc" do not
        // match.
        if (password != confirmation) throw new InvalidFormInputException(FIELD.REG_PASS_CONFIRM, "Password and confirmation must match");
        return Authorization(await new APIRequest(REQUEST_TYPES.REGISTER).AddFormArgs(new OrderedDictionary<string, string?>
        {
            { "type", type },
            { "firstName", firstName },
            { "lastName", lastName },
            { "email", email },
            { "password", password },
            { "password_confirmation", confirmation },
            { "sport", sport },
            { "inviteCode", invite },
        }).SendAsync());
    }

    public static Task<JsonElement> CheckConnectionAsync() => new APIRequest(REQUEST_TYPES.CHECK_CONNECTION).SendAsync();

    static void validateField(FIELD field, string? value, string fieldName)
    {
        // Only null and "" count as blank; a single space passes.
        if (string.IsNullOrEmpty(value)) throw new InvalidFormInputException(field, $"{fieldName} can't be blank");
    }

    /// <summary>An administrator signs in for somebody else by writing "?" and that user's id behind their own address.</summary>
    static APIRequest constructAuthTokenRequest(string email, string password) =>
        Addresses.AdministratorsDomain is { Length: > 0 } domain && email.Contains($"@{domain}?", StringComparison.Ordinal)
            ? new APIRequest(REQUEST_TYPES.ADMIN).AddFormArgs(argsForAdminLogin(email, password))
            : new APIRequest(REQUEST_TYPES.AUTHENTICATE).AddPostArgs(new OrderedDictionary<string, string?>
            {
                { "email", JsonSerializer.Serialize(email) },
                { "password", JsonSerializer.Serialize(password) },
            });

    static OrderedDictionary<string, string?> argsForAdminLogin(string typedEmail, string adminPassword)
    {
        // The caller has made sure that there is a "?", so parts[1] exists. Only the first one
        // splits: "me@domain?42?x" gives "me@domain" and "42?x".
        string[] parts = typedEmail.Split('?', 2);
        return new() { { "user_id", parts[1] }, { "admin_email", parts[0] }, { "admin_password", adminPassword } };
    }

    static UserAuth Authorization(JsonElement answer)
    {
        // The unparsed text goes into each LoginException, so that the answer can be looked at
        // when sign-in fails.
        string raw = answer.GetRawText();
        UserAuth auth = UserData.Read<UserAuth>(raw) ?? throw new LoginException(LoginException.NullAuth, raw);
        // Must come before the next line, which reads Data.Id. An empty token or id is then
        // refused just like an answer that yields no object.
        if (auth.Data == null) throw new LoginException(LoginException.NullUserData, raw);
        return string.IsNullOrEmpty(auth.AuthToken) || string.IsNullOrEmpty(auth.Data.Id) ? throw new LoginException(LoginException.NullAuth, raw) : auth;
    }
}
