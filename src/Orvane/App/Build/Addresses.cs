namespace Orvane;

/// <summary>Where the program finds the services it talks to. The defaults lead nowhere; whoever runs a service sets them at the start.</summary>
public sealed class Addresses
{
    public string BetaService { get; set; } = "https://beta.service.example";
    public string ProductionService { get; set; } = "https://service.example";

    /// <summary>An outside page that is always there. When it answers and the service does not, the fault is the service's.</summary>
    public Uri ConnectivityProbe { get; set; } = new("https://example.com/");

    /// <summary>Whoever has an e-mail address there may sign in for others. None: nobody.</summary>
    public string? AdministratorsDomain { get; set; }

    /// <summary>None: error reports are written to a local file.</summary>
    public Uri? ErrorReports { get; set; }
}
