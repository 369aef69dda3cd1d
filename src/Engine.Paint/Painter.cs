using System.Numerics;
using Engine.Rendering;
using Engine.Ui;
using SkiaSharp;

namespace Engine.Paint;

/// <summary>
/// Paints on a picture whose first row is the highest. Edges are moved to the nearest pixel, so that plates and lines
/// stay sharp at every scale; round things are not, so that they move smoothly.
/// </summary>
sealed class Painter : IPainter, IDisposable
{
    readonly SKCanvas canvas;
    readonly Drawings drawings;
    readonly ImageCache images;
    readonly SKPaint fill = new() { IsAntialias = true };
    readonly SKPaint stroke = new() { IsAntialias = true, Style = SKPaintStyle.Stroke };
    readonly SKPaint erase = new() { IsAntialias = true, BlendMode = SKBlendMode.Clear };
    readonly SKRoundRect shape = new();
    readonly SKPoint[] radii = new SKPoint[4];
    readonly Stack<int> layers = [];

    /// <summary>How far the round corners of each clip reach, in pixels.</summary>
    readonly Stack<float> roundings = new([0]);
    SKMatrix matrix;

    public Painter(SKCanvas canvas, float height, float scale, Drawings drawings, ImageCache images)
    {
        (this.canvas, this.drawings, this.images) = (canvas, drawings, images);
        canvas.SetMatrix(SKMatrix.CreateScaleTranslation(scale, -scale, 0, height * scale));
        matrix = canvas.TotalMatrix;
    }

    public void Dispose()
    {
        fill.Dispose();
        stroke.Dispose();
        erase.Dispose();
        shape.Dispose();
    }

    public void Push(Rect? clip, Corners corners, float opacity)
    {
        canvas.Save();
        roundings.Push(MathF.Max(roundings.Peek(), clip == null ? 0 : matrix.MapRadius(corners.Largest)));
        if (clip is { } area)
        {
            if (corners == default) canvas.ClipRect(Snap(area), antialias: false);
            else canvas.ClipRoundRect(Shape(area, corners), antialias: true);
        }

        if (opacity >= 1) return;
        // Two steps back at the end: what is inside is blended as one picture.
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(Math.Max(opacity, 0) * 255 + 0.5f)) };
        layers.Push(canvas.SaveCount);
        canvas.SaveLayer(paint);
    }

    public void Push(in Matrix3x2 transform)
    {
        canvas.Save();
        roundings.Push(roundings.Peek());
        canvas.Concat(new SKMatrix(transform.M11, transform.M21, transform.M31, transform.M12, transform.M22, transform.M32, 0, 0, 1));
        matrix = canvas.TotalMatrix;
    }

    public void Pop()
    {
        canvas.Restore();
        roundings.Pop();
        if (layers.TryPeek(out int count) && canvas.SaveCount == count)
        {
            layers.Pop();
            canvas.Restore();
        }

        matrix = canvas.TotalMatrix;
    }

    public void Fill(Rect area, Corners corners, Color color)
    {
        fill.Color = color.ToSkia();
        FillWith(fill, area, corners);
    }

    public void Fade(Rect area, Color top, Color bottom)
    {
        using SKShader shader = SKShader.CreateLinearGradient(
            new SKPoint(0, area.Top), new SKPoint(0, area.Y), [top.ToSkia(), bottom.ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(Snap(area), paint);
    }

    public void Outline(Rect area, Corners corners, float width, Color color)
    {
        // A line of half a pixel is a paler one of a whole pixel: by itself it would be drawn partly outside, and stay there when the rest goes.
        float pixels = matrix.MapRadius(width);
        if (pixels is > 0 and < 1) (width, color) = (width / pixels, color.WithAlpha(color.A * pixels));
        stroke.Color = color.ToSkia();
        stroke.StrokeWidth = width;
        stroke.StrokeCap = SKStrokeCap.Butt;
        SKRect snapped = IsRound(area, corners) ? ToSkia(area) : Snap(area);
        float half = width / 2;
        var middle = new SKRect(snapped.Left + half, snapped.Top + half, snapped.Right - half, snapped.Bottom - half);
        canvas.DrawRoundRect(Shape(middle, new Corners(
            Inner(corners.TopLeft), Inner(corners.TopRight), Inner(corners.BottomRight), Inner(corners.BottomLeft))), stroke);

        float Inner(float radius) => MathF.Max(radius - half, 0);
    }

    /// <summary>The shadow lies only around the area: a see-through plate keeps its own colour.</summary>
    public void DrawShadow(Rect area, Corners corners, Shadow shadow)
    {
        using SKMaskFilter blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, shadow.Blur / 2);
        using var paint = new SKPaint { IsAntialias = true, Color = shadow.Color.ToSkia(), MaskFilter = blur };
        canvas.Save();
        canvas.ClipRoundRect(Shape(Snap(area), corners), SKClipOperation.Difference, antialias: true);
        canvas.DrawRoundRect(Shape(Snap(area with { X = area.X + shadow.X, Y = area.Y - shadow.Y }), corners), paint);
        canvas.Restore();
    }

    public void Arc(Vector2 center, float radius, float width, float from, float sweep, Color color)
    {
        stroke.Color = color.ToSkia();
        stroke.StrokeWidth = width;
        stroke.StrokeCap = SKStrokeCap.Round;
        // Angles grow from the right towards positive y, which is up here.
        SKRect circle = SKRect.Create(center.X - radius, center.Y - radius, 2 * radius, 2 * radius);
        if (MathF.Abs(sweep) >= 360) canvas.DrawOval(circle, stroke);
        else canvas.DrawArc(circle, 90 - from, -sweep, useCenter: false, stroke);
    }

    public void Line(ReadOnlySpan<Vector2> points, float width, Color color)
    {
        if (points.Length < 2) return;
        using SKPath path = Path(points);
        stroke.Color = color.ToSkia();
        stroke.StrokeWidth = width;
        stroke.StrokeCap = SKStrokeCap.Round;
        stroke.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(path, stroke);
    }

    public void FillShape(ReadOnlySpan<Vector2> corners, Color color)
    {
        if (corners.Length < 3) return;
        using SKPath path = Path(corners);
        fill.Color = color.ToSkia();
        canvas.DrawPath(path, fill);
    }

    public void DrawIcon(string name, Rect area, Color color)
    {
        if (drawings.Icon(name) is not { } icon) return;
        fill.Color = color.ToSkia();
        Upright(Snap(area), icon.Frame, () => canvas.DrawPath(icon.Path, fill));
    }

    public void DrawDrawing(string address, Rect area, Color tint)
    {
        if (drawings.Drawing(address) is not { } drawing) return;
        using SKPaint? paint = Tinted(tint);
        Upright(Snap(area), drawing.CullRect, () => canvas.DrawPicture(drawing, paint));
    }

    public void DrawImage(PixelImage image, Rect area, Corners corners, Color tint)
    {
        SKRect target = Snap(area);
        using SKPaint? paint = Tinted(tint);
        canvas.Save();
        if (corners != default) canvas.ClipRoundRect(Shape(target, corners), antialias: true);
        SKRect pixels = matrix.MapRect(target), exact = matrix.MapRect(ToSkia(area));
        if (IsUpright)
        {
            canvas.ResetMatrix();
            // A moving picture takes a pixel more or less, depending on where its edges fall.
            canvas.ClipRect(pixels, antialias: false);
            (int width, int height) = (WholePixels(exact.Width), WholePixels(exact.Height));
            (float left, float top) = (MathF.Round(pixels.Left), MathF.Round(pixels.Top));
            if (images.Fitted(image, width, height) is { } fitted)
            {
                DrawFitted(fitted, left, top, MathF.Max(roundings.Peek(), matrix.MapRadius(corners.Largest)), paint);
            }
            else
            {
                // As large as the fitted one, of which a part may be painted beside it later.
                canvas.Translate(left, top);
                images.Draw(canvas, image, width, height, paint);
            }
        }
        else
        {
            // The first row is the lowest, as y is here: nothing to turn over.
            SKImage picture = images.Get(image, matrix.MapRadius(1) * MathF.Max(target.Width / image.Width, target.Height / image.Height));
            canvas.DrawImage(picture, target, new SKSamplingOptions(SKFilterMode.Linear), paint);
        }

        canvas.Restore();
    }

    /// <summary>Pixels between the round corners of a clip are copied as they are, which is far faster than blending them.</summary>
    void DrawFitted(SKImage picture, float left, float top, float rounding, SKPaint? paint)
    {
        SKRectI clip = canvas.DeviceClipBounds;
        int corner = (int)MathF.Ceiling(rounding);
        int upper = Math.Min(clip.Top + corner, clip.Bottom), lower = Math.Max(clip.Bottom - corner, upper);
        Draw(clip.Top, upper);
        Draw(upper, lower);
        Draw(lower, clip.Bottom);

        void Draw(int from, int to)
        {
            if (from >= to) return;
            canvas.Save();
            canvas.ClipRect(new SKRect(clip.Left, from, clip.Right, to), antialias: false);
            canvas.DrawImage(picture, left, top, SKSamplingOptions.Default, paint);
            canvas.Restore();
        }
    }

    public void DrawText(ITextLayout text, Vector2 topLeft, Shadow shadow)
    {
        canvas.Save();
        canvas.Translate(topLeft.X, topLeft.Y);
        canvas.Scale(1, -1);
        if (shadow.Color.A > 0)
        {
            using SKImageFilter filter = SKImageFilter.CreateDropShadowOnly(shadow.X, shadow.Y, shadow.Blur / 2, shadow.Blur / 2, shadow.Color.ToSkia());
            using var paint = new SKPaint { ImageFilter = filter };
            // Without bounds the whole picture would be filtered.
            canvas.SaveLayer(((TextLayout)text).Ink, paint);
            ((TextLayout)text).Paint(canvas);
            canvas.Restore();
        }

        ((TextLayout)text).Paint(canvas);
        canvas.Restore();
    }

    public void Cut(Rect area, Corners corners) => FillWith(erase, area, corners);

    void FillWith(SKPaint paint, Rect area, Corners corners)
    {
        if (corners == default) canvas.DrawRect(Snap(area), paint);
        else canvas.DrawRoundRect(Shape(area, corners), paint);
    }

    /// <summary>Draws something whose y grows downwards, fitted into an area without stretching it.</summary>
    void Upright(SKRect area, SKRect frame, Action draw)
    {
        float scale = MathF.Min(area.Width / frame.Width, area.Height / frame.Height);
        canvas.Save();
        canvas.Translate(area.MidX, area.MidY);
        canvas.Scale(scale, -scale);
        canvas.Translate(-frame.MidX, -frame.MidY);
        draw();
        canvas.Restore();
    }

    static SKPath Path(ReadOnlySpan<Vector2> points)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(points[0].X, points[0].Y);
        foreach (Vector2 point in points[1..]) path.LineTo(point.X, point.Y);
        return path.Detach();
    }

    static SKPaint? Tinted(Color tint) => tint == Color.White ? null : new SKPaint
    {
        ColorFilter = SKColorFilter.CreateBlendMode(tint.ToSkia(), SKBlendMode.Modulate),
    };

    SKRoundRect Shape(Rect area, Corners corners) => Shape(IsRound(area, corners) ? ToSkia(area) : Snap(area), corners);

    SKRoundRect Shape(SKRect area, Corners corners)
    {
        // Named for y growing downwards: what is the upper edge there is the lower one here.
        radii[0] = new SKPoint(corners.BottomLeft, corners.BottomLeft);
        radii[1] = new SKPoint(corners.BottomRight, corners.BottomRight);
        radii[2] = new SKPoint(corners.TopRight, corners.TopRight);
        radii[3] = new SKPoint(corners.TopLeft, corners.TopLeft);
        shape.SetRectRadii(area, radii);
        return shape;
    }

    static bool IsRound(Rect area, Corners corners) =>
        MathF.Abs(area.Width - area.Height) < 0.01f && corners.TopLeft >= area.Width / 2 - 0.01f;

    static int WholePixels(float length) => (int)MathF.Ceiling(length - 0.01f);

    bool IsUpright => matrix.SkewX == 0 && matrix.SkewY == 0;

    static SKRect ToSkia(Rect area) => new(area.X, area.Y, area.Right, area.Top);

    /// <summary>Whole pixels, and at least one: thin lines must not vanish in a small window.</summary>
    SKRect Snap(Rect area)
    {
        if (!IsUpright) return ToSkia(area);
        (float left, float right) = Snap(area.X, area.Right, matrix.ScaleX, matrix.TransX);
        (float bottom, float top) = Snap(area.Y, area.Top, matrix.ScaleY, matrix.TransY);
        return new SKRect(left, bottom, right, top);
    }

    static (float From, float To) Snap(float from, float to, float scale, float offset)
    {
        float start = MathF.Round(from * scale + offset), end = MathF.Round(to * scale + offset);
        if (start == end && to > from)
        {
            // The pixel that it touches: one beside it would stay when it goes.
            start = MathF.Floor((from + to) / 2 * scale + offset);
            end = start + 1;
            if (scale < 0) (start, end) = (end, start);
        }

        return ((start - offset) / scale, (end - offset) / scale);
    }
}
