namespace Orvane;

/// <summary>Where the program finds the services it talks to. The defaults lead nowhere; whoever runs a service sets them at the start.</summary>
public sealed class Addresses
{
    public string BetaService { get; set; } = "https://beta.service.example";
    public string ProductionService { get; set; } = "https://service.example";

    /// <summary>None: error reports are written to a local file.</summary>
    public Uri? ErrorReports { get; set; }
}
