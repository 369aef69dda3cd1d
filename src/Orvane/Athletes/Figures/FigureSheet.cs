using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>What a figure's model file has no place for: how fast its loops run, which layers its moves are on, and its people.</summary>
sealed record FigureSheet(
    FigureSheet.Move[] Clips, Dictionary<string, string[]> States, FigureSheet.LayerMasks Masks, FigureSheet.Girth Build, FigureLook[] Looks)
{
    static readonly JsonSerializerOptions Options = new(JsonSerializerDefaults.Web);

    /// <summary>Speeds in metres a second, sideways to the right; the stride is the way covered in one loop.</summary>
    public sealed record Move(string Name, float Seconds, bool Loop, int Layer, float Speed, float Forward, float Sideways, float Stride);

    public sealed record LayerMasks(ArmsMask Layer1);

    public sealed record ArmsMask(string[] Always, string[] WhileStanding);

    /// <summary>
    /// By how much a strong athlete is broader than a middling one, as a share by bone; a slight one is as much slimmer.
    /// The trunk grows to the sides, half as much forwards and back, a limb all round.
    /// </summary>
    public sealed record Girth(Dictionary<string, float> Trunk, Dictionary<string, float> Limbs);

    public static FigureSheet Read(IFileStore assets, string address) =>
        JsonSerializer.Deserialize<FigureSheet>(
            assets.Read(address) ?? throw new FileNotFoundException($"There is no sheet at the address \"{address}\"."), Options)
        ?? throw new InvalidDataException($"The sheet \"{address}\" is empty.");
}

/// <summary>One of the people that a model can be: names of a shape and of meshes.</summary>
/// <param name="Build">From -1, slight, to 1, strong.</param>
public sealed record FigureLook(string? Face, string Hair, string? Beard, float Build);
