/*
 * Lets a test see which graphics were painted, and in what order, without drawing a pixel. The
 * painter's methods are all empty; a test's own graphic casts the painter it is given to this type
 * and adds a line to Notes.
 */
using System.Numerics;
using Engine.Rendering;
using Engine.Ui;

namespace Engine.Tests.Ui;

/// <summary>Paints nothing; graphics of tests leave notes in it.</summary>
sealed class Sketch : IPainter
{
    /// <summary>
    /// Grows in the order of painting and is not cleared here, so each pass that is checked alone
    /// needs a new sketch.
    /// </summary>
    public List<string> Notes { get; } = [];

    /// <summary>
    /// Clips, turns and opacity are dropped, so they change nothing in the notes.
    /// </summary>
    public void Push(Rect? clip, Corners corners, float opacity) { }
    public void Push(in Matrix3x2 turn) { }
    public void Pop() { }
    public void Fill(Rect area, Corners corners, Color color) { }
    public void Fade(Rect area, Color top, Color bottom) { }
    public void FillShape(ReadOnlySpan<Vector2> corners, Color color) { }
    public void Outline(Rect area, Corners corners, float width, Color color) { }
    public void DrawShadow(Rect area, Corners corners, Shadow shadow) { }
    public void Arc(Vector2 center, float radius, float width, float from, float sweep, Color color) { }
    public void Line(ReadOnlySpan<Vector2> points, float width, Color color) { }
    public void DrawIcon(string name, Rect area, Color color) { }
    public void DrawDrawing(string address, Rect area, Color tint) { }
    public void DrawImage(PixelImage image, Rect area, Corners corners, Color tint) { }
    public void DrawText(ITextLayout text, Vector2 topLeft, Shadow shadow) { }
    public void Cut(Rect area, Corners corners) { }
}
