/*
 * Provides one simulated web service for the whole test run and the accounts that scenarios sign
 * in with. The accounts are read from JSON when the class is first used, while the service is
 * built on the first request for it. Connect gives each world its own network to that shared
 * service, so what one scenario changes there can be met by another.
 */
using System.Text.Json;
using Engine;
using Orvane.Service;

namespace Suites;

/// <summary>Whom the scenarios sign in as. Addresses and passwords stand in accounts.json.</summary>
public sealed record Account(string Email, string Password);

/// <summary>The web service that all scenarios talk to, each by a network of its own, and the people whom it knows.</summary>
public static class Accounts
{
    static readonly Dictionary<string, Account> all =
        JsonSerializer.Deserialize<Dictionary<string, Account>>(
            File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "accounts.json")), JsonSerializerOptions.Web)!;

    /// <summary>
    /// Lazy runs Open once, even when several threads ask at the same time. Open must not use
    /// Service itself, as that would re-enter the Lazy and throw.
    /// </summary>
    static readonly Lazy<StandIn> service = new(Open);

    public static StandIn Service => service.Value;

    public static Account Example => all["example"];
    public static Account Test => all["test"];
    public static Account BasketballDemo => all["basketballDemo"];
    public static Account AppTesting => all["appTesting"];

    /// <summary>Has no account.</summary>
    public static Account Nobody => all["nobody"];

    public static IWebClient Connect() => new TestNetwork(Service);

    static StandIn Open()
    {
        var service = new StandIn();
        string playbook = DiskFiles.Shipped.ReadText("playbooks/basketball.json")!;
        // Nobody is left out here, which is what makes that account unknown to the service.
        foreach (Account account in (Account[])[Example, Test, BasketballDemo, AppTesting])
            service.Accounts.Add(account.Email, account.Password, account.Email, sport: "basketball");
        service.Playbooks.Set(Example.Email, playbook, "basketball");
        service.Playbooks.Set(BasketballDemo.Email, playbook, "basketball");
        service.Playbooks.Set(Test.Email, Renamed(playbook, "Horns Lob", "Post Dive"), "basketball");
        service.Playbooks.Set(AppTesting.Email, Renamed(playbook, "Pinch Backdoor", "Court Items"), "basketball");
        return service;
    }

    /// <summary>
    /// The quotes are part of the match, so only a whole JSON string is replaced: "Horns Lob"
    /// changes, "Horns Lob 2" does not. A name that is not found leaves the text as it was, without
    /// an error.
    /// </summary>
    static string Renamed(string playbook, string from, string to) => playbook.Replace($"\"{from}\"", $"\"{to}\"", StringComparison.Ordinal);
}
