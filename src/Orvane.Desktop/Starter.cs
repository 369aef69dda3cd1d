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
        world.Get<StartOptions>().OpensDemoPlay = !options.StartsWithSignIn;
        world.Scenes.LoadNow(SplashAnimation.SceneName);
    }
}
