using System.Numerics;
using SkiaSharp;
using Svg;
using Svg.Skia;
using Steps = ShimSkiaSharp;

namespace Engine.Paint;

/// <summary>Says before it is done how much work a drawing makes: a tiny file can ask for hours of it.</summary>
static class DrawingWork
{
    /// <summary>The lines of all clips, of which each part gets its own copy. To join a clip's shapes each is compared with all others.</summary>
    public static long Clips(SvgDocument drawing) => drawing.Descendants().OfType<SvgVisualElement>()
        .Where(part => part.ClipPath != null).CountBy(part => part.ClipPath)
        .Sum(clip => drawing.GetElementById(clip.Key) is { } shapes ? clip.Value * Clip(drawing, shapes) : 0);

    static long Clip(SvgDocument drawing, SvgElement clip)
    {
        long lines = 0, shapes = 0;
        foreach (SvgElement part in clip.Descendants().SelectMany(WhatIsDrawn))
        {
            lines += (part as SvgPath)?.PathData?.Count ?? (part as SvgPolygon)?.Points?.Count ?? 0;
            shapes += (part as SvgTextBase)?.Text?.Length ?? 1;
        }

        return lines + shapes * shapes;

        IEnumerable<SvgElement> WhatIsDrawn(SvgElement part) =>
            part is SvgUse { ReferencedElement: { } id } && drawing.GetElementById(id) is { } used ? used.Descendants().Prepend(used) : [part];
    }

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
