/*
 * Keeps accounts as one JSON file each and turns an e-mail address and a password into a token.
 * Login, login by an administrator for somebody else, and registration all end in Welcome, which
 * issues the token and describes the account. Later requests carry that token in x-access-token,
 * and Sender leads from it back to the stored account. No list of accounts is held here: a search
 * by address or team goes through the store again.
 */
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Orvane.Service;

/// <summary>
/// Salt and PasswordHash are Base64. The hash can only be checked by computing it again with this
/// salt.
/// </summary>
public sealed record Account(
    string Id, string Email, string Type, string FirstName, string LastName, string Team, string Sport, string Salt, string PasswordHash);

/// <summary>Signs people in and takes new ones. Whoever registers with a team's name as the invitation joins that team.</summary>
public sealed class Accounts(Store store, TeamLooks looks) : ISubject
{
    /// <summary>The type of an account that may sign in for others.</summary>
    public const string Administrator = "administrator";

    const string Folder = "accounts";
    /// <summary>
    /// The number of rounds is not stored with an account, so after a change here the stored hashes
    /// would no longer match.
    /// </summary>
    const int Rounds = 100_000, ShortestPassword = 8;

    readonly Lock gate = new();

    public Tokens Tokens { get; } = new(store);

    /// <summary>
    /// Lazy: each walk lists the folder anew and reads accounts only until the caller has enough.
    /// </summary>
    IEnumerable<Account> All => store.List(Folder).Select(name => store.Read<Account>(name)!);

    public Account Add(
        string email, string password, string team = "", string firstName = "Robin", string lastName = "Reed",
        string type = "player", string sport = "ultimate")
    {
        lock (gate)
        {
            // Three accounts make the next one u4. Count and write share the lock, or two people
            // could get the same id. An account file must not be removed either, or the count
            // would lead to an id that is taken.
            string salt = Convert.ToBase64String(RandomNumberGenerator.GetBytes(16)), id = $"u{All.Count() + 1}";
            var account = new Account(id, email, type, firstName, lastName, team, sport, salt, Hash(password, salt));
            store.Write($"{Folder}/{id}.json", account);
            return account;
        }
    }

    public Account? Find(string email) => All.FirstOrDefault(each => string.Equals(each.Email, email, StringComparison.OrdinalIgnoreCase));

    /// <summary>Who sends a request; nobody when its token is missing, forged or too old.</summary>
    public Account? Sender(HttpRequest request) =>
        Tokens.UserOf(request.Headers["x-access-token"].ToString()) is { } id ? store.Read<Account>($"{Folder}/{id}.json") : null;

    public void Answer(WebApplication application)
    {
        application.MapGet("/v2/api/v2/ping", context => context.Reply(new JsonObject { ["status"] = "ok" }));
        application.MapPost("/v2/api/v2/login", LogIn);
        application.MapPost("/v2/api/v2/hidden/login", LogInForAnother);
        application.MapPost("/v2/api/v2/register", Register);
    }

    async Task LogIn(HttpContext context)
    {
        JsonNode? body = await JsonNode.ParseAsync(context.Request.Body);
        string email = (string?)body?["email"] ?? "", password = (string?)body?["password"] ?? "";
        // An unknown address and a wrong password get the same answer, so it does not tell which
        // of them was wrong.
        if (Find(email, password) is { } account) await context.Reply(Welcome(account, context.Request));
        else await context.Refuse("login", "The e-mail address or the password is wrong.", 401);
    }

    /// <summary>
    /// The administrator signs in with their own address and password, but the token is issued for
    /// the account in user_id.
    /// </summary>
    async Task LogInForAnother(HttpContext context)
    {
        IFormCollection form = await context.Request.ReadFormAsync();
        if (Find(form["admin_email"].ToString(), form["admin_password"].ToString())?.Type != Administrator)
            await context.Refuse("login", "No administrator has this e-mail address and password.", 401);
        else if (All.FirstOrDefault(each => each.Id == form["user_id"]) is { } account) await context.Reply(Welcome(account, context.Request));
        else await context.Refuse("login", "There is nobody with this id.", 401);
    }

    Account? Find(string email, string password) =>
        Find(email) is { } account && account.PasswordHash == Hash(password, account.Salt) ? account : null;

    /// <summary>
    /// The first check that fails gives the answer. Fields are trimmed except for the passwords,
    /// where spaces count. An invitation has to equal the team of an existing account, case
    /// included, so nobody can register as the first member of a team.
    /// </summary>
    async Task Register(HttpContext context)
    {
        IFormCollection form = await context.Request.ReadFormAsync();
        string Field(string name) => form[name].ToString().Trim();
        string email = Field("email"), password = form["password"].ToString(), team = Field("inviteCode");
        if (!email.Contains('@')) await context.Refuse("email", "The e-mail address has an invalid format.");
        else if (Find(email) != null) await context.Refuse("email", "This e-mail address has already been taken.");
        else if (password.Length < ShortestPassword) await context.Refuse("password", $"The password needs at least {ShortestPassword} characters.");
        else if (password != form["password_confirmation"]) await context.Refuse("passwordConfirmation", "The passwords differ.");
        else if (team.Length > 0 && All.All(each => each.Team != team)) await context.Refuse("inviteCode", "No team has this invitation code.");
        else await context.Reply(Welcome(Add(email, password, team, Field("firstName"), Field("lastName"), Field("type"), Field("sport")), context.Request));
    }

    JsonObject Welcome(Account account, HttpRequest request) => new()
    {
        ["authToken"] = Tokens.Issue(account.Id),
        ["data"] = new JsonObject
        {
            ["id"] = account.Id,
            ["type"] = account.Type,
            ["attributes"] = new JsonObject
            {
                ["displayFirst"] = account.FirstName,
                ["displayLast"] = account.LastName,
                ["sports"] = new JsonArray(account.Sport),
                ["teams"] = account.Team.Length > 0 ? new JsonArray(account.Team) : [],
                ["credentials"] = new JsonObject { ["email"] = account.Email },
            },
            ["teamConfigurations"] = looks.Of(account.Team, request),
        },
    };

    /// <summary>
    /// The same password and salt give the same 32 bytes, 44 characters in Base64, which is what
    /// signing in relies on.
    /// </summary>
    static string Hash(string password, string salt) =>
        Convert.ToBase64String(Rfc2898DeriveBytes.Pbkdf2(password, Convert.FromBase64String(salt), Rounds, HashAlgorithmName.SHA256, 32));
}
