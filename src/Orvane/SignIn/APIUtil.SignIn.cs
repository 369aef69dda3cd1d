using System.Text.Json;
using Engine;
using static Orvane.APIRequest;

namespace Orvane;

/// <summary>How somebody gets in: with their password, or with a new account.</summary>
public static partial class APIUtil
{
    public static async Task<UserAuth> RequestAuthorizationAsync(string? email, string? pass, CancellationToken cancel = default)
    {
        email = email?.Trim();
        validateField(FIELD.LOGIN_EMAIL, email, "Email");
        validateField(FIELD.LOGIN_PASS, pass, "Password");
        KnownSecrets.Remember(pass);
        return Authorization((await constructAuthTokenRequest(email!, pass!).AskAsync(cancel)).GetRawText());
    }

    public static async Task<UserAuth> RegisterUserAndGetAuthorizationAsync(RegisterPanelState form, CancellationToken cancel = default)
    {
        // Nobody sees the space that a keyboard or a copied text has put beside them.
        string? email = form.Email?.Trim(), invitation = form.TeamInviteCode?.Trim();
        validateField(FIELD.REG_EMAIL, email, "Email");
        validateField(FIELD.REG_FIRST_NAME, form.FirstName, "First name");
        validateField(FIELD.REG_LAST_NAME, form.LastName, "Last name");
        validateField(FIELD.REG_PASS, form.Password, "Password");
        validateField(FIELD.REG_PASS_CONFIRM, form.PasswordConfirmation, "Password confirmation");
        if (form.Password != form.PasswordConfirmation)
            throw new InvalidFormInputException(FIELD.REG_PASS_CONFIRM, "Password and confirmation must match");
        KnownSecrets.Remember(form.Password);
        KnownSecrets.Remember(invitation);
        JsonElement answer = await new APIRequest(REQUEST_TYPES.REGISTER).AddFormArgs(new OrderedDictionary<string, string?>
        {
            { "type", form.AccountType.ToString().ToLowerInvariant() },
            { "firstName", form.FirstName },
            { "lastName", form.LastName },
            { "email", email },
            { "password", form.Password },
            { "password_confirmation", form.PasswordConfirmation },
            { "sport", Configurator.GetCurrentSportAsString().ToLowerInvariant() },
            { "inviteCode", invitation },
        }).AskAsync(cancel);
        return Authorization(answer.GetRawText());
    }

    /// <summary>Reads what the service says to somebody whom it lets in.</summary>
    public static UserAuth Authorization(string raw)
    {
        UserAuth auth = UserData.Read<UserAuth>(raw) ?? throw new LoginException(LoginException.NullAuth, raw);
        if (auth.Data == null) throw new LoginException(LoginException.NullUserData, raw);
        // With a token that can't be read one would get in, to no plays.
        bool isUsable = auth.AuthToken != null && new JsonWebToken(auth.AuthToken).GetExpiration() != null && !string.IsNullOrEmpty(auth.Data.Id);
        return isUsable ? auth : throw new LoginException(LoginException.NullAuth, raw);
    }

    static void validateField(FIELD field, string? value, string fieldName)
    {
        if (string.IsNullOrEmpty(value)) throw new InvalidFormInputException(field, $"{fieldName} can't be blank");
    }

    /// <summary>An administrator signs in for somebody else by writing "?" and that user's id behind their own address.</summary>
    static APIRequest constructAuthTokenRequest(string email, string password) =>
        World.Current.Get<Addresses>().AdministratorsDomain is { Length: > 0 } domain && email.Contains($"@{domain}?", StringComparison.Ordinal)
            ? new APIRequest(REQUEST_TYPES.ADMIN).AddFormArgs(argsForAdminLogin(email, password))
            : new APIRequest(REQUEST_TYPES.AUTHENTICATE).AddPostArgs(new OrderedDictionary<string, string?>
            {
                { "email", JsonSerializer.Serialize(email) },
                { "password", JsonSerializer.Serialize(password) },
            });

    static OrderedDictionary<string, string?> argsForAdminLogin(string typedEmail, string adminPassword)
    {
        string[] parts = typedEmail.Split('?', 2);
        return new() { { "user_id", parts[1] }, { "admin_email", parts[0] }, { "admin_password", adminPassword } };
    }
}
