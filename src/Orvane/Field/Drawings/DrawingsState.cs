using Kelvo;

namespace Orvane;

/// <summary>The strokes on the field, the oldest first.</summary>
public sealed class DrawingsState : BaseStateContainer
{
    public readonly List<Drawing> Drawings = [];

    /// <summary>Strokes that are being drawn right now, by pointer and device. One that was taken away meanwhile stays until its end.</summary>
    public readonly Dictionary<(string Pointer, int Device), Drawing> DrawingIds = [];

    /// <summary>What the eraser took, the latest on top, so that it can be brought back.</summary>
    public readonly Stack<List<Drawing>> Erased = [];

    public bool isDrawing => DrawingIds.Count > 0;

    /// <summary>A stroke on the field.</summary>
    public Drawing? Find(string id) => Drawings.Find(stroke => stroke.Id == id);
}
