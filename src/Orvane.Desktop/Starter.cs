using Engine;

namespace Orvane.Desktop;

/// <summary>Brings a world from nothing to its first scene.</summary>
static class Starter
{
    public static void Start(World world, LaunchOptions options)
    {
        var addresses = world.Get<Addresses>();
        addresses.ErrorReports = options.Reports;
        if (options.Service is { } service) addresses.ProductionService = addresses.BetaService = service.ToString().TrimEnd('/');
        var start = world.Get<StartOptions>();
        start.OpensDemoPlay = !options.StartsWithSignIn;
        if (options.Playbook is { } playbook) start.Playbook = File.ReadAllText(playbook);
        world.Scenes.LoadNow(SplashAnimation.SceneName);
    }
}
