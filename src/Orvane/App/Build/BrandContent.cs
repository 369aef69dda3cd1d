using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>
/// What an edition of the program is called and shows of itself: the record of a club's folder. A world has one, put on before its first
/// screen.
/// </summary>
public sealed record BrandContent
{
    const string RecordName = "brand.json";

    /// <summary>Whether the sign-in also says who made the program, in these words and with this logo.</summary>
    public bool Features { get; init; }
    public string FeaturesWording { get; init; } = "";
    public BrandFile? Secondary_Logo { get; init; }

    [JsonRequired] public string CompanyName { get; init; } = "Orvane";

    /// <summary>With {sport} where the sport's name goes.</summary>
    [JsonRequired] public string ProductName { get; init; } = "Orvane {sport}";
    [JsonRequired] public BrandIconSet Icons { get; init; } = new(new BrandFile(""));

    /// <summary>For titles. None: the program's own.</summary>
    public BrandFile? Font_Header { get; init; }

    /// <summary>For print and the club's other programs: this one sets everything but titles in its own letters.</summary>
    public BrandFile? Font_Body { get; init; }
    public BrandFile? Font_Light { get; init; }

    public bool ShowSplash { get; init; } = true;

    /// <summary>One picture that covers the window, or the frames of a logo that draws itself in its middle. None: the program starts at once.</summary>
    public IReadOnlyList<BrandFile> SplashImages { get; init; } = [];
    [JsonRequired] public BrandFile Login_Vertical_Logo { get; init; } = new("");
    [JsonRequired] public BrandFile LoadingWheel_Image { get; init; } = new("");

    /// <summary>The club's own colour, which may be too dark for buttons.</summary>
    public Color? Primary_Color { get; init; }
    [JsonRequired] public Color Default_Color { get; init; }
    [JsonRequired] public Color Highlight_Color { get; init; }
    [JsonRequired] public Color Pressed_Color { get; init; }
    [JsonRequired] public Color Disabled_Color { get; init; }

    /// <summary>The play position and other thin lines, which need a lighter colour than buttons.</summary>
    [JsonRequired] public Color AccentLine { get; init; }

    /// <summary>By the key of the place.</summary>
    public IReadOnlyDictionary<string, BrandContentCourtside[]> Courtside_Banners { get; init; } = new Dictionary<string, BrandContentCourtside[]>();

    /// <summary>That of the running world. One that was given none has the program's own name and colours, and no pictures.</summary>
    public static BrandContent Current => World.Current.Get<BrandContent>();

    /// <summary>What the program brings along for its sport.</summary>
    [JsonIgnore] public SportContent Sport => SportContent.For(Configurator.Sport);

    /// <summary>What the build's files are called too: a club's Beta stands beside the program that its athletes have.</summary>
    public string ProductNameFor(SPORTS sport, BUILD_TYPES type) =>
        ProductName.Replace("{sport}", Globals.GetSportAsString(sport)) + (type == BUILD_TYPES.PRODUCTION ? "" : $" {Globals.GetBuildTypeAsString(type)}");

    /// <summary>Reads the record and makes sure that all files are there which it names.</summary>
    /// <exception cref="InvalidDataException">Says what is wrong with the folder.</exception>
    public static BrandContent Read(IFileStore assets, string name) => ReadFolder(assets, $"brands/{name}");

    /// <inheritdoc cref="Read"/>
    public static BrandContent ReadFolder(IFileStore files, string folder)
    {
        try
        {
            string record = files.ReadText($"{folder}/{RecordName}") ?? throw new JsonException($"There is no file {RecordName}.");
            return JsonSerializer.Deserialize<BrandContent>(record, BrandFormat.Of(files, folder))
                ?? throw new JsonException($"The file {RecordName} is empty.");
        }
        catch (JsonException problem)
        {
            string said = problem.Message.Contains("could not be mapped", StringComparison.Ordinal)
                ? $"{RecordName} has an entry that means nothing: {problem.Path}" : problem.Message;
            throw new InvalidDataException($"The brand \"{Path.GetFileName(folder)}\" cannot be used. {said}", problem);
        }
    }

    public void PutOn(World world)
    {
        world.Set(this);
        world.Set(new Livery
        {
            Accent = Default_Color,
            AccentHover = Highlight_Color,
            AccentPressed = Pressed_Color,
            AccentOff = Disabled_Color,
            AccentLine = AccentLine,
            TitleFont = Font_Header?.Address,
        });
    }
}

/// <summary>A file of a brand's folder, by its address among the program's assets.</summary>
public sealed record BrandFile(string Address);

/// <param name="Default">The logo without letters: the window's icon, and wherever there is little room.</param>
public sealed record BrandIconSet([property: JsonRequired] BrandFile Default)
{
    /// <summary>For stores and phones.</summary>
    public BrandFile? Android_AdaptiveBackground { get; init; }
    public BrandFile? Android_AdaptiveForeground { get; init; }
    public BrandFile? Android_Legacy { get; init; }
    public BrandFile? Android_Round { get; init; }
    public BrandFile? iOS { get; init; }
    public BrandFile? iOS_Marketing { get; init; }
}

/// <summary>The program's own editions.</summary>
public enum BRANDS { NONE, ORVANE_BASKETBALL, ORVANE_ULTIMATE, ORVANE_SOCCER }
