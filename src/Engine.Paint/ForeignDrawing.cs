using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Engine.Rendering;
using SkiaSharp;
using Svg;
using Svg.Model.Services;
using Svg.Skia;
using Steps = ShimSkiaSharp;

namespace Engine.Paint;

/// <summary>
/// An SVG file that somebody else made. Only its shapes, letters and their colours are drawn: nothing is looked up outside the
/// file, and it may neither nest nor repeat itself without end. The limits lie far above what logos and the lines of courts need, and keep
/// whoever means harm from a processor.
/// </summary>
static partial class ForeignDrawing
{
    const int LongestText = 8 << 20, MostParts = 10_000, MostNamesakes = 100, MostClipping = 1_000_000, Deepest = 60;

    /// <summary>Each part is compared with each rule.</summary>
    const long MostStyling = 100_000_000;

    /// <summary>Of all outlines together, in sides of the picture.</summary>
    const double LongestOutline = 10_000;

    /// <summary>For large areas and letters, which can also lie over each other thousands of times. Even a court's lines take a small part of it.</summary>
    static readonly TimeSpan LongestTime = TimeSpan.FromSeconds(10);

    static readonly HashSet<string> Drawn =
    [
        "svg", "g", "defs", "symbol", "use", "path", "rect", "circle", "ellipse", "line", "polyline", "polygon", "text", "tspan",
        "linearGradient", "radialGradient", "stop", "clipPath", "style",
    ];

    static ForeignDrawing()
    {
        (SvgDocument.ResolveExternalElements, SvgDocument.ResolveExternalImages) = (ExternalType.None, ExternalType.None);
        SvgDocument.ResolveExternalXmlEntites = ExternalType.None;
    }

    /// <summary>Fails with <see cref="InvalidDataException"/>.</summary>
    public static PixelImage Draw(ReadOnlySpan<byte> file, int longestSide)
    {
        XElement root = Read(file);
        Clean(root);
        (int width, int height, float scale) = Fit(root, longestSide);
        using var drawing = new SKSvg();
        if (drawing.FromSvgDocument(Plain(root)) == null) throw new InvalidDataException("This drawing cannot be read.");
        var bitmap = new CanvasBitmap(width, height);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), bitmap.Address, width * 4);
        double outline = 0;
        var time = Stopwatch.StartNew();
        foreach (Steps.CanvasCommand command in drawing.Model?.Commands ?? [])
        {
            outline += DrawingWork.Outline(command, drawing.SkiaModel, surface.Canvas.TotalMatrix) / longestSide;
            if (!(outline <= LongestOutline) || time.Elapsed > LongestTime) throw new InvalidDataException("This drawing has too many lines.");
            drawing.SkiaModel.Draw(command, surface.Canvas, false);
        }

        return bitmap.ToImage(scale);
    }

    /// <summary>
    /// A clip that is clipped by others doubles the work with each of them, and of letters each tiny dash would be drawn. The drawing's
    /// styles may ask for both, and are read only here.
    /// </summary>
    static SvgDocument? Plain(XElement root)
    {
        if (SvgService.FromSvg(root.ToString(SaveOptions.DisableFormatting)) is not { } drawing) return null;
        foreach (SvgClipPath clip in drawing.Descendants().OfType<SvgClipPath>())
        {
            clip.CustomAttributes.Remove("clip-path");
            foreach (SvgVisualElement part in clip.Descendants().OfType<SvgVisualElement>()) part.ClipPath = new Uri("none", UriKind.Relative);
        }

        foreach (SvgTextBase text in drawing.Descendants().OfType<SvgTextBase>()) text.StrokeDashArray = [];
        return DrawingWork.Clips(drawing) <= MostClipping ? drawing : throw new InvalidDataException("This drawing has too many clips.");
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

    static XElement Read(ReadOnlySpan<byte> file)
    {
        // Drawing programs name their own namespaces in entities.
        var settings = new XmlReaderSettings
        {
            DtdProcessing = DtdProcessing.Parse,
            XmlResolver = null,
            MaxCharactersInDocument = LongestText,
            MaxCharactersFromEntities = 10_000,
        };
        byte[] content = file.ToArray();
        try
        {
            using (var depth = XmlReader.Create(new MemoryStream(content), settings))
            {
                while (depth.Read())
                    if (depth.Depth > Deepest) throw new InvalidDataException("This drawing nests too deep.");
            }

            using var reader = XmlReader.Create(new MemoryStream(content), settings);
            XElement root = XElement.Load(reader);
            return root.Name.LocalName == "svg" ? root : throw new InvalidDataException("This is no drawing.");
        }
        catch (XmlException exception)
        {
            throw new InvalidDataException("This is no drawing.", exception);
        }
    }

    static void Clean(XElement root)
    {
        root.Descendants().Where(part => !Drawn.Contains(part.Name.LocalName)).ToList().ForEach(part => part.Remove());
        foreach (XElement part in root.DescendantsAndSelf())
        {
            foreach (XAttribute attribute in part.Attributes()) attribute.Value = WithoutAddresses(attribute.Value);
            if (part.Name.LocalName == "style") part.Value = WithoutAddresses(part.Value);
        }

        RemoveEndless(root);
    }

    /// <summary>Whatever is used again must not use others in its turn. Copies count like what is written out.</summary>
    static void RemoveEndless(XElement root)
    {
        ILookup<string?, XElement> byId = root.Descendants().ToLookup(part => part.Attribute("id")?.Value);
        int parts = byId.Sum(some => some.Count()), copied = 0;
        var endless = new List<XAttribute>();
        foreach (XAttribute link in root.DescendantsAndSelf().Attributes().Where(IsLink))
        {
            XElement? used = link.Value.StartsWith('#') ? byId[link.Value[1..]].FirstOrDefault() : null;
            if (used == null || used.DescendantsAndSelf().Attributes().Any(IsLink)) endless.Add(link);
            else (parts, copied) = (parts + used.DescendantsAndSelf().Count(), copied + used.ToString().Length);
            if (parts > MostParts || copied > LongestText) break;
        }

        long styling = root.Descendants().Where(part => part.Name.LocalName == "style").Sum(part => (long)part.Value.Length) * parts;
        if (parts > MostParts || copied > LongestText || styling > MostStyling || byId.Any(same => same.Key != null && same.Count() > MostNamesakes))
            throw new InvalidDataException("This drawing has too many parts.");
        endless.ForEach(link => link.Remove());
    }

    static bool IsLink(XAttribute attribute) => attribute.Name.LocalName == "href";

    static string WithoutAddresses(string text) => text.Contains("url", StringComparison.OrdinalIgnoreCase) ? Address().Replace(text, "none") : text;

    /// <summary>Places within the same file begin with "#".</summary>
    [GeneratedRegex("""url\(\s*["']?\s*(?!["'#\s])[^)]*\)""", RegexOptions.IgnoreCase)]
    private static partial Regex Address();
}
