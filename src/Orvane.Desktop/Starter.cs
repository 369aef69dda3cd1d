/*
 * Settles the addresses and start options of a world, then loads its first scene; for the service,
 * an address given at launch wins over the stored preference, and that over the built-in one.
 */
using Engine;

namespace Orvane.Desktop;

/// <summary>Brings a world from nothing to its first scene.</summary>
static class Starter
{
    public static void Start(World world, LaunchOptions options)
    {
        var addresses = world.Get<Addresses>();
        addresses.ErrorReports = options.Reports ?? addresses.ErrorReports;
        addresses.Analytics = options.Statistics ?? addresses.Analytics;
        addresses.Service = options.Service ?? ChosenService(world) ?? addresses.Service;
        var start = world.Get<StartOptions>();
        // Globals.HasService reads the service address set above, so this has to follow it.
        start.OpensDemoPlay = !options.StartsWithSignIn && !Globals.HasService;
        // This can only switch the offer on: a true that is already set stays when the option is
        // false.
        start.OffersSessions |= options.OffersSessions;
        start.OffersScouting |= options.OffersScouting;
        if (options.Playbook is { } playbook) start.Playbook = File.ReadAllText(playbook);
        // The splash needs both ShowSplash and at least one image.
        world.Scenes.LoadNow(BrandContent.Current is { ShowSplash: true, SplashImages.Count: > 0 } ? SplashAnimation.SceneName : SceneState.InitialSceneName);
    }

    static Uri? ChosenService(World world)
    {
        string chosen = world.Preferences.GetText(Addresses.ServiceKey);
        Uri? address = Addresses.Read(chosen);
        if (address == null && chosen.Length > 0) world.Log.Warning($"The preference {Addresses.ServiceKey} is no address that begins with https: {chosen}");
        return address;
    }
}
