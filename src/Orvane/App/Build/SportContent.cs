using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>What the program brings along for a sport.</summary>
/// <param name="DemoConfig">The file with its playbook.</param>
/// <param name="Courts">The pictures that previews of plays are drawn on. NONE is for plays that name no court.</param>
public sealed record SportContent(string DemoConfig, IReadOnlyList<(COURT_TYPE Type, string Image)> Courts)
{
    const string Pictures = "venues/textures/preview_";

    static readonly SportContent Basketball = new("playbooks/basketball.json",
    [
        (COURT_TYPE.NONE, Pictures + "ncaa.png"), (COURT_TYPE.BASKETBALL_NCAA, Pictures + "ncaa.png"), (COURT_TYPE.BASKETBALL_NBA, Pictures + "nba.png"),
    ]);

    static readonly SportContent Ultimate = new("playbooks/ultimate.json",
        [(COURT_TYPE.NONE, Pictures + "ultimate.png"), (COURT_TYPE.ULTIMATE_FULL, Pictures + "ultimate.png")]);

    static readonly SportContent Soccer = new("playbooks/soccer.json",
        [(COURT_TYPE.NONE, Pictures + "soccer.png"), (COURT_TYPE.SOCCER_FULL, Pictures + "soccer.png")]);

    public static SportContent For(SPORTS sport) => sport switch
    {
        SPORTS.BASKETBALL => Basketball,
        SPORTS.SOCCER => Soccer,
        _ => Ultimate,
    };

    /// <summary>None, with a line in the log, when the playbook is missing or damaged.</summary>
    public string? ReadDemoConfig(World world)
    {
        if (world.Outside.Assets.ReadText(DemoConfig) is { } text && ConfigDeserializer.IsPlaybook(text)) return text;
        Logger.Error("There is no playbook {0}.", DemoConfig);
        return null;
    }

    /// <summary>A picture that is missing or damaged is left out, with a line in the log.</summary>
    public IEnumerable<(COURT_TYPE Type, PixelImage Image)> ReadCourtImages(World world)
    {
        if (world.Find<IImageCodec>() is not { } codec) yield break;
        foreach ((COURT_TYPE type, string name) in Courts)
        {
            if (Read(world.Outside.Assets, name, codec) is { } image) yield return (type, image);
            else Logger.Error("There is no picture {0} for the court {1}.", name, type);
        }
    }

    static PixelImage? Read(IFileStore assets, string name, IImageCodec codec)
    {
        try { return assets.Read(name) is { } file ? codec.Decode(file) : null; }
        catch (InvalidDataException) { return null; }
    }
}
