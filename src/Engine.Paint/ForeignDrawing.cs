using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Engine.Rendering;
using SkiaSharp;
using Svg;
using Svg.Model;
using Svg.Model.Services;
using Svg.Skia;

namespace Engine.Paint;

/// <summary>An SVG file that somebody else made: nothing is looked up outside it. <see cref="DrawingProcess"/> bears what it does.</summary>
static class ForeignDrawing
{
    static readonly SvgParameters Alone = new(null, null, LoadOptions: new SvgDocumentLoadOptions { ExternalResources = SvgExternalResourcePolicy.Disabled });

    /// <summary>A picture that must not be fetched would be a grey box, and nothing moves here.</summary>
    static readonly HashSet<string> LeftOut = ["image", "animate", "animateColor", "animateMotion", "animateTransform", "set"];

    /// <summary>Fails with <see cref="InvalidDataException"/> when the file is no drawing.</summary>
    public static PixelImage Draw(byte[] file, int longestSide)
    {
        try { return DrawWhole(file, longestSide); }
        catch (Exception problem) when (problem is not InvalidDataException)
        {
            // Those who read XML, styles and numbers all complain in their own way.
            throw new InvalidDataException("This drawing cannot be read.", problem);
        }
    }

    static PixelImage DrawWhole(byte[] file, int longestSide)
    {
        XElement root = Read(file);
        root.Descendants().Where(part => LeftOut.Contains(part.Name.LocalName)).ToList().ForEach(part => part.Remove());
        (int width, int height, float scale) = Fit(root, longestSide);
        using var drawing = new SKSvg();
        if (drawing.FromSvgDocument(SvgService.FromSvg(root.ToString(SaveOptions.DisableFormatting), Alone)) is not { } picture)
            throw new InvalidDataException("This drawing cannot be read.");
        var bitmap = new CanvasBitmap(width, height);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), bitmap.Address, width * 4);
        surface.Canvas.DrawPicture(picture);
        return bitmap.ToImage(scale);
    }

    /// <summary>Makes the drawing's frame so large, in pixels.</summary>
    static (int Width, int Height, float Scale) Fit(XElement root, int longestSide)
    {
        string frame = root.Attribute("viewBox")?.Value ?? $"0 0 {Number(root.Attribute("width"))} {Number(root.Attribute("height"))}";
        float[] box = [.. frame.Split([' ', ',', '\t', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries)
            .Select(part => float.TryParse(part, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : 0)];
        if (box is not [_, _, > 0 and < float.PositiveInfinity and var width, > 0 and < float.PositiveInfinity and var height])
            throw new InvalidDataException("This drawing has no size.");

        float scale = longestSide / Math.Max(width, height);
        (int Width, int Height, float Scale) size = (Math.Max(1, (int)MathF.Round(width * scale)), Math.Max(1, (int)MathF.Round(height * scale)), scale);
        root.SetAttributeValue("viewBox", frame);
        root.SetAttributeValue("width", size.Width);
        root.SetAttributeValue("height", size.Height);
        root.SetAttributeValue("preserveAspectRatio", "none");
        return size;
    }

    /// <summary>Without its unit: only the proportions matter.</summary>
    static string Number(XAttribute? length) => length?.Value.TrimEnd('p', 'x', 't', 'm', 'c', 'i', 'n') ?? "";

    static XElement Read(byte[] file)
    {
        // Drawing programs name their own namespaces in entities.
        var settings = new XmlReaderSettings { DtdProcessing = DtdProcessing.Parse, XmlResolver = null };
        using var reader = XmlReader.Create(new MemoryStream(file), settings);
        XElement root = XElement.Load(reader);
        return root.Name.LocalName == "svg" ? root : throw new InvalidDataException("This is no drawing.");
    }
}
