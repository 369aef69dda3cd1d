using System.Numerics;
using Engine.Rendering;

namespace Engine.Ui;

/// <summary>Radii of a rectangle's corners.</summary>
public readonly record struct Corners(float TopLeft, float TopRight, float BottomRight, float BottomLeft)
{
    public static implicit operator Corners(float radius) => new(radius, radius, radius, radius);

    public float Largest => MathF.Max(MathF.Max(TopLeft, TopRight), MathF.Max(BottomRight, BottomLeft));
}

/// <summary>How far a shadow lies to the right and below, and how far it fades out.</summary>
public readonly record struct Shadow(float X, float Y, float Blur, Color Color);

/// <summary>
/// Draws the parts of a screen. All measures are canvas units from the canvas' lower-left corner, y upwards.
/// </summary>
public interface IPainter
{
    /// <summary>What is drawn until <see cref="Pop"/> is cut to this shape and multiplied by this opacity.</summary>
    void Push(Rect? clip, Corners corners, float opacity);

    /// <summary>What is drawn until <see cref="Pop"/> is turned, scaled and moved.</summary>
    void Push(in Matrix3x2 transform);
    void Pop();

    void Fill(Rect area, Corners corners, Color color);

    /// <summary>A colour that goes over into another from the top to the bottom.</summary>
    void Fade(Rect area, Color top, Color bottom);

    /// <summary>A closed shape with straight sides.</summary>
    void FillShape(ReadOnlySpan<Vector2> corners, Color color);

    /// <summary>A line along the inner side of the edge.</summary>
    void Outline(Rect area, Corners corners, float width, Color color);
    void DrawShadow(Rect area, Corners corners, Shadow shadow);

    /// <summary>A part of a ring, in degrees clockwise from the top.</summary>
    void Arc(Vector2 center, float radius, float width, float from, float sweep, Color color);
    void Line(ReadOnlySpan<Vector2> points, float width, Color color);

    /// <summary>A one-coloured drawing from the icon folder.</summary>
    void DrawIcon(string name, Rect area, Color color);

    /// <summary>An SVG drawing in its own colours.</summary>
    void DrawDrawing(string address, Rect area, Color tint);
    void DrawImage(PixelImage image, Rect area, Corners corners, Color tint);
    void DrawText(ITextLayout text, Vector2 topLeft, Shadow shadow = default);

    /// <summary>Leaves the area clear, so that what the renderer draws behind the screen shows.</summary>
    void Cut(Rect area, Corners corners);
}

public enum TextAlign { Left, Center, Right }
public enum TextVertical { Top, Middle, Bottom }

/// <summary>How a text is set. All digits are equally wide. Markup in it (b, color, size, mono, link) changes parts of it.</summary>
public readonly record struct TextStyle(float Size, int Weight, Color Color)
{
    /// <summary>Distance from line to line; 0 = the font's own.</summary>
    public float LineHeight { get; init; }
    public TextAlign Align { get; init; }
    public bool Wraps { get; init; }

    /// <summary>0 = as many as it takes; the last one ends with an ellipsis where the text goes on.</summary>
    public int MaxLines { get; init; }

    /// <summary>Set in the letters that a club has for its titles, if it has any.</summary>
    public bool IsTitle { get; init; }
}

/// <summary>A text that has been measured and broken into lines.</summary>
public interface ITextLayout
{
    Vector2 Size { get; }
    int LineCount { get; }
    bool IsCut { get; }

    /// <summary>The ids of links and where they stand, line by line, measured from the layout's top-left corner with y downwards.</summary>
    IReadOnlyList<(string Id, Rect Area)> Links { get; }

    /// <summary>The character before which a caret at this point stands.</summary>
    int IndexAt(Vector2 point);

    /// <summary>The caret before a character: a rectangle from the top-left corner, y downwards.</summary>
    Rect CaretAt(int index);
}

public interface ITextShaper
{
    /// <summary>Measures a text; a plain one is taken letter by letter, without markup.</summary>
    ITextLayout Shape(string text, in TextStyle style, float maxWidth, bool isPlain = false);
}

/// <summary>Makes painters. A world that can paint has one: <c>World.Find&lt;IPaintbox&gt;()</c>.</summary>
public interface IPaintbox
{
    /// <summary>Clears a part of a bitmap and paints it anew; what is drawn outside it changes nothing.</summary>
    void Repaint(CanvasBitmap bitmap, PixelArea part, float scale, Action<IPainter> draw);

    /// <summary>A picture to use as a texture: a jersey number, a sign. Clear where nothing is drawn.</summary>
    PixelImage Paint(Vector2 size, float scale, Action<IPainter> draw);
}
