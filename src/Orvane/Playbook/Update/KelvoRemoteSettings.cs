using Engine;

namespace Orvane;

/// <summary>What the makers of the program can change on every device. Whoever knows a value from them sets it here.</summary>
public sealed class KelvoRemoteSettings
{
    int redownloadTrigger;

    /// <summary>Each time it rises, all plays are downloaded anew.</summary>
    public static int RedownloadTrigger
    {
        get => World.Current.Get<KelvoRemoteSettings>().redownloadTrigger;
        set => World.Current.Get<KelvoRemoteSettings>().redownloadTrigger = value;
    }
}
