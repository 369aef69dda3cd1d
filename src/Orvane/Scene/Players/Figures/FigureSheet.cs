using System.Text.Json;
using Engine;

namespace Orvane.Figures;

/// <summary>What a figure's model file has no place for: how fast its loops run, which layers its moves are on, and its people.</summary>
sealed record FigureSheet(FigureSheet.Move[] Clips, Dictionary<string, string[]> States, FigureSheet.LayerMasks Masks, FigureLook[] Looks)
{
    static readonly JsonSerializerOptions Options = new(JsonSerializerDefaults.Web);

    /// <summary>Speeds in metres a second, sideways to the right; the stride is the way covered in one loop.</summary>
    public sealed record Move(string Name, float Seconds, bool Loop, int Layer, float Speed, float Forward, float Sideways, float Stride, Event[] Events)
    {
        /// <summary>The share of a loop in which the left foot is on the ground, from its start on.</summary>
        public float Stance => Array.Find(Events, each => each.Name == "left foot leaves")?.Time / Seconds ?? 0;
    }

    public sealed record Event(string Name, float Time);

    public sealed record LayerMasks(ArmsMask Layer1);

    public sealed record ArmsMask(string[] Always, string[] WhileStanding);

    public static FigureSheet Read(IFileStore assets, string address) =>
        JsonSerializer.Deserialize<FigureSheet>(assets.Read(address) ?? throw new FileNotFoundException($"There is no sheet at the address \"{address}\"."), Options)
        ?? throw new InvalidDataException($"The sheet \"{address}\" is empty.");
}

/// <summary>One of the people that a model can be: names of shapes and meshes, and a build from -1 (slight) to 1 (strong).</summary>
public sealed record FigureLook(string? Face, string Hair, string? Beard, float Build);
