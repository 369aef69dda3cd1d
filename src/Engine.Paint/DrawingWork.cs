using System.Numerics;
using SkiaSharp;
using Svg;
using Svg.Skia;
using Steps = ShimSkiaSharp;

namespace Engine.Paint;

/// <summary>Says before it is done how much work a drawing makes: a tiny file can ask for hours of it.</summary>
static class DrawingWork
{
    /// <summary>The lines of all clips. Each part gets its own copy of them.</summary>
    public static long Clips(SvgDocument drawing) => drawing.Descendants().OfType<SvgVisualElement>()
        .Where(part => part.ClipPath != null).CountBy(part => part.ClipPath)
        .Sum(clip => (long)clip.Value * (drawing.GetElementById(clip.Key)?.Descendants().OfType<SvgPath>().Sum(path => path.PathData?.Count ?? 0) ?? 0));

    /// <summary>How long a plain line takes as long to draw, in pixels.</summary>
    public static double Outline(Steps.CanvasCommand command, SkiaModel model, SKMatrix place)
    {
        const double Dash = 20, Gradient = 10;
        Steps.SKPaint? paint = (command as Steps.DrawPathCanvasCommand)?.Paint;
        using SKPath? path = command switch
        {
            Steps.DrawPathCanvasCommand { Path: { } drawn } => model.ToSKPath(drawn),
            Steps.ClipPathCanvasCommand { ClipPath: { } clip } => model.ToSKPath(clip),
            _ => null,
        };
        if (path == null) return 0;
        double length = 0;
        using (var lines = new SKPathMeasure(path))
            do length += lines.Length;
            while (lines.NextContour());

        double dashes = paint?.PathEffect is Steps.DashPathEffect { Intervals: { } parts } && parts.Sum() > 0 ? length / parts.Sum() : 0;
        float scale = Math.Max(new Vector2(place.ScaleX, place.SkewY).Length(), new Vector2(place.SkewX, place.ScaleY).Length());
        return length * scale * (paint?.Shader is null or Steps.ColorShader ? 1 : Gradient) + dashes * Dash;
    }
}
