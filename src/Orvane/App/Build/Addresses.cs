namespace Orvane;

/// <summary>Where the program finds the services it talks to: those that the build was made for, unless somebody chooses others at the start.</summary>
public sealed class Addresses
{
    /// <summary>The preference that holds the web service's address.</summary>
    public const string ServiceKey = "service.address";

    /// <summary>Accounts and playbooks. None: there is only the playbook that comes along.</summary>
    public Uri? Service { get; set; } = Configurator.BuiltForType == BUILD_TYPES.LOCAL_DEV
        ? new($"http://{Configurator.GetLocalHostIP()}{Configurator.GetLocalHostPort()}") : BuiltFor(nameof(Service));

    /// <summary>An outside page that is always there. When it answers and the service does not, the fault is the service's.</summary>
    public Uri ConnectivityProbe { get; set; } = BuiltFor(nameof(ConnectivityProbe)) ?? new("https://example.com/");

    /// <summary>Pictures of the players in scouting reports. None: the service has them.</summary>
    public Uri? HeadShots { get; set; } = BuiltFor(nameof(HeadShots));

    /// <summary>Where a newer version can be got. None: nowhere.</summary>
    public Uri? StorePage { get; set; } = BuiltFor(nameof(StorePage));

    /// <summary>Whoever has an e-mail address there may sign in for others. None: nobody.</summary>
    public string? AdministratorsDomain { get; set; } = Configurator.BuiltFor(nameof(AdministratorsDomain));

    /// <summary>None: error reports are written to a local file.</summary>
    public Uri? ErrorReports { get; set; } = BuiltFor(nameof(ErrorReports));

    /// <summary>Where it is counted what the program is used for. None: nowhere.</summary>
    public Uri? Analytics { get; set; } = BuiltFor("Statistics");

    /// <summary>Passwords and reports travel encrypted, or stay on this machine; any other address is none.</summary>
    public static Uri? Read(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out Uri? address)
        && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback) ? address : null;

    static Uri? BuiltFor(string entry) => Configurator.BuiltFor(entry) is { } text ? Read(text) : null;
}
